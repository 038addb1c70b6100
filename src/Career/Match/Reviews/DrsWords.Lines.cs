namespace Kestova.Career;

/// <summary>What is said around a review: the players' advice, the replays and the umpire. Lines are picked by their place, so the order counts.</summary>
public static partial class DrsWords
{
    /// <summary>A batter sure that he is not out, by the reason he names.</summary>
    public static readonly Dictionary<DrsAnswer.Answer, string[]> BatterSure = new()
    {
        [DrsAnswer.Answer.OutsideLeg] =
        [
            "That pitched outside leg!",
            "Pitched outside leg, easily!",
            "Outside leg stump, surely!",
        ],
        [DrsAnswer.Answer.OutsideLine] =
        [
            "It hit me outside the line!",
            "I was hit outside off!",
            "Outside off stump, surely!",
        ],
        [DrsAnswer.Answer.Over] =
        [
            "That was going over the top!",
            "Way too high, surely!",
            "That was bouncing over!",
        ],
        [DrsAnswer.Answer.DownLeg] =
        [
            "Going down leg, no doubt!",
            "That's missing leg stump!",
            "Sliding down leg, I'm sure!",
        ],
        [DrsAnswer.Answer.PastOff] =
        [
            "Missing off stump easily!",
            "That was going past off!",
            "Turning past off stump!",
        ],
    };

    /// <summary>A batter in doubt, by the reason he names.</summary>
    public static readonly Dictionary<DrsAnswer.Answer, string[]> BatterUnsure = new()
    {
        [DrsAnswer.Answer.OutsideLeg] =
        [
            "Maybe it pitched outside leg?",
            "Not sure. Pitched outside leg?",
            "Close. Could have pitched outside.",
        ],
        [DrsAnswer.Answer.OutsideLine] =
        [
            "Not sure. Outside the line?",
            "Maybe it hit me outside off?",
            "Close. Could be outside the line.",
        ],
        [DrsAnswer.Answer.Over] =
        [
            "Not sure. Might be going over?",
            "Maybe it was too high?",
            "Close. Could be bouncing over.",
        ],
        [DrsAnswer.Answer.DownLeg] =
        [
            "Close. Could be missing leg.",
            "Not sure. Going down leg?",
            "Maybe it was sliding down leg?",
        ],
        [DrsAnswer.Answer.PastOff] =
        [
            "Not sure. Missing off?",
            "Maybe it was going past off?",
            "Close. Could be missing off.",
        ],
    };

    /// <summary>A batter who knows he is out.</summary>
    public static readonly string[] BatterAgrees =
    [
        "Fair enough, I'm out.",
        "He's got me there.",
        "That's out. Save the review.",
        "Looked out to me.",
    ];

    /// <summary>A keeper sure that he is out, by what he claims.</summary>
    public static readonly Dictionary<DrsAnswer.Sure, string[]> KeeperSure = new()
    {
        [DrsAnswer.Sure.Plumb] =
        [
            "That's plumb!",
            "Hitting middle, go for it!",
            "Dead in front! Review it!",
            "Crashing into the stumps!",
        ],
        [DrsAnswer.Sure.Hitting] =
        [
            "That's hitting the stumps!",
            "Going on to hit, go for it!",
            "That was hitting! Review it!",
        ],
        [DrsAnswer.Sure.InFront] =
        [
            "Dead in front! Review it!",
            "Hit him right in front!",
            "Right in line, go for it!",
        ],
    };

