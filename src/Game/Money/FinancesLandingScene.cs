/*
 * Registers the finances landing page and lays out its three parts: a picture of the club's cash,
 * the season card and the loans card. Register builds the frame and the scene first, because the
 * view needs the scene's methods for the cards' buttons. Layout then stacks the parts, each card
 * starting from the foot of the one above.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The club's money at a glance, with the ways to its books and to the bank.</summary>
public sealed class FinancesLandingScene : SceneBaseBehavior, BackButtonInterface
{
    public static void Register() => Pages.Register(Scene.FINANCES_LANDING.name, () =>
    {
        var (root, column) = PageFrame.Build(Scene.FINANCES_LANDING.name, SuperOverDraw.Page);
        TopBannerPrefab.Add(column);
        FootBar.Add(column);
        var page = root.Add<FinancesLandingScene>();
        FinancesLandingView.Build(column, page);
        return root;
    });

    public void onClickBack() => unloadActiveScene();

    protected override string getAssistantOverlayText() => CoachTips.Finances(GameManager.currentGame, Assistant.FINANCES_LANDING);

    private sealed class FinancesLandingView : PageView
    {
        private const float Gap = 10, HeroTall = 132, Hero = 104, Light = 170;

        /// <summary>
        /// Must run from the largest sum to the smallest, since Pile takes the first entry the
        /// balance reaches: 300,000 passes over the two upper ones and gets pile_med. At zero or
        /// below none fits, the default entry's Art is null, and the bank's picture is shown
        /// instead.
        /// </summary>
        private static readonly (int From, string Art)[] piles =
            [(2_000_000, "pile_very_large"), (750_000, "pile_large"), (250_000, "pile_med"), (1, "cash")];

        private FinancesLandingScene page = null!;

        public static void Build(Node column, FinancesLandingScene page) => Hang("finances", column, 0, new FinancesLandingView { page = page });

        protected override void Layout(float width, float height)
        {
            // Layout builds everything anew, so what an earlier pass left must go first or it
            // would show twice.
            Node.Clear();
            var career = GameManager.currentGame;
            float wide = width - 2 * FinancesCards.Pad;
            Pile(career.bankBalance, width);
            float y = FinancesCards.Season(Node, career.bank, HeroTall, wide, page.loadFinancesAdditive);
            FinancesCards.Loans(Node, career.loanManager, career.getReputation(), y + Gap, wide, page.loadLoansScene);
        }

        /// <summary>It grows with what the club has.</summary>
        private void Pile(int balance, float width)
        {
            new Node("glow", Node).Place((width - Light) / 2, (HeroTall - Light) / 2, Light, Light).Add(new Glow { Color = VornColor.MoneyColour(balance).WithAlpha(.16f) });
            string? art = piles.FirstOrDefault(pile => balance >= pile.From).Art;
            SuperOverDraw.Picture("pile", Node, Prefabs.loadSprite(art == null ? LoansView.BankSprite : "icons/coins/" + art), (width - Hero) / 2, (HeroTall - Hero) / 2, Hero);
        }
    }
}
