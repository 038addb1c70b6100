/*
 * Lets the user choose one of several pictures and share it. Show opens the popup and Build lays
 * it out, while Draw fills the pictures array one by one and refreshes the view when the chosen
 * one is ready. Send and Close both end in Close, which destroys the node; Destroyed then disposes
 * of the pictures still held and reports back to the caller. The array owns its textures until
 * Send takes one out.
 */
using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The pictures of a moment, one large and the others small below it. They are drawn one after another while the popup is open.</summary>
public sealed class SharePickerOverlay : Overlay
{
    /// <summary>
    /// Tall is height over width for large and small pictures alike: one 232 wide is 290 high.
    /// </summary>
    private const float Pad = 14, TitleHeight = 22, Gap = 10, PictureWidest = 232, TileGap = 6, Thumb = 46, TilePadTop = 7, TilePadSide = 4, TilePadBottom = 10, Tall = 1.25f;

    private IReadOnlyList<SharePictures.Pick> picks = [];
    /// <summary>
    /// Same order and length as picks; an entry is null until it is drawn, and again once it has
    /// been sent.
    /// </summary>
    private Texture?[] pictures = [];
    private Image[] tiles = [], thumbs = [];
    private Image shown = null!;
    private Button cancel = null!, share = null!;
    private Action? closed;
    /// <summary>
    /// Set by Send and Close alike. From then on neither another choice nor a second send gets
    /// through, so one popup shares one picture at most.
    /// </summary>
    private bool fired;

    /// <summary>At most one is open.</summary>
    public static SharePickerOverlay? Open { get; private set; }

    public int Chosen { get; private set; }

    /// <summary>None until it is drawn.</summary>
    public Texture? Picture => pictures[Chosen];

    /// <param name="dim">Darkens the page; not needed over another popup.</param>
    /// <param name="closed">Called once, whichever way the popup goes.</param>
    /// <returns>None when there is nothing to choose, or a picker is open already.</returns>
    public static SharePickerOverlay? Show(Node canvas, IReadOnlyList<SharePictures.Pick> picks, bool dim, Action? closed)
    {
        if (picks.Count == 0 || Open != null) return null;
        var root = new Node("share_picker", canvas).Fill();
        root.Add(new Image { Color = dim ? SuperOverDraw.Dim : Color.Clear });
        // The array gets its full length before the picker joins the tree, because Picture, Build
        // and Draw index it without checking.
        var picker = new SharePickerOverlay { picks = picks, closed = closed, pictures = new Texture?[picks.Count] };
        Open = root.Add(picker);
        picker.MakePanel(() => picker.Build(root));
        return picker;
    }

    public override Button? AndroidBackWayOut() => cancel.Interactable ? cancel : null;

    /// <summary>Buttons and words fit already, and no match runs behind this popup.</summary>
    protected override void Started()
    {
        PopupEntrance.Attach(Node);
        Run(Draw());
    }

