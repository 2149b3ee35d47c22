using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Starts scripts: stories, tutorials, and dialogues on the map of an adventure.
partial class ScenarioPlayer
{
    const float IndicatorDelaySeconds = 1;
    const string NoVoicesMessage = "Failed to load voice pack";

    readonly VoiceController voiceController = new();
    string scriptName = "";

    /// <summary>ID of the mounted voice package of the running script. Negative if the script has no voices.</summary>
    int VoicePackMountId { get; set; } = -1;

    public void PlayTalkSequence(string resKey) => StartScript(resKey, CR_PlayTalkSequence(resKey));

    /// <summary>Plays the tutorial of a scene. Returns false if there is none.</summary>
    public bool PlayTutorial(int sceneId) =>
        StartTutorial(VL2Util.Tables.OutGameTutorialKeyLoader.GetOutGameTutorialKey(sceneId));

    /// <summary>Plays the tutorial of a popup. Returns false if there is none.</summary>
    public bool PlayTutorial(string typeName) =>
        StartTutorial(VL2Util.Tables.PopupTutorialKeyLoader.GetPopupTutorialKey(typeName));

    /// <summary>
    /// Plays one of the dialogues for a stage and an occasion. If there are none, the script ends at once.
    /// </summary>
    public void PlayAdventureTalk(AdventureTalk talk) =>
        StartScript($"season {talk.Season}", CR_PlayAdventureTalk(talk));

    bool StartTutorial(string resKey)
    {
        if (resKey == "")
            return false;
        StartScript(resKey, CR_PlayTutorialSequence(resKey));
        return true;
    }

    void StartScript(string script, IEnumerator<object?> entry)
    {
        scriptName = script;
        Log.TryRun(() => Run(RunScript(entry)), script);
    }

    /// <summary>
    /// Runs a script. If the script can't be loaded, cancels the story, so that its handlers can continue the game.
    /// </summary>
    IEnumerator<object?> RunScript(IEnumerator<object?> entry)
    {
        bool isCompleted = false;
        try
        {
            yield return entry;
            isCompleted = true;
        }
        finally
        {
            if (!isCompleted && !isOver && IsAlive)
                CancelSequence();
        }
    }

    IEnumerator<object?> CR_PlayTalkSequence(string resKey)
    {
        using (InputLock.Acquire(this))
        using (LoadingIndicator.Show(this, IndicatorDelaySeconds))
        {
            yield return ScenarioMapper.LoadScenario(resKey);
            VL2Util.User.DeckManager.ClearDummyDeck();
            PreloadCharacterTexture();
            if (DownloadManager.Inst is { } downloads)
                yield return Run(
                    downloads.LoadScenarioVoicePackageFile(
                        resKey,
                        OnVoicesMounted,
                        static () => Debug.Log(NoVoicesMessage)
                    )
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
        using (InputLock.Acquire(this))
        {
            string type = new StageTypeConverter().DoConvertTo(talk.StageType).ToUpperInvariant();
            yield return ScenarioMapper.CR_LoadTalk($"Adventure_S{talk.Season}_{type}");
            lines = SelectTalk(talk, type, ScenarioMapper.GetTalkInfoList().Values);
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

    /// <summary>Returns the lines of a random variant of a dialogue. The variants are numbered from 1.</summary>
    internal static List<TalkInfo> SelectTalk(AdventureTalk talk, string type, IEnumerable<TalkInfo> lines)
    {
        string occasion = talk.TalkType switch
        {
            AdventureTalkType.Run => "D",
            AdventureTalkType.Die => "F",
            _ => "",
        };
        int stage = talk.StageType == AdventureStageType.Legend ? 0 : talk.Stage;
        string prefix = $"S{talk.Season}_{type}{occasion}{stage}_";
        int variantCount = lines
            .Select(static line => line.Tab)
            .Where(tab => tab.Contains(prefix, StringComparison.Ordinal))
            .Distinct()
            .Count();
        string selectedVariant = prefix + (1 + GameRandom.NextInt(Math.Max(variantCount, 1)));
        return [.. lines.Where(line => line.Tab == selectedVariant).OrderBy(static line => line.Key)];
    }

    void OnVoicesMounted(int mountId)
    {
        VoicePackMountId = mountId;
        Debug.Log(mountId < 0 ? NoVoicesMessage : $"Mount voice pack {mountId}");
    }
}
