/*
 * Renders small scenes on a headless host and compares single pixels with colours worked out by
 * hand. The constructor puts one page on the static Stage, Box hangs coloured rectangles into it,
 * and At runs a frame before it reads a pixel, so a change made between two checks is seen by the
 * second. Places are page units on a 100 x 100 canvas, counted from the top left, and pixels have
 * the same numbers. Near allows each channel an error of 1 unless a test gives another bound.
 */
using System.Numerics;
using Xunit;

namespace Kestova.Engine.Tests;

public class DrawingTest : IDisposable
{
    private readonly HeadlessHost host = new(100, 1, 100);
    private readonly Node page = new("page");

    public DrawingTest()
    {
        // The stage is static and one test sets another clear colour. The expected numbers of the
        // others count on black.
        Stage.ClearColor = Color.Black;
        page.Add<Canvas>().ReferenceSize = new(100, 100);
        Stage.AddRoot(page);
    }

    public void Dispose() => host.Dispose();

    private Node Box(float x, float y, float width, float height, Color color, Node? parent = null, Material? material = null)
    {
        var node = new Node("box", parent ?? page).Place(x, y, width, height);
        node.Add(new Image { Color = color, Material = material });
        return node;
    }

    private (int, int, int) At(int x, int y) { host.Frame(); var p = host.Pixel(x, y); return (p.Red, p.Green, p.Blue); }

    private static void Near((int R, int G, int B) wanted, (int R, int G, int B) got, int by = 1) =>
        Assert.True(Math.Abs(wanted.R - got.R) <= by && Math.Abs(wanted.G - got.G) <= by && Math.Abs(wanted.B - got.B) <= by, $"wanted {wanted}, got {got}");

    [Fact]
    public void A_fade_group_fades_each_graphic_by_itself()
    {
        var group = new Node("group", page).Fill();
        group.Add(new FadeGroup { Opacity = .5f });
        Box(0, 0, 60, 50, Color.White, group);
        Box(40, 0, 60, 50, Color.White, group);
        var free = new Node("free", group).Fill();
        free.Add(new FadeGroup { IgnoresAbove = true, Opacity = 1 });
        Box(0, 60, 20, 20, Color.White, free);
        // Tints above 1 count in the product, which is clamped only when it is drawn.
        Box(60, 60, 20, 20, new Color(.6f, .6f, .6f), page).Get<Image>()!.Tint = new Color(1.2f, 1.2f, 1.2f);
        // White at .5 over black gives 128. Where the boxes overlap, the second covers half of
        // what is left: 128 + 127 / 2 = 191.
        Near((128, 128, 128), At(20, 20));
        Near((191, 191, 191), At(50, 20));
        Near((255, 255, 255), At(10, 70));
        // .6 x 1.2 = .72, and .72 x 255 = 184. A tint cut to 1 first would give 153.
        Near((184, 184, 184), At(70, 70));
    }

    [Fact]
    public void A_group_that_fades_as_one_hides_what_lies_below_its_upper_parts()
    {
        var card = new Node("card", page).Place(30, 30, 40, 40);
        card.Add(new FadeGroup { AsOne = true, Opacity = .5f });
        Box(0, 0, 40, 60, Color.White, card);
        Box(0, 0, 40, 30, new Color(0, 0, 1), card);
        // The card is put together first and faded afterwards, so blue hides white completely.
        // Boxes faded one by one would leave 64 in red and green.
        Near((0, 0, 128), At(50, 40));
        Near((128, 128, 128), At(50, 80));
    }

    /// <summary>
    /// Multiplying by half grey at half alpha keeps 1 - .5 x .5 = .75 of a channel: 200, 100, 50
    /// become 150, 75, 37.5. Adding it puts 128 x 128 / 255 = 64 on top. The lightning row expects
    /// 1.6 times what was there.
    /// </summary>
    [Theory]
    [InlineData(200, 100, 50, "multiply", 150, 75, 38)]
    [InlineData(100, 100, 50, "add", 164, 164, 114)]
    [InlineData(100, 100, 50, "lightning", 160, 160, 80)]
    public void Lights_change_what_lies_below(int r, int g, int b, string kind, int wantedR, int wantedG, int wantedB)
    {
        Box(0, 0, 100, 100, Color.Bytes(r, g, b));
        var (material, color) = kind switch
        {
            "multiply" => (Material.Multiply(), Color.Grey(128, 128)),
            "add" => (Material.Add(), Color.Grey(128, 128)),
            _ => (Material.Lightning(), Color.White),
        };
        Box(0, 0, 50, 100, color, material: material);
        Near((wantedR, wantedG, wantedB), At(20, 50));
        Near((r, g, b), At(70, 50));
    }

