using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Where the page shows the field: points of one in the frame of the other, and what a player sees of the field.</summary>
public sealed class FieldOnPage(Node people, StadiumView stadium)
{
    /// <summary>How much of the field's lower left corner the tab of the commentary covers, in page units.</summary>
    public const float COMMENTARY_TAB_WIDE = 110, COMMENTARY_TAB_HIGH = 14;

    private Node Page => stadium.Page!;

    /// <summary>The part of the page that the field and its ground have for themselves.</summary>
    public Rect Free => stadium.Shows;

    /// <summary>How large a field unit is there.</summary>
    public float Scale => people.WorldScale.X / Page.WorldScale.X;

    public Vector2 WorldAt(Vector2 at) => people.WorldPoint(people.Rect.Centre + at);

    public Vector2 ToPage(Vector2 at) => people.PointIn(Page, people.Rect.Centre + at);

    public Vector2 ToField(Vector2 at) => Page.PointIn(people, at) - people.Rect.Centre;

    /// <summary>The part of the field, and of the ground around it, that the page shows; empty without a ground.</summary>
    public Rect shownOnField => stadium.Ground == null ? default : OnField(stadium.Shows.Min, stadium.Shows.Max);

    /// <summary>What the tab of the commentary covers of it.</summary>
    public Rect tabOnField => OnField(new(Page.Rect.x, stadium.Shows.y), new(Page.Rect.x + COMMENTARY_TAB_WIDE, stadium.Shows.y + COMMENTARY_TAB_HIGH));

    private Rect OnField(Vector2 from, Vector2 to)
    {
        Vector2 a = ToField(from), b = ToField(to);
        return Rect.Between(Vector2.Min(a, b), Vector2.Max(a, b));
    }
}
