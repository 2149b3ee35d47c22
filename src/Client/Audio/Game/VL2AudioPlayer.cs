namespace Velmora;

/// <summary>All that the game lets players hear: effects by key, music by channel, both at the player's own volumes.</summary>
public static partial class VL2AudioPlayer
{
    public static void Init() { }

    /// <summary>Once a frame.</summary>
    public static void Update() { }
    public static void Cleanup() { }

    /// <summary>The program goes to the background.</summary>
    public static void PausePlayer() { }
    public static void ResumePlayer() { }

    /// <summary>Builds the output anew and loads all effects again.</summary>
    public static void Reset() { }

    /// <summary>The handler gets the new way out and its latency in milliseconds.</summary>
    public static void RegisterNotifyDeviceChangeHandler(Action<AudioPortType, int> handler) { }
    public static void UnregisterNotifyDeviceChangeHandler(Action<AudioPortType, int> handler) { }
    public static void RegisterDeviceResetHandler(Action handler) { }
    public static void UnregisterDeviceResetHandler(Action handler) { }
    public static AudioPortType GetAudioPortType() => AudioPortType.Default;

    /// <summary>In milliseconds.</summary>
    public static int GetDeviceLatency() => 0;

    /// <summary>The music of the lobby, or that of the plays.</summary>
    public static void SetActiveBGM(bool active, bool ingame) { }

    /// <summary>All effects but the key sound, or the key sound alone.</summary>
    public static void SetActiveSFX(bool active, bool ingame) { }
    public static void SetActivePreview(bool active) { }
    public static void SetVolume(VL2MusicChannelType channel, float volume) { }
    public static void SetVolume(float volume, bool ingameKey) { }

    /// <summary>Plays an effect once. The same key again within a moment is dropped.</summary>
    public static void Play(eSoundList key) => Play((int)key);
    public static void Play(int key) { }
    public static void PlayPanned(eSoundList key, float pan) { }
    public static void Stop(eSoundList key) { }
    public static void SetNoteSound(int idx) { }
    public static void ReloadNoteSound(string newKey) { }

    /// <summary>Plays a registered title over and over. A title that the channel holds already goes on.</summary>
    public static void PlayBGM(eSoundList key, VL2MusicChannelType channel) { }
    public static void PlayBGM(int key, VL2MusicChannelType channel) => PlayBGM((eSoundList)key, channel);
    public static void PlayBGMAsync(eSoundList key, bool looping, VL2MusicChannelType channel) { }
    public static void PlayBGMAsync(string audioPath, bool looping, VL2MusicChannelType channel) { }

    /// <summary>Plays an effect over and over, on the second lobby channel only.</summary>
    public static void PlayBGMSync(eSoundList key, VL2MusicChannelType channel) { }
    public static void PlayBGMSync(int key, VL2MusicChannelType channel) => PlayBGMSync((eSoundList)key, channel);

    /// <summary>Stops the music of every channel but the voice, and forgets its titles.</summary>
    public static void StopBGM() { }
    public static void StopBGM(VL2MusicChannelType channel) { }
    public static void StopOutgameBGM() { }

    /// <summary>The lobby and the previews.</summary>
    public static void PauseBGM() { }
    public static void PauseBGM(VL2MusicChannelType channel) { }
    public static void ResumeBGM() { }
    public static void ResumeBGM(VL2MusicChannelType channel) { }
    public static bool IsPlayingBGM(VL2MusicChannelType channel) => false;

    /// <summary>In seconds.</summary>
    public static float GetBGMPlayPosition(VL2MusicChannelType channel) => 0;

    /// <summary>A fraction of the length.</summary>
    public static float GetBGMNormalizedPosition(VL2MusicChannelType channel) => 0;

    /// <summary>One of the two callbacks comes, once, with the channel.</summary>
    public static void LoadPreviewMusicAsync(VL2MusicChannelType channel, string bundlePath, string audioName, Action<int>? onLoadCompleteCallback, Action<int>? onLoadFailCallback) =>
        onLoadFailCallback?.Invoke((int)channel);
    public static bool IsPreviewMusicLoaded(string fileName) => false;

    /// <summary>The lobby's music pauses meanwhile.</summary>
    public static void PlayPreviewBGM(string SongName) { }
    public static void StopPreviewBGM(bool resumeOutGameBgm) { }

    /// <summary>One of the two callbacks comes, once, with the channel.</summary>
    public static void LoadIngameMusicAsync(VL2MusicChannelType channel, string bundlePath, string audioName, Action<int>? onLoadCompleteCallback, Action<int>? onLoadFailCallback) =>
        onLoadFailCallback?.Invoke((int)channel);
    public static bool IsIngameMusicLoaded(string fileName) => false;

    /// <summary>Plays the loaded song once, from so many seconds on.</summary>
    public static void PlayIngameBGM(float seek) { }
    public static void SeekIngameBGM(float offset) { }
    public static bool IsPlayingInGameBGM() => false;

    /// <summary>The moment of the song that the player hears now, in seconds.</summary>
    public static float GetInGameBGMSec() => 0;

    /// <summary>One of the two callbacks comes, once, with the channel.</summary>
    public static void LoadMusicAsync(VL2MusicChannelType channel, string bundlePath, string audioName, AudioLoadType loadType, Action<int>? onLoadCompleteCallback, Action<int>? onLoadFailCallback) =>
        onLoadFailCallback?.Invoke((int)channel);

    public static void PlayVoiceAsync(string voicePath) { }
}
