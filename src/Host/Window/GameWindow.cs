using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Orrik.Host;

/// <summary>The window of the game, with an OpenGL context and the canvas to draw on.</summary>
sealed unsafe partial class GameWindow : IDisposable
{
    const int DefaultWidth = 1600;
    const int DefaultHeight = 900;
    const uint Rgba8 = 0x8058; // OpenGL's constant for the format of the window's pixels.
    const int StencilBits = 8;
    const long MaxTextureBytes = 512 << 20;
    const int MaxUnusedTextureMilliseconds = 10_000;

    readonly string title;
    SDL_Window* window;
    SDL_GLContextState* gl;
    GRContext? context;
    SKSurface? windowSurface;
    SKSurface? renderSurface;

    public GameWindow(string title)
    {
        this.title = title;
        SystemRequirements.CheckFonts();
        // Task switchers and volume controls show this name. By default they would call the game "dotnet".
        SDL_SetAppMetadata(title, null, title);
        // SDL must not convert touches to mouse events or vice versa, or a finger would count twice.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_PEN_TOUCH_EVENTS, "0"u8); // A pen creates mouse events, too.
        // The game's text fields display unfinished text of an input method themselves.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);
        // Finish changes of the window at once. Otherwise, SDL would wait for them when the monitor is disconnected,
        // and crash if the monitor returned in the meantime.
        SDL_SetHint(SDL_HINT_VIDEO_SYNC_WINDOW_OPERATIONS, "1"u8);
        try
        {
            Open();
        }
        catch (MissingDependencyException)
        {
            // By default SDL uses GLX on X11, but some X servers only support OpenGL 3.3 with EGL.
            SDL_SetHint(SDL_HINT_VIDEO_FORCE_EGL, "1"u8);
            Open();
        }
        context!.SetResourceCacheLimit(MaxTextureBytes);
        UsesVSync = true;
        SDL_DisableScreenSaver();
    }

