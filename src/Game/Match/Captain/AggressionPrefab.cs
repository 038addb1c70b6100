using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A bar in five steps with the word of its step: how a batter plays, or how the field stands.</summary>
public sealed class AggressionPrefab : ProjectBaseBehavior
{
    public EditableLevelBar editableLevelBar = null!;
    public Label text = null!;

    public void Initialize(int value, DraggableSliderCallback callback) => editableLevelBar.Initialise(value, callback);
}
