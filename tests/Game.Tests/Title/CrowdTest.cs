using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens.Tests;

/// <summary>What the title's crowd spells, and that everybody has a seat.</summary>
public sealed class CrowdTest : IDisposable
{
    private readonly HeadlessHost host = new(scale: 1) { Draws = false };

    public void Dispose() => host.Dispose();

    private static StartMenuCareerCard Card(string club, params StartMenuCareerCard.FormResult[] form) =>
        new(club, "", "team_logos/tiger", null, [.. form], null, null, null, null) { clubColour = new("#224488FF") };

    [Fact]
    public void Everybody_sits_on_a_lit_seat_beside_the_doors()
    {
        var root = new Node("page");
        var crowd = new Node("crowd", root).Add(new StartMenuCards());
        Stage.AddRoot(root);
        crowd.Begin();
        Assert.Equal(3980, crowd.SeatCount);
        var rows = System.Text.Json.JsonSerializer.Deserialize<string[]>(Resources.Text("StartMenu/night-light")!)!;
        Assert.Equal(42, rows.Length);
        Assert.All(rows, row => Assert.Equal(96, row.Length));
    }

    [Fact]
    public void The_crowd_spells_what_the_moment_asks_for()
    {
        const StartMenuCareerCard.FormResult win = StartMenuCareerCard.FormResult.Win, loss = StartMenuCareerCard.FormResult.Loss;
        static string Said(StartMenuCareerCard card) => string.Join(" / ", StartMenuCardDesigns.For(card).Select(design => $"{design.top} {design.big}".Trim()));

        var chase = Card("São Tomé Tigers", loss, loss, loss);
        (chase.chaseRuns, chase.chaseBalls, chase.championsLeague) = (12, 1, true);
        Assert.Equal("WE NEED 12 / OFF 1 BALL", Said(chase));
        Assert.Equal("SAO TOME TIGERS / COME ON TIGERS", Said(Card("São Tomé Tigers", loss, loss, win)));
        Assert.Equal("WE BELIEVE / COME ON TIGERS", Said(Card("São Tomé Tigers", win, loss, loss, loss)));
        // Too long for a row of cards, and without a last word that would fit in large letters.
        Assert.Equal("ABCDEFGHIJKLMNO / COME ON", Said(Card("Abcdefghijklmnopqrstuvw")));
        var final = Card("Leeds Owls");
        final.cupFinal = true;
        Assert.Equal("CUP FINAL / LEEDS OWLS", Said(final));
        Assert.Empty(StartMenuCardDesigns.For(null));
    }

    [Fact]
    public void Its_words_can_be_read_on_every_club_s_colour()
    {
        static float Light(Color32 card) => .2126f * ClubColours.Linear(card.r / 255f) + .7152f * ClubColours.Linear(card.g / 255f) + .0722f * ClubColours.Linear(card.b / 255f) + .05f;
        foreach (var colour in ClubColours.Row)
            foreach (bool below in new[] { false, true })
            {
                var painted = StartMenuCardDesigns.Paint(new() { top = "COME ON", big = "OWLS", colour = colour.color }, null, below);
                for (int i = 1; i < painted.cards.Length; i++)
                    if (painted.cards[i] == StartMenuCardDesigns.Ink && painted.cards[i - 1] is var beside && beside != StartMenuCardDesigns.Ink)
                        Assert.True(Light(StartMenuCardDesigns.Ink) / Light(beside) >= 4.5f, $"{colour} at card {i}");
            }
    }

    [Theory]
    [InlineData("WHO WILL YOU BE?")]
    [InlineData("WE NEED")]
    [InlineData("OFF 12 BALLS")]
    [InlineData("CHAMPIONS LEAGUE")]
    [InlineData("CUP FINAL")]
    [InlineData("WE BELIEVE")]
    public void No_stair_cuts_the_outer_stroke_off_a_letter(string words)
    {
        var cards = StartMenuCardDesigns.Paint(new() { top = words, colour = new(10, 20, 30) }, null, wordsBelow: false).cards;
        int Ink(int column) => Enumerable.Range(0, 12).Count(row => cards[row * 96 + column] == StartMenuCardDesigns.Ink);
        // The foot of an L or the bar of an I may lie beyond a stair, but no upright.
        const int upright = 4;
        for (int stair = 16; stair < 96; stair += 16)
            if (Ink(stair - 1) > 0 && Ink(stair) > 0)
                Assert.False((Ink(stair - 2) == 0 && Ink(stair - 1) >= upright) || (Ink(stair + 1) == 0 && Ink(stair) >= upright), $"{words} at column {stair}");
    }

    [Fact]
    public void Letters_and_crests_need_every_seat_and_the_field_does_not()
    {
        var design = new StartMenuCardDesigns.Design { top = "I", colour = new(10, 20, 30), emptySeats = true };
        var painted = StartMenuCardDesigns.Paint(design, new(2, 1, [new(200, 0, 0, 255), new(0, 0, 0, 0)]), wordsBelow: false);
        // The letter's 15 cards with those around them, and one pixel of the crest.
        Assert.Equal(15, painted.cards.Count(card => card == StartMenuCardDesigns.Ink));
        Assert.Equal(7 * 9 - 2 * 2 * 3 + 1, painted.plain.Count(plain => !plain));
        Assert.Equal(new Color32(200, 0, 0), painted.cards[27 * 96 + 47]);
    }
}
