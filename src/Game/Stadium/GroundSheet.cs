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
    /// <param name="masks">Of its own: red takes on the club's colour, green the seats'. None leaves the picture as it is.</param>
    public void Fill(int level, Texture picture, Texture? masks)
    {
        LetGo();
        (Level, this.picture, this.masks, view.Texture) = (level, picture, masks, picture);
        if (masks == null) return;
        view.Material = look.Set("_Masks", masks);
        dyeing = Task.Run(() => picture.Dyed(masks, club, seats, Color.White).Unpacked());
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
}
