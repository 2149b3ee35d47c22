namespace Velmora;

// The background music, which uses the same channel as that of the lobby.
partial class ScenarioPlayer
{
    /// <param name="name">
    /// Name of an <see cref="eSoundList"/> value, in upper or lower case. Empty for the music of the lobby.
    /// </param>
    [SequenceAction("PLAY_BGM")]
    void PlayBGM(string unused, string name)
    {
        var track = eSoundList.BGM_MainMenu;
        if (name == "" || Enum.TryParse(name, ignoreCase: true, out track))
            VL2AudioPlayer.PlayBGM(track, VL2MusicChannelType.OutgameBgm1);
        else
            LogWarning($"There is no music {name}");
    }

    [SequenceAction("STOP_BGM")]
    static void StopBGM() => VL2AudioPlayer.StopOutgameBGM();

    [SequenceAction("FADE_OUT_BGM")]
    static IEnumerator<object?> ActionFadeOutBGM(float seconds) =>
        VL2AudioPlayer.FadeOutBGM(VL2MusicChannelType.OutgameBgm1, seconds);
}
