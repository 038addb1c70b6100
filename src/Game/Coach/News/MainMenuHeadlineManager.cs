using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The coach's news on the main menu: a bubble that hangs under his face and says one line after the other. A tap brings
/// the next one; a line about a page has a way there at its end. How it is laid out stands in MainMenuHeadlineManager.Layout.cs.
/// </summary>
public sealed partial class MainMenuHeadlineManager : ProjectBaseBehavior
{
    private const float PopIn = .45f, PopFade = .32f, PopGrow = .9f, PopDrop = 8;

    private static readonly (string Page, Action<MainMenu> Open)[] Openers =
    [
        (CoachNews.Page.Squad, menu => menu.onClickRoster()),
        (CoachNews.Page.Training, menu => menu.loadTrainingScene()),
        (CoachNews.Page.Academy, menu => menu.loadYouthAcademy()),
        (CoachNews.Page.Objectives, menu => menu.loadChallenges()),
        (CoachNews.Page.Market, menu => menu.loadMarket()),
        (CoachNews.Page.Sponsors, _ => Scene.loadAdditive(Scene.SPONSORS, true)),
        (CoachNews.Page.Table, menu => menu.loadStandings()),
    ];

    private List<CoachNews.Line> lines = [];
    private Node? bubble;
    private Node tail = null!, pageBox = null!, pageRule = null!;
    private Label words = null!, pageWords = null!;
    private FadeGroup group = null!;
    private CoachNews.Line shown;
    private double shownAt = double.NegativeInfinity;
    private Routine? cycle;

    protected override void Started()
    {
        var facts = CoachNewsFacts.From(GameManager.currentGame);
        lines = CoachNews.For(facts);
        if (lines.Count == 0) return;
        Build();
        int first = CoachNews.Start(CoachNews.Session, facts.played, lines.Count);
        Show(lines[first].text == CoachNews.Session.said ? first + 1 : first);
    }

    private void Build()
    {
        bubble = new Node("coach_news", Node.Parent);
        bubble.Add(new RoundedBox { Radius = 4, Color = SpeechRow.CoachFill, TakesTaps = true });
        group = bubble.Add(new FadeGroup { AsOne = true });
        bubble.Add(new SButton { ShowsStates = false }).OnClick(() => { if (TapCounts()) Show(CoachNews.Session.at); });
        tail = new Node("tail", bubble);
        tail.Add(new Polygon { Color = SpeechRow.CoachFill });
        words = SuperOverDraw.Label("words", bubble, "", WordsSize, SpeechRow.CoachWords, Align.UpperLeft);
        words.LineSpacing = LineHigh / Typesetter.LineHeight(WordsSize);
        pageBox = new Node("page", bubble);
        pageBox.Add(new Image { Color = Color.Clear, TakesTaps = true });
        pageBox.Add(new SButton { ShowsStates = false }).OnClick(() => { if (TapCounts()) OpenPage(); });
        pageWords = SuperOverDraw.Words("words", pageBox, "", PageSize, SpeechRow.CoachWords, Align.MiddleCentre);
        pageRule = SuperOverDraw.Fill("rule", bubble, SpeechRow.CoachWords.WithAlpha(PageRuleAlpha), 0, 0, 1, 1).Node;
    }

    private bool TapCounts() => CoachNews.TapCounts(shownAt, StageClock.RealTime);

    private void Show(int index)
    {
        index = (index % lines.Count + lines.Count) % lines.Count;
        (CoachNews.Session.at, CoachNews.Session.said) = (index + 1, lines[index].text);
        (shown, shownAt) = (lines[index], StageClock.RealTime);
        words.Text = shown.text;
        pageWords.Text = shown.page.Length > 0 ? shown.page + " ›" : "";
        pageBox.On = pageRule.On = shown.page.Length > 0;
        LayOut();
        PopOut();
        cycle?.Stop();
        cycle = Run(HoldThenNext(CoachNews.Hold(shown.text)));
    }

    private IEnumerator HoldThenNext(float seconds)
    {
        yield return Wait.RealSeconds(seconds);
        cycle = null;
        Show(CoachNews.Session.at);
    }

    /// <summary>It grows out of its tail.</summary>
    private void PopOut()
    {
        Tween.KillOf(bubble!);
        Tween.KillOf(group);
        (bubble!.Scale, group.Opacity) = (Vector2.One, 1);
        if (ReducedMotion.Enabled) return;
        var place = bubble.Position;
        (group.Opacity, bubble.Scale, bubble.Position) = (0, new(PopGrow), place + new Vector2(0, PopDrop));
        Tween.Fade(group, 1, PopFade).Ease(Ease.OutSine).RealTime();
        Tween.Scale(bubble, 1, PopIn).Ease(Ease.OutBackBy(1.2f)).RealTime();
        Tween.Move(bubble, place, PopIn).Ease(Ease.OutCubic).RealTime();
    }

    private void OpenPage()
    {
        if (GameManager.scene is not MainMenu menu || Array.Find(Openers, opener => opener.Page == shown.page) is not { Open: { } open }) return;
        if (shown.page == CoachNews.Page.Market) MarketScene.OpenFor(shown.topic);
        open(menu);
    }
}
