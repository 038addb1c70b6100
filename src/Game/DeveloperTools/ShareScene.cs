/*
 * Shows sample share pictures in a grid, made from the career that is open. Register makes the
 * page known; when it opens, Started splits Wanted into words, lets Prepare change the career to
 * suit them, has Picks build the pictures and runs Show to draw them one by one. Wanted must
 * therefore be set before the page opens. Prepare and Match write into the career itself, so
 * names, colours and results stay changed after the page is closed.
 */
using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Every picture to share, as its file will look. Only in debug builds, for whoever changes one.</summary>
public sealed class ShareScene : SceneWithoutManagerBaseBehavior, BackButtonInterface
{
    /// <summary>
    /// What to show: the kinds of pictures (all without any), then what is unusual: "light", "dark" and "yellow" for the club's colour,
    /// "long" for names of 30 letters, "loss", "tie" and "rain" for the result, "cup" for the champions league.
    /// </summary>
    public static string Wanted = "";

    private const float Gap = 6;

    public static void Register() => Pages.Register(Scene.SHARE.name, () =>
    {
        var root = new Node(Scene.SHARE.name);
        YouthAcademyUIFactory.UseDesignCanvas(root.Add<Canvas>());
        root.Add(new Image { Color = Palette.Ink, TakesTaps = false });
        root.Add(new ShareScene());
        return root;
    });

    public void onClickBack() => unloadActiveScene();

    protected override void Started()
    {
        base.Started();
        var words = Wanted.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // Must come before Picks, which reads the names and the colour while it builds the
        // pictures.
        Prepare(words);
        var all = Picks(words);
        // Words that are no picture's id choose nothing here: "result loss" shows one picture,
        // while "loss" alone shows them all.
        var named = all.FindAll(pick => words.Contains(pick.id));
        Run(Show(named.Count > 0 ? named : all));
    }

    private static void Prepare(string[] words)
    {
        var club = GameManager.currentGame.playerTeam;
        if (words.Contains("light")) club.color = new("#F4F4F0");
        if (words.Contains("dark")) club.color = new("#15171C");
        if (words.Contains("yellow")) club.color = new("#FFD21F");
        if (!words.Contains("long")) return;
        club.name = "Thiruvananthapuram Wanderers X";
        // The club itself is left out, or it would lose the long name it has just got. The
        // opponents all get the same one.
        foreach (var rival in GameManager.currentGame.currentSeason.scorecards.Select(card => card.opponentOf(club)).Where(rival => rival != club).Distinct())
            rival.name = "Visakhapatnam Thunderbolts XI";
        foreach (var player in club.players) player.name = "Venkatanarasimha Rajuvaripeta M";
        GameManager.rirerIraz.playerName = "Maximiliana Featherstonehaugh";
    }

    /// <summary>All kinds, whatever the career has seen of them.</summary>
    public static List<SharePictures.Pick> Picks(params string[] words)
    {
        var game = GameManager.currentGame;
        var club = game.playerTeam;
        Player batter = club.players[0], bowler = club.players[^1];
        // Comes before the season, which takes the name of its beaten opponent from this match.
        var scorecard = Match(game, words);
        var season = new SeasonCelebration.Finish
        {
            kind = words.Contains("cup") ? SeasonCelebration.Kind.ClWinners : SeasonCelebration.Kind.Title, year = game.currentYear, division = words.Contains("cup") ? 0 : 4,
            divisions = game.seasonManager.divisions.Count, position = 1, opponent = scorecard.opponentOf(club).name + " by 6 wickets",
        };
        var posters = SeasonPosters.WordsFor(game, season);
        return
        [
            new("result", ResultShareCard.Line(scorecard), ResultShareCard.Result(scorecard, "3rd win in a row · now 2nd in Division 4")),
            new("hundred", "", SharePictures.PlayerStage("Hundred!", "104*", "off 58 balls · 9 fours · 6 sixes", batter, club, MilestoneMoment.Pose.Both)),
            new("hat_trick", "", SharePictures.PlayerStage("Hat-trick!", "5/23", "3.2 overs", bowler, club, MilestoneMoment.Pose.Ball)),
            new("six", "", SharePictures.SixStage(new()
            {
                place = SixLandings.Place.PAVILION, tile = "pavilion-3", masks = true, turn = 30, metres = 104, batter = batter, team = club,
                clubTone = ColorPickerOverlay.Solid(club.color), seatTone = ColorPickerOverlay.Solid(club.color),
            })),
            new("season_colour", "", SeasonPosters.Colour(posters, club)),
            new("season_stairs", "", SeasonPosters.UpTheStairs(posters, club, season)),
            new("season_players", "", SeasonPosters.TwoWhoWonIt(posters, club, batter, "512 runs", bowler, "24 wickets")),
        ];
    }

    private static Scorecard Match(Game game, string[] words)
    {
        var played = game.currentSeason.scorecards.FindAll(card => card.isTeamPlaying(game.playerTeam));
        // A career without a match of the club's own gets one played here, so there is a scorecard
        // to draw. This counts on a next match being there.
        if (played.Count == 0) played.Add(PlayedCareers.PlayNextMatch(game)!);
        bool lost = words.Contains("loss");
        // The latest match with the wanted outcome, or simply the latest if none has it: after two
        // wins, "loss" still shows the second win.
        var match = played.FindLast(card => card.didUserTeamWin() != lost) ?? played[^1];
        if (words.Contains("tie")) match.secondInning.runsScored = match.getTieScore();
        if (words.Contains("rain")) (match.rain, match.MOTM) = (new() { noResult = true }, null);
        return match;
    }

    private IEnumerator Show(List<SharePictures.Pick> picks)
    {
        // The smallest square grid that holds them all: 7 pictures have a root of about 2.65 and
        // go into 3 columns, a single one fills the width.
        int across = (int)MathF.Ceiling(MathF.Sqrt(picks.Count));
        // One gap more than there are columns, for both edges. With 3 columns on a width of 318,
        // each picture is (318 - 24) / 3 = 98 wide.
        float wide = (Node.Width - Gap * (across + 1)) / across, x = Gap, y = Gap, row = 0;
        foreach (var pick in picks)
        {
            var drawing = ResultShareCard.draw(pick.stage, ManagerName.ManagedBy(GameManager.rirerIraz.playerName));
            yield return drawing;
            // Skipped before the place moves on, so a picture that didn't come out leaves no hole
            // in the grid.
            if (drawing.Result is not { } picture) continue;
            // At a width of 318 the third picture starts at 214 and ends at 312, and a fourth
            // would start at 318 and goes to a new row. That row begins below the tallest picture
            // of the last one.
            if (x + wide > Node.Width) (x, y, row) = (Gap, y + row + Gap, 0);
            float high = wide * picture.Height / picture.Width;
            SuperOverDraw.Place(new(pick.id, Node), x, y, wide, high).Add(new TextureView { Texture = picture, TakesTaps = false });
            (x, row) = (x + wide + Gap, MathF.Max(row, high));
        }
    }
}
