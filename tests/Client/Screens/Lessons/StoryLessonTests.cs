using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>What the story teaches on the game's own screens, from its talk to the map.</summary>
public sealed class StoryLessonTests : IDisposable
{
    const int Casting = 4, Awakening = 19, Staff = 21, Song = 23, Mail = 33, Boxes = 34, Regions = 35;
    const string Refused = """{"result":{"status":false,"reward_list":[]}}""", Error = """{"error":{"code":"SVC.00007","message":""}}""";

    readonly AwayGame game = new(GameDefine.ENUM_SCENE_MAIN);

    public void Dispose() => game.Dispose();

    static VLUMainQuestManager Story => AwayGame.Player.MainQuestManager;

    /// <summary>All that the quest brings is hers, as the server knows it, and nothing else has changed.</summary>
    [Theory]
    [InlineData(Casting, 0, 20, 1, "")]
    [InlineData(Awakening, 0, 30, 0, "1001+30")]
    [InlineData(Staff, 0, 30, 0, "11+2")]
    [InlineData(Mail, 8000, 30, 0, "2+2")]
    [InlineData(Boxes, 0, 20, 0, "1+1")]
    [InlineData(Regions, 0, 50, 0, "")]
    public void A_lesson_brings_what_its_quest_does(int quest, int gold, int gems, int stars, string items)
    {
        Begin(quest);
        var before = Account();
        Do(quest);
        ReturnToMap();
        var after = Account();
        Assert.True(Story.GetMainQuestClear(quest));
        Assert.Equal((gold, gems, stars, 0), (after.Gold - before.Gold, after.Gems - before.Gems, after.Stars - before.Stars, after.Staff - before.Staff));
        Assert.Equal(items, string.Join(' ', after.Items.Select(item => (item.Key, More: item.Value - before.Items.GetValueOrDefault(item.Key))).Where(static item => item.More != 0).Select(static item => $"{item.Key}+{item.More}")));

        new WebRequest2().getGameAsset().getGameAssetCash().getItemInvenList().getCharacterInvenList().getStaffInvenList().Request();
        game.Settle();
        Assert.Equivalent(after, Account());
    }

    /// <summary>Without an answer she can try again; a quest that doesn't count leads back all the same.</summary>
    [Theory]
    [InlineData(Casting)]
    [InlineData(Awakening)]
    [InlineData(Mail)]
    [InlineData(Boxes)]
    public void A_lesson_survives_what_the_server_says(int quest)
    {
        Begin(quest);
        var before = Account();
        game.Line.Answers["mainQuestResult"] = Error;
        Do(quest);
        if (BootedGame.Popups is [.., NewCommonPopup said]) said.Close();
        game.Settle();
        Assert.True(ScenarioPlayer.IsOpen && !InputLock.LockInputState);

        game.Line.Answers["mainQuestResult"] = Refused;
        Do(quest);
        ReturnToMap();
        Assert.False(Story.GetMainQuestClear(quest));
        Assert.Equivalent(before, Account());
    }

    [Fact]
    public void Only_the_storys_song_can_be_played()
    {
        Begin(Song);
        var songs = ((QuickPlaySceneInitData)((SceneVL2)SceneManager.GetCurrentScene()!).InitData!).UserQuickPlayMapper.GetQuickPlaySongDataList();
        Assert.Equal([6], songs.Where(static song => song.IsUnlocked).Select(static song => song.UserSong.SongId));
        Assert.True(songs.Count > 1 && AwayGame.Player.QuickPlayManager.GetQuickPlaySongDataList().Count(static song => song.IsUnlocked) > 1);

        SceneObject.Root.AllBelow<QuickPlayStageSlot>()[0].Object.Below<Trigger>()!.Click();
        game.Settle();
        game.Press("START");
        game.Game.Await(static () => SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_STAR_DECK_SETTING && !InternalSceneTransition.IsFadeOut);
        game.Press("START");
        game.Game.Await(static () => SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_INGAME);
        Assert.Contains("mainQuestPreview", game.Line.Asked);
        PlayRoadTests.PlayWithKeys(game.Game);
        ReturnToMap();
        Assert.True(Story.GetMainQuestClear(Song));
    }

