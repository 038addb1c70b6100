using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Shows a rare moment as a framed close-up beside the field; the match waits while it is up.</summary>
public sealed partial class FieldCloseUp : ProjectBaseBehavior
{
    /// <param name="player">Whose family it is.</param>
    /// <param name="club">The colour that the family wears; none takes the stands'.</param>
    public sealed record Plan(RareCloseUps.Moment moment, RareCloseUps.Tile tile, SixLandings.Frame frame, string? name, Player? player, Team? team, Color? club);

    /// <summary>Seconds that the match waits beyond the card.</summary>
    private const float SPARE = .5f;

    private const string TILES = StadiumArt.ROOT + "Moments/";

    private static Dictionary<string, RareCloseUps.Tile>? tiles;

    private Action? done;

    public bool isShowing { get; private set; }
    public RareCloseUps.Moment? Showing { get; private set; }
    public double goneBy { get; private set; }
    public bool holdsTheMatch => isShowing && StageClock.GameTime < goneBy;

    public static Dictionary<string, RareCloseUps.Tile>? Tiles() => tiles ??= ArtObject.Read(TILES + "tiles", RareCloseUps.ParseTiles);

    /// <summary>Has the file read again; for tests that bring their own.</summary>
    public static void Forget() => tiles = null;

    /// <param name="at">In the frame of the stadium's page.</param>
    /// <param name="toward">On the field; it picks the stand.</param>
    public static Plan? PlanFor(StadiumView? view, RareCloseUps.Moment moment, Vector2 at, Vector2 toward, string? name, Player? player, Team? team, Color? club)
    {
        if (view is not { Page: { } node, Ground: not null, Level: >= 1 }) return null;
        if (RareCloseUps.TileFor(Tiles(), moment, RareCloseUps.StageAt(FieldSixLanding.GroundOf(view.Level), toward)) is not { } tile) return null;
        return new(moment, tile, view.CardFor(at), name, player, team, club);
    }

    /// <summary>False when one is up already, or when there is nothing to show.</summary>
    /// <param name="after">Seconds until it comes.</param>
    /// <param name="done">Called once, when it is gone.</param>
    public bool Open(StadiumView? view, RareCloseUps.Moment moment, Vector2 at, Vector2 toward, string? name, float after, Action? done, Player? player, Team? team, Color? club)
    {
        if (isShowing || !IsRunning || PlanFor(view, moment, at, toward, name, player, team, club) is not { } plan) return false;
        (isShowing, Showing, this.done) = (true, moment, done);
        goneBy = StageClock.GameTime + MathF.Max(after, 0) + (ReducedMotion.Enabled ? RareCloseUps.STILL : RareCloseUps.WholeSeconds(moment)) + SPARE;
        Run(Show(plan, view!, after));
        return true;
    }

    private IEnumerator Show(Plan plan, StadiumView view, float after)
    {
        if (after > 0) yield return Wait.Seconds(after);
        Build(plan, view);
        if (ReducedMotion.Enabled)
        {
            Pose(plan);
            yield return Wait.Seconds(RareCloseUps.STILL);
            Hide();
            yield break;
        }
        Begin(plan);
        yield return frame!.Open();
        yield return plan.moment switch
        {
            RareCloseUps.Moment.Dog => Dog(),
            RareCloseUps.Moment.Plane => Glide(plan),
            _ => Swing(plan),
        };
        yield return Wait.Seconds(RareCloseUps.HOLD);
        yield return frame.Close();
        Hide();
    }

    public void Hide()
    {
        StopRoutines();
        (isShowing, Showing, ShownPose) = (false, null, null);
        frame?.Remove();
        (frame, words, plane) = (null, null, null);
        pictures.Clear();
        cutOuts.Clear();
        var last = done;
        done = null;
        last?.Invoke();
    }

    protected override void SwitchedOff() => Hide();
}
