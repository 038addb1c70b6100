using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What a place in a table leads to.</summary>
public enum StandingsEnum { PROMOTION = 0, RELEGATION = 1, CHAMPIONS_LEAGUE = 2, NOTHING = 3, PLAYOFFS = 4, CL_WINNER = 5 }

/// <summary>The colours of a table's zones.</summary>
public static class StandingsColours
{
    public static readonly Color ZONE_ADVANCE = Color.Hex("#1A9F62"), ZONE_PLAYOFFS = VornColor.GOLD.color, ZONE_CHAMPIONS = Color.Hex("#952B8C"),
        ZONE_CL_WINNER = Color.Hex("#DAA520");

    public static Color colorForZone(StandingsEnum zone) => zone switch
    {
        StandingsEnum.RELEGATION => Palette.Danger,
        StandingsEnum.CHAMPIONS_LEAGUE => ZONE_CHAMPIONS,
        StandingsEnum.PLAYOFFS => ZONE_PLAYOFFS,
        StandingsEnum.CL_WINNER => ZONE_CL_WINNER,
        _ => ZONE_ADVANCE,
    };
}

/// <summary>Marks the user's club in a list of clubs.</summary>
public static class YourClubMark
{
    public const string Word = "YOU";
    public const float TagHeight = 14, TagPad = 4, TagGap = 6;

    public static readonly Color Row = Palette.Chosen, TagFill = Color.White.WithAlpha(.12f);

    /// <summary>The small tag; whoever asks for it places it.</summary>
    public static Node Tag(Node parent, bool inLayout = false)
    {
        var tag = SuperOverDraw.Rect("you", parent);
        tag.Add(new Image { Color = TagFill, TakesTaps = false });
        var word = SuperOverDraw.Line("word", tag, Word, 10, Color.White, Align.MiddleCentre);
        SuperOverDraw.Stretch(word.Node);
        tag.Size = new(TagWidth(word), TagHeight);
        tag.Add(new LayoutItem { Ignored = !inLayout, PreferredWidth = tag.Width, LeastWidth = tag.Width, PreferredHeight = TagHeight, LeastHeight = TagHeight });
        return tag;
    }

    /// <summary>Right of a label's words, in the middle of its height.</summary>
    public static Node TagAfter(TextGraphic label) => Beside(label, after: true);

    /// <summary>Left of the words of a label that ends at the right.</summary>
    public static Node TagBefore(TextGraphic label) => Beside(label, after: false);

    private static Node Beside(TextGraphic label, bool after)
    {
        var tag = Tag(label.Node);
        float words = MathF.Ceiling(label.Node.Width > 0 ? MathF.Min(label.TextWidth, label.Node.Width) : label.TextWidth) + TagGap;
        tag.Anchor = tag.Pivot = new(after ? 0 : 1, .5f);
        tag.Position = new(after ? words : -words, 0);
        return tag;
    }

    public static float TagWidth(TextGraphic word) => MathF.Ceiling(word.TextWidth) + 2 * TagPad;
}
