using Orrik.Host;

namespace Velmora;

// The music of the lobby, which also plays for stories.
partial class ScenarioPlayer
{
    const int MusicGroup = 0;

    /// <param name="name">That of a sound key, in letters of any size; empty for the lobby's own music.</param>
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

    /// <summary>Ends the music. However this ends, the next title has its full level.</summary>
    [SequenceAction("FADE_OUT_BGM")]
    static IEnumerator<object?> ActionFadeOutBGM(float seconds)
    {
        double startTime = Clock.Time;
        try
        {
            for (double volume = seconds > 0 ? 1 : 0; volume > 0; volume = 1 - (Clock.Time - startTime) / seconds)
            {
                AudioManager.Instance.SetMixingGroupVolume(MusicGroup, (float)volume);
                yield return null;
            }
            VL2AudioPlayer.StopOutgameBGM();
        }
        finally
        {
            AudioManager.Instance.SetMixingGroupVolume(MusicGroup, 1);
        }
    }
}
