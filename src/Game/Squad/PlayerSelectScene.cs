using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Lets one player of the club be picked for something that only the opener knows. Who is given a pack is shown with
/// what it changed, before the page closes.
/// </summary>
public sealed class PlayerSelectScene : SceneBaseBehavior, BackButtonInterface, IRefreshesPlayerInPlace
{
    private const string Apply = "Apply";
    private const float ToastRoom = 56;

    public static Action<Player>? callback;
    public static TrainingItem? trainingItemBeingApplied;
    public static List<Player> playersToLoad = [];

    /// <summary>Without a way back somebody has to be picked.</summary>
    public static bool showBackButton = true;

    public static string? pickWord = Apply, pageTitle;

    /// <summary>On whose card an upgrade was offered, and after which pack.</summary>
    private static Player? landedOn;
    private static TrainingItem? landedItem;

    static PlayerSelectScene() => Leftovers.Forget += () =>
    {
        Forget();
        (callback, trainingItemBeingApplied, playersToLoad, showBackButton, pickWord, pageTitle) = (null, null, [], true, Apply, null);
    };

    private readonly List<PlayerSelectPrefab> cards = [];
    private TListViewContent content = null!;
    private ScrollView scroll = null!;
    private Node backButton = null!;
    private TrainingPackApplyOverlay? packBand;
    private bool picked, closed, offering;

    public static void Forget() => (landedOn, landedItem) = (null, null);

    private static void Landed(Player player) => (landedOn, landedItem) = (player, trainingItemBeingApplied);

    private static Player? LandedOn => landedItem != null && landedItem == trainingItemBeingApplied ? landedOn : null;

    private static List<Player> StillInSquad(List<Player>? players) =>
        PlayerAttributeTrainingItem.Squad() is { } squad ? [.. (players ?? []).Where(squad.Contains)] : players ?? [];

    public static void Register()
    {
        PlayerSelectPrefab.Register();
        Pages.Register(Scene.PLAYER_SELECT.name, () =>
        {
            var (root, column) = PageFrame.Build(Scene.PLAYER_SELECT.name, Palette.Page);
            TopBannerPrefab.Add(column);
            var page = new PlayerSelectScene { content = PageList.Add(column), backButton = FootBar.Add(column).Node };
            page.scroll = page.content.Node.Above<ScrollView>()!;
            root.Add(page);
            return root;
        });
    }

    protected override void Created()
    {
        base.Created();
        playersToLoad = StillInSquad(playersToLoad);
        Scene.Keep(Kept());
        var banner = Node.Find<TopBannerPrefab>()!;
        if (trainingItemBeingApplied == null && !string.IsNullOrEmpty(pageTitle)) banner.title.Text = banner.pageTitle = pageTitle;
        if (playersToLoad.Count == 0)
        {
            EmptyListCard.Show(content.Node, "main_menu_squad", "No players to choose from", "Sign players in the Market and they appear here.", "Go to Market", loadMarket);
            return;
        }
        foreach (var player in playersToLoad)
        {
            var card = Prefabs.load<PlayerSelectPrefab>(PlayerSelectPrefab.TEMPLATE, content.Node);
            card.Initialize(player, Picked);
            card.SayPick(trainingItemBeingApplied != null ? Apply : pickWord ?? Apply, spends: trainingItemBeingApplied != null);
            cards.Add(card);
        }
        backButton.On = showBackButton;
        if (trainingItemBeingApplied is { } pack) packBand = TrainingPackApplyOverlay.DockOver(scroll.Node, pack, !showBackButton);
        if (LandedOn is not { } landed) return;
        picked = true;
        Run(ComeBack(landed));
    }

    private static Func<Action?> Kept()
    {
        var asked = (callback, trainingItemBeingApplied, playersToLoad, showBackButton, pickWord, pageTitle);
        return () =>
        {
            var landing = (landedOn, landedItem);
            return () =>
            {
                (callback, trainingItemBeingApplied, playersToLoad, showBackButton, pickWord, pageTitle) = asked;
                (landedOn, landedItem) = landing;
            };
        };
    }

    public void refreshPlayer(Player player)
    {
        if (cards.Find(card => card.Player == player) is not { } card) return;
        card.Redraw();
        if (offering) Run(BringIntoView(card));
    }

    // ---- picking ------------------------------------------------------------------------------------------------

