using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>On a scroll view whose rows can be reordered: what the page hears, and how the list scrolls under a held row. One to a page.</summary>
public sealed class DragToRepositionScrollView : ProjectBaseBehavior
{
    /// <summary>Of the list's window, at each of its ends: a row held there scrolls the list.</summary>
    private const float Edge = 1 / 6f;

    /// <summary>u a second, for a row held at the window's very end.</summary>
    private const float Fastest = 600;

    /// <summary>A row was dropped; the new order is that of the list's rows.</summary>
    public Action? onReArrangeCallback;

    /// <summary>The page stops whatever would rebuild the list.</summary>
    public Action? onDragStarted;

    /// <summary>The row just dropped, while the page is told.</summary>
    public DragToRepositionScrollViewItem? dropped;

    /// <summary>A page that builds its rows anew names the one that stands for the dropped row.</summary>
    public DragToRepositionScrollViewItem? redrawnAs;

    private ScrollView? scrollRect;

    private ScrollView Scroll => scrollRect ??= Node.Get<ScrollView>()!;

    public void Initialise(Action onReArrangeCallback) => this.onReArrangeCallback = onReArrangeCallback;

    /// <summary>Scrolls the faster the nearer the row is held to an end. A row picked up there waits until the hand moves on towards it.</summary>
    /// <param name="held">px, the row's middle</param>
    /// <param name="pickedUp">px, where it was then</param>
    public void ScrollUnder(float held, float pickedUp)
    {
        var window = (Scroll.Viewport ?? Scroll.Node).WorldBounds();
        float edge = window.height * Edge;
        float past = held - Math.Clamp(held, MathF.Min(window.y + edge, pickedUp), MathF.Max(window.Top - edge, pickedUp));
        if (past != 0) Scroll.Offset -= Math.Clamp(past / edge, -1, 1) * Fastest * (float)StageClock.RealDelta;
    }

    public void triggerOnDragStarted() => onDragStarted?.Invoke();

    public DragToRepositionScrollViewItem triggerOnListReArrangedCallback(DragToRepositionScrollViewItem row)
    {
        (dropped, redrawnAs) = (row, null);
        onReArrangeCallback?.Invoke();
        var stands = redrawnAs ?? row;
        dropped = redrawnAs = null;
        return stands;
    }
}

/// <summary>A row that can be dragged to another place. It needs a layout item with its preferred size.</summary>
public sealed class DragToRepositionScrollViewItem : ProjectBaseBehavior
{
    private const float MakeRoomTime = .15f;

    /// <summary>The part that carries the row's fill, and its shadow while it is lifted.</summary>
    public Node? surface;

    private readonly List<Image> tappable = [];
    private TListViewContent? listViewContent;
    private Node? window, fakeObject;
    private int originalSiblingIndex;

    /// <summary>px from the pointer up to the row's middle.</summary>
    private float grab;

    /// <summary>px, the row's middle before it was moved.</summary>
    private float pickedUp;

    private static float Middle(Node row) => row.WorldPoint(row.Rect.Centre).Y;

    protected override void Started()
    {
        listViewContent = Node.Above<TListViewContent>();
        if (Node.Above<ScrollView>() is { } scroll) window = scroll.Viewport ?? scroll.Node;
    }

    public void detachObject(PointerEvent e)
    {
        originalSiblingIndex = Node.SiblingIndex;
        disableRaycasts();
        Vector2 centre = Node.WorldPoint(Node.Rect.Centre);
        Node.SetParent(canvas);
        Node.Scale = new(1);
        if (Node.Get<LayoutItem>() is { } item) { Node.Anchor = new(.5f); Node.Size = new(item.PreferredWidth, item.PreferredHeight); }
        MoveBy(centre - Node.WorldPoint(Node.Rect.Centre));
        if (listViewContent != null && fakeObject == null) initFake();
        DragLift.Lift(Node, surface);
        // A quick hand is already elsewhere when the drag begins.
        pickedUp = Middle(Node);
        grab = pickedUp - e.PressPlace.Y;
    }

    public void ScrollList(DragToRepositionScrollView list) => list.ScrollUnder(Middle(Node), pickedUp);

