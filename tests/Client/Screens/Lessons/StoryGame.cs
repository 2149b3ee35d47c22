using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Somebody who does what the story asks for, from its talk to the map, with the real server.</summary>
sealed class StoryGame(bool isNew = false) : IDisposable
{
    public const int Casting = 4;
    public const int Awakening = 19;
    public const int Staff = 21;
    public const int OwnStars = 22;
    public const int Song = 23;
    public const int Mail = 33;
    public const int Boxes = 34;
    public const int Regions = 35;

    public AwayGame World { get; } = new(GameDefine.ENUM_SCENE_MAIN, isNew: isNew);

    public static VLUMainQuestManager Story => AwayGame.Player.MainQuestManager;

    /// <summary>The whole quest.</summary>
    public void Play(MainQuestBase quest)
    {
        if (quest is { MainQuestType: MainQuestType.INGAME, MainQuestID: not Song })
        {
            BeginSong(quest.MainQuestID);
            PlayRoadTests.PlayWithKeys(World.Game);
        }
        else
        {
            Open(quest.MainQuestID);
            if (quest.MainQuestType != MainQuestType.OUTGAME_CONTENT_GUIDE || quest.MainQuestID == Regions)
            {
                Follow();
                Do(quest.MainQuestID);
            }
        }
        ReturnToMap();
    }

    /// <summary>A quest that is a song, up to its first notes.</summary>
    public void BeginSong(int quest)
    {
        Open(quest);
        if (quest == OwnStars)
        {
            World.Game.Await(GameDefine.ENUM_SCENE_STAR_DECK_SETTING);
            World.Press("START");
        }
        World.Game.Await(static () =>
        {
            GameHost.Current!.Ui.Below<InGameTutorialPopup>()?.Object.Destroy();
            return SceneManager.GetCurrentScene()
                is InGameScene { LD.m_ScorePlayer.State: ScorePlayerBase.STATE.Playing };
        });
    }

    /// <summary>A lesson up to its own deed. All quests before it are done.</summary>
    public void Begin(int quest)
    {
        foreach (
            int before in Story
                .GetMainQuestDataList()
                .Select(static one => one.MainQuestBase.MainQuestID)
                .TakeWhile(id => id != quest)
        )
        {
            new WebRequest2().mainQuestResult(before).Request();
            World.Settle();
        }
        Open(quest);
        Follow();
    }

    /// <summary>What a lesson is about.</summary>
    public void Do(int quest)
    {
        switch (quest)
        {
            case Casting:
                Touch(nameof(FreeCastingUI));
                World.Press("Cast");
                break;
            case Awakening:
                World.Press("Awaken");
                break;
            case Staff when BootedGame.Screen<StaffSceneConfig>().InitData.Star!.IsScheduled(): // Kit has learned, but nobody has answered
                World.Press("See the result");
                break;
            case Staff:
                World.Press("Choose");
                World.Press("START");
                World.CloseAll();
                World.Wait(61);
                break;
            case Song:
                SceneObject.Root.AllBelow<QuickPlayStageSlot>()[0].Object.Below<Trigger>()!.Click();
                World.Settle();
                World.Press("START");
                World.Game.Await(static () =>
                    SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_STAR_DECK_SETTING
                    && !InternalSceneTransition.IsFadeOut
                );
                World.Press("START");
                PlayRoadTests.PlayWithKeys(World.Game);
                break;
            case Mail:
                Touch("RewardAllButton");
                break;
            case Boxes:
                World.Game.Pass(5);
                Touch(nameof(LuckyBoxSlot));
                break;
            case Regions:
                BootedGame.Screen<SectorSelectSceneConfig>().OnClickSelectRegion(2);
                World.Settle();
                ((NewCommonPopup)BootedGame.Popups[^1]).OnClickedRight();
                break;
        }
        World.Settle();
    }

    /// <summary>Everything that shows is read and closed.</summary>
    public void ReturnToMap()
    {
        World.Game.Await(() =>
        {
            if (SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_MAIN_QUEST)
                return !InternalSceneTransition.IsFadeOut;
            if (SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_STORY_PLAYER)
                ScenarioPlayer.Inst?.SkipUntilEnd();
            else if (!BootedGame.Popups.Any(static popup => popup is NewCommonPopup))
                TouchGuide();
            if (BootedGame.Popups is [.., { CloseableByBackButton: true } shown])
            {
                if (shown is not MailPopup || !ScenarioPlayer.IsOpen)
                    shown.Close(); // the story itself leads out of the mailbox
            }
            else if (UnlockPopup.Inst is { } news)
                news.OnCallback1();
            else
                SceneObject
                    .Root.AllBelow<StageClearScenePageBase>()
                    .Find(static page => page.Object.Get<Widget>()!.Alpha == 1)
                    ?.Object.Below<VL2ButtonDirection>()
                    ?.OnClickTrigger();
            return false;
        });
        World.Settle();
        Assert.False(ScenarioPlayer.IsOpen || InputLock.LockInputState);
    }

    public void Dispose() => World.Dispose();

    void Open(int quest)
    {
        World.Go(GameDefine.ENUM_SCENE_STORY_PLAYER, new StoryPlayerSceneParam { MainQuestEpisodeId = quest });
        ScenarioPlayer.Inst!.SkipUntilEnd();
    }

    /// <summary>Reads what is said on the lesson's screen, and touches what the story points at.</summary>
    void Follow()
    {
        World.Game.Await(static () =>
            SceneManager.CurrentSceneId != GameDefine.ENUM_SCENE_STORY_PLAYER
            && SceneManager.IsStarted
            && !InternalSceneTransition.IsFadeOut
        );
        for (int quiet = 0; quiet < 3; World.Settle())
        {
            if (BootedGame.Popups is [.., NewCommonPopup said])
                said.Close();
            else if (!TouchGuide())
                quiet++;
        }
        Assert.DoesNotContain(World.Game.Logged, static line => line.Contains("(story_"));
    }

    /// <summary>
    /// What somebody explains is read, and what the story points at is touched, but for the deed itself.
    /// </summary>
    bool TouchGuide()
    {
        var explained = GameHost.Current!.Ui.Below<DudeTutorialGuide>();
        explained?.Object.Below<Trigger>()!.Click();
        var marked = GameHost
            .Current.Ui.AllBelow<VL2TargetObjectTracker>()
            .Find(static pointer => pointer.Object.Get<DudeTutorialGuide>() == null)
            ?.target;
        if (marked is not { ActiveInTree: true } || marked.Name is nameof(FreeCastingUI) or "RewardAllButton")
            return explained != null;
        marked.AllBelow<Trigger>()[0].Click();
        World.Settle();
        return true;
    }

    void Touch(string control)
    {
        SceneObject.Find(control)!.AllBelow<Trigger>()[0].Click();
        World.Settle();
    }
}
