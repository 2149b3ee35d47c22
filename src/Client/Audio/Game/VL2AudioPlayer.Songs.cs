namespace Velmora;

// Songs that are played, previews of songs, and spoken lines.
partial class VL2AudioPlayer
{
    const int PreviewChannel = (int)VL2MusicChannelType.PreviewBgm;
    const int SongChannel = (int)VL2MusicChannelType.IngameBgm;

    static string loadedPreviewSongName = "";
    static string loadedIngameSongName = "";

    /// <summary>
    /// Loads the preview of a song. Calls exactly one of the two callbacks, once, with the index of the channel.
    /// </summary>
    public static void LoadPreviewMusicAsync(
        VL2MusicChannelType channel,
        string bundlePath,
        string audioName,
        Action<int>? onLoadCompleteCallback,
        Action<int>? onLoadFailCallback
    )
    {
        loadedPreviewSongName = "";
        LoadMusicAsync(
            channel,
            bundlePath,
            audioName,
            AudioLoadType.Normal,
            index =>
            {
                loadedPreviewSongName = audioName;
                onLoadCompleteCallback?.Invoke(index);
            },
            onLoadFailCallback
        );
    }

    public static bool IsPreviewMusicLoaded(string fileName) => fileName == loadedPreviewSongName;

    /// <summary>Plays the loaded preview in a loop and pauses the lobby music.</summary>
    public static void PlayPreviewBGM(string SongName)
    {
        if (!usePreviewBGM)
            return;
        PauseOutgameBGM();
        if (Manager.IsMusicPlaying(PreviewChannel) && SongName == loadedPreviewSongName)
            return;
        Manager.StopMusic(PreviewChannel);
        Manager.PlayMusic(PreviewChannel, looping: true, offset: 0);
    }

    public static void StopPreviewBGM(bool resumeOutGameBgm)
    {
        if (!usePreviewBGM)
            return;
        if (resumeOutGameBgm)
            ResumeOutgameBGM();
        Manager.StopMusic(PreviewChannel);
        loadedPreviewSongName = "";
    }

    /// <summary>
    /// Loads a song that will be played. Calls exactly one of the two callbacks, once, with the index of the channel.
    /// </summary>
    public static void LoadIngameMusicAsync(
        VL2MusicChannelType channel,
        string bundlePath,
        string audioName,
        Action<int>? onLoadCompleteCallback,
        Action<int>? onLoadFailCallback
    )
    {
        loadedIngameSongName = "";
        LoadMusicAsync(
            channel,
            bundlePath,
            audioName,
            AudioLoadType.Normal,
            index =>
            {
                loadedIngameSongName = audioName;
                onLoadCompleteCallback?.Invoke(index);
            },
            onLoadFailCallback
        );
    }

    public static bool IsIngameMusicLoaded(string fileName) => fileName == loadedIngameSongName;

    /// <summary>Plays the loaded song once.</summary>
    /// <param name="seek">The start position in seconds.</param>
    public static void PlayIngameBGM(float seek)
    {
        if (useIngameBGM)
            Manager.PlayMusic(SongChannel, looping: false, seek);
    }

    public static void SeekIngameBGM(float offset)
    {
        if (useIngameBGM)
            Manager.SeekMusic(SongChannel, offset);
    }

    public static bool IsPlayingInGameBGM() => Manager.IsMusicPlaying(SongChannel);

    /// <summary>Returns the position in the song that the player hears now, in seconds.</summary>
    public static float GetInGameBGMSec() => Manager.GetCurrentMusicPosition(SongChannel);

    /// <summary>
    /// Plays a spoken line. Unlike <see cref="VoiceController"/>, does not lower the volume of the lobby music.
    /// </summary>
    public static void PlayVoiceAsync(string voicePath) =>
        LoadMusicAsync(
            VL2MusicChannelType.Voice,
            voicePath,
            voicePath,
            AudioLoadType.Normal,
            static index => Manager.PlayMusic(index, looping: false, offset: 0),
            Manager.StopMusic
        );
}
