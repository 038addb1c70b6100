/*
 * Draws the moments of a match as cards: a player over his number, or the place where a six
 * landed. PlayerStage and SixStage draw nothing themselves but return a function that fills a card
 * later and reports the height it used. What is added to the card later lies over what came
 * before, so the backdrop goes first and the words follow the pictures. AddTile supplies the
 * landing place, and Name and Chip place words that must fit a width or set one.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

public static partial class SharePictures
{
    /// <summary>Height of a moment that fills the least card.</summary>
    public const float Stage = 394;

    /// <summary>
    /// Dark is the share of the club's colour that the backdrop keeps in its darkest parts.
    /// </summary>
    private const float Side = 16, Inner = ResultShareCard.Width - 2 * Side, Hero = 224, HeroRight = 58, BowlerRight = 40, Shot = 266, Tag = 34, TagIn = 12, Face = 48, Dark = .28f;
    private const int Numeral = 84;

    private static readonly Color TagFill = Color.Bytes(16, 37, 26).WithAlpha(209 / 255f), TagWords = Color.Bytes(255, 195, 0), Ball = Color.Bytes(246, 243, 234);

    /// <summary>A name that gets smaller before it leaves its room.</summary>
    public static Label Name(string name, Node parent, string words, int size, Color colour, float x, float y, float w, float h, Align align = Align.MiddleLeft)
    {
        var label = Words(name, parent, words, size, colour, align, x, y, w, h);
        // Fitting comes after the label is made, since it works on the finished words and the room
        // w.
        YouthAcademyUIFactory.FitLine(label, w);
        return label;
    }

    /// <summary>Words on a plate as wide as they are.</summary>
    public static Label Chip(string name, Node card, Color fill, string words, int size, Color colour, float x, float y, float h)
    {
        // The plate starts without a size because its width depends on the words, which can be
        // measured only once the label exists. Words 71.2 wide give 72 + 20 = 92, about 10 free on
        // either side.
        var plate = SuperOverDraw.Fill(name, card, fill, 0, 0, 0, 0).Node;
        var label = SuperOverDraw.Words("words", plate, words, size, colour, Align.MiddleCentre);
        label.Node.Fill();
        SuperOverDraw.Place(plate, x, y, MathF.Ceiling(label.TextWidth) + 20, h);
        return label;
    }

    /// <summary>A player over his number.</summary>
    /// <param name="shout">Such as "Hundred!".</param>
    public static ResultShareCard.Stage PlayerStage(string shout, string numeral, string line, Player player, Team team, MilestoneMoment.Pose pose)
    {
        // Both names are read now, not when the card is drawn, so the picture says what was true
        // when it was offered.
        string name = player.name, club = team.name;
        return card =>
        {
            // The hero stands on the stage's lower edge: 394 - 224 puts his top at 170. With the
            // ball pose he stands 18 further right than otherwise, 40 from the edge instead of 58.
            float x = ResultShareCard.Width - (pose == MilestoneMoment.Pose.Ball ? BowlerRight : HeroRight) - Hero, y = Stage - Hero;
            ShareBackdrop.Draw(card, team, Dark, new(x + Hero / 2, y + Hero / 2), Stage);
            var hero = MatchResultContent.Portrait(card, player, team, AvatarLook.Of(AvatarMood.Happy), x, y, Hero);
            // Arms are added only if the player has a profile, the art loads and it knows the
            // pose. Otherwise the portrait stands alone, and the card is still complete.
            if (player.profile != null && MilestoneArt.Load() is { } art && art.poses.TryGetValue(pose, out var drawn))
                MilestoneArms.Build(SuperOverDraw.Place(new("pose", card), x, y, Hero, Hero), Hero, art, drawn, ClubColours.Shown(team) ?? VornColor.JERSEY_UNASSIGNED,
                    AvatarArt.Tone(player.profile.getCustomAvatar().skinColor));
            // Removes the portrait's own ground so that the backdrop's light shows behind the
            // hero; a portrait without these nodes is left as it is.
            hero.Child("avatar")?.Child(CustomAvatarPrefab.GroundName)?.Destroy();
            Words("shout", card, shout, 30, VornColor.GOLD, Align.MiddleLeft, Side, 16, Inner, 30).Bold = true;
            Words("numeral", card, numeral, Numeral, Color.White, Align.MiddleLeft, Side, 53, Inner, 76).Bold = true;
            Words("line", card, line, 12, VornColor.TEXT_MUTED, Align.MiddleLeft, Side, 132, Inner, 14);
            Name("name", card, name, 18, Color.White, Side, 157, Inner, 21).Bold = true;
            Name("club", card, club, 12, VornColor.TEXT_MUTED, Side, 181, Inner, 14);
            return Stage;
        };
    }

    /// <summary>Where a six came down, and who hit it there.</summary>
    public static ResultShareCard.Stage SixStage(SixToShare six)
    {
        string name = six.batter.name, club = six.team.name;
        return card =>
        {
            // The light comes from the stage's lower right corner, as there is no hero to stand in
            // front of it.
            ShareBackdrop.Draw(card, six.team, Dark, new(ResultShareCard.Width, Stage), Stage);
            var box = SuperOverDraw.Place(new("landing", card), 0, 0, ResultShareCard.Width, Shot);
            // The tile is scaled to cover the box and may reach past its edges; the clip keeps it
            // off the words below.
            box.Add<RectClip>();
            AddTile(box, six);
            if (six.place is SixLandings.Place.CARS or SixLandings.Place.PAVILION or SixLandings.Place.ROOF)
            {
                // Added before the ball, so it lies beneath it, 3 to the right and 6 lower.
                SuperOverDraw.Disc("shadow", box, 183, 139, 15, Color.Black.WithAlpha(.4f));
                SuperOverDraw.Disc("ball", box, 180, 133, 14, Ball);
            }
            // The plate sits 12 above the lower edge of the landing picture: 266 - 12 - 34 = 220.
            Chip("metres", card, TagFill, SixLandings.MetresWords(six.metres), 24, TagWords, TagIn, Shot - TagIn - Tag, Tag).Bold = true;
            Words("shout", card, SixLandings.Caption(six.place), 30, VornColor.GOLD, Align.MiddleLeft, Side, 280, Inner, 30).Bold = true;
            MatchResultContent.Portrait(card, six.batter, six.team, AvatarLook.Of(AvatarMood.Happy), Side, 320, Face);
            Name("name", card, name, 14, Color.White, 74, 327, 270, 16).Bold = true;
            Name("club", card, club, 12, VornColor.TEXT_MUTED, 74, 347, 270, 14);
            return Stage;
        };
    }

    /// <summary>The picture of the place; one that is turned is large enough for the corners, too.</summary>
    private static void AddTile(Node box, SixToShare six)
    {
        string path = FieldSixLanding.TilePath(six.tile);
        // Without the tile's texture the box stays empty, but the backdrop and all the words are
        // still drawn.
        if (Resources.Texture(path) is not { } tile) return;
        // Pictures from the front leave out their sky.
        if (Resources.Texture(FieldSixLanding.TilePath("sky")) is { } sky) new Node("sky", box).Fill().Add(new TextureView { Texture = sky, TakesTaps = false });
        // An unturned tile takes the larger of the two ratios, so it covers width and height and
        // overlaps in one of them. A turned one has its shorter side stretched to the box's
        // diagonal, which covers the corners at any angle: a box of 3 by 4 needs a side of 5.
        float scale = six.turn == 0 ? MathF.Max(ResultShareCard.Width / tile.Width, Shot / tile.Height)
            : new Vector2(ResultShareCard.Width, Shot).Length() / MathF.Min(tile.Width, tile.Height);
        var picture = new Node("tile", box) { Size = new Vector2(tile.Width, tile.Height) * scale, Position = default, Turn = six.turn }
            .Add(new TextureView { Texture = tile, TakesTaps = false });
        // The plates are written at the tile's scaled size, so this has to follow the scaling
        // above.
        if (FieldSixLanding.Tiles()?.GetValueOrDefault(six.tile) is { plates.Count: > 0 } board) PlatesShow.Write(picture.Node, board, picture.Node.Size, six.figures);
        // A tile without masks, or whose mask texture is missing, keeps its own colours; with them
        // the shader gets the club's and the seats' tones.
        if (!six.masks || Resources.Texture(path + "-masks", isData: true) is not { } masks) return;
        picture.Material = new Material("shaders/UIStadiumGround").Set("_Masks", masks).Set("_Club", six.clubTone).Set("_Seat", six.seatTone);
        box.Add(new Owned { Look = picture.Material });
    }

    /// <summary>Releases a look together with the picture that it was made for.</summary>
    private sealed class Owned : Component
    {
        public required Material Look { get; init; }

        protected override void Destroyed() => Look.Dispose();
    }
}
