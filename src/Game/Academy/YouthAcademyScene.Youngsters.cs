/*
 * Builds the lower half of the academy page: the heading with the count of places, a card for each
 * youngster, and a way into the intake. Each builder takes the y where it starts and gives back
 * either where it ends or its height, and BuildRoster adds these up. Taps go to handlers elsewhere
 * in the class, which change the slot and rebuild the page. While a menu is open, the card of
 * menuSlot also records menuTop, which the menu needs afterwards.
 */
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

// Who is in the academy's places, how each comes on, and the way to the next intake.
public sealed partial class YouthAcademyScene
{
    private const float Pad = AcademyRows.Pad, CardGap = 8;

    /// <summary>Matches that a new youngster is assessed for.</summary>
    private static int AssessmentMatches => Math.Max(1, (int)MathF.Ceiling(YouthAcademyRules.RangeWidth / (float)Math.Max(1, YouthAcademyRules.Narrowing)));

    private static float BuildRosterHeading(Node page, float w, float top)
    {
        // Locked slots count in neither number: with five slots, two of them locked and one
        // youngster, the heading says 1/3.
        var places = academy.youthAcademySlots.FindAll(slot => !slot.isLocked);
        var heading = Words("heading", page, $"Youngsters ({places.Count(slot => slot.player != null)}/{places.Count})", 18, Color.White);
        heading.Node.PlaceFromCorner(Side, top + 12.7f, w - 90, 18.4f);
        // Stands 18 to the right of the heading's text, but no further than w - 92, however long
        // the text gets.
        if (academy.hasIntakeWaitingForAPlace()) AcademyRows.Reminder(page, MathF.Min(w - 110, heading.TextWidth) + 18, top + 12.9f);
        return top + 40;
    }

    private float BuildRoster(Node page, float w, float top)
    {
        top += 2;
        // The order is academy time over, last season, maxed out, then the rest; the first that
        // applies decides. The sort is stable, so equals stay in slot order and cards don't change
        // places between rebuilds.
        foreach (var slot in academy.youthAcademySlots.Where(slot => slot.player != null).OrderBy(slot => StageWeight(slot.player!)))
            top += BuildYoungsterCard(page, w, top, slot, slot.player!) + CardGap;
        // One closing block in either case: the row that leads to the intake when no place is
        // free, otherwise the card that invites the player to fill one.
        return top + (academy.freePlaceCount() == 0 ? BuildIntakeRow(page, w, top) : BuildFreePlaceCard(page, w, top)) + 12;
    }

    /// <summary>Who needs a decision stands first.</summary>
    private static int StageWeight(YouthPlayer youngster) =>
        youngster.isAcademyOver() ? 0 : youngster.isLastAcademySeason() ? 1 : youngster.isMaxedOut() ? 2 : 3;

    /// <summary>
    /// The card is made with height 0 and y runs down as parts are added; the true height is set at
    /// the end and returned, so BuildRoster can place the next card.
    /// </summary>
    private float BuildYoungsterCard(Node page, float w, float top, YouthAcademySlot slot, YouthPlayer youngster)
    {
        float wide = w - 2 * Side, right = wide - Pad;
        var card = AcademyRows.Box("youngster", page, Side, top, wide, 0, AcademyRows.Card);
        float y = AcademyRows.Identity(card, youngster, wide, 28) + Pad;
        bool over = youngster.isAcademyOver(), last = youngster.isLastAcademySeason(), maxed = youngster.isMaxedOut();
        // Once his academy time is over he has no menu, because the choices then stand on the card
        // as buttons.
        if (!over) RowMenu.Dots(card, wide - 28, 8, slot == menuSlot, () => OpenMenu(slot));
        // Where the card lies is known only here, so the menu's position is noted now and used by
        // BuildOpenMenu after the roster is done.
        if (slot == menuSlot) menuTop = top + RowMenu.Below;
        if (over || last)
        {
            string note = over ? academy.developmentHint(youngster) : $"Last season · turns {YouthAcademyRules.AgeLimit} at season end";
            Words("note", card, note, 12, Gold).Node.PlaceFromCorner(Pad, y + 8, wide - 2 * Pad, 15);
            y += 23;
        }
        if (!over) y = BuildDevelopment(card, slot, youngster, y + 8, maxed);
        // Comes before the other cases: whoever has given up gets neither a contract nor a release
        // button, and the goodbye goes straight to LetGo without a question.
        if (youngster.hasGivenUp())
        {
            y += 8;
            ActionSlab("Say goodbye", SlabLayout.Role.Back, right, () => LetGo(slot));
            y += SlabButton.Height(SlabButton.Size.Small);
        }
        else if (over || last || maxed)
        {
            y += 8;
            // The slab's left edge comes back, so Release can stand 10 to the left of it. Release
            // appears here only when his time is over; until then it is in the menu.
            float left = ActionSlab("Offer contract", SlabLayout.Role.Go, right, () => offerContract(slot));
            if (over) ActionSlab("Release", SlabLayout.Role.Danger, left - 10, () => releaseYoungster(slot));
            y += SlabButton.Height(SlabButton.Size.Small);
        }
        return card.Height = y + 8;

        // Lays a button leftwards from `end` at the current y, so y has to be moved down before
        // the call and by the button's height after it.
        float ActionSlab(string words, SlabLayout.Role role, float end, Action action)
        {
            var slab = SlabLayout.Create(card, words, words, SlabButton.Size.Small, role, action).Node;
            slab.PlaceFromCorner(end - slab.Width, y, slab.Width, slab.Height);
            return end - slab.Width;
        }
    }

