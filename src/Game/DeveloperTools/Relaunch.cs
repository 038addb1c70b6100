using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Closes the game and starts it again, without a window and in the same process.</summary>
public static class Relaunch
{
    public static HeadlessHost Open(float width = 337, float height = 600, float scale = 1)
    {
        NewProcess.Begin();
        var host = new HeadlessHost(width, scale, height) { Draws = false };
        GameStart.Register();
        return host;
    }

    /// <summary>Lets frames of no length go by until no save runs or is asked for any more.</summary>
    public static void FinishSaving(HeadlessHost host)
    {
        do
        {
            // One that was asked for in the last frame begins in this one.
            host.Frame(0);
            var idle = SaveGameAppStateDefinition.definition.drainInFlightSave();
            while (!idle.IsCompleted) { host.Frame(0); Thread.Sleep(1); }
        }
        while (SaveGameOverlay.IsAskedFor);
    }
}
