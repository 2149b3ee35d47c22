namespace Velmora;

/// <summary>
/// Starts scripts for the quests, the adventures and the first visits, which know nothing of who plays them.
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
        ScenarioPlayer.DestroyInstance(); // one that stays would keep all other lessons away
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
            ended(); // another script tells its own story here
            return;
        }
        var player = ScenarioPlayer.InitForAdventure();
        player.AllSequenceEndEvent.Add(ended);
        player.OnSequenceCancelEvent.Add(ended);
        player.PlayAdventureTalk(talk);
    }
}
