using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class JudgementTests : IDisposable
{
    const string BuiltIn =
        "SCORE,LIFEGAUGE,LEADERSKILLGAUGE,JUDGMENT_MS_TIME_DELTA\n0,-10,0,150\n0.3,0,0.3,110\n0.7,1,0.6,80\n1,2,1,50\n9,9,9,9\n";

    readonly TestFolder folder = new();
    readonly JudgementManager manager = new();

    public JudgementTests()
    {
        Platform.Resources = new FolderResources(folder.Path, folder.Path);
        TestTables.Write(folder, "assets/Tables/judgement", BuiltIn);
    }

    public void Dispose()
    {
        Platform.Resources = new MemoryResources();
        folder.Dispose();
    }

    string Windows =>
        string.Join(' ', manager.Judgements.Select(judgement => $"{judgement.Key}:{judgement.Value.MsTimeDelta}"));

    [Theory]
    [InlineData(
        """[{"ms_time_delta":40},{"ms_time_delta":30},{"ms_time_delta":20},{"ms_time_delta":10},{},{}]""",
        "0:40 1:30 2:20 3:10"
    )]
    [InlineData("""[{"ms_time_delta":40},{"ms_time_delta":30},{"ms_time_delta":20}]""", "0:150 1:110 2:80 3:50")]
    [InlineData("""[{"ms_time_delta":40},null,{"ms_time_delta":20},{"ms_time_delta":10}]""", "0:150 1:110 2:80 3:50")]
    [InlineData("null", "0:150 1:110 2:80 3:50")]
    public void Judgements_from_the_server_apply_from_the_next_play_on(string reply, string windows)
    {
        manager.InitJudgementData();
        Assert.Equal(
            (0.7f, 1, 0.6f),
            (manager.Judgements[2].Score, manager.Judgements[2].HpGauge, manager.Judgements[2].LeaderSkillGauge)
        );

        manager.ReceiveWebResponse(Json.Read<List<StageJudgement>>(reply));
        Assert.Equal("0:150 1:110 2:80 3:50", Windows);
        manager.ResetInGameJudgement();
        Assert.Equal(windows, Windows);
    }

    [Fact]
    public void All_values_of_a_judgement_from_the_server_are_applied()
    {
        var good = Json.Read<StageJudgement>(
            """{"judgment_score":0.5,"life_guard":-3,"leader_skill_gauge":0.25,"ms_time_delta":40}"""
        )!;
        manager.ReceiveWebResponse([new(), good, new(), new()]);
        manager.ResetInGameJudgement();
        var judgement = manager.Judgements[1];
        Assert.Equal(
            (0.5f, -3, 0.25f, 40),
            (judgement.Score, judgement.HpGauge, judgement.LeaderSkillGauge, judgement.MsTimeDelta)
        );
    }

    [Fact]
    public void Skills_change_a_time_window_until_the_play_ends()
    {
        manager.ResetInGameJudgement();
        var perfectPlus = manager.Judgements[3];
        perfectPlus.OverrideMsTimeDelta(15);
        perfectPlus.AddMsTimeDelta(10);
        Assert.Equal(16, perfectPlus.MsTimeDelta);
        perfectPlus.AddMsTimeDelta(20);
        Assert.Equal(18, perfectPlus.MsTimeDelta);
        perfectPlus.AddMsTimeDelta(-10);
        Assert.Equal(14, perfectPlus.MsTimeDelta);
        perfectPlus.ResetMsTimeDelta();
        Assert.Equal(49, perfectPlus.MsTimeDelta); // The last percentage stays.

        manager.ResetInGameJudgement();
        Assert.Equal(50, manager.Judgements[3].MsTimeDelta);
    }

    [Fact]
    public void Missing_or_incomplete_built_in_judgements_are_errors()
    {
        TestTables.Write(folder, "assets/Tables/judgement", "SCORE\n1\n1\n1\n");
        Assert.Equal(
            "Tables/judgement, it has 3 rows, and a play needs 4",
            Assert.Throws<TableException>(manager.InitJudgementData).Message
        );
        File.Delete(folder.File("assets/Tables/judgement.csv"));
        Assert.Equal(
            "ERROR: Resources/tables/judgement.csv not found.",
            Assert.Throws<FileNotFoundException>(manager.InitJudgementData).Message
        );
    }
}
