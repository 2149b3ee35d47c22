using System.Text;
using System.Text.Json;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.Data.StageSubModeType;

namespace Velmora.Tests;

/// <summary>What a play tells the server at its end, and where the answer leads.</summary>
public sealed class PlayEndTests : IDisposable
{
    const string Refusal = "refused";

    readonly ScriptedHttp http = new();
    readonly InGameWorld world = new();
    string answer = "{}";

    public PlayEndTests()
    {
        VL2Settings.ServerURL = ServerWorld.Address;
        WebTaskManager.ClearTasks();
        WebResponseProcessor.vl2um = world.Player;
        Machine.Http = http;
        http.Reply = request =>
        {
            string[] answers = [.. Sent(request).Select(command => AnswerTo(command.GetProperty("id").GetInt32()))];
            return ServerWorld.Reply(answers is [var only] ? only : $"[{string.Join(',', answers)}]");
        };
    }

    public void Dispose()
    {
        WebTaskManager.ClearTasks();
        world.Dispose();
        Machine.Http = new ScriptedHttp();
        VL2Settings.ServerURL = "";
        WebResponseProcessor.vl2um = null;
    }

    [Theory]
    [InlineData(Quick_Normal, StageDifficulty.SD_HARD, "quick.quickResult", "hard")]
    [InlineData(Quick_Normal, StageDifficulty.SD_SC, "quick.quickResult", "sc")]
    [InlineData(LivePvp_Normal, StageDifficulty.SD_HARD, "quick.quickResult", "hard")]
    [InlineData(Rank_Normal, StageDifficulty.SD_HARD, "rank.rankResult", "hard")]
    [InlineData(GhostPvp_Normal, StageDifficulty.SD_HARD, "pvp.pvpResult", null)]
    [InlineData(GhostPvp_Revenge, StageDifficulty.SD_HARD, "pvp.pvpRevengeResult", null)]
    [InlineData(GhostPvp_Rehearsal, StageDifficulty.SD_HARD, "rehearsal.rehearsalResult", "hard")]
    public void Each_mode_reports_its_result_and_opens_it(
        StageSubModeType mode,
        StageDifficulty difficulty,
        string command,
        string? text
    )
    {
        world.Begin(mode, stage: StageOf(difficulty));
        world.Player.GhostPVPManager.SelectMatchItem(new PvpMatchInfo { OpponentScore = 1 });
        End();
        Assert.Equal(text, DifficultyIn(command));
        Assert.Equal(GameDefine.ENUM_SCENE_QUICK_STAGE_CLEAR, SceneManager.CurrentSceneId);
    }
    // csharpier-ignore-start

    [Theory]
    [InlineData(Quick_Normal, StageDifficulty.SD_HARD, "quick.quickResultFail", "HARD", GameDefine.ENUM_SCENE_MAIN)]
    [InlineData(Quick_Normal, StageDifficulty.SD_SC, "quick.quickResultFail", "sc", GameDefine.ENUM_SCENE_MAIN)]
    [InlineData(GhostPvp_Normal, StageDifficulty.SD_HARD, "pvp.pvpResultFail", null, GameDefine.ENUM_SCENE_QUICK_STAGE_CLEAR)]
    [InlineData(GhostPvp_Revenge, StageDifficulty.SD_HARD, "pvp.pvpRevengeResultFail", null, GameDefine.ENUM_SCENE_QUICK_STAGE_CLEAR)]
    [InlineData(GhostPvp_Rehearsal, StageDifficulty.SD_HARD, "rehearsal.rehearsalResultFail", null, GameDefine.ENUM_SCENE_MAIN)]
    public void Who_gives_up_reports_it_once_and_gets_away(StageSubModeType mode, StageDifficulty difficulty, string command, string? text, int scene)
    {
        world.Begin(mode, stage: StageOf(difficulty));
        var config = (InGameSceneConfig)world.Scene.SceneConfig!;
        config.GameOver();
        config.GameOver(); // pressed twice
        LetAnswer();
        Assert.Equal(text, DifficultyIn(command));
        Assert.Equal((scene, false), (SceneManager.CurrentSceneId, InputLock.LockInputState));
    }
    // csharpier-ignore-end

