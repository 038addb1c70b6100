/*
 * Shows a page of generated players with their starting prices, in rows that unfold on a tap.
 * Register must run first, as it makes both the row template and the page known. When the page's
 * AuctionScene is created, it draws up a fresh Auction through a new AuctionManager and fills the
 * list with one AuctionItemPrefab per player. From then on each row handles its own taps and
 * animation, and also moves the surrounding list while it opens.
 */
using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed record AuctionPlayer(Player player, int initialBidPrice);

/// <summary>Three batters, two all-rounders and two bowlers, made anew for each visit.</summary>
public sealed class Auction
{
    private const int LeastRating = 40, BelowRating = 95;

    public List<AuctionPlayer> auctionPlayers = [];

    /// <summary>
    /// The order of the roles is the order of the rows. Everybody gets a random bowling style and
    /// country, batters too, and the same starting price.
    /// </summary>
    public Auction()
    {
        PlayerRole[] roles =
        [
            PlayerRole.BATSMAN, PlayerRole.BATSMAN, PlayerRole.BATSMAN, PlayerRole.ALL_ROUNDER, PlayerRole.ALL_ROUNDER, PlayerRole.BOWLER, PlayerRole.BOWLER,
        ];
        foreach (var role in roles)
            auctionPlayers.Add(new(PlayerGenerator.genPlayer(role, BowlingStyle.getRandomBowlingStyle(), Country.getRandomCountry(), Chance.Below(LeastRating, BelowRating)), Money.TEN_THOUSAND));
    }
}

public sealed class AuctionManager
{
    /// <summary>
    /// Made at the first request and then kept, so one manager keeps answering with the same
    /// players; the scene's new manager is what brings new ones.
    /// </summary>
    public Auction? currentAuction;

    public Auction getCurrentAuction() => currentAuction ??= new Auction();
}

/// <summary>A list of players who might come under the hammer. Nobody can bid yet.</summary>
public sealed class AuctionScene : SceneBaseBehavior, BackButtonInterface
{
    public TListViewContent content = null!;

    public static void Register()
    {
        Templates.Register(AuctionItemPrefab.TEMPLATE, AuctionItemPrefab.Build);
        Pages.Register(Scene.PLAYER_AUCTION.name, () =>
        {
            var (root, column) = PageFrame.Build(Scene.PLAYER_AUCTION.name, Palette.Page);
            TopBannerPrefab.Add(column).showCoach = false;
            FootBar.Add(column);
            root.Add(new AuctionScene { content = PageList.Add(column) });
            return root;
        });
    }

    protected override void Created()
    {
        base.Created();
        var players = new AuctionManager().getCurrentAuction().auctionPlayers;
        // The index is more than a label: the row works out from it where the list should scroll.
        for (int i = 0; i < players.Count; i++) content.addChildAndAnimate<AuctionItemPrefab>(AuctionItemPrefab.TEMPLATE).Initialise(players[i], i);
    }

    public void onClickBack() => unloadActiveScene();
}

/// <summary>One row: a tap opens its lower half.</summary>
public sealed class AuctionItemPrefab : ProjectBaseBehavior
{
    public const string TEMPLATE = "prefabs/auction_item_prefab";
    /// <summary>
    /// Heights of the folded and the unfolded row; the lower section fills the 105 between them.
    /// </summary>
    private const float Closed = 35, Open = 140;
    private const double Seconds = .2, FadeSeconds = .1;

    public PlayerAvatarPrefab playerAvatar = null!;
    public Node arrow = null!;
    public FadeGroup expandableSection = null!;
    public bool expanded;
    public AuctionPlayer auctionPlayer = null!;
    public int prefabNumber;

    /// <summary>
    /// The row's height in the list is changed through this item, and the clip on the root hides
    /// whatever lies below it.
    /// </summary>
    private LayoutItem height = null!;
    private Label price = null!;
    /// <summary>
    /// Kept so that a tap in mid-movement can stop what is still running.
    /// </summary>
    private Tween? growth, fade;

