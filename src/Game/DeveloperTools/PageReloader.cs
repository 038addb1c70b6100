using System.Reflection.Metadata;
using Kestova.Engine;

[assembly: MetadataUpdateHandler(typeof(Kestova.Screens.PageReloader))]

namespace Kestova.Screens;

/// <summary>Under `dotnet watch` a changed line is on the open page at once, in the same career.</summary>
internal static class PageReloader
{
    /// <summary>The runtime calls it by this name, on a thread of its own.</summary>
    internal static void UpdateApplication(Type[]? changed) => MainThread.Post(() => { if (Pages.Name.Length > 0) Pages.Open(Pages.Name); });
}
