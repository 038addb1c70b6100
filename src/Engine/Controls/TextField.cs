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

    private string text = "", composing = "", settled = "";
    private int caret, anchor;

    /// <summary>The caret stands before the next letter, not behind the last one: where the writing turns round these are two places.</summary>
    private bool leads;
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
        if (Limit > 0) value = value[..Signs.Whole(value, Limit)];
        if (value == text) return false;
        text = value;
        (caret, leads) = (Math.Min(caret, text.Length), false);
        anchor = caret;
        Show();
        return true;
    }

    /// <summary>Selects the field and lets it be typed into, behind what stands there.</summary>
    public void Activate()
    {
        if (!Interactable || editing) return;
        ToEnd();
        Pointer.Select(Node);
    }

    public void Deactivate() { if (Pointer.Selected == Node) Pointer.Select(null); }

    public void SelectAll() { ToEnd(); anchor = 0; Moved(); }

    private void ToEnd() => (caret, anchor, leads) = (text.Length, text.Length, false);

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
        // The syllable that is still being composed stays where it is.
        if (composing.Length > 0)
        {
            string syllable = composing;
            Typed(syllable);
            settled = syllable;
            Keyboard.WantText(Node);
        }
        int before = caret;
        (caret, leads) = At(e.Place);
        anchor = caret;
        if (caret == before && StageClock.RealTime - pressedAt < Pointer.DOUBLE_CLICK) SelectWord();
        pressedAt = StageClock.RealTime;
        Moved();
    }

    private void SelectWord()
    {
        while (anchor > 0 && !char.IsWhiteSpace(text[anchor - 1])) anchor--;
        while (caret < text.Length && !char.IsWhiteSpace(text[caret])) caret++;
        leads = false;
    }

    /// <summary>Who scrolled the list around the field didn't mean to type.</summary>
    public void PointerUp(PointerEvent e) { if (e.WasTaken && !wasEditing) Deactivate(); }

    public Claim ClaimDrag(Vector2 way) => (Tall ? wasEditing : MathF.Abs(way.X) > MathF.Abs(way.Y)) ? Claim.Takes : Claim.Would;
    public void DragBegan(PointerEvent e) { }
    public void Dragged(PointerEvent e) { (caret, leads) = At(e.Place); Moved(); }
    public void DragEnded(PointerEvent e) { }

    /// <summary>Before or behind the sign whose nearer half it is.</summary>
    private (int Caret, bool Leads) At(Vector2 world)
    {
        if (text.Length == 0 || Label!.Node.LocalPoint(world) is not { } at) return default;
        var laid = Label.Laid;
        // The line counts first, then the distance along it.
        int line = Enumerable.Range(0, laid.Lines.Count).MinBy(line => MathF.Abs(Label.LineStart(line).Y - Label.LineHeight / 2 - at.Y));
        var (first, end) = (laid.Lines[line].First, laid.Lines[line].First + laid.Lines[line].Length);
        (int Caret, bool Leads) best = (first, true);
        float x = at.X - Label.LineStart(line).X, least = float.PositiveInfinity;
        for (int from = first, to; from < end; from = to)
        {
            to = Signs.After(text, from);
            foreach (var (left, right) in laid.Stretches(from, to))
            {
                float away = MathF.Max(0, MathF.Max(left - x, x - right));
                if (away >= least) continue;
                least = away;
                best = x > (left + right) / 2 == laid.IsFromRight(from) ? (from, true) : (to, false);
            }
        }
        return best;
    }

    // ---- the keyboard ------------------------------------------------------------------------------

    public void Typed(string typed)
    {
        const double ECHO = .2;
        composing = "";
        // What an input method was made to drop it may hand over all the same.
        bool isThere = typed == settled && StageClock.RealTime - pressedAt < ECHO;
        settled = "";
        if (!isThere) Insert(typed);
    }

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
            var top = CaretPlace;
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
            case Key.Backspace: if (caret == anchor) anchor = Step(-1, press.Command); Replace(""); break;
            case Key.ClearLine: if (caret == anchor) anchor = LineEnd(false); Replace(""); break;
            case Key.Delete: if (caret == anchor) anchor = Step(1, press.Command); Replace("", leads: true); break;
            case Key.Left: Go(Beside(-1, press), press.Shift); break;
            case Key.Right: Go(Beside(1, press), press.Shift); break;
            case Key.Up: Go(Tall ? Vertical(1) : (0, true), press.Shift); break;
            case Key.Down: Go(Tall ? Vertical(-1) : (text.Length, false), press.Shift); break;
            case Key.Home: Go((LineEnd(false), true), press.Shift); break;
            case Key.End: Go((LineEnd(true), false), press.Shift); break;
            case Key.Tab: GoOn(back: press.Shift); break;
            case Key.Enter: if (Tall) Insert("\n"); else { Deactivate(); Entered?.Invoke(); } break;
            case Key.A when press.Command: SelectAll(); break;
            case Key.C when press.Command: Copy(); break;
            case Key.X when press.Command: Copy(); Replace(""); break;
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

    private void Go((int Caret, bool Leads) to, bool keepsAnchor)
    {
        (caret, leads) = to;
        if (!keepsAnchor) anchor = caret;
        Moved();
    }

    private int Step(int by, bool word)
    {
        int at = caret;
        do at = by < 0 ? Signs.Whole(text, Math.Max(0, at - 1)) : at < text.Length ? Signs.After(text, at) : at;
        while (word && at > 0 && at < text.Length && !(text[at - 1] == ' ' && text[at] != ' '));
        return at;
    }

    /// <summary>The next place that way, whichever way the writing goes; from marked letters to their end there.</summary>
    private (int Caret, bool Leads) Beside(int way, KeyPress press)
    {
        var laid = Label!.Laid;
        int line = laid.LineOf(caret), end = laid.Lines[line].First + laid.Lines[line].Length;
        if (caret != anchor && !press.Shift)
        {
            (int Caret, bool Leads) from = (Math.Min(caret, anchor), true), to = (Math.Max(caret, anchor), false);
            return (Across(to) - Across(from)) * way > 0 ? to : from;
        }
        bool fromRight = laid.IsFromRight(caret < end && (leads || caret == laid.Lines[line].First) ? caret : caret - 1);
        if (press.Command) return (Step(fromRight ? -way : way, word: true), false);
        (int Caret, bool Leads)? next = null;
        float here = Across((caret, leads)), least = float.PositiveInfinity;
        for (int at = laid.Lines[line].First; at <= end; at = at < end ? Signs.After(text, at) : end + 1)
            foreach (bool before in (bool[])[false, true])
                if ((Across((at, before)) - here) * way is > .01f and var far && far <= least) (next, least) = ((at, before), far);
        // Over the end of a line there is only the next one.
        int on = Step(fromRight ? -way : way, word: false);
        return next ?? (laid.LineOf(on) != line ? (on, false) : (caret, leads));

        float Across((int Caret, bool Leads) place) => Label.PlaceOf(place.Caret, place.Leads).X;
    }

    private (int Caret, bool Leads) Vertical(int by)
    {
        var place = Label!.PlaceOf(caret, leads);
        return At(Label.Node.WorldPoint(new(place.X, place.Y + (by - .5f) * Label.LineHeight)));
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
        typed = Cleaned(typed);
        int room = Limit <= 0 ? typed.Length : Math.Max(0, Limit - (text.Length - Math.Abs(caret - anchor)));
        // Only what fits is looked up: the system takes its time over each letter that it has no typeface for.
        typed = Drawable(typed[..Signs.Whole(typed, room)]);
        // A picture on the clipboard is no text to put in the place of what is marked.
        if (typed.Length > 0) Replace(typed);
    }

    /// <summary>Puts something in the place of what is marked.</summary>
    private void Replace(string with, bool leads = false)
    {
        int from = Math.Min(caret, anchor), to = Math.Max(caret, anchor);
        var before = text;
        text = text[..from] + with + text[to..];
        caret = anchor = from + with.Length;
        this.leads = leads;
        Show();
        Moved();
        if (text == before) return;
        Changed?.Invoke(text);
        // Who hears of it may have made the field as wide as its words.
        Moved();
    }

    /// <summary>Without what only steers a machine. Lines and columns that come to stand in one line are parted by a blank.</summary>
    private string Cleaned(string typed)
    {
        var kept = new StringBuilder(typed.Length);
        bool parts = false;
        foreach (char c in typed)
            if (c == '\n' && Tall || !char.IsControl(c))
            {
                if (parts && kept.Length > 0 && kept[^1] != ' ' && c != ' ') kept.Append(' ');
                parts = false;
                kept.Append(c);
            }
            else parts |= char.IsWhiteSpace(c);
        return kept.ToString();
    }

    /// <summary>Letters that nothing on this machine can draw would show as boxes. Texts that are there already keep theirs.</summary>
    private static string Drawable(string typed) => Typesetter.CanDraw(typed) ? typed : string.Concat(Signs.Of(typed).Where(Typesetter.CanDraw));

    // ---- showing --------------------------------------------------------------------------------------

    private void Show()
    {
        if (Label == null) return;
        Label.Text = composing.Length == 0 ? text : text.Insert(Math.Min(caret, text.Length), composing);
        if (Placeholder != null) Placeholder.Enabled = Label.Text.Length == 0;
        Stage.PictureChanged();
    }

    private Vector2 CaretPlace => Label!.PlaceOf(caret + composing.Length, leads && composing.Length == 0);

    /// <summary>Keeps the caret in sight and lets it blink anew.</summary>
    private void Moved()
    {
        typedAt = StageClock.RealTime;
        caretShown = true;
        Stage.PictureChanged();
        if (Tall || Label == null) return;
        float x = CaretPlace.X - Label.Node.Rect.x;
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
                foreach (var (left, right) in laid.Stretches(first, last))
                {
                    var corner = label.Node.PointIn(Node, label.LineStart(i) + new Vector2(left, 0));
                    pen.Box(new(corner.X, corner.Y - height, right - left, height), 1, field.SelectionColor);
                }
            }
            if (!field.caretShown) return;
            var caret = label.Node.PointIn(Node, field.CaretPlace);
            pen.Box(new(caret.X - .5f, caret.Y - height, 1, height), 0, field.CaretColor);
        }
    }
}
