using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>On a scroll view whose rows can be reordered: what the page hears, and how the list scrolls under a held row. One to a page.</summary>
public sealed class DragToRepositionScrollView : ProjectBaseBehavior
{
    /// <summary>Of the list's whole way, each frame.</summary>
    private const float ScrollStep = .015f;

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

    public void scrollDown() { if (Scroll.Position > 0) Scroll.Position -= ScrollStep; }

    public void scrollUp() { if (Scroll.Position < 1) Scroll.Position += ScrollStep; }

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

    /// <summary>px from the pointer up to the row.</summary>
    private float grab;

    public float WorldY => Node.WorldPoint(default).Y;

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
        grab = WorldY - e.PressPlace.Y;
    }

    /// <summary>The gap goes wherever the held row is seen, however far the hand or the list has moved since.</summary>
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
        fakeObject.SiblingIndex = to;
        ListGlide.Follow(list, before, MakeRoomTime);

        static float Middle(Node row) => row.WorldPoint(row.Rect.Centre).Y;
    }

    public void moveToPosition(PointerEvent e) => MoveBy(new(0, e.Place.Y + grab - WorldY));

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

    // The lowest eighth scrolls on, all above five eighths back.
    protected override void Step()
    {
        if (!isBeingDragged || scrollView == null) return;
        int eighth = (int)Stage.AreaSize.Y / 8;
        if (row!.WorldY < eighth) scrollView.scrollDown();
        else if (row.WorldY > eighth * 5) scrollView.scrollUp();
        row.MakeRoom();
    }
}
