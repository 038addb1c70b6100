using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Plays every ball of the user's match on the field: the run-up, the flight, the chase, the throw, the
/// wicket. It decides nothing, it shows what the match recorded. One file for each topic; the state that
/// they share stands in FieldBallPlay.State.cs.
/// </summary>
public sealed partial class FieldBallPlay : Component
{
    /// <summary>The ball, its tail and lines, and the runs.</summary>
    public static readonly Color GOLD = VornColor.STAR_GOLD;

    /// <summary>Whatever tells of a wicket.</summary>
    public static readonly Color OUT = CommentaryCard.RED;
    public static readonly Color EDGE = Color.Bytes(67, 55, 28);
    public static readonly Color SHADOW = Color.Bytes(16, 37, 26);

    /// <summary>Opacity of a fresh line, and of one from the ball before.</summary>
    public const float LINE_ALPHA = .4f, FADED_ALPHA = .15f;

    public const float DOT = 11.2f, BATTER_EDGE = 1.6f;
    public const float BALL = 9.5f, BALL_TOP = 3.25f, BALL_EDGE = 1.6f, OUT_BALL = 12.75f;
    public const float LINE = 1.87f;
    public static readonly Vector2 SHADOW_SIZE = new(15, 8);

    public const int TAIL = 7, ARC_SEGMENTS = 12, ROPE_SEGMENTS = 21;
    public const float TAIL_LENGTH = 37.5f, ROPE_WIDTH = 4;

    private Sprite circle = null!;

    /// <summary>The match of the open career.</summary>
    public static MatchController? match => MatchController.currentMatchController;

    private static double Now => StageClock.GameTime;

    protected override void Created()
    {
        field = Node.Get<Field>() ?? throw new InvalidOperationException("The ball is played on a node that has a Field.");
        circle = Sprite.Disc;
        BuildLines();
        BuildPeople();
        BuildSideShows();
        hideBall();
        setAt(keeper, look.keeper);
        setAt(bowler, look.mark);
        setAt(striker, CommentaryShot.STRIKER);
        setAt(nonStriker, CommentaryShot.NON_STRIKER);
    }

    protected override void Step()
    {
        double now = Now;
        if (lineFrom >= 0) ageLine(now);
        if (mendAt >= 0 && now >= mendAt)
        {
            mendAt = -1;
            if (!waitingToWalk) pitch?.Whole();
        }
    }

    protected override void SwitchedOff()
    {
        StopRoutines();
        calls?.Drop();
        awaitingAnswer = false;
        dropUmpire();
        endWicketMoment();
        backOn();
        pitch?.Whole();
        LetGoOfTheBall();
        if (runsFading) hideRuns();
        else if (runsWords.Node.On) RestRuns();
        runsMotion = null;
        footings.Clear();
        isPlaced = false;
    }

    /// <summary>Dresses the people for an innings and, while nothing moves, puts them in their places.</summary>
    public void place(Inning? inning)
    {
        if (ClubColours.InMatch(inning?.battingTeam) is { } batting)
        {
            PaintClub(batterA, batting);
            PaintClub(batterB, batting);
        }
        if (ClubColours.InMatch(inning?.bowlingTeam) is { } bowling)
        {
            if (FieldMarker.On(keeper) is { } keeping) keeping.Club = bowling;
            if (FieldMarker.On(bowler) is { } running) running.Club = bowling;
        }
        readLook(inning);
        if (busy == 0) pitch?.Wear(match, true);
        if (busy > 0 || waitingToWalk || hasRunIn) return;
        setAlpha(batterA, 1);
        setAlpha(batterB, 1);
        SendBack(keeper, look.keeper);
        SendBack(bowler, look.mark);
        setAt(striker, CommentaryShot.STRIKER);
        setAt(nonStriker, CommentaryShot.NON_STRIKER);
        isPlaced = true;
    }

    /// <summary>Between two overs a spinner may follow a quick bowler, or be chosen: who is watched walks to his new place.</summary>
    private void SendBack(Image person, Vector2 to)
    {
        Tween.KillOf(person.Node);
        if (!isPlaced || Vector2.Distance(person.Node.Position, to) < .5f) setAt(person, to);
        else Tween.Move(person.Node, to, Field.FIELDER_MOVE_SECONDS).Ease(Ease.InOutQuad);
    }

    /// <summary>Everybody who can be seen, for who taps on the field.</summary>
    public void Dots(List<FieldTaps.Dot> into)
    {
        into.Clear();
        if (isOff || field?.players == null) return;
        var inning = match?.currentInning;
        var setup = field.fieldSetup;
        for (int i = 0; i < field.fielders.Count; i++)
            if (shows(field.fielders[i].Find<Graphic>()))
                into.Add(new(field.fielders[i], TapAnswers.Role.Fielder, setup != null && i < setup.positions.Length ? setup.positions[i].Words : null));
        if (shows(keeper)) into.Add(new(keeper.Node, TapAnswers.Role.Keeper, inning?.getWicketKeeper()?.getShortName()));
        if (shows(bowler)) into.Add(new(bowler.Node, TapAnswers.Role.Bowler, inning == null || inning.isEndOfInning() ? null : inning.getCurrentBowler()?.player?.getShortName()));
        if (shows(striker)) into.Add(new(striker.Node, TapAnswers.Role.Striker, NameOf(striker, inning?.battingState?.onStrike)));
        if (shows(nonStriker)) into.Add(new(nonStriker.Node, TapAnswers.Role.Partner, NameOf(nonStriker, inning?.battingState?.offStrike)));
    }

    private string? NameOf(Image dot, Batter? atRest) =>
        (busy == 0 || faces is not { } pair || facedBy == null ? atRest : dot == facedBy ? pair.Striker : pair.Partner)?.batsman?.getShortName();
}
