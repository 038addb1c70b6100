using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The large card: his portrait on a stage, his pitch, what he asks, and the ways to him.</summary>
public sealed partial class MarketView
{
    private const float Gauge = 46, GaugeTop = 10, GaugeRight = 12, BadgeSize = 26, BadgeTop = 64, BadgeRight = 22, BadgeGap = 8, OverseasStage = 36,
        InfoPad = 8, NameTall = 22, RoleTall = 16, PitchTop = 10, PitchBottom = 5, StatusRow = 24, ButtonGap = 12, SlideIn = .3f, SlideFrom = 24;

    private float PitchWidest => MathF.Min(width - 40, 250);

    /// <summary>All that stands below his portrait.</summary>
    private float InfoTall => pitchTall + 127;

    /// <param name="slides">His portrait comes in from the right.</param>
    private Node DrawPlayer(Player player, bool slides)
    {
        var card = new Node("player", column).Place(0, 0, column.Width, column.Height);
        card.MoveFirst();
        SuperOverDraw.Fill("card", card, Palette.Card, Side, cardTop, width - 2 * Side, padTop + stageTall + InfoTall + padBottom);
        var hero = DrawStage(card, player, cardTop + padTop);
        DrawInfo(card, player, cardTop + padTop + stageTall);
        if (slides && !ReducedMotion.Enabled) Run(Over(SlideIn, SlidesIn(hero)));
        return card;
    }

    private static Action<float> SlidesIn(Node hero)
    {
        var fade = hero.FindOrAdd<FadeGroup>();
        float home = hero.X;
        fade.Opacity = 0;
        return t => (fade.Opacity, hero.X) = (t * (2 - t), home + SlideFrom * (1 - t) * (1 - t));
    }

    private Node DrawStage(Node card, Player player, float y)
    {
        float wide = width - 2 * Side, side = MathF.Min(wide, stageTall), left = (wide - side) / 2;
        var stage = new Node("stage", card).Place(Side, y, wide, stageTall);
        stage.Add(new Image { Color = Color.Clear });
        stage.Add(new MarketStageInput { onTap = () => page.OpenProfile(player), onSwipe = Step });
        var hero = Face("hero", stage, player, IsSigned(player), left, stageTall - side, side);
        SuperOverDraw.Gauge("rating", stage, player.getOVR(), wide - GaugeRight - Gauge, GaugeTop, Gauge);
        int badges = 0;
        foreach (var trait in Badges(player))
            AttributeBadge.Create(stage, trait, BadgeSize).Node.Place(wide - BadgeRight - BadgeSize, BadgeTop + (BadgeSize + BadgeGap) * badges++, BadgeSize, BadgeSize);
        if (Overseas.Is(player, game.playerTeam))
            OverseasTag.Badge("overseas", stage, OverseasStage, page.ExplainOverseas).Place(side * OverseasTag.ClearOfFace + left - OverseasStage, stageTall - OverseasStage, OverseasStage, OverseasStage);
        return hero;
    }

    private static Node Face(string name, Node parent, Player player, bool signed, float x, float y, float size) =>
        SuperOverDraw.Avatar(name, parent, player, signed ? game.playerTeam.color : kit, x, y, size, AvatarLook.Of(signed ? AvatarMood.Happy : AvatarMood.None));

    private void DrawInfo(Node card, Player player, float y)
    {
        y += InfoPad;
        TalkPieces.Centred(card, "name", player.name, 18, Color.White, player.profile.nationality.getFlagSprite(), 15, y, NameTall, Side);
        y += NameTall + 3;
        TalkPieces.Centred(card, "role", $"{player.age} · {player.getPlayerTypeDescription()}", 12, VornColor.TEXT_MUTED, player.role.sprite, 14, y, RoleTall, Side);
        y += RoleTall + PitchTop;
        TalkPieces.Says(card, "pitch", MarketPitch.Says(player), y, PitchWidest);
        y += pitchTall + PitchBottom;
        bool signed = IsSigned(player);
        if (signed)
        {
            SuperOverDraw.Words("signed", card, "SIGNED", 14, VornColor.TEXT_GOOD, Align.MiddleRight).Node.Place(0, y, width / 2 - 4, StatusRow);
            SuperOverDraw.Words("in_squad", card, "In your squad", 12, VornColor.TEXT_MUTED).Node.Place(width / 2 + 4, y, width / 2 - 4, StatusRow);
        }
        else
        {
            int price = AskingPrice(player, game);
            SuperOverDraw.Label("price", card, utils.getMoneyForDisplay(price), 18, VornColor.PriceColour(price, game.bankBalance), Align.MiddleCentre).Node.Place(0, y, width, StatusRow);
        }
        y += StatusRow + 9;
        List<Node> buttons = [SuperOverDraw.Slab(card, "profile", "Profile", SlabButton.Size.Regular, SlabLayout.Role.Go, () => page.OpenProfile(player))];
        if (!signed) buttons.Add(SuperOverDraw.Slab(card, "offer_contract", "Offer contract", SlabButton.Size.Regular, SlabLayout.Role.Go,
            () => ProjectBaseBehavior.loadPlayerContractNegotitation(player)));
        float wide = buttons.Max(button => button.Width);
        if (!signed) wide = MathF.Min(wide, (width - 32 - ButtonGap) / 2);
        float left = (width - wide * buttons.Count - ButtonGap * (buttons.Count - 1)) / 2;
        for (int i = 0; i < buttons.Count; i++) buttons[i].Place(left + (wide + ButtonGap) * i, y, wide, buttons[i].Height);
    }
}

/// <summary>Taps and swipes on the stage.</summary>
public sealed class MarketStageInput : Component, IClicked, IDragged
{
    private const float SwipeFar = 40, Slip = 15;

    public Action? onTap;

    /// <summary>1 for the next one, -1 for the one before.</summary>
    public Action<int>? onSwipe;
    private Vector2 drag;
    private float farthest;

    // A quick hand presses while the mouse still moves. A swipe that was too short, or taken back, is no click.
    public void PointerClick(PointerEvent e) { if (!e.WasDragged || farthest < Slip) onTap?.Invoke(); }

    public Claim ClaimDrag(Vector2 way) => MathF.Abs(way.X) > MathF.Abs(way.Y) ? Claim.Takes : Claim.Would;

    public void DragBegan(PointerEvent e) => (drag, farthest) = (default, 0);

    public void Dragged(PointerEvent e)
    {
        drag += e.DeltaIn(Node);
        farthest = MathF.Max(farthest, drag.Length());
    }

    public void DragEnded(PointerEvent e) { if (MathF.Abs(drag.X) >= SwipeFar) onSwipe?.Invoke(drag.X < 0 ? 1 : -1); }
}
