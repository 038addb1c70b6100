namespace Kestova.Career;

public static partial class MarketPitch
{
    /// <summary>By the title of the trait that a player is known for.</summary>
    private static readonly Dictionary<string, string[]> Badges = new()
    {
        ["Injury prone"] =
        [
            "My hamstrings aren't great, boss.", "I pick up knocks. Worth it, though.",
            "Keep me fit and I'll win you games.", "The physio knows me well, boss.",
            "Fit, I'm a bargain at this price.", "I'm a bit fragile, boss. Not my bat.",
        ],
        ["Big hitter"] =
        [
            "I'll clear the ropes for you, boss.", "Bowl it in my arc and it's gone.",
            "Sixes are my thing, boss.", "The crowd will need helmets, boss.",
            "I hit it a long, long way, boss.", "Give me a short boundary, boss.",
        ],
        ["The Wall"] =
        [
            "You'll never get me out, boss.", "I'll bat all day if you need me.",
            "Bowlers get bored of me, boss.", "Bowl at me all day. I'm staying.",
            "I don't give my wicket away.", "Rock solid, boss. Every ball.",
        ],
        ["Finisher"] =
        [
            "Leave the last four overs to me.", "I finish games, boss.",
            "Need 40 off 20? Easy.", "I'm at my best when it's tight.",
            "I'll be there at the end, boss.", "Close chase? Send me in, boss.",
        ],
        ["Thrives against spin"] =
        [
            "Spinners don't scare me, boss.", "Bring on the spinners.",
            "I'll dance down to the spinners.", "I read spin like a book, boss.",
            "Slow bowling? Lovely.", "Spin it all you like, boss.",
        ],
        ["Thrives against seam"] =
        [
            "Bring on the quicks, boss.", "The faster they bowl, the better.",
            "Pace on the ball suits me fine.", "Seam and swing? Bring it on.",
            "I love facing the fast men, boss.", "Quick bowlers are my favourite.",
        ],
        ["Specialist chasing"] =
        [
            "Give me a target to chase, boss.", "I love a run chase, boss.",
            "Tell me the target. I'll get it.", "Chasing under lights? My game.",
            "Put a number up. I'll knock it off.", "I bat best with a target, boss.",
        ],
        ["Specialist batting first"] =
        [
            "Let me set the total, boss.", "Win the toss and bat. Trust me.",
            "I'll put a big score on the board.", "Batting first is my game, boss.",
            "I'll build you a total, boss.", "Bat first, and leave the rest to me.",
        ],
        ["Flat track bully"] =
        [
            "Give me a flat one, boss.", "Flat pitch? Runs, runs, runs.",
            "Roads are made for me, boss.", "On a flat deck, I'm unstoppable.",
            "Flat track, big score. Simple.", "Bowlers hate me on flat pitches.",
        ],
        ["Thrives on cracked pitches"] =
        [
            "Cracked pitch? I love it, boss.", "The worse the pitch, the better.",
            "Give me a dusty one, boss.", "Cracks in the pitch don't bother me.",
            "Rough pitches feel like home, boss.", "Dry and cracked? Perfect, boss.",
        ],
        ["Thrives on green belts"] =
        [
            "Green pitch? Bring it on, boss.", "Grass on the pitch suits me fine.",
            "I bat best on a green top.", "A bit of grass never hurt me.",
            "Green belts are my favourite, boss.", "Leave the grass on, boss.",
        ],
        ["Thrives against new ball"] =
        [
            "I love the shiny new ball, boss.", "First six overs? Leave them to me.",
            "The new ball's my favourite, boss.", "I'll get us flying in the powerplay.",
            "New ball, new chances, boss.", "Let me face the first ball, boss.",
        ],
        ["Middle overs maestro"] =
        [
            "Overs 7 to 16? Those are mine, boss.", "I keep the scoreboard ticking, boss.",
            "I find the gaps when the field spreads.", "The middle overs are my office, boss.",
            "Ones, twos and the odd four. All day.", "No dull middle overs with me, boss.",
        ],
        ["Eye in"] =
        [
            "Give me fifteen balls and I'm away.", "Once my eye's in, look out, boss.",
            "Let me settle and I'll go big, boss.", "I get going once I've had a look.",
            "The longer I bat, the harder I hit.", "Get me set and I'm hard to stop.",
        ],
        ["Death bowler"] =
        [
            "Give me the last over, boss.", "Yorkers at the death. My job.",
            "Defend ten off the last over? Done.", "I don't panic at the death, boss.",
            "Last four overs? Throw me the ball.", "I'll close it out for you, boss.",
        ],
        ["Partnership breaker"] =
        [
            "Stuck for a wicket? Call me, boss.", "I break big stands, boss.",
            "Two set batters? I'll split them.", "A big stand? Not for long, boss.",
            "I'll get you the breakthrough.", "Long stand? Give me the ball, boss.",
        ],
        ["Stock bowler"] =
        [
            "I'll keep it tight, boss.", "Six dots an over if I can.",
            "Runs off me? Not many, boss.", "Line and length, all day long.",
            "I don't bowl bad balls, boss.", "Batters can't get me away.",
        ],
        ["Speedster"] =
        [
            "I bowl fast. Really fast.", "They won't see it coming, boss.",
            "Watch the speed gun, boss.", "I'll hurry the batters up, boss.",
            "Pace like fire, boss.", "The keeper stands way back for me.",
        ],
        ["Powerplay specialist"] =
        [
            "Give me the first over, boss.", "I strike early, boss.",
            "Powerplay overs are my job.", "Early wickets? Leave it to me.",
            "New ball, field up, me bowling.", "I'll make them pay up front.",
        ],
        ["Unique action"] =
        [
            "New batters can't read me, boss.", "My action's a puzzle, boss.",
            "My action's one of a kind, boss.", "Fresh batters never pick me.",
            "Wait till they see my action.", "They'll be scratching their heads.",
        ],
        ["Middle overs squeeze"] =
        [
            "I choke the middle overs, boss.", "Overs 7 to 16? Nobody scores off me.",
            "I dry up the runs in the middle.", "The middle overs go quiet when I bowl.",
            "Give me the ball after the powerplay.", "I squeeze them till they crack, boss.",
        ],
        ["Mystery spinner"] =
        [
            "Nobody knows which way it turns.", "Even my keeper can't pick me, boss.",
            "I've a ball they've never seen, boss.", "Which way will it turn? Ask me after.",
            "Batters guess. They guess wrong, boss.", "I turn it both ways, boss. Good luck.",
        ],
    };

