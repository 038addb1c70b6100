namespace Kestova.Engine;

/// <summary>Where something stands in its box. The order lets rows and columns be counted.</summary>
public enum Align
{
    UpperLeft, UpperCentre, UpperRight,
    MiddleLeft, MiddleCentre, MiddleRight,
    LowerLeft, LowerCentre, LowerRight,
}
