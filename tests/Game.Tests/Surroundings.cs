using System.Runtime.CompilerServices;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens.Tests;

internal static class Surroundings
{
    /// <summary>A folder for saves, and no network.</summary>
    [ModuleInitializer]
    internal static void Prepare()
    {
        Files.DataFolder = Directory.CreateTempSubdirectory().FullName;
        DezodOdaPrefab.NetworkTime = (_, failed) => { failed(); return Array.Empty<object>().GetEnumerator(); };
    }
}
