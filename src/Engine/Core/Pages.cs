namespace Kestova.Engine;

/// <summary>
/// The pages, one at a time. A page is a method that builds its tree, registered under the name it is
/// opened by. A move that is asked for in one frame is carried out at the beginning of the next.
/// </summary>
public static class Pages
{
    private static readonly Dictionary<string, Func<Node>> builders = [];
    private static string? wanted;
    private static Action? whenLoaded;

    /// <summary>Raised when the new page's tree is on, before its first starts.</summary>
    public static event Action<string>? Loaded;

    /// <summary>Runs once before the first page is created.</summary>
    public static event Action? BeforeFirst;

    /// <summary>Raised before a page is built, with its name.</summary>
    public static event Action<string>? Building;

    /// <summary>The next frame begins with another page.</summary>
    internal static bool IsMoving => wanted != null;

    /// <summary>Pages opened so far.</summary>
    internal static int Opened { get; private set; }

    /// <summary>The root of the page that is shown.</summary>
    public static Node? Root { get; private set; }

    /// <summary>The name under which the shown page was opened.</summary>
    public static string Name { get; private set; } = "";

    public static IEnumerable<string> Names => builders.Keys;

    /// <summary>The builder returns the root, built whole; the stage switches it on.</summary>
    public static void Register(string name, Func<Node> build) => builders[name] = build;

    public static bool Has(string name) => builders.ContainsKey(name);

    /// <summary>Of two moves in one frame the later one wins. Opening the same page again refreshes it.</summary>
    /// <param name="loaded">Called with <see cref="Loaded"/>, for this page alone.</param>
    public static void Open(string name, Action? loaded = null)
    {
        if (!builders.ContainsKey(name)) throw new ArgumentException($"There is no page \"{name}\".");
        (wanted, whenLoaded) = (name, loaded);
        if (Root != null) Afterimage.Keep();
        Stage.PictureChanged();
    }

    internal static void CarryOutMove()
    {
        if (wanted == null) return;
        var (name, loaded) = (wanted, whenLoaded);
        (wanted, whenLoaded) = (null, null);
        if (BeforeFirst is { } hook) { BeforeFirst = null; hook(); }
        if (Root is { Exists: true, Survives: false } old) { old.DestroyNow(); }
        Tween.KillAll();
        Pointer.Forget();
        Flattened.PageGone();
        Name = name;
        Opened++;
        Root = null;
        Node root;
        try { Building?.Invoke(name); root = builders[name](); }
        catch (Exception error)
        {
            // An empty page keeps the game alive; the log says what went wrong.
            Log.Exception(error, $"building the page \"{name}\"");
            root = new Node(name);
        }
        if (root.Get<Canvas>() == null) root.Add<Canvas>();
        Root = root;
        Stage.AddRoot(root);
        try { Loaded?.Invoke(name); loaded?.Invoke(); }
        catch (Exception error) { Log.Exception(error, $"page \"{name}\" loaded"); }
    }

    internal static void Reset() { builders.Clear(); (wanted, whenLoaded) = (null, null); Root = null; Name = ""; Building = Loaded = null; BeforeFirst = null; }
}

/// <summary>
/// Templates: methods that build a widget, registered under a path. A template builds its tree whole;
/// its components are created when it is hung into a page that is on.
/// </summary>
public static class Templates
{
    private static readonly Dictionary<string, Func<Node>> builders = [];

    public static void Register(string path, Func<Node> build) => builders[path] = build;

    /// <summary>The template's root under the given parent, or none where nothing is registered.</summary>
    public static Node? Load(string path, Node? parent = null)
    {
        if (!builders.TryGetValue(path, out var build)) return null;
        var root = build();
        if (parent != null) root.SetParent(parent, keepPlace: false);
        return root;
    }

    /// <summary>The first component of a kind on the template's root.</summary>
    public static T? Load<T>(string path, Node? parent = null) where T : class => Load(path, parent)?.Get<T>();
}
