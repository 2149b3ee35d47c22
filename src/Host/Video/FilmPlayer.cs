namespace Orrik.Host;

/// <summary>
/// Plays a film into a picture, which widgets show. Files are read and pictures unpacked beside the frames.
/// Whatever it is asked to open, it tells <see cref="Prepared"/> and, unless it loops, <see cref="Ended"/>: a film that
/// can't be played is over at once.
/// </summary>
public sealed class FilmPlayer : Component
{
    Background<Film?>? opening;
    Background<Picture?>? unpacking;
    Film? film;
    int shown = -1;

    public event Action? Prepared;

    public event Action? FirstShown;

    /// <summary>The end was reached; one that loops begins again after this.</summary>
    public event Action? Ended;

    /// <summary>Black until the first picture comes.</summary>
    public Picture Picture { get; } = Orrik.Host.Picture.FromPixels([0, 0, 0], 1, 1, "film");

    public bool Looping { get; set; }

    /// <summary>Leaves pictures out to keep time; otherwise the time waits for them.</summary>
    public bool SkipsPictures { get; set; } = true;

    /// <summary>A file has been named, and it isn't closed.</summary>
    public bool IsOpen { get; private set; }
    public bool IsPrepared => film != null;

    /// <summary>A picture of the film has come.</summary>
    public bool HasPicture { get; private set; }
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
        opening = Background.Run(() => TryOpen(name, open));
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
        (opening, film, unpacking) = (null, null, null);
        IsOpen = IsPlaying = HasPicture = false;
        shown = -1;
        Time = 0;
    }

    protected override void Frame()
    {
        if (opening is { Done: true } read)
        {
            opening = null;
            film = read.Result;
            Prepared?.Invoke();
            if (film == null && opening == null)
                End();
        }
        if (unpacking is { Done: true })
            Show(unpacking.Result);
        if (film != null && IsPlaying && (SkipsPictures || unpacking == null))
            Advance();
        if (film != null && unpacking == null)
            Unpack(film, Math.Min((int)(Time / film.SecondsPerPicture), film.Count - 1));
    }

    protected override void Destroyed()
    {
        Close();
        Picture.Dispose();
    }

    void Advance()
    {
        double time = Time + Clock.UnscaledDelta;
        Time = time;
        if (time >= Seconds)
            End();
    }

    void End()
    {
        if (!Looping || film == null)
            IsPlaying = false;
        Ended?.Invoke();
        if (IsPlaying && Time >= Seconds)
            Time = 0;
    }

    void Unpack(Film source, int index)
    {
        if (index == shown)
            return;
        shown = index;
        unpacking = Background.Run(() => source.Picture(index));
    }

    /// <summary>In place of a broken picture the last one stays.</summary>
    void Show(Picture? picture)
    {
        unpacking = null;
        if (picture != null)
            Picture.Replace(picture.Image);
        if (HasPicture)
            return;
        HasPicture = true;
        FirstShown?.Invoke();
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
