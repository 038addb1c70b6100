/*
 * Builds and fills a panel that slides up from the foot of a page to explain a batter's form.
 * Build makes the nodes once, Fill colours the steps and writes the sentence, and Layout then
 * places the sentence and returns the full height. Layout has to follow Fill, and follow it again
 * when the width changes, because the height depends on how the text wraps. The content hangs on
 * the root's foot and the root clips it, so the root's height decides how much is seen.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Explains how set a batter is: four steps, as many lit as his form has, and a sentence.</summary>
public sealed class SetPanel : Component
{
    private const float PadTop = 6, PadSide = 8, PadFoot = 8, StepTall = 6, StepGap = 3, NamesGap = 3, NameTall = 12, SaysGap = 6, SaysLine = 12;

    private readonly List<Image> steps = [];
    private readonly List<Label> names = [];
    private Node content = null!;
    private Label says = null!;

    /// <summary>
    /// Null until the first Fill.
    /// </summary>
    public PlayerForm? shown { get; private set; }
    public Label Says => says;
    public IReadOnlyList<Image> Steps => steps;
    public IReadOnlyList<Label> Names => names;
    public Node Content => content;

    public static SetPanel Build(Node page, Action onTap)
    {
        // Spans the page's width at its foot and gets no height here; Layout only returns the one
        // it needs.
        var root = new Node("set_panel", page) { AnchorMin = new(0), AnchorMax = new(1, 0), Pivot = new(.5f, 0) };
        root.Add(new Image { Color = MatchHeaderClubs.CardColour });
        root.Add<RectClip>();
        root.Add(new SButton { ShowsStates = false }).OnClick(onTap);
        // It keeps its full height at the foot, so that an opening panel shows it from below.
        var panel = new SetPanel { content = new("content", root) { AnchorMin = new(0), AnchorMax = new(1, 0), Pivot = new(.5f, 0), Growth = default, Position = default } };
        int count = PlayerForm.STEPS.Length;
        for (int i = 0; i < count; i++)
        {
            panel.steps.Add(Step("step_", i, PadTop, StepTall).Add(new Image { TakesTaps = false }));
            panel.names.Add(Step("name_", i, PadTop + StepTall + NamesGap, NameTall).Add(new Label
            {
                Text = PlayerForm.STEPS[i].form, Size = 10, Color = VornColor.TEXT_FAINT, Align = Align.MiddleLeft, Wrap = false, TakesTaps = false,
            }));
        }
        panel.says = new Node("says", panel.content).Add(new Label { Size = 10, Color = VornColor.TEXT_FAINT, TakesTaps = false });
        return root.Add(panel);

        // Column i takes an equal share of the width and is measured down from the top edge. With
        // four columns the second runs from .25 to .5, less 1.5 at each side, which leaves StepGap
        // between neighbours; the outer ones keep PadSide to the edge.
        Node Step(string name, int i, float top, float tall) => new(name + (i + 1), panel.content)
        {
            AnchorMin = new(i / (float)count, 1), AnchorMax = new((i + 1) / (float)count, 1),
            OffsetMin = new(i == 0 ? PadSide : StepGap / 2, -top - tall), OffsetMax = new(i == count - 1 ? -PadSide : -StepGap / 2, -top),
        };
    }

    /// <param name="who">Named before the sentence; none where the batter is plain to see.</param>
    public void Fill(PlayerForm form, string? who)
    {
        shown = form;
        var lit = PlayerFormSlider.ColourOf(form);
        // With 2 bars the first two steps are lit, but only the second name turns white. With 0
        // bars none is lit or white.
        for (int i = 0; i < steps.Count; i++)
        {
            steps[i].Color = i < form.bars ? lit : PlayerFormSlider.UNLIT;
            names[i].Color = i == form.bars - 1 ? Color.White : VornColor.TEXT_FAINT;
        }
        says.Text = string.IsNullOrEmpty(who) ? form.says : $"{who}: {form.says}";
    }

    /// <returns>The height that the panel needs at a width.</returns>
    public float Layout(float width)
    {
        // Adds up to 33, so a sentence of one line gives 33 + 12 + 8 = 53.
        const float above = PadTop + StepTall + NamesGap + NameTall + SaysGap;
        float tall = Measure(says, width, SaysLine);
        (says.Node.AnchorMin, says.Node.AnchorMax) = (new(0, 1), new(1));
        (says.Node.OffsetMin, says.Node.OffsetMax) = (new(PadSide, -above - tall), new(-PadSide, -above));
        return content.Height = above + tall + PadFoot;
    }

    /// <summary>
    /// The text's height at the width left between the side pads, rounded up and never below one
    /// line. The width is kept at 1 or more, so a panel still without width does not ask for a
    /// negative one.
    /// </summary>
    public static float Measure(TextGraphic text, float width, float line) => MathF.Max(line, MathF.Ceiling(text.HeightAt(MathF.Max(1, width - 2 * PadSide))));
}
