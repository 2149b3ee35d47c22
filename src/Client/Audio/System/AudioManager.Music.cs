using Orrik.Foundation;

namespace Velmora;

partial class AudioManager
{
    MusicChannel[] musicChannels = [];

    sealed class MusicChannel
    {
        public AudioDriverType DriverType;
        public float ChannelVolume = 1;
        public int MixGroup;
        public MusicHandle MusicHandle = MusicHandle.Invalid;
        public bool IsAsyncLoading;
    }

    /// <summary>
    /// Loads a file into the channel, whose last music ends at once. One of the two callbacks comes, once, with the
    /// channel: before this returns when the channel is busy, or when the music can be played at once.
    /// </summary>
    public void LoadMusicAsync(
        int channel,
        string bundlePath,
        string audioName,
        AudioLoadType loadType,
        Action<int>? onLoadCallback,
        Action<int>? onLoadFailCallback
    )
    {
        if (FindChannel(channel) is not { IsAsyncLoading: false } target)
        {
            Debug.LogError($"AudioManager: Error LM#2-{(FindChannel(channel) == null ? 1 : 2)} (name {audioName})");
            onLoadFailCallback?.Invoke(channel);
            return;
        }
        var driver = GetMusicDriver(target);
        driver.Unload(target.MusicHandle);
        Debug.Log($"AudioManager: LM2-0 (name {audioName})");

        MusicHandle? loaded = null;
        bool isCompleted = false;
        var loadRoutine = driver.LoadAsync(
            bundlePath,
            audioName,
            loadType,
            handle =>
            {
                loaded = handle;
                Complete();
            },
            Complete
        );
        target.IsAsyncLoading = true;
        if (RoutineTaskManager.AddTask(Load()) == null)
            Complete();

        // However the load ends, also by an error or a restart of the game, the channel is free again and its caller
        // hears of it.
        IEnumerator<object?> Load()
        {
            try
            {
                yield return loadRoutine;
            }
            finally
            {
                Complete();
            }
        }

        void Complete()
        {
            if (isCompleted)
                return;
            (isCompleted, target.IsAsyncLoading) = (true, false);
            if (loaded != null)
                target.MusicHandle = loaded;
            (loaded != null ? onLoadCallback : onLoadFailCallback)?.Invoke(channel);
        }
    }

    /// <summary>Makes an effect the channel's music. It stays an effect, too.</summary>
    public bool LoadMusic(int channel, int clipKey)
    {
        if (FindChannel(channel) is not { } target)
            return Fail("#1");
        if (target.IsAsyncLoading)
            return Fail("#4");
        if (!loadedAudioClips.TryGetValue(clipKey, out var clip))
            return Fail("#2");
        if (clip.DriverType != target.DriverType)
            return Fail("#3; Audio Driver mismatch");

        GetMusicDriver(target).Unload(target.MusicHandle);
        target.MusicHandle = GetMusicDriver(target).LoadFromAudioClip(clip.Handle);
        return true;

        bool Fail(string error)
        {
            Debug.LogError($"AudioManager: Error LM{error} (key {clipKey})");
            return false;
        }
    }

    /// <summary>Starts the channel's music afresh, so many seconds from its start.</summary>
    public void PlayMusic(int channel, bool looping, float offset)
    {
        if (FindChannel(channel) is not { } target)
        {
            Debug.LogError($"AudioManager: Error PM#1 (key {channel})");
            return;
        }
        if (target.IsAsyncLoading)
            return;
        var driver = GetMusicDriver(target);
        driver.Stop(target.MusicHandle);
        driver.SetVolume(target.MusicHandle, GetVolume(target));
        driver.Play(target.MusicHandle, looping, offset);
    }

    public void PauseMusic(int channel) => CallDriver(channel, static (driver, music) => driver.Pause(music));

    public void ResumeMusic(int channel) => CallDriver(channel, static (driver, music) => driver.Resume(music));

    public void StopMusic(int channel) => CallDriver(channel, static (driver, music) => driver.Stop(music));

    public void UnloadMusic(int channel) => CallDriver(channel, static (driver, music) => driver.Unload(music));

    public void SeekMusic(int channel, float offset)
    {
        if (FindChannel(channel) is { } target)
            GetMusicDriver(target).Seek(target.MusicHandle, offset);
    }

    public bool IsMusicPlaying(int channel) =>
        FindChannel(channel) is { } target && GetMusicDriver(target).IsPlaying(target.MusicHandle);

    public bool IsPaused(int channel) =>
        FindChannel(channel) is { } target && GetMusicDriver(target).IsPaused(target.MusicHandle);

    /// <summary>What the player hears now, in seconds from the start.</summary>
    public float GetCurrentMusicPosition(int channel) =>
        FindChannel(channel) is { } target ? GetMusicDriver(target).GetCurrentPosition(target.MusicHandle) : 0;

    public float GetNormalizedMusicPosition(int channel) =>
        FindChannel(channel) is { } target ? GetMusicDriver(target).GetNormalizedPosition(target.MusicHandle) : 0;

    public string GetChannelStatus(int channel) =>
        FindChannel(channel) == null ? "NONE"
        : IsMusicPlaying(channel) ? "PLAYING"
        : IsPaused(channel) ? "PAUSED"
        : "STOPPED";

    MusicChannel? FindChannel(int channel) =>
        channel >= 0 && channel < musicChannels.Length ? musicChannels[channel] : null;

    IMusicDriver GetMusicDriver(MusicChannel channel) => audioPlayers[(int)channel.DriverType].MusicDriver;

    void CallDriver(int channel, Action<IMusicDriver, MusicHandle> action)
    {
        if (FindChannel(channel) is { } target)
            action(GetMusicDriver(target), target.MusicHandle);
    }
}
