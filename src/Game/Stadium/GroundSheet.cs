using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The picture of one level, held as long as it lies here.</summary>
public sealed class GroundSheet
{
    private readonly TextureView view;

    public GroundSheet(string name, Node parent)
    {
        view = new Node(name, parent).Fill().Add(new TextureView { TakesTaps = false });
        view.Node.On = false;
    }

    public Node Node => view.Node;

    /// <summary>0 while it is empty. A sheet that is off keeps its level.</summary>
    public int Level { get; private set; }

    public float Opacity { set => view.DrawOpacity = value; }

    /// <param name="picture">Held for this sheet; it is given back.</param>
    public void Fill(int level, Texture picture)
    {
        LetGo();
        (Level, view.Texture) = (level, picture);
    }

    public void LetGo()
    {
        LevelArt.Unload(view.Texture);
        (Level, view.Texture) = (0, null);
    }
}
