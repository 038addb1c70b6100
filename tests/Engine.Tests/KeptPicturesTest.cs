/*
 * Compares what the host shows, where resting branches may be copied from kept pixels, with the
 * same page drawn afresh off screen. Each scene is built by name and hands back an action that
 * changes it. The comparison then runs on the new scene, after a move and after that change, over
 * several frames each time, so that both fresh and kept pixels are seen. A second test counts
 * calls of Paint to prove that a moving but unchanged branch really is reused.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine.Tests;

/// <summary>What rests is copied from pixels drawn before, and nobody may see that.</summary>
public sealed class KeptPicturesTest : IDisposable
{
    /// <summary>
    /// A scale of 1.37 puts most edges between pixels, where a copy laid down slightly wrong would
    /// show. The off-screen drawing must use the same scale.
    /// </summary>
    private readonly HeadlessHost host = new(300, 1.37f, 300);
    private readonly Node page = new("page");

    public KeptPicturesTest()
    {
        Stage.ClearColor = Color.Bytes(70, 90, 40);
        page.Add<Canvas>().ReferenceSize = new(300, 300);
        Stage.AddRoot(page);
    }

    public void Dispose() => host.Dispose();

    private sealed class Counted : Graphic
    {
        /// <summary>
        /// Static, so it outlives a single test. Whoever relies on it has to set it to zero first.
        /// </summary>
        public static int painted;
        /// <summary>
        /// Tells the engine that the drawing may be kept. The count of the last test rests on this.
        /// </summary>
        protected override bool IsStill => true;
        public override void Paint(Painter painter, Color color) => painted++;
    }

    /// <summary>
    /// Red holds the column and green the row, so a shift by a few pixels changes the colours
    /// measurably. A side above 256 would wrap around in the byte. With a side of 190, pixel 200 is
    /// column 10 of row 1 and gets red 10 and green 1.
    /// </summary>
    private static Texture Painted(int side, byte alpha)
    {
        var pixels = new byte[side * side * 4];
        for (int i = 0; i < pixels.Length; i += 4) (pixels[i], pixels[i + 1], pixels[i + 2], pixels[i + 3]) = ((byte)(i / 4 % side), (byte)(i / 4 / side), 90, alpha);
        return Texture.FromPixels(side, side, pixels);
    }

    public static readonly TheoryData<string> Scenes = ["opaque", "half clear", "shader", "beyond the screen", "clipped", "turned", "multiplied", "added", "row", "lights", "stretched"];

    /// <summary>Each returns what changes the scene.</summary>
    private Action Build(string scene)
    {
        var node = new Node("scene", page).Place(20.3f, 31.7f, 230, 211);
        switch (scene)
        {
            case "opaque" or "half clear" or "clipped" or "turned":
                var art = Painted(190, scene == "half clear" ? (byte)120 : (byte)255);
                var image = node.Add(new Image { Sprite = new(art), Color = scene == "half clear" ? new Color(1, .6f, .8f, .7f) : Color.White });
                if (scene == "turned") node.Turn = 12;
                // Changes both the tint and the pixels within the same texture object. The second
                // is easy to miss for whoever keeps a copy, because the sprite still refers to the
                // same texture.
                if (scene != "clipped") return () => { image.Color = Color.Bytes(90, 200, 120); art.SetPixels(Painted(190, 200).GetPixels()); };
                // The clip sits on the page, above the scene's node. The change moves only the
                // clip, so pixels hidden until then must appear although the image itself was not
                // touched.
                page.Add(new RectClip { Padding = new(60, 50, 0, 0) });
                return () => page.Get<RectClip>()!.Padding = new(10, 0, 0, 80);
            case "multiplied" or "added":
                new Node("below", node).Fill(30, 30, 30, 30).Add(new RoundedBox { Color = Color.Bytes(200, 120, 90) });
                var light = new Node("light", node).Fill().Add(new TextureView { Texture = Painted(120, 140), Material = scene == "added" ? Material.Add() : Material.Multiply() });
                return () => light.Color = new(1, .8f, .6f, .5f);
            case "shader" or "beyond the screen":
                {
                    // A worker paints what isn't on the screen yet.
                    if (scene != "shader") node.Size *= 2;
                    var source = new ShaderSource("tone", "uniform shader _Mask;\nuniform float _Share;\nhalf4 main(float2 at) { return mix(_MainTex.eval(at), _Mask.eval(at), _Share) * .9; }");
                    var material = new Material(source).Set("_Mask", Painted(64, 255)).Set("_Share", .4f);
                    node.Add(new TextureView { Texture = Painted(100, 255), Material = material });
                    // Only a uniform changes here. Node, texture and material stay the same
                    // objects.
                    return () => material.Set("_Share", .8f);
                }
            case "stretched":
                var face = new Node("face", node).Fill();
                face.Add<Flattened>();
                new Node("picture", face).Fill().Add(new Image { Sprite = new(Painted(40, 255)) });
                // Resizes the parent of the flattened node, which follows because it fills it. A
                // kept picture of the old size must not be stretched into the new one.
                return () => node.Size = new(130, 111);
            default:
                // Serves "row" and "lights". Several overlapping, half clear pieces are flattened
                // into one, which goes wrong if they are blended in another order or twice.
                node.Add<Flattened>();
                new Node("back", node).Fill().Add(new RoundedBox { Radius = 20, Rim = 2, Color = Color.Grey(200, 180) });
                new Node("picture", node) { Size = new(60), Turn = 20, Position = new(-40, 0) }.Add(new Image { Sprite = new(Painted(40, 90)) }).Node.Add(new Shadow());
                var name = new Node("name", node).Place(90, 40, 120, 30).Add(new Label { Text = "A long name", Size = 19 });
                // Reaches far beyond its node, as rings around men do.
                new Node("ring", node) { Size = default, Position = new(30, 20) }.Add(new RingSector { Outer = 102, Thickness = 3, Color = Color.White.WithAlpha(.5f) });
                // Multiplies with what lies below it, here inside a flattened branch.
                if (scene == "lights") new Node("light", node).Fill(20, 20, 20, 20).Add(new Image { Color = Color.Grey(128, 128), Material = Material.Multiply() });
                return () => name.Text = "Another";
        }
    }

    [Theory, MemberData(nameof(Scenes))]
    public void Kept_pixels_look_like_drawn_ones(string scene)
    {
        var change = Build(scene);
        // No frames to settle: a new scene has to be right from its first picture on, and so does
        // a changed one further down.
        IsRight(framesToRest: 0);
        page.Child("scene")!.X += 16.4f;
        // A branch that moves may lie up to half a pixel beside its place.
        IsRight(framesToRest: 2);
        change();
        IsRight(framesToRest: 0);
    }

    [Fact]
    public void A_resting_branch_is_painted_no_more_until_it_changes()
    {
        Counted.painted = 0;
        var row = new Node("row", page) { Size = new(200, 40) };
        row.Add<Flattened>();
        var piece = new Node("piece", row).Fill().Add<Counted>();
        // Gives the branch time to come to rest. How often it is painted until then is left open,
        // so the count is read afterwards.
        for (int i = 0; i < 4; i++) host.Frame();
        int drawn = Counted.painted;
        // The row travels 26 units in fractional steps, and its piece must not be painted once.
        for (int i = 0; i < 20; i++) { row.X += 1.3f; host.Frame(); }
        Assert.Equal(drawn, Counted.painted);
        piece.Color = Color.Black;
        host.Frame();
        // Exactly one more: the change is noticed in the very next frame.
        Assert.Equal(drawn + 1, Counted.painted);
    }

    /// <summary>Compares with the same page drawn for a picture, where nothing is kept.</summary>
    private void IsRight(int framesToRest)
    {
        for (int i = 0; i < framesToRest; i++) host.Frame();
        // Four frames in a row, since a fault may appear only when the engine goes over from
        // drawing to copying.
        for (int i = 0; i < 4; i++)
        {
            host.Frame();
            using var image = host.Snapshot();
            using var shown = SKBitmap.FromImage(image);
            using var drawn = OffScreen.Draw(page, 1.37f, Stage.ClearColor);
            var wanted = drawn.GetPixels();
            int most = 0;
            for (int y = 0; y < drawn.Height; y++)
                for (int x = 0; x < drawn.Width; x++)
                {
                    // The two pictures count their rows from opposite ends: row 0 of the wanted
                    // pixels belongs to the last row of the shown ones. Wanted pixels take four
                    // bytes each, so (x, y) begins at (y * width + x) * 4. Alpha is not compared.
                    var got = shown.GetPixel(x, drawn.Height - 1 - y);
                    int at = (y * drawn.Width + x) * 4;
                    most = Math.Max(most, Math.Max(Math.Abs(wanted[at] - got.Red), Math.Max(Math.Abs(wanted[at + 1] - got.Green), Math.Abs(wanted[at + 2] - got.Blue))));
                }
            // Leaves room for rounding when colours are blended in another order, but not for a
            // visible edge.
            Assert.True(most <= 2, $"In frame {i} a channel differs by {most}.");
        }
    }
}
