namespace Kestova.Career;

/// <summary>What is said about the pitch, before the match and during it. Lines are picked by their place, so the order counts.</summary>
public static partial class PitchWords
{
    /// <summary>Evening, green or flat pitch, pick.</summary>
    public static readonly string[] DewLines =
    [
        "Dew in the chase tonight, boss. The spinners won't grip it late, so play the extra seamer.",
        "The dew comes down from over {late} of the chase, boss. Spin loses its grip: get a seamer in.",
        "It'll be wet under the lights, boss. The spinners won't grip it late, so pick another seamer.",
    ];

    /// <summary>Evening, green or flat pitch, use.</summary>
    public static readonly string[] DewUseLines =
    [
        "Dew in the chase tonight, boss. The spinners won't grip it late: save the seamers' overs for it.",
        "The dew comes down from over {late} of the chase, boss. Spin loses its grip, so lean on the seamers.",
        "It'll be wet under the lights, boss. Keep the seamers' overs for late in the chase.",
    ];

    /// <summary>Evening, mixed pitch.</summary>
    public static readonly string[] DewEarlyLines =
    [
        "Dew from over {late} of the chase, boss. Bowl the spinners before it, while it still turns.",
        "It turns a little in the chase till the dew comes at over {late}, boss. Bowl the spinners early.",
        "It'll be wet under the lights, boss. Bowl the spinners early in the chase, before the dew.",
    ];

    /// <summary>Evening, cracked pitch, pick.</summary>
    public static readonly string[] DewTurnLines =
    [
        "It turns in the chase, boss, dew or no dew. Find room for a spinner from the bench.",
        "Even with the dew from over {late}, this one turns in the chase, boss. Bring a spinner in.",
        "Dew tonight, boss, but this pitch still turns in the chase. Pick our spinners.",
    ];

    /// <summary>Evening, cracked pitch, use.</summary>
    public static readonly string[] DewTurnUseLines =
    [
        "It turns in the chase, boss, dew or no dew. Give the spinners their overs.",
        "Even with the dew from over {late}, this one turns in the chase, boss. Keep the spinners on.",
        "Dew tonight, boss, but this pitch still turns in the chase. Bowl the spinners through it.",
    ];

    /// <summary>Day, cracked pitch, pick.</summary>
    public static readonly string[] TurnLines =
    [
        "It'll turn after the break, boss. Find room for a spinner from the bench.",
        "This one turns in the chase, boss, and most from over {grip}. Bring a spinner in.",
        "Spin will do the work second time round, boss. Pick our spinners and keep overs for them late.",
    ];

    /// <summary>Day, cracked pitch, use.</summary>
    public static readonly string[] TurnUseLines =
    [
        "It'll turn after the break, boss. Bowl second and our spinners will love it.",
        "This one turns in the chase, boss, and most from over {grip}. Keep the spinners' overs for then.",
        "Spin will do the work second time round, boss. Keep overs for our spinners late.",
    ];

    /// <summary>Day, green pitch, sunny, pick.</summary>
    public static readonly string[] SeamLines =
    [
        "It'll seam till over {seam}, boss. Play the extra seamer and give him the new ball.",
        "Green belt, boss. The new ball does plenty early, and it seams till over {seam}. Pick the seamers.",
        "The seamers get plenty out of this pitch early, boss, and some till over {seam}. Bring another one in.",
    ];

    /// <summary>Day, green pitch, sunny, use.</summary>
    public static readonly string[] SeamUseLines =
    [
        "It'll seam till over {seam}, boss. Give our best seamers the new ball.",
        "Green belt, boss. The new ball does plenty early: open with the seamers.",
        "The seamers get plenty out of this pitch early, boss. Give our best the new ball.",
    ];

    /// <summary>Day, green pitch, cloudy, pick.</summary>
    public static readonly string[] GreenCloudLines =
    [
        "Green and cloudy, boss. It'll seam till over {seam}. Play the extra seamer.",
        "A green pitch under cloud, boss. It'll seam till over {seam}: pick the seamers.",
        "Green, and cloud about, boss. It seams till over {seam}, most early on. Play an extra seamer.",
    ];

    /// <summary>Day, green pitch, cloudy, use.</summary>
    public static readonly string[] GreenCloudUseLines =
    [
        "Green and cloudy, boss. It seams till over {seam}, most early: bowl the seamers up front.",
        "A green pitch under cloud, boss. The new ball does most: open with the seamers.",
        "Green, and cloud about, boss. It seams till over {seam}: give the seamers the early overs.",
    ];

