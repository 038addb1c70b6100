using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Shows whatever can happen around the field, on any ground and in any light: visitors, places where sixes land,
/// rare close-ups, the crowd. Only in debug builds.
/// </summary>
public sealed class GroundScene : SceneWithoutManagerBaseBehavior, BackButtonInterface, NextButtonInterface
{
    private const float Side = 10, Row = 32, Slab = 26;

    /// <summary>What to begin with, such as "cars 5 night #D8B840"; each word may be missing.</summary>
    public static string Wanted = "";

    private readonly List<(string Name, Action Play)> shows = [];
    private readonly string[] lights = ["day", "evening", "night", "chase"];
    private FieldStage stage = null!;
    private Label words = null!;
    private int at, level = 5, light;
    private Color club = VornColor.TEAM_7;

    public static void Register() => Pages.Register(Scene.GROUND.name, () =>
    {
        var root = new Node(Scene.GROUND.name);
        YouthAcademyUIFactory.UseDesignCanvas(root.Add<Canvas>());
        root.Add(new Image { Color = Palette.Page, TakesTaps = false });
        var page = new GroundScene();
        page.stage = new Node("ground", root).Fill().Add<FieldStage>();
        root.Add(page);
        return root;
    });

    private static double Now => StageClock.GameTime;
    private FieldBallPlay Play => stage.Play;
    private StadiumView View => stage.Stadium;

