using System.Numerics;

namespace Kestova.Screens;

/// <summary>Something that comes onto the field beside the match: birds, a dog, a ball from the stands. The field knows them only as a list.</summary>
public interface IFieldVisitor
{
    /// <summary>A ball was played: it may come now, or has to go.</summary>
    /// <param name="after">Seconds that the field still needs.</param>
    void AfterBall(bool overEnded, float after, bool wicket);

    /// <summary>The next ball is due. Who waited for this moment comes on, or lets it pass where there is no room for him.</summary>
    /// <param name="room">Nothing else is open on the page.</param>
    /// <param name="say">Gets his words; none while others are read.</param>
    void BeforeBall(double now, bool room, Action<string?>? say) { }

    /// <summary>It flies, runs or rolls just now, and would do so in jerks if few pictures were drawn.</summary>
    bool isMoving { get; }

    /// <summary>The next ball waits until it is gone.</summary>
    bool holdsTheMatch => false;

    /// <summary>Everybody leaves the field.</summary>
    void Leave();

    /// <summary>Says where it can be tapped just now.</summary>
    void OfferTaps(double now, OfferTap offer) { }

    /// <summary>False when the tap changed nothing.</summary>
    bool Tapped(TapAnswers.Kind kind, Vector2 world, double now) => false;
}

/// <param name="world">Place and radius in the world.</param>
public delegate void OfferTap(TapAnswers.Kind kind, Vector2 world, float radius = 0);
