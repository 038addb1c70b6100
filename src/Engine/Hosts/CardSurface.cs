using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Kestova.Engine;

/// <summary>A picture that the graphics card draws, without a window to be seen: whoever compares it with one drawn in memory finds what only cards do.</summary>
public sealed unsafe class CardSurface : IDisposable
{
    private readonly SDL_Window* window;
    private readonly SDL_GLContextState* context;
    private readonly GRContext graphics;

    public CardSurface(int width, int height)
    {
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new InvalidOperationException($"No window can be opened: {SDL_GetError()}");
        window = SDL_CreateWindow("", width, height, SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_OPENGL);
        context = window == null ? null : SDL_GL_CreateContext(window);
        graphics = (context == null ? null : WindowHost.OpenLibrary()) ?? throw new InvalidOperationException($"The graphics card can't draw: {SDL_GetError()}");
        Surface = SKSurface.Create(graphics, false, Painter.Info(width, height));
    }

    public SKSurface Surface { get; }

    public void Dispose()
    {
        Surface.Dispose();
        graphics.Dispose();
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
    }
}
