using System.Text.Json;
using Orrik.Foundation;

namespace Velmora.Tests;

/// <summary>The game's own requests against the real server.</summary>
public class GameServerTests
{
    /// <summary>
    /// From the first login to a finished song; then the server starts again, and a new game finds it all.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatAPlayerDoesStaysInTheAccount(bool isHidden)
    {
        using var game = new OnlineGame(isHidden);
        game.Ask(static request => request.getServiceInfo());
        var probe = new EncryptionTestWWWContext();
        game.Wait(Run(probe.SendWebRequestRoutine()));
        Assert.Equal(isHidden, probe.UseEncryption);
        ProtocolTable.UseEncryption = probe.UseEncryption;
        Assert.False(
            game.Ask(static request => request.getInspectionStatus())[WebProtocol.getInspectionStatus]
                .GetProperty("status")
                .GetBoolean()
        );
        game.Login("somebody");

        var first = game.Ask(static request => LoginBatch.Add(request));
        Assert.Empty(first.Refused);
        Assert.True(game.Ask(static request => request.setUserNickname("Zoé", 0)).Refused is ["SVC.01032"]);
        Assert.True(
            game.Ask(static request => request.setUserNickname("星Light", 2))[WebProtocol.setUserNickname]
                .GetProperty("status")
                .GetBoolean()
        );
        Assert.Empty(game.Ask(LobbyBatch.Add).Refused);

        var result = game.Play(song: 1, new Figures { Score = 200_000 });
        Assert.Equal(
            (200, 16, true),
            (
                result.GetProperty("gold").GetInt32(),
                result.GetProperty("inc_exp").GetInt32(),
                result.GetProperty("character_exp_list").GetArrayLength() == 4
            )
        );
        var before = State(game);
        ClientAuthInfo.Instance.RegNation = "";
        game.Restart();

        Assert.True(
            game.Ask(static request => request.checkApiToken())[WebProtocol.checkApiToken]
                .GetProperty("status")
                .GetBoolean()
        );
        Assert.Equal(before, State(game));
        Assert.Contains("\"nickname\":\"\\u661FLight\"", before);
        Assert.Contains("\"gold\":11200", before); // 10,000 to begin with, the song's and its mission's
        Assert.Contains("""{"song_id":1,"quick_mission_id":1,"count":1,"status":true}""", before);
    }

    [Fact]
    public void AStarAtHerHighestLevelLearnsNothing()
    {
        using var game = new OnlineGame();
        game.Login("somebody");
        game.Server.Change(static player =>
        {
            var star = player.Find<Server.Star>(1)!;
            star.Level = player.Server.World.Tables.CharacterManager.GetMaxLevel(star.Grade);
            player.Put(star);
        });
        int[] learned =
        [
            .. game.Play(song: 1, new())
                .GetProperty("character_exp_list")
                .EnumerateArray()
                .Select(static star => star.GetProperty("exp").GetInt32()),
        ];
        Assert.Equal((4, 0, true), (learned.Length, learned[0], learned[1] > 0));
    }

    /// <summary>
    /// The server has counted the play, but the game hears nothing of it and sends the result once more.
    /// </summary>
    [Fact]
    public void ALostReplyIsGivenAgain()
    {
        using var game = new OnlineGame();
        game.Login("somebody");
        game.Preview(1);
        game.Line.LosesNext = true;

        void PressAgain()
        {
            if (game.Front.Shown is [.., "DISCONNECT_NETWORK"])
                game.Front.Press();
        }

        var results = game.Finish(1, new() { Score = 200_000 }, PressAgain);

        Assert.Equal(200, results[WebProtocol.quickResult].GetProperty("gold").GetInt32());
        Assert.Equal(11_200, Gold(game));
        // Another request with the same token gets the same answer, and no second reward.
        Assert.Equal(results.Text, game.Finish(1, new() { Score = 300_000 }).Text);
        Assert.Equal(11_200, Gold(game));
        Assert.Equal(["SVC.00005"], game.Finish(2, new()).Refused);
        // Whoever finds the file can read none of them.
        Assert.NotEmpty(game.Server.KeptAnswers());
        Assert.DoesNotContain(game.Server.KeptAnswers(), static answer => answer.Contains("result"));
    }

