using SkiaSharp;

namespace Kestova.Art;

/// <summary>One face for a contact sheet: which drawing lies on each layer, and in which tones.</summary>
public sealed record Portrait
{
    /// <summary>As the game draws them, from light to dark.</summary>
    public static readonly string[] Skins = ["#F1CFAE", "#ECC29D", "#E3B58C", "#C99262", "#C18A5E", "#D88A4C", "#A8714A", "#86583A", "#62432F"];

    private static readonly string[] darkHair = ["#352E2E", "#3D2F28"], lightHair = ["#4B362B", "#765137", "#8F6A43", "#A77D49", "#C49B63"];

    public string Skin { get; init; } = Skins[3];
    public string HairTone { get; init; } = darkHair[0];
    public string Shirt { get; init; } = "#34549E";
    public string Face { get; init; } = "avatar/face";
    public string Eyes { get; init; } = "avatar/eyes";
    public string Brows { get; init; } = "avatar/lashes/lashes_1";
    public string Nose { get; init; } = "avatar/nose/nose_1";
    public string Mouth { get; init; } = "avatar/mouth/mouth_1";
    public string? Hair { get; init; } = "avatar/hair/hairs_1";
    public string? Beard { get; init; }
    public string? Moustache { get; init; }
    public string? Glasses { get; init; }
    public string? Headgear { get; init; }

    /// <summary>Between neck and face: a brace, a sling.</summary>
    public string? Below { get; init; }

    /// <summary>Between face and eyes: zinc cream.</summary>
    public string? Cream { get; init; }
    public string? Above { get; init; }

    public void Draw(SKCanvas canvas, Drawings drawings, SKRect box)
    {
        Tint skin = new("#D88A4C", Skin), hair = new("#352E2E", HairTone);
        void Layer(string? path, Tint? tint = null) { if (path != null) drawings.Draw(canvas, path, box, tint); }
        Layer("avatar/jersey", new("#299F9D", Shirt));
        Layer("avatar/neck", skin);
        Layer(Below);
        Layer(Face, skin);
        Layer(Cream);
        Layer(Eyes);
        Layer(Brows, hair);
        Layer(Nose);
        Layer(Beard, hair);
        Layer(Mouth);
        Layer(Moustache, hair);
        if (Headgear == null) Layer(Hair, hair);
        Layer(Glasses);
        Layer(Headgear);
        Layer(Above);
    }

    /// <summary>Somebody drawn by the odds of a new career: a third each of three families of tones, half with a beard, half with a moustache.</summary>
    public static Portrait Random(Random chance, Drawings drawings)
    {
        string One(string family) { var all = drawings.In(family); return all[chance.Next(all.Length)]; }
        string Of(string[] all) => all[chance.Next(all.Length)];
        int people = chance.Next(3);
        var hairs = drawings.In("avatar/hair");
        int hair = chance.Next(hairs.Length + 2);
        return new()
        {
            Skin = Of(people switch { 0 => Skins[..3], 1 => Skins[3..8], _ => Skins[6..] }),
            HairTone = Of(people == 0 ? lightHair : darkHair),
            Shirt = Of(Sheets.ClubColours),
            Face = Of(["avatar/face", "avatar/face", "avatar/face_broad", "avatar/face_mature"]),
            Hair = hair < hairs.Length ? hairs[hair] : null,
            Beard = chance.Next(2) == 0 ? One("avatar/beard") : null,
            Moustache = chance.Next(2) == 0 ? One("avatar/stash") : null,
            Brows = $"avatar/lashes/lashes_{1 + chance.Next(6)}",
            Mouth = $"avatar/mouth/mouth_{1 + chance.Next(8)}",
            Nose = One("avatar/nose"),
        };
    }
}
