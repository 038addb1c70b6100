namespace Kestova.Screens;

/// <summary>
/// What a publisher brings who wants to show videos that pay a coin. Without one the game offers none. Its answers may
/// come on any thread, and each comes once.
/// </summary>
public interface IVideoPublisher
{
    /// <summary>The player has still to be asked.</summary>
    bool ConsentRequired { get; }

    /// <summary>What the player said, or didn't have to say, allows videos.</summary>
    bool MayRequest { get; }

    /// <summary>The player may change his mind in the settings.</summary>
    bool HasPrivacyOptions { get; }

    void Start();

    void UpdateConsent(Action<VideoError?> ended);

    /// <summary>Answers at once when there is nothing to ask.</summary>
    void AskForConsent(Action<VideoError?> ended);

    void ShowPrivacyOptions(Action ended);

    /// <param name="unit">Names the place in the game.</param>
    void Load(string unit, Action<IRewardedVideo?, VideoError?> ended);
}

/// <summary>A video that waits to be shown, once.</summary>
public interface IRewardedVideo : IDisposable
{
    bool CanBeShown { get; }

    /// <param name="earned">The player has watched enough.</param>
    /// <param name="closed">He is back in the game, with or without that.</param>
    void Show(Action earned, Action closed, Action<VideoError?> failed);
}

public sealed record VideoError(int Code, string? Message);
