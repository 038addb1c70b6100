using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Kestova.Engine;

/// <summary>
/// The game's window: feeds the stage with time and input and shows its pictures, by OpenGL or, where
/// that is missing, drawn in memory. At rest nothing is drawn.
/// </summary>
public sealed unsafe class WindowHost : IDisposable
{
    private const double LONGEST_GAME_STEP = 1 / 3.0;
    private const int BACKGROUND_WAIT = 100;

    /// <summary>After this many seconds without a new picture or input, steps come ten times a second.</summary>
    private const double SECONDS_TO_REST = 2;

    /// <summary>Bytes of unpacked pictures that are kept beside those which the graphics driver has.</summary>
    private const long UNPACKED_BESIDE_DRIVER = 4 << 20;

    private static readonly string[] softwareDrivers = ["llvmpipe", "softpipe", "swrast", "software rasterizer", "GDI Generic"];

    private static readonly Dictionary<SDL_Keycode, Key> keys = new()
    {
        [SDL_Keycode.SDLK_ESCAPE] = Key.Escape, [SDL_Keycode.SDLK_RETURN] = Key.Enter, [SDL_Keycode.SDLK_KP_ENTER] = Key.Enter,
        [SDL_Keycode.SDLK_BACKSPACE] = Key.Backspace, [SDL_Keycode.SDLK_DELETE] = Key.Delete, [SDL_Keycode.SDLK_TAB] = Key.Tab,
        [SDL_Keycode.SDLK_LEFT] = Key.Left, [SDL_Keycode.SDLK_RIGHT] = Key.Right, [SDL_Keycode.SDLK_UP] = Key.Up, [SDL_Keycode.SDLK_DOWN] = Key.Down,
        [SDL_Keycode.SDLK_HOME] = Key.Home, [SDL_Keycode.SDLK_END] = Key.End, [SDL_Keycode.SDLK_PAGEUP] = Key.PageUp, [SDL_Keycode.SDLK_PAGEDOWN] = Key.PageDown,
        [SDL_Keycode.SDLK_A] = Key.A, [SDL_Keycode.SDLK_C] = Key.C, [SDL_Keycode.SDLK_V] = Key.V, [SDL_Keycode.SDLK_X] = Key.X,
    };

    private readonly List<SDL_FingerID> fingers = [];
    private ulong lastPress;
    private readonly List<PosixSignalRegistration> signals = [];
    private SDL_Window* window;
    private SDL_GLContextState* context;
    private GRContext? graphics;
    private SKSurface? surface;
    private GRBackendRenderTarget? target;
    private SdlSound? sound;
    private GameArea area;
    private (int Width, int Height) pixels;
    private double lastFrame, nextFrame, lastChange;
    private bool closing, exposed = true, inFrame;
    private readonly bool? byCard;

    private static WindowHost? opened;

    /// <summary>
    /// Opens the window; without a size it takes the one it had, or most of the screen's height. It is drawn by the
    /// graphics card where there is one, unless that is said, too.
    /// </summary>
    public WindowHost(string title, (int Width, int Height)? size = null, bool? byCard = null)
    {
        this.byCard = byCard;
        MainThread.Claim();
        // The runtime hears the system's signals; two listeners would race.
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"u8);
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        // The window asks before it closes; a second request behind the first would ask again.
        SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0"u8);
        SDL_SetAppMetadata(title, DeviceFacts.AppVersion, DeviceFacts.PACKAGE_ID);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new InvalidOperationException($"No window can be opened: {SDL_GetError()}");
        OpenWindow(title, size);
        SDL_DisableScreenSaver();
        opened = this;
        SDL_AddEventWatch(&Watch, 0);
        sound = SdlSound.Open();
        if (sound != null) Sound.Output = sound;
        ReadLocale();
        StageClock.LongestGameStep = LONGEST_GAME_STEP;
        Clipboard.Read = () => SDL_GetClipboardText() ?? "";
        Clipboard.Write = text => SDL_SetClipboardText(text);
        Links.Opener = url => SDL_OpenURL(url);
        Keyboard.TextWanted += WantText;
        MainThread.Queued += Wake;
        AppLife.EndWanted += Close;
        FolderDialog.Opener = ShowFolderDialog;
        foreach (var signal in (PosixSignal[])[PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP, PosixSignal.SIGQUIT])
            signals.Add(PosixSignalRegistration.Create(signal, call =>
            {
                // The process ends by itself once the background work is done.
                call.Cancel = true;
                closing = true;
                Wake();
            }));
    }