    private void Build(Node root)
    {
        float width = PopupWidth.For(root.Parent), inner = width - 2 * Pad, y = Pad;
        var panel = new Node(PopupEntrance.PanelName, root);
        panel.Add(new RoundedBox { Radius = 10, Color = SuperOverDraw.PanelFill, TakesTaps = true });
        title = SuperOverDraw.Words("title", panel, "Share", 18, SuperOverDraw.Won, Align.MiddleCentre, Pad, y, inner, TitleHeight);
        y += TitleHeight + Gap;

        float large = MathF.Min(inner, PictureWidest);
        shown = Place(panel, "picture", (width - large) / 2, y, large);
        y += large * Tall + Gap;

        // With a single picture there is nothing to choose. The tile arrays then stay empty, and
        // the loops over them do nothing.
        if (picks.Count > 1)
        {
            // Three pictures in an inner width of 252 give tiles of (252 - 12) / 3 = 80. The thumb
            // is the smaller of 72 and 46, so 46, and the tile is 57.5 + 17 = 74.5 high.
            float tile = (inner - (picks.Count - 1) * TileGap) / picks.Count, thumb = MathF.Min(tile - 2 * TilePadSide, Thumb), high = thumb * Tall + TilePadTop + TilePadBottom;
            tiles = new Image[picks.Count];
            thumbs = new Image[picks.Count];
            for (int i = 0; i < picks.Count; i++)
            {
                // A copy for each round: the click handler would otherwise see the loop variable's
                // last value.
                int index = i;
                tiles[i] = SuperOverDraw.Fill("tile " + picks[i].id, panel, ChosenLook.Fill(i == Chosen), Pad + (tile + TileGap) * i, y, tile, high);
                SuperOverDraw.Pressable(tiles[i], .83f).OnClick(() => Choose(index));
                thumbs[i] = Place(tiles[i].Node, "thumb", (tile - thumb) / 2, TilePadTop, thumb);
                ChosenLook.Paint(tiles[i], i == Chosen);
            }
            y += high + Gap;
        }

        cancel = SlabLayout.Create(panel, "cancel", "Cancel", SlabButton.Size.Regular, SlabLayout.Role.Back, Close);
        share = SlabLayout.Create(panel, "share", "Share", SlabButton.Size.Regular, SlabLayout.Role.Go, Send);
        float slab = MathF.Max(SlabLayout.WidthFor(cancel, SlabButton.Size.Regular), SlabLayout.WidthFor(share, SlabButton.Size.Regular));
        // Both buttons get one width: the widest that either word or the coins on the share button
        // ask for, but no more than half of the row, so that the pair stays inside the panel.
        slab = MathF.Min(MathF.Max(slab, ShareCoinsKey.Dress(share, SlabButton.Size.Regular)), (inner - SlabLayout.PairGap) / 2);
        float left = (width - 2 * slab - SlabLayout.PairGap) / 2, tall = SlabButton.Height(SlabButton.Size.Regular);
        cancel.Node.Place(left, y, slab, tall);
        share.Node.Place(left + slab + SlabLayout.PairGap, y, slab, tall);
        panel.Size = new(width, y + tall + Pad);
        // Puts in whatever has been drawn by the time the panel is built; later pictures are put
        // in by Draw.
        for (int i = 0; i < thumbs.Length; i++) Fit(thumbs[i], pictures[i]);
        Refresh();
    }

    /// <summary>An empty place for a picture.</summary>
    private static Image Place(Node parent, string name, float x, float y, float width)
    {
        var place = SuperOverDraw.Fill(name + " place", parent, Palette.Page, x, y, width, width * Tall).Node;
        return new Node(name, place).Fill().Add(new Image { KeepAspect = true, Enabled = false, TakesTaps = false });
    }

    private IEnumerator Draw()
    {
        string? managedBy = ManagerName.ManagedBy(GameManager.rirerIraz?.playerName);
        for (int i = 0; i < picks.Count; i++)
        {
            var drawing = ResultShareCard.draw(picks[i].stage, managedBy);
            // Turns true only once the texture is in the array, where Destroyed will find it. If
            // the routine ends at the yield, the drawing still runs to its end, and its texture is
            // disposed of on the main thread because nobody else holds it.
            bool taken = false;
            try
            {
                yield return drawing;
                pictures[i] = drawing.Result;
                taken = true;
            }
            // Somebody closed the popup meanwhile.
            finally { if (!taken) drawing.ContinueWith(late => MainThread.Post(() => late.Result?.Dispose()), TaskScheduler.Default); }
            if (thumbs.Length > 0) Fit(thumbs[i], pictures[i]);
            // The large view and the share button depend on the chosen picture alone, so the
            // others need no refresh.
            if (i == Chosen) Refresh();
        }
    }

    private static void Fit(Image image, Texture? picture)
    {
        image.Enabled = picture != null;
        image.Sprite = picture == null ? null : new Sprite(picture);
    }

    private void Refresh()
    {
        Fit(shown, Picture);
        share.Interactable = Picture != null && !fired;
    }

    public void Choose(int index)
    {
        if (fired || index == Chosen) return;
        Chosen = index;
        for (int i = 0; i < tiles.Length; i++) ChosenLook.Paint(tiles[i], i == Chosen);
        Refresh();
    }

    /// <summary>Only a picture can be shared: without one there'd be coins for nothing.</summary>
    public void Send()
    {
        if (fired || Picture is not { } picture) return;
        fired = true;
        VornAnalytics.logClick(LogKeys.CLICK_OVERLAY, nameof(SharePickerOverlay), true);
        // Takes the texture out of the array before it is handed on. Close destroys the popup, and
        // Destroyed would dispose of the picture that is just being shared.
        pictures[Chosen] = null;
        ResultShareCard.Send(picture, picks[Chosen].caption, picks[Chosen].id);
        Close();
    }

    public void Close()
    {
        fired = true;
        Node.Destroy();
    }

    protected override void Destroyed()
    {
        // Cleared before the callback runs, so that the callback can open a new picker; Show
        // refuses while one is open.
        if (Open == this) Open = null;
        foreach (var picture in pictures) picture?.Dispose();
        closed?.Invoke();
    }
}
