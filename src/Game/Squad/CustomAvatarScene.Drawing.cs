using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Lays the page out for its width and draws the look that is being edited wherever it shows.</summary>
public sealed partial class CustomAvatarScene
{
    private Vector2 laidOutSize;
    private float rightInset = Side;

    private VornColor jersey => ClubColours.Shown(playerTeam) ?? VornColor.JERSEY_UNASSIGNED;

    protected override void LateStep() { if (page.Size != laidOutSize) relayout(); }

    // ---- layout -----------------------------------------------------------------------------------

    private void relayout()
    {
        laidOutSize = page.Size;
        // The tools stand in the middle of the gaps beside the portrait.
        float width = page.Width, middle = MathF.Max(ToolWidth / 2, Side + (width - 2 * Side - PortraitSize) / 4);
        shuffleTool.button.Node.Position = new(middle, -60.5f);
        undoTool.button.Node.Position = new(width - middle, -60.5f);
        nameField.Node.Width = MathF.Min(width - 2 * Side, 230);
        // The tiles grow and shrink with the page.
        float at = list.Position;
        layoutBlocks();
        list.Position = at;
        RefreshName();
    }

    private void layoutBlocks()
    {
        bool coloured = EditPlayerModel.TabFor(draft.tab).hairColoured;
        float top = StageHeight + TabHeight + TabBand, line = draft.tab == EditPlayerModel.Part.Skin ? SkinLineHeight : LineHeight;
        partLine.Band(top, line, Side, Side);
        tips.Node.On = draft.tab == EditPlayerModel.Part.Hair;
        colourRow.On = coloured;
        float listTop = top + line + (coloured ? ColourSpace : 0);
        options.Fill(top: listTop);
        SizeGrid(Side);
        if (Layout.PreferredHeight(grid.Node) > options.Height + .5f) SizeGrid(ScrollGutter);
        colourRow.Band(top + line, ColourHeight, Side, rightInset);
    }

    private void SizeGrid(float inset)
    {
        rightInset = inset;
        grid.Padding = new(Side, Side, inset, 0);
        grid.Cell = new(MathF.Floor((page.Width - Side - inset - (Columns - 1) * TileGap) / Columns));
        Layout.Settle(grid.Node);
    }

    private void showTab(EditPlayerModel.Part part, bool animate)
    {
        if (saving) return;
        draft.tab = part;
        foreach (var tile in tiles) tile.fill.Node.Destroy();
        tiles.Clear();
        foreach (var option in EditPlayerModel.OptionsFor(draft.tab)) BuildTile(option);
        layoutBlocks();
        refresh(pop: false);
        ScrollToTab(animate);
        ScrollToWorn();
    }

    private void ScrollToTab(bool animate)
    {
        strip.Stop();
        Tween.KillOf(strip);
        var shown = tabs.Find(view => view.part == draft.tab)!.fill.Node;
        float to = Math.Clamp(shown.X + (.5f - shown.Pivot.X) * shown.Width - strip.Node.Width / 2, 0, strip.Range);
        if (animate) Tween.Number(strip.Offset, to, .25, at => strip.Offset = at).For(strip).BoundTo(strip.Node).OrAtOnce();
        else strip.Offset = to;
    }

    private void ScrollToWorn()
    {
        list.Position = 1;
        int worn = tiles.FindIndex(tile => EditPlayerModel.IsWorn(draft.look, draft.tab, tile.option));
        if (worn < 0) return;
        float bottom = (worn / Columns + 1) * (grid.Cell.Y + TileGap) - TileGap;
        if (bottom > options.Height) list.Offset = bottom - options.Height + Side;
    }

    // ---- drawing -------------------------------------------------------------------------------------

