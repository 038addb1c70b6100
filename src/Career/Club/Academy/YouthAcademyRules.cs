using System.Globalization;
using System.Text.Json;
using Kestova.Engine;

namespace Kestova.Career;

/// <summary>The academy's numbers, from its rule document or, without a usable one, the built-in rules.</summary>
public static class YouthAcademyRules
{
    public const string Path = "Academy/academy";

    // The document's keys are these names; a key that it leaves out keeps its value here.
    public class Document
    {
        /// <summary>A stored academy of an older version is brought up to this one.</summary>
        public int rulesVersion = 8;
        public List<Level> levels = [];
        public List<ScoutingTier> scoutingTiers = [];
        public List<TrainingTier> trainingTiers = [];
        public int sizeMin = 4, sizeMax = 6;
        public int ageMin = 15, ageMax = 16;
        /// <summary>The length of season that the training steps are written for, in matches.</summary>
        public int reviewSeasonMatches = 14;
        /// <summary>Matches played before the intake arrives.</summary>
        public int intakeRound = 2;
        public int ageLimit = 20;
        public int rangeWidth = 25;
        /// <summary>How much one assessment match narrows the range.</summary>
        public int assessmentNarrowing = 13;
        public int trainingSteps = 4, trainingStepsMin = 2;
        public List<AgeSteps> trainingStepsByAge = [];
        public List<string> roles = [];
    }

    public class Level
    {
        public int level;
        public string name = "";
        /// <summary>The price of reaching this level.</summary>
        public int cost;
        public int places;
        /// <summary>Keys of the level's tiers.</summary>
        public string scouting = "", training = "";
        public string reward = "";
        /// <summary>Number of the ground's picture.</summary>
        public int art = 1;
    }

    /// <summary>The band in which new youngsters' abilities lie.</summary>
    public class ScoutingTier
    {
        public string key = "", name = "";
        public int low, high;
    }

    public class TrainingTier
    {
        public string key = "", name = "";
        /// <summary>Percent.</summary>
        public int boostChance;
    }

    public class AgeSteps
    {
        public int upToAge, steps;
    }

    private static readonly JsonSerializerOptions Reading = new() { IncludeFields = true };
    private static volatile Document? loaded;

    /// <summary>May be asked for on any thread: careers are read on a worker.</summary>
    public static Document Doc
    {
        get
        {
            if (loaded is { } known) return known;
            try
            {
                var document = Resources.Bytes(Path) is { Length: > 0 } text ? JsonSerializer.Deserialize<Document>(text, Reading) : null;
                return loaded = document?.levels is { Count: > 0 } ? document : Fallback();
            }
            catch (Exception error) when (error is IOException or JsonException or UnauthorizedAccessException)
            {
                Log.Exception(error, "academy rules");
                return Fallback();
            }
        }
    }

    /// <summary>Other rules for what follows; null reads the document again.</summary>
    public static void Use(Document? document) => loaded = document;

    public static Document Fallback()
    {
        (string name, int places)[] levels =
        [
            ("Basic academy", 2), ("Local academy", 3), ("District academy", 3), ("Regional academy", 3),
            ("Club academy", 4), ("State academy", 5), ("National academy", 5), ("Academy of excellence", 6),
        ];
        return new Document
        {
            levels = [.. levels.Select((entry, i) => new Level { level = i + 1, name = entry.name, places = entry.places, scouting = "basic", training = "basic" })],
            scoutingTiers = [BasicScouting()],
            trainingTiers = [BasicTraining()],
            roles = ["Batter", "All-rounder", "Bowler", "Keeper"],
        };
    }

    private static ScoutingTier BasicScouting() => new() { key = "basic", name = "Basic", low = 0, high = 35 };
    private static TrainingTier BasicTraining() => new() { key = "basic", name = "Basic", boostChance = 10 };

    public static int SizeMin => Doc.sizeMin;
    public static int SizeMax => Doc.sizeMax;
    public static int AgeLimit => Doc.ageLimit;
    public static int RangeWidth => Doc.rangeWidth;
    public static int Narrowing => Doc.assessmentNarrowing;
    public static int TrainingStepsMin => Math.Max(1, Doc.trainingStepsMin);
    public static int MaxLevel => Doc.levels.Count;
    public static int MaxPlaces => Doc.levels.Select(level => level.places).DefaultIfEmpty().Max();

    public static Level LevelAt(int level) => Doc.levels[Math.Clamp(level, 1, MaxLevel) - 1];

    public static ScoutingTier Scouting(int level)
    {
        var tiers = Doc.scoutingTiers ?? [];
        return tiers.Find(tier => tier.key == LevelAt(level).scouting) ?? tiers.FirstOrDefault() ?? BasicScouting();
    }

    public static TrainingTier Training(int level)
    {
        var tiers = Doc.trainingTiers ?? [];
        return tiers.Find(tier => tier.key == LevelAt(level).training) ?? tiers.FirstOrDefault() ?? BasicTraining();
    }

    /// <summary>Percent.</summary>
    public static int BoostChance(int level) => Training(level).boostChance;

    public static int IntakeRound(int seasonMatches) => Math.Clamp(Doc.intakeRound, 1, Math.Max(1, seasonMatches));

    /// <summary>Training matches that one point of ability takes.</summary>
    public static int TrainingStepsAt(int age)
    {
        var byAge = Doc.trainingStepsByAge;
        return Math.Max(1, byAge is not { Count: > 0 } ? Doc.trainingSteps : (byAge.Find(entry => entry.upToAge >= age) ?? byAge[^1]).steps);
    }

    /// <summary>Shorter seasons need fewer matches for a point.</summary>
    public static int TrainingStepsFor(int seasonMatches, int age)
    {
        int steps = TrainingStepsAt(age);
        if (seasonMatches > 0 && Doc.reviewSeasonMatches > 0)
            steps = (int)MathF.Floor((float)seasonMatches * steps / Doc.reviewSeasonMatches + 0.5f);
        return Math.Max(TrainingStepsMin, steps);
    }

    // The next level that brings something better; 0 when none does.

    public static int LevelWithMorePlaces(int level) => Next(level, next => next.places > LevelAt(level).places);
    public static int LevelWithBetterScouting(int level) => Next(level, next => next.scouting != LevelAt(level).scouting);
    public static int LevelWithBetterTraining(int level) => Next(level, next => next.training != LevelAt(level).training);

    private static int Next(int level, Predicate<Level> better) => Doc.levels.Find(next => next.level > level && better(next))?.level ?? 0;

    /// <summary>A number in [0, 1) that is the same for the same tag and number on every machine.</summary>
    public static float Roll(string tag, int id)
    {
        uint h = StableHash.Of(tag + "#" + id.ToString(CultureInfo.InvariantCulture));
        uint x = (h ^ h >> 13) * 0x9E3779B1;
        return (x ^ x >> 16) % 100000 / 100000f;
    }
}
