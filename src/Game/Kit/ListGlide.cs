/*
 * Glides what rows show, while the rows themselves stand at their final places already. Board
 * moves a row's children into a frame, LateStep moves the frame along, and Ride.Land puts the
 * children back. Callers take Places or Seen before they change the order, then pass them to From,
 * Follow or Glide; Settle does this for one dropped row. The list's ListGlide holds the rides, at
 * most one for each row.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Lets the rows of a list glide to where its layout now has them. The list keeps its real layout all the
/// time; what a row shows travels in a frame of its own and takes no taps meanwhile.
/// </summary>
public sealed class ListGlide : Component
{
    /// <summary>
    /// Shifts of up to half a unit don't count as a move.
    /// </summary>
    private const float Near = .5f;

    private sealed class Ride
    {
        public required Node row, frame;
        public Vector2 from, to, shift;
        public float elapsed, time, scale = 1, shade;
        public bool easeOut;
        public SoftShadow? shadow;
        public Graphic? fill;
        public Color fillFrom, fillTo;

        public void Show()
        {
            // Halfway through the time, easing out has covered .875 of the way, the other curve
            // .5.
            float t = time <= 0 ? 1 : Math.Clamp(elapsed / time, 0, 1), e = easeOut ? 1 - MathF.Pow(1 - t, 3) : t * t * (3 - 2 * t);
            frame.Size = row.Size;
            // Reads the row's place anew each time, so the ride still ends right if the layout
            // shifts meanwhile; the field "to" serves only Moved.
            frame.Position = from + (row.Position - from) * e + shift;
            if (scale != 1) frame.Scale = new(scale + e * (1 - scale));
            if (shadow != null) shadow.Color = Color.Black.WithAlpha((1 - e) * shade);
            if (fill != null) fill.Color = fillFrom + (fillTo - fillFrom) * e;
        }

        public void Land()
        {
            DragLift.Discard(shadow?.Node);
            // A landing can come in mid-glide, so the colour is set to its end.
            if (fill != null) fill.Color = fillTo;
            // Copied first, since SetParent changes the collection. If the row is gone, its
            // children go with the frame.
            if (row.Exists) foreach (var child in frame.Children.ToArray()) child.SetParent(row, keepPlace: false);
            DragLift.Discard(frame);
        }
    }

    private readonly List<Ride> rides = [];

    /// <summary>Where the rows stand, glides ended; taken before their order changes.</summary>
    public static Dictionary<Node, Vector2> Places(Node list)
    {
        // Frames are children of the list too, and would otherwise be counted as rows.
        Land(list);
        Layout.Settle(list);
        return list.Children.ToDictionary(row => row, row => row.Position);
    }

    /// <summary>Where the rows are seen, in the middle of a glide too.</summary>
    public static Dictionary<Node, Vector2> Seen(Node list)
    {
        var rides = list.Get<ListGlide>()?.rides ?? [];
        // Leaves out the frames and lets the rides go on. Taking off the shift makes a frame with
        // a middle pivot comparable with its row's position.
        return list.Children.Where(row => !rides.Exists(ride => ride.frame == row))
            .ToDictionary(row => row, row => rides.Find(ride => ride.row == row) is { } ride ? ride.frame.Position - ride.shift : row.Position);
    }

    public static void From(Node list, Dictionary<Node, Vector2> before, float time, params ReadOnlySpan<Node> above) => Glide(list, before, time, false, above);

    /// <summary>
    /// Starts at full speed, so a row caught in mid-glide by Seen doesn't seem to stop first; From
    /// sets out gently from rest.
    /// </summary>
    public static void Follow(Node list, Dictionary<Node, Vector2> seen, float time) => Glide(list, seen, time, true);

    /// <param name="above">Rows that glide over the others.</param>
    public static void Glide(Node list, Dictionary<Node, Vector2> before, float time, bool easeOut, params ReadOnlySpan<Node> above)
    {
        Layout.Settle(list);
        if (time <= 0 || ReducedMotion.Enabled) return;
        var glide = list.Get<ListGlide>();
        // Lambdas can't capture a span.
        var last = above.ToArray();
        // The rows of "above" come last, so that their new frames are added over the others.
        var moved = before.Keys.Where(row => !last.Contains(row)).Concat(last.Where(before.ContainsKey)).Where(row => Moved(list, glide, row, before[row])).ToArray();
        if (moved.Length == 0) return;
        glide ??= list.Add<ListGlide>();
        foreach (var row in moved)
        {
            // A row under way keeps its frame and sets out again with its present scale, shade and
            // colour. Its children are in the frame, so boarding it twice would carry nothing.
            var ride = glide.rides.Find(ride => ride.row == row);
            if (ride == null) ride = glide.Board(row, before[row]);
            else
            {
                (ride.from, ride.elapsed, ride.scale, ride.shade) = (before[row], 0, ride.frame.Scale.X, ride.shadow?.Color.a ?? 0);
                if (ride.fill != null) ride.fillFrom = ride.fill.Color;
            }
            (ride.to, ride.time, ride.easeOut) = (row.Position, time, easeOut);
            ride.Show();
        }
    }

    /// <summary>A dropped row glides from where it was held into its place, and its lifted look fades.</summary>
    /// <param name="held">Its middle when it was let go, in the world.</param>
    public static void Settle(Node list, Node? row, Vector2 held, DragLift.State lifted, Node? surface = null)
    {
        Layout.Settle(list);
        if (row is not { Exists: true, OnInTree: true, Children.Count: > 0 } || row.Parent != list || ReducedMotion.Enabled) return;
        var glide = list.FindOrAdd<ListGlide>();
        if (glide.rides.Exists(other => other.row == row)) return;
        // Finds the position that puts the row's middle where it was held. With the row at (0,
        // -100), its middle at (50, -120) and held at (50, -60) in the list, it starts at (0,
        // -40).
        var start = row.Position + list.LocalPoint(held)!.Value - row.PointIn(list, row.Rect.Centre);
        var ride = glide.Board(row, start);
        ride.shadow = DragLift.Shadow(ride.frame, surface != null && surface != row ? surface : ride.frame);
        (ride.to, ride.easeOut, ride.time) = (row.Position, true, DragLift.SettleTime);
        // The frame shrinks about its middle, so its position must move with the pivot. A pivot of
        // (0, 1) and a size of 100 by 40 give (50, -20).
        ride.shift = (new Vector2(.5f) - row.Pivot) * row.Size;
        ride.frame.Pivot = new(.5f);
        (ride.scale, ride.shade) = (lifted.scale, lifted.shade);
        ride.fill = (surface ?? row).Get<Graphic>();
        if (ride.fill != null) (ride.fillTo, ride.fillFrom) = (ride.fill.Color, lifted.fill.a > 0 ? lifted.fill : ride.fill.Color);
        ride.Show();
    }

    public static void Land(Node list)
    {
        if (list.Get<ListGlide>() is not { } glide) return;
        foreach (var ride in glide.rides) ride.Land();
        glide.rides.Clear();
    }

    public static bool IsGliding(Node list) => list.Get<ListGlide>() is { rides.Count: > 0 };

    private static bool Moved(Node list, ListGlide? glide, Node row, Vector2 before)
    {
        if (!row.Exists || row.Parent != list || !row.On) return false;
        // A riding row is judged by its ride's goal, so a glide whose goal still holds runs on
        // undisturbed.
        if (glide?.rides.Find(ride => ride.row == row) is { } riding) return Vector2.DistanceSquared(row.Position, riding.to) > Near * Near;
        return row.Children.Count > 0 && Vector2.DistanceSquared(row.Position, before) > Near * Near;
    }

    private Ride Board(Node row, Vector2 start)
    {
        var frame = new Node(row.name + " (gliding)", Node) { layer = row.layer, AnchorMin = row.AnchorMin, AnchorMax = row.AnchorMax, Pivot = row.Pivot, Scale = row.Scale };
        frame.Size = row.Size;
        frame.Position = start;
        // Keeps the layout from giving the frame a place among the rows.
        frame.Add(new LayoutItem { Ignored = true });
        // The children leave the row's own FadeGroup, so its opacity is carried over.
        frame.Add(new FadeGroup { TakesTaps = false, Opacity = row.Get<FadeGroup>()?.Opacity ?? 1 });
        foreach (var child in row.Children.ToArray()) child.SetParent(frame, keepPlace: false);
        var ride = new Ride { row = row, frame = frame, from = start, to = row.Position };
        rides.Add(ride);
        return ride;
    }

    protected override void LateStep()
    {
        float delta = (float)StageClock.RealDelta;
        // Runs backwards because RemoveAt moves up the rides behind it.
        for (int i = rides.Count - 1; i >= 0; i--)
        {
            var ride = rides[i];
            ride.elapsed += delta;
            ride.Show();
            if (ride.elapsed < ride.time) continue;
            ride.Land();
            rides.RemoveAt(i);
        }
    }
}