    private void refresh(bool pop)
    {
        Draw(portrait, draft.look, blink: true);
        if (pop) Pop();
        foreach (var view in tabs) DrawTab(view);
        partName.Node.On = draft.tab != EditPlayerModel.Part.Skin;
        partName.Text = EditPlayerModel.NameOf(draft.tab, draft.look);
        var chosen = EditPlayerModel.ChosenColour(draft.look, player.age);
        foreach (var (colour, square) in swatches) ChosenLook.Line(square, EditPlayerModel.IsChosen(colour, chosen));
        bool frosted = draft.look.hairTips;
        tipsPill.Color = frosted ? TipsOn : TipsOff;
        tipsState.Text = frosted ? "On" : "Off";
        tipsState.Color = frosted ? Color.White : VornColor.TEXT_MUTED;
        foreach (var tile in tiles)
        {
            Draw(tile.avatar, EditPlayerModel.WithChoice(draft.look, draft.tab, tile.option));
            ChosenLook.Paint(tile.fill, EditPlayerModel.IsWorn(draft.look, draft.tab, tile.option));
        }
        bool canUndo = draft.history.Count > 0 && !shuffling;
        undoTool.button.Interactable = canUndo;
        undoTool.face.Color = canUndo ? Palette.Action : Palette.Card;
        undoTool.icon.Color = new(1, 1, 1, canUndo ? 1 : .35f);
        undoTool.caption.Color = new(1, 1, 1, canUndo ? 1 : .45f);
    }

    private void Draw(CustomAvatarPrefab face, CustomAvatar look, bool blink = false)
    {
        face.settle();
        face.draw(look, jersey, player.age, AvatarLook.Of(AvatarMood.None, blink));
    }

    private void DrawTab(TabView view)
    {
        var look = draft.look;
        bool current = view.part == draft.tab;
        view.fill.Color = current ? Palette.ChosenTab : Palette.Sunk;
        view.indicator.Enabled = current;
        var worn = EditPlayerModel.Get(look, view.part);
        bool wears = worn != null || view.part == EditPlayerModel.Part.Skin;
        view.cover.Color = view.fill.Color.WithAlpha(wears ? 0 : .7f);
        // What isn't worn shows, dimmed, what could be.
        var example = wears ? null : EditPlayerModel.OptionsFor(view.part).Find(option => option.sprite != null);
        if (view.avatar != null) { Draw(view.avatar, example == null ? look : EditPlayerModel.WithChoice(look, view.part, example)); return; }

        var detail = view.detail!;
        detail.Sprite = (worn ?? example?.sprite) is { } path ? Prefabs.loadSprite(path) : null;
        detail.Enabled = detail.Sprite != null;
        var greying = AvatarArt.GreyingFor(look, player.age);
        if (EditPlayerModel.TabFor(view.part).hairColoured)
            AvatarArt.Paint(detail, AvatarArt.Hair, AvatarArt.Aged(AvatarArt.Tone(look.hairColor), view.part == EditPlayerModel.Part.Brows ? greying.brows : greying.hair, 1));
        if (view.face == null) return;
        view.face.Sprite = Prefabs.loadSprite(AvatarArt.FaceFor(look, player.age));
        AvatarArt.Paint(view.face, AvatarArt.Skin, AvatarArt.Tone(look.skinColor));
    }

    private void RefreshName()
    {
        nameLabel.Text = typedName.Length > 0 && nameField.Text != untouchedName ? typedName : player.name;
        const float inset = 6;
        float most = page.Width - 2 * Side - 2 * inset - NameGap - EditButton.SmallFace, width = MathF.Min(MathF.Ceiling(nameLabel.TextWidth) + 1, most);
        nameButton.Node.Width = width + 2 * inset + NameGap + EditButton.SmallFace;
        SuperOverDraw.Place(nameLabel.Node, inset, 6, width, 20);
    }

    private void Pop()
    {
        var him = portrait.Node;
        const float rest = PortraitSize / 100;
        Tween.KillOf(him);
        him.Scale = new(.97f * rest);
        new Sequence(him).Append(Tween.Scale(him, 1.035f * rest, .12)).Append(Tween.Scale(him, rest, .1).Ease(Ease.InOutQuad)).BoundTo(him).OrAtOnce();
    }

    private void Nod()
    {
        var him = portrait.Node;
        Tween.CompleteOf(him);
        float rest = him.Y;
        new Sequence(him).Append(Sway(rest - 5, .15)).Append(Sway(rest + 2, .15)).Append(Sway(rest, .2)).BoundTo(him).OrAtOnce();

        Tween Sway(float to, double seconds) => Tween.MoveY(him, to, seconds).Ease(Ease.InOutSine);
    }
}
