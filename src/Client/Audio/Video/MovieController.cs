using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>What all controllers share: one player, and the picture of the window or a widget that shows it.</summary>
public abstract class MovieController : IMovieController2
{
    const string FilmExtension = ".clip";

    static readonly string[] knownExtensions = [".mp4", ".webm", FilmExtension];

    MoviePlayerSetting setting = new();
    FilmPlayer? player;
    MovieScreen? screen;
    ApplyToTextureWidgetCustom? applier;
    string path = "";
    bool paused;
    bool pausedInBackground;

    public abstract MovieDriverType DriverType { get; }

    /// <summary>Null before the start, and once its scene or its owner has closed it.</summary>
    FilmPlayer? Player => player is { IsAlive: true } ? player : null;

    /// <summary>Opens a film as soon as it is named.</summary>
    protected virtual bool OpensImmediately => setting.AutoOpen;

    /// <summary>The second at which a film begins.</summary>
    protected virtual double StartSeconds => 0;

    /// <summary>Stands still while the program is in the background.</summary>
    protected virtual bool PausesInBackground => false;

    public bool Playing => Player is { IsPlaying: true };
    public bool Paused => Player != null && (paused || pausedInBackground);
    public bool IsPrepared => Player is { IsPrepared: true };
    public double Duration => Player?.Seconds ?? 0;

    /// <summary>
    /// What the film shows now, for places that the setting doesn't know; black until the first picture comes.
    /// </summary>
    public Texture? Texture => Player?.Texture;

    public double Time
    {
        get => Player?.Time ?? 0;
        set
        {
            if (Player is { } activePlayer)
                activePlayer.Time = value;
        }
    }

    public double NormalizedTime
    {
        get => Duration > 0 ? Time / Duration : 0;
        set => Time = value * Duration;
    }

    public bool Looping
    {
        get => Player is { IsLooping: true };
        set
        {
            if (Player is { } activePlayer)
                activePlayer.IsLooping = value;
        }
    }

    public void Initialize(MoviePlayerSetting newSetting)
    {
        setting = newSetting;
        player = Template.Create<FilmPlayer>().Named("VideoPlayer");
        (player.IsLooping, player.SkipsFrames) = (setting.Looping, setting.SkipOnFrameDrop);
        player.Prepared += OnPrepared;
        player.FirstFrameShown += OnFirstFrameShown;
        player.Ended += OnEnded;

        applier = player.Object.Add<ApplyToTextureWidgetCustom>();
        (applier.Player, applier.Target) = (player, FindTarget(setting));
        if (applier.Target == null && FillsWindow(setting.RenderType))
        {
            screen = Template.Create<MovieScreen>(player.Object);
            screen.AspectRatio = setting.AspectRatio;
            (applier.Target, applier.DefaultTexture) = (screen.Image, null);
        }
        applier.Apply();
    }

    public void SetVideoClip(string newPath)
    {
        path = newPath;
        if (OpensImmediately)
            Open();
    }

    public void Play()
    {
        if (Player is not { } activePlayer)
            return;
        if (!activePlayer.IsOpen)
            Open();
        paused = pausedInBackground = false;
        screen?.BringToFront(setting.RenderType);
        activePlayer.Play();
        if (activePlayer.IsPrepared)
            OnStarted();
    }

    public void Stop()
    {
        paused = pausedInBackground = false;
        Player?.Close();
        applier?.Apply();
    }

    public void Pause()
    {
        (paused, pausedInBackground) = (Playing || Paused, false);
        Player?.Pause();
    }

    public virtual void Resume()
    {
        if (Paused)
            Play();
    }

    public void Rewind() => Time = 0;

    public void SetVisible(bool isVisible)
    {
        if (screen is { IsAlive: true })
            screen.Object.Active = isVisible;
    }

    public void OnAppPause()
    {
        if (!PausesInBackground || !Playing)
            return;
        pausedInBackground = true;
        Player?.Pause();
    }

    /// <summary>A film that its screen has paused stays so.</summary>
    public void OnAppUnpause()
    {
        if (pausedInBackground)
            Play();
    }

    public void Close() => Dispose();

    public void Dispose()
    {
        if (Player is not { } activePlayer)
            return;
        Stop();
        activePlayer.Object.Destroy();
        player = null;
    }

    /// <summary>The widget that shows the film in place of the window.</summary>
    protected virtual Image? FindTarget(MoviePlayerSetting setting) => null;

    /// <summary>Otherwise only <see cref="Texture"/> has the film.</summary>
    protected virtual bool FillsWindow(MovieRenderType type) => true;

    /// <summary>
    /// The game's films lie beside the names that screens know, in a form of their own. Others need a program to unpack
    /// them.
    /// </summary>
    protected virtual Film? FindMovie(string path)
    {
        if (!knownExtensions.Contains(Path.GetExtension(path)) || path.Split('/', '\\').Contains(".."))
            return null;
        if (VirtualFileSystem.LoadFileBytesFromUri(Path.ChangeExtension(path, FilmExtension)) is { } packed)
            return PackedFilm.Read(packed);
        string file = VirtualFileSystem.GetLocalPath(path);
        string mp4File = Path.ChangeExtension(file, ".mp4");
        return File.Exists(mp4File) ? new CodedFilm(mp4File)
            : File.Exists(file) ? new CodedFilm(file)
            : null;
    }

    void Open()
    {
        string file = path;
        Player?.Open(file, () => FindMovie(file));
    }

    void OnPrepared()
    {
        Time = StartSeconds;
        setting.OnPrepareCompleted?.Invoke(this);
        if (setting.AutoStart)
            Play();
        else if (Playing && IsPrepared)
            OnStarted();
    }

    protected virtual void OnStarted() { }

    protected virtual void OnEnded() => setting.OnLoopPointReached?.Invoke(this);

    void OnFirstFrameShown()
    {
        applier?.Apply();
        setting.OnFirstFrameReady?.Invoke(this);
    }
}
