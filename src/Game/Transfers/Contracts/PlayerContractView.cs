using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// A contract talk on one page. The player and what he says stand in this file, the seasons and offers on the table in
/// PlayerContractView.Table.cs, and the way from one of several talks to the next in PlayerContractView.Swipes.cs.
/// </summary>
public sealed partial class PlayerContractView : PageView
{
    private const float Side = 12, StageSide = 10, HeroMost = 140, HeroGood = 96, HeroLeast = 56, Gauge = 44, GaugeRight = 8, Identity = 46, SayWidest = 260, FaceTime = .35f;
    private const float TitleTall = 16.8f, TitleGap = 5, TileTall = 34, TermsTall = 38, PromiseTermsTall = 64, LineTall = 22, Gap = 6;

    /// <summary>What a full page takes from its gaps before he gets smaller: as they are, and as narrow as they may be.</summary>
    private static readonly (float Full, float Least) overStage = (20, 6), overSaying = (10, 6), underSaying = (16, 8), overPromise = (12, 4), promiseTall = (34, 24),
        overOffers = (12, 8), overButton = (10, 6), underButton = (12, 6);
    private static readonly VornColor freeKit = new("#808080");

    private PlayerContractScene page = null!;
    private ContractTalk talk = null!;
    private Node column = null!;
    private float width, tight;

    /// <summary>His face stays while the page around it is drawn anew.</summary>
    private Node? hero;
    private SigningDayCartoon? signing;

    // What was drawn last decides what moves.
    private bool drawn, shownOurs;
    private ContractTalk.Said shownSaid;
    private AvatarLook shownLook;
    private string shownSays = "";
    private int shownSeasons, shownPromise, shownCash;

    // The place he had when his talk began, and the room for whatever he may say.
    private float openRest, openWidth, sayRoom;

    private static Game game => GameManager.currentGame;

    public static PlayerContractView Build(PlayerContractScene page, Node safeArea)
    {
        var view = Hang("contract", safeArea, 1, new PlayerContractView { page = page });
        // It catches the swipes between its tiles.
        view.Node.Add(new Image { Color = Color.Clear });
        return view;
    }

    public void Show(ContractTalk talk)
    {
        if (this.talk != talk) drawn = false;
        this.talk = talk;
        MarkForLayout();
    }

    private static (float Full, float Least) Sum(params ReadOnlySpan<(float Full, float Least)> gaps)
    {
        (float Full, float Least) sum = default;
        foreach (var gap in gaps) sum = (sum.Full + gap.Full, sum.Least + gap.Least);
        return sum;
    }

    private float Now((float Full, float Least) gap) => float.Lerp(gap.Full, gap.Least, tight);

    protected override void Layout(float width, float height)
    {
        StopRoutines();
        EndSlide();
        // A new width doesn't end the show.
        double? signingSince = drawn && talk.said == shownSaid ? signing?.Since : null;
        signing?.Finish();
        signing = null;
        if (drawn) hero?.SetParent(Node, keepPlace: false);
        foreach (var old in Node.Children.ToArray()) if (!drawn || old != hero) old.Destroy();
        if (!drawn) hero = null;
        this.width = width;
        float top = DrawQueue();
        column = new Node("page", Node).Place(0, 0, width, height);
        height -= top;

        bool asks = talk.asks > 0 && !talk.isSigned;
        if (!talk.isSigned || !drawn || width != openWidth) sayRoom = TalkPieces.TallestSaying(column, talk.AllSayings(), MathF.Min(width - 2 * Side, SayWidest));
        float rest = Identity + sayRoom + (!talk.isSigned ? TitleTall + TitleGap + TileTall : talk.promise > 0 ? PromiseTermsTall : TermsTall) + (asks ? promiseTall.Least : 0)
            + TitleTall + TitleGap + OfferTall + (LastWord().Words.Length > 0 ? LineTall : 0) + SlabButton.Height(SlabButton.Size.Regular)
            + (CanSkip ? Gap + SlabButton.Height(SlabButton.Size.Small) : 0);
        var gaps = Sum(overStage, overSaying, underSaying, overOffers, overButton, underButton);
        var withPromise = Sum(gaps, overPromise, (promiseTall.Full - promiseTall.Least, 0));
        // From talk to talk nothing is to jump because one of them asks for a promise and the next doesn't.
        bool promiseRoom = asks || page.queue != null && !talk.isSigned && height >= rest + promiseTall.Least + withPromise.Least + HeroLeast;
        if (promiseRoom && !asks) rest += promiseTall.Least;
        if (promiseRoom) gaps = withPromise;
        tight = Math.Clamp((gaps.Full + rest + HeroGood - height) / (gaps.Full - gaps.Least), 0, 1);
        rest += Now(gaps);

        float room = height - rest, stage = Math.Clamp(room, HeroLeast, HeroMost);
        if (!drawn || width != openWidth) (openRest, openWidth) = (rest, width);
        float y = top + Math.Clamp((height - openRest - stage) / 2, 0, MathF.Max(0, room - stage)) + Now(overStage);
        DrawStage(y, stage, signingSince);
        DrawName(y += stage);
        DrawSaying(y += Identity + Now(overSaying));
        y += sayRoom + Now(underSaying);
        y = talk.isSigned ? DrawTerms(y) : DrawSeasons(y);
        if (promiseRoom)
        {
            y += Now(overPromise);
            if (asks) DrawPromise(y, Now(promiseTall));
            y += Now(promiseTall);
        }
        y = Title("cards", "Total amount", y + Now(overOffers));
        for (int offer = 0; offer < SeasonContract.OfferNames.Length; offer++) DrawOffer(offer, y);
        DrawButton(y + OfferTall + Now(overButton));
        (shownSaid, shownSays, shownSeasons, shownPromise, drawn) = (talk.said, talk.Says(), talk.seasons, talk.promise, true);
        Arrive();
    }

