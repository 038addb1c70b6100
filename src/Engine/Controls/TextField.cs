using System.Numerics;
using System.Text;

namespace Kestova.Engine;

/// <summary>
/// A text that the player types. It shows in a label of its own or in one that is given; a placeholder
/// stands there while it is empty. Escape keeps the typed text and ends the editing.
/// </summary>
public class TextField : Component, ISelectable, IHearsKeys, IPressed, IReleased, IDragged
{
    private const float BLINK = .5f;

    private string text = "", composing = "";
    private int caret, anchor;
    private bool editing, wasEditing, caretShown, mayCancel;
    private double typedAt, pressedAt = double.NegativeInfinity;
    private float shift;
    private CaretGraphic? marks;

    /// <summary>Plain or rich; its markup stays off, since players type names.</summary>
    public TextGraphic? Label;

    /// <summary>Shown while the field is empty.</summary>
    public Graphic? Placeholder;

    /// <summary>Most characters; 0 for any number.</summary>
    public int Limit;

    /// <summary>Several lines: Enter begins a new one.</summary>
    public bool Tall;

    public Color CaretColor = Color.White;
    public Color SelectionColor = new(.35f, .55f, .95f, .5f);
    public bool Interactable = true;

    public event Action<string>? Changed;

    /// <summary>The editing ended, with the text that stays.</summary>
    public event Action<string>? Ended;

    public event Action? Selected;

    /// <summary>The editing was ended by Enter: that is what he wants.</summary>
    public event Action? Entered;

    /// <summary>The editing was ended by Escape.</summary>
    public event Action? Cancelled;

    public bool IsEditing => editing;

    public string Text
    {
        get => text;
        set { if (SetQuietly(value)) Changed?.Invoke(text); }
    }

    /// <summary>Sets the text without the event; true if it differs.</summary>
    public bool SetQuietly(string? value)
    {
        value = Cleaned(value ?? "");
        if (Limit > 0 && value.Length > Limit) value = value[..Whole(value, Limit)];
        if (value == text) return false;
        text = value;
        caret = anchor = Math.Min(caret, text.Length);
        Show();
        return true;
    }

    /// <summary>Selects the field and lets it be typed into, behind what stands there.</summary>
    public void Activate()
    {
        if (!Interactable || editing) return;
        caret = anchor = text.Length;
        Pointer.Select(Node);
    }

    public void Deactivate() { if (Pointer.Selected == Node) Pointer.Select(null); }

    public void SelectAll() { anchor = 0; caret = text.Length; Moved(); }

    protected override void Created()
    {
        if (Label == null)
        {
            var inside = new Node("text", Node).Fill(6, 0, 6, 0);
            Label = inside.Add(new Label { Align = Tall ? Align.UpperLeft : Align.MiddleLeft, Wrap = Tall, TakesTaps = false });
        }
        Label.Markup = false;
        Node.FindOrAdd<RectClip>();
        if (marks == null)
        {
            var node = new Node("caret", Label.Node.Parent).Fill();
            node.MoveBefore(Label.Node);
            marks = node.Add(new CaretGraphic { Field = this });
        }
        if (text.Length == 0 && Label.Text.Length > 0) text = Label.Text;
        Show();
    }

    protected override void SwitchedOff() => Deactivate();

    protected override void LateStep()
    {
        if (!editing) return;
        bool shown = (StageClock.RealTime - typedAt) % (2 * BLINK) < BLINK;
        if (shown == caretShown) return;
        caretShown = shown;
        Stage.PictureChanged();
    }

    // ---- the selected object ------------------------------------------------------------------

    public void SelectionChanged(bool selected)
    {
        if (editing == selected) return;
        // A syllable is typed when the next one begins; the last one of a name has none after it.
        if (!selected && composing.Length > 0) Typed(composing);
        editing = selected;
        Keyboard.WantText(selected ? Node : null);
        if (selected) { caret = anchor = Math.Min(caret, text.Length); Moved(); Selected?.Invoke(); }
        else { Label!.Node.X -= shift; shift = 0; Show(); Ended?.Invoke(text); }
    }

    // ---- the pointer ----------------------------------------------------------------------------

    public void PointerDown(PointerEvent e)
    {
        if (!Interactable) return;
        wasEditing = editing;
        Activate();
        int before = caret;
        caret = anchor = CharacterAt(e.Place);
        if (caret == before && StageClock.RealTime - pressedAt < Pointer.DOUBLE_CLICK) SelectWord();
        pressedAt = StageClock.RealTime;
        Moved();
    }