    /// <summary>Whether he is assessed or trained, and how far that is.</summary>
    private float BuildDevelopment(Node card, YouthAcademySlot slot, YouthPlayer youngster, float y, bool maxed)
    {
        bool assessing = youngster.phase() == "assess";
        float x = Pad, right = card.Width - Pad;
        // The choice between assessing and training is offered only while his ability is unknown.
        // The hint then starts to the right of the toggle, otherwise at the left edge.
        if (!youngster.abilityKnown)
        {
            AcademyRows.Toggle(card, Pad, y, assessing, () => setMode(slot, "assess"), () => setMode(slot, "train"));
            x = AcademyRows.ToggleWidth + 2 * Pad;
        }
        y += AcademyRows.Line(card, DevelopmentHint(youngster), x, y, right - x);
        if (maxed) return y;
        // While assessing, the meter counts matches: the range width divided by the narrowing per
        // match, rounded up and at least 1. A width of 10 narrowed by 3 would give 4, and with 1
        // match to go 3 of the 4 are filled. In training it counts steps towards the next ability
        // point.
        int total = assessing ? AssessmentMatches : academy.trainingStepsPerAbility(youngster);
        AcademyRows.Meter(card, Pad, y + 8, right - Pad, total, assessing ? total - youngster.matchesToReveal() : youngster.trainingProgress);
        return y + 8 + AcademyRows.MeterHeight;
    }

    private static string DevelopmentHint(YouthPlayer youngster)
    {
        string hint = academy.developmentHint(youngster);
        // The hint follows the range in one line, so its first letter is made small. This needs a
        // hint that isn't empty.
        if (youngster.phase() == "assess") return $"{AcademyRows.Range(youngster)} · {char.ToLowerInvariant(hint[0])}{hint[1..]}";
        // With a known ability there is no toggle to show that he is training, so a hint that
        // begins with "+1" gets the word in front.
        return youngster.abilityKnown && hint.StartsWith("+1", StringComparison.Ordinal) ? "Training · " + hint : hint;
    }

    // ---- the way to the intake ----------------------------------------------------------------------

    /// <summary>While every place is taken.</summary>
    private static float BuildIntakeRow(Node page, float w, float top)
    {
        const float height = 64;
        int unsigned = academy.currentIntake().Count;
        var row = IntakeCard("intake", page, w, top, height);
        // The 22 is the left margin of 12 and a gap of 10 before the button; another 24 is kept
        // for the reminder when there is one.
        float room = ViewSlab(row) - 22, titleRoom = unsigned > 0 ? room - 24 : room;
        var title = Words("title", row, unsigned == 0 ? "Intake" : $"Intake · {unsigned} unsigned", 14, Color.White);
        // Tries the shorter wording, such as "3 unsigned", before FitLine is given the title.
        if (title.WidthAtSize(TextSize.Label) > titleRoom) title.Text = $"{unsigned} unsigned";
        title.Node.PlaceFromCorner(12, 12.5f, room, 17);
        YouthAcademyUIFactory.FitLine(title, titleRoom);
        if (unsigned > 0) AcademyRows.Reminder(row, MathF.Min(titleRoom, title.TextWidth) + 18, 12);
        SuperOverDraw.Name("when", row, "Next intake " + academy.nextIntake(), 12, VornColor.TEXT_MUTED, Align.UpperLeft).Node.PlaceFromCorner(12, 34, room, 25);
        return height;
    }

    private static float BuildFreePlaceCard(Node page, float w, float top)
    {
        const float height = 76;
        int unsigned = academy.currentIntake().Count;
        var card = IntakeCard("sign from intake", page, w, top, height);
        float x = 12, room;
        // The View button appears only when there is somebody to sign. Otherwise a photo and an
        // arrow fill the card, and the text starts further right at 114.
        if (unsigned > 0) room = ViewSlab(card) - 22;
        else
        {
            IntakeTeamPhoto.Mysteries(card, IntakeTeamPhoto.Academy, height - 1, AcademyRows.Card);
            Words("on", card, "›", 20, VornColor.TEXT_MUTED, Align.MiddleRight).Node.PlaceFromCorner(card.Width - 40, 0, 24, 73);
            (x, room) = (114, card.Width - 152);
        }
        var title = Words("title", card, "Sign from intake", 14, Color.White);
        YouthAcademyUIFactory.FitLine(title, room);
        var line = Label("when", card, unsigned == 0 ? "Next intake " + academy.nextIntake() : $"{unsigned} unsigned · next intake {academy.nextIntake()}", 12, VornColor.TEXT_MUTED, Align.MiddleLeft);
        // A line wider than its room gets the height of two, 30 in place of 15, and both texts
        // move up by 7.5 so the block stays balanced in the card.
        bool wraps = line.TextWidth > room;
        title.Node.PlaceFromCorner(x, wraps ? 12 : 19.5f, room, 18);
        line.Node.PlaceFromCorner(x, wraps ? 33 : 40.5f, room, wraps ? 30 : 15);
        return height;
    }

    private static Node IntakeCard(string name, Node page, float w, float top, float height)
    {
        var card = AcademyRows.Box(name, page, Side, top, w - 2 * Side, height);
        card.Add(new Image { Color = AcademyRows.Card });
        // The whole card opens the intake, so it works by tap even where no View button is drawn.
        card.Add(new SButton()).OnClick(openIntake);
        return card;
    }

    /// <summary>Returns where it begins.</summary>
    private static float ViewSlab(Node card)
    {
        var slab = SlabLayout.Create(card, "view", "View", SlabButton.Size.Small, SlabLayout.Role.Go, openIntake).Node;
        // Uses the card's height to centre the button, so the card must have its final height
        // already, as IntakeCard gives it.
        float x = card.Width - 12 - slab.Width;
        slab.PlaceFromCorner(x, (card.Height - slab.Height) / 2, slab.Width, slab.Height);
        return x;
    }
}