    [Fact]
    public void NobodyReachesAnotherAccount()
    {
        using var game = new OnlineGame();
        game.Login("somebody");
        game.Ask(static request => request.setUserNickname("Somebody", 0));
        var session = ClientAuthInfo.Instance;
        var (victim, token, secret) = (session.Guid, session.ApiToken, session.SecretKey);
        game.Login("thief");
        Assert.Equal(["SVC.01032"], game.Ask(static request => request.setUserNickname("SOMEBODY", 0)).Refused);

        void Refuses() =>
            Assert.Equal(
                ["AUTH.00001", "AUTH.00001"],
                game.Ask(static request => request.getGameAsset().setUserNickname("Stolen", 0)).Refused
            );

        var own = (session.Guid, session.ApiToken, session.SecretKey);
        session.Guid = victim;
        Refuses();
        (session.Guid, session.SecretKey) = (victim, secret); // one key of two
        Refuses();
        (session.Guid, session.ApiToken, session.SecretKey) = own;
        game.Line.Change = static request => request with { Body = [.. request.Body!, (byte)' '] };
        Refuses();
        game.Line.Change = static request => request;
        (session.Guid, session.ApiToken, session.SecretKey) = (0, "", "");
        Refuses();

        game.Login("somebody"); // which ends the older login
        Assert.Equal(victim, session.Guid);
        (session.ApiToken, session.SecretKey) = (token, secret);
        Refuses();
        Assert.False(
            game.Ask(static request => request.checkApiToken())[WebProtocol.checkApiToken]
                .GetProperty("status")
                .GetBoolean()
        );
        game.Login("somebody");
        Assert.Equal(
            "Somebody",
            game.Ask(static request => request.getGameAsset())[WebProtocol.getGameAsset]
                .GetProperty("nickname")
                .GetString()
        );
    }

    /// <summary>The story hands out its songs to who doesn't own them.</summary>
    [Fact]
    public void AQuestBringsItsChart()
    {
        using var game = new OnlineGame();
        game.Login("somebody");
        var quest = PlayerWorld.Tables.MainQuestManager.GetMainQuest(1)!;
        var chart = PlayerWorld.Tables.SongManager.GetSongPatternBase(quest.SongPatternId)!;
        var name = PlayerWorld.Tables.SongManager.GetSongBase(chart.SongId)!.FileName;
        game.Server.PutChart(name, "easy", "the chart"u8.ToArray());

        Assert.True(
            game.Ask(static request => request.mainQuestPreview(1))[WebProtocol.mainQuestPreview]
                .GetProperty("status")
                .GetBoolean()
        );
        Assert.Equal("the chart", game.Fetch(IngameBridgeData.m_OnetimeURL!).Text);
        Assert.False(
            game.Ask(static request => request.mainQuestPreview(3))[WebProtocol.mainQuestPreview]
                .GetProperty("status")
                .GetBoolean()
        ); // which isn't open yet
        Assert.Equal(["SVC.00005"], game.Ask(static request => request.mainQuestPreview(2)).Refused); // which has no song
    }

