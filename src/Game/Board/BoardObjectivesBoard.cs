using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What both pages with the board's objectives share: their pictures, rewards and short words, and what follows a claim.</summary>
public static class BoardObjectivesBoard
{
    public static readonly Color Faint = VornColor.TEXT_FAINT, Muted = VornColor.TEXT_MUTED, Good = VornColor.TEXT_GOOD, Risk = VornColor.GOLD,
        Bad = VornColor.TEXT_BAD, Green = VornColor.GREEN, Gold = VornColor.GOLD, CrossRed = VornColor.BANNER_NEGATIVE;

    public const float RewardLine = 18, RewardIcon = 14, MissedReward = .5f;

    // Shares of the disc behind a picture.
    private const float DiscArt = .74f, CrestShare = .8f, CrestHeight = .7f;

    /// <summary>Opens the wheel of fortune, once there is one.</summary>
    public static Action? openWheel;

    // ---- pictures -----------------------------------------------------------------------------------

    public static string ArtFor(BoardObjective o) => o.kind switch
    {
        "league-place" => DivisionOf(o.season) is > 0 and var division ? $"Calendar/Trophies/league-d{Math.Min(division, 6)}" : "Calendar/Trophies/champions-cup",
        "cl-place" or "cl-final" => "Calendar/Trophies/champions-cup",
        // The champions league has rounds as well.
        "cup-round" => DivisionOf(o.season) > 0 ? "Calendar/Trophies/knockout-cup" : "Calendar/Trophies/champions-cup",
        "league-wins" or "beat-top" => "Challenges/win",
        _ => "BoardObjectives/fans-stand",
    };

    /// <summary>0 for a season without one.</summary>
    public static int DivisionOf(string? season)
    {
        const string WORD = "Division ";
        int at = season?.LastIndexOf(WORD, StringComparison.Ordinal) ?? -1;
        return at >= 0 && int.TryParse(season.AsSpan(at + WORD.Length), out int division) ? division : 0;
    }

    /// <summary>The user may have named his club after another one.</summary>
    public static Team? TeamNamed(string? name) =>
        string.IsNullOrEmpty(name) ? null : GameManager.currentGame?.league is { } league ? league.teams.Find(team => team.name == name && team != league.playerTeam) : null;

    /// <summary>The rival's crest, or the picture of an objective's kind, in a disc.</summary>
    public static Image Art(Node disc, BoardObjective o, float size)
    {
        if (o.kind == "beat-top" && TeamNamed(o.team)?.sprite is { } crest) return Picture("crest", disc, crest, size * CrestShare, size * CrestHeight);
        return Picture("picture", disc, Resources.Sprite(ArtFor(o)), size * DiscArt, size * DiscArt);
    }

    private static Image Picture(string name, Node disc, Sprite? sprite, float wide, float tall) =>
        new Node(name, disc) { Size = new(wide, tall), Position = default }
            .Add(new Image { Sprite = sprite, Color = sprite == null ? Color.Clear : Color.White, KeepAspect = true, TakesTaps = false });

    /// <summary>A tick or a cross on a small disc, by the place of its upper left corner.</summary>
    public static Node Mark(Node parent, bool good, float x, float y, float size)
    {
        var disc = SuperOverDraw.Disc(good ? "tick" : "cross", parent, x + size / 2, y + size / 2, size, good ? Green : CrossRed).Node;
        if (good) SuperOverDraw.Place(new("check", disc), .225f * size, .3f * size, .55f * size, .4f * size)
            .Add(new Image { Sprite = Resources.Sprite("sprites/check"), KeepAspect = true, TakesTaps = false });
        else SuperOverDraw.Label("x", disc, "×", (int)(size * .72f), Color.White, Align.MiddleCentre).Node.Fill();
        return disc;
    }

    // ---- rewards ------------------------------------------------------------------------------------

