namespace Kestova.Screens;

public static partial class LiveMatchLines
{
    /// <summary>What is said of each moment. Who draws a line fills its braces.</summary>
    public static readonly Dictionary<Moment, string[]> Wordings = new()
    {
        [Moment.Fifty] =
        [
            "Fifty for {batter}! Off {balls} balls.", "{batter} brings up fifty off {balls} balls!", "Raise the bat, {batter}! Fifty up.",
            "Fifty for {batter}, and the crowd rises!", "{batter} reaches fifty. Take a bow!", "Half-century for {batter}! {balls} balls.",
            "Fifty up for {batter}. What a knock!", "That's fifty for {batter}. Lovely stuff!",
        ],
        [Moment.Nineties] =
        [
            "{batter} into the nineties. Nervous times!", "Ninety up for {batter}. Deep breath now.", "{batter} is in the nineties. So close!",
            "The nineties for {batter}! Nobody sit down.", "{batter} can see a hundred from here.", "Into the nineties goes {batter}!",
        ],
        [Moment.GoldenDuck] =
        [
            "Golden duck for {batter}! Out first ball.", "One ball, no runs. {batter} has to go!", "{batter} is out first ball! Golden duck.",
            "First ball! {batter} walks straight back.", "In and out! A golden duck for {batter}.", "A golden duck! {batter} can't believe it.",
            "No time to settle! {batter} goes at once.", "{batter} only took guard! Golden duck.",
        ],
        [Moment.Nelson] =
        [
            "Nelson strikes! A wicket on 111.", "Wicket on 111! Nelson bites again.", "Never trust Nelson! Wicket on 111.", "Nelson claims another on 111!",
            "Lift your feet! Wicket on 111.", "Nelson's curse! A wicket on 111.",
        ],
        [Moment.Hundred] =
        [
            "A hundred for {batter}! What an innings!", "{batter} has his hundred! Stand up for him!", "There it is! A century for {batter}!",
            "Three figures for {batter}! Magnificent.", "{batter} gets there! One hundred!", "{batter} has a hundred! The ground stands.",
        ],
        [Moment.OnAHatTrick] =
        [
            "{bowler} is on a hat-trick!", "Two in two for {bowler}! Can he do it?", "Everybody in! {bowler} is on a hat-trick!", "{bowler} has two in two balls!",
            "One more for a hat-trick, {bowler}!", "Hat-trick ball to come from {bowler}!",
        ],
        [Moment.HatTrick] =
        [
            "Hat-trick for {bowler}!", "Three in three! Hat-trick, {bowler}!", "He's done it! A hat-trick for {bowler}!", "{bowler} has a hat-trick! Unbelievable!",
            "Three balls, three wickets! {bowler}!", "Remember this one! {bowler}'s hat-trick!",
        ],
        [Moment.ThreeWickets] =
        [
            "Three wickets for {bowler}!", "That's three for {bowler}!", "{bowler} has his third!", "{bowler} runs through them! Three now.", "A third wicket for {bowler}!",
            "Three for {bowler}. What a day he's having!", "{bowler} again! Wicket number three.", "Who else? {bowler} takes his third!",
        ],
        [Moment.FiveWickets] =
        [
            "Five wickets for {bowler}! What a spell!", "A five-for! Take a bow, {bowler}!", "{bowler} has five! Keep the ball!", "Five! {bowler} has torn through them!",
            "That's the fifth for {bowler}! Sensational!", "{bowler} takes five! They can't play him.",
        ],
        [Moment.FreeHitSaved] =
        [
            "Would have been out, but it's a free hit!", "Out? Not off a free hit! He stays.", "The free hit saves him!", "On any other ball he's gone! Free hit.",
            "No wicket! You can't be out like that here.", "Lucky man! It's a free hit.",
        ],
        [Moment.FreeHitFour] =
        [
            "Four off the free hit!", "Free hit, and he takes the four!", "The free hit goes for four!", "He doesn't waste it! Four!", "Nothing to lose, four to gain!",
            "The free hit costs another four!",
        ],
        [Moment.FreeHitSix] =
        [
            "Six off the free hit!", "Free hit, and it's gone for six!", "The free hit disappears! Six!", "That's how to use a free hit! Six!", "A free hit, and a free six!",
            "That no ball has cost him six!",
        ],
        [Moment.BackToBack] =
        [
            "Back-to-back {what} from {batter}!", "Two {what} in two balls for {batter}!", "{batter} hits two {what} in a row!", "Consecutive {what} from {batter}!",
            "And again! Two {what} for {batter}.", "{batter} does it again! Two {what}.",
        ],
        [Moment.InARow] =
        [
            "{Count} {what} in a row for {batter}!", "That's {count} {what} running, {batter}!", "{batter} makes it {count} {what}!", "No stopping {batter}: {count} {what}!",
            "{Count} {what} on the trot, {batter}!", "{batter} is on fire! {Count} {what}.",
        ],
        [Moment.ThreeDots] =
        [
            "Three dots in a row from {bowler}.", "{bowler} strings three dots together.", "Three balls, nothing off them. {bowler}.", "{bowler} ties him down. Three dots.",
            "Nothing to hit from {bowler}. Three dots.", "Pressure from {bowler}. Three dots.",
        ],
        [Moment.TeamLandmark] =
        [
            "{n} up in the {over} over!", "That brings up the {n}, in the {over} over.", "{n} on the board in the {over} over.", "Up comes the {n}, in the {over} over.",
            "The {n} is up. This is the {over} over.", "{n} up! We are in the {over} over.",
        ],
        [Moment.FiftyStand] =
        [
            "Fifty stand between these two!", "That's the fifty partnership!", "These two have put on fifty!", "Fifty together, and they touch gloves.",
            "A stand of fifty, nicely built.", "Up comes the fifty stand!",
        ],
        [Moment.HundredStand] =
        [
            "A hundred partnership!", "These two have put on a hundred!", "The hundred stand! Wonderful batting!", "A hundred together! Who can stop them?",
            "Three figures for this partnership!", "Up comes the hundred stand!",
        ],
        [Moment.PowerplayEnd] =
        [
            "End of the powerplay: {score}.", "{score} after the powerplay.", "That's the powerplay done: {score}.", "The field can spread now. {score}.",
            "Powerplay over, {score} on the board.", "{score} from the powerplay overs.",
        ],
        [Moment.BigOver] =
        [
            "{n} off {bowler}'s over!", "{bowler} goes for {n}!", "That over cost {n}! {bowler} feels it.", "What an over! {n} off {bowler}!",
            "{n} from one over! Ouch, {bowler}.", "{n} off the over! Poor {bowler}.",
        ],
        [Moment.Maiden] =
        [
            "A maiden over from {bowler}!", "{bowler} gives nothing away! Maiden!", "Six balls, nothing off {bowler}! Maiden.", "A maiden! That's gold from {bowler}.",
            "Not a run off {bowler}! Maiden over.", "{bowler} bowls a maiden! A rare sight.",
        ],
        [Moment.ShortOfHundred] =
        [
            "{batter} falls {n} short of a hundred.", "So close! {batter} is out {n} short.", "{batter} misses a hundred by {n}.", "No hundred for {batter}. {n} short!",
            "Heartbreak for {batter}, {n} short.", "{batter} goes in the nineties!",
        ],
        [Moment.ShortOfFifty] =
        [
            "{batter} falls {n} short of fifty.", "No fifty for {batter}. {n} short!", "{batter} misses his fifty by {n}.", "So near! {batter} goes {n} short of fifty.",
            "{batter} deserved fifty. {n} short.", "Fifty was there for {batter}. {n} short.",
        ],
        [Moment.StandBroken] =
        [
            "That ends a stand of {n}.", "The stand is broken, at {n}.", "They put on {n}. Not any more.", "At last! The stand ends on {n}.",
            "The breakthrough! That stand was worth {n}.", "{n} together, and now they're parted.",
        ],
        [Moment.Duck] =
        [
            "{batter} goes for a duck.", "No runs for {batter}.", "{batter} is out without scoring.", "A duck for {batter}. A long walk back.",
            "Nothing on the board for {batter}. Out!", "{batter} never got going. Out for nought.",
        ],
        [Moment.SpellGood] =
        [
            "{bowler} finishes with {figures}.", "{figures} for {bowler}. Well bowled!", "{bowler} is done. Well done: {figures}.", "A fine spell from {bowler}: {figures}.",
            "A tidy spell from {bowler}: {figures}.", "Good spell, {bowler}. {figures}.",
        ],
        [Moment.SpellDear] =
        [
            "{bowler} finishes with {figures}.", "{figures}. A day to forget for {bowler}.", "{bowler} is bowled out: {figures}. Costly.",
            "Relief for {bowler}: done, {figures}.", "They got hold of {bowler}: {figures}.", "An expensive {figures} from {bowler}.",
        ],
        [Moment.NewBatter] =
        [
            "{batter} comes in at {position}.", "In walks {batter}, at number {position}.", "{batter} is the new batter, at {position}.",
            "Here comes {batter}, in at {position}.", "{batter} to bat at number {position}.", "Next in: {batter}, at {position}.",
        ],
        [Moment.AllOut] =
        [
            "All out for {n}.", "That's the last wicket! {n} all out.", "Bowled out for {n}.", "The last man goes. {n} all out.", "Ten down. All out for {n}.",
            "Everybody out for {n}!",
        ],
        [Moment.InningsClosed] =
        [
            "They finish on {score}.", "That's the innings: {score}.", "The innings closes on {score}.", "{score}. That's the total to beat.", "Overs done: {score}.",
            "Innings over, {score} on the board.",
        ],
        [Moment.WonByBoundary] =
        [
            "{batter} finishes it with a {hit}!", "A {hit} to win it from {batter}!", "{batter} seals it with a {hit}!", "That's the match! A {hit} by {batter}.",
            "{batter} hits the winning {hit}!", "Game over! {batter} ends it with a {hit}.",
        ],
        [Moment.ChaseWon] =
        [
            "The winning run! {spare} to spare.", "They've done it, with {spare} to spare.", "Chase complete, with {spare} left!", "That's the match, {spare} to spare.",
            "Home with {spare} in hand!", "Target reached with {spare} unused.",
        ],
        [Moment.WonOffLastBall] =
        [
            "Won off the last ball!", "The last ball wins it! Unbelievable!", "Off the very last ball! They've done it!", "It came down to one ball, and they got it!",
            "Last ball, winning runs! What a match!", "They left it late! Won off the last ball!",
        ],
        [Moment.Tied] =
        [
            "Scores level! It's a tie.", "A tie! Nothing between them.", "The scores are level. It's a tie!", "It finishes level. What a match!",
            "Tied! Neither side could find one more.", "Level at the end. A tie!",
        ],
        [Moment.ChaseAllOut] =
        [
            "All out! They fall {n} short.", "The last wicket! {n} short of a tie.", "All out, {n} short. That's the match!", "That's it! All out, beaten by {n}.",
            "Bowled out, {n} short!", "Nobody left to bat! {n} short.",
        ],
        [Moment.ChaseShort] =
        [
            "They fall {n} short.", "Out of balls! {n} short.", "The overs are gone, and they're {n} short.", "No more balls. {n} short in the end.",
            "It ends there. They are {n} short.", "They run out of overs, {n} short.",
        ],
        [Moment.WithinTen] =
        [
            "Just {n} to win now.", "{n} to win. They can smell it.", "Down to {n}!", "Only {n} needed now.", "{n} more, and it's theirs.",
            "They're nearly there. {n} to get.",
        ],
        [Moment.ScoresLevel] =
        [
            "Scores level! One to win.", "All square! A single wins it.", "Level! Anything at all wins it now.", "One more run, and it's over!",
            "The scores are level! One needed.", "Level now. Who wants to hit the winner?",
        ],
        [Moment.CrowdCatch] =
        [
            "Caught in the crowd!", "Caught in the crowd! Sign him up!", "Taken in the stands! Safe hands.", "A fan holds on! Give him a contract!",
            "What a grab in the crowd!", "One hand in the stands! Take a bow.", "The crowd takes the catch!", "Plucked out of the air in the stands!",
        ],
        [Moment.SixDistance] =
        [
            "That's gone {m} metres!", "{m} metres, that one!", "Measured at {m} metres!", "That one travelled {m} metres!", "{m} metres! What a hit!",
            "{m} metres, all the way!", "{m} metres off the bat!", "{m} metres on the replay!",
        ],
        [Moment.SixLongest] =
        [
            "{m} metres! The biggest of the match!", "The longest yet! {m} metres!", "Nobody has hit one further! {m} metres!", "{m} metres! Beat that!",
            "{m} metres! Longest of the match!", "The biggest so far! {m} metres!",
        ],
        [Moment.OrangeCap] =
        [
            "{batter} takes the orange cap!", "The orange cap goes to {batter}!", "{batter} is top of the runs now!", "Orange cap for {batter}! Most runs.",
            "{batter} passes the leader! Orange cap.", "{batter} grabs the orange cap!",
        ],
        [Moment.PurpleCap] =
        [
            "{bowler} takes the purple cap!", "The purple cap goes to {bowler}!", "{bowler} is top of the wickets now!", "Purple cap for {bowler}! Most wickets.",
            "{bowler} passes the leader! Purple cap.", "{bowler} grabs the purple cap!",
        ],
        [Moment.DeathOvers] =
        [
            "Into the death overs: {score}.", "{Count} overs to go: {score}.", "{score} with {count} overs left.", "The death overs start here. {score}.",
            "Here come the death overs. {score}.", "{score} going into the last {count}.",
        ],
        [Moment.FiftyStandBehind] =
        [
            "A fifty stand, but {n} still needed.", "Fifty together. Now for the other {n}.", "The stand is fifty. The task is still {n}.",
            "They've added fifty, and need {n} more.", "Fifty for this pair, {n} still to get.", "A stand of fifty, with {n} left to get.",
        ],
        [Moment.HundredStandBehind] =
        [
            "A hundred stand, but {n} still needed.", "A hundred together. {n} more to find.", "The stand is a hundred. {n} still to get.",
            "They've added a hundred, and need {n}.", "A hundred for this pair, yet {n} to win.", "A great stand, a hundred. But {n} to go!",
        ],
        [Moment.NeedOff] =
        [
            "{n} needed off {left}.", "{n} to get off {left}. A big ask.", "Still {n} needed, {left} left.", "{n} off {left}. It's a tall order.",
            "{n} to win, {left} to go.", "They need {n} off {left}.",
        ],
        [Moment.SpellMixed] =
        [
            "{bowler} finishes with {figures}.", "That's {bowler} done: {figures}.", "{bowler} bowls out with {figures}.", "{bowler}: {figures}. Wickets, at a cost.",
            "{bowler} ends on {figures}. A mixed spell.", "A costly {figures} for {bowler}.",
        ],
        [Moment.SlowerWicket] =
        [
            "Done by the slower ball! {kmh} km/h.", "The slower one, {kmh} km/h. Too early!", "{kmh} km/h! The change of pace gets him.",
            "Pace off, {kmh} km/h, and it works!", "The slower ball does it! {kmh} km/h.", "{kmh} km/h slower ball, and he's gone!",
        ],
        [Moment.SlowerBeaten] =
        [
            "Slower ball, {kmh} km/h. Far too early.", "{kmh} km/h. He'd finished the shot already!", "Pace off, {kmh} km/h, and nothing on it.",
            "The slower one fools him! {kmh} km/h.", "Only {kmh} km/h! It hardly got there.", "Rolls his fingers on it. {kmh} km/h. Dot!",
        ],
        [Moment.SlowerSix] =
        [
            "Slower ball, {kmh} km/h, and he waited!", "{kmh} km/h slower one, and he saw it early!", "Pace off? Six on! {kmh} km/h.",
            "He picked the slower ball! {kmh} km/h.", "{kmh} km/h, sat up, and smashed!", "Only {kmh} km/h, and it left much faster!",
        ],
        [Moment.QuickerWicket] =
        [
            "Fired in at {kmh} km/h. Too quick for him!", "{kmh} km/h! He never saw it!", "The quicker one does it! {kmh} km/h!", "Pushed through at {kmh} km/h, and he's gone!",
            "Late on it! {kmh} km/h was too much.", "{kmh} km/h! That hurried him out!",
        ],
        [Moment.QuickerBeaten] =
        [
            "Pushed through at {kmh} km/h, past the bat!", "That one hurried him! {kmh} km/h.", "{kmh} km/h! Where did that come from?",
            "The quicker ball, {kmh} km/h. Too good.", "Late on that! {kmh} km/h.", "Cranked up to {kmh} km/h, and no run.",
        ],
        [Moment.TossedWicket] =
        [
            "Tossed up at {kmh} km/h, and he's done!", "{kmh} km/h, up in the air, and out!", "Bought with flight! {kmh} km/h.", "Tempted by {kmh} km/h, and gone!",
            "He gave it air, {kmh} km/h, and it worked!", "Slow, slower, out! {kmh} km/h.",
        ],
        [Moment.TossedSix] =
        [
            "Tossed up at {kmh} km/h, and smashed!", "{kmh} km/h of flight, and it's still going!", "Up it went, {kmh} km/h, and away it went!",
            "He gave it air. {kmh} km/h, and six!", "Tempting at {kmh} km/h, and he was tempted!", "A gift at {kmh} km/h, and he unwraps it!",
        ],
        [Moment.WentForIt] =
        [
            "{batter} went for it, and he's gone.", "{batter} took him on, and lost.", "Too much, too soon from {batter}.", "{batter} wanted a big one. Out!",
            "You can see what {batter} was after. Gone!", "{batter} swings for glory, and has to go.",
        ],
    };
}
