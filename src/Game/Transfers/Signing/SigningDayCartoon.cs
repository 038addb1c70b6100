using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// A player who has just signed holds up his new shirt and puts it on, over and behind his portrait. When each piece
/// moves stands in <see cref="SigningDay"/>, what is drawn in SigningDayCartoon.Drawing.cs.
/// </summary>
public sealed partial class SigningDayCartoon : Component
{
    private const float NameY = 150, NameSize = 60, NameRoom = 300, NameWide = .56f, NameFont = 18, NeckAt = .16f, RestX = 256, RestY = 432;

    /// <summary>Layers of a portrait that stay when the head moves.</summary>
    private static readonly HashSet<string> notHisHead = [CustomAvatarPrefab.GroundName, "jersey", "neck", "injury-body", "injury-hand"];

    private readonly record struct Layer(Node node, Vector2 pivot, Vector2 home);

    private CustomAvatarPrefab avatar = null!;
    private Player player = null!;
    private VornColor kit = null!, was = null!;
    private AvatarLook signed;
    private SigningDayArt front = null!, back = null!;
    private Label surname = null!;
    private Vector2 home;
    private List<Layer>? head;
    private double start;
    private float at, nameSize, nameScale, brim;
    private bool faced, shirted, done;

    private CustomAvatar look => player.profile.getCustomAvatar();

    /// <summary>When it began; none once it is over.</summary>
    public double? Since => done ? null : start;

    /// <param name="hero">A square with nothing but the portrait in it; the show ends with it.</param>
    /// <param name="was">The shirt in which he comes.</param>
    /// <param name="page">The drawing doesn't reach above it.</param>
    /// <param name="since">When the show began; it goes on from there where its page was laid out anew.</param>
    public static SigningDayCartoon Play(Node hero, Player player, VornColor kit, VornColor was, AvatarLook signed, Node page, double since)
    {
        var show = new SigningDayCartoon { avatar = hero.Find<CustomAvatarPrefab>()!, player = player, kit = kit, was = was, signed = signed, start = since };
        return hero.Add(show).Begin(page);
    }

    private SigningDayCartoon Begin(Node page)
    {
        home = Node.Position;
        brim = avatar.capDrawn != LeaderCap.None && !AvatarArt.IsTurban(look.headgear) ? SigningDay.BrimOf(AvatarArt.CapRed) : SigningDay.BrimOf(look.headgear);
        TakeColours();
        Still(false);
        float size = Node.Width;
        var room = new Vector2(2 * MathF.Max(size, page.Width), MathF.Max(size, page.PointIn(Node, new(0, page.Rect.Top)).Y - Node.Rect.y));
        back = Painter("signing_back", avatar.Node, room, DrawBack);
        back.Node.Parent!.MoveBefore(avatar.face.Node);
        front = Painter("signing_front", Node, room, DrawFront);

        string name = Surname(player.name);
        nameSize = MathF.Min(NameSize, NameRoom / MathF.Max(1, NameWide * name.Length));
        surname = SuperOverDraw.Label("surname", front.Node, name, (int)NameFont, UnderWhite.Words(cloth), Align.MiddleCentre);
        (surname.Bold, surname.Wrap) = (true, false);
        float wide = MathF.Max(1, surname.TextWidth);
        nameScale = MathF.Min(nameSize / NameFont, NameRoom / wide) * size / 512;
        surname.Node.Anchor = new(.5f, 0);
        surname.Node.Size = new(wide + 4, 27);
        avatar.animateJersey(was);
        Step();
        return this;
    }

    /// <summary>While the drawing moves, the portrait can't rest as one picture, nor hide what lies around it.</summary>
    private void Still(bool still)
    {
        if (Node.Get<RectClip>() is { } clip) clip.Enabled = still;
        if (avatar.Node.Get<Flattened>() is { } picture) picture.Enabled = still;
    }

