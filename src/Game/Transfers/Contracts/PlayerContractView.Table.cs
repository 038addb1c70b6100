using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What is on the table: the seasons, a promise, the offers with their chances, and the button that sends one.</summary>
public sealed partial class PlayerContractView
{
    private const float TileGap = 6, OfferGap = 6, Lip = 3, NameTall = 12, PriceAt = 14, PriceTall = 17, RowAt = 19, RowTall = 14, OddsGap = 3, OddsTall = 4, OddsSide = 8,
        Tick = 16, TickAt = 18, TickWords = 34, Badge = 22, BadgeRight = 6;
    private static readonly Color played = Color.Grey(33), playedChosen = Color.Hex("#363C49"), oddsMore = Color.Hex("#6F716F"), tickRing = Color.White.WithAlpha(.6f);

    /// <summary>Chances are drawn as long as there is something to choose.</summary>
    private bool oddsShow => Enumerable.Range(0, SeasonContract.OfferNames.Length).All(offer => talk.ChanceOf(offer) > 0);

    private float OfferTall => (talk.said == ContractTalk.Said.No ? 72 : 58) + (oddsShow ? OddsGap + OddsTall : 0);

    private float DrawSeasons(float y)
    {
        y = Title("seasons", "Number of seasons", y);
        float wide = (width - 2 * Side - (SeasonContract.MaxSeasons - 1) * TileGap) / SeasonContract.MaxSeasons;
        for (int n = 1; n <= SeasonContract.MaxSeasons; n++)
        {
            int year = talk.start.firstYear + n - 1, seasons = n;
            bool chosen = n <= talk.seasons, isPart = n == 1 && talk.start.firstShare < 1;
            var tile = SuperOverDraw.Fill("season_" + n, column, ChosenLook.Fill(chosen), Side + (wide + TileGap) * (n - 1), y, wide, TileTall);
            if (isPart) SuperOverDraw.Fill("played", tile.Node, chosen ? playedChosen : played, 0, 0, wide * (1 - (float)talk.start.firstShare), TileTall);
            var words = SuperOverDraw.Name("year", tile.Node, "Rest of " + year, 12, Color.White, Align.MiddleCentre);
            // In a narrow window the shade alone says that it is a part.
            if (!isPart || words.WidthAtSize(words.SmallestSize) > wide - 8) words.Text = year.ToString();
            words.Node.Place(4, 4, wide - 8, 14);
            var age = SuperOverDraw.Label("age", tile.Node, "age " + (talk.player.age + year - game.currentYear), 10, VornColor.TEXT_MUTED, Align.MiddleCentre);
            age.Node.Place(0, 18, wide, 12);
            ChosenLook.Paint(tile, chosen, age);
            Choice(tile, n <= talk.maxSeasons && !talk.isUnwilling, () => talk.PickSeasons(seasons));
        }
        return y + TileTall;
    }

    private void DrawPromise(float y, float tall)
    {
        bool ticked = talk.promise == talk.asks;
        var row = SuperOverDraw.Fill("promise_tick", column, ChosenLook.Fill(ticked), Side, y, width - 2 * Side, tall);
        if (ticked) SuperOverDraw.Picture("check", SuperOverDraw.Disc("tick", row.Node, TickAt, tall / 2, Tick, VornColor.GREEN).Node, Prefabs.loadSprite("sprites/check"), 3.5f, 3.5f, 9);
        else
        {
            SuperOverDraw.Disc("ring", row.Node, TickAt, tall / 2, Tick, tickRing);
            SuperOverDraw.Disc("hole", row.Node, TickAt, tall / 2, Tick - 3, Palette.Sunk);
        }
        float room = row.Node.Width - TickWords - Badge - BadgeRight - 4;
        var words = SuperOverDraw.Name("words", row.Node, ticked ? "Promised · " : SeasonContract.TickWords(talk.asks), 12, Color.White, Align.MiddleLeft);
        float wide = MathF.Min(MathF.Ceiling(words.TextWidth) + (ticked ? 0 : 2), room);
        words.Node.Place(TickWords, 0, wide, tall);
        if (ticked)
        {
            int saves = SeasonContract.OfferPrice(talk.player, game, talk.start, talk.seasons, talk.pick, 0) - talk.PriceOf(talk.pick);
            SuperOverDraw.Name("saving", row.Node, "saves " + utils.getMoneyForDisplay(saves), 12, VornColor.TEXT_GOOD, Align.MiddleLeft).Node.Place(TickWords + wide, 0, room - wide, tall);
        }
        ChosenLook.Paint(row, ticked);
        AttributeBadge.CreateStatus(row.Node, new BannerPromiseConfig(talk.asks), Badge).Node.Place(row.Node.Width - BadgeRight - Badge, (tall - Badge) / 2, Badge, Badge);
        Choice(row, !talk.isUnwilling, talk.TogglePromise);
    }