    /// <summary>None of these is kept, whatever else the batch holds.</summary>
    [Fact]
    public void FiguresThatCannotBeAreRefused()
    {
        using var game = new OnlineGame();
        game.Login("somebody");
        var guid = ClientAuthInfo.Instance.Guid;

        void Refuses(WebProtocol command, Request request, string code = "SVC.00005") =>
            Assert.Equal([code], game.Ask(command, request).Refused);

        Refuses(
            WebProtocol.quickPreview,
            new QuickPreviewRequest(99, "easy", new(OnlineGame.Deck(), 1), false, false, 0)
        );
        Refuses(
            WebProtocol.quickPreview,
            new QuickPreviewRequest(1, "../easy", new(OnlineGame.Deck(), 1), false, false, 0)
        );
        Refuses(
            WebProtocol.quickPreview,
            new QuickPreviewRequest(3, "easy", new(OnlineGame.Deck(), 1), false, false, 0)
        ); // not owned
        Refuses(
            WebProtocol.quickPreview,
            new QuickPreviewRequest(
                1,
                "easy",
                new(
                    [
                        [0, 0],
                        [0, 0],
                        [0, 0],
                        [0, 0],
                    ],
                    1
                ),
                false,
                false,
                0
            )
        );
        Refuses(
            WebProtocol.quickPreview,
            new QuickPreviewRequest(
                1,
                "easy",
                new(
                    [
                        [guid, 1],
                        [guid, 1],
                        [0, 0],
                        [0, 0],
                    ],
                    1
                ),
                false,
                false,
                0
            )
        );
        Refuses(
            WebProtocol.quickPreview,
            new QuickPreviewRequest(
                1,
                "easy",
                new(
                    [
                        [guid + 1, 1],
                        [0, 0],
                        [0, 0],
                        [0, 0],
                    ],
                    1
                ),
                false,
                false,
                0
            )
        );
        Refuses(
            WebProtocol.quickPreview,
            new QuickPreviewRequest(
                1,
                "easy",
                new(
                    [
                        [guid, 77],
                        [0, 0],
                        [0, 0],
                        [0, 0],
                    ],
                    1
                ),
                false,
                false,
                0
            )
        );
        Refuses(WebProtocol.setCharacterDeckInfo, new SetCharacterDeckInfoRequest("tour", 1, [1, 2, 3, 77], 1));
        Refuses(WebProtocol.setPreset, new SetPresetRequest(11, "Eleven", [1, 2, 3, 4], 1));
        Refuses(WebProtocol.getStaminaInfo, new GetCharacterDeckInfoRequest("tour", 1)); // more values than the command has
        Refuses(WebProtocol.continueIngame, new PerUserRequest(), "SVC.00007"); // nothing is being played

        game.Preview(1);
        Assert.Equal(["SVC.00005"], game.Finish(1, new() { Score = -1 }).Refused);
        Assert.Equal(["SVC.00005"], game.Finish(1, new() { HP = 101 }).Refused);
        Assert.Equal(["SVC.00005"], game.Finish(1, new() { BreakCount = uint.MaxValue }).Refused);
        Assert.Equal(["SVC.00005"], game.Finish(1, new() { Score = int.MaxValue }).Refused);
        Assert.Equal(["SVC.00005"], game.Finish(1, new() { MaxCombo = 101 }).Refused); // with 100 hits
        Assert.Equal(["SVC.00005"], game.Finish(1, new() { AwesomeCount = 1000, MaxCombo = 1000 }).Refused); // the chart has fewer steps
        Assert.Equal(10_000, Gold(game));
    }

    /// <summary>Whoever comes back with an old login was here, too.</summary>
    [Fact]
    public void EveryVisitIsNoted()
    {
        using var game = new OnlineGame();
        game.Login("somebody");
        game.Clock.Time += TimeSpan.FromDays(1);

        game.Ask(static request => request.checkApiToken());

        Assert.Equal(
            "20260502120000",
            game.Ask(static request => request.getGameAsset())[WebProtocol.getGameAsset]
                .GetProperty("last_login")
                .GetString()
        );
    }

    /// <summary>What a play costs comes back by and by, also while the server is off.</summary>
    [Fact]
    public void StaminaComesBack()
    {
        using var game = new OnlineGame();
        game.Login("somebody");
        Assert.Equal((98, 300), Stamina(game));

        for (int i = 0; i < 19; i++)
            Assert.Empty(game.Preview(1).Refused);
        Assert.Equal((3, 300), Stamina(game));
        Assert.Equal(["SVC.01003"], game.Preview(1).Refused);
        game.Clock.Time += TimeSpan.FromMinutes(12);
        game.Restart();

        Assert.Equal((5, 180), Stamina(game));
        Assert.Empty(game.Preview(1).Refused);
    }

