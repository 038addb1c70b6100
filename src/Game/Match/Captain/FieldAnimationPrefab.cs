using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The players walk out to the middle before the first ball of a match, over the live page's own field. The page's
/// parts that it hides stand in FieldAnimationPrefab.Page.cs, who walks where in FieldAnimationPrefab.Walks.cs, and
/// the words in FieldAnimationPrefab.Build.cs. The times are <see cref="InningsWalkout"/>'s.
/// </summary>
public sealed partial class FieldAnimationPrefab : ProjectBaseBehavior
{
    public const string TEMPLATE = "prefabs/intro_field_animation_prefab";

    /// <summary>The longest step of the clock: a slow frame must not swallow a part of the walk.</summary>
    private const float LongestStep = .25f;

    /// <summary>Seconds that the page may take to appear; then the match goes on without the walk.</summary>
    private const float Patience = 2;

    private MatchController match = null!;
    private FieldSetup fieldSetup = null!;
    private GamePlayScene gamePlay = null!;

    /// <summary>Hides the match's own page until the field is ready.</summary>
    private FadeGroup cover = null!;
    private Action onCompleteAnimation = null!;
    private float t, waited;

    /// <summary>The toss that the walk took over: the clock stands until it has gone.</summary>
    private TossView? toss;
    private bool skippable, ready, finished, jumped, applauded;

    /// <summary>The field belongs to the live page again.</summary>
    public bool handedOver { get; private set; }

    public void Initialise(MatchController controller, FieldSetup fieldSetup, GamePlayScene gamePlay, Action onCompleteAnimation)
    {
        (match, this.fieldSetup, this.gamePlay, cover, this.onCompleteAnimation) = (controller, fieldSetup, gamePlay, gamePlay.matchUXMask!, onCompleteAnimation);
        skippable = GameManager.rirerIraz.totalMatchesPlayed > 0;
        var inning = controller.currentInning;
        DressWalkers(ClubColours.InMatch(inning.battingTeam) ?? VornColor.JERSEY_UNASSIGNED, ClubColours.InMatch(inning.bowlingTeam) ?? VornColor.JERSEY_UNASSIGNED);
        toss = TossView.Claim();
        if (toss != null) t = InningsWalkout.FIELDERS;
        Apply();
    }

    protected override void Step()
    {
        if (finished || match == null) return;
        if (!ready) ready = Prepare();
        float step = MathF.Min((float)StageClock.GameDelta, LongestStep), next = t + step;
        if (!ready && next > InningsWalkout.GROUND)
        {
            waited += step;
            if (waited > Patience) { Finish(); return; }
            next = MathF.Max(t, InningsWalkout.GROUND);
        }
        if (toss is { Exists: true, Going: false }) next = t;
        if (!applauded && !jumped && t < InningsWalkout.OPENERS && next >= InningsWalkout.OPENERS)
        {
            applauded = true;
            ApplauseSound.Play();
        }
        t = next;
        Apply();
        if (t >= InningsWalkout.TOTAL) Finish();
    }

    protected override void LateStep() => FollowField();

    private void Apply()
    {
        var frame = InningsWalkout.At(t, skippable);
        ShowWords(frame);
        cover.Opacity = ready ? frame.mask : 1;
        if (!ready) return;
        ground!.Lower(frame.lower * drop);
        FollowField();
        if (!handedOver) Retarget();
        ShowWalkers(frame.morph);
        if (frame.swapped && !handedOver) HandOver();
        ShowPage();
    }

    /// <summary>From now on no match of this career begins with the walk.</summary>
    public void onClickSkip()
    {
        if (finished) return;
        game.simulationSettings.hideInningsIntroAnimation = SaveGameCheckpoint.yesPleaseSave = true;
        LeaveToss();
        if (!ready) { Finish(); return; }
        if (t >= InningsWalkout.HANDOVER) return;
        jumped = true;
        t = InningsWalkout.HANDOVER;
        Apply();
    }

    private void Finish()
    {
        if (finished) return;
        finished = true;
        LeaveToss();
        RestoreAll();
        cover.Opacity = 0;
        onCompleteAnimation();
        Node.Destroy();
    }

    private void LeaveToss()
    {
        if (toss is { Exists: true }) toss.Dismiss();
        toss = null;
    }

    /// <summary>The page may be left in the middle of it.</summary>
    protected override void Destroyed() => RestoreAll();
}
