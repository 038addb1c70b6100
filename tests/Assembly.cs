using System.Runtime.CompilerServices;

// The game has one main thread and process-wide roots, so its tests run one after another.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

internal static class TemporaryFiles
{
    /// <summary>All temporary files of a run lie in one folder, which goes with it.</summary>
    [ModuleInitializer]
    internal static void Gather()
    {
        string folder = Directory.CreateTempSubdirectory("kestova-tests-").FullName;
        Environment.SetEnvironmentVariable(OperatingSystem.IsWindows() ? "TMP" : "TMPDIR", folder);
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            // The last test's save may still be writing into it.
            for (int tries = 0; Directory.Exists(folder); tries++)
                try { Directory.Delete(folder, recursive: true); }
                catch (IOException) when (tries < 40) { Thread.Sleep(50); }
        };
    }
}
