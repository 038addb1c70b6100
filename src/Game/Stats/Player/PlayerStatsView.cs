using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using Page = Kestova.Screens.PlayerStatsPage;

namespace Kestova.Screens;

/// <summary>Who he is, a pill for each season, and his batting and bowling in it; a bowler's bowling first. The tables stand in PlayerStatsView.Tables.cs.</summary>
public sealed partial class PlayerStatsView : Component
{
    private const float Bottom = 50, Column = 337, Top = 10, Foot = 18, Side = 12, Gap = 12, Face = 56, FaceGap = 10, Ring = 40, RingInset = 2, NameRow = 17, Flag = 14,
        FlagGap = 6, LineGap = 3, TextLine = 15, ClubCrest = 14, ClubCrestGap = 5, Pill = 24, PillPad = 10, PillGap = 4, PillsUp = 2, ProfileRow = 27;

    private Page page = null!;
    private Action<Scorecard> onMatch = null!;
    private Vector2 builtSize;
    private ScrollView? scroll;

    private sealed class Choices { public int season; }

    private Choices chosen = null!;

    /// <summary>The season shown, or the whole career.</summary>
    public int Picked => chosen.season;

    public static PlayerStatsView Build(Node safeArea, Page page, Action<Scorecard> onMatch)
    {
        var node = new Node("statistics", safeArea).Fill(bottom: Bottom, top: TopBannerPrefab.Room(null) * TopBannerPrefab.Scale(safeArea));
        node.MoveFirst();
        return node.Add(new PlayerStatsView { page = page, onMatch = onMatch, chosen = Scene.Kept(() => new Choices { season = page.opensOn }) });
    }

    protected override void LateStep()
    {
        if (Vector2.DistanceSquared(Node.Size, builtSize) >= 1e-10f && Node.Width > 0) Rebuild();
    }

    public void Pick(int option)
    {
        (chosen.season, scroll) = (option, null);
        Rebuild();
    }

    private void Rebuild()
    {
        float place = scroll?.Offset ?? 0;
        builtSize = Node.Size;
        Node.Clear();
        var window = new Node("window", Node).Fill();
        var column = new Node("column", window);
        float width = MathF.Min(Node.Width, Column), inner = width - 2 * Side;
        Head(SuperOverDraw.Place(new Node("head", column), Side, Top, inner, Face), inner);
        float y = Top + Face + Gap;
        if (!page.AnyMatches) y += EmptyListCard.ShowAt(column, Side, y, inner, "cricket-ball", "No matches yet", "His stats fill in after his first match.").Height;
        else y = Record(column, y - PillsUp, inner);
        float height = MathF.Max(Node.Height, y + Foot);
        column.PlaceFromCorner((Node.Width - width) / 2, 0, width, height);
        scroll = PageList.Scroll(window, column);
        scroll.Movable = height > Node.Height + .5f;
        scroll.Offset = place;
    }

    private float Record(Node column, float y, float inner)
    {
        y += Pills(SuperOverDraw.Place(new Node("seasons", column), Side, y, inner, 0), inner) + Gap;
        var year = page.YearOf(Picked);
        Func<Node, float, float> batting = year == null ? CareerBatting : (block, w) => SeasonBatting(block, w, year),
            bowling = year == null ? CareerBowling : (block, w) => SeasonBowling(block, w, year);
        foreach (var (name, draw) in page.LeadsWithBowling ? [("bowling", bowling), ("batting", batting)] : new[] { ("batting", batting), ("bowling", bowling) })
        {
            var block = SuperOverDraw.Place(new Node(name, column), Side, y, inner, 0);
            float height = draw(block, inner);
            SuperOverDraw.Place(block, Side, y, inner, height);
            y += height + Gap;
        }
        int motm = (year?.tally ?? page.career).motm;
        Bar(column, "Man of the match", Color.White, $"{motm}", motm >= 1 ? Best : Color.White, Side, y, inner);
        return y + ProfileRow;
    }

    private void Head(Node head, float w)
    {
        const float left = Face + FaceGap, name = left + Flag + FlagGap;
        Player player = page.player;
        SuperOverDraw.Avatar("face", head, player, player.team, 0, 0, Face, AvatarMood.None);
        SuperOverDraw.Gauge("rating", head, player.getOVR(), w - Ring - RingInset, (Face - Ring) / 2, Ring);
        Team? club = player.team is { } his && !his.isUserTeam() ? his : null;
        float top = club == null ? 10.5f : 1.5f, room = w - left - Ring - FaceGap - RingInset;
        var flag = SuperOverDraw.Picture("flag", head, player.profile.nationality.getFlagSprite());
        SuperOverDraw.Place(flag.Node, left, top + 1.5f, Flag, Flag);
        var line = SuperOverDraw.Label("name", head, "", 14, Color.White, Align.MiddleLeft);
        SuperOverDraw.Place(line.Node, name, top, w - 138, NameRow);
        NameFit.Keep(line, player.name, PlayerMarks.MarkFor(player), 14);
        SuperOverDraw.Place(SuperOverDraw.Label("role", head, PopupNameplate.RoleLine(player), 12, VornColor.TEXT_MUTED.color, Align.MiddleLeft).Node, left, top + NameRow + LineGap, room, TextLine);
        if (club == null) return;
        top += NameRow + LineGap + TextLine + LineGap;
        SuperOverDraw.Crest("crest", head, club, left, top + .5f, ClubCrest);
        var words = SuperOverDraw.Label("club", head, club.name, 12, VornColor.TEXT_MUTED.color, Align.MiddleLeft);
        SuperOverDraw.Place(words.Node, left + ClubCrest + ClubCrestGap, top, room - ClubCrest - ClubCrestGap, TextLine);
        words.Wrap = false;
        NameFit.FitClub(words, club, room - ClubCrest - ClubCrestGap);
    }

    /// <summary>Returns their height; they break into lines.</summary>
    private float Pills(Node row, float w)
    {
        float x = 0, y = 0;
        foreach (int option in page.options)
        {
            string word = Page.PillWord(option);
            float wide = MathF.Ceiling(Typesetter.Width(word, 12)) + 2 * PillPad;
            if (x > 0 && x + wide > w) (x, y) = (0, y + Pill + PillGap);
            var pill = SuperOverDraw.Fill("pill " + word, row, Color.White, x, y, wide, Pill);
            var label = SuperOverDraw.Label("word", pill.Node, word, 12, Color.White, Align.MiddleCentre);
            label.Node.Fill();
            ChosenLook.Paint(pill, option == Picked, label);
            Tap(pill, () => Pick(option));
            x += wide + PillGap;
        }
        return y + Pill;
    }

    private static void Tap(Image fill, Action action)
    {
        fill.TakesTaps = true;
        fill.Node.Add(new SButton { ShowsStates = false }).OnClick(action);
    }
}
