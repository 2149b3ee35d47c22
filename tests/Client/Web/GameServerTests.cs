using System.Text.Json;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Sends the requests of the game to the real game server.</summary>
public class GameServerTests
{
    /// <summary>
    /// The player logs in, chooses a name and finishes a song. Then the server is restarted.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_account_is_the_same_after_a_restart_of_the_server(bool usesEncryption)
    {
        using var game = new OnlineGame(usesEncryption);
        game.Send(static request => request.getServiceInfo());
        var encryptionTest = new EncryptionTestWWWContext();
        game.Wait(StartRoutine(encryptionTest.SendWebRequestRoutine()));
        Assert.Equal(usesEncryption, encryptionTest.UseEncryption);
        ProtocolTable.UseEncryption = encryptionTest.UseEncryption;
        Assert.False(
            game.Send(static request => request.getInspectionStatus())[WebProtocol.getInspectionStatus]
                .GetProperty("status")
                .GetBoolean()
        );
        game.Login("somebody");

        Assert.Empty(game.Send(static request => LoginBatch.Add(request)).ErrorCodes);
        Assert.True(
            game.Send(static request => request.setUserNickname("Zoe!", 0)).ErrorCodes is [ErrorCodes.InvalidNickname]
        );
        Assert.True(
            game.Send(static request => request.setUserNickname("星Light", 2))[WebProtocol.setUserNickname]
                .GetProperty("status")
                .GetBoolean()
        );
        Assert.Empty(game.Send(LobbyBatch.Add).ErrorCodes);

        var result = game.Play(song: 1, new SamplePlay { Score = 200_000 });
        Assert.Equal(
            (200, 16, true),
            (
                result.GetProperty("gold").GetInt32(),
                result.GetProperty("inc_exp").GetInt32(),
                result.GetProperty("character_exp_list").GetArrayLength() == 4
            )
        );
        var stateBefore = GetState(game);
        ClientAuthInfo.Instance.RegNation = "";
        game.Restart();

        Assert.True(
            game.Send(static request => request.checkApiToken())[WebProtocol.checkApiToken]
                .GetProperty("status")
                .GetBoolean()
        );
        Assert.Equal(stateBefore, GetState(game));
        Assert.Contains("\"nickname\":\"\\u661FLight\"", stateBefore);
        // The player had 10,000 gold, and has received the rewards of the song and its mission.
        Assert.Contains("\"gold\":11200", stateBefore);
        Assert.Contains("""{"song_id":1,"quick_mission_id":1,"count":1,"status":true}""", stateBefore);
    }

    [Fact]
    public void A_star_at_the_highest_level_gains_no_experience()
    {
        using var game = new OnlineGame();
        game.Login("somebody");
        game.Server.UpdateAccounts(static player =>
        {
            var star = player.Find<Server.Star>(1)!;
            star.Level = player.Server.GameData.Tables.CharacterManager.GetMaxLevel(star.Grade);
            player.Put(star);
        });
        int[] gainedExp =
        [
            .. game.Play(song: 1, new())
                .GetProperty("character_exp_list")
                .EnumerateArray()
                .Select(static star => star.GetProperty("exp").GetInt32()),
        ];
        Assert.Equal((4, 0, true), (gainedExp.Length, gainedExp[0], gainedExp[1] > 0));
    }

    /// <summary>
    /// The server has processed the result of the play, but the game doesn't receive the reply and sends the result
    /// again.
    /// </summary>
    [Fact]
    public void A_lost_reply_is_sent_again()
    {
        using var game = new OnlineGame();
        game.Login("somebody");
        game.Preview(1);
        game.Connection.LosesNextReply = true;

        void PressRetry()
        {
            if (game.UI.Shown is [.., "DISCONNECT_NETWORK"])
                game.UI.Accept();
        }

        var results = game.Finish(1, new() { Score = 200_000 }, PressRetry);

        Assert.Equal(200, results[WebProtocol.quickResult].GetProperty("gold").GetInt32());
        Assert.Equal(11_200, GetGold(game));
        // Another request with the same token gets the same reply, and no second reward.
        Assert.Equal(results.Text, game.Finish(1, new() { Score = 300_000 }).Text);
        Assert.Equal(11_200, GetGold(game));
        Assert.Equal([ErrorCodes.InvalidValues], game.Finish(2, new()).ErrorCodes);
        // The stored replies are encrypted.
        Assert.NotEmpty(game.Server.GetStoredReplies());
        Assert.DoesNotContain(game.Server.GetStoredReplies(), static reply => reply.Contains("result"));
    }

