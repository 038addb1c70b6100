/*
 * Draws a contract talk as a page that is torn down and rebuilt from the ContractTalk at each
 * layout pass. Show stores the talk and marks the page for layout; Layout then clears the old
 * nodes, measures what is needed and calls the Draw methods from top to bottom. A tap on a tile
 * changes the talk and calls Show again, while the main button calls the page scene. The shown
 * fields hold what the last pass drew, and the Draw methods compare them with the talk to pick
 * animations, so they may be updated only after the drawing is done.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A contract talk on one page: the player and what he says, the seasons, the promise, and three offers with their chances.</summary>
public sealed partial class PlayerContractView : PageView
{
    /// <summary>
    /// Layout reserves RiseTall for the offers even when the cards are only OfferTall, so the extra
    /// line after a refusal does not push the button down.
    /// </summary>
    private const float Side = 12, Gap = 6, HeroMost = 140, HeroGood = 96, HeroLeast = 56, TileTall = 34, OfferTall = 65, RiseTall = 72, PromiseTall = 30, Apart = 12, ApartLeast = 3;
    private static readonly VornColor freeKit = new("#808080");
    private static readonly Color played = Color.Grey(33), playedChosen = Color.Hex("#363C49"), oddsMore = Color.Hex("#6F716F"), oddsTrack = Color.Hex("#4A4C4A");

    private PlayerContractScene page = null!;
    private ContractTalk talk = null!;
    private Node column = null!;
    private float width, apart;

    // What was drawn last decides what moves.
    private ContractTalk.Said shownSaid;
    private string shownSays = "";
    private AvatarMood shownMood;
    /// <summary>
    /// While drawn is false the other shown values may belong to another talk, and nothing is
    /// compared with them or animated.
    /// </summary>
    private bool drawn, shownOurs;
    private int shownSeasons, shownPromise;

    private static Game game => GameManager.currentGame;

    /// <summary>
    /// Leaves the talk unset, so Show(talk) has to come before a layout pass that reads it.
    /// </summary>
    public static PlayerContractView Build(PlayerContractScene page, Node safeArea)
    {
        var view = Hang("contract", safeArea, 1, new PlayerContractView { page = page });
        // It catches the swipes between its tiles.
        view.Node.Add(new Image { Color = Color.Clear });
        return view;
    }

    public void Show(ContractTalk talk)
    {
        // Another talk counts as a first drawing and appears without movement; the same talk keeps
        // its shown values, so its changes can be animated.
        if (this.talk != talk) drawn = false;
        this.talk = talk;
        MarkForLayout();
    }

    protected override void Layout(float width, float height)
    {
        // Running animations hold nodes that are destroyed just below, so they have to end first.
        StopRoutines();
        EndSlide();
        // Walks a copy, as destroying a child may change the list of children.
        foreach (var old in Node.Children.ToArray()) old.Destroy();
        this.width = width;
        float top = DrawQueue();
        column = new Node("page", Node).Place(0, 0, width, height);
        height -= top;

        // After signing, the promise row is left out and DrawSigned names the promise instead.
        bool asks = talk.asks > 0 && !talk.isSigned;
        // The foot is 22 for the line of words, the main button, the skip button if there is one,
        // and 10 below them.
        float says = SayRoom(), foot = 22 + SlabButton.Height(SlabButton.Size.Regular) + (CanSkip ? Gap + SlabButton.Height(SlabButton.Size.Small) : 0) + 10;
        // Adds up all but the face and the gaps. Each number has to match a step of y below or a
        // height used in a Draw method: 46 + 8 is the 54 of the name block, and each 22 is a
        // heading.
        float rest = 46 + 8 + says + 22 + TileTall + (asks ? PromiseTall : 0) + 22 + RiseTall + foot;
        // One gap each follows the bubble, the seasons and the offers, and a fourth follows the
        // promise row.
        int gaps = asks ? 4 : 3;
        // What a short page lacks is taken from the gaps before he gets smaller.
        apart = Math.Clamp((height - rest - 8 - HeroGood) / gaps, ApartLeast, Apart);
        rest += gaps * apart;
        // With height 600, a rest of 470 and 3 gaps, each gap gets (600 - 470 - 8 - 96) / 3, about
        // 8.7, which leaves the face 96. At height 560 the gaps stop at 3 and the face shrinks to
        // 73. At 700 gaps and face reach 12 and 140, and the spare 54 is split above and below.
        float stage = Math.Clamp(height - rest - 8, HeroLeast, HeroMost), y = top + MathF.Max(4, (height - rest - stage) / 2);
        DrawStage(y, stage);
        y += stage;
        DrawName(y);
        y += 54;
        DrawBubble(y);
        y += says + apart;
        if (talk.isSigned) DrawSigned(y);
        else DrawSeasons(y);
        y += 22 + TileTall + apart;
        if (asks)
        {
            DrawPromise(y);
            y += PromiseTall + apart;
        }
        Title("Total amount", y);
        for (int offer = 0; offer < SeasonContract.OfferNames.Length; offer++) DrawOffer(offer, y + 22);
        DrawButton(y + 22 + RiseTall + apart);
        (shownSaid, shownSays, shownMood, shownOurs, drawn) = (talk.said, talk.Says(), talk.Mood, talk.isOurs, true);
        (shownSeasons, shownPromise) = (talk.seasons, talk.promise);
        Arrive();
    }

    private void Title(string words, float y) => SuperOverDraw.Label("title", column, words, 14, Color.White, Align.MiddleLeft).Node.Place(Side + 2, y, width - 2 * Side, 17);

    // ---- the player ---------------------------------------------------------------------------------------------

    private void DrawStage(float y, float height)
    {
        var player = talk.player;
        var stage = new Node("stage", column).Place(Side, y, width - 2 * Side, height);
        // A new man comes as he was, and puts on the club's shirt.
        bool puts = drawn && talk.isOurs && !shownOurs && !ReducedMotion.Enabled;
        // The face is a square as tall as the stage, set in its middle. When he is about to change
        // shirts it starts in the free kit with the mood drawn last, and the cartoon below gets
        // the club's colour and the new mood.
        var hero = SuperOverDraw.Avatar("hero", stage, player, talk.isOurs && !puts ? game.playerTeam.color : freeKit, (stage.Width - height) / 2, 0, height, AvatarLook.Of(puts ? shownMood : talk.Mood));
        if (Overseas.Is(player, game.playerTeam)) OverseasTag.AtFace(stage, (stage.Width - height) / 2, 0, height, 36, 0);
        // A youngster whose ability is not known yet shows a range from low to high, not his exact
        // rating.
        if (game.youthAcademyManager?.youngsterOf(player) is { abilityKnown: false } youngster)
            SuperOverDraw.RangeGauge("rating", stage, youngster.shownLow(), youngster.shownHigh(), stage.Width - 52, 0, 44);
        else SuperOverDraw.Gauge("rating", stage, player.getOVR(), stage.Width - 52, 0, 44);
        SuperOverDraw.Picture("cash", stage, Prefabs.loadSprite("icons/coins/cash")).Node.Place(4, 4, 28, 22);
        SuperOverDraw.Label("balance", stage, utils.getMoneyForDisplay(game.bankBalance), 12, Color.White, Align.MiddleLeft).Node.Place(4, 28, 90, 14);
        // A clear tap area over the cash picture and the balance; it gets no button while he
        // thinks, so investments can't be opened then.
        var wallet = new Node("investments", stage).Place(0, 0, 90, 44);
        wallet.Add(new Image { Color = Color.Clear });
        if (!talk.busy) wallet.Add(new Button { ShowsStates = false }).OnClick(ButtonClickSound.Play).OnClick(page.loadInvestmentsAdditive);
        if (puts) SigningDayCartoon.Play(hero, player, game.playerTeam.color, freeKit, AvatarLook.Of(talk.Mood), Node);
        // The && binds first, so the last test means that neither his answer nor his mood has
        // changed. A shirt change also stops here, since the cartoon already has the face.
        if (puts || !drawn || ReducedMotion.Enabled || talk.said == shownSaid && talk.Mood == shownMood) return;
        // All three movements are offsets from this place that fade to 0 at t = 1, so he ends
        // where he was drawn.
        var home = hero.Position;
        // The answer must be new as well as a No or a walk-out; a mere change of mood after an old
        // No gives a nod.
        bool shakes = talk.said is ContractTalk.Said.No or ContractTalk.Said.Walked && talk.said != shownSaid;
        // A shake of the head, a happy bounce, or a nod.
        if (shakes) Run(Over(.42f, t => hero.Position = home + new System.Numerics.Vector2((1 - t) * MathF.Sin(5 * MathF.PI * t) * 6, 0)));
        else if (talk.isSigned) Run(Over(.6f, t => hero.Position = home - new System.Numerics.Vector2(0, (1 - t) * MathF.Sin(MathF.PI * MathF.Min(1, 1.6f * t)) * 14)));
        else Run(Over(.32f, t => hero.Position = home - new System.Numerics.Vector2(0, 8 * MathF.Sin(MathF.PI * t))));
    }

    private void DrawName(float y)
    {
        var player = talk.player;
        Line("name", PlayerMarks.NameFor(player), 18, Color.White, player.profile.nationality.getFlagSprite(), 15, y + 6, 22);
        Line("role", $"{player.age} · {player.getPlayerTypeDescription()}", 12, VornColor.TEXT_MUTED, player.role.sprite, 14, y + 30, 16);
    }

    /// <summary>A picture and words, centred together.</summary>
    private void Line(string name, string words, int size, Color color, Sprite? icon, float iconSize, float y, float tall)
    {
        var label = SuperOverDraw.Name(name, column, words, size, color, Align.MiddleLeft);
        // Long words are cut to what the icon and gap leave free. At width 360, with a 15 icon and
        // words 100 wide, the pair starts at (360 - 100 - 15 - 6) / 2 = 119.5.
        float wide = MathF.Min(MathF.Ceiling(label.TextWidth) + 2, width - 2 * Side - iconSize - Gap), x = (width - wide - iconSize - Gap) / 2;
        SuperOverDraw.Picture(name + "_icon", column, icon).Node.Place(x, y + (tall - iconSize) / 2, iconSize, iconSize);
        label.Node.Place(x + iconSize + Gap, y, wide, tall);
    }

    private const float SayPadX = 10, SayPadY = 8, SayWidest = 240;

    /// <summary>
    /// SayRoom and DrawBubble both measure with this, so the reserved room and the drawn bubble
    /// follow the same wrapping at 240 and the same 8 above and below.
    /// </summary>
    private static float SayHeight(Label words) => SuperOverDraw.Height(words, MathF.Min(MathF.Ceiling(words.TextWidth) + 2, SayWidest)) + 2 * SayPadY;

    /// <summary>Room for the longest thing that he may say, so that nothing moves when he speaks.</summary>
    private float SayRoom()
    {
        // The sum written into the measured lines is the first offer's earlier price with the
        // penalty, times the most seasons.
        string offer = utils.getMoneyForDisplay(SeasonContract.WithPenalty(talk.PriceBefore(0)) * SeasonContract.MaxSeasons);
        var lines = new[] { SeasonContract.Says, SeasonContract.Warns, SeasonContract.WalksOut }.Select(pool => SeasonContract.LineFor(pool, talk.player.name, offer)).ToList();
        // Both forms of the asking line are measured, whichever applies now.
        if (talk.asks > 0) lines.AddRange([SeasonContract.AskLine(talk.asks, false, talk.player.name, true), SeasonContract.AskLine(talk.asks, true, talk.player.name, true)]);
        // One label measures the lines in turn and is then removed. It hangs in the column, so
        // Layout has to create that before it asks for the room.
        var probe = SuperOverDraw.Label("probe", column, "", 12, Color.White, Align.MiddleCentre);
        float room = lines.Max(line => { probe.Text = line; return SayHeight(probe); });
        probe.Node.Destroy();
        return room;
    }

    private void DrawBubble(float y)
    {
        string says = talk.Says();
        // Silence draws no bubble, but Layout still keeps its room, so the rows below stay put.
        if (says.Length == 0) return;
        var bubble = new Node("says", column);
        var words = SuperOverDraw.Label("words", bubble, says, 12, SpeechRow.CoachWords, Align.MiddleCentre);
        float text = MathF.Min(MathF.Ceiling(words.TextWidth) + 2, SayWidest), tall = SayHeight(words);
        bubble.Place((width - text) / 2 - SayPadX, y, text + 2 * SayPadX, tall);
        bubble.Add(new Image { Color = SpeechRow.CoachFill, TakesTaps = false });
        SuperOverDraw.Fill("tail", bubble, SpeechRow.CoachFill, bubble.Width / 2 - 5, -5, 10, 10).Node.Turn = 45;
        // The tail was added after the words and would lie over them, so they are moved to the
        // front.
        words.Node.MoveLast();
        words.Node.Place(SayPadX, SayPadY, text, tall - 2 * SayPadY);
        if (!drawn || says == shownSays || ReducedMotion.Enabled) return;
        var fade = bubble.Add(new FadeGroup { Opacity = 0 });
        bubble.MovePivot(new(.5f, 1));
        // Grows from .85 and runs slightly past full size before it settles, while it fades in.
        Run(Over(.3f, t => (fade.Opacity, bubble.Scale) = (t, new(.85f + .15f * Ease.OutBackBy(1.4f)(t)))));
    }

    // ---- what is on the table -------------------------------------------------------------------------------------

    private void DrawSeasons(float y)
    {
        Title("Number of seasons", y);
        // The 3 gaps are written out, one fewer than the tiles in the row, so this number has to
        // follow MaxSeasons.
        float wide = (width - 2 * Side - 3 * Gap) / SeasonContract.MaxSeasons;
        for (int n = 1; n <= SeasonContract.MaxSeasons; n++)
        {
            // The tap handler needs its own copy of the number: n is shared by the whole loop and
            // would be past the last tile by the time of a tap.
            int year = talk.start.firstYear + n - 1, seasons = n;
            // Tiles light up as a run, so a choice of 3 seasons marks tiles 1, 2 and 3.
            bool chosen = n <= talk.seasons, open = n <= talk.maxSeasons && !talk.isUnwilling;
            var tile = SuperOverDraw.Fill("season_" + n, column, ChosenLook.Fill(chosen), Side + (wide + Gap) * (n - 1), y + 22, wide, TileTall);
            bool part = n == 1 && talk.start.firstShare < 1;
            // Darkens the share of the first season that is already gone: with a firstShare of .6
            // and a tile 80 wide, the left 32.
            if (part) SuperOverDraw.Fill("played", tile.Node, chosen ? playedChosen : played, 0, 0, wide * (1 - (float)talk.start.firstShare), TileTall);
            SuperOverDraw.Name("year", tile.Node, (part ? "Rest of " : "") + year, 12, Color.White, Align.MiddleCentre).Node.Place(4, 4, wide - 8, 14);
            // A player who is 24 in 2025 shows "age 26" on the tile for 2027.
            var age = SuperOverDraw.Label("age", tile.Node, "age " + (talk.player.age + year - game.currentYear), 10, VornColor.TEXT_MUTED, Align.MiddleCentre);
            age.Node.Place(0, 18, wide, 12);
            ChosenLook.Paint(tile, chosen, age);
            Choice(tile, open, () => talk.PickSeasons(seasons));
        }
    }

    private void DrawPromise(float y)
    {
        // Layout calls this only when asks is above 0, so a promise of 0 reads as not ticked.
        bool ticked = talk.promise == talk.asks;
        var row = SuperOverDraw.Fill("promise_tick", column, ChosenLook.Fill(ticked), Side, y, width - 2 * Side, PromiseTall);
        var disc = SuperOverDraw.Disc("tick", row.Node, 18, PromiseTall / 2, 16, ticked ? VornColor.GREEN : oddsMore).Node;
        if (ticked) SuperOverDraw.Picture("check", disc, Prefabs.loadSprite("sprites/check")).Node.Place(3.5f, 3.5f, 9, 9);
        else SuperOverDraw.Disc("hole", disc, 8, 8, 13, ChosenLook.RestFill);
        // The price of the same seasons and offer with a promise of 0, less the price now: 50,000
        // against 45,000 shows a saving of 5,000. It is shown only while ticked.
        int saves = SeasonContract.OfferPrice(talk.player, game, talk.start, talk.seasons, talk.pick, 0) - talk.PriceOf(talk.pick);
        SuperOverDraw.Name("words", row.Node, ticked ? $"Promised · saves {utils.getMoneyForDisplay(saves)}" : SeasonContract.TickWords(talk.asks), 12, ticked ? VornColor.TEXT_GOOD : Color.White, Align.MiddleLeft)
            .Node.Place(34, 0, row.Node.Width - 34 - 32, PromiseTall);
        ChosenLook.Paint(row, ticked);
        AttributeBadge.CreateStatus(row.Node, new BannerPromiseConfig(talk.asks), 22).Node.Place(row.Node.Width - 28, (PromiseTall - 22) / 2, 22, 22);
        Choice(row, !talk.isUnwilling, talk.TogglePromise);
    }

    private void DrawSigned(float y)
    {
        SuperOverDraw.Label("signed", column, "Signed!", 18, VornColor.TEXT_GOOD, Align.MiddleCentre).Node.Place(Side, y, width - 2 * Side, 22);
        SuperOverDraw.Label("signed_terms", column, $"Until the end of {talk.lastSeason} · {utils.getMoneyForDisplay(talk.offered)}", 12, VornColor.TEXT_MUTED, Align.MiddleCentre).Node.Place(Side, y + 22, width - 2 * Side, 16);
        if (talk.promise == 0) return;
        var promise = SuperOverDraw.Label("signed_promise", column, SeasonContract.PromiseName(talk.promise), 12, VornColor.GOLD, Align.MiddleLeft);
        float wide = MathF.Ceiling(promise.TextWidth) + 2, x = (width - 22 - Gap - wide) / 2;
        AttributeBadge.CreateStatus(column, new BannerPromiseConfig(talk.promise), 22).Node.Place(x, y + 42, 22, 22);
        promise.Node.Place(x + 22 + Gap, y + 42, wide, 22);
    }

    private void DrawOffer(int offer, float y)
    {
        float wide = (width - 2 * Side - 2 * Gap) / 3, inner = wide - 4, chance = talk.ChanceOf(offer);
        int price = talk.PriceOf(offer);
        // After a No, each card that still has a chance is offended: it grows, shows how much its
        // price rose, moves the odds down and drops the bar.
        bool picked = offer == talk.pick, open = chance > 0, offended = talk.said == ContractTalk.Said.No && open;
        var card = SuperOverDraw.Fill("offer_" + offer, column, ChosenLook.Fill(picked), Side + (wide + Gap) * offer, y, wide, offended ? RiseTall : OfferTall);
        Words("name", SeasonContract.OfferNames[offer], 10, VornColor.TEXT_MUTED, 6, 12);
        var amount = Words("price", utils.getMoneyForDisplay(price), 14, talk.isSigned ? Color.White : VornColor.PriceColour(price, game.bankBalance), 20, 17);
        if (offended) Words("rise", "+" + utils.getMoneyForDisplay(price - talk.PriceBefore(offer)), 10, VornColor.TEXT_BAD, 38, 12);
        bool signed = talk.isSigned && picked;
        // The order matters: the signed card comes first, then a chance of 0, and only then the
        // odds in words.
        var (odds, tone) = signed ? ("Signed!", VornColor.TEXT_GOOD) : !open ? ("No chance", VornColor.TEXT_BAD) : (TransferTalk.Odds((int)chance), ToneOf(chance));
        Words("chance", odds, 10, tone, offended ? 52 : 39, 12);
        if (open && !offended && !talk.isSigned)
        {
            SuperOverDraw.Fill("odds", card.Node, oddsTrack, 8, 54, wide - 16, 4);
            // On a card 112 wide the bar has 96: a chance of 70 fills 67.2 in green, and the other
            // 28.8 starts at 75.2.
            SuperOverDraw.Fill("odds_yes", card.Node, VornColor.GREEN, 8, 54, (wide - 16) * chance / 100, 4);
            if (chance < 100) SuperOverDraw.Fill("odds_no", card.Node, SeasonContract.WalksOutOn(offer) ? VornColor.BANNER_NEGATIVE : oddsMore, 8 + (wide - 16) * chance / 100, 54, (wide - 16) * (1 - chance / 100), 4);
        }
        ChosenLook.Paint(card, picked);
        // Once he has signed, the cards that were not picked turn faint.
        Choice(card, open && (!talk.isSigned || picked), () => talk.PickOffer(offer));

        if (drawn && !ReducedMotion.Enabled) MoveOffer(offer, card.Node, amount, price, open);

        Label Words(string name, string words, int size, Color color, float top, float tall)
        {
            var label = SuperOverDraw.Name(name, card.Node, words, size, color, Align.MiddleCentre);
            label.Node.Place(2, top, inner, tall);
            return label;
        }
    }

    /// <summary>His answer turns the card over, and a new price counts up or down from the one before.</summary>
    private void MoveOffer(int offer, Node card, Label amount, int price, bool open)
    {
        bool answers = talk.said != ContractTalk.Said.None && talk.said != shownSaid;
        if (answers && offer == talk.pick)
        {
            // With the pivot in the middle the card opens evenly to both sides, not from one edge.
            card.MovePivot(new(.5f));
            Run(Over(.45f, t => card.Scale = new(1 - (1 - t) * (1 - t), 1)));
        }
        if (!open || talk.isSigned) return;
        // After an answer the count starts at the price before it; otherwise at the price for the
        // seasons and promise drawn last.
        int from = answers ? talk.PriceBefore(offer) : SeasonContract.OfferPrice(talk.player, game, talk.start, shownSeasons, offer, shownPromise);
        // Steps in whole thousands and fast at first, then writes the exact price at the end. From
        // 40,000 to 50,000 the halfway value is 48,750, shown as 49,000.
        if (from != price) Run(Over(.6f, t => amount.Text = utils.getMoneyForDisplay(t < 1 ? (int)MathF.Round((from + (price - from) * (1 - MathF.Pow(1 - t, 3))) / 1000) * 1000 : price)));
    }

    /// <summary>
    /// The fraction is cut off before the comparison, so 69.9 counts as 69 and is gold.
    /// </summary>
    private static VornColor ToneOf(float chance) => (int)chance switch { >= 70 => VornColor.TEXT_GOOD, >= 40 => VornColor.GOLD, _ => VornColor.TEXT_BAD };

    /// <summary>A tile that can be chosen while he talks; what is closed is faint.</summary>
    private void Choice(Image tile, bool open, Action choose)
    {
        if (!open) { tile.Node.Add(new FadeGroup { Opacity = .45f }); return; }
        // When the talk is over an open tile keeps its full strength but takes no taps.
        if (!talk.talks) return;
        tile.TakesTaps = true;
        // The choice has to be made before Show, and the same talk is passed, so the next pass can
        // animate the difference.
        tile.Node.Add(new Button { ShowsStates = false }).OnClick(ButtonClickSound.Play).OnClick(() => { choose(); Show(talk); });
    }

    private void DrawButton(float y)
    {
        var (words, bad) = LastWord();
        SuperOverDraw.Label("line", column, words, 12, bad ? VornColor.TEXT_BAD : VornColor.TEXT_MUTED, Align.MiddleCentre).Node.Place(Side, y, width - 2 * Side, 16);
        bool winsBack = talk.isUnwilling && !talk.isSigned && !talk.busy;
        // The first match wins: waiting, then signed, then winning him back, and only then a
        // repeated or first offer.
        string label = talk.busy ? "Waiting…" : talk.isSigned ? page.NextLabel : winsBack ? "Win him back" : talk.said == ContractTalk.Said.No ? "Offer again" : "Offer contract";
        var main = SlabLayout.Create(column, "main", label, SlabButton.Size.Regular, SlabLayout.Role.Go, talk.isSigned ? page.Continue : winsBack ? page.WinBack : page.Offer);
        float wide = MathF.Max(180, winsBack ? SlabLayout.WithCoins(main, label, SeasonContract.WinBackCoins, SlabButton.Size.Regular) : main.Node.Width);
        main.Node.Place((width - wide) / 2, y + 22, wide, main.Node.Height);
        // While he thinks the button still carries Offer, so it is switched off to block a second
        // one.
        main.Interactable = !talk.busy;
        // Layout tests the same CanSkip when it adds up the foot; the two have to agree or the
        // skip button has no room.
        if (!CanSkip) return;
        var skip = SlabLayout.Create(column, "queue_small", "Skip him for now", SlabButton.Size.Small, SlabLayout.Role.Back, page.Skip).Node;
        float skipWide = MathF.Max(150, skip.Width);
        skip.Place((width - skipWide) / 2, y + 22 + main.Node.Height + Gap, skipWide, skip.Height);
    }

    /// <summary>
    /// Gives only the most pressing remark: a refusal to talk hides missing money, and missing
    /// money hides the notes on his price and his farewell.
    /// </summary>
    private (string Words, bool Bad) LastWord()
    {
        if (talk.isSigned || talk.busy) return ("", false);
        if (talk.isUnwilling) return ("He won't talk to you now.", false);
        // A price of 50,000 with 42,000 in the bank gives 8,000 missing; 0 or less means that the
        // money is there.
        long missing = talk.PriceOf(talk.pick) - game.bankBalance;
        if (missing > 0) return ($"Need {utils.getMoneyForDisplay((int)missing)} more", true);
        if (SeasonContract.Unhappy(talk.player)) return ("Only his price now, plus 20%.", false);
        return talk.player.hasAnnouncedFarewell() ? ("One last season: he retires at the end of it.", false) : ("", false);
    }
}