    private void SelectWord()
    {
        while (anchor > 0 && !char.IsWhiteSpace(text[anchor - 1])) anchor--;
        while (caret < text.Length && !char.IsWhiteSpace(text[caret])) caret++;
    }

    /// <summary>Who scrolled the list around the field didn't mean to type.</summary>
    public void PointerUp(PointerEvent e) { if (e.WasTaken && !wasEditing) Deactivate(); }

    public Claim ClaimDrag(Vector2 way) => (Tall ? wasEditing : MathF.Abs(way.X) > MathF.Abs(way.Y)) ? Claim.Takes : Claim.Would;
    public void DragBegan(PointerEvent e) { }
    public void Dragged(PointerEvent e) { caret = CharacterAt(e.Place); Moved(); }
    public void DragEnded(PointerEvent e) { }

    private int CharacterAt(Vector2 world)
    {
        if (text.Length == 0 || Label!.Node.LocalPoint(world) is not { } at) return 0;
        int best = 0;
        float least = float.PositiveInfinity;
        for (int i = 0; i <= text.Length; i++)
        {
            var place = Label.PlaceOf(i);
            // The line counts first, then the distance along it.
            float away = MathF.Abs(place.X - at.X) + (at.Y > place.Y || at.Y < place.Y - Label.LineHeight ? 1e4f + MathF.Abs(place.Y - at.Y) * 100 : 0);
            if (away < least) (best, least) = (i, away);
        }
        return Whole(text, best);
    }

    // ---- the keyboard ------------------------------------------------------------------------------

    public void Typed(string typed) { composing = ""; Insert(typed); }

    public void Composing(string so) { composing = so; Show(); Moved(); }

    public bool KeyUp(Key key)
    {
        if (key != Key.Escape) return false;
        if (!mayCancel) return true;
        mayCancel = false;
        Cancelled?.Invoke();
        Deactivate();
        return true;
    }

    public Rect Caret
    {
        get
        {
            if (Label == null) return Node.WorldBounds();
            var top = Label.PlaceOf(caret + composing.Length);
            return Rect.Between(Label.Node.WorldPoint(top - new Vector2(0, Label.LineHeight)), Label.Node.WorldPoint(top + new Vector2(1, 0)));
        }
    }

    public void KeyDown(KeyPress press)
    {
        // The Escape that drops a syllable ends nothing else.
        mayCancel = press.Key == Key.Escape && composing.Length == 0;
        if (composing.Length > 0) return;
        switch (press.Key)
        {
            case Key.Backspace: if (caret == anchor && caret > 0) anchor = Step(-1, press.Command); Insert(""); break;
            case Key.Delete: if (caret == anchor && caret < text.Length) anchor = Step(1, press.Command); Insert(""); break;
            case Key.Left: Go(caret != anchor && !press.Shift ? Math.Min(caret, anchor) : Step(-1, press.Command), press.Shift); break;
            case Key.Right: Go(caret != anchor && !press.Shift ? Math.Max(caret, anchor) : Step(1, press.Command), press.Shift); break;
            case Key.Up: Go(Tall ? Vertical(1) : 0, press.Shift); break;
            case Key.Down: Go(Tall ? Vertical(-1) : text.Length, press.Shift); break;
            case Key.Home: Go(LineEnd(false), press.Shift); break;
            case Key.End: Go(LineEnd(true), press.Shift); break;
            case Key.Tab: GoOn(back: press.Shift); break;
            case Key.Enter: if (Tall) Insert("\n"); else { Deactivate(); Entered?.Invoke(); } break;
            case Key.A when press.Command: SelectAll(); break;
            case Key.C when press.Command: Copy(); break;
            case Key.X when press.Command: Copy(); if (caret != anchor) Insert(""); break;
            case Key.V when press.Command: Insert(Clipboard.Text); break;
        }
    }

    /// <summary>To the next field of the page that can be tapped, and from the last to the first.</summary>
    private void GoOn(bool back)
    {
        var fields = Node.Root.FindAll<TextField>().FindAll(field => field == this || field.Interactable && Pointer.HitTest(field.Node.WorldBounds().Centre)?.IsBelow(field.Node) == true);
        var next = fields[(fields.IndexOf(this) + (back ? fields.Count - 1 : 1)) % fields.Count];
        if (next == this) return;
        next.Activate();
        next.SelectAll();
    }

    private void Copy() { if (caret != anchor) Clipboard.Text = text[Math.Min(caret, anchor)..Math.Max(caret, anchor)]; }

    private void Go(int to, bool keepsAnchor) { caret = to; if (!keepsAnchor) anchor = to; Moved(); }

