using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The row of chips over the field: each sums up one thing of the innings and opens the page about it.</summary>
public sealed partial class LiveChips : Component
{
    public enum Page { Lineup, Stand, Info, FreeHit, Rain, Pitch }

    public const float Top = 61, Height = 24;

    public static readonly Color OpenFill = Color.Bytes(51, 64, 92);
}
