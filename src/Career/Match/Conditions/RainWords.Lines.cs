namespace Kestova.Career;

/// <summary>Every text about rain: before the match, while it falls, when play resumes and when it does not. Lines are picked by their place, so the order counts.</summary>
public static partial class RainWords
{
    /// <summary>The over before the stop ends.</summary>
    public static readonly string[] Warn =
    [
        "Dark clouds rolling in. Rain's on its way!",
        "Black clouds over the ground. Rain's coming!",
        "The sky's turning grey. Rain isn't far off!",
    ];

    /// <summary>Rain stops play.</summary>
    public static readonly string[] Stop =
    [
        "Rain stops play! On come the covers.",
        "Here comes the rain! It's covers on.",
        "It's pouring! The players run for cover.",
    ];

    /// <summary>The rain has stopped, and play will go on.</summary>
    public static readonly string[] Clears =
    [
        "The rain's gone! Off come the covers.",
        "The sky clears! The ground staff mop up.",
        "It's clearing up. Play can go on soon.",
    ];

    /// <summary>Rain before the start.</summary>
    public static readonly string[] Delay =
    [
        "Rain delays the start. The covers stay on.",
        "Wet outfield. The start is delayed.",
        "Rain before the start. Will it clear?",
    ];

    /// <summary>A thunderstorm stops play.</summary>
    public static readonly string[] Storm =
    [
        "Thunder and lightning! Off they go.",
        "Lightning over the ground! The players run for cover.",
        "A thunderstorm! It's covers on.",
    ];

    /// <summary>A thunderstorm before the start.</summary>
    public static readonly string[] StormDelay =
    [
        "A thunderstorm delays the start. The covers stay on.",
        "Thunder about. The start is delayed.",
        "Lightning before the start. Will it clear?",
    ];

    /// <summary>The coach's advice before the match, by <see cref="CoachKind"/>.</summary>
    public static readonly string[][] CoachLines =
    [
        [
            "Rain's due around over {over} of the chase. Keep wickets in hand for it.",
            "Rain's coming around over {over} of the chase. DLS counts wickets, so don't waste them.",
            "Expect rain around over {over} of the chase. Whoever bats second wants wickets left.",
        ],
        [
            "Rain around over {over} of the chase may end it. Be ahead of par by then.",
            "The rain due around over {over} of the chase may not stop. Stay ahead of par.",
            "It may rain for good around over {over} of the chase. Par decides it then.",
        ],
        [
            "Rain's due around over {over} of the first innings. Both sides lose overs, so start fast.",
            "Rain's coming around over {over} of the first innings. It's a shorter game after it.",
            "Expect rain around over {over} of the first innings. Fewer overs after that, so no slow starts.",
        ],
        [
            "Rain around over {over} of {innings} may wash this one out.",
            "The rain due around over {over} of {innings} may not stop. A point each if it does.",
            "It may rain for good around over {over} of {innings}. We may share the points.",
        ],
        [
            "Rain before the start. We'll lose overs each, so it's a shorter game.",
            "A wet start today. Fewer overs a side, so pick your hitters.",
            "Rain's due before the first ball. It'll be a short one today.",
        ],
        [
            "Rain before the start, and it may not clear. We may not get a game.",
            "It's set to rain from the start. This one may be washed out.",
            "Rain's due before the first ball and may stay. A point each if it does.",
        ],
    ];

    /// <summary>The user chases.</summary>
    public static readonly string[] ChaseUs =
    [
        "The rain's cost us {lost}. DLS has set us {target} off {overs}.",
        "We've lost {lost} to the rain. The new target is {target} off {overs}.",
        "That's {lost} gone to the rain. DLS says {target} off {overs} now.",
    ];

    /// <summary>The rival chases.</summary>
    public static readonly string[] ChaseThem =
    [
        "The rain's cost them {lost}. DLS has them chasing {target} off {overs}.",
        "They've lost {lost} to the rain. Their new target is {target} off {overs}.",
        "That's {lost} gone to the rain. They're chasing {target} off {overs} now.",
    ];

    /// <summary>First innings, the user bats.</summary>
    public static readonly string[] FirstUs =
    [
        "Rain's cut it to {overs} a side. We've {left} left, so let's go big.",
        "It's {overs} a side now. With {left} left, it's time to cut loose.",
        "The rain's taken {lost} off each side. {left} left for us, so let's get going.",
    ];

