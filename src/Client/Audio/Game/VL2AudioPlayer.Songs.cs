namespace Velmora;

// The song of a play, previews, and spoken lines.
partial class VL2AudioPlayer
{
    const int Preview = (int)VL2MusicChannelType.PreviewBgm;
    const int Song = (int)VL2MusicChannelType.IngameBgm;

    static string loadedPreviewSongName = "";
    static string loadedIngameSongName = "";

    /// <summary>One of the two callbacks comes, once, with the channel.</summary>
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
            number =>
            {
                loadedPreviewSongName = audioName;
                onLoadCompleteCallback?.Invoke(number);
            },
            onLoadFailCallback
        );
    }

    public static bool IsPreviewMusicLoaded(string fileName) => fileName == loadedPreviewSongName;

    /// <summary>Plays the loaded preview over and over; the lobby's music pauses meanwhile.</summary>
    public static void PlayPreviewBGM(string SongName)
    {
        if (!usePreviewBGM)
            return;
        PauseOutgameBGM();
        if (Manager.IsMusicPlaying(Preview) && SongName == loadedPreviewSongName)
            return;
        Manager.StopMusic(Preview);
        Manager.PlayMusic(Preview, looping: true, 0);
    }

    public static void StopPreviewBGM(bool resumeOutGameBgm)
    {
        if (!usePreviewBGM)
            return;
        if (resumeOutGameBgm)
            ResumeOutgameBGM();
        Manager.StopMusic(Preview);
        loadedPreviewSongName = "";
    }

    /// <summary>One of the two callbacks comes, once, with the channel.</summary>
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
            number =>
            {
                loadedIngameSongName = audioName;
                onLoadCompleteCallback?.Invoke(number);
            },
            onLoadFailCallback
        );
    }

    public static bool IsIngameMusicLoaded(string fileName) => fileName == loadedIngameSongName;

    /// <summary>Plays the loaded song once, from so many seconds on.</summary>
    public static void PlayIngameBGM(float seek)
    {
        if (useIngameBGM)
            Manager.PlayMusic(Song, looping: false, seek);
    }

    public static void SeekIngameBGM(float offset)
    {
        if (useIngameBGM)
            Manager.SeekMusic(Song, offset);
    }

    public static bool IsPlayingInGameBGM() => Manager.IsMusicPlaying(Song);

    /// <summary>The moment of the song that the player hears now, in seconds.</summary>
    public static float GetInGameBGMSec() => Manager.GetCurrentMusicPosition(Song);

    /// <summary>Plays one spoken line, however the lobby's music goes on.</summary>
    public static void PlayVoiceAsync(string voicePath) =>
        LoadMusicAsync(
            VL2MusicChannelType.Voice,
            voicePath,
            voicePath,
            AudioLoadType.Normal,
            static number => Manager.PlayMusic(number, looping: false, 0),
            Manager.StopMusic
        );
}
