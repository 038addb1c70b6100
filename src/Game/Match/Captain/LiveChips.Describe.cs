using Kestova.Career;

namespace Kestova.Screens;

public sealed partial class LiveChips
{
    private const string NextWord = "Next", NextInWord = "Next in";

    /// <summary>What a chip shows.</summary>
    /// <param name="id">Names its subject: with another one the chip's words turn over.</param>
    public sealed record Chip(Page page, string id)
    {
        /// <summary>A small word before the value.</summary>
        public string? label { get; init; }
        public string? value { get; init; }

        /// <summary>A small word after the value.</summary>
        public string? balls { get; init; }

        /// <summary>Asks for the player's attention.</summary>
        public bool bad { get; init; }

        /// <summary>The value is a name, and may be cut.</summary>
        public bool isName { get; init; }

        /// <summary>Opens nothing.</summary>
        public bool plain { get; init; }

        /// <summary>When it changes, the chip jumps.</summary>
        public int number { get; init; }
        public RainRules.Sky sky { get; init; }
        public string? parLabel { get; init; }
        public string? parValue { get; init; }
        public string? parSmall { get; init; }

        /// <summary>The pitch helps the player's side.</summary>
        public bool gold { get; init; }
        public string? art { get; init; }

        public bool hasPar => !string.IsNullOrEmpty(parValue);
    }

    public static List<Chip> Describe(Inning inning, bool raining)
    {
        var match = MatchController.currentMatchController;
        bool live = match != null && match.currentInning == inning;
        var lineup = inning.battingTeam.isUserTeam() ? NextIn(inning) : NextToBowl(inning);
        List<Chip> chips = [lineup with { plain = inning.isSuperOver }, FreeHit.IsNext(inning) ? new(Page.FreeHit, "free hit") { value = "Free hit" } : Stand(inning)];
        if (live && match!.scorecard != null && PitchPhase.Of(match.scorecard) is { kind: not PitchPhase.Kind.None } phase) chips.Add(Pitch(match.scorecard, inning, phase));
        if (live && RainRules.Due(match) is { } forecast) chips.Add(Rain(match!, forecast));
        chips.Add(new(Page.Info, "info")
        {
            sky = match?.scorecard != null ? RainRules.SkyOf(match, raining) : raining ? RainRules.Sky.Rain : RainRules.Sky.SunAndCloud,
        });
        return chips;
    }

    private static Chip NextIn(Inning inning)
    {
        int next = inning.nextBatsman;
        if (next > inning.getMaxWickets() || next >= inning.battingEleven.batters.Count || inning.battingEleven[next]?.batsman is not { } player)
            return new(Page.Lineup, "last pair") { value = "Last pair" };
        string name = player.getShortName();
        return new(Page.Lineup, player.name ?? name) { label = NextInWord, value = name, isName = true };
    }

    /// <summary>While an over is bowled the chip already names the bowler of the next, or asks for one. Between two overs he isn't next any more: his over is.</summary>
    private static Chip NextToBowl(Inning inning)
    {
        int over = inning.getOversCompleted() + 1, overs = inning.getNumOversInMatch();
        string? Name(int k) => inning.getBowlerForOver(k)?.getShortName();
        Chip Pick(int k) => new(Page.Lineup, $"pick {k}") { label = $"Over {k}", value = "Pick", bad = true };
        Chip Named(string id, string label, string name) => new(Page.Lineup, id) { label = label, value = name, isName = true };
        string last = inning.isSuperOver ? "Super over" : "Last over";

        if (inning.isEndOfInning()) return Named("done", last, inning.getLastBallBowler()?.player.getShortName() ?? "");
        if (Name(over) is not { } bowler) return Pick(over);
        if (over == overs) return Named($"last {bowler}", last, bowler);
        if (BowlerChoice.OverToChoose(inning) == over) return Named($"over {over} {bowler}", $"Over {over}", bowler);
        return Name(over + 1) is { } next ? Named($"next {next}", NextWord, next) : Pick(over + 1);
    }

    private static Chip Stand(Inning inning)
    {
        var stands = inning.getPartnerships();
        var now = stands.Count > 0 ? stands[^1] : null;
        return new(Page.Stand, $"stand {stands.Count}") { label = "Stand", value = $"{now?.runs ?? 0}", balls = $"({now?.balls ?? 0})", number = now?.runs ?? 0 };
    }

    private static Chip Pitch(Scorecard scorecard, Inning inning, PitchPhase.Now phase) => new(Page.Pitch, $"pitch {phase.kind}")
    {
        label = PitchWords.Pitch, value = PitchWords.Name(phase.kind), balls = PitchWords.Signed(phase.own),
        gold = PitchWords.WithYou(phase, inning.bowlingTeam.isUserTeam()), art = PitchWords.ArtOf(PitchPhase.PitchOf(scorecard)),
    };

    private static Chip Rain(MatchController match, RainRules.Forecast forecast)
    {
        var chip = new Chip(Page.Rain, "rain") { value = RainWords.ChipValue(forecast), balls = RainWords.ChipSmall(forecast) };
        if (!RainRules.ParShown(match)) return chip;
        var par = RainWords.Par(match.scorecard, GameManager.currentGame?.playerTeam);
        return chip with { parLabel = RainWords.ParLabel, parValue = $"{par.par}", parSmall = par.small, bad = par.bad, number = par.par };
    }
}
