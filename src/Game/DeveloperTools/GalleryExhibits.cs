using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The parts of the widget gallery, in the order in which they stand there.</summary>
public static class GalleryExhibits
{
    public static readonly IReadOnlyList<(string Name, GalleryScene.Exhibit Build)> All =
    [
        ("Popups", PopupButtons), ("Slabs", Slabs), ("Buttons", Buttons), ("Money", Money), ("Gauges", Gauges), ("Faces", Faces), ("Traits", Traits),
        ("Tabs", Tabs), ("Steps", Steps), ("Weather", Weather), ("Empty lists", EmptyLists), ("Youngsters", Youngsters), ("Academy places", AcademyPlaces), ("Names", Names), ("Reorder", Reorder),
        ("Headline", Headline),
    ];

    private static Team Club => GameManager.currentGame.playerTeam!;

    /// <summary>What each popup's button opens.</summary>
    public static readonly IReadOnlyList<(string Name, Action Open)> Popups =
    [
        ("Alert", () => AlertOverlay.load("Training is over", "Your players are back from the nets, and a little better for it.", null)),
        ("Notice", () => NoticeOverlay.load("Saved", "Everything is on this device.")),
        ("Bad notice", () => NoticeOverlay.loadBadWithMessageUs("Something went wrong", "The career could not be read. Nothing was changed.", "gallery")),
        ("Question", () => YesNoOverlay.load("Play on?", "There is rain about, boss.", null, null)),
        ("Destructive", () => YesNoOverlay.load("Delete this career?", "It can't be brought back.", null, null, "Delete", "Keep it").Destructive()),
        ("Cover", () => FullScreenOverlay.load("Preparing the new season", Wait(), null, null)),
        ("Coin purchase", () => PurchaseWithCoinsOverlay.load("Heal " + Club.players[0].name, "He is fit for the next match.", "Heal", 5, "heal_player", () => { }, CoinsWant.Heal(Club.players[0]))),
        ("Cash purchase", () => PurchaseWithCashOverlay.load("Pay off the loan", "The bank thanks us with a star.", 25000, null, null)),
        ("Cash too dear", () => PurchaseWithCashOverlay.load("Buy the whole league", "Ambitious, boss.", 2000000000, null, null)),
        ("Short of coins", () => NotEnoughCoinsOverlay.load(30, 12, CoinsWant.Heal(Club.players[0]), null)),
        ("Short for a pack", () => NotEnoughCoinsOverlay.load(20, 1, AttributePack.BATTING.want(), null)),
        ("Short for a trait", () => NotEnoughCoinsOverlay.load(13, 12, CoinsWant.Of(new FinisherAttribute(), "pick who gets Finisher"), null)),
        ("Short of cash", () => YesNoOverlay.loadNotEnoughMoneyForPurchaseOverlay(null, 2000000000)),
        ("Toast", () => ToastOverlay.loadToast("Game saved")),
        ("Bad toast", () => ToastOverlay.loadToast("Game not saved. Try again.", bad: true)),
        ("Bank banner", () => Payments.TellCash(0)),
        ("Coin banner", () => GameManager.currentGame.coinManager.coins += 10),
        ("Reputation", () => ReputationChangeSlider.load(GameManager.canvas, 0, 34, 4)),
        ("Coach", () => CoachSpeechOverlay.Say(CoachLines.Bubbles(CoachLines.TrainingGuide))),
        ("Player", () => PlayerChatOverlay.Say(GameManager.canvas, Club.players[1], CoachLines.LongContractSays, null)),
        ("Toss", () => CoinTossOverlay.load(null, null, theyBowlFirst: false)),
        ("Burst", () => GameManager.scene!.Node.FindOrAdd<CircleBurstEffect>().runEffect()),
        ("Fireworks", () => GameManager.scene!.Node.FindOrAdd<FireworksEffect>().startFireworks()),
        ("Healing", () => GameManager.scene!.Node.FindOrAdd<MedicalBubblesEffect>().runEffect()),
        ("Stars", () => GameManager.scene!.Node.FindOrAdd<StarsEffect>().createMainMenuSceneStarsEffect()),
    ];

