// The game has one main thread and process-wide roots, so its tests run one after another.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Kestova.Screens.Tests;

internal static class Surroundings
{
    /// <summary>A data folder of the tests' own, and no network.</summary>
    [System.Runtime.CompilerServices.ModuleInitializer]
    internal static void Prepare()
    {
        string folder = Directory.CreateTempSubdirectory("kestova-tests-").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);
        Kestova.Engine.Files.DataFolder = folder;
        Kestova.Career.DezodOdaPrefab.NetworkTime = (_, failed) => { failed(); return Array.Empty<object>().GetEnumerator(); };
    }
}
