using Orrik.Foundation;

namespace Velmora;

// Music channels.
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
    /// Loads a file into a channel and unloads its previous music. Calls exactly one of the two callbacks, once, with
    /// the index of the channel. That can happen before this method returns, for example because the channel is still
    /// loading other music.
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
            int reason = FindChannel(channel) == null ? 1 : 2;
            Debug.LogError($"AudioManager: Error LM#2-{reason} (name {audioName})");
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

        // Frees the channel and notifies the caller even if loading ends with an error or because the game restarts.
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
            isCompleted = true;
            target.IsAsyncLoading = false;
            if (loaded == null)
            {
                onLoadFailCallback?.Invoke(channel);
                return;
            }
            target.MusicHandle = loaded;
            onLoadCallback?.Invoke(channel);
        }
    }

    /// <summary>
    /// Uses a loaded sound effect as the music of a channel. Returns false and logs the reason if that is impossible.
    /// </summary>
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

    /// <summary>Starts the music of a channel.</summary>
    /// <param name="offset">The start position in seconds.</param>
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

    /// <summary>Returns the position that the player hears now, in seconds.</summary>
    public float GetCurrentMusicPosition(int channel) =>
        FindChannel(channel) is { } target ? GetMusicDriver(target).GetCurrentPosition(target.MusicHandle) : 0;

    /// <summary>Returns the playback position as a fraction of the length, from 0 to 1.</summary>
    public float GetNormalizedMusicPosition(int channel) =>
        FindChannel(channel) is { } target ? GetMusicDriver(target).GetNormalizedPosition(target.MusicHandle) : 0;

    public string GetChannelStatus(int channel)
    {
        if (FindChannel(channel) == null)
            return "NONE";
        if (IsMusicPlaying(channel))
            return "PLAYING";
        return IsPaused(channel) ? "PAUSED" : "STOPPED";
    }

    MusicChannel? FindChannel(int channel) =>
        channel >= 0 && channel < musicChannels.Length ? musicChannels[channel] : null;

    IMusicDriver GetMusicDriver(MusicChannel channel) => audioPlayers[(int)channel.DriverType].MusicDriver;

    void CallDriver(int channel, Action<IMusicDriver, MusicHandle> action)
    {
        if (FindChannel(channel) is { } target)
            action(GetMusicDriver(target), target.MusicHandle);
    }
}