    [Fact]
    public void A_shape_without_its_material_has_its_own_colour_again()
    {
        var node = new Node("shape", page).Place(20, 20, 60, 60);
        var disc = node.Add(new Disc { Color = Color.Bytes(200, 100, 50), Material = Material.Muted(0, 1) });
        var (r, g, b) = At(50, 50);
        Assert.True(r == g && g == b && r is > 60 and < 200, $"not grey: {r} {g} {b}");
        disc.Material = null;
        Near((200, 100, 50), At(50, 50));
        disc.Material = Material.Add();
        // This frame draws the disc with the adding material, so that the next line takes away one
        // that was in use.
        At(50, 50);
        disc.Material = null;
        // The white box goes behind the disc. Light still added onto it would give 255 in each
        // channel, so the plain colour shows that normal blending is back.
        Box(0, 0, 100, 100, Color.White).MoveFirst();
        Near((200, 100, 50), At(50, 50));
    }

    [Fact]
    public void A_light_inside_a_soft_clip_leaves_no_box()
    {
        Stage.ClearColor = Color.Bytes(90, 90, 90);
        var clip = new Node("clip", page).Fill();
        clip.Add(new RectClip { Softness = new(10, 0) });
        Box(0, 0, 100, 40, Color.Bytes(200, 100, 50), clip);
        Box(20, 0, 60, 100, Color.Grey(128, 128), clip, Material.Multiply());
        Box(20, 80, 60, 20, Color.White, clip, Material.Lightning());
        Near((150, 75, 38), At(50, 20));
        // Nothing in the clip lies below the lights here, so the ground must stay at 90.
        // Multiplied by .75 it would be 68.
        Near((90, 90, 90), At(50, 60));
        Near((90, 90, 90), At(50, 90));
    }

    [Fact]
    public void A_soft_clip_fades_to_its_edge_and_clips_turned_children()
    {
        var clip = new Node("clip", page).Place(0, 0, 100, 50);
        clip.Add(new RectClip { Softness = new(20, 0) });
        var child = Box(-50, -50, 200, 200, Color.White, clip);
        child.Turn = 30;
        Near((255, 255, 255), At(50, 25));
        // The fade is 20 wide and ends at x 100, so x 90 is half way through it. At x 99 about .5
        // / 20 x 255 = 6 is left.
        Near((128, 128, 128), At(90, 25), 8);
        Assert.True(At(99, 25).Item1 < 12);
        Near((0, 0, 0), At(50, 60));
    }

    [Fact]
    public void A_picture_mask_shows_its_children_on_its_shape_only()
    {
        var cup = new Node("cup", page).Place(20, 20, 60, 60);
        cup.Add(new Disc());
        var mask = cup.Add(new PictureMask());
        var band = Box(-20, 20, 100, 20, Color.White, cup);
        band.Turn = 20;
        Near((255, 255, 255), At(50, 50));
        // This point is on the turned band, but 42 away from the middle of a disc with radius 30.
        // The next one is in the disc but off the band, and black there shows that the mask's own
        // shape is not painted.
        Near((0, 0, 0), At(10, 64));
        Near((0, 0, 0), At(50, 25));
        mask.Enabled = false;
        Near((255, 255, 255), At(10, 64));
    }

