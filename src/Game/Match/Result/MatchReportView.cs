/*
 * Lays out the report's sections one below the other and runs their motion. Layout clears the node
 * and draws everything anew each time; Section frames one card and calls the builder given, whose
 * returned height tells where the next section begins. The first pass plays the motion unless
 * reduced motion is on, then sets arrived, so that a later pass, such as the one Refresh asks for
 * after a healing, is still. The scroll view is made once and keeps its place through later
 * passes.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Draws a match report as a scrolling column of cards. They rise in one after another the first time; whatever
/// draws it anew shows it still. The cards stand in MatchReportView.Cards.cs.
/// </summary>
public sealed partial class MatchReportView : PageView
{
    private const float Top = 8, Foot = 10, Side = 12, SectionGap = 10, Head = 16.8f, HeadInset = 2, HeadGap = 5;
    private const float CountAt = .25f, CountFor = .9f, RowStep = .12f, NewsAfter = .15f, AcademyAfter = .2f, MatchAfter = .2f, TickAt = 1.4f,
        Rise = 14, RiseTime = .36f, PopTime = .42f, PopScale = 1.28f;

    public static readonly Color CardFill = Color.Grey(48), RowDivider = Color.Bytes(61, 63, 63);

    public required MatchReport report;
    public Action<Scorecard>? onScorecard;
    public Action<Player>? onPlayer, onHeal;

    /// <summary>Injured players can be healed from here.</summary>
    public bool heals = true;

    /// <summary>Drawn once already: nothing moves any more.</summary>
    public bool arrived;

    private Node? column;
    private ScrollView? scroll;

    /// <summary>Draws a card into its node, with motion or without, and returns its height.</summary>
    private delegate float CardBuilder(Node card, float width, bool play);

    public static MatchReportView Build(Node safeArea, MatchReportView view) => Hang("match report", safeArea, 1, view);

    public void Refresh(Player player) { if (report.Healed(player)) MarkForLayout(); }

    protected override void Layout(float width, float height)
    {
        float place = scroll?.Offset ?? 0;
        // Running motions hold nodes that are about to be cleared, so they are stopped first.
        StopRoutines();
        Node.Clear();
        bool play = !arrived && !ReducedMotion.Enabled;

        column = SuperOverDraw.Rect("column", Node);
        float y = Top, w = width - 2 * Side;
        // News waits for the last money row: 5 rows give 5 × .12 + .25 + .15 = 1.
        float newsAt = report.money.Count * RowStep + CountAt + NewsAfter;
        if (report.match != null) y += Section("the match", "The match", y, w, play, 0, MatchCard) + SectionGap;
        y += Section("match day money", "Match day money", y, w, play, report.match != null ? MatchAfter : 0, MoneyCard) + SectionGap;
        y += Section("player news", "Player news", y, w, play, newsAt, NewsCard);
        // The gap stands twice because y moves on only after the call has placed the section.
        if (report.academy.Count > 0) y += SectionGap + Section("youth academy", "Youth Academy", y + SectionGap, w, play, newsAt + AcademyAfter, AcademyCard);
        // What lacks only its lower margin doesn't scroll.
        if (y > height) y += Foot;

        column.Place(0, 0, width, MathF.Max(height, y));
        if (scroll == null) scroll = PageList.Scroll(Node, column);
        else { scroll.Content = column; ScrollLook.Page(scroll); }
        scroll.Movable = y > height + .5f;
        // Put back after the new column is in the scroll view, so that a healing doesn't throw the
        // reader to the top.
        scroll.Offset = place;
        arrived = true;
    }

    private float Section(string name, string title, float y, float width, bool play, float delay, CardBuilder build)
    {
        var section = SuperOverDraw.Rect(name, column);
        SuperOverDraw.Label("title", section, title, 14, Color.White, Align.MiddleLeft).Node.Place(HeadInset, 0, width - 2 * HeadInset, Head);
        var card = SuperOverDraw.Fill("card", section, CardFill, 0, 0, width, 0).Node;
        float height = build(card, width, play);
        card.Place(0, Head + HeadGap, width, height);
        section.Place(Side, y, width, height + Head + HeadGap);
        if (play) RiseIn(section, delay);
        return height + Head + HeadGap;
    }

    // ---- motion ---------------------------------------------------------------------------------------

    private void RiseIn(Node part, float delay)
    {
        var fade = part.FindOrAdd<FadeGroup>();
        // The part must be placed already, since its present Y is the goal. Pose(0) hides it at
        // once, before its delay has run.
        float home = part.Y;
        Pose(0);
        Run(Over(RiseTime, t => Pose(TimingCurve.Ease(t)), delay));

        void Pose(float share)
        {
            fade.Opacity = share;
            part.Y = home - Rise * (1 - share);
        }
    }

    private void CountUp(Label total, int to)
    {
        total.Text = MatchReport.Signed(0);
        // Fast at first, slow at the end: half way through, a sum of 1000 shows 875, and t = 1
        // gives the exact sum.
        Run(Over(CountFor, t => total.Text = MatchReport.Signed((int)Math.Round((1 - Math.Pow(1 - t, 3)) * to)), CountAt));
    }

    private void Tick(Node gauge, MatchReport.News entry)
    {
        // The new rating goes in once, at the first step after the delay; later steps only scale.
        bool changed = false;
        Run(Over(PopTime, t =>
        {
            if (!changed) { Changed(gauge, entry); changed = true; }
            // Grows to 1.28 at t = .45 and is back at 1 when t = 1.
            gauge.Scale = new(t < .45f ? 1 + (PopScale - 1) * t / .45f : PopScale - (PopScale - 1) * (t - .45f) / .55f);
        }, TickAt));
    }
}
