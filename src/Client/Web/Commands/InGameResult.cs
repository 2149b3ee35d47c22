namespace Velmora;

/// <summary>What a play came to, as every result command tells it.</summary>
public sealed record InGameResultData(
    [SortOrder(0)] uint AwesomePerfectCount,
    [SortOrder(1)] uint AwesomeCount,
    [SortOrder(2)] uint GoodCount,
    [SortOrder(3)] uint BreakCount,
    [SortOrder(4)] int Score,
    [SortOrder(5)] uint MaxCombo,
    [SortOrder(6)] int LeaderSkillCount,
    [SortOrder(7)] int HpPercentage,
    [SortOrder(8)] uint NormalNoteCount,
    [SortOrder(9)] uint LongNoteCount,
    [SortOrder(10)] uint FlickNoteCount,
    [SortOrder(11)] uint SlideNoteCount,
    [SortOrder(12)] int GoldStrike);

// What previews and results of all kinds of play have in common.
partial class WebRequest2
{
    /// <summary>Vibrato notes count as long ones.</summary>
    public static InGameResultData GatherInGameResult(IFinishedPlay play) => new(
        play.AwesomePerfectCount, play.AwesomeCount, play.GoodCount, play.BreakCount,
        play.Score, play.MaxCombo, play.LeaderSkillCount, (int)((float)play.HP / play.HPMax * 100f),
        play.NormalNoteCount, play.LongNoteCount + play.VibratoNoteCount, play.FlickNoteCount, play.SlideNoteCount,
        play.GoldStrike);

    /// <summary>The player's deck of the moment.</summary>
    static List<int[]> EquipCharacterInfo => WebResponseProcessor.vl2um?.DeckManager.GetDeck().OwnersAndStars() ?? [];
}
