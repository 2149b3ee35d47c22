using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>One player with the real server: what the game counts by itself is what the server keeps.</summary>
public sealed class OneAccountTests : IDisposable
{
    readonly AccountGame game = new();

    public void Dispose()
    {
        Log.Sink = null;
        game.Dispose();
    }

    /// <summary>With the sample tables and the server's whole answer no manager misses anything.</summary>
    [Fact]
    public void The_first_login_fills_all_managers_without_a_complaint()
    {
        List<string> complaints = [];
        Log.Sink = (level, text) =>
        {
            if (level >= LogLevel.Warning) complaints.Add(text);
        };
        game.Enter();
        Assert.Empty(complaints);
        var player = game.Player;
        Assert.Equal((1, 98, 18, 6, 3), (player.User.Level, player.User.Stamina, player.CharacterManager.GetCharacterCount(),
            player.QuestManager.CreateDailyMissionDataList().Count(static mission => mission.Available), player.ItemManager.GetItemDataList().Count(static item => item.UserItem.Count > 0)));
        Assert.True(player.DeckManager.GetDeck().IsFull);
        Assert.Equal(1, player.QuestManager.CreateSongUnlockMissionData(SongUnlockMissionDisplayType.NEXT_SONG_LOBBY)!.Id);
    }

    /// <summary>The table of before and after lies in artifacts/account.txt.</summary>
    [Fact]
    public void A_first_song_stays_in_the_account()
    {
        game.Enter();
        game.Online.Ask(static request => request.setUserNickname("Starlight", 1));
        var before = game.Summary();
        var play = game.PlayQuick(song: 1, StageDifficulty.SD_EASY);
        var after = game.Summary();
        File.WriteAllLines(Repository.File("artifacts/account.txt"),
            [$"{"",-15}{"before",-16}after", .. before.Zip(after, static (old, now) => $"{old.Name,-15}{old.Value,-16}{now.Value}")]);

        Assert.Equal((0u, 0u, true), (play.BreakCount, play.GoodCount, play.Score > 100_000));
        Assert.All(before.Zip(after), static pair => Assert.NotEqual(pair.First.Value, pair.Second.Value));
        AssertIsKept();
        Assert.Equal(after, game.Summary());
    }

    /// <summary>After each step the game knows what a new login would tell it.</summary>
    [Fact]
    public void Game_and_server_stay_in_step()
    {
        game.Enter();
        var player = game.Player;
        (string Name, Action Do)[] road =
        [
            ("a region", () => game.Online.Ask(static request => request.setUserNickname("", 3))),
            ("a name", () => game.Online.Ask(static request => request.setUserNickname("Starlight", 0))),
            ("a friend, a request and a block", () => game.Online.Ask(static request => request
                .sendFriendRequest(1_000_000_002).sendFriendRequest(1_000_000_008).addChatBlockList(1_000_000_012, "Anselm").getFriendMyRequestList().getFriendList())),
            ("a deck", () => SaveDeck()),
            ("a deck for later", () =>
            {
                var preset = player.DeckManager.GetPresetData(3)!;
                preset.PresetName = "Later";
                player.DeckManager.SetDeckCharacter(preset, StatType.TapNote, player.DeckManager.CreateDeckCharacterList()[0]);
                game.Online.Ask(request => request.setPreset(3, preset.PresetName, [.. preset.Deck.Select(static star => star?.InvenId ?? 0)], (preset.LeaderType.SlotIndex() ?? -1) + 1));
            }),
            ("a song", () => game.PlayQuick(song: 2, StageDifficulty.SD_EASY)),
            ("the same song", () => game.PlayQuick(song: 2, StageDifficulty.SD_EASY)),
            ("a song that ended early", () => game.GiveUp(song: 1, StageDifficulty.SD_NORMAL)),
            ("a song that brings a level", () =>
            {
                while (player.User.Level == 1) game.PlayQuick(song: 1, StageDifficulty.SD_NORMAL);
            }),
            ("a quest of the story", () => Assert.Equal((true, true), (EndQuest(1), EndQuest(2)))),
            ("the same quest", () => Assert.True(EndQuest(2))),
            ("a quest that isn't open", () => Assert.False(EndQuest(4))),
            ("rewards", () => Assert.Equal((true, true), (Claim(QuestType.DailyMission, 1), Claim(QuestType.DailyMission, 3)))),
            ("the last reward again", () => Assert.False(Claim(QuestType.DailyMission, 3))),
        ];
        foreach (var (name, step) in road)
        {
            step();
            AssertIsKept(name);
        }
        // The level has opened the third song, and two rewards the fourth.
        Assert.Equal([1, 2, 3, 4], Enumerable.Range(1, 5).Where(song => player.QuickPlayManager.GetUserSong(song)!.State != StageState.ST_LOCKED));
    }

