/*
 * Declares components that add no members of their own to ProjectBaseBehavior.
 */
namespace Kestova.Screens;

public sealed class BatterAvatarPrefab : ProjectBaseBehavior;

public sealed class BowlerAvatarPrefab : ProjectBaseBehavior;

public sealed class FieldFirstPage : ProjectBaseBehavior;

public sealed class Last6Balls : ProjectBaseBehavior;
