/*
 * Draws the picture above the season's list and lets it fold away. DrawHero chooses between the
 * full card and a fallback for when the ground's picture isn't there. A tap on the grip calls
 * Slide, which remembers the choice and sets the target; StepSlide then moves towards it, and
 * LayoutHero fits hero, track, list and the next match's row to the fraction reached. The grip
 * changes its form only on arrival.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The next match over a picture of its ground, or what the season came to; a grip folds it away.</summary>
public sealed partial class CalendarView
{
    /// <summary>
    /// The grip's whole width for taps, then the width and height of its face while the ground is
    /// shown.
    /// </summary>
    private const float GripWide = 84, GripFaceWide = 52, GripFaceShown = 12;
    private static readonly Color GripShade = Color.Hex("#252B29").WithAlpha(217 / 255f);

    private Node? hero;
    private Node heroArt = null!, track = null!, grip = null!;
    private Image gripFace = null!;
    private GroundSlide slide = null!;
    /// <summary>
    /// The form the grip is drawn in. It lags behind chosen.folded while the hero slides.
    /// </summary>
    private bool gripShown;

    private void BuildHero()
    {
        hero = new Node("hero", Node).PlaceFromCorner(0, TabsHeight, wide, HeroHeight);
        // Folding shortens the hero but not the art in it; the clip cuts off what sticks out.
        hero.Add<RectClip>();
        DrawHero(hero);
        BuildGrip();
    }

    private void DrawHero(Node hero)
    {
        var model = season.Hero;
        heroArt = new Node("art", hero).PlaceFromCorner(0, 0, wide, HeroHeight);
        bool away = model.Kind == CalendarHeroKind.Away;
        // An away match is drawn from the club's colour and crest and needs no picture, so it
        // never waits for the ground.
        if (art == ArtState.Ready || away) HeroCard(model, away); else HeroFallback(model);
    }

    private void HeroCard(CalendarHero model, bool away)
    {
        if (away)
        {
            Lay("club colour", CalendarNight.Wash(Color.Lerp(PageColour, model.TeamColour, .62f), Color.Hex("#24262A"), wide, HeroHeight, .72f, .42f, .75f), 0, HeroHeight);
            Picture("watermark", heroArt, model.OpponentCrest, wide - 170, -20, 200, 200, Color.White.WithAlpha(.14f));
        }
        else
        {
            SuperOverDraw.Fill("ground", heroArt, Color.Hex("#3B4A35"), 0, 0, wide, HeroHeight);
            if (stadium != null)
            {
                // 2.25 columns wide, its middle a little above the pitch's.
                float tall = wide * 2.25f * 4480 / 5760, share = HeroHeight / tall;
                // The window is 4/9 of the picture wide, which is 1 / 2.25, and its middle lies at
                // .6 across. Its lower edge is counted from below: 1 less the part above the
                // window less the window's own share, which puts its middle .486 down the picture.
                Lay("stadium", stadium, 0, HeroHeight).Window = new(.3777778f, 1 - (tall * .486f - HeroHeight / 2) / tall - share, 4 / 9f, share);
            }
        }
        // A finished season has no match whose time could set the light. Floodlights burn only on
        // the home picture.
        if (model.Kind != CalendarHeroKind.Complete) CalendarNight.Over(heroArt, wide, HeroHeight, model.Time, model.ChampionsLeague, !away);
        HeroFades();
        Badge(model);
        float room = wide - 24;
        // Name and sub are made at full size first, because Conditions needs their natural widths
        // to place its chips. They are fitted at the end, when the room is known.
        var name = Shadowed(Words("name", heroArt, model.Name, 18, Align.MiddleLeft, Color.White, 12, 142.1f, room, 18.7f));
        var sub = Shadowed(Words("sub", heroArt, model.Sub, 12, Align.MiddleLeft, Muted, 12, 162.8f, room, 13.2f, .6f));
        if (model.Kind == CalendarHeroKind.Complete)
        {
            // Below the grip; the ground steps back behind the words.
            SuperOverDraw.Fill("dim", heroArt, PageColour.WithAlpha(.5f), 0, 0, wide, HeroHeight).Node.MoveBefore(heroArt.Child("top fade")!);
            Picture("trophy", heroArt, Prefabs.loadSprite(model.TrophyResource), wide / 2 - 18, 40, 36, 44);
            Shadowed(Words("title", heroArt, model.Title, 18, Align.MiddleCentre, Gold, 0, 84, wide, 24));
            Shadowed(Words("came to", heroArt, model.TitleSub, 12, Align.MiddleCentre, Color.White, 0, 109, wide, 14.4f, .3f));
        }
        else
        {
            Vector2 ours = CrestSize(model.UserCrest), theirs = CrestSize(model.OpponentCrest);
            // The gap of 37.4 is 14, the "v" of 9.4 and 14 again. With a width of 360 and two
            // crests of 58, the first starts at 103.3.
            float x = (wide - ours.X - theirs.X - 37.4f) / 2;
            Picture("our crest", heroArt, model.UserCrest, x, 65 - ours.Y / 2, ours.X, ours.Y);
            Shadowed(Words("v", heroArt, "v", 24, Align.MiddleCentre, Color.White, x + ours.X + 14, 51.8f, 9.4f, 26.4f)).Italic = true;
            Picture("their crest", heroArt, model.OpponentCrest, x + ours.X + 37.4f, 65 - theirs.Y / 2, theirs.X, theirs.Y);
            var when = Shadowed(Words("when", heroArt, model.When, 12, Align.MiddleCentre, Color.White, 0, 102, wide, 14.4f, .3f));
            // Fitted before the card behind it is drawn, whose width follows from the words.
            when.FitTo(room);
            // On the field its white lines would run through the words.
            if (!away) SuperOverDraw.Fill("when card", heroArt, PageColour.WithAlpha(.72f), (wide - when.TextWidth) / 2 - 7, 100, when.TextWidth + 14, 18.4f).Node.MoveBefore(when.Node);
            // Conditions returns a right edge, and the words start at 12, so this leaves a width.
            room = Conditions(model.Conditions, MathF.Max(name.TextWidth, sub.TextWidth)) - 12;
        }
        name.FitTo(room);
        sub.FitTo(room);
    }

    private TextureView Lay(string name, Texture texture, float y, float tall) =>
        new Node(name, heroArt).PlaceFromCorner(0, y, wide, tall).Add(new TextureView { Texture = texture, TakesTaps = false });

    private void HeroFades()
    {
        var dark = Color.Grey(34);
        Lay("top fade", CalendarNight.Shade(dark.WithAlpha(.8f), dark.WithAlpha(0)), 0, 44);
        Lay("bottom fade", CalendarNight.Shade(PageColour.WithAlpha(0), PageColour.WithAlpha(.9f)), 122, 64);
    }

    /// <summary>The area of a 58 square, whatever the crest's shape.</summary>
    public static Vector2 CrestSize(Sprite? crest)
    {
        // Without a crest, or with one that has no height, a plain square is kept; the division
        // below needs a height above 0.
        if (crest is not { NaturalSize: { Y: > 0 } size }) return new(58);
        float a = MathF.Sqrt(size.X / size.Y);
        // Width 58a times height 58/a is always 58 squared, and then both shrink alike to stay
        // within 80 by 66. A crest of 200 by 50 has a = 2, so 116 by 29 becomes 80 by 20.
        return new Vector2(58 * a, 58 / a) * MathF.Min(1, MathF.Min(80 / (58 * a), 66 * a / 58));
    }

    private void Badge(CalendarHero model)
    {
        float across = Wide(model.Badge, 10, .8f) + 14;
        // Beside the grip, if there is room on the left.
        float x = across + 16 <= (wide - GripWide) / 2 ? 10 : wide - 10 - across;
        var fill = model.ChampionsLeague ? Purple : model.Day == ThemedDay.Day.Pink ? ThemedDay.PINK : Green;
        var badge = SuperOverDraw.Fill("badge", heroArt, fill, x, 10, across, 20).Node;
        Words("words", badge, model.Badge, 10, Align.MiddleLeft, Color.White, 7, 4, across - 7, 12, .8f);
    }

    /// <summary>Returns the room that is left for the name.</summary>
    private float Conditions(CalendarConditions? conditions, float name)
    {
        // The caller takes off 12 again, which leaves the same room as without chips.
        if (conditions == null) return wide - 12;
        var fill = Color.Bytes(37, 38, 38).WithAlpha(.88f);
        float pitch = ChipWide(conditions, false, 5, 7), weather = ChipWide(conditions, true, 5, 7), right = wide - 10, before = right - pitch - 5;
        Chip(heroArt, conditions, false, right - pitch, 152, 24, 5, 7, 4, fill);
        // The name starts at 12 and keeps 8 free. At a width of 360 with chips of 90 for the pitch
        // and 70 for the weather, a name of up to 165 leaves the weather beside the pitch, and the
        // returned edge is 177. A longer one sends the weather up a row, and the edge becomes 252.
        bool beside = name + 20 <= before - weather;
        Chip(heroArt, conditions, true, beside ? before - weather : right - weather, beside ? 152 : 124, 24, 5, 7, 4, fill);
        return beside ? before - weather - 8 : right - MathF.Max(pitch, weather) - 8;
    }

    /// <summary>While the ground's picture loads, or when there is none.</summary>
    private void HeroFallback(CalendarHero model)
    {
        bool loading = art == ArtState.Loading;
        SuperOverDraw.Fill("fallback", heroArt, Color.Hex("#373B37"), 0, 0, wide, HeroHeight);
        HeroFades();
        // Without a picture the words stand 20 higher, to make room for the button below them.
        Words("title", heroArt, loading ? "Preparing your season…" : "Ground view unavailable", 18, Align.MiddleCentre, Color.White, 0, loading ? 70.4f : 50.4f, wide, 21.6f);
        string words = model.Kind == CalendarHeroKind.Complete ? "Your fixtures are ready below."
            : $"Next: {model.Name} · {First(model.Sub).Replace("AWAY DAY", "AWAY")} · {First(model.When)}";
        Words("next", heroArt, words, 12, Align.MiddleCentre, Muted, 0, loading ? 100 : 80, wide, 15.6f).FitTo(wide - 24);
        if (loading) return;
        var again = SlabLayout.TryAgain(heroArt, () => onRetryArt?.Invoke()).Node;
        SuperOverDraw.Place(again, (wide - again.Width) / 2, 103.6f, again.Width, again.Height);

        // Cuts at the first separator, so a line of date, time and match keeps just its date.
        // Words without one stay whole.
        static string First(string words) => words.IndexOf(" · ", StringComparison.Ordinal) is > 0 and var at ? words[..at] : words;
    }

    // ---- the grip -----------------------------------------------------------------------------------

    private void BuildGrip()
    {
        // Hangs on the view and not on the hero, whose clip and folding would otherwise take it
        // away.
        grip = new Node("grip", Node);
        // The clear image catches taps over the whole grip, also beside the smaller face, which
        // takes none.
        var hit = grip.Add(new Image { Color = Color.Clear });
        gripFace = new Node("face", grip).Add(new Image { TakesTaps = false });
        new Node("line", gripFace.Node).Fill().Add(new PenGraphic
        {
            Draws = (pen, rect) =>
            {
                var middle = rect.Centre;
                // The sign turns the arrow round. It is read at each drawing, so it follows
                // gripShown.
                float x = middle.X + 18, up = gripShown ? 2.1f : -2.1f;
                pen.Box(new(middle.X - 20, middle.Y - 1.5f, 28, 3), 0, GroundGrip.Mark);
                pen.Lines([new(x - 4.2f, middle.Y - up), new(x, middle.Y + up), new(x + 4.2f, middle.Y - up)], 1.8f, GroundGrip.Arrow);
            },
        });
        // Goes by where the slide is now, so a tap halfway through a movement turns towards the
        // farther end.
        Tap(hit, () => Slide(slide.Fraction > .5f ? 0 : 1));
        grip.Add(new GroundSlideDrag(slide, HeroHeight, LayoutHero, Slide));
        PlaceGrip();
    }

    private void PlaceGrip()
    {
        float face = gripShown ? GripFaceShown : 22;
        grip.name = gripShown ? "hide ground" : "show ground";
        // The tap area is 24 tall while the ground is shown and 36 while it is hidden.
        grip.PlaceFromCorner((wide - GripWide) / 2, gripShown ? TabsHeight - 4 : 41, GripWide, face + (gripShown ? 12 : 14));
        float across = gripShown ? GripFaceWide : GripWide;
        gripFace.Node.PlaceFromCorner((GripWide - across) / 2, gripShown ? 4 : 7, across, face);
        gripFace.Color = gripShown ? GripShade : GroundGrip.Hidden;
    }

    private void Slide(float target)
    {
        // Remembered at once and not on arrival; StepSlide reads it to choose the grip's form.
        chosen.folded = target == 0;
        slide.To(target);
    }

    private void StepSlide(float passed)
    {
        if (!slide.IsMoving || hero == null) return;
        bool isThere = slide.Step(passed);
        // Laid out before the check for arrival, so that the last step is drawn, too.
        LayoutHero();
        if (!isThere) return;
        gripShown = !chosen.folded;
        PlaceGrip();
    }

    /// <summary>Track and list follow the hero's lower edge; the next match's row opens as it closes.</summary>
    private void LayoutHero()
    {
        if (hero == null) return;
        // Never above the grip's line, so a folded hero still leaves the grip its place over the
        // track.
        float tall = HeroHeight * slide.Fraction, top = MathF.Max(tall, GripLine) + TabsHeight;
        hero.On = tall > 0;
        hero.Height = tall;
        // The art moves up by as much as the hero has lost, so its lower edge stays on the hero's
        // and the top disappears first.
        heroArt.Position = new(0, HeroHeight - tall);
        track.Position = new(0, -top);
        list.Node.Fill(top: top + TrackHeight);
        if (next is var (row, more, grows))
        {
            float folded = 1 - slide.Fraction;
            // The row gains height in step with the folding: half of what it can grow at half way.
            row.Height = NextCard + grows * folded + 6;
            // The extra content stays off for the first half and fades in over the second; three
            // quarters folded gives .5.
            more.Opacity = Share((folded - .5f) * 2);
            more.Node.On = folded > .5f;
        }
        // The next match's row may have changed its height, so the rows below it have to move.
        Restack();
    }
}
