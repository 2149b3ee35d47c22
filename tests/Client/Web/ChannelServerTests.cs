/*
 * Plays songs through an OnlineGame, which joins the client to the real server code, and compares
 * the replies with the client's own state. The tests move the game's clock to choose which channel
 * is open. Preview starts a song in a channel and Finish reports its result, while GetRival and
 * GetStamina ask the server anew at each call.
 */
using System.Text.Json;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Plays in the daily channels and against rivals, with the real game server.</summary>
public sealed class ChannelServerTests : IDisposable
{
    // The IDs of the channels. They give gold, experience for the stars, and pieces of a star.
    const int Gold = 1;
    const int StudyHour = 2;
    const int Piece = 3;

    /// <summary>
    /// xUnit creates a new instance for each test and each row of data, so a changed clock or a
    /// beaten rival does not carry over.
    /// </summary>
    readonly OnlineGame game = new();

    public ChannelServerTests() => game.Login("somebody");

    public void Dispose() => game.Dispose();

    /// <summary>The list in the game must show the same channel as open in which the server allows plays.</summary>
    [Theory]
    [InlineData(0, StudyHour)] // Friday.
    [InlineData(1, Piece)]
    [InlineData(2, Gold)]
    [InlineData(3, Gold)]
    [InlineData(4, StudyHour)]
    [InlineData(5, Piece)]
    [InlineData(6, Gold)]
    public void Exactly_one_channel_is_open_each_day(int days, int openChannel)
    {
        // Day 0 is a Friday, so the seven rows cover a whole week. For example, 4 days later is
        // Tuesday, when StudyHour is open again.
        game.Clock.Time += TimeSpan.FromDays(days);
        var list = game.Send(static request => request.getQuickDungeonList())[WebProtocol.getQuickDungeonList];
        Assert.Equal(
            [openChannel],
            list.GetProperty("dungeonList")
                .EnumerateArray()
                .Where(static entry => entry.GetProperty("openYN").GetString() == "Y")
                .Select(static entry => entry.GetProperty("dungeon_id").GetInt32())
        );
        // The client keeps all three channels in its list, whichever of them is open.
        Assert.Equal(3, game.Player.QuickPlayManager.GetQuickDungeonList().Count);
        // 9 is not a channel in the list, and must be refused with the same error as a closed one.
        // The open channel must give no error at all.
        foreach (int channel in (int[])[Gold, StudyHour, Piece, 9])
            Assert.Equal(channel == openChannel ? [] : [ErrorCodes.SongListClosed], Preview(channel).ErrorCodes);
    }

    /// <summary>The channel closes during the song, which must not cost the player the reward.</summary>
    [Fact]
    public void A_channel_has_its_own_cost_and_reward()
    {
        // One day after the start, Piece is the open channel.
        game.Clock.Time += TimeSpan.FromDays(1);
        // Read after the clock has moved, so that only the cost of the preview lies between the
        // two readings.
        int staminaBefore = GetStamina();
        Preview(Piece);
        Assert.Equal(staminaBefore - 8, GetStamina());
        // Now Gold is open and Piece is closed, but the song that was started in Piece can still
        // be finished.
        game.Clock.Time += TimeSpan.FromDays(1);
        // The reward is compared as type, ID and amount: 3 pieces with the ID 107. Other rewards
        // may be in the list too.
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

    /// <summary>The first rival appears after the first song, and has to be beaten by a combo of 50.</summary>
    [Fact]
    public void A_rival_stays_until_the_player_has_beaten_them()
    {
        // The ID 0 means that there is no rival yet.
        Assert.Equal(0, GetRival().GetProperty("sudden_mission_id").GetInt32());
        // This combo would be enough to beat the first rival, but it doesn't count, because the
        // rival only appears after this song.
        game.Play(1, new() { MaxCombo = 50 });
        var firstRival = GetRival();
        Assert.Equal(
            (1, true),
            (
                firstRival.GetProperty("sudden_mission_id").GetInt32(),
                firstRival.GetProperty("target_nickname").GetString() != ""
            )
        );

        // 49 is one short of the combo needed. The result then has the ID 0, although the rival is
        // still there.
        Assert.Equal(0, game.Play(1, new() { MaxCombo = 49 }).GetProperty("sudden_mission_id").GetInt32());
        // Comparing the whole JSON text shows that the nickname and all other members have stayed
        // the same too.
        Assert.Equal(firstRival.ToString(), GetRival().ToString());

        // Taken from the client's player, not from a reply, so the test also shows that the client
        // books the 10 gems of the reward.
        int gems = game.Player.User.PrismPoint;
        var result = game.Play(1, new() { MaxCombo = 50 });
        Assert.Equal(
            (1, 1),
            (
                result.GetProperty("sudden_mission_id").GetInt32(),
                result.GetProperty("sudden_mission_reward").GetArrayLength()
            )
        );
        Assert.Equal(gems + 10, game.Player.User.PrismPoint);
        Assert.Equal(2, GetRival().GetProperty("sudden_mission_id").GetInt32());
    }

    /// <summary>
    /// Clone detaches the element from its JSON document, so that an earlier rival can still be
    /// read and compared after later requests.
    /// </summary>
    JsonElement GetRival() =>
        game.Send(static request => request.getSuddenMission())[WebProtocol.getSuddenMission].Clone();

    int GetStamina() =>
        game.Send(static request => request.getStaminaInfo())[WebProtocol.getStaminaInfo]
            .GetProperty("stamina")
            .GetInt32();

    CommandResults Preview(int channel) =>
        game.Send(
            WebProtocol.quickPreview,
            new QuickPreviewRequest(
                1,
                "easy",
                new(OnlineGame.CreateDeck(), 1),
                AutoPlay: false,
                IsRetry: false,
                channel
            )
        );

    /// <summary>
    /// The game token comes from the static IngameBridgeData and not from a parameter, so a test
    /// calls Preview for the song first.
    /// </summary>
    JsonElement Finish(int channel, SamplePlay play) =>
        game.Send(
            WebProtocol.quickResult,
            new QuickResultRequest(
                1,
                "easy",
                new(
                    new(OnlineGame.CreateDeck(), 1),
                    WebRequest2.GatherInGameResult(play),
                    IngameBridgeData.m_GameToken,
                    Clear: true
                ),
                AutoPlay: false,
                [],
                channel
            )
        )[WebProtocol.quickResult];
}
