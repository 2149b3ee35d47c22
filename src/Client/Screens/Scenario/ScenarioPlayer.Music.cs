using Orrik.Host;

namespace Velmora;

// The background music, which uses the same channel as that of the lobby.
partial class ScenarioPlayer
{
    const int MusicGroup = 0;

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

    /// <summary>
    /// Fades out the music and stops it. Restores the volume in any case, so that the next track is audible.
    /// </summary>
    [SequenceAction("FADE_OUT_BGM")]
    static IEnumerator<object?> ActionFadeOutBGM(float seconds)
    {
        double startTime = Clock.Time;
        try
        {
            double volume = seconds > 0 ? 1 : 0;
            while (volume > 0)
            {
                AudioManager.Instance.SetMixingGroupVolume(MusicGroup, (float)volume);
                yield return null;
                volume = 1 - (Clock.Time - startTime) / seconds;
            }
            VL2AudioPlayer.StopOutgameBGM();
        }
        finally
        {
            AudioManager.Instance.SetMixingGroupVolume(MusicGroup, 1);
        }
    }
}