    /// <summary>The gap goes wherever the held row is seen, however far the hand or the list has moved since. Headings keep their places.</summary>
    public void MakeRoom()
    {
        if (fakeObject == null) return;
        var list = listViewContent!.Node;
        float held = Middle(Node);
        if (window?.WorldBounds() is { } seen) held = Math.Clamp(held, seen.y, seen.Top);
        int gap = fakeObject.SiblingIndex, to = gap;
        for (int i = 0; i < list.Children.Count; i++)
        {
            var row = list.Children[i];
            if (!row.On || row.Get<DragToRepositionScrollViewItem>() == null) continue;
            if (i < gap && Middle(row) < held) to = Math.Min(to, i);
            if (i > gap && Middle(row) > held) to = i;
        }
        if (to == gap) return;
        var before = ListGlide.Seen(list);
        List<(Node heading, int place)> headings =
            [.. list.Children.Select((row, i) => (row, i)).Where(child => child.row != fakeObject && child.row.Get<DragToRepositionScrollViewItem>() == null)];
        fakeObject.SiblingIndex = to;
        foreach (var (heading, place) in headings) heading.SiblingIndex = place;
        ListGlide.Follow(list, before, MakeRoomTime);
    }

    public void moveToPosition(PointerEvent e) => MoveBy(new(0, e.Place.Y + grab - Middle(Node)));

    private void MoveBy(Vector2 px) => Node.Position += px / (Node.Parent?.WorldScale ?? Vector2.One);

    public void disableRaycasts()
    {
        tappable.Clear();
        tappable.AddRange(Node.FindAll<Image>().Where(image => image.TakesTaps));
        foreach (var image in tappable) image.TakesTaps = false;
    }

    public void enableRaycasts()
    {
        foreach (var image in tappable) image.TakesTaps = true;
        tappable.Clear();
    }

    public void reattachObjectAndDeleteFake()
    {
        var held = Node.WorldPoint(Node.Rect.Centre);
        float height = Node.Height;
        var look = DragLift.Drop(Node);
        if (listViewContent == null || fakeObject == null) { Node.Destroy(); return; }
        var list = listViewContent.Node;
        var seen = ListGlide.Seen(list);
        ListGlide.Land(list);
        reattachObject();
        DragLift.Discard(fakeObject);
        fakeObject = null;
        var settling = canvas.Find<DragToRepositionScrollView>()?.triggerOnListReArrangedCallback(this) ?? this;
        ListGlide.Follow(list, seen, MakeRoomTime);
        if (!settling.Exists) return;
        // A badge that he gets or loses in his new place changes the row's foot; his name doesn't jump.
        held.Y -= (settling.Node.Height - height) / 2 * settling.Node.WorldScale.Y;
        ListGlide.Settle(list, settling.Node, held, look, settling.surface);
    }

    public void reattachObject()
    {
        int place = fakeObject?.SiblingIndex ?? originalSiblingIndex;
        Node.SetParent(listViewContent!.Node);
        Node.SiblingIndex = place;
        Node.Scale = new(1);
    }

    public void initFake()
    {
        var item = Node.Get<LayoutItem>();
        float width = item?.PreferredWidth ?? Node.Width, height = item?.PreferredHeight ?? Node.Height;
        fakeObject = new Node("fake", listViewContent!.Node) { Growth = new(width, height) };
        fakeObject.Add(new LayoutItem { PreferredWidth = width, PreferredHeight = height });
        fakeObject.SiblingIndex = originalSiblingIndex;
    }
}

/// <summary>The handle by which a row is dragged.</summary>
public sealed class DraggableListViewBars : ProjectBaseBehavior, IDragged, IMayDrag
{
    private DragToRepositionScrollView? scrollView;
    private DragToRepositionScrollViewItem? row;

    public bool isBeingDragged { get; private set; }

    protected override void Started() => scrollView = canvas.Find<DragToRepositionScrollView>();

    public void DragMayFollow(PointerEvent e) { }

    public void DragBegan(PointerEvent e)
    {
        scrollView?.triggerOnDragStarted();
        row = Node.Above<DragToRepositionScrollViewItem>();
        isBeingDragged = row != null;
        if (row == null) return;
        ItemDragSound.Play();
        row.detachObject(e);
    }

    public void Dragged(PointerEvent e)
    {
        if (!isBeingDragged) return;
        row!.moveToPosition(e);
        row.MakeRoom();
    }

    public void DragEnded(PointerEvent e)
    {
        if (!isBeingDragged) return;
        isBeingDragged = false;
        row!.enableRaycasts();
        row.reattachObjectAndDeleteFake();
    }

    protected override void Step()
    {
        if (!isBeingDragged || scrollView == null) return;
        row!.ScrollList(scrollView);
        row.MakeRoom();
    }
}
