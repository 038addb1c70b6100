using System.Text.Json;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// What each sponsor cartoon is made of, read from the manifest beside the pictures. Places are in a frame of 240 x 180, y down.
/// </summary>
public sealed record SponsorCartoonPlan(Dictionary<string, SponsorCartoonPlan.Placed> Sprites, SponsorCartoonPlan.Plan Layout)
{
    /// <param name="Rect">x, y, width, height.</param>
    public sealed record Placed(float[] Rect);

    public sealed record Plan(Dictionary<string, string> Backs, Dictionary<string, Props> Props, Dictionary<string, Subject> Subjects);

    /// <summary>Keeps a logo apart from what it is printed on, whatever the club's colour is.</summary>
    public sealed record EdgeLook(float Distance, string Color);

    /// <summary>What lies between the backdrop and the subject.</summary>
    public sealed record Props(Rope? Rope = null, Band[]? Bands = null);

    /// <summary>The ground's boundary, as a quadratic curve.</summary>
    public sealed record Rope(float[] From, float[] Control, float[] To, float Width, string Color);

    /// <param name="To">When it is there, the band reaches the picture's foot.</param>
    public sealed record Band(float Y, float H, string Color, float? To = null);

    public sealed record Subject(Stand Scene, Layers Layers, Logo[] Logos, Shade? Shadow = null, float[]? Crest = null);

    public sealed record Stand(string Align, float[] Translate, float Scale);

    public sealed record Shade(float Rx, float Ry, float Cx, float Cy, float Alpha);

    /// <param name="Light">Folds, shade and gloss that lie over logos and crest.</param>
    public sealed record Layers(string[] Scene, string[] Page, string[] Light);

    public sealed record Logo(float[] Rect, float Rotate = 0, float[]? Pivot = null, EdgeLook? Edge = null);

    /// <summary>None when it is missing, or a cartoon's part in it.</summary>
    public static SponsorCartoonPlan? Read()
    {
        if (Resources.Text("SponsorArt/manifest") is not { } text) return null;
        try
        {
            var plan = JsonSerializer.Deserialize<SponsorCartoonPlan>(text, new JsonSerializerOptions(JsonSerializerDefaults.Web) { RespectRequiredConstructorParameters = true, RespectNullableAnnotations = true });
            return plan != null && SponsorCartoon.Slots.All(slot => plan.Layout.Backs.ContainsKey(slot) && plan.Layout.Subjects.ContainsKey(slot)) ? plan : null;
        }
        catch (JsonException error)
        {
            Log.Error("The sponsors' cartoons can't be read: " + error.Message);
            return null;
        }
    }
}