    /// <summary>Runs until the window is closed; then the background handlers have returned, whatever ended it.</summary>
    public void Run()
    {
        try { Loop(); }
        catch (Exception error)
        {
            Log.Exception(error, "the main loop");
            Shut();
            throw;
        }
        Shut();
    }

    private void Shut()
    {
        AppLife.Close();
        MainThread.RunQueued();
        RememberPlace();
    }

    private void Loop()
    {
        lastFrame = nextFrame = Now;
        while (!closing)
        {
            Wait();
            SDL_Event e;
            while (SDL_PollEvent(&e)) Hear(e);
            if (closing) break;
            if (AppLife.InBackground) { MainThread.RunQueued(); continue; }
            Frame();
        }
    }

    /// <summary>Asks the loop to end after this frame.</summary>
    public void Close() => closing = true;

    /// <summary>Shows the window above all others, where the system lets it.</summary>
    public void ComeForward()
    {
        SDL_RestoreWindow(window);
        SDL_RaiseWindow(window);
    }

    private static double Now => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    private void Wait()
    {
        SDL_Event e;
        bool rests = Now - lastChange > SECONDS_TO_REST && !Tween.AnyRunning && !Routine.AnyWaits && !Pointer.IsHeld;
        if (AppLife.InBackground || rests)
        {
            if (SDL_WaitEventTimeout(&e, BACKGROUND_WAIT)) Hear(e);
            nextFrame = Now;
            return;
        }
        double period = 1.0 / (Stage.TargetFrameRate > 0 ? Stage.TargetFrameRate : 60);
        nextFrame += period;
        double left = nextFrame - Now;
        if (left < -period) nextFrame = Now;
        if (left > 0) SDL_DelayNS((ulong)(left * 1e9));
    }

    private void Frame()
    {
        inFrame = true;
        double now = Now, passed = now - lastFrame;
        lastFrame = now;
        Stage.Step(passed);
        sound?.Refill();
        MemoryNotices.Watch();
        if (Stage.PictureIsStale || exposed)
        {
            lastChange = now;
            // Without the popup that led on, a page that makes way for the next one would flash up.
            if (exposed || !Pages.IsMoving) Draw();
        }
        Stage.AfterDrawing();
        inFrame = false;
    }

    /// <summary>While its border is dragged, some systems keep the loop to themselves and call only this.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Watch(nint _, SDL_Event* e)
    {
        const int WHILE_DRAGGED = 1;
        if (e->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && e->window.data1 == WHILE_DRAGGED && MainThread.IsCurrent
            && opened is { inFrame: false, closing: false } host && !AppLife.InBackground)
            try { host.Resized(); host.Frame(); }
            catch (Exception error) { host.inFrame = false; Log.Exception(error, "drawing while the border is dragged"); }
        return true;
    }

    // ---- the picture -------------------------------------------------------------------------------

    private void Draw()
    {
        if (PrepareSurface() is not { } canvas) return;
        exposed = false;
        var clear = Stage.ClearColor;
        canvas.Clear(new SKColor(Color.Channel(clear.r), Color.Channel(clear.g), Color.Channel(clear.b)));
        Surroundings.Paint(canvas, pixels.Width, pixels.Height, area);
        int saved = canvas.Save();
        canvas.Translate(area.X, area.Y);
        canvas.ClipRect(new SKRect(0, 0, area.Width, area.Height));
        Stage.Draw(canvas);
        canvas.RestoreToCount(saved);
        if (graphics != null)
        {
            graphics.Flush();
            SDL_GL_SwapWindow(window);
        }
        else SDL_UpdateWindowSurface(window);
    }