    /// <summary>Other screens are no part of the lesson.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_way_home_leads_out_of_the_story(bool leaves)
    {
        Begin(Boxes);
        TopFrameComponent.OnClickHome();
        game.Settle();
        Assert.Contains("Leave the story?", AwayGame.Told);
        game.Press(leaves ? "Leave" : "Stay");
        game.Game.Pass(5);
        Assert.Equal((!leaves, leaves ? GameDefine.ENUM_SCENE_MAIN : GameDefine.ENUM_SCENE_LUCKYBOX, false), (ScenarioPlayer.IsOpen, SceneManager.CurrentSceneId, InputLock.LockInputState));
    }

    /// <summary>Up to the lesson's own deed.</summary>
    void Begin(int quest)
    {
        foreach (int before in Story.GetMainQuestDataList().Select(static one => one.MainQuestBase.MainQuestID).TakeWhile(id => id != quest))
        {
            new WebRequest2().mainQuestResult(before).Request();
            game.Settle();
        }
        game.Go(GameDefine.ENUM_SCENE_STORY_PLAYER, new StoryPlayerSceneParam { MainQuestEpisodeId = quest });
        ScenarioPlayer.Inst!.SkipUntilEnd();
        game.Game.Await(static () => SceneManager.CurrentSceneId != GameDefine.ENUM_SCENE_STORY_PLAYER && SceneManager.IsStarted && !InternalSceneTransition.IsFadeOut);
        for (int quiet = 0; quiet < 3; game.Settle())
        {
            var marked = GameHost.Current!.Ui.Below<PushButtonGuide>()?.Object.Get<VL2TargetObjectTracker>()?.target;
            if (BootedGame.Popups is [.., NewCommonPopup said]) said.Close();
            else if (marked is { Name: not (nameof(FreeCastingUI) or "RewardAllButton") }) Press(marked);
            else quiet++;
        }
        Assert.DoesNotContain(game.Game.Logged, static line => line.Contains("(story_"));
    }

    void Do(int quest)
    {
        switch (quest)
        {
            case Casting:
                Press(SceneObject.Find(nameof(FreeCastingUI))!);
                game.Settle();
                game.Press("Cast");
                break;
            case Awakening:
                game.Press("Awaken");
                break;
            case Staff:
                game.Press("Choose");
                game.Press("START");
                game.CloseAll();
                game.Wait(61);
                break;
            case Mail:
                Press(SceneObject.Find("RewardAllButton")!);
                break;
            case Boxes:
                game.Game.Pass(5);
                Press(SceneObject.Find(nameof(LuckyBoxSlot))!);
                break;
            case Regions:
                BootedGame.Screen<SectorSelectSceneConfig>().OnClickSelectRegion(2);
                game.Settle();
                ((NewCommonPopup)BootedGame.Popups[^1]).OnClickedRight();
                break;
        }
        game.Settle();
    }

    /// <summary>Everything that shows is read and closed.</summary>
    void ReturnToMap()
    {
        game.Game.Await(() =>
        {
            if (SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_MAIN_QUEST) return !InternalSceneTransition.IsFadeOut;
            if (SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_STORY_PLAYER) ScenarioPlayer.Inst?.SkipUntilEnd();
            if (BootedGame.Popups is [.., { CloseableByBackButton: true } shown]) shown.Close();
            else SceneObject.Root.AllBelow<StageClearScenePageBase>().Find(static page => page.Object.Get<Widget>()!.Alpha == 1)?.Object.Below<VL2ButtonDirection>()?.OnClickTrigger();
            return false;
        });
        game.Settle();
        Assert.False(ScenarioPlayer.IsOpen || InputLock.LockInputState);
    }

    static void Press(SceneObject control) => control.AllBelow<Trigger>()[0].Click();

    static Things Account()
    {
        var player = AwayGame.Player;
        return new(player.User.Asset.Gold, player.User.PrismPoint, player.CharacterManager.GetCharacterCount(), player.StaffManager.GetStaffCount(),
            player.ItemManager.GetItemDataList().Where(static item => item.UserItem.Count > 0).ToDictionary(static item => item.UserItem.Id, static item => item.UserItem.Count));
    }

    sealed record Things(int Gold, int Gems, int Stars, int Staff, Dictionary<int, int> Items);
}
