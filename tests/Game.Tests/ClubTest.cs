using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>The club page: names and colour are changed where they stand, and hold everywhere.</summary>
public sealed class ClubTest : PageTest
{
    public ClubTest() : base("mid-season") { }

    private void Begin(string line, string typed)
    {
        Tap(Named(line).Named("pencil")!);
        host.TapKey(Key.A, command: true);
        host.Type(typed);
    }

    private void Rename(string line, string typed)
    {
        Begin(line, typed);
        host.TapKey(Key.Enter);
        host.Run(.6);
    }

    [Fact]
    public void Club_and_manager_are_renamed_and_stay_so()
    {
        string founded = career.playerTeam.name;
        Open(Scene.MY_CLUB);
        Picture("club");
        Begin("club name", "  <b>Bold</b> & Brave  ");
        Picture("club-editing");
        // Below "Save" lies what changes the colour.
        Tap("save_button", .1);
        Tap("save_button");
        Assert.Null(Popup);
        Assert.Equal(("<b>Bold</b> & Brave", "<b>Bold</b> & Brave", founded), (career.playerTeam.name, Text("club name"), career.playerTeam.seedName));
        Rename("manager name", "Ada");
        Assert.Equal("Ada", GameManager.rirerIraz.playerName);
        // What nobody can see is no name.
        Rename("manager name", "\u200B");
        Assert.Equal("Ada", GameManager.rirerIraz.playerName);
        Picture("club-renamed");
        Open(Scene.MAIN_MENU);
        ClosePopups();
        Assert.Equal("<b>Bold</b> & Brave", Text("club_name"));
    }

    [Fact]
    public void What_is_not_changed_stays_whole()
    {
        const string name = "The Honourable Cricketers of Greater Bangalore";
        career.playerTeam.name = name;
        Open(Scene.MY_CLUB);
        Tap("club name");
        Tap("save_button");
        Assert.Equal(name, career.playerTeam.name);
        Rename("club name", "   ");
        Assert.Equal(name, career.playerTeam.name);
        // Each way out asks before it forgets what was typed, and only then.
        Begin("club name", "Other");
        foreach (string way in (string[])["settings", "player 2", "stadium", "back_button"])
        {
            Tap(way);
            Assert.Equal((Scene.MY_CLUB, nameof(YesNoOverlay)), (Scene.currentScene, Popup));
            Tap("no");
        }
        Tap("back_button");
        Tap("yes");
        Assert.Equal((Scene.MY_CLUB, name), (Scene.currentScene, career.playerTeam.name));
        Tap("back_button");
        Assert.NotEqual(Scene.MY_CLUB, Scene.currentScene);
    }

    [Fact]
    public void A_new_colour_is_tried_on_and_worn_in_the_match()
    {
        var before = career.playerTeam.color;
        Open(Scene.MY_CLUB);
        Tap("club colour");
        Tap("colour 8");
        Picture("colour-picker");
        Back();
        Assert.Equal((null, before), (Popup, career.playerTeam.color));
        Tap("club colour");
        Tap("colour 8", .1);
        Tap("colour 1");
        Tap("yes_button", 1.5);
        Picture("club-new-colour");
        Assert.Equal((VornColor.TEAM_8, VornColor.TEAM_8), (career.playerTeam.color, ClubColours.InMatch(career.playerTeam)));
    }

    [Fact]
    public void The_captain_stands_in_the_middle_and_everybody_leads_to_his_page()
    {
        var club = career.playerTeam;
        var weakest = club.players.MinBy(player => player.getOVR())!;
        club.teamCaptain = weakest;
        var best = club.players.Where(player => player != weakest).OrderByDescending(player => player.getOVR()).Take(2).ToArray();
        Assert.Equal([best[0], weakest, best[1]], ClubView.Stars(club));
        Open(Scene.MY_CLUB);
        Tap("player 2");
        Assert.Equal(Scene.PLAYER_VIEW, Scene.currentScene);
        Back();
        Tap("reputation help", 2);
        Picture("club-reputation");
        Assert.Equal(nameof(CoachSpeechOverlay), Popup);
    }

    /// <summary>Each takes 25 MB.</summary>
    [Fact]
    public void The_ground_in_a_colour_that_was_only_tried_on_is_let_go()
    {
        var shown = ClubGround.Load(1)!;
        var tried = In(VornColor.TEAM_1);
        var now = In(VornColor.TEAM_2);
        Assert.Equal((true, false, true), (shown.Exists, tried.Exists, now.Exists));
        LevelArt.Unload(shown);

        static Texture In(VornColor colour)
        {
            career.playerTeam.color = colour;
            var ground = ClubGround.Load(1)!;
            LevelArt.Unload(ground);
            return ground;
        }
    }
}
