/*
 * Collects the outcome, the income and the squad's changes of one finished match into plain data
 * that a view can draw. From is the way in: it builds the sides and the result, then the money
 * rows, then the people, and hands back an empty report when there is no finished match. News
 * about people is merged through EntryFor, so a player with a rating change, a training gain and
 * an injury has one entry with several parts filled in. Healed can later turn an injured entry
 * into a healed one.
 */
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>
/// What the user's last match brought in, and what it changed for his players and youngsters. Read from the career
/// once; the words stand in MatchReport.Words.cs.
/// </summary>
public sealed partial class MatchReport
{
    public enum Outcome { Won, Lost, Level }

    /// <param name="score">None for a side that never batted.</param>
    public sealed record Side(Team team, string? score, string overs, string line);

    public sealed record Match(Scorecard scorecard, Side[] sides, string result, Outcome outcome);

    /// <param name="amount">Negative for what was paid.</param>
    public readonly record struct Money(string title, int amount);

    public readonly record struct Youngster(Player player, string line, bool good);

    /// <summary>Everything that happened to one player.</summary>
    public sealed class News
    {
        public required Player player;
        public required int age;

        /// <summary>The match changed his rating.</summary>
        public bool rated;
        public int before, after;
        public string reason = "";

        /// <summary>What he trained, when it paid off.</summary>
        public string? skill;
        public int skillBefore, skillAfter;

        public string? injury, outLine;
        public AvatarInjury injuryArt;
        public bool healed;

        public bool Injured => injury != null;
        public int Change => after - before;
        /// <summary>
        /// A rating outweighs training: a player who fell from 70 to 69 is not good news even when
        /// a skill grew. An unchanged rating doesn't count as good either.
        /// </summary>
        public bool Good => healed || !Injured && (rated ? Why(reason) != Age && after > before : skill != null);
        public string Line => LineFor(this);
        public AvatarLook Look => Injured ? AvatarLook.Of(AvatarMood.Gutted, injury: injuryArt) : AvatarLook.Of(Good ? AvatarMood.Happy : AvatarMood.Gutted);
    }

    /// <summary>
    /// Null when MatchOf finds no finished match of the user's team, so readers must check it;
    /// money and news can be filled all the same.
    /// </summary>
    public Match? match { get; private set; }
    public readonly List<Money> money = [];
    public readonly List<News> news = [];
    public readonly List<Youngster> academy = [];

    public int Total => money.Sum(row => row.amount);

    public static MatchReport From(Game? game, MatchController? controller)
    {
        var report = new MatchReport();
        if (game == null || controller?.scorecard is not { } scorecard || !scorecard.isEndOfMatch()) return report;
        report.match = MatchOf(scorecard);
        report.money.AddRange(MoneyOf(game, controller));
        // Entries stand in the order they are first made, so rating changes lead, then training,
        // then injuries.
        report.AddNews(PlayerPerformanceProgression.lastMatchOvrChanges, game.training?.playersBeingTrained, scorecard.playersInjured, game.training);
        report.AddAcademy(game.youthAcademyManager);
        return report;
    }

    public static Match? MatchOf(Scorecard? scorecard)
    {
        if (scorecard?.firstInning == null || !scorecard.isEndOfMatch() || !scorecard.isTeamPlaying(GameManager.currentGame.playerTeam)) return null;
        string result = ResultWords(scorecard.getWinningTeamOrNullIfTie(), scorecard.getMargin(), out var outcome);
        return new(scorecard, [SideOf(scorecard.teamBattingFirst, scorecard.firstInning), SideOf(scorecard.teamBattingSecond, scorecard.secondInning)], result, outcome);
    }

    /// <summary>
    /// A side with no innings, or one never started, gets a null score; that null is what the view
    /// tests before it draws runs and overs.
    /// </summary>
    private static Side SideOf(Team team, Inning? innings) => innings == null || innings.neverStarted()
        ? new(team, null, "", "Did not bat")
        : new(team, innings.getScoreForDisplay(), innings.getOversReadable(), "");

    // ---- money --------------------------------------------------------------------------------------

    private static List<Money> MoneyOf(Game game, MatchController controller)
    {
        var scorecard = controller.scorecard;
        var fixture = scorecard.matchDayItem;
        bool home = fixture.homeTeam.isUserTeam();
        var deal = BoardTarget.DealAt(game, controller.calendarItem);
        string? board = deal == null ? null : BoardTarget.Row(deal, controller.boardHits);
        // Recorded books win over a fresh calculation. They hold sponsor income as one sum, hence
        // the 0 for the win share.
        if (MatchDayBooks.Of(scorecard) is { } books)
            return MoneyRows(home, books.gate, books.merchandise, books.sponsors, 0, books.sponsorBonus, books.manOfTheMatch, books.loanRepayment, books.pinkCaps, board, books.board);
        // Without books the amounts are worked out from the game's present state: gate and pink
        // caps only at home, win money only after a win, the prize only for one of the user's
        // players.
        var sponsoring = game.sponsoring;
        return MoneyRows(home, home ? game.stadium.GateFor(fixture) : 0, game.merch.getMerchIncome(), sponsoring.getSponsorIncomeForPerGame(),
            scorecard.didUserTeamWin() ? sponsoring.getSponsorIncomeForWin() : 0, sponsoring.getSponsorCashBonusIfAchieved(),
            scorecard.MOTM?.isUserTeamPlayer() == true ? game.seasonManager.getMOTMPrizeMoney() : 0, game.bank.loanRepaymentLastMatch,
            home ? ThemedDay.PinkCaps(game, fixture) : 0, board, BoardTarget.MoneyFor(game, controller));
    }

