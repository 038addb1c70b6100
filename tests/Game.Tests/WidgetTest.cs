/*
 * Tries single widgets on a bare page inside an open career: banners, gauges, bars, lists, tabs,
 * overlays and name fitting. The constructor registers and opens that page, and each test hangs
 * its widget on the page's canvas. Time passes only through the host, so a test moves the clock by
 * Frame or Run, and checks between two such calls catch an animation midway.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>Widgets of the kit under a player's hand, in an open career.</summary>
public sealed class WidgetTest : PageTest
{
    private static readonly string Page = Scene.STANDINGS.name;

    private readonly Node page;

    private sealed class TestPage : SceneWithoutManagerBaseBehavior;

    public WidgetTest()
    {
        Pages.Register(Page, () => { var root = new Node(Page); root.Add<Canvas>(); root.Add(new TestPage()); return root; });
        host.Open(Page);
        // Read after the opening, because the canvas the tests build on has to be that of the new
        // page.
        page = GameManager.canvas;
    }

    [Fact]
    public void Rewards_that_come_together_are_counted_one_below_the_other()
    {
        // The second round shows that the places are free again once the first banners have gone.
        for (int i = 0; i < 2; i++)
        {
            career.bank.processOtherIncome(500);
            Payments.TellCash();
            career.coinManager.coins += 5;
            host.Run(1.2);
            Node[] banners = [page.Named("cash_banner")!, page.Named("coins_banner")!];
            // Distances are measured from the smaller Y and sorted, so the check holds whichever
            // reward takes which place. The two must stand 50 apart.
            Assert.Equal([50, 0], banners.Select(banner => banner.Y - banners.Min(other => other.Y)).OrderDescending());
            host.Run(5);
        }
        Assert.Null(page.Named("cash_banner"));
    }

    [Fact]
    public void A_rating_runs_on_from_where_its_arc_stands()
    {
        var ring = RadialSliderPrefab.Create(page, 60);
        ring.Initialize(40);
        // The number jumps to its value at once, while the arc starts from 0 and has to run there.
        Assert.Equal(("40", 0f), (ring.getGauge().number.Text, ring.getGauge().Shown));
        host.Run(.6);
        ring.Initialize(80, fromShown: true);
        // With fromShown the arc begins at the 40 it had reached, and a tenth of a second later it
        // is on its way, neither at 40 nor yet at 80.
        Assert.Equal(40, ring.getGauge().Shown);
        host.Run(.1);
        Assert.InRange(ring.getGauge().Shown, 41, 79);
        ring.Finish();
        ring.Initialize(80);
        // Given the value it already stands at, the ring must not run up from 0 again as it did
        // the first time.
        Assert.Equal(("80", 80f), (ring.getGauge().number.Text, ring.getGauge().Shown));
    }

    [Fact]
    public void A_lower_bar_slides_up_and_counts_as_there_only_then()
    {
        var bar = new Node("bar", page) { Size = new(300, 52), Position = new(0, 26) };
        var slide = bar.Add(new TBottonSlideUp());
        host.Frame(.05);
        // The bar belongs at 26 and is 52 high, so it starts one whole height lower, at 26 - 52 =
        // -26.
        Assert.Equal((-26f, false), (bar.Y, slide.isPresented));
        // Three quarters of the way are done after this step: -26 + 39 = 13. Being nearly there
        // does not count as presented.
        host.Frame(.35);
        // A quarter of a second's motion, slowing down.
        Assert.Equal(-26 + 52 * .75f, bar.Y, .1f);
        Assert.False(slide.isPresented);
        host.Frame(.25);
        Assert.Equal((26f, true), (bar.Y, slide.isPresented));
        // Starting the slide anew takes isPresented back at once, before any frame has run.
        slide.animate();
        Assert.False(slide.isPresented);
    }

    [Fact]
    public void A_scrollbar_is_there_only_while_there_is_something_to_scroll()
    {
        var list = new Node("list", page) { Size = new(200, 100) };
        var content = new Node("content", list) { Size = new(200, 80) };
        var bar = ScrollLook.Page(list.Add(new ScrollView { Content = content }))!;
        // The list is 100 high. Content of 80 or 90 fits and hides the bar, 300 does not and shows
        // it with a handle shorter than the list. Each change of height needs a frame before the
        // bar follows.
        host.Frame();
        Assert.False(bar.Node.On);
        content.Height = 300;
        host.Frame();
        Assert.True(bar.Node.On && bar.Handle.Height < 100);
        content.Height = 90;
        host.Frame();
        Assert.False(bar.Node.On);
    }

    [Fact]
    public void A_super_over_names_the_trait_that_counts_for_the_task()
    {
        var player = career.playerTeam.players[0];
        player.currentSkill.attributes = [new FinisherAttribute()];
        var badge = SuperOverDraw.CountingBadge(page, player, batting: true, chasing: false, 90)!;
        Assert.Equal("Finisher", badge.Find<Label>()!.Text);
        Assert.InRange(badge.Width, 20, 90);
        // The same player gets no badge when he bowls, because his only trait counts for batting.
        Assert.Null(SuperOverDraw.CountingBadge(page, player, batting: false, chasing: false, 90));
    }

    [Fact]
    public void A_purchase_takes_coins_once_and_a_shortage_names_what_is_missing()
    {
        career.coinManager.coins = 12;
        int healed = 0;
        var ask = PurchaseWithCoinsOverlay.load("Heal him", "Fit for the next match.", "Heal", 10, "heal_player", () => healed++, CoinsWant.Heal(career.playerTeam.players[0]));
        host.Run(.5);
        host.Tap(ask.yesButton!.Node);
        // Confirms a second time after the tap. The price of 10 may be taken only once, leaving 12
        // - 10 = 2 coins and one healing.
        ask.onClickYes();
        Assert.Equal((1, 2), (healed, career.coinManager.coins));

        // Skipping the question does not skip the check of the coins: 3 are asked and 2 are there,
        // so the shortage names 1 more and nobody is healed.
        PurchaseWithCoinsOverlay.instantPurchaseBypassOverlay(3, "heal_player", () => healed++, CoinsWant.Heal(career.playerTeam.players[0]));
        var shortage = page.Find<NotEnoughCoinsOverlay>()!;
        Assert.Equal(("You have 2 coins", "Get 1 more and he's back for the next match."), (shortage.Have.Text, shortage.Line.Text));
        host.Run(.5);
        host.TapKey(Key.Escape);
        host.Run(.3);
        Assert.False(Overlay.AnyOpen);
        Assert.Equal((1, 2), (healed, career.coinManager.coins));
    }

    [Fact]
    public void Quick_taps_on_a_step_bar_leave_the_cells_of_the_last_step_lit()
    {
        var bar = EditableLevelBar.Create(page);
        var heard = new List<int>();
        bar.InitialiseSteps(0, heard.Add);
        host.Run(.5);
        host.Tap(bar.levelBar.barItems[4].Node);
        host.Tap(bar.levelBar.barItems[0].Node);
        // The bar already stands at step 0, so this tap changes nothing and is not reported. That
        // is why only 4 and 0 are heard.
        host.Tap(bar.decrementButton.Node);
        host.Run(1);
        Assert.Equal([4, 0], heard);
        Color lit = VornColor.PROGRESS_DOTS_ACTIVE, dark = VornColor.PROGRESS_DOTS_INACTIVE;
        // Step 0 lights one cell. The second that has passed lets whatever the tap on step 4
        // started run out, so a cell lit too late would show here.
        Assert.Equal([lit, dark, dark, dark, dark], bar.levelBar.barItems.Select(cell => cell.Color));
    }

    [Fact]
    public void A_dragged_row_lands_where_the_gap_opened_and_the_others_glide_there()
    {
        var window = new Node("window", page).Fill();
        var list = new Node("rows", window).PlaceFromCorner(0, 100, 300, 200);
        list.Add(new TListViewContent { clearOnStart = false });
        list.Add(new ColumnGroup());
        window.Add(new ScrollView { Content = list });
        var view = window.Add<DragToRepositionScrollView>();
        var orders = new List<string>();
        // Notes the order as one word at each rearrangement. Children without the item component
        // are left out, so only real rows are spelled.
        view.Initialise(() => orders.Add(string.Concat(list.Children.Where(row => row.Get<DragToRepositionScrollViewItem>() != null).Select(row => row.name))));
        foreach (string name in new[] { "A", "B", "C", "D" })
        {
            var row = new Node(name, list);
            row.Add(new LayoutItem { PreferredWidth = 300, PreferredHeight = 40 });
            row.Add(new DragToRepositionScrollViewItem());
            new Node("handle", row).Fill().Add(new Image()).Node.Add<DraggableListViewBars>();
        }
        host.Run(.1);
        // The handle fills its row, so the row can be gripped at its middle.
        Vector2 from = host.Middle(list.Child("A")!);
        // Rows are 40 high. A's middle goes from 20 to 110 within the list, which is in the third
        // place (80 to 120), so the order becomes B, C, A, D. A comes to rest two rows lower, at
        // +80 and not at the +90 where it was let go.
        host.Drag(from, from + new Vector2(0, 90), steps: 20);
        Assert.Equal(["BCAD"], orders);
        host.Run(.5);
        Assert.False(ListGlide.IsGliding(list));
        Assert.Equal(["B", "C", "A", "D"], list.Children.Select(row => row.name));
        // Nothing that was needed for the drag or the glide may stay behind in a row.
        Assert.All(list.Children, row => Assert.Equal("handle", Assert.Single(row.Children).name));
        Assert.Equal(from + new Vector2(0, 80), host.Middle(list.Child("A")!));

        // A row that gets taller where it is dropped keeps its head under the hand.
        view.onReArrangeCallback = () => list.Child("B")!.Get<LayoutItem>()!.PreferredHeight = 80;
        host.Drag(from, from + new Vector2(0, 70), steps: 20);
        // B is now the first row and was held by its middle. At 40 high its head is 20 above the
        // hand, so it is dropped at from.Y + 70 - 20 = from.Y + 50. The range leaves the glide 20
        // from there.
        Assert.InRange(Head(list.Child("B (gliding)")!), from.Y + 30, from.Y + 50);

        float Head(Node row) => host.Middle(row).Y - row.Height / 2;
    }

    [Fact]
    public void A_strip_of_tabs_keeps_one_chosen_by_tap_or_by_flag()
    {
        var chosen = new List<int>();
        var strip = VornToggle.Create(page, ["One", "Two", "Three"], chosen.Add);
        var line = strip.Node.Add<SlidingTabUnderline>();
        host.Run(.1);
        var tabs = strip.getDirectTabs();
        host.Tap(tabs[2].Node);
        host.Run(.3);
        Assert.Equal([2], chosen);
        Assert.Equal([false, false, true], tabs.Select(tab => tab.selected));
        Assert.Equal(host.Middle(tabs[2].background).X, host.Middle(line.Line!.Node).X, .01);
        (tabs[2].selected, tabs[1].selected) = (false, true);
        host.Frame();
        // The chosen tab is the one that cannot be pressed, so setting the flags in code must move
        // that lock from the third tab to the second.
        Assert.Equal([true, false, true], tabs.Select(tab => tab.Node.Get<Button>()!.Interactable));
    }

    [Fact]
    public void A_toast_hides_no_button()
    {
        var upgrade = SlabLayout.Create(page, "upgrade", "Upgrade", SlabButton.Size.Regular, SlabLayout.Role.Go, null).Node;
        (upgrade.Anchor, upgrade.Pivot, upgrade.Position) = (new(.5f, 0), new(.5f, 0), new(0, ToastOverlay.ABOVE_THE_BAR + 10));
        var toast = ToastOverlay.loadToast("Level 2");
        host.Run(1);
        // The button's foot stands just 10 above ABOVE_THE_BAR, so a toast put at that height
        // would cover it. The toast's lower edge has to be above the button's upper edge.
        Assert.True(toast.Node.WorldBounds().y > upgrade.WorldBounds().Top);
    }

    [Fact]
    public void A_refused_button_explains_itself_until_it_is_allowed_again()
    {
        int pressed = 0;
        var slab = SlabLayout.Create(page, "borrow", "Borrow", SlabButton.Size.Regular, SlabLayout.Role.Go, () => pressed++);
        Unavailable.Set(slab, CoachLines.OneLoan, CoachLines.OneLoanSays("$500"));
        host.Run(.2);
        host.Tap(slab.Node);
        host.Run(.2);
        Assert.Equal((0, true), (pressed, page.Find<CoachSpeechOverlay>() != null));
        // The speech is removed first, so that the next tap meets the button and not the overlay.
        page.Find<CoachSpeechOverlay>()!.Node.Destroy();
        Unavailable.Clear(slab);
        host.Run(.2);
        host.Tap(slab.Node);
        Assert.Equal(1, pressed);
    }

    /// <summary>
    /// A room of 0 sets no limit. As room shrinks, the first name becomes an initial, the size
    /// drops to 12, the initial goes, and the size drops to 10. Then the captain's mark goes, which
    /// makes space for the initial again at 64. At 55 the surname stands alone, and only below that
    /// is it cut.
    /// </summary>
    [Theory]
    [InlineData(0f, "Bartholomew Featherstone (c)", 14f)]
    [InlineData(130f, "B. Featherstone (c)", 14f)]
    [InlineData(92f, "B. Featherstone (c)", 12f)]
    [InlineData(85f, "Featherstone (c)", 12f)]
    [InlineData(72f, "Featherstone (c)", 10f)]
    [InlineData(64f, "B. Featherstone", 10f)]
    [InlineData(55f, "Featherstone", 10f)]
    [InlineData(20f, "Fe…", 10f)]
    public void A_name_shrinks_and_loses_its_mark_before_it_is_cut(float room, string shown, float size)
    {
        var line = new Node("name", page).Add(new Label { Wrap = false });
        NameFit.Fit(line, "Bartholomew Featherstone", PlayerMarks.Captain, room, 14);
        Assert.Equal((shown, size), (line.Text, line.Size));
    }

    [Fact]
    public void No_cut_parts_a_character()
    {
        // Each emoji takes two chars, so a cut at any odd place would leave half of one.
        const string name = "A😀😀😀😀😀😀";
        var line = new Node("name", page).Write(name, TextSize.Label, Color.White);
        float whole = line.TextWidth;
        for (float room = 10; room < whole; room += 2)
        {
            // FitTo has shortened the label's text in the round before, so the full name is put
            // back for each width.
            line.Text = name;
            line.FitTo(room);
            string plain = line.Text;
            NameFit.Cut(line, "", name, "", room);
            // The last char is the ellipsis, so [^2] is the one before it. A high surrogate there
            // would have lost its other half.
            foreach (string shown in (string[])[plain, line.Text]) Assert.False(char.IsHighSurrogate(shown[^2]), shown);
        }
    }

    [Fact]
    public void The_banner_shows_the_last_five_results_and_fits_a_long_title()
    {
        var safe = new Node("safe_area", page).Fill();
        var banner = TopBannerPrefab.Add(safe);
        (banner.subText.Text, banner.lineForm, banner.title.Text) = ("Third in Division 2", "WLWWNLW", "A very long title for a page of this width");
        host.Frame();
        host.Frame();
        var dots = Enumerable.Range(1, 5).Select(i => banner.Node.Named($"title_bar_form_{i}")!.Get<Image>()!.Color);
        // The form has seven letters, WLWWNLW. The first two drop out and the dots show the rest
        // from left to right.
        Assert.Equal("WWNLW".Select(letter => VornColor.FormColour(letter)), dots);
        Assert.Equal(10, banner.Node.Named("title_bar_name")!.Get<RichLabel>()!.Size);
        // Adding a banner where one exists gives back the same one.
        Assert.Same(banner, TopBannerPrefab.Add(safe));
    }
}
