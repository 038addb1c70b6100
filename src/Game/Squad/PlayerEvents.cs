using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Draws who comes to the manager between two matches, and with what.</summary>
public static class RandomEventManager
{
    /// <summary>Only who could play comes.</summary>
    public static List<Player> Candidates(Team club) => club.getStartingEleven().FindAll(LineupPick.CanPlay);

    /// <summary>Time off is asked for only while eleven others can play.</summary>
    public static bool offers(int roll, Team club) => roll is not (4 or 5 or 6) || LineupPick.Places(club.players.FindAll(LineupPick.CanPlay), club) > Team.MIN_SQUAD;

    private static int Price => Money.TEN_THOUSAND * (GameManager.currentGame.bankBalance > Money.TWO_HUNDRED_THOUSAND ? 2 : 1);

    private static Player? Drawn() => Candidates(GameManager.currentGame.playerTeam) is { Count: > 0 } players ? players[Chance.Below(0, players.Count)] : null;

    /// <summary>True when he was heard.</summary>
    public static bool generatePositivePlayerEvent() => Drawn() is { } player && PlayerEventOverlay.loadWantTrainingCamp(player, Price);

    public static bool generateRandomEvent()
    {
        if (Drawn() is not { } player) return false;
        int roll = utils.random(7), price = Price;
        if (!offers(roll, GameManager.currentGame.playerTeam)) return false;
        switch (roll)
        {
            case 0: PlayerEventOverlay.loadFoodPoisoningOverlay(player, price); break;
            case 1: PlayerEventOverlay.loadSicknessOverlay(player, price); break;
            case 2: PlayerEventOverlay.loadWantABonusOverlay(player, price); break;
            case 3: return PlayerEventOverlay.loadWantTrainingCamp(player, price);
            case 4: return PlayerEventOverlay.loadWantToHitTheGym(player);
            case 5: PlayerEventOverlay.loadFamilyCovidEmergency(player); break;
            default: PlayerEventOverlay.loadMentalHealthTimeoff(player); break;
        }
        return true;
    }
}

public sealed partial class PlayerEventOverlay
{
    private const string NotNow = "Not now";

    private static PlayerEventOverlay Comes(string kind, Player player, string says, string yes, EventChip[] brings, Action agreed, EventChip? refused = null, Action? onRefused = null,
        AvatarLook look = default)
    {
        var popup = load(player, says, _ => { agreed(); Heard(); }, _ => { if (onRefused != null) onRefused(); else Sulk(player); Heard(); },
            yes, NotNow, brings, [refused ?? EventChip.Unhappy()], look);
        popup.kind = kind;
        return popup;
    }

    /// <summary>A visit counts once it is answered: a crash before that must not cost the first season's one training camp.</summary>
    private static void Heard()
    {
        var visits = GameManager.currentGame.checkpointManager;
        visits.positiveEventCheckpointShown = true;
        visits.randomEventCheckpointsShownThisSeason++;
        SaveGameCheckpoint.saveSoon();
    }

    private static void Sulk(Player player)
    {
        player.makePlayerUnhappy();
        PlayerAttributeAppliedChangePrefab.load(player, new BannerUnhappyConfig(null, ContractPromises.UnhappyMatches), .5f);
    }

    private static void Pay(int cost)
    {
        GameManager.bank.processOtherExpenditureAllowingNegativeBalance(cost);
        Payments.TellCash();
    }

    private static void MissesAMatch(Player player, float delay)
    {
        player.unavailableTimeLeft = 1;
        PlayerAttributeAppliedChangePrefab.load(player, new BannerUnavailableConfig(1), delay);
    }

    public static void loadWantABonusOverlay(Player player, int cost) =>
        Comes("bonus", player, "I've been playing well, boss. I think I've earned a bonus. What do you say?", "Pay the bonus", [EventChip.Cost(cost)], () => Pay(cost));

    public static void loadFoodPoisoningOverlay(Player player, int cost) =>
        IsIll("food_poisoning", player, "Must have been a dodgy curry last night, boss. I'm not feeling good.", FOOD_POISONING, cost);

    public static void loadSicknessOverlay(Player player, int cost) => IsIll("sickness", player, "I've come down with a nasty flu, boss. I'm not feeling good.", FLU, cost);

    private static void IsIll(string kind, Player player, string says, string sickness, int cost)
    {
        var config = new BannerSicknessConfig(sickness);
        Comes(kind, player, says, "See specialist", [EventChip.Cost(cost)], () => Pay(cost), new(config, MISSES_A_MATCH), () =>
        {
            player.injuryStatus.generateSickness(sickness);
            PlayerAttributeAppliedChangePrefab.load(player, config, .5f);
        }, AvatarLook.Of(AvatarMood.Gutted, injury: AvatarArt.InjuryNamed(sickness)));
    }

    /// <summary>False for a player who has every strength that suits him.</summary>
    public static bool loadWantTrainingCamp(Player player, int cost)
    {
        if (PlayerAttribute.getRandomStrengthFor(player) is not { } offered) return false;
        Comes("training_camp", player, "I'd love to go on a training camp to work on my game, boss. Will you pay for it?", "I'll pay",
            [EventChip.Cost(cost), new(BannerPlayerAttributesConfig.getEmptyPlayerAtttributesConfig(offered), null)], () =>
            {
                GameManager.bank.processTrainingExpenditureAllowingNegativeBalance(cost);
                Payments.TellCash(3.5f);
                PlayerAttributeAppliedChangePrefab.load(player, offered, .5f);
                offered.giveTo(player);
            });
        return true;
    }

    public static bool loadWantToHitTheGym(Player player)
    {
        if (PlayerAttribute.getRandomStrengthFor(player) is not { } offered) return false;
        Comes("gym", player, "I'd love to hit the gym hard for a few days to work on my game, boss. What do you say?", "Do it",
            [new(BannerPlayerAttributesConfig.getEmptyPlayerAtttributesConfig(offered), MISSES_A_MATCH)], () =>
            {
                offered.giveTo(player);
                PlayerAttributeAppliedChangePrefab.load(player, offered, .5f);
                MissesAMatch(player, 3.5f);
            });
        return true;
    }

    public static void loadFamilyCovidEmergency(Player player) =>
        Comes("family_emergency", player, "My family needs me at home for a few days, boss. Can I have some time off?", "Of course",
            [new(new BannerUnavailableConfig(1), MISSES_A_MATCH)], () => MissesAMatch(player, .5f));

    public static void loadMentalHealthTimeoff(Player player) =>
        Comes("time_off", player, "I've been feeling a bit down lately, boss. Can I have some time off?", "Of course",
            [new(new BannerUnavailableConfig(1), MISSES_A_MATCH)], () => MissesAMatch(player, .5f));
}
