/*
 * Shows a value as a run of lit cells and lets the player change it with two buttons or by tapping
 * a cell. EditableLevelBar holds a step counted from zero; SetStep clamps it, and Show passes step
 * + 1 to LevelBarPrefab, which fades just the cells that differ. Initialise or InitialiseSteps
 * comes before use: each dresses the bar, adds the tap areas and chooses which of two listeners
 * hears of changes. BarEndGraphic draws the caps that Dress puts on the buttons.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A bar of cells, of which the first few are lit, one after another.</summary>
public sealed class LevelBarPrefab : ProjectBaseBehavior
{
    /// <summary>Cell 0 lights first.</summary>
    public List<Image> barItems = [];
    /// <summary>
    /// The number of lit cells, and so the index of the first dark one. It changes at once, while
    /// the fades still run, and may not exceed the number of barItems, which Fade indexes.
    /// </summary>
    public int level;
    public Color lit = VornColor.PROGRESS_DOTS_ACTIVE;

    public void Initialise(int level)
    {
        // At most one of the two loops runs. From 2 to 5, cells 2, 3 and 4 light after .05, .101
        // and .152 s; from 5 to 2, cells 4, 3 and 2 go dark, the highest first.
        for (int i = this.level, n = 0; i < level; i++, n++) Fade(i, lit, .05f + n * .051f);
        for (int i = this.level - 1, n = 0; i >= level; i--, n++) Fade(i, VornColor.PROGRESS_DOTS_INACTIVE, .05f + n * .05f);
        this.level = level;
    }

    public void SetLitColour(Color colour)
    {
        if (colour == lit) return;
        lit = colour;
        // Dark cells need nothing, as Initialise reads the new colour when it lights them. A cell
        // still waiting for its turn to light loses that delay here.
        for (int i = 0; i < level; i++) Fade(i, lit, 0);
    }

    // A cell's earlier fade would end last and leave it in the wrong state.
    private void Fade(int cell, Color to, float delay)
    {
        var key = (this, cell);
        Tween.KillOf(key);
        Tween.Colour(barItems[cell], to, .2, delay).For(key).BoundTo(barItems[cell].Node);
    }
}

/// <summary>A bar's end with one rounded side.</summary>
public sealed class BarEndGraphic : ShapeGraphic
{
    private bool _roundUp = true;

    public bool roundUp { get => _roundUp; set => Change(ref _roundUp, value); }

    protected override void Fill(Sketch sketch, Rect rect)
    {
        if (rect.width <= 0 || rect.height <= 0) return;
        // The radius is held to the height so that the arc fits. A cap of 40 by 43 gets 20, a half
        // circle on straight sides of 23.
        float r = MathF.Min(rect.width / 2, rect.height);
        sketch.Path(path =>
        {
            path.MoveTo(rect.Centre.X - r, _roundUp ? rect.y : rect.Top);
            path.LineTo(rect.Centre.X + r, _roundUp ? rect.y : rect.Top);
            float centre = _roundUp ? rect.Top - r : rect.y + r;
            // The arc starts at angle 0, so a line from the base corner to it makes one side, and
            // Close makes the other. A sweep of 180 passes through rect.Top, one of -180 through
            // rect.y.
            path.ArcTo(new SkiaSharp.SKRect(rect.Centre.X - r, centre - r, rect.Centre.X + r, centre + r), 0, _roundUp ? 180 : -180, false);
            path.Close();
        }, Color.White);
    }
}

public interface DraggableSliderCallback { void onSliderChanged(int value); }

/// <summary>A column of steps between a plus and a minus end. A tap on a cell goes to its step.</summary>
public sealed class EditableLevelBar : ProjectBaseBehavior
{
    public const float THICK = 40, END = 43, GAP = 1.5f, SEGMENT = 21;
    public static readonly Color EndOff = Color.Bytes(47, 52, 66), SignOff = Color.Bytes(124, 131, 148);

    /// <summary>The player changed a step by hand.</summary>
    public static event Action<EditableLevelBar>? movedByHand;

    /// <summary>The player changed the step by hand: the old one and the new one.</summary>
    public Action<int, int>? onHand;

    /// <summary>
    /// Keeps the colours that a button had when it was dressed, so that Paint can go back to them
    /// after the off colours.
    /// </summary>
    private sealed record End(BarEndGraphic cap, Color on, List<Graphic> signs, List<Color> signsOn)
    {
        public void Paint(bool usable)
        {
            cap.Color = usable ? on : EndOff;
            for (int i = 0; i < signs.Count; i++) signs[i].Color = usable ? signsOn[i] : SignOff;
        }
    }

    public LevelBarPrefab levelBar = null!;
    public Button incrementButton = null!, decrementButton = null!;
    private DraggableSliderCallback? callback;
    private Action<int>? onStep;
    private End? more, fewer;
    private bool segmentTaps;

    /// <summary>
    /// It is -1 until a step is first shown.
    /// </summary>
    public new int Step { get; private set; } = -1;

    /// <summary>
    /// The bar needs at least one cell: with none this is -1, and Math.Clamp throws when its upper
    /// bound lies below 0.
    /// </summary>
    private int Last => levelBar.barItems.Count - 1;

    /// <summary>A bar of its own, for pages without a template of it.</summary>
    public static EditableLevelBar Create(Node parent, int cells = 5, float cell = 20, float gap = 3)
    {
        const float button = 34;
        var root = new Node("step_bar", parent) { Growth = new(THICK, 2 * button + cells * cell + (cells - 1) * gap + 24) };
        root.Add(new Image { Color = Palette.Sunk, TakesTaps = false });
        root.Add(new ColumnGroup { Spacing = 6, Align = Align.UpperCentre, SizesWidth = false, SizesHeight = false });
        // The column stacks its children in order of creation, so plus is made before the level
        // bar and minus after it.
        var bar = new EditableLevelBar { incrementButton = Sign("plus", true) };
        var level = new Node("level_bar", root) { Growth = new(THICK, cells * cell + (cells - 1) * gap) };
        level.Add(new ColumnGroup { Spacing = gap, Align = Align.UpperCentre, SizesWidth = false, SizesHeight = false });
        bar.levelBar = level.Add<LevelBarPrefab>();
        // The first cell to light is the lowest.
        for (int i = 0; i < cells; i++)
            bar.levelBar.barItems.Insert(0, new Node($"cell_{cells - i}", level) { Growth = new(SEGMENT, cell) }.Add(new Image { Color = VornColor.PROGRESS_DOTS_INACTIVE, TakesTaps = false }));
        bar.decrementButton = Sign("minus", false);
        bar.incrementButton.Click.Bind(bar, nameof(increment));
        bar.decrementButton.Click.Bind(bar, nameof(decrement));
        root.Add(bar);
        // Dress needs the buttons, the level bar and a node of its own, so it comes after Add. If
        // Created has dressed the bar already, it returns at once.
        bar.Dress();
        return bar;

        Button Sign(string name, bool plus)
        {
            var node = new Node(name, root) { Growth = new(button) };
            node.Add(new Image { Color = VornColor.PROGRESS_DOTS_ACTIVE });
            new Node("across", node) { Growth = new(14, 2.5f) }.Add(new Image { TakesTaps = false });
            if (plus) new Node("down", node) { Growth = new(2.5f, 14) }.Add(new Image { TakesTaps = false });
            return node.Add<MultiImageButton>();
        }
    }

    /// <summary>For a batter's aggression.</summary>
    public void Initialise(int value, DraggableSliderCallback callback)
    {
        (this.callback, onStep) = (callback, null);
        Prepare();
        Show(AggressionLevel.StepOf(value));
        // The listener gets the value as it was given, not the value of the step shown for it.
        // onHand and movedByHand stay silent, since this goes past SetStep.
        callback.onSliderChanged(value);
    }

    /// <summary>For any choice in steps.</summary>
    public void InitialiseSteps(int step, Action<int> onStep)
    {
        (callback, this.onStep) = (null, onStep);
        Prepare();
        // Unlike Initialise, this doesn't call the listener, which hears of later changes only.
        Show(Math.Clamp(step, 0, Last));
    }

    public void increment() => SetStep(Step + 1);

    public void decrement() => SetStep(Step - 1);

    /// <summary>
    /// Both buttons and the cell taps come through here. Step and the look are new before anyone is
    /// told. At the last step, increment asks for one more, is clamped back to the same step, and
    /// nobody hears of it.
    /// </summary>
    public void SetStep(int newStep)
    {
        newStep = Math.Clamp(newStep, 0, Last);
        if (newStep == Step) return;
        int was = Step;
        Show(newStep);
        // The callback gets a value out of STEPS, so a bar used with it may not have more cells
        // than STEPS has entries.
        if (onStep != null) onStep(newStep); else callback?.onSliderChanged(AggressionLevel.STEPS[newStep].value);
        onHand?.Invoke(was, newStep);
        movedByHand?.Invoke(this);
    }

    /// <summary>What a hint may ring: both ends and the bar.</summary>
    public Node[] Drawn() => [more?.cap.Node ?? incrementButton.Node, fewer?.cap.Node ?? decrementButton.Node, levelBar.Node];

    public Node[] TapAreas() => [Node, incrementButton.Node, decrementButton.Node];

    protected override void Created() => Dress();

    private void Prepare() { Dress(); AddSegmentTaps(); }

    public void Dress()
    {
        // A set cap marks the work as done, since a second pass would add caps again. With a part
        // still missing nothing is marked, and a later call can do it.
        if (more != null || levelBar == null || incrementButton == null || decrementButton == null) return;
        levelBar.Node.Width = THICK;
        var own = Node.Get<Image>();
        var track = levelBar.Node.FindOrAdd<Image>();
        track.Color = own?.Color ?? Palette.Sunk;
        track.TakesTaps = false;
        if (own != null) own.Enabled = false;
        foreach (var cell in levelBar.barItems) cell.Node.Width = SEGMENT;
        if (Node.Get<ColumnGroup>() is { } column)
        {
            float before = column.Spacing;
            // Leaves GAP between cap and track, measured from the button's middle. A button 34
            // high gives 21.5 + 1.5 - 17 = 6. What the spacing loses goes to the top padding, so
            // that the level bar keeps its place to within rounding.
            column.Spacing = END / 2 + GAP - incrementButton.Node.Height / 2;
            column.Padding = column.Padding with { top = column.Padding.top + MathF.Round(before - column.Spacing, MidpointRounding.ToEven) };
        }
        more = Cap(incrementButton, true);
        fewer = Cap(decrementButton, false);
    }

    private static End Cap(Button button, bool roundUp)
    {
        var area = button.Target ?? button.Node.Get<Graphic>();
        // Gathered before the cap is added, or the cap would be painted as a sign.
        var signs = button.Node.FindAll<Graphic>(withOff: true);
        signs.Remove(area!);
        // Read before the area is made clear; from then on the cap shows this colour.
        Color on = area?.Color ?? VornColor.PROGRESS_DOTS_ACTIVE;
        if (area != null) area.Color = Color.Clear;
        TogglePrefab.KeepChosenAtFullStrength(button);
        var node = new Node("cap", button.Node);
        node.MoveFirst();
        // Undoes the button's scale: at .5 the cap is made 80 by 86 and appears as 40 by 43.
        node.Size = new System.Numerics.Vector2(THICK, END) / button.Node.Scale;
        return new(node.Add(new BarEndGraphic { roundUp = roundUp, Color = on }), on, signs, [.. signs.Select(sign => sign.Color)]);
    }

    private void AddSegmentTaps()
    {
        // Each Initialise comes by here, and a second round would stack tap areas on the cells.
        if (segmentTaps) return;
        segmentTaps = true;
        float above = (levelBar.Node.Get<ColumnGroup>()?.Spacing ?? 0) / 2;
        for (int i = 0; i < levelBar.barItems.Count; i++)
        {
            // A copy for each cell, because the lambdas would otherwise share i and read its final
            // value.
            int step = i;
            var cell = levelBar.barItems[i].Node;
            // Widens the area to the whole track: (40 - 21) / 2 = 9.5 on each side. With half the
            // spacing above and below, neighbouring areas meet without a dead strip.
            float side = MathF.Max(0, (levelBar.Node.Width - cell.Width) / 2);
            var tap = new Node("tap", cell).Fill(-side, -above, -side, -above);
            var area = tap.Add(new Image { Color = Color.Clear });
            tap.Add(new SButton { Target = area }).OnClick(() =>
            {
                // Ends a punch still running, so that quick taps don't start from a swollen cell.
                Tween.CompleteOf(cell);
                cell.Scale = new(1);
                Tween.Punch(cell, .25f, .3).OrAtOnce();
                SetStep(step);
            });
        }
    }

    /// <summary>
    /// Tells no listener. Step 2 of 5 lights three cells and leaves both buttons usable.
    /// </summary>
    private void Show(int step)
    {
        Step = step;
        levelBar.Initialise(step + 1);
        incrementButton.Interactable = step < Last;
        decrementButton.Interactable = step > 0;
        more?.Paint(step < Last);
        fewer?.Paint(step > 0);
    }
}
