namespace Kestova.Screens;

public static partial class CommentaryWordings
{
    /// <summary>Two more for a ball that matters, each with a player's name.</summary>
    public static readonly Dictionary<string, string[]> Named = new()
    {
        // Bowled and LBW.
        ["Clean bowled!"] = ["{bowler} bowls him! Clean bowled!", "{batter} is clean bowled!"],
        ["Completely beaten! Bowled!"] = ["{bowler} beats him all ends up! Bowled!", "{batter} plays all round it. Bowled!"],
        ["Right through him! Out!"] = ["{bowler} goes right through him! Out!", "{batter} leaves the gate open. Bowled!"],
        ["What a delivery! Bowled!"] = ["{bowler} produces a beauty! Bowled!", "Nothing {batter} could do! Bowled!"],
        ["Hit on the pad, right in front! LBW!"] = ["{bowler} traps him in front! LBW!", "{batter} is caught on the crease! LBW!"],
        ["He's missed that completely! LBW!"] = ["{bowler} beats the bat! LBW!", "{batter} misses a straight one! LBW!"],

        // Run outs.
        ["Run out... That's good fielding in the deep!"] = ["{batter} is run out from the deep!", "{batter} took on the deep. Run out!"],
        ["A sharp throw from the deep and he's run out!"] = ["What a throw from the deep! {batter} is out!", "{batter} can't beat the throw from the deep!"],
        ["Direct hit! That's out!"] = ["Direct hit! {batter} is run out!", "{batter} is short. Direct hit, run out!"],
        ["Sent back, but too late! Run out!"] = ["{batter} is sent back. Too late! Run out!", "No way back for {batter}! Run out!"],
        ["A mix-up, and he's run out by yards!"] = ["A mix-up, and {batter} is run out!", "{batter} is stranded! Run out by yards!"],
        ["Sharp work in the ring! He's run out!"] = ["{batter} is run out by the ring!", "The ring is too quick for {batter}! Run out!"],
        ["Quick throw from the ring. Run out!"] = ["{batter} is beaten by the throw! Run out!", "{batter} took a risk. Run out!"],

        // Caught and bowled.
        ["Caught and bowled!"] = ["{bowler} takes it himself! Out!", "{batter} is caught and bowled!"],
        ["Straight back to the bowler! Caught and bowled!"] = ["Straight back to {bowler}, and he holds it!", "{batter} hits it back to the bowler. Caught!"],

        // Caught behind.
        ["Caught behind the wicket!"] = ["{batter} is caught behind!", "{bowler} has him caught behind!"],
        ["Edged... and the keeper takes it!"] = ["{batter} edges it to the keeper!", "{bowler} finds the edge! Keeper takes it!"],

        // Sixes.
        ["Smashed over long on! Six!"] = ["{batter} launches it over long on! Six!", "{bowler} is sent over long on. Six!"],
        ["Smashed over long off! Six!"] = ["{batter} lifts it over long off! Six!", "{bowler} disappears over long off! Six!"],
        ["Smashed over deep mid wicket! Six!"] = ["{batter} clears deep mid wicket! Six!", "{bowler} is heaved over deep mid wicket! Six!"],
        ["He's flicked it over fine leg's head! Six runs!"] = ["{batter} flicks it over fine leg! Six!", "{bowler} is flicked over fine leg! Six!"],
        ["He's cut that over deep point! Six runs!"] = ["{batter} carves it over deep point! Six!", "{bowler} is cut over deep point! Six!"],
        ["Pulled over deep backward square! Six runs!"] = ["{batter} pulls it high, and it's six!", "{bowler} drops short, and it's pulled for six!"],
        ["Smashed over cover! Six runs!"] = ["{batter} goes inside out over cover! Six!", "{bowler} is hit over cover! Six!"],
        ["Smashed over point! Six runs!"] = ["{batter} slashes it over point! Six!", "{bowler} is slashed over point! Six!"],
        ["Upper cut over third man. Six!"] = ["{batter} ramps it over third man! Six!", "{bowler} is upper cut for six!"],
        ["Smashed over the bowler's head. Six runs!"] = ["{batter} sends it back over the bowler. Six!", "Straight back over {bowler}'s head! Six!"],

        // Fours.
        ["Glided down to third man. Four!"] = ["{batter} glides it down to third man. Four!", "{bowler} is steered to third man. Four!"],
        ["Worked down to fine leg. Four!"] = ["{batter} works it to fine leg. Four!", "{bowler} strays, and it's worked fine. Four!"],
        ["Over point! Four runs!"] = ["{batter} lifts it over point! Four!", "{bowler} is chipped over point! Four!"],
        ["Over the covers. Four runs!"] = ["{batter} lofts it over the covers. Four!", "{bowler} is lofted over the covers. Four!"],
        ["Over midwicket! Four runs!"] = ["{batter} swings it over midwicket! Four!", "{bowler} is swung over midwicket! Four!"],
        ["Hit straight back over mid on. Four runs!"] = ["{batter} clears mid on! Four!", "{bowler} goes over mid on's head. Four!"],
        ["Hit straight back over mid off. Four runs!"] = ["{batter} clears mid off! Four!", "{bowler} is lifted over mid off. Four!"],
        ["Flicked over square leg. Four runs!"] = ["{batter} flicks it over square leg! Four!", "{bowler} is picked up over square leg. Four!"],
        ["Smashed over extra! Four runs!"] = ["{batter} thumps it over extra! Four!", "{bowler} is thumped over extra! Four!"],
        ["Finds the gap between midwicket & long on. Four!"] = ["{batter} splits midwicket and long on. Four!", "{batter} pierces midwicket and long on. Four!"],
        ["Smashed over the bowler! Four runs!"] = ["{batter} drills it over the bowler! Four!", "Over {bowler}'s head, and away! Four!"],
        ["Straight back past the bowler! Four runs!"] = ["{batter} drives it past the bowler! Four!", "Past {bowler} before he can bend! Four!"],
        ["That's over the keeper's head! Four runs!"] = ["{batter} scoops it over the keeper! Four!", "{bowler} is scooped over the keeper! Four!"],
        ["Edged past the slips. Four!"] = ["{batter} edges it past the slips. Four!", "{bowler} finds the edge, but it's four!"],
        ["Edged, and it beats keeper and slip! Four!"] = ["{batter} edges between keeper and slip. Four!", "{bowler} can't believe it! Edged for four!"],
        ["Edged, and it flies over slip's head! Four!"] = ["{batter} edges it over slip! Four!", "Over slip! {bowler} deserved better. Four!"],
        ["Cut past point. Four!"] = ["{batter} cuts it past point. Four!", "{bowler} gives him width. Cut for four!"],
        ["Driven through the covers. Four!"] = ["{batter} drives through the covers. Four!", "{bowler} is driven through the covers. Four!"],
        ["Pulled through mid wicket. Four!"] = ["{batter} pulls it through mid wicket. Four!", "{bowler} drops short. Pulled for four!"],
        ["Clipped through square leg. Four!"] = ["{batter} clips it through square leg. Four!", "{bowler} is too straight. Clipped for four!"],

        // Caught.
        ["Caught at deep third man!"] = ["{batter} holes out to deep third man!", "{bowler} strikes! Caught at deep third man!"],
        ["Caught at silly point!"] = ["{batter} pops it up to silly point!", "{bowler} has him caught at silly point!"],
        ["Caught at short third man!"] = ["{batter} slices it to short third man!", "{bowler} has him! Caught at short third man!"],
        ["Caught at mid off!"] = ["{batter} picks out mid off!", "{bowler} has him caught at mid off!"],
        ["Caught at mid on!"] = ["{batter} chips it to mid on!", "{bowler} has him! Mid on takes it!"],
        ["Caught at first slip!"] = ["{batter} edges it to first slip!", "{bowler} finds the edge! First slip has it!"],
        ["Caught at second slip!"] = ["{batter} nicks it to second slip!", "{bowler} finds the edge! Second slip has it!"],
        ["Caught at third slip!"] = ["{batter} edges it to third slip!", "{bowler} strikes! Taken at third slip!"],
        ["Caught at gully!"] = ["{batter} steers it to gully. Caught!", "{bowler} has him caught at gully!"],
        ["Caught at leg gully!"] = ["{batter} flicks it to leg gully!", "{bowler} sets the trap! Leg gully takes it!"],
        ["Caught at point!"] = ["{batter} cuts it straight to point!", "{bowler} has him caught at point!"],
        ["Caught at square leg!"] = ["{batter} finds square leg. Caught!", "{bowler} has him caught at square leg!"],
        ["Caught at deep extra cover!"] = ["{batter} holes out to deep extra cover!", "{bowler} has him at deep extra cover!"],
        ["Caught at extra cover!"] = ["{batter} drives it to extra cover. Caught!", "{bowler} has him caught at extra cover!"],
        ["Caught at deep point!"] = ["{batter} holes out to deep point!", "{bowler} strikes! Deep point takes it!"],
        ["Caught at deep square leg!"] = ["{batter} holes out to deep square leg!", "{bowler} has him at deep square leg!"],
        ["Caught at long off!"] = ["{batter} holes out to long off!", "{bowler} gets his man! Taken at long off!"],
        ["Caught at long on!"] = ["{batter} holes out to long on!", "{bowler} tempts him! Long on takes it!"],
        ["Caught at deep mid wicket!"] = ["{batter} holes out to deep mid wicket!", "{bowler} has him at deep mid wicket!"],
        ["Caught at deep cover!"] = ["{batter} holes out to deep cover!", "{bowler} strikes! Deep cover holds it!"],
        ["Caught at deep backward square!"] = ["{batter} holes out to deep backward square!", "{bowler} has him at deep backward square!"],
        ["Caught at fine leg!"] = ["{batter} top-edges it to fine leg!", "{bowler} has him! Fine leg takes it!"],
        ["Caught at cover!"] = ["{batter} spoons it to cover. Caught!", "{bowler} has him caught at cover!"],
        ["Caught at mid wicket!"] = ["{batter} finds mid wicket. Caught!", "{bowler} has him caught at mid wicket!"],
        ["Caught at backward point!"] = ["{batter} slashes it to backward point!", "{bowler} strikes! Backward point has it!"],
        ["Caught at backward square leg!"] = ["{batter} picks out backward square leg!", "{bowler} has him at backward square leg!"],
        ["Caught at short fine leg!"] = ["{batter} lobs it to short fine leg!", "{bowler} has him! Short fine leg takes it!"],
        ["Caught at short leg!"] = ["{batter} is caught at short leg!", "{bowler} has him! Short leg takes it!"],
        ["Caught at silly mid off!"] = ["{batter} prods it to silly mid off!", "{bowler} has him caught at silly mid off!"],
        ["Caught at silly mid on!"] = ["{batter} prods it to silly mid on!", "{bowler} has him caught at silly mid on!"],
        ["Caught at leg slip!"] = ["{batter} glances it to leg slip!", "{bowler} has him caught at leg slip!"],
    };