    private int Step(int by, bool word)
    {
        int at = Math.Clamp(caret + by, 0, text.Length);
        if (at > 0 && at < text.Length && char.IsLowSurrogate(text[at])) at += by;
        if (word)
            while (at > 0 && at < text.Length && !(text[at - 1] == ' ' && text[at] != ' ')) at += by;
        return at;
    }

    private int Vertical(int by)
    {
        var place = Label!.PlaceOf(caret);
        return CharacterAt(Label.Node.WorldPoint(new(place.X, place.Y + (by - .5f) * Label.LineHeight)));
    }

    private int LineEnd(bool last)
    {
        if (!Tall) return last ? text.Length : 0;
        var laid = Label!.Laid;
        var line = laid.Lines[laid.LineOf(caret)];
        return last ? line.First + line.Length : line.First;
    }

    private void Insert(string typed)
    {
        int from = Math.Min(caret, anchor), to = Math.Max(caret, anchor);
        typed = Cleaned(typed);
        int room = Limit <= 0 ? typed.Length : Math.Max(0, Limit - (text.Length - (to - from)));
        // Only what fits is looked up: the system takes its time over each letter that it has no typeface for.
        typed = Drawable(typed.Length > room ? typed[..Whole(typed, room)] : typed);
        var before = text;
        text = text[..from] + typed + text[to..];
        caret = anchor = from + typed.Length;
        Show();
        Moved();
        if (text == before) return;
        Changed?.Invoke(text);
        // Who hears of it may have made the field as wide as its words.
        Moved();
    }

    private string Cleaned(string typed)
    {
        var kept = new StringBuilder(typed.Length);
        foreach (char c in typed)
            if (c == '\n' && Tall || !char.IsControl(c)) kept.Append(c);
        return kept.ToString();
    }

    /// <summary>Letters that nothing on this machine can draw would show as boxes. Texts that are there already keep theirs.</summary>
    private static string Drawable(string typed)
    {
        if (Typesetter.CanDraw(typed)) return typed;
        var kept = new StringBuilder(typed.Length);
        foreach (var rune in typed.EnumerateRunes())
            if (rune.ToString() is var letter && Typesetter.CanDraw(letter)) kept.Append(letter);
        return kept.ToString();
    }

    /// <summary>Never cuts a pair of code units in two.</summary>
    private static int Whole(string text, int at) => at > 0 && at < text.Length && char.IsLowSurrogate(text[at]) ? at - 1 : at;

    // ---- showing --------------------------------------------------------------------------------------

    private void Show()
    {
        if (Label == null) return;
        Label.Text = composing.Length == 0 ? text : text.Insert(Math.Min(caret, text.Length), composing);
        if (Placeholder != null) Placeholder.Enabled = Label.Text.Length == 0;
        Stage.PictureChanged();
    }

    /// <summary>Keeps the caret in sight and lets it blink anew.</summary>
    private void Moved()
    {
        typedAt = StageClock.RealTime;
        caretShown = true;
        Stage.PictureChanged();
        if (Tall || Label == null) return;
        float x = Label.PlaceOf(caret + composing.Length).X - Label.Node.Rect.x;
        float width = Label.Node.Width, by = 0;
        if (x + shift > width) by = width - x - shift;
        else if (x + shift < 0) by = -x - shift;
        else if (shift < 0 && Label.TextWidth + shift < width) by = MathF.Min(-shift, width - Label.TextWidth - shift);
        shift += by;
        Label.Node.X += by;
    }

    private sealed class CaretGraphic : PenGraphic
    {
        public TextField Field = null!;

        protected override void Draw(Pen pen, Rect rect)
        {
            var field = Field;
            if (!field.editing || field.Label is not { } label) return;
            int from = Math.Min(field.caret, field.anchor), to = Math.Max(field.caret, field.anchor);
            float height = label.LineHeight;
            var laid = label.Laid;
            for (int i = 0; i < laid.Lines.Count && from < to; i++)
            {
                var line = laid.Lines[i];
                int first = Math.Max(from, line.First), last = Math.Min(to, line.First + line.Length);
                if (first >= last) continue;
                var start = At(first);
                pen.Box(new(start.X, start.Y - height, laid.PlaceOf(last - 1) + laid.WidthOf(last - 1) - laid.PlaceOf(first), height), 1, field.SelectionColor);
            }
            if (!field.caretShown) return;
            var caret = At(field.caret + field.composing.Length);
            pen.Box(new(caret.X - .5f, caret.Y - height, 1, height), 0, field.CaretColor);

            Vector2 At(int character) => label.Node.PointIn(Node, label.PlaceOf(character));
        }
    }
}
