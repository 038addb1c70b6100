using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A field in its ground on which any line of commentary can be played, without a match.</summary>
public sealed class FieldStage : Component
{
    /// <summary>Room that the live page keeps above the field and below it.</summary>
    private const float ABOVE = FieldFirstPage.FIELD_TOP, BELOW = FieldFirstPage.FIELD_BOTTOM;

    public SimulationSpeed Speed = SimulationSpeed.MEDIUM;
    public bool Spin;

    /// <summary>Sends run outs and tight singles to the third umpire.</summary>
    public bool Upstairs;

    /// <summary>Who bats; nobody in particular to begin with.</summary>
    public (Batter, Batter)? Faces;

    /// <summary>After a wicket another batter comes in.</summary>
    public bool GoesOn = true;

    /// <summary>Legal balls bowled so far; what repeats from ball to ball goes by it.</summary>
    public int Number;

    private readonly Player seamer = Man(BowlerType.FAST_RIGHT_HAND), spinner = Man(BowlerType.OFF_SPIN);

    private Routine? playing;

    public Field Field { get; private set; } = null!;
    public FieldBallPlay Play { get; private set; } = null!;
    public StadiumView Stadium { get; private set; } = null!;
    public float Tick => SimulationSettings.TenthsFor(Speed) * .1f;

    protected override void Created()
    {
        Stadium = StadiumView.Build(Node, BELOW, FieldFirstPage.STANDS_TO);
        var band = new Node("field_band", Node).Fill(0, BELOW, 0, ABOVE);
        Field = FieldPicture.Create(band);
        Field.Initialize(FieldSetup.NEUTRAL_PACE_FIELD_RESTRICTION);
        Play = Field.Node.Add<FieldBallPlay>();
        Dress(VornColor.TEAM_7, VornColor.TEAM_2, 5);
        Fit();
    }

    protected override void SizeChanged() { if (Field != null) Fit(); }

    private void Fit()
    {
        var band = Field.Node.Parent!.Size;
        Field.Node.Scale = new(MathF.Max(0, MathF.Min(band.X - 12, band.Y)) / (2 * FieldPicture.GRASS));
        Stadium.Fit(Field.Node);
    }

    public void Dress(Color batting, Color bowling, int level)
    {
        Stadium.Dress(bowling, [], level, false, false, null);
        Stadium.Batting(batting);
        foreach (var fielder in Field.fielders) Field.MarkerOf(fielder).Club = FieldMarker.OnField(bowling);
        Play.middle.Dress(batting, bowling);
    }

    /// <summary>A ball is being played, or its people are still on their way back.</summary>
    public bool IsPlaying => playing is { Running: true } || Play.isBusy;

    /// <summary>Plays a line as the match would: the run-up, the ball, what follows. A ball on its way is not disturbed.</summary>
    public void Bowl(string line)
    {
        if (playing is { Running: true }) return;
        playing = Run(Playing(line, BallOf(line)));
    }

    private System.Collections.IEnumerator Playing(string line, Ball delivery)
    {
        var field = ManFor(line);
        var shot = CommentaryShot.read(line, field.positions, Number);
        float run = (Spin ? BowlerLooks.SPIN : BowlerLooks.SEAM).runTicks * Tick;
        Play.runUp(run);
        yield return Wait.Seconds(run);
        var places = FieldChase.Positions(field.positions);
        var refer = Upstairs ? ThirdUmpire.Refers(shot, delivery, places, (Spin ? BowlerLooks.SPIN : BowlerLooks.SEAM).keeper, Number = 0, 0) : ThirdUmpire.Answer.NONE;
        var played = Play.play(new(shot, delivery, places, Spin ? spinner : seamer, Tick, Number++) { faces = Faces, seeWicket = GoesOn, refer = refer });
        yield return Wait.Seconds(played.lasts);
        float after = Play.afterBall();
        if (played.upstairs != ThirdUmpire.Answer.NONE)
        {
            yield return Wait.Seconds(played.upstairsAt);
            Play.ShowThirdUmpire();
            yield return Wait.Seconds(ThirdUmpire.WAIT);
            Play.AnswerUpstairs();
            after = ThirdUmpire.READS;
        }
        yield return Wait.Seconds(after);
        if (!delivery.isWicketTaken()) yield break;
        yield return Wait.Seconds(LedStumps.Hold(false));
        yield return Wait.Seconds(Play.WalkOut(null, InningsWalkout.Point(175, 135), Tick, SlowMoments.Slows(Speed), true, true, null));
    }