    [Fact]
    public void Nobody_can_use_the_account_of_another_player()
    {
        using var game = new OnlineGame();
        game.Login("somebody");
        game.Send(static request => request.setUserNickname("Somebody", 0));
        var session = ClientAuthInfo.Instance;
        int victimGuid = session.Guid;
        string token = session.ApiToken;
        string secret = session.SecretKey;
        game.Login("thief");
        Assert.Equal(
            [ErrorCodes.InvalidNickname],
            game.Send(static request => request.setUserNickname("SOMEBODY", 0)).ErrorCodes
        );

        void AssertIsRejected() =>
            Assert.Equal(
                [ErrorCodes.LoginRequired, ErrorCodes.LoginRequired],
                game.Send(static request => request.getGameAsset().setUserNickname("Stolen", 0)).ErrorCodes
            );

        var ownSession = (session.Guid, session.ApiToken, session.SecretKey);
        session.Guid = victimGuid;
        AssertIsRejected();
        session.SecretKey = secret; // One of the two keys is not enough.
        AssertIsRejected();
        (session.Guid, session.ApiToken, session.SecretKey) = ownSession;
        game.Connection.ChangeRequest = static request => request with { Body = [.. request.Body!, (byte)' '] };
        AssertIsRejected();
        game.Connection.ChangeRequest = static request => request;
        session.Guid = 0;
        session.ApiToken = "";
        session.SecretKey = "";
        AssertIsRejected();

        game.Login("somebody"); // Ends the older session.
        Assert.Equal(victimGuid, session.Guid);
        session.ApiToken = token;
        session.SecretKey = secret;
        AssertIsRejected();
        Assert.False(
            game.Send(static request => request.checkApiToken())[WebProtocol.checkApiToken]
                .GetProperty("status")
                .GetBoolean()
        );
        game.Login("somebody");
        Assert.Equal(
            "Somebody",
            game.Send(static request => request.getGameAsset())[WebProtocol.getGameAsset]
                .GetProperty("nickname")
                .GetString()
        );
    }

    /// <summary>The player doesn't need to own the song.</summary>
    [Fact]
    public void A_quest_provides_the_chart_of_its_song()
    {
        using var game = new OnlineGame();
        game.Login("somebody");
        var quest = PlayerFixture.Tables.MainQuestManager.GetMainQuest(1)!;
        var chart = PlayerFixture.Tables.SongManager.GetSongPatternBase(quest.SongPatternId)!;
        var name = PlayerFixture.Tables.SongManager.GetSongBase(chart.SongId)!.FileName;
        string difficulty = StageDifficultyConverter.ToDescriptionString(chart.Difficulty).ToLowerInvariant();
        game.Server.ReplaceChart(name, difficulty, "the chart"u8.ToArray());

        Assert.True(
            game.Send(static request => request.mainQuestPreview(1))[WebProtocol.mainQuestPreview]
                .GetProperty("status")
                .GetBoolean()
        );
        Assert.Equal("the chart", game.Download(IngameBridgeData.m_OnetimeURL!).Text);
        // The third quest is not open yet.
        Assert.False(
            game.Send(static request => request.mainQuestPreview(3))[WebProtocol.mainQuestPreview]
                .GetProperty("status")
                .GetBoolean()
        );
        // The fourth quest has no song.
        Assert.Equal([ErrorCodes.InvalidValues], game.Send(static request => request.mainQuestPreview(4)).ErrorCodes);
    }