    private float DrawTerms(float y)
    {
        SuperOverDraw.Label("signed", column, "Signed!", 18, VornColor.TEXT_GOOD, Align.MiddleCentre).Node.Place(Side, y, width - 2 * Side, 22);
        SuperOverDraw.Name("signed_terms", column, $"Until the end of {talk.lastSeason} · {utils.getMoneyForDisplay(talk.offered)}", 12, VornColor.TEXT_MUTED, Align.MiddleCentre)
            .Node.Place(Side, y + 22, width - 2 * Side, 16);
        if (talk.promise == 0) return y + TermsTall;
        var promise = SuperOverDraw.Words("signed_promise", column, SeasonContract.PromiseName(talk.promise), 12, VornColor.GOLD);
        float wide = MathF.Ceiling(promise.TextWidth) + 2, x = (width - Badge - Gap - wide) / 2;
        AttributeBadge.CreateStatus(column, new BannerPromiseConfig(talk.promise), Badge).Node.Place(x, y + 42, Badge, Badge);
        promise.Node.Place(x + Badge + Gap, y + 42, wide, Badge);
        return y + PromiseTermsTall;
    }

    private void DrawOffer(int offer, float y)
    {
        float wide = (width - 2 * Side - 2 * OfferGap) / 3, chance = talk.ChanceOf(offer);
        bool picked = offer == talk.pick, isOpen = chance > 0, signed = talk.isSigned && picked, rises = talk.said == ContractTalk.Said.No && isOpen && !talk.busy;
        int price = signed ? talk.offered : talk.PriceOf(offer);
        var card = SuperOverDraw.Fill("offer_" + offer, column, ChosenLook.Fill(picked), Side + (wide + OfferGap) * offer, y, wide, OfferTall);
        float rows = PriceAt + RowAt + NameTall + (rises ? RowTall : 0) + (oddsShow ? OddsGap + OddsTall : 0), at = (OfferTall - Lip - rows) / 2 + 1;

        var name = Words("name", SeasonContract.OfferNames[offer], 10, VornColor.TEXT_MUTED, NameTall);
        at += PriceAt;
        var amount = Words("price", utils.getMoneyForDisplay(price), 14, talk.isSigned ? Color.White : VornColor.PriceColour(price, game.bankBalance), PriceTall);
        at += RowAt;
        if (rises)
        {
            Words("rise", "+" + utils.getMoneyForDisplay(price - talk.PriceBefore(offer)), 10, VornColor.TEXT_BAD, NameTall);
            at += RowTall;
        }
        var (odds, tone) = signed ? ("Signed!", VornColor.TEXT_GOOD) : isOpen ? (TransferTalk.Odds((int)chance), ToneOf(chance)) : ("No chance", VornColor.TEXT_BAD);
        Words("chance", odds, 10, tone, NameTall);
        if (oddsShow)
        {
            float yes = (wide - 2 * OddsSide) * (int)chance / 100, top = at + NameTall + OddsGap;
            SuperOverDraw.Fill("odds", card.Node, Palette.Quiet, OddsSide, top, wide - 2 * OddsSide, OddsTall);
            SuperOverDraw.Fill("odds_yes", card.Node, VornColor.GREEN, OddsSide, top, yes, OddsTall);
            SuperOverDraw.Fill("odds_no", card.Node, SeasonContract.WalksOutOn(offer) ? VornColor.BANNER_NEGATIVE : oddsMore, OddsSide + yes, top, wide - 2 * OddsSide - yes, OddsTall);
        }
        ChosenLook.Paint(card, picked, name);
        Choice(card, talk.isSigned ? picked : isOpen, () => talk.PickOffer(offer));
        if (drawn && !ReducedMotion.Enabled) MoveOffer(offer, card.Node, amount, price, isOpen);

        Label Words(string name, string words, int size, Color color, float tall)
        {
            var label = SuperOverDraw.Name(name, card.Node, words, size, color, Align.MiddleCentre);
            label.Node.Place(2, at, wide - 4, tall);
            if (picked && color == VornColor.TEXT_BAD) SlabLayout.Redden(label);
            return label;
        }
    }

