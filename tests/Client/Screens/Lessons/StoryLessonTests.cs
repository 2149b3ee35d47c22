using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.Tests.StoryGame;

namespace Velmora.Tests;

/// <summary>Tests the lessons of the story, which take place on the normal screens of the game.</summary>
public sealed class StoryLessonTests
{
    const string RejectedReply = """{"result":{"status":false,"reward_list":[]}}""";

    /// <summary>
    /// The player receives all rewards of the quest, exactly as the server has stored them, and nothing else changes.
    /// </summary>
    [Theory]
    [InlineData(Casting, 0, 20, 1, "")]
    [InlineData(Awakening, 0, 30, 1, "1001+30")]
    [InlineData(Staff, 0, 30, 0, "11+2")]
    [InlineData(Mail, 8000, 30, 0, "2+2")]
    [InlineData(LuckyBoxes, 0, 20, 0, "1+1")]
    [InlineData(Regions, 0, 50, 0, "")]
    public void A_lesson_gives_the_rewards_of_its_quest(int quest, int gold, int gems, int stars, string items)
    {
        using var game = new StoryGame();
        game.StartLesson(quest);
        var before = GetAccountContents();
        game.PerformAction(quest);
        game.ReturnToMap();
        var after = GetAccountContents();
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
                    .Items.Select(item => (item.Key, Change: item.Value - before.Items.GetValueOrDefault(item.Key)))
                    .Where(static item => item.Change != 0)
                    .Select(static item => $"{item.Key}+{item.Change}")
            )
        );

        new WebRequest2()
            .getGameAsset()
            .getGameAssetCash()
            .getItemInvenList()
            .getCharacterInvenList()
            .getStaffInvenList()
            .Request();
        game.Session.Settle();
        Assert.Equivalent(after, GetAccountContents());
    }

    /// <summary>
    /// After an error, the player can try again. If the server doesn't count the quest, the story still returns to the
    /// map.
    /// </summary>
    [Theory]
    [InlineData(Casting)]
    [InlineData(Awakening)]
    [InlineData(Staff)]
    [InlineData(Mail)]
    [InlineData(LuckyBoxes)]
    public void A_lesson_continues_after_errors_of_the_server(int quest)
    {
        using var game = new StoryGame();
        game.StartLesson(quest);
        var before = GetAccountContents();
        game.Session.Connection.Replies["mainQuestResult"] = ErrorCodes.NotAvailable;
        game.PerformAction(quest);
        if (BootedGame.Popups is [.., NewCommonPopup message])
            message.Close();
        game.Session.Settle();
        Assert.True(ScenarioPlayer.IsOpen && !InputLock.LockInputState);

        game.Session.Connection.Replies["mainQuestResult"] = RejectedReply;
        game.PerformAction(quest);
        game.ReturnToMap();
        Assert.False(Story.GetMainQuestClear(quest));
        Assert.Equivalent(before, GetAccountContents());
    }

    /// <summary>
    /// The action completes the quest. If the player leaves before the end of the lesson, the rewards are shown at once
    /// and not after another lesson.
    /// </summary>
    [Fact]
    public void Leaving_a_completed_lesson_shows_its_rewards()
    {
        using var game = new StoryGame();
        game.StartLesson(Casting);
        game.PerformAction(Casting);
        game.Session.Game.PressBack();
        game.Session.Press("Leave");
        game.Session.Game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_STORY_PLAYER && BootedGame.Popups.Length > 0
        );
        game.ReturnToMap();
        Assert.Null(Story.DequeueResultPopupSequenceData());
    }

    /// <summary>The player has only seen the casting of the lesson, and can still cast for free.</summary>
    [Fact]
    public void The_free_casting_has_a_badge_after_its_lesson()
    {
        using var game = new StoryGame(isNew: true);
        game.StartLesson(Casting);
        game.PerformAction(Casting);
        game.ReturnToMap();
        Assert.True(TickerManager.Instance.FindNode("GACHA_PAGE").NeedTicker());
        game.Session.OpenScene(GameDefine.ENUM_SCENE_STAR_CASTING);
        game.Session.OpenScene(GameDefine.ENUM_SCENE_MAIN);
        Assert.False(TickerManager.Instance.FindNode("GACHA_PAGE").NeedTicker());
    }

    [Fact]
    public void A_casting_lesson_has_space_for_five_stars_in_a_full_inventory()
    {
        using var game = new StoryGame();
        game.StartLesson(Casting);
        SharedClockGame.Player.User.AddCharacterInvenCount(-SharedClockGame.Player.User.Asset.CharacterInvenCount);
        var screen = BootedGame.GetConfig<CastingSceneConfig_N>();
        Assert.True(screen.HasSpaceForStars(5));
        Assert.False(screen.HasSpaceForStars(6));
    }

    [Fact]
    public void A_filter_does_not_hide_the_star_of_a_lesson()
    {
        using var game = new StoryGame();
        foreach (string element in (string[])["vocal", "dance", "session", "star"])
            LocalSettingHolder.SetBool($"STARROOM_FILTER_{element}", false);
        game.StartLesson(Awakening);
        game.PerformAction(Awakening);
        game.ReturnToMap();
        Assert.True(Story.GetMainQuestClear(Awakening));
    }

    [Fact]
    public void Only_the_song_of_the_quest_can_be_played()
    {
        using var game = new StoryGame();
        game.StartLesson(Song);
        var songs = (
            (QuickPlaySceneInitData)((SceneVL2)SceneManager.GetCurrentScene()!).InitData!
        ).UserQuickPlayMapper.GetQuickPlaySongDataList();
        Assert.Equal([6], songs.Where(static song => song.IsUnlocked).Select(static song => song.UserSong.SongId));
        Assert.True(
            SharedClockGame.Player.QuickPlayManager.GetQuickPlaySongDataList().Count(static song => song.IsUnlocked) > 1
        );
        Assert.DoesNotContain(
            SceneObject.Root.FindAllInChildren<QuickPlayStageSlot>().SelectMany(static song => song.GetTexts()),
            static text => text.Contains("to unlock")
        );
    }

    /// <summary>
    /// The first song plays itself. In the second one it is the player's turn, and even those who miss all notes get to
    /// the end of the quest.
    /// </summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void The_player_plays_the_second_song_and_cannot_fail(int quest, bool playsItself)
    {
        using var game = new StoryGame(isNew: true);
        game.StartSong(quest);
        var play = ((InGameScene)SceneManager.GetCurrentScene()!).LD!;
        while (!play.m_ScorePlayer.End)
            game.Session.Game.Step();
        Assert.Equal(
            (playsItself, !playsItself, !playsItself),
            (play.m_Program.GetScore() > 0, play.m_ScorePlayer.m_BreakCount > 0, play.HP == 0)
        );
        game.ReturnToMap();
        Assert.True(Story.GetMainQuestClear(quest));
    }

    /// <summary>The previews of songs share their volume with the music of plays.</summary>
    [Fact]
    public void Music_that_is_longer_than_its_chart_fades_out_and_the_next_music_is_audible()
    {
        const int musicGroup = 1;
        using var game = new StoryGame(isNew: true);
        game.StartSong(1);
        var play = ((InGameScene)SceneManager.GetCurrentScene()!).LD!;
        while (!play.m_ScorePlayer.End)
            game.Session.Game.Step();
        game.Session.Game.Advance(1.5);
        Assert.True(VL2AudioPlayer.IsPlayingInGameBGM());
        Assert.InRange(AudioManager.Instance.GetMixingGroupVolume(musicGroup), 0.3f, 0.7f);
        game.Session.Game.Advance(3);
        Assert.False(VL2AudioPlayer.IsPlayingInGameBGM());
        Assert.Equal(1, AudioManager.Instance.GetMixingGroupVolume(musicGroup));
    }

    [Fact]
    public void The_song_continues_if_the_player_decides_to_stay()
    {
        using var game = new StoryGame();
        game.StartSong(1);
        Assert.True(VL2AudioPlayer.IsPlayingInGameBGM());
        game.Session.Game.PressBack();
        foreach (string button in (string[])["Give up", "Stay", "Go on"])
            game.Session.Press(button);
        game.Session.Game.Await(static () =>
            SceneManager.GetCurrentScene()
                is InGameScene { LD: { InGamePopup: null, m_ScorePlayer.State: ScorePlayerBase.STATE.Playing } }
        );
        Assert.True(VL2AudioPlayer.IsPlayingInGameBGM());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_home_button_asks_before_it_ends_the_story(bool leaves)
    {
        using var game = new StoryGame();
        game.StartLesson(LuckyBoxes);
        TopFrameComponent.OnClickHome();
        game.Session.Settle();
        Assert.Contains("Leave the story?", SharedClockGame.PopupText);
        game.Session.Press(leaves ? "Leave" : "Stay");
        game.Session.Game.Advance(5);
        Assert.Equal(
            (!leaves, leaves ? GameDefine.ENUM_SCENE_MAIN : GameDefine.ENUM_SCENE_LUCKYBOX, false),
            (ScenarioPlayer.IsOpen, SceneManager.CurrentSceneId, InputLock.LockInputState)
        );
    }

    /// <summary>
    /// Plays every quest with its songs and lessons. If a quest requires a higher level, the player receives the
    /// missing experience.
    /// </summary>
    [Fact]
    public void A_new_player_can_complete_the_story()
    {
        using var game = new StoryGame(isNew: true);
        new WebRequest2().setUserNickname("Starlight", 0).Request();
        game.Session.Settle();
        foreach (
            var quest in Story
                .GetMainQuestDataList()
                .Select(static data => data.MainQuestBase)
                .OrderBy(static quest => quest.UniqueSequence)
        )
        {
            while (SharedClockGame.Player.User.Level < quest.StartConditionValue)
            {
                game.Session.Server.UpdateAccounts(static player => player.Give(RewardType.RT_EXP, 0, 100));
                new WebRequest2().getGameAsset().getStaminaInfo().Request();
                game.Session.Settle();
            }
            SharedClockGame.Player.UnlockManager.ProcessUnlock();
            game.PlayQuest(quest);
            Assert.True(Story.GetMainQuestClear(quest.MainQuestID), $"Quest {quest.MainQuestID}");
        }
        Assert.Equal(2, SharedClockGame.Player.User.Asset.RegionId);

        var localState = AccountGame.GetState(SharedClockGame.Player);
        var request = new WebRequest2();
        LoginBatch.Add(request);
        request.Request();
        game.Session.Settle();
        var serverState = AccountGame.GetState(SharedClockGame.Player);
        Assert.True(
            localState.SequenceEqual(serverState),
            $"Only in the game:\n{string.Join('\n', localState.Except(serverState))}\nOnly on the server:\n{string.Join('\n', serverState.Except(localState))}"
        );
        game.Session.Server.UpdateAccounts(static player =>
            Assert.Equal(
                player
                    .GetAll<Server.AchievementProgress>()
                    .Select(static achievement => (achievement.Id, achievement.Count))
                    .Order(),
                SharedClockGame
                    .Player.QuestManager.CreateAchievementDataList(QuestType.Achievement)
                    .Where(static achievement => achievement.CurrentCount > 0)
                    .Select(static achievement =>
                        (achievement.AchievementDetail.ParentAchievementId, achievement.CurrentCount)
                    )
                    .Distinct()
                    .Order()
            )
        );
    }

    static AccountContents GetAccountContents()
    {
        var player = SharedClockGame.Player;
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

    sealed record AccountContents(int Gold, int Gems, int Stars, int Staff, Dictionary<int, int> Items);
}
