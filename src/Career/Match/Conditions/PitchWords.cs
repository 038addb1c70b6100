using System.Globalization;

namespace Kestova.Career;

public static partial class PitchWords
{
    /// <summary>The chip's title.</summary>
    public const string Pitch = "Pitch";
    /// <summary>The spin figure from which a gripping pitch counts as a big turner.</summary>
    public const int BigTurnFrom = 4;
    public const string ReadEven = "It plays the same both ways today, boss. Your call.";
    public const string ReadEvenTonight = "It plays the same both ways tonight, boss. Your call.";

    /// <summary>The longest line that fits when a spinner comes on.</summary>
    private const int LongestSpinLine = 48;

    public static string ArtOf(string? type) =>
        type == PitchConditions.GREEN_BELT.type ? "green"
        : type == PitchConditions.FLAT_TRACK.type ? "flat"
        : type == PitchConditions.CRACKED_AND_UNEVEN.type ? "cracked"
        : "mixed";

    public static string TypeOf(string? word) => word switch
    {
        "green" => PitchConditions.GREEN_BELT.type,
        "flat" => PitchConditions.FLAT_TRACK.type,
        "cracked" => PitchConditions.CRACKED_AND_UNEVEN.type,
        _ => PitchConditions.MIXED.type,
    };

    public static string Signed(int points) =>
        points == 0 ? "" : (points > 0 ? "+" : "−") + Math.Abs(points).ToString(CultureInfo.InvariantCulture);

    public static string Name(PitchPhase.Kind kind) => kind switch
    {
        PitchPhase.Kind.Seaming => "Seaming",
        PitchPhase.Kind.Wearing => "Wearing",
        PitchPhase.Kind.Turning or PitchPhase.Kind.Gripping => "Turning",
        PitchPhase.Kind.Dew => "Dew",
        PitchPhase.Kind.Wet => "Wet ball",
        _ => "",
    };

    public static string ForBowler(BowlingStyle? style, int lift) =>
        style == null || lift == 0 ? ""
        : style.isSpin() ? "Spin " + Signed(lift)
        : style.isSeam() ? "Seam " + Signed(lift)
        : "";

    /// <summary>Whether the pitch helps the user's side now.</summary>
    public static bool WithYou(PitchPhase.Now now, bool userBowls) => userBowls ? now.own > 0 : now.own < 0;

    public static bool Spins(Player? bowler) => bowler?.bowlerType?.style?.isSpin() == true;
}
