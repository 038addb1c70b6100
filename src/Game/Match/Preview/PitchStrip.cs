/*
 * Draws the strip in one call to Build, which holds no state between calls and takes the pieces in
 * the order of the list. WordsOf first settles what each piece says and the narrowest width that
 * needs, in full or, when Fits finds too little room, in brief. Need adds those widths up for an
 * innings and Share spreads the room of the innings over its pieces by overs. AddPiece then draws
 * each one with its shade, words, pin and sky, and AddInnings writes the line below. Only the last
 * sky shown is handed from piece to piece, by reference.
 */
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
    private const float PieceHeight = 26;
    /// <summary>
    /// Top is 17: the row of 15 for the sky and 2 of air. The pieces begin there, and everything
    /// above them must fit into that row.
    /// </summary>
    private const float HalvesGap = 4, PieceGap = 2, Sky = 15, Top = Sky + 2, Line = 12, PadX = 4, NamesGap = 1, Names = 12, SliverWidth = 12, RainLine = 3, RainClear = 2,
        SkyInset = 4, RainTimeGap = 3, RainTimeTop = 1.5f, PinWidth = 10, PinHeight = 6, PinGap = 1, PinNear = 3, TitleSpacing = .6f;

    public static readonly Color RainBlue = Color.Hex("#A9C4DC"), RainSlate = Color.Hex("#4D7FB5");
    private static readonly Color Ink = VornColor.OVR_TRACK_BACKGROUND, GoneShade = Color.Black.WithAlpha(.45f);

    /// <param name="again">A phase that rain cut in two: its name stands on the piece before.</param>
    /// <param name="least">The narrowest that it may be.</param>
    private readonly record struct Words(string name, string says, string rainTime, bool again, float least);

    /// <summary>
    /// Kind.None takes the rain colour, half clear, because such a piece stands for rain and not
    /// for a state of the pitch. A kind without its own arm gets the pale default instead of
    /// throwing.
    /// </summary>
    public static Color Tone(PitchPhase.Kind kind) => kind switch
    {
        PitchPhase.Kind.Seaming => Color.Hex("#A7C462"),
        PitchPhase.Kind.Wearing => Color.Hex("#EBC590"),
        PitchPhase.Kind.Turning => Color.Hex("#DEA662"),
        PitchPhase.Kind.Gripping => Color.Hex("#C98D4E"),
        PitchPhase.Kind.None => RainSlate.WithAlpha(.55f),
        _ => Color.Hex("#CFD8DA"),
    };

    /// <summary>
    /// Comes to 17 + 26 + 1 + 12 = 56. That is the height before Build scales the strip, so a strip
    /// that was shrunk is drawn lower than this.
    /// </summary>
    public const float Height = Top + PieceHeight + NamesGap + Names;

    /// <param name="chaseAt">The minute of the day at which the chase begins.</param>
    /// <param name="pm">Times say am or pm.</param>
    public static Node Build(Node parent, float x, float y, float width, IReadOnlyList<PitchReport.Piece> pieces, int chaseAt, bool pm, Now? now)
    {
        // The brief words are chosen for all pieces at once, so that both innings speak alike.
        // They have to be known first, since every width below follows from them.
        var words = WordsOf(pieces, pm, brief: !Fits(pieces, width, pm));
        // What a narrow window still has no room for is drawn smaller.
        float first = Need(pieces, words, 0), second = Need(pieces, words, 1), wide = MathF.Max(width, first + HalvesGap + second), half = (wide - HalvesGap) / 2;
        var strip = Box("Strip", parent, x, y, wide, Height);
        // Never more than 1, as wide is at least width. All that follows is laid out in the
        // unscaled width: a need of 400 in a window of 300 is laid out at 400 and drawn at .75.
        strip.Scale = new(width / wide);

        // Half the strip for each innings, unless one needs more.
        float[] halves = first > half ? [first, 2 * half - first] : second > half ? [2 * half - second, second] : [half, half];
        // The halves above cannot both be too small: wide holds both needs and the gap. With
        // halves of 150 and a first innings that needs 180, the second gets 120, which is still no
        // less than its own need.
        float[] least = [.. words.Select(piece => piece.least)];
        float left = 0;
        // Lives outside the loop so that the chase does not repeat the sky with which the first
        // innings ended.
        RainRules.Sky? lastSky = null;
        for (int innings = 0; innings < 2; innings++)
        {
            int[] own = [.. Enumerable.Range(0, pieces.Count).Where(i => pieces[i].innings == innings)];
            // The gaps between the pieces are taken off before sharing. The Max keeps an innings
            // without pieces from adding a gap of its own.
            float[] widths = Share(pieces, least, own, halves[innings] - PieceGap * Math.Max(0, own.Length - 1));
            float at = left;
            for (int k = 0; k < own.Length; k++)
            {
                AddPiece(strip, pieces[own[k]], own[k], words[own[k]], at, widths[k], now, ref lastSky);
                at += widths[k] + PieceGap;
            }
            AddInnings(strip, innings, left, innings == 1 ? MatchClock.TimeText(chaseAt, pm) : "");
            left += halves[0] + HalvesGap;
        }
        return strip;
    }

    /// <summary>There is room for all that the pieces say.</summary>
    public static bool Fits(IReadOnlyList<PitchReport.Piece> pieces, float width, bool pm)
    {
        // Asks with the full words, whatever Build will end up using; the brief ones would give a
        // yes that is not true of all the words.
        var words = WordsOf(pieces, pm, brief: false);
        return Need(pieces, words, 0) + HalvesGap + Need(pieces, words, 1) <= width;
    }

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

    /// <param name="brief">Only what has a name says something.</param>
    private static Words[] WordsOf(IReadOnlyList<PitchReport.Piece> pieces, bool pm, bool brief)
    {
        return [.. pieces.Select(Of)];

        Words Of(PitchReport.Piece piece, int i)
        {
            // A piece counts as a repeat only within its innings and only right after a piece of
            // the same name. It then drops the name, and in brief the rest as well, which leaves
            // it as narrow as a sliver.
            bool again = i > 0 && !piece.sliver && piece.says.Length > 0 && pieces[i - 1].innings == piece.innings && pieces[i - 1].name == piece.name,
                silent = piece.sliver || again && brief;
            string name = silent || again ? "" : piece.name, says = silent ? "" : piece.says,
                time = !piece.sliver && piece.afterRain && piece.kind != PitchPhase.Kind.None ? MatchClock.TimeText(piece.rainAt, pm) : "";
            // A text 40.3 wide needs 41 + 2 * 4 = 49. The name is measured in bold because
            // PlaceWords draws it so.
            float least = silent ? SliverWidth : MathF.Ceiling(MathF.Max(Typesetter.Width(name, 10, bold: true), Typesetter.Width(says, 10))) + 2 * PadX;
            // The time of the rain stands above the piece beside its sky, so it may ask for more
            // than the words: the text and 15 + 3 + 1.
            if (time.Length > 0) least = MathF.Max(least, MathF.Ceiling(Typesetter.Width(time, 10)) + Sky + RainTimeGap + 1);
            // AddPiece cuts the rain line and its clearance, 5 in all, from the piece itself, so
            // they are added after the Max.
            if (piece.afterRain) least += RainLine + RainClear;
            return new(name, says, time, again, least);
        }
    }

    /// <summary>
    /// Each piece brings a gap and the last one is taken back. Without pieces that would be -2,
    /// hence the Max.
    /// </summary>
    private static float Need(IReadOnlyList<PitchReport.Piece> pieces, Words[] words, int innings) =>
        MathF.Max(0, words.Where((_, i) => pieces[i].innings == innings).Sum(piece => piece.least + PieceGap) - PieceGap);

    /// <summary>The room of an innings by overs, but no piece gets less than its words need.</summary>
    public static float[] Share(IReadOnlyList<PitchReport.Piece> pieces, float[] least, int[] own, float room)
    {
        var widths = new float[own.Length];
        var held = new bool[own.Length];
        // A piece that falls short is held at its least and the rest is shared anew among the
        // others. With room 100, spans of 2 and 18 and leasts of 20 and 30, the first pass gives
        // 10 and 90; the first piece is held at 20 and the second pass gives the other 80. Each
        // further pass holds at least one more piece, so the loop ends.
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

    /// <summary>
    /// Never zero, because shares and the place of the pin are divided by it.
    /// </summary>
    private static float Span(PitchReport.Piece piece) => MathF.Max((float)(piece.to - piece.from), .01f);

    private static void AddPiece(Node strip, PitchReport.Piece piece, int i, Words words, float x, float w, Now? now, ref RainRules.Sky? lastSky)
    {
        if (piece.afterRain)
        {
            SuperOverDraw.Fill("Rain line", strip, RainSlate, x, 0, RainLine, Top + PieceHeight);
            x += RainLine + RainClear;
            w -= RainLine + RainClear;
        }
        var box = Box($"Piece {i + 1}", strip, x, Top, w, PieceHeight);
        box.Add(new Image { Color = Tone(piece.kind), TakesTaps = false });
        AddGone(box, piece, w, now);
        PlaceWords(box, piece, words, w);

        // The end of a piece is left out, so an over on the border belongs to the next piece and
        // is not pinned twice.
        bool pinned = now is { } at && at.innings == piece.innings && piece.from <= at.over && at.over < piece.to;
        float into = pinned ? now!.Value.over - (float)piece.from : 0;
        if (pinned)
        {
            // Points at the middle of the over: in a piece of 6 overs and 120 wide, over 2 stands
            // at 2.5 / 6 * 120 = 50. It is kept inside the strip, and the inner Max keeps the
            // upper bound from dropping below the lower, on which Math.Clamp throws.
            float middle = Math.Clamp(x + w * (into + .5f) / Span(piece), PinWidth / 2, MathF.Max(PinWidth / 2, strip.Width - PinWidth / 2));
            var pin = SuperOverDraw.Place(new Node("Now", strip), middle - PinWidth / 2, Top - PinGap - PinHeight, PinWidth, PinHeight);
            pin.Turn = 180;
            pin.Add(new Polygon { Color = Color.White });
        }
        if (piece.sliver) return;
        // Rain always brings its sky. Otherwise it shows only where it changes, and not where the
        // pin stands in the first 3 overs, as both use the same row. A sky left out still counts
        // as the last one.
        if (piece.afterRain || lastSky != piece.sky && !(pinned && into < PinNear)) SkyIcon.Still(strip, piece.sky, Sky, piece.afterRain ? x + 1 : x + SkyInset, 0);
        lastSky = piece.sky;
        if (words.rainTime.Length > 0) Fitted(Label("Rain time", strip, x + 1 + Sky + RainTimeGap, RainTimeTop, 1, Line, words.rainTime, RainBlue));
    }

    /// <summary>The innings' name below its pieces, and when it starts; its last pieces may be narrower than that.</summary>
    private static void AddInnings(Node strip, int innings, float left, string starts)
    {
        const float y = Top + PieceHeight + NamesGap, gap = 3;
        var name = Fitted(Label($"Innings {innings + 1}", strip, left, y, 1, Names, innings == 0 ? PitchReport.FirstInnings : PitchReport.SecondInnings, VornColor.TEXT_FAINT));
        if (starts.Length == 0) return;
        var time = Fitted(Label("Chase time", strip, 0, y, 1, Names, starts, VornColor.TEXT_MUTED));
        // Moves the name left when name and time would run past the strip. At left 120 in a strip
        // of 200, with a name of 60 and a time of 45, it starts at 200 - 45 - 3 - 60 = 92.
        name.Node.X = MathF.Min(left, strip.Width - time.Node.Width - gap - name.Node.Width);
        time.Node.X = name.Node.X + name.Node.Width + gap;
    }

    private static void PlaceWords(Node box, PitchReport.Piece piece, Words words, float w)
    {
        bool rain = piece.kind == PitchPhase.Kind.None, both = words.name.Length > 0 && words.says.Length > 0;
        // One line or two are centred in the height: two lines of 12 begin at 1, a single one at
        // 7.
        float top = (PieceHeight - (both ? 2 * Line : Line)) / 2, inner = MathF.Max(0, w - 2 * PadX);
        if (words.name.Length > 0) Label("Name", box, PadX, top, inner, Line, words.name, rain ? RainBlue : Ink).Bold = true;
        if (words.says.Length > 0) Label("Says", box, PadX, both ? top + Line : top, inner, Line, words.says, rain ? RainBlue : words.again ? Ink : Ink.WithAlpha(.8f));
    }

    /// <summary>What has been played is shaded.</summary>
    private static void AddGone(Node box, PitchReport.Piece piece, float w, Now? now)
    {
        if (now is not { } at || piece.innings > at.innings) return;
        // An innings before the present one is shaded whole. In the present one, over 10.5 in a
        // piece from 6 to 15 gives 4.5 / 9 = .5, and a piece still ahead gives less than zero and
        // is left alone.
        float share = piece.innings < at.innings ? 1 : MathF.Min(1, (float)(Math.Min(piece.to, at.over) - piece.from) / Span(piece));
        if (share > 0) SuperOverDraw.Fill("Gone", box, GoneShade, 0, 0, w * share, PieceHeight);
    }

    // ---- parts --------------------------------------------------------------------------------------------------------

    private static Node Box(string name, Node parent, float x, float y, float w, float h) => new Node(name, parent).PlaceFromCorner(x, y, w, h);

    private static Label Label(string name, Node parent, float x, float y, float w, float h, string text, Color colour) =>
        SuperOverDraw.WordsFromLeft(name, parent, text, 10, colour, Align.MiddleLeft, x, y, w, h);

    /// <summary>
    /// The labels are made 1 wide and get their true width here, rounded up. Callers read
    /// Node.Width afterwards to place what stands beside them.
    /// </summary>
    private static Label Fitted(Label label)
    {
        label.Node.Width = MathF.Ceiling(label.TextWidth);
        return label;
    }
}
