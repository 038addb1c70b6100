namespace Kestova.Screens;

/// <summary>How a free hit is spoken of.</summary>
public static partial class FreeHitWords
{
    public static string Saved() => "Would have been out, but it's a free hit!";

    public static string Boundary(int runs) => runs == 6 ? "Six off the free hit!" : "Four off the free hit!";
}
