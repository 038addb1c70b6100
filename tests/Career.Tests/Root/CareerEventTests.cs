/*
 * Checks how news of a career reaches its list of processors: in list order, past one that throws,
 * and with the rules that depend on that order. Small processors defined here join the list, one
 * noting that it was told and one injuring a player. List order is part of the game's behaviour,
 * so a change to it also has to be made in the expected order here.
 */
using Kestova.Engine;
using Xunit;

namespace Kestova.Career.Tests;

public class CareerEventTests
{
    private sealed class Witness(string name, List<string> heard, bool fails = false) : GameStateProcessor
    {
        public override void onPlayerReleased(Player player)
        {
            // The name is noted before the throw, so the failing witness appears in the list too.
            heard.Add(name);
            if (fails) throw new InvalidOperationException("This one always fails.");
        }
    }

    [Fact, ProvokesErrors]
    public void News_reaches_everyone_in_order_even_past_one_that_fails()
    {
        Game other = Careers.Open();
        Game open = Careers.Begin();
        List<string> heard = [];
        open.gameStateProcessors = [new Witness("first", heard), new Witness("second", heard, fails: true), new Witness("third", heard)];

        // The news of any career goes to the open one.
        other.sendOnPlayerReleased(open.playerTeam.players[0]);

        Assert.Equal(["first", "second", "third"], heard);
    }

    [Fact]
    public void Processors_are_told_in_the_order_that_the_books_need()
    {
        Game career = Careers.Open();
        // The league counts the match first; the market pays before the bank closes its lines; reports come after both.
        GameStateProcessor[] order =
        [
            career.league, career.market, career.bank, career.sponsoring, career.training, career.checkpointManager, career.analytics,
            career.seasonManager, career.dailyChallengeManager, career.stadium, career.merch, career.tutorial, career.timelineManager,
            career.transferMarket,
        ];
        Assert.Equal(order, career.gameStateProcessors);
    }

    private sealed class Accident(Player victim) : GameStateProcessor
    {
        public override void onUserMatchEnd(Scorecard scorecard) => victim.injuryStatus.generateLongTermInjury();
    }

    [Fact]
    public void An_injury_after_the_match_excuses_no_broken_promise()
    {
        using HeadlessCareer career = new();
        career.PlayNextMatch();
        Player leftOut = career.Club.players[12];
        leftOut.currentContract = PlayerContract.ForSeasons(career.Season.year, 1, 1000);
        // Set after the line above, because that line gives the player a new contract object.
        leftOut.currentContract.promise = SeasonContract.PlacePromise;
        // Added at the end of the list, the accident strikes when the game's own processors have
        // already heard of the match, so the injury comes too late to excuse leaving him out.
        career.Game.gameStateProcessors.Add(new Accident(leftOut));

        career.PlayNextMatch();

        Assert.Equal(3, leftOut.unhappinessTimeLeft);
        Assert.Contains(MentalAttribute.UNHAPPY, leftOut.currentSkill.attributes);
        Assert.Empty(career.Troubles);
    }
}