    /// <summary>Sends everybody inside, or calls them back.</summary>
    public void Rain()
    {
        playing?.Stop();
        var door = InningsWalkout.Point(175, 135);
        if (Play.isOff) Play.WalkOn(null, door);
        else Play.RunOff(door, instant: false);
    }

    /// <summary>The first of the game's fields in which the line can be said.</summary>
    private FieldSetup ManFor(string line)
    {
        var entry = CommentaryLines.All.FirstOrDefault(known => known.Text == line || known.Dropped == line);
        FieldSetup[] known = [Field.fieldSetup!, FieldSetup.NEUTRAL_PACE_FIELD_RESTRICTION, .. FieldSetup.getPresetFields(), FieldSetup.VERY_ATTACKING_PACE_FIELD_RESTRICTION,
            FieldSetup.VERY_ATTACKING_SPIN_FIELD_RESTRICTION, FieldSetup.NEUTRAL_SPIN_ONE_SLIP, FieldSetup.NEUTRAL_PACE_ONE_SLIP];
        var fits = known.FirstOrDefault(field => entry != null && Fits(entry, field)) ?? Field.fieldSetup!;
        if (fits == Field.fieldSetup) return fits;
        var colour = FieldMarker.On(Play.bowler).Club;
        Field.Initialize(fits);
        foreach (var fielder in Field.fielders) Field.MarkerOf(fielder).Club = colour;
        return fits;

        static bool Fits(CommentaryLine line, FieldSetup field)
        {
            uint manned = 0;
            foreach (var position in field.positions) manned |= CommentaryLines.Bit(position);
            return (manned & line.Holds) == line.Holds && (manned & line.Lacks) == 0 && (!line.NeedsSlip && !line.SlipDrop || (manned & CommentaryLines.Slips) != 0);
        }
    }

    /// <summary>What the match records for a line.</summary>
    private static Ball BallOf(string line)
    {
        if (Says(CommentaryLines.Ones)) return new(1);
        if (Says(CommentaryLines.Twos)) return new(2);
        if (Says(CommentaryLines.Threes)) return new(3);
        if (Says(CommentaryLines.Fours)) return new(4);
        if (Says(CommentaryLines.Sixes)) return new(6);
        if (Says(CommentaryLines.Wides)) return new(ExtrasRuns.WIDE);
        if (Says(CommentaryLines.NoBalls)) return new(ExtrasRuns.NO_BALL);
        if (Says(CommentaryLines.LegByes)) return new(ExtrasRuns.LEG_BYES);
        if (Says(CommentaryLines.Byes)) return new(ExtrasRuns.BYES);
        if (Says(CommentaryLines.Bowled)) return Out(WicketReason.BOWLED);
        if (Says(CommentaryLines.LegBefore)) return Out(WicketReason.LBW);
        if (Says(CommentaryLines.RunOuts)) return Out(WicketReason.RUN_OUT);
        return Says(CommentaryLines.Catches) || Says(CommentaryLines.CaughtBehind) || Says(CommentaryLines.CaughtAndBowled) ? Out(WicketReason.CAUGHT) : new(0);

        bool Says(CommentaryLine[] lines) => Array.Exists(lines, known => known.Text == line || known.Dropped == line);
        static Ball Out(WicketReason reason) => new(0, new Wicket(reason, new Batter(Man(BowlerType.NA)), null, null));
    }

    private static Player Man(BowlerType bowls) =>
        new(PlayerProfile.getRandomProfile(Country.INDIA), 25, PlayerRole.BOWLER, BatsmanType.MIDDLE_ORDER_RIGHT_HAND, bowls, new Skill(50, 50, 50, 50, []), LeadershipAttribute.NONE);
}
