namespace Velmora;

/// <summary>
/// Starts the scripts of quests, adventures and tutorials. Those features don't depend on the story player, so they
/// offer hooks that are set here.
/// </summary>
sealed class ScenarioLauncher : ITutorialPlayer
{
    public static void Connect()
    {
        MainQuestPlayProcessor.PlayTalk = PlayQuest;
        AdventureTalkPlayProcessor.PlayTalk = PlayTalk;
        OutGameTutorialProcessor.TutorialPlayer = new ScenarioLauncher();
    }

    public bool Play(int sceneId, Action seen) => Play(player => player.PlayTutorial(sceneId), seen);

    public bool Play(string popupClass, Action seen) => Play(player => player.PlayTutorial(popupClass), seen);

    static bool Play(Func<ScenarioPlayer, bool> startTutorial, Action seen)
    {
        var player = ScenarioPlayer.Init();
        player.AllSequenceEndEvent.Add(seen);
        if (startTutorial(player))
            return true;
        // While a story player exists, no other tutorial can start.
        ScenarioPlayer.DestroyInstance();
        return false;
    }

    static void PlayQuest(MainQuestData quest, Action<bool> closed)
    {
        var player = ScenarioPlayer.Init(quest);
        player.AllSequenceEndEvent.Add(() => closed(true));
        player.OnSequenceCancelEvent.Add(() => closed(false));
        player.PlayTalkSequence(quest.MainQuestBase.ResourceKey);
    }

    static void PlayTalk(AdventureTalk talk, Action ended)
    {
        if (ScenarioPlayer.IsOpen)
        {
            // A dialogue of the map never interrupts another script.
            ended();
            return;
        }
        var player = ScenarioPlayer.InitForAdventure();
        player.AllSequenceEndEvent.Add(ended);
        player.OnSequenceCancelEvent.Add(ended);
        player.PlayAdventureTalk(talk);
    }
}
