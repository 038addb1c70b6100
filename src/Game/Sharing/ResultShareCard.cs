using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// A picture to share, drawn where nobody sees it: a moment above, and below it the game's name and the manager's.
/// What it says, and how it leaves the game, stands in ResultShareCard.Sending.cs.
/// </summary>
public static partial class ResultShareCard
{
    /// <summary>Draws a moment from the card's top and returns how high it is. It may be asked again later, so it keeps only what it was made with.</summary>
    public delegate float Stage(Node card);

    /// <summary>In u of the card; its picture has so many pixels to each.</summary>
    public const float Width = 360, MinHeight = 450, Scale = 3;

    private const float Side = 16, Top = 18, Bottom = 16, Foot = 56, Icon = 36, IconRadius = 8, Gap = 12, WordsLeft = 62, Crest = 48;

    private static readonly Color Page = Palette.Page, FootFill = Color.Grey(26), Rule = Color.White.WithAlpha(.08f);

    /// <summary>The match as its result popup tells it.</summary>
    /// <param name="table">What it means for the club's place.</param>
    public static Stage Result(Scorecard scorecard, string? table) => card =>
    {
        string outcome = MatchResultContent.Title(scorecard, out var colour);
        ShareBackdrop.DrawAbove(card, scorecard.isNoResult() ? null : scorecard.getWinningTeamOrNullIfTie(), colour == VornColor.NICE_RED_TEXT ? .25f : .6f);
        SuperOverDraw.Crest("first", card, scorecard.teamBattingFirst, Side, Top + 4, Crest);
        SuperOverDraw.Crest("second", card, scorecard.teamBattingSecond, Width - Side - Crest, Top + 4, Crest);
        var title = SuperOverDraw.Label("title", card, outcome, 30, colour, Align.MiddleCentre);
        title.Bold = true;
        return new MatchResultContent(live: false, MatchResultContent.Finished).Draw(card, title, scorecard, Side, Top, Width - 2 * Side, table) - Gap + Bottom;
    };

    /// <summary>The card's pixels, made while the page goes on; none when it could not be drawn.</summary>
    public static async Task<Texture?> draw(Stage stage, string? managedBy)
    {
        Node? card = null;
        try
        {
            card = build(stage, managedBy);
            var pixels = OffScreen.DrawBeside(card, Scale, Page);
            card.Destroy();
            return await pixels;
        }
        catch (Exception error)
        {
            Log.Exception(error, "[ResultShareCard]");
            card?.Destroy();
            return null;
        }
    }

    /// <summary>The whole card, which belongs to no page. A moment lower than the least card stands in the middle above the foot.</summary>
    public static Node build(Stage stage, string? managedBy)
    {
        var card = new Node("share_card") { Size = new(Width, MinHeight) };
        var moment = new Node("moment", card);
        SuperOverDraw.Place(moment, 0, 0, Width, MinHeight);
        float content = stage(moment), height = MathF.Max(content + Foot, MinHeight);
        card.Height = height;
        SuperOverDraw.Place(moment, 0, (height - Foot - content) / 2, Width, content);
        AddFoot(card, height - Foot, managedBy);
        return card;
    }

    private static void AddFoot(Node card, float y, string? managedBy)
    {
        var band = SuperOverDraw.Fill("foot", card, FootFill, 0, y, Width, Foot).Node;
        SuperOverDraw.Fill("rule", band, Rule, 0, 0, Width, 1);
        var icon = SuperOverDraw.Place(new("icon", band), Side, 10, Icon, Icon);
        icon.Add(new RoundedBox { Radius = IconRadius, Color = Color.White });
        icon.Add<PictureMask>();
        SuperOverDraw.Picture("launcher", icon, Prefabs.loadSprite("launcher"), 0, 0, Icon);

        var name = SuperOverDraw.Words("name", band, GameManager.app.appName(), 14, Color.White);
        name.Bold = true;
        float room = Width - WordsLeft - Side;
        SuperOverDraw.Place(name.Node, WordsLeft, 19, room, 18);
        if (managedBy == null) return;
        var manager = SuperOverDraw.Words("manager", band, managedBy, 12, VornColor.TEXT_MUTED, Align.MiddleRight);
        float most = room - MathF.Ceiling(name.TextWidth) - Gap;
        FitWithEllipsis(manager, managedBy, most);
        SuperOverDraw.Place(manager.Node, Width - Side - most, 20, most, 16);
    }

    /// <summary>Cuts a line to its room, but never below twelve letters.</summary>
    public static void FitWithEllipsis(Label label, string words, float room)
    {
        label.Text = words;
        label.FitTo(room, least: 12);
    }
}
