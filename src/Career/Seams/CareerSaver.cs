namespace Kestova.Career;

/// <summary>How the career gets onto the disk.</summary>
public interface ICareerSaver
{
    /// <summary>True on success. With synchronous writing the file is written before the call returns.</summary>
    Task<bool> Save(bool synchronousWrite);

    /// <summary>An ordinary save that the player sees happening.</summary>
    void SaveWithNotice();
}

public static class CareerSaver
{
    public static ICareerSaver? Answer { get; set; }
}
