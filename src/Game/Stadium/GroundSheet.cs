using System.Runtime.CompilerServices;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The picture of one level, with roofs and seats in the club's colours. A worker colours it: that is drawn in a twentieth of
/// the time that a shader takes, which stands in when the picture has to be seen at once.
/// </summary>
public sealed class GroundSheet
{
    private readonly Material look = new("shaders/UIStadiumGround");
    private readonly TextureView view;
    private Color club = Color.White, seats = Color.White;
    private Texture? picture, masks;
    private Task<Texture>? dyeing;

    public GroundSheet(string name, Node parent)
    {
        view = new Node(name, parent).Fill().Add(new TextureView { TakesTaps = false });
        view.Node.On = false;
    }

    public Node Node => view.Node;

    /// <summary>0 while it is empty. A sheet that is off keeps its level.</summary>
    public int Level { get; private set; }

    /// <summary>Until then the shader colours it.</summary>
    public bool IsDyed => dyeing == null;

    public float Opacity { set => view.DrawOpacity = value; }

    public void Dress(Color club, Color seats)
    {
        (this.club, this.seats) = (club, seats);
        look.Set("_Club", club).Set("_Seat", seats);
    }

    /// <param name="picture">Held for this sheet; it is given back.</param>
    /// <param name="masks">Of its own; none leaves the picture as it is.</param>
    public void Fill(int level, Texture picture, Texture? masks)
    {
        LetGo();
        (Level, this.picture, this.masks, view.Texture) = (level, picture, masks, picture);
        if (masks == null) return;
        view.Material = look.Set("_Masks", masks);
        dyeing = Task.Run(() => Dyed(picture, masks, club, seats).Unpacked());
    }

    /// <summary>Takes over what the worker painted.</summary>
    public void Step()
    {
        if (dyeing is not { IsCompleted: true } done) return;
        dyeing = null;
        LevelArt.Unload(picture);
        masks!.Dispose();
        (view.Texture, view.Material, picture, masks) = (done.Result, null, null, null);
    }

    public void LetGo()
    {
        // The worker reads both pictures: neither may go before it is done.
        dyeing?.Wait();
        Step();
        if (picture != null) LevelArt.Unload(picture); else view.Texture?.Dispose();
        (Level, picture, view.Texture) = (0, null, null);
    }

    /// <summary>What takes a colour is painted white with its shade; the masks say how much of it, red the club's and green the seats'.</summary>
    private static Texture Dyed(Texture picture, Texture masks, Color club, Color seats)
    {
        byte[] pixels = picture.GetPixels(), worn = masks.GetPixels();
        int wide = picture.Width, high = picture.Height, cells = masks.Width, rows = masks.Height;
        Parallel.For(0, high, [MethodImpl(MethodImplOptions.AggressiveOptimization)] (y) =>
        {
            float v = Math.Clamp((y + .5f) * rows / high - .5f, 0, rows - 1);
            int low = (int)v, up = Math.Min(low + 1, rows - 1);
            for (int x = 0; x < wide; x++)
            {
                float u = Math.Clamp((x + .5f) * cells / wide - .5f, 0, cells - 1);
                int left = (int)u, right = Math.Min(left + 1, cells - 1);
                int a = 4 * (low * cells + left), b = 4 * (low * cells + right), c = 4 * (up * cells + left), d = 4 * (up * cells + right);
                if ((worn[a] | worn[b] | worn[c] | worn[d] | worn[a + 1] | worn[b + 1] | worn[c + 1] | worn[d + 1]) == 0) continue;
                float roof = Between(0), seat = Between(1);
                int at = 4 * (y * wide + x);
                pixels[at] = Dye(pixels[at], club.r, seats.r);
                pixels[at + 1] = Dye(pixels[at + 1], club.g, seats.g);
                pixels[at + 2] = Dye(pixels[at + 2], club.b, seats.b);

                float Between(int channel) => float.Lerp(float.Lerp(worn[a + channel], worn[b + channel], u - left), float.Lerp(worn[c + channel], worn[d + channel], u - left), v - low) / 255;

                byte Dye(byte shade, float ofClub, float ofSeats) => (byte)(shade * (1 - roof * (1 - ofClub)) * (1 - seat * (1 - ofSeats)) + .5f);
            }
        });
        return Texture.FromPixels(wide, high, pixels);
    }
}
