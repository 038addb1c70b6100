using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Evening dew that settles on the field.</summary>
public sealed partial class DewOnTheGrass : Component
{
    public static DewOnTheGrass? Dress(Field? field, MatchController? match) => null;
}
