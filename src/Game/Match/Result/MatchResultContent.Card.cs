/*
 * Draws the result card of a match from the scorecard and works out the words on it. Draw is the
 * way in: it goes down the panel, adds the blocks that the match has data for, and moves y on by
 * each block's height and a gap. Title, SummaryLine and the figures are static, so they can be had
 * without drawing a card. Motion is handed to track, which receives a tween together with the
 * action that puts its end in place.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The outcome of a match as a card: competition, title, result, super over and the man of the match.</summary>
/// <param name="live">With motion; a picture to share stands still.</param>
/// <param name="track">Gets each motion with what puts its end in place, so that the owner can end it early.</param>
public partial class MatchResultContent(bool live, Action<Tween, Action> track)
{
    private const float Gap = 12, ManOfTheMatch = 64, SuperOver = 34, Face = 52, RaisedBat = 13;

    /// <summary>Ends each motion at once.</summary>
    public static readonly Action<Tween, Action> Finished = (tween, finish) => { tween.Kill(); finish(); };

    private readonly bool live = live;
    private readonly Action<Tween, Action> track = track;

    /// <summary>
    /// The order of the tests counts: no result comes before the tie, because a missing winner
    /// alone reads as a tie. Only a defeat turns the colour red.
    /// </summary>
    public static string Title(Scorecard scorecard, out Color colour)
    {
        colour = VornColor.TEXT_GOOD;
        if (!scorecard.teamBattingFirst.isUserTeam() && !scorecard.teamBattingSecond.isUserTeam()) return "Match summary";
        if (scorecard.isNoResult()) return "No result";
        if (scorecard.getWinningTeamOrNullIfTie() == null) return "Match tied";
        if (scorecard.didUserTeamWin()) return "Victory!";
        colour = VornColor.NICE_RED_TEXT;
        return "Defeat";
    }

    /// <param name="table">The line below that tells what the result means for the club, its point among it.</param>
    public static string SummaryLine(Scorecard scorecard, string? table)
    {
        if (!scorecard.isNoResult()) return scorecard.getMatchSummary();
        var type = scorecard.matchDayItem.matchType;
        // With a table line the point isn't said twice; playoffs and matches outside a league have
        // none to name.
        return "Rain stopped play" + (table == null && type.isLeagueMatch() && !type.isLeaguePlayoffMatch() ? " · a point each" : "");
    }

    /// <summary>Draws the card from a corner downwards and returns where what follows can stand.</summary>
    /// <param name="title">The caller's own label, with its words in place.</param>
    /// <param name="table">What the result means for the club's place.</param>
    public float Draw(Node panel, Label title, Scorecard scorecard, float x, float y, float inner, string? table)
    {
        // A match without the user's team gets a smaller title, 18 in a height of 22 instead of 30
        // in 36, and all below moves up.
        bool ours = scorecard.teamBattingFirst.isUserTeam() || scorecard.teamBattingSecond.isUserTeam();
        place(Label("competition", panel, MatchEndOverlay.competitionLine(scorecard), 12, VornColor.TEXT_MUTED, Align.MiddleCentre).Node, x, y, inner, 14);
        (title.Size, title.Align, title.Wrap) = (ours ? 30 : 18, Align.MiddleCentre, false);
        float titleHeight = ours ? 36 : 22;
        place(title.Node, x, y + 17, inner, titleHeight);
        y += 17 + titleHeight + 3;
        var summary = Label("summary", panel, SummaryLine(scorecard, table), 14, Color.White, Align.UpperCentre);
        float lines = height(summary, inner);
        place(summary.Node, x, y, inner, lines);
        y += lines + Gap;

        // Rain may have left no chase, or no ball at all.
        if (scorecard.firstInning.getBallsBowled() > 0)
        {
            float tall = InningsWorm.HeightFor(inner);
            var worm = rect("worm", panel);
            place(worm, x, y, inner, tall);
            // A second innings that never started counts as none: the worm then gets no chase,
            // null in place of Fade and 0 overs.
            var chase = scorecard.secondInning is { } second && !second.neverStarted() ? second : null;
            InningsWorm.Draw(worm, inner, tall, scorecard.firstInning, chase, chase == null ? null : InningsWorm.Target.Fade, track, scorecard.getTarget(), chase?.getNumOversInMatch() ?? 0);
            y += tall + Gap;
        }

        // A super over is a pair of innings, so fewer than two give no strip.
        if (scorecard.superOvers.Count > 1)
        {
            AddSuperOver(Block("super_over", SuperOver), scorecard, inner);
            y += SuperOver + Gap;
        }
        if (scorecard.MOTM is { } man)
        {
            // He raises his bat as far as the chart's numbers.
            if (live) y += RaisedBat;
            // Block must run before y moves on, because it reads y when called.
            AddManOfTheMatch(Block("man_of_the_match", ManOfTheMatch), scorecard, man, inner);
            y += ManOfTheMatch + Gap;
        }
        if (table == null) return y;
        place(Label("standing", panel, table, 12, VornColor.TEXT_MUTED, Align.MiddleCentre).Node, x, y, inner, 17);
        return y + 17 + Gap;

        Node Block(string name, float h)
        {
            var block = rect(name, panel);
            place(block, x, y, inner, h);
            block.Add(new Image { Color = Palette.Card, TakesTaps = false });
            return block;
        }
    }

    /// <summary>The scores of the super over that decided.</summary>
    private static void AddSuperOver(Node strip, Scorecard scorecard, float inner)
    {
        // Two innings make one super over: 4 in the list means that number 2 is named.
        var caption = Label("label", strip, SuperOverWords.Name(scorecard.superOvers.Count / 2).ToUpperInvariant(), 10, VornColor.GOLD, Align.MiddleLeft);
        Inning[] pair = [scorecard.superOvers[^2], scorecard.superOvers[^1]];
        Label[] scores = [.. pair.Select(innings => Label("score", strip, SuperOverWords.Score(innings), 14, Color.White, Align.MiddleLeft))];
        float Width(Label label) => MathF.Ceiling(label.TextWidth) + 1;
        // The 52 is two crests of 22 with 4 after each. With inner = 300 and all = 240 the gap
        // would be 20, is held at 14, and x = 30 - 14 = 16, which leaves 16 at the right as well.
        float all = Width(caption) + scores.Sum(Width) + 52, gap = Math.Clamp((inner - 20 - all) / 2, 6, 14), x = (inner - all) / 2 - gap;
        place(caption.Node, x, 10, Width(caption), 14);
        x += Width(caption) + gap;
        for (int i = 0; i < 2; i++)
        {
            SuperOverDraw.Crest("crest", strip, pair[i].battingTeam, x, 6, 22);
            place(scores[i].Node, x + 26, 8, Width(scores[i]), 18);
            x += 26 + Width(scores[i]) + gap;
        }
    }

    private void AddManOfTheMatch(Node block, Scorecard scorecard, Player man, float w)
    {
        // Found by who batted first: a man not in that eleven is taken to belong to the side
        // batting second.
        var club = scorecard.firstInning.battingEleven.batters.Exists(batter => batter.batsman == man) ? scorecard.teamBattingFirst : scorecard.teamBattingSecond;
        // He stands on his feet: he leans and grows from there.
        var standing = new Node("man", block) { Anchor = new(0, 1), Pivot = new(.5f, 0), Growth = new(Face), Position = new(32, -58) };
        Portrait(standing, man, club, AvatarLook.Of(AvatarMood.Happy, blink: live), 0, 0, Face);
        var box = rect("words", block);
        place(box, 68, 0, w - 78, ManOfTheMatch);
        if (live) box.Add<RectClip>();
        // On a narrow card the crest gives way to the words.
        var (size, side, top) = w < 220 ? (20f, 6f, 21f) : (28, 10, 18);
        // The 78 is the box's start at 68 and 10 before the crest: at w = 300 the words get 184
        // and end at 252, and the crest begins at 262.
        float words = w - side - size - 78;
        var caption = Label("label", box, "MAN OF THE MATCH", 10, VornColor.GOLD, Align.MiddleLeft);
        var name = Label("name", box, "", 14, Color.White, Align.MiddleLeft);
        var figures = Label("figures", box, figuresFor(scorecard, man), 12, Color.White, Align.MiddleLeft);
        caption.Wrap = name.Wrap = false;
        place(caption.Node, 0, 8, words, 14);
        place(name.Node, 0, 22, words, 20);
        NameFit.Fit(name, man.name, "", words, 14);
        figures.Wrap = false;
        place(figures.Node, 0, 42, words, 16);
        var crest = SuperOverDraw.Crest("crest", block, club, w - side - size, top, size);
        if (live) RaiseHim(block, standing, [caption.Node, name.Node, figures.Node], crest, scorecard, man, club);
    }

    private void RaiseHim(Node block, Node standing, Node[] words, Image crest, Scorecard scorecard, Player man, Team club)
    {
        contribution(scorecard, man, out bool batted, out int runs, out bool bowled, out int wickets);
        var pose = ManOfTheMatchMoment.PoseOf(batted, runs, bowled, wickets);
        // No raise leaves the block as it was drawn, with nothing tracked.
        if (ManOfTheMatchRaise.On(block, standing, Face, words, crest, man, club, pose, theirs: !club.isUserTeam()) is not { } raise) return;
        double end = raise.Plan.T;
        // Reduced motion goes straight to the end pose.
        if (ReducedMotion.Enabled) { raise.Apply(end); return; }
        // The tween runs from 0 to end in the time end, so its value is the plan's own time. The
        // finish tests Exists because the owner may call it after the raise is gone.
        track(Tween.Number(0f, (float)end, end, t => raise.Apply(t), ManOfTheMatchMoment.AT).Ease(Ease.Linear).RealTime(), () => { if (raise.Exists) raise.Apply(end); });
    }

    /// <summary>
    /// A missing batter or bowler counts as not having batted or bowled, with 0 runs or 0 wickets.
    /// Out for 0 and not batted give the same number, so callers must read the flags, too.
    /// </summary>
    public static void contribution(Scorecard scorecard, Player player, out bool batted, out int runs, out bool bowled, out int wickets)
    {
        var batter = scorecard.getBatterObjectForPlayer(player);
        var bowler = scorecard.getBowlerObjectForPlayer(player);
        (batted, bowled) = (batter?.hasNotBatted() == false, bowler?.getBallsBowled() > 0);
        (runs, wickets) = (batted ? batter!.runsScored : 0, bowled ? bowler!.getWicketsTaken() : 0);
    }

    public static string figuresFor(Scorecard scorecard, Player player)
    {
        var batter = scorecard.getBatterObjectForPlayer(player);
        var bowler = scorecard.getBowlerObjectForPlayer(player);
        contribution(scorecard, player, out bool batted, out int runs, out bool bowled, out int wickets);
        // The null checks cover a player missing from the batters; runs conceded are read only
        // when he bowled, which proves that the bowler is there.
        return MatchEndSummary.Figures(batted, runs, batter?.ballsFaced ?? 0, batter?.isOut() == false, bowled, wickets, bowled ? bowler!.getRunsConceded() : 0);
    }
}
