using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Plays spoken lines, one at a time. The lobby music becomes quieter while a line plays.</summary>
public sealed class VoiceController
{
    const VL2MusicChannelType VoiceChannel = VL2MusicChannelType.Voice;

    /// <summary>The mixing group of the lobby music.</summary>
    const int MusicGroup = 0;

    /// <summary>
    /// Compensates for <see cref="AUDELAudioDriver.DefaultMasterVolume"/>, so that lines play at their original volume.
    /// </summary>
    const float VoiceVolume = 1.4285f;

    const float FullMusicVolume = 1;
    const float DuckedMusicVolume = 0.2f;

    /// <summary>The time that a complete fade of the lobby music from 1 to 0 would take, in seconds.</summary>
    const float DuckInSeconds = 0.14f;

    /// <summary>The time that a complete fade of the lobby music from 0 to 1 would take, in seconds.</summary>
    const float DuckOutSeconds = 0.3f;

    /// <summary>The latest line, or null if it was stopped.</summary>
    Line? line;

    bool playStarted;
    float musicVolume = FullMusicVolume;
    DuckingState duckingState;

    /// <summary>Whether the lobby music is at full volume, fading out, quiet or fading in.</summary>
    enum DuckingState
    {
        Inactive,
        In,
        Active,
        Out,
    }

    /// <summary>A line, with the callback for its end.</summary>
    sealed class Line(Action? onStopped)
    {
        public void End()
        {
            var callback = onStopped;
            onStopped = null;
            callback?.Invoke();
        }
    }

    public bool IsPaused { get; private set; }
    public bool IsPlaying => VL2AudioPlayer.IsPlayingBGM(VoiceChannel);

    /// <summary>The playback position in seconds.</summary>
    public float PlayTimeInSec => VL2AudioPlayer.GetBGMPlayPosition(VoiceChannel);

    /// <summary>The playback position as a fraction of the line's length, from 0 to 1.</summary>
    public float NormalizedTime => VL2AudioPlayer.GetBGMNormalizedPosition(VoiceChannel);

    /// <summary>Returns whether a voice pack contains a line. A negative ID stands for no voice pack.</summary>
    public static bool HasLine(int voicePackMountId, int key) =>
        voicePackMountId >= 0 && VirtualFileSystem.FileExists(GetPath(voicePackMountId, key));

    /// <summary>Plays a line of a mounted voice pack.</summary>
    public void Play(int voicePackMountId, int key)
    {
        string path = GetPath(voicePackMountId, key);
        Debug.Log($"Voice: {path}");
        LoadAndPlay(path, onStartPlaying: null, onStopPlaying: null);
    }

    /// <summary>Loads a line and plays it instead of the current one.</summary>
    /// <param name="voicePath">If it is null or empty, the current line goes on.</param>
    /// <param name="onStartPlaying">
    /// Called when the line starts, unless it has been replaced or stopped before that.
    /// </param>
    /// <param name="onStopPlaying">
    /// Called once: when the line has ended, was stopped or replaced, or can't be played.
    /// </param>
    public void LoadAndPlay(string? voicePath, Action? onStartPlaying, Action? onStopPlaying)
    {
        if (string.IsNullOrEmpty(voicePath))
        {
            onStopPlaying?.Invoke();
            return;
        }
        var previousLine = line;
        var newLine = new Line(onStopPlaying);
        line = newLine;
        IsPaused = playStarted = false;
        previousLine?.End();
        VL2AudioPlayer.LoadMusicAsync(VoiceChannel, voicePath, voicePath, AudioLoadType.Normal, OnLoaded, OnFailed);

        void OnLoaded(int channel)
        {
            // The line may have been stopped while it was loading.
            if (line != newLine)
                return;
            playStarted = true;
            onStartPlaying?.Invoke();
            duckingState = DuckingState.In;
            AudioManager.Instance.SetMusicVolume(channel, VoiceVolume);
            AudioManager.Instance.PlayMusic(channel, looping: false, offset: 0);
        }

        void OnFailed(int _)
        {
            // The previous line may have lowered the volume of the lobby music.
            if (line == newLine)
                Stop();
            else
                newLine.End();
        }
    }

    public void Stop()
    {
        var previousLine = line;
        line = null;
        IsPaused = playStarted = false;
        VL2AudioPlayer.StopBGM(VoiceChannel);
        duckingState = DuckingState.Out;
        previousLine?.End();
    }

    public void Pause()
    {
        VL2AudioPlayer.PauseBGM(VoiceChannel);
        IsPaused = true;
    }

    public void Resume()
    {
        VL2AudioPlayer.ResumeBGM(VoiceChannel);
        IsPaused = false;
    }

    /// <summary>Detects the end of the line and fades the lobby music. Called once per frame.</summary>
    public void Update()
    {
        if (playStarted && !IsPaused && !IsPlaying)
            Stop();
        switch (duckingState)
        {
            case DuckingState.In:
                FadeMusic(-1 / DuckInSeconds, DuckedMusicVolume, DuckingState.Active);
                break;
            case DuckingState.Out:
                FadeMusic(1 / DuckOutSeconds, FullMusicVolume, DuckingState.Inactive);
                break;
        }
    }

    /// <summary>Restores the volume of the lobby music immediately.</summary>
    public void ResetMusicVolume()
    {
        duckingState = DuckingState.Inactive;
        SetMusicVolume(FullMusicVolume);
    }

    static string GetPath(int voicePackMountId, int key) => $"fpk://{voicePackMountId}:/{key}.opus";

    /// <summary>
    /// Changes the volume of the lobby music by one step, and switches to the next state when the target volume is
    /// reached.
    /// </summary>
    void FadeMusic(float speed, float targetVolume, DuckingState nextState)
    {
        float volume = musicVolume + speed * (float)Clock.DeltaTime;
        bool isFinished = speed < 0 ? volume <= targetVolume : volume >= targetVolume;
        if (isFinished)
        {
            volume = targetVolume;
            duckingState = nextState;
        }
        SetMusicVolume(volume);
    }

    void SetMusicVolume(float volume)
    {
        musicVolume = volume;
        AudioManager.Instance.SetMixingGroupVolume(MusicGroup, volume);
    }
}
