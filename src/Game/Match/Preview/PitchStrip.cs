using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// How the pitch plays through a match, as a bar: one piece for each phase of each innings, as wide as its overs and
/// never narrower than its words. Rain, the sky and the over now stand above it.
/// </summary>
public static class PitchStrip
{
    /// <summary>The over that is being played.</summary>
    /// <param name="innings">0 for the first, 1 for the chase.</param>
    public readonly record struct Now(int innings, float over);

    public const string Title = "PITCH REPORT";
    public const float PieceHeight = 26;
    private const float HalvesGap = 4, PieceGap = 2, Sky = 15, SkyGap = 2, Line = 12, PadX = 4, NamesGap = 1, Names = 12, SliverWidth = 12, RainLine = 3, RainClear = 2,
        SkyInset = 4, RainTimeGap = 3, RainTimeTop = 1.5f, PinWidth = 10, PinHeight = 6, PinGap = 1, PinNear = 3, TitleSpacing = .6f;

    public static readonly Color RainBlue = Color.Hex("#A9C4DC"), RainSlate = Color.Hex("#4D7FB5");
    private static readonly Color Ink = VornColor.OVR_TRACK_BACKGROUND, GoneShade = Color.Black.WithAlpha(.45f);

    private sealed record Words(Label name, Label says, Label? rainTime, bool oneLine, float least);

    public static Color Tone(PitchPhase.Kind kind) => kind switch
    {
        PitchPhase.Kind.Seaming => Color.Hex("#A7C462"),
        PitchPhase.Kind.Wearing => Color.Hex("#EBC590"),
        PitchPhase.Kind.Turning => Color.Hex("#DEA662"),
        PitchPhase.Kind.Gripping => Color.Hex("#C98D4E"),
        PitchPhase.Kind.None => RainSlate.WithAlpha(.55f),
        _ => Color.Hex("#CFD8DA"),
    };

    public static float Height(bool skies, float piece) => Top(skies) + piece + NamesGap + Names;

    private static float Top(bool skies) => skies ? Sky + SkyGap : 0;

    /// <param name="skies">A row of weather above the pieces.</param>
    /// <param name="chaseAt">The minute of the day at which the chase begins; below 0 for none.</param>
    /// <param name="pm">Times say am or pm.</param>
    public static Node Build(Node parent, float x, float y, float width, IReadOnlyList<PitchReport.Piece> pieces, bool skies, int chaseAt, bool pm, float tall, Now? now)
    {
        var strip = Box("Strip", parent, x, y, width, Height(skies, tall));
        var words = new Words[pieces.Count];
        for (int i = 0; i < pieces.Count; i++) words[i] = WordsOf(strip, pieces, i, skies, pm);
        float[] least = [.. words.Select(piece => piece.least)];

        var halves = Halves(pieces, least, width - HalvesGap);
        float left = 0;
        RainRules.Sky? lastSky = null;
        for (int innings = 0; innings < 2; innings++)
        {
            int[] own = [.. Enumerable.Range(0, pieces.Count).Where(i => pieces[i].innings == innings)];
            float[] widths = Share(pieces, least, own, halves[innings] - PieceGap * Math.Max(0, own.Length - 1));
            float at = left;
            for (int k = 0; k < own.Length; k++)
            {
                AddPiece(strip, pieces[own[k]], own[k], words[own[k]], at, widths[k], skies, tall, now, ref lastSky);
                at += widths[k] + PieceGap;
            }
            float names = Top(skies) + tall + NamesGap;
            var name = Fitted(Label($"Innings {innings + 1}", strip, left, names, 1, Names, innings == 0 ? PitchReport.FirstInnings : PitchReport.SecondInnings, VornColor.TEXT_FAINT));
            if (innings == 1 && chaseAt >= 0)
                Fitted(Label("Chase time", strip, left + name.Node.Width + 3, names, 1, Names, MatchClock.TimeText(chaseAt, pm), VornColor.TEXT_MUTED));
            left += halves[0] + HalvesGap;
        }
        return strip;
    }

    /// <summary>The words are too wide for the strip.</summary>
    public static bool Overflows(Node strip, float width) =>
        strip.Children.Any(child => child.name.StartsWith("Piece ", StringComparison.Ordinal) && child.X + child.Width > width + .5f);

    /// <summary>A tab with a title that sits on a panel's upper edge.</summary>
    public static Node TitleTab(Node parent, float x, float y, Color fill, string title)
    {
        const float height = 14, before = 6, after = 7;
        var tab = SuperOverDraw.Fill("Title tab", parent, fill, x, y - height, 1, height).Node;
        var label = Label("Title", tab, before, 0, 1, height, title, VornColor.TEXT_FAINT);
        label.LetterSpacing = TitleSpacing;
        float width = Fitted(label).Node.Width;
        return tab.PlaceFromCorner(x, y - height, width + before + after, height);
    }

    // ---- pieces -----------------------------------------------------------------------------------------------------

    private static Words WordsOf(Node strip, IReadOnlyList<PitchReport.Piece> pieces, int i, bool skies, bool pm)
    {
        var piece = pieces[i];
        // A phase that rain cut in two says its name once.
        bool continues = i > 0 && !piece.sliver && piece.says.Length > 0 && pieces[i - 1].innings == piece.innings && pieces[i - 1].name == piece.name;
        var name = Label("Name", strip, 0, 0, 1, Line, piece.sliver ? "" : continues ? piece.says : piece.name, Ink);
        name.Bold = !continues;
        var says = Label("Says", strip, 0, 0, 1, Line, piece.sliver || continues ? "" : piece.says, Ink.WithAlpha(.8f));
        float least = piece.sliver ? SliverWidth : MathF.Ceiling(MathF.Max(name.TextWidth, says.TextWidth)) + 2 * PadX;
        Label? time = null;
        if (skies && !piece.sliver && piece.afterRain && piece.kind != PitchPhase.Kind.None)
        {
            time = Fitted(Label("Rain time", strip, 0, RainTimeTop, 1, Line, MatchClock.TimeText(piece.rainAt, pm), RainBlue));
            least = MathF.Max(least, time.Node.Width + Sky + RainTimeGap + 1);
        }
        if (piece.afterRain) least += RainLine + RainClear;
        return new(name, says, time, says.Text.Length == 0, least);
    }