    /// <summary>First innings, the rival bats.</summary>
    public static readonly string[] FirstThem =
    [
        "Rain's cut it to {overs} a side. They've {left} left.",
        "It's {overs} a side now, so they've only {left} left.",
        "The rain's taken {lost} off each side. They've {left} to go.",
    ];

    /// <summary>Before the start.</summary>
    public static readonly string[] BeforeStart =
    [
        "The rain's taken {lost} off each side. It's {overs} a side today.",
        "We've lost {lost} each to the rain. It's {overs} a side.",
        "A late start, so it's {overs} a side today.",
    ];

    /// <summary>The user chases, rate up.</summary>
    public static readonly string[] UsHarder =
    [
        "That's {need}. Harder than before, so we'll need to push on.",
        "It's {need} now. The rain's made it tougher, so keep the score moving.",
        "We need {need}. It's got harder, so no hanging about.",
    ];

    /// <summary>The user chases, rate down.</summary>
    public static readonly string[] UsEasier =
    [
        "That's {need}. The rain's done us a favour.",
        "It's {need} now. That's easier than before, so no silly risks.",
        "We need {need}. The rain's helped us there.",
    ];

    /// <summary>The user chases, rate about the same.</summary>
    public static readonly string[] UsSame =
    [
        "That's {need}. About the rate we needed anyway.",
        "It's {need} now. Much the same as before, so stick to the plan.",
        "We need {need}. Nothing much has changed.",
    ];

    /// <summary>The rival chases, rate up.</summary>
    public static readonly string[] ThemHarder =
    [
        "They need {need}. That's harder for them, so keep it tight.",
        "It's {need} for them now. The rain's made it tougher, so keep squeezing.",
        "They want {need}. It's got harder for them, so no freebies.",
    ];

    /// <summary>The rival chases, rate down.</summary>
    public static readonly string[] ThemEasier =
    [
        "They need {need}. That's easier for them, so we need wickets.",
        "It's {need} for them now. The rain's helped them, so go for wickets.",
        "They want {need}. It's got easier for them, so attack.",
    ];

    /// <summary>The rival chases, rate about the same.</summary>
    public static readonly string[] ThemSame =
    [
        "They need {need}. About where they were.",
        "It's {need} for them now. Much the same as before, so stick to the plan.",
        "They want {need}. Nothing much has changed.",
    ];

    /// <summary>First innings, the user bats.</summary>
    public static readonly string[] FirstUsThen =
    [
        "DLS sets their target at the break, so every run counts.",
        "Their target comes from DLS at the break, so keep the runs coming.",
        "DLS will set their target at the break. Every run we add counts.",
    ];

    /// <summary>First innings, the rival bats, bowlers' overs cut.</summary>
    public static readonly string[] FirstThemBowlers =
    [
        "Bowlers get {per} each now. DLS sets our target at the break.",
        "It's {per} a bowler now, and DLS sets our target at the break.",
        "Bowlers are down to {per} each. DLS will set our target at the break.",
    ];

    /// <summary>First innings, the rival bats, bowlers' overs unchanged.</summary>
    public static readonly string[] FirstThemThen =
    [
        "DLS sets our target at the break, so keep them quiet.",
        "Our target comes from DLS at the break. Keep them to as few as we can.",
        "DLS will set our target at the break. Every run we save counts.",
    ];

    /// <summary>Before the start, bowlers' overs cut.</summary>
    public static readonly string[] BeforeBowlers =
    [
        "Bowlers get {per} each now, and the powerplay is {pp}.",
        "It's {per} a bowler and {pp} of powerplay.",
        "Bowlers are down to {per} each, with {pp} of powerplay.",
    ];

    /// <summary>Before the start, only the powerplay cut.</summary>
    public static readonly string[] BeforePowerplay =
    [
        "The powerplay is {pp} now.",
        "It's {pp} of powerplay today.",
        "We get {pp} of powerplay now.",
    ];

    /// <summary>Before the start, neither cut.</summary>
    public static readonly string[] BeforeSame =
    [
        "Otherwise it's the same game, just shorter.",
        "Nothing else changes. It's just shorter.",
        "Same plans, fewer overs.",
    ];
}
