using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

// The four surfaces as cards, and below them the card that prepares one.
public sealed partial class StadiumScene
{
    private const float CardsHeight = 268, MixedHeight = 324, PreparedHeight = 408, CardHeight = 110, ThumbnailHeight = 44;
    private static readonly PitchConditions[] offered = [PitchConditions.MIXED, PitchConditions.FLAT_TRACK, PitchConditions.CRACKED_AND_UNEVEN, PitchConditions.GREEN_BELT];
    private static readonly Color Benefit = Color.Hex("#A6D9C0"), ThumbnailBadge = Color.Hex("#1F2521");

    private TextureView? draftThumbnail;
    private Label? draftEffect;
    private Node? previewMark;

    private float PitchPanelHeight => !surfacePicker ? CardsHeight : Stadium.HasPitchBoost(draftPitch) ? PreparedHeight : MixedHeight;

    private void BuildPitch(float width, float viewHeight)
    {
        float wide = width - 24, cardWidth = (width - 32) / 2;
        var caption = new Node("Pitch caption", overGround!).Place(14, viewHeight - StadiumPitchPicture.Caption, width - 28, StadiumPitchPicture.Caption);
        Words("Pitch name", caption, draftPitch.Name, 14, Color.White, Align.MiddleLeft, 0, 10, wide - 68, 23);
        previewMark = Words("Pitch status", caption, "Preview", 12, Amber, Align.MiddleRight, wide - 68, 10, 68, 23).Node;
        previewMark.On = PitchDraft && pitchFeedback == Feedback.None;
        draftEffect = Words("Pitch effect", caption, EffectLine, 12, Color.White, Align.MiddleLeft, 0, 35, wide, 24);
        for (int i = 0; i < offered.Length; i++) SurfaceCard(offered[i], 12 + (cardWidth + 8) * (i % 2), (CardHeight + 8) * (i / 2), cardWidth);
        if (surfacePicker) BuildResurfaceCard(new Node("Pitch editor", controls!).Place(12, 2 * (CardHeight + 8) - 8, wide, 180), wide);
    }

    private string EffectLine => surfacePicker && Stadium.HasPitchBoost(draftPitch) ? $"{draftPitch.Effect} · {Character}" : draftPitch.Effect;

    private void SurfaceCard(PitchConditions surface, float x, float y, float width)
    {
        bool usable = ground.CanUsePitch(surface), owned = IsOwned(surface), looked = surface.Equals(draftPitch);
        int level = Stadium.RequiredStadiumLevel(surface);
        string colour = !usable ? "#303232" : !looked ? "#30363E" : owned ? "#43547C" : "#403B2D";
        var card = SuperOverDraw.Fill("Pitch choice " + StadiumPitchPicture.Surface(surface), controls!, Color.Hex(colour), x, y, width, CardHeight);
        card.TakesTaps = true;
        var button = card.Node.Add(new SButton { ShowsStates = false, Interactable = pitchFeedback == Feedback.None });
        button.OnClick(() => SelectPitch(surface));

        var picture = new Node("Surface thumbnail", card.Node).Place(0, 0, width, ThumbnailHeight).Add(new TextureView { TakesTaps = false, Color = usable ? Color.White : new(.7f, .7f, .68f) });
        ShowCard(picture, surface, looked ? draftStrength : ground.PitchStrength(surface));
        if (looked) draftThumbnail = picture;
        Words("Surface name", card.Node, surface.Name, 14, usable ? Color.White : Muted, Align.MiddleCentre, 2, 48, width - 4, 20);
        // The lock says it, too.
        string needs = $"Stadium level {level}", locked = "Locked · " + needs;
        string state = owned ? "\nIn use" : usable ? "" : "\n" + (Typesetter.Width(locked, 12) > width - 8 ? needs : locked);
        Words("Surface benefit", card.Node, surface.Effect + state, 12,
            !usable ? Color.Hex("#D2C6AD") : owned ? Benefit : looked ? Amber : VornColor.TEXT_MUTED, Align.UpperCentre, 2, 68, width - 4, 34);
        if (usable) { RadioMark(card.Node, width, looked); return; }
        var badge = SuperOverDraw.Fill("Locked", card.Node, ThumbnailBadge.WithAlpha(.92f), width - 24, 4, 21, 21).Node;
        SuperOverDraw.Picture("Lock icon", badge, Prefabs.loadSprite("Stadium/UI/lock"), 3, 3, 15);
        Unavailable.Set(button, "", CoachLines.PitchLockedSays(surface, level));
    }

    private static void RadioMark(Node card, float width, bool chosen)
    {
        float x = width - 11.5f, y = 11.5f;
        SuperOverDraw.Disc("Selected surface backing", card, x, y, 15, ThumbnailBadge);
        SuperOverDraw.Disc("Selected surface", card, x, y, 9, chosen ? Color.White : Muted);
        SuperOverDraw.Disc("Selection inset", card, x, y, 7, ThumbnailBadge);
        if (chosen) SuperOverDraw.Disc("Selected dot", card, x, y, 3, Color.White);
    }

    /// <summary>Cut so that it fills its place.</summary>
    private static void ShowCard(TextureView view, PitchConditions surface, int strength)
    {
        if (StadiumPitchPicture.Card(surface, strength) is not { } card) return;
        float wider = view.Node.Width / view.Node.Height * card.Height / card.Width;
        view.Texture = card;
        view.Window = wider >= 1 ? new(0, (1 - 1 / wider) / 2, 1, 1 / wider) : new((1 - wider) / 2, 0, wider, 1);
    }

