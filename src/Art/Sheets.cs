namespace Kestova.Art;

/// <summary>Contact sheets: whole families on one picture, at the size that a player sees and larger.</summary>
public static class Sheets
{
    public static void Write(string assets, string folder)
    {
        var output = new Output(folder);
        for (int level = 1; level <= 10; level++)
            output.Png($"grounds/side-{level:00}", GroundPictures.Side(new GroundModel(level), 1, mask: false));
        _ = assets;
    }
}
