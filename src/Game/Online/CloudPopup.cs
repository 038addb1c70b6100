using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// What the popups around the player's backups share: a heading, words, and at any time either a ring, a bar
/// or what there is to do. While something is under way they can't be left.
/// </summary>
public abstract class CloudPopup : Overlay
{
    private const float Least = 168, Side = 16, Gap = 14, WordsTop = 48, PlaceTall = 34, Middle = 92, BarTall = 8;

    private Node panel = null!, ring = null!, bar = null!, place = null!;
    private PercentSlider slider = null!;
    private Label placeWords = null!;
    private Button closeButton = null!, actionButton = null!, changeButton = null!;
    private Action? action, change;

    /// <summary>Nothing may interrupt what runs now.</summary>
    protected bool Busy { get; private set; }

    protected static string Welcome => $"Welcome, {VornCloudUtils.getCurrentUserName()}";

    public override Button? AndroidBackWayOut() => Busy ? null : closeButton;

    protected static void Register<T>(string template, string name) where T : CloudPopup, new() => Templates.Register(template, () =>
    {
        var (root, panel) = PopupTemplates.Veiled(name, Least);
        var popup = new T();
        popup.Lay(panel);
        root.Add(popup);
        return root;
    });

    private void Lay(Node panel)
    {
        this.panel = panel;
        FollowsWidth.Later(panel.Parent!, _ =>
        {
            FitHeading();
            if (!Busy) Arrange(panel.Width - 2 * Side);
        });
        title = SuperOverDraw.Label("title", panel, "", 18, Color.White, Align.MiddleCentre);
        title.Bold = true;
        title.Node.Band(16, 24, Side, Side);
        overlayText = SuperOverDraw.Label("message", panel, "", 14, VornColor.TEXT_MUTED, Align.UpperCentre);
        overlayText.Node.Band(WordsTop, 20, Side, Side);

        place = new Node("place", panel) { On = false }.Band(Middle, PlaceTall, Side, Side);
        place.Add(new RoundedBox { Radius = 5, Color = Palette.Sunk, TakesTaps = false });
        placeWords = SuperOverDraw.Label("words", place, "", 14, Color.White, Align.MiddleLeft);
        changeButton = SlabLayout.Create(place, "other_folder", "Change", SlabButton.Size.Small, SlabLayout.Role.Back, () => change?.Invoke());
        LiveChipCard.FromRight(changeButton.Node, 4, (PlaceTall - changeButton.Node.Height) / 2, changeButton.Node.Width, changeButton.Node.Height);
        placeWords.Node.Fill(10, 0, changeButton.Node.Width + 14, 0);

        bar = new Node("progress", panel) { On = false }.Band(Middle, 44, Side, Side);
        var share = SuperOverDraw.Label("percent", bar, "", 18, Color.White, Align.MiddleCentre);
        share.Node.Band(14, 24);
        slider = bar.Add(new PercentSlider { text = share, slider = ReputationSlider.Bar(bar, 0, 0, 0, BarTall) });
        slider.slider.Node.Band(0, BarTall);
        ring = LoadingBar.Add(panel, "", Middle + 12);
        ring.On = false;

        closeButton = SlabLayout.Create(panel, "close", "Close", SlabButton.Size.Regular, SlabLayout.Role.Back, Close);
        actionButton = SlabLayout.Create(panel, "action", "", SlabButton.Size.Regular, SlabLayout.Role.Go, () => action?.Invoke());
    }

    protected virtual void Close() => Node.Destroy();

    /// <summary>Stands still, with a way out and perhaps a way on.</summary>
    /// <param name="change">Shows the folder, with this way to another one.</param>
    protected void Rest(string heading, string words, string close, string? word = null, Action? action = null, bool bad = false, Action? change = null)
    {
        Busy = ring.On = bar.On = false;
        Say(heading, words, bad);
        (this.action, this.change) = (action, change);
        closeButton.Node.Find<Label>(withOff: true)!.Text = close;
        SlabLayout.Paint(closeButton, word != null ? SlabLayout.Role.Back : SlabLayout.Role.Go);
        if (word != null)
        {
            actionButton.Node.name = word.ToLowerInvariant().Replace(' ', '_');
            actionButton.Node.Find<Label>(withOff: true)!.Text = word;
        }
        closeButton.Node.On = true;
        (actionButton.Node.On, place.On) = (word != null, change != null);
        Arrange(panel.Width - 2 * Side);
    }

    private void Arrange(float inner)
    {
        float y = WordsTop + MathF.Ceiling(SuperOverDraw.Height(overlayText!, inner)) + Gap;
        if (place.On)
        {
            place.Place(Side, y, inner, PlaceTall);
            ShowFolder(DeviceSettings.GetText(CloudFileStore.FolderSetting).TrimEnd(Path.DirectorySeparatorChar));
            y += PlaceTall + Gap;
        }
        float tall = SlabButton.Height(SlabButton.Size.Regular), wide = (inner - SlabLayout.PairGap) / 2;
        closeButton.Node.Place(actionButton.Node.On ? Side : Side + (inner - wide) / 2, y, wide, tall);
        actionButton.Node.Place(Side + wide + SlabLayout.PairGap, y, wide, tall);
        PopupWidth.Size(panel, panel.Width, y + tall + Gap);
    }

    /// <summary>The end of a path tells more than its beginning.</summary>
    private void ShowFolder(string path)
    {
        (placeWords.Size, placeWords.Wrap, placeWords.Text) = (14, false, path);
        while (placeWords.TextWidth > placeWords.Node.Width && path.IndexOf(Path.DirectorySeparatorChar, 1) is > 0 and var next)
        {
            path = path[next..];
            placeWords.Text = "…" + path;
        }
        YouthAcademyUIFactory.FitLine(placeWords, placeWords.Node.Width);
    }

    /// <summary>Something runs whose length nobody knows.</summary>
    protected void Wait(string heading, string line)
    {
        Busy = true;
        Say(heading, "");
        LoadingBar.Say(ring, line);
        ring.On = true;
        bar.On = place.On = closeButton.Node.On = actionButton.Node.On = false;
        PopupWidth.Size(panel, panel.Width, Least);
    }

    /// <summary>For transfers, which report from their own time: the popup may be gone, or the transfer over.</summary>
    protected void Progress(long done, long total)
    {
        if (!Exists || !Busy) return;
        ring.On = false;
        bar.On = true;
        slider.updateValue(total > 0 ? (int)(done * 100 / total) : 0);
    }

    private void Say(string heading, string words, bool bad = false)
    {
        (title!.Text, title.Color, overlayText!.Text) = (heading, bad ? VornColor.TEXT_BAD.color : Color.White, words);
        FitHeading();
    }

    private void FitHeading()
    {
        title!.Size = 18;
        YouthAcademyUIFactory.FitLine(title, title.Node.Width);
    }

    /// <summary>Makes way for a question, and comes back after it.</summary>
    protected async Task<bool?> AsideFor(BackupQuestion question, SharedBackup there)
    {
        var shade = Node.Get<Image>()!;
        panel.On = shade.Enabled = false;
        bool? answer = await FirstBackupGuard.askAsync(question, there);
        if (Exists) panel.On = shade.Enabled = true;
        return answer;
    }
}
