using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// The ways into a script: a story, a lesson, or a talk on the map of an adventure.
partial class ScenarioPlayer
{
    const float BusyDelay = 1;
    const string NoVoices = "Failed to load voice pack";

    readonly VoiceController voiceController = new();
    string scriptName = "";

    /// <summary>Where the voices of the running script are mounted; negative for one without voices.</summary>
    int VoicePackMountId { get; set; } = -1;

    public void PlayTalkSequence(string resKey) => Begin(resKey, CR_PlayTalkSequence(resKey));

    /// <summary>Explains a scene; false when it has no lesson.</summary>
    public bool PlayTutorial(int sceneId) =>
        PlayLesson(VL2Util.Tables.OutGameTutorialKeyLoader.GetOutGameTutorialKey(sceneId));

    /// <summary>Explains a popup; false when it has no lesson.</summary>
    public bool PlayTutorial(string typeName) =>
        PlayLesson(VL2Util.Tables.PopupTutorialKeyLoader.GetPopupTutorialKey(typeName));

    /// <summary>Says one of the talks that there are for this stage and moment, if there are any.</summary>
    public void PlayAdventureTalk(AdventureTalk talk) => Begin($"season {talk.Season}", CR_PlayAdventureTalk(talk));

    bool PlayLesson(string resKey)
    {
        if (resKey == "")
            return false;
        Begin(resKey, CR_PlayTutorialSequence(resKey));
        return true;
    }

    void Begin(string script, IEnumerator<object?> entry)
    {
        scriptName = script;
        Log.Guard(() => Run(Enter(entry)), script);
    }

    /// <summary>A script that can't be loaded counts as left: so its handler leads the player on.</summary>
    IEnumerator<object?> Enter(IEnumerator<object?> entry)
    {
        bool isThrough = false;
        try
        {
            yield return entry;
            isThrough = true;
        }
        finally
        {
            if (!isThrough && !isOver && Alive)
                CancelSequence();
        }
    }

    IEnumerator<object?> CR_PlayTalkSequence(string resKey)
    {
        using (InputLock.Take(this))
        using (LoadingIndicator.Show(this, BusyDelay))
        {
            yield return ScenarioMapper.LoadScenario(resKey);
            VL2Util.User.DeckManager.ClearDummyDeck();
            PreloadCharacterTexture();
            if (DownloadManager.Inst is { } downloads)
                yield return Run(
                    downloads.LoadScenarioVoicePackageFile(resKey, TakeVoices, static () => Debug.Log(NoVoices))
                );
        }
        yield return PlayRows();
    }

    IEnumerator<object?> CR_PlayTutorialSequence(string resKey)
    {
        yield return ScenarioMapper.CR_LoadSequence(resKey);
        VL2Util.User.DeckManager.ClearDummyDeck();
        yield return PlayRows();
    }

    IEnumerator<object?> CR_PlayAdventureTalk(AdventureTalk talk)
    {
        List<TalkInfo> lines;
        using (InputLock.Take(this))
        {
            string type = new StageTypeConverter().DoConvertTo(talk.StageType).ToUpperInvariant();
            yield return ScenarioMapper.CR_LoadTalk($"Adventure_S{talk.Season}_{type}");
            lines = ChooseTalk(talk, type, ScenarioMapper.GetTalkInfoList().Values);
            PreloadCharacterTexture(lines);
        }
        foreach (var line in lines)
        {
            if (ScenarioDialog.Inst is { IsSkipped: true })
                break;
            yield return CR_ActionTalk_Internal(line, showOwnSkipButton: true);
        }
        yield return EndPlayTalkSequence();
    }

    /// <summary>The variants of a talk are numbered from 1; chance takes one.</summary>
    internal static List<TalkInfo> ChooseTalk(AdventureTalk talk, string type, IEnumerable<TalkInfo> lines)
    {
        string moment = talk.TalkType switch
        {
            AdventureTalkType.Run => "D",
            AdventureTalkType.Die => "F",
            _ => "",
        };
        int stage = talk.StageType == AdventureStageType.Legend ? 0 : talk.Stage;
        string prefix = $"S{talk.Season}_{type}{moment}{stage}_";
        int variants = lines
            .Select(static line => line.Tab)
            .Where(tab => tab.Contains(prefix, StringComparison.Ordinal))
            .Distinct()
            .Count();
        string chosen = prefix + (1 + Chance.Whole(Math.Max(variants, 1)));
        return [.. lines.Where(line => line.Tab == chosen).OrderBy(static line => line.Key)];
    }

    void TakeVoices(int mountId)
    {
        VoicePackMountId = mountId;
        Debug.Log(mountId < 0 ? NoVoices : $"Mount voice pack {mountId}");
    }
}
