/*
 * Checks what the generators make for a career: leagues of clubs, squads, names, skills and looks.
 * Much of it is drawn from Chance, a shared source, so several tests seed it first to get the same
 * people on each run and then check ranges or counts over many draws. Two tests also guard the
 * draws themselves or the ends of the rating scale. Careers supplies ready careers and players.
 */
using Kestova.Engine;

namespace Kestova.Career.Tests;

public class GenerationTests
{
    /// <summary>
    /// The number of clubs equals the number of towns that CatalogueTests counts: India has 10 + 28
    /// = 38, and the United Kingdom joins England's 24, Ireland's 6 and Scotland's 2 to 32. As each
    /// club needs a town of its own, there is none to spare.
    /// </summary>
    [Theory]
    [InlineData(LeagueType.INDIA, 38)]
    [InlineData(LeagueType.PAKISTAN, 24)]
    [InlineData(LeagueType.BANGLADESH, 24)]
    [InlineData(LeagueType.AUSTRALIA, 30)]
    [InlineData(LeagueType.NEW_ZEALAND, 24)]
    [InlineData(LeagueType.UNITED_KINGDOM, 32)]
    [InlineData(LeagueType.SOUTH_AFRICA, 24)]
    [InlineData(LeagueType.SRI_LANKA, 24)]
    [InlineData(LeagueType.AFGHANISTAN, 24)]
    [InlineData(LeagueType.WEST_INDIES, 24)]
    public void Every_league_fills_with_clubs_of_their_own(LeagueType league, int clubs)
    {
        Team own = Careers.Open(league).playerTeam;
        List<Team> all = TeamGenerator.getTeamsForLeague(own, league);
        Assert.Equal(clubs, all.Count);
        // The player's club is the very same object and stands last, which the colour check below
        // relies on to leave it out.
        Assert.Same(own, all[^1]);
        Assert.Equal(clubs, all.Select(club => club.teamName).Distinct().Count());
        Assert.Equal(clubs, all.Select(club => club.location).Distinct().Count());
        Assert.All(all.SkipLast(1), club => Assert.False(ClubColours.Clashes(club.color, own.color)));
    }

    [Theory]
    [InlineData(15)]
    [InlineData(50)]
    [InlineData(94)]
    public void Squads_are_balanced_at_any_strength(int rating)
    {
        // Fixes the draws, so that a failure comes back on the next run.
        Chance.Seed(3);
        for (int i = 0; i < 20; i++)
        {
            List<Player> squad = PlayerGenerator.getSquadForCountry([], Country.SRI_LANKA, rating);
            Assert.Equal(16, squad.Count);
            Assert.Equal(16, squad.Select(player => player.name).Distinct().Count());
            Assert.Equal(2, squad.Count(player => player.isWicketKeeper()));
            // At most four men bat in the top order, six in the middle and seven in any other
            // position.
            Assert.All(squad.GroupBy(player => player.batsmanType.position), group =>
                Assert.InRange(group.Count(), 1, group.Key switch { BattingPosition.TOP_ORDER => 4, BattingPosition.MIDDLE_ORDER => 6, _ => 7 }));
            Assert.All(squad, player =>
            {
                Assert.InRange(player.getOVR(), 1, 99);
                Assert.InRange(player.age, 23, 31);
            });
        }
        // Sixteen given bowlers already make up the usual number, yet the squad grows to 18: those
        // who are passed in do not keep out the two more it needs.
        Assert.Equal(18, PlayerGenerator.getSquadForCountry(
            [.. Enumerable.Range(0, 16).Select(_ => Careers.Player(PlayerRole.BOWLER, 1, 1, 1, 1))], Country.INDIA, rating).Count);
    }

    [Fact]
    public void No_two_men_of_a_side_share_a_short_name()
    {
        // Even rounds make a full squad and odd ones an eleven, as the two come from different
        // methods.
        Chance.Seed(3);
        for (int i = 0; i < 100; i++)
        {
            List<Player> squad = i % 2 == 0 ? PlayerGenerator.getSquadForCountry([], Country.INDIA, 50) : PlayerGenerator.generateElevenPersonSquad(Country.INDIA);
            // Different full names can shorten to the same one, so distinct full names, as checked
            // above, are not enough.
            Assert.Equal(squad.Count, squad.Select(player => player.getShortName()).Distinct().Count());
        }
    }

