using System.Net;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens.Tests;

public sealed class FeedbackTest : PageTest
{
    private readonly string folder = Directory.CreateTempSubdirectory("letters").FullName, before = Files.DataFolder;
    private readonly Office office = new();
    private readonly TaskCompletionSource pause = new();

    public FeedbackTest()
    {
        Files.DataFolder = folder;
        DeviceSettings.Set("feedback_address", "https://letters.example.org");
        Web.Use(office);
        FeedbackOutbox.Pause = _ => pause.Task;
    }

    public override void Dispose()
    {
        DeviceSettings.Set("feedback_address", "");
        (Files.DataFolder, FeedbackOutbox.Pause) = (before, Task.Delay);
        Web.Use(null);
        Directory.Delete(folder, recursive: true);
        base.Dispose();
    }

    /// <summary>Knows a letter again that it has. How it answers the next ones is told beforehand.</summary>
    private sealed class Office : HttpMessageHandler
    {
        public const int Offline = 0, TooSlow = 1, CutOffAfterTakingIt = 2;

        public readonly Queue<int> Answers = new();
        public readonly List<string> Came = [];
        private readonly HashSet<string> known = [];

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken stop)
        {
            int answer = Answers.Count > 0 ? Answers.Dequeue() : 200;
            if (answer is 200 or CutOffAfterTakingIt)
            {
                if (known.Add(request.RequestUri!.Query)) Came.Add(await request.Content!.ReadAsStringAsync(stop));
                else answer = 409;
            }
            return answer switch
            {
                Offline or CutOffAfterTakingIt => throw new HttpRequestException("No connection"),
                TooSlow => throw new TaskCanceledException(),
                _ => new((HttpStatusCode)answer) { Content = new StringContent("") },
            };
        }
    }

    private static Task Letter(string words) => FeedbackOutbox.Send("feedback_desktop/1/test", new Dictionary<string, object?> { ["feedback"] = words });

    private static string Kept => File.ReadAllText(FeedbackOutbox.FilePath);

    [Fact]
    public void A_letter_written_offline_arrives_later_and_only_once()
    {
        foreach (int answer in new[] { Office.Offline, 401, 302, 503, Office.TooSlow, Office.CutOffAfterTakingIt }) office.Answers.Enqueue(answer);
        Task first = Letter("first"), second = Letter("second");
        host.Run(.2);
        Assert.False(first.IsCompleted || second.IsCompleted);
        string unsent = Kept;
        pause.SetResult();
        Until(() => first.IsCompleted && second.IsCompleted);
        Assert.True(first.IsCompletedSuccessfully && second.IsCompletedSuccessfully);
        Assert.Equal(["first", "second"], office.Came.Select(letter => letter.Split('"')[^2]));
        Assert.DoesNotContain("first", Kept);

        // The game was ended before it could note that they had gone.
        File.WriteAllText(FeedbackOutbox.FilePath, unsent);
        VornCloudUtils.initCloud();
        Until(() => !Kept.Contains("second"));
        Assert.Equal(2, office.Came.Count);
    }

    [Fact, ProvokesErrors]
    public void A_letter_that_is_turned_down_is_told_and_keeps_no_other_waiting()
    {
        office.Answers.Enqueue(400);
        Task bad = Letter("bad"), good = Letter("good");
        Until(() => bad.IsCompleted && good.IsCompleted);
        Assert.True(bad.IsFaulted && good.IsCompletedSuccessfully);
    }

    [Fact]
    public void A_damaged_outbox_is_laid_aside()
    {
        File.WriteAllText(FeedbackOutbox.FilePath, "{ \"letters\": [ { \"id\": ");
        var letter = Letter("new");
        Until(() => letter.IsCompleted);
        Assert.True(letter.IsCompletedSuccessfully);
        Assert.True(File.Exists(FeedbackOutbox.FilePath + FeedbackOutbox.DAMAGED));
    }

    [Fact]
    public void Where_nobody_reads_messages_none_is_asked_for()
    {
        DeviceSettings.Set("feedback_address", "http://letters.example.org");
        Open(Scene.SETTINGS);
        Assert.Null(Find("contact"));
        NoticeOverlay.loadBadWithMessageUs(QovSaveGameSlot.SaveUnreadTitle, GetInTouchOverlay.LastResort, "test");
        Assert.Contains(Files.DataFolder, Overlay.AllOpen[^1].overlayText!.Text);
        Assert.Null(Find("message_us"));
        ClosePopups();

        // A publisher may have an address for players, and no place for the form's letters.
        DeviceSettings.Set("support_address", "help@example.org");
        Open(Scene.SETTINGS);
        Tap(Named("contact").Find<Button>()!.Node);
        Assert.Contains("help@example.org", Overlay.AllOpen[^1].overlayText!.Text);
    }

    [Fact]
    public void Who_wants_to_be_forgotten_says_so_at_the_head_of_the_letter()
    {
        Open(Scene.SETTINGS);
        GetInTouchOverlay.AskToDelete();
        host.Run(.8);
        Type("email", "me@example.org");
        Tap("yes");
        Until(() => Find("thanks") != null);
        host.Run(.5);
        Back();
        Assert.Null(Popup);
        Assert.Contains("\"feedback\":{\"stringValue\":\"Delete account", office.Came[0]);
        Assert.Contains(DeviceFacts.InstallationId, office.Came[0]);
    }

    [Fact]
    public void A_quick_answer_is_a_letter_and_pays_once()
    {
        PlayedCareers.Open("mid-season");
        Scene.load(Scene.SETTINGS);
        host.Run(.5);
        int paid = 0;
        RequestFeedbackOverlay.load(() => paid++, null);
        host.Run(.8);
        var answer = Overlay.AllOpen[^1].Node.Named("more_to_manage")!;
        host.Tap(answer);
        if (answer.Exists) host.Tap(answer);
        Until(() => office.Came.Count > 0);
        Assert.Equal(1, paid);
        Assert.Contains("More to manage", office.Came[0]);
    }

    [Fact]
    public void All_stars_stand_within_the_narrowest_popup()
    {
        Resize(240);
        PlayedCareers.Open("mid-season");
        Scene.load(Scene.SETTINGS);
        host.Run(.5);
        var popup = HavingFunOverlay.load(null);
        host.Run(1);
        Rect panel = popup.Node.Named(PopupEntrance.PanelName)!.WorldBounds(), stars = popup.Node.Named("stars")!.WorldBounds();
        // Two px are 1 u.
        Assert.InRange(stars.x - panel.x, 31, 100);
        Assert.InRange(panel.Right - stars.Right, 31, 100);
    }
}
