/*
 * Declares two components that add no members to ProjectBaseBehavior.
 */
namespace Kestova.Screens;

public sealed class Field : ProjectBaseBehavior;

public sealed class FieldBallPlay : ProjectBaseBehavior;
