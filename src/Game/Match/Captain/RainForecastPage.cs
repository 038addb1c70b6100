/*
 * Shows when rain is due and what it takes, with a par row when there is one to show.
 * PreferredHeight does the work: it gathers the state into a Seen, and only when that differs from
 * the last one does it clear the node and call Build. Build stacks its pieces downwards and
 * returns where it ended, which is kept as the height for the calls in between. Whatever else the
 * words come to depend on must be added to Seen, or the page will go stale.
 */
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

/// <summary>When the rain comes and what it takes; in a chase also who would win if it came now.</summary>
public sealed class RainForecastPage : GameplayViewBaseBehavior, LiveChipCard.IPage
{
    private const float Inset = 6, Big = 22, Line = 14, LineGap = 2, Gap = 8, ParTop = 7, ParGap = 6, Foot = 8;

    /// <summary>What the words depend on; the page is asked for its height every frame.</summary>
    private readonly record struct Seen(Inning? inning, int legal, int runs, int wickets, bool rained, float width);

    /// <summary>
    /// Null until the first call, which therefore always builds.
    /// </summary>
    private Seen? seen;
    private float height;

    private static MatchController? match => MatchController.currentMatchController;

    public static RainForecastPage Create(Node body) => new Node("rain_forecast_page", body).Add<RainForecastPage>();

    public override void UpdateUI() { }

    public void Arrive() { }

    public float PreferredHeight(float width)
    {
        var inning = match?.currentInning;
        var now = new Seen(inning, inning == null ? -1 : MatchClock.LegalOf(inning, inning.getFormatOvers()), inning?.runsScored ?? 0, inning?.wickets ?? 0, match?.scorecard.rain != null, width);
        if (now == seen) return height;
        seen = now;
        Node.Clear();
        // The node is already cleared here, so with no rain due the page is empty and its height
        // 0.
        return height = RainRules.Due(match) is { } forecast
            ? Build(Node, width, forecast, RainRules.ParShown(match) ? RainWords.Par(match!.scorecard, game.playerTeam) : null)
            : 0;
    }

    /// <summary>Returns how high the page is.</summary>
    public static float Build(Node root, float width, RainRules.Forecast forecast, RainWords.ParNow? par)
    {
        // Keeps the width positive on a very narrow page: a width of 10 would give -2, and becomes
        // 1.
        float w = MathF.Max(1, width - 2 * Inset);
        var (big, line, muted) = RainWords.CardOf(forecast);
        WordsFromLeft("due", root, big, 18, Color.White, Align.MiddleLeft, Inset, 0, w, Big);
        float y = Big + LineGap;
        y += Wrapped("now", root, line, y, w, Color.White) + LineGap;
        y += Wrapped("where", root, muted, y, w, VornColor.TEXT_MUTED) + Gap;
        ForecastClock.Card(root, Inset, y, w, forecast);
        y += ForecastClock.CardHeight + Gap;
        // Without par, y already ends with the Gap below the card, so Foot is added only after the
        // par row.
        return par is { } now ? AddPar(root, now, y, w) + Foot : y;
    }

    private static float Wrapped(string name, Node root, string words, float y, float w, Color colour)
    {
        var label = WordsFromLeft(name, root, words, 12, colour, Align.MiddleLeft, Inset, y, w, Line);
        label.Wrap = true;
        // Sets the label to its wrapped height, at least one line, and returns the same value so
        // that the caller can start the next text below it.
        return label.Node.Height = MathF.Max(Line, label.HeightAt(w));
    }

    private static float AddPar(Node root, RainWords.ParNow par, float y, float w)
    {
        SuperOverDraw.Fill("par rule", root, Color.White.WithAlpha(.12f), Inset, y, w, 1);
        y += ParTop;
        var label = WordsFromLeft("par label", root, RainWords.ParWord, 12, VornColor.TEXT_MUTED, Align.MiddleLeft, Inset, y, 1, Line);
        // The labels are made 1 wide; the measured text, rounded up, decides where the next one
        // starts.
        float x = Inset + MathF.Ceiling(label.TextWidth) + ParGap;
        var value = WordsFromLeft("par", root, $"{par.par}", 14, Color.White, Align.MiddleLeft, x, y, 1, Line);
        x += MathF.Ceiling(value.TextWidth) + ParGap;
        var says = WordsFromLeft("par now", root, RainWords.ParLine(par), 12, par.bad ? VornColor.TEXT_BAD : VornColor.TEXT_GOOD, Align.MiddleLeft, x, y, 1, Line);
        // A verdict that would pass the right edge moves to a line of its own, and y moves with it
        // so that the returned height counts that line. With w at 200 the edge is 206: text of 130
        // starting at 90 would end at 220.
        if (x + says.TextWidth > Inset + w)
        {
            y += Line + LineGap;
            says.Node.PlaceFromCorner(Inset, y, 1, Line);
        }
        return y + Line;
    }
}
