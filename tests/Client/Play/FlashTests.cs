using Orrik.Foundation;
using SkiaSharp;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Measures the flashes of the whole screen in the quickest parts of the sample songs. More than three flashes of a
/// large area per second can cause seizures.
/// </summary>
public sealed class FlashTests : IDisposable
{
    const double FramesPerSecond = 30;
    const double MeasuredSeconds = 4;

    /// <summary>
    /// Shortest allowed time from one flash to the third one after it. More than a second is required. The rest is a
    /// margin, because screens and methods of measurement differ.
    /// </summary>
    const double MinSeriesSeconds = 1.3;

    readonly TestServer server = new(Repository.GeneratedContent);

    public void Dispose() => server.Dispose();

    /// <param name="start">The part of the song that is measured, in seconds.</param>
    /// <param name="maxDeviationMs">How inexactly the player hits the notes. From 130 ms on, many are missed.</param>
    [Theory]
    [InlineData("higher_than_night", StageDifficulty.SD_HARD, 12, 0)]
    [InlineData("rooftop_signal", StageDifficulty.SD_EXPERT, 24.5, 130)]
    [InlineData("thunder_sneakers", StageDifficulty.SD_EXPERT, 7, 0)]
    public void Large_areas_flash_at_most_three_times_per_second(
        string song,
        StageDifficulty difficulty,
        double start,
        double maxDeviationMs
    )
    {
        server.AddAccount(
            SampleAccount.Login,
            static player =>
            {
                SampleAccount.Fill(player);
                foreach (int songId in (int[])[4, 7])
                    player.Give(RewardType.RT_SONG, songId, 1);
            }
        );
        using var game = new StartedGame(server, GameDefine.ENUM_SCENE_QUICK_PLAY);
        var stage = VL2Util
            .tableDataManager!.QuickPlayManager.GetAllStageList()
            .Single(stage => stage.Song?.FileName == song && stage.Difficulty == difficulty);
        PlayFlowTests.StartPlay(
            VL2Util.userDataManager!.QuickPlayManager.GetStageData(stage.StageId)!,
            StageSubModeType.Quick_Normal
        );
        var player = PlayFlowTests.AwaitSong(game);
        player.m_Program.AddMaxHP(100_000);
        player.m_Program.RechargeHP();
        var keys = new KeyboardPlayer(player, maxDeviationMs);
        var flashes = FlashDetector.ForLuminance();
        var redFlashes = FlashDetector.ForRed();
        while (player.CurMsTime < (start + MeasuredSeconds) * 1000)
        {
            keys.RunUntil(player.CurMsTime + 1000 / FramesPerSecond);
            game.Step(1 / FramesPerSecond);
            if (player.CurMsTime < start * 1000)
                continue;
            using var image = game.Host.Snapshot(FlashDetector.Width, FlashDetector.Height)!;
            using var bitmap = SKBitmap.FromImage(image);
            var pixels = bitmap.Pixels;
            flashes.Add(pixels, player.CurMsTime / 1000.0);
            redFlashes.Add(pixels, player.CurMsTime / 1000.0);
        }
        Assert.InRange(flashes.ShortestSeries, MinSeriesSeconds, MeasuredSeconds);
        Assert.True(redFlashes.ShortestSeries > MinSeriesSeconds, $"Red: {redFlashes.ShortestSeries}");
    }
}
