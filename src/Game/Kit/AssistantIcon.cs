using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The coach's face in a page's banner; a tap lets him say the page's line again.</summary>
public sealed class AssistantIcon : ProjectBaseBehavior
{
    protected override void Started()
    {
        if (Node.Get<Image>() is { } face) face.Sprite = (GameManager.currentGame?.coach ?? GameManager.selectedCoach)?.sprite;
    }

    public void onClick() => scene?.loadOverlay();
}

/// <summary>The cog that opens the settings.</summary>
public sealed class SettingsPrefab : ProjectBaseBehavior
{
    public void onClick() => Scene.loadAdditive(Scene.SETTINGS);
}