    [Fact]
    public void Impossible_values_are_rejected()
    {
        using var game = new OnlineGame();
        game.Login("somebody");
        var guid = ClientAuthInfo.Instance.Guid;

        void AssertIsRejected(WebProtocol command, Request request, string code = ErrorCodes.InvalidValues) =>
            Assert.Equal([code], game.Send(command, request).ErrorCodes);

        void AssertDeckIsRejected(int[] firstStar, int[] secondStar)
        {
            List<int[]> stars = [firstStar, secondStar, [0, 0], [0, 0]];
            AssertIsRejected(WebProtocol.quickPreview, CreatePreview(1, "easy", stars));
        }

        void AssertSongIsRejected(int song, string difficulty) =>
            AssertIsRejected(WebProtocol.quickPreview, CreatePreview(song, difficulty, OnlineGame.CreateDeck()));

        static QuickPreviewRequest CreatePreview(int song, string difficulty, List<int[]> stars) =>
            new(song, difficulty, new(stars, 1), AutoPlay: false, IsRetry: false, DungeonId: 0);

        AssertSongIsRejected(99, "easy"); // The song doesn't exist.
        AssertSongIsRejected(3, "easy"); // The player doesn't own the song.
        AssertSongIsRejected(1, "../easy");
        AssertDeckIsRejected([0, 0], [0, 0]); // The deck is empty.
        AssertDeckIsRejected([guid, 1], [guid, 1]); // The same star twice.
        AssertDeckIsRejected([guid + 1, 1], [0, 0]); // A star of another player.
        AssertDeckIsRejected([guid, 77], [0, 0]); // A star that doesn't exist.
        AssertIsRejected(
            WebProtocol.setCharacterDeckInfo,
            new SetCharacterDeckInfoRequest("tour", 1, [1, 2, 3, 77], 1)
        );
        // There are ten presets.
        AssertIsRejected(WebProtocol.setPreset, new SetPresetRequest(11, "Eleven", [1, 2, 3, 4], 1));
        // More values than the command has.
        AssertIsRejected(WebProtocol.getStaminaInfo, new GetCharacterDeckInfoRequest("tour", 1));
        // No song is being played.
        AssertIsRejected(WebProtocol.continueIngame, new PerUserRequest(), ErrorCodes.NotAvailable);

        game.Preview(1);
        Assert.Equal([ErrorCodes.InvalidValues], game.Finish(1, new() { Score = -1 }).ErrorCodes);
        Assert.Equal([ErrorCodes.InvalidValues], game.Finish(1, new() { HP = 101 }).ErrorCodes);
        Assert.Equal([ErrorCodes.InvalidValues], game.Finish(1, new() { BreakCount = uint.MaxValue }).ErrorCodes);
        Assert.Equal([ErrorCodes.InvalidValues], game.Finish(1, new() { Score = int.MaxValue }).ErrorCodes);
        // There are only 100 hits.
        Assert.Equal([ErrorCodes.InvalidValues], game.Finish(1, new() { MaxCombo = 101 }).ErrorCodes);
        // The chart has fewer notes.
        Assert.Equal(
            [ErrorCodes.InvalidValues],
            game.Finish(1, new() { AwesomeCount = 1000, MaxCombo = 1000 }).ErrorCodes
        );
        Assert.Equal(10_000, GetGold(game));
    }

    /// <summary>Visits with the keys of an earlier login count, too.</summary>
    [Fact]
    public void Every_visit_updates_the_time_of_the_last_login()
    {
        using var game = new OnlineGame();
        game.Login("somebody");
        game.Clock.Time += TimeSpan.FromDays(1);

        game.Send(static request => request.checkApiToken());

        Assert.Equal(
            "20260502120000",
            game.Send(static request => request.getGameAsset())[WebProtocol.getGameAsset]
                .GetProperty("last_login")
                .GetString()
        );
    }

    /// <summary>
    /// A song costs 5 stamina. One point refills in five minutes, also while the server isn't running.
    /// </summary>
    [Fact]
    public void Stamina_refills_over_time()
    {
        using var game = new OnlineGame();
        game.Login("somebody");
        Assert.Equal((98, 300), GetStamina(game));

        for (int i = 0; i < 19; i++)
            Assert.Empty(game.Preview(1).ErrorCodes);
        Assert.Equal((3, 300), GetStamina(game));
        Assert.Equal([ErrorCodes.NoStamina], game.Preview(1).ErrorCodes);
        game.Clock.Time += TimeSpan.FromMinutes(12);
        game.Restart();

        Assert.Equal((5, 180), GetStamina(game));
        Assert.Empty(game.Preview(1).ErrorCodes);
    }

    /// <summary>Missions can only be completed once.</summary>
    [Fact]
    public void A_worse_play_does_not_change_the_record()
    {
        using var game = new OnlineGame();
        game.Login("somebody");

        game.Play(1, new() { Score = 285_000 });
        var second = game.Play(
            1,
            new()
            {
                Score = 199_000,
                GoodCount = 3,
                BreakCount = 1,
            }
        );

        Assert.Equal(
            (2, 0),
            (
                second.GetProperty("judgment").GetInt32(),
                second.GetProperty("complete_quick_mission_id").GetArrayLength()
            )
        );
        var results = game.Send(static request =>
            request.getQuickRecordList().getQuickPlaySongHistoryList(1, "EASY").getQuickUserPattern(1, "easy")
        );
        Assert.Equal(
            """[{"song_id":1,"difficulty":1,"score":285000,"clear_count":2,"awesome_plus":90,"awesome":10,"good":0,"break":0,"judgment":3,"clear_type":2}]""",
            results[WebProtocol.getQuickRecordList].GetProperty("quickRecordList").GetRawText()
        );
        var history = results[WebProtocol.getQuickPlaySongHistoryList];
        Assert.Equal(
            [199_000, 285_000],
            history
                .GetProperty("playSongHistoryList")
                .EnumerateArray()
                .Select(static play => play.GetProperty("score").GetInt32())
        );
        Assert.Equal(285_000, history.GetProperty("playSongMaxScoreInfo").GetProperty("score").GetInt32());
        Assert.Equal(
            4,
            history.GetProperty("playSongHistoryList")[0].GetProperty("characterInvenList").GetArrayLength()
        );
        Assert.Equal(90, results[WebProtocol.getQuickUserPattern].GetProperty("awesome_plus").GetInt32());
    }