    private static System.Collections.IEnumerator Wait() { yield return Kestova.Engine.Wait.RealSeconds(1.5); }

    private static float PopupButtons(Node part, float width)
    {
        float cell = (width - 16) / 3;
        for (int i = 0; i < Popups.Count; i++)
        {
            var slab = SlabLayout.Create(part, Popups[i].Name, Popups[i].Name, SlabButton.Size.Small, SlabLayout.Role.Back, Popups[i].Open);
            SuperOverDraw.Place(slab.Node, i % 3 * (cell + 8), i / 3 * 34, cell, 26);
        }
        return (Popups.Count + 2) / 3 * 34;
    }

    /// <summary>No page has it at present.</summary>
    private static float Headline(Node part, float width)
    {
        var room = SuperOverDraw.Fill("room", part, Palette.Card, 0, 0, width, 30).Node;
        room.Add(new RectClip());
        room.Add(new PreviewHeadlineManager { text = SuperOverDraw.Words("headline", room, "", 14, Color.White, Align.MiddleLeft) }).Initialise(GameManager.currentGame.getUserNextFixture()!);
        return 30;
    }

    private static float Slabs(Node part, float width)
    {
        float y = 0;
        foreach (var size in new[] { SlabButton.Size.Small, SlabButton.Size.Regular, SlabButton.Size.Large })
            foreach (var role in new[] { SlabLayout.Role.Go, SlabLayout.Role.Danger, SlabLayout.Role.Back })
            {
                var slab = SlabLayout.Create(part, "slab", role + " " + size, size, role, () => { });
                SuperOverDraw.Place(slab.Node, 0, y, slab.Node.Width, slab.Node.Height);
                var off = SlabLayout.Create(part, "off", "Off", SlabButton.Size.Small, role, null);
                off.Interactable = false;
                SuperOverDraw.Place(off.Node, width - 80, y, 80, 26);
                y += slab.Node.Height + 8;
            }
        var coins = SlabLayout.Create(part, "coins", "Heal", SlabButton.Size.Regular, SlabLayout.Role.Go, null);
        SuperOverDraw.Place(coins.Node, 0, y, SlabLayout.WithCoins(coins, "Heal", 5, SlabButton.Size.Regular), 30);
        return y + 30;
    }

    private static float Buttons(Node part, float width)
    {
        EditButton.CreateAt(part, 22, 22, () => { });
        EditButton.CreateAt(part, 72, 22, () => { }, EditButton.SmallFace);
        HelpButton.CreateAt(part, 122, 22, () => { });
        SuperOverDraw.Place(VornCheckbox.Create(part, true, null).Node, 160, 10, 24, 24);
        SuperOverDraw.Place(VornCheckbox.Create(part, false, null).Node, 200, 10, 24, 24);
        var bank = SlabLayout.Create(part, "borrow", "Borrow $50,000", SlabButton.Size.Regular, SlabLayout.Role.Go, null);
        SuperOverDraw.Place(bank.Node, 0, 56, 140, 30);
        Unavailable.Set(bank, CoachLines.OneLoan, CoachLines.OneLoanSays("$20,000"));
        var sell = SlabLayout.Create(part, "sell", "Sell", SlabButton.Size.Regular, SlabLayout.Role.Danger, null);
        SuperOverDraw.Place(sell.Node, width - 140, 56, 140, 30);
        Unavailable.Set(sell, CoachLines.LongContract, CoachLines.LongContractSays, speaker: Club.players[1]);
        var name = new Node("name", part).PlaceFromCorner(0, 116, width, 34);
        var shown = name.Add<FadeGroup>();
        new Node("words", name).Fill().Add(new Label { Text = "River Lions", Size = 18, Align = Align.MiddleLeft, TakesTaps = false });
        var editor = NameBeingEditedPrefab.Create(part);
        editor.toHideOnEdit = shown;
        editor.Node.PlaceFromCorner(0, 116, width, NameBeingEditedPrefab.Height);
        EditButton.CreateAt(name, width - 22, 17, () => editor.onClickEdit("River Lions", _ => { }), EditButton.SmallFace);
        return 116 + NameBeingEditedPrefab.Height;
    }

