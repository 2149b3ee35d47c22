using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Plays spoken lines, one at a time. While one plays, the lobby's music gives way.</summary>
public sealed class VoiceController
{
    const VL2MusicChannelType VoiceChannel = VL2MusicChannelType.Voice;
    const int MusicGroup = 0;

    /// <summary>Above the 1 of all other sounds: a line reaches the player at its full level.</summary>
    const float VoiceVolume = 1.4285f;

    const float FullMusicVolume = 1;
    const float DuckedMusicVolume = 0.2f;

    /// <summary>Seconds for a fall, or a rise, from one end to the other.</summary>
    const float DuckInSeconds = 0.14f;
    const float DuckOutSeconds = 0.3f;

    Line? line; // the newest one, until it ends
    bool playStarted;
    float musicVolume = FullMusicVolume;
    DuckingState duckingState;

    enum DuckingState
    {
        Inactive,
        In,
        Active,
        Out,
    }

    /// <summary>One line and who waits for its end.</summary>
    sealed class Line(Action? onStopped)
    {
        Action? waiting = onStopped;

        public void End()
        {
            var callback = waiting;
            waiting = null;
            callback?.Invoke();
        }
    }

    public bool IsPaused { get; private set; }
    public bool IsPlaying => VL2AudioPlayer.IsPlayingBGM(VoiceChannel);

    /// <summary>In seconds.</summary>
    public float PlayTimeInSec => VL2AudioPlayer.GetBGMPlayPosition(VoiceChannel);

    /// <summary>A fraction of the line's length.</summary>
    public float NormalizedTime => VL2AudioPlayer.GetBGMNormalizedPosition(VoiceChannel);

    /// <summary>Whether somebody speaks this line. A negative number stands for no pack.</summary>
    public static bool HasLine(int voicePackMountId, int key) =>
        voicePackMountId >= 0 && VirtualFileSystem.FileExists(GetPath(voicePackMountId, key));

    /// <summary>Plays a line from a mounted voice pack.</summary>
    public void Play(int voicePackMountId, int key)
    {
        string path = GetPath(voicePackMountId, key);
        Debug.Log($"Voice: {path}");
        LoadAndPlay(path, null, null);
    }

    /// <summary>
    /// The second callback comes once: when the line ends, is stopped, gives way to another or can't be played. Without
    /// a path the last line goes on.
    /// </summary>
    public void LoadAndPlay(string? voicePath, Action? onStartPlaying, Action? onStopPlaying)
    {
        if (string.IsNullOrEmpty(voicePath))
        {
            onStopPlaying?.Invoke();
            return;
        }
        var previousLine = line;
        var newLine = line = new(onStopPlaying);
        IsPaused = playStarted = false;
        previousLine?.End();
        VL2AudioPlayer.LoadMusicAsync(VoiceChannel, voicePath, voicePath, AudioLoadType.Normal, OnLoaded, OnFailed);

        void OnLoaded(int channel)
        {
            if (line != newLine)
                return; // stopped while it was loaded
            playStarted = true;
            onStartPlaying?.Invoke();
            duckingState = DuckingState.In;
            AudioManager.Instance.SetMusicVolume(channel, VoiceVolume);
            AudioManager.Instance.PlayMusic(channel, looping: false, 0);
        }

        void OnFailed(int channel)
        {
            if (line == newLine)
                Stop(); // the music may still give way to the last line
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

    /// <summary>Once a frame.</summary>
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

    /// <summary>Brings the music back at once.</summary>
    public void ResetMusicVolume()
    {
        duckingState = DuckingState.Inactive;
        SetMusicVolume(FullMusicVolume);
    }

    static string GetPath(int voicePackMountId, int key) => $"fpk://{voicePackMountId}:/{key}.opus";

    void FadeMusic(float speed, float targetVolume, DuckingState nextState)
    {
        float volume = musicVolume + speed * (float)Clock.DeltaTime;
        if (speed < 0 ? volume <= targetVolume : volume >= targetVolume)
            (volume, duckingState) = (targetVolume, nextState);
        SetMusicVolume(volume);
    }

    void SetMusicVolume(float volume) => AudioManager.Instance.SetMixingGroupVolume(MusicGroup, musicVolume = volume);
}
