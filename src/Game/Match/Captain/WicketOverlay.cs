/*
 * Builds and runs the popup shown when a wicket falls. Register stores the template under the key
 * by which load fetches it; load then hands the popup its callback and calls Show, which settles
 * the choices, the first pick and the starting step. Lay destroys the page and builds the summary
 * or the list from those fields, so the methods that change the pick or open and close the list
 * alter state first and then lay out again. The yes button goes through Answer, which writes the
 * pick and step into the match once, and then through the base class.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Tells of a wicket. When it was the player's own and somebody is still to come it also asks who goes in, and how he
/// starts; the answer is written into the match by the popup's button. Its two pages stand in WicketOverlay.Summary.cs
/// and WicketOverlay.List.cs.
/// </summary>
public sealed partial class WicketOverlay : YesNoOverlay
{
    public const string TEMPLATE = "prefabs/UI/Overlay/wicket_overlay";

    private const float PadTop = 22, PadSide = 16, PadBottom = 18, Gap = 10;
    private const double Rise = .3;

    private sealed record CardView(Batter batter, Image fill);

    /// <summary>
    /// Belongs to the page that stands: Lay destroys that page and empties this list together, so
    /// no view outlives its nodes.
    /// </summary>
    private readonly List<CardView> cards = [];
    private Node panel = null!;
    private Node? page;
    private float width, inner;
    private Batter outBatter = null!;
    private Inning? inning;
    private Team? team;
    /// <summary>
    /// Show leaves answered alone, so one popup can write at most one answer.
    /// </summary>
    private bool ours, answered;
    private List<Batter> choices = [];
    /// <summary>
    /// Lay sets it to null before either page is built, so the back key never gets a button of a
    /// destroyed page.
    /// </summary>
    private Button? listBack;

    /// <summary>
    /// Null when there are no choices. Otherwise it starts as the first choice, and PickCard and
    /// PickFromList accept only batters among the choices, which is why Answer may rely on it.
    /// </summary>
    public Batter? Pick { get; private set; }

    /// <summary>The step of intent on which the new batter starts.</summary>
    public new int Step { get; private set; }

    public bool ListOpen { get; private set; }

    public bool Asking => choices.Count > 0;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var (root, panel) = PopupTemplates.Veiled("wicket_overlay", 150);
        var popup = new WicketOverlay
        {
            title = SuperOverDraw.Label("title", panel, WicketWords.Title, 30, Color.White, Align.MiddleCentre),
            yesButton = SlabLayout.Create(panel, "yes_button", "Continue", SlabButton.Size.Large, SlabLayout.Role.Go, null),
        };
        popup.yesButton.Click.Bind(popup, nameof(onClickYes));
        root.Add(popup);
        return root;
    });

    public static WicketOverlay load(Batter batter, Action? yesCallback)
    {
        var popup = Prefabs.loadOverlay<WicketOverlay>(TEMPLATE);
        popup.Initialize(null, null, yesCallback, null);
        popup.Show(batter, MatchController.currentMatchController?.currentInning);
        popup.WaitToBeSeen();
        return popup;
    }

    /// <param name="motion">None asks the player's setting.</param>
    public void Show(Batter batter, Inning? inning, bool? motion = null)
    {
        (outBatter, this.inning, team) = (batter, inning, inning?.battingTeam);
        ours = batter.batsman.isUserTeamPlayer();
        // Must come before Pick and Step: both depend on choices, Step by way of Asking.
        choices = WicketAsk.Asks(inning, batter) ? WicketAsk.Choices(inning) : [];
        Pick = choices.FirstOrDefault();
        Step = Asking ? WicketAsk.StartStep(inning!) : 0;
        panel = Node.Child(PopupEntrance.PanelName)!;
        // Only this first layout may play the entrance; the later calls of Lay leave motion at
        // false, so a pick or a change of width redraws without it.
        Lay(motion ?? !ReducedMotion.Enabled);
        FollowsWidth.Later(Node, _ => Lay());
    }

    // ---- the player's choice ------------------------------------------------------------------------------------------

    public void PickCard(Batter batter)
    {
        if (batter == Pick || !choices.Contains(batter)) return;
        Pick = batter;
        Lay();
    }

    public void OpenList()
    {
        if (!Asking || ListOpen) return;
        ListOpen = true;
        Lay();
    }

    public void CloseList()
    {
        if (!ListOpen) return;
        ListOpen = false;
        Lay();
    }

    public void PickFromList(Batter batter)
    {
        // A batter who isn't among the choices leaves the pick as it was, but the list closes all
        // the same. CloseList does the layout that shows the new pick.
        if (choices.Contains(batter)) Pick = batter;
        CloseList();
    }

    /// <summary>Writes the answer into the match, once.</summary>
    public void Answer()
    {
        if (!Asking || answered) return;
        answered = true;
        WicketAsk.Send(inning, Pick!, Step);
        SaveGameCheckpoint.yesPleaseSave = true;
    }

    public override void onClickYes()
    {
        // Comes before the base handling, so that whatever the click sets off there finds the new
        // batter already in the match.
        Answer();
        base.onClickYes();
    }

    /// <summary>Somebody must go in: the back key only leaves the list.</summary>
    public override Button? AndroidBackWayOut() => listBack;

    protected override bool shouldLogOverlayClick() => false;

    // ---- layout -----------------------------------------------------------------------------------------------------------

    private void Lay(bool motion = false)
    {
        // Read before the page is destroyed, so that a list rebuilt while open stays where the
        // player had scrolled it. Without an earlier list this is null and the new one keeps its
        // own offset.
        float? scrolled = page?.Child("list")?.Get<ScrollView>()!.Offset;
        page?.Destroy();
        page = new Node("page", panel).Fill();
        (listBack, startLine) = (null, null);
        cards.Clear();
        // The title hangs on the panel and outlives the page. A fade still running on it would
        // carry on into the new layout, so it is stopped and the title made fully opaque.
        if (title!.Node.Get<FadeGroup>() is { } group) { Tween.KillOf(group); group.Opacity = 1; }
        width = PopupWidth.For(Node.Parent);
        inner = width - 2 * PadSide;
        float height = ListOpen ? List() : Summary(motion);
        if (ListOpen && scrolled is { } offset) page.Child("list")!.Get<ScrollView>()!.Offset = offset;
        PopupWidth.Size(panel, width, height);
    }

    private void Head(string words, int size, Color colour, float y, float height)
    {
        (title!.Text, title.Size, title.Color, title.Wrap) = (words, size, colour, false);
        title.Node.Place(PadSide, y, inner, height);
    }

    /// <returns>The label's height.</returns>
    private float Line(string name, string words, float y, Color colour, out Label label)
    {
        label = SuperOverDraw.Label(name, page!, words, 12, colour, Align.UpperCentre);
        // Measured at the inner width first, since the height of wrapped words depends on it;
        // callers can use the result to place what comes below.
        float height = SuperOverDraw.Height(label, inner);
        label.Node.Place(PadSide, y, inner, height);
        return height;
    }

    /// <summary>A player's name as short as his place demands.</summary>
    public static void FitName(Label line, string shown, Player player, float room, int size)
    {
        line.BestFit = line.Wrap = line.CutBelow = false;
        NameFit.Fit(line, shown, PlayerMarks.MarkLive(player), room, size);
    }

    /// <summary>What bears on his batting, the most telling first.</summary>
    /// <param name="outOfPosition">Whether the order that is being asked about puts him out of position; none leaves what he wears.</param>
    public static List<PlayerAttribute> Badges(Player player, int most, bool? outOfPosition = null)
    {
        var worn = (player.currentSkill?.attributes ?? []).Where(AttributeIcons.IsBadge);
        // Either answer removes the mark he wears, so that true can't show it twice. With true and
        // most at 3, the result is the new mark and his first two others, as it is put in front
        // after sorting and counts towards the limit.
        if (outOfPosition != null) worn = worn.Where(trait => trait is not BattingOutOfPositionAttribute);
        worn = BattingOrderPage.InBadgeOrder(worn);
        return [.. (outOfPosition == true ? worn.Prepend(BattingAttribute.BATTING_OUT_OF_POSITION_NEW) : worn).Take(most)];
    }

    /// <summary>
    /// Outside a match, or without a scorecard, the plain rating is returned and outOfPosition has
    /// no effect.
    /// </summary>
    public static int Rating(Player player, bool? outOfPosition = null) =>
        !MatchController.isMatchInProgress() || MatchController.currentMatchController?.scorecard is not { } match ? player.getBattingOVR()
            : outOfPosition is { } would ? player.getBattingOVRWithBoostsApplied(match, would) : player.getBattingOVRWithBoostsApplied(match);

    // ---- motion -----------------------------------------------------------------------------------------------------------

    private static FadeGroup Group(Node node, bool taps)
    {
        var group = node.FindOrAdd<FadeGroup>();
        group.TakesTaps = group.Interactable = taps;
        return group;
    }

    private static void FadeIn(Node node, double delay, double time)
    {
        var group = Group(node, taps: false);
        group.Opacity = 0;
        Tween.Fade(group, 1, time, delay).RealTime().BoundTo(node);
    }

    private static void RiseIn(Node node, double delay, bool taps = false)
    {
        const float from = 8;
        var group = Group(node, taps);
        group.Opacity = 0;
        Tween.Fade(group, 1, Rise, delay).RealTime().BoundTo(node);
        // The node must already be placed, as its present Y is taken for the end of the movement:
        // one at 40 starts at 32 and comes back to 40.
        float home = node.Y;
        node.Y = home - from;
        Tween.MoveY(node, home, Rise, delay).RealTime();
    }
}
