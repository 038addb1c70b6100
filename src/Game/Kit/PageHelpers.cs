using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Keeps a page's panel inside the upper and right edges of the safe area.</summary>
public sealed class VornSafeArea : ProjectBaseBehavior
{
    private Rect _safeArea;

    protected override void Created() => Fit();

    protected override void Step() => Fit();

    private void Fit()
    {
        if (Stage.SafeArea == _safeArea) return;
        _safeArea = Stage.SafeArea;
        Node.AnchorMax = _safeArea.Max / Stage.AreaSize;
    }
}

/// <summary>Holds a rectangle's width between two limits.</summary>
public sealed class EnforceMaxDimensionsComponent : Component
{
    public int maxWidth, minWidth;
    public bool shouldEnforceMaxWidth, shouldEnforceMinWidth;

    protected override void Step()
    {
        if (shouldEnforceMaxWidth && Node.Width > maxWidth) Node.Width = maxWidth;
        if (shouldEnforceMinWidth && Node.Width < minWidth) Node.Width = minWidth;
    }
}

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
        var root = parent;
        while (root.Parent != null) root = root.Parent;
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
    public const string TITLE = "No connection", LINE = "Can't reach the server. Check your connection and try again.";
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

    public static void retry() => Pages.Open(Pages.Name);
}

/// <summary>A field for names: what is typed stays plain text, and a longer preset is cut to the limit.</summary>
public sealed class SafeRichInputField : TextField
{
    public static string Fit(string? text, int characterLimit) =>
        text == null ? "" : characterLimit <= 0 || text.Length <= characterLimit ? text
        : text[..(char.IsHighSurrogate(text[characterLimit - 1]) ? characterLimit - 1 : characterLimit)];
}

/// <summary>Swaps a shown name for a field in which it is changed.</summary>
public sealed class NameBeingEditedPrefab : ProjectBaseBehavior
{
    public const int MAX_NAME_LENGTH = 30;

    /// <summary>The name as the page shows it.</summary>
    public FadeGroup toHideOnEdit = null!;

    public FadeGroup thisObject = null!;
    public SafeRichInputField thisText = null!;
    private string? original;
    private Action<string>? onEditSuccess;

    public bool editing { get; private set; }

    public bool hasChanges => editing && original != null && thisText.Text != original;

    /// <summary>A field with Save and Cancel, over the name that it changes.</summary>
    public static NameBeingEditedPrefab Create(Node parent, FadeGroup shownName)
    {
        var root = new Node("name_editor", parent) { Growth = new(309, 34) };
        var group = root.Add<FadeGroup>();
        var box = new Node("input", root).Fill(0, 0, 172, 0);
        box.Add(new RoundedBox { Radius = 5, Color = Color.Grey(56), TakesTaps = true });
        box.Add<RectClip>();
        var label = new Node("text", box).Fill(8, 0, 8, 0).Add(new Label { Size = 14, Align = Align.MiddleLeft, Wrap = false, TakesTaps = false });
        var editor = new NameBeingEditedPrefab { toHideOnEdit = shownName, thisObject = group, thisText = box.Add(new SafeRichInputField { Label = label }) };
        Slab("save_button", "Save", SlabLayout.Role.Go, 0, nameof(onClickSave));
        Slab("cancel_button", "Cancel", SlabLayout.Role.Back, -86, nameof(onClickCancel));
        root.Add(editor);
        return editor;

        void Slab(string name, string words, SlabLayout.Role role, float x, string operation)
        {
            var slab = SlabLayout.Create(root, name, words, SlabButton.Size.Small, role, null);
            slab.Node.Anchor = slab.Node.Pivot = new(1, .5f);
            slab.Node.Position = new(x, 0);
            slab.Click.Bind(editor, operation);
        }
    }

    protected override void Created()
    {
        thisText.Limit = MAX_NAME_LENGTH;
        if (!editing) utils.hide(thisObject);
    }

    public void onClickEdit(string? current, Action<string> onEditSuccess)
    {
        thisText.SetQuietly(SafeRichInputField.Fit(current, MAX_NAME_LENGTH));
        (original, this.onEditSuccess) = (current, onEditSuccess);
        editing = true;
        utils.hide(toHideOnEdit);
        utils.show(thisObject);
    }

    public void onClickSave() { onEditSuccess?.Invoke(thisText.Text); End(); }

    public void onClickCancel() => End();

    private void End()
    {
        utils.show(toHideOnEdit);
        utils.hide(thisObject);
        editing = false;
    }
}
