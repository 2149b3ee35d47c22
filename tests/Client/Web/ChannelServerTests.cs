using System.Text.Json;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Channels and rivals as the real server runs them.</summary>
public sealed class ChannelServerTests : IDisposable
{
    const int Gold = 1;
    const int Pemi = 2;
    const int Piece = 3;

    readonly OnlineGame game = new();

    public ChannelServerTests() => game.Login("somebody");

    public void Dispose() => game.Dispose();

    /// <summary>Some channel is open on each day of the week, and the game sees the same one as the server.</summary>
    [Theory]
    [InlineData(0, Pemi)] // a Friday
    [InlineData(1, Piece)]
    [InlineData(2, Gold)]
    [InlineData(3, Gold)]
    [InlineData(4, Pemi)]
    [InlineData(5, Piece)]
    [InlineData(6, Gold)]
    public void OneChannelIsAlwaysOpen(int days, int open)
    {
        game.Clock.Time += TimeSpan.FromDays(days);
        var list = game.Ask(static request => request.getQuickDungeonList())[WebProtocol.getQuickDungeonList];
        Assert.Equal(
            [open],
            list.GetProperty("dungeonList")
                .EnumerateArray()
                .Where(static one => one.GetProperty("openYN").GetString() == "Y")
                .Select(static one => one.GetProperty("dungeon_id").GetInt32())
        );
        Assert.Equal(3, game.Player.QuickPlayManager.GetQuickDungeonList().Count);
        foreach (int channel in (int[])[Gold, Pemi, Piece, 9])
            Assert.Equal(channel == open ? [] : ["SVC.01045"], Preview(channel).Refused);
    }

    /// <summary>A song that began in time still brings its gift when the channel has closed meanwhile.</summary>
    [Fact]
    public void AChannelHasItsOwnPriceAndGift()
    {
        game.Clock.Time += TimeSpan.FromDays(1);
        int before = Stamina();
        Preview(Piece);
        Assert.Equal(before - 8, Stamina());
        game.Clock.Time += TimeSpan.FromDays(1);
        var rewards = Finish(Piece, new() { Score = 50_000 }).GetProperty("reward_list").EnumerateArray();
        Assert.Contains(
            rewards,
            static reward =>
                (
                    reward.GetProperty("type").GetInt32(),
                    reward.GetProperty("id").GetInt32(),
                    reward.GetProperty("value").GetInt32()
                ) == ((int)RewardType.RT_CHARACTER_PIECE, 107, 3)
        );
    }

    [Fact]
    public void ARivalStaysUntilSheIsBeaten()
    {
        var first = Rival();
        Assert.Equal(
            (1, true),
            (first.GetProperty("sudden_mission_id").GetInt32(), first.GetProperty("target_nickname").GetString() != "")
        );

        Assert.Equal(0, game.Play(1, new() { MaxCombo = 49 }).GetProperty("sudden_mission_id").GetInt32());
        Assert.Equal(first.ToString(), Rival().ToString());

        int gems = game.Player.User.PrismPoint;
        var won = game.Play(1, new() { MaxCombo = 50 });
        Assert.Equal(
            (1, 1),
            (won.GetProperty("sudden_mission_id").GetInt32(), won.GetProperty("sudden_mission_reward").GetArrayLength())
        );
        Assert.Equal(gems + 10, game.Player.User.PrismPoint);
        Assert.Equal(2, Rival().GetProperty("sudden_mission_id").GetInt32());
    }

    JsonElement Rival() => game.Ask(static request => request.getSuddenMission())[WebProtocol.getSuddenMission].Clone();

    int Stamina() =>
        game.Ask(static request => request.getStaminaInfo())[WebProtocol.getStaminaInfo]
            .GetProperty("stamina")
            .GetInt32();

    Results Preview(int channel) =>
        game.Ask(
            WebProtocol.quickPreview,
            new QuickPreviewRequest(1, "easy", new(OnlineGame.Deck(), 1), AutoPlay: false, IsRetry: false, channel)
        );

    JsonElement Finish(int channel, Figures figures) =>
        game.Ask(
            WebProtocol.quickResult,
            new QuickResultRequest(
                1,
                "easy",
                new(
                    new(OnlineGame.Deck(), 1),
                    WebRequest2.GatherInGameResult(figures),
                    IngameBridgeData.m_GameToken,
                    Clear: true
                ),
                AutoPlay: false,
                [],
                channel
            )
        )[WebProtocol.quickResult];
}