    [Fact]
    public void The_tonal_look_turns_the_base_tone_into_exactly_the_wanted_colour()
    {
        var tone = Color.Hex("#D88A4C");
        // The left pixel is the base tone itself, the right one is white. Without a filter no
        // mixed colours come between them, which the exact checks need.
        byte[] pixels = [0xD8, 0x8A, 0x4C, 255, 255, 255, 255, 255];
        using var art = Texture.FromPixels(2, 1, pixels);
        art.Filter = TextureFilter.None;
        new Node("skin", page).Fill().Add(new Image { Sprite = new(art), Color = Color.Hex("#8D5524"), Material = Material.Tonal(tone) });
        Near((0x8D, 0x55, 0x24), At(20, 50), 0);
        // A plain factor of 0x8D / 0xD8 would darken the red of white to 166.
        Near((255, 255, 255), At(80, 50), 0);
    }

    [Fact]
    public void Muted_at_one_and_one_changes_nothing()
    {
        var material = Material.Muted(1, 1);
        Box(0, 0, 100, 100, Color.Bytes(200, 100, 50), material: material);
        Near((200, 100, 50), At(50, 50));
        // The material has been drawn already, so the new numbers must reach the next frame.
        // Saturation 0 makes the channels equal, and brightness .5 halves them.
        material.Set("_Saturation", 0f).Set("_Brightness", .5f);
        var (r, g, b) = At(50, 50);
        Assert.True(r == g && g == b && r is > 55 and < 70);
    }

    [Fact]
    public void Every_shader_compiles_with_and_without_its_keywords()
    {
        foreach (var file in Resources.Files.Where(file => file.EndsWith(".sksl")))
        {
            // There is no assertion here: the test fails when a source is missing or when a
            // compile throws, with no keyword or with all of them.
            var source = Resources.Shader(file[..^5])!;
            source.Compile(new HashSet<string>());
            source.Compile(source.Keywords.ToHashSet());
        }
    }

    [Fact]
    public void Image_forms_show_what_their_names_say()
    {
        var pie = Box(0, 0, 40, 40, Color.White).Get<Image>()!;
        (pie.Form, pie.Share) = (ImageForm.Pie, .25f);
        // From the bottom, clockwise: the first quarter is the lower left one.
        Near((255, 255, 255), At(10, 30));
        Near((0, 0, 0), At(30, 30));
        Near((0, 0, 0), At(10, 10));
        (pie.Form, pie.Share) = (ImageForm.FromRight, .5f);
        Near((255, 255, 255), At(30, 10));
        Near((0, 0, 0), At(10, 10));

        byte[] stripes = [255, 0, 0, 255, 0, 255, 0, 255];
        using var art = Texture.FromPixels(1, 2, stripes);
        art.Filter = TextureFilter.None;
        art.Mipmaps = false;
        new Node("tiles", page).Place(50, 0, 40, 40).Add(new Image { Sprite = new(art, pixelsPerUnit: 10), Form = ImageForm.Tiled });
        // Tiles of 10 x 20 u begin at the lower left corner, row 0 at the bottom.
        Near((255, 0, 0), At(70, 35));
        // Rows are 10 high and counted up from y 40: y 35 is in row 0, y 25 in row 1, and y 15 in
        // row 0 of the next tile.
        Near((0, 255, 0), At(70, 25));
        Near((255, 0, 0), At(70, 15));
    }

    [Fact]
    public void Row_0_shows_at_the_bottom_and_a_window_picks_its_part()
    {
        using var art = Texture.FromPixels(1, 2, [255, 0, 0, 255, 0, 0, 255, 255]);
        art.Filter = TextureFilter.None;
        var view = new Node("view", page).Fill().Add(new TextureView { Texture = art });
        Near((255, 0, 0), At(50, 90));
        Near((0, 0, 255), At(50, 10));
        // The window counts from the bottom too, so its start at .5 leaves only row 1, the blue
        // one.
        view.Window = new(0, .5f, 1, .5f);
        Near((0, 0, 255), At(50, 90));
        art.Wrap = TextureWrap.Repeat;
        // The window now runs from .5 to 1.5. Near the top it reads 1.4, which repeats as .4 and
        // so falls into row 0.
        view.Window = new(0, .5f, 1, 1);
        Near((0, 0, 255), At(50, 90));
        Near((255, 0, 0), At(50, 10));
    }

