using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What the settings page shows: two groups of rows and the game's version. Its rows are laid out in SettingsView.Rows.cs.</summary>
public sealed partial class SettingsView
{
    public enum Network { Instagram = 0, Twitter = 1, Facebook = 2 }

    /// <param name="lastUpload">How long ago the career was backed up.</param>
    /// <param name="vibrates">The device can.</param>
    /// <param name="follows">The networks on which the game has a page.</param>
    public sealed record State(bool career, bool signedIn, string? lastUpload, bool sound, bool vibrates, bool vibration, string version, Network[] follows, bool privacy);

    public sealed class Actions
    {
        public Action? save, backup, folder, match, contact, delete, privacy;
        public Action<bool>? sound, vibration;
        public Action<Network>? follow;
    }

    private const string SaveButton = "Save", BackupButton = "Back up now", SoundIcon = "icons/sound", MuteIcon = "icons/sound_mute";

    /// <summary>How far the save button rises to make room for the word below it.</summary>
    private const float SavingLift = 8;

    private readonly List<ChoiceChip> chips = [];
    private readonly List<Words> fitted = [];
    private readonly Actions actions;
    private State state;
    private bool saving;
    private Image? soundIcon;
    private Words? backupLine;

    private SettingsView(Node parent, State state, Actions actions)
    {
        (this.state, this.actions) = (state, actions);
        root = new Node("settings page", parent).Fill();
        Lay();
        Paint();
        FitToWidth();
    }

    public Node root { get; }

    /// <summary>None without a career.</summary>
    public Button? save { get; private set; }
    public Button? backup { get; private set; }

    public static SettingsView Build(Node parent, State state, Actions? actions) => new(parent, state, actions ?? new());

    public void FitToWidth()
    {
        foreach (var words in fitted) words.Fit();
        if (saving) MarkSaving();
    }

    public void ShowBackup(bool signedIn, string? lastUpload)
    {
        if ((state.signedIn, state.lastUpload) == (signedIn, lastUpload)) return;
        state = state with { signedIn = signedIn, lastUpload = lastUpload };
        Paint();
    }

    public void SetSaving(bool on)
    {
        if (save == null) return;
        saving = on;
        save.Node.Y = on ? SavingLift : 0;
        if (on) MarkSaving(); else Unavailable.Clear(save);
    }

    private void MarkSaving() => Unavailable.Set(save, CoachLines.Saving, CoachLines.SavingSays);

    private void SetSound(bool on) { state = state with { sound = on }; Paint(); actions.sound?.Invoke(on); }

    private void SetVibration(bool on) { state = state with { vibration = on }; Paint(); actions.vibration?.Invoke(on); }

    private void Paint()
    {
        foreach (var chip in chips) chip.Paint();
        soundIcon!.Sprite = Prefabs.loadSprite(state.sound ? SoundIcon : MuteIcon);
        if (backup == null || backupLine == null) return;
        backupLine.text = BackupLine(state.signedIn, state.lastUpload, out bool bad);
        backupLine.label.Color = bad ? VornColor.TEXT_BAD : VornColor.TEXT_MUTED;
        FitToWidth();
    }

    public static string BackupLine(bool signedIn, string? lastUpload, out bool bad)
    {
        bad = !signedIn;
        if (bad) return "Not backed up";
        return string.IsNullOrEmpty(lastUpload) || lastUpload == "Never" ? "Not backed up yet" : $"Backed up {char.ToLowerInvariant(lastUpload[0])}{lastUpload[1..]}";
    }

    /// <summary>A line that follows the width it has.</summary>
    private sealed class Words(Label label)
    {
        private readonly float size = label.Size;
        public readonly Label label = label;
        public string text = label.Text;

        public void Fit()
        {
            if (label.Node.Width <= 0) return;
            (label.Size, label.Text, label.Align) = (size, text, Align.MiddleLeft);
            YouthAcademyUIFactory.FitLine(label, label.Node.Width);
            // The lower of the two has room for a second line.
            if (label.Text != text && size < TextSize.Title) (label.Text, label.Wrap, label.Align) = (text, true, Align.UpperLeft);
        }
    }
}
