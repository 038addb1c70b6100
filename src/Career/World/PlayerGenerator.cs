/*
 * Invents cricketers: single ones, the rest of a club's squad, the eleven of a new career, and the
 * senior form of an academy youngster. Random players pass through the genPlayer overload that
 * takes an age, which draws bowling type, trait, skills, profile and batting type in turn. The two
 * squad builders then settle names in two steps: WithOwnName against the men already in, and
 * NamedApart once the side is complete. The legendary and academy routes take a given profile and
 * skip both steps.
 */
using static Kestova.Career.BattingPosition;
using static Kestova.Career.PlayerRole;

namespace Kestova.Career;

/// <summary>Makes every player that the game invents.</summary>
public class PlayerGenerator
{
    /// <summary>Generated players are younger than this.</summary>
    public static int PLAYER_MAX_AGE = 32;
    private const int PLAYER_MIN_AGE = 23;

    /// <summary>How far the skills of an all-rounder or a keeper lie below a specialist's.</summary>
    public const int ALL_ROUNDER_DROP = 5;

    /// <summary>
    /// The three limits must add up to at least SQUAD_SIZE. As set they give 4 + 6 + 7 = 17 for 16
    /// places, so an unfilled squad has room in at least one group. With a lower sum,
    /// getSquadForCountry could go on refusing players without end.
    /// </summary>
    public static int CONSTRAINT_MAX_TOP_ORDER_PLAYERS = 4;
    public static int CONSTRAINT_MAX_MIDDLE_ORDER_PLAYERS = 6;
    public static int CONSTRAINT_MAX_LOWER_ORDER_PLAYERS = 7;

    private const int SQUAD_SIZE = 16;
    private const int SQUAD_KEEPERS = 2;

    /// <summary>How far squad members are rated from their club's average.</summary>
    private const int SQUAD_SPREAD = 15;

    /// <summary>Skills outside a player's trade stay below this.</summary>
    private const int OFF_ROLE_SKILL = 15;

    /// <summary>Tops the list up to a full squad and gives it back.</summary>
    public static List<Player> getSquadForCountry(List<Player> currentPlayers, Country country, int averageOvr)
    {
        // Remembers where the players passed in end, so that only those added here are renamed
        // later.
        int known = currentPlayers.Count, keepers = currentPlayers.Count(player => player.isWicketKeeper());
        // Keepers come first because the role draw in the loop below leaves them out. They skip
        // the room check, but count towards their batting group when later players are checked.
        for (; keepers < SQUAD_KEEPERS; keepers++) currentPlayers.Add(WithOwnName(getRandomPlayer(WICKET_KEEPER, country, around()), currentPlayers));

        while (currentPlayers.Count < SQUAD_SIZE)
        {
            // A player who finds his group full is thrown away and the whole draw is repeated,
            // role and rating included.
            Player player = getRandomPlayer(getRandomPlayerRoleWithRealLifeProbabilityExceptKeepers(), country, around());
            if (!shouldAddPlayer(player, currentPlayers)) continue;
            // He must not be in the list yet: WithOwnName would meet his own name there and redraw
            // forever. The trait levels set next concern no keepers, since startingTrait gives
            // them none.
            currentPlayers.Add(WithOwnName(player, currentPlayers));
            foreach (PlayerAttribute trait in player.currentSkill.attributes)
                if (trait.isUpgradableAttribute()) trait.attributeLevel = Chance.Within(0, PlayerAttribute.MAX_UPGRADE_LEVEL_ALLOWED);
        }
        // Waits for the full list so that each newcomer is compared with the whole squad. If two
        // newcomers share a short name, the first is replaced and the second then finds his free.
        foreach (Player player in currentPlayers.Skip(known)) player.profile = NamedApart(player.profile, currentPlayers);
        return currentPlayers;

        // The upper end is excluded: an average of 50 gives ratings from 35 to 64. Results off the
        // scale are allowed here, since generateSkill limits them.
        int around() => Chance.Below(averageOvr - SQUAD_SPREAD, averageOvr + SQUAD_SPREAD);
    }

