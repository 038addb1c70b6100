/*
 * Runs a real WindowHost on SDL's dummy video and audio drivers and checks how it handles sizes,
 * repainting, keys, the mouse, the background and dialogs. Most tests hand their steps to Play,
 * whose Script component takes one per frame inside host.Run and closes the host after the last.
 * Input is mostly pushed as SDL events, so its effect is looked at in a later step; empty steps
 * give it that frame. Stage, settings and clipboard are static, so the constructor prepares them
 * before the host exists and Dispose clears them after it is gone.
 */
using System.Diagnostics;
using SDL;
using SkiaSharp;
using Xunit;
using static SDL.SDL3;

namespace Kestova.Engine.Tests;

/// <summary>A real window on a screen that nobody sees, told what a machine would tell it.</summary>
public sealed class WindowHostTest : IDisposable
{
    private readonly WindowHost host;
    private readonly Node page = new("page");

    public WindowHostTest()
    {
        // SDL chooses its drivers when it initialises, so both hints have to be set before the
        // host is built.
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "dummy"u8);
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        Stage.Reset();
        DeviceSettings.Open(null);
        // As remembered from a larger screen.
        foreach (var (key, value) in (ReadOnlySpan<(string, int)>)[("window_x", 100), ("window_y", 300), ("window_width", 1400), ("window_height", 2500)]) DeviceSettings.Set(key, value);
        // Built after the settings are filled, so that it starts from a remembered place that is
        // too large.
        host = new WindowHost("test", byCard: false);
        page.Add<Canvas>();
        // Clear at first; the painting tests fetch this image with page.Get and colour it to
        // change the whole picture.
        page.Add(new Image { Color = Color.Clear });
        Stage.AddRoot(page);
    }

    public void Dispose()
    {
        host.Dispose();
        Stage.Reset();
        DeviceSettings.DeleteAll();
        Clipboard.Read = null;
        Clipboard.Write = null;
    }

    /// <summary>Takes one step a frame, through the real loop, and closes the window.</summary>
    private void Play(params Action[] steps)
    {
        // Run returns only after Ended has closed the host, so whatever follows Play sees the
        // final state. With no steps at all, the window closes on its first frame.
        page.Add(new Script { Steps = steps, Ended = host.Close });
        host.Run();
    }

    private sealed class Script : Component
    {
        public required Action[] Steps;
        public required Action Ended;
        private int at;

        /// <summary>
        /// The index moves on before the step runs. Three steps take three calls, and the fourth
        /// calls Ended.
        /// </summary>
        protected override void Step() { if (at < Steps.Length) Steps[at++](); else Ended(); }
    }

    /// <summary>
    /// The type is written again after the callback, because the event it returns replaces the
    /// first one. SDL copies the event into its queue, so the address of a local is enough.
    /// </summary>
    private static unsafe void Send(SDL_EventType type, Func<SDL_Event, SDL_Event>? with = null)
    {
        var e = new SDL_Event { type = (uint)type };
        if (with != null) { e = with(e); e.type = (uint)type; }
        SDL_PushEvent(&e);
    }

    /// <summary>
    /// Down and up are queued within one step, so no frame of the script lies between them.
    /// </summary>
    private static void Press(SDL_Keycode key, SDL_Keymod mod = 0)
    {
        Send(SDL_EventType.SDL_EVENT_KEY_DOWN, e => { e.key.key = key; e.key.mod = mod; return e; });
        Send(SDL_EventType.SDL_EVENT_KEY_UP, e => { e.key.key = key; e.key.mod = mod; return e; });
    }

    private TextField Field(float y)
    {
        var field = new Node("field", page).Place(20, y, 200, 30).Add(new TextField());
        field.Node.Add(new Image { Color = Color.Clear });
        return field;
    }

    /// <summary>
    /// The constructor stored 300 + 2500 = 2800 as the lower edge. On a shorter screen the last
    /// check holds only if the host has stored a smaller place by the time Run returns.
    /// </summary>
    [Fact]
    public unsafe void A_size_from_a_larger_screen_is_held_to_this_one()
    {
        SDL_Rect screen;
        SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &screen);
        Assert.InRange(Stage.AreaSize.Y, 360, screen.h);
        Play();
        Assert.True(DeviceSettings.GetInt("window_y") + DeviceSettings.GetInt("window_height") <= screen.y + screen.h);
    }

    /// <summary>As when it is maximised and put back while a page takes its time to open.</summary>
    [Fact]
    public unsafe void A_window_that_grew_and_shrank_again_in_one_frame_still_shows_new_pictures()
    {
        // The array belongs to the caller and is freed at once; the window it pointed to lives on.
        // The last entry is taken as the host's window.
        int count;
        var all = SDL_GetWindows(&count);
        var window = all[count - 1];
        SDL_free(all);
        var paint = page.Get<Image>()!;
        uint shown = 0;
        // Red is painted and given a frame, the size changes twice in one step, then blue is
        // painted and given a frame before the pixel is read. A window stuck on its old surface
        // would not show the blue.
        Play(() => paint.Color = new Color(1, 0, 0), () => { }, ThereAndBack, () => paint.Color = new Color(0, 0, 1), () => { }, Look);
        // The mask drops the top byte, which holds no colour. Blue is the lowest byte, so a
        // leftover red would read 0xFF0000.
        Assert.Equal(0x0000FFu, shown & 0xFFFFFF);

        // Width and height end as they began, so comparing sizes from frame to frame reveals
        // nothing, yet SDL invalidates a window's surface when it is resized.
        void ThereAndBack()
        {
            var (width, height) = (SDL_GetWindowSurface(window)->w, SDL_GetWindowSurface(window)->h);
            SDL_SetWindowSize(window, width + 40, height);
            SDL_SetWindowSize(window, width, height);
        }

        void Look()
        {
            var own = SDL_GetWindowSurface(window);
            // Pitch counts bytes, so the row offset is divided by four to index whole pixels. With
            // a height of 600, a pitch of 3200 and a width of 800, that is 300 * 3200 / 4 + 400 =
            // 240400.
            shown = ((uint*)own->pixels)[own->h / 2 * own->pitch / sizeof(uint) + own->w / 2];
        }
    }

    /// <summary>
    /// AltGr arrives as left Ctrl with right Alt. With both held, A and X must leave "Wis" alone;
    /// with Ctrl only, they select everything and cut it, which leaves an empty field.
    /// </summary>
    [Fact]
    public void AltGr_types_letters_and_ctrl_commands()
    {
        var field = Field(20);
        field.Text = "Wis";
        Play(field.Activate,
            () => Press(SDL_Keycode.SDLK_A, SDL_Keymod.SDL_KMOD_LCTRL | SDL_Keymod.SDL_KMOD_RALT),
            () => Press(SDL_Keycode.SDLK_X, SDL_Keymod.SDL_KMOD_LCTRL | SDL_Keymod.SDL_KMOD_RALT),
            () => Assert.Equal("Wis", field.Text),
            () => Press(SDL_Keycode.SDLK_A, SDL_Keymod.SDL_KMOD_LCTRL),
            () => Press(SDL_Keycode.SDLK_X, SDL_Keymod.SDL_KMOD_LCTRL),
            () => { });
        Assert.Equal("", field.Text);
    }

    /// <summary>
    /// The number is where the caret should stand afterwards, made visible by typing "!" there.
    /// Option with Left goes from 14 to 9, before "Leeds", and gives "Lions of !Leeds"; Option with
    /// V pastes nothing and leaves the caret at 14.
    /// </summary>
    [Theory]
    [InlineData(SDL_Keycode.SDLK_LEFT, SDL_Keymod.SDL_KMOD_LGUI, "Lions of Leeds", 0)]
    [InlineData(SDL_Keycode.SDLK_LEFT, SDL_Keymod.SDL_KMOD_LALT, "Lions of Leeds", 9)]
    [InlineData(SDL_Keycode.SDLK_BACKSPACE, SDL_Keymod.SDL_KMOD_LALT, "Lions of ", 9)]
    [InlineData(SDL_Keycode.SDLK_BACKSPACE, SDL_Keymod.SDL_KMOD_RGUI, "", 0)]
    [InlineData(SDL_Keycode.SDLK_V, SDL_Keymod.SDL_KMOD_LALT, "Lions of Leeds", 14)]
    public void A_Mac_goes_by_words_with_option_and_by_lines_with_cmd(SDL_Keycode code, SDL_Keymod mod, string left, int caret)
    {
        var field = Field(20);
        field.Text = "Lions of Leeds";
        // The key is translated with onMac set and told to the keyboard directly, so the Mac rules
        // are tested on any system.
        Play(field.Activate, () => Keyboard.TellDown(WindowHost.Press(new() { key = code, mod = mod }, onMac: true)), () => { }, () => Keyboard.TellText("!"), () => { });
        Assert.Equal(left.Insert(caret, "!"), field.Text);
    }

    [Theory]
    [InlineData(SDL_Keycode.SDLK_RETURN, Key.Enter)]
    [InlineData(SDL_Keycode.SDLK_SPACE, Key.Space)]
    [InlineData(SDL_Keycode.SDLK_ESCAPE, Key.Escape)]
    public void With_alt_ctrl_or_super_a_key_is_the_system_s(SDL_Keycode code, Key key)
    {
        int heard = 0;
        // A second script listens beside the one in Play and counts frames in which the key went
        // down or up. Its 12 turns outlast the 10 steps and the closing, and its empty Ended
        // leaves the closing to Play.
        page.Add(new Script { Steps = [.. Enumerable.Repeat(() => { if (Keyboard.WasPressed(key) || Keyboard.WasReleased(key)) heard++; }, 12)], Ended = () => { } });
        Play(() => Press(code, SDL_Keymod.SDL_KMOD_LALT), () => Press(code, SDL_Keymod.SDL_KMOD_RCTRL), () => Press(code, SDL_Keymod.SDL_KMOD_LGUI), () => { },
            // Let go here, pressed in a window that is gone.
            () => Send(SDL_EventType.SDL_EVENT_KEY_UP, e => { e.key.key = code; return e; }), () => { },
            () => Assert.Equal(0, heard), () => Press(code), () => { }, () => { });
        // Down and up of the plain press fall into the same frame, so they count once.
        Assert.Equal(1, heard);
    }

    /// <summary>
    /// The motion is given in window coordinates and the button in those of the game area, which
    /// lies in the middle, so x = 512 can hit a button 337 wide. The state is read before the leave
    /// event is sent, and again two steps later.
    /// </summary>
    [Fact]
    public void A_mouse_that_leaves_lets_go_of_the_button_under_it()
    {
        var button = new Node("button", page).Place(0, 0, 337, 600).Add(new Button());
        button.Node.Add(new Image { Color = Color.Clear });
        var states = new List<ButtonState>();
        Play(() => Send(SDL_EventType.SDL_EVENT_MOUSE_MOTION, e => { (e.motion.x, e.motion.y) = (512, 300); return e; }),
            () => { },
            () => { states.Add(button.State); Send(SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE); },
            () => { },
            () => states.Add(button.State));
        Assert.Equal([ButtonState.Highlighted, ButtonState.Normal], states);
    }

    /// <summary>
    /// The image taken while the page was red must still be red after blue is painted, so it may
    /// not share the pixels being painted over.
    /// </summary>
    [Fact]
    public void What_the_window_showed_is_kept_while_it_is_painted_over()
    {
        var paint = page.Get<Image>()!;
        SKImage? before = null;
        var seen = new List<SKColor>();
        Play(() => paint.Color = new Color(1, 0, 0), () => { },
            () => { before = Afterimage.Source!(); paint.Color = new Color(0, 0, 1); }, () => { },
            () => { Look(before!); Look(Afterimage.Source!()!); });
        Assert.Equal([new SKColor(255, 0, 0), new SKColor(0, 0, 255)], seen);

        // Each call to Source hands over an image that is disposed here once its middle pixel is
        // read.
        void Look(SKImage shown)
        {
            using (shown)
            using (var pixels = shown.PeekPixels())
                seen.Add(pixels.GetPixelColor(shown.Width / 2, shown.Height / 2));
        }
    }

    /// <summary>
    /// Play is not used, because it would close the window after its steps; here the handler closes
    /// it after ten frames. At least 100 ms for ten frames means about 10 ms or more each, so the
    /// loop cannot be spinning.
    /// </summary>
    [Fact]
    public void A_page_that_waits_for_frames_in_the_background_rests_in_between()
    {
        var watch = new Stopwatch();
        AppLife.WentToBackground += WaitForFrames;
        page.Add(new Script { Steps = [() => Send(SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED)], Ended = () => { } });
        host.Run();
        Assert.InRange(watch.ElapsedMilliseconds, 100, 5000);

        async void WaitForFrames()
        {
            watch.Start();
            for (int i = 0; i < 10; i++) await MainThread.NextFrame();
            watch.Stop();
            host.Close();
        }
    }

    /// <summary>
    /// A script named zenity, put first in PATH, notes its process id and then becomes sleep
    /// through exec, which keeps that id. Its 60 seconds outlast one wait of 30, so a process that
    /// vanishes was ended. The second Ask must leave two ids noted but one running, and closing the
    /// window none.
    /// </summary>
    [Fact]
    public void One_dialog_program_asks_at_a_time_and_none_outlives_the_window()
    {
        if (!OperatingSystem.IsLinux()) return;
        string folder = Directory.CreateTempSubdirectory("kestova").FullName, started = Path.Combine(folder, "started"), path = Environment.GetEnvironmentVariable("PATH")!;
        File.WriteAllText(Path.Combine(folder, "zenity"), $"#!/bin/sh\necho $$ >> {started}\nexec sleep 60\n");
        File.SetUnixFileMode(Path.Combine(folder, "zenity"), UnixFileMode.UserRead | UnixFileMode.UserExecute);
        Environment.SetEnvironmentVariable("PATH", $"{folder}:{path}");
        try { Play(() => Ask(1), () => Ask(2)); }
        finally { Environment.SetEnvironmentVariable("PATH", path); }
        Assert.True(Comes(() => Running() == 0));

        void Ask(int times)
        {
            DialogProgram.Ask([], _ => { });
            Assert.True(Comes(() => File.Exists(started) && File.ReadAllLines(started).Length == times && Running() == 1));
        }
        // Linux keeps a directory under /proc for each living process, named by its id.
        int Running() => File.ReadAllLines(started).Count(id => Directory.Exists($"/proc/{id}"));
        bool Comes(Func<bool> what) => SpinWait.SpinUntil(what, 30_000);
    }
}
