/*
 * Builds the coach's card at the foot of the toss and changes what it says once the rival has
 * chosen. The constructor works out the words, the advice and the pieces of the pitch strip from
 * the fixture, and these stay fixed. Fit lays them out for a screen width and must have run before
 * there is a line to show; Show then sets the fade and picks the line. The owner can read call and
 * pitchCall as soon as the card is constructed.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The head coach's pitch report at the foot of the toss: what he would do, and what the pitch and the sky will do when.</summary>
internal sealed class TossPitchRead
{
    private const float Side = 8, Widest = 344, Pad = 10, Top = 8, Bottom = 6, Face = 36, FaceGap = 9, Head = 12, LineTop = 22, Line = 15;

    private readonly Node node;
    private readonly FadeGroup fade;
    private readonly Coach? coach;
    private readonly string title, pitch, where, start, ours;
    /// <summary>
    /// The answers to a rival who bats or bowls. Both stay null when there is a rain plan, and the
    /// coach then keeps to his first line.
    /// </summary>
    private readonly string? theirsBat, theirsBowl;
    private readonly List<PitchReport.Piece> pieces;
    private readonly int chaseAt;
    private Node? body;
    private Label line = null!;
    /// <summary>
    /// Below any width that Fit accepts, so the first fit always builds the body.
    /// </summary>
    private float width = -1;

    /// <summary>What the coach would do, and what the pitch itself says: 1 bats first, -1 bowls, 0 doesn't mind.</summary>
    public readonly int call, pitchCall;

    public TossPitchRead(Node over, MatchDayCalendarItem fixture, Team you, Team them, int format)
    {
        node = new("read", over) { Anchor = new(.5f, 0), Pivot = new(.5f, 0), Position = new(0, 10) };
        node.Add(new Image { Color = MatchHeaderClubs.CardColour, TakesTaps = false });
        fade = node.Add(new FadeGroup { Opacity = 0, TakesTaps = false });

        var conditions = fixture.getPitchConditions() ?? PitchConditions.MIXED;
        var time = MatchTime.Of(fixture);
        var rain = RainRules.PlanOf(fixture);
        bool evening = PitchPhase.Evening(time), cloudy = PitchPhase.Cloudy(fixture);
        PitchReport.Attack us = PitchReport.AttackOf(you, conditions.type), they = PitchReport.AttackOf(them, conditions.type);
        coach = CoachSpeechOverlay.currentCoach();
        (title, pitch, where, start) = (PitchWords.ReadTitle(coach?.firstName), conditions.Name, PitchWords.Where(conditions.type, time), MatchTime.StartText(time));
        (pieces, chaseAt) = (PitchReport.Strip(conditions.type, time, format, !cloudy, rain, false), PitchReport.ChaseStart(time, format));
        // Worked out before the branch for rain, so it is set either way. With a rain plan the
        // constructor returns early and call keeps its default of 0, no view.
        pitchCall = PitchReport.Call(PitchReport.Lean(conditions.type, time, format, us, they, cloudy), format);
        if (rain != null)
        {
            string key = RainForecast.KeyOf(fixture);
            ours = PitchWords.RainRead(rain, format, key) ?? RainWords.Coach(rain, format, key);
            return;
        }
        var remark = MatchPreviewModelBuilder.CoachSaidFor(fixture, GameManager.currentGame);
        (call, ours) = remark is { Toss: not 0, Text: { } said } ? (remark.Toss, said) : (pitchCall, PitchWords.ReadLine(pitchCall, evening, us, they));
        theirsBat = PitchWords.TheirChoice(true, evening, format, conditions.type);
        theirsBowl = PitchWords.TheirChoice(false, evening, format, conditions.type);
    }

    public string? CoachName => coach?.firstName;

    public void Fit(float stage)
    {
        float w = MathF.Min(stage - 2 * Side, Widest);
        // A width that hasn't changed costs nothing here; a new one throws the old body away and
        // builds all of it again. A stage of 360 or more gives 344, and one of 320 gives 304.
        if (w <= 0 || MathF.Abs(w - width) < .01f) return;
        width = w;
        body?.Destroy();
        body = new Node("body", node).Fill();
        PitchStrip.TitleTab(body, 0, 0, MatchHeaderClubs.CardColour, "PITCH REPORT");
        float x = Pad;
        if (coach?.sprite is { } face)
        {
            new Node("face", body).Place(Pad, Top, Face, Face).Add(new Image { Sprite = face, KeepAspect = true, TakesTaps = false });
            x += Face + FaceGap;
        }
        // With a face, x is 10 + 36 + 9 = 55, so a card of 344 leaves 279 for the words; without
        // one they begin at 10 and have 324.
        float column = w - Pad - x;
        var head = SuperOverDraw.Label("title", body, title, 10, VornColor.TEXT_GOOD, Align.MiddleLeft);
        head.Node.Place(x, Top, column, Head);
        var when = SuperOverDraw.Label("when", body, "", 10, VornColor.TEXT_FAINT, Align.MiddleRight);
        when.Wrap = false;
        when.Node.Place(x, Top, column, Head);
        // Tried from the fullest to the shortest, and the first that fits beside the title stays.
        // In a column of 279, a title 120 wide leaves 151. The empty text at the end means that
        // place and time give way before they run into the title.
        foreach (string words in new[] { $"{where}, {start}", where, pitch, "" })
        {
            when.Text = words;
            if (when.TextWidth <= column - MathF.Ceiling(head.TextWidth) - 8) break;
        }

        line = SuperOverDraw.Label("line", body, ours, 12, Color.White, Align.UpperLeft);
        SpaceLines(line, Line);
        // There is room for the longest thing that it may say.
        float height = Line * new[] { ours, theirsBat, theirsBowl }.Max(words => LinesOf(words, column));
        // LinesOf measures by writing into this very label, so the coach's own line has to be put
        // back.
        line.Text = ours;
        line.Node.Place(x, LineTop, column, height);

        // Leaves 8 free under whichever reaches lower, the face or the words. One line gives 36 +
        // 16 = 52 below a face that ends at 44; three lines give 45 + 14 + 16 = 75 below words
        // that end at 67.
        float stripTop = MathF.Max(height + 14, Face) + 16;
        PitchStrip.Build(body, Pad, stripTop, w - 2 * Pad, pieces, chaseAt, pm: stage >= 320, now: null);
        node.Size = new(w, stripTop + PitchStrip.Height + Bottom);
    }

    private int LinesOf(string? words, float column)
    {
        line.Text = words ?? "";
        return line.LaidAt(column).Lines.Count;
    }

    /// <summary>Sets a label's lines this far apart.</summary>
    public static void SpaceLines(Label label, float apart)
    {
        // The height of two lines less that of one is what a line adds at the label's present
        // spacing; if that is 12 and 15 is wanted, the factor is 1.25. Both callers do this on a
        // label just made. The words are kept aside and put back.
        string words = label.Text;
        label.Text = "A";
        float one = label.HeightAt(100);
        label.Text = "A\nA";
        label.LineSpacing = apart / (label.HeightAt(100) - one);
        label.Text = words;
    }

    /// <param name="theirs">The rival has chosen, and the coach speaks of that.</param>
    public void Show(float shown, float lineShown, bool theirs, bool userBats)
    {
        node.On = shown > 0;
        fade.Opacity = shown;
        if (body == null) return;
        // The rival does the opposite of the user, so a user who bats hears the line about a rival
        // who bowls.
        line.Text = theirs && (userBats ? theirsBowl : theirsBat) is { } told ? told : ours;
        // The line fades only where its words can change. Under a rain plan they don't, so it
        // stays fully lit while the timeline would have it blink.
        line.Color = Color.White.WithAlpha(theirsBat != null ? lineShown : 1);
    }
}
