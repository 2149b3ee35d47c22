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
        var title = eSoundList.BGM_MainMenu;
        if (name == "" || Enum.TryParse(name, ignoreCase: true, out title))
            VL2AudioPlayer.PlayBGM(title, VL2MusicChannelType.OutgameBgm1);
        else
            Complain($"There is no music {name}");
    }

    [SequenceAction("STOP_BGM")]
    static void StopBGM() => VL2AudioPlayer.StopOutgameBGM();

    /// <summary>Ends the music. However this ends, the next title has its full level.</summary>
    [SequenceAction("FADE_OUT_BGM")]
    static IEnumerator<object?> ActionFadeOutBGM(float seconds)
    {
        double start = Clock.Time;
        try
        {
            for (double level = seconds > 0 ? 1 : 0; level > 0; level = 1 - (Clock.Time - start) / seconds)
            {
                AudioManager.Instance.SetMixingGroupVolume(MusicGroup, (float)level);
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
