using Kestova.Career;

namespace Kestova.Screens;

/// <summary>The live match while the user's club bats.</summary>
public sealed class BattingViewScene : GamePlayScene
{
    protected override bool? pageBats => true;

    protected override string? getAssistantOverlayText() => Assistant.BATTING_VIEW;
}
