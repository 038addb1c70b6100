/*
 * Shows the partnerships of an innings: the last one with both batters on top, and a row for each
 * one below. UpdateUI fetches the stands, hands the whole list to the prefab for the pair, then
 * adds or destroys children of content until row i belongs to stand i. Rows are loaded under the
 * ITEM key, which PartnershipsItem.Register ties to the template that builds them.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The stands of an innings as a plain list under the pair at the crease.</summary>
public sealed class PartnershipsView : GameplayViewBaseBehavior
{
    public const string ITEM = "prefabs/match/partnerships_item";

    public Node content = null!;
    public CurrentPartnershipPrefab currentPartnershipPrefab = null!;

    public override void UpdateUI()
    {
        var stands = PartnershipsPage.Stands();
        // Without stands nothing is touched, so rows from an earlier call stay as they are.
        if (stands.Count == 0) return;
        currentPartnershipPrefab.Initialise(stands);
        while (content.Children.Count < stands.Count) Prefabs.load(ITEM, content);
        // The surplus is copied into an array first, so that destroying nodes can't disturb the
        // walk through Children. With 5 rows and 3 stands the last two go.
        foreach (var surplus in content.Children.Skip(stands.Count).ToArray()) surplus.Destroy();
        for (int i = 0; i < stands.Count; i++) content.Children[i].Get<PartnershipsItem>()!.Initialise(stands[i]);
    }
}

/// <summary>One stand.</summary>
public sealed class PartnershipsItem : ProjectBaseBehavior
{
    public Label batters = null!, runs = null!, balls = null!;

    public static void Register() => Templates.Register(PartnershipsView.ITEM, () =>
    {
        var row = new Node("partnerships_item") { Growth = new(300, 24) };
        row.Add(new LayoutItem { PreferredHeight = 24 });
        return row.Add(new PartnershipsItem { batters = Text("batters", 0, .7f, Align.MiddleLeft), runs = Text("runs", .7f, .85f, Align.MiddleRight),
            balls = Text("balls", .85f, 1, Align.MiddleRight) }).Node;

        // The label spans a fraction of the row's width: the batters take 0 to .7, the runs .7 to
        // .85 and the balls the rest.
        Label Text(string name, float from, float to, Align align) =>
            SquadControlsUI.label(new Node(name, row) { AnchorMin = new(from, 0), AnchorMax = new(to, 1), Growth = default, Position = default }, "", 12, Color.White, align);
    });

    public void Initialise(Partnership stand) =>
        (batters.Text, runs.Text, balls.Text) = ($"{stand.bat1?.batsman.getShortName()} - {stand.bat2?.batsman.getShortName()}", $"{stand.runs}", $"{stand.balls}");
}

/// <summary>The pair at the crease.</summary>
public sealed class CurrentPartnershipPrefab : ProjectBaseBehavior
{
    public BatterAvatarPrefab bat1 = null!, bat2 = null!;
    public Label runs = null!, balls = null!;

    private static Inning? inning => MatchController.currentMatchController?.currentInning;

    public void Initialise(List<Partnership> stands)
    {
        // Matches only a list that isn't empty and whose last stand has both batters; otherwise
        // the pair shown before stays.
        if (stands is not [.., { bat1: { } first, bat2: { } second } stand]) return;
        var match = MatchController.currentMatchController?.scorecard;
        bat1.Initialize(first, RosterViewEnum.BATTING_ABILITY_WITH_BOOST, match);
        bat2.Initialize(second, RosterViewEnum.BATTING_ABILITY_WITH_BOOST, match);
        (runs.Text, balls.Text) = ($"{stand.runs}", $"({stand.balls})");
    }

    public void onClickBatsman1() { if (inning != null) loadPlayerView(inning.bat1.batsman); }

    public void onClickBatsman2() { if (inning != null) loadPlayerView(inning.bat2.batsman); }
}
