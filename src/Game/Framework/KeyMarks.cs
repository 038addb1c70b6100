using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Names the button that Enter presses, where it is no blue slab.</summary>
public interface IHasMainButton { Button? mainButton { get; } }

/// <summary>On a menu that lies open over its page: the keys are for its rows, and the back key closes it.</summary>
public sealed class OpenMenu(Action close) : Component
{
    public void Close() => close();
}

/// <summary>On a button that spends cash or coins, or replaces what the player has made: a key is soon pressed once too often, so only Tab leads to it, for one press.</summary>
public sealed class ByHandOnly : Deliberate
{
    public static void Mark(Button button, bool so = true) => Mark<ByHandOnly>(button, so);
}

/// <summary>On a button that uses up what comes once, such as a review: Enter presses it when the arrows or Tab have chosen it, and never by itself.</summary>
public sealed class OnceChosen : Deliberate
{
    public static void Mark(Button button, bool so = true) => Mark<OnceChosen>(button, so);
}

/// <summary>On a button that decides something, and that a key may press.</summary>
public sealed class Decides : Deliberate
{
    public static void Mark(Button button) => Mark<Decides>(button, so: true);
}
