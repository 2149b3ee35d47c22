using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.Tests.StoryGame;

namespace Velmora.Tests;

/// <summary>What the story teaches on the game's own screens.</summary>
public sealed class StoryLessonTests
{
    const string Refused = """{"result":{"status":false,"reward_list":[]}}""";
    const string Error = """{"error":{"code":"SVC.00007","message":""}}""";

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
        using var game = new StoryGame();
        game.Begin(quest);
        var before = Account();
        game.Do(quest);
        game.ReturnToMap();
        var after = Account();
        Assert.True(Story.GetMainQuestClear(quest));
        Assert.Equal(
            (gold, gems, stars, 0),
            (after.Gold - before.Gold, after.Gems - before.Gems, after.Stars - before.Stars, after.Staff - before.Staff)
        );
        Assert.Equal(
            items,
            string.Join(
                ' ',
                after
                    .Items.Select(item => (item.Key, More: item.Value - before.Items.GetValueOrDefault(item.Key)))
                    .Where(static item => item.More != 0)
                    .Select(static item => $"{item.Key}+{item.More}")
            )
        );

        new WebRequest2()
            .getGameAsset()
            .getGameAssetCash()
            .getItemInvenList()
            .getCharacterInvenList()
            .getStaffInvenList()
            .Request();
        game.World.Settle();
        Assert.Equivalent(after, Account());
    }

    /// <summary>Without an answer she can try again; a quest that doesn't count leads back all the same.</summary>
    [Theory]
    [InlineData(Casting)]
    [InlineData(Awakening)]
    [InlineData(Staff)]
    [InlineData(Mail)]
    [InlineData(Boxes)]
    public void A_lesson_survives_what_the_server_says(int quest)
    {
        using var game = new StoryGame();
        game.Begin(quest);
        var before = Account();
        game.World.Line.Answers["mainQuestResult"] = Error;
        game.Do(quest);
        if (BootedGame.Popups is [.., NewCommonPopup said])
            said.Close();
        game.World.Settle();
        Assert.True(ScenarioPlayer.IsOpen && !InputLock.LockInputState);

        game.World.Line.Answers["mainQuestResult"] = Refused;
        game.Do(quest);
        game.ReturnToMap();
        Assert.False(Story.GetMainQuestClear(quest));
        Assert.Equivalent(before, Account());
    }

    /// <summary>
    /// The quest is done with its deed. Who leaves before the end hears what it brought at once, not after another
    /// lesson.
    /// </summary>
    [Fact]
    public void Who_leaves_after_the_deed_hears_what_it_brought()
    {
        using var game = new StoryGame();
        game.Begin(Casting);
        game.Do(Casting);
        game.World.Game.PressBack();
        game.World.Press("Leave");
        game.World.Game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_STORY_PLAYER && BootedGame.Popups.Length > 0
        );
        game.ReturnToMap();
        Assert.Null(Story.DequeueResultPopupSequenceData());
    }

    [Fact]
    public void A_casting_lesson_has_room_for_five_stars_in_a_full_house()
    {
        using var game = new StoryGame();
        game.Begin(Casting);
        AwayGame.Player.User.AddCharacterInvenCount(-AwayGame.Player.User.Asset.CharacterInvenCount);
        var screen = BootedGame.Screen<CastingSceneConfig_N>();
        Assert.True(screen.HasRoomForStars(5));
        Assert.False(screen.HasRoomForStars(6));
    }

    /// <summary>Whom the list has hidden on an earlier visit, the lesson still finds.</summary>
    [Fact]
    public void A_filter_hides_nobody_from_a_lesson()
    {
        using var game = new StoryGame();
        foreach (string element in (string[])["vocal", "dance", "session", "star"])
            LocalSettingHolder.SetBool($"STARROOM_FILTER_{element}", false);
        game.Begin(Awakening);
        game.Do(Awakening);
        game.ReturnToMap();
        Assert.True(Story.GetMainQuestClear(Awakening));
    }

    [Fact]
    public void Only_the_storys_song_can_be_played()
    {
        using var game = new StoryGame();
        game.Begin(Song);
        var songs = (
            (QuickPlaySceneInitData)((SceneVL2)SceneManager.GetCurrentScene()!).InitData!
        ).UserQuickPlayMapper.GetQuickPlaySongDataList();
        Assert.Equal([6], songs.Where(static song => song.IsUnlocked).Select(static song => song.UserSong.SongId));
        Assert.True(
            AwayGame.Player.QuickPlayManager.GetQuickPlaySongDataList().Count(static song => song.IsUnlocked) > 1
        );
        Assert.DoesNotContain(
            SceneObject.Root.AllBelow<QuickPlayStageSlot>().SelectMany(static song => song.Words()),
            static text => text.Contains("to unlock")
        );
    }

    /// <summary>The question alone ends nothing.</summary>
    [Fact]
    public void Who_stays_after_all_goes_on_with_the_song()
    {
        using var game = new StoryGame();
        game.BeginSong(1);
        Assert.True(VL2AudioPlayer.IsPlayingInGameBGM());
        game.World.Game.PressBack();
        foreach (string button in (string[])["Give up", "Stay", "Go on"])
            game.World.Press(button);
        game.World.Game.Await(static () =>
            SceneManager.GetCurrentScene()
                is InGameScene { LD: { InGamePopup: null, m_ScorePlayer.State: ScorePlayerBase.STATE.Playing } }
        );
        Assert.True(VL2AudioPlayer.IsPlayingInGameBGM());
    }

    /// <summary>Other screens are no part of the lesson.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_way_home_leads_out_of_the_story(bool leaves)
    {
        using var game = new StoryGame();
        game.Begin(Boxes);
        TopFrameComponent.OnClickHome();
        game.World.Settle();
        Assert.Contains("Leave the story?", AwayGame.Told);
        game.World.Press(leaves ? "Leave" : "Stay");
        game.World.Game.Pass(5);
        Assert.Equal(
            (!leaves, leaves ? GameDefine.ENUM_SCENE_MAIN : GameDefine.ENUM_SCENE_LUCKYBOX, false),
            (ScenarioPlayer.IsOpen, SceneManager.CurrentSceneId, InputLock.LockInputState)
        );
    }

    /// <summary>
    /// Every quest, with its songs and lessons. Where a level is asked for, she has played other songs meanwhile.
    /// </summary>
    [Fact]
    public void A_new_player_comes_to_the_end_of_the_story()
    {
        using var game = new StoryGame(isNew: true);
        new WebRequest2().setUserNickname("Starlight", 0).Request();
        game.World.Settle();
        foreach (
            var quest in Story
                .GetMainQuestDataList()
                .Select(static one => one.MainQuestBase)
                .OrderBy(static quest => quest.UniqueSequence)
        )
        {
            while (AwayGame.Player.User.Level < quest.StartConditionValue)
            {
                game.World.Server.Change(static player => player.Give(RewardType.RT_EXP, 0, 100));
                new WebRequest2().getGameAsset().getStaminaInfo().Request();
                game.World.Settle();
            }
            AwayGame.Player.UnlockManager.ProcessUnlock();
            game.Play(quest);
            Assert.True(Story.GetMainQuestClear(quest.MainQuestID), $"Quest {quest.MainQuestID}");
        }
        Assert.Equal(2, AwayGame.Player.User.Asset.RegionId);

        var known = AccountGame.StateOf(AwayGame.Player);
        var request = new WebRequest2();
        LoginBatch.Add(request);
        request.Request();
        game.World.Settle();
        var told = AccountGame.StateOf(AwayGame.Player);
        Assert.True(
            known.SequenceEqual(told),
            $"The game knew:\n{string.Join('\n', known.Except(told))}\nThe server says:\n{string.Join('\n', told.Except(known))}"
        );
        game.World.Server.Change(static player =>
            Assert.Equal(
                player
                    .All<Server.AchievementProgress>()
                    .Select(static known => (known.AchievementId, known.Count))
                    .Order(),
                AwayGame
                    .Player.QuestManager.CreateAchievementDataList(QuestType.Achievement)
                    .Where(static known => known.CurrentCount > 0)
                    .Select(static known => (known.AchievementDetail.ParentAchievementId, known.CurrentCount))
                    .Distinct()
                    .Order()
            )
        );
    }

    static Things Account()
    {
        var player = AwayGame.Player;
        return new(
            player.User.Asset.Gold,
            player.User.PrismPoint,
            player.CharacterManager.GetCharacterCount(),
            player.StaffManager.GetStaffCount(),
            player
                .ItemManager.GetItemDataList()
                .Where(static item => item.UserItem.Count > 0)
                .ToDictionary(static item => item.UserItem.Id, static item => item.UserItem.Count)
        );
    }

    sealed record Things(int Gold, int Gems, int Stars, int Staff, Dictionary<int, int> Items);
}
