using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The page on which players are bought and sold, one talk at a time.</summary>
public sealed class PlayerTransferNegotiationScene : SceneBaseBehavior, BackButtonInterface, IShowAssistantOverlayOnFirstVisit
{
    private static Negotiation? negotiation => Scene.TRANSFER_NEGOTIATION.About<Negotiation>();

    public TransferOfferView view { get; private set; } = null!;

    public static void Register() => Pages.Register(Scene.TRANSFER_NEGOTIATION.name, () =>
    {
        var (root, safeArea) = PageFrame.Build(Scene.TRANSFER_NEGOTIATION.name, Palette.Page);
        TopBannerPrefab.Add(safeArea);
        FootBar.Add(safeArea);
        root.Add<PlayerTransferNegotiationScene>();
        return root;
    });

    /// <summary>Opens a talk over the current page; none, and nothing opens: what it was about is settled.</summary>
    public static void Open(Negotiation? talk)
    {
        if (talk != null) Scene.loadAdditive(Scene.TRANSFER_NEGOTIATION, talk);
    }

    /// <summary>While a match is on nobody is bought or sold, and the player is told so.</summary>
    public static bool MatchOngoing(bool buying)
    {
        if (GameManager.currentGame == null || !MatchController.isMatchOn()) return false;
        AlertOverlay.load("Match ongoing", buying ? "Oops, you can't buy players in the middle of a match!" : "Oops, you can't negotiate player sales in the middle of a match!", null);
        return true;
    }

    protected override void Created()
    {
        base.Created();
        view = TransferOfferView.Build(Node.Child("safe_area")!);
        // An open talk whose player has gone meanwhile is over, and so is one that was left in the middle of a sentence.
        if (negotiation == null || negotiation.talk.stage == TransferTalkModel.Stage.Open && !negotiation.StillOn
            || Scene.cameBack && negotiation.talk.stage == TransferTalkModel.Stage.Talking) { Scene.unloadActiveScene(); return; }
        if (negotiation.Title is { } title && Node.Find<TopBannerPrefab>() is { } banner) banner.pageTitle = banner.title.Text = title;
        // He comes back to it from a club's squad, or from where he found the money.
        negotiation.ShowOn(this, asLeft: Scene.cameBack);
    }

    public void VisitClub(Team club) => loadClubSquad(club, club.players.Contains(negotiation!.talk.player) ? negotiation.talk.player : null);

    protected override string? getAssistantOverlayText() => negotiation?.CoachExplains;

    public void onClickBack() => unloadActiveScene();
}
