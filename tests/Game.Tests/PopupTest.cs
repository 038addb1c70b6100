using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>Pages and popups as a player meets them: on the stage, through taps and the back key.</summary>
public sealed class PopupTest : PageTest
{
    private readonly List<string> said = [];

    private sealed class TestPage : SceneWithoutManagerBaseBehavior, BackButtonInterface
    {
        public static int backs;
        public void onClickBack() { backs++; unloadActiveScene(); }
    }

    public PopupTest() : base(state: null)
    {
        foreach (var scene in new[] { Scene.SETTINGS, Scene.START_MENU_QOV, Scene.MAIN_MENU })
            Pages.Register(scene.name, () =>
            {
                var root = new Node(scene.name);
                root.Add<Canvas>();
                root.Add(new TestPage());
                var back = SuperOverDraw.Slab(root, "back", "Back", SlabButton.Size.Regular, SlabLayout.Role.Back, null);
                SuperOverDraw.Place(back, 10, 560, 116, 30);
                var control = back.Add<DefaultBackButton>();
                back.Get<Button>()!.Click.Bind(control, nameof(DefaultBackButton.onClick));
                return root;
            });
        TestPage.backs = 0;
        Scene.load(Scene.START_MENU_QOV);
        host.Frame();
        Scene.loadAdditive(Scene.SETTINGS);
        host.Run(.5);
    }

    [Fact]
    public void A_popup_stays_inside_a_window_that_becomes_narrower()
    {
        var panel = AlertOverlay.load("Saved", "Everything is on this device.", null).Node.Child(PopupEntrance.PanelName)!;
        host.Run(.5);
        foreach (float width in new[] { 240f, 337 })
        {
            Stage.Resize((int)(2 * width), 1200);
            host.Run(.1);
            Assert.InRange(panel.PointIn(GameManager.canvas, panel.Rect.Min).X - GameManager.canvas.Rect.x, 4, width);
        }
        Assert.Equal(1, panel.Scale.X);
    }

    private sealed class FramedPopup : Overlay
    {
        protected override void Created() => PopupTemplates.Framed(Node).Size = new(300, 200);
    }

    [Fact]
    public void A_popup_opens_without_a_flash_of_its_white_frame()
    {
        List<int> seen = [host.Pixel(337, 600).Red];
        new Node("framed", GameManager.canvas).Fill().Add(new FramedPopup());
        for (int frame = 0; frame < 30; frame++)
        {
            host.Frame();
            seen.Add(host.Pixel(337, 600).Red);
        }
        Assert.InRange(seen.Max(), 0, Math.Max(seen[0], seen[^1]) + 2);
    }

    [Fact]
    public void A_long_name_in_the_title_pushes_the_message_down()
    {
        var popup = YesNoOverlay.load("Win back Wolfeschlegelsteinhausenberger?", "He'll talk about a new contract again.", null, null);
        host.Run(.5);
        Assert.True(popup.title!.Laid.Lines.Count > 1);
        Assert.True(popup.overlayText!.Node.Y <= popup.title.Node.Y - popup.title.TextHeight, "They lie over each other.");
    }

    [Fact]
    public void A_double_click_on_a_popup_does_not_reach_the_page_below()
    {
        int touched = 0;
        var below = new Node("below", GameManager.canvas).Fill();
        below.Add(new Image { TakesTaps = true });
        below.Add<Button>().OnClick(() => touched++);
        var yes = YesNoOverlay.load("Heal him?", "He plays again from the next match.", () => said.Add("yes"), null, "Heal", "No").yesButton!.Node;
        host.Run(.5);
        var place = host.Middle(yes);
        for (int i = 0; i < 3; i++) { host.Tap(place.X, place.Y); host.Run(.1); }
        Assert.Equal((1, 0), (said.Count, touched));
        host.Run(.5);
        host.Tap(place.X, place.Y);
        Assert.Equal(1, touched);
    }

    [Fact]
    public void The_back_key_answers_no_and_then_leaves_the_page()
    {
        YesNoOverlay.load("Release him?", "He has two seasons left.", () => said.Add("yes"), () => said.Add("no"), "Release", "Keep");
        host.Run(.5);
        Picture("yesno");
        Back();
        Assert.Equal(["no"], said);
        Assert.Equal((0, Scene.SETTINGS), (TestPage.backs, Scene.currentScene));
        Back();
        Assert.Equal((1, Scene.START_MENU_QOV, true), (TestPage.backs, Scene.currentScene, Scene.cameBack));
    }

    [Fact]
    public void Enter_presses_the_main_button_of_the_topmost_popup()
    {
        AlertOverlay.load("Saved", "Everything is on disk.", () => said.Add("saved"));
        host.Run(.5);
        AlertOverlay.load("Sure?", "All is well.", () => said.Add("sure"));
        host.Run(.5);
        host.TapKey(Key.Enter);
        host.Run(1);
        Assert.Equal(["sure"], said);
        host.TapKey(Key.Enter);
        host.Run(1);
        Assert.Equal(["sure", "saved"], said);
        host.TapKey(Key.Enter);
        Assert.Equal((2, 0), (said.Count, TestPage.backs));
    }

