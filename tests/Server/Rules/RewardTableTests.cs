using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Tests that the tables of rewards and levels encourage players to go on.</summary>
public sealed class RewardTableTests : AccountTests
{
    /// <summary>Grade B on a difficulty brings at least as much as grade A on the easier one.</summary>
    [Theory]
    [InlineData(StageDifficulty.SD_EASY, StageDifficulty.SD_NORMAL)]
    [InlineData(StageDifficulty.SD_NORMAL, StageDifficulty.SD_HARD)]
    [InlineData(StageDifficulty.SD_HARD, StageDifficulty.SD_EXPERT)]
    [InlineData(StageDifficulty.SD_EXPERT, StageDifficulty.SD_SC)]
    public void Harder_songs_pay_more(StageDifficulty easier, StageDifficulty harder)
    {
        var usual = Server.GameData.GetPlayReward(easier, ClassType.ClassA);
        var better = Server.GameData.GetPlayReward(harder, ClassType.ClassB);
        Assert.True(better.Exp >= usual.Exp && better.Gold >= usual.Gold && better.StarExp >= usual.StarExp);
    }

    [Fact]
    public void Each_level_takes_longer_than_the_one_before()
    {
        var levels = Enumerable.Range(1, 59).Select(Server.GameData.Tables.UserExpLoader.GetUserExp).ToList();
        Assert.Equal(levels.Order().Distinct(), levels);
    }
}
