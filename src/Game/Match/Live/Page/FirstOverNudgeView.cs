using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The coach points at the bars after the first over of a manager's first match.</summary>
public sealed partial class FirstOverNudgeView : ProjectBaseBehavior
{
    public bool isShowing => false;
    public static FirstOverNudgeView Show(FieldFirstPage page, string line, Coach? coach, Func<bool>? gone) => page.Node.FindOrAdd<FirstOverNudgeView>();
    public void Hide() { }
    public void Wait(bool waits) { }
}
