using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Pays a career once for a look at each of the game's own pages elsewhere. A page without an address isn't offered.</summary>
public sealed class DynamicInvestmentItem : ProjectBaseBehavior
{
    public sealed record Network(string Line, string Logo, Func<string?> Page, Func<Game, bool> Liked, Action<Game> Like, int Matches = 0);

    public const int Reward = Money.TWENTY_FIVE_THOUSAND;

    private static readonly Network[] networks =
    [
        new("Follow us on Twitter", "no_atlas/share/twitter", () => Publisher.Twitter, game => game.likedTwitter, game => game.likedTwitter = true),
        new("Like us on Facebook", "no_atlas/share/facebook", () => Publisher.Facebook, game => game.likedFacebook, game => game.likedFacebook = true),
        new("Follow us on Instagram", "investments/instagram", () => Publisher.Instagram, game => game.likedInstagram, game => game.likedInstagram = true, Matches: 5),
    ];

    private Network network = null!;
    private Action changed = null!;

    /// <summary>The first one not looked at yet.</summary>
    public static Network? Offered(Game career) => Array.Find(networks, network =>
        !network.Liked(career) && network.Page() != null && (GameManager.rirerIraz?.totalMatchesPlayed ?? 0) >= network.Matches);

    public static void Create(Node row, float width, Network network, Action changed)
    {
        var item = new DynamicInvestmentItem { network = network, changed = changed };
        InvestmentsScene.Gift(row, width, network.Line, "Open the page", item.onClick, network.Logo).Line.Text = "We thank you with " + utils.getMoneyForDisplay(Reward);
        row.Add(item);
    }

    public void onClick()
    {
        if (network.Liked(game)) return;
        if (network.Page() is not { } page || !Links.Open(page))
        {
            ToastOverlay.loadToast("The page could not be opened.", bad: true);
            return;
        }
        game.bank.processInvestmentIncome(Reward);
        network.Like(game);
        Payments.TellCash();
        changed();
    }
}
