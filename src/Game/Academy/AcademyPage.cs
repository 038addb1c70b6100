using Kestova.Career;

namespace Kestova.Screens;

/// <summary>A page of the academy.</summary>
public abstract class AcademyPage : RedrawnPage
{
    protected const float Side = 12;

    protected static YouthAcademyManager academy => GameManager.career.youthAcademyManager;

    protected static void Register<T>(Scene scene) where T : AcademyPage, new() => Register<T>(scene, withFoot: true);

    protected override void Started()
    {
        if (academy.receiveDueIntake()) IntakeArrived();
        base.Started();
    }

    /// <summary>This season's youngsters came as the page opened.</summary>
    protected virtual void IntakeArrived() => DefaultLowerDualButton.refreshAllTitles();
}
