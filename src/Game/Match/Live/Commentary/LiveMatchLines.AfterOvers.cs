namespace Kestova.Screens;

/// <summary>What is said when an over ends.</summary>
public static partial class LiveMatchLines
{
    public const int BigOver = 18;

    /// <summary>How a finished spell is judged, in runs an over.</summary>
    public const int SpellWickets = 3, SpellCheap = 5, SpellFair = 9, SpellDear = 12;

    private static readonly Kind[] AfterOvers =
    [
        new(Moment.PowerplayEnd, Who.Nobody, play => play.endsPowerplay,
            "End of the powerplay: {score}.", "{score} after the powerplay.", "That's the powerplay done: {score}.", "The field can spread now. {score}.",
            "Powerplay over, {score} on the board.", "{score} from the powerplay overs."),
        new(Moment.DeathOvers, Who.Nobody, play => play.opensDeath,
            "Into the death overs: {score}.", "{Count} overs to go: {score}.", "{score} with {count} overs left.", "The death overs start here. {score}.",
            "Here come the death overs. {score}.", "{score} going into the last {count}.") { n = play => play.oversLeft },
        .. Spells,
        new(Moment.BigOver, Who.Bowler, play => play.overRuns >= BigOver,
            "{n} off {bowler}'s over!", "{bowler} goes for {n}!", "That over cost {n}! {bowler} feels it.", "What an over! {n} off {bowler}!",
            "{n} from one over! Ouch, {bowler}.", "{n} off the over! Poor {bowler}.") { n = play => play.overRuns, tone = Tone.Good },
        new(Moment.Maiden, Who.Bowler, play => play.overRuns == play.overByes,
            "A maiden over from {bowler}!", "{bowler} gives nothing away! Maiden!", "Six balls, nothing off {bowler}! Maiden.", "A maiden! That's gold from {bowler}.",
            "Not a run off {bowler}! Maiden over.", "{bowler} bowls a maiden! A rare sight."),
    ];

    private static Kind[]? spells;

    /// <summary>A bowler has bowled all his overs. The last of them may have ended with a wicket.</summary>
    private static Kind[] Spells => spells ??=
    [
        new(Moment.SpellGood, Who.Bowler, play => play.spellDone && spellOf(play) == Moment.SpellGood,
            "{bowler} finishes with {figures}.", "{figures} for {bowler}. Well bowled!", "{bowler} is done. Well done: {figures}.",
            "A fine spell from {bowler}: {figures}.", "A tidy spell from {bowler}: {figures}.", "Good spell, {bowler}. {figures}.") { tone = Tone.Good },
        new(Moment.SpellDear, Who.Bowler, play => play.spellDone && spellOf(play) == Moment.SpellDear,
            "{bowler} finishes with {figures}.", "{figures}. A day to forget for {bowler}.", "{bowler} is bowled out: {figures}. Costly.",
            "Relief for {bowler}: done, {figures}.", "They got hold of {bowler}: {figures}.", "An expensive {figures} from {bowler}."),
        new(Moment.SpellMixed, Who.Bowler, play => play.spellDone && spellOf(play) == Moment.SpellMixed,
            "{bowler} finishes with {figures}.", "That's {bowler} done: {figures}.", "{bowler} bowls out with {figures}.", "{bowler}: {figures}. Wickets, at a cost.",
            "{bowler} ends on {figures}. A mixed spell.", "A costly {figures} for {bowler}."),
    ];

    public static Moment? spellOf(Play play)
    {
        bool tookMany = play.bowlerWickets >= SpellWickets, dear = play.bowlerRuns >= play.bowlerOvers * SpellDear;
        if (dear) return tookMany ? null : Moment.SpellDear;
        if (play.bowlerRuns <= play.bowlerOvers * (tookMany ? SpellFair : SpellCheap)) return Moment.SpellGood;
        return tookMany ? Moment.SpellMixed : null;
    }
}
