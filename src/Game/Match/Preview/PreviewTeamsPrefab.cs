/*
 * Builds and fills the strip with the two clubs of a fixture. Register puts the template together:
 * Side makes a half for each club, mirrored by its home flag, and hands back the crest, name and
 * form blocks that Initialise fills later. Initialise has to run before a tap, since both taps
 * pass the team and pitchType it stores to loadRoster. FormPrefab is the row of result blocks in
 * each half, built in the inactive colour and coloured by its own Initialize.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The two clubs of a fixture side by side; each opens its squad.</summary>
public sealed class PreviewTeamsPrefab : ProjectBaseBehavior
{
    public const string TEMPLATE = "prefabs/UI/preview_teams";
    public const float Height = 52;

    private const float Crest = 44, Gap = 8;

    public Label team1Name = null!, team2Name = null!;
    public Image team1Logo = null!, team2Logo = null!;
    public FormPrefab? form1, form2;
    public Team team1 = null!, team2 = null!;
    public string? pitchType;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var root = new Node("preview_teams") { Growth = new(YouthAcademyUIFactory.DesignWidth, Height) };
        var teams = new PreviewTeamsPrefab();
        (teams.team1Logo, teams.team1Name, teams.form1) = Side(root, "team1", home: true, teams.onClickTeam1Lineup);
        (teams.team2Logo, teams.team2Name, teams.form2) = Side(root, "team2", home: false, teams.onClickTeam2Lineup);
        root.Add(teams);
        return root;
    });

    /// <summary>The crests stand at the outer ends.</summary>
    private static (Image Crest, Label Name, FormPrefab Form) Side(Node root, string name, bool home, Action open)
    {
        // Each half stops Gap / 2, that is 4, short of the middle, so the two cards stand 8 apart.
        var side = new Node(name, root)
        {
            AnchorMin = new(home ? 0 : .5f, 0), AnchorMax = new(home ? .5f : 1, 1),
            OffsetMin = new(home ? 0 : Gap / 2, 0), OffsetMax = new(home ? -Gap / 2 : 0, 0),
        };
        side.Add(new Image { Color = Palette.Card });
        side.Add<SButton>().OnClick(open);
        // Crest and form are placed from the outer edge; inwards turns an offset towards the
        // middle, so the home crest sits at +4 and the away crest at -4.
        float outer = home ? 0 : 1, inwards = home ? 1 : -1;
        var crest = new Node("crest", side) { Anchor = new(outer, .5f), Pivot = new(outer, .5f), Growth = new(Crest), Position = new(4 * inwards, 0) };
        // The name has to clear the crest on the outer side, 4 + 44 + 8 = 56, and keeps only the
        // gap of 8 on the inner one.
        float left = home ? 4 + Crest + Gap : Gap, right = home ? Gap : 4 + Crest + Gap;
        var words = SuperOverDraw.Name("name", side, "", 13, Color.White, home ? Align.MiddleLeft : Align.MiddleRight);
        words.Node.Band(8, 20, left, right);
        var form = new Node("form", side) { Anchor = new(outer, 0), Pivot = new(outer, 0), Growth = FormPrefab.Size, Position = new((4 + Crest + Gap) * inwards, 10) };
        return (crest.Add(new Image { KeepAspect = true, TakesTaps = false }), words, FormPrefab.Build(form));
    }

    public void Initialise(MatchDayCalendarItem fixture)
    {
        (team1, team2, pitchType) = (fixture.homeTeam, fixture.awayTeam, fixture.getPitchConditions()?.type);
        (team1Logo.Sprite, team2Logo.Sprite) = (team1.sprite, team2.sprite);
        (team1Name.Text, team2Name.Text) = (team1.name, team2.name);
        if (form1 == null || form2 == null) return;
        var season = GameManager.currentSeason;
        // Form is shown only for a league match while the next round is not the first. A missing
        // matchType fails the == true test, so its blocks are hidden too.
        if (fixture.matchType?.isLeagueMatch() == true && season.nextRoundNumber != 1)
        {
            form1.Initialize(season, team1);
            form2.Initialize(season, team2);
        }
        else foreach (var form in new[] { form1, form2 }) utils.hide(form.Node.FindOrAdd<FadeGroup>());
    }

    public void onClickTeam1Lineup() => loadRoster(team1, pitchType);

    public void onClickTeam2Lineup() => loadRoster(team2, pitchType);
}

/// <summary>A club's last five results as blocks, the last one at the right.</summary>
public sealed class FormPrefab : ProjectBaseBehavior
{
    private const float Block = 9, Gap = 3;

    /// <summary>
    /// Five blocks and the four gaps between them: 5 * 9 + 4 * 3 = 57 wide, 9 high.
    /// </summary>
    public static readonly System.Numerics.Vector2 Size = new(5 * Block + 4 * Gap, Block);

    public Image one = null!, two = null!, three = null!, four = null!, five = null!;

    public static FormPrefab Build(Node node)
    {
        return node.Add(new FormPrefab { one = New(0), two = New(1), three = New(2), four = New(3), five = New(4) });

        Image New(int place) => SuperOverDraw.Place(new("block " + (place + 1), node), place * (Block + Gap), 0, Block, Block)
            .Add(new Image { Sprite = Sprite.Disc, Color = VornColor.PROGRESS_DOTS_INACTIVE, TakesTaps = false });
    }

    public void Initialize(Season season, Team team)
    {
        char[] form = ClubResults.LastFive(GameManager.currentGame, season, team);
        Image[] blocks = [one, two, three, four, five];
        for (int i = 0; i < blocks.Length; i++)
        {
            // Lines the results up at the right end. With three results the five blocks get -2,
            // -1, 0, 1 and 2: the first two stay inactive and the last block takes the last
            // result.
            int result = i - blocks.Length + form.Length;
            blocks[i].Color = result < 0 ? VornColor.PROGRESS_DOTS_INACTIVE : VornColor.FormColour(form[result]);
        }
    }
}