    internal static Node Build()
    {
        var root = new Node("auction_item");
        root.Add(new RoundedBox { Radius = 8, Color = Palette.Card, TakesTaps = true });
        root.Add<RectClip>();
        var card = new PlayerAvatarPrefab
        {
            playerName = SuperOverDraw.Name("name", root, "", 13, Color.White, Align.MiddleLeft),
            playerType = SuperOverDraw.Name("type", root, "", 10, SuperOverDraw.Muted, Align.MiddleLeft),
        };
        card.playerName.Node.Band(2, 18, 12, 34);
        card.playerType.Node.Band(19, 13, 12, 34);
        root.Add(card);
        // Hung from the top edge at half the closed height, so the arrow stays level with the name
        // while the row grows.
        var arrow = new Node("arrow", root) { Anchor = new(1, 1), Size = new(12), Position = new(-18, -Closed / 2) };
        arrow.Add(new Image { Sprite = Prefabs.loadSprite("icons/arrow"), KeepAspect = true, TakesTaps = false });
        var section = new Node("expandable", root).Band(Closed, Open - Closed, 12, 12);
        var price = SuperOverDraw.Label("price", section, "", 12, SuperOverDraw.Muted, Align.UpperLeft);
        price.Node.Fill();
        var row = new AuctionItemPrefab
        {
            playerAvatar = card, arrow = arrow, price = price, height = root.Add(new LayoutItem { PreferredHeight = Closed }),
            expandableSection = section.Add(new FadeGroup { Opacity = 0, TakesTaps = false }),
        };
        root.Add<SButton>().Click.Bind(row, nameof(onClickExpandContract));
        root.Add(row);
        return root;
    }

    public void Initialise(AuctionPlayer auctionPlayer, int prefabNumber)
    {
        (this.auctionPlayer, this.prefabNumber) = (auctionPlayer, prefabNumber);
        playerAvatar.Initialize(auctionPlayer.player);
        price.Text = "Bids from " + utils.getMoneyForDisplay(auctionPlayer.initialBidPrice);
    }

    public int getPrefabNumber() => prefabNumber;

    public void onClickExpandContract()
    {
        expanded = !expanded;
        // Both old tweens must end before new ones start, or two would write the same height or
        // opacity. The new one sets out from the present height, so a tap halfway causes no jump.
        growth?.Kill();
        fade?.Kill();
        arrow.Turn = expanded ? -90 : 0;
        // Opening waits .2 s, grows for .2 s and only then fades the section in over .1 s, about
        // half a second in all. Closing hides the section at once and shrinks without a wait.
        if (expanded) growth = Tween.Number(height.PreferredHeight, Open, Seconds, Grow, delay: Seconds).BoundTo(Node).OnComplete(ShowSection);
        else
        {
            (expandableSection.Opacity, expandableSection.TakesTaps) = (0, false);
            // Closing sets only the height and leaves the list's scroll position alone, unlike
            // Grow.
            growth = Tween.Number(height.PreferredHeight, Closed, Seconds, tall => height.PreferredHeight = tall).BoundTo(Node);
        }
    }

    /// <summary>The list follows the row that opens.</summary>
    private void Grow(float tall)
    {
        // The divisor for the scroll position: row 0 gives 1, row 3 about .67 and row 6, the last
        // of the seven, about .33. It is not taken from the list's length, so look at it again
        // when the number of players changes.
        const float rows = 9;
        height.PreferredHeight = tall;
        if (Node.Above<ScrollView>() is { } list) list.Position = 1 - prefabNumber / rows;
    }

    private void ShowSection()
    {
        // The section must stay hidden and deaf to taps if the row has been folded again by the
        // time this runs.
        if (!expanded) return;
        expandableSection.TakesTaps = true;
        fade = Tween.Fade(expandableSection, 1, FadeSeconds);
    }
}
