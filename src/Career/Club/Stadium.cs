namespace Kestova.Career;

/// <summary>The club's ground: its seats, the pitch prepared for home matches, and the gate money.</summary>
public partial class Stadium : GameStateProcessor
{
    public const int MAX_STADIUM_SIZE = 10;

    /// <summary>1 to 10, with five thousand seats a level.</summary>
    public int level = 1;
    /// <summary>Kept with the career; what a ticket costs is <see cref="TicketPrice"/>.</summary>
    public int ticketPrice = 6;
    public PitchConditions selectedPitchConditions = PitchConditions.MIXED;
    public bool isPitchCustomisationUnlocked;
    /// <summary>1 to 5.</summary>
    public int pitchTier = 1;
    /// <summary>1 to the pitch's tier.</summary>
    public int pitchBoost = 1;
    public int flatTrackStrength = 2;
    public int crackedSurfaceStrength = 2;
    public int greenWicketStrength = 2;

    /// <summary>Whether the groundsmen do anything special for this surface.</summary>
    public static bool HasPitchBoost(PitchConditions? surface) => surface != null && !surface.Equals(PitchConditions.MIXED);

    public static int RequiredStadiumLevel(PitchConditions? surface) => Needs(surface).level;
    public static int RequiredTier(PitchConditions? surface) => Needs(surface).tier;

    /// <summary>What a ground of this level adds to the club's reputation.</summary>
    public static int ReputationAt(int level) => level * 16 / MAX_STADIUM_SIZE;

    private static (int level, int tier) Needs(PitchConditions? surface) =>
        surface == null ? (1, 1)
        : surface.Equals(PitchConditions.FLAT_TRACK) ? (2, 2)
        : surface.Equals(PitchConditions.CRACKED_AND_UNEVEN) ? (4, 3)
        : surface.Equals(PitchConditions.GREEN_BELT) ? (6, 4)
        : (1, 1);

    /// <summary>2 to 5; 0 for a surface without a boost.</summary>
    public int PitchStrength(PitchConditions? surface)
    {
        if (surface == null) return 0;
        int? strength = surface.Equals(PitchConditions.FLAT_TRACK) ? flatTrackStrength
            : surface.Equals(PitchConditions.CRACKED_AND_UNEVEN) ? crackedSurfaceStrength
            : surface.Equals(PitchConditions.GREEN_BELT) ? greenWicketStrength
            : null;
        return strength is { } value ? Math.Clamp(value, 2, 5) : 0;
    }

    public void SetPitchStrength(PitchConditions? surface, int strength)
    {
        if (surface == null) return;
        if (surface.Equals(PitchConditions.FLAT_TRACK)) flatTrackStrength = strength;
        else if (surface.Equals(PitchConditions.CRACKED_AND_UNEVEN)) crackedSurfaceStrength = strength;
        else if (surface.Equals(PitchConditions.GREEN_BELT)) greenWicketStrength = strength;
    }

    public bool CanUsePitch(PitchConditions? surface)
    {
        if (surface == null || !PitchConditions.getAllPitchConditions().Contains(surface)) return false;
        return level >= RequiredStadiumLevel(surface)
            || pitchTier > 1 && pitchTier >= RequiredTier(surface)
            || surface.Equals(selectedPitchConditions);
    }

    /// <summary>Brings the pitch of an older career into today's rules. Harmless on any other.</summary>
    public void MigratePitchProgression()
    {
        if (!isPitchCustomisationUnlocked && PitchConditions.FLAT_TRACK.Equals(selectedPitchConditions))
        {
            selectedPitchConditions = PitchConditions.MIXED;
            if (RequiredTier(PitchConditions.FLAT_TRACK) >= pitchTier) pitchTier = 0;
        }
        if (pitchTier == 0)
        {
            pitchTier = isPitchCustomisationUnlocked ? 4 : RequiredTier(selectedPitchConditions);
            pitchBoost = 1;
        }
        pitchTier = Math.Clamp(pitchTier, 1, 5);
        pitchBoost = Math.Clamp(pitchBoost, 1, pitchTier);
    }

    public void OnDeserialized()
    {
        selectedPitchConditions ??= PitchConditions.MIXED;
        MigratePitchProgression();
    }

    public int TicketPrice => StadiumCrowd.FairTicket(Reputation);

    public int getCurrentStadiumCapacity() => getStadiumCapacityForLevel(level);
    public int getStadiumCapacityForLevel(int level) => StadiumCrowd.Seats(level);

    public int CrowdFor(MatchDayCalendarItem? fixture) =>
        StadiumCrowd.Crowd(Reputation, level, StadiumCrowd.DrawFor(GameManager.currentGame, fixture).percent);

    public int GateFor(MatchDayCalendarItem? fixture) => TicketPrice * CrowdFor(fixture);

    /// <summary>The gate of a match that nobody has a special reason to see.</summary>
    public int getOrdinaryGate() => GateFor(null);

    public int getExpectedIncome() => GateFor(StadiumCrowd.NextHomeFixture(GameManager.currentGame));

    public override void onUserMatchEnd(Scorecard scorecard)
    {
        var fixture = scorecard.matchDayItem;
        if (GameManager.currentGame is not { } game || fixture?.homeTeam?.isUserTeam() != true) return;
        int gate = GateFor(fixture), caps = ThemedDay.PinkCaps(game, fixture);
        var books = MatchDayBooks.For(scorecard);
        (books.gate, books.pinkCaps) = (gate, caps);
        game.bank.processStadiumIncome(gate);
        if (caps > 0) game.bank.processMerchIncome(caps);
    }

    public override void onEndSeason(Season season)
    {
        if (season.isUserTeamPromoted()) isPitchCustomisationUnlocked = true;
    }

    private static int Reputation => GameManager.currentGame?.getReputation() ?? 0;
}
