using SkiaSharp;

namespace Kestova.Art;

/// <summary>The colours that all painted places share. Things that the game tints are painted in <see cref="Tinted"/>.</summary>
public static class Palette
{
    public static readonly SKColor
        Tinted = Hex("#F4F2EE"), White = Hex("#FBF8F0"), Cream = Hex("#F3E6CB"), Paper = Hex("#E9E5DA"),
        Lawn = Hex("#58AE50"), LawnStripe = Hex("#66BA5B"), Verge = Hex("#4E9F48"), Bank = Hex("#82C55C"), Meadow = Hex("#9CCB68"), Hedge = Hex("#5C9A4B"),
        Gravel = Hex("#C8BC9E"), Paving = Hex("#D3CCBD"), Slab = Hex("#C3BCAE"), Tarmac = Hex("#8F959C"), Lane = Hex("#E0D2B4"),
        Concrete = Hex("#CFCBC1"), Steps = Hex("#BDB9B0"), Steel = Hex("#8D99A3"), DarkSteel = Hex("#56626D"), Glass = Hex("#7FB2CC"), DarkGlass = Hex("#3F5B6E"),
        Wood = Hex("#B98552"), DarkWood = Hex("#8A5B38"), Tiles = Hex("#C4613F"), DarkTiles = Hex("#9C4A35"), Slate = Hex("#71808F"), Copper = Hex("#5F9C8A"),
        Roof = Hex("#DDE3E4"), TinRoof = Hex("#B4C0C6"), Water = Hex("#6CBCD8"), Turf = Hex("#DCC68E"), Gold = Hex("#FFC300"), Lamp = Hex("#FFF6D2"), Ink = Hex("#2B343D"),
        BoardGreen = Hex("#2F6147"), Screen = Hex("#1E2831"), Brick = Hex("#C77E5C");

    /// <summary>What people wear who don't wear the club's shirt.</summary>
    public static readonly SKColor[] Shirts =
    [
        Hex("#E2574C"), Hex("#F6C445"), Hex("#4D92D6"), Hex("#F7F3E9"), Hex("#56AF6C"), Hex("#9272C0"), Hex("#F28F3E"), Hex("#3D5470"), Hex("#EE8FA5"), Hex("#5CC2BF"),
    ];

    public static readonly SKColor[] Skins = [Hex("#F4D3B2"), Hex("#E0A878"), Hex("#B97A4C"), Hex("#8A5A3A"), Hex("#6B4530")];
    public static readonly SKColor[] Hair = [Hex("#2A2425"), Hex("#3B2C26"), Hex("#1F1B1C"), Hex("#7A5233"), Hex("#D2AC6C"), Hex("#A5512F")];
    public static readonly SKColor Grey = Hex("#B9B5AF");
    public static readonly SKColor[] Cars = [Hex("#D9483F"), Hex("#F2F0EA"), Hex("#3F7FC2"), Hex("#F0B93B"), Hex("#4F5B66"), Hex("#4FA77B"), Hex("#C9CFD3"), Hex("#7E4E86"), Hex("#E8853D")];

    public static SKColor Pick(this SKColor[] colours, double share) => colours[Math.Min(colours.Length - 1, (int)(share * colours.Length))];

    private static SKColor Hex(string text) => SKColor.Parse(text);
}
