using System.Text.RegularExpressions;
using Kestova.Career;
using Kestova.Career.Tests;
using Kestova.Engine;
using Xunit;
using static Kestova.Screens.LiveMatchLines;

namespace Kestova.Screens.Tests;

/// <summary>What the match says: true for the ball, at the right moment, and not the same again.</summary>
public sealed partial class CommentaryTest
{
    [GeneratedRegex(@"\b(?:no run|dot ball|no reward|short third man has it|but point is there)", RegexOptions.IgnoreCase)]
    private static partial Regex NoRun { get; }

    [Fact]
    public void Every_line_of_the_engine_has_other_wordings_that_tell_the_same_ball()
    {
        var engine = CommentaryShot.lines.Append("Let's get started!").ToHashSet();
        Assert.Equal(engine.Order(), CommentaryWordings.Others.Keys.Order());
        Assert.All([.. CommentaryWordings.Named.Keys, .. CommentaryWordings.HittingOut.Keys, .. CommentaryWordings.Older.Values], line => Assert.Contains(line, engine));
        Assert.DoesNotContain(CommentaryWordings.Older.Keys, engine.Contains);

        var known = new HashSet<string>();
        foreach (var (line, others) in CommentaryWordings.Others)
            foreach (string wording in others.Concat(CommentaryWordings.Named.GetValueOrDefault(line, [])).Concat(CommentaryWordings.HittingOut.GetValueOrDefault(line, [])))
            {
                Assert.True(known.Add(wording) && wording.Length <= CommentaryWordings.Fits, wording);
                Assert.True(Runs(line) is not { } runs || runs.IsMatch(wording), $"{line} / {wording}");
                Assert.False(CommentaryShot.flies(line) && wording.Contains("along the g"), wording);
                // Who gets the ball, where the line names him, is the same man.
                if (CommentaryShot.targets.GetValueOrDefault(line)?.at is { } position && Place(line) is { } place) Assert.True(Place(wording) is { } other && place == other,
                    $"{position.name}: {line} / {wording}");
            }

        static Regex? Runs(string line) =>
            line.Contains("Six") ? new("six", RegexOptions.IgnoreCase)
            : line.Contains("Four") ? new("four", RegexOptions.IgnoreCase)
            : line.Contains("Three runs") ? new("three|a third", RegexOptions.IgnoreCase)
            : line.Contains("Two runs") ? new("two|couple", RegexOptions.IgnoreCase)
            : line.Contains("One run") || line.Contains("single") ? new(@"\bone\b|single|leg bye", RegexOptions.IgnoreCase)
            : line.Contains("No runs") ? NoRun : null;

        static string? Place(string text) => FieldingPlaces.Match(text) is { Success: true } found ? found.Value.ToLowerInvariant() : null;
    }

    [GeneratedRegex("(?:deep |short |silly )?(?:mid wicket|backward square leg|backward square|backward point|extra cover|square leg|"
        + "third man|fine leg|leg gully|leg slip|long on|long off|mid on|mid off|point|cover|gully)", RegexOptions.IgnoreCase)]
    private static partial Regex FieldingPlaces { get; }

    [Fact]
    public void A_ball_is_told_with_names_that_fit_and_without_what_the_field_belies()
    {
        HashSet<string> Told(string line, Regex? avoid = null, string? batter = null, string? bowler = null, bool hittingOut = false) =>
            [.. Enumerable.Range(0, 300).Select(_ => CommentaryWordings.Say(line, avoid, batter, bowler, hittingOut)!)];

        Assert.Equal(4, Told("Clean bowled!").Count);
        Assert.Contains("A. Rao is clean bowled!", Told("Clean bowled!", null, "A. Rao", "B. Smith"));
        Assert.Equal(5, Told("Clean bowled!", null, "A. Rao", new string('x', 40)).Count);
        Assert.DoesNotContain(Told("Smashed over long on! Six!", BoundaryLooks.CLEARS_AVOID), BoundaryLooks.CLEARS_AVOID.IsMatch);
        Assert.Equal(CommentaryWordings.HittingOut[Inning.BLOCKED_INTO_THE_OFF_SIDE].Order(), Told(Inning.BLOCKED_INTO_THE_OFF_SIDE, hittingOut: true).Order());
        Assert.DoesNotContain("Through the defence! Out!", Told("Right through him! Out!", hittingOut: true));
        Assert.Contains("Caught at point!", Told("Caught at point"));
        Assert.Equal(["Byes nobody knows."], Told("Byes nobody knows."));
    }

