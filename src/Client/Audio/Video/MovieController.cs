using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>What all controllers share: one player, and the picture of the window or a widget that shows it.</summary>
public abstract class MovieController : IMovieController2
{
    const string FilmExtension = ".clip";

    static readonly string[] knownExtensions = [".mp4", ".webm", FilmExtension];
    static readonly Picture black = Picture.FromPixels([0, 0, 0], 1, 1, "black");

    MoviePlayerSetting setting = new();
    FilmPlayer? player;
    FilmScreen? screen;
    Image? target;
    Picture? empty; // what the target shows without a film
    string path = "";
    bool paused, held;

    public abstract MovieDriverType DriverType { get; }

    /// <summary>Null before the start, and once its scene or its owner has closed it.</summary>
    FilmPlayer? Player => player is { Alive: true } ? player : null;

    /// <summary>Opens a film as soon as it is named.</summary>
    protected virtual bool OpensAtOnce => setting.AutoOpen;

    /// <summary>Stands still while the program is in the background.</summary>
    protected virtual bool WaitsInBackground => false;

    public bool Playing => Player is { IsPlaying: true };
    public bool Paused => Player != null && (paused || held);
    public bool IsPrepared => Player is { IsPrepared: true };
    public double Duration => Player?.Seconds ?? 0;

    public double Time
    {
        get => Player?.Time ?? 0;
        set { if (Player is { } film) film.Time = value; }
    }

    public double NormalizedTime
    {
        get => Duration > 0 ? Time / Duration : 0;
        set => Time = value * Duration;
    }

    public bool Looping
    {
        get => Player is { Looping: true };
        set { if (Player is { } film) film.Looping = value; }
    }

    public void Initialize(MoviePlayerSetting newSetting)
    {
        setting = newSetting;
        player = Template.Create<FilmPlayer>().Named("VideoPlayer");
        (player.Looping, player.SkipsPictures) = (setting.Looping, setting.SkipOnFrameDrop);
        player.Prepared += OnPrepared;
        player.FirstShown += OnFirstShown;
        player.Ended += () => setting.OnLoopPointReached?.Invoke(this);

        (target, empty) = (TargetOf(setting), black);
        if (target == null)
        {
            screen = Template.Create<FilmScreen>(player.Object);
            screen.AspectRatio = setting.AspectRatio;
            (target, empty) = (screen.Image, null);
        }
        if (target.Picture == black) ShowPicture(null); // until the first picture comes, what lies behind shows
    }

    public void SetVideoClip(string newPath)
    {
        path = newPath;
        if (OpensAtOnce) Open();
    }

    public void Play()
    {
        if (Player is not { } film) return;
        if (!film.IsOpen) Open();
        paused = held = false;
        screen?.BringUp(setting.RenderType);
        film.Play();
    }

    public void Stop()
    {
        paused = held = false;
        Player?.Close();
        ShowPicture(empty);
    }

    public void Pause()
    {
        (paused, held) = (Playing || Paused, false);
        Player?.Pause();
    }

    public virtual void Resume()
    {
        if (Paused) Play();
    }

    public void Rewind() => Time = 0;

    public void SetVisible(bool isVisible)
    {
        if (screen is { Alive: true }) screen.Object.Active = isVisible;
    }

    public void OnAppPause()
    {
        if (!WaitsInBackground || !Playing) return;
        held = true;
        Player?.Pause();
    }

    /// <summary>A film that its screen has paused stays so.</summary>
    public void OnAppUnpause()
    {
        if (held) Play();
    }

    public void Close() => Dispose();

    public void Dispose()
    {
        if (Player is not { } film) return;
        ShowPicture(empty);
        film.Object.Destroy();
        player = null;
    }

    /// <summary>The widget that shows the film in place of the window.</summary>
    protected virtual Image? TargetOf(MoviePlayerSetting setting) => null;

    /// <summary>Films lie beside the names that screens know, in a form of their own.</summary>
    static byte[]? Read(string path) =>
        knownExtensions.Contains(Path.GetExtension(path)) && !path.Split('/', '\\').Contains("..")
            ? VirtualFileSystem.LoadFileBytesFromUri(Path.ChangeExtension(path, FilmExtension))
            : null;

    void Open()
    {
        string file = path;
        Player?.Open(file, () => Read(file));
    }

    void OnPrepared()
    {
        setting.OnPrepareCompleted?.Invoke(this);
        if (setting.AutoStart) Play();
    }

    void OnFirstShown()
    {
        ShowPicture(Player?.Picture);
        setting.OnFirstFrameReady?.Invoke(this);
    }

    void ShowPicture(Picture? picture)
    {
        if (target is not { Alive: true }) return;
        target.Picture = null; // it takes the size of the picture that it has now
        target.Picture = picture;
    }
}

/// <summary>Shows films over the whole window. They go on while the program has no focus.</summary>
public sealed class HostMovieController : MovieController
{
    public override MovieDriverType DriverType => MovieDriverType.HOST;
}

/// <summary>Shows films over the whole window or inside a widget, and holds them while the program is in the background.</summary>
public sealed class PluginMovieController : MovieController
{
    public override MovieDriverType DriverType => MovieDriverType.PLUGIN;

    protected override bool OpensAtOnce => true;
    protected override bool WaitsInBackground => true;

    public override void Resume() => Play();

    protected override Image? TargetOf(MoviePlayerSetting setting) => (setting.AttachTarget as AttachToWidgetTexture)?.TargetTexture;
}