    /// <summary>A square like the portrait's, in a window that ends at its foot.</summary>
    private SigningDayArt Painter(string name, Node over, Vector2 room, Action<SigningDayArt> draw)
    {
        var window = Foot(new(name, over), room);
        window.Add<RectClip>();
        return Foot(new("art", window), new(Node.Width)).Add(new SigningDayArt { draw = draw });

        static Node Foot(Node node, Vector2 size)
        {
            (node.Anchor, node.Pivot) = (new(.5f, 0), new(.5f, 0));
            (node.Size, node.Position) = (size, default);
            return node;
        }
    }

    /// <summary>The last word, with the small ones before it; never the first of several.</summary>
    public static string Surname(string? name)
    {
        var words = (name ?? "").Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        int first = Math.Max(0, words.Length - 1);
        while (first > 1 && char.IsLower(words[first - 1][0])) first--;
        return string.Join(' ', words[first..]).ToUpperInvariant();
    }

    protected override void Step() => Apply((float)(MotionClock.Now - start));

    private void Apply(float t)
    {
        if (t >= SigningDay.T) { Finish(); return; }
        at = t;
        if (!faced && t >= SigningDay.Face)
        {
            faced = true;
            avatar.Change(look, was, player.age, signed, SigningDay.FaceTime);
        }
        if (!shirted && t >= SigningDay.OwnShirt)
        {
            shirted = true;
            avatar.animateJersey(kit);
        }
        front.shown = back.shown = SigningDay.Art.At(t);
        front.Redraw();
        back.Redraw();
        PlaceName();
        MoveHead();
        Node.Position = home + new Vector2(0, SigningDay.Hero.At(t));
    }

    private void PlaceName()
    {
        surname.Node.On = at < SigningDay.BackGone;
        var (x, y, turn, size) = Frame(SigningDay.Back);
        float down = (NameY - .36f * nameSize) * size.Y, angle = turn * MathF.PI / 180;
        var point = new Vector2(RestX + x - down * MathF.Sin(angle), RestY + y + down * MathF.Cos(angle)) / 512;
        surname.Node.Position = Node.Width * new Vector2(point.X - .5f, 1 - point.Y);
        surname.Node.Turn = -turn;
        surname.Node.Scale = size * nameScale;
    }

    /// <summary>It pops through the neck and wobbles.</summary>
    private void MoveHead()
    {
        float drop = SigningDay.HeadMoves.At(at), turn = SigningDay.HeadMoves.At(at, 1);
        var size = new Vector2(SigningDay.HeadMoves.At(at, 2), SigningDay.HeadMoves.At(at, 3));
        if (head == null)
        {
            if (drop == 0 && turn == 0 && size == Vector2.One) return;
            head = [];
            foreach (var node in avatar.Node.Children)
            {
                if (node.Get<Image>() == null || notHisHead.Contains(node.name) || node.name.StartsWith("was ", StringComparison.Ordinal)) continue;
                var pivot = node.Pivot;
                node.MovePivot(new(.5f, NeckAt));
                head.Add(new(node, pivot, node.Position));
            }
        }
        foreach (var layer in head)
            if (layer.node.Exists)
                (layer.node.Position, layer.node.Turn, layer.node.Scale) = (layer.home - new Vector2(0, Node.Width * drop / 100), -turn, size);
    }

    /// <summary>Ends the show at once; he wears the shirt.</summary>
    public void Finish()
    {
        if (done) return;
        done = true;
        foreach (var layer in head ?? [])
        {
            if (!layer.node.Exists) continue;
            (layer.node.Position, layer.node.Turn, layer.node.Scale) = (layer.home, 0, Vector2.One);
            layer.node.MovePivot(layer.pivot);
        }
        Node.Position = home;
        front.Node.Parent!.Destroy();
        back.Node.Parent!.Destroy();
        avatar.Initialise(look, kit, player.age, signed);
        Still(true);
        Remove();
    }
}
