/*
 * Lights the sponsor's board when Hit is called and shows a small tag beside it. On builds the
 * nodes; Dress must then supply a deal and a stadium with a target band, and until it does Hit,
 * Answer and Places find no deal and return early. Hit and Answer both go through say, which fills
 * the tag and notes its start, and Paint works out light and tag from the time passed. LateStep
 * repaints only while litAt or saidAt holds a start time, -1 meaning that nothing runs. The times
 * passed in must be on the clock of StageClock.GameTime, since LateStep measures against it.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The sponsor's board that pays for fours. It flashes gold when it is hit, and tells what a hit brings; the
/// money itself is counted by the match.
/// </summary>
public sealed class FieldBoardTarget : Component
{
    public const float LIGHT_SECONDS = .9f, GLOW = 2.4f, WASH_ALPHA = .6f, GLOW_ALPHA = .7f, TAG_AT = 122, TAG_HOLD = 1.9f, LOGO = 14, LOGO_GAP = 5, LOGO_PAD = 6, MONEY_PAD = 8, TAP_RADIUS = 5;
    public const int TAP_SPOTS = 3;

    /// <summary>Two pulses of light.</summary>
    public static readonly Vector2[] LIGHT_KEYS = [new(0, 0), new(.12f, 1), new(.34f, .2f), new(.56f, 1), new(1, 0)];

    private static readonly Color WASH = Color.Bytes(255, 246, 196), GLOW_GOLD = Color.Bytes(255, 215, 106), PILL = Color.Bytes(18, 18, 18, 220);

    private FieldBallPlay play = null!;
    private FieldTaps taps = null!;
    private FieldArc glow = null!, wash = null!;
    private FieldTag? tag;
    private Image logo = null!;
    private Label lead = null!, words = null!;
    private Sponsor? deal;
    /// <summary>
    /// The band runs from a0 to a1 in degrees and from r0 to r1 in distance. Dress fills these, and
    /// they are only to be read while deal is set.
    /// </summary>
    private float a0, a1, r0, r1, hold = TapAnswers.NAME_HOLD;
    private double litAt = -1, saidAt = -1;

    /// <summary>A deal pays in this match.</summary>
    public bool isUp => deal != null;
    /// <summary>
    /// A hit leaves lead empty, so Trim takes off the space before the words.
    /// </summary>
    public string? tagShown => tag is { Node.On: true } ? $"{lead.Text} {words.Text}".Trim() : null;
    public float tagAlpha => tag?.Alpha ?? 0;
    public bool tagHasLogo => tag != null && logo.Node.On;
    public Node? tagRect => tag?.Node;
    /// <summary>
    /// Dividing by the peak alpha gives back the key value k that Paint used.
    /// </summary>
    public float light => wash.Node.On ? wash.Color.a / WASH_ALPHA : 0;

    public static FieldBoardTarget On(Node lines, FieldBallPlay play, FieldTaps taps)
    {
        var target = new FieldBoardTarget { play = play, taps = taps, glow = Arc("board_target_glow"), wash = Arc("board_target_wash") };
        return new Node("board_target", lines) { Size = default, Position = default }.Add(target);

        // The arcs hang from lines, not from the target's own node, so Dress can move that node to
        // the tag's place without shifting them.
        FieldArc Arc(string name) => new Node(name, lines) { Size = default, Position = default, On = false }.Add(new FieldArc());
    }

    public void Dress(Sponsor? deal, StadiumView? stadium)
    {
        if (deal == null || stadium == null || !stadium.TargetBand(out a0, out a1, out r0, out r1))
        {
            this.deal = null;
            Drop();
            return;
        }
        this.deal = deal;
        // GLOW is a length, so at the two ends it has to become an angle: with r1 = 60 it is 2.4 /
        // 60 radians, about 2.3 degrees.
        float beyond = GLOW / r1 * 180 / MathF.PI;
        glow.Set(r0 - GLOW, r1 + GLOW, a0 - beyond, a1 + beyond);
        wash.Set(r0, r1, a0, a1);
        Node.Position = Bearing.At(BoardTarget.Angle, TAG_AT);
    }

    public void Hit(double now)
    {
        if (deal == null) return;
        // With reduced motion no light is started, but the tag still tells what the hit brings.
        if (!ReducedMotion.Enabled) litAt = now;
        say(now, true, "", BoardTarget.Tag(deal), VornColor.TEXT_GOOD, TAG_HOLD);
    }

    /// <summary>A tap on it.</summary>
    public bool Answer(double now)
    {
        if (deal == null) return false;
        say(now, false, deal.info.name, BoardTarget.Each(deal.sponsorBonus), Color.White, TapAnswers.NAME_HOLD);
        return true;
    }

    /// <summary>The places in the world that count as the board.</summary>
    public bool Places(List<Vector2> into, out float radius)
    {
        into.Clear();
        radius = 0;
        if (deal == null) return false;
        // The spots lie in the middle of equal thirds, at 1/6, 1/2 and 5/6 of the angle, halfway
        // between the two radii.
        for (int i = 0; i < TAP_SPOTS; i++) into.Add(play.page.WorldAt(Bearing.At(a0 + (i + .5f) / TAP_SPOTS * (a1 - a0), (r0 + r1) / 2)));
        radius = Node.WorldScale.X * TAP_RADIUS;
        return true;
    }

    public void Drop()
    {
        litAt = saidAt = -1;
        glow.Node.On = wash.Node.On = false;
        if (tag != null) tag.Node.On = false;
    }

    private void say(double now, bool withLogo, string before, string says, Color colour, float stays)
    {
        // The tag is built on first use, so the properties above have to allow for a null tag.
        if (tag == null)
        {
            tag = new("board_tag", taps, PILL);
            logo = tag.Part("logo").Add(new Image { KeepAspect = true, TakesTaps = false });
            lead = tag.Words("lead", 12, VornColor.TEXT_FAINT);
            words = tag.Words("words", 12, Color.White);
            OwnCanvas.Give(tag.Node);
        }
        logo.Node.On = withLogo;
        if (withLogo)
        {
            logo.Sprite = Prefabs.loadSprite(deal!.info.spritePath);
            (logo.Node.AnchorMin, logo.Node.AnchorMax, logo.Node.Size, logo.Node.Position) = (new(0, .5f), new(0, .5f), new(LOGO), new(LOGO_PAD, 0));
        }
        (lead.Text, words.Text, words.Color) = (before, says, colour);
        // With a logo the text starts at 6 + 14 + 5 = 25. The labels get their texts before this,
        // because the widths below depend on them.
        float x = withLogo ? LOGO_PAD + LOGO + LOGO_GAP : TapAnswers.NAME_PAD;
        FieldTag.Lay(lead, x);
        if (before.Length > 0) x += FieldTag.WidthOf(lead) + TapAnswers.NAME_LEAD;
        FieldTag.Lay(words, x);
        tag.Fit(x + FieldTag.WidthOf(words) + (withLogo ? MONEY_PAD : TapAnswers.NAME_PAD), TapAnswers.NAME_TALL);
        (saidAt, hold, tag.Node.On) = (now, stays, true);
        // Painting at once gives the tag its place and alpha without waiting for LateStep. saidAt
        // must be set by then, or Paint returns before it reaches the tag.
        Paint(now);
    }

    protected override void LateStep() { if (litAt >= 0 || saidAt >= 0) Paint(StageClock.GameTime); }

    private void Paint(double now)
    {
        if (litAt >= 0)
        {
            float u = (float)(now - litAt) / LIGHT_SECONDS;
            // The light is out from u = 1, which is .9 seconds after the hit, and also if the
            // clock reads earlier than litAt or the deal has gone.
            bool lit = u is >= 0 and < 1 && deal != null;
            glow.Node.On = wash.Node.On = lit;
            if (!lit) litAt = -1;
            else
            {
                float k = FieldDots.keyed(LIGHT_KEYS, u);
                (glow.Color, wash.Color) = (GLOW_GOLD.WithAlpha(GLOW_ALPHA * k), WASH.WithAlpha(WASH_ALPHA * k));
            }
        }
        if (saidAt < 0 || tag == null) return;
        float age = (float)(now - saidAt), alpha = TapAnswers.NameAlpha(age, hold);
        // An alpha of 0 ends the tag only once its age has reached NAME_IN, so a tag that is just
        // starting to fade in is kept.
        if (deal == null || alpha == 0 && age >= TapAnswers.NAME_IN)
        {
            saidAt = -1;
            tag.Node.On = false;
            return;
        }
        taps.PlaceBy(tag.Node, Node, out _, out _, out _, false, TapAnswers.NAME_TALL);
        tag.Alpha = alpha;
    }
}
