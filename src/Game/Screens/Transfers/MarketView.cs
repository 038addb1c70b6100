/*
 * Draws the transfer market page: a large portrait of one picked player with his words, price and
 * buttons, above a strip of tiles for the whole list. Show takes the list, settles who is picked
 * and asks for a layout; Layout then throws away the old nodes and builds new ones from shown and
 * picked. Taps on tiles and swipes on the stage, which MarketStageInput turns into steps, both end
 * in Pick, which asks for another layout.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The free agents: one on a stage with his pitch and his price, and all of them in a strip below.</summary>
public sealed class MarketView : PageView
{
    private const float Tabs = 40, Side = 10, Info = 127, Strip = 80, TileGap = 6, Hero = 140;
    private static readonly Color card = Color.Bytes(48, 49, 49);
    private static readonly VornColor kit = new("#808080");

    private MarketScene page = null!;
    private Node column = null!;
    private List<Player> shown = [];
    private Player? picked;
    /// <summary>
    /// One-shot requests for the next layout: deal drops the tiles in one after another, slide
    /// brings the portrait in from the side. Layout clears both at its end, so a later layout, say
    /// after a resize, doesn't replay them.
    /// </summary>
    private bool deal, slide;

    private static Game game => GameManager.currentGame;

    public static MarketView Build(MarketScene page, Node safeArea) => Hang("market", safeArea, 1, new MarketView { page = page });

    public bool HasPlayers => shown.Count > 0;

    public void Show(List<Player> players, bool dealIn)
    {
        (shown, deal) = (players, dealIn);
        // A pick that is still in the new list is kept, so new data doesn't move the user.
        // Otherwise the first unsigned player is taken, then the first of all: with A signed and B
        // and C free, B. An empty list leaves null, and Layout then draws nothing.
        if (picked == null || !players.Contains(picked)) picked = players.Find(player => !game.market.isSigned(player)) ?? players.FirstOrDefault();
        MarkForLayout();
    }

    private void Pick(Player player)
    {
        if (player == picked) return;
        (picked, slide, deal) = (player, true, false);
        MarkForLayout();
    }

    /// <summary>
    /// Wraps round at both ends; adding Count keeps the left side of % from going negative. With
    /// five players, -1 from index 0 gives (0 - 1 + 5) % 5 = 4. With one player the step lands on
    /// himself and Pick returns early.
    /// </summary>
    private void Step(int by) { if (picked != null) Pick(shown[(shown.IndexOf(picked) + by + shown.Count) % shown.Count]); }

    public static string HeadLine(int matchesToNext) =>
        matchesToNext < 1 ? "New players next season" : $"New players in {matchesToNext} {(matchesToNext == 1 ? "match" : "matches")}";

    /// <summary>What he asks for one season, without any promise.</summary>
    public static int AskingPrice(Player player, Game game) => SeasonContract.OfferPrice(player, game, SeasonContract.StartFor(player, game), 1, 0, 0);

    protected override void Layout(float width, float height)
    {
        // Running animations hold nodes that are destroyed next, so they must stop first.
        StopRoutines();
        foreach (var old in Node.Children.ToArray()) old.Destroy();
        if (picked is not { } player) return;
        // Must exist before the heights are worked out, because Pitch hangs its trial bubbles on
        // it even when it only measures.
        column = new Node("column", Node).Place(0, Tabs, width, height - Tabs);
        height -= Tabs;
        // Works upward from the bottom edge: the strip, the line above it, then the room left for
        // the card. The tallest bubble in the list is reserved whoever is picked, so the price and
        // buttons stay in place from one player to the next.
        float strip = height - Side - Strip, head = strip - 34, pitch = shown.Max(other => Pitch(other, width, null));
        // The portrait takes the free room, from 0 to Hero, and a quarter of any surplus pushes
        // the card down. With a height of 600 and a bubble of 46, head is 436, so 223 is free:
        // stage is 140 and top is 8 + 83 / 4 = 28.75.
        float stage = Math.Clamp(head - 40 - Info - pitch, 0, Hero), top = 8 + MathF.Max(0, head - 40 - Info - pitch - stage) / 4;
        SuperOverDraw.Fill("card", column, card, Side, top, width - 2 * Side, 10 + stage + Info + pitch + 12);
        DrawStage(player, top + 10, width - 2 * Side, stage);
        DrawInfo(player, top + 10 + stage, width, pitch);
        DrawHead(head, width);
        float tile = (width - 2 * Side - TileGap * (shown.Count - 1)) / shown.Count;
        for (int i = 0; i < shown.Count; i++) DrawTile(shown[i], i, Side + (tile + TileGap) * i, strip, tile);
        deal = slide = false;
    }

    private void DrawStage(Player player, float y, float width, float height)
    {
        var stage = new Node("stage", column).Place(Side, y, width, height);
        stage.Add(new Image { Color = Color.Clear });
        stage.Add(new MarketStageInput { onTap = () => page.OpenProfile(player), onSwipe = Step });
        float side = MathF.Min(width, height);
        var hero = Face("hero", stage, player, (width - side) / 2, height - side, side);
        if (slide && !ReducedMotion.Enabled)
        {
            var fade = hero.FindOrAdd<FadeGroup>();
            // Eases out to home from 24 to the right: halfway through, the opacity is .75 and 6
            // remain. The side is the same for both swipe directions.
            float home = hero.X;
            Run(Over(.3f, t => (fade.Opacity, hero.X) = (t * (2 - t), home + 24 * (1 - t) * (1 - t))));
        }
        SuperOverDraw.Gauge("rating", stage, player.getOVR(), width - 58, 10, 46);
        int badges = 0;
        foreach (var trait in TransferMarketView.Badges(player)) AttributeBadge.Create(stage, trait, 26).Node.Place(width - 48, 64 + 34 * badges++, 26, 26);
        if (Overseas.Is(player, game.playerTeam))
            OverseasTag.Badge("overseas", stage, 36, ExplainOverseas).Place((width - side) / 2 + side * OverseasTag.ClearOfFace - 36, height - 36, 36, 36);
    }

    private static void ExplainOverseas() => CoachSpeechOverlay.Explain(Overseas.CoachTitle, Overseas.CoachLine(Overseas.InSquad(game.playerTeam)));

    private static Node Face(string name, Node parent, Player player, float x, float y, float size)
    {
        bool signed = game.market.isSigned(player);
        return SuperOverDraw.Avatar(name, parent, player, signed ? game.playerTeam.color : kit, x, y, size, AvatarLook.Of(signed ? AvatarMood.Happy : AvatarMood.None));
    }

    /// <summary>
    /// The Info constant is the sum of the fixed rows here: 64 down to the price, 33 more to the
    /// buttons and 30 for their height make 127. The bubble's height comes on top, so moving a row
    /// means changing Info too.
    /// </summary>
    private void DrawInfo(Player player, float y, float width, float pitch)
    {
        Centred("name", player.name, 18, Color.White, player.profile.nationality.getFlagSprite(), 15, y + 8, 22);
        Centred("role", $"{player.age} · {player.getPlayerTypeDescription()}", 12, VornColor.TEXT_MUTED, player.role.sprite, 14, y + 33, 16);
        Pitch(player, width, y + 59);
        y += 64 + pitch;
        bool signed = game.market.isSigned(player);
        int price = AskingPrice(player, game);
        SuperOverDraw.Label("price", column, signed ? "SIGNED · in your squad" : utils.getMoneyForDisplay(price), signed ? 14 : 18,
            signed ? VornColor.TEXT_GOOD : VornColor.PriceColour(price, game.bankBalance), Align.MiddleCentre).Node.Place(0, y, width, 24);
        List<Node> buttons = [SuperOverDraw.Slab(column, "profile", "Profile", SlabButton.Size.Regular, SlabLayout.Role.Go, () => page.OpenProfile(player))];
        if (!signed) buttons.Add(SuperOverDraw.Slab(column, "offer_contract", "Offer contract", SlabButton.Size.Regular, SlabLayout.Role.Go, () => ProjectBaseBehavior.loadPlayerContractNegotitation(player)));
        // Both buttons get the width of the wider one, capped so that two fit: at a width of 360
        // the cap is 158. Two buttons 120 wide start at (360 - 240 - 12) / 2 = 54.
        float wide = MathF.Min(buttons.Max(button => button.Width), (width - 44) / 2), left = (width - wide * buttons.Count - 12 * (buttons.Count - 1)) / 2;
        for (int i = 0; i < buttons.Count; i++) buttons[i].Place(left + (wide + 12) * i, y + 33, wide, 30);

        void Centred(string name, string words, int size, Color color, Sprite? icon, float iconSize, float top, float tall)
        {
            var label = SuperOverDraw.Name(name, column, words, size, color, Align.MiddleLeft);
            float text = MathF.Min(MathF.Ceiling(label.TextWidth) + 2, width - 20 - iconSize - 6), x = (width - text - iconSize - 6) / 2;
            SuperOverDraw.Picture(name + "_icon", column, icon).Node.Place(x, top + (tall - iconSize) / 2, iconSize, iconSize);
            label.Node.Place(x + iconSize + 6, top, text, tall);
        }
    }

    /// <summary>What he says for himself, under his portrait. Returns the bubble's height.</summary>
    /// <param name="y">None only measures it.</param>
    private float Pitch(Player player, float width, float? y)
    {
        const float padX = 10, padY = 8, tail = 10;
        var bubble = new Node("pitch", column);
        var words = SuperOverDraw.Label("words", bubble, MarketPitch.Says(player), 12, SpeechRow.CoachWords, Align.MiddleCentre);
        // The bubble is at most 250 wide, less on a narrow page, and the text gets that minus the
        // padding: up to 230 at a width of 360. The height follows from the text at this width.
        float text = MathF.Min(MathF.Ceiling(words.TextWidth) + 2, MathF.Min(width - 40, 250) - 2 * padX), tall = SuperOverDraw.Height(words, text) + 2 * padY;
        if (y is not { } top) { bubble.Destroy(); return tall; }
        bubble.Place((width - text) / 2 - padX, top, text + 2 * padX, tall);
        bubble.Add(new Image { Color = SpeechRow.CoachFill, TakesTaps = false });
        SuperOverDraw.Fill("tail", bubble, SpeechRow.CoachFill, (text + 2 * padX - tail) / 2, -tail / 2, tail, tail).Node.Turn = 45;
        words.Node.MoveLast();
        words.Node.Place(padX, padY, text, tall - 2 * padY);
        return tall;
    }

    private void DrawHead(float y, float width)
    {
        var refresh = SuperOverDraw.Slab(column, "refresh_now", "Refresh now", SlabButton.Size.Small, SlabLayout.Role.Go, page.RefreshNow);
        refresh.Place(width - Side - refresh.Width, y, refresh.Width, 26);
        SuperOverDraw.Name("available", column, MarketScene.NextThreeLine, 12, VornColor.TEXT_MUTED, Align.MiddleLeft).Node.Place(Side, y, width - 3 * Side - refresh.Width, 26);
    }

    private void DrawTile(Player player, int i, float x, float y, float width)
    {
        bool signed = game.market.isSigned(player), chosen = player == picked;
        var tile = SuperOverDraw.Fill("face_" + i, column, ChosenLook.Fill(chosen), x, y, width, Strip);
        var window = new Node("window", tile.Node).Place(0, 4, width, 54);
        window.Add<RectClip>();
        // The portrait is 62 tall in a window of 54 and starts 5 above it, so the clip trims 5
        // from the top and 3 from the bottom.
        Face("face", window, player, (width - 62) / 2, -5, 62);
        SuperOverDraw.Gauge("rating", tile.Node, player.getOVR(), width / 2 + 3, 40, 24);
        int badges = 0;
        foreach (var trait in TransferMarketView.Badges(player)) AttributeBadge.Create(tile.Node, trait, 16).Node.Place(width - 19, 3 + 19 * badges++, 16, 16);
        if (Overseas.Is(player, game.playerTeam)) OverseasTag.Badge("overseas", tile.Node, 16).Place(width / 2 - 29, 46, 16, 16);
        var name = SuperOverDraw.Line("surname", tile.Node, "SIGNED", 10, signed ? VornColor.TEXT_GOOD : VornColor.TEXT_MUTED, Align.MiddleCentre);
        name.Node.Place(2, 63, width - 4, 13);
        if (!signed) NameFit.Fit(name, player.getShortName(), null, width - 4, 10);
        ChosenLook.Paint(tile, chosen);
        tile.TakesTaps = true;
        tile.Node.Add(new Button { ShowsStates = false }).OnClick(ButtonClickSound.Play).OnClick(() => Pick(player));
        if (!deal || ReducedMotion.Enabled) return;
        // Invisible from the start, because later tiles wait .08 longer each before their own
        // animation runs; the fourth waits .24.
        var fade = tile.Node.Add(new FadeGroup { Opacity = 0 });
        float home = tile.Node.Y;
        Run(Over(.35f, t => (fade.Opacity, tile.Node.Y) = (t, home - 14 * (1 - Ease.OutBackBy(1.2f)(t))), .08f * i));
    }
}

/// <summary>Taps and swipes on the stage.</summary>
public sealed class MarketStageInput : Component, IClicked, IDragged
{
    private const float Far = 40;

    public Action? onTap;

    /// <summary>1 for the next one, -1 for the one before.</summary>
    public Action<int>? onSwipe;
    /// <summary>
    /// Net sideways movement of the current drag: going back cancels going forth, and DragBegan
    /// clears it for the next one.
    /// </summary>
    private float across;

    public void PointerClick(PointerEvent e) => onTap?.Invoke();

    public void DragBegan(PointerEvent e) => across = 0;

    public void Dragged(PointerEvent e) => across += e.DeltaIn(Node).X;

    /// <summary>
    /// A drag of -55 goes left and asks for the next player; one of 30 stays below Far and is
    /// dropped.
    /// </summary>
    public void DragEnded(PointerEvent e) { if (MathF.Abs(across) >= Far) onSwipe?.Invoke(across < 0 ? 1 : -1); }
}
