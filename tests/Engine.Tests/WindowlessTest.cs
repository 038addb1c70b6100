/*
 * Tests the engine without a window. Page tests build nodes under a shared root, send taps, keys
 * and text through HeadlessHost and let frames pass before looking at fields or pixels. The others
 * call self-contained parts directly: window geometry, demand for pictures, reading of sound, web
 * redirects. xUnit makes a new instance for each test, so each has its own host and page, and
 * Dispose ends the host.
 */
using Xunit;

namespace Kestova.Engine.Tests;

/// <summary>Fields, the keyboard, the system's calls and pictures of parts of a page.</summary>
public class WindowlessTest : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor body, so the host is there before the page is
    /// added to the stage.
    /// </summary>
    private readonly HeadlessHost host = new();
    private readonly Node page = new("page");

    public WindowlessTest() { page.Add<Canvas>(); Stage.AddRoot(page); }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The field covers x 20 to 120 and y 20 to 44, which the taps by coordinates rely on.
    /// </summary>
    private TextField Field()
    {
        var node = new Node("name", page).Place(20, 20, 100, 24);
        node.Add(new Image { Color = Color.Grey(60) });
        return node.Add(new TextField { Limit = 30 });
    }

    /// <summary>
    /// Of 35 letters 30 stay. Escape ends editing when it is let go, not when it goes down, and
    /// that release is hidden from WasReleased, so one Escape does not also act on the page. The
    /// next one, with no field being edited, is reported.
    /// </summary>
    [Fact]
    public void A_field_takes_30_letters_and_escape_keeps_them()
    {
        var field = Field();
        string ended = "";
        field.Ended += text => ended = text;
        host.Tap(field.Node);
        Assert.True(field.IsEditing);
        host.Type(new string('m', 35));
        Assert.Equal(new string('m', 30), field.Text);
        Keyboard.TellDown(new(Key.Escape));
        host.Frame();
        Assert.True(field.IsEditing);
        Keyboard.TellUp(Key.Escape);
        host.Frame();
        Assert.False(field.IsEditing);
        Assert.False(Keyboard.WasReleased(Key.Escape));
        Assert.Equal(30, ended.Length);
        host.TapKey(Key.Escape);
        Assert.True(Keyboard.WasReleased(Key.Escape));
    }

    [Fact]
    public void A_double_click_takes_the_word()
    {
        var field = Field();
        field.SetQuietly("River Oaks");
        host.Run(1);
        // Both taps land 10 units inside the field, on "River", with no time run between them.
        // Typing then replaces only that word and leaves the space.
        host.Tap(30, 32);
        host.Tap(30, 32);
        host.Type("Lake");
        Assert.Equal("Lake Oaks", field.Text);
    }

    /// <summary>
    /// Shift and command with Left select "Oaks" from the end; cutting leaves "River " with its
    /// space, and pasting at the start gives "OaksRiver ". The line break in typed text becomes a
    /// space, as the field has one line.
    /// </summary>
    [Fact]
    public void Keys_move_select_copy_and_replace()
    {
        var field = Field();
        field.SetQuietly("River Oaks");
        field.Activate();
        host.TapKey(Key.End);
        host.TapKey(Key.Left, shift: true, command: true);
        host.TapKey(Key.X, command: true);
        Assert.Equal("River ", field.Text);
        host.TapKey(Key.Home);
        host.TapKey(Key.V, command: true);
        Assert.Equal("OaksRiver ", field.Text);
        host.TapKey(Key.A, command: true);
        host.Type("New\nclub");
        Assert.Equal("New club", field.Text);
        host.TapKey(Key.Backspace);
        Assert.Equal("New clu", field.Text);
    }

    /// <summary>
    /// Width is held to about 0.561 of the height: 900 high gives 505 wide, and (1600 - 505) / 2 =
    /// 547.5 is cut to 547. A window too narrow limits the height instead: 300 wide gives 649 high,
    /// with 75 above.
    /// </summary>
    [Theory]
    [InlineData(1600, 900, 547, 0, 505, 900)]
    [InlineData(450, 800, 0, 0, 449, 800)]
    [InlineData(300, 800, 0, 75, 300, 649)]
    public void The_game_area_is_portrait_and_in_the_middle(int width, int height, int x, int y, int wide, int high) =>
        Assert.Equal(new GameArea(x, y, wide, high), GameArea.Fit(width, height));

    /// <summary>
    /// The screen spans y 30 to 1000. A size too large is cut first, then the place is moved: 500 +
    /// 800 = 1300 reaches too far down, so y becomes 200. A window that fits may hang over the
    /// side, as x = -20 shows, but one cut to the full width goes to x = 0.
    /// </summary>
    [Theory]
    [InlineData(100, 0, 450, 800, 100, 30, 450, 800)]
    [InlineData(100, 300, 1400, 2500, 0, 30, 1000, 970)]
    [InlineData(-200, 60, 1400, 800, 0, 60, 1000, 800)]
    [InlineData(-20, 500, 450, 800, -20, 200, 450, 800)]
    [InlineData(100, 60, 450, 800, 100, 60, 450, 800)]
    public void A_remembered_window_keeps_its_title_bar_and_its_foot_on_the_screen(int x, int y, int width, int height, int heldX, int heldY, int heldWidth, int heldHeight) =>
        Assert.Equal(new WindowPlace(heldX, heldY, heldWidth, heldHeight), new WindowPlace(x, y, width, height).HeldTo(new(0, 30, 1000, 970)));

    [Fact]
    public void A_window_is_unseen_when_no_further_picture_is_wanted_however_many_come()
    {
        var demand = new PictureDemand();
        // Wanted runs after the body, so each picture is checked 0.4 seconds after it was shown
        // and before the next is asked for.
        for (double now = 0; now < 10; now += .5, demand.Wanted())
        {
            demand.Shown(now);
            Assert.False(demand.IsUnseen(now + .4));
        }
        // At rest nothing is shown, and so nothing wanted.
        Assert.False(demand.IsUnseen(60));
        // Some 60 pictures in three seconds with no demand in between mark the window as unseen; a
        // single Wanted takes that back at the same moment.
        for (double now = 60; now < 63; now += .05) demand.Shown(now);
        Assert.True(demand.IsUnseen(63));
        demand.Wanted();
        Assert.False(demand.IsUnseen(63));
    }

    /// <summary>
    /// The failing handler is added first, so "saved" shows that the next one still ran, and before
    /// Closing. Going to the background again after closing must add nothing to the list.
    /// </summary>
    [Fact, ProvokesErrors]
    public void Closing_runs_every_background_handler_also_after_one_that_fails()
    {
        var said = new List<string>();
        AppLife.WentToBackground += () => throw new IOException("disk full");
        AppLife.WentToBackground += () => said.Add("saved");
        AppLife.Closing += () => said.Add("closing");
        host.Close();
        AppLife.GoToBackground();
        Assert.Equal(["saved", "closing"], said);
    }

    /// <summary>
    /// The card lies left of the visible area, so the picture cannot come from the screen. 475.4 *
    /// 3 = 1426.2 gives 1426 rows. White in the first pixel shows the card covers the grey ground,
    /// and the equal PNGs show the stage was left alone.
    /// </summary>
    [Fact]
    public void A_node_is_drawn_off_screen_at_any_scale_and_the_screen_stays()
    {
        var card = new Node("card", page).Place(-500, 0, 360, 475.4f);
        card.Add(new Image { Color = Color.White });
        host.Frame();
        var before = host.Png();
        using var picture = OffScreen.Draw(card, 3, Color.Grey(35));
        Assert.Equal((1080, 1426), (picture.Width, picture.Height));
        Assert.Equal([255, 255, 255, 255], picture.GetPixels()[..4]);
        host.Frame();
        Assert.Equal(before, host.Png());
    }

    /// <summary>
    /// Takes its pictures from inside Paint, while the stage is in the middle of being drawn.
    /// </summary>
    private sealed class Photographer(Node subject) : Graphic
    {
        public Texture? Card, Screen;

        public override void Paint(Painter painter, Color color)
        {
            if (Screen != null) return;
            // Set before the pictures are taken: should drawing the frame paint this graphic
            // again, the inner call finds Screen filled and returns instead of recursing without
            // end.
            Screen = new Texture(1, 1);
            (Card, Screen) = (OffScreen.Draw(subject, 1, Color.Black), OffScreen.Frame());
        }
    }

    /// <summary>
    /// The card has no parent and is drawn only off screen. "last" is painted after the
    /// photographer, so its white pixel at (120, 120), inside 100 to 150, shows that the nested
    /// drawing did not disturb the painter.
    /// </summary>
    [Fact]
    public void A_picture_made_while_the_stage_is_drawn_leaves_the_rest_of_it_in_place()
    {
        var card = new Node("card").Place(0, 0, 20, 20);
        card.Add(new Image { Color = Color.White });
        var photographer = new Node("photographer", page).Place(0, 0, 10, 10).Add(new Photographer(card));
        new Node("last", page).Place(100, 100, 50, 50).Add(new Image { Color = Color.White });
        host.Frame();
        Assert.Equal(SkiaSharp.SKColors.White, host.Pixel(120, 120));
        Assert.Equal([255, 255, 255, 255], photographer.Card!.GetPixels()[..4]);
        Assert.Equal((int)Stage.AreaSize.X, photographer.Screen!.Width);
    }

    [Fact]
    public void A_wav_is_read_and_a_damaged_one_is_none()
    {
        byte[] file = [.. "RIFF"u8, 40, 0, 0, 0, .. "WAVEfmt "u8, 16, 0, 0, 0, 1, 0, 1, 0, 0x44, 0xAC, 0, 0, 0x88, 0x58, 1, 0, 2, 0, 16, 0, .. "data"u8, 4, 0, 0, 0, 1, 2, 3, 4];
        var clip = SoundClip.Read(file)!;
        Assert.Equal((1, 44100, 4), (clip.Channels, clip.Rate, clip.Samples.Length));
        // Each cut ends before the four sample bytes begin, so the longest piece tried lacks one
        // byte of the header.
        for (int cut = 0; cut < file.Length - 4; cut++) Assert.Null(SoundClip.Read(file.AsMemory(0, cut)));
    }

    /// <summary>
    /// A redirect within the host is followed to its answer, one to another host ends as a protocol
    /// error, and plain http fails as a connection error. The handler is static, so it is taken out
    /// again even when a check fails.
    /// </summary>
    [Fact]
    public async Task A_redirect_to_another_host_is_refused()
    {
        try
        {
            Web.Use(new Answers());
            Assert.Equal(WebOutcome.Success, (await Web.Get("https://a.example/same")).Outcome);
            Assert.Equal(WebOutcome.ProtocolError, (await Web.Get("https://a.example/away")).Outcome);
            Assert.Equal(WebOutcome.ConnectionError, (await Web.Get("http://a.example/")).Outcome);
        }
        finally { Web.Use(null); }
    }

    /// <summary>
    /// Answers without a network: "/same" and "/away" redirect, and any other path, such as
    /// "/there", gives OK, which ends the chain.
    /// </summary>
    private sealed class Answers : HttpMessageHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
        {
            string? next = request.RequestUri!.AbsolutePath switch { "/same" => "/there", "/away" => "https://b.example/", _ => null };
            var answer = new HttpResponseMessage(next == null ? System.Net.HttpStatusCode.OK : System.Net.HttpStatusCode.Found) { Content = new StringContent("hello") };
            if (next != null) answer.Headers.Location = new(next, UriKind.RelativeOrAbsolute);
            return Task.FromResult(answer);
        }
    }
}
