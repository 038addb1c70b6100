using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Who plays here today: the ground's level, its colours, its boards, the van.</summary>
public sealed partial class StadiumView
{
    /// <summary>Dresses the ground of a fixture: its home club's colour, boards and stands, and what the day is.</summary>
    public void DressFor(MatchDayCalendarItem fixture, Game game)
    {
        var home = fixture.homeTeam;
        bool ours = home.isUserTeam();
        if (ClubColours.InMatch(home) is { } colour)
            Dress(colour, BoardSponsors(ours, ours ? game.sponsoring : null), GroundLevel(home), ThemedDay.Showing == ThemedDay.Day.Pink,
                MatchTime.IsChampionsLeague(fixture), BoardTarget.DealAt(game, fixture)?.info.name);
        IceCream(fixture, GameManager.currentSeason);
    }

    /// <summary>Does nothing when the same was dressed last, so pages may call it whenever they are refreshed.</summary>
    /// <param name="sponsors">In the order of <see cref="BoardSponsors"/>.</param>
    /// <param name="target">The sponsor whose board pays for hits.</param>
    public void Dress(Color club, IReadOnlyList<string> sponsors, int level, bool pinkDay, bool championsLeague, string? target)
    {
        if (art == null) return;
        level = Math.Clamp(level, 1, art.groundLevels);
        string key = $"{club.ToHexRGBA()}|{string.Join('/', sponsors)}|{level}{(championsLeague ? "|cl" : "")}{(target != null ? "|target " + target : "")}{(pinkDay ? "|pink" : "")}";
        if (key == dressed) return;
        dressed = key;
        var wanted = GroundAhead.Look.Of(level, club);
        if (wanted != look) LoadGround(wanted);
        if (level != Level) Settle(level);
        (ClubColour, ClubTone, SeatTone) = (club, wanted.Club, wanted.Seats);
        umbrellas!.Club(ClubTone);
        iceCream?.Club(ClubTone);
        pennant?.Dress(ClubTone);
        flags?.Colours(ClubTone, art.umbrellas.colours);
        if (batting == null) DressParty(ClubTone);
        DressDugout();
        SeatPress();
        FitCrowd();
        ChampionsLeague = championsLeague;
        Boards(sponsors, pinkDay, championsLeague, target);
        var pinkFans = pinkDay && art.pinkCrowd != null ? StadiumArt.CrowdAt(level) : null;
        pinkSeated!.Set(art.pinkCrowd, pinkFans);
        pinkStanding!.Set(art.pinkCrowd, pinkFans);
    }

    private void DressParty(Color muted)
    {
        flags?.Batting(muted);
        cards?.Colours(muted, art!.cards!.white);
    }

    private void DressDugout()
    {
        if (dugout == null)
        {
            dugout = DugoutView.On(Ground!);
            dugout.Node.MoveBefore(caught!);
            dugout.Empty();
        }
        dugout.Dress(Dugout.KindOf(Math.Max(Level, 1)), ClubTone);
    }

    /// <summary>The colour of the side that bats, for the dugout, the flags and the cards.</summary>
    public void Batting(Color club)
    {
        if (art == null) return;
        if (dugout == null) DressDugout();
        dugout!.Batting(club);
        dugout.People();
        if (flags == null || batting == club) return;
        batting = club;
        DressParty(art.Mute(club));
    }

    /// <summary>
    /// Writes the score onto the ground's own scoreboard, or empties it: while a match is played the commentary lies
    /// over it, and figures would shine through.
    /// </summary>
    public void Score(Inning? inning)
    {
        const int SIZE = 40;
        const float TALL = .8f, WIDE = .96f, LETTER = .5f;
        score?.Destroy();
        score = null;
        if (inning == null || FieldSixLanding.GroundOf(Level) is not { score: [var low, var right, _, var top], boards: [var board, ..] }) return;
        string words = SixLandings.BoardWords(null, inning.runsScored, inning.wickets);
        float scale = MathF.Min(Vector2.Distance(low, top) * TALL, Vector2.Distance(low, right) * WIDE / (words.Length * LETTER)) / SIZE;
        // The last layer: it shines over the night that lies on the ground.
        score = new Node("score", Ground) { Size = default, Position = (right + top) / 2, Turn = (float)Bearing.Of(right - low), Scale = new(scale) };
        score.Write(words, SIZE, board[1] == 0 ? BOARD_CHALK : BOARD_AMBER, Align.MiddleCentre, bold: true);
    }

    private void LoadGround(GroundAhead.Look wanted)
    {
        var (groundBefore, cheerBefore) = (groundTexture, cheerTexture);
        (groundTexture, cheerTexture, _) = GroundAhead.Take(wanted);
        look = wanted;
        GroundPicture!.Texture = groundTexture;
        GroundPicture.Node.On = groundTexture != null;
        standing!.Texture = cheerTexture;
        // The new ones are held before the old ones go: a picture that stays must not be let go in between.
        Hold(groundTexture);
        Hold(cheerTexture);
        LetGo(groundBefore);
        LetGo(cheerBefore);
    }

