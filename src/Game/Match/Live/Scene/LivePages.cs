using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The two pages of a live match: header, field and rows, chips and play bar, with room for the intro above.</summary>
public static class LivePages
{
    public static void Register()
    {
        Pages.Register(Scene.BATTING_VIEW.name, () => Build<BattingViewScene>(Scene.BATTING_VIEW.name));
        Pages.Register(Scene.BOWLING_VIEW.name, () => Build<BowlingViewScene>(Scene.BOWLING_VIEW.name));
        MatchScreens.Answer = new LiveMatchScreens();
    }

    private static Node Build<T>(string name) where T : GamePlayScene, new()
    {
        var (root, column) = PageFrame.Build(name, Palette.Page);
        var ux = new Node("match_ux", column).Fill();
        var panel = new Node("panel_container", ux).Fill();
        new Node("header_card", ux) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), Growth = new(0, MatchHeaderClubs.Height), Position = default };
        var switcher = new Node("view_switcher", ux).Fill();
        var bar = FootBar.AddNext(ux, PlayBarRules.SIMULATE, "Settings");
        // The play keys that cover the two buttons stand on its foot.
        new Node("stretch", bar.Node.Child("next_button")).Fill(0, -(FootBar.Height - 44), 0, 0);
        // Its key opens a popup, and the page stays.
        bar.allowOnlyOneBackButtonClick = false;
        var mask = new Node("match_ux_mask", ux) { On = false }.Fill();
        mask.Add(new Image { Color = Palette.Page, TakesTaps = true });
        var scene = new T
        {
            simulateButton = bar.Node.Child("next_button")!.Get<Button>(), simulateButtonText = bar.nextText,
            matchUXContent = ux, matchUXMask = mask.Add<FadeGroup>(), content = new Node("content", column).Fill(),
            viewSwitcher = switcher.Add(new GamePlayViewSwitcher { panelContainer = panel, viewSwitcherTransform = switcher }),
        };
        root.Add(scene);
        return root;
    }
}

/// <summary>Opens the pages that a match asks for.</summary>
public sealed class LiveMatchScreens : IMatchScreens
{
    public void OpenBattingView() => Scene.loadBattingView();

    public void OpenBowlingView() => Scene.loadBowlingView();

    public void OpenMatchReport(Scorecard scorecard) => AttributeGrowthScene.loadMatchReportWithResult(scorecard);

    public void ForgetLivePage() => GamePlayViewSwitcher.currentIndex = 0;
}
