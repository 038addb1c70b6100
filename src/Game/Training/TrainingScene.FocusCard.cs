/*
 * Builds the player's card on the focus page: face, rating, name, role, badges, an unfolded trait
 * and the stop button. Heights come first: BuildAssignment asks CardInfoHeight and BuildStrip for
 * theirs, chooses the portrait's size from them, and only then calls BuildCard, which moves the
 * finished strip into the card. TapBadge only changes which trait is open and rebuilds the page.
 * The positions in BuildCard and the sums in CardInfoHeight must therefore be changed together.
 */
using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

// The card of the player whose focus is chosen. A tapped badge unfolds its own card inside it.
public sealed partial class TrainingScene
{
    private const float BadgeStep = AttributeBadge.CardSize + AttributeBadge.Gap;

    /// <summary>A trait's card has just been opened, and must not stay below the page's edge.</summary>
    private bool revealStrip;

    /// <summary>
    /// The last badge needs no gap after it, so one gap is added to the room before dividing. With
    /// a step of 40, a gap of 8 and cw 320 that is 304 / 40, so 7. At least 1, since callers divide
    /// by it.
    /// </summary>
    private static int BadgesPerRow(float cw) => Math.Max(1, (int)((cw - 24 + AttributeBadge.Gap) / BadgeStep));

    /// <summary>
    /// Rounds up: 8 badges at 7 per row give (8 + 6) / 7 = 2 rows, and none give 0.
    /// </summary>
    private static int BadgeRows(Player player, float cw) => (PlayerViewBadges.BadgeAttributes(player).Count + BadgesPerRow(cw) - 1) / BadgesPerRow(cw);

    /// <summary>
    /// What stands below the portrait, without the strip and the card's own edges. The page's
    /// layout counts on it before the card exists.
    /// </summary>
    private static float CardInfoHeight(Player player, float cw, bool hasPlace) =>
        (BadgeRows(player, cw) is var rows and > 0 ? BadgeStep * rows + 50 : 49) + (hasPlace ? SlabButton.Height(SlabButton.Size.Small) + 10 : 0);

    /// <summary>Returns its height.</summary>
    private float BuildCard(Node page, Player player, float top, float cw, float hero, bool hasPlace, bool running, Node? strip)
    {
        float height = hero + 10 + CardInfoHeight(player, cw, hasPlace) + (strip == null ? 0 : strip.Height + 5) + 12;
        var card = Fill("his card", page, Card, Side, top, cw, height).Node;
        float size = MathF.Min(hero, 104);
        // The lower edge stays at 10 + hero whatever the size, so the name row always follows at
        // the same distance.
        var face = Avatar("face", card, player, player.team, (cw - size) / 2, 10 + hero - size, size, AvatarMood.None);
        if (shown is { } before && before.Player != player)
        {
            var squad = GameManager.currentGame.playerTeam.players;
            // The new face comes from the left if he stands earlier in the squad than the one
            // before, else from the right.
            Slide(face, squad.IndexOf(player) < squad.IndexOf(before.Player) ? -28 : 28);
        }
        Gauge("rating", card, player.getOVR(), cw - 52, 10, 40);
        NameRow(card, player, hero, cw);
        RoleLine(card, player, hero + 43.5f, cw);
        float y = hero + 59;
        if (BadgeRows(player, cw) is var rows and > 0)
        {
            PlaceBadges(card, player, y + 7, cw);
            y += BadgeStep * rows - AttributeBadge.Gap + 14;
        }
        if (strip != null)
        {
            // It was made under the page to be measured; its place there means nothing here, so it
            // is set anew.
            strip.SetParent(card, keepPlace: false);
            strip.PlaceFromCorner(8, y + 5, strip.Width, strip.Height);
            y += strip.Height + 5;
        }
        // Only a player in coaching has something to stop, and only then did CardInfoHeight count
        // the button.
        if (!hasPlace) return height;
        var stop = SlabLayout.Create(card, "stop training", "Stop training", SlabButton.Size.Small, SlabLayout.Role.Back, () => StopTraining(player));
        stop.Interactable = !running;
        Place(stop.Node, (cw - stop.Node.Width) / 2, y + 10, stop.Node.Width, stop.Node.Height);
        return height;
    }

