// It leaves the developers' pages out by name, which player builds don't have.
#if DEBUG
using System.Numerics;
using System.Text.RegularExpressions;
using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>Whoever goes one page further and comes back finds the page as he left it.</summary>
public sealed class ComingBackTest
{
    /// <summary>Its pictures take long to load: it is looked at beside the others.</summary>
    public sealed class TheStadium() : Rounds(scene => scene == Scene.STADIUM);

    public sealed class OtherPages() : Rounds(scene => scene != Scene.STADIUM && !elsewhere.Contains(scene));

    /// <summary>Pages before a career, those of a match, which goes on meanwhile, and the developers'.</summary>
    private static readonly HashSet<Scene> elsewhere =
    [
        Scene.START_MENU_QOV, Scene.PICK_LEAGUE, Scene.PICK_CITY, Scene.BUILD_TEAM_QOV, Scene.SETTINGS, Scene.BATTING_VIEW, Scene.BOWLING_VIEW,
        Scene.GALLERY, Scene.ONE_BALL, Scene.GROUND, Scene.CREW, Scene.FACES, Scene.SHARE, Scene.PLAYER_AUCTION,
    ];

    /// <summary>Buttons that lead away, sign or type, or unfold something for a moment.</summary>
    private static readonly string[] passing = ["back_button", "assistant_icon", "settings", "more", "season", "name_label", "pencil", "main"];

    public abstract class Rounds(Func<Scene, bool> isMine) : PageTest("ten-seasons")
    {
        /// <summary>Each kind of button is pressed, each list is scrolled, and the player looks into the settings and comes back.</summary>
        [Fact]
        public void A_page_keeps_what_was_chosen_and_where_its_lists_stood()
        {
            Stub(Scene.SETTINGS);
            host.FrameSeconds = .05;
            // From the celebration no way leads anywhere else.
            EndSeasonScene.animationShown = true;
            List<string> lost = [];
            foreach (var page in Scene.getAllScenes().Where(isMine))
            {
                // What is only told once was told, and what comes in has come.
                Visit(page);
                Visit(page);
                Compare("", settles: 4);
                HashSet<string> pressed = [];
                for (bool isFresh = true; ;)
                {
                    var button = Button.Pressable().Find(button => !passing.Contains(button.Node.name) && button.Node.Get<ByHandOnly>() == null && pressed.Add(KindOf(button.Node)));
                    if (button == null && isFresh) break;
                    string name = button?.Node.name ?? "";
                    button?.Press();
                    host.Run(1);
                    isFresh = button == null || Pages.Name != page.name || Popup != null;
                    if (isFresh) Visit(page); else Compare(name, settles: .5);
                }

                void Compare(string choice, double settles)
                {
                    Scroll();
                    host.Run(settles);
                    var left = Texts();
                    Scene.loadAdditive(Scene.SETTINGS);
                    host.Run(.1);
                    Scene.unloadActiveScene();
                    host.Run(settles + 1);
                    Assert.Equal(page.name, Pages.Name);
                    var found = Texts();
                    Tell("new", found, left);
                    Tell("gone", left, found);

                    void Tell(string what, List<(string Words, Vector2 At)> texts, List<(string Words, Vector2 At)> others)
                    {
                        var alone = texts.FindAll(one => !others.Exists(other => other.Words == one.Words && Vector2.Distance(other.At, one.At) < 8));
                        if (alone.Count > 0) lost.Add($"{page}, after \"{choice}\", {what}: {string.Join(" | ", alone.Take(5))}");
                    }
                }
            }
            Assert.Empty(lost);
        }

        private void Visit(Scene page)
        {
            Open(page);
            ClosePopups();
        }
    }

    private static string KindOf(Node node) => node.Parent == null ? "" : KindOf(node.Parent) + "/" + Regex.Replace(node.name, "[0-9]+", "");

    private static void Scroll()
    {
        foreach (var list in Pages.Root!.FindAll<ScrollView>())
        {
            list.Stop();
            list.Offset = list.Offset > list.Range / 2 ? list.Range * .2f : list.Range * .7f;
        }
    }

