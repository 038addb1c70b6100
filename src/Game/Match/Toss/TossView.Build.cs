/*
 * Builds the toss's node tree once, when Created runs: the ground with its stadium and field, a
 * cover above it, and over both the pitch read, squads, captains, bubbles, coin and card. Nodes
 * added later are drawn over earlier ones, so the order of creation is the order of depth.
 * BuildGround also has to come before the captains because it sets the groundLevel they take. The
 * drawing code then moves and fades these nodes each frame, and calls back here only for
 * CardWords.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class TossView
{
    private Canvas canvas = null!;
    private FadeGroup all = null!, ground = null!, cover = null!, drills = null!, cardFade = null!, coinFade = null!;
    private Node page = null!, band = null!, over = null!, card = null!, coin = null!;
    private Image dark = null!;
    private Field field = null!;
    private StadiumView stadium = null!;
    private TossPitchRead read = null!;
    /// <summary>
    /// Stays null with reduced motion; Going and Leave then count the squads as already out of the
    /// way.
    /// </summary>
    private TossWarmUpsView? warmUps;
    private TossCaptain yourCaptain = null!, theirCaptain = null!;
    private TossBubble ask = null!, called = null!, choose = null!, chosen = null!, theirs = null!;
    private Label cardMain = null!, cardSub = null!;
    private (string, string) cardSays;
    private CoinPicture coinPicture = null!;
    private int groundLevel;

    private void Build()
    {
        canvas = Node.Get<Canvas>()!;
        all = Node.Add<FadeGroup>();
        BuildGround();
        var night = new Node("cover", Node).Fill();
        night.Add(new Image { Color = Palette.Page, TakesTaps = false });
        cover = night.Add<FadeGroup>();

        over = new Node("over", Node).Fill();
        // A fixture without a match type is read as one of 20 overs. The choose bubble takes its
        // heading from read, so read is built before it.
        read = new(over, fixture, you, them, fixture.matchType?.getNumOversInMatch() ?? 20);
        drills = Layer("warm_ups").Add(new FadeGroup { AsOne = true });
        if (!ReducedMotion.Enabled)
            warmUps = new(drills.Node, ClubColours.InMatch(you) ?? VornColor.JERSEY_UNASSIGNED, ClubColours.InMatch(them) ?? VornColor.JERSEY_UNASSIGNED);
        Node captains = Layer("captains"), said = Layer("said"), flying = Layer("coin"), titles = Layer("card"), asked = Layer("asked");
        string? pitch = fixture.getPitchConditions()?.type;
        yourCaptain = new(captains, true, you, pitch, groundLevel);
        theirCaptain = new(captains, false, them, pitch, groundLevel);
        (called, chosen, theirs) = (new(said, "called"), new(said, "chosen"), new(said, "theirs"));
        coin = new Node("coin", flying);
        coinFade = coin.Add(new FadeGroup { Opacity = 0, TakesTaps = false });
        coinPicture = CoinPicture.On(coin);
        BuildCard(titles);
        ask = new(asked, "ask", TossAtGround.ASK, (TossAtGround.HEADS, CoinPicture.Heads, () => Call(true)), (TossAtGround.TAILS, CoinPicture.Tails, () => Call(false)));
        choose = new(asked, "choose", TossAtGround.Choose(read.CoachName, read.call), (TossAtGround.BAT, null, () => Choose(true)), (TossAtGround.BOWL, null, () => Choose(false)));
    }

    /// <summary>
    /// A layer has no size and sits at the centre of over, so a point from OnScreen, measured from
    /// that centre, serves unchanged as a child's position.
    /// </summary>
    private Node Layer(string name) => new(name, over) { Size = default, Position = default };

    private void BuildGround()
    {
        var whole = new Node("ground", Node).Fill();
        ground = whole.Add<FadeGroup>();
        // Nothing behind it is to be tapped.
        dark = new Node("page_dark", whole).Fill().Add(new Image { Color = Palette.Page });
        page = new Node("page", whole).Fill();
        stadium = StadiumView.Build(page, 0, -InningsWalkout.STANDS);
        band = new Node("field_band", page).Fill();
        field = FieldPicture.Create(band);
        var people = new Node("ball_people", field.Node) { Size = default, Position = default };
        MatchPitch.On(field.Node, people, 0)?.Dress(fixture.getPitchConditions());
        // Without a home team groundLevel stays 0 and the stadium is not dressed for the fixture.
        if (fixture.homeTeam is { } home)
        {
            groundLevel = StadiumView.GroundLevel(home);
            stadium.DressFor(fixture, GameManager.currentGame);
        }
        MatchLights.Dress(stadium, field.Node, fixture, chase: false, bowled: 0);
        FieldShadows.Dress(stadium, field.Node, fixture, chase: false);
        // Comes last because it reaches only graphics that exist by now, those switched off
        // included. The dark image hangs beside page, not in it, and is left as it was.
        foreach (var graphic in page.FindAll<Graphic>(withOff: true)) graphic.TakesTaps = false;
    }

    private void BuildCard(Node layer)
    {
        card = new Node("card", layer);
        card.Add(new Image { Color = MatchHeaderClubs.CardColour, TakesTaps = false });
        cardFade = card.Add(new FadeGroup { Opacity = 0, TakesTaps = false });
        cardMain = SuperOverDraw.Label("main", card, "", 18, Color.White, Align.MiddleCentre);
        cardSub = SuperOverDraw.Label("sub", card, "", 12, Color.White.WithAlpha(.62f), Align.MiddleCentre);
        cardMain.Wrap = cardSub.Wrap = false;
    }

    private void CardWords(string main, string sub)
    {
        // ShowCard calls this each frame, so unchanged words return before any text is measured.
        if (cardSays == (main, sub)) return;
        cardSays = (main, sub);
        (cardMain.Text, cardMain.Size, cardSub.Text) = (main, 18, sub);
        // A club's long name stays within a narrow window.
        while (cardMain.TextWidth > Screen.X - 48 && cardMain.Size > 10) cardMain.Size = TextSize.StepBelow((int)cardMain.Size);
        bool two = sub.Length > 0;
        cardSub.Node.On = two;
        // A main text 150.4 wide over a sub of 90 gives 151 + 32 = 183, which leaves 16 on each
        // side.
        float width = MathF.Max(MathF.Ceiling(cardMain.TextWidth), two ? MathF.Ceiling(cardSub.TextWidth) : 0) + 32;
        // Both heights leave 6 above and below: 6 + 21 + 6 = 33, or 29 + 14 + 6 = 49.
        card.Size = new(width, two ? 49 : 33);
        cardMain.Node.Place(0, 6, width, 21);
        cardSub.Node.Place(0, 29, width, 14);
    }
}