    private SKCanvas? PrepareSurface()
    {
        if (surface != null) return surface.Canvas;
        if (pixels.Width <= 0 || pixels.Height <= 0) return null;
        if (graphics != null)
        {
            target = new GRBackendRenderTarget(pixels.Width, pixels.Height, 0, 8, new GRGlFramebufferInfo(0, 0x8058));
            surface = SKSurface.Create(graphics, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        }
        else
        {
            var own = SDL_GetWindowSurface(window);
            if (own == null) return null;
            var type = own->format is SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888 ? SKColorType.Rgba8888 : SKColorType.Bgra8888;
            surface = SKSurface.Create(new SKImageInfo(own->w, own->h, type, SKAlphaType.Opaque), own->pixels, own->pitch);
        }
        return surface?.Canvas;
    }

    private void DropSurface()
    {
        surface?.Dispose();
        target?.Dispose();
        surface = null;
        target = null;
    }

    private void Resized()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        exposed = true;
        if (pixels == (width, height)) return;
        pixels = (width, height);
        area = GameArea.Fit(width, height);
        Stage.Resize(area.Width, area.Height);
        DropSurface();
    }

    // ---- the window ----------------------------------------------------------------------------------

    private void OpenWindow(string title, (int Width, int Height)? size)
    {
        var (width, height) = size ?? RememberedSize();
        var flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
        if (byCard != false) window = SDL_CreateWindow(title, width, height, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
        if (window != null && !StartGraphics())
        {
            SDL_DestroyWindow(window);
            window = null;
        }
        if (window == null && byCard == true) throw new InvalidOperationException($"The graphics card can't draw the window: {SDL_GetError()}");
        if (window == null)
        {
            // Else the picture would reach the window by way of the same driver.
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
            window = SDL_CreateWindow(title, width, height, flags);
        }
        if (window == null) throw new InvalidOperationException($"No window can be opened: {SDL_GetError()}");
        SDL_SetWindowMinimumSize(window, 200, 360);
        if (size == null) RestorePlace(width, height);
        Resized();
        SDL_ShowWindow(window);
    }

    private bool StartGraphics()
    {
        context = SDL_GL_CreateContext(window);
        if (context == null) return false;
        SDL_GL_MakeCurrent(window, context);
        SDL_GL_SetSwapInterval(1);
        if (byCard == null && DrawsWithoutCard())
        {
            SDL_GL_DestroyContext(context);
            context = null;
            return false;
        }
        // Asked for EGL's functions, the driver of another window system would end the process.
        using var gl = GRGlInterface.CreateOpenGl(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
        graphics = gl == null ? null : GRContext.CreateGl(gl);
        if (graphics != null)
        {
            SKGraphics.SetResourceCacheTotalByteLimit(UNPACKED_BESIDE_DRIVER);
            return true;
        }
        SDL_GL_DestroyContext(context);
        context = null;
        return false;
    }

    /// <summary>
    /// Whether the driver only imitates a graphics card. Drawing in memory is quicker then, and needs
    /// neither the driver's compiler nor a second copy of every picture.
    /// </summary>
    private static bool DrawsWithoutCard()
    {
        const uint GL_RENDERER = 0x1F01;
        var ask = (delegate* unmanaged<uint, byte*>)SDL_GL_GetProcAddress("glGetString");
        var name = ask == null ? null : Marshal.PtrToStringUTF8((nint)ask(GL_RENDERER));
        return name != null && softwareDrivers.Any(known => name.Contains(known, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>A square picture for the task bar.</summary>
    public void SetIcon(Sprite? icon)
    {
        const int SIDE = 128;
        if (icon == null) return;
        var rows = icon.GetPixels(SIDE, SIDE);
        var fromTop = new byte[rows.Length];
        for (int y = 0; y < SIDE; y++) Array.Copy(rows, (SIDE - 1 - y) * SIDE * 4, fromTop, y * SIDE * 4, SIDE * 4);
        fixed (byte* at = fromTop)
        {
            var picture = SDL_CreateSurfaceFrom(SIDE, SIDE, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, (nint)at, SIDE * 4);
            if (picture == null) return;
            SDL_SetWindowIcon(window, picture);
            SDL_DestroySurface(picture);
        }
    }

    private static (int, int) RememberedSize()
    {
        int width = DeviceSettings.GetInt("window_width"), height = DeviceSettings.GetInt("window_height");
        if (width >= 200 && height >= 360) return (width, height);
        SDL_Rect usable;
        height = SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &usable) ? usable.h * 9 / 10 : 800;
        return (height * 9 / 16, height);
    }

    private void RestorePlace(int width, int height)
    {
        if (!DeviceSettings.Has("window_x")) return;
        var place = new SDL_Rect { x = DeviceSettings.GetInt("window_x"), y = DeviceSettings.GetInt("window_y"), w = width, h = height };
        // A screen may have gone since.
        SDL_Rect screen;
        if (SDL_GetDisplayForRect(&place) is var display && display != 0 && SDL_GetDisplayUsableBounds(display, &screen)
            && place.x < screen.x + screen.w - 50 && place.x + width > screen.x + 50 && place.y >= screen.y && place.y < screen.y + screen.h - 50)
            SDL_SetWindowPosition(window, place.x, place.y);
    }

    private void RememberPlace()
    {
        if ((SDL_GetWindowFlags(window) & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED | SDL_WindowFlags.SDL_WINDOW_FULLSCREEN)) != 0) return;
        int x, y, width, height;
        if (!SDL_GetWindowPosition(window, &x, &y) || !SDL_GetWindowSize(window, &width, &height)) return;
        DeviceSettings.Set("window_x", x);
        DeviceSettings.Set("window_y", y);
        DeviceSettings.Set("window_width", width);
        DeviceSettings.Set("window_height", height);
    }

    // ---- what the system tells -------------------------------------------------------------------------

    private void Hear(in SDL_Event e)
    {
        lastChange = Now;
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_TERMINATING: closing = true; break;
            case SDL_EventType.SDL_EVENT_QUIT when !closing:
            case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED when !closing: closing = AppLife.MayClose(); break;
            case SDL_EventType.SDL_EVENT_LOW_MEMORY: MemoryNotices.Raise(MemoryLevel.Critical); break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
            case SDL_EventType.SDL_EVENT_WINDOW_RESIZED: Resized(); break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED: exposed = true; break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
            case SDL_EventType.SDL_EVENT_WINDOW_HIDDEN: sound?.Hold(true); AppLife.GoToBackground(); break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
            case SDL_EventType.SDL_EVENT_WINDOW_SHOWN: sound?.Hold(false); AppLife.ComeBack(); exposed = true; break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED: AppLife.TellFocus(true); break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST: AppLife.TellFocus(false); break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when IsMouse(e.button.which) && e.button.button == 1 && !IsEcho(e.button): Pointer.TellDown(0, World(e.button.x, e.button.y)); break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when IsMouse(e.button.which) && e.button.button == 1: Pointer.TellUp(0, World(e.button.x, e.button.y)); break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when IsMouse(e.motion.which): Pointer.TellMove(0, World(e.motion.x, e.motion.y)); break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL: Pointer.TellWheel(World(e.wheel.mouse_x, e.wheel.mouse_y), new(e.wheel.x, e.wheel.y)); break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN: Pointer.TellDown(Finger(e.tfinger), Touch(e.tfinger)); break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION: Pointer.TellMove(Finger(e.tfinger), Touch(e.tfinger)); break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED: Pointer.TellUp(Finger(e.tfinger), Touch(e.tfinger)); Lift(e.tfinger.fingerID); break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN: Keyboard.TellDown(Press(e.key)); break;
            case SDL_EventType.SDL_EVENT_KEY_UP: Keyboard.TellUp(keys.GetValueOrDefault(e.key.key)); break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT: Keyboard.TellText(e.text.GetText() ?? ""); break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING: Keyboard.TellComposing(e.edit.GetText() ?? ""); break;
        }
    }

    // A window manager that looks at each click first may hand it on twice, faster than anybody clicks.
    private bool IsEcho(in SDL_MouseButtonEvent press)
    {
        const ulong FASTEST = 10_000_000;
        ulong since = press.timestamp - lastPress;
        lastPress = press.timestamp;
        return since < FASTEST;
    }

    private static bool IsMouse(SDL_MouseID id) => id != SDL_TOUCH_MOUSEID;

    private static KeyPress Press(in SDL_KeyboardEvent e) => new(keys.GetValueOrDefault(e.key), (e.mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0,
        (e.mod & (OperatingSystem.IsMacOS() ? SDL_Keymod.SDL_KMOD_GUI : SDL_Keymod.SDL_KMOD_CTRL)) != 0, e.repeat);

    /// <summary>Window points, y down, as px of the game area, y up.</summary>
    private Vector2 World(float x, float y)
    {
        float density = SDL_GetWindowPixelDensity(window);
        return new(x * density - area.X, area.Height - (y * density - area.Y));
    }

    private Vector2 Touch(in SDL_TouchFingerEvent e) => new(e.x * pixels.Width - area.X, area.Height - (e.y * pixels.Height - area.Y));

    private int Finger(in SDL_TouchFingerEvent e)
    {
        int at = fingers.IndexOf(e.fingerID);
        if (at >= 0) return at + 1;
        at = fingers.IndexOf(default);
        if (at < 0) { fingers.Add(e.fingerID); return fingers.Count; }
        fingers[at] = e.fingerID;
        return at + 1;
    }

    private void Lift(SDL_FingerID finger) { int at = fingers.IndexOf(finger); if (at >= 0) fingers[at] = default; }

    private void WantText(Node? node)
    {
        if (node == null) { SDL_StopTextInput(window); return; }
        // Input methods open their lists beside the field.
        float density = SDL_GetWindowPixelDensity(window);
        var bounds = node.WorldBounds();
        var place = new SDL_Rect
        {
            x = (int)((area.X + bounds.x) / density), y = (int)((area.Y + area.Height - bounds.Top) / density),
            w = (int)(bounds.width / density), h = (int)(bounds.height / density),
        };
        SDL_SetTextInputArea(window, &place, 0);
        SDL_StartTextInput(window);
    }

    private void ShowFolderDialog(Action<string?> chosen)
    {
        var call = GCHandle.Alloc(chosen);
        SDL_ShowOpenFolderDialog(&Chosen, GCHandle.ToIntPtr(call), window, (byte*)null, false);
    }

    /// <summary>Called on any thread, with no list when the dialog can't be shown and an empty one when it was left.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(System.Runtime.CompilerServices.CallConvCdecl)])]
    private static void Chosen(nint data, byte** folders, int filter)
    {
        var call = GCHandle.FromIntPtr(data);
        var chosen = (Action<string?>)call.Target!;
        call.Free();
        string? folder = folders == null ? null : Marshal.PtrToStringUTF8((nint)folders[0]) ?? "";
        MainThread.Post(() => chosen(folder));
    }

    private static void ReadLocale()
    {
        using var locales = SDL_GetPreferredLocales();
        if (locales == null || locales.Count == 0) return;
        DeviceFacts.Language = Marshal.PtrToStringUTF8((nint)locales[0].language) ?? "en";
        DeviceFacts.Country = Marshal.PtrToStringUTF8((nint)locales[0].country) ?? "";
    }

    private static void Wake()
    {
        var e = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_USER };
        SDL_PushEvent(&e);
    }

    public void Dispose()
    {
        SDL_RemoveEventWatch(&Watch, 0);
        opened = null;
        MainThread.Queued -= Wake;
        AppLife.EndWanted -= Close;
        FolderDialog.Opener = null;
        Keyboard.TextWanted -= WantText;
        foreach (var signal in signals) signal.Dispose();
        DropSurface();
        graphics?.Dispose();
        if (context != null) SDL_GL_DestroyContext(context);
        if (window != null) SDL_DestroyWindow(window);
        Sound.Output = new SilentOutput();
        sound?.Dispose();
        SDL_Quit();
    }
}
