namespace Kestova.Career;

/// <summary>The game's scale of font sizes.</summary>
public static class TextSize
{
    public const int Label = 10;
    public const int Body = 12;
    public const int Title = 14;
    public const int Heading = 18;
    public const int Display = 24;
    public const int Hero = 30;

    public static readonly IReadOnlyList<int> Scale = [Label, Body, Title, Heading, Display, Hero];

    public static bool OnScale(int size) => Scale.Contains(size);

    /// <summary>The next smaller size of the scale; the smallest when there is none.</summary>
    public static int StepBelow(int size) => Scale.LastOrDefault(step => step < size, Label);
}
