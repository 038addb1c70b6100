using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Stretches a rectangle up to the window's edge, whatever lies between.</summary>
public sealed class ReachScreenTop : Component
{
    public Node? rect;

    /// <summary>Stays where it is on screen.</summary>
    public Node? keep;

    public static ReachScreenTop On(Node rect, Node? keep = null)
    {
        var reach = rect.FindOrAdd<ReachScreenTop>();
        (reach.rect, reach.keep) = (rect, keep);
        reach.Reach();
        return reach;
    }

    protected override void SwitchedOn() => Stage.BeforeDrawing += Reach;

    protected override void SwitchedOff() => Stage.BeforeDrawing -= Reach;

    private void Reach()
    {
        if (rect?.Parent is not { } parent) return;
        var root = parent.Root;
        if (root.Get<Canvas>() == null) return;
        float gap = root.PointIn(parent, new(0, root.Rect.Top)).Y - rect.PointIn(parent, new(0, rect.Rect.Top)).Y;
        if (MathF.Abs(gap) < .01f) return;
        var held = keep?.WorldPoint(default);
        rect.OffsetMax = new(rect.OffsetMax.X, rect.OffsetMax.Y + gap);
        if (keep?.Parent is { } above) keep.Position += above.LocalPoint(held!.Value)!.Value - above.LocalPoint(keep.WorldPoint(default))!.Value;
    }
}

/// <summary>The line for a server that doesn't answer, with a way to try again.</summary>
public static class NetworkRetry
{
    public const string MESSAGE = "Can't reach the server.\nCheck your connection and try again.";
    public const string TITLE = Network.NoConnection, LINE = Network.TryAgain;
    private const float TryAgainGap = 12;

    public static void offer(Node? errorRoot)
    {
        if (errorRoot?.Find<Label>(withOff: true) is not { } label) return;
        label.Text = MESSAGE;
        label.Color = VornColor.ERROR_TEXT;
        label.TakesTaps = false;
        if (label.Node.Child("try_again") == null)
        {
            float width = label.Node.Width > 1 ? label.Node.Width : label.TextWidth;
            var slab = SlabLayout.TryAgain(label.Node, retry).Node;
            slab.Anchor = new(.5f);
            slab.Pivot = new(.5f, 1);
            slab.Position = new(0, -(label.HeightAt(width) / 2 + TryAgainGap));
        }
        for (var node = label.Node; node != errorRoot.Parent && node != null; node = node.Parent)
            if (node.Get<FadeGroup>() is { } group) group.Interactable = true;
    }

    public static void retry() => Scene.reopen();
}

/// <summary>A field for names: what is typed stays plain text, and a longer preset is cut to the limit.</summary>
public sealed class SafeRichInputField : TextField
{
    public static string Fit(string? text, int characterLimit) => text == null || characterLimit <= 0 ? text ?? "" : Names.Cut(text, characterLimit);
}

/// <summary>Swaps a shown name for a field in which it is changed.</summary>
public sealed class NameBeingEditedPrefab : ProjectBaseBehavior
{
    public const int MAX_NAME_LENGTH = Names.Longest;
    public const float Height = 83;
    private const float CaptionHeight = 14, FieldTop = 17, FieldHeight = 34;

    /// <summary>Says above the field what is being named.</summary>
    public Label caption = null!;

    /// <summary>The name as the page shows it; none until the page is laid out.</summary>
    public FadeGroup? toHideOnEdit;

    public FadeGroup thisObject = null!;
    public SafeRichInputField thisText = null!;
    private string original = "";
    private Action<string>? onEditSuccess;

    /// <summary>What was being typed when another page was opened.</summary>
    private sealed class Left { public (string Caption, string Original, string Typed, Action<string> Success)? at; }

    private readonly Left left = Scene.Kept(() => new Left());

    public bool editing { get; private set; }

    public bool hasChanges => editing && thisText.Text != original;

    /// <summary>A caption, a field, and below it Save and Cancel: it lies over the name that it changes.</summary>
    public static NameBeingEditedPrefab Create(Node parent)
    {
        var root = new Node("name_editor", parent) { Growth = new(309, Height) };
        var group = root.Add<FadeGroup>();
        var caption = SuperOverDraw.Words("caption", root, "", 10, VornColor.TEXT_FAINT);
        caption.Node.Band(0, CaptionHeight);
        var box = new Node("input", root).Band(FieldTop, FieldHeight);
        box.Add(new RoundedBox { Radius = 5, Color = Palette.Cell, TakesTaps = true });
        box.Add<RectClip>();
        var label = new Node("text", box).Fill(9, 0, 9, 0).Write("", 14, Color.White);
        var editor = new NameBeingEditedPrefab { thisObject = group, caption = caption, thisText = box.Add(new SafeRichInputField { Label = label }) };
        var buttons = new Node("buttons", root).FootBand(0, SlabButton.Height(SlabButton.Size.Small));
        buttons.Add(new RowGroup { Spacing = 8, Align = Align.MiddleRight });
        Slab("cancel_button", "Cancel", SlabLayout.Role.Back, nameof(onClickCancel));
        Slab("save_button", "Save", SlabLayout.Role.Go, nameof(onClickSave));
        root.Add(editor);
        return editor;

        void Slab(string name, string words, SlabLayout.Role role, string operation)
        {
            var slab = SlabLayout.Create(buttons, name, words, SlabButton.Size.Small, role, null);
            slab.Node.Add(new LayoutItem { LeastWidth = 60, PreferredWidth = slab.Node.Width, PreferredHeight = slab.Node.Height });
            slab.Click.Bind(editor, operation);
        }
    }

    protected override void Created()
    {
        thisText.Limit = MAX_NAME_LENGTH;
        thisText.Entered += onClickSave;
        if (left.at is { } was)
        {
            caption.Text = was.Caption;
            onClickEdit(was.Original, was.Success);
            thisText.SetQuietly(was.Typed);
        }
        if (!editing) utils.hide(thisObject);
    }

    protected override void Destroyed() => left.at = editing ? (caption.Text, original, thisText.Text, onEditSuccess!) : null;

    public void onClickEdit(string? current, Action<string> onEditSuccess)
    {
        // A name that is longer than the field stays whole unless something is typed.
        original = SafeRichInputField.Fit(current, MAX_NAME_LENGTH);
        thisText.SetQuietly(original);
        this.onEditSuccess = onEditSuccess;
        editing = true;
        if (toHideOnEdit != null) utils.hide(toHideOnEdit);
        utils.show(thisObject);
    }

    public void onClickSave()
    {
        if (hasChanges) onEditSuccess?.Invoke(thisText.Text);
        End();
    }

    public void onClickCancel() => End();

    private void End()
    {
        if (toHideOnEdit != null) utils.show(toHideOnEdit);
        utils.hide(thisObject);
        editing = false;
        // The page's own buttons lie below Save and Cancel.
        Pointer.EndDoubleClick();
    }
}
