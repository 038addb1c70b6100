namespace Kestova.Career;

public static class CoinFlip
{
    public static bool flip() => Chance.Below(0, 2) == 0;

    /// <summary>A whole number from 0 to <paramref name="faces"/> - 1.</summary>
    public static int flip(int faces) => Chance.Below(0, faces);
}
