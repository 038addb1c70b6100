using System.Runtime.CompilerServices;
using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>What holds for every page that is registered, and for the next one without a word about it here.</summary>
public sealed class EveryPageTest() : PageTest("mid-season")
{
    [Theory]
    [InlineData(337)]
    [InlineData(300)]
    [InlineData(240)]
    public void Each_page_opens_in_every_width_and_can_be_read(float width)
    {
        Resize(width);
        List<string> clashes = [];
        foreach (string page in Pages.Names.Order().ToArray())
        {
            PageVisits.Open(page);
            host.Run(2);
            Assert.Equal(page, Pages.Name);
            Picture($"every {page} {width}");
            clashes.AddRange(WordClashes.Now(IsLongName).Select(clash => $"{page}: {clash}"));
        }
        Assert.Empty(clashes);

        // In the narrowest window that the game opens in, each name has room.
        bool IsLongName(string words) => width < GameArea.LEAST_UNITS_WIDE
            && career.divisions.SelectMany(division => division.teams).SelectMany(club => club.players.Select(player => player.name).Append(club.name)).Any(name => name.Contains(words.TrimEnd('…')));
    }

    /// <summary>Matches are played there, or motions shown to developers.</summary>
    private static readonly string[] playing = [Scene.BATTING_VIEW.name, Scene.BOWLING_VIEW.name, "crew", "gallery", "ground", "one_ball"];

    [Fact]
    public void Each_page_stands_still_at_once_where_less_motion_is_asked_for()
    {
        var asked = ReducedMotion.Read;
        ReducedMotion.Read = () => true;
        try
        {
            List<string> moving = [];
            foreach (string page in Pages.Names.Order().Except(playing).ToArray())
            {
                PageVisits.Open(page);
                host.Run(.3);
                var first = Seen();
                host.Run(4);
                moving.AddRange(Seen().Where(now => first.TryGetValue(now.Key, out var was) && was != now.Value).Take(3).Select(now => $"{now.Key} came to its place"));
                // What rests is copied from the second picture on.
                host.Png();
                host.Frame();
                byte[] picture = host.Png();
                host.Run(.7);
                if (!host.Png().AsSpan().SequenceEqual(picture)) moving.Add(page + " goes on moving");
            }
            Assert.Empty(moving);
        }
        finally { ReducedMotion.Read = asked; }

        static Dictionary<string, (int, int, int, int, int)> Seen()
        {
            Dictionary<string, (int, int, int, int, int)> seen = [];
            foreach (var graphic in Pages.Root!.FindAll<Graphic>())
            {
                string name = "";
                for (var node = graphic.Node; node != null; node = node.Parent) name = $"{node.name}/{name}";
                while (seen.ContainsKey(name)) name += "+";
                var place = graphic.Node.WorldBounds();
                seen[name] = ((int)place.x, (int)place.y, (int)place.width, (int)place.height, (int)(9 * FadeGroup.OpacityAt(graphic.Node)));
            }
            return seen;
        }
    }

#if DEBUG
    /// <summary>As for whoever has a quick look at one. Player builds make no career for that.</summary>
    [Fact]
    public void Each_page_opens_without_a_career()
    {
        foreach (string page in Pages.Names.Order().ToArray())
        {
            GameManager.LeaveCareer();
            PageVisits.Open(page);
            host.Run(.5);
            Assert.Equal(page, Pages.Name);
        }
    }
#endif

    [Fact]
    public void Every_page_of_the_catalogue_can_be_opened() => Assert.All(Scene.getAllScenes(), scene => Assert.True(Pages.Has(scene.name), scene.name));

    [Fact]
    public void The_coach_has_a_word_wherever_his_face_can_be_tapped()
    {
        List<string> silent = [];
        foreach (string page in Pages.Names.Order().ToArray())
        {
            PageVisits.Open(page);
            host.Run(1);
            ClosePopups();
            if (Button.Pressable().Find(button => button.Node.name == "assistant_icon") is not { } face) continue;
            Tap(face.Node);
            if (Popup == null) silent.Add(page);
        }
        Assert.Empty(silent);
    }

    /// <summary>A career is many megabytes. What still holds it belongs into <see cref="Leftovers"/>.</summary>
    [Fact]
    public void Nothing_keeps_a_career_that_was_left()
    {
        var left = VisitEveryPage();
        GameManager.LeaveCareer();
        Scene.load(Scene.START_MENU_QOV);
        host.Run(2);
        for (int i = 0; i < 3; i++) { GC.Collect(); GC.WaitForPendingFinalizers(); }
        Assert.True(!left.TryGetTarget(out var club), club == null ? "" : "Held by " + Holders.PathTo(club));
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference<Team> VisitEveryPage()
    {
        foreach (string page in Pages.Names.ToArray()) { PageVisits.Open(page); host.Run(.5); }
        SaveGameAppStateDefinition.definition.saveGameAsync(synchronousWrite: true);
        return new(career.playerTeam);
    }
}
