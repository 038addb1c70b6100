using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The strip of faces, and above it when the next ones come.</summary>
public sealed partial class MarketView
{
    private const float FaceTop = 4, FaceWindow = 54, FaceSize = 62, FaceLift = 5, TileGauge = 24, TileGaugeTop = 40, TileGaugeMid = 3, SurnameTop = 63, SurnameTall = 13,
        TileBadge = 16, TileBadgeIn = 3, OverseasFace = 16, OverseasFaceTop = 46, OverseasFaceMid = 29, DealEach = .08f, DealTime = .35f, DealFrom = 14;

    private float TileWidth => (width - 2 * Side - TileGap * (shown.Count - 1)) / shown.Count;

    private void DrawHead(float y)
    {
        var refresh = SuperOverDraw.Slab(column, "refresh_now", "Refresh now", SlabButton.Size.Small, SlabLayout.Role.Go, page.RefreshNow);
        refresh.Place(width - Side - refresh.Width, y + (HeadTall - refresh.Height) / 2, refresh.Width, refresh.Height);
        SuperOverDraw.Name("available", column, MarketScene.NextThreeLine, 12, VornColor.TEXT_MUTED, Align.MiddleLeft).Node.Place(Side, y - 4, width - 2 * Side - refresh.Width - 10, HeadTall + 8);
    }

    private Node DrawTile(Node parent, int i, Player player, float y)
    {
        var tile = DrawFace("face_" + i, parent, player, player == Picked, IsSigned(player), (TileWidth + TileGap) * i + Side, y);
        tile.TakesTaps = true;
        tile.Node.Add(new Button { ShowsStates = false }).OnClick(ButtonClickSound.Play).OnClick(() => Pick(player));
        return tile.Node;
    }

    private Image DrawFace(string name, Node parent, Player player, bool chosen, bool signed, float x, float y)
    {
        float wide = TileWidth;
        var tile = SuperOverDraw.Fill(name, parent, ChosenLook.Fill(chosen), x, y, wide, StripTall);
        var window = new Node("window", tile.Node).Place(0, FaceTop, wide, FaceWindow);
        window.Add<RectClip>();
        Face("face", window, player, signed, (wide - FaceSize) / 2, -FaceLift, FaceSize);
        SuperOverDraw.Gauge("rating", tile.Node, player.getOVR(), wide / 2 + TileGaugeMid, TileGaugeTop, TileGauge);
        int badges = 0;
        foreach (var trait in Badges(player))
            AttributeBadge.Create(tile.Node, trait, TileBadge).Node.Place(wide - TileBadgeIn - TileBadge, TileBadgeIn + (TileBadge + TileBadgeIn) * badges++, TileBadge, TileBadge);
        var surname = SuperOverDraw.Line("surname", tile.Node, "SIGNED", 10, signed ? VornColor.TEXT_GOOD : VornColor.TEXT_MUTED, Align.MiddleCentre);
        surname.Node.Place(2, SurnameTop, wide - 4, SurnameTall);
        if (!signed) NameFit.Fit(surname, player.getShortName(), null, wide - 4, 10);
        if (Overseas.Is(player, game.playerTeam)) OverseasTag.Badge("overseas", tile.Node, OverseasFace).Place(wide / 2 - OverseasFaceMid, OverseasFaceTop, OverseasFace, OverseasFace);
        ChosenLook.Paint(tile, chosen);
        return tile;
    }

    private void DealIn(Node tile, int i)
    {
        if (!deal || ReducedMotion.Enabled) return;
        var fade = tile.Add(new FadeGroup { Opacity = 0 });
        float home = tile.Y;
        Run(Over(DealTime, t => (fade.Opacity, tile.Y) = (t, home - DealFrom * (1 - Ease.OutBackBy(1.2f)(t))), DealEach * i));
    }
}
