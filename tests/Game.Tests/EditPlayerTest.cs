using Kestova.Career;
using Kestova.Engine;
using Xunit;
using Part = Kestova.Screens.EditPlayerModel.Part;

namespace Kestova.Screens.Tests;

/// <summary>A player gets a new look and a new name, as the manager does it: opened from his profile, tapped, saved or left.</summary>
public sealed class EditPlayerTest : PageTest
{
    private sealed class Profile : SceneBaseBehavior;

    private readonly Player player;

    private CustomAvatar Saved => player.profile.getCustomAvatar();

    public EditPlayerTest()
    {
        player = career.playerTeam.players[3];
        player.profile.playerFullName = "Tom Ackerley";
        player.profile.customAvatar = new()
        {
            skinColor = VornColor.getAllSkinTones()[4], hairColor = VornColor.HAIR_DARK_BROWN, hair = "avatar/hair/hairs_3", lashes = "avatar/lashes/lashes_2",
            nose = "avatar/nose/nose_1", mouth = "avatar/mouth/mouth_2", headgear = "avatar/headgear/headgear_cap_blue",
        };
        Open();
    }

    private void Open()
    {
        Pages.Register(Scene.PLAYER_VIEW.name, () => { var root = new Node("profile"); root.Add<Canvas>(); root.Add<Profile>(); return root; });
        Scene.load(Scene.PLAYER_VIEW);
        host.Frame();
        GameManager.scene!.loadAvatar(player);
        host.Run(.6);
    }

    private void TapOption(int i) { host.Tap(Named("options").Children[i]); host.Run(.2); }

    private void Rename(string name)
    {
        Tap("name_label");
        host.Type(name);
        host.TapKey(Key.Enter);
        host.Run(.1);
    }

    private static bool Leaves => Scene.currentScene == Scene.PLAYER_VIEW;

    [Fact]
    public void A_new_look_and_name_reach_the_career_only_when_saved()
    {
        var before = Saved.getCopy();
        TapOption(1);
        Rename("Jonty Marlowe");
        Assert.True(Saved.looksTheSameAs(before));
        Assert.Equal("Tom Ackerley", player.name);
        SaveGameCheckpoint.yesPleaseSave = true;
        Tap("next_button");
        host.Run(1);
        Assert.True(Leaves);
        // A hairstyle takes the cap off, so that one sees it.
        Assert.Equal(("avatar/hair/hairs_1", null, "Jonty Marlowe", false), (Saved.hair, Saved.headgear, player.name, SaveGameCheckpoint.yesPleaseSave));
        // Bids and demands are drawn by the old name, or each new one would be another throw.
        Assert.Equal("Tom Ackerley", player.profile.seedName);
    }

    [Fact]
    public void Leaving_with_changes_asks_and_can_be_called_off()
    {
        Tap("undo");
        TapOption(2);
        Tap("back_button");
        host.Run(.4);
        Picture("edit-player-discard");
        Assert.Equal("His new look won't be saved.", Overlay.AllOpen.Single().overlayText!.Text);
        Tap("no");
        host.Run(.3);
        Tap("undo");
        Tap("back_button");
        host.Run(.3);
        Assert.True(Leaves);
        Assert.Equal("avatar/hair/hairs_3", Saved.hair);
    }

    [Fact]
    public void A_look_at_the_settings_loses_nothing()
    {
        TapOption(1);
        Rename("Jonty Marlowe");
        Tap("settings");
        Assert.Equal(Scene.SETTINGS, Scene.currentScene);
        Tap("back_button");
        host.Run(.5);
        Tap("next_button");
        host.Run(1);
        Assert.Equal((true, "avatar/hair/hairs_1", "Jonty Marlowe"), (Leaves, Saved.hair, player.name));
    }

    [Fact]
    public void A_shuffle_is_one_step_to_undo()
    {
        Tap("shuffle");
        host.Run(.6);
        Tap("undo");
        Tap("back_button");
        host.Run(.3);
        Assert.True(Leaves);
    }

    [Fact]
    public void A_team_mates_name_is_refused_with_a_word()
    {
        career.playerTeam.players[5].profile.playerFullName = "Christopher Pemberton";
        Rename("Charlie-Ray Pemberton");
        Tap("next_button");
        host.Run(.4);
        Picture("edit-player-taken");
        Assert.Equal("Another player in your squad is called C. Pemberton. Pick another name.", Overlay.AllOpen.Single().overlayText!.Text);
        Assert.Equal((false, "Tom Ackerley"), (Leaves, player.name));
    }

    [Fact]
    public void A_new_haircut_never_shortens_a_long_name()
    {
        const string Name = "Maximilian Featherstonehaugh-Cholmondeley";
        player.profile.playerFullName = Name;
        Open();
        TapOption(1);
        Tap("next_button");
        host.Run(1);
        Assert.Equal((true, Name), (Leaves, player.profile.playerFullName));
    }

    [Fact]
    public void Every_tab_shows_its_part_on_every_window()
    {
        foreach (float height in new[] { 600f, 730 })
        {
            Resize(height: height);
            Open();
            foreach (var tab in EditPlayerModel.Tabs)
            {
                host.Tap(Named("tab_" + tab.label.ToLowerInvariant()));
                host.Run(.5);
                Assert.Equal(EditPlayerModel.OptionsFor(tab.part).Count, Named("options").Children.Count);
            }
            Picture($"edit-player-{height}");
        }
    }

    [Fact]
    public void The_hair_goes_grey_unless_a_colour_is_chosen()
    {
        Assert.Equal((9, 10), (EditPlayerModel.ColourChoices(29).Count, EditPlayerModel.ColourChoices(30).Count));
        Assert.Same(AvatarArt.GoGrey, EditPlayerModel.ChosenColour(Saved, 31));
        var ginger = EditPlayerModel.WithColour(Saved, VornColor.HAIR_GINGER, 31);
        Assert.Equal((VornColor.HAIR_GINGER, true), (EditPlayerModel.ChosenColour(ginger, 31), ginger.keepsHairColour));
        Assert.False(EditPlayerModel.WithColour(Saved, VornColor.HAIR_GINGER, 25).keepsHairColour);
        Assert.False(EditPlayerModel.WithColour(ginger, AvatarArt.GoGrey, 31).keepsHairColour);
        Assert.Equal("Pirate hat", EditPlayerModel.NameOf(Part.Headwear, new CustomAvatar { headgear = "avatar/headgear/headgear_pirate_hat" }));
    }
}