    protected override void Created()
    {
        base.Created();
        ListShows();
        foreach (var word in Wanted.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (int.TryParse(word, out int number)) level = Math.Clamp(number, 1, 10);
            else if (Color.TryParse(word, out var colour)) club = colour;
            else if (Array.IndexOf(lights, word) is >= 0 and var known) light = known;
            else at = Math.Max(0, shows.FindIndex(show => show.Name == word));

        var panel = new Node("panel", Node) { AnchorMin = new(0, 0), AnchorMax = new(1, 0), Pivot = new(.5f, 0), Growth = new(0, 4 * Row + 20), Position = default };
        panel.Add(new Image { Color = Palette.Page });
        words = SuperOverDraw.Label("show", panel, "", 13, VornColor.WHITE, Align.MiddleCentre);
        (words.Node.AnchorMin, words.Node.AnchorMax, words.Node.Pivot) = (new(0, 1), new(1, 1), new(.5f, 1));
        (words.Node.Growth, words.Node.Position) = (new(-2 * Side, Row), new(0, -6));
        Buttons(panel, 1, ("Previous", () => Choose(at - 1)), ("Play", onClickNext), ("Next", () => Choose(at + 1)));
        Buttons(panel, 2, ("Ground", () => { level = level % 10 + 1; Dress(); }), ("Light", () => { light = (light + 1) % lights.Length; Dress(); }), ("Back", onClickBack));
        Choose(at);
    }

    protected override void Started()
    {
        base.Started();
        // The field below this page is created after it.
        Dress();
        if (Wanted.Length > 0) onClickNext();
    }

    private void Buttons(Node panel, int row, params (string Name, Action Do)[] buttons)
    {
        float cell = (MathF.Min(panel.Width, 337) - 2 * Side + 8) / buttons.Length, left = (panel.Width - buttons.Length * cell + 8) / 2;
        for (int i = 0; i < buttons.Length; i++)
        {
            var act = buttons[i].Do;
            var slab = SlabLayout.Create(panel, buttons[i].Name, buttons[i].Name, SlabButton.Size.Small, SlabLayout.Role.Back, () => { act(); Say(); });
            SuperOverDraw.Place(slab.Node, left + i * cell, 10 + row * Row, cell - 8, Slab);
        }
    }

    private void Choose(int show) { at = (show + shows.Count) % shows.Count; Say(); }

    private void Say() => words.Text = $"{at + 1}/{shows.Count}  {shows[at].Name}\nground {level}, {lights[light]}";

    private void Dress(bool pink = false, bool champions = false, string? target = null)
    {
        View.Dress(club, ["Big Burger", "Coffee Corner", "Noodle Box"], level, pink, champions, target);
        View.Batting(VornColor.TEAM_2);
        var slot = light switch { 1 => MatchTime.Light.Dusk, 0 => MatchTime.Light.Day, _ => MatchTime.Light.Night };
        if (slot != MatchTime.Light.Day || View.Node.Get<MatchLights>() != null)
            View.Node.FindOrAdd<MatchLights>().Show(View, stage.Field.Node, slot, champions, level, light == 3, 1);
        View.Node.FindOrAdd<FieldShadows>().Show(stage.Field.Node, level, light == 0);
    }

    public void onClickNext() => shows[at].Play();

    public void onClickBack() => unloadActiveScene();

    // ---- the shows ----------------------------------------------------------------------------------

    private void ListShows()
    {
        Add("nothing", () => { });
        Add("four", () => View.Cheer(Bearing.At(60, 190), false));
        Add("six", () => { View.Cheer(Bearing.At(60, 200), true); View.Node.Get<MatchLights>()?.SixFlashes(Bearing.At(60), false); });
        Add("block", () => View.CheerBlock(Bearing.At(20, 200)));
        Add("wave", () => View.Wave(VornColor.TEAM_1, false));
        Add("press", () => View.FlashWicket(false));
        Add("hundred", () => View.Flash(MilestoneMoment.Kind.Hundred, SimulationSpeed.MEDIUM, false, false));
        Add("umbrellas", () => View.Umbrellas(!View.UmbrellaLayer!.Up));
        Add("pink", () => Dress(pink: true));
        Add("champions", () => Dress(champions: true));
        Add("rain", () => RainOnThePage.On(stage.Node).Pour(stage.Field, null, 0));
        Add("dries", () => { RainOnThePage.On(stage.Node).Pour(stage.Field, null, 0); Run(Then(8, () => RainOnThePage.On(stage.Node).Ease(false))); });
        Add("van", () => View.IceCream(0, 5));
        Add("switch-on", () => View.Node.Get<MatchLights>()?.SwitchOn());
        Add("stumps", () => Play.pitchView?.Break(true));
        Add("board", HitBoard);
        Add("names", () => Play.tapsView!.Show(Play.bowler.Node, TapAnswers.Moment.Bowler, TapAnswers.Role.Bowler, "K. Tarrow", Now, 0,
            new(TapAnswers.FactKind.Season, "12", "wickets this season")));
        Add("calls", () =>
        {
            Play.callsView!.Say(Play.striker.Node, RunningCalls.Word.YES, Now);
            Play.callsView.Say(Play.nonStriker.Node, RunningCalls.Word.WAIT, Now);
            Play.callsView.Say(Play.bowler.Node, RunningCalls.Word.CATCH, Now);
        });
        Add("gulls", () => Flock(Gulls.Grass.Gull));
        Add("pigeons", () => Flock(Gulls.Grass.Pigeon));
        Add("gull", () => Pass(Gulls.Sky.Gull));
        Add("kite", () => Pass(Gulls.Sky.Kite));
        Add("dog", () => { FieldDog.Forget(); Play.dogView!.ComeOn(Now, null); });
        Add("plane", () => { FieldPaperPlane.Forget(); Play.planeView!.Drop(); Play.planeView.Come(Now); });
        Add("box", () => Play.ballBoxView!.ComeOn(Now));
        Add("dew", () => DewOnTheGrass.On(stage.Field).Show(true, true));
        Add("ball", () => Play.Node.Get<FieldBeachBall>()!.ComeUp(Now));
        foreach (var place in Enum.GetValues<SixLandings.Place>()) Add(place.ToString().ToLowerInvariant(), () => Land(place));
        foreach (var moment in Enum.GetValues<RareCloseUps.Moment>()) Add("card-" + RareCloseUps.Key(moment), () => Card(moment));

        void Add(string name, Action play) => shows.Add((name, play));
    }

    private static IEnumerator Then(float seconds, Action act)
    {
        yield return Wait.Seconds(seconds);
        act();
    }

    private void HitBoard()
    {
        var deal = new Sponsor(SponsorInfo.sponsorInfos[1], 0, 0, 1, new HitTheBoardSponsorBonus { agreedReward = Money.FIVE_THOUSAND });
        Dress(target: deal.info.name);
        Play.boardTarget!.Dress(deal, View);
        Play.boardTarget.Hit(Now);
    }

    private void Flock(Gulls.Grass kind)
    {
        Play.gullsView!.Dress(new(kind, Gulls.Sky.Gull));
        Play.gullsView.Arrive(Now, 5);
    }

    private void Pass(Gulls.Sky kind)
    {
        Play.gullsView!.Dress(new(Gulls.Grass.Gull, kind));
        Play.gullsView.PassNow(Now);
    }

    private void Land(SixLandings.Place place)
    {
        var card = Play.landingView!;
        (card.forcePlace, card.forceAnywhere) = (place, true);
        var way = Bearing.At(LineTo(place));
        Vector2 Flown(float t) => View.OnPage(way * (20 + 260 * t));
        var plan = place switch
        {
            SixLandings.Place.CROWD => card.PlanCatch(View, way * 200, Flown, View.OnPage(default), stage.Number),
            SixLandings.Place.SIGHTSCREEN => card.PlanScreen(View, way * 180, Flown, View.OnPage(default), stage.Number),
            _ => card.PlanFor(View, way, Flown, .6f, View.OnPage(default), stage.Number),
        };
        stage.Number++;
        if (plan == null) { Log.Info($"No card for {place} on ground {level}."); return; }
        plan.score = new("Kings", 134, 2, 6);
        card.Play(plan, View, 0, .2f);
    }

    /// <summary>A direction in which the ground has such a place, or any.</summary>
    private float LineTo(SixLandings.Place place)
    {
        for (int angle = 0; angle < 360; angle += 3)
        {
            var way = Bearing.At(angle);
            if (place == SixLandings.Place.CROWD ? SixLandings.StandAt(FieldSixLanding.GroundOf(level), way.X, way.Y) >= 0
                : place == SixLandings.Place.SIGHTSCREEN ? SixLandings.ScreenAt(FieldSixLanding.GroundOf(level), way.X, way.Y) >= 0
                : FieldSixLanding.Fits(level, way, place)) return angle;
        }
        return 40;
    }

    private void Card(RareCloseUps.Moment moment)
    {
        var toward = Bearing.At(RareCloseUps.FAMILY_ANGLE, RareCloseUps.FAMILY_OUT);
        var club = GameManager.currentGame?.playerTeam;
        if (!Play.closeUpView!.Open(View, moment, View.OnPage(toward), toward, "K. Tarrow", 0, null, club?.players[0], club, null)) Log.Info($"No card for {moment} on ground {level}.");
    }
}
