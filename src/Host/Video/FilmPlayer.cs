namespace Orrik.Host;

/// <summary>
/// Plays a film into a picture, which widgets show. Files are read and pictures unpacked beside the frames.
/// Whatever it is asked to open, it tells <see cref="Prepared"/> and, unless it loops, <see cref="Ended"/>: a film that
/// can't be played is over at once.
/// </summary>
public sealed class FilmPlayer : Component
{
    Background<Film?>? pendingFilm;
    Background<Texture?>? pendingFrame;
    Film? film;
    int requestedFrame = -1;

    public event Action? Prepared;

    public event Action? FirstFrameShown;

    /// <summary>The end was reached; one that loops begins again after this.</summary>
    public event Action? Ended;

    /// <summary>Black until the first picture comes.</summary>
    public Texture Texture { get; } = Orrik.Host.Texture.FromPixels([0, 0, 0], 1, 1, "film");

    public bool IsLooping { get; set; }

    /// <summary>Leaves pictures out to keep time; otherwise the time waits for them.</summary>
    public bool SkipsFrames { get; set; } = true;

    /// <summary>A file has been named, and it isn't closed.</summary>
    public bool IsOpen { get; private set; }
    public bool IsPrepared => film != null;

    /// <summary>A picture of the film has come.</summary>
    public bool HasFrame { get; private set; }
    public bool IsPlaying { get; private set; }

    /// <summary>In seconds.</summary>
    public double Time
    {
        get;
        set => field = Math.Clamp(value, 0, Seconds);
    }
    public double Seconds => film?.Seconds ?? 0;

    /// <summary>Opens the film beside the frames; null counts as none. The name is for the log.</summary>
    public void Open(string name, Func<Film?> open)
    {
        Close();
        IsOpen = true;
        pendingFilm = Background.Run(() => TryOpen(name, open));
    }

    /// <summary>Plays once the film is ready.</summary>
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
        (pendingFilm, film, pendingFrame) = (null, null, null);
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
        double time = Time + Clock.UnscaledDeltaTime;
        Time = time;
        if (time >= Seconds)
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

    /// <summary>In place of a broken picture the last one stays.</summary>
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
            return open() ?? throw new FileNotFoundException("There is no such file.");
        }
        catch (Exception error)
        {
            Log.Warn($"The film '{name}' can't be played: {error.Message}");
            return null;
        }
    }
}
