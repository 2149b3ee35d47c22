using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Plays quests of the story from their dialogue back to the map, with the real server.</summary>
sealed class StoryGame(bool isNew = false) : IDisposable
{
    // IDs of the quests with lessons, and of those with special steps.
    public const int Casting = 4;
    public const int Awakening = 19;
    public const int Staff = 21;
    public const int OwnStars = 22;
    public const int Song = 23;
    public const int Mail = 33;
    public const int LuckyBoxes = 34;
    public const int Regions = 35;

    public SharedClockGame Session { get; } = new(GameDefine.ENUM_SCENE_MAIN, isNew: isNew);

    public static VLUMainQuestManager Story => SharedClockGame.Player.MainQuestManager;

    /// <summary>Plays a whole quest.</summary>
    public void PlayQuest(MainQuestBase quest)
    {
        if (quest is { MainQuestType: MainQuestType.INGAME, MainQuestID: not Song })
        {
            StartSong(quest.MainQuestID);
            PlayFlowTests.PlayWithKeys(Session.Game);
        }
        else
        {
            OpenQuest(quest.MainQuestID);
            if (quest.MainQuestType != MainQuestType.OUTGAME_CONTENT_GUIDE || quest.MainQuestID == Regions)
            {
                FollowGuides();
                PerformAction(quest.MainQuestID);
            }
        }
        ReturnToMap();
    }

    /// <summary>
    /// Starts a quest that consists of a song, up to its first notes. Completes all quests before it.
    /// </summary>
    public void StartSong(int quest)
    {
        CompleteQuestsBefore(quest);
        OpenQuest(quest);
        if (quest == OwnStars)
        {
            Session.Game.Await(GameDefine.ENUM_SCENE_STAR_DECK_SETTING);
            Session.Press("START");
        }
        Session.Game.Await(static () =>
        {
            GameHost.Current!.UiRoot.FindInChildren<InGameTutorialPopup>()?.Object.Destroy();
            return SceneManager.GetCurrentScene()
                is InGameScene { LD.m_ScorePlayer.State: ScorePlayerBase.STATE.Playing };
        });
    }

    /// <summary>Starts a lesson, up to the action that it teaches. Completes all quests before it.</summary>
    public void StartLesson(int quest)
    {
        CompleteQuestsBefore(quest);
        OpenQuest(quest);
        FollowGuides();
    }

    /// <summary>Performs the action that a lesson teaches.</summary>
    public void PerformAction(int quest)
    {
        switch (quest)
        {
            case Casting:
                PressControl(nameof(FreeCastingUI));
                break;
            case Awakening:
                Session.Press("Awaken");
                break;
            // A previous request failed after the training had ended.
            case Staff when BootedGame.GetConfig<StaffSceneConfig>().InitData.Star!.IsScheduled():
                Session.Press("See the result");
                break;
            case Staff:
                Session.Press("Choose");
                Session.Press("START");
                Session.CloseAll();
                Session.Wait(61); // The lesson takes a minute.
                break;
            case Song:
                SceneObject.Root.FindAllInChildren<QuickPlayStageSlot>()[0].Object.FindInChildren<Trigger>()!.Click();
                Session.Settle();
                Session.Press("START");
                Session.Game.Await(GameDefine.ENUM_SCENE_STAR_DECK_SETTING);
                Session.Press("START");
                PlayFlowTests.PlayWithKeys(Session.Game);
                break;
            case Mail:
                PressControl("RewardAllButton");
                break;
            case LuckyBoxes:
                Session.Game.Advance(5);
                PressControl(nameof(LuckyBoxSlot));
                break;
            case Regions:
                BootedGame.GetConfig<SectorSelectSceneConfig>().OnClickSelectRegion(2);
                Session.Settle();
                ((NewCommonPopup)BootedGame.Popups[^1]).OnClickedRight();
                break;
        }
        Session.Settle();
    }

    /// <summary>Reads and closes everything until the map of the story is open.</summary>
    public void ReturnToMap()
    {
        Session.Game.Await(() =>
        {
            if (SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_MAIN_QUEST)
                return !InternalSceneTransition.IsFadeOut;
            if (SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_STORY_PLAYER)
                ScenarioPlayer.Inst?.SkipUntilEnd();
            else if (!BootedGame.Popups.Any(static popup => popup is NewCommonPopup))
                PressMarkedControl();
            if (BootedGame.Popups is [.., { CloseableByBackButton: true } popup])
            {
                // The story itself closes the mailbox.
                if (popup is not MailPopup || !ScenarioPlayer.IsOpen)
                    popup.Close();
            }
            else if (UnlockPopup.Inst is { } announcement)
                announcement.OnCallback1();
            else
                SceneObject
                    .Root.FindAllInChildren<StageClearScenePageBase>()
                    .Find(static page => page.Object.Get<Widget>()!.Alpha == 1)
                    ?.Object.FindInChildren<VL2ButtonDirection>()
                    ?.OnClickTrigger();
            return false;
        });
        Session.Settle();
        Assert.False(ScenarioPlayer.IsOpen || InputLock.LockInputState);
    }

    public void Dispose() => Session.Dispose();

    void CompleteQuestsBefore(int quest)
    {
        var previousQuests = Story
            .GetMainQuestDataList()
            .Select(static quest => quest.MainQuestBase.MainQuestID)
            .TakeWhile(id => id != quest)
            .Where(static id => !Story.GetMainQuestClear(id))
            .ToList();
        foreach (int previousQuest in previousQuests)
        {
            new WebRequest2().mainQuestResult(previousQuest).Request();
            Session.Settle();
        }
    }

    void OpenQuest(int quest)
    {
        Session.OpenScene(GameDefine.ENUM_SCENE_STORY_PLAYER, new StoryPlayerSceneParam { MainQuestEpisodeId = quest });
        ScenarioPlayer.Inst!.SkipUntilEnd();
    }

    /// <summary>
    /// Reads all explanations on the screen of the lesson and presses the controls to which the story points.
    /// </summary>
    void FollowGuides()
    {
        Session.Game.Await(static () =>
            SceneManager.CurrentSceneId != GameDefine.ENUM_SCENE_STORY_PLAYER
            && SceneManager.IsStarted
            && !InternalSceneTransition.IsFadeOut
        );
        for (int idleRounds = 0; idleRounds < 3; Session.Settle())
        {
            if (BootedGame.Popups is [.., NewCommonPopup message])
                message.Close();
            else if (!PressMarkedControl())
                idleRounds++;
        }
        Assert.DoesNotContain(Session.Game.Logged, static line => line.Contains("(story_"));
    }

    /// <summary>
    /// Closes an explanation, and presses the control to which the story points unless this is the action of the
    /// lesson. Returns whether there was anything to do.
    /// </summary>
    bool PressMarkedControl()
    {
        var explanation = GameHost.Current!.UiRoot.FindInChildren<DudeTutorialGuide>();
        explanation?.Object.FindInChildren<Trigger>()!.Click();
        var target = GameHost
            .Current.UiRoot.FindAllInChildren<VL2TargetObjectTracker>()
            .Find(static pointer => pointer.Object.Get<DudeTutorialGuide>() == null)
            ?.target;
        if (target is not { ActiveInHierarchy: true } || target.Name is nameof(FreeCastingUI) or "RewardAllButton")
            return explanation != null;
        target.FindAllInChildren<Trigger>()[0].Click();
        Session.Settle();
        return true;
    }

    void PressControl(string control)
    {
        SceneObject.Find(control)!.FindAllInChildren<Trigger>()[0].Click();
        Session.Settle();
    }
}
