namespace Kestova.Screens;

public static partial class CommentaryWordings
{
    /// <summary>
    /// Other ways to say each line of the match engine. They tell the very same ball: the same runs, the same fielder, in the
    /// air or along the ground. A four finds nobody in the deep, and over most sixes nobody stands.
    /// </summary>
    public static readonly Dictionary<string, string[]> Others = new()
    {
        // Wides.
        ["That's a wide down leg side!"] = ["Wide! Sprayed down the leg side.", "Down leg, and the umpire's arms are out.", "Lost his line to leg. Wide!"],
        ["That's way down the leg side. Wide!"] = ["A long way down leg! Wide.", "The keeper does well to reach it. Wide!", "Nowhere near! Wide down the leg side."],
        ["Too far outside off. Wide!"] = ["Out of reach outside off. Wide!", "He can't reach that outside off. Wide!", "Outside the tramline! Wide."],
        ["Straying in line! Wide!"] = ["Can't find his line. Wide!", "Wide called. The bowler shakes his head.", "That one got away from him. Wide!"],

        // No balls.
        ["No ball! That's a free hit!"] = ["Over the line! No ball, and a free hit.", "Front foot no ball! Free hit to come.", "The siren goes! No ball. Free hit!"],
        ["He has overstepped! Free hit!"] = ["A big no ball! Free hit next.", "Overstepped. That costs him a free hit!", "His foot is over! No ball, free hit."],
        ["No ball! Free hit coming up!"] = ["No ball called! A free swing next.", "That's a no ball. Free hit to follow!", "No ball! The next one is a free hit!"],
        ["No ball! And that's the match!"] = ["It's a no ball, and it ends the match!", "Overstepped, and that's the winning run!", "What a way to finish! Won by a no ball."],

        // Leg byes.
        ["Clips the pad, one run."] = ["Off the thigh pad. One leg bye.", "Brushes the pad, and they run one.", "No bat on it. One leg bye."],
        ["Off the pad, one run."] = ["Leg bye. They're quick to see it.", "Rolls away off the pad. One run.", "Hits the pad and they cross. One leg bye."],
        ["That's off the pad. Quick single."] =
        [
            "Pad, not bat. They hurry a single.", "Squirts off the pad, and they scamper one.", "Off the front pad, and away for a leg bye.",
        ],
        ["Clips the pad & it's a quick single."] = ["A touch of pad, and they pinch a leg bye.", "Into the pad, and they steal one.", "Loose off the pad. A sharp single."],

        // Byes.
        ["Oh, the keeper has missed that. Bye!"] =
        [
            "Past everybody, keeper included! One bye.", "Through the keeper! They take a bye.", "The keeper won't like that one. Bye!",
        ],
        ["Dropped by the keeper, batters sneak a bye!"] =
        [
            "Out of the gloves, and they run a bye!", "The keeper fumbles. They pinch a bye!", "Spilled behind the stumps. One bye!",
        ],

        // Bowled and LBW.
        ["Clean bowled!"] = ["Stumps shattered! Bowled!", "Timber! Bowled!", "Middle stump gone! Bowled!"],
        ["Completely beaten! Bowled!"] = ["Beaten, and bowled!", "No answer to that! Bowled!", "Past the bat, on to the stumps! Bowled!"],
        ["Right through him! Out!"] = ["Through the defence! Out!", "Bails flying! Out!", "Castled! Out!"],
        ["What a delivery! Bowled!"] = ["Unplayable! Bowled!", "An absolute peach! Bowled!", "That would have bowled anybody! Out!"],
        ["Hit on the pad, right in front! LBW!"] = ["Trapped in front! LBW!", "Right in front, and up goes the finger! LBW!", "Struck in front of the stumps! LBW!"],
        ["He's missed that completely! LBW!"] = ["Missed it, and it thuds into the pad! LBW!", "Bat nowhere near it! LBW!", "Beaten, and hit on the pad! LBW!"],

        // Run outs.
        ["Run out... That's good fielding in the deep!"] =
        [
            "Run out! Fine work in the deep!", "The throw from the deep beats him! Run out!", "What an arm in the deep! Run out!",
        ],
        ["A sharp throw from the deep and he's run out!"] =
        [
            "Flat and fast from the deep. Run out!", "In from the deep, and he's short! Run out!", "One run too many! Run out from the deep!",
        ],
        ["Direct hit! That's out!"] = ["Direct hit, and he's short!", "Bullseye! Run out!", "Threw down the stumps! Run out!"],
        ["Sent back, but too late! Run out!"] = ["Yes... no... too late! Run out!", "Turned back halfway. Run out!", "No run, says his partner. Too late! Out!"],
        ["A mix-up, and he's run out by yards!"] = ["Yes! No! Wait! Run out by yards!", "One calls, one waits. Run out by yards!", "Chaos between the wickets! Run out!"],
        ["Sharp work in the ring! He's run out!"] = ["Quick hands in the ring! Run out!", "Never a run there! The ring is on to it. Out!", "Too good in the ring! Run out!"],
        ["Quick throw from the ring. Run out!"] = ["In quickly from the ring! Run out!", "Pick up, throw, gone! Run out!", "The ring pounces! Run out!"],

        // Caught and bowled.
        ["Caught and bowled!"] = ["Bowled it, caught it! Out!", "Back to the bowler, and he holds on! Out!", "He does it all himself! Caught and bowled!"],
        ["Straight back to the bowler! Caught and bowled!"] = ["Hit straight back, and caught! Out!", "A sharp return catch! Out!", "Smartly taken off his own bowling! Out!"],

        // Caught behind.
        ["Caught behind the wicket!"] = ["Nicked, and taken behind!", "Thin edge, and the keeper has it!", "A feather of an edge! Caught behind!"],
        ["Edged... and the keeper takes it!"] = ["Nicked off! The keeper holds it!", "Edged and gone! Keeper's catch!", "He knew it at once. Caught by the keeper!"],

        // Dots to a fielder or off an edge.
        ["Driven straight to mid on. No runs."] =
        [
            "Mid on is right behind it. No run.", "Firmly hit, straight to mid on. Dot ball.", "On the drive, and mid on stops it. No run.",
        ],
        ["Driven straight to mid off. No runs."] =
        [
            "Driven to mid off. Dot ball.", "Good stop at mid off. No run.", "Straight to mid off. No run there.", "Mid off is in the way. No run.",
            "Hit well, but mid off stops it. No run.", "Can't beat mid off. Dot ball.", "Mid off gathers cleanly. No run.",
        ],
        ["Flicked straight to short fine leg. No runs."] =
        [
            "Short fine leg has it covered. No run.", "Off his pads, to short fine leg. Dot ball.", "Fine, but not past short fine leg. No run.",
        ],
        ["Glided straight to short third man. No runs."] =
        [
            "Run down to short third man. Dot ball.", "Short third man is waiting for that. No run.", "Opens the face, finds short third man. No run.",
        ],
        ["Edged towards short third man. No runs."] =
        [
            "Off the edge to short third man. No run.", "Not quite middled. Short third man has it.", "A thick edge, to short third man. Dot ball.",
        ],
        ["Driven straight to covers. No runs."] = ["Handsome drive, straight to cover. Dot ball.", "Cover cuts it off. No run.", "Lovely shot, no reward. Cover has it."],
        ["Cut straight to point. No runs."] =
        [
            "Cut hard, but point stops it. No run.", "Point gets down to it. Dot ball.", "Room to cut, but he finds point. No run.", "Well stopped at point. No run there.",
            "Cracked away, straight to point. No run.", "Hard into the cut, but point is there.", "Point has it before they can think. No run.",
        ],
        ["Flicked straight to square leg. No runs."] =
        [
            "Turned to square leg. Dot ball.", "Square leg hardly has to move. No run.", "Off his hip, straight to square leg. No run.",
        ],
        ["Flicked right to mid wicket. No runs."] = ["Worked to mid wicket. Dot ball.", "Mid wicket is on to it. No run.", "Whipped away, but mid wicket is there. No run."],
        ["Driven straight to extra cover. No runs."] =
        [
            "Crisp drive, but extra cover is there. No run.", "Extra cover fields. Dot ball.", "Leans into it, and finds extra cover. No run.",
        ],
        ["Hit straight to gully. No runs."] = ["Gully snaps it up. No run.", "Played late, but not past gully. No run.", "Guided to gully. Dot ball."],
        ["Flicked to leg gully. No runs."] = ["Leg gully is there for just that. No run.", "Fine off the pads, to leg gully. No run.", "Tickled to leg gully. Dot ball."],
        ["He's edged that. It's dropped at slip!"] = ["Edged, and slip puts it down!", "Slip gets hands to it, but it won't stick!", "A let-off! Slip has dropped him!"],
        ["Edged... and it's dropped at slip!"] = ["Nicked... in and out of slip's hands!", "There's the edge... and slip spills it!", "Chance at slip... and it goes down!"],
        ["Edged, and it falls short of slip. No runs."] =
        [
            "Edged, but it doesn't carry to slip. No run.", "Nicked, and it drops short of slip. Dot ball.", "Soft hands save him. Short of slip. No run.",
        ],
        ["Driven straight to the bowler. No runs."] =
        [
            "Back to the bowler. No run.", "The bowler fields it himself. Dot ball.", "Straight drive, and the bowler has it. No run.",
        ],

        // Defended dots.
        ["Defended back down the pitch. No runs."] = ["Solid defence. No run.", "Blocked back down the pitch. Dot ball.", "Dead bat. No run there."],
        ["Dug out at his feet. No runs."] = ["Right at his toes, and he digs it out. No run.", "Full and straight, dug out. Dot ball.", "Jams the bat down just in time. No run."],
        ["Blocked into the off side. No runs."] =
        [
            "Played down into the off side. No run.", "Defended to the off side. Dot ball.", "Stopped dead on the off side. No run there.",
        ],
        ["Blocked into the leg side. No runs."] =
        [
            "Played down into the leg side. No run.", "Defended to the leg side. Dot ball.", "Stopped dead on the leg side. No run there.",
        ],

        // Singles.
        ["Driven down to long on. One run."] =
        [
            "Down the ground to long on. Single.", "On the drive, and they stroll one to long on.", "Long on sweeps up. One run.", "Long on keeps it to one.",
            "An easy single to long on.", "Knocked down to long on. They take one.", "Long on has it. They take the one on offer.",
        ],
        ["Driven down to long off. One run."] = ["Eased down to long off. Single.", "Long off comes round. Just the one.", "Stroked to long off for one."],
        ["Pulled to deep mid wicket. One run."] =
        [
            "Pulled away for one to deep mid wicket.", "Deep mid wicket cuts it off. One run.", "Swung round to deep mid wicket. Single.",
            "Short, and pulled to deep mid wicket for one.", "Rolls his wrists. One to deep mid wicket.", "Dragged to deep mid wicket. They take one.",
            "Deep mid wicket is there for that shot. One run.",
        ],
        ["Flicked down to fine leg. One run."] =
        [
            "Off the pads, down to fine leg for one.", "Tickled to fine leg. Single.", "Fine leg tidies up. One run.", "Helped on its way to fine leg. One run.",
            "A gentle flick to fine leg. They jog one.", "Down to fine leg, and they change ends. One.", "He turns it fine. One to fine leg.",
        ],
        ["Driven to deep cover. One run."] = ["Out to deep cover for a single.", "Nicely timed, but deep cover is out there. One.", "Deep cover sweeps, and they take one."],
        ["Driven to deep extra cover. One run."] = ["Deep extra cover gathers. One run.", "Leans on it. One to deep extra cover.", "Through to deep extra cover. Single."],
        ["Cut to deep point. One run."] = ["Cut away, and deep point mops up. One run.", "Slapped out to deep point for one.", "Square on the off side. One to deep point."],
        ["Flicked to deep backward square. One run."] =
        [
            "Clipped to deep backward square. Single.", "Deep backward square comes in. One run.", "Off his legs to deep backward square. One.",
        ],
        ["Glided down to third man. One run."] =
        [
            "Run down to third man. Single.", "Third man gets some exercise. One run.", "Late, and fine. One to third man.", "Plays it late. Third man fields, one run.",
            "A dab to third man, and they jog one.", "Guided to third man for a single.", "Opens the face. They take one to third man.",
        ],
        ["Pushed towards mid off. One run."] =
        [
            "Tip and run to mid off. Single.", "Called early, and they steal one to mid off.", "Mid off comes in, too late. One run.",
            "Soft hands. Mid off can't stop the single.", "Pushed at mid off, and they're quick. One.", "Mid off has to hurry. They're home for one.",
            "A yard too deep at mid off. One run.",
        ],
        ["Pushed towards mid on. One run."] = ["Dropped short of mid on. Quick single.", "They take on mid on, and make it. One run.", "Nudged towards mid on for one."],
        ["Pushed towards covers. One run."] = ["Into the covers, and they're off. One run.", "Good call! One to the covers.", "Short of cover, and they're across. Single."],
        ["Tapped towards extra cover. One run."] =
        [
            "Tapped to extra cover, and off they go. One.", "Placed short of extra cover. Single.", "Extra cover can't prevent the single.",
        ],
        ["Dabbed towards point. One run."] =
        [
            "Dabbed to point, and they scurry one.", "Point swoops, but they're home. One run.", "Dropped in front of point. Single.",
            "Soft hands towards point. They pinch one.", "Point is a step too deep. One run.", "A little dab, a quick call. One to point.", "Point hurries in. They get one.",
        ],
        ["Worked towards mid wicket. One run."] = ["Turned to mid wicket for a single.", "Off his toes to mid wicket. One run.", "Mid wicket is too deep, so they take one."],
        ["Tucked towards square leg. One run."] = ["Off the hip to square leg for one.", "Nudged to square leg. Single.", "Square leg fields, but they're through. One."],
        ["Steered towards backward point. One run."] =
        [
            "Steered to backward point for a single.", "Backward point fields, but they're through. One.", "Played late to backward point. One run.",
        ],
        ["Glanced towards backward square leg. One run."] =
        [
            "Glanced to backward square leg. Single.", "Backward square leg hurries in. One run.", "Just a glance to backward square leg. One.",
        ],

        // Dropped catches for one.
        ["Dropped at long on! One run."] = ["Long on puts it down! They take one.", "In the air... and long on drops it! One run.", "Long on had it, and lost it! Single."],
        ["Dropped at long off! One run."] = ["A chance at long off... spilled! One run.", "Long off can't hold on! They get one.", "In and out at long off! One run."],
        ["Dropped at deep mid wicket! One run."] =
        [
            "Deep mid wicket spills it! One run.", "Up... and down at deep mid wicket! One run.", "Put down at deep mid wicket! They run one.",
        ],
        ["Dropped at fine leg! One run."] = ["Fine leg lets him off! One run.", "Under it at fine leg... dropped! Single.", "Fine leg gets there, and drops it! One run."],
        ["Dropped at deep cover! One run."] =
        [
            "Deep cover drops him! One run.", "Through deep cover's hands! They take one.", "Should be out! Deep cover spills it. One run.",
        ],
        ["Dropped at deep extra cover! One run."] =
        [
            "Deep extra cover can't hold it! One run.", "A life at deep extra cover! They run one.", "Deep extra cover gets two hands to it! One.",
        ],
        ["Dropped at deep point! One run."] =
        [
            "Oh no, deep point! Down it goes. One run.", "Spilled at deep point! They take one.", "Deep point will want that back! One run.",
        ],
        ["Dropped at deep backward square! One run."] =
        [
            "Deep backward square drops it! One run.", "Put down at deep backward square! Single.", "A let-off at deep backward square! One run.",
        ],
        ["Dropped at third man! One run."] = ["Third man lets it slip! One run.", "High to third man... and dropped! One run.", "Third man puts him down! They get one."],

        // Defended singles.
        ["Defended onto the leg side. Quick single."] =
        [
            "Dabbed into the leg side. Quick single.", "Nudged to leg, and they scamper one.", "Soft hands on the leg side. Single.",
            "Dropped into the leg side. They run one.", "Tapped into the leg side, and away. Single.", "Pushed into the leg side for a single.",
            "Just a nudge to leg, and they take one.",
        ],
        ["Defended onto the off side. Quick single."] =
        [
            "Dabbed into the off side. Quick single.", "Pushed to off, and they scamper one.", "Soft hands on the off side. Single.",
            "Dropped into the off side. They run one.", "Tapped into the off side, and away. Single.", "Steered into the off side for a single.",
            "Just a push to off, and they take one.",
        ],

        // Twos.
        ["Driven past mid on. Two runs!"] = ["Beats mid on. They come back for two.", "Wide of mid on, and there's two in it.", "Mid on is beaten on the drive. Two runs."],
        ["Driven past mid off. Two runs!"] = ["Driven wide of mid off for two.", "Past mid off, and well run. Two.", "Mid off can't get across. Two runs."],
        ["Driven past covers. Two runs!"] = ["Through the covers for a couple.", "He splits the covers. They run two.", "Cover is beaten. Two runs, easily."],
        ["Pulled past mid wicket. Two runs!"] =
        [
            "Pulled into space past mid wicket. Two.", "Mid wicket can't reach the pull. Two runs.", "Pulled hard past mid wicket, and back for two.",
        ],
        ["Cut past point. Two runs!"] = ["Point can't reach it. Two runs.", "Cut wide of point for two.", "Flashes past point, and they run two."],
        ["Clipped past square leg. Two runs!"] = ["Square leg is beaten. Two runs.", "Past square leg for a couple.", "Off his legs, past square leg. They get two."],
        ["Driven past extra cover. Two runs!"] =
        [
            "Sweetly placed past extra cover. Two runs.", "Extra cover is beaten. They turn for two.", "Driven wide of extra cover for two.",
        ],
        ["Driven down to long on - Two runs!"] =
        [
            "Two to long on, run hard.", "They turn at once, and beat long on's arm. Two.", "A gentle drive to long on, and back for two.",
        ],
        ["Driven down to long off - Two runs!"] = ["They test long off's arm, and get two.", "Down to long off for a couple.", "Softly hit to long off. Time for two."],
        ["Pulled to deep mid wicket - Two runs!"] =
        [
            "They see two to deep mid wicket, and take it.", "Not middled, so there's two to deep mid wicket.", "Deep mid wicket has to come in. Two runs.",
        ],
        ["Driven to deep cover - Two runs!"] =
        [
            "Good running! Two to deep cover.", "Deep cover has a long way to come. Two runs.", "Not hit hard, so there's two to deep cover.",
        ],
        ["Driven to deep extra cover - Two runs!"] =
        [
            "Two to deep extra cover, and hard run.", "Deep extra cover hurries in. Two runs.", "They want a second to deep extra cover. Two!",
        ],
        ["Cut to deep point - Two runs!"] =
        [
            "They beat deep point's throw. Two runs.", "Square to deep point, and back for two.", "Deep point is in no hurry. They are! Two runs.",
        ],
        ["Flicked to deep backward square - Two runs!"] =
        [
            "Whipped to deep backward square. Two runs.", "A couple to deep backward square.", "Two, on deep backward square's arm.",
        ],
        ["Glided down to third man - Two runs!"] =
        [
            "Third man has to come in for it. Two runs.", "Sharp running! Two to third man.", "Steered to third man, and they're back for two.",
        ],
        ["Thick edge, down to third man - Two runs!"] =
        [
            "Off the edge, wide of third man. Two runs.", "Not where he meant it. Two to third man.", "It squirts to third man. They get two.",
        ],
        ["Flicked down to fine leg - Two runs!"] =
        [
            "A couple to fine leg, off his pads.", "Fine leg has to run in. They come back. Two.", "Quick between the wickets! Two to fine leg.",
        ],
        ["Dropped at long on! Two runs."] = ["Long on drops it, and they run two!", "Down it goes at long on! They get two.", "Long on spills the catch! Two runs."],
        ["Dropped at long off! Two runs."] = ["Long off grasses it! They take two.", "It bursts through long off! Two runs.", "Long off gets there, but drops it! Two."],
        ["Dropped at deep mid wicket! Two runs."] =
        [
            "Deep mid wicket lets it go! Two runs.", "A life at deep mid wicket, and two runs!", "Deep mid wicket drops it! They're back for two.",
        ],
        ["Dropped at fine leg! Two runs."] = ["Fine leg spills it, and they take two!", "Put down at fine leg! Two runs.", "He had time at fine leg, and drops it! Two."],
        ["Dropped at deep cover! Two runs."] =
        [
            "Deep cover gets a hand to it! Two runs.", "It won't stick at deep cover! They run two.", "Deep cover puts it down! Two runs.",
        ],
        ["Dropped at deep extra cover! Two runs."] =
        [
            "Spilled at deep extra cover! Two runs.", "Deep extra cover drops him! They get two.", "It pops out at deep extra cover! Two runs.",
        ],
        ["Dropped at deep point! Two runs."] =
        [
            "Deep point drops it! They come back for two.", "A chance at deep point... gone! Two runs.", "Deep point can't cling on! Two runs.",
        ],
        ["Dropped at deep backward square! Two runs."] =
        [
            "Deep backward square spills it! Two runs.", "Down at deep backward square! They run two.", "In and out at deep backward square! Two.",
        ],
        ["Dropped at third man! Two runs."] = ["Third man drops it, and they take two!", "Third man won't sleep tonight! Two runs.", "Up to third man... spilled! Two runs."],
        ["Placed into the off side. Two runs."] = ["Into the gap on the off side. Two runs.", "Off side, and they take two.", "A couple into the off side."],
        ["Placed into the leg side. Two runs."] = ["Into the gap on the leg side. Two runs.", "Worked into the leg side for a couple.", "Leg side, and they're back for two."],

        // Threes.
        ["Driven down to long on - Three runs!"] = ["Three to long on! Every one of them earned.", "They run three on long on's arm!", "And back again! Three to long on!"],
        ["Driven down to long off - Three runs!"] = ["All run! Three to long off.", "They keep going! Three to long off!", "Long off's throw is a long time coming. Three!"],
        ["Pulled to deep mid wicket - Three runs!"] =
        [
            "Three, run hard, to deep mid wicket!", "They turn for a third to deep mid wicket!", "Deep mid wicket saves the four. Three runs!",
        ],
        ["Driven to deep cover - Three runs!"] =
        [
            "They want a third to deep cover, and get it!", "Fit men, these! Three to deep cover!", "Deep cover hurries, and so do they. Three!",
        ],
        ["Driven to deep extra cover - Three runs!"] =
        [
            "Three to deep extra cover. Lungs of iron!", "Deep extra cover cuts off the four. Three!", "There, back, there! Three to deep extra cover!",
        ],
        ["Cut to deep point - Three runs!"] =
        [
            "Three to deep point, and out of breath!", "Deep point stops it short of the rope. Three!", "They steal a third on deep point's throw!",
        ],
        ["Flicked to deep backward square - Three runs!"] =
        [
            "Three runs to deep backward square!", "Deep backward square saves one. Three runs!", "One, two, three to deep backward square!",
        ],
        ["Glided down to third man - Three runs!"] =
        [
            "Third man stops the four, but not the three!", "One, two... yes, three to third man!", "Three to third man! You don't see that often.",
        ],
        ["Flicked down to fine leg - Three runs!"] = ["Fine leg keeps it in. Three runs!", "Three down to fine leg, at full tilt!", "They come back for a third to fine leg!"],
        ["Placed into the off side. Three runs."] =
        [
            "Into space on the off side. All run, three.", "Three into the off side. Good placing.", "Off side, and they never stop running. Three.",
        ],
        ["Placed into the leg side. Three runs."] =
        [
            "Into space on the leg side. All run, three.", "Three into the leg side. Good placing.", "Leg side, and they never stop running. Three.",
        ],

        // Sixes.
        ["Smashed over long on! Six!"] = ["Launched over long on! Six!", "Into the stands over long on! Six!", "Huge hit over long on. Six!"],
        ["Smashed over long off! Six!"] = ["Lofted over long off! Six!", "Clean over long off! Six!", "Huge! Over long off and into the crowd! Six!"],
        ["Smashed over deep mid wicket! Six!"] = ["Heaved over deep mid wicket! Six!", "Cow corner, all the way! Six!", "Into the stands at deep mid wicket! Six!"],
        ["He's flicked it over fine leg's head! Six runs!"] = ["Flicked over fine leg! Six!", "Whipped over fine leg for six!", "Over fine leg and into the crowd! Six!"],
        ["He's cut that over deep point! Six runs!"] =
        [
            "Cut over deep point, and over the rope! Six!", "Carved over deep point for six!", "Who hits sixes there? Over deep point!",
        ],
        ["Pulled over deep backward square! Six runs!"] =
        [
            "Swung over deep backward square! Six!", "Pulled, and it just keeps going! Six!", "Short ball, short work! Pulled for six!",
        ],
        ["Smashed over cover! Six runs!"] = ["Over cover, inside out! Six!", "Struck over cover for six!", "Over cover and into the crowd! Six!"],
        ["Smashed over point! Six runs!"] = ["Slashed over point! Six!", "Over point, and over the rope! Six!", "A huge slash over point! Six!"],
        ["Upper cut over third man. Six!"] = ["Ramped over third man! Six!", "Uses the bounce. Over third man for six!", "What a touch! Upper cut for six!"],
        ["Smashed over the bowler's head. Six runs!"] =
        [
            "Back over the bowler's head! Six!", "Clean as a whistle, dead straight! Six!", "Straight as an arrow, and over the rope! Six!",
        ],

        // Fours.
        ["Glided down to third man. Four!"] = ["So late, so fine! Four to third man!", "No third man, and it runs away for four!", "Opens the face, and it's gone for four!"],
        ["Worked down to fine leg. Four!"] = ["Nobody down at fine leg! Four!", "Off his pads, and away fine. Four!", "Too straight, and it's worked fine for four!"],
        ["Over point! Four runs!"] = ["Lifted over point! Four!", "Up and over point. Four!", "Over point, and nobody out there! Four!"],
        ["Over the covers. Four runs!"] = ["Lofted over the covers. Four!", "Over the covers, with a bit to spare! Four!", "He goes up and over the covers. Four!"],
        ["Over midwicket! Four runs!"] = ["Chipped over midwicket! Four!", "No deep midwicket! Up and over for four!", "Swung over midwicket. Four!"],
        ["Hit straight back over mid on. Four runs!"] = ["Lifted over mid on. Four!", "Over mid on, and there's no long on! Four!", "Straight and high, over mid on. Four!"],
        ["Hit straight back over mid off. Four runs!"] =
        [
            "Chipped over mid off, and away. Four!", "Over mid off, and there's no long off! Four!", "He backs himself over mid off. Four!",
        ],
        ["Flicked over square leg. Four runs!"] = ["Picked up over square leg! Four!", "All wrists, over square leg. Four!", "Flicked in the air, over square leg! Four!"],
        ["Smashed over extra! Four runs!"] = ["Over extra cover! Four!", "Thumped over extra! Four!", "Over extra, and nobody behind him! Four!"],
        ["Finds the gap between midwicket & long on. Four!"] =
        [
            "Between midwicket and long on! Four!", "Bisects midwicket and long on. Four!", "Midwicket or long on? Neither! Four!",
        ],
        ["Smashed over the bowler! Four runs!"] = ["Back over the bowler! Four!", "Lofted straight, over the bowler. Four!", "The bowler feels the draught! Four!"],
        ["Straight back past the bowler! Four runs!"] = ["Past the bowler, all the way. Four!", "As straight as a ruler! Four!", "Straight drive! Nobody gets there. Four!"],
        ["That's over the keeper's head! Four runs!"] =
        [
            "Scooped over the keeper! Four!", "Over the keeper, and away to the rope! Four!", "Cheeky! Over the keeper's head for four!",
        ],
        ["Edged past the slips. Four!"] = ["Edged, and it races away. Four!", "Off the edge, past the slips. Four!", "Not the shot he drew. Edged for four!"],
        ["Edged, and it beats keeper and slip! Four!"] =
        [
            "Between keeper and slip! Four!", "Keeper? Slip? Neither gets it! Four!", "Edged, and it splits keeper and slip. Four!",
        ],
        ["Edged, and it flies over slip's head! Four!"] = ["A top edge, over slip! Four!", "Too high for slip! Four!", "Up off the edge, over slip's head! Four!"],
        ["Cut past point. Four!"] = ["Cut away for four!", "Cracked past point! Four!", "Width, and it's cut past point. Four!"],
        ["Driven through the covers. Four!"] = ["Shot! Through the covers for four!", "Threaded through the covers. Four!", "Cover drive, and it's all timing! Four!"],
        ["Pulled through mid wicket. Four!"] = ["Pulled hard, and away! Four!", "Short, and punished through mid wicket. Four!", "Through mid wicket like a bullet! Four!"],
        ["Clipped through square leg. Four!"] =
        [
            "Off his toes, through square leg. Four!", "Clipped off the pads, and away for four!", "A flick of the wrists! Square leg, four!",
        ],

        // Caught.
        ["Caught at deep third man!"] = ["Up in the air... deep third man has it!", "Deep third man gets round to it. Caught!", "Safe hands at deep third man! Out!"],
        ["Caught at silly point!"] = ["Bat, pad, silly point! Out!", "Silly point, clever catch! Out!", "Snapped up at silly point!"],
        ["Caught at short third man!"] = ["Short third man takes it! Out!", "Sliced to short third man! Caught!", "It loops to short third man! Gone!"],
        ["Caught at mid off!"] = ["Mid off takes it! Out!", "Straight up to mid off. Caught!", "Not off the middle. Mid off holds it!"],
        ["Caught at mid on!"] = ["Mid on swallows it! Out!", "Chipped to mid on. Caught!", "A gift for mid on! Out!"],
        ["Caught at first slip!"] = ["First slip pouches it! Out!", "Edged, and first slip has it!", "That's why he stands there! First slip, out!"],
        ["Caught at second slip!"] = ["Second slip holds on! Out!", "Flies to second slip... taken!", "Nicked, and second slip has it!"],
        ["Caught at third slip!"] = ["Third slip clings on! Out!", "Thick edge to third slip. Caught!", "Wide of the others, but not of third slip!"],
        ["Caught at gully!"] = ["Gully grabs it! Out!", "Flies to gully... and he hangs on!", "Sliced hard to gully, and held! Out!"],
        ["Caught at leg gully!"] = ["Leg gully has it! The trap works!", "Flicked in the air to leg gully! Out!", "Leg gully, of all places! Caught!"],
        ["Caught at point!"] = ["Point takes a sharp one! Out!", "Cut in the air... straight to point! Out!", "Right to point, and he won't drop those!"],
        ["Caught at square leg!"] = ["Square leg takes it! Out!", "Up in the air to square leg. Caught!", "He'd like that again! Square leg has it!"],
        ["Caught at deep extra cover!"] = ["Deep extra cover gets under it! Out!", "Lofted, but not far enough! Deep extra cover!", "Deep extra cover holds it! Out!"],
        ["Caught at extra cover!"] = ["Extra cover snaffles it! Out!", "Driven in the air to extra cover! Out!", "On the up, and extra cover takes it!"],
        ["Caught at deep point!"] = ["Deep point takes it! Out!", "Cut high to deep point. Caught!", "Deep point steadies himself... out!"],
        ["Caught at deep square leg!"] = ["Swept up by deep square leg! Out!", "High to deep square leg... taken!", "Deep square leg was put there for that! Out!"],
        ["Caught at long off!"] = ["Long off waits... and takes it! Out!", "Not enough on it! Long off holds on!", "He went for glory. Long off has the ball!"],
        ["Caught at long on!"] = ["Long on settles under it... out!", "Up, up... and into long on's hands!", "Straight down long on's throat! Out!"],
        ["Caught at deep mid wicket!"] = ["Deep mid wicket takes it! Out!", "Not quite over deep mid wicket! Out!", "Safe as houses at deep mid wicket! Out!"],
        ["Caught at deep cover!"] = ["Deep cover judges it well! Out!", "Sliced high to deep cover. Caught!", "It hangs in the air... deep cover has it!"],
        ["Caught at deep backward square!"] = ["Pulled to deep backward square. Caught!", "Deep backward square takes it! Out!", "Straight to deep backward square! Gone!"],
        ["Caught at fine leg!"] = ["Top edge... fine leg comes in... out!", "Fine leg takes it! Out!", "Down to fine leg, but in the air! Caught!"],
        ["Caught at cover!"] = ["Cover holds it! Out!", "Drives too early, straight to cover. Out!", "Straight into cover's hands! Out!"],
        ["Caught at mid wicket!"] = ["Mid wicket takes it! Out!", "Clipped in the air to mid wicket. Out!", "Into mid wicket's hands! Caught!"],
        ["Caught at backward point!"] = ["Backward point plucks it! Out!", "Slashed to backward point, and held!", "Nobody beats backward point there! Out!"],
        ["Caught at backward square leg!"] =
        [
            "Backward square leg takes it! Out!", "Round to backward square leg, and caught! Out!", "In the air to backward square leg! Gone!",
        ],
        ["Caught at short fine leg!"] = ["Short fine leg takes it! Out!", "It balloons to short fine leg! Caught!", "An easy one for short fine leg! Out!"],
        ["Caught at short leg!"] = ["Short leg clutches it! Out!", "Inside edge, pad, short leg! Out!", "What reflexes at short leg! Out!"],
        ["Caught at silly mid off!"] = ["Silly mid off takes it! Out!", "Pushed at it, and silly mid off has it!", "Brave place, fine catch! Silly mid off!"],
        ["Caught at silly mid on!"] = ["Silly mid on takes it! Out!", "Off the pad? No, bat! Silly mid on has it!", "Right under his nose! Silly mid on takes it!"],
        ["Caught at leg slip!"] = ["Leg slip takes it! Out!", "Glanced, and leg slip was waiting!", "A fine touch, straight to leg slip! Out!"],

        // Other.
        ["Review successful. Not out!"] = ["Overturned! Not out!", "The review works! Not out!", "Decision reversed. Not out!"],
        ["Good delivery! He's missed that completely!"] =
        [
            "Beaten all ends up!", "Played and missed! Great delivery.", "Too good! Missed it completely.", "Swing and a miss!", "Beats the bat! Well bowled.",
            "Just past the bat. Good ball!", "He can't lay bat on that one.",
        ],
        ["Let's get started!"] = ["Here we go!", "Off we go! The innings begins.", "Play! The innings is under way."],
    };
}