    /// <summary>Creates the window, which is hidden at first, and its OpenGL context.</summary>
    /// <exception cref="MissingDependencyException">There is no screen or no OpenGL 3.3.</exception>
    void Open()
    {
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw SystemRequirements.NoScreen(SDL_GetError());
        if (SDL_GetCurrentVideoDriver() == "x11")
        {
            XSetErrorHandler(&IgnoreError);
            X11EventTimes.Enable();
        }
        try
        {
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, StencilBits);
            var (width, height) = GetInitialSize();
            window = SDL_CreateWindow(
                title,
                width,
                height,
                SDL_WindowFlags.SDL_WINDOW_OPENGL
                    | SDL_WindowFlags.SDL_WINDOW_RESIZABLE
                    | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY
                    | SDL_WindowFlags.SDL_WINDOW_HIDDEN
            );
            if (window == null)
                throw SystemRequirements.NoOpenGl(SDL_GetError());
            gl = SDL_GL_CreateContext(window);
            if (gl == null)
                throw SystemRequirements.NoOpenGl(SDL_GetError());
            // The default interface only works with X11.
            using var glInterface =
                GRGlInterface.Create() ?? GRGlInterface.Create(static name => SDL_GL_GetProcAddress(name));
            context = glInterface == null ? null : GRContext.CreateGl(glInterface);
            if (context == null)
                throw SystemRequirements.NoOpenGl("the installed version is too old");
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    static (int Width, int Height) GetInitialSize()
    {
        var display = SDL_GetPrimaryDisplay();
        SDL_Rect available;
        if (!SDL_GetDisplayUsableBounds(display, &available))
            return (DefaultWidth, DefaultHeight);
        // On Wayland, the scale is 1, because the system enlarges the window itself.
        return GetInitialSize(available.w, available.h, SDL_GetDisplayContentScale(display));
    }

    /// <summary>
    /// Returns the initial size of the window. On a small screen it is reduced, so that the window with its border fits
    /// beside the system's bars.
    /// </summary>
    /// <param name="scale">The scale that the player has set for everything on the screen.</param>
    internal static (int Width, int Height) GetInitialSize(int availableWidth, int availableHeight, float scale)
    {
        const float screenFraction = .95f;
        float maxScale = MathF.Min((float)availableWidth / DefaultWidth, (float)availableHeight / DefaultHeight);
        float largestScale = screenFraction * maxScale;
        scale = maxScale < 1 ? largestScale : MathF.Max(1, MathF.Min(scale, largestScale));
        return ((int)(DefaultWidth * scale), (int)(DefaultHeight * scale));
    }

    /// <summary>The size of the window's content in pixels.</summary>
    public (int Width, int Height) Size
    {
        get
        {
            int width;
            int height;
            SDL_GetWindowSizeInPixels(window, &width, &height);
            return (width, height);
        }
    }

    /// <summary>Whether the window fills the screen.</summary>
    public bool IsFullScreen
    {
        get => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set => SDL_SetWindowFullscreen(window, value);
    }

    /// <summary>
    /// The number of pixels per unit of mouse coordinates. More than 1 on screens with a high pixel density.
    /// </summary>
    public float PixelsPerMouseUnit => SDL_GetWindowPixelDensity(window);

    /// <summary>The refresh rate of the screen, or 60 if it is unknown.</summary>
    public double RefreshRate
    {
        get
        {
            var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
            bool isKnown = mode != null && mode->refresh_rate > 0;
            return isKnown ? mode->refresh_rate : 60;
        }
    }

    /// <summary>
    /// Whether <see cref="Present"/> waits for the next refresh of the screen (vertical synchronization).
    /// </summary>
    public bool UsesVSync
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            SDL_GL_SetSwapInterval(value ? 1 : 0);
        }
    }

    /// <summary>The number and the total size of the textures in the memory of the graphics card.</summary>
    public (int Count, long Bytes) TextureMemory
    {
        get
        {
            context!.GetResourceCacheUsage(out int count, out long bytes);
            return (count, bytes);
        }
    }

    /// <inheritdoc cref="GameHost.ReleaseUnusedTextureMemory"/>
    public void ReleaseUnusedTextureMemory() => context!.PurgeUnusedResources(MaxUnusedTextureMilliseconds);

    /// <summary>Creates an off-screen surface on the graphics card. Returns null if this fails.</summary>
    public SKSurface? CreateSurface(SKImageInfo info) => SKSurface.Create(context!, false, info);

    /// <summary>
    /// Draws the scene in the size set by <see cref="Screen.SetRenderSize"/> and scales it to the window.
    /// </summary>
    public void Draw(GameHost host)
    {
        var (width, height) = Size;
        if (windowSurface == null || windowSurface.Canvas.DeviceClipBounds.Size != new SKSizeI(width, height))
            windowSurface = CreateWindowSurface(width, height);
        int renderWidth = Screen.RenderWidth;
        int renderHeight = Screen.RenderHeight;
        if (renderWidth == width && renderHeight == height)
        {
            host.Draw(windowSurface.Canvas, width, height);
            return;
        }
        host.EnsureSurface(ref renderSurface, new(renderWidth, renderHeight));
        host.Draw(renderSurface.Canvas, renderWidth, renderHeight);
        using var image = renderSurface.Snapshot();
        windowSurface.Canvas.ResetMatrix();
        windowSurface.Canvas.DrawImage(image, SKRect.Create(width, height), new SKSamplingOptions(SKFilterMode.Linear));
    }

    /// <summary>Whether the window is visible. A new window is hidden until <see cref="Show"/> is called.</summary>
    public bool IsShown { get; private set; }

    public void Show()
    {
        IsShown = true;
        // Wait for the graphics card, so that the window appears with its content.
        context!.Flush(submit: true, synchronous: true);
        SDL_ShowWindow(window);
    }

    /// <summary>Displays the frame that was drawn.</summary>
    public void Present()
    {
        context!.Flush();
        SDL_GL_SwapWindow(window);
    }

    /// <summary>Interrupts a wait for events. Can be called from any thread.</summary>
    public void Wake()
    {
        var wakeEvent = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_USER };
        SDL_PushEvent(&wakeEvent);
    }

    /// <summary>
    /// Shows a desktop notification. If the system doesn't support this, highlights the window instead.
    /// </summary>
    public void ShowNotification(string text)
    {
        const string program = "notify-send";
        const int timeoutMilliseconds = 2000;
        try
        {
            using var process = Process.Start(program, [$"--app-name={title}", "--", title, text]);
            if (process.WaitForExit(timeoutMilliseconds) && process.ExitCode == 0)
                return;
        }
        catch (Win32Exception)
        {
            // The program is not installed.
        }
        SDL_FlashWindow(window, SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED);
    }

    /// <summary>Starts text input. The input method shows its candidates beside this area of the window.</summary>
    public void StartTextInput(SKRectI caretArea)
    {
        var area = new SDL_Rect
        {
            x = caretArea.Left,
            y = caretArea.Top,
            w = caretArea.Width,
            h = caretArea.Height,
        };
        SDL_SetTextInputArea(window, &area, 0);
        if (!SDL_TextInputActive(window))
            SDL_StartTextInput(window);
    }

    public void StopTextInput() => SDL_StopTextInput(window);

    public void Dispose()
    {
        renderSurface?.Dispose();
        windowSurface?.Dispose();
        context?.Dispose();
        renderSurface = null;
        windowSurface = null;
        context = null;
        if (gl != null)
            SDL_GL_DestroyContext(gl);
        gl = null;
        if (window != null)
            SDL_DestroyWindow(window);
        window = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    /// <summary>
    /// Ignores errors of X11. By default they would end the program, for example when there is no OpenGL driver. SDL
    /// detects such failures itself.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int IgnoreError(nint display, nint error) => 0;

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, nint, int> handler);

    SKSurface CreateWindowSurface(int width, int height)
    {
        windowSurface?.Dispose();
        using var target = new GRBackendRenderTarget(width, height, 0, StencilBits, new GRGlFramebufferInfo(0, Rgba8));
        return SKSurface.Create(context!, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            ?? throw new InvalidOperationException($"The window can't be drawn on at {width} x {height} pixels.");
    }
}
