namespace Kestova.Screens;

// What the field asks of the commentary's knowledge of players. Whoever brings the real class removes its entry here.

public sealed class NameFacts;
