/*
 * Shows a word on a row of tiles, or two, and flips them to a new word. FlapTo matches the number
 * of tiles to the word, lays them out and then starts a routine for each tile that has to change,
 * or lands it at once. LayOut remembers the ground's size, so FlapTo can place the board again
 * when the word's length changes. Plan chooses tile size and line break, and PlaceFlaps applies
 * them.
 */
using System.Collections;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Spells a word on split flaps, as stations do: each tile shows a few wrong letters before it lands.</summary>
public sealed class FlapBoard : Component
{
    /// <param name="breakAt">Index of the blank at which the word goes on in a second row; -1 for one row.</param>
    public readonly record struct BoardPlan(float width, float height, int font, int breakAt);

    /// <summary>
    /// shows holds the letter last landed, not the wrong ones passing by. flip is null while the
    /// tile is at rest.
    /// </summary>
    private sealed class Flap(Image fill, Image seam, RichLabel letter)
    {
        public readonly Image fill = fill, seam = seam;
        public readonly RichLabel letter = letter;
        public char shows = ' ';
        public Routine? flip;
    }

    private const float FlapBig = 20, FlapBigHigh = 30, FlapSmall = 16, FlapSmallHigh = 24, FlapMin = 13, FlapGap = 2, FlapRowGap = 2, FlapPass = .055f, FlapStagger = .04f,
        BoardBottom = 14, BoardMax = 270, BoardMargin = 20, BoardPad = 14;
    private const int FlapPasses = 3;
    /// <summary>
    /// Only the wrong letters are drawn from here; the word itself may hold other characters.
    /// </summary>
    private const string FlapLetters = "ABCDEFGHIKLMNOPRSTUVWY";

    /// <summary>
    /// Two pixels stretched over a tile. Without filtering the two tones meet in a hard edge at
    /// half height.
    /// </summary>
    private static readonly Lazy<Sprite> twoTone = new(() => new(Pixels.Paint(1, 2, (_, row) => row == 1 ? Color.Hex("#191919") : Color.Hex("#0F0F0F"), TextureFilter.None)));

    private readonly List<Flap> flaps = [];
    private string boardWord = "";
    private float groundWidth, groundHeight;

    /// <summary>How a word is set in a width: large tiles if they fit, else small ones, else two rows.</summary>
    public static BoardPlan Plan(string word, float room)
    {
        int n = word.Length;
        // One row is kept if the smallest tiles fit or there is no blank to break at. In a room of
        // 242, up to 11 letters get large tiles, 12 to 16 small ones, and from 17 on the word is
        // broken.
        if (Fits(n, FlapMin) || !word.Contains(' ')) return Tiles(n, -1);
        // The blank nearest the middle gives the most even rows. In "RIVERSIDE WANDERERS" it is
        // index 9, which leaves 9 letters on each side.
        int middle = Enumerable.Range(0, n).Where(i => word[i] == ' ').MinBy(i => MathF.Abs(i - n / 2f));
        // The longer row sets the tile size for both, and the blank at the break takes no tile.
        return Tiles(Math.Max(middle, n - 1 - middle), middle);

        bool Fits(int tiles, float width) => room >= tiles * width + (tiles - 1) * FlapGap;
        BoardPlan Tiles(int tiles, int breakAt) => Fits(tiles, FlapBig)
            ? new(FlapBig, FlapBigHigh, 24, breakAt)
            : new(Math.Clamp(MathF.Floor((room - (tiles - 1) * FlapGap) / tiles), FlapMin, FlapSmall), FlapSmallHigh, 18, breakAt);
    }

    /// <summary>Places the board at the foot of the ground, in its middle.</summary>
    public void LayOut(float groundWidth, float groundHeight)
    {
        (this.groundWidth, this.groundHeight) = (groundWidth, groundHeight);
        float width = MathF.Min(groundWidth - 2 * BoardMargin, BoardMax);
        // Before the ground's size is known there is nothing to place; the word is kept and the
        // next call with a real size lays it out.
        if (width <= 0) return;
        var plan = Plan(boardWord, width - 2 * BoardPad);
        int rows = plan.breakAt >= 0 ? 2 : 1;
        float height = rows * plan.height + (rows - 1) * FlapRowGap;
        SuperOverDraw.Place(Node, (groundWidth - width) / 2, groundHeight - BoardBottom - height, width, height);
        PlaceFlaps(plan, width);
    }

