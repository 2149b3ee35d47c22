using Orrik.Host;

namespace Velmora;

// Subtitles, which are shown without a window and in time with the music.
partial class ScenarioPlayer
{
    double subStartTime;

    [SequenceAction("START_SUB")]
    void ActionStartSub()
    {
        subStartTime = Clock.UnscaledTime;
        ScenarioSubtitle.Open(UnloadCharacterTemplateAll);
    }

    [SequenceAction("END_SUB")]
    static void ActionEndSub() => ScenarioSubtitle.Close();

    /// <param name="tab">Not used, because the key alone identifies the line.</param>
    /// <param name="key">Key of the line in the dialogue of the script.</param>
    /// <param name="seconds">When to show the text, counted from the start of the subtitles.</param>
    [SequenceAction("PLAY_SUB_TEXT")]
    IEnumerator<object?>? ActionSubText(int tab, int key, float seconds)
    {
        if (ScenarioMapper.GetTalkInfoList().TryGetValue(key, out var line))
            return ScenarioSubtitle.Inst?.PlaySubText(line.Context, subStartTime + seconds);
        LogWarning($"There is no line {key}");
        return null;
    }
}
