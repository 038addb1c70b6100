/*
 * Greys graphics by swapping their material for a grey copy, and gives the former one back later.
 * Set walks a subtree and puts one component on each graphic's node; Cover swaps, Uncover
 * restores, and LateStep covers again when an owner has set another material. The copies are
 * shared through a static cache.
 */
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Draws a graphic in greys, however it is coloured.</summary>
public sealed class Greyed : Component
{
    private static readonly Dictionary<(Material? Own, float Brightness), Material> made = [];

    /// <summary>1 leaves it as bright as it was.</summary>
    public float brightness = 1;

    private Graphic? graphic;
    private Material? own, grey;

    /// <summary>Greys everything below a node, or gives it back its colours.</summary>
    public static void Set(Node root, bool on, float brightness = 1)
    {
        foreach (var graphic in root.FindAll<Graphic>(withOff: true))
        {
            if (on)
            {
                var look = graphic.Node.FindOrAdd<Greyed>();
                look.brightness = brightness;
                look.Enabled = true;
                look.Cover(graphic);
            }
            else if (graphic.Node.Get<Greyed>() is { } look) { look.Uncover(); look.Enabled = false; }
        }
    }

    public static bool IsOn(Graphic graphic) => graphic.Node.Get<Greyed>() is { Enabled: true };

    // Owners may paint the graphic anew while it is grey.
    protected override void LateStep() { if (graphic != null && graphic.Material != grey) Cover(graphic); }

    private void Cover(Graphic target)
    {
        graphic = target;
        // Without this test a second Cover, as when only the brightness changes, would take the
        // grey copy for the graphic's own material, and Uncover could not bring the colours back.
        if (grey == null || target.Material != grey) own = target.Material;
        target.Material = grey = GreyOf(own, brightness);
    }

    private void Uncover()
    {
        // A material that the owner has set since is left alone.
        if (graphic != null && graphic.Material == grey) graphic.Material = own;
        grey = null;
    }

    private static Material GreyOf(Material? own, float brightness)
    {
        if (made.TryGetValue((own, brightness), out var known)) return known;
        // Clearing only forgets the copies. Components still hold theirs, and one asked for again
        // is made anew.
        if (made.Count > 64) made.Clear();
        Material grey;
        if (own == null) grey = Material.Muted(0, brightness);
        else
        {
            grey = new(own) { name = own.name + " (greyed)" };
            if (own.Shader?.Keywords.Contains("GREYED") == true) grey.Switch("GREYED");
            else if (!grey.Has("_Saturation")) grey.Shader = Resources.Shader("shaders/UIMuted");
            grey.Set("_Saturation", 0f).Set("_Brightness", brightness);
        }
        return made[(own, brightness)] = grey;
    }
}