    /// <summary>Half the strip for each innings, unless one needs more and the other has it to give.</summary>
    private static float[] Halves(IReadOnlyList<PitchReport.Piece> pieces, float[] least, float room)
    {
        float Need(int innings)
        {
            float need = -PieceGap;
            for (int i = 0; i < pieces.Count; i++) if (pieces[i].innings == innings) need += least[i] + PieceGap;
            return MathF.Max(0, need);
        }
        float first = Need(0), second = Need(1), half = room / 2;
        return first + second > room ? [half, half] : first > half ? [first, room - first] : second > half ? [room - second, second] : [half, half];
    }

    /// <summary>The room of an innings by overs, but no piece gets less than its words need.</summary>
    public static float[] Share(IReadOnlyList<PitchReport.Piece> pieces, float[] least, int[] own, float room)
    {
        var widths = new float[own.Length];
        var held = new bool[own.Length];
        for (bool again = true; again;)
        {
            again = false;
            float free = room, weight = 0;
            for (int k = 0; k < own.Length; k++) if (held[k]) free -= least[own[k]]; else weight += Span(pieces[own[k]]);
            for (int k = 0; k < own.Length; k++)
            {
                if (held[k]) continue;
                widths[k] = MathF.Max(0, free) * Span(pieces[own[k]]) / MathF.Max(weight, .01f);
                if (widths[k] >= least[own[k]]) continue;
                widths[k] = least[own[k]];
                held[k] = again = true;
            }
        }
        return widths;
    }

    private static float Span(PitchReport.Piece piece) => MathF.Max((float)(piece.to - piece.from), .01f);

    private static void AddPiece(Node strip, PitchReport.Piece piece, int i, Words words, float x, float w, bool skies, float tall, Now? now, ref RainRules.Sky? lastSky)
    {
        float top = Top(skies);
        if (piece.afterRain)
        {
            SuperOverDraw.Fill("Rain line", strip, RainSlate, x, 0, RainLine, top + tall);
            x += RainLine + RainClear;
            w -= RainLine + RainClear;
        }
        var box = Box($"Piece {i + 1}", strip, x, top, w, tall);
        box.Add(new Image { Color = Tone(piece.kind), TakesTaps = false });
        AddGone(box, piece, w, tall, now);
        bool pinned = now is { } at && at.innings == piece.innings && piece.from <= at.over && at.over < piece.to;
        PlaceWords(box, piece, words, w, tall);
        if (!skies) return;

        float into = pinned ? now!.Value.over - (float)piece.from : 0;
        if (pinned)
        {
            float middle = Math.Clamp(x + w * (into + .5f) / Span(piece), PinWidth / 2, MathF.Max(PinWidth / 2, strip.Width - PinWidth / 2));
            var pin = SuperOverDraw.Place(new Node("Now", strip), middle - PinWidth / 2, top - PinGap - PinHeight, PinWidth, PinHeight);
            pin.Turn = 180;
            pin.Add(new Polygon { Color = Color.White });
        }
        if (piece.sliver) return;
        if (piece.afterRain || lastSky != piece.sky && !(pinned && into < PinNear)) SkyIcon.Still(strip, piece.sky, Sky, piece.afterRain ? x + 1 : x + SkyInset, 0);
        lastSky = piece.sky;
        if (words.rainTime is { } time) time.Node.X = x + 1 + Sky + RainTimeGap;
    }

    private static void PlaceWords(Node box, PitchReport.Piece piece, Words words, float w, float tall)
    {
        float top = (tall - (words.oneLine ? Line : 2 * Line)) / 2, inner = MathF.Max(0, w - 2 * PadX);
        foreach (var label in new[] { words.name, words.says })
        {
            label.Node.SetParent(box, keepPlace: false);
            label.Node.PlaceFromCorner(PadX, label == words.name ? top : top + Line, inner, Line);
            if (piece.kind == PitchPhase.Kind.None) label.Color = RainBlue;
        }
    }

    /// <summary>What has been played is shaded.</summary>
    private static void AddGone(Node box, PitchReport.Piece piece, float w, float tall, Now? now)
    {
        if (now is not { } at || piece.innings > at.innings) return;
        float share = piece.innings < at.innings ? 1 : MathF.Min(1, (float)(Math.Min(piece.to, at.over) - piece.from) / Span(piece));
        if (share > 0) SuperOverDraw.Fill("Gone", box, GoneShade, 0, 0, w * share, tall);
    }

    // ---- parts --------------------------------------------------------------------------------------------------------

    private static Node Box(string name, Node parent, float x, float y, float w, float h) => new Node(name, parent).PlaceFromCorner(x, y, w, h);

    private static Label Label(string name, Node parent, float x, float y, float w, float h, string text, Color colour) =>
        SuperOverDraw.WordsFromLeft(name, parent, text, 10, colour, Align.MiddleLeft, x, y, w, h);

    private static Label Fitted(Label label)
    {
        label.Node.Width = MathF.Ceiling(label.TextWidth);
        return label;
    }
}
