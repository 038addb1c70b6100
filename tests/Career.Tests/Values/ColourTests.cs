/*
 * Checks that VornColor values compare equal where they should, that a rival's kit is swapped when
 * it clashes with the club's, and that typed text cannot open a tag in rich text. The tests share
 * no state. Clashes feeds one theory with rows of rival, club and expected colour.
 */
namespace Kestova.Career.Tests;

public class ColourTests
{
    [Fact]
    public void Retired_colours_live_on_in_their_successors()
    {
        var old = new VornColor("#dd4a4a");
        Assert.Equal(VornColor.TEAM_1, old);
        Assert.Equal(VornColor.TEAM_1.GetHashCode(), old.GetHashCode());
        Assert.Equal("#dd4a4a", old._hexColor);
        // The successor is found for the spelling "#dd4a4a": the same red in capitals with an
        // alpha stays another colour.
        Assert.NotEqual(VornColor.TEAM_1, new VornColor("#DD4A4AFF"));
        Assert.Equal("#FF0000FF", new VornColor(1, 0, 0, 1)._hexColor);
    }

    public static TheoryData<VornColor, VornColor, VornColor> Clashes => new()
    {
        { VornColor.TEAM_1, VornColor.TEAM_1, VornColor.TEAM_2 },
        { VornColor.TEAM_5, VornColor.TEAM_1, VornColor.TEAM_6 },
        { VornColor.TEAM_3, VornColor.TEAM_1, VornColor.TEAM_4 },
        { VornColor.TEAM_2, VornColor.TEAM_1, VornColor.TEAM_2 },
    };

    [Theory, MemberData(nameof(Clashes))]
    public void A_rival_is_never_shown_in_the_clubs_colour(VornColor rival, VornColor club, VornColor shown) =>
        Assert.Equal(shown, ClubColours.Unlike(rival, club));

    [Fact]
    public void On_pink_day_rivals_keep_clear_of_the_pink_too()
    {
        // TEAM_4, which stands in for TEAM_3 in the table above, is the club's own here, so the
        // choice moves on to TEAM_5.
        Assert.Equal(VornColor.TEAM_5, ClubColours.Rival(VornColor.TEAM_3, VornColor.TEAM_4, ThemedDay.Day.Pink));
        Assert.NotEqual(VornColor.TEAM_3, ClubColours.Rival(VornColor.TEAM_3, null, ThemedDay.Day.Pink));
        Assert.Equal(VornColor.TEAM_3, ClubColours.Rival(VornColor.TEAM_3, null, ThemedDay.Day.None));
    }

    [Fact]
    public void What_a_player_typed_is_never_read_as_markup() =>
        Assert.DoesNotContain("<size", VornColor.RatingRichText("<size=90>X", 50));
}
