namespace Velmora;

/// <summary>The stars of a play, each with her owner, and the slot that leads, from 1.</summary>
public sealed record PlayDeck([SortOrder(0)] List<int[]> EquipCharacterInfo, [SortOrder(1)] int LeaderIdx);

/// <summary>What the notes of a play came to.</summary>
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
    [SortOrder(12)] int GoldStrike
);

/// <summary>A play that is over, as every result command tells it.</summary>
public sealed record PlayOutcome(
    [SortOrder(0), FlattenCompound] PlayDeck Deck,
    [SortOrder(1), FlattenCompound] InGameResultData Result,
    [SortOrder(2)] string? GameToken,
    [SortOrder(3)] bool Clear
);

// What previews and results of all kinds of play have in common.
partial class WebRequest2
{
    /// <summary>Vibrato notes count as long ones.</summary>
    public static InGameResultData GatherInGameResult(IFinishedPlay play) =>
        new(
            play.AwesomePerfectCount,
            play.AwesomeCount,
            play.GoodCount,
            play.BreakCount,
            play.Score,
            play.MaxCombo,
            play.LeaderSkillCount,
            (int)((float)play.HP / play.HPMax * 100f),
            play.NormalNoteCount,
            play.LongNoteCount + play.VibratoNoteCount,
            play.FlickNoteCount,
            play.SlideNoteCount,
            play.GoldStrike
        );

    static PlayOutcome CreateOutcome(IFinishedPlay play, bool clear) =>
        new(GetCurrentDeck(play.LeaderIndex + 1), GatherInGameResult(play), IngameBridgeData.m_GameToken, clear);

    /// <summary>The player's deck of the moment. Before a play the server doesn't ask who leads.</summary>
    static PlayDeck GetCurrentDeck(int leaderSlot = 1) =>
        new(WebResponseProcessor.vl2um?.DeckManager.GetDeck().ToOwnerStarPairs() ?? [], leaderSlot);
}
