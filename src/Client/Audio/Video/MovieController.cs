using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Base class of controllers that play films. Shows a film over the whole window or in a widget.</summary>
public abstract class MovieController : IMovieController2
{
    const string FilmExtension = ".clip";

    static readonly string[] knownExtensions = [".mp4", ".webm", FilmExtension];

    MoviePlayerSetting setting = new();
    FilmPlayer? player;
    MovieScreen? screen;
    ApplyToTextureWidgetCustom? applier;
    string moviePath = "";

    /// <summary>Whether <see cref="Pause"/> has paused the film.</summary>
    bool paused;

    /// <summary>Whether the film is paused because the program is in the background.</summary>
    bool pausedInBackground;

    public abstract MovieDriverType DriverType { get; }

    /// <summary>
    /// The player. Null before <see cref="Initialize"/>, and after the film was closed or destroyed with its scene.
    /// </summary>
    FilmPlayer? Player => player is { IsAlive: true } ? player : null;

    /// <summary>Whether <see cref="SetVideoClip"/> opens the film. Otherwise, <see cref="Play"/> does.</summary>
    protected virtual bool OpensImmediately => setting.AutoOpen;

    /// <summary>The start position in seconds.</summary>
    protected virtual double StartSeconds => 0;

    /// <summary>Whether the film pauses while the program is in the background.</summary>
    protected virtual bool PausesInBackground => false;

    public bool Playing => Player is { IsPlaying: true };
    public bool Paused => Player != null && (paused || pausedInBackground);
    public bool IsPrepared => Player is { IsPrepared: true };
    public double Duration => Player?.Seconds ?? 0;

    /// <summary>
    /// The current frame, for uses other than the window or a widget. Black until the first frame has been decoded.
    /// </summary>
    public Texture? Texture => Player?.Texture;

    public double Time
    {
        get => Player?.Time ?? 0;
        set => Player?.Time = value;
    }

    public double NormalizedTime
    {
        get => Duration > 0 ? Time / Duration : 0;
        set => Time = value * Duration;
    }

    public bool Looping
    {
        get => Player is { IsLooping: true };
        set => Player?.IsLooping = value;
    }

    public void Initialize(MoviePlayerSetting newSetting)
    {
        setting = newSetting;
        player = Template.Create<FilmPlayer>().Named("VideoPlayer");
        player.IsLooping = setting.Looping;
        player.SkipsFrames = setting.SkipOnFrameDrop;
        player.Prepared += OnPrepared;
        player.FirstFrameShown += OnFirstFrameShown;
        player.Ended += OnEnded;

        applier = player.Object.Add<ApplyToTextureWidgetCustom>();
        applier.Player = player;
        applier.Target = FindTarget(setting);
        if (applier.Target == null && FillsWindow(setting.RenderType))
        {
            screen = Template.Create<MovieScreen>(player.Object);
            screen.AspectRatio = setting.AspectRatio;
            applier.Target = screen.Image;
            applier.DefaultTexture = null;
        }
        applier.Apply();
    }

    public void SetVideoClip(string path)
    {
        moviePath = path;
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
        screen?.Show(setting.RenderType);
        activePlayer.Play();
        if (activePlayer.IsPrepared)
            OnStarted();
    }

    public void Stop()
    {
        paused = pausedInBackground = false;
        Player?.Close();
        applier?.Apply();
        screen?.Image.Alpha = 0;
    }

    public void Pause()
    {
        paused = Playing || Paused;
        pausedInBackground = false;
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

    /// <summary>Continues the film, unless <see cref="Pause"/> has paused it in the meantime.</summary>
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

    /// <summary>Returns the widget in which the film is shown, or null to use the window.</summary>
    protected virtual Image? FindTarget(MoviePlayerSetting newSetting) => null;

    /// <summary>
    /// Returns whether a film without a widget is shown in the window. Otherwise, it is only available as
    /// <see cref="Texture"/>.
    /// </summary>
    protected virtual bool FillsWindow(MovieRenderType type) => true;

    /// <summary>
    /// Returns the film with the given path, or null if there is none. Screens refer to .mp4 and .webm files, but the
    /// game's own films are stored beside them as .clip files. Films in other formats are decoded by an external
    /// program.
    /// </summary>
    protected virtual Film? FindMovie(string path)
    {
        // Paths with ".." could leave the folder of the films.
        if (!knownExtensions.Contains(Path.GetExtension(path)) || path.Split('/', '\\').Contains(".."))
            return null;
        if (VirtualFileSystem.LoadFileBytesFromUri(Path.ChangeExtension(path, FilmExtension)) is { } packed)
            return PackedFilm.Read(packed);

        // If there are several formats, .mp4 is preferred.
        string file = VirtualFileSystem.GetLocalPath(path);
        string mp4File = Path.ChangeExtension(file, ".mp4");
        if (File.Exists(mp4File))
            return new FfmpegFilm(mp4File);
        return File.Exists(file) ? new FfmpegFilm(file) : null;
    }

    void Open()
    {
        string file = moviePath;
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

    /// <summary>Called when the film starts to play.</summary>
    protected virtual void OnStarted() { }

    /// <summary>Called each time the film reaches its end.</summary>
    protected virtual void OnEnded() => setting.OnLoopPointReached?.Invoke(this);

    void OnFirstFrameShown()
    {
        applier?.Apply();
        setting.OnFirstFrameReady?.Invoke(this);
    }
}
