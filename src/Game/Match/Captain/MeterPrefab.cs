using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A needle over a half circle, from 0 % on the left to 100 % on the right, and the number below it.</summary>
public sealed class MeterPrefab : ProjectBaseBehavior
{
    public Node arrow = null!;
    public FormattedIntTextPrefab winPredictonText = null!;

    protected override void Created()
    {
        arrow.Turn = 90;
        winPredictonText.number = 0;
    }

    public void Initialise(int percent)
    {
        Tween.Turn(arrow, 90 - 1.8f * percent, .7);
        winPredictonText.tween(winPredictonText.number, percent, 0);
    }
}