    private static float Money(Node part, float width)
    {
        float y = 0;
        void Row(string what, int amount, Action<MoneyTextPrefab> set)
        {
            AcademyRows.Label(part, what, 0, y, width / 2, 18, 12, VornColor.TEXT_MUTED, Align.MiddleLeft);
            var label = AcademyRows.Label(part, "", width / 2, y, width / 2, 18, 14, Color.White, Align.MiddleRight);
            var money = label.Node.Add(new MoneyTextPrefab { number = amount });
            set(money);
            y += 20;
        }
        Row("earned", 12500, _ => { });
        Row("spent", -12500, _ => { });
        Row("nothing", 0, _ => { });
        Row("nothing, in red", 0, money => money.isRedWhenZero = true);
        Row("a price we can pay", 500, money => money.ShowAsPrice(1000));
        Row("a price we can't", 500, money => money.ShowAsPrice(100));
        return y + 8;
    }

    private static float Gauges(Node part, float width)
    {
        int[] ratings = [7, 28, 45, 67, 88, 100];
        for (int i = 0; i < ratings.Length; i++) SuperOverDraw.Gauge("gauge", part, ratings[i], i * 50, 0, 44);
        SuperOverDraw.Gauge("up", part, 64, 0, 54, 44).Get<RatingGauge>()!.SetState(RatingGauge.State.Boosted, 3);
        SuperOverDraw.Gauge("down", part, 64, 50, 54, 44).Get<RatingGauge>()!.SetState(RatingGauge.State.Weakened, -2);
        SuperOverDraw.Gauge("gap", part, 64, 100, 54, 44).Get<RatingGauge>()!.SetGap("+11", RatingGauge.UpColour);
        SuperOverDraw.RangeGauge("range", part, 35, 60, 150, 54, 44);
        SuperOverDraw.Gauge("faded", part, 64, 200, 54, 44).Get<RatingGauge>()!.SetFaded(Palette.Page, .5f);
        var running = RadialSliderPrefab.Create(part, 60);
        running.Node.PlaceFromCorner(width - 60, 48, 60, 60);
        running.Initialize(81);
        for (int i = 0; i < PlayerForm.STEPS.Length; i++) SuperOverDraw.Blocks(part, PlayerForm.STEPS[i], i * 50 + 5, 108, narrow: i % 2 == 1);
        return 124;
    }

    private static float Faces(Node part, float width)
    {
        const float size = 62;
        int columns = (int)(width / (size + 4));
        int n = 0;
        void Face(string what, AvatarLook look, int player)
        {
            float x = n % columns * (size + 4), y = n++ / columns * (size + 18);
            SuperOverDraw.Avatar(what, part, Club.players[player % Club.players.Count], Club, x, y, size, look);
            AcademyRows.Label(part, what, x, y + size, size, 13, 10, VornColor.TEXT_MUTED, Align.MiddleCentre);
        }
        foreach (var mood in Enum.GetValues<AvatarMood>()) Face(mood.ToString(), AvatarLook.Of(mood, blink: true), n);
        foreach (var injury in Enum.GetValues<AvatarInjury>().Skip(1)) Face(injury.ToString(), AvatarLook.Of(AvatarMood.None, injury: injury), n);
        Face("Greyed", default, n);
        Greyed.Set(part.Children[^2], true, .8f);
        return (n + columns - 1) / columns * (size + 18);
    }

