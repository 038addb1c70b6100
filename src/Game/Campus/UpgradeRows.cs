/*
 * Lays out the rows of an upgrade panel in a box that the caller supplies, at heights that the
 * caller chooses. Reputation measures its value first and gives Titled the width that is left for
 * the detail line. Choice stands apart from both and sets two slabs side by side. Nothing is kept
 * between calls.
 */
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

/// <summary>What the panels of all upgrades say and ask alike.</summary>
public static class UpgradeRows
{
    public const float Height = 36;

    /// <summary>The club's reputation now, and with the upgrade.</summary>
    public static void Reputation(Node box, float y, float width, int now, int after)
    {
        var value = Words("Reputation value", box, now == after ? $"{now}" : $"{now} → {after}", 14, now == after ? Color.White : Gold, Align.MiddleRight, width - 100, y, 90, Height);
        const string why = "More fans and better players", where = " in the Market";
        // The value ends 10 short of the right edge and the detail starts at 10, so 28 leaves a
        // gap of 8. With a width of 300 and a value 40 wide, the detail gets 232 and ends at 242,
        // where the value begins at 250.
        float room = width - 28 - value.TextWidth;
        Titled(box, "Reputation", Typesetter.Width(why + where, 10) > room ? why : why + where, y, width, room);
    }

    /// <summary>A title with a smaller line below it.</summary>
    public static void Titled(Node box, string title, string detail, float y, float width, float detailWidth)
    {
        Words(title, box, title, 14, Color.White, Align.MiddleLeft, 10, y + 2, width - 120, 19);
        YouthAcademyUIFactory.FitLine(Words(title + " detail", box, detail, 10, VornColor.TEXT_FAINT, Align.MiddleLeft, 10, y + 20, detailWidth, 14), detailWidth);
    }

    /// <summary>"Cancel" beside the way on, which is returned.</summary>
    public static Button Choice(Node box, float middle, float width, Action cancel, string name, string words, Action action)
    {
        // Margins and gap are 10 each: a width of 300 gives halves of 135, at 10 and 155.
        float each = (width - 30) / 2;
        var size = each >= SlabButton.MinWidth(SlabButton.Size.Regular) ? SlabButton.Size.Regular : SlabButton.Size.Small;
        Half("Cancel upgrade", "Cancel", SlabLayout.Role.Back, 10, cancel);
        return Half(name, words, SlabLayout.Role.Go, each + 20, action);

        Button Half(string name, string words, SlabLayout.Role role, float x, Action action)
        {
            var slab = SlabLayout.Create(box, name, words, size, role, action);
            slab.Node.Place(x, middle - SlabButton.Height(size) / 2, each, SlabButton.Height(size));
            return slab;
        }
    }
}