    /// <summary>Promises, sales and scorecards go by the shown name, so no two men of a squad share one.</summary>
    private static Player WithOwnName(Player player, List<Player> squad)
    {
        while (squad.Exists(other => other.profile.playerName == player.profile.playerName)) player.profile = PlayerProfile.getRandomProfile(player.profile.nationality);
        // Gives back the same object, perhaps with a new profile of the same nationality, so the
        // call can sit inside Add.
        return player;
    }

    /// <summary>
    /// Bowling plans and scorecards go by short names: "c K. Rao" must be one man of a side. Who comes with one that is taken
    /// is somebody else; all that is drawn after him stays as it was, and so do draws that go by the names of a squad.
    /// </summary>
    public static PlayerProfile NamedApart(PlayerProfile newcomer, IEnumerable<Player> side)
    {
        // Leaves out the newcomer's own profile, so he may already belong to the side without
        // clashing with himself.
        var taken = side.Where(player => player.profile != newcomer).Select(player => player.getShortName()).ToHashSet();
        if (!taken.Contains(Player.ShortName(newcomer.playerName))) return newcomer;
        var somebody = newcomer;
        // The key comes from his full name alone, not from the side he joins.
        utils.Isolated((int)StableHash.Of(newcomer.playerFullName), _ =>
        {
            do somebody = PlayerProfile.getRandomProfile(newcomer.nationality);
            while (taken.Contains(Player.ShortName(somebody.playerName)));
        });
        // Keeps the replaced full name with the new profile; a newcomer whose short name is free
        // is returned untouched.
        somebody.bornAs = newcomer.playerFullName;
        return somebody;
    }

    public static Player getRandomPlayer(PlayerRole role, Country country, int ovr)
    {
        // One value in four makes him a foreigner.
        Country nationality = utils.random(4) == 0 ? Country.getRandomCountryExcept(country) : country;
        // Bowlers bat low. Of the values 0 to 4, an all-rounder has one for the top order and two
        // each for middle and lower; batsmen and keepers have two for the top and three for the
        // middle.
        BattingPosition position =
            role.Equals(BOWLER) ? LOWER_ORDER
            : role.Equals(ALL_ROUNDER) ? utils.random(5) switch
            {
                0 => TOP_ORDER,
                1 or 2 => MIDDLE_ORDER,
                3 or 4 => LOWER_ORDER,
                _ => throw new VornShouldNotBeHereException(),
            }
            : utils.random(5) switch
            {
                0 or 1 => TOP_ORDER,
                >= 2 and <= 4 => MIDDLE_ORDER,
                _ => throw new VornShouldNotBeHereException(),
            };
        // A style is drawn for keepers as well, and the overload called here replaces it with NA.
        return genPlayer(role, position, BowlingStyle.getRandomBowlingStyle(), nationality, ovr);
    }

    /// <summary>Whether the squad still has room where he bats.</summary>
    public static bool shouldAddPlayer(Player playerToAdd, List<Player> players)
    {
        BattingPosition position = playerToAdd.batsmanType.position;
        // With a limit of 4, a player is accepted while three are there and refused once there are
        // four. He must not be counted in the list himself.
        int room = position switch
        {
            TOP_ORDER => CONSTRAINT_MAX_TOP_ORDER_PLAYERS,
            MIDDLE_ORDER => CONSTRAINT_MAX_MIDDLE_ORDER_PLAYERS,
            LOWER_ORDER => CONSTRAINT_MAX_LOWER_ORDER_PLAYERS,
            _ => throw new VornShouldNotBeHereException(),
        };
        return players.Count(player => player.batsmanType.position == position) < room;
    }

    /// <summary>
    /// The age drawn runs from 23 to 31, as the upper end is excluded.
    /// </summary>
    public static Player genPlayer(PlayerRole role, BattingPosition position, BowlingStyle bowlingStyle, Country country, int ovr) =>
        genPlayer(role, position, role.Equals(WICKET_KEEPER) ? BowlingStyle.NA : bowlingStyle, country,
            Chance.Below(PLAYER_MIN_AGE, PLAYER_MAX_AGE), ovr);