    private static float Traits(Node part, float width)
    {
        PlayerAttribute[] all = [.. BattingAttribute.getAllAttributes(), .. BowlingAttribute.getAllAttributes(), new InjuryProneAttribute()];
        int columns = (int)(width / 38);
        for (int i = 0; i < all.Length; i++)
        {
            all[i].attributeLevel = i % 5;
            AttributeBadge.Create(part, all[i], AttributeBadge.CardSize, () => { }).Node.PlaceFromCorner(i % columns * 38, i / columns * 38, 30, 30);
        }
        float y = (all.Length + columns - 1) / columns * 38 + 8;
        AttributePackLook.MakePile(part, AttributePack.BATTING, 44, 0, y, Palette.Page);
        AttributePackLook.MakePile(part, AttributePack.BOWLING, 44, 100, y, Palette.Page);
        AttributeBadge.Named(part, new FinisherAttribute(), Color.White, 30, 14).PlaceFromCorner(190, y + 7, 110, 30);
        return y + 50;
    }

    private static float Tabs(Node part, float width)
    {
        var strip = VornToggle.Create(part, ["Skills", "Progress", "Contract"], null, tabWidth: (width - 16) / 3);
        strip.Node.PlaceFromCorner(0, 0, strip.Node.Width, strip.Node.Height);
        strip.Node.Add<SlidingTabUnderline>();
        for (int i = 0; i < 3; i++)
        {
            var tile = AcademyRows.Box("tile", part, i * 70, 44, 64, 30, Color.White);
            var word = AcademyRows.Label(tile, i == 1 ? "Chosen" : "Rest", 0, 0, 64, 30, 12, Color.White, Align.MiddleCentre);
            ChosenLook.Paint(tile.Get<Image>(), i == 1, word);
        }
        ChosenLook.Line(AcademyRows.Box("swatch", part, 230, 46, 26, 26, VornColor.GREEN), true);
        return 82;
    }

    private static float Steps(Node part, float width)
    {
        for (int i = 0; i < 3; i++)
        {
            var bar = EditableLevelBar.Create(part);
            bar.Node.PlaceFromCorner(i * 56, 0, bar.Node.Width, bar.Node.Height);
            bar.InitialiseSteps(i * 2, _ => { });
        }
        float x = 184, w = width - x;
        AcademyRows.Meter(part, x, 8, w, 4, 2.5f);
        new Node("progress", part).PlaceFromCorner(x, 26, w, 8).Add(new ColumnGroup { StretchesWidth = true });
        YouthAcademyUIFactory.Progress(part.Child("progress")!, .7f);
        AcademyRows.Toggle(part, x, 46, true, () => { }, () => { });
        RateStars.Create(part, new Rating(), 20, 5).Node.PlaceFromCorner(x, 84, 120, 20);
        var percent = AcademyRows.Label(part, "", x, 112, 50, 16, 12, Color.White, Align.MiddleLeft);
        var slider = percent.Node.Add(new PercentSlider { text = percent, slider = ReputationSlider.Bar(part, x + 40, 118, w - 40, 5) });
        new Node("later", part).Add(new OnStart { Call = () => slider.updateValue(64) });
        return part.Children[0].Height;
    }

    private sealed class Rating : IRatedWithStars { public bool isRated => false; public void rate(int stars) { } }

    private sealed class OnStart : Component { public Action? Call; protected override void Started() => Call?.Invoke(); }

    private static float Weather(Node part, float width)
    {
        var all = Enum.GetValues<RainRules.Sky>();
        for (int i = 0; i < all.Length; i++) SkyIcon.Still(part, all[i], 30, i * 38, 4);
        var moving = SkyIcon.Create(part);
        moving.Node.PlaceFromCorner(4, 48, 16, 16);
        moving.Node.Scale = new(2);
        moving.Show(RainRules.Sky.SunAndCloud);
        int next = 0;
        var change = SlabLayout.Create(part, "change", "Change", SlabButton.Size.Small, SlabLayout.Role.Back, () => moving.Show(all[next++ % all.Length]));
        change.Node.PlaceFromCorner(50, 50, 80, 26);
        LoadingBar.Add(part, "Loading the stadium", 76).X = 60;
        return 106;
    }

    private static float EmptyLists(Node part, float width)
    {
        float y = 0;
        foreach (var (icon, why, button) in new[] { ("main_menu_market", "Nobody is for sale", "Look again"), ("player_icons/bat", "No batter fits", null),
            (EmptyListCard.IntakePhoto, "No youngsters yet", null) })
        {
            var holder = new Node("holder", part).PlaceFromCorner(0, y, width, 10);
            var card = EmptyListCard.ShowAt(holder, 0, 0, width, icon, why, "Clubs put their players up again after the next match. We will hear of it first.", button, () => { });
            y += card.Height + 10;
        }
        return y;
    }