    private void Picked(Player player)
    {
        if (picked) return;
        picked = true;
        bool shows = false;
        try
        {
            if (trainingItemBeingApplied == null) callback?.Invoke(player);
            else shows = PlayerAttributeAppliedChangePrefab.Catch(() => callback?.Invoke(player));
        }
        catch { Close(); throw; }
        if (shows) Run(Land(player, trainingItemBeingApplied!)); else Close();
    }

    /// <summary>A step that fails is reported and closes the page: nobody is locked in.</summary>
    private bool Safely(Action work)
    {
        try { work(); return true; }
        catch (Exception error)
        {
            VornAnalytics.logHandledException(error);
            Close();
            return false;
        }
    }

    private void TakeTaps(bool on) => Node.FindOrAdd<FadeGroup>().TakesTaps = on;

    private IEnumerator Land(Player player, TrainingItem pack)
    {
        TakeTaps(false);
        bool motion = !ReducedMotion.Enabled;
        var card = cards.Find(card => card.Player == player);
        PlayerAttribute? offer = null;
        if (!Safely(() =>
        {
            if (card != null)
            {
                PlayerSelectLanding.Dim(cards.Where(other => other != card), motion);
                card.Land(pack, motion);
            }
            ToastOverlay.loadToast(PlayerSelectLanding.Words(pack, player));
            offer = card == null ? null : PlayerSelectLanding.LevelUpOffer(pack, player);
        })) yield break;
        float waited = 0;
        if (offer != null)
        {
            waited = motion ? PlayerSelectLanding.OfferAt : 0;
            if (motion) yield return Wait.RealSeconds(waited);
            bool opened = false;
            if (!Safely(() => { if (opened = card!.OfferLevelUp(offer)) Offer(card); }) || opened) yield break;
        }
        yield return Wait.RealSeconds(MathF.Max(0, PlayerSelectLanding.StaysFor - waited));
        Close();
    }

    // The player went to another page while an upgrade was on offer.
    private IEnumerator ComeBack(Player player)
    {
        TakeTaps(false);
        var card = cards.Find(card => card.Player == player);
        if (!Safely(() => PlayerSelectLanding.Dim(cards.Where(other => other != card), false))) yield break;
        yield return null;
        if (!Safely(() =>
        {
            if (card != null && PlayerSelectLanding.LevelUpOffer(trainingItemBeingApplied!, player) is { } offer && card.OfferLevelUp(offer)) Offer(card);
        })) yield break;
        if (!offering) Close();
    }

    private void Offer(PlayerSelectPrefab card)
    {
        offering = true;
        Landed(card.Player!);
        TakeTaps(true);
        if (!showBackButton) { packBand?.Undock(); packBand = null; }
        backButton.On = true;
        backButton.Find<Label>(withOff: true)!.Text = getBackButtonText();
        var column = content.Node.Get<ColumnGroup>()!;
        if (column.Padding.bottom < ToastRoom) column.Padding = column.Padding with { bottom = ToastRoom };
        Run(BringIntoView(card));
    }

    private IEnumerator BringIntoView(PlayerSelectPrefab card)
    {
        yield return null;
        yield return null;
        Layout.Settle(content.Node);
        if (scroll.Missing(card.Node, ToastRoom) is not (> 0 and var move)) yield break;
        scroll.Stop();
        scroll.Offset += move;
    }

    // ---- leaving ------------------------------------------------------------------------------------------------

    public string getBackButtonText() => offering ? "Done" : "Back";

    public bool shouldHandleAndroidBack() => true;

    public void onClickBack() { if (!picked || offering) Close(); }

    private void Close()
    {
        if (closed) return;
        closed = true;
        Forget();
        unloadActiveScene();
    }
}

public abstract partial class ProjectBaseBehavior
{
    /// <param name="trainingItem">What the picked player is given.</param>
    public static void loadPlayerSelect(List<Player> players, Action<Player> callback, bool showBackButton, TrainingItem? trainingItem, string? pickWord, string? pageTitle)
    {
        (PlayerSelectScene.playersToLoad, PlayerSelectScene.callback, PlayerSelectScene.showBackButton) = (players, callback, showBackButton);
        (PlayerSelectScene.trainingItemBeingApplied, PlayerSelectScene.pickWord, PlayerSelectScene.pageTitle) = (trainingItem, pickWord, pageTitle);
        PlayerSelectScene.Forget();
        Scene.loadAdditive(Scene.PLAYER_SELECT);
    }
}
