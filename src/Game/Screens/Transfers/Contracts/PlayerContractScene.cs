using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// A contract talk with one player: of the squad, of the academy or without a club. Who refuses to talk at all, and how
/// he is won back, stands in PlayerContractScene.Moods.cs.
/// </summary>
public sealed partial class PlayerContractScene : SceneBaseBehavior, BackButtonInterface, IRefreshesPlayerInPlace, IShowAssistantOverlayOnFirstVisit
{
    private const float ThinksFor = .65f;

    /// <summary>Who is talked to, and who signed here last: a page that returns here then passes on.</summary>
    private static Player? player, signedHere;

    private ContractTalk? talk;
    private PlayerContractView view = null!;

    static PlayerContractScene() => Leftovers.Forget += () => (player, signedHere) = (null, null);

    public static void Register() => Pages.Register(Scene.PLAYER_CONTRACT_NEGOTITATION.name, () =>
    {
        var (root, safeArea) = PageFrame.Build(Scene.PLAYER_CONTRACT_NEGOTITATION.name, SuperOverDraw.Page);
        TopBannerPrefab.Add(safeArea);
        BackBar.Add(safeArea);
        root.Add<PlayerContractScene>();
        return root;
    });

    public static void TalkTo(Player player) => (PlayerContractScene.player, signedHere) = (player, null);

    public static bool SignedHere(Player? player) => player != null && player == signedHere;

    protected override void Created()
    {
        base.Created();
        if (player == null || SignedHere(player)) { Scene.unloadActiveScene(); return; }
        talk = new(player);
        view = PlayerContractView.Build(this, talk, Node.Child("safe_area")!);
    }

    public void refreshPlayer(Player player) { if (talk?.player == player) view.Show(); }

    protected override string getAssistantOverlayText() => Assistant.PlayerContract(player);

    public void onClickBack() => unloadActiveScene();

    // ---- the main button ----------------------------------------------------------------------------------------

    public void Offer()
    {
        if (talk is not { talks: true } || refuseBeforeNegotiating(talk.player)) return;
        bool yes = SeasonContract.Accepts(Chance.Within(0, 99), talk.ChanceOf(talk.pick));
        talk.busy = true;
        view.Show();
        Run(Answer(yes));
    }

    private IEnumerator Answer(bool yes)
    {
        if (!ReducedMotion.Enabled) yield return MotionClock.Wait(ThinksFor);
        talk!.busy = false;
        if (yes) Pay(talk.PriceOf(talk.pick)); else talk.Refuse();
        view.Show();
    }

    private void Pay(int price) => game.bank.processTransferExpenditure(price, () =>
    {
        talk!.Sign(price);
        signedHere = talk.player;
        SpinSound.Play();
        BankBalanceChangePrefab.load(canvas, .5f);
    }, () => YesNoOverlay.loadNotEnoughMoneyForPurchaseOverlay(this, price));

    public void WinBack() => winBack(talk!.player, talk.WonBack);
}