    /// <summary>Draws a reward from the left end of a line; returns its width.</summary>
    /// <param name="overClaim">A button lies right below.</param>
    public static float DrawReward(Node line, BoardObjective o, Action? onPack, bool overClaim = false)
    {
        var board = GameManager.career.boardObjectives;
        if (o.slot == BoardRules.League)
        {
            var cash = SuperOverDraw.Line("cash", line, utils.getMoneyForDisplay(board.CashOf(o)), 12, Good, Align.MiddleLeft);
            float wide = MathF.Ceiling(cash.TextWidth);
            SuperOverDraw.Place(cash.Node, 0, 0, wide, RewardLine);
            return wide;
        }
        if (o.slot == BoardRules.Fans)
        {
            var box = SuperOverDraw.Place(new("pack", line), 0, 0, RewardLine, RewardLine);
            AttributeBadge.CreatePack(box, board.PackFor(o).attribute, RewardLine, onPack).Reach(13, 13, 13, overClaim ? 2 : 13);
            return RewardLine;
        }
        SuperOverDraw.Place(new("wheel", line), 0, 2, RewardIcon, RewardIcon).Add(new Image { Sprite = Resources.Sprite("investments/wheel_circle"), KeepAspect = true, TakesTaps = false });
        SuperOverDraw.Place(SuperOverDraw.Line("count", line, "1", 12, Color.White, Align.MiddleLeft).Node, RewardIcon + 4, 0, 8, RewardLine);
        return RewardIcon + 12;
    }

    /// <summary>Shows that a reward is gone.</summary>
    public static void StrikeReward(Node line, float width)
    {
        foreach (var text in line.FindAll<TextGraphic>(withOff: true)) text.Color = Faint;
        Greyed.Set(line, true);
        SuperOverDraw.Fill("struck", line, Faint, 0, RewardLine / 2, width, 1);
        line.FindOrAdd<FadeGroup>().Opacity = MissedReward;
    }

    // ---- words --------------------------------------------------------------------------------------

    public static string TabName(BoardObjective o) => (o.slot, o.kind) switch
    {
        (BoardRules.League, _) => "League",
        (BoardRules.Fans, _) => "Fans",
        (_, "cl-final") => "Final",
        (_, "beat-top") => "Rival",
        (_, "league-wins") => "Wins",
        _ => "Cup",
    };

    public static string KindLabel(BoardObjective o) => o.kind switch
    {
        "cup-round" => "Cup",
        "home-wins" or "crowd" or "streak" or "home-sixes" or "stadium" or "first-crowd" => "Fans",
        _ => "League",
    };

    /// <summary>Colours the word that a status begins with.</summary>
    public static void ToneWord(TextGraphic line, BoardObjectiveStatus.Tone tone)
    {
        (string word, Color colour) = tone switch
        {
            BoardObjectiveStatus.Tone.OnTrack => (BoardObjectiveStatus.OnTrackWords, Good),
            BoardObjectiveStatus.Tone.AtRisk => (BoardObjectiveStatus.AtRiskWords, Risk),
            BoardObjectiveStatus.Tone.Done => (BoardObjectiveStatus.DoneWords, Good),
            BoardObjectiveStatus.Tone.Missed => (BoardObjectiveStatus.MissedWords, Bad),
            _ => ("", Muted),
        };
        if (word.Length == 0 || !line.Text.StartsWith(word, StringComparison.Ordinal)) return;
        line.Markup = true;
        line.Text = $"<color=#{colour.ToHexRGBA()[1..7]}>{word}</color>{Markup.Literal(line.Text[word.Length..])}";
    }

    // ---- claims -------------------------------------------------------------------------------------

    /// <summary>Pays a reward in cash or spins, and lets the player see it; false when there is nothing to pay.</summary>
    /// <param name="changed">Draws the page anew.</param>
    public static bool Claim(Node page, BoardObjective o, Action? changed)
    {
        var game = GameManager.career;
        if (!game.boardObjectives.Collect(game, o)) return false;
        Paid(o);
        if (game.boardObjectives.CashOf(o) > 0) Payments.TellCash();
        changed?.Invoke();
        if (o.slot is not (BoardRules.League or BoardRules.Fans)) openWheel?.Invoke();
        return true;
    }

    private static void Paid(BoardObjective o)
    {
        SaveGameCheckpoint.saveSoon();
        VornAnalytics.logEvent(LogKeys.EVENT_BOARD_OBJECTIVE_CLAIMED, o.kind, o.slot);
    }

    /// <summary>Asks which player gets the fans' pack. The objective is claimed only when somebody has been picked.</summary>
    public static void PickPlayerForPack(Node page, BoardObjective o)
    {
        var pack = GameManager.career.boardObjectives.PackFor(o);
        PackClaimPopup.Show(page, pack.attribute, () => ProjectBaseBehavior.loadPlayerSelect(pack.getEligiblePlayers(), player =>
        {
            if (GameManager.career.boardObjectives.CollectPack(GameManager.career, o, player, pack)) Paid(o);
        }, true, pack, "Apply", null));
    }
}