    /// <summary>Later plays never make a record worse, and a mission is done once.</summary>
    [Fact]
    public void RecordsOnlyRise()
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
        var text = game.Ask(static request =>
            request.getQuickRecordList().getQuickPlaySongHistoryList(1, "EASY").getQuickUserPattern(1, "easy")
        );
        Assert.Equal(
            """[{"song_id":1,"difficulty":1,"score":285000,"clear_count":2,"awesome_plus":90,"awesome":10,"good":0,"break":0,"judgment":3,"clear_type":2}]""",
            text[WebProtocol.getQuickRecordList].GetProperty("quickRecordList").GetRawText()
        );
        var history = text[WebProtocol.getQuickPlaySongHistoryList];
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
        Assert.Equal(90, text[WebProtocol.getQuickUserPattern].GetProperty("awesome_plus").GetInt32());
    }

    /// <summary>The address leads to the chart once.</summary>
    [Fact]
    public void AChartIsFetchedOnce()
    {
        using var game = new OnlineGame();
        game.Login("somebody");
        game.Preview(2);

        var chart = game.Fetch(IngameBridgeData.m_OnetimeURL!);
        Assert.Equal((200, "saturn_sugar"), (chart.Status, chart.Text));
        Assert.Equal(404, game.Fetch(IngameBridgeData.m_OnetimeURL!).Status);
    }

    /// <summary>
    /// What the game sends for each command with some values: the server understands it, does it or says why not, and
    /// never fails.
    /// </summary>
    [Fact]
    public void EveryCommandIsAnswered()
    {
        using var game = new OnlineGame();
        game.Login("somebody");

        foreach (
            var (command, add) in Asked.Commands.Where(static command =>
                command.Key is not (WebProtocol.authLogin or WebProtocol.signOutUser)
            )
        )
        {
            var answer = game.Ask(add);
            Assert.True(
                answer.Refused
                    is []
                        or ["SVC.00005"]
                        or ["SVC.00007"]
                        or ["SVC.01022"]
                        or ["SVC.01032"]
                        or ["SVC.01044"]
                        or ["SVC.05009"]
                        or ["SVC.07001"],
                $"{command}: {string.Join(", ", answer.Refused)}"
            );
        }
        Assert.DoesNotContain(game.Front.Shown, static text => text.Contains("DISCONNECT_NETWORK"));
    }

    /// <summary>Also commands that no screen sends yet have all that the game reads of them.</summary>
    [Fact]
    public void EveryAnswerIsWhole()
    {
        using var game = new OnlineGame();
        game.Login("somebody");
        var commands = Enum.GetValues<WebProtocol>()
            .Where(static command => ProtocolTable.GetMethod(command) != "" && command != WebProtocol.signOutUser);

        foreach (var some in commands.Chunk(100))
        {
            var text = game.Post(
                Json.Write(
                    some.Select(static command => new
                    {
                        id = (int)command,
                        method = ProtocolTable.GetMethod(command),
                        @params = new[] { ClientAuthInfo.Instance.Guid },
                    })
                )
            );

            Assert.Equal(some.Length, JsonDocument.Parse(text).RootElement.GetArrayLength());
            Assert.DoesNotContain("SVC.00001", text);
            Shapes.Check(text);
        }
    }

    static int Gold(OnlineGame game) =>
        game.Ask(static request => request.getGameAsset())[WebProtocol.getGameAsset].GetProperty("gold").GetInt32();

    static (int Value, int Next) Stamina(OnlineGame game)
    {
        var info = game.Ask(static request => request.getStaminaInfo())[WebProtocol.getStaminaInfo];
        return (info.GetProperty("stamina").GetInt32(), info.GetProperty("remain_time").GetInt32());
    }

    static string State(OnlineGame game) =>
        game.Ask(static request =>
            request
                .getGameAsset()
                .getGameAssetCash()
                .getStaminaInfo()
                .getCharacterInvenList()
                .getQuickRecordList()
                .getQuickMissionRecordList()
                .getItemInvenList()
        ).Text!;

    static Func<bool> Run(System.Collections.IEnumerator routine)
    {
        var task = RoutineTaskManager.AddTask((IEnumerator<object?>)routine)!;
        return () => task.Done;
    }
}