    private void PlaceFlaps(BoardPlan plan, float boardWidth)
    {
        for (int i = 0; i < flaps.Count; i++)
        {
            bool second = plan.breakAt >= 0 && i > plan.breakAt;
            // first is the index at which this tile's row begins, and centred the number of tiles
            // in that row. With a break at 9 the second row starts at 10, and each row is centred
            // on its own.
            int first = second ? plan.breakAt + 1 : 0, centred = second ? flaps.Count - first : plan.breakAt >= 0 ? plan.breakAt : flaps.Count;
            float x = (plan.width + FlapGap) * (i - first) + (boardWidth - (plan.width * centred + (centred - 1) * FlapGap)) / 2;
            var flap = flaps[i];
            // A layout may come during a flip, so the tile's squash is carried over the placing.
            var scale = flap.fill.Node.Scale;
            SuperOverDraw.Place(flap.fill.Node, x, second ? plan.height + FlapRowGap : 0, plan.width, plan.height).Scale = scale;
            SuperOverDraw.Place(flap.seam.Node, 0, plan.height / 2 - .5f, plan.width, 1);
            flap.letter.Size = plan.font;
            // The blank at the break is switched off. FlapTo then finds it outside the tree and
            // lands it without a flip.
            flap.fill.Node.On = i != plan.breakAt;
        }
    }

    public void FlapTo(string word, bool animate)
    {
        // Set before LayOut, which plans from this word.
        boardWord = word;
        animate &= !ReducedMotion.Enabled;
        // A longer word's last tiles have no room beside the new one, which stands in the middle at once.
        for (; flaps.Count > word.Length; flaps.RemoveAt(flaps.Count - 1))
        {
            // Stopped first, or the routine would go on scaling a tile that is gone.
            StopFlip(flaps[^1]);
            flaps[^1].fill.Node.Destroy();
        }
        while (flaps.Count < word.Length) flaps.Add(NewFlap());
        LayOut(groundWidth, groundHeight);
        for (int i = 0; i < word.Length; i++)
        {
            var (flap, to) = (flaps[i], word[i]);
            // A tile at rest on the right letter is left alone. One still flipping starts again,
            // because shows may not yet say where it was heading.
            if (animate && flap.shows == to && flap.flip == null) continue;
            StopFlip(flap);
            // Each tile starts .04 after the one before it, so the sixth waits .2.
            if (animate && flap.fill.Node.OnInTree) flap.flip = Run(FlipTile(flap, to, i * FlapStagger)); else Land(flap, to);
        }
    }

    private Flap NewFlap()
    {
        var fill = SuperOverDraw.Picture("tile", Node, twoTone.Value);
        fill.KeepAspect = false;
        var seam = SuperOverDraw.Picture("seam", fill.Node, null);
        seam.Color = Color.Black.WithAlpha(.8f);
        var letter = SuperOverDraw.Line("letter", fill.Node, "", 24, Color.White, Align.MiddleCentre);
        SuperOverDraw.Stretch(letter.Node);
        // The seam cuts the letter, as it does on a real flap.
        seam.Node.MoveLast();
        var flap = new Flap(fill, seam, letter);
        Land(flap, ' ');
        return flap;
    }

    private static void Land(Flap flap, char to) => Show(flap, flap.shows = to);

    private static void Show(Flap flap, char letter)
    {
        flap.letter.Text = letter == ' ' ? "" : letter.ToString();
        // A blank hides tile and seam but keeps its place in the row.
        flap.fill.Enabled = flap.seam.Enabled = letter != ' ';
    }

    private static IEnumerator FlipTile(Flap flap, char to, float delay)
    {
        yield return Wait.RealSeconds(delay);
        // Three passes show wrong letters and a fourth the right one, so a tile needs 4 * .055 =
        // .22 after its delay.
        for (int pass = 0; pass <= FlapPasses; pass++)
        {
            if (pass == FlapPasses) Land(flap, to); else Show(flap, FlapLetters[Chance.Below(0, FlapLetters.Length)]);
            double start = MotionClock.Now;
            for (float t = 0; t < 1; t = (float)((MotionClock.Now - start) / FlapPass))
            {
                // Squashes the tile to .34 of its height halfway through the pass and opens it
                // again.
                flap.fill.Node.Scale = new(1, 1 - .66f * MathF.Sin(MathF.PI * t));
                yield return null;
            }
            // The last frame seldom falls exactly on the end of the pass, so the full height is
            // set outright.
            flap.fill.Node.Scale = new(1);
        }
        // Tells FlapTo that the tile is at rest.
        flap.flip = null;
    }

    private static void StopFlip(Flap flap)
    {
        flap.flip?.Stop();
        flap.flip = null;
        // A flip broken off halfway would otherwise leave the tile squashed.
        flap.fill.Node.Scale = new(1);
    }
}
