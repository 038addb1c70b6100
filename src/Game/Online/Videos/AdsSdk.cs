using System.Globalization;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The player's consent to videos, and the start of whoever brings them. Nothing is asked before he taps an offer.</summary>
public static class AdsSdk
{
    private static bool started, consentAsked, consentChecked, askingForVideo;
    private static IVideoPublisher? publisher;

    /// <summary>Set once, before the game starts; none where the game is sold without videos.</summary>
    public static IVideoPublisher? Publisher
    {
        get => publisher;
        set
        {
            publisher = value;
            started = consentAsked = consentChecked = askingForVideo = false;
            RewardedAdFetcher.Forget();
        }
    }

    private static bool HasPlayed => GameManager.rirerIraz is { totalMatchesPlayed: > 0 };

    public static void StartAtLaunch()
    {
        CheckConsent();
        if (HasPlayed) Start();
    }

    /// <summary>Whether videos may be asked for.</summary>
    public static bool Start()
    {
        CheckConsent();
        if (publisher is not { MayRequest: true }) return false;
        if (!started) publisher.Start();
        return started = true;
    }

    /// <summary>Once a launch, unless it fails.</summary>
    private static void CheckConsent()
    {
        if (consentAsked || publisher == null) return;
        consentAsked = true;
        publisher.UpdateConsent(error => MainThread.Post(() =>
        {
            consentAsked = error == null;
            if (error != null) return;
            consentChecked = true;
            if (HasPlayed) Start();
        }));
    }

    /// <param name="answered">Whether asking failed.</param>
    public static void AskForVideo(Action<bool> answered)
    {
        if (askingForVideo || publisher is not { } asked) { answered(false); return; }
        askingForVideo = true;
        if (consentChecked) Ask();
        else
            asked.UpdateConsent(error => MainThread.Post(() =>
            {
                if (error != null)
                {
                    askingForVideo = false;
                    answered(true);
                    return;
                }
                consentAsked = consentChecked = true;
                Ask();
            }));

        void Ask() => asked.AskForConsent(error => MainThread.Post(() =>
        {
            askingForVideo = false;
            Start();
            answered(error != null);
        }));
    }

    /// <summary>An offer asks for consent when it is tapped, and seeks no video before.</summary>
    public static bool AsksOnTapNow() => GameManager.rirerIraz != null && publisher is { ConsentRequired: true };

    public static bool HidesVideoOfferNow() => publisher == null || GameManager.rirerIraz == null && publisher.ConsentRequired;

    public static bool PrivacyOptionsRequired() => publisher is { HasPrivacyOptions: true };

    public static void ShowPrivacyOptions() => publisher?.ShowPrivacyOptions(() => MainThread.Post(() => Start()));

    public static string ErrorText(VideoError? error, string none) =>
        error == null ? none : $"{error.Code.ToString(CultureInfo.InvariantCulture)} {error.Message?.Trim()}".TrimEnd();
}
