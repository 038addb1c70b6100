using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class MatchInfoPage
{
    private const string Weather = "WEATHER";
    private const float Versus = 26, Strip = 4, CardTop = 14, CardBottom = 10, Crest = 48, CrestGap = 3, NameLine = 16, StateGap = 4, State = 12, ScoreGap = 3, Score = 22,
        SquadGap = 6, TileGap = 6, TilePadX = 10, TilePadY = 11, PitchWidth = 17, PitchHeight = 42, WeatherIcon = 30, TileLabel = 12, TileTitle = 16, TileSub = 14,
        NameTop = CardTop + Crest + CrestGap, LeastPitch = 120, PitchShare = 1.45f / 2.45f;

    // ---- the clubs --------------------------------------------------------------------------------------------------

    /// <summary>Home on the left, away on the right; returns how high the cards are.</summary>
    private float AddClubs(MatchController match)
    {
        Team home = match.calendarItem.homeTeam, away = match.calendarItem.awayTeam;
        float column = (content.Width - Versus) / 2 - 12;
        int size = Math.Min(SizeFor(home), SizeFor(away));
        float NameHeight(Team club) => Typesetter.Set(club.name, new TextStyle(size, false), column).Height > 24 ? 2 * NameLine : NameLine;
        float names = MathF.Max(NameHeight(home), NameHeight(away)), squad = SlabButton.Height(SlabButton.Size.Small);
        float height = NameTop + names + StateGap + State + ScoreGap + Score + SquadGap + squad + CardBottom;
        AddClub(match, home, isHome: true, size, NameHeight(home), names, height);
        AddClub(match, away, isHome: false, size, NameHeight(away), names, height);
        var versus = AcademyRows.Label(content, "v", 0, 0, 0, 0, 24, VornColor.TEXT_MUTED, Align.MiddleCentre);
        versus.Italic = true;
        stamps.Add(LiveChipCard.FromMiddle(versus.Node, 0, 24, Versus, 28));
        return height;

        // Rather smaller than a word that breaks in its middle.
        int SizeFor(Team club)
        {
            int size = 14;
            while (size > 10 && club.name.Split(' ').Max(word => Typesetter.Width(word, size)) > column) size = TextSize.StepBelow(size);
            return size;
        }
    }

    private void AddClub(MatchController match, Team club, bool isHome, int nameSize, float nameHeight, float names, float height)
    {
        var card = AcademyRows.Box(isHome ? "home" : "away", content, 0, 0, 0, 0, Palette.Card);
        LiveChipCard.Between(card, isHome ? 0 : .5f, isHome ? .5f : 1, isHome ? 0 : Versus / 2, isHome ? -Versus / 2 : 0, 0, height);
        var strip = LiveChipCard.Span(AcademyRows.Box("strip", card, 0, 0, 0, 0, ClubColours.Shown(club)?.color ?? Palette.Action), 0, 0, 0, Strip);
        // It grows from the page's side towards the other club.
        strip.MovePivot(new(isHome ? 0 : 1, .5f));
        strips.Add(strip);
        var crest = LiveChipCard.FromMiddle(new Node("crest", card), 0, CardTop, Crest, Crest);
        crest.Add(new Image { Sprite = club.sprite, KeepAspect = true, TakesTaps = false });
        crest.MovePivot(new(.5f));
        stamps.Add(crest);

        float y = NameTop;
        // Two lines of this size are a little higher than two places for them.
        var name = Line(club.name, nameSize, Color.White, Align.UpperCentre, 6, nameHeight + 1);
        (name.CutBelow, name.BestFit, name.SmallestSize, name.LargestSize) = (true, true, Math.Min(12, nameSize), nameSize);
        y += names + StateGap;
        var state = Line("", 10, VornColor.TEXT_MUTED, Align.MiddleCentre, 4, State);
        y += State + ScoreGap;
        var score = Line("", 18, Color.White, Align.MiddleCentre, 4, Score);
        score.Markup = true;
        y += Score + SquadGap;
        clubs[club] = (state, score);
        if (club.isUserTeam()) return;
        var squad = SlabLayout.Create(card, "squad", "Squad", SlabButton.Size.Small, SlabLayout.Role.Go, () => loadRoster(club, PitchPhase.PitchOf(match.scorecard))).Node;
        LiveChipCard.FromMiddle(squad, 0, y, squad.Width, squad.Height);

        Label Line(string text, int size, Color colour, Align align, float inset, float h)
        {
            var line = AcademyRows.Label(card, text, 0, 0, 0, 0, size, colour, align);
            LiveChipCard.Span(line.Node, inset, inset, y, h);
            return line;
        }
    }

    // ---- pitch and weather --------------------------------------------------------------------------------------------

    /// <summary>Side by side, or on a narrow page one below the other; returns how high that is.</summary>
    private float AddConditions(MatchController match, float y)
    {
        var pitch = match.calendarItem.getPitchConditions();
        bool sunny = match.calendarItem.weatherConditions?.isSunny() == true;
        var forecast = RainRules.Due(match);
        var sky = SkyNow(match);
        string says = forecast == null && sunny && sky == MatchTime.Sky.Moon ? "Clear" : ShowersIcon.Sky(sunny, forecast?.rainAt);

        const float pitchWords = TilePadX + PitchWidth + 9, weatherWords = TilePadX + WeatherIcon + 9;
        float room = content.Width - TileGap, weatherWidth = MathF.Max(room * (1 - PitchShare), weatherWords + MathF.Ceiling(MathF.Max(Typesetter.Width(says), Typesetter.Width(Weather))) + TilePadX);
        bool stacked = room - weatherWidth < LeastPitch;
        float pitchWidth = stacked ? content.Width : room - weatherWidth;
        float effect = Typesetter.Set(pitch.Effect, new TextStyle(12), pitchWidth - pitchWords - TilePadX).Height > 21 ? 2 * TileSub : TileSub;
        float height = TileLabel + TileTitle + 2 + effect + 2 * TilePadY;

        var tile = AcademyRows.Box("pitch", content, 0, y, pitchWidth, height, Palette.Card);
        AddPitchArt(tile, pitch, height);
        AddWords(tile, "PITCH", pitch.Name, pitch.Effect, pitchWords, height, effect);

        float top = stacked ? y + height + TileGap : y, left = stacked ? 0 : pitchWidth + TileGap;
        var weather = AcademyRows.Box("weather", content, left, top, content.Width - left, height, Palette.Card);
        AddSky(weather, sunny, forecast != null, sky, height);
        AddWords(weather, Weather, utils.getWeatherForDisplay(MatchTime.ShownTemperature(match.calendarItem)), says, weatherWords, height, TileSub);
        return top + height - y;
    }

    private static void AddPitchArt(Node tile, PitchConditions pitch, float height)
    {
        if (Resources.Texture("Stadium/UI/pitch-" + MatchPreviewRules.PitchArt(pitch)) is not { } texture) return;
        // The middle of the picture, in the shape of its place.
        float shape = PitchWidth / PitchHeight * texture.Height / texture.Width, across = MathF.Min(1, shape), down = MathF.Min(1, 1 / shape);
        AcademyRows.Box("pitch art", tile, TilePadX, (height - PitchHeight) / 2, PitchWidth, PitchHeight)
            .Add(new TextureView { Texture = texture, Window = new((1 - across) / 2, (1 - down) / 2, across, down), TakesTaps = false });
    }

    private static void AddWords(Node tile, string caption, string title, string sub, float left, float height, float subHeight)
    {
        float y = (height - TileLabel - TileTitle - 2 - subHeight) / 2;
        Line(caption, 10, VornColor.TEXT_FAINT, Align.MiddleLeft, TileLabel);
        SuperOverDraw.OneLine(Line(title, 14, Color.White, Align.MiddleLeft, TileTitle));
        Line(sub, 12, VornColor.TEXT_MUTED, Align.UpperLeft, subHeight);

        Label Line(string text, int size, Color colour, Align align, float h)
        {
            var line = AcademyRows.Label(tile, text, 0, 0, 0, 0, size, colour, align);
            LiveChipCard.Span(line.Node, left, TilePadX, y, h);
            y += h + 1;
            return line;
        }
    }

    private static MatchTime.Sky SkyNow(MatchController match)
    {
        int start = MatchTime.StartOf(MatchTime.Of(match.calendarItem)), format = match.scorecard.getFormatOvers();
        var inning = match.currentInning;
        return MatchTime.SkyAt(inning == null ? start : (int)MatchClock.Now(inning != match.scorecard.firstInning, MatchClock.LegalOf(inning, format), format, start));
    }

    private void AddSky(Node tile, bool sunny, bool showers, MatchTime.Sky sky, float height)
    {
        var icon = AcademyRows.Box("weather icon", tile, TilePadX, (height - WeatherIcon) / 2, WeatherIcon, WeatherIcon);
        var place = ShowersIcon.Sun(WeatherIcon, sunny, showers);
        string art = sky switch { MatchTime.Sky.Sunset => "sunset", MatchTime.Sky.Moon => "moon", _ => "sunny" };
        var sun = Picture("sun", place with { height = place.width }, art);
        sun.MovePivot(new(.5f));
        if (sky == MatchTime.Sky.Sun && Stage.InPlay && !ReducedMotion.Enabled) tweens.Add(Tween.TurnBy(sun, -360, 24).Ease(Ease.Linear).Loops(-1));
        if (showers || !sunny) Picture("cloud", ShowersIcon.Cloud(WeatherIcon, showers), "cloudy");
        if (showers) ShowersIcon.Fall(icon, WeatherIcon, tweens);

        Node Picture(string name, Rect at, string sprite)
        {
            var box = AcademyRows.Box(name, icon, at.x, at.y, at.width, at.height);
            box.Add(new Image { Sprite = Prefabs.loadSprite("no_atlas/weather/" + sprite), KeepAspect = true, TakesTaps = false });
            return box;
        }
    }
}
