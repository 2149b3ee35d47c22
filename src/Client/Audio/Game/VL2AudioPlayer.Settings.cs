namespace Velmora;

// The sound settings of the player.
partial class VL2AudioPlayer
{
    static float sfxVolume = 1;
    static float noteSoundVolume = 1;
    static bool sfxUse = true;
    static bool noteSoundUse = true;
    static bool useOutgameBGM = true;
    static bool useIngameBGM = true;
    static bool usePreviewBGM = true;

    /// <summary>Switches music on or off. Lobby music is only paused while it is off.</summary>
    /// <param name="ingame">Whether to switch the songs that are played, instead of the lobby music.</param>
    public static void SetActiveBGM(bool active, bool ingame)
    {
        if (ingame)
        {
            useIngameBGM = active;
            return;
        }
        useOutgameBGM = active;
        if (active)
            ResumeBGM();
        else
            PauseBGM();
    }

    /// <summary>Switches sound effects on or off.</summary>
    /// <param name="ingame">Whether to switch the sound of notes, instead of all other effects.</param>
    public static void SetActiveSFX(bool active, bool ingame)
    {
        if (ingame)
            noteSoundUse = active;
        else
            sfxUse = active;
    }

    public static void SetActivePreview(bool active) => usePreviewBGM = active;

    /// <summary>Sets the volume of a music channel. Lobby music that is switched off stays silent.</summary>
    public static void SetVolume(VL2MusicChannelType channel, float volume)
    {
        bool isSwitchedOff = IsLobby((int)channel) && !useOutgameBGM;
        Manager.SetMusicVolume((int)channel, isSwitchedOff ? 0 : Math.Clamp(volume, 0, 1));
    }

    /// <summary>Sets the volume of sound effects.</summary>
    /// <param name="ingameKey">Whether to set the sound of notes, instead of all other effects.</param>
    public static void SetVolume(float volume, bool ingameKey)
    {
        if (ingameKey)
            noteSoundVolume = volume;
        else
            sfxVolume = volume;
    }

    static bool IsLobby(int channel) =>
        channel is (int)VL2MusicChannelType.OutgameBgm1 or (int)VL2MusicChannelType.OutgameBgm2;

    static void ApplySettings()
    {
        var stored = new SoundSettingData();
        stored.LoadFromPrefs();
        SetActiveBGM(stored.LobbyBGM, ingame: false);
        SetActiveSFX(stored.LobbySFX, ingame: false);
        SetActiveBGM(stored.Song, ingame: true);
        SetActiveSFX(stored.Key, ingame: true);
        SetActivePreview(stored.Preview);
        SetVolume(VL2MusicChannelType.OutgameBgm1, stored.LobbyBGMVolume);
        SetVolume(VL2MusicChannelType.OutgameBgm2, stored.LobbyBGMVolume);
        SetVolume(VL2MusicChannelType.IngameBgm, stored.SongVolume);
        SetVolume(VL2MusicChannelType.PreviewBgm, stored.PreviewVolume);
        SetVolume(stored.LobbySFXVolume, ingameKey: false);
        SetVolume(stored.KeyVolume, ingameKey: true);
    }
}
