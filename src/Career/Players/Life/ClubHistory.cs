using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Kestova.Career;

/// <summary>Each player's path through the clubs. At most one spell of a player is open, the last one.</summary>
public static class ClubHistory
{
    public static void Ensure(Player player) => player.clubHistory ??= [];

    public static ClubSpell SpellAt(Team club, Game game, int from, int how, int fee) => new()
    {
        club = club.name ?? "",
        sprite = club.spriteName ?? "",
        from = from,
        how = how,
        fee = fee,
        yours = club == game.playerTeam,
    };

    public static void CloseOpenSpells(Player player, int year)
    {
        foreach (ClubSpell spell in spellsOf(player))
            if (spell.to == 0) close(spell, year);
    }

    public static void Joined(Player? player, Team? club, int how, int fee, Game? game)
    {
        if (player == null || club == null || game == null) return;
        Ensure(player);
        CloseOpenSpells(player, game.currentYear);
        player.clubHistory.Add(SpellAt(club, game, game.currentYear, how, fee));
    }

    public static void Moved(Player? player, Team? from, Team? to, int how, int fee, Game? game)
    {
        if (player == null || to == null || game == null) return;
        leave(player, from, game);
        player.clubHistory.Add(SpellAt(to, game, game.currentYear, how, fee));
    }

    public static void Left(Player? player, Team? club, Game? game)
    {
        if (player != null && game != null) CloseOpenSpells(player, LeftYear(club, game));
    }

    /// <summary>A computer club sheds him.</summary>
    public static void LetGo(Player? player, Team? club, Game? game)
    {
        if (player != null && club != null && game != null) leave(player, club, game);
    }

    /// <summary>Who goes before his club's first match of a season has left in the season before.</summary>
    public static int LeftYear(Team? club, Game game) =>
        club != null && game.currentSeason?.getGamesPlayedBy(club) > 0 ? game.currentYear : game.currentYear - 1;

    public static int FirstYear(Player player, Team? club, Game game) => club == null || club != game.playerTeam
        ? game.startingYear
        : Math.Clamp(player.originalSigningYear, game.startingYear, Math.Max(game.startingYear, game.currentYear));

    public static bool WasEverYours([NotNullWhen(true)] Player? player) => player?.clubHistory?.Exists(spell => spell?.yours == true) == true;

    public static bool LeftWithoutRetiring(Player player) =>
        !player.isRetired && player.clubHistory is { Count: > 0 } spells && spells.TrueForAll(spell => spell.to > 0);

    /// <summary>Bought or signed this season, not brought up by the academy.</summary>
    public static bool JoinedThisSeason(Player player, Game game) => spellsOf(player).Any(spell =>
        spell is { yours: true, how: ClubSpell.Transfer or ClubSpell.FreeAgent } && spell.from == game.currentYear);

    public static Team? ClubOf(Player player, Game game) =>
        game.playerTeam?.players.Contains(player) == true ? game.playerTeam : game.league?.teams.Find(club => club.players.Contains(player));

    /// <summary>The club of a spell, as far as it still exists.</summary>
    public static Team? ClubIn(ClubSpell? spell, Game? game)
    {
        if (spell == null || game == null) return null;
        if (spell.yours) return game.playerTeam;
        List<Team> named = game.league?.teams.FindAll(club => club != game.playerTeam && club.name == spell.club) ?? [];
        return named.Find(club => club.spriteName == spell.sprite) ?? named.FirstOrDefault();
    }

    public static bool IsAt(Team? now, ClubSpell spell, Game game) =>
        now != null && (spell.yours ? now == game.playerTeam : now != game.playerTeam && now.name == spell.club);

    public static ClubSpell Copy(ClubSpell spell) => new()
    {
        club = spell.club, sprite = spell.sprite, from = spell.from, to = spell.to, how = spell.how, fee = spell.fee, yours = spell.yours,
    };

    /// <summary>His spells as a page shows them, the newest first. The kept ones are left alone.</summary>
    public static List<ClubSpell> Spells(Player? player, Game? game)
    {
        if (player == null || game == null) return [];
        Team? now = ClubOf(player, game);
        List<ClubSpell> shown = [.. spellsOf(player).Select(Copy)];
        foreach (ClubSpell spell in shown)
            if (spell.to == 0 && !IsAt(now, spell, game))
                close(spell, player.isRetired && player.retirementYear >= 1 ? player.retirementYear : game.currentYear);
        shown.Reverse();
        if (player.clubHistory is not { Count: > 0 } && now != null) shown.Add(SpellAt(now, game, FirstYear(player, now, game), ClubSpell.Start, 0));

        if (game.playerTeam is { } club)
            foreach (ClubSpell spell in shown)
                if (spell.yours) (spell.club, spell.sprite) = (club.name, club.spriteName);
        return shown;
    }

    public static bool StartUnknown(ClubSpell spell) => spell.how == ClubSpell.Start && !spell.yours;

    /// <summary>"Since 2027", "2027–2029", "Until 2028".</summary>
    public static string Seasons(ClubSpell? spell)
    {
        if (spell == null) return "";
        if (StartUnknown(spell)) return spell.to > 0 ? $"Until {year(spell.to)}" : "";
        if (spell.to <= 0) return $"Since {year(spell.from)}";
        return spell.from == spell.to ? year(spell.from) : $"{year(spell.from)}–{year(spell.to)}";

        static string year(int number) => number.ToString(CultureInfo.InvariantCulture);
    }

    public static string How(ClubSpell? spell, ClubSpell? before, Game game)
    {
        switch (spell?.how)
        {
            case ClubSpell.Academy: return "From your Youth Academy";
            case ClubSpell.FreeAgent: return "Signed as a free agent";
            case ClubSpell.Transfer:
                string seller = ShortName(before, game), fee = utils.getMoneyForDisplay(spell.fee);
                if (seller.Length == 0) return $"For {fee}";
                return $"From the {seller}{(spell.fee >= 1 ? $" for {fee}" : "")}";
            default: return "";
        }
    }

    public static string ShortName(ClubSpell? spell, Game game) => ClubIn(spell, game) is { } club ? ClubShortName.Of(club) : spell?.club ?? "";

    // Where nothing is known of him yet, the club he leaves becomes the first spell.
    private static void leave(Player player, Team? club, Game game)
    {
        Ensure(player);
        int year = LeftYear(club, game);
        if (club == null || player.clubHistory.Count > 0)
        {
            CloseOpenSpells(player, year);
            return;
        }
        ClubSpell first = SpellAt(club, game, FirstYear(player, club, game), ClubSpell.Start, 0);
        close(first, year);
        player.clubHistory.Add(first);
    }

    private static void close(ClubSpell spell, int year) => spell.to = Math.Max(spell.from, year);

    private static IEnumerable<ClubSpell> spellsOf(Player player) => (player.clubHistory ?? []).Where(spell => spell != null);
}
