using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

public sealed class AcademyTest() : PageTest("mid-season")
{
    private static YouthAcademyManager academy => career.youthAcademyManager;

    [Fact]
    public void An_intake_is_revealed_once_and_signed_into_the_free_places()
    {
        academy.currentLevel = 2;
        academy.syncPlacesForLevel();
        Open(Scene.YOUTH_CANDIDATES);
        Assert.Equal(nameof(IntakeRevealPopup), Popup);
        int came = academy.currentIntake().Count;
        host.Run(3);
        Picture("intake day");
        Tap("meet_button");
        Assert.Equal(nameof(CoachSpeechOverlay), Popup);
        ClosePopups();
        Picture("intake");

        var (first, second) = (academy.currentIntake()[0], academy.currentIntake()[1]);
        Tap("sign");
        Picture("intake one signed");
        Tap("sign");
        Picture("intake full");
        Assert.Equal([first, second], academy.youthAcademySlots.Where(slot => slot.player != null).Select(slot => slot.player).TakeLast(2));
        Assert.Equal("No free places · sign or release to make room", Text("free places"));
        // Every place is taken: the next one isn't signed, and the coach says why.
        Tap(Named("sign").Named(Unavailable.CatcherName)!);
        Assert.Equal(nameof(CoachSpeechOverlay), Popup);
        ClosePopups();
        Assert.Equal(came - 2, academy.currentIntake().Count);

        Back();
        Open(Scene.YOUTH_CANDIDATES);
        Assert.Null(Popup);
        Assert.Null(Find(YouthAcademyCandidatesScene.InTheAcademy));
    }
}