    private static float Youngsters(Node part, float width)
    {
        float y = 0;
        for (int i = 0; i < 3; i++)
        {
            var youngster = YouthPlayer.generateYouthPlayer(Club.country, 30 + 15 * i);
            if (i > 0) youngster.abilityKnown = true; else (youngster.abilityLow, youngster.abilityHigh) = (20, 45);
            var card = AcademyRows.Box("card", part, 0, y, width, 10, Palette.Card);
            card.Height = AcademyRows.Identity(card, youngster, width, 0) + 16;
            card.PlaceFromCorner(0, y, width, card.Height);
            y += card.Height + 8;
        }
        return y;
    }

    /// <summary>Rows for a list that no page has at present.</summary>
    private static float AcademyPlaces(Node part, float width)
    {
        float y = 0;
        var youngster = YouthPlayer.generateYouthPlayer(Club.country, 40);
        Stand<YouthFacilityLocked>(AcademyPlaceRows.Locked).Initialise(new(true, 5, Career.Money.HALF_MILLION));
        Stand<YouthFacilityUnlocked>(AcademyPlaceRows.Unlocked).Initialise(new(false, 5, 0));
        Stand<YouthFacilityPlayerBeingTrained>(AcademyPlaceRows.BeingTrained).Initialise(new(false, 5, 0) { player = youngster });
        Stand<YouthCandidatePrefab>(AcademyPlaceRows.Candidate).Initialise(youngster, new(false, 5, 0));
        return y;

        T Stand<T>(string template) where T : Component
        {
            var row = Prefabs.load<T>(template, part);
            row.Node.PlaceFromCorner(0, y, row.Node.Width, row.Node.Height);
            y += row.Node.Height + 8;
            return row;
        }
    }

    private static float Names(Node part, float width)
    {
        float y = 0;
        foreach (float room in new[] { width, 150, 110, 90 })
        {
            AcademyRows.Box("room", part, 0, y, room, 20, Palette.Cell);
            var line = AcademyRows.Label(part, "", 0, y, room, 20, 14, Color.White, Align.MiddleLeft);
            NameFit.Keep(line, "Bartholomew Featherstonehaugh", PlayerMarks.CaptainKeeper, 14, room);
            y += 24;
        }
        PartlyBoldText.Create("partly", part, "Partly bold words", 14, Color.White).Node.PlaceFromCorner(0, y, 160, 20);
        return y + 22;
    }

    private static float Reorder(Node part, float width)
    {
        var list = new Node("rows", part).PlaceFromCorner(0, 0, width, 5 * 40);
        list.Add(new TListViewContent { clearOnStart = false });
        list.Add(new ColumnGroup { Spacing = 4 });
        part.Above<ScrollView>()!.Node.FindOrAdd<DragToRepositionScrollView>();
        foreach (var player in Club.players.Take(5))
        {
            var row = new Node(player.name, list);
            row.Add(new LayoutItem { PreferredWidth = width, PreferredHeight = 36 });
            var surface = new Node("surface", row).Fill();
            surface.Add(new Image { Color = Palette.Card });
            AcademyPortrait.Build(surface, player, 4, 2, 32);
            AcademyRows.Label(surface, player.name, 44, 0, width - 90, 36, 14, Color.White, Align.MiddleLeft);
            var handle = AcademyRows.Box("handle", surface, width - 40, 0, 40, 36);
            handle.Add(new Image { Color = Color.Clear });
            for (int i = 0; i < 3; i++) AcademyRows.Box("line", handle, 12, 12 + i * 5, 16, 2, VornColor.TEXT_FAINT);
            handle.Add<DraggableListViewBars>();
            row.Add(new DragToRepositionScrollViewItem { surface = surface });
        }
        return 5 * 40;
    }
}