    [Fact]
    public void A_data_picture_gives_its_numbers_back_also_to_shaders()
    {
        // The alpha is 0: colours multiplied by it would come back as 0, and data must keep its
        // bytes.
        byte[] numbers = [200, 10, 3, 0];
        using var data = Texture.FromPixels(1, 1, numbers, isData: true);
        Assert.Equal(numbers, data.GetPixels());
        var reads = new ShaderSource("numbers", "uniform shader _Data;\nhalf4 main(float2 at) { return half4(_Data.eval(at).rgb, 1); }");
        new Node("view", page).Fill().Add(new TextureView { Material = new Material(reads).Set("_Data", data) });
        Near((200, 10, 3), At(50, 50), 0);
    }

    [Fact]
    public void A_mesh_is_coloured_at_its_corners_and_faded_as_a_whole()
    {
        var mesh = new Node("mesh", page).Fill().Add(new MeshGraphic { Color = Color.White.WithAlpha(.5f) });
        mesh.AddQuad(Vector2.Zero, new(60), Color.Bytes(200, 100, 50));
        Near((100, 50, 25), At(50, 50));
        mesh.Texture = MeshGraphic.SoftSquare;
        Near((100, 50, 25), At(50, 50));
    }

    [Fact]
    public void One_graphic_is_clipped_where_its_root_says_while_it_moves()
    {
        var holder = new Node("holder", page).Place(0, 0, 100, 100);
        // Half the scale about the middle makes the cap 30 wide, from 35 to 65 both ways. The 24 u
        // added below lift it by 12, to y 23 to 53.
        holder.Scale = new(.5f);
        var cap = Box(20, 20, 60, 60, Color.White, holder);
        // The root's frame begins in the middle of the page.
        cap.Get<Image>()!.Clip = new(-10, -10, 20, 20);
        cap.Y += 24;
        cap.Turn = 90;
        // The clip is 40 to 60 both ways on the page and does not follow the cap, so y 40 to 53 is
        // left to see. The next two points are on the cap but outside the clip, the last is in the
        // clip but below the cap.
        Near((255, 255, 255), At(50, 45));
        Near((0, 0, 0), At(50, 35));
        Near((0, 0, 0), At(62, 45));
        Near((0, 0, 0), At(50, 56));
    }

    private sealed class Broken : Graphic, ILayoutContent
    {
        public Wish WidthWish => throw new InvalidOperationException("no width");
        public Wish HeightWish => new(0, 20, 0);
        public override void Paint(Painter painter, Color color)
        {
            // Paint throws with a saved state and a shift still on the canvas. If the shift
            // stayed, the box drawn next would land at y 70 and the check at y 30 would fail.
            painter.Canvas.Save();
            painter.Canvas.Translate(50, 50);
            throw new InvalidOperationException("no picture");
        }
        protected override void Step() => throw new InvalidOperationException("no step");
    }

    [Fact, ProvokesErrors]
    public void An_error_in_a_graphic_leaves_it_out_and_is_said_once()
    {
        var said = new List<string>();
        void Hear(LogLine line) { if (line.Kind == LogKind.Exception) said.Add(line.Text); }
        Log.Written += Hear;
        try
        {
            var column = new Node("column", page).Place(0, 0, 100, 100);
            column.Add<ColumnGroup>();
            new Node("broken", column) { Size = new(100, 20) }.Add(new Broken()).Node.Add(new Shadow());
            Box(0, 0, 100, 20, Color.White, column).Add(new LayoutItem { PreferredWidth = 100, PreferredHeight = 20 });
            // The page ends where it began, but its position is set anew before each frame. Three
            // frames give each error the chance to be said again.
            for (int i = 0; i < 3; i++) { page.X++; page.X--; Near((255, 255, 255), At(50, 30)); }
            Near((0, 0, 0), At(50, 10));
            Near((0, 0, 0), At(50, 50));
        }
        finally { Log.Written -= Hear; }
        // Takes the words between the first comma and the colon after it, and sorts them, as the
        // order of the three errors does not matter.
        Assert.Equal(["drawing", "measuring", "step"], said.Select(line => line.Split(", ")[1].Split(':')[0]).Order());
    }
}