    /// <summary>By what he does.</summary>
    private static readonly Dictionary<string, string[]> Roles = new()
    {
        [Opener] =
        [
            "I'll see off the new ball.", "Send me out first, boss.",
            "I'll give us a flying start.", "First ball of the match? Mine.",
            "Top of the order is my home.", "Openers set the tone. I'll set it.",
        ],
        [Keeper] =
        [
            "Nothing gets past these gloves.", "I'm quick behind the stumps, boss.",
            "Byes? Not on my watch, boss.", "Safe hands, boss. I promise.",
            "Stumpings are my speciality.", "I'll take every catch, boss.",
        ],
        [Quick] =
        [
            "Fast and straight, boss. Every ball.", "Give me the new ball, boss.",
            "I'll steam in all day, boss.", "Pace and bounce, boss.",
            "Batters hate facing me, boss.", "I'll knock the stumps over.",
        ],
        [Spinner] =
        [
            "I'll spin a web round them, boss.", "Give me a dry pitch, boss.",
            "They'll never pick my variations.", "I'll tie them up in the middle overs.",
            "Turn and bounce, boss. Watch me.", "Batters get lost in my flight.",
        ],
        [AllRounder] =
        [
            "I bat, I bowl. Two for one.", "Runs and wickets, boss.",
            "Need runs? Need wickets? Me.", "I'll do a job with bat and ball.",
            "Put me anywhere, boss.", "Bat or ball, I'm ready, boss.",
        ],
    };

    /// <summary>For the rest.</summary>
    private static readonly Dictionary<string, string[]> Ages = new()
    {
        [Young] =
        [
            "{Age} and hungry.", "I'm only {age}. I'll get better.",
            "Young legs, boss. I'll run all day.", "Give me a chance, boss. I'm ready.",
            "{Age}. My best is still to come.", "Sign me now. I'll be a star.",
        ],
        [Prime] =
        [
            "Best years of my career, boss.", "I'm at my peak right now, boss.",
            "{Age} and in the form of my life.", "Fit, sharp and ready, boss.",
            "I know my game now, boss.", "Right age, right time. Sign me.",
        ],
        [Veteran] =
        [
            "Plenty left in these legs.", "Old head, safe hands, boss.",
            "I've seen it all, boss.", "Experience wins games, boss.",
            "{Age}? Just a number, boss.", "One more big season in me, boss.",
        ],
    };
}
