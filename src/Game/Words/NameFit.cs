using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Fits a name into a width: its short form, then one size smaller, then the surname alone, then without its mark, then cut with "…". What else stands around it is never cut.</summary>
public static class NameFit
{
    public static void Fit(TextGraphic line, Player player, float room, int size) => Fit(line, player, "", room, size);

    public static void Fit(TextGraphic line, Player player, string after, float room, int size) =>
        Fit(line, "", player.name, after, PlayerMarks.MarkFor(player), room, size);

    public static void Fit(TextGraphic line, string? name, string? mark, float room, int size) => Fit(line, "", name, "", mark, room, size);

    public static void Fit(TextGraphic line, string? name, string? after, string? mark, float room, int size) => Fit(line, "", name, after, mark, room, size);

    /// <param name="room">0 or less for any width.</param>
    public static void Fit(TextGraphic line, string? before, string? name, string? after, string? mark, float room, int size)
    {
        name ??= "";
        int smaller = TextSize.StepBelow(size);
        string shorter = Player.ShortName(name), surname = Player.LastName(name);
        foreach (var (form, shownMark, step) in new[]
        {
            (name, mark, size), (shorter, mark, size), (shorter, mark, smaller), (surname, mark, size), (surname, mark, smaller), (surname, mark, TextSize.Label),
            (shorter, null, TextSize.Label), (surname, null, TextSize.Label),
        })
        {
            line.Size = step;
            line.Text = before + PlayerMarks.Name(form + after, shownMark);
            if (Fits(line, room)) return;
        }
        Cut(line, before, surname, after, room);
    }

    /// <summary>A club's name: smaller, then without its town, then cut.</summary>
    public static void FitClub(TextGraphic line, Team club, float room)
    {
        bool whole = line.WidthAtSize(TextSize.StepBelow((int)line.Size)) <= room;
        if (!whole) line.Text = line.Text.Replace(club.name, ClubShortName.Of(club));
        line.FitTo(room);
    }

    public static bool Fits(TextGraphic line, float room) => room <= 0 || line.TextWidth <= room;

    /// <summary>At least one letter stays.</summary>
    public static void Cut(TextGraphic line, string? before, string? name, string? after, float room)
    {
        if (name != null) line.Cut(name, () => Fits(line, room), before: before, after: after);
    }

    /// <summary>Fits the line now, and again whenever its width changes.</summary>
    public static void Keep(Label line, string? name, string? mark, int size, float room = 0)
    {
        line.BestFit = line.Wrap = line.CutBelow = false;
        line.Node.FindOrAdd<Kept>().Set(line, name, mark, size, room > 0 ? room : line.Node.Width);
    }

    public sealed class Kept : Component
    {
        public Label line = null!;
        public string? fullName, mark;
        public int size;
        public float fittedFor;

        public void Set(Label line, string? name, string? mark, int size, float room)
        {
            (this.line, fullName, this.mark, this.size, fittedFor) = (line, name, mark, size, room);
            Fit(line, name, mark, room, size);
        }

        protected override void LateStep()
        {
            if (line is not { Exists: true } || line.Node.Width is not (> 0 and var width) || MathF.Abs(width - fittedFor) <= .5f) return;
            fittedFor = width;
            Fit(line, fullName, mark, width, size);
        }
    }
}
