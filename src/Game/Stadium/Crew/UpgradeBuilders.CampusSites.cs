/*
 * Supplies the fixed data of a building show for levels 2 to 8 of two campuses: machine, load,
 * crew and dust. A request enters through TrainingSite or AcademySite, which answer null outside
 * that range. The first request for a level lets the plan method choose hand-placed values, then
 * passes them to Finished, which derives the jib's reach and angles, cuts the crew to the size its
 * machine allows and gives hammering workers their bench. The result is kept, and RigAt, CrewAt
 * and RigHitAt work out each moment's pose from it. Points are in the units of the campus's own
 * picture, so they only fit that picture.
 */
namespace Kestova.Screens;

// The building sites of the training centre and of the youth academy, laid out on their pictures.
public static partial class UpgradeBuilders
{
    /// <summary>
    /// The highest level of both campuses; it bounds the range check and sizes the caches. The last
    /// arm of each plan is a catch-all that means level 8, so raising this to 9 without a new arm
    /// would show level 8's site again at level 9.
    /// </summary>
    private const int CAMPUS_LEVELS = 8;

    /// <summary>
    /// Indexed by the level itself, hence the extra slot; 0 and 1 stay null. Later requests get the
    /// same Site object, whose fields can be written, so a change made to it would last. Filling on
    /// request lets static values such as SLATE, TURF and loads be set before a plan reads them.
    /// </summary>
    private static readonly Site?[] trainingSites = new Site?[CAMPUS_LEVELS + 1], academySites = new Site?[CAMPUS_LEVELS + 1];

    /// <summary>None where nothing is built.</summary>
    public static Site? TrainingSite(int level) => level is < 2 or > CAMPUS_LEVELS ? null : trainingSites[level] ??= Finished(TrainingPlan(level));

    /// <summary>None where nothing is built.</summary>
    public static Site? AcademySite(int level) => level is < 2 or > CAMPUS_LEVELS ? null : academySites[level] ??= Finished(AcademyPlan(level));

    /// <summary>
    /// Gives only raw choices, so it must go through Finished before use. That keeps the first 2
    /// workers for hands, 3 for a scaffold or lorry and 4 for a mobile crane, so one added beyond
    /// that is dropped. At level 5 it also replaces up = 5 with the lamp pole's 4.6 m, while rest =
    /// Glass makes the workers handle panes. Hands and scaffolds name no target or mast, since
    /// RigAt poses them without these.
    /// </summary>
    private static Site TrainingPlan(int level)
    {
        // The common start that each arm copies using "with", so what an arm leaves out keeps this
        // heading and Site's defaults, such as far = 6. Levels 4 and 5 set their own heading.
        // VehicleAt multiplies it by metres, so it needs the length 1 or a lying load would change
        // its size.
        var s = new Site(TRAINING, level) { heads = TRAINING.Way(1, .64f) };
        return level switch
        {
            2 => s with
            {
                rig = Rig.Hands, load = LoadKind.Net, crane = new(374, 468),
                crew = [Worker.Walks(Does.Barrow, new(384, 476), new(410, 470)), Worker.OnLadder(new(383, 428), new(.9f, -.25f))],
                dust = [new(430, 412, 1), new(470, 388, 1)],
            },
            3 => s with
            {
                rig = Rig.Scaffold, load = LoadKind.Rafter, crane = new(617, 455), bucket = SLATE, along = TRAINING.Way(1, -.64f), length = 5, high = 4.6f, hoist = -1,
                crew = [Worker.Signal(new(624, 478)), Worker.OnDeck(new(-.7f, -.7f)), Worker.Walks(Does.Carry, new(528, 482), new(552, 476))],
                dust = [new(560, 400, 6), new(600, 392, 6)],
            },
            4 => s with
            {
                rig = Rig.Lorry, load = LoadKind.Glass, crane = new(560, 487), target = new(637, 455), up = 5, mast = 8, jib = 13, heads = TRAINING.Way(1, .1f),
                crew = [Worker.Signal(new(606, 496)), Worker.Hammer(new(630, 499), new(.6f, -.8f)), Worker.Walks(Does.Carry, new(666, 500), new(650, 498))],
                dust = [new(615, 450, 3), new(660, 452, 3)],
            },
            5 => s with
            {
                rig = Rig.Lorry, load = LoadKind.Light, crane = new(586, 505), target = new(683, 485), up = 5, mast = 8, jib = 13, rest = LoadKind.Glass, heads = TRAINING.Way(1, .25f),
                crew = [Worker.Signal(new(622, 508)), Worker.Hammer(new(646, 518), new(.6f, -.8f)), Worker.Walks(Does.Carry, new(560, 522), new(576, 516))],
                dust = [new(662, 480, 3), new(706, 482, 3)],
            },
            6 => s with
            {
                rig = Rig.Lorry, load = LoadKind.Frame, crane = new(540, 536), target = new(612, 508), up = 4.5f, mast = 7.5f, jib = 12,
                crew = [Worker.Signal(new(574, 530)), Worker.Hammer(new(594, 532), new(.6f, -.8f)), Worker.Walks(Does.Carry, new(506, 542), new(522, 534))],
                dust = [new(590, 494, 3), new(640, 520, 3)],
            },
            7 => s with
            {
                rig = Rig.Mobile, load = LoadKind.Arch, crane = new(266, 463), target = new(346, 400), up = 8, mast = 14, jib = 16, near = true, far = 3, ahead = true,
                crew = [Worker.Signal(new(336, 503)), Worker.Hammer(new(338, 526), new(.3f, -1)), Worker.Walks(Does.Carry, new(388, 542), new(368, 534)), Worker.Walks(Does.Barrow, new(273, 560), new(313, 530))],
                dust = [new(330, 380, 6), new(420, 400, 6), new(470, 350, 6)],
            },
            _ => s with
            {
                rig = Rig.Lorry, load = LoadKind.Pallet, crane = new(556, 535), target = new(506, 468), up = 4.5f, mast = 8, jib = 14.5f, ahead = true,
                crew = [Worker.Signal(new(520, 551)), Worker.Hammer(new(512, 522), new(.3f, -1)), Worker.Walks(Does.Carry, new(486, 574), new(500, 548))],
                dust = [new(486, 462, 3), new(530, 478, 3)],
            },
        };
    }

