using System.Numerics;
using Kestova.Career;

namespace Kestova.Screens;

// What the ball loop asks of the live page's moments. Whoever brings the real one removes its entry here.

public static partial class ThirdUmpire
{
    public static Answer Refers(CommentaryShot.Shot shot, Ball ball, List<Vector2> places, Vector2 keeper, int ballsBefore, int sent) => Answer.NONE;
}