    /// <summary>A keeper in doubt, by the reason he fears.</summary>
    public static readonly Dictionary<DrsAnswer.Answer, string[]> KeeperUnsure = new()
    {
        [DrsAnswer.Answer.OutsideLeg] =
        [
            "Close. Might have pitched outside leg.",
            "Maybe. Pitched outside leg?",
            "Tough one. Could be outside leg.",
        ],
        [DrsAnswer.Answer.OutsideLine] =
        [
            "Close. Might be outside the line.",
            "Maybe. Hit him outside off?",
            "Tough one. Could be outside the line.",
        ],
        [DrsAnswer.Answer.Over] =
        [
            "Close. Might be going over.",
            "Maybe. Could be a touch high.",
            "Tough one. Might be bouncing over.",
        ],
        [DrsAnswer.Answer.DownLeg] =
        [
            "Could be clipping leg.",
            "Close. Might be missing leg.",
            "Tough one. Could be sliding down leg.",
        ],
        [DrsAnswer.Answer.PastOff] =
        [
            "Close. Might be missing off.",
            "Maybe. Could be going past off.",
            "Tough one. Might be past off.",
        ],
    };

    /// <summary>A keeper who thinks the umpire is right.</summary>
    public static readonly Dictionary<DrsAnswer.Answer, string[]> KeeperAgrees = new()
    {
        [DrsAnswer.Answer.OutsideLeg] =
        [
            "Pitched outside leg. Leave it.",
            "That was outside leg.",
            "Pitched outside leg, I think.",
        ],
        [DrsAnswer.Answer.OutsideLine] =
        [
            "He was outside the line.",
            "Hit him outside off.",
            "Outside the line, leave it.",
        ],
        [DrsAnswer.Answer.Over] =
        [
            "Too high, I think.",
            "Going over the top.",
            "That was bouncing over.",
        ],
        [DrsAnswer.Answer.DownLeg] =
        [
            "Going down leg, leave it.",
            "Missing leg, I reckon.",
            "Sliding down leg.",
        ],
        [DrsAnswer.Answer.PastOff] =
        [
            "Missing off, leave it.",
            "Going past off stump.",
            "Turned past off, I think.",
        ],
    };

    /// <summary>Past off stump without any turn.</summary>
    public static readonly string[] SeamBatterSurePastOff =
    [
        "Missing off stump easily!",
        "That was going past off!",
        "Going well past off stump!",
    ];

    /// <summary>Past off stump without any turn.</summary>
    public static readonly string[] SeamKeeperAgreesPastOff =
    [
        "Missing off, leave it.",
        "Going past off stump.",
        "Past off stump, I think.",
    ];

    /// <summary>What the replays show, by the answer.</summary>
    public static readonly Dictionary<DrsAnswer.Answer, string[]> Replays = new()
    {
        [DrsAnswer.Answer.Plumb] =
        [
            "Replays show that was hitting.",
            "Replays show that was plumb.",
            "Replays say hitting the stumps.",
        ],
        [DrsAnswer.Answer.Clipping] =
        [
            "Replays show it was just clipping.",
            "Replays show it was clipping the stumps.",
            "Replays say umpire's call.",
        ],
        [DrsAnswer.Answer.ImpactClose] =
        [
            "Replays say umpire's call on impact.",
            "Replays show the impact was very close.",
            "Replays say umpire's call.",
        ],
        [DrsAnswer.Answer.OutsideLeg] =
        [
            "Replays show it pitched outside leg!",
            "Replays say it pitched outside leg!",
            "Replays show it was outside leg!",
        ],
        [DrsAnswer.Answer.OutsideLine] =
        [
            "Replays show it hit him outside the line!",
            "Replays say the impact was outside!",
            "Replays show it was outside the line!",
        ],
        [DrsAnswer.Answer.Over] =
        [
            "Replays show it was going over!",
            "Replays say it was bouncing over!",
            "Replays show it was too high!",
        ],
        [DrsAnswer.Answer.DownLeg] =
        [
            "Replays show it was missing leg!",
            "Replays say it was going down leg!",
            "Replays show it was sliding down leg!",
        ],
        [DrsAnswer.Answer.PastOff] =
        [
            "Replays show it was missing off!",
            "Replays say it was going past off!",
            "Replays show it was missing off stump!",
        ],
    };

    /// <summary>The umpire gives a batter out leg-before.</summary>
    public static readonly string[] GivenOutLines =
    [
        "Given out LBW!",
        "Up goes the finger! LBW!",
        "The umpire says LBW!",
        "Struck on the pad. Given out!",
    ];
}
