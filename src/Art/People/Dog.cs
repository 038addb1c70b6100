using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>The dog that stops play: white with a tan saddle and head, as he runs on the field.</summary>
public static class Dog
{
    private static readonly SKColor white = Brush.Hex("#FBF6EC"), tan = Brush.Hex("#C98848"), ear = Brush.Hex("#8A5A2B"), nose = Brush.Hex("#2B2D30"), tongue = Brush.Hex("#EE7F8E");

    /// <summary>Stands on the frame's origin and points forward.</summary>
    /// <param name="turned">how far he has turned his head, in degrees</param>
    /// <param name="tail">where his tail is, -1 to 1</param>
    public static void Build(Mesh mesh, Frame at, double turned, double tail, bool panting)
    {
        mesh.Ball(at, 0, 0, .5, .18, .44, .19, white, detail: 3);
        mesh.Ball(at, 0, -.12, .55, .182, .25, .155, tan, detail: 3);
        mesh.Ball(at, 0, .3, .52, .185, .2, .22, white, detail: 3);
        double thick = at.Up.Length();
        foreach (var (x, y) in ((double, double)[])[(-.11, .32), (.11, .3), (-.12, -.33), (.12, -.3)])
        {
            mesh.Rod(white, at.At(x, y, .5), at.At(x, y + .01, .06), .075 * thick, .055 * thick, 12);
            mesh.Ball(at, x, y + .05, .05, .07, .1, .055, white, detail: 2);
        }
        Vector3 root = at.At(0, -.4, .6), middle = at.At(tail * .14, -.58, .78), tip = at.At(tail * .3, -.6, 1.0);
        mesh.Rod(tan, root, middle, .06 * thick, .05 * thick, 10);
        mesh.Rod(white, middle, tip, .05 * thick, .025 * thick, 10);
        // The head turns on the neck.
        mesh.Rod(white, at.At(0, .36, .6), at.At(0, .5, .84), .12 * thick, .11 * thick, 12);
        double a = turned * Math.PI / 180;
        float s = (float)Math.Sin(a), c = (float)Math.Cos(a);
        var head = new Frame(at.At(0, .52, .9), at.Right * c + at.Forward * -s, at.Forward * c + at.Right * s, at.Up);
        mesh.Ball(head, 0, 0, 0, .185, .18, .18, tan, detail: 3);
        mesh.Ball(head, 0, .1, .03, .06, .13, .15, white, detail: 2);
        mesh.Ball(head, 0, .17, -.05, .1, .15, .085, white, detail: 3);
        mesh.Ball(head, 0, .315, -.02, .045, .035, .035, nose, detail: 2);
        if (panting) mesh.Ball(head, 0, .24, -.135, .045, .07, .035, tongue, detail: 2);
        foreach (int side in (int[])[-1, 1])
        {
            mesh.Ball(head, side * .085, .148, .045, .03, .022, .034, nose, detail: 2);
            mesh.Ball(head, side * .18, -.01, -.02, .045, .085, .15, ear, detail: 2);
        }
    }
}