    /// <summary>All that can be read, and where. The coach always finds something new to say.</summary>
    private static List<(string Words, Vector2 At)> Texts() =>
        [.. Pages.Root!.FindAll<TextGraphic>().Where(text => text.Text.Length > 0 && FadeGroup.OpacityAt(text.Node) > 0 && !IsWithin(text.Node, "coach_news")).Select(text => (text.Text, text.Node.WorldBounds().Min))];

    private static bool IsWithin(Node? node, string name) => node != null && (node.name == name || IsWithin(node.Parent, name));

    public sealed class Meanwhile() : PageTest("mid-season")
    {
        [Fact]
        public void Cash_that_was_fetched_pays_for_the_contract_on_the_table()
        {
            Stub(Scene.MAIN_MENU, Scene.INVESTMENTS);
            Open(Scene.MAIN_MENU);
            var player = career.market.players[0];
            ProjectBaseBehavior.loadPlayerContractNegotitation(player);
            host.Run(1);
            ClosePopups();
            Tap("season_3");
            string price = Text("offer_0");
            int year = career.currentYear;
            career.bank.balance = 0;
            Tap("main", 1.5);
            ((YesNoOverlay)Overlay.AllOpen[^1]).yesButton!.Press();
            host.Run(1);
            Assert.Equal(Scene.INVESTMENTS, Scene.currentScene);
            career.bank.balance = 9_000_000;
            Scene.unloadActiveScene();
            host.Run(1.5);
            Assert.Equal(price, Text("offer_0"));
            Tap("main", 1.5);
            Assert.Equal(year + 2, player.currentContract!.lastSeason);
        }

        /// <summary>The contract page has nothing left to say to who comes back to it, and closes itself.</summary>
        [Fact]
        public void A_list_keeps_its_place_behind_a_page_that_is_passed_over()
        {
            career.bank.balance = 9_000_000;
            Stub(Scene.MAIN_MENU, Scene.SETTINGS);
            Open(Scene.MAIN_MENU);
            Scene.loadAdditive(Scene.ROSTER_USER);
            host.Run(2);
            ClosePopups();
            var list = Pages.Root!.Find<ScrollView>()!;
            float left = list.Offset = list.Range * .6f;
            var player = career.playerTeam.players[9];
            player.currentContract = null;
            ProjectBaseBehavior.loadPlayerContractNegotitation(player);
            host.Run(1);
            for (int tries = 0; tries < 30 && player.currentContract == null; tries++)
            {
                ClosePopups();
                Tap("main", 2.5);
            }
            ClosePopups();
            Scene.loadAdditive(Scene.SETTINGS);
            host.Run(1);
            Scene.unloadActiveScene();
            host.Run(2);
            Assert.Equal(Scene.ROSTER_USER.name, Pages.Name);
            Assert.Equal(left, Pages.Root!.Find<ScrollView>()!.Offset, 1f);
        }

        [Fact]
        public void Another_club_begins_at_the_top()
        {
            Stub(Scene.MAIN_MENU);
            Open(Scene.MAIN_MENU);
            var clubs = career.currentSeason.teams.FindAll(club => !club.isUserTeam());
            Assert.Equal(0, Look(clubs[0], scrollTo: 150));
            Scene.unloadActiveScene();
            host.Run(1);
            Assert.Equal(0, Look(clubs[1], scrollTo: 0));

            float Look(Team club, float scrollTo)
            {
                ProjectBaseBehavior.loadClubSquad(club, null);
                host.Run(1);
                var list = Pages.Root!.Find<ScrollView>()!;
                float opened = list.Offset;
                list.Offset = scrollTo;
                return opened;
            }
        }

        [Fact]
        public void Nobody_is_coached_who_was_let_go_in_the_meantime()
        {
            Stub(Scene.SETTINGS);
            Open(Scene.TRAINING);
            Tap("add trainee");
            var chosen = career.playerTeam.players.Find(player => Find("player face " + player.name)?.Get<Image>()!.Color == ChosenLook.Fill(true))!;
            Scene.loadAdditive(Scene.SETTINGS);
            host.Run(.2);
            career.playerTeam.players.Remove(chosen);
            Scene.unloadActiveScene();
            host.Run(1);
            Assert.NotNull(Find("add trainee"));
        }
    }
}
#endif