    /// <summary>The same on the trail, where the game counts ways, tries and points by itself.</summary>
    [Fact]
    public void An_adventure_stays_in_step()
    {
        const int season = 1, kit = 101, ticket = 11;
        game.Enter();
        EnterSeason();
        var player = game.Player;
        (string Name, Action Do)[] road =
        [
            ("a first clear", () => game.PlayAdventure(1)),
            ("the same again", () => game.PlayAdventure(1)),
            ("a way", () =>
            {
                Assert.True(Status(WebProtocol.setAdventureAssetMyStage, static request => request.setAdventureAssetMyStage(season, 2, 5)));
                player.AdventureManager.UpdateUserPosition(2);
            }),
            ("a way back", () =>
            {
                Assert.True(Status(WebProtocol.setAdventureAssetMyStage, static request => request.setAdventureAssetMyStage(season, 1, 5)));
                player.AdventureManager.UpdateUserPosition(1);
            }),
            ("a quick clear", () =>
            {
                Assert.Empty(game.Online.Ask(static request => request.setAdventureResultComplete(season, 1, AdventureStageType.Normal, 1, "easy", 10)).Refused);
                player.QuestManager.CheckQuest(GoalType.GT_ADV_CLEAR_STAGE, 1, id: season);
            }),
            ("a flight", () =>
            {
                int free = Enumerable.Range(3, 10).Except(player.AdventureManager.GetAliveBossStageList()).First();
                Assert.True(Status(WebProtocol.setAdventureRecordBossStageId, request => request.setAdventureRecordBossStageId(season, kit, free)));
            }),
            ("new tries", () => Assert.True(Status(WebProtocol.setAdventureRecordInitializeCount, static request => request.setAdventureRecordInitializeCount(season, 1, 30)))),
            ("a trade", () => Assert.True(Status(WebProtocol.setAdventureExchange, static request => request.setAdventureExchange([[ticket, 4]]).getAdventureInfo().getGameAsset().getStaminaInfo().getItemInvenList()))),
        ];
        foreach (var (name, step) in road)
        {
            step();
            AssertIsKept(name, EnterSeason);
        }

        bool Status(WebProtocol command, Action<WebRequest2> add) => game.Online.Ask(add)[command].GetProperty("status").GetBoolean();

        void EnterSeason()
        {
            game.Player.AdventureManager.SetCurrentSeason(season);
            Assert.Empty(game.Online.Ask(static request => request.getAdventureRecordList(season).getAdventureMissionRecord([season]).getAdventureMissionRewardRecord([season])).Refused);
        }
    }

    [Fact]
    public void Another_day_brings_new_missions_and_keeps_achievements()
    {
        game.Enter();
        game.PlayQuick(song: 1, StageDifficulty.SD_EASY);
        Assert.True(Claim(QuestType.DailyMission, 3));

        game.Online.Clock.Time += TimeSpan.FromDays(1);
        game.Enter();

        var missions = game.Player.QuestManager;
        Assert.All(missions.CreateDailyMissionDataList(), static mission => Assert.Equal((0, false), (mission.CurrentCount, mission.Status)));
        Assert.Equal(1, missions.CreateAchievementDataList(QuestType.Achievement)[0].CurrentCount);
        Assert.False(Claim(QuestType.DailyMission, 3));
    }

    bool Claim(QuestType type, int mission)
    {
        var reply = game.Online.Ask(request => request.getMissionReward(type, mission))[WebProtocol.getMissionReward];
        if (type == QuestType.DailyMission && reply.GetProperty("status").GetBoolean()) game.Player.QuestManager.CheckQuest(GoalType.GT_DAILY_MISSION_REWARD, 1); // its page reports it
        return reply.GetProperty("status").GetBoolean();
    }

    bool EndQuest(int quest)
    {
        var reply = Json.Read<MainQuestResultResponse>(game.Online.Ask(request => request.mainQuestResult(quest))[WebProtocol.mainQuestResult])!;
        new MainQuestResultProcessor(reply, game.Player.User, game.Player.UnlockManager).Process();
        return reply.Status;
    }

    void SaveDeck()
    {
        var decks = game.Player.DeckManager;
        decks.SetDeckCharacter(StatType.TapNote, decks.CreateDeckCharacterList().Last());
        decks.SetLeader(StatType.TapNote);
        var deck = decks.GetDeck();
        game.Online.Ask(request => request.setCharacterDeckInfo("tour", 1, [.. deck.Select(static star => star?.InvenId ?? 0)], deck.LeaderIndex + 1));
    }

    /// <summary>The server starts again, and a new login finds what the game knew.</summary>
    void AssertIsKept(string after = "", Action? enter = null)
    {
        var known = game.State();
        game.Online.Restart();
        game.Enter();
        enter?.Invoke();
        var told = game.State();
        Assert.True(known.SequenceEqual(told), $"{after}\nThe game knew:\n{string.Join('\n', known.Except(told))}\nThe server says:\n{string.Join('\n', told.Except(known))}");
    }
}
