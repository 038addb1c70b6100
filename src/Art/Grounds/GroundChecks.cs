/*
 * Tests a ground's plan for overlaps, with u and v in metres from the middle. Ask goes through
 * cottages, car park corners, cars, trees and masts; its local Must notes a failure and carries
 * on, so one run can report several, and the throw comes last. FromStream and Built measure
 * against water and stands.
 */
namespace Kestova.Art;

/// <summary>Asked of the model before anything is painted: nothing stands on water, on a road or on another thing.</summary>
public static class GroundChecks
{
    public static void Ask(GroundModel ground)
    {
        var faults = new List<string>();
        void Must(bool right, string what, double u, double v) { if (!right) faults.Add($"{what} at ({u:0}, {v:0})"); }
        var houses = GroundModel.Cottages.ToArray();
        for (int i = 0; i < houses.Length; i++)
        {
            var house = houses[i];
            Must(Math.Abs(house.V - GroundModel.RoadAt(house.U)) > 8, "a house on the road", house.U, house.V);
            // Seen from the side, a house this side of the street would hide it.
            Must(house.V < GroundModel.RoadAt(house.U) || house.V > GroundModel.RoadAt(house.U) + 18, "a house before the street", house.U, house.V);
            Must(FromStream(house.U, house.V) > 12, "a house on the water", house.U, house.V);
            Must(Math.Abs(house.U - GroundModel.ChurchU) > 18 || Math.Abs(house.V - GroundModel.ChurchV) > 12, "a house in the church", house.U, house.V);
            // Only earlier houses are compared, so a pair is tested once and no house against
            // itself. Clear along one axis is enough: widths 10 and 8 need over 9 metres in u, or
            // over 9 in v.
            foreach (var other in houses[..i])
                Must(Math.Abs(house.U - other.U) > (house.Wide + other.Wide) / 2 || Math.Abs(house.V - other.V) > 9, "a house in another", house.U, house.V);
        }
        foreach (var (u, v) in ((double, double)[])[(GroundModel.LotRight, GroundModel.LotTop), (GroundModel.LotRight, GroundModel.LotBottom)])
            Must(FromStream(u, v) > 6, "the car park on the water", u, v);
        foreach (var car in ground.Cars)
        {
            Must(FromStream(car.U, car.V) > 8, "a car on the water", car.U, car.V);
            Must(!Built(ground, car.U, car.V), "a car in a stand", car.U, car.V);
        }
        foreach (var tree in ground.Trees)
        {
            Must(FromStream(tree.U, tree.V) > 6, "a tree on the water", tree.U, tree.V);
            Must(Math.Abs(tree.V - GroundModel.RoadAt(tree.U)) > 4, "a tree on the road", tree.U, tree.V);
            Must(!Built(ground, tree.U, tree.V), "a tree in a stand", tree.U, tree.V);
        }
        // A mast has no u and v here, so its fault reads (bearing, 0).
        foreach (double bearing in ground.Towers.Append(GroundModel.SCOREBOARD))
            Must(ground.TowerR(bearing) > ground.BuiltTo(bearing), "a mast in a stand", bearing, 0);
        if (faults.Count > 0) throw new InvalidOperationException($"Ground {ground.Level}: {string.Join(", ", faults.Take(8))}.");
    }

    /// <summary>
    /// Measured along u alone, at the point of the stream where (v + 262) / 560 falls: v = -262
    /// gives 0, 298 gives 1.
    /// </summary>
    private static double FromStream(double u, double v) => Math.Abs(u - GroundModel.Stream((v + 262) / 560).U);

    /// <summary>
    /// Bearing 0 points along v and 90 along u. A gap between stands has no stand, and so counts as
    /// free.
    /// </summary>
    private static bool Built(GroundModel ground, double u, double v) =>
        ground.StandAt(Math.Atan2(u, v) * 180 / Math.PI) is { } stand && Math.Sqrt(u * u + v * v) is var r && r > GroundModel.STANDS && r < stand.OuterR + 1;
}
