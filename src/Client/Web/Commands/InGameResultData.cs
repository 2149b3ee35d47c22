namespace Velmora;

/// <summary>The deck of a play.</summary>
/// <param name="EquipCharacterInfo">
/// For each slot, the account ID of the star's owner and the ID of the star, or two zeros for an empty slot.
/// </param>
/// <param name="LeaderIdx">The slot of the leader, counted from 1.</param>
public sealed record PlayDeck([SortOrder(0)] List<int[]> EquipCharacterInfo, [SortOrder(1)] int LeaderIdx);

/// <summary>
/// The score of a play, and how the notes were hit. The server reads the values in the order of its record
/// <c>Tally</c>.
/// </summary>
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

/// <summary>
/// The values of a finished play that are sent in all game modes. The server reads them in the order of its record
/// <c>Outcome</c>.
/// </summary>
public sealed record PlayOutcome(
    [SortOrder(0), FlattenCompound] PlayDeck Deck,
    [SortOrder(1), FlattenCompound] InGameResultData Result,
    [SortOrder(2)] string? GameToken,
    [SortOrder(3)] bool Clear
);

// Creates the values that are sent at the start and at the end of a play in all game modes.
partial class WebRequest2
{
    /// <summary>Returns the result of a play. Vibrato notes are added to the long notes.</summary>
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

    /// <summary>
    /// Returns the player's current deck. The leader only matters for the result, so it can be omitted at the start.
    /// </summary>
    static PlayDeck GetCurrentDeck(int leaderSlot = 1) =>
        new(WebResponseProcessor.vl2um?.DeckManager.GetDeck().ToOwnerStarPairs() ?? [], leaderSlot);
}
