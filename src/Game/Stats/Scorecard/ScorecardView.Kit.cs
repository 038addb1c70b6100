using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;
using Facts = Kestova.Screens.ScorecardFacts;

namespace Kestova.Screens;

// The pieces that all pictures and tables are made of.
public sealed partial class ScorecardView
{
    private const float OverCardMin = 60, OverFace = 44, LargestBall = 20, BallGap = 3, OverSum = 34, LeastBall = 10, WicketSize = 10;

    private static readonly Color RowFill = Color.Hex("#2A2A2A"), Divider = Color.Hex("#2E2E2E"), HeadDivider = Color.Hex("#3A3A3A"),
        PlotLine = Color.Hex("#4A4A4A"), GridLine = Color.Hex("#3A3A3A"), BaseLine = Color.Hex("#5A5A5A"), BallFill = Color.Hex("#3A3A3A"),
        EmptyRing = Color.Hex("#3D3D3D"), Four = Color.Hex("#28C98A"), FourText = Color.Hex("#10251B"), SixText = Color.Hex("#2A1F08"),
        ExtraText = Color.Hex("#FFAB5E"), LipShade = new(0, 0, 0, .25f), PressedRow = Color.Hex("#191919"), Gold = VornColor.GOLD.color,
        Good = VornColor.TEXT_GOOD.color, Bad = VornColor.TEXT_BAD.color, Muted = VornColor.TEXT_MUTED.color, Faint = VornColor.TEXT_FAINT.color;

    private static Sprite? stripes;

    private static float Wide(TextGraphic line) => MathF.Ceiling(line.TextWidth) + 1;

    private static string Whole(string words) => words.Replace(' ', '\u00A0');

    private static void Tap(Node target, Action action)
    {
        var graphic = target.Get<Graphic>() ?? target.Add(new Image { Color = Color.Clear });
        graphic.TakesTaps = true;
        target.Add<SButton>().OnClick(action);
    }

    private static void PressRow(Node row, Action action)
    {
        row.Add(new Image { TakesTaps = true });
        row.Add(new Button { Tints = [Palette.Page, PressedRow, Palette.Page] }).OnClick(() => { ButtonClickSound.Play(); action(); });
    }

    private static Node TabCard(string name, Node parent, float x, float y, float w, float h, bool chosen)
    {
        var fill = SuperOverDraw.Fill(name, parent, ChosenLook.Fill(chosen), x, y, w, h);
        fill.TakesTaps = true;
        ChosenLook.Paint(fill, chosen);
        return fill.Node;
    }

    private static void Lip(Node card, float w, float h) => SuperOverDraw.Fill("lip", card, LipShade, 0, h - 3, w, 3);

    // ---- balls and wickets --------------------------------------------------------------------------------

    private static void OneBall(Node parent, Facts.BallFact ball, float x, float y, float size)
    {
        if (ball.kind == Facts.BallKind.Wicket) { WicketIcon(parent, x, y, size); return; }
        (Color fill, Color words) = ball.kind switch
        {
            Facts.BallKind.Dot => (BallFill, Faint),
            Facts.BallKind.Four => (Four, FourText),
            Facts.BallKind.Six => (Gold, SixText),
            Facts.BallKind.Extra => (BallFill, ExtraText),
            _ => (BallFill, Color.White),
        };
        var disc = SuperOverDraw.Disc("ball", parent, x + size / 2, y + size / 2, size, fill);
        WordsFromLeft("text", disc.Node, ball.text, 10, words, Align.MiddleCentre, 0, 0, size, size);
    }

    private static void Balls(Node parent, float x, float y, float width, List<Facts.BallFact> balls, float size, float gap)
    {
        if (balls.Count == 0) return;
        float across = MathF.Min(size, MathF.Max(LeastBall, (width + gap) / balls.Count - gap));
        for (int i = 0; i < balls.Count; i++) OneBall(parent, balls[i], x + i * (across + gap), y, across);
    }

    private static Image WicketIcon(Node parent, float x, float y, float size)
    {
        var icon = SuperOverDraw.Picture("wicket", parent, Prefabs.loadSprite("in_match/wicket"));
        SuperOverDraw.Place(icon.Node, x, y, size, size);
        return icon;
    }

    private static Node WicketMarker(Node parent, float x, float y)
    {
        const float ring = 8.4f, dot = 6;
        var marker = SuperOverDraw.Disc("wicket", parent, x, y, ring, Palette.Page).Node;
        SuperOverDraw.Disc("dot", marker, ring / 2, ring / 2, dot, Color.White);
        return marker;
    }

    /// <summary>Returns the entry's width.</summary>
    private static float WicketKey(Node row, float h)
    {
        WicketIcon(row, 0, (h - WicketSize) / 2, WicketSize);
        var word = WordsFromLeft("word", row, "wicket", 10, Faint, Align.MiddleLeft, 14, 0, 0, h);
        word.Node.Width = Wide(word);
        return 14 + word.Node.Width;
    }

    // ---- colours, bars and frames -------------------------------------------------------------------------

