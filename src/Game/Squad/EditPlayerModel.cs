using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The rules of the edit-player page: what can be changed on a look, in which tabs, and what makes a good
/// name. Whatever changes a look returns a copy.
/// </summary>
public static partial class EditPlayerModel
{
    public enum Part { Skin = 0, Hair = 1, Headwear = 2, Glasses = 3, Beard = 4, Moustache = 5, Brows = 6, Nose = 7, Mouth = 8, Zinc = 9 }

    /// <summary>The part's own picture, a small portrait, or the bare face with the part on it.</summary>
    public enum IconKind { Layer = 0, Face = 1, PartOnSkin = 2 }

    /// <param name="none">The words for wearing nothing there; none when the part can't be left out.</param>
    /// <param name="hairColoured">The part is drawn in the hair's colour.</param>
    public sealed record Tab(Part part, string label, string? none, bool hairColoured);

    /// <summary>One choice for a part; wearing nothing has neither picture nor skin.</summary>
    public sealed record Option(string? sprite = null, VornColor? skin = null);

    /// <summary>A crop: the portrait's point at x and y (shares, from the top left) stands in the window's middle, zoom times as large as the window.</summary>
    public readonly record struct View(float x, float y, float zoom);

    public const string NameTakenTitle = "Name taken", SaveSmileMouth = "avatar/mouth/mouth_8", SaveSmileAltMouth = "avatar/mouth/mouth_3";

    /// <summary>How long the saved player smiles before the page closes.</summary>
    public const float SaveSmileSeconds = .7f;

    private const float SameColour = 1e-10f;

    public static readonly IReadOnlyList<Tab> Tabs =
    [
        new(Part.Skin, "Skin", null, false),
        new(Part.Hair, "Hair", "Shaved", true),
        new(Part.Headwear, "Headwear", "No headwear", false),
        new(Part.Glasses, "Glasses", "No glasses", false),
        new(Part.Zinc, "Zinc", "No zinc", false),
        new(Part.Beard, "Beard", "Clean-shaven", true),
        new(Part.Moustache, "Moustache", "No moustache", true),
        new(Part.Brows, "Brows", null, true),
        new(Part.Nose, "Nose", null, false),
        new(Part.Mouth, "Mouth", null, false),
    ];

    public static Tab TabFor(Part part) => Tabs.First(tab => tab.part == part);

    public static IconKind IconKindFor(Part part) => part switch
    {
        Part.Skin or Part.Glasses or Part.Zinc => IconKind.Face,
        Part.Brows or Part.Nose or Part.Mouth => IconKind.PartOnSkin,
        _ => IconKind.Layer,
    };

    public static View IconView(Part part) => part switch
    {
        Part.Skin => new(.5f, .53f, 1.2f),
        Part.Hair => new(.5f, .27f, 1.6f),
        Part.Headwear => new(.5f, .25f, 1.4f),
        Part.Glasses => new(.5f, .51f, 1.9f),
        Part.Zinc => new(.5f, .56f, 1.9f),
        Part.Beard => new(.5f, .68f, 1.9f),
        Part.Moustache => new(.5f, .66f, 3.3f),
        Part.Brows => new(.5f, .43f, 2.3f),
        Part.Nose => new(.5f, .565f, 6),
        _ => new(.5f, .69f, 6),
    };

    public static View TileView(Part part) => part switch
    {
        Part.Hair => new(.5f, .42f, 1.12f),
        Part.Headwear => new(.5f, .44f, 1),
        Part.Glasses => new(.5f, .52f, 1.75f),
        Part.Zinc => new(.5f, .56f, 1.7f),
        Part.Beard => new(.5f, .66f, 1.55f),
        Part.Moustache => new(.5f, .66f, 2.3f),
        Part.Brows => new(.5f, .5f, 2),
        Part.Nose => new(.5f, .56f, 2.2f),
        Part.Mouth => new(.5f, .67f, 2.4f),
        _ => new(.5f, .5f, 1),
    };

    // ---- what can be chosen -------------------------------------------------------------------

    public static List<AvatarItem> FreeParts(Part part) => part switch
    {
        Part.Hair => CustomAvatarGenerator.eligibleHairs,
        Part.Headwear => CustomAvatarGenerator.eligibleHeadgear,
        Part.Glasses => CustomAvatarGenerator.eligibleGlasses,
        Part.Beard => CustomAvatarGenerator.eligibleBeards,
        Part.Moustache => CustomAvatarGenerator.eligibleStashes,
        Part.Brows => CustomAvatarGenerator.eligibleLashes,
        Part.Nose => CustomAvatarGenerator.eligibleNoses,
        Part.Mouth => CustomAvatarGenerator.eligibleMouths,
        _ => [],
    };

    public static List<Option> OptionsFor(Part part)
    {
        if (part == Part.Skin) return [.. VornColor.getAllSkinTones().Select(tone => new Option(skin: tone))];
        List<Option> options = TabFor(part).none == null ? [] : [new()];
        options.AddRange(FreeParts(part).Select(item => new Option(item.spriteName)));
        if (part == Part.Zinc) options.Add(new(AvatarArt.Zinc));
        return options;
    }

    /// <summary>The picture worn for a part; none for nothing worn, and for the skin.</summary>
    public static string? Get(CustomAvatar look, Part part) => part switch
    {
        Part.Hair => look.hair,
        Part.Headwear => look.headgear,
        Part.Glasses => look.glasses,
        Part.Beard => look.beard,
        Part.Moustache => look.stash,
        Part.Brows => look.lashes,
        Part.Nose => look.nose,
        Part.Mouth => look.mouth,
        Part.Zinc => look.zinc ? AvatarArt.Zinc : null,
        _ => null,
    };

