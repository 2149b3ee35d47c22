using Velmora.Data;
using Rival = Velmora.Server.Rival;

namespace Velmora.Tests;

public sealed class DuelTests : IDisposable
{
    readonly AccountGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// It counts as lost first. Where the opponent's account is gone, her rating stands with the rival alone.
    /// </summary>
    [Fact]
    public void A_duel_that_begins_again_keeps_the_opponents_new_rating()
    {
        const int sequence = 99;
        const int goneAccount = 999_999;
        const int rating = 1000;
        game.Enter();
        game.Online.Server.PutChart("higher_than_night", "easy", [1]);
        game.Online.Server.Change(static player =>
            player.Put(
                new Rival
                {
                    Sequence = sequence,
                    SongId = 1,
                    Difficulty = StageDifficulty.SD_EASY,
                    MatchGuid = goneAccount,
                    MatchElo = rating,
                }
            )
        );

        Assert.Empty(game.Online.Ask(static request => request.pvpPreview(sequence)).Refused);
        Assert.Empty(game.Online.Ask(static request => request.pvpPreview(sequence)).Refused);

        game.Online.Server.Change(static player =>
        {
            var rival = player.Find<Rival>(sequence)!;
            Assert.Equal((2, true), (rival.PlayCount, rival.PlayStatus));
            Assert.True(rival.MatchElo > rating);
        });
    }
}
