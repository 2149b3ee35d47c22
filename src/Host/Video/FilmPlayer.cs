namespace Orrik.Host;

/// <summary>
/// Plays a film into a <see cref="Texture"/>, which widgets can show. Files are read and frames decoded on other
/// threads. <see cref="Prepared"/> is raised for each film that is opened, even if it can't be played; such a film ends
/// at once.
/// </summary>
public sealed class FilmPlayer : Component
{
    Background<Film?>? pendingFilm;
    Background<Texture?>? pendingFrame;
    Film? film;

    /// <summary>The index of the frame that was last decoded or is being decoded.</summary>
    int requestedFrame = -1;

    /// <summary>Raised when the film is ready to be played, or can't be played.</summary>
    public event Action? Prepared;

    /// <summary>Raised when <see cref="Texture"/> contains the first frame of the film.</summary>
    public event Action? FirstFrameShown;

    /// <summary>Raised each time the film has reached its end, also if it then starts again.</summary>
    public event Action? Ended;

    /// <summary>The current frame. Black until the first frame of the first film has been decoded.</summary>
    public Texture Texture { get; } = Texture.FromPixels([0, 0, 0], 1, 1, "film");

    public bool IsLooping { get; set; }

    /// <summary>Whether frames are skipped when decoding is too slow. Otherwise, the film slows down.</summary>
    public bool SkipsFrames { get; set; } = true;

    /// <summary>Whether <see cref="Open"/> has been called and <see cref="Close"/> has not.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>Whether the film has been opened and can be played.</summary>
    public bool IsPrepared => film != null;

    /// <summary>Whether <see cref="Texture"/> contains a frame of this film.</summary>
    public bool HasFrame { get; private set; }
    public bool IsPlaying { get; private set; }

    /// <summary>The playback position in seconds.</summary>
    public double Time
    {
        get;
        set => field = Math.Clamp(value, 0, Seconds);
    }
    public double Seconds => film?.Seconds ?? 0;

    /// <summary>Opens a film on another thread and closes the current one.</summary>
    /// <param name="name">The name for log messages.</param>
    /// <param name="open">Opens the film. May return null or throw an exception if that is impossible.</param>
    public void Open(string name, Func<Film?> open)
    {
        Close();
        IsOpen = true;
        pendingFilm = Background.Run(() => TryOpen(name, open));
    }

    /// <summary>Starts or continues the film, as soon as it is ready. Starts again if it was at its end.</summary>
    public void Play()
    {
        if (film != null && Time >= Seconds)
            Time = 0;
        IsPlaying = true;
    }

    public void Pause() => IsPlaying = false;

    public void Close()
    {
        film?.Dispose();
        pendingFilm = null;
        film = null;
        pendingFrame = null;
        IsOpen = IsPlaying = HasFrame = false;
        requestedFrame = -1;
        Time = 0;
    }

    protected override void Frame()
    {
        if (pendingFilm is { IsDone: true } finished)
        {
            pendingFilm = null;
            film = finished.Result;
            Prepared?.Invoke();
            // A handler may have opened another film.
            if (film == null && pendingFilm == null)
                End();
        }
        if (pendingFrame is { IsDone: true })
            ShowFrame(pendingFrame.Result);
        if (film != null && IsPlaying && (SkipsFrames || pendingFrame == null))
            Advance();
        if (film != null && pendingFrame == null)
            DecodeFrame(film, Math.Min((int)(Time / film.SecondsPerFrame), film.FrameCount - 1));
    }

    protected override void Destroyed()
    {
        Close();
        Texture.Dispose();
    }

    void Advance()
    {
        Time += Clock.UnscaledDeltaTime;
        if (Time >= Seconds)
            End();
    }

    void End()
    {
        if (!IsLooping || film == null)
            IsPlaying = false;
        Ended?.Invoke();
        if (IsPlaying && Time >= Seconds)
            Time = 0;
    }

    void DecodeFrame(Film source, int index)
    {
        if (index == requestedFrame)
            return;
        requestedFrame = index;
        pendingFrame = Background.Run(() => source.DecodeFrame(index));
    }

    /// <summary>Shows a decoded frame. If the frame is damaged, the previous one stays visible.</summary>
    void ShowFrame(Texture? frame)
    {
        pendingFrame = null;
        if (frame != null)
            Texture.ReplaceImage(frame.Image);
        if (HasFrame)
            return;
        HasFrame = true;
        FirstFrameShown?.Invoke();
    }

    static Film? TryOpen(string name, Func<Film?> open)
    {
        try
        {
            return open() ?? throw new FileNotFoundException("The file does not exist.");
        }
        catch (Exception error)
        {
            Log.Warn($"The film '{name}' can't be played: {error.Message}");
            return null;
        }
    }
}
