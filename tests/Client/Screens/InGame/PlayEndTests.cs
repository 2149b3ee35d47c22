/*
 * Runs the end of a play against scripted HTTP replies and inspects the requests that were sent.
 * The constructor connects the fixture's player and the HTTP script to static members of the game,
 * and Dispose resets them. A test starts a play with the fixture and ends it through the scene
 * config; AwaitNextScene then accepts popups until another scene has settled. FindDifficulty reads
 * the recorded commands, while resultJson controls what CreateReply answers.
 */
using System.Text;
using System.Text.Json;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.Data.StageSubModeType;

namespace Velmora.Tests;

/// <summary>Tests how plays report their result, and which scene opens after the reply.</summary>
public sealed class PlayEndTests : IDisposable
{
    /// <summary>
    /// A marker for resultJson that is never sent itself: CreateReply turns it into an error object
    /// instead of a result.
    /// </summary>
    const string Rejected = "rejected";

    readonly ScriptedHttp http = new();
    readonly InGameFixture fixture = new();
    /// <summary>
    /// Read when a request arrives, not when the script is set up, so a test can change it until
    /// the play reports its result.
    /// </summary>
    string resultJson = "{}";

    public PlayEndTests()
    {
        VL2Settings.ServerURL = ServerFixture.Address;
        WebTaskManager.ClearTasks();
        WebResponseProcessor.vl2um = fixture.Player;
        Platform.Http = http;
        // Answers each command under its own id, because one request can carry several of them.
        http.Reply = request =>
        {
            string[] replies =
            [
                .. ReadCommands(request).Select(command => CreateReply(command.GetProperty("id").GetInt32())),
            ];
            // A single command gets a bare object, several get an array. Ids 1 and 2, for example,
            // give [{"id":1,...},{"id":2,...}].
            return ServerFixture.CreateResponse(replies is [var single] ? single : $"[{string.Join(',', replies)}]");
        };
    }

    /// <summary>
    /// These statics outlive the test. Without the reset, the next test would start with this
    /// player, this address and a script that still refers to this instance.
    /// </summary>
    public void Dispose()
    {
        WebTaskManager.ClearTasks();
        fixture.Dispose();
        Platform.Http = new ScriptedHttp();
        VL2Settings.ServerURL = "";
        WebResponseProcessor.vl2um = null;
    }

    /// <summary>
    /// A null difficulty means that the command must contain none of the known difficulty words, as
    /// in both ghost contests. A live contest reports with the same command as a quick play.
    /// </summary>
    [Theory]
    [InlineData(Quick_Normal, StageDifficulty.SD_HARD, "quick.quickResult", "hard")]
    [InlineData(Quick_Normal, StageDifficulty.SD_SC, "quick.quickResult", "sc")]
    [InlineData(LivePvp_Normal, StageDifficulty.SD_HARD, "quick.quickResult", "hard")]
    [InlineData(Rank_Normal, StageDifficulty.SD_HARD, "rank.rankResult", "hard")]
    [InlineData(GhostPvp_Normal, StageDifficulty.SD_HARD, "pvp.pvpResult", null)]
    [InlineData(GhostPvp_Revenge, StageDifficulty.SD_HARD, "pvp.pvpRevengeResult", null)]
    [InlineData(GhostPvp_Rehearsal, StageDifficulty.SD_HARD, "rehearsal.rehearsalResult", "hard")]
    public void Each_mode_reports_its_result_and_then_shows_it(
        StageSubModeType mode,
        StageDifficulty difficulty,
        string command,
        string? sentDifficulty
    )
    {
        fixture.Start(mode, stage: CreateStage(difficulty));
        // Selected for each row, even in modes without an opponent, so that one body serves them
        // all. It has to happen before the song ends.
        fixture.Player.GhostPVPManager.SelectMatchItem(new PvpMatchInfo { OpponentScore = 1 });
        EndSong();
        Assert.Equal(sentDifficulty, FindDifficulty(command));
        Assert.Equal(GameDefine.ENUM_SCENE_QUICK_STAGE_CLEAR, SceneManager.CurrentSceneId);
    }

    // csharpier-ignore-start
    [Theory]
    [InlineData(Quick_Normal, StageDifficulty.SD_HARD, "quick.quickResultFail", "HARD", GameDefine.ENUM_SCENE_MAIN)]
    [InlineData(Quick_Normal, StageDifficulty.SD_SC, "quick.quickResultFail", "sc", GameDefine.ENUM_SCENE_MAIN)]
    [InlineData(GhostPvp_Normal, StageDifficulty.SD_HARD, "pvp.pvpResultFail", null, GameDefine.ENUM_SCENE_QUICK_STAGE_CLEAR)]
    [InlineData(GhostPvp_Revenge, StageDifficulty.SD_HARD, "pvp.pvpRevengeResultFail", null, GameDefine.ENUM_SCENE_QUICK_STAGE_CLEAR)]
    [InlineData(GhostPvp_Rehearsal, StageDifficulty.SD_HARD, "rehearsal.rehearsalResultFail", null, GameDefine.ENUM_SCENE_MAIN)]
    public void A_failed_play_is_reported_only_once(StageSubModeType mode, StageDifficulty difficulty, string command, string? sentDifficulty, int scene)
    {
        fixture.Start(mode, stage: CreateStage(difficulty));
        var config = (InGameSceneConfig)fixture.Scene.SceneConfig!;
        config.GameOver();
        config.GameOver(); // The player presses the button twice.
        AwaitNextScene();
        // FindDifficulty fails unless exactly one command has this name, so a second report from
        // the second press is caught here. Case matters too: a failed quick play sends "HARD", a
        // completed one "hard".
        Assert.Equal(sentDifficulty, FindDifficulty(command));
        // The lock must be released as well, or the next scene would ignore the player.
        Assert.Equal((scene, false), (SceneManager.CurrentSceneId, InputLock.LockInputState));
    }
    // csharpier-ignore-end

