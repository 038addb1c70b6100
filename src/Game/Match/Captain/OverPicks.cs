using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>An over in a bowler's plan: green when it is his, grey when another has it.</summary>
public sealed class PickOverButton : ProjectBaseBehavior
{
    public Label overNumberText = null!;
    public Button button = null!;
    public Image statusImage = null!;
    public int overNumber;
    private Action<int>? onClickCallback;

    public void Initialize(int overNumber, Action<int> callback)
    {
        (this.overNumber, onClickCallback) = (overNumber, callback);
        overNumberText.Text = $"{overNumber}";
    }

    public void onClick() => onClickCallback?.Invoke(overNumber);

    public void enable() => button.Interactable = true;

    public void disable() => button.Interactable = false;

    public void setPickedStatus() => statusImage.Color = VornColor.PICK_OVER_STATUS_GREEN;

    public void setOtherBowlerStatus() => statusImage.Color = VornColor.PICK_OVER_STATUS_OTHER_BOWLER;

    public void setUnpickedStatus() => statusImage.Color = VornColor.PICK_OVER_STATUS_FREE;
}

/// <summary>An over that was picked, with a button that gives it back.</summary>
public sealed class OverPickedIconPrefab : ProjectBaseBehavior
{
    public Label overText = null!;
    public Node removeButton = null!;
    private int over;
    private Action<int>? removeOverCallback;

    public void Initialise(int over, bool isRemovable, Action<int> removeOverCallback)
    {
        (this.over, this.removeOverCallback) = (over, removeOverCallback);
        overText.Text = $"{over}";
        removeButton.On = isRemovable;
    }

    public void onClickRemove()
    {
        removeOverCallback?.Invoke(over);
        Node.Destroy();
    }
}

/// <summary>One over's number in a bowler's row.</summary>
public sealed class BowlingLineupOverItemPrefab : ProjectBaseBehavior { public Label text = null!; }
