using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class StadiumGroundCare
{
    // What the ground's people wear.
    private static readonly Color32 TEAL = Color.Hex("#3CAE96"), COLLAR = Color.Hex("#F7F5EE"), BADGE = Color.Hex("#E3C15A"), SHORTS = Color.Hex("#C9B98A"), TRAINERS = Color.Hex("#F3EFE4"), SOCKS = Color.Hex("#F4F2EA"), HAIR = Color.Hex("#3A2A20"), SKIN = Color.Hex("#D9A77C"), MATE_HAIR = Color.Hex("#1F1A17"), MATE_SKIN = Color.Hex("#B07B52");

    // What they work with.
    private static readonly Color32 HOSE = Color.Hex("#D8B13A"), NOZZLE = Color.Hex("#3C4642"), BRASS = Color.Hex("#D9A441"), IRON = Color.Hex("#6F7B77"), DRUM_END = Color.Hex("#55605C"), RED = Color.Hex("#C4503E"), SEAT = Color.Hex("#39403D"), WHEEL = Color.Hex("#2B302E"), LAMP = Color.Hex("#F4E9B8"), HEAD = Color.Hex("#59635F"), HEAD_TOP = Color.Hex("#AEB8B3");

    // What lies on the grass, and water.
    private static readonly Color32 WATER = Color.Hex("#F6FBFF"), SHADE = Color.Hex("#183A1E"), WET = Color.Hex("#0E2E16"), ROLLED = Color.Hex("#FFFBEE");
}
