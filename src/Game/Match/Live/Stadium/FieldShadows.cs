using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The stands' shadows on the grass by day; they fade as the sky clouds over.</summary>
public sealed class FieldShadows : Component
{
    public const float Reach = 160, Strength = .42f;
    public const string NodeName = "stand_shadows";

    private Node? field;
    private RainOnThePage? rain;
    private int level = -1;
    private bool day;

    public TextureView? Picture { get; private set; }

    public static string PictureOf(int level) => StadiumArt.GroundPath("shadow", level);

    public static FieldShadows? Dress(StadiumView? stands, Node? field, MatchDayCalendarItem? fixture, bool chase)
    {
        if (stands?.Ground == null || field == null) return null;
        var shadows = stands.Node.FindOrAdd<FieldShadows>();
        shadows.Show(field, stands.Level, MatchTime.LightOf(MatchTime.Of(fixture), chase) == MatchTime.Light.Day);
        return shadows;
    }

    public void Show(Node field, int level, bool day)
    {
        if (Picture == null || field != this.field || level != this.level) Build(field, level);
        this.day = day;
        rain = field.Above<RainOnThePage>();
        Follow();
    }

    private void Build(Node field, int level)
    {
        Picture?.Node.Destroy();
        (this.field, this.level, Picture) = (field, level, null);
        if (Resources.Texture(PictureOf(level)) is not { } texture) return;
        var node = new Node(NodeName, field) { Size = new(2 * Reach), Position = default };
        if (field.Child("inner-circle") is { } circle) node.MoveAfter(circle);
        else if (field.Child("players") is { } players) node.MoveBefore(players);
        else node.MoveFirst();
        Picture = node.Add(new TextureView { Texture = texture, TakesTaps = false });
    }

    private void Follow()
    {
        if (Picture == null) return;
        // An overcast sky throws no shadows.
        float alpha = day ? Strength * (1 - Math.Clamp(rain?.overcast ?? 0, 0, 1)) : 0;
        MatchLights.Alpha(Picture, alpha);
        Picture.Node.On = alpha > .001f;
    }

    protected override void Step() { if (rain != null) Follow(); }
}
