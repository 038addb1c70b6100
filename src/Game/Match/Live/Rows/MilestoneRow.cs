using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// A player's milestone on his own row: his face grows out of it with both arms up, and the row turns gold. A
/// hundred of the user's batter takes both batters' rows. What is drawn stands in MilestoneRow.Build.cs.
/// </summary>
public sealed partial class MilestoneRow : RowMoment
{
    public static readonly Color GOLD = VornColor.GOLD, WASH = Color.Bytes(104, 80, 22).WithAlpha(.94f), LIGHT = Color.Bytes(255, 240, 190).WithAlpha(.22f), INK = Color.Grey(28);

    private const float GRIN_SECONDS = .12f, CAP_SECONDS = 1;

    /// <summary>A part of the page that slides aside.</summary>
    /// <param name="line">The hero's own runs, which swell besides.</param>
    /// <param name="room">How far it can move aside.</param>
    private sealed record Moved(Node rect, Vector2 at, Vector2 scale, bool line, float room);

    private readonly List<Moved> moved = [];
    private readonly List<int> narrowed = [];
    private readonly double[] v = new double[4];
    private MilestoneMoment.Moment? moment;
    private Player player = null!;
    private bool theirs, happy;
    private TextGraphic? runs;
    private Color runsWas;

    public override bool isPlaying => moment != null;
    public MilestoneMoment.Moment? Playing => moment;
    public bool Happy => happy;

    public static MilestoneRow On(FieldFirstPage page) => On<MilestoneRow>(page);

    /// <param name="k">The hero's row: 0 and 1 the batters, 2 the bowler.</param>
    /// <param name="still">Shows one picture of it for as long.</param>
    /// <param name="balls">That his hundred took; 0 for none.</param>
    /// <returns>False when it can't be shown; the match then goes on at once.</returns>
    public bool Play(int k, MilestoneMoment.Kind kind, SimulationSpeed speed, bool theirs, bool still, Action? ended, MilestoneMoment.Move move, int balls)
    {
        End();
        art = ArtJson.OrNone(MilestoneArt.Load);
        if (page.Parts(k) is not { card: { customAvatar: not null, player: { } hero } } parts || art == null) return false;
        int other = kind == MilestoneMoment.Kind.Hundred && !theirs ? page.OtherBatter(k) : -1;
        var partner = other >= 0 ? page.Parts(other) : null;
        var plan = MilestoneMoment.For(kind, speed, theirs, move, partner != null);
        if (!art.poses.TryGetValue(plan.pose, out var pose))
        {
            plan = MilestoneMoment.For(kind, speed, theirs, MilestoneMoment.Move.BatUp, false);
            partner = null;
            if (!art.poses.TryGetValue(plan.pose, out pose) && !art.poses.TryGetValue(MilestoneMoment.Pose.Bat, out pose)) return false;
        }
        (player, this.theirs, this.ended, moment, start, held) = (hero, theirs, ended, plan, StageClock.GameTime, still ? plan.k.poster : null);
        Open("milestone");
        string number = MilestoneMoment.NumberOf(kind);
        if (plan.staged && partner != null) BuildStage(parts, partner, [k, other], pose, number, balls);
        else Build(k, parts, pose, number);
        Apply(held ?? 0);
        return true;
    }

    protected override double Length => moment!.T;

    protected override void Close()
    {
        moment = null;
        foreach (var part in moved)
            if (part.rect.Exists) (part.rect.Position, part.rect.Scale) = (part.at, part.scale);
        moved.Clear();
        foreach (int row in narrowed) page.NameRoom(row, 0);
        narrowed.Clear();
        if (runs is { Exists: true }) runs.Color = runsWas;
        runs = null;
    }

    /// <summary>Puts a leader's cap that was just won on the hero's head; true when one falls.</summary>
    public bool LandCap()
    {
        if (moment == null) return false;
        LeaderCap had = face.capDrawn, has = LeadersCaps.OnFace(GameManager.currentGame, player.profile.getCustomAvatar());
        if (had == has) return false;
        Look(0);
        if (!LeadersCaps.Gained(had, has)) return false;
        swaying.Changes(CAP_SECONDS);
        face.DropCap();
        return true;
    }

    protected override void Apply(double t)
    {
        var (beats, row) = (moment!.k, moment.row);
        beats.body.Sample(t, v);
        // Leaning, he would lift a corner of his shirt.
        (body.Y, body.Turn) = (-size / 2 * MathF.Abs(MathF.Sin((float)v[1] * MathF.PI / 180)), -(float)v[1]);
        body.Scale = Stretched(new((float)v[2], (float)v[3]), -(float)v[0] / 100);
        arms.Apply(beats.arm, beats.wrist, beats.left, beats.glints, t, beats.prop);
        Grin(At(beats.grin, t) >= .5);
        double wash = At(row.wash, t);
        if (band != null) band.X = bandWide * (float)At(row.sweep, t);
        if (moment.stage is { } staged && words != null) { ApplyStage(staged, t, wash); return; }

        // The card's own face and ring stay away as long as the large ones stand there.
        KeepPage(wash, 0);
        stage.Scale = new((float)At(row.stage, t));
        row.badge.Sample(t, v);
        (badge!.Node.Scale, badge.Node.Turn) = (new((float)v[0]), -(float)v[1]);
        row.ring.Sample(t, v);
        (ring!.DrawOpacity, ring.Node.Scale) = ((float)v[0], new((float)v[1]));
        float shift = (float)At(row.words, t);
        row.line.Sample(t, v);
        foreach (var part in moved)
        {
            part.rect.Position = part.at + new Vector2(MathF.Min(part.room, part.line ? (float)v[0] : shift), 0);
            part.rect.Scale = part.scale * (part.line ? (float)v[1] : 1);
        }
        if (!theirs && runs != null) Paint(runs, runsWas, GOLD, At(row.gold, t));
    }

    private void ApplyStage(MilestoneMoment.Stage staged, double t, double wash)
    {
        KeepPage(wash, At(staged.gives, t));
        staged.him.Sample(t, v);
        (stage.Scale, himGroup!.Opacity) = (new((float)v[0]), (float)v[1]);
        staged.hero.Sample(t, v);
        (hero!.Node.Scale, hero.DrawOpacity) = (new((float)v[0]), (float)v[1]);
        nameText!.DrawOpacity = (float)At(staged.name, t);
        took!.DrawOpacity = (float)At(staged.took, t);
        if (moment!.k.hop is { } hop) words!.Position = wordsAt + new Vector2(0, (float)At(hop, t));
    }

    private double At(MilestoneMoment.Track track, double t) { track.Sample(t, v); return v[0]; }

    private void Grin(bool on)
    {
        if (on == happy) return;
        happy = on;
        Look(held != null ? 0 : GRIN_SECONDS);
    }

    private void Look(float seconds)
    {
        swaying.Changes(seconds);
        face.Change(player.profile.getCustomAvatar(), JerseyOf(player), player.age, AvatarLook.Of(happy ? AvatarMood.Happy : AvatarMood.Focused), seconds);
    }
}
