/*
 * Holds the fixed colours that the rest of BuildersGraphic paints with, turned from hex once for
 * the type and shared by its instances. Where a translucent, darker or lighter tone is wanted, the
 * drawing methods pass one of them through GroundCarePen.Fade or Tone.
 */
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class BuildersGraphic
{
    private static readonly Color32 SHADE = Color.Hex("#183A1E"), DUST = Color.Hex("#EEE4CE"), GLINT = Color.Hex("#FFFFFF"), BOARD_EDGE = Color.Hex("#3B3F45");

    // Tower cranes and vehicles.
    private static readonly Color32 PAINT = Color.Hex("#D9432B"), PAINT_SHADE = Color.Hex("#A22E1E"), PAINT_DARK = Color.Hex("#5E1A12"), WEIGHT = Color.Hex("#8E969C"), WEIGHT_SHADE = Color.Hex("#6C7379"), CAB = Color.Hex("#F2F4F1"), GLASS = Color.Hex("#2F4A59"), CABLE = Color.Hex("#30343A"), HOOK = Color.Hex("#F2C230"), PAD = Color.Hex("#B9B4A6"), TYRE = Color.Hex("#22262B"), HUB = Color.Hex("#B9BEC2"), CHASSIS = Color.Hex("#3B4046"), BED = Color.Hex("#C9CED1");

    // Scaffolds and tools.
    private static readonly Color32 GEAR_STEEL = Color.Hex("#59626A"), GEAR_SHADE = Color.Hex("#3F474E"), BOARD = Color.Hex("#D9A866"), BUCKET = Color.Hex("#7D868C"), ROPE = Color.Hex("#30343A"), LADDER = Color.Hex("#E0B878"), STEEL = Color.Hex("#565E66"), BARROW = Color.Hex("#D9432B"), TIMBER = Color.Hex("#D9A866"), LAY_TURF = Color.Hex("#4F9A3E"), LAY_ROLLED = Color.Hex("#3F7F33");

    // What builders wear.
    private static readonly Color32 HAT = Color.Hex("#F6C431"), WHITE_HAT = Color.Hex("#F4F4EF"), VEST = Color.Hex("#F47C20"), BAND = Color.Hex("#FBF3C4"), SHIRT = Color.Hex("#55708C"), TROUSERS = Color.Hex("#39434F"), BOOTS = Color.Hex("#6A4A2E");

    /// <summary>
    /// Picked by the man's index modulo the array's length, so a man keeps his looks from frame to
    /// frame. Both arrays hold five, which ties skin to hair: index 7 takes the third of each. A
    /// change to one length alone would break up the pairs.
    /// </summary>
    private static readonly Color32[]
        SKIN = [Color.Hex("#D9A77C"), Color.Hex("#8D5B3B"), Color.Hex("#C78F63"), Color.Hex("#E4BC94"), Color.Hex("#A9744C")],
        HAIR = [Color.Hex("#3A2A20"), Color.Hex("#1D1612"), Color.Hex("#5A3A22"), Color.Hex("#6B4A2C"), Color.Hex("#2A1E18")];
}