    /// <summary>Dark club colours are lifted, or nobody would see them on this page.</summary>
    private static Color TeamColour(Team team)
    {
        const float dark = .18f, lift = .35f;
        Color colour = ClubColours.Shown(team)?.color ?? Color.White;
        return .2126f * colour.r + .7152f * colour.g + .0722f * colour.b < dark ? Color.Lerp(colour, Color.White, lift) : colour;
    }

    private Color[] SideColours()
    {
        Color first = TeamColour(SideTeam(0)), second = TeamColour(SideTeam(1));
        return [first, MatchEndSummary.TooClose(first, second) ? Palette.Paper : second];
    }

    private Team SideTeam(int k) => k < facts.innings.Count ? facts.innings[k].batting : facts.sides[Math.Min(k, facts.sides.Count - 1)].team;

    private static Sprite Stripes => stripes ??= DrawStripes();

    private static Sprite DrawStripes()
    {
        const int side = 8, light = 5;
        byte[] pixels = new byte[side * side * 4];
        for (int i = 0; i < side * side; i++)
            pixels.AsSpan(i * 4, 3).Fill((i % side + i / side) % side < light ? (byte)255 : (byte)0x73);
        for (int i = 3; i < pixels.Length; i += 4) pixels[i] = 255;
        var texture = Texture.FromPixels(side, side, pixels);
        (texture.Wrap, texture.Filter) = (TextureWrap.Repeat, TextureFilter.None);
        return new Sprite(texture);
    }

    /// <summary>Striped while it is still growing.</summary>
    private static Node Bar(string name, Node parent, Color colour, float x, float y, float w, float h, bool striped)
    {
        var bar = SuperOverDraw.Fill(name, parent, colour, x, y, w, h);
        if (striped) (bar.Sprite, bar.Form) = (Stripes, ImageForm.Tiled);
        return bar.Node;
    }

    /// <summary>Wickets stacked beyond the end of a bar.</summary>
    private static void Falls(Node plot, float middle, float tip, int wickets, bool upwards)
    {
        for (int i = 0; i < wickets; i++) WicketIcon(plot, middle - 5, upwards ? tip - 12 - 11 * i : tip + 2 + 11 * i, WicketSize);
    }

    private static void ChosenFrame(Node plot, float x, float y, float w, float h) => Frame(plot, x - 3, y - 3, w + 6, h + 3, Color.White, 2);

    private static void Frame(Node parent, float x, float y, float w, float h, Color colour, float t)
    {
        SuperOverDraw.Fill("frame top", parent, colour, x, y, w, t);
        SuperOverDraw.Fill("frame bottom", parent, colour, x, y + h - t, w, t);
        SuperOverDraw.Fill("frame left", parent, colour, x, y, t, h);
        SuperOverDraw.Fill("frame right", parent, colour, x + w - t, y, t, h);
    }

    private static void Dashes(Node parent, string name, Color colour, float x, float y, float length, bool across, float dash, float gap)
    {
        var line = new Node(name, parent).Fill();
        for (float s = 0; s < length; s += dash + gap)
        {
            float piece = MathF.Min(dash, length - s);
            if (across) SuperOverDraw.Fill("dash", line, colour, x + s, y, piece, 1);
            else SuperOverDraw.Fill("dash", line, colour, x - .5f, y + s, 1, piece);
        }
    }

    // ---- one over -----------------------------------------------------------------------------------------

    /// <summary>Returns the card's height.</summary>
    private float OverCard(Node page, float y, float w, string title, Facts.OverFact over)
    {
        const float left = 56;
        float room = w - 106;
        var innings = facts.innings.Concat(facts.superOvers.SelectMany(pair => pair)).FirstOrDefault(one => one.overList.Contains(over));
        float size = MathF.Min(LargestBall, (room + OverSum + BallGap) / Math.Max(1, over.balls.Count) - BallGap), height = MathF.Max(OverCardMin, size + 48);
        var card = SuperOverDraw.Fill("over card", page, RowFill, 0, y, w, height).Node;
        WordsFromLeft("title", card, title, 12, Gold, Align.MiddleLeft, left, 6, room, 15);
        var name = SuperOverDraw.Name("name", card, over.bowler?.name, 14, Color.White, Align.MiddleLeft);
        SuperOverDraw.Place(name.Node, left, 21, room, 17);
        if (over.bowler is { } bowler)
        {
            if (innings != null) NameFit.Fit(name, bowler.name, PlayerMarks.MarkIn(bowler, innings.bowling, innings.inning.bowlingEleven.players), room, 14);
            SuperOverDraw.Avatar("face", card, bowler, innings == null ? null : ClubColours.Shown(innings.bowling), 4, height - OverFace, OverFace, AvatarLook.Of(AvatarMood.None));
        }
        Balls(card, left, 42, room + OverSum, over.balls, size, BallGap);
        WordsFromLeft("runs", card, $"{over.runs}", 18, Color.White, Align.LowerRight, w - 42, height / 2 - 20, OverSum, 20);
        WordsFromLeft("word", card, over.runs == 1 ? "run" : "runs", 10, Faint, Align.UpperRight, w - 42, height / 2, OverSum, 12);
        return height;
    }
}
