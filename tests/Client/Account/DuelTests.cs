/*
 * Checks what the server stores about a duel and its opponent when the duel is opened twice
 * without a result in between.
 */
using Velmora.Data;
using Rival = Velmora.Server.Rival;

namespace Velmora.Tests;

public sealed class DuelTests : IDisposable
{
    readonly AccountGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// A duel that is started again counts as lost first. The rating of an opponent whose account was deleted is only
    /// stored with the rival.
    /// </summary>
    [Fact]
    public void Starting_an_open_duel_again_keeps_the_new_rating_of_the_opponent()
    {
        const int sequence = 99;
        // The opponent has no account, so the changed rating has to be read from the rival.
        const int deletedAccount = 999_999;
        const int rating = 1000;
        game.Enter();
        // One byte is enough as a chart, because the song is never played.
        game.Online.Server.ReplaceChart("higher_than_night", "easy", [1]);
        game.Online.Server.UpdateAccounts(static player =>
            player.Put(
                new Rival
                {
                    Sequence = sequence,
                    SongId = 1,
                    Difficulty = StageDifficulty.SD_EASY,
                    OpponentGuid = deletedAccount,
                    OpponentElo = rating,
                }
            )
        );

        Assert.Empty(game.Online.Send(static request => request.pvpPreview(sequence)).ErrorCodes);
        // The second request finds the duel open and counts it as lost before opening it again.
        // This gives a PlayCount of 2 and lifts the opponent above 1000.
        Assert.Empty(game.Online.Send(static request => request.pvpPreview(sequence)).ErrorCodes);

        game.Online.Server.UpdateAccounts(static player =>
        {
            var rival = player.Find<Rival>(sequence)!;
            Assert.Equal((2, true), (rival.PlayCount, rival.PlayStatus));
            Assert.True(rival.OpponentElo > rating);
        });
    }
}
