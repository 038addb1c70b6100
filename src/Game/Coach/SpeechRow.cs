/*
 * Lays out one speaker's turn as a face with its name beneath and a stack of speech bubbles beside
 * or above it, then animates the bubbles in. Draw is the main path: it measures the labels,
 * settles widths and heights, has DrawSpeaker put down the face and name, then places the bubbles
 * from top to bottom and hands each to Say with its start time from SayAt. No state is kept
 * between calls, so a caller who may need to cut the animation short passes a list to Draw and
 * later gives it to Stop.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Somebody speaks: his face at the left, his words in bubbles that pop in at a reading pace.</summary>
public static class SpeechRow
{
    public enum Voice { Coach = 0, Player = 1 }

    public readonly record struct Speaker(Voice voice, Coach? coach, Player? player, AvatarLook look)
    {
        public static Speaker ForCoach(Coach? coach) => new(Voice.Coach, coach, null, default);
        public static Speaker ForPlayer(Player? player, AvatarLook look) => new(Voice.Player, null, player, look);
    }

    private const float Face = 78, FaceGap = 6, NameGap = 4, BubblePadX = 12, BubblePadY = 10, BubbleLift = 16, Tail = 11, BubbleGap = 6, NarrowBubble = 120, PlayerColumnShare = .42f;
    private const float BubbleFirst = .2f, BubbleIn = .45f, BubbleFade = .32f, BubbleGrow = .9f, BubbleRise = 8, BubbleOvershoot = 1.2f;
    private const float ReadBeat = .2f, ReadRate = 120, ReadMin = .4f, ReadMax = .8f;
    private const int NameSize = 12;
    public static readonly Color CoachFill = Palette.Paper, CoachWords = Palette.Ink;

    /// <summary>When each paragraph's bubble begins to show: the longer the one before, the later.</summary>
    public static float[] SayAt(string?[]? speech)
    {
        // Draw and SayAt both take null speech as an empty one, so a speaker without words still
        // gets a face.
        if (speech == null) return [];
        var times = new float[speech.Length];
        // A gap is the earlier paragraph's length / 120 + .2 s, held between .4 and .8. After 60
        // characters it is .7, so the second bubble starts at .9; up to 24 characters give the
        // least, 72 or more the greatest, and a null paragraph counts as empty.
        for (int i = 0; i < times.Length; i++)
            times[i] = i == 0 ? BubbleFirst : times[i - 1] + Math.Clamp((speech[i - 1]?.Length ?? 0) / ReadRate + ReadBeat, ReadMin, ReadMax);
        return times;
    }

    /// <summary>
    /// Only a player with a nameplate can widen the column; a coach, or a player's voice without a
    /// player, gets just the face's width.
    /// </summary>
    public static float Column(Node panel, Speaker who, float inner) =>
        who is { voice: Voice.Player, player: { } player } ? Column(PopupNameplate.WidthOf(panel, player), inner) : Face;

    /// <summary>
    /// The face stands at the column's right end with the plate centred under it, so this width
    /// lets the plate begin exactly at the row's left edge: plate 120 gives (120 + 78) / 2 = 99.
    /// The inner Max keeps the upper limit from falling below Face in a narrow row, where
    /// Math.Clamp would throw.
    /// </summary>
    public static float Column(float plate, float inner) =>
        Math.Clamp(MathF.Ceiling((plate + Face) / 2), Face, MathF.Max(Face, MathF.Floor(inner * PlayerColumnShare)));

    /// <summary>Draws the row at a place and answers its height; the bubbles are added to <paramref name="said"/>.</summary>
    public static float Draw(Node panel, float x, float y, float inner, string?[]? speech, Speaker who, List<Node>? said, out Label? first)
    {
        speech ??= [];
        float col = Column(panel, who, inner), bubbleWidth = inner - col - FaceGap;
        // The labels are made on the panel first because their heights decide the layout; each
        // moves into its bubble further down.
        var labels = speech.Select(paragraph => SuperOverDraw.Speech("speech", panel, paragraph, Palette.Ink)).ToArray();
        // In a narrow window only the last one stands beside the face, the others above both; and the last one, too, where that takes less height.
        int above = bubbleWidth >= NarrowBubble || labels.Length == 0 ? 0 : Tall(labels[^1], bubbleWidth) > Tall(labels[^1], inner) + Tail + Face ? labels.Length : labels.Length - 1;
        bool allAbove = above > 0 && above == labels.Length;
        float[] widths = [.. labels.Select((_, i) => i < above ? inner : bubbleWidth)], heights = [.. labels.Select((label, i) => Tall(label, widths[i]))];
        // Spare height that keeps the bubbles above clear of the face. If all are above, 11 + 78 -
        // 16 = 73 goes below the last one for the tail and face. Otherwise a last bubble 40 high
        // needs 78 - 16 - 40 = 22 over it, which leaves just BubbleGap between the face's top and
        // the bubble before.
        float overFace = allAbove ? Tail + Face - BubbleLift : above > 0 ? MathF.Max(0, Face - BubbleLift - heights[^1]) : 0;
        float stack = heights.Sum() + BubbleGap * Math.Max(0, heights.Length - 1) + overFace;
        float rowHeight = MathF.Max(stack + BubbleLift, Face), faceBottom = y + rowHeight, faceX = x + col - Face;
        float nameHeight = DrawSpeaker(panel, who, x, inner, faceX, faceBottom);
        var times = SayAt(speech);
        // The stack is aligned to the bottom, ending BubbleLift above the face's lower edge, so a
        // short speech leaves its free room at the top.
        float top = faceBottom - BubbleLift - stack;
        for (int i = 0; i < labels.Length; i++)
        {
            var bubble = SuperOverDraw.Rect("bubble", panel);
            // With all bubbles above, the index never reaches this value and the spare height
            // stays below them.
            if (above > 0 && i == above) top += overFace;
            SuperOverDraw.Place(bubble, x + inner - widths[i], top, widths[i], heights[i]);
            bubble.Add(new RoundedBox { Radius = 6, Color = Palette.Paper });
            if (i == labels.Length - 1)
                SuperOverDraw.Fill("bubble_tail", bubble, Palette.Paper, allAbove ? faceX - x + (Face - Tail) / 2 : -Tail / 2, heights[i] - (allAbove ? Tail / 2 : 12 + Tail), Tail, Tail).Node.Turn = 45;
            labels[i].Node.SetParent(bubble, keepPlace: false);
            SuperOverDraw.Place(labels[i].Node, BubblePadX, BubblePadY, widths[i] - 2 * BubblePadX, heights[i] - 2 * BubblePadY);
            // Say takes the bubble's present Y as its resting place, so this must come after
            // Place.
            Say(bubble, times[i]);
            said?.Add(bubble);
            top += heights[i] + BubbleGap;
        }
        first = labels.FirstOrDefault();
        return rowHeight + NameGap + nameHeight;

        static float Tall(Label label, float width) => SuperOverDraw.Height(label, width - 2 * BubblePadX) + 2 * BubblePadY;
    }

    /// <summary>
    /// Answers the height of the name alone, which Draw adds below the row; without a player
    /// nothing is drawn and it is 0.
    /// </summary>
    private static float DrawSpeaker(Node panel, Speaker who, float x, float inner, float faceX, float faceBottom)
    {
        float nameTop = faceBottom + NameGap;
        if (who.voice == Voice.Coach)
        {
            SuperOverDraw.Place(SuperOverDraw.Rect("coach", panel), faceX, faceBottom - Face, Face, Face)
                .Add(new Image { Sprite = who.coach?.sprite, KeepAspect = true, TakesTaps = false });
            var name = SuperOverDraw.Label("coach_name", panel, who.coach?.firstName, NameSize, VornColor.TEXT_MUTED.color, Align.UpperCentre);
            float height = SuperOverDraw.Height(name, Face);
            SuperOverDraw.Place(name.Node, faceX, nameTop, Face, height);
            return height;
        }
        if (who.player is not { } player) return 0;
        SuperOverDraw.Avatar("face", panel, player, player.team ?? GameManager.currentGame?.playerTeam, faceX, faceBottom - Face, Face, who.look);
        // Under his face; a long one begins at the edge and runs on below the bubbles.
        float width = MathF.Min(PopupNameplate.WidthOf(panel, player), inner);
        PopupNameplate.Place(panel, player, MathF.Max(x, faceX + (Face - width) / 2), nameTop, width);
        return PopupNameplate.Height;
    }

    /// <summary>A bubble rises into its place and grows from the lower corner at its speaker's side.</summary>
    public static void Say(Node bubble, float delay, bool fromRight = false)
    {
        // The pivot is set before the scale changes and before Y is read, since growth spreads
        // from it.
        bubble.MovePivot(new(fromRight ? 1 : 0, 0));
        var group = bubble.FindOrAdd<FadeGroup>();
        group.AsOne = true;
        // With reduced motion the bubble simply stays where it was placed, at once and without the
        // reading delay, so nothing may be hidden before this check.
        if (ReducedMotion.Enabled) return;
        // Hidden and shifted right away, because the tweens wait for the delay and the bubble
        // would otherwise be seen until then.
        group.Opacity = 0;
        Tween.Fade(group, 1, BubbleFade, delay).RealTime().Ease(Ease.OutSine);
        float home = bubble.Y;
        bubble.Y = home - BubbleRise;
        Tween.MoveY(bubble, home, BubbleIn, delay).RealTime().Ease(Ease.OutCubic);
        bubble.Scale = new(BubbleGrow);
        Tween.Scale(bubble, 1, BubbleIn, delay).RealTime().Ease(Ease.OutBackBy(BubbleOvershoot));
    }

    public static void Stop(List<Node>? said)
    {
        if (said == null) return;
        foreach (var bubble in said)
        {
            // The move and the scale run on the node but the fade runs on its group, so both
            // targets have to be stopped.
            Tween.KillOf(bubble);
            if (bubble.Get<FadeGroup>() is { } group) Tween.KillOf(group);
        }
    }
}
