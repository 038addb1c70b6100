using System.Collections;

namespace Kestova.Career;

/// <summary>
/// What keeps the service object running: a part of the stage that no change of page ends. It calls the
/// object's steps each frame and runs its routines.
/// </summary>
public interface IServiceHost
{
    /// <summary>Takes the new object into the frame: its start, every frame's steps, background and return.</summary>
    void Adopt(DezodOdaPrefab service);

    void Run(IEnumerator routine);
}

public static class ServiceHost
{
    public static IServiceHost? Answer { get; set; }
}
