namespace Kestova.Screens;

/// <summary>What the stadium is drawn from.</summary>
public sealed partial class StadiumArt
{
    public float caughtHold, caughtShrink;

    public static StadiumArt? Load() => null;
}