    [Fact]
    public void Lines_wait_before_they_come_again()
    {
        Assert.Equal(Enum.GetValues<Moment>(), Wordings.Keys.Order());
        string[] said = [.. Enumerable.Range(0, 200).Select(_ => Say(Moment.Tied, "", 0))];
        for (int i = 4; i < said.Length; i++) Assert.DoesNotContain(said[i], said[(i - 4)..i]);
        Assert.All(Enumerable.Range(0, 40), _ => Assert.False(SaysLevel(SayPlain(Moment.Tied))));
        Assert.All(Enumerable.Range(0, 40), _ => Assert.False(SaysAhead(CapTaken(2, "Arun Rao", level: true))));
        // A typed name isn't filled a second time.
        Assert.Contains("{n}", SayWith(Moment.ShortOfFifty, "{n}", ("n", 7)));
    }

    [Fact]
    public void Whole_matches_are_told_without_a_word_twice_in_an_over()
    {
        // A career asks for its popups wherever it is played.
        using var host = new HeadlessHost { Draws = false };
        GameStart.Register();
        var game = Careers.Begin(seed: 5);
        for (uint n = 0; n < 4; n++)
        {
            var match = new MatchController(game.getUserNextFixture()!, game.playerTeam!);
            game.currentUserMatchController = match;
            match.startMatch();
            for (int innings = 0; innings < 2; innings++)
            {
                if (innings == 1) match.advanceToSecondInnings();
                var inning = match.currentInning;
                inning.completeBowlingLineupForSimulation();
                PlayLine? close = null;
                var over = (number: -1, said: new HashSet<string>());
                while (!inning.isEndOfInning())
                {
                    var striker = inning.battingState.onStrike;
                    int runsBefore = striker.runsScored, teamBefore = inning.runsScored;
                    match.bowlOneBall();
                    var ball = CommentaryLog.LastBall(inning)!;
                    if (over.number != inning.overs.Count) over = (inning.overs.Count, []);
                    foreach (string? line in new[]
                    {
                        CommentaryWordings.Say(inning.previousBallBowledDescription, null, striker.batsman.getShortName(), inning.getLastBallBowler()?.player.getShortName(),
                            CommentaryWordings.HitOutAt(inning)),
                        milestoneAfter(inning, ball, striker, runsBefore) ?? wicketLineAfter(inning, ball, striker, AggressionLevel.AGGRESSIVE)
                            ?? playAfter(inning, ball, striker, teamBefore, match.scorecard)?.line,
                    })
                        Assert.True(line == null || over.said.Add(line) && !line.Contains('{') && line.Length <= 62, line);
                    close = closeAfter(match.scorecard, inning, ball, striker);
                    match.postBallCleanup();
                }
                Assert.NotNull(close);
            }
        }
    }

    // ---- when a moment has come ---------------------------------------------------------------------------------

