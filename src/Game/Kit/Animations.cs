using System.Collections;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A shadow below its rectangle, soft at its edges.</summary>
public sealed class SoftShadow : ShapeGraphic
{
    private float drop = 6, blur = 14;

    public float Drop { get => drop; set => Change(ref drop, value); }

    /// <summary>Width of the band over which the edge fades.</summary>
    public float Blur { get => blur; set => Change(ref blur, value); }

    protected override void Fill(Sketch sketch, Rect rect)
    {
        float half = MathF.Max(0, MathF.Min(blur / 2, MathF.Min(rect.width, rect.height) / 2));
        // The blur reaches about two of its lengths to either side of the edge.
        sketch.Box(rect with { y = rect.y - drop }, half / 2, Color.White, half / 2);
    }
}

/// <summary>Beside a label: shows one text after another.</summary>
public sealed class MultiTextFadeablePrefab : Component
{
    public List<string> stringsToUse = [];

    /// <summary>A shorter list leaves the later texts in the colour that the label has.</summary>
    public List<Color> colorOverrides = [];

    public int currentString;
    private bool started;
    private Label? label;

    private Label Text => label ??= Node.Get<Label>()!;

    public void setStringsToUse(List<string> stringsToUse)
    {
        this.stringsToUse = stringsToUse;
        if (stringsToUse.Count > 0) Text.Text = stringsToUse[0];
    }

    protected override void Step()
    {
        if (started || stringsToUse.Count == 0) return;
        started = true;
        Text.Text = stringsToUse[currentString++ % stringsToUse.Count];
        Run(Cycle());
    }

    private IEnumerator Cycle()
    {
        while (true)
        {
            yield return Wait.Seconds(1.5);
            if (stringsToUse.Count == 0) continue;
            int index = currentString++ % stringsToUse.Count;
            if (index < colorOverrides.Count) Text.Color = colorOverrides[index];
            Text.Text = stringsToUse[index];
        }
    }
}
