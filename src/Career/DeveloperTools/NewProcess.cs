namespace Kestova.Career;

/// <summary>What a new process would begin with, in the same one: nothing is known but what lies on disk.</summary>
public static class NewProcess
{
    public static void Begin()
    {
        GameManager.LeaveCareer();
        GameManager.rirerIraz = RirerIrazAppStateDefinition.definition.entity = null;
        SaveGameAppStateDefinition.definition.entity = null;
        SaveGameAppStateDefinition.definition.invalidatePreload();
    }
}
