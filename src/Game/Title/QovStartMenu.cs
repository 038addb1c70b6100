using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The title page: the first thing that anybody sees, and the way back from a career.</summary>
public sealed class QovStartMenu : SceneWithoutManagerBaseBehavior
{
    public static void Register() => Pages.Register(Scene.START_MENU_QOV.name, Page);

    private static Node Page()
    {
        var root = new Node("start_menu");
        root.Add<Canvas>();
        new Node("save_game_slot", root).Add<QovSaveGameSlot>();
        root.Add<QovStartMenu>();
        return root;
    }

    protected override void Created()
    {
        base.Created();
        Node.Add<StartMenuPresentation>().Build(Node.Find<QovSaveGameSlot>(withOff: true)!);
    }

    protected override void Started()
    {
        SaveGameAppStateDefinition.definition.beginPreload();
#if DEBUG
        Run(SaveLoadBenchmark.MaybeRunOnDevice(Console.WriteLine));
#endif
    }
}