    public static bool IsWorn(CustomAvatar look, Part part, Option option) =>
        part == Part.Skin ? SameTone(look.skinColor, option.skin) : Get(look, part) == option.sprite;

    public static bool SameTone(VornColor? a, VornColor? b)
    {
        if (a == null || b == null) return a == b;
        var away = a.color - b.color;
        return away.r * away.r + away.g * away.g + away.b * away.b + away.a * away.a < SameColour;
    }

    /// <summary>What the look wears, in words.</summary>
    public static string NameOf(Part part, CustomAvatar look) => Get(look, part) is not { } worn
        ? TabFor(part).none ?? ""
        : Names.GetValueOrDefault(worn) ?? RetiredNames.GetValueOrDefault(worn, "");

    // ---- changing a look ------------------------------------------------------------------------

    public static CustomAvatar WithChoice(CustomAvatar look, Part part, Option option)
    {
        var changed = look.getCopy();
        switch (part)
        {
            case Part.Skin: changed.skinColor = option.skin; break;
            // Who picks a hairstyle wants to see it.
            case Part.Hair: changed.hair = option.sprite; changed.headgear = null; break;
            case Part.Headwear: changed.headgear = option.sprite; break;
            case Part.Glasses: changed.glasses = option.sprite; break;
            case Part.Beard: changed.beard = option.sprite; break;
            case Part.Moustache: changed.stash = option.sprite; break;
            case Part.Brows: changed.lashes = option.sprite; break;
            case Part.Nose: changed.nose = option.sprite; break;
            case Part.Mouth: changed.mouth = option.sprite; break;
            case Part.Zinc: changed.zinc = option.sprite != null; break;
        }
        return changed;
    }

    public static CustomAvatar WithTips(CustomAvatar look, bool tips)
    {
        var changed = look.getCopy();
        changed.hairTips = tips;
        return changed;
    }

    /// <summary>A new face; the skin, the zinc and the frosted tips stay.</summary>
    public static CustomAvatar Shuffle(CustomAvatar look, SeededRandom random)
    {
        var changed = look.getCopy();
        var colours = VornColor.getAllHairColors();
        changed.hairColor = colours[random.Next(colours.Count)];
        changed.hair = Maybe(Part.Hair, .1);
        changed.beard = Maybe(Part.Beard, .4);
        changed.stash = Maybe(Part.Moustache, .6);
        changed.lashes = Pick(Part.Brows);
        changed.nose = Pick(Part.Nose);
        changed.mouth = Pick(Part.Mouth);
        changed.glasses = Maybe(Part.Glasses, .8);
        changed.headgear = Maybe(Part.Headwear, .75);
        return changed;

        string? Maybe(Part part, double bare) => random.NextDouble() < bare ? null : Pick(part);

        string Pick(Part part)
        {
            var items = FreeParts(part);
            return items[random.Next(items.Count)].spriteName;
        }
    }

    // ---- hair colours -----------------------------------------------------------------------------

    /// <summary>From 30 on a player may also be left to go grey.</summary>
    public static List<VornColor> ColourChoices(int age)
    {
        var colours = new List<VornColor>(VornColor.getAllHairColors());
        if (AvatarArt.IsGreying(age)) colours.Add(AvatarArt.GoGrey);
        return colours;
    }

    public static VornColor? ChosenColour(CustomAvatar look, int age) =>
        AvatarArt.IsGreying(age) && !look.keepsHairColour ? AvatarArt.GoGrey : look.hairColor;

    /// <summary>The grey choice is known by being that very colour, never by its value.</summary>
    public static bool IsChosen(VornColor colour, VornColor? chosen) =>
        ReferenceEquals(colour, AvatarArt.GoGrey) || ReferenceEquals(chosen, AvatarArt.GoGrey) ? ReferenceEquals(colour, chosen) : SameTone(colour, chosen);

    public static CustomAvatar WithColour(CustomAvatar look, VornColor colour, int age)
    {
        var changed = look.getCopy();
        if (ReferenceEquals(colour, AvatarArt.GoGrey)) { changed.keepsHairColour = false; return changed; }
        changed.hairColor = colour;
        changed.keepsHairColour |= AvatarArt.IsGreying(age);
        return changed;
    }

    // ---- his name -----------------------------------------------------------------------------------

    public static bool IsRenamed(string? name, string savedName) => !Typesetter.IsBlank(name) && name.Trim() != savedName;

    /// <summary>Names collide as they are shown: two long ones with the same initial and surname are one.</summary>
    /// <param name="waiting">Free agents: whoever shares a name with one would be taken for him.</param>
    public static bool NameTaken(Team? squad, Player? him, string? name, IEnumerable<Player>? waiting = null)
    {
        name = name?.Trim();
        if (squad?.players == null || him == null || !IsRenamed(name, him.profile.playerName)) return false;
        string shown = PlayerProfile.ShortOf(name!);
        return squad.players.Concat(waiting ?? []).Any(other => other != null && other != him && other.profile.playerName == shown);
    }

    public static string WaitingNameTakenLine(string name) => $"A free agent is called {PlayerProfile.ShortOf(name.Trim())}. Pick another name.";

    public static string NameTakenLine(string name) => $"Another player in your squad is called {PlayerProfile.ShortOf(name.Trim())}. Pick another name.";

    public static string DiscardLine(CustomAvatar look, CustomAvatar saved) =>
        look.looksTheSameAs(saved) ? "The name you typed won't be saved." : "His new look won't be saved.";

    /// <summary>Always another mouth than the one he wears.</summary>
    public static string SaveSmile(CustomAvatar look) => look.mouth == SaveSmileMouth ? SaveSmileAltMouth : SaveSmileMouth;
}