    /// <summary>His answer turns the card over, and a new price counts up or down from the one before.</summary>
    private void MoveOffer(int offer, Node card, Label amount, int price, bool isOpen)
    {
        bool answers = talk.said != ContractTalk.Said.None && talk.said != shownSaid;
        if (answers && offer == talk.pick) Run(Over(.45f, t => card.Scale = new(1 - (1 - t) * (1 - t), 1)));
        if (!isOpen || talk.isSigned) return;
        int from = price;
        if (answers && talk.said == ContractTalk.Said.No) from = talk.PriceBefore(offer);
        else if (talk.seasons != shownSeasons || talk.promise != shownPromise) from = SeasonContract.OfferPrice(talk.player, game, talk.start, shownSeasons, offer, shownPromise);
        if (from != price) Run(Over(.6f, t =>
        {
            string money = utils.getMoneyForDisplay(t < 1 ? (int)MathF.Round((from + (price - from) * (1 - MathF.Pow(1 - t, 3))) / 1000) * 1000 : price);
            amount.Text = amount.Markup ? SlabLayout.Red(money) : money;
        }));
    }

    private static VornColor ToneOf(float chance) => (int)chance switch { >= 70 => VornColor.TEXT_GOOD, >= 40 => VornColor.GOLD, _ => VornColor.TEXT_BAD };

    /// <summary>A tile that can be chosen while he talks; what is closed is faint.</summary>
    private void Choice(Image tile, bool isOpen, Action choose)
    {
        if (!isOpen) { Faint(tile.Node); return; }
        if (!talk.talks) return;
        tile.TakesTaps = true;
        tile.Node.Add(new Button { ShowsStates = false }).OnClick(ButtonClickSound.Play).OnClick(() => { choose(); Show(talk); });
    }

    private void DrawButton(float y)
    {
        var (words, isBad) = LastWord();
        if (words.Length > 0)
        {
            SuperOverDraw.Label("line", column, words, 12, isBad ? VornColor.TEXT_BAD : VornColor.TEXT_MUTED, Align.MiddleCentre).Node.Place(Side, y, width - 2 * Side, 16);
            y += LineTall;
        }
        bool winsBack = talk.isUnwilling && !talk.isSigned && !talk.busy;
        string label = talk.busy ? "Waiting…" : talk.isSigned ? page.NextLabel : winsBack ? "Win him back" : talk.said == ContractTalk.Said.No ? "Offer again" : "Offer contract";
        var main = SlabLayout.Create(column, "main", label, SlabButton.Size.Regular, SlabLayout.Role.Go, talk.isSigned ? page.Continue : winsBack ? page.WinBack : page.Offer);
        float wide = MathF.Max(180, winsBack ? SlabLayout.WithCoins(main, label, SeasonContract.WinBackCoins, SlabButton.Size.Regular) : main.Node.Width);
        main.Node.Place((width - wide) / 2, y, wide, main.Node.Height);
        main.Interactable = !talk.busy;
        if (!talk.isSigned) ByHandOnly.Mark(main);
        if (!CanSkip) return;
        var skip = SlabLayout.Create(column, "queue_small", "Skip him for now", SlabButton.Size.Small, SlabLayout.Role.Back, page.Skip).Node;
        float skipWide = MathF.Max(150, skip.Width);
        skip.Place((width - skipWide) / 2, y + main.Node.Height + Gap, skipWide, skip.Height);
    }

    private (string Words, bool IsBad) LastWord()
    {
        if (talk.isSigned) return ("", false);
        if (talk.isUnwilling) return ("He won't talk to you now.", false);
        long missing = talk.PriceOf(talk.pick) - game.bankBalance;
        if (missing > 0) return ($"Need {utils.getMoneyForDisplay((int)missing)} more", true);
        if (SeasonContract.Unhappy(talk.player)) return ("Only his price now, plus 20%.", false);
        return talk.player.hasAnnouncedFarewell() ? ("One last season: he retires at the end of it.", false) : ("", false);
    }
}
