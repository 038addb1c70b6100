using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class LiveChips
{
    private const float PadLeft = 7, PadRight = 8, InfoPadLeft = 6, InfoPadRight = 7, InfoGap = 3, Glyph = 13, PitchArtWidth = 8, PitchArtHeight = 20,
        RainGap = 5, ParPad = 6, RuleHeight = 14;
    private const double GlowSeconds = .7;

    public static readonly Color Fill = MatchHeaderClubs.CardColour, BadFill = Color.Hex("#5C2226"), BadOpenFill = Color.Hex("#6E2A2F");
    private static readonly Color BadWords = VornColor.TEXT_BAD, GlyphColour = Color.White.WithAlpha(.75f), FreeHitFill = VornColor.GOLD,
        FreeHitGlow = VornColor.CREAM, FreeHitInk = VornColor.OVR_TRACK_BACKGROUND, RuleColour = Color.White.WithAlpha(.18f);

    /// <summary>A chip on the page.</summary>
    private sealed class View(Chip chip, Node rect)
    {
        public Chip chip = chip;
        public readonly Node rect = rect;
        public RowGroup layout = null!;
        public StadiumPillGraphic fill = null!;
        public SButton button = null!;
        public Image glyph = null!;
        public SkyIcon? sky;

        /// <summary>None on the information chip, which shows the sky alone.</summary>
        public Node? words;
        public Label label = null!, value = null!, balls = null!;

        /// <summary>On the rain chip.</summary>
        public Node? par;
        public RowGroup parLayout = null!;
        public Label parLabel = null!, parValue = null!, parSmall = null!;
        public Tween? glow;
    }

    private View Build(Chip chip)
    {
        bool info = chip.page == Page.Info, rain = chip.page == Page.Rain;
        var rect = new Node(chip.page.ToString().ToLowerInvariant(), Node);
        var view = new View(chip, rect)
        {
            fill = rect.Add(new StadiumPillGraphic { TakesTaps = true }),
            layout = rect.Add(new RowGroup
            {
                Padding = info ? new(InfoPadLeft, 0, InfoPadRight, 0) : new(PadLeft, 0, PadRight, 0), Spacing = info ? InfoGap : rain ? RainGap : Gap, Align = Align.MiddleCentre,
            }),
        };
        rect.Add(new LayoutItem { PreferredHeight = Height });
        if (info)
        {
            view.sky = SkyIcon.Create(rect);
            view.sky.Node.Add(new LayoutItem { PreferredWidth = SkyIcon.Size, PreferredHeight = SkyIcon.Size });
        }
        bool pitch = chip.page == Page.Pitch;
        view.glyph = new Node("glyph", rect).Add(new Image { KeepAspect = !pitch, TakesTaps = false });
        view.glyph.Node.Add(new LayoutItem { PreferredWidth = pitch ? PitchArtWidth : Glyph, PreferredHeight = pitch ? PitchArtHeight : Glyph });
        if (!info)
        {
            view.words = Group(rect, "words", 0, out _);
            (view.label, view.value, view.balls) = (Word(view.words, "label", WordSize), Word(view.words, "value", WordSize), Word(view.words, "balls", 10));
        }
        if (rain)
        {
            view.par = Group(rect, "par", ParPad, out view.parLayout);
            var rule = new Node("rule", view.par) { Anchor = new(0, .5f), Pivot = new(1, .5f), Growth = new(1, RuleHeight), Position = default };
            rule.Add(new Image { Color = RuleColour, TakesTaps = false });
            rule.Add(new LayoutItem { Ignored = true });
            (view.parLabel, view.parValue, view.parSmall) = (Word(view.par, "label", WordSize), Word(view.par, "value", WordSize), Word(view.par, "small", 10));
        }
        view.button = rect.Add(new SButton { Target = view.fill });
        view.button.Tints = [.. view.button.Tints];
        view.button.Tints[(int)ButtonState.Disabled] = Color.White;
        view.button.OnClick(() => onTap(view.chip.page));
        return view;
    }

    private static Node Group(Node parent, string name, float padLeft, out RowGroup layout)
    {
        var group = new Node(name, parent);
        layout = group.Add(new RowGroup { Padding = new(padLeft, 0, 0, 0), Spacing = Gap, Align = Align.MiddleLeft });
        return group;
    }

    private static Label Word(Node parent, string name, int size) => SuperOverDraw.Words(name, parent, "", size, Color.White);

    private void Paint(View view)
    {
        var chip = view.chip;
        bool isOpen = chip.page == open, freeHit = chip.page == Page.FreeHit, pitch = chip.page == Page.Pitch;
        bool golden = pitch && chip.gold && !isOpen;
        PaintFill(view, isOpen, golden, freeHit && !isOpen);
        view.button.Interactable = !chip.plain;

        string path = GlyphOf(chip);
        if (view.glyph.Sprite is not { } shown || shown.name != path[(path.LastIndexOf('/') + 1)..]) view.glyph.Sprite = Prefabs.loadSprite(path);
        // Without its picture an image would be a plain box.
        view.glyph.Enabled = view.glyph.Sprite != null;
        view.glyph.Material = freeHit || pitch ? null : SilhouetteMaterial.Shared;
        view.glyph.Color = isOpen || freeHit || pitch ? Color.White : GlyphColour;

        view.sky?.Show(chip.sky);
        if (view.words == null) return;
        Say(view.label, chip.label, golden ? FreeHitInk : chip.bad ? BadWords : VornColor.TEXT_FAINT);
        Say(view.value, chip.value, golden || freeHit && !isOpen ? FreeHitInk : chip.bad && chip.page != Page.Rain ? BadWords : Color.White);
        Say(view.balls, chip.balls, golden ? FreeHitInk.WithAlpha(.75f) : VornColor.TEXT_MUTED);
        if (view.par == null) return;
        view.par.On = chip.hasPar;
        Say(view.parLabel, chip.parLabel, chip.bad ? BadWords : VornColor.TEXT_FAINT);
        Say(view.parValue, chip.parValue, chip.bad ? BadWords : Color.White);
        Say(view.parSmall, chip.parSmall, chip.bad ? BadWords : VornColor.TEXT_MUTED);
    }

    private static void Say(Label word, string? text, Color colour)
    {
        (word.Text, word.Color) = (text ?? "", colour);
        word.Node.On = word.Text.Length > 0;
    }

    private static void PaintFill(View view, bool isOpen, bool golden, bool glows)
    {
        if (glows)
        {
            if (view.glow is { IsAlive: true }) return;
            Fill(FreeHitFill);
            if (!Stage.InPlay || ReducedMotion.Enabled) return;
            view.glow = Tween.Number(0f, 1f, GlowSeconds, t => Fill(Color.Lerp(FreeHitFill, FreeHitGlow, t))).Ease(Ease.InOutSine).Loops(-1, Loop.ThereAndBack).BoundTo(view.rect);
            return;
        }
        view.glow?.Kill();
        Fill(golden ? FreeHitFill : view.chip.bad ? isOpen ? BadOpenFill : BadFill : isOpen ? Palette.Chosen : LiveChips.Fill);

        void Fill(Color colour) => (view.fill.Color, view.fill.border) = (colour, colour);
    }

    private static string GlyphOf(Chip chip) => chip.page switch
    {
        Page.Lineup => chip.label == NextInWord || chip.id == "last pair" ? "player_icons/bat" : "icons/cricket-ball",
        Page.Stand => "icons/main_menu_squad",
        Page.FreeHit => "icons/free_hit_ball",
        Page.Rain => "no_atlas/rain/chip_rain",
        Page.Pitch => "in_match/Pitch/pitch-" + (chip.art ?? "mixed"),
        _ => "icons/info_icon",
    };
}