    /// <summary>
    /// Builds the rows in display order. Ticket sales at home and merchandise stand even at 0; the
    /// others drop out at 0, and a null title drops the row whatever its amount.
    /// </summary>
    public static List<Money> MoneyRows(bool home, int gate, int merchandise, int sponsorsAMatch, int sponsorsAWin, int sponsorBonus, int manOfTheMatch, int loanRepayment,
        int pinkCaps, string? board, int boardMoney)
    {
        var rows = new List<Money>();
        if (home) rows.Add(new("Ticket sales", gate));
        Add(home ? "Pink caps" : null, pinkCaps);
        rows.Add(new("Merchandise", merchandise));
        Add("Sponsors", sponsorsAMatch + sponsorsAWin);
        Add("Sponsor bonus", sponsorBonus);
        Add(board, boardMoney);
        Add("Man of the match", manOfTheMatch);
        // The repayment comes in positive and is turned round: 500 becomes a row of -500, which
        // lowers Total.
        Add("Loan repayment", -loanRepayment);
        return rows;

        void Add(string? title, int amount) { if (title != null && amount != 0) rows.Add(new(title, amount)); }
    }

    // ---- people -------------------------------------------------------------------------------------

    private News EntryFor(Player player)
    {
        if (news.Find(entry => entry.player == player) is { } there) return there;
        var entry = new News { player = player, age = player.age };
        news.Add(entry);
        return entry;
    }

    private void AddNews(List<PlayerOvrMatchChange>? changes, IEnumerable<PlayerTrainingSlot?>? coached, List<Player>? injured, Training? training)
    {
        foreach (var change in changes ?? [])
        {
            if (change.player == null) continue;
            var entry = EntryFor(change.player);
            (entry.reason, entry.rated, entry.before, entry.after) = (change.reason, true, change.previousOvr, change.newOvr);
        }
        foreach (var slot in coached ?? [])
        {
            if (slot is not { player: { } player, trainingGainFromLastSession: >= 1 }) continue;
            // The clamp keeps focus within 0 to 3 for the lookup in SkillNames. Training is
            // written in full because this class's constant of that name would be taken instead.
            int focus = Math.Clamp(training?.Last(player)?.focus ?? slot.trainingIndex, 0, 3), now = Kestova.Career.Training.Rating(player, focus);
            // Only the present rating is read; the earlier one is derived, so 63 after a gain of 2
            // started at 61.
            var entry = EntryFor(player);
            (entry.skill, entry.skillBefore, entry.skillAfter) = (Kestova.Career.Training.SkillNames[focus], now - slot.trainingGainFromLastSession, now);
        }
        foreach (var player in injured ?? [])
        {
            if (player is not { injuryStatus: { } status } || !player.isUserTeamPlayer()) continue;
            var entry = EntryFor(player);
            if (!status.isCurrentlyInjured) entry.healed = true;
            else (entry.injury, entry.outLine, entry.injuryArt) = (status.injuryName, status.getMatchesOutLine(), AvatarArt.InjuryFor(status));
        }
    }

    /// <summary>The manager keeps a line for each youngster, in the order of their places.</summary>
    private void AddAcademy(YouthAcademyManager? manager)
    {
        if (manager?.lastMatchReport is not { } lines) return;
        // Locked and empty slots must be left out before the pairing, which goes by position; Zip
        // stops at the shorter list, so a surplus on either side is dropped.
        var youngsters = manager.youthAcademySlots.Where(slot => slot is { isLocked: false, player: not null }).Select(slot => slot.player!);
        academy.AddRange(youngsters.Zip(lines, (youngster, line) => YoungsterFor(youngster.getPlayerOrGenerateIfNecessary(), line)));
    }

    /// <summary>The player was healed after the match; false when that is no news.</summary>
    public bool Healed(Player player)
    {
        // Cure the player first: his status must exist and say not injured, or the entry stays as
        // it is. A second call returns false because the injury has been cleared.
        if (news.Find(entry => entry.player == player) is not { Injured: true } entry || player.injuryStatus?.isCurrentlyInjured != false) return false;
        (entry.injury, entry.outLine, entry.injuryArt, entry.healed) = (null, null, AvatarInjury.None, true);
        return true;
    }
}
