/*
 * Shows one captain as a stack of discs with a portrait and a name tag. The constructor picks the
 * player and his walk and builds the nodes; Lay then fits the sizes to the screen's scale, Put
 * places and fades him for an instant of the timeline, and Feel sets his mood and how far he has
 * faded as the loser. The whole figure, the tag and the portrait each have a fade of their own, so
 * these effects multiply without overwriting each other.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A captain at the toss: his face in a ring of his club's colour, and his name below it.</summary>
internal sealed class TossCaptain
{
    public const float Token = 50, Ring = 2, Edge = 1.5f;
    private const float NameGap = 6, NamePad = 5, NameHeight = 15, NameApart = 4;

    private readonly Player? player;
    private readonly Team team;
    private readonly Node node, shadow, edge, ring, face, disc, tag;
    private readonly FadeGroup fade, tagFade;
    private readonly Label name;
    private FadeGroup? portrait;
    /// <summary>
    /// Null until a portrait has been made, so the first call of Feel builds one whatever the mood.
    /// </summary>
    private AvatarMood? mood;

    public readonly InningsWalkout.Walk walk;

    /// <summary>Where he stands on the screen.</summary>
    public Vector2 At => node.Position;

    public TossCaptain(Node layer, bool yours, Team team, string? pitchType, int level)
    {
        (this.team, player, walk) = (team, TossView.CaptainOf(team, pitchType), TossAtGround.WalkOf(yours, level));
        node = new(yours ? "your_captain" : "their_captain", layer) { Size = default, Position = default };
        fade = node.Add(new FadeGroup { AsOne = true, Opacity = 0, TakesTaps = false });
        shadow = Disc("shadow", Color.Black.WithAlpha(.3f));
        shadow.Position = new(0, -2);
        edge = Disc("edge", Color.White);
        ring = Disc("ring", ClubColours.InMatch(team) ?? VornColor.JERSEY_UNASSIGNED);
        face = new Node("face", node) { Size = new(Token), Position = default };
        disc = new Node("disc", face).Fill();
        disc.Add(new Image { Sprite = Prefabs.loadSprite("sprites/circle"), Color = Color.Grey(70), TakesTaps = false });
        disc.Add(new PictureMask { ShowsPicture = true });
        tag = new Node("tag", node) { Pivot = new(.5f, 1) };
        tag.Add(new Image { Color = MatchHeaderClubs.CardColour, TakesTaps = false });
        tagFade = tag.Add<FadeGroup>();
        name = new Node("words", tag).Fill().Write(player?.getShortName() ?? "", 10, Color.White, Align.MiddleCentre);
        tag.Size = new(MathF.Ceiling(name.TextWidth) + 2 * NamePad, NameHeight);
        // Comes last, since Feel hangs the portrait in the disc and colours the name.
        Feel(AvatarMood.Focused);
    }

    private Node Disc(string name, Color color)
    {
        var disc = new Node(name, node) { Position = default };
        disc.Add(new SmoothDiscGraphic { Color = color, TakesTaps = false });
        return disc;
    }

    public void Lay(float scale)
    {
        // Only the face grows with the scale; the borders keep their widths. At scale 1 the ring
        // is 54 across, the edge 57 and the shadow 63; at scale 2 they are 104, 107 and 113.
        face.Scale = new(scale);
        ring.Size = new(Token * scale + 2 * Ring);
        edge.Size = ring.Size + new Vector2(2 * Edge);
        shadow.Size = edge.Size + new Vector2(6);
        // A long name doesn't reach over the middle.
        float room = scale * MathF.Abs(walk.to.X) - NameApart / 2 - tag.Width / 2;
        // A negative room is by how much the tag would pass its limit, and it is moved outwards by
        // that. With walk.to.X at -33, scale 1 and a tag 80 wide, room is 33 - 2 - 40 = -9 and the
        // tag moves 9 to the left. A tag that fits stays centred.
        tag.Position = new(MathF.Min(0, room) * -MathF.Sign(walk.to.X), -(Token / 2 * scale + NameGap));
    }

    public void Put(Vector2 at, TossAtGround.Token token)
    {
        node.Position = at;
        (fade.Opacity, tagFade.Opacity) = (token.alpha, token.named);
    }

    /// <param name="lost">How far he has faded as the loser.</param>
    public void Feel(AvatarMood mood, float lost = 0)
    {
        // The avatar is rebuilt only when the mood changes, so Feel may be called for each frame.
        // Without a player there is no portrait, and only the name's colour is set.
        if (player != null && this.mood != mood)
        {
            portrait?.Node.Destroy();
            var avatar = SuperOverDraw.Avatar("avatar", disc, player, team, 0, 0, Token, mood);
            avatar.Get<RectClip>()?.Remove();
            portrait = avatar.Add(new FadeGroup { TakesTaps = false });
            this.mood = mood;
        }
        // A fade of 0 leaves him whole and 1 leaves LOST_FACE: halfway, the face is at .7 and the
        // name at .75.
        if (portrait != null) portrait.Opacity = 1 - (1 - TossAtGround.LOST_FACE) * lost;
        name.Color = Color.White.WithAlpha(1 - (1 - TossAtGround.LOST_NAME) * lost);
    }
}
