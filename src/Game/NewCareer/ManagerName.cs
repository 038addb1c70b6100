using System.Diagnostics.CodeAnalysis;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A manager who gives no name is "Mr. Manager", and nobody is told so.</summary>
public static class ManagerName
{
    public const string Default = "Mr. Manager";

    public static bool IsDefault([NotNullWhen(false)] string? name) => Typesetter.IsBlank(name) || name.Trim() == Default;

    /// <summary>What the name field starts with.</summary>
    public static string Draft(string? saved) => IsDefault(saved) ? "" : saved.Trim();

    /// <summary>What is kept of the text in the field.</summary>
    public static string Chosen(string? typed) => Typesetter.IsBlank(typed) ? Default : typed.Trim();

    /// <summary>The credit line, or none for a manager without a name.</summary>
    public static string? ManagedBy(string? name) => IsDefault(name) ? null : "Managed by " + name.Trim();
}