    [Theory]
    [InlineData(Rejected)]
    [InlineData("")]
    public void The_main_screen_opens_if_the_result_is_rejected_or_missing(string reply)
    {
        fixture.Start(Quick_Normal);
        // Has to be set before the song ends, because the reply is built while the result is being
        // sent. An empty string gives a reply with an id but neither result nor error.
        resultJson = reply;
        EndSong();
        Assert.Equal(GameDefine.ENUM_SCENE_MAIN, SceneManager.CurrentSceneId);
    }

    [Theory]
    [InlineData(Quick_Normal, 0, 0, true)]
    [InlineData(MainQuest_Normal, 0, 0, false)]
    [InlineData(GhostPvp_Normal, 0, 0, false)]
    [InlineData(Rank_Normal, 3, 100, true)]
    [InlineData(Rank_Normal, 3, 0, false)] // The day of this stage is over.
    [InlineData(Rank_Normal, 5, 0, true)]
    [InlineData(Rank_Normal, 7, 0, false)] // The week is over.
    public void Whether_a_play_can_be_restarted_depends_on_its_mode_and_the_day(
        StageSubModeType mode,
        int day,
        int seconds,
        bool canRetry
    )
    {
        // The remaining time alone doesn't decide: with 0 seconds left, day 5 still allows another
        // try, but day 3 doesn't. The status is applied before the play starts.
        fixture.Player.RankPlayManager.ApplyRankStatus(new() { Day = day, RemainTime = seconds });
        fixture.Start(mode, stage: CreateStage(StageDifficulty.SD_HARD, id: 2));
        Assert.Equal(canRetry, ((InGameSceneConfig)fixture.Scene.SceneConfig!).CanRetry());
    }

    [Fact]
    public void The_play_stays_open_if_it_cannot_be_restarted()
    {
        fixture.Start(Quick_Normal);
        ((InGameSceneConfig)fixture.Scene.SceneConfig!).Restart();
        // The refusal shows a popup over the running play. The input lock must be off again, or
        // the player could not answer it.
        Assert.Equal(
            ("DECK_SETTING", false, GameDefine.ENUM_SCENE_INGAME),
            (fixture.UI.Shown[^1], InputLock.LockInputState, SceneManager.CurrentSceneId)
        );
    }

    /// <summary>
    /// Built by hand so that a test can choose any difficulty and id, while the song still comes
    /// from the tables.
    /// </summary>
    static ICommonStageBase CreateStage(StageDifficulty difficulty, int id = 15) =>
        new StageBase
        {
            StageId = id,
            SongId = 1,
            Song = PlayerFixture.Tables.SongManager.GetSongBase(1),
            Difficulty = difficulty,
            Goals = StageGoal.ClearOnly,
        };

    /// <summary>
    /// Ends the song by calling the handler directly, so no notes have to be played.
    /// </summary>
    void EndSong()
    {
        ((InGameSceneConfig)fixture.Scene.SceneConfig!).OnGameEnd();
        AwaitNextScene();
    }

    void AwaitNextScene()
    {
        // Waits for the request first, since popups and the next scene can depend on its reply.
        fixture.WaitUntil(() => http.Sent.Count > 0);
        // Accepts at most five popups, so one that keeps coming back can't hang the test here.
        for (int i = 0; i < 5 && fixture.UI.Shown.Count > 0; i++)
            fixture.UI.Accept();
        // The scene id alone is not enough: the new scene must also have started and the fade must
        // be over before a test looks at it.
        fixture.WaitUntil(static () =>
            SceneManager.CurrentSceneId != GameDefine.ENUM_SCENE_INGAME
            && SceneManager.IsStarted
            && !InternalSceneTransition.IsFadeOut
        );
    }

    /// <summary>
    /// Returns the difficulty as it was sent in the only command with this name, or null if it contains none.
    /// </summary>
    string? FindDifficulty(string method)
    {
        // Searches the raw text of the parameters, so the position of the difficulty among them
        // doesn't matter.
        string values = Assert
            .Single(http.Sent.SelectMany(ReadCommands), command => command.GetProperty("method").GetString() == method)
            .GetProperty("params")
            .GetRawText();
        // The quotes are part of the search, so "sc" is not found inside a word such as "score".
        // The first match in this order is returned, and null if there is none.
        return Array.Find(
            ["hard", "HARD", "sc", "SC"],
            word => values.Contains($"\"{word}\"", StringComparison.Ordinal)
        );
    }

    /// <summary>
    /// Turns both forms of a request, a lone command object or an array of them, into an array. The
    /// request must have a body.
    /// </summary>
    static JsonElement[] ReadCommands(HttpRequest request)
    {
        var body = JsonDocument.Parse(Encoding.ASCII.GetString(request.Body!)).RootElement;
        return body.ValueKind == JsonValueKind.Array ? [.. body.EnumerateArray()] : [body];
    }

    /// <summary>
    /// The number of dollar signs sets how many braces enclose a value. The error needs three,
    /// because its text ends with two literal braces. With id 7 and the default result, the reply
    /// is {"id":7,"result":{}}.
    /// </summary>
    string CreateReply(int id) =>
        resultJson switch
        {
            Rejected => $$$"""{"id":{{{id}}},"error":{"code":"NO","message":"No."}}""",
            "" => $$"""{"id":{{id}}}""",
            _ => $$"""{"id":{{id}},"result":{{resultJson}}}""",
        };
}
