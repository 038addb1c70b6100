/*
 * Draws the parts that the Build methods stack on the panel, and moves them in. Head returns the
 * height at which the next part begins, while Road, SideCards, Meetings and Coach return their own
 * height for the caller to add. SideCards and Coach also leave their nodes in sideCards, versus
 * and bubbles, from which PlayDraw starts, so it must run after both. Buttons closes the stack and
 * gives the panel its final height.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Each part is drawn at a height and answers how tall it is.</summary>
public sealed partial class PlayoffQualificationOverlay
{
    private static readonly Color Muted = VornColor.TEXT_MUTED, Done = VornColor.GREEN, Lost = VornColor.TEXT_BAD;

    /// <returns>Where the road begins.</returns>
    private float Head(string competition, string words, string? summary, Color summaryColour)
    {
        Centred("competition", competition, 12, Muted, PadTop, 14);
        (title!.Text, title.Size, title.Wrap) = (words, 18, false);
        // The title is the template's own label, so it is placed anew rather than made.
        title.Node.Place(Inset, 33, inner, 22);
        // Wrapping is off, so a title wider than the panel's inside has to be fitted to one line.
        if (title.TextWidth > inner) YouthAcademyUIFactory.FitLine(title, inner);
        // Without a summary the road moves up by 18, into the room the summary would take.
        if (summary == null) return 65;
        Centred("summary", summary, 12, summaryColour, 57, 16);
        return 83;

        void Centred(string name, string text, int size, Color colour, float y, float height) =>
            SuperOverDraw.Name(name, panel, text, size, colour, Align.MiddleCentre).Node.Place(Inset, y, inner, height);
    }

    private float Road(List<PlayoffQualificationSummary.Step> steps, float y)
    {
        const float middle = 15;
        // Every step gets an equal slot, so there must be at least one step. A single prize makes
        // the whole row taller, 58 instead of 46.
        float slot = inner / steps.Count, height = steps.Exists(step => step.prize != null) ? 58 : 46;
        // Runs from the middle of the first slot to the middle of the last: with an inside of 300
        // and 3 steps it starts 50 in and is 200 long. It is drawn first so that the marks cover
        // it.
        SuperOverDraw.Fill("road", panel, Color.White.WithAlpha(.15f), Inset + slot / 2, y + 14, slot * (steps.Count - 1), 2);
        for (int i = 0; i < steps.Count; i++)
        {
            var step = steps[i];
            var node = new Node("step " + step.label, panel).Place(Inset + slot * i, y, slot, height);
            // A trophy whose picture does not load falls through to the plain mark.
            if (step.trophy != null && Prefabs.loadSprite("Calendar/Trophies/" + step.trophy) is { } trophy)
            {
                if (step.now) SuperOverDraw.Disc("glow", node, slot / 2, middle, 34, VornColor.GOLD.color.WithAlpha(.18f));
                Picture("trophy", trophy, 32);
            }
            else
            {
                if (step.now) SuperOverDraw.Disc("ring", node, slot / 2, middle, 34, Palette.Action.WithAlpha(.6f));
                // In the popup's own colour and 6 wider than the mark, it cuts the road line off
                // just before it. Of the ring behind it only the outer 2 stay visible.
                SuperOverDraw.Disc("edge", node, slot / 2, middle, 30, Palette.Popup);
                // Lost goes before done and done before now, so a step that is both lost and now
                // turns red.
                SuperOverDraw.Disc("mark", node, slot / 2, middle, 24, step.lost ? Lost : step.done ? Done : step.now ? Palette.Action : Palette.Cell);
                if (step.lost) SuperOverDraw.Label("cross", node, "×", 18, Color.White, Align.MiddleCentre).Node.Place(slot / 2 - 9, middle - 10, 18, 20);
                else if (step.done) Picture("tick", Prefabs.loadSprite("icons/Check"), 14);
            }
            SuperOverDraw.Name("label", node, step.label, 12, step.now || step.lost ? Color.White : Muted, Align.MiddleCentre).Node.Place(0, 32, slot, 14);
            if (step.prize != null) SuperOverDraw.Label("prize", node, step.prize, 10, VornColor.GOLD, Align.MiddleCentre).Node.Place(0, 46, slot, 12);
            // The steps come in from left to right, at .15, .27, .39 and so on.
            FadeIn(node, .15 + .12 * i);

            void Picture(string name, Sprite? sprite, float size) => SuperOverDraw.Picture(name, node, sprite).Node.Place((slot - size) / 2, middle - size / 2, size, size);
        }
        return height;
    }

    /// <summary>The user's club first.</summary>
    private float SideCards(Team[] sides, string[] above, string[] places, float y)
    {
        const float versus = 18, gap = 6, crest = 44, pad = 6, cityTop = 55, nameTall = 17;
        // An inside of 322 gives cards of (322 - 18 - 12) / 2 = 146 and 134 of room for their
        // texts.
        float wide = (inner - versus - 2 * gap) / 2, room = wide - 2 * pad;
        Node[] cards = [.. sides.Select((_, k) => new Node(k == 0 ? "side user" : "side opponent", panel))];
        Label[] cities = [.. cards.Select((card, k) => SuperOverDraw.Label("city", card, above[k], 10, Muted, Align.MiddleCentre))],
            lines = [.. cards.Select((card, k) => SuperOverDraw.Label("place", card, places[k], 12, VornColor.GOLD, Align.UpperCentre))];
        // Has to come before the heights are measured, as the break adds a line.
        foreach (var city in cities) if (city.TextWidth > room) city.Text = city.Text.Replace(" · ", "\n");
        // Both cards use the taller of their texts, so that names and places stand level across
        // the two.
        float cityTall = cities.Max(city => SuperOverDraw.Height(city, room)), placeTall = lines.Max(line => SuperOverDraw.Height(line, room)),
            nameTop = cityTop + cityTall, placeTop = nameTop + nameTall + 3, tall = placeTop + placeTall + pad;
        for (int k = 0; k < 2; k++)
        {
            var (card, team) = (cards[k].Place(Inset + k * (wide + versus + 2 * gap), y, wide, tall), sides[k]);
            card.Add(new Image { Color = Palette.Card, TakesTaps = false });
            var picture = SuperOverDraw.Crest("crest", card, team, (wide - crest) / 2, 8, crest);
            picture.TakesTaps = true;
            // The hook is called before the roster loads, so that the news is marked to be told
            // again by the time the popup is left.
            picture.Node.Add(new SButton()).OnClick(() =>
            {
                looksAway?.Invoke();
                loadRoster(team);
            });
            cities[k].Node.Place(pad, cityTop, room, cityTall);
            var club = SuperOverDraw.Label("club", card, ClubShortName.Of(team), 14, Color.White, Align.MiddleCentre);
            YouthAcademyUIFactory.FitLine(club, room);
            club.Node.Place(pad, nameTop, room, nameTall);
            lines[k].Node.Place(pad, placeTop, room, placeTall);
            if (k == 0)
            {
                // The tag grows with its text, 4 of air on each side.
                float tag = MathF.Ceiling(Typesetter.Width("YOU", 10)) + 8;
                // On a narrow card it lies over the crest, which must not show through.
                SuperOverDraw.Fill("you_fill", card, Color.Lerp(Palette.Card, Color.White, .12f), 4, 4, tag, 14);
                SuperOverDraw.Label("you", card, "YOU", 10, Color.White, Align.MiddleCentre).Node.Place(4, 4, tag, 14);
            }
            // When a draw follows, PlayDraw brings the cards in; two movements on one card would
            // pull against each other.
            if (!drawing) RiseIn(card, .35);
        }
        // Written with this because the width above has the same name as the field.
        this.versus = SuperOverDraw.Label("vs", panel, "VS", 14, Muted, Align.MiddleCentre).Node.Place(Inset + wide + gap, y, versus, tall);
        if (!drawing) FadeIn(this.versus, .35);
        // Kept for PlayDraw, user first.
        sideCards = cards;
        return tall;
    }

    /// <summary>
    /// Must not be called with an empty list, since the width is divided by its count. Two meetings
    /// share an inside of 322 as 159 each, and one alone takes it all.
    /// </summary>
    private float Meetings(List<PlayoffQualificationSummary.Meeting> meetings, float y)
    {
        const float gap = 4, tall = 40, head = 16, left = 11;
        FadeIn(SuperOverDraw.Label("this_season", panel, "THIS SEASON", 10, Muted, Align.MiddleLeft).Node.Place(Inset, y, inner, 12), .55);
        float wide = (inner - gap * (meetings.Count - 1)) / meetings.Count;
        for (int k = 0; k < meetings.Count; k++)
        {
            var meeting = meetings[k];
            var box = SuperOverDraw.Fill($"meeting {meeting.match}", panel, Palette.Card, Inset + k * (wide + gap), y + head, wide, tall).Node;
            // Tied is asked first, because a match without a winner is not won either and would
            // else be shown as lost.
            SuperOverDraw.Fill("result", box, meeting.tied ? Muted : meeting.won ? Done : Lost, 0, 0, 3, tall);
            SuperOverDraw.Label("match", box, $"Match {meeting.match}", 10, Muted, Align.MiddleLeft).Node.Place(left, 5, wide - 16, 12);
            SuperOverDraw.Name("text", box, meeting.text, 12, Color.White, Align.MiddleLeft).Node.Place(left, 15, wide - left - 2, 24);
            FadeIn(box, .55);
        }
        return head + tall;
    }

    private float Coach(string speech, float y)
    {
        var row = new Node("coach", panel);
        // The height is known only once the speech is drawn, so the row is filled at 0, 0 and
        // placed afterwards. The draw call also gets the list of bubbles and sets overlayText.
        float tall = SpeechRow.Draw(row, 0, 0, inner, [speech], SpeechRow.Speaker.ForCoach(CoachSpeechOverlay.currentCoach()), bubbles, out overlayText);
        row.Place(Inset, y, inner, tall);
        // After Place, because RiseIn takes the present height as the one to return to.
        if (!drawing) RiseIn(row, .7);
        return tall;
    }

    /// <summary>The tie comes out of a bag: the draw takes over how cards and bubble appear.</summary>
    private void PlayDraw()
    {
        // Any movement still running on a bubble or its fade is brought to its end first, so that
        // the draw starts from the finished state.
        foreach (var said in bubbles)
        {
            Tween.CompleteOf(said);
            if (said.Get<FadeGroup>() is { } group) Tween.CompleteOf(group);
        }
        // The children are found by the names that SideCards gave them; a name changed there has
        // to be changed here too.
        CupDrawMotion.Attach(panel, sideCards, [.. sideCards.Select(card => card.Child("crest")!)],
            [.. sideCards.Select(card => new[] { card.Child("city")!, card.Child("club")!, card.Child("place")! })], versus, bubbles.FirstOrDefault());
    }

    /// <summary>The popup's own button, alone or beside another that leads on.</summary>
    private void Buttons(float y, string? words, Action? leads)
    {
        var done = acknowledgeButton!;
        // Alone, the button keeps its size and is centred.
        if (words == null) done.Node.Place((width - done.Node.Width) / 2, y, done.Node.Width, done.Node.Height);
        else
        {
            // The words also make the node's name: "See the draw" becomes see_the_draw_button.
            var go = SlabLayout.Create(panel, words.ToLowerInvariant().Replace(' ', '_') + "_button", words, SlabButton.Size.Regular, SlabLayout.Role.Go, () =>
            {
                // This popup is closed before the other screen opens.
                closeWithoutCallback();
                leads?.Invoke();
            });
            // Beside a button that leads on, the popup's own steps back: it takes the quieter role
            // and the size of the other, and FitPair then sets the two within the inside.
            SlabLayout.Paint(done, SlabLayout.Role.Back);
            SlabLayout.SizeLabels(done, SlabButton.Size.Regular);
            foreach (var button in new[] { done, go }) button.Node.Place((width - go.Node.Width) / 2, y, go.Node.Width, go.Node.Height);
            SlabLayout.FitPair(done, go, inner);
        }
        // The y handed in already holds all parts above, so this is the full height of the panel.
        // Nothing may be added below afterwards.
        float height = y + done.Node.Height + Pad;
        PopupWidth.Size(panel, width, height);
    }

    private static void FadeIn(Node part, double delay)
    {
        // With reduced motion the part simply stays as it was drawn, fully visible.
        if (ReducedMotion.Enabled) return;
        var group = part.FindOrAdd<FadeGroup>();
        // Hidden at once and not when the fade starts, or the part would show during the delay.
        group.Opacity = 0;
        Tween.Fade(group, 1, .3, delay).RealTime().BoundTo(part);
    }

    private static void RiseIn(Node part, double delay)
    {
        if (ReducedMotion.Enabled) return;
        FadeIn(part, delay);
        // The part must already be in place: its present Y is where it ends, after starting 8
        // short of it.
        float home = part.Y;
        part.Y = home - 8;
        Tween.MoveY(part, home, .35, delay).RealTime();
    }
}
