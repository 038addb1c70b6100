using Kestova.Engine;

namespace Kestova.Career;

/// <summary>
/// Spins of the prize wheel. A spin and its prize are set aside and saved before the wheel turns, and paid when it
/// stops, so that leaving the game in between neither loses the prize nor gives another try.
/// </summary>
public class WheelOfFortuneManager
{
    public const int NUM_PRIZES = 12;
    public const int ODDS_TOTAL = 100;
    public static readonly int[] PACK_PRIZES = [4, 9];

    /// <summary>By sector, counterclockwise from the pointer.</summary>
    public static readonly string[] PRIZE_NAMES =
        ["jackpot", "lose", "spins3", "cash30", "pack", "coins20", "cash10", "coins10", "cash50", "pack", "coins30", "cash10"];

    /// <summary>Percent.</summary>
    public static readonly int[] PRIZE_ODDS = [2, 8, 5, 6, 20, 7, 8, 8, 4, 20, 4, 8];

    public int spinsLeft = 1;
    public bool firstSpinTaken;
    public int previousSpinsLeft;
    /// <summary>A trait won and not yet given to a player.</summary>
    public PlayerAttributeTrainingItem? pendingTrainingPack;
    /// <summary>The prize of a spin that has not been paid.</summary>
    public int? pendingPrizeIndex;

    public void OnDeserialized()
    {
        spinsLeft = Math.Max(0, spinsLeft);
        if (pendingPrizeIndex is < 0 or >= NUM_PRIZES) pendingPrizeIndex = null;
    }

    public int prizeForRoll(int roll)
    {
        for (int i = 0; i < NUM_PRIZES - 1; i++)
        {
            roll -= PRIZE_ODDS[i];
            if (roll < 0) return i;
        }
        return NUM_PRIZES - 1;
    }

    public int pickPrize() => prizeForRoll(Chance.Below(0, ODDS_TOTAL));

    /// <summary>A career's first spin always wins a pack.</summary>
    public int nextPrize() => firstSpinTaken ? pickPrize() : PACK_PRIZES[Chance.Below(0, PACK_PRIZES.Length)];

    public bool tryReserveSpin(int prizeIndex)
    {
        if (prizeIndex is < 0 or >= NUM_PRIZES || spinsLeft <= 0 || pendingPrizeIndex != null) return false;
        previousSpinsLeft = spinsLeft;
        spinsLeft--;
        pendingPrizeIndex = prizeIndex;
        firstSpinTaken = true;
        SaveNow();
        return true;
    }

    public bool tryConsumePendingPrize(out int prizeIndex)
    {
        prizeIndex = pendingPrizeIndex ?? -1;
        if (pendingPrizeIndex == null) return false;
        pendingPrizeIndex = null;
        SaveNow();
        return true;
    }

    public void addAdditionalSpins(int count)
    {
        previousSpinsLeft = spinsLeft;
        spinsLeft += count;
        ClubScreens.SpinsChanged?.Invoke(this);
    }

    /// <summary>True when the won pack had to be exchanged, because nobody in the squad could take it any more.</summary>
    public bool keepPendingPackTakeable(List<Player>? squad)
    {
        if (squad == null || pendingTrainingPack?.attribute is not { } owed || squad.Any(owed.canBeGivenTo)) return false;
        pendingTrainingPack = new PlayerAttributeTrainingItem(PlayerAttribute.getRandomAttributePositiveAttribute(squad));
        SaveGameCheckpoint.yesPleaseSave = true;
        return true;
    }

    public bool takePendingTrainingPack(PlayerAttributeTrainingItem? pack)
    {
        if (pack == null || pendingTrainingPack != pack) return false;
        pendingTrainingPack = null;
        return true;
    }

    // Waiting for the next visit to the main menu would let a player leave and spin again until he likes the prize.
    private static void SaveNow() => SaveGameCheckpoint.saveSoon();
}
