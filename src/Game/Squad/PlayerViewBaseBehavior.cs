/*
 * Builds and runs the page of a single player: portrait, nameplate, badges, and tabs over two or
 * three panels. Register sets up the frame and the foot and adds the scene component, whose
 * Started creates the nodes once. Draw then fills them from the player and can be repeated, which
 * refreshPlayer does when he changes in place. ShowNameplate does the part that depends on the
 * page's width, so LateStep calls it again whenever that width changes. The chosen tab lives in an
 * object kept by the scene.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>One player of any kind: the user's own, another club's, a free agent, one who has retired. The tab last looked at opens again on the way back.</summary>
public partial class PlayerViewBaseBehavior : SceneBaseBehavior, BackButtonInterface, NextButtonInterface, IRefreshesPlayerInPlace
{
    /// <summary>
    /// Heights count down from the page's upper edge. The role line ends at 139 + 22 + 2 + 15 =
    /// 178, which leaves 14 above the tabs at 192; caps and badges that need more push the tabs
    /// down.
    /// </summary>
    private const float Face = 84, FaceTop = 52, Side = 44, SideTop = 66, SideInset = 26, NameTop = 139, NameHeight = 22, LineHeight = 15, LineGap = 2, CapsGap = 1, Flag = 15, FlagGap = 6,
        TabsTop = 192, OfferPad = 16;
    private const int NameSize = 18;

    public static Player? playerToLoad => Scene.PLAYER_VIEW.About<Player>();

    /// <summary>
    /// A class and not a bare number, so that writing tab changes the kept object itself.
    /// </summary>
    private sealed class Choices { public int tab; }

    private readonly Choices chosen = Scene.Kept(() => new Choices());
    private PlayerAvatarPrefab prefab = null!;
    private PlayerViewMainPanel mainPanel = null!;
    private PlayerViewAttributesPanel attributesPanel = null!;
    private PlayerOvrHistoryPanel? ovrHistoryPanel;
    private VornMultiPanel panel = null!;
    private VornToggle tabs = null!;
    private Node permanent = null!, nameLine = null!, editPlayerButton = null!;
    private Label role = null!, caps = null!;
    private Node? overseasTag;
    /// <summary>
    /// The width the nameplate was last laid out for; 0 makes the next LateStep lay it out again.
    /// </summary>
    private float laidFor;

    /// <summary>
    /// Only for use where a player is known to be loaded; Started and LateStep check playerToLoad
    /// first.
    /// </summary>
    private Player player => playerToLoad!;

    public static void Register() => Pages.Register(Scene.PLAYER_VIEW.name, () =>
    {
        var (root, column) = PageFrame.Build(Scene.PLAYER_VIEW.name, Palette.Page);
        TopBannerPrefab.Add(column).showCoach = false;
        if (playerToLoad is { } shown)
        {
            if (OnTheMarket(shown, GameManager.currentGame))
            {
                var offer = FootBar.AddNext(column);
                offer.nextText.Markup = true;
                Preview.LayFooter(offer.Node, "");
            }
            else FootBar.Add(column);
        }
        // Added after the frame and the banner, because Started looks up their nodes by name.
        root.Add(new PlayerViewScene());
        return root;
    });

    /// <summary>
    /// A missing player, game or market gives false, and so does a player who has a team, even if
    /// he is listed.
    /// </summary>
    public static bool OnTheMarket(Player? player, Game? game) => player is { team: null } && game?.market?.players.Contains(player) == true;

    /// <summary>A free agent is measured by the club that might sign him.</summary>
    public static bool IsOverseas(Player player, Game game) => Overseas.Is(player) || OnTheMarket(player, game) && Overseas.Is(player, game.playerTeam);

    public static string OfferWords(int price, long balance) => "Offer contract · " + SlabLayout.Price(utils.getMoneyForDisplay(price), price, balance);

    public string? getNextButtonTitle() => OnTheMarket(player, game) ? OfferWords(MarketView.AskingPrice(player, game), game.bankBalance) : null;

    /// <summary>
    /// Asks the market again at the click, so nothing happens for a player who has been taken off
    /// it since the title was made.
    /// </summary>
    public void onClickNext() { if (OnTheMarket(player, game)) loadPlayerContractNegotitation(player); }

    public void onClickBack() => unloadActiveScene();

    // ---- building -----------------------------------------------------------------------------------------------

    protected override void Started()
    {
        if (playerToLoad == null) return;
        var column = Node.Child("safe_area")!;
        permanent = new Node("permanent", column).Fill();
        permanent.MoveFirst();
        BuildCard();
        bool progress = player.isUserTeamPlayer() || player.ovrHistory is { Count: > 0 };
        // The kept tab may be 2 from a player with a Progress tab. Without that tab there is no
        // history panel for Show to fill, so 2 becomes 1.
        if (!progress) chosen.tab = Math.Min(chosen.tab, 1);
        tabs = VornToggle.Create(column, progress ? ["Skills", "Details", "Progress"] : ["Skills", "Details"], Show, chosen.tab, 74);
        (tabs.Node.Anchor, tabs.Node.Pivot, tabs.Node.Position) = (new(.5f, 1), new(.5f, 1), new(0, -TabsTop));
        tabs.Node.Add<SlidingTabUnderline>();
        var panels = new Node("panels", column).Fill(bottom: FootBar.Height, top: TabsTop + TogglePrefab.MODERN_TAB_HEIGHT + 4);
        panel = panels.Add(new VornMultiPanel { animateOnStart = false });
        // The order of these calls sets each panel's index, which has to match the tab titles:
        // main 0, attributes 1, history 2.
        mainPanel = Panel("main").Add<PlayerViewMainPanel>();
        attributesPanel = Panel("attributes").Add<PlayerViewAttributesPanel>();
        if (progress) ovrHistoryPanel = Panel("ovr_history").Add<PlayerOvrHistoryPanel>();
        // The lists reach up to the tabs, never over them.
        permanent.MoveLast();
        // The tabs go behind the permanent block in the child order, so that a badge's card comes
        // out from beneath them; the banner goes last.
        tabs.Node.MoveLast();
        column.Child("top_banner")?.MoveLast();
        Draw();
        // The foot gets its words only when the page stands.
        laidFor = 0;
        Show(chosen.tab);

        Node Panel(string name)
        {
            var node = new Node(name, panels).Fill();
            panel.panels.Add(node.Add<FadeGroup>());
            return node;
        }
    }

    private void BuildCard()
    {
        var portrait = PortraitTemplate.Build(grounded: true);
        portrait.SetParent(permanent, keepPlace: false);
        Top(portrait, 0, FaceTop, Face, Face);
        var name = new Label { Size = NameSize, Align = Align.MiddleLeft, Wrap = false, TakesTaps = false };
        // The width of 200 holds only until ShowNameplate measures the name.
        nameLine = Top(new Node("name_with_edit", permanent), 0, NameTop, 200, NameHeight);
        prefab = new PlayerAvatarPrefab
        {
            look = AvatarLook.Of(AvatarMood.None, blink: true), customAvatar = portrait.Get<CustomAvatarPrefab>(), playerName = name,
            flag = new Node("nameplate_flag", nameLine).Add(new Image { KeepAspect = true, TakesTaps = false }),
            ovr = LiveChipCard.FromRight(new Node("rating", permanent), SideInset, SideTop, Side, Side).Add<RadialSliderPrefab>(),
        };
        new Node("name", nameLine).Add(name);
        permanent.Add(prefab);
        role = Line("nameplate_role");
        caps = Line("nameplate_caps");
        caps.Markup = true;
        if (player.team is { } club)
            SuperOverDraw.Crest("crest", permanent, club, SideInset, SideTop, Side);
        editPlayerButton = EditButton.Create(permanent, onClickEditName).Node;
        // Sits right of the portrait's middle, with its lower edge level with the portrait's, at
        // 52 + 84 = 136.
        Top(editPlayerButton, Face / 2 + 8, FaceTop + Face - EditButton.Face, EditButton.Face, EditButton.Face);

        Label Line(string called) => new Node(called, permanent).Write("", 12, VornColor.TEXT_MUTED, Align.UpperCentre);
    }

    /// <summary>Hangs from the middle of the page's upper edge.</summary>
    private static Node Top(Node node, float x, float y, float width, float height)
    {
        (node.Anchor, node.Pivot) = (new(.5f, 1), new(.5f, 1));
        (node.Size, node.Position) = (new(width, height), new(x, -y));
        return node;
    }

    /// <summary>
    /// The avatar is initialised before ShowNameplate, which then fits the same name label to the
    /// width. The history panel is not filled here but in Show.
    /// </summary>
    private void Draw()
    {
        prefab.Initialize(player);
        bool overseas = IsOverseas(player, game);
        // The tag is created the first time it is needed and afterwards only switched on or off.
        if (overseas) overseasTag ??= OverseasTag.OnAvatar(prefab.customAvatar!, 36);
        if (overseasTag != null) overseasTag.On = overseas;
        editPlayerButton.On = AttributeStrip.Own(player);
        mainPanel.Initialize(player);
        attributesPanel.Initialize(player, player.team);
        ShowNameplate();
    }

    public void refreshPlayer(Player changed) { if (changed == playerToLoad) Draw(); }

    public void onClickEditName() { if (AttributeStrip.Own(player)) loadAvatar(player); }

    // ---- the nameplate and what hangs below it ------------------------------------------------------------------

    private void ShowNameplate()
    {
        laidFor = permanent.Width;
        var name = prefab.playerName!;
        NameFit.Fit(name, player.name, PlayerMarks.MarkFor(player), laidFor - 24 - Flag - FlagGap, NameSize);
        // Rounded up with one unit to spare, so the label is not narrower than its text. Flag and
        // name share one centred line, which therefore has to be exactly as wide as both.
        float width = MathF.Ceiling(name.TextWidth) + 1;
        nameLine.Size = new(Flag + FlagGap + width, NameHeight);
        prefab.flag!.Node.PlaceFromCorner(0, (NameHeight - Flag) / 2, Flag, Flag);
        name.Node.PlaceFromCorner(Flag + FlagGap, 0, width, NameHeight);

        role.Text = PopupNameplate.RoleLine(player);
        float y = NameTop + NameHeight + LineGap;
        Top(role.Node, 0, y, PlayerViewBadges.Width(permanent), LineHeight);
        string? words = CapsWords(game, player);
        caps.Node.On = words != null;
        caps.Text = words ?? "";
        // Two caps are joined by one line break and make 2 lines, 32 high. They then end at 179 +
        // 32 = 211, below the tabs' usual 192, and even without badges the tabs move down by 19 +
        // 8 = 27.
        int lines = words == null ? 0 : caps.Text.Count(c => c == '\n') + 1;
        Top(caps.Node, 0, y + LineHeight + CapsGap, PlayerViewBadges.Width(permanent), lines * (LineHeight + 1));
        PlayerViewBadges.Show(words == null ? role.Node : caps.Node, tabs.Node, panel.Node, player);
    }

    protected override void LateStep()
    {
        // Started leaves laidFor at 0, so the first step with a real width lays out the nameplate
        // again and fits the offer. ShowNameplate stores the width, which stops this from
        // repeating every step.
        if (playerToLoad == null || permanent == null || permanent.Width == laidFor) return;
        ShowNameplate();
        FitOffer();
    }

    /// <summary>The price has to be read in a narrow window, too.</summary>
    private void FitOffer()
    {
        // Only a foot with a next button has an offer to fit; other pages end here.
        if (Node.Find<DefaultLowerDualButton>()?.nextText is not { } offer) return;
        int size = SlabButton.FontSize(SlabButton.Size.Large);
        offer.Size = offer.WidthAtSize(size) <= offer.Node.Width - OfferPad ? size : TextSize.StepBelow(size);
    }

    /// <summary>The caps that he leads the league's lists in; none without one.</summary>
    public static string? CapsWords(Game game, Player player)
    {
        var worn = LeadersCaps.On(game, player);
        if (worn == LeaderCap.None) return null;
        // Runs come before wickets, one line each, whichever caps he wears.
        return string.Join('\n', new[] { LeaderCap.Runs, LeaderCap.Wickets }.Where(cap => worn.HasFlag(cap)).Select(cap => CapLine(cap, LeadersCaps.Total(game, player, cap))));
    }

    /// <summary>
    /// Any cap other than Runs is written as the one for wickets, so pass a single cap and not a
    /// combination.
    /// </summary>
    public static string CapLine(LeaderCap cap, int total) =>
        Markup.Colored(cap == LeaderCap.Runs ? LeadersCaps.RunsName : LeadersCaps.WicketsName, cap == LeaderCap.Runs ? VornColor.LEADER_RUNS : VornColor.LEADER_WICKETS)
        + " · " + LeadersCaps.Fact(cap, total);

    private void Show(int tab)
    {
        chosen.tab = tab;
        // The history is read each time its tab is shown. Started makes sure that 2 is chosen only
        // where the panel exists.
        if (tab == 2) ovrHistoryPanel!.Initialize(player);
        panel.enablePanel(tab);
    }

    protected override string? getAssistantOverlayText() => null;
}

/// <summary>The page as it is opened from everywhere.</summary>
public sealed class PlayerViewScene : PlayerViewBaseBehavior;