    /// <summary>Day, mixed pitch, cloudy, pick.</summary>
    public static readonly string[] CloudLines =
    [
        "Cloud about, boss. It'll seam till over {seam}, so play the extra seamer.",
        "It'll seam till over {seam} under this cloud, boss. Bring another seamer in.",
        "The new ball does plenty under cloud, boss, and it seams till over {seam}. Pick the seamers.",
    ];

    /// <summary>Day, mixed pitch, cloudy, use.</summary>
    public static readonly string[] CloudUseLines =
    [
        "Cloud about, boss. It seams till over {seam}, most early: bowl the seamers up front.",
        "It'll seam till over {seam} under this cloud, boss. Give our best seamers the new ball.",
        "The new ball does plenty under cloud, boss. Open with the seamers.",
    ];

    /// <summary>Rain planned in the chase.</summary>
    public static readonly string[] RainChaseLines =
    [
        "Rain's due around over {over} of the chase, boss. Spin won't grip a wet ball: lean on the seamers.",
        "Expect rain around over {over} of the chase. After it the ball is wet and the spinners lose grip.",
        "Rain around over {over} of the chase, boss. Bowl the spinners before it: a wet ball won't turn.",
    ];

    /// <summary>Rain planned in the first innings.</summary>
    public static readonly string[] RainFirstLines =
    [
        "Rain's due around over {over} of the first innings, boss. A wet ball after it: spin loses grip.",
        "Expect rain around over {over} of the first innings. After it the spinners can't grip the ball.",
        "Rain around over {over} of the first innings, boss. Spin won't grip after it: use the seamers.",
    ];

    /// <summary>The first innings stops seaming with no grip yet.</summary>
    public static readonly string[] ShineGone =
    [
        "The shine has gone. It plays true now.",
        "Nothing in it for the seamers now.",
        "The pitch has settled. Good to bat on.",
    ];

    /// <summary>The first spin ball of the chase after the new ball.</summary>
    public static readonly string[] FirstTurn =
    [
        "It is starting to grip for the spinners.",
        "There is turn out there already.",
        "The ball is gripping. Spinners, take note.",
    ];

    /// <summary>The chase reaches full grip, figure 4 or more.</summary>
    public static readonly string[] BigTurn =
    [
        "It's really turning now!",
        "Big turn now! The pitch is wearing.",
        "This is a proper turner now!",
    ];

    /// <summary>The chase reaches full grip, figure below 4.</summary>
    public static readonly string[] MoreTurn =
    [
        "It grips a little more now.",
        "A bit more turn now for the spinners.",
        "The pitch is wearing. A little more grip.",
    ];

    /// <summary>The dew comes down.</summary>
    public static readonly string[] DewDown =
    [
        "The dew's down. The ball is getting wet.",
        "Dew on the grass now. Hard to grip.",
        "The ball's skidding on in the dew.",
    ];

    /// <summary>The first innings' seam falls to half.</summary>
    public static readonly string[] SeamHalfGone =
    [
        "Not much left in it for the quicks now.",
        "The new ball is losing its shine.",
        "Less in it for the seamers now.",
    ];

    /// <summary>The dew is fully down.</summary>
    public static readonly string[] DewAllDown =
    [
        "The dew is right down now.",
        "Heavy dew now. Hard to grip the ball.",
        "The ball is soaking. Spinners struggle.",
    ];

    /// <summary>The first innings starts to grip.</summary>
    public static readonly string[] FirstGrip =
    [
        "A little grip for the spinners now.",
        "The pitch is starting to wear.",
        "It's gripping a touch now.",
    ];

    /// <summary>A wet ball is dry again.</summary>
    public static readonly string[] BallDried =
    [
        "The ball has dried out. Spin is back.",
        "Dry ball again. The spinners can grip.",
        "The wet has gone out of the ball.",
    ];

    /// <summary>A computer spinner's first spell in this phase.</summary>
    public static readonly string[] SpinOnLines =
    [
        "It's turning. {club} bring {bowler} on.",
        "{bowler} is on for {club}. It's gripping now.",
        "{club} go to spin: {bowler}.",
    ];

    /// <summary>The same spinner continues his spell.</summary>
    public static readonly string[] StillOnLines =
    [
        "It's turning, and {bowler} is still on.",
        "{club} keep {bowler} on as it turns.",
        "{bowler} bowls on for {club}. It grips.",
    ];

    /// <summary>The spinner comes back for another spell.</summary>
    public static readonly string[] BackOnLines =
    [
        "It's turning. {club} bring {bowler} back.",
        "{bowler} is back on for {club}. It grips.",
        "{club} turn back to {bowler}'s spin.",
    ];
}
