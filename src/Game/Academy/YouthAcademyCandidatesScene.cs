/*
 * Lists the youngsters of the current intake and lets the player sign them into the academy. Build
 * merges the intake into the kept rows, draws a card for each row and puts the cards in a scroll
 * list, or shows one empty card when there is nobody. A tap on a sign button runs signCandidate,
 * which asks the academy manager, saves, and rebuilds the page with that youngster marked as
 * signed. BeforeRebuild has to run ahead of Build, because it rescues the scroll position from the
 * old list.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>This season's intake: who came, what the scouts think of him, and a tap to give him a place in the academy.</summary>
public sealed class YouthAcademyCandidatesScene : AcademyPage
{
    public const string InTheAcademy = "In the academy", IntakeExplained = "youth_intake_explained";

    private const float ListTop = 33, CandidateHeight = 122, Gap = 8, SmileTime = .35f, Hop = 8, HopTime = .32f;

    /// <summary>Who is shown, in order. Those signed on this visit keep their places.</summary>
    private readonly List<YouthPlayer> rows = Scene.Kept(() => new List<YouthPlayer>());
    /// <summary>
    /// Holds a signed youngster's row on the page once he is out of the intake; without it Build
    /// would drop him at the next rebuild.
    /// </summary>
    private readonly HashSet<YouthPlayer> signedHere = Scene.Kept(() => new HashSet<YouthPlayer>());
    /// <summary>
    /// Set just for the one rebuild inside signCandidate, so that the hop and the slow smile play
    /// once and not at later rebuilds.
    /// </summary>
    private YouthPlayer? justSigned;
    private ScrollView? list;
    private float scrollOffset;

    public static void Register() => Register<YouthAcademyCandidatesScene>(Scene.YOUTH_CANDIDATES);

    protected override void Started()
    {
        root.Fill(bottom: FootBar.Height, top: TopBannerPrefab.Room("a line"));
        // Forgets whoever no longer holds a slot, such as a youngster released since, so that his
        // row isn't kept and shown as signed.
        signedHere.RemoveWhere(youngster => !academy.youthAcademySlots.Exists(slot => slot.player == youngster));
        base.Started();
        if (academy.takeIntakeReveal()) IntakeRevealPopup.Show(Node, academy.currentIntake(), ClubColours.Shown(_PlayerTeam)!, ExplainIntakeOnce).WaitToBeSeen();
    }

    protected override void BeforeRebuild()
    {
        // There is no list before the first build or after an empty one; the offset saved last
        // then stands.
        if (list != null) scrollOffset = list.Offset;
        list = null;
    }

    protected override void Build()
    {
        var intake = academy.currentIntake();
        // Old rows keep their order and newcomers go to the end. With rows A, B, C, of whom B was
        // signed here, and an intake of A, C, D, nobody is removed and D is added, which gives A,
        // B, C, D.
        rows.RemoveAll(youngster => !signedHere.Contains(youngster) && !intake.Contains(youngster));
        rows.AddRange(intake.Except(rows));
        banner.subText.Text = (intake.Count > 0 ? intake.Count + " unsigned · " : "") + "next intake " + academy.nextIntake();
        float w = root.Width, h = root.Height;
        if (rows.Count == 0)
        {
            EmptyListCard.ShowAt(root, Side, 10, w - 2 * Side, EmptyListCard.IntakePhoto, academy.hasHadIntakeThisSeason() ? "Everybody is signed" : "No intake yet", academy.prospectsLine());
            return;
        }
        int free = academy.freePlaceCount();
        string places = free < 1 ? "No free places · sign or release to make room" : NumberWords.Capital(NumberWords.Count(free, "free place", "free places"));
        var line = SuperOverDraw.Words("free places", root, places, 12, VornColor.TEXT_MUTED, Align.MiddleRight);
        line.Node.PlaceFromCorner(Side, 10, w - 2 * Side, 15);
        YouthAcademyUIFactory.FitLine(line, w - 2 * Side);

        var window = new Node("intake", root).Fill(top: ListTop);
        var cards = new Node("candidates", window).PlaceFromCorner(0, 0, w, h - ListTop);
        float top = 0;
        foreach (var youngster in rows) top += Card(cards, youngster, w - 2 * Side, top, free > 0) + Gap;
        // The sum of the cards and gaps, but at least the height of the window, so a single short
        // card still fills it.
        cards.Height = MathF.Max(h - ListTop, top);
        list = PageList.Scroll(window, cards);
        list.Offset = scrollOffset;
    }

    private float Card(Node cards, YouthPlayer youngster, float wide, float top, bool canSign)
    {
        var card = AcademyRows.Box("candidate", cards, Side, top, wide, 0, Palette.Card);
        float known = AcademyRows.Identity(card, youngster, wide, 0), y = known + 2 * AcademyRows.Pad;
        // The reason why nobody can be signed has its room below the button from the start, or the list would jump.
        card.Height = known - AcademyRows.Face + CandidateHeight;
        // The words or the button come first, because their left edge bounds the ability line,
        // which runs from one Pad inside the card to one Pad short of that edge.
        float left = signedHere.Contains(youngster) ? Signed(card, youngster, y) : SignButton(card, youngster, y, canSign);
        AcademyRows.Line(card, "Ability " + AcademyRows.Range(youngster), AcademyRows.Pad, y, left - 2 * AcademyRows.Pad);
        return card.Height;
    }

    /// <summary>Returns where it begins, as the button does.</summary>
    private float Signed(Node card, YouthPlayer youngster, float y)
    {
        var words = SuperOverDraw.Words(InTheAcademy, card, InTheAcademy, 14, VornColor.TEXT_GOOD, Align.MiddleRight);
        float wide = MathF.Ceiling(words.TextWidth) + 2, x = card.Width - AcademyRows.Pad - wide;
        words.Node.PlaceFromCorner(x, y, wide, AcademyRows.StripHeight);
        bool moves = youngster == justSigned && !ReducedMotion.Enabled;
        // Found by name, so the portrait must already be on the card; Card lays out the identity
        // before it calls this.
        var portrait = card.Child("Youth portrait")!;
        portrait.Find<CustomAvatarPrefab>()!.Change(youngster.profile.getCustomAvatar(), VornColor.JERSEY_UNASSIGNED, youngster.age, AvatarLook.Of(AvatarMood.Happy), moves ? SmileTime : 0);
        float home = portrait.Y;
        // The sine runs 0, 1, 0 as p goes 0, 0.5, 1, so the portrait moves 8 away from home and
        // comes back. The easing is linear because the sine already shapes the movement.
        if (moves) Tween.Number(0f, 1f, HopTime, p => portrait.Y = home + MathF.Sin(p * MathF.PI) * Hop).Ease(Ease.Linear).RealTime().BoundTo(portrait);
        return x;
    }

    private float SignButton(Node card, YouthPlayer youngster, float y, bool canSign)
    {
        var button = SlabLayout.Create(card, "sign", "Sign", SlabButton.Size.Small, SlabLayout.Role.Go, () => signCandidate(youngster));
        Decides.Mark(button);
        float x = card.Width - AcademyRows.Pad - button.Node.Width;
        button.Node.PlaceFromCorner(x, y, button.Node.Width, button.Node.Height);
        // Without a free place the button keeps its spot and is marked with the reason, so the
        // layout is the same either way.
        if (!canSign) Unavailable.Set(button, CoachLines.NoFreePlace, CoachLines.NoFreePlaceSays(academy.currentLevel, YouthAcademyRules.LevelWithMorePlaces(academy.currentLevel)));
        return x;
    }

    private void signCandidate(YouthPlayer youngster)
    {
        // A refusal leaves everything as it was: no save, no mark and no rebuild.
        if (!academy.signIntakeCandidate(youngster)) return;
        Save();
        signedHere.Add(youngster);
        justSigned = youngster;
        Rebuild();
        justSigned = null;
    }

    /// <summary>The coach says once in a career what an intake is.</summary>
    private void ExplainIntakeOnce() => SayOnce(IntakeExplained, CoachLines.Bubbles(CoachLines.IntakeGuide(academy.freePlaceCount())));

    protected override string getAssistantOverlayText() => CoachLines.Bubbles(
        academy.currentIntake().Count > 0 ? CoachLines.IntakeGuide(academy.freePlaceCount())
        : CoachLines.IntakeEmpty(academy.hasHadIntakeThisSeason(), academy.nextIntake()));

    protected override Node? getAssistantSubject()
    {
        if (list != null) list.Offset = 0;
        return root.Named("sign");
    }
}