    /// <summary>
    /// Only level 8 brings a vehicle. Its jib of 10.5 limits the reach to 9 m, and HookHeight lets
    /// the hook down to 5.2 m, which is up = 4 plus the 1.2 m sling. With near set, Aim starts the
    /// jib 70 degrees from the target on the side with the greater sine: for a target at -60
    /// degrees that is 10, not -130.
    /// </summary>
    private static Site AcademyPlan(int level)
    {
        // Level 8's lorry drives along this heading. The scaffolds of levels 3 and 5 repeat the
        // same slope in "along", so a change here does not turn them. Their hoist sign picks the
        // end of that axis for the hoist, and ScaffoldAt puts the ladder near the other end.
        var s = new Site(ACADEMY, level) { heads = ACADEMY.Way(1, -.616f) };
        return level switch
        {
            2 => s with
            {
                rig = Rig.Hands, load = LoadKind.Turf, crane = new(1420, 640), cargo = TURF,
                crew = [Worker.Walks(Does.Barrow, new(1400, 652), new(1318, 648)), Worker.Lays(new(1500, 700), new(-1, .1f))],
                dust = [new(1240, 615, .5f), new(1275, 632, .5f)],
            },
            3 => s with
            {
                rig = Rig.Scaffold, load = LoadKind.Rafter, crane = new(519, 542), along = ACADEMY.Way(1, -.616f), length = 5.5f, high = 2.7f, hoist = -1,
                crew = [Worker.Signal(new(440, 622)), Worker.OnDeck(new(-1, -1)), Worker.Walks(Does.Carry, new(585, 610), new(560, 620))],
                dust = [new(330, 470, 4), new(430, 430, 4)],
            },
            4 => s with
            {
                rig = Rig.Hands, load = LoadKind.Net, crane = new(1420, 640),
                crew = [Worker.Walks(Does.Barrow, new(1400, 652), new(1300, 640)), Worker.OnLadder(new(1183, 568), new(1, -1))],
                dust = [new(1290, 520, 1), new(1380, 465, 1)],
            },
            5 => s with
            {
                rig = Rig.Scaffold, load = LoadKind.Rafter, crane = new(489, 561), bucket = SLATE, along = ACADEMY.Way(1, -.616f), length = 5, high = 3.4f, hoist = 1,
                crew = [Worker.Signal(new(598, 566)), Worker.OnDeck(new(-1, -1)), Worker.Walks(Does.Carry, new(585, 610), new(560, 620))],
                dust = [new(400, 430, 6), new(450, 440, 6)],
            },
            6 => s with
            {
                rig = Rig.Hands, load = LoadKind.Net, crane = new(1420, 640),
                crew = [Worker.Walks(Does.Barrow, new(1400, 652), new(1290, 640)), Worker.OnLadder(new(1127, 534), new(1, -1))],
                dust = [new(1230, 495, 1), new(1330, 435, 1)],
            },
            7 => s with
            {
                rig = Rig.Hands, load = LoadKind.Posts, crane = new(455, 640),
                crew = [Worker.Walks(Does.Barrow, new(412, 672), new(492, 646)), Worker.OnLadder(new(519, 579), new(-1, -1))],
                dust = [new(430, 560, 2), new(540, 500, 2)],
            },
            _ => s with
            {
                rig = Rig.Lorry, load = LoadKind.Glass, crane = new(585, 565), target = new(488, 458), up = 4, mast = 6.6f, jib = 10.5f, near = true, far = 1.2f,
                crew = [Worker.Signal(new(436, 648)), Worker.Hammer(new(585, 617), new(0, -1)), Worker.Walks(Does.Carry, new(690, 598), new(664, 604))],
                dust = [new(490, 360, 2), new(540, 330, 2)],
            },
        };
    }
}