    [Fact]
    public void Who_gets_another_name_changes_nothing_for_those_who_come_after_him()
    {
        List<Player> squad = PlayerGenerator.getSquadForCountry([], Country.INDIA, 50);
        // Taken after the squad is made, so that only the two calls of NamedApart can change it.
        var chance = Chance.State;
        // The twin has the initial and the last name of the fourth man with another first name;
        // nobody in the squad is called like the other one.
        PlayerProfile twin = new(squad[3].profile.playerFullName[..1] + "x " + squad[3].getLastName(), Country.INDIA), free = new("Zz Unheardof", Country.INDIA);
        var renamed = PlayerGenerator.NamedApart(twin, squad);
        Assert.DoesNotContain(squad, player => player.getShortName() == Player.ShortName(renamed.playerName));
        // The transfer window draws by the names of whole squads.
        Assert.Equal(twin.seedName, renamed.seedName);
        // Without a clash the same profile comes back, not a copy.
        Assert.Same(free, PlayerGenerator.NamedApart(free, squad));
        // A draw spent on the new name would give other results to everything generated later from
        // the same seed.
        Assert.Equal(chance, Chance.State);
    }

    /// <summary>
    /// A specialist can reach 99, but a keeper stops at 95. At the bottom a keeper has exactly 1,
    /// while a batter may get from 1 to 5.
    /// </summary>
    [Theory]
    [InlineData(108, 99, 95)]
    [InlineData(105, 99, 95)]
    [InlineData(1, 5, 1)]
    public void Ratings_beyond_the_scale_give_its_ends(int rating, int specialist, int keeper)
    {
        for (int i = 0; i < 50; i++)
        {
            Skill batter = PlayerGenerator.generateSkill(PlayerRole.BATSMAN, rating, []);
            // For 105 and 108 both bounds are 99, so the batter has to land on it exactly.
            Assert.InRange(batter.consistency, rating > 99 ? 99 : 1, specialist);
            Skill behindTheStumps = PlayerGenerator.generateSkill(PlayerRole.WICKET_KEEPER, rating, []);
            // The two zeros are the bowling values: a keeper gets none, whatever the rating.
            Assert.Equal((keeper, keeper, 0, 0),
                (behindTheStumps.consistency, behindTheStumps.aggression, behindTheStumps.economy, behindTheStumps.incisiveness));
        }
    }

    [Fact]
    public void A_new_career_starts_with_eleven_players_and_two_traits()
    {
        Chance.Seed(5);
        List<Player> eleven = PlayerGenerator.generateElevenPersonSquad(Country.ENGLAND);
        // The letters show the order of the eleven: K at index 5 and A at index 6 are the keeper
        // and the all-rounder checked below.
        Assert.Equal("BBBBBKABBBB".Length, eleven.Count);
        // The two traits belong to the first man and the keeper, one each.
        Assert.Equal([1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0], eleven.Select(player => player.currentSkill.attributes.Count));
        Assert.Equal(2, eleven.Count(player => !player.profile.nationality.Equals(Country.ENGLAND)));
        Assert.True(eleven[5].isWicketKeeper() && eleven[6].isAllRounder());
        // The eleven are not equally strong: the first man is well ahead of the fifth.
        Assert.InRange(eleven[0].getOVR(), 35, 48);
        Assert.InRange(eleven[4].getOVR(), 13, 23);
    }

    [Fact]
    public void Names_and_looks_go_together()
    {
        Chance.Seed(11);
        var profiles = Enumerable.Range(0, 2000).Select(_ => PlayerProfile.getRandomProfile(Country.INDIA)).ToList();
        var turbaned = profiles.FindAll(profile => profile.customAvatar!.headgear != null);
        // Between 2.5 and 6 in a hundred. The range leaves room for chance but notices if turbans
        // vanish or spread.
        Assert.InRange(turbaned.Count, 50, 120);
        // The turban follows from the full name alone, so it can be worked out again later.
        Assert.All(turbaned, profile => Assert.Equal(CustomAvatarGenerator.turbanFor(profile.playerFullName), profile.customAvatar!.headgear));
        // This holds in one direction only: a Singh may go without a turban.
        Assert.All(turbaned, profile => Assert.EndsWith(" Singh", profile.playerFullName));
        Assert.All(Enumerable.Range(0, 2000), _ =>
        {
            // Splits at the first space only, so a longer rest stays in one piece. A name of one
            // word would fail on name[1].
            string[] name = PlayerNameGenerator.getRandomName(Country.PAKISTAN).Split(' ', 2);
            Assert.NotEqual(name[0], name[1]);
        });

        var player = new PlayerProfile("Ravi Patel", Country.ENGLAND);
        Assert.Contains(player.getCustomAvatar().hairColor, new[] { VornColor.HAIR_BLACK_NEW, VornColor.HAIR_LIGHT_BLACK_NEW });
        // The profile was made without an avatar; the first call draws one and keeps it, or the
        // man would look different each time.
        Assert.Same(player.getCustomAvatar(), player.getCustomAvatar());
        CustomAvatar copy = player.getCustomAvatar().getCopy();
        Assert.True(copy.looksTheSameAs(player.customAvatar));
        copy.hairColor = null;
        // Changing the copy must not reach the avatar it was taken from; were they one object,
        // they would still look the same.
        Assert.False(copy.looksTheSameAs(player.customAvatar));
    }
}