    /// <summary>Nobody blocks while he hits out, so that these are said in place of a defensive line and its others.</summary>
    public static readonly Dictionary<string, string[]> HittingOut = new()
    {
        ["Defended back down the pitch. No runs."] =
        [
            "Can't get it away. Back down the pitch. No run.", "Full and straight. Squeezed back. No run.", "Fired in at his toes. Jammed back. No run.",
            "Mistimed back down the pitch. Dot ball.",
        ],
        ["Blocked into the off side. No runs."] =
        [
            "Toe-ended into the off side. No run.", "Mistimed into the off side. Dot ball.", "Off the bottom edge, to the off side. No run.",
            "Can't time it. Dribbles to the off side. No run.",
        ],
        ["Blocked into the leg side. No runs."] =
        [
            "Toe-ended into the leg side. No run.", "Mistimed into the leg side. Dot ball.", "Off the inside edge, to the leg side. No run.",
            "Can't time it. Dribbles to the leg side. No run.",
        ],
        ["Defended onto the leg side. Quick single."] =
        [
            "Jammed into the leg side. They scamper one.", "Dug out to leg, and they steal a single.", "Can't middle it. Leg side, quick single.",
            "Squeezed into the leg side, and they run one.",
        ],
        ["Defended onto the off side. Quick single."] =
        [
            "Jammed into the off side. They scamper one.", "Dug out to off, and they steal a single.", "Can't middle it. Off side, quick single.",
            "Squeezed into the off side, and they run one.",
        ],
    };

