using System.Globalization;

namespace Kestova.Career;

/// <summary>The head coach reads the pitch before the match.</summary>
public static partial class PitchWords
{
    /// <summary>The user's bowlers, and how many of them are outside the eleven.</summary>
    public readonly record struct Attack(int spinners, int spinnersOut, int seamers, int seamersOut);

    public static string ReadTitle(string? coach) => string.IsNullOrEmpty(coach) ? "Pitch report" : coach + "'s read";

    /// <param name="call">1 bat first, -1 bowl first, 0 no matter.</param>
    public static string ReadLine(int call, bool evening, PitchReport.Attack us, PitchReport.Attack them)
    {
        if (call == 0) return evening ? ReadEvenTonight : ReadEven;
        if (call > 0)
            return us.spin < them.spin
                ? "Bat first, boss. It'll turn after the break. Don't chase against their spinners."
                : "Bat first, boss. It'll turn after the break and we've the spinners for it.";
        if (evening && them.spin > 0) return "Bowl first, boss. The dew comes in the chase and their spinners lose grip.";
        return us.seam < them.seam
            ? "Bowl first, boss. It'll nip about early. Better we have the new ball than them."
            : "Bowl first, boss. It'll nip about early for our seamers.";
    }

    public static string TheirChoice(bool theyBat, bool evening, int format, string? pitchType)
    {
        string late = Digits(format / 2 + 1), grip = GripOver(pitchType, format);
        if (theyBat)
            return evening
                ? $"They'll bowl in the dew, boss. Their spinners lose grip from over {late}."
                : $"They'll bowl on it when it turns, boss. Get ahead before over {grip}.";
        return evening
            ? $"They chase in the dew, boss. Bowl the spinners before over {late}."
            : $"We bowl last on it, boss. It turns most from over {grip}: keep the spinners back.";
    }

    public static string Where(string? pitchType, MatchTime.Time time)
    {
        var pitch = PitchConditions.getAllPitchConditions().Find(pitch => pitch.type == pitchType) ?? PitchConditions.MIXED;
        return $"{pitch.Name} · {MatchTime.NameOf(time)}";
    }

    /// <summary>The coach's line about the pitch, for about half the fixtures.</summary>
    /// <param name="pick">The line asks for a change of the eleven.</param>
    public static string? Read(
        string? pitchType, MatchTime.Time time, string key, Attack ours, out bool pick, int format, bool cloudy)
    {
        pick = false;
        uint hash = MatchTime.Hash(key + "|read");
        string art = ArtOf(pitchType);
        (string[]? Pick, string[] Use, bool Spin)? pools = (PitchPhase.Evening(time), art) switch
        {
            (false, "cracked") => (TurnLines, TurnUseLines, true),
            (false, "green") => cloudy ? (GreenCloudLines, GreenCloudUseLines, false) : (SeamLines, SeamUseLines, false),
            (false, "mixed") when cloudy => (CloudLines, CloudUseLines, false),
            (false, _) => null,
            (true, "cracked") => (DewTurnLines, DewTurnUseLines, true),
            (true, "mixed") => (null, DewEarlyLines, true),
            (true, _) => (DewLines, DewUseLines, false),
        };
        if (pools is not { } pool || hash / 3 % 2 == 1) return null;

        var (count, benched) = pool.Spin ? (ours.spinners, ours.spinnersOut) : (ours.seamers, ours.seamersOut);
        if (count < 1) return null;
        if (pool.Pick == null)
        {
            if (count - benched < 1) return null;
        }
        else pick = benched > 0;

        string[] lines = pick ? pool.Pick! : pool.Use;
        return Braces.Fill(lines[hash % lines.Length],
            ("late", format * 3 / 6 + 1), ("grip", GripOver(pitchType, format)), ("seam", cloudy ? format * 24 / 30 : format * 3 / 6));
    }

    /// <summary>What rain will do to the ball, when play goes on after it.</summary>
    public static string? RainRead(RainPlan? plan, int format, string? key)
    {
        if (plan == null) return null;
        string[]? lines = RainWords.KindOf(plan, format) switch
        {
            RainWords.CoachKind.Chase => RainChaseLines,
            RainWords.CoachKind.First => RainFirstLines,
            _ => null,
        };
        return lines == null ? null : Braces.Fill(RainWords.Pick(lines, key ?? ""), ("over", plan.over));
    }

    /// <summary>The first over of the chase in which the ball grips in full, counted from 1.</summary>
    private static string GripOver(string? pitchType, int format) =>
        Digits(PitchPhase.GripsFrom(PitchPhase.SurfaceOf(pitchType), format) + 1);

    private static string Digits(int number) => number.ToString(CultureInfo.InvariantCulture);
}