    [Theory]
    [InlineData(49, 50, false, "", 0, 3, Moment.Fifty)]
    [InlineData(96, 100, false, "", 0, 3, Moment.Hundred)]
    [InlineData(88, 92, false, "", 0, 3, Moment.Nineties)]
    [InlineData(0, 0, true, "-www", 3, 5, Moment.HatTrick)]
    [InlineData(0, 0, true, "wwww", 4, 5, null)]
    [InlineData(0, 0, true, "w-www-w", 5, 7, Moment.FiveWickets)]
    [InlineData(0, 0, true, "-ww", 2, 9, Moment.OnAHatTrick)]
    [InlineData(0, 0, true, "-ww", 2, 10, null)]
    [InlineData(0, 0, true, "w-w-w", 3, 4, Moment.ThreeWickets)]
    public void Milestones_come_on_their_ball(int before, int after, bool wicket, string legalBalls, int bowlerWickets, int wickets, Moment? moment) =>
        Assert.Equal(moment, momentOf(false, before, after, wicket, [.. legalBalls.Select(ball => ball == 'w')], bowlerWickets, wickets, true, true));

    public static TheoryData<Play, Moment?> Plays => new()
    {
        { new() { standBefore = 48, standAfter = 52 }, Moment.FiftyStand },
        { new() { standBefore = 49, standAfter = 50, needBefore = 80, needAfter = 79, ballsLeft = 39 }, Moment.FiftyStandBehind },
        { new() { needBefore = 12, needAfter = 10, ballsLeft = 30 }, Moment.WithinTen },
        { new() { needBefore = 12, needAfter = 10, ballsLeft = 5 }, Moment.NeedOff },
        { new() { needBefore = 2, needAfter = 1, ballsLeft = 5 }, Moment.ScoresLevel },
        { new() { needBefore = 2, needAfter = 1, ballsLeft = 5, targetMoved = true }, null },
        { new() { wicket = true, batterRuns = 95, standBefore = 120 }, Moment.ShortOfHundred },
        { new() { wicket = true, batterBalls = 3, standBefore = 50 }, Moment.StandBroken },
        { new() { wicket = true, batterBalls = 3 }, Moment.Duck },
        { new() { wicket = true, batterRuns = 9, incoming = "A", incomingAt = 7 }, null },
        { new() { endsOver = true, endsPowerplay = true, batter = "A", boundaries = 3 }, Moment.PowerplayEnd },
        { new() { endsOver = true, bowler = "B", overRuns = 2, overByes = 2 }, Moment.Maiden },
        { new() { endsOver = true, bowler = "B", overRuns = 9, spellDone = true, bowlerOvers = 4, bowlerWickets = 4, bowlerRuns = 30 }, Moment.SpellGood },
        { new() { endsOver = true, bowler = "B", overRuns = 9, spellDone = true, bowlerOvers = 4, bowlerWickets = 1, bowlerRuns = 50 }, Moment.SpellDear },
        { new() { endsOver = true, bowler = "B", overRuns = 9, spellDone = true, bowlerOvers = 4, bowlerWickets = 3, bowlerRuns = 40 }, Moment.SpellMixed },
        { new() { endsOver = true, bowler = "B", overRuns = 9, spellDone = true, bowlerOvers = 4, bowlerWickets = 3, bowlerRuns = 48 }, null },
        { new() { batter = "A", boundaries = 2, fours = 1 }, Moment.BackToBack },
        { new() { bowler = "B", dots = 4 }, null },
    };

    [Theory, MemberData(nameof(Plays))]
    public void Play_is_summed_up_by_what_matters_most(Play play, Moment? moment)
    {
        Assert.Equal(moment, momentOf(play));
        Assert.Equal(moment, sayPlay(play)?.moment);
    }

    [Theory]
    [InlineData(0, 0, 6, "A", Moment.WonOffLastBall)]
    [InlineData(-1, 3, 4, "A", Moment.WonByBoundary)]
    [InlineData(0, 3, 0, "A", Moment.ChaseWon)]
    [InlineData(1, 0, 0, "A", Moment.Tied)]
    [InlineData(12, 0, 0, "A", Moment.ChaseShort)]
    public void A_chase_ends_as_the_score_says(int need, int ballsLeft, int hit, string batter, Moment moment) =>
        Assert.Equal(moment, sayClose(new() { chase = true, need = need, ballsLeft = ballsLeft, hit = hit, batter = batter }).moment);
}