    // ---- preparing ----------------------------------------------------------------------------------

    private void BuildResurfaceCard(Node parent, float width)
    {
        bool prepared = Stadium.HasPitchBoost(draftPitch);
        var card = SuperOverDraw.Fill("Resurface pitch card", parent, Color.Hex("#2B332E"), 0, 0, width, prepared ? 180 : 84).Node;
        Words("Pitch purchase title", card, draftPitch.Name, 18, Color.White, Align.MiddleLeft, 10, 5, width - 20, 28);
        if (!prepared)
        {
            Words("Neutral pitch cost", card, $"{draftPitch.Effect} · Cost: {utils.getMoneyForDisplay(DraftCost)}", 14, Benefit, Align.MiddleLeft, 10, 40, width - 20, 28);
            return;
        }
        SuperOverDraw.Fill("Character divider", card, Color.Hex("#464E48"), 10, 36, width - 20, 1);
        var character = Words("Surface description", card, "", 14, Color.White, Align.MiddleLeft, 10, 39, width - 20, 30);
        var strength = StrengthSlider(card, width);
        var offer = SuperOverDraw.Fill("Pitch bonus and cost", card, Color.Hex("#203B30"), 10, 120, width - 20, 40).Node;
        var bonus = Words("Pitch bonus", offer, "", 14, Color.Hex("#A9EDC6"), Align.MiddleLeft, 12, 6, (width - 44) / 2, 28);
        var cost = Words("Pitch cost", offer, "", 14, Color.White, Align.MiddleRight, (width - 20) / 2, 6, (width - 44) / 2, 28);
        strength.Changed += value =>
        {
            // What the groundsmen once did stays done.
            draftStrength = Math.Max((int)value, ground.PitchStrength(draftPitch));
            strength.SetQuietly(draftStrength);
            ShowPitchPicture();
            if (draftThumbnail != null) ShowCard(draftThumbnail, draftPitch, draftStrength);
            draftEffect!.Text = EffectLine;
            previewMark!.On = PitchDraft;
            Show();
            BuildPitchFooter();
        };
        Show();

        void Show()
        {
            character.Text = Character;
            bonus.Text = $"+{draftStrength} {(draftPitch.isFlatTrack() ? "Batting" : draftPitch.isGreenBelt() ? "Pace" : "Spin")}";
            cost.Text = DraftCost == 0 ? "Your pitch now" : "Cost: " + utils.getMoneyForDisplay(DraftCost);
            cost.Color = DraftCost == 0 ? VornColor.TEXT_MUTED : VornColor.PriceColour(DraftCost, game.bankBalance);
        }
    }

    private Slider StrengthSlider(Node card, float width)
    {
        var box = new Node("Pitch strength slider", card).Place(14, 69, width - 28, 44);
        box.Add(new Image { Color = Color.Clear });
        var range = new Node("Slider range", box).Place(14, 22, width - 56, 0);
        SuperOverDraw.Fill("Slider track", range, Color.Hex("#46514E"), 0, -4, width - 56, 8);
        var track = new Node("Selected strength track", range) { AnchorMin = new(0, .5f), AnchorMax = new(0, .5f), Growth = new(0, 8), Position = default };
        track.Add(new Image { Color = Color.Hex("#7598ED"), TakesTaps = false });
        for (int i = 0; i <= 3; i++) SuperOverDraw.Disc("Strength stop " + (i + 2), range, (width - 56) * i / 3, 0, 6, Color.Hex("#D5E2F5"));
        var handle = new Node("Strength handle", range) { Growth = new(28), Position = default };
        handle.Add(new SmoothDiscGraphic { Color = Color.Hex("#6285D1") });
        SuperOverDraw.Disc("Handle center", handle, 14, 14, 16, Color.Hex("#F0F4FF"));
        var slider = box.Add(new Slider { Least = 2, Most = 5, WholeNumbers = true, Filled = track, Handle = handle });
        slider.Interactable = pitchFeedback == Feedback.None && ground.PitchStrength(draftPitch) < 5;
        slider.SetQuietly(draftStrength);
        return slider;
    }

    // ---- the way there --------------------------------------------------------------------------------

    /// <summary>A label that floats over the pitch.</summary>
    private void BuildPitchEditControl()
    {
        var box = new Node("Edit pitch", overGround!).Place(0, BarInset, 118, 44);
        box.Add(new Image { Color = Color.Clear });
        var pill = new Node("Edit pitch pill", box).Place(2, 10, 114, 32);
        pill.Add(StadiumPillGraphic.Plain(Color.Hex("#1D231F").WithAlpha(.9f)));
        pill.Add(new Shadow { Offset = new(0, -2), Color = Color.Black.WithAlpha(.2f) });
        var pencil = EditButton.CreateAt(box, 17, 26, null, EditButton.SmallFace, "Edit pitch pencil");
        pencil.Enabled = false;
        foreach (var graphic in pencil.Node.FindAll<Graphic>()) graphic.TakesTaps = false;
        Words("Edit pitch label", box, "Change pitch", 14, Color.White, Align.MiddleLeft, 34, 10, 80, 32);
        box.Add<SButton>().OnClick(onClickPitch);
        stadiumView.PitchTarget = box;
    }
}