    [Theory]
    [InlineData(Refusal)]
    [InlineData("")]
    public void A_result_that_is_refused_or_missing_leads_to_the_lobby(string reply)
    {
        world.Begin(Quick_Normal);
        answer = reply;
        End();
        Assert.Equal(GameDefine.ENUM_SCENE_MAIN, SceneManager.CurrentSceneId);
    }

    [Theory]
    [InlineData(Quick_Normal, 0, 0, true)]
    [InlineData(MainQuest_Normal, 0, 0, false)]
    [InlineData(GhostPvp_Normal, 0, 0, false)]
    [InlineData(Rank_Normal, 3, 100, true)]
    [InlineData(Rank_Normal, 3, 0, false)] // the day of this stage is over
    [InlineData(Rank_Normal, 5, 0, true)]
    [InlineData(Rank_Normal, 7, 0, false)] // and so is the week
    public void Some_plays_can_t_begin_again(StageSubModeType mode, int day, int seconds, bool can)
    {
        world.Player.RankPlayManager.ApplyRankStatus(new() { Day = day, RemainTime = seconds });
        world.Begin(mode, stage: StageOf(StageDifficulty.SD_HARD, id: 2));
        Assert.Equal(can, ((InGameSceneConfig)world.Scene.SceneConfig!).CanRetry());
    }

    [Fact]
    public void A_play_that_can_t_be_paid_again_leaves_its_card_usable()
    {
        world.Begin(Quick_Normal);
        ((InGameSceneConfig)world.Scene.SceneConfig!).Restart();
        Assert.Equal(
            ("DECK_SETTING", false, GameDefine.ENUM_SCENE_INGAME),
            (world.Front.Shown[^1], InputLock.LockInputState, SceneManager.CurrentSceneId)
        );
    }

    static ICommonStageBase StageOf(StageDifficulty difficulty, int id = 15) =>
        new StageBase
        {
            StageId = id,
            SongId = 1,
            Song = PlayerWorld.Tables.SongManager.GetSongBase(1),
            Difficulty = difficulty,
            Goals = StageGoal.JustClear,
        };

    void End()
    {
        ((InGameSceneConfig)world.Scene.SceneConfig!).OnGameEnd();
        LetAnswer();
    }

    void LetAnswer()
    {
        world.Until(() => http.Sent.Count > 0);
        for (int i = 0; i < 5 && world.Front.Shown.Count > 0; i++)
            world.Front.Press();
        world.Until(static () =>
            SceneManager.CurrentSceneId != GameDefine.ENUM_SCENE_INGAME
            && SceneManager.IsStarted
            && !InternalSceneTransition.IsFadeOut
        );
    }

    /// <summary>How the only command of this name calls the difficulty; null when it doesn't tell.</summary>
    string? DifficultyIn(string method)
    {
        string values = Assert
            .Single(http.Sent.SelectMany(Sent), command => command.GetProperty("method").GetString() == method)
            .GetProperty("params")
            .GetRawText();
        return Array.Find(
            ["hard", "HARD", "sc", "SC"],
            word => values.Contains($"\"{word}\"", StringComparison.Ordinal)
        );
    }

    static JsonElement[] Sent(HttpRequest request)
    {
        var body = JsonDocument.Parse(Encoding.ASCII.GetString(request.Body!)).RootElement;
        return body.ValueKind == JsonValueKind.Array ? [.. body.EnumerateArray()] : [body];
    }

    string AnswerTo(int id) =>
        answer switch
        {
            Refusal => $$$"""{"id":{{{id}}},"error":{"code":"NO","message":"No."}}""",
            "" => $$"""{"id":{{id}}}""",
            _ => $$"""{"id":{{id}},"result":{{answer}}}""",
        };
}
