using Kestova.Career;

namespace Kestova.Screens;

// What the ball loop asks of the live page's moments. Whoever brings the real one removes its entry here.


