using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// What pages and popups are painted with, by role. What a colour says about the game (a rating, money, a win) is in
/// <see cref="Kestova.Career.VornColor"/>.
/// </summary>
public static class Palette
{
    /// <summary>From the ground up: a popup, a page, what is sunk into it, the panel below a picture, a card, a cell on a card, what stands out of both.</summary>
    public static readonly Color Popup = Color.Hex("#1E1E1E"), Page = Color.Hex("#232323"), Sunk = Color.Hex("#292929"), Panel = Color.Hex("#2C2D2D"),
        Card = Color.Hex("#303131"), Cell = Color.Hex("#3A3B3B"), Raised = Color.Hex("#383838");

    /// <summary>The row or chip that is picked; the tab, and the line below it.</summary>
    public static readonly Color Chosen = Color.Hex("#33405C"), ChosenTab = Color.Hex("#454D5E"), Underline = Color.Hex("#6187E6");

    /// <summary>What a button does: goes on, can't be undone, steps back.</summary>
    public static readonly Color Action = Color.Hex("#4A62A4"), Danger = Color.Hex("#B63535"), Quiet = Color.Hex("#4A4C4A");

    /// <summary>The small menu that hangs from a row, the line in it, and what takes something away there.</summary>
    public static readonly Color Menu = Color.Hex("#3F4346"), MenuRule = Color.Hex("#4D5256"), MenuDanger = Color.Hex("#FF8585");

    /// <summary>The line between two rows, light or dark, and the one below what an upgrade is about.</summary>
    public static readonly Color Rule = Color.Hex("#3B3C3C"), DarkRule = Color.Hex("#262727"), UpgradeRule = Color.Hex("#4B4433");

    /// <summary>The empty part of a bar, a place that isn't filled yet, and the lamp that shows where one is.</summary>
    public static readonly Color Track = Color.Hex("#353535"), Vacant = Color.Hex("#373737"), Lit = Color.Hex("#FFA600");

    /// <summary>What somebody says stands on paper; ink is for words on anything bright, and signs have their own.</summary>
    public static readonly Color Paper = Color.Hex("#F5F3ED"), Ink = Page, SignInk = Color.Hex("#242626");
}