    private static void NameRow(Node card, Player player, float hero, float cw)
    {
        var name = Words("name", card, "", 18, Color.White);
        NameFit.Fit(name, player, cw - 45, 18);
        // Flag and name are centred as one, with 21 for the flag of 15 and a gap of 6. With cw 338
        // and a text of 100.4, wide is 103, left 107 and the name starts at 128.
        float wide = MathF.Min(MathF.Ceiling(name.TextWidth) + 2, cw - 45), left = (cw - wide - 21) / 2;
        if (player.profile is { } profile) Picture("flag", card, profile.nationality.getFlagSprite(), left, hero + 21.5f, 15);
        Place(name.Node, left + 21, hero + 18, wide, 22);
    }

    private static void RoleLine(Node card, Player player, float y, float cw)
    {
        var words = Words("role", card, $"{player.age} · {RoleWords.Role(player.role)}", 12, Muted);
        float wide = MathF.Min(words.TextWidth, cw - 43), left = (cw - wide - 19) / 2;
        Place(words.Node, left + 19, y, wide + 2, 15);
        // The order decides: an all-rounder who keeps wicket gets the all-rounder's icon.
        string icon = player.role == PlayerRole.BOWLER ? "bowl" : player.role == PlayerRole.ALL_ROUNDER ? "allrounder" : player.isWicketKeeper() ? "keeper" : "bat";
        Picture("role icon", card, Prefabs.loadSprite("player_icons/" + icon), left, y + .5f, 14);
    }

    // ---- badges ------------------------------------------------------------------------------------------

    /// <summary>Where a badge stands on the card, in centred rows.</summary>
    private static Vector2 BadgePlace(int index, int count, float cw)
    {
        // The last row may be short and is centred by its own count: badge 7 of 8, at 7 per row,
        // stands alone in row 1.
        int perRow = BadgesPerRow(cw), row = index / perRow, inRow = Math.Min(perRow, count - row * perRow);
        return new((cw - BadgeStep * inRow + AttributeBadge.Gap) / 2 + index % perRow * BadgeStep, row * BadgeStep);
    }

    private void PlaceBadges(Node card, Player player, float y, float cw)
    {
        var badges = PlayerViewBadges.BadgeAttributes(player);
        for (int i = 0; i < badges.Count; i++)
        {
            // A variable of its own for each turn, so that each tap handler keeps its own trait.
            var trait = badges[i];
            var at = BadgePlace(i, badges.Count, cw);
            Place(AttributeBadge.Create(card, trait, AttributeBadge.CardSize, () => TapBadge(player, trait)).Node, at.X, y + at.Y, AttributeBadge.CardSize, AttributeBadge.CardSize);
        }
    }

    private void TapBadge(Player player, PlayerAttribute trait)
    {
        if (AttributeStrip.IsOpen(player, trait)) AttributeStrip.Close();
        else
        {
            AttributeStrip.Open(player, trait);
            // Only opening asks the next build to scroll; closing leaves the page where it is.
            revealStrip = true;
        }
        Rebuild();
    }

    /// <summary>The open trait's card, to be hung into the player's.</summary>
    private static Node? BuildStrip(Node page, Player player, float cw)
    {
        var badges = PlayerViewBadges.BadgeAttributes(player);
        int open = badges.FindIndex(trait => AttributeStrip.IsOpen(player, trait));
        // No trait of this player is open.
        if (open < 0) return null;
        var strip = new Node("attribute strip", page);
        // The middle of the badge, less the 8 by which the strip is set in from the card's edge,
        // so that the notch meets its badge.
        float notch = BadgePlace(open, badges.Count, cw).X + AttributeBadge.CardSize / 2 - 8;
        AttributeStrip.BuildCard(strip, player, badges[open], BannerPlayerAttributesConfig.Title(badges[open]), cw - 16, notch, AttributeStrip.TakeFresh(player, badges[open]));
        return strip;
    }

    // ---- motions: they end with what they move -------------------------------------------------------------

    private static void Slide(Node face, float from)
    {
        var group = face.Add(new FadeGroup { Opacity = 0 });
        float home = face.X;
        face.X = home + from;
        // The easing is in the formula, hence Linear: halfway, a quarter of the distance is left
        // (7 of 28) and opacity is .75.
        Tween.Number(0f, 1f, .3f, p => (face.X, group.Opacity) = (home + from * (1 - p) * (1 - p), 1 - (1 - p) * (1 - p))).RealTime().BoundTo(face).Ease(Ease.Linear);
    }

    /// <summary>
    /// Grows from .96 to 1.03 in the first six tenths, then settles at exactly 1.
    /// </summary>
    private static IEnumerator Pop(Node ring) => MotionClock.Over(.28f, p => ring.Scale = new(p < .6f ? .96f + .07f * p / .6f : 1.03f - .03f * (p - .6f) / .4f));
}