    public static Player genPlayer(PlayerRole role, BowlingStyle bowlingStyle, Country country, int ovr) =>
        genPlayer(role, BatsmanType.getRandomPlayerType(role).position, bowlingStyle, country, ovr);

    public static Player genPlayer(PlayerRole role, BattingPosition position, BowlingStyle bowlingStyle, Country country, int age, int ovr)
    {
        BowlerType bowlerType = role.Equals(BATSMAN)
            ? BowlerType.getRandomBowlerTypeForBatsman(bowlingStyle)
            : BowlerType.getRandomBowlerType(bowlingStyle);
        List<PlayerAttribute> traits = [];
        // One player in three gets a chance of a trait. The bowling type has to be drawn before
        // this, because startingTrait reads it; for a keeper the result is null and the list stays
        // empty.
        if (Chance.Below(0, 3) == 0 && startingTrait(role, position, bowlerType) is { } trait) traits.Add(trait);
        Skill skill = generateSkill(role, ovr, traits);
        PlayerProfile profile = PlayerProfile.getRandomProfile(country);
        BatsmanType batsmanType = BatsmanType.getRandomPlayerType(position);
        return new Player(profile, age, role, batsmanType, bowlerType, skill, LeadershipAttribute.getRandomAttribute());
    }

    /// <summary>The senior player that a youngster of the academy becomes.</summary>
    public static Player genPlayer(YouthPlayer player)
    {
        // Keeps the ability on the scale: a potential of 120 becomes 99, and one of 0 becomes 1.
        int ability = Math.Clamp(player.potentialAbility, 1, 99);
        // All four skills start at the ability and the branches below overwrite those outside his
        // trade. An all-rounder matches no branch and keeps all four in full, without
        // ALL_ROUNDER_DROP.
        Skill skill = new(ability, ability, ability, ability, []);
        if (player.role.Equals(BATSMAN)) (skill.economy, skill.incisiveness) = (offRole(), offRole());
        else if (player.role.Equals(BOWLER)) (skill.consistency, skill.aggression) = (offRole(), offRole());
        else if (player.role.Equals(WICKET_KEEPER)) (skill.economy, skill.incisiveness) = (0, 0);
        return new Player(player.profile, player.age, player.role, player.batsmanType, player.bowlerType, skill,
            LeadershipAttribute.getRandomAttribute());
    }

    /// <summary>The squad a new career starts with: modest, and with a few gaps to fill.</summary>
    public static List<Player> generateElevenPersonSquad(Country country)
    {
        // The order matters, because traits are given by index further down. The last two numbers
        // bound the rating, not the skills: 40 to 44 leads to batting skills between 35 and 48.
        List<Player> eleven =
        [
            one(BATSMAN, TOP_ORDER, anyStyle(), country, 40, 44),
            one(BATSMAN, TOP_ORDER, anyStyle(), country, 30, 34),
            one(BATSMAN, TOP_ORDER, anyStyle(), country, 30, 34),
            one(BATSMAN, MIDDLE_ORDER, anyStyle(), abroad(), 40, 44),
            one(BATSMAN, MIDDLE_ORDER, anyStyle(), country, 18, 19),
            one(WICKET_KEEPER, MIDDLE_ORDER, BowlingStyle.NA, country, 38, 42),
            one(ALL_ROUNDER, LOWER_ORDER, anyStyle(), country, 32, 35),
            one(BOWLER, LOWER_ORDER, BowlingStyle.SPIN, abroad(), 25, 27),
            one(BOWLER, LOWER_ORDER, BowlingStyle.SEAM, country, 40, 44),
            one(BOWLER, LOWER_ORDER, BowlingStyle.SEAM, country, 22, 24),
            one(BOWLER, LOWER_ORDER, BowlingStyle.SEAM, country, 30, 34),
        ];
        // Each man is compared only with those before him. The whole list would contain himself,
        // and the redraw would not end.
        for (int i = 1; i < eleven.Count; i++) WithOwnName(eleven[i], eleven[..i]);
        foreach (Player player in eleven) player.profile = NamedApart(player.profile, eleven);
        // Removes traits that genPlayer may have drawn, so this must come before the two that are
        // given on purpose.
        foreach (Player player in eleven) player.currentSkill.attributes.Clear();
        // Index 0 is the first and strongest top-order batsman, index 5 the keeper. Reordering the
        // list above would hand these traits to others.
        give(eleven[0], BattingAttribute.getTopOrderBattingAttributes());
        give(eleven[5], BattingAttribute.getLowerOrderBattingAttributes());
        return eleven;

        static BowlingStyle anyStyle() => BowlingStyle.getRandomBowlingStyle();
        Country abroad() => Country.getRandomCountryExcept(country);
        static Player one(PlayerRole role, BattingPosition position, BowlingStyle style, Country from, int lowest, int highest) =>
            genPlayer(role, position, style, from, Chance.Within(lowest, highest));
        static void give(Player player, List<PlayerAttribute> traits) => player.currentSkill.attributes.Add(traits[Chance.Below(0, traits.Count)]);
    }

