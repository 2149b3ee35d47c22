using Orrik.Host;

namespace Velmora;

// Background music of screens. It continues if the next screen has the same music.
partial class VL2AudioPlayer
{
    /// <summary>The music that each channel is playing, or will play when it has been loaded.</summary>
    static readonly BackgroundMusic?[] backgroundMusic = new BackgroundMusic?[mixingGroups.Length];

    sealed record BackgroundMusic(string Name, bool Looping);

    /// <summary>Plays music in a loop. If a lobby channel already plays the same music, it continues.</summary>
    public static void PlayBGM(eSoundList key, VL2MusicChannelType channel) =>
        PlayBGMAsync(key, looping: true, channel);

    public static void PlayBGM(int key, VL2MusicChannelType channel) => PlayBGM((eSoundList)key, channel);

    public static void PlayBGMAsync(eSoundList key, bool looping, VL2MusicChannelType channel)
    {
        if (SoundFiles.Music.Contains(key))
            PlayBGMAsync(SoundFiles.Find(key)!, looping, channel);
    }

    public static void PlayBGMAsync(string audioPath, bool looping, VL2MusicChannelType channel)
    {
        int index = (int)channel;
        if (IsLobby(index) && backgroundMusic[index]?.Name == audioPath)
            return;
        var music = new BackgroundMusic(audioPath, looping);
        backgroundMusic[index] = music;
        LoadMusicAsync(channel, audioPath, audioPath, AudioLoadType.Streaming, OnLoaded, OnFailed);

        void OnLoaded(int _)
        {
            if (ReferenceEquals(backgroundMusic[index], music))
                Manager.PlayMusic(index, looping, offset: 0);
        }

        void OnFailed(int _)
        {
            if (ReferenceEquals(backgroundMusic[index], music))
                StopBackgroundMusic(index);
        }
    }

    /// <summary>Plays a sound effect in a loop. Only possible on the second lobby channel.</summary>
    public static void PlayBGMSync(eSoundList key, VL2MusicChannelType channel)
    {
        const int index = (int)VL2MusicChannelType.OutgameBgm2;
        string name = $"{(int)key}";
        if ((int)channel != index || !useOutgameBGM || backgroundMusic[index]?.Name == name)
            return;
        var music = new BackgroundMusic(name, Looping: true);
        backgroundMusic[index] = music;
        RunWhenFree(
            index,
            () =>
            {
                if (!ReferenceEquals(backgroundMusic[index], music))
                    return;
                if (Manager.LoadMusic(index, (int)key))
                    Manager.PlayMusic(index, looping: true, offset: 0);
                else
                    StopBackgroundMusic(index);
            },
            canceled: null
        );
    }

    public static void PlayBGMSync(int key, VL2MusicChannelType channel) => PlayBGMSync((eSoundList)key, channel);

    /// <summary>Stops the music of all channels except the voice channel.</summary>
    public static void StopBGM()
    {
        for (var channel = VL2MusicChannelType.OutgameBgm1; channel < VL2MusicChannelType.Voice; channel++)
            StopBGM(channel);
    }

    /// <summary>Stops the music of a channel. Music that is still being loaded for it will not start.</summary>
    public static void StopBGM(VL2MusicChannelType channel)
    {
        StopBackgroundMusic((int)channel);
        CancelPendingLoad((int)channel);
    }

    public static void StopOutgameBGM()
    {
        StopBGM(VL2MusicChannelType.OutgameBgm1);
        StopBGM(VL2MusicChannelType.OutgameBgm2);
    }

    /// <summary>
    /// Fades out the music of a channel, and of all others in its mixing group, and stops it. Restores the volume in
    /// any case, so that the next track is audible.
    /// </summary>
    public static IEnumerator<object?> FadeOutBGM(VL2MusicChannelType channel, double seconds)
    {
        int group = mixingGroups[(int)channel];
        double startTime = Clock.Time;
        try
        {
            double volume = seconds > 0 ? 1 : 0;
            while (volume > 0)
            {
                Manager.SetMixingGroupVolume(group, (float)volume);
                yield return null;
                volume = 1 - (Clock.Time - startTime) / seconds;
            }
            for (int i = 0; i < mixingGroups.Length; i++)
                if (mixingGroups[i] == group)
                    StopBGM((VL2MusicChannelType)i);
        }
        finally
        {
            Manager.SetMixingGroupVolume(group, 1);
        }
    }

    /// <summary>Pauses the music of the lobby and the preview of a song.</summary>
    public static void PauseBGM()
    {
        PauseOutgameBGM();
        PauseBGM(VL2MusicChannelType.PreviewBgm);
    }

    public static void ResumeBGM()
    {
        ResumeOutgameBGM();
        ResumeBGM(VL2MusicChannelType.PreviewBgm);
    }

    public static void PauseBGM(VL2MusicChannelType channel) => Manager.PauseMusic((int)channel);

    public static void ResumeBGM(VL2MusicChannelType channel) => Manager.ResumeMusic((int)channel);

    public static bool IsPlayingBGM(VL2MusicChannelType channel) => Manager.IsMusicPlaying((int)channel);

    /// <summary>Returns the playback position in seconds.</summary>
    public static float GetBGMPlayPosition(VL2MusicChannelType channel) =>
        Manager.GetCurrentMusicPosition((int)channel);

    /// <summary>Returns the playback position as a fraction of the length, from 0 to 1.</summary>
    public static float GetBGMNormalizedPosition(VL2MusicChannelType channel) =>
        Manager.GetNormalizedMusicPosition((int)channel);

    static void PauseOutgameBGM()
    {
        PauseBGM(VL2MusicChannelType.OutgameBgm1);
        PauseBGM(VL2MusicChannelType.OutgameBgm2);
    }

    static void ResumeOutgameBGM()
    {
        ResumeBGM(VL2MusicChannelType.OutgameBgm1);
        ResumeBGM(VL2MusicChannelType.OutgameBgm2);
    }

    static void StopBackgroundMusic(int channel)
    {
        backgroundMusic[channel] = null;
        Manager.StopMusic(channel);
    }

    static void ResetMusic()
    {
        Array.Clear(backgroundMusic);
        Array.Clear(pendingLoads);
        Array.Clear(isLoading);
        loadedPreviewSongName = loadedIngameSongName = "";
    }

    /// <summary>Starts the lobby music again after the sound output has been reset.</summary>
    static void RestartLobbyMusic()
    {
        for (var channel = VL2MusicChannelType.OutgameBgm1; channel <= VL2MusicChannelType.OutgameBgm2; channel++)
        {
            if (backgroundMusic[(int)channel] is not { } music)
                continue;
            backgroundMusic[(int)channel] = null;
            // PlayBGMSync uses the number of an effect as the name.
            if (int.TryParse(music.Name, out int effect))
                PlayBGMSync(effect, channel);
            else
                PlayBGMAsync(music.Name, music.Looping, channel);
        }
        loadedPreviewSongName = loadedIngameSongName = "";
    }
}
