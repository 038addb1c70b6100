using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Every widget and popup of the game in all its states, for whoever changes one. Only in debug builds.</summary>
public sealed class GalleryScene : SceneWithoutManagerBaseBehavior, BackButtonInterface
{
    /// <summary>Builds a part of the gallery into a column; returns its height.</summary>
    public delegate float Exhibit(Node column, float width);

    private const float Side = 14, Gap = 18, Heading = 20, Foot = 54;

    private ScrollView scroll = null!;
    private readonly List<(string Name, float Top)> places = [];

    public static void Register() => Pages.Register(Scene.GALLERY.name, () =>
    {
        var root = new Node(Scene.GALLERY.name);
        YouthAcademyUIFactory.UseDesignCanvas(root.Add<Canvas>());
        root.Add(new Image { Color = Palette.Page, TakesTaps = false });
        var page = new GalleryScene();
        var safe = new Node("safe_area", root).Fill();
        var window = new Node("list", safe).Fill(0, Foot, 0, TopBannerPrefab.Height);
        var content = new Node("content", window) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), Growth = default, Position = default };
        page.scroll = PageList.Scroll(window, content);
        var banner = TopBannerPrefab.Add(safe);
        (banner.pageTitle, banner.showCoach) = ("Widgets", false);
        var back = SlabLayout.Create(safe, "back_button", "Back", SlabButton.Size.Regular, SlabLayout.Role.Back, null);
        back.Node.Anchor = back.Node.Pivot = new(.5f, 0);
        back.Node.Position = new(0, 12);
        back.Click.Bind(back.Node.Add<DefaultBackButton>(), nameof(DefaultBackButton.onClick));
        root.Add(page);
        return root;
    });

    public IEnumerable<string> Names => places.Select(place => place.Name);

    public void onClickBack() => unloadActiveScene();

    /// <summary>Brings a part to the top of the window.</summary>
    public void ScrollTo(string name) => scroll.Offset = places.Find(place => place.Name == name).Top;

    protected override void Created()
    {
        base.Created();
        var content = scroll.Content;
        float room = YouthAcademyUIFactory.ColumnWidth(Node.Width) - 2 * Side, top = 8;
        if (GameManager.currentGame?.playerTeam == null)
        {
            EmptyListCard.ShowAt(content, Side, top, room, "info_icon", "No career is open", "The gallery shows your own players. Start or load a career, and come back.");
            return;
        }
        // Laid out for the usual width; a narrow window shows it smaller.
        const float width = YouthAcademyUIFactory.DesignWidth - 2 * Side;
        float scale = MathF.Min(1, room / width);
        foreach (var (name, build) in GalleryExhibits.All)
        {
            places.Add((name, top));
            var column = new Node(name, content) { Anchor = new(.5f, 1), Pivot = new(.5f, 1), Position = new(0, -top), Scale = new(scale) };
            SuperOverDraw.Place(SuperOverDraw.Label("heading", column, name.ToUpperInvariant(), 12, VornColor.TEXT_FAINT, Align.MiddleLeft).Node, 0, 0, width, Heading);
            var part = new Node("part", column).PlaceFromCorner(0, Heading + 4, width, 0);
            float height = build(part, width);
            part.Height = height;
            column.Size = new(width, Heading + 4 + height);
            top += (column.Height + Gap) * scale;
        }
        content.Height = top;
    }
}