    /// <summary>An update can lower the goal of a mission.</summary>
    [Fact]
    public void A_mission_is_complete_after_the_next_play_if_its_goal_was_reached_before()
    {
        using var game = new OnlineGame();
        var mission = new Server.SongMission
        {
            SongId = 1,
            QuickMissionId = 3,
            Count = 1,
        };
        game.Server.AddAccount("somebody", player => player.Put(mission));
        game.Login("somebody");

        var completed = game.Play(1, new()).GetProperty("complete_quick_mission_id").EnumerateArray();
        Assert.Contains(3, completed.Select(static record => record.GetProperty("quick_mission_id").GetInt32()));
    }

    [Fact]
    public void A_chart_can_only_be_downloaded_once()
    {
        using var game = new OnlineGame();
        game.Login("somebody");
        game.Preview(2);

        var chart = game.Download(IngameBridgeData.m_OnetimeURL!);
        Assert.Equal((200, "saturn_sugar"), (chart.Status, chart.Text));
        Assert.Equal(404, game.Download(IngameBridgeData.m_OnetimeURL!).Status);
    }

    /// <summary>
    /// Sends each command with arbitrary values. The server must understand it, and either execute it or reject it with
    /// an expected error code.
    /// </summary>
    [Fact]
    public void Every_command_is_executed_or_rejected()
    {
        using var game = new OnlineGame();
        game.Login("somebody");

        foreach (
            var (command, addCommand) in SampleCommands.All.Where(static command =>
                command.Key is not (WebProtocol.authLogin or WebProtocol.signOutUser)
            )
        )
        {
            var results = game.Send(addCommand);
            Assert.True(
                results.ErrorCodes
                    is []
                        or [ErrorCodes.InvalidValues]
                        or [ErrorCodes.NotAvailable]
                        or [ErrorCodes.WrongTransferCode]
                        or [ErrorCodes.InvalidNickname]
                        or [ErrorCodes.GiftNotFound]
                        or [ErrorCodes.FriendRequestNotFound]
                        or [ErrorCodes.UnknownCoupon],
                $"{command}: {string.Join(", ", results.ErrorCodes)}"
            );
        }
        Assert.DoesNotContain(game.UI.Shown, static text => text.Contains("DISCONNECT_NETWORK"));
    }

    /// <summary>The server must know each command, even if no screen sends it yet.</summary>
    [Fact]
    public void Each_command_gets_a_reply_without_a_failure_of_the_server()
    {
        using var game = new OnlineGame();
        game.Login("somebody");
        var commands = Enum.GetValues<WebProtocol>()
            .Where(static command => ProtocolTable.GetMethod(command) != "" && command != WebProtocol.signOutUser);

        foreach (var chunk in commands.Chunk(100))
        {
            var reply = game.Post(
                Json.Write(
                    chunk.Select(static command => new
                    {
                        id = (int)command,
                        method = ProtocolTable.GetMethod(command),
                        @params = new[] { ClientAuthInfo.Instance.Guid },
                    })
                )
            );

            Assert.Equal(chunk.Length, JsonDocument.Parse(reply).RootElement.GetArrayLength());
            Assert.DoesNotContain(ErrorCodes.ServerError, reply);
        }
    }

    static int GetGold(OnlineGame game) =>
        game.Send(static request => request.getGameAsset())[WebProtocol.getGameAsset].GetProperty("gold").GetInt32();

    /// <summary>Returns the stamina, and the seconds until it increases.</summary>
    static (int Value, int Next) GetStamina(OnlineGame game)
    {
        var info = game.Send(static request => request.getStaminaInfo())[WebProtocol.getStaminaInfo];
        return (info.GetProperty("stamina").GetInt32(), info.GetProperty("remain_time").GetInt32());
    }

    /// <summary>Returns the stored data of the player as JSON.</summary>
    static string GetState(OnlineGame game) =>
        game.Send(static request =>
            request
                .getGameAsset()
                .getGameAssetCash()
                .getStaminaInfo()
                .getCharacterInvenList()
                .getQuickRecordList()
                .getQuickMissionRecordList()
                .getItemInvenList()
        ).Text!;

    /// <summary>Starts a routine. Returns a function that tells whether it has ended.</summary>
    static Func<bool> StartRoutine(System.Collections.IEnumerator routine)
    {
        var task = RoutineTaskManager.AddTask((IEnumerator<object?>)routine)!;
        return () => task.IsDone;
    }
}