    [Fact]
    public void No_key_spends_anything()
    {
        var popup = YesNoOverlay.load("Pay off the loan?", "The bank thanks us.", () => said.Add("cash"), () => said.Add("no"));
        ByHandOnly.Mark(popup.yesButton!);
        host.Run(.5);
        host.TapKey(Key.Enter);
        foreach (var key in new[] { Key.Right, Key.Right, Key.Left })
        {
            host.TapKey(key);
            host.TapKey(Key.Enter);
        }
        Assert.Equal(["no"], said);
    }

    [Theory]
    [InlineData("bat", Key.Left), InlineData("bowl", Key.Right), InlineData("bowl", Key.Left, Key.Right, Key.Right), InlineData("bat", Key.Left, Key.Left)]
    [InlineData("bat", Key.Down), InlineData("bowl", Key.Down, Key.Down)]
    public void An_arrow_chooses_the_answer_that_lies_its_way(string answer, params Key[] arrows)
    {
        CoinTossOverlay.load(() => said.Add("bat"), () => said.Add("bowl"), theyBowlFirst: false).onClickHeads();
        host.Run(4);
        host.TapKey(Key.Enter);
        Assert.Empty(said);
        foreach (var arrow in arrows) host.TapKey(arrow);
        Picture("answer chosen by key");
        host.TapKey(Key.Enter);
        Assert.Equal([answer], said);
    }

    [Fact]
    public void Answers_in_two_columns_are_gone_through_that_way()
    {
        RequestFeedbackOverlay.load(null, null);
        host.Run(.5);
        List<string?> way = [];
        foreach (var key in (Key[])[Key.Down, Key.Down, Key.Right, Key.Up, Key.Left])
        {
            host.TapKey(key);
            way.Add(Marked);
        }
        Assert.Equal(["quicker_matches", "easier_to_follow", "something_else", "more_to_manage", "quicker_matches"], way);
    }

    [Fact]
    public void A_popup_acts_once_and_its_panel_follows_its_words()
    {
        var alert = AlertOverlay.load("Saved", "Everything is on disk.", () => said.Add("ok"));
        float low = alert.Node.Child("smaller_outline")!.Height;
        host.Run(.4);
        alert.onClickAcknowledgeButton();
        alert.onClickAcknowledgeButton();
        Assert.Equal(["ok"], said);
        var longer = AlertOverlay.load("Saved", string.Join(' ', Enumerable.Repeat("The whole career went to disk and came back the same.", 4)), null);
        host.Run(.4);
        Picture("alert");
        Assert.True(longer.Node.Child("smaller_outline")!.Height > low + 40);
        Assert.Single(Overlay.AllOpen);
    }

    [Fact, ProvokesErrors]
    public void A_cover_stays_until_it_was_seen_and_reports_a_failure()
    {
        static System.Collections.IEnumerator Fails() { yield return null; throw new InvalidOperationException("on purpose"); }
        StageClock.Source = new RepeatableRun.GameClock();
        FullScreenOverlay.load("New season", null, () => said.Add("done"), null);
        host.Run(.1);
        Assert.Empty(said);
        Picture("cover");
        host.TapKey(Key.Escape);
        host.Run(.4);
        Assert.True(Overlay.AnyOpen);
        host.Run(.4);
        FullScreenOverlay.load("New season", Fails(), () => said.Add("done again"), () => said.Add("failed"));
        host.Run(.1);
        Assert.Equal(["done", "failed"], said);
    }

    [Fact]
    public void No_word_of_the_coach_stands_alone_in_his_last_line()
    {
        var said = typeof(Assistant).GetFields().Select(field => field.GetValue(null)).OfType<string>().ToList();
        Assert.NotEmpty(said);
        List<string> alone = [];
        foreach (string speech in said)
        {
            var popup = CoachSpeechOverlay.Say(speech);
            foreach (var label in popup.Node.FindAll<Label>().Where(label => label.Node.name == "speech" && label.Laid.Lines is [_, .., var last] && !last.Text.Contains(' '))) alone.Add(label.Text);
            popup.Node.Destroy();
        }
        Assert.Empty(alone);
    }

    [Fact]
    public void The_coach_speaks_in_bubbles_and_lets_taps_through_to_what_he_lights()
    {
        var speech = CoachSpeechOverlay.Explain("Our reputation", ["Our reputation is 34, boss. Here's where it comes from:", "Bigger grounds bring bigger names."],
            [new("Stadium", "+12"), new("Division", "−3")]);
        host.Run(3);
        Picture("coach");
        Tap("primary_button", 0);
        Assert.False(speech.Exists);
        var guide = CoachSpeechOverlay.Say("Tap Back when you've seen enough, boss.");
        var back = GameManager.canvas.Named("back")!;
        guide.Spotlight(() => CoachSpeechOverlay.Lit.Round(SpotlightDim.Shape.Rect, CoachSpeechOverlay.LitPad, back));
        guide.TapsThrough(back);
        host.Run(2);
        Picture("spotlight");
        host.Tap(back);
        host.Frame();
        Assert.Equal(1, TestPage.backs);
    }
}
