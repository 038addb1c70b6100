/*
 * Two ways of loading meet here. Templates go through Templates.Load afresh on every call and come
 * back as nodes or as a component on their root, while sprites are looked up in a cache shared by
 * the whole class. The node loaders and the row replacement build on one basic load; popups take
 * their own path, because they need an entrance and hang on the game's canvas. A missing template
 * throws, whereas a missing picture gives null.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Loads templates and small pictures by their paths.</summary>
public static class Prefabs
{
    /// <summary>
    /// These paths already begin with "prefabs", so TemplatePath passes them on unchanged; a short
    /// "tilt_button" would become "prefabs/tilt_button".
    /// </summary>
    public const string PLAYER_SELECT_ITEM = "prefabs/player_select_item";
    public const string ROSTER_ITEM_USER = "prefabs/roster/roster_item_user";
    public const string ROSTER_SUBSTITUTES = "prefabs/roster/substitutes";
    public const string NOTICE_OVERLAY = "prefabs/UI/Overlay/notice_overlay";
    public const string ALERT_OVERLAY = "prefabs/UI/Overlay/alert_overlay";
    public const string YESNO_OVERLAY = "prefabs/UI/Overlay/yesno_overlay";
    public const string FULLSCREEN_OVERLAY = "prefabs/UI/Overlay/fullscreen_overlay_prefab";
    public const string POTENTIAL_DRS_OVERLAY = "prefabs/UI/Overlay/potential_drs_overlay";
    public const string TILT_BUTTON = "prefabs/tilt_button";
    public const string SPIN_SOUND = "prefabs/sound/spin_sound";
    public const string APPLAUSE_SOUND = "prefabs/sound/applause_sound";
    public const string APPLAUSE_SHORT_SOUND = "prefabs/sound/applause_short_sound";
    public const string BUTTON_CLICK_SOUND = "prefabs/sound/button_click_sound";
    public const string ROSTER_DRAG_SOUND = "prefabs/sound/roster_drag_sound";
    public const string SWOOSH_SOUND = "prefabs/sound/swoosh_sound";
    public const string CONSTRUCT_SOUND = "prefabs/sound/construct_sound";
    public const string BUBBLE_SOUND = "prefabs/sound/bubble_sound";
    public const string MONEY_FLICK_SOUND = "prefabs/sound/money_flick_sound";
    public const string CROWD_CHEER_ONCE_SOUND = "prefabs/sound/crowd_cheer_once_sound";
    public const string GATHERING_DATA_MUSIC = "prefabs/sound/gathering_data_music";

    private const string AvatarParts = "avatar/";

    /// <summary>
    /// Keyed by the path exactly as the caller wrote it, since sprite paths don't pass through
    /// TemplatePath.
    /// </summary>
    private static readonly RecentlyUsed<Sprite> cachedSprites = new();

    /// <summary>Both spellings of a path, with and without the leading folder, name one template.</summary>
    public static string TemplatePath(string path) => path.StartsWith("prefabs", StringComparison.Ordinal) ? path : "prefabs/" + path;

    /// <summary>A copy of a template under a parent, at unit scale. A path without a template is a fault of the caller.</summary>
    public static Node load(string path, Node? parent)
    {
        var copy = Templates.Load(TemplatePath(path)) ?? throw new ArgumentException($"There is no template \"{TemplatePath(path)}\".");
        copy.Scale = new(1);
        if (parent != null) copy.SetParent(parent, keepPlace: false);
        return copy;
    }

    /// <summary>
    /// The component must sit on the template's root node as Get finds it; the node is loaded and
    /// parented before that is checked.
    /// </summary>
    public static T load<T>(string path, Node? parent) where T : class =>
        load(path, parent).Get<T>() ?? throw new ArgumentException($"The template \"{path}\" carries no {typeof(T).Name}.");

    /// <summary>
    /// The copy has no parent yet, so the caller has to place it with SetParent.
    /// </summary>
    public static T loadWithoutSettingParent<T>(string path) where T : class => load<T>(path, null);

    /// <summary>A popup on top of the page shown.</summary>
    public static T loadOverlay<T>(string path) where T : class
    {
        var root = Templates.Load(TemplatePath(path)) ?? throw new ArgumentException($"There is no template \"{TemplatePath(path)}\".");
        root.Scale = new(1);
        // The entrance is attached while the popup is still outside the canvas.
        PopupEntrance.Attach(root);
        root.SetParent(GameManager.canvas, keepPlace: false);
        return root.Get<T>() ?? throw new ArgumentException($"The template \"{path}\" carries no {typeof(T).Name}.");
    }

    /// <summary>Gives a row of the page's list another template, at the same place.</summary>
    public static T replaceInTListView<T>(string path, Component current) where T : class
    {
        // Read before the old row is destroyed. With the old row at 3, the new one is put at 3
        // too.
        int place = current.Node.SiblingIndex;
        // Searched before anything is loaded or destroyed, so without a list the old row stays as
        // it was.
        var list = GameManager.canvas.Find<TListViewContent>() ?? throw new InvalidOperationException("The page has no list.");
        var row = load(path, list.Node);
        row.SiblingIndex = place;
        current.Node.Destroy();
        return row.Get<T>()!;
    }

    /// <summary>The picture of a path, or none.</summary>
    public static Sprite? loadSprite(string path)
    {
        if (cachedSprites.TryGetValue(path, out var known)) return known;
        var sprite = Resources.Sprite(path);
        // A null result is handed to the cache as well.
        cachedSprites.Set(path, sprite);
        return sprite;
    }

    /// <summary>
    /// Case counts, and so does the slash: "avatar/hair" is a part, "Avatar/hair" and
    /// "avatars/hair" are not.
    /// </summary>
    public static bool isAvatarPart(string path) => path.StartsWith(AvatarParts, StringComparison.Ordinal);

    public static void releaseUnusedSince(double since) => cachedSprites.ReleaseUnusedSince(since);

    internal static void Clear() => cachedSprites.Clear();
}