    /// <summary>As earlier versions of the game said it; careers may hold such lines.</summary>
    public static readonly Dictionary<string, string> Older = new()
    {
        ["He's edged that!. It's dropped at slip!"] = "He's edged that. It's dropped at slip!",
        ["That's way down the leg side. WIDE!"] = "That's way down the leg side. Wide!",
        ["Too far outside off, Wide!"] = "Too far outside off. Wide!",
        ["Oh the keeper has missed that, bye!"] = "Oh, the keeper has missed that. Bye!",
        ["Caught at deep third man"] = "Caught at deep third man!",
        ["Caught at point"] = "Caught at point!",
        ["Caught at square leg"] = "Caught at square leg!",
        ["Over point! Four Runs!"] = "Over point! Four runs!",
        ["Over the covers. Four Runs!"] = "Over the covers. Four runs!",
        ["Over midwicket! Four Runs!"] = "Over midwicket! Four runs!",
        ["Hit straight back over mid on. Four Runs!"] = "Hit straight back over mid on. Four runs!",
        ["Hit straight back over mid off. Four Runs!"] = "Hit straight back over mid off. Four runs!",
        ["Flicked over square leg. Four Runs!"] = "Flicked over square leg. Four runs!",
        ["Smashed over extra! Four Runs!"] = "Smashed over extra! Four runs!",
        ["Smashed over the bowler! Four Runs"] = "Smashed over the bowler! Four runs!",
        ["Straight back past the bowler! Four Runs"] = "Straight back past the bowler! Four runs!",
        ["That's over the keeper's head! Four Runs"] = "That's over the keeper's head! Four runs!",
        ["He's flicked it over fine leg's head! Six Runs!"] = "He's flicked it over fine leg's head! Six runs!",
        ["He's cut that over deep point! Six Runs!"] = "He's cut that over deep point! Six runs!",
        ["Pulled over deep backward square! Six Runs!"] = "Pulled over deep backward square! Six runs!",
        ["Smashed over cover! Six Runs!"] = "Smashed over cover! Six runs!",
        ["Smashed over point! Six Runs!"] = "Smashed over point! Six runs!",
        ["Smashed over the bowlers head. Six runs!"] = "Smashed over the bowler's head. Six runs!",
        ["Flicked down to fine leg! Two runs!"] = "Flicked down to fine leg - Two runs!",
        ["Flicked down to fine leg! Three runs!"] = "Flicked down to fine leg - Three runs!",
        ["Caught right in front! LBW!"] = "Hit on the pad, right in front! LBW!",
        ["Driven down to deep mid wicket. One run."] = "Pulled to deep mid wicket. One run.",
        ["Driven down to deep mid wicket - Two runs!"] = "Pulled to deep mid wicket - Two runs!",
        ["Driven down to deep mid wicket - Three runs!"] = "Pulled to deep mid wicket - Three runs!",
        ["Driven to extra cover. One run."] = "Driven to deep extra cover. One run.",
        ["Driven to extra cover - Two runs!"] = "Driven to deep extra cover - Two runs!",
        ["Driven to extra cover - Three runs!"] = "Driven to deep extra cover - Three runs!",
        ["Driven past mid wicket. Two runs!"] = "Pulled past mid wicket. Two runs!",
        ["Driven to the offside. Two runs."] = "Placed into the off side. Two runs.",
        ["Driven to the legside. Two runs."] = "Placed into the leg side. Two runs.",
        ["Driven to the offside. Three runs."] = "Placed into the off side. Three runs.",
        ["Driven to the legside. Three runs."] = "Placed into the leg side. Three runs.",
        ["Square cut over third man. Six!"] = "Upper cut over third man. Six!",
    };
}