    /// <summary>Returns where the next thing begins.</summary>
    private float Title(string name, string words, float y)
    {
        var title = SuperOverDraw.Label(name + "_title", column, words, 14, Color.White, Align.MiddleLeft).Node.Place(Side + 2, y, width - 2 * Side - 4, TitleTall);
        if (talk.isUnwilling) Faint(title);
        return y + TitleTall + TitleGap;
    }

    private static void Faint(Node node) => node.Add(new FadeGroup { Opacity = .45f });

    // ---- the player ---------------------------------------------------------------------------------------------

    private void DrawStage(float y, float tall, double? signingSince)
    {
        var player = talk.player;
        var stage = new Node("stage", column).Place(StageSide, y, width - 2 * StageSide, tall);
        float face = MathF.Min(stage.Width, tall), left = (stage.Width - face) / 2, gauge = stage.Width - GaugeRight - Gauge;
        var look = LookOf(talk);
        var kit = talk.isOurs ? game.playerTeam.color : freeKit;
        bool answers = drawn && talk.said != ContractTalk.Said.None && talk.said != shownSaid;
        // A new man puts on the club's shirt.
        bool puts = answers && talk.isSigned && !shownOurs && !ReducedMotion.Enabled;
        if (hero == null) hero = SuperOverDraw.Avatar("hero", stage, player, kit, left, tall - face, face, look);
        else
        {
            hero.SetParent(stage, keepPlace: false);
            hero.Place(left, tall - face, face, face);
            if (!puts && (look != shownLook || talk.isOurs != shownOurs))
                hero.Find<CustomAvatarPrefab>()?.Change(player.profile.getCustomAvatar(), kit, player.age, look, ReducedMotion.Enabled ? 0 : FaceTime);
        }
        if (Overseas.Is(player, game.playerTeam)) OverseasTag.AtFace(stage, left, tall - face, face, 36, float.NegativeInfinity);
        if (game.youthAcademyManager?.youngsterOf(player) is { abilityKnown: false } youngster)
            SuperOverDraw.RangeGauge("rating", stage, youngster.shownLow(), youngster.shownHigh(), gauge, 0, Gauge);
        else SuperOverDraw.Gauge("rating", stage, player.getOVR(), gauge, 0, Gauge);
        int cash = game.bankBalance;
        var wallet = ClubCashWallet.Stacked(stage, 8, 0, drawn ? shownCash : cash, talk.busy ? null : page.loadInvestmentsAdditive);
        if (drawn && cash != shownCash) Run(ClubCashWallet.CountDown(wallet, shownCash, cash));
        if ((puts || signingSince != null) && hero.Find<CustomAvatarPrefab>() != null)
            signing = SigningDayCartoon.Play(hero, player, kit, freeKit, look, Node, signingSince ?? MotionClock.Now);
        else if (drawn && !ReducedMotion.Enabled && (answers || look != shownLook)) Run(React(hero));
        (shownLook, shownOurs, shownCash) = (look, talk.isOurs, cash);
    }

    /// <summary>A happy bounce, a shake of the head, or a nod.</summary>
    private System.Collections.IEnumerator React(Node hero)
    {
        var home = hero.Position;
        if (talk.Mood == AvatarMood.Happy) return Over(.6f, t => hero.Y = home.Y - (1 - t) * MathF.Sin(MathF.PI * MathF.Min(1, 1.6f * t)) * 14);
        if (talk.said is ContractTalk.Said.No or ContractTalk.Said.Walked) return Over(.42f, t => hero.X = home.X + (1 - t) * MathF.Sin(5 * MathF.PI * t) * 6);
        return Over(.32f, t => hero.Y = home.Y - 8 * MathF.Sin(MathF.PI * t));
    }

    /// <summary>Only joy hides that he is hurt.</summary>
    private static AvatarLook LookOf(ContractTalk talk) =>
        talk.Mood != AvatarMood.Happy && AvatarLook.Of(AvatarMood.None).WithInjury(talk.player.injuryStatus) is { injury: not AvatarInjury.None } hurt ? hurt : AvatarLook.Of(talk.Mood);

    private void DrawName(float y)
    {
        var player = talk.player;
        TalkPieces.Centred(column, "name", PlayerMarks.NameFor(player), 18, Color.White, player.profile.nationality.getFlagSprite(), 15, y + 6, 22, Side);
        TalkPieces.Centred(column, "role", $"{player.age} · {player.getPlayerTypeDescription()}", 12, VornColor.TEXT_MUTED, player.role.sprite, 14, y + 30, 16, Side);
    }

    private void DrawSaying(float y)
    {
        string says = talk.Says();
        if (says.Length == 0) return;
        var bubble = TalkPieces.Says(column, "says", says, y, MathF.Min(width - 2 * Side, SayWidest));
        if (!drawn || says == shownSays || ReducedMotion.Enabled) return;
        var fade = bubble.Add(new FadeGroup { AsOne = true, Opacity = 0 });
        bubble.MovePivot(new(.5f, 1));
        Run(Over(.3f, t => (fade.Opacity, bubble.Scale) = (t, new(.85f + .15f * Ease.OutBackBy(1.4f)(t)))));
    }
}
