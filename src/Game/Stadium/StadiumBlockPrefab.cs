/*
 * Draws one block of a stand and sells the next one. Register builds the template, Initialize
 * gives a block its price and number, and Step derives its whole look from the stadium's level
 * each frame, so a purchase needs no refresh here. A tap on the button goes through StadiumOverlay
 * to expandCallback, which buys the level and announces it.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>One block of a stand, with its spectators. The first one that the club doesn't own yet is for sale.</summary>
public sealed class StadiumBlockPrefab : ProjectBaseBehavior
{
    public const string TEMPLATE = "prefabs/stadium/stadium_block";
    /// <summary>
    /// Two rows of 8 persons at 312 each stand for 16 * 312 = 4992 spectators.
    /// </summary>
    private const int ACROSS = 8, FANS_EACH = 312;

    public StadiumPersonPrefab[] persons = [];
    public Node lockObject = null!, expandButton = null!;
    public MoneyTextPrefab cost = null!;
    public Label size = null!;
    public Image background = null!;

    /// <summary>From the stand's beginning, the first one 0: as many are bought as the ground has levels.</summary>
    public int blockNumber;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        const float PERSON = 14;
        var root = new Node("stadium_block") { Growth = new(144, 76) };
        var block = new StadiumBlockPrefab { background = root.Add(new Image { TakesTaps = false }) };
        // The remainder is the column and the quotient the row, 17 u apart: person 9 is in column
        // 1 of row 1, at (23, 23).
        block.persons = [.. Enumerable.Range(0, 2 * ACROSS).Select(i => StadiumPersonPrefab.Create(root, 6 + i % ACROSS * (PERSON + 3), 6 + i / ACROSS * (PERSON + 3), PERSON))];
        block.size = SuperOverDraw.Words("size", root, $"{StadiumCrowd.SEATS_PER_LEVEL}", 10, Color.White);
        block.size.Node.Place(6, 46, 40, 24);
        var price = SuperOverDraw.Words("cost", root, "", 10, Color.White);
        price.Node.Place(36, 46, 50, 24);
        block.cost = price.Node.Add(new MoneyTextPrefab { isWhiteColor = true });
        block.lockObject = SuperOverDraw.Picture("lock", root, Prefabs.loadSprite("Stadium/UI/lock"), 62, 46, 20).Node;
        var buy = SuperOverDraw.Fill("expand", root, Palette.Action, 92, 46, 46, 24);
        SuperOverDraw.Words("word", buy.Node, "Build", 11, Color.White, Align.MiddleCentre).Node.Fill();
        SuperOverDraw.Pressable(buy, .8f).OnClick(block.onClickExpand);
        block.expandButton = buy.Node;
        root.Add(block);
        return root;
    });

    public void Initialize(int cost, int blockNumber) => (this.cost.number, this.blockNumber) = (cost, blockNumber);

    protected override void Step()
    {
        int level = game.stadium.level;
        // At level 3 the blocks 0 to 2 are open and block 3 is for sale; at MAX_STADIUM_SIZE none
        // is.
        bool open = blockNumber < level, isNext = blockNumber == level && level < Stadium.MAX_STADIUM_SIZE;
        lockObject.On = !open && !isNext;
        size.Node.On = cost.Node.On = expandButton.On = isNext;
        background.Color = open ? VornColor.STADIUM_BOUGHT_BACKGROUND : VornColor.STADIUM_LOCKED_BACKGROUND;
        // What is left of the expected crowd once the blocks before this one are full. It may be
        // negative or more than the block holds; then no person, or each of them, is shown as
        // attending.
        int fans = open ? game.stadium.getExpectedCapacity() - blockNumber * StadiumCrowd.SEATS_PER_LEVEL : 0;
        for (int i = 0; i < persons.Length; i++)
            if (!open) persons[i].greyOut();
            else if (fans > FANS_EACH * (i + 1)) persons[i].attending();
            else persons[i].unattending();
    }

    /// <summary>
    /// Buys nothing yet; the purchase is in the callback.
    /// </summary>
    public void onClickExpand() => StadiumOverlay.load(expandCallback, cost.number, StadiumCrowd.SEATS_PER_LEVEL);

    private void expandCallback()
    {
        // Read before the purchase, because Announce gets the level that the ground had until
        // then.
        int from = game.stadium.level;
        // It may have been bought elsewhere while the question stood.
        if (blockNumber != from) return;
        // When the purchase doesn't go through, nothing is announced and no change of the balance
        // is told.
        if (!StadiumScene.HandleFacilityPurchase(this, StadiumTransactions.Upgrade(game.stadium, game.bank, from + 1), cost.number)) return;
        StadiumScene.Announce(this, from);
        Payments.TellCash(3);
    }
}

/// <summary>Some three hundred spectators.</summary>
public sealed class StadiumPersonPrefab : Component
{
    public SmoothDiscGraphic background = null!;

    /// <summary>
    /// x and y are the upper left corner, while the disc is placed by its middle: 6 becomes 13 at
    /// size 14.
    /// </summary>
    public static StadiumPersonPrefab Create(Node block, float x, float y, float size)
    {
        var disc = SuperOverDraw.Disc("person", block, x + size / 2, y + size / 2, size, Color.White);
        return disc.Node.Add(new StadiumPersonPrefab { background = disc });
    }

    /// <summary>
    /// Step calls one of these three for each person every frame, so they do no more than set a
    /// colour.
    /// </summary>
    public void greyOut() => background.Color = VornColor.STADIUM_LOCKED_PERSON;
    public void attending() => background.Color = Color.Black;
    public void unattending() => background.Color = VornColor.STADIUM_BOUGHT_PERSON_MISSING;
}
