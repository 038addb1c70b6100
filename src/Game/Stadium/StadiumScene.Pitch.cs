using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

// The pitch for the home games: four surfaces, three of which can be made stronger for money. Its four cards and
// the one that prepares a surface are in StadiumScene.Surfaces.cs.
public sealed partial class StadiumScene
{
    private enum Feedback { None, Preparing, Ready }

    private const float PreparingSeconds = 1, ReadySeconds = 2.6f;

    /// <summary>What a strength of 2, 3, 4 and 5 plays like.</summary>
    private static readonly string[] flatCharacters = ["True bounce", "Easy timing", "Batting paradise", "Run feast"],
        crackedCharacters = ["Gentle turn", "Slow turner", "Sharp turn", "Raging turner"],
        greenCharacters = ["Light seam", "Lively seam", "Sharp movement", "Seamer’s paradise"];

    /// <summary>The pitch is looked at from close by, and may be changed.</summary>
    private bool pitchEditing;

    /// <summary>A surface was tapped, and its card is open.</summary>
    private bool surfacePicker;

    private PitchConditions draftPitch = null!;
    private int draftStrength;
    private Feedback pitchFeedback;
    private bool preparingOnly;
    private int receiptCost;
    private Routine? preparing;
    private DefaultLowerDualButton? pitchFooter;

    private PitchConditions OwnedPitch => ground.selectedPitchConditions;

    private bool IsOwned(PitchConditions surface) => surface.Equals(OwnedPitch);

    /// <summary>What is looked at isn't what lies there.</summary>
    private bool PitchDraft => pitchEditing && (!IsOwned(draftPitch) || draftStrength != ground.PitchStrength(draftPitch));

    private int DraftCost => StadiumTransactions.PitchCost(ground, draftPitch, draftStrength);

    private string Character => !Stadium.HasPitchBoost(draftPitch) ? draftPitch.Effect
        : (draftPitch.isFlatTrack() ? flatCharacters : draftPitch.isGreenBelt() ? greenCharacters : crackedCharacters)[Math.Clamp(draftStrength - 2, 0, 3)];

    // ---- in and out -------------------------------------------------------------------------------

    private void onClickPitch()
    {
        ClearPitchFeedback();
        LookAt(OwnedPitch);
        (proposedLevel, surfacePicker, pitchEditing) = (0, false, true);
        Rebuild();
    }

    private void onClickSeating()
    {
        ClearPitchFeedback();
        (pitchEditing, surfacePicker) = (false, false);
        Rebuild();
    }

    private void SelectPitch(PitchConditions surface)
    {
        if (pitchFeedback == Feedback.Preparing || !ground.CanUsePitch(surface)) return;
        ClearPitchFeedback();
        LookAt(surface);
        // Nothing can be done to a mixed pitch that lies there already.
        surfacePicker = !IsOwned(surface) || Stadium.HasPitchBoost(surface);
        Rebuild();
    }

    private void LookAt(PitchConditions surface) => (draftPitch, draftStrength) = (surface, ground.PitchStrength(surface));

    private void ClearPitchFeedback()
    {
        preparing?.Stop();
        pitchFeedback = Feedback.None;
        stadiumView.EndPitchReveal();
    }

    private void ShowPitchPicture()
    {
        var surface = pitchEditing ? draftPitch : OwnedPitch;
        pitchPicture.Show(pitchEditing, surface, pitchEditing ? draftStrength : ground.PitchStrength(surface), viewRect.Size, BarInset);
    }

    // ---- paying -----------------------------------------------------------------------------------

    public void onClickNext() { if (pitchEditing && surfacePicker) ConfirmPitch(); }

    public string getNextButtonTitle() => pitchFeedback switch
    {
        Feedback.Preparing => preparingOnly ? "Preparing pitch…" : "Resurfacing…",
        Feedback.Ready => "✓ Pitch ready",
        _ => "Resurface · " + utils.getMoneyForDisplay(DraftCost),
    };

    private void ConfirmPitch()
    {
        if (!PitchDraft || pitchFeedback != Feedback.None) return;
        (preparingOnly, receiptCost) = (IsOwned(draftPitch), DraftCost);
        if (!HandleFacilityPurchase(this, StadiumTransactions.ChangePitch(ground, game.bank, draftPitch, draftStrength), receiptCost)) return;
        Payments.TellCash(1);
        pitchFeedback = Feedback.Preparing;
        Rebuild();
        stadiumView.BeginPitchReveal();
        ConstructSound.Play();
        VornAnalytics.logEvent(LogKeys.EVENT_STADIUM_PITCH_CHANGE);
        preparing = Run(Prepare());
    }

    private IEnumerator Prepare()
    {
        yield return Wait.RealSeconds(ReducedMotion.Enabled ? .15 : PreparingSeconds);
        pitchFeedback = Feedback.Ready;
        Rebuild();
        yield return Wait.RealSeconds(ReadySeconds);
        (pitchFeedback, surfacePicker) = (Feedback.None, false);
        Rebuild();
    }

    /// <summary>The way to pay takes the place of the page's way back while there is something to pay for.</summary>
    private void BuildPitchFooter()
    {
        bool shown = surfacePicker && (PitchDraft || pitchFeedback != Feedback.None);
        backBar.Node.Parent!.On = !shown;
        if (shown && pitchFooter == null)
        {
            pitchFooter = FootBar.AddNext(safeArea, getNextButtonTitle());
            pitchFooter.allowOnlyOneBackButtonClick = false;
            ByHandOnly.Mark(pitchFooter.Node.Child("next_button")!.Get<Button>()!);
        }
        else if (!shown && pitchFooter != null)
        {
            pitchFooter.Node.Destroy();
            pitchFooter = null;
        }
        if (pitchFooter == null) return;
        pitchFooter.nextText.Text = getNextButtonTitle();
        pitchFooter.Node.Child("next_button")!.Get<Button>()!.Interactable = PitchDraft && pitchFeedback == Feedback.None;
    }
}