    /// <summary>Who and what stands round the field.</summary>
    private void Settle(int level)
    {
        Level = level;
        fans = null;
        if (flags != null)
        {
            var crowd = StadiumArt.CrowdAt(level);
            crowdFlags = CrowdLife.FlagsOf(crowd, Math.Max(1, art!.umbrellas.colours.Length));
            cards!.Set(art.cards, CrowdLife.Holders(crowd, 1, 0, CrowdLife.CARDS_HALF, CrowdLife.HOLDING));
            flags.Set(null, null, null, 0);
            (crowdFit, crowdShows) = (default, default);
        }
        umbrellas!.Set(art!.umbrellas, StadiumArt.UmbrellasAt(level));
        pennant?.Place(level);
    }

    // ---- boards -------------------------------------------------------------------------------------

    /// <summary>The sponsors on the boards of the player's own ground; no other ground has any.</summary>
    public static List<string> BoardSponsors(bool homeIsClub, Sponsoring? sponsoring)
    {
        var names = new List<string>();
        if (!homeIsClub || sponsoring == null) return names;
        foreach (var slot in (ReadOnlySpan<SponsorSlotEnum>)[SponsorSlotEnum.SLOT_3, SponsorSlotEnum.SLOT_1, SponsorSlotEnum.SLOT_2])
            if ((int)slot < sponsoring.sponsors.Count && sponsoring.sponsors[(int)slot]?.info is { } sponsor) names.Add(sponsor.name);
        return names;
    }

    private void Boards(IReadOnlyList<string> sponsors, bool pinkDay, bool championsLeague, string? target)
    {
        var looks = art!.Looks(sponsors, art.strips.Count, pinkDay, championsLeague, target);
        TargetStrip = art.TargetAt(target, pinkDay, championsLeague);
        shadows!.bands.Clear();
        edges!.bands.Clear();
        foreach (var face in faces.Values) face.bands.Clear();
        for (int i = 0; i < looks.Count; i++)
        {
            var (a0, a1, up) = art.strips[i];
            shadows.bands.Add(new(a0, a1, art.shadow, art.bezel, up, Color.Black.WithAlpha(art.shadowAlpha)));
            edges.bands.Add(new(a0, a1, art.bezel, art.face, up, looks[i].bezel));
            edges.bands.Add(new(a0, a1, art.top, art.boards, up, looks[i].top));
            FaceOf(looks[i].texture).bands.Add(new(a0, a1, art.face, art.top, up, Color.White));
        }
        shadows.Redraw();
        edges.Redraw();
        foreach (var face in faces.Values) { face.Node.On = face.bands.Count > 0; face.Redraw(); }
    }

    private StadiumStrips FaceOf(string picture)
    {
        if (faces.TryGetValue(picture, out var face)) return face;
        face = new Node(picture[(picture.LastIndexOf('/') + 1)..], boards!).Fill().Add(new StadiumStrips { Texture = StadiumArt.Texture(picture) });
        face.Node.MoveBefore(edges!.Node);
        return faces[picture] = face;
    }

    /// <summary>The arc and the radii of the board that pays for hits.</summary>
    public bool TargetBand(out float a0, out float a1, out float r0, out float r1)
    {
        (a0, a1, r0, r1) = (0, 0, 0, 0);
        if (art == null || TargetStrip < 0) return false;
        (a0, a1, r0, r1) = (art.strips[TargetStrip].a0, art.strips[TargetStrip].a1, art.bezel, art.boards);
        return true;
    }

    // ---- level and van ------------------------------------------------------------------------------

    public static int GroundLevel(Team? home) => Career.GroundLevel.Of(home);

    /// <summary>Decides whether the ice-cream van comes to a fixture.</summary>
    public void IceCream(MatchDayCalendarItem? fixture, Season? season)
    {
        if (iceCream == null || fixture == iceCreamDay && Level == iceCreamLevel) return;
        (iceCreamDay, iceCreamLevel) = (fixture, Level);
        var look = art!.iceCream!;
        if (fixture?.weatherConditions is not { } weather || !IceCreamVan.Comes(look, weather.isSunny(), weather.temperature, Level)) { IceCream(-1, 0); return; }
        int hotDay = IceCreamVan.HotDay(look, TurnDays(fixture, season), fixture.dateTime);
        IceCream(IceCreamVan.VanFor(look, hotDay), IceCreamVan.Queue(look, true, weather.temperature));
    }

    public void IceCream(int van, int queue)
    {
        iceCream?.Set(art!.iceCream, van, queue);
        iceCream?.Club(ClubTone);
    }

    /// <summary>All other days of the season on which the player's club has played or will play.</summary>
    private static IEnumerable<IceCreamVan.Day> TurnDays(MatchDayCalendarItem decided, Season? season)
    {
        var cup = season == null ? null : GameManager.currentGame?.knockoutCupManager?.cupOf(season);
        var fixtures = (season?.calendar ?? []).Concat(cup?.rounds.SelectMany(round => round.ties).Select(tie => tie.fixture) ?? []);
        foreach (var fixture in fixtures)
            if (fixture?.weatherConditions is { } weather && fixture != decided && fixture.isUserTeamGame())
                yield return new(fixture.dateTime, true, weather.isSunny(), weather.temperature, fixture.groundLevel >= 1 ? fixture.groundLevel : GroundLevel(fixture.homeTeam));
    }
}
