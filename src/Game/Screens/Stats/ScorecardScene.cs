using Kestova.Career;

namespace Kestova.Screens;

/// <summary>What the scorecard page opens with.</summary>
public static partial class ScorecardScene { public static Scorecard? scorecardToLoad; }
