using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Another club's eleven, as it would take the field, and on request its bench.</summary>
public sealed class RosterOtherTeamScene : SceneBaseBehavior, BackButtonInterface
{
    private const string BenchName = "bench";
    private const float InViewGap = 12;

    public sealed record Asked(Team team, bool bench, Player? him, string? pitch);

    private static Asked? asked => Scene.ROSTER_OTHER_TEAM.About<Asked>();

    public static Team? teamToLoad => asked?.team;

    /// <summary>The players outside the eleven are shown, too.</summary>
    public static bool withBench => asked?.bench == true;

    /// <summary>Who is asked about.</summary>
    public static Player? marked => asked?.him;

    /// <summary>The club picks its eleven for this pitch.</summary>
    public static string? pitchToLoad => asked?.pitch;

    private TListViewContent list = null!;
    private Node? his;

    /// <summary>Whether he was in sight in the last picture.</summary>
    private bool isSeen;

    public static void Open(Team team, bool bench, Player? him, string? pitchType) =>
        Scene.loadAdditive(Scene.ROSTER_OTHER_TEAM, new Asked(team, bench, bench ? him : null, pitchType));

    public static void Register() => Pages.Register(Scene.ROSTER_OTHER_TEAM.name, () =>
    {
        var (root, column) = PageFrame.Build(Scene.ROSTER_OTHER_TEAM.name, Palette.Page);
        FootBar.Add(column);
        root.Add(new RosterOtherTeamScene());
        return root;
    });

    protected override void Created()
    {
        base.Created();
        if (teamToLoad is not { } club) return;
        var column = Node.Child("safe_area")!;
        string line = StandingLine(club, game, game.currentSeason, out var form);
        list = RosterUserTeamScene.SquadList(column, TopBannerPrefab.Room(line) * TopBannerPrefab.Scale(column));
        var banner = TopBannerPrefab.Add(column);
        (banner.pageTitle, banner.title.Text, banner.subText.Text, banner.lineForm) = (club.name, club.name, line, form == null ? null : new(form));

        SquadHeadings.AddPlayingXI(list.Node);
        var eleven = club.getStartingEleven(pitchToLoad);
        for (int i = 0; i < eleven.Count; i++) his = Card(eleven[i], i) ?? his;
        List<Player> bench = withBench ? [.. club.players.Except(eleven).OrderByDescending(player => player.getOVR())] : [];
        if (bench.Count > 0)
        {
            var header = Prefabs.load(Prefabs.ROSTER_SUBSTITUTES, list.Node);
            header.name = BenchName;
            header.Find<Label>()!.Text = BenchWords(bench.Count);
        }
        for (int i = 0; i < bench.Count; i++) his = Card(bench[i], eleven.Count + i) ?? his;
        // In a narrower window the rows above him grow. Who was looked past stays there.
        if (his != null) FollowsWidth.Later(list.Node, _ => { if (isSeen) ScrollTo(his); });
    }

    protected override void Started()
    {
        base.Started();
        // The rows grow in a narrow window, once they know their width.
        if (his != null && !Scene.cameBack) Stage.OnceBeforeDrawing(() => ScrollTo(his));
    }

    protected override void Step() => isSeen = his != null && IsInSight(his);

    public static string BenchWords(int count) => $"Bench ({count})";

    /// <summary>How the club stands this season, and its last results once there are some.</summary>
    public static string StandingLine(Team? club, Game? game, Season? season, out char[]? form)
    {
        form = null;
        if (game == null || club == null) return SquadHeadings.PlayingXI;
        if (season is { teams: { } teams, nextRoundNumber: > 1 } && !season.isChampionsLeague() && teams.Contains(club))
        {
            form = ClubResults.LastFive(game, season, club);
            return MatchPreviewRules.Standing(season.getTeamsSortedByPoints().IndexOf(club) + 1, season.getPoints(club));
        }
        return game.divisions?.Find(division => division.teams.Contains(club)) is { } home ? $"Division {home.divisonNumber}" : SquadHeadings.PlayingXI;
    }

    /// <summary>Returns the row of the player who is asked about.</summary>
    private Node? Card(Player player, int place)
    {
        var card = Prefabs.load<RosterItemUserTeam>(Prefabs.ROSTER_ITEM_USER, list.Node);
        card.Initialize(player, place, RosterViewEnum.OVERALL, false);
        if (player != marked) return null;
        card.background.Get<Image>()!.Color = Palette.Chosen;
        return card.Node;
    }

    private void ScrollTo(Node card)
    {
        Layout.Settle(list.Node);
        list.Node.Above<ScrollView>()!.Reveal(card, InViewGap);
    }

    private bool IsInSight(Node card)
    {
        var window = list.Node.Above<ScrollView>()!.Node;
        return MathF.Abs(card.PointIn(window, card.Rect.Centre).Y - window.Rect.Centre.Y) <= (window.Height - card.Height) / 2;
    }

    protected override string getAssistantOverlayText() => Assistant.OTHER_SQUAD;

    public void onClickBack() => unloadActiveScene();
}

public abstract partial class ProjectBaseBehavior
{
    /// <summary>A club with its bench, at one of its players.</summary>
    public static void loadClubSquad(Team team, Player? him) => RosterOtherTeamScene.Open(team, true, him, null);
}