    /// <summary>Skills around a rating for the player's trade, and next to none outside it.</summary>
    public static Skill generateSkill(PlayerRole role, int ovr, List<PlayerAttribute> playerAttributes)
    {
        // The upper end is excluded, so a rating of 50 gives 45 to 54 and one of 98 gives 93 to
        // 99.
        int lowest = Math.Max(ovr - 5, 1), below = Math.Min(ovr + 5, 100);
        int consistency, aggression, economy, incisiveness;
        if (role.Equals(BATSMAN))
            (consistency, aggression, economy, incisiveness) = (band(), band(), offRole(), offRole());
        else if (role.Equals(BOWLER))
            (economy, incisiveness, consistency, aggression) = (band(), band(), offRole(), offRole());
        else
        {
            // All-rounders and keepers have the band moved down, so 50 gives 40 to 49. The floor
            // of 1 holds for low ratings: 3 gives 1 or 2. A rating of 110 leaves no band, and the
            // skills become 95, against 100 for a specialist.
            lowest = Math.Max(lowest - ALL_ROUNDER_DROP, 1);
            below = Math.Max(below - ALL_ROUNDER_DROP, 1);
            (consistency, aggression, economy, incisiveness) = (band(), band(), band(), band());
            // Zeroed after the draw, so a keeper uses up as many random numbers as an all-rounder.
            if (role.Equals(WICKET_KEEPER)) economy = incisiveness = 0;
        }
        return new Skill(consistency, aggression, economy, incisiveness, playerAttributes);

        // Squads of the very best clubs ask for ratings beyond the scale: their band is the scale's end.
        int band() => lowest < below ? Chance.Below(lowest, below) : Math.Max(below, 1);
    }

    /// <summary>
    /// Only skills and leadership are drawn here; the rest is taken as given, and he starts without
    /// traits.
    /// </summary>
    public static Player genLegendaryPlayer(PlayerProfile profile, PlayerRole role, BatsmanType batsmanType, BowlerType bowlerType, int age, int ovr) =>
        new(profile, age, role, batsmanType, bowlerType, generateSkill(role, ovr, []), LeadershipAttribute.getRandomAttribute());

    /// <summary>
    /// Gives 0 to 14, whatever the player's rating.
    /// </summary>
    private static int offRole() => Chance.Below(0, OFF_ROLE_SKILL);

    private static PlayerAttribute? startingTrait(PlayerRole role, BattingPosition position, BowlerType bowlerType)
    {
        if (role.Equals(WICKET_KEEPER)) return null;
        // The coin is flipped for all-rounders only: batsmen count as batting before it is
        // reached, and bowlers fail the role test and get a bowling trait.
        bool bats = role.Equals(BATSMAN) || role.Equals(ALL_ROUNDER) && CoinFlip.flip();
        return bats
            ? BattingAttribute.getRandomAttribute(role, position, bowlerType)
            : BowlingAttribute.getRandomAttribute(role, position, bowlerType);
    }
}
