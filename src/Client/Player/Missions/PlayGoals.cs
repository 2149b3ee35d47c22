using Velmora.Data;

namespace Velmora;

/// <summary>Creates the conditions that missions count after a play.</summary>
static class PlayGoals
{
    /// <param name="isFirstClear">Whether the song was cleared for the first time.</param>
    public static IEnumerable<QuestCondition> GetConditions(IPlayedStage play, bool isFirstClear) =>
        new PlaySummary
        {
            Mode = play.StageMode,
            SongId = play.CurrentStage.SongId,
            SongElement = play.CurrentStage.Song?.Element ?? ElementType.EL_NONE,
            Difficulty = play.CurrentStage.Difficulty,
            Stars = play
                .Deck.OfType<DeckListItem>()
                .Select(static star => (star.GetElement(), star.CharacterData?.SkillData?.SkillBase)),
            IsGameOver = play.IsGameOver,
            IsAutoPlay = play.IsAutoPlay,
            IsContinued = play.IsContinuePlay,
            IsRevenge = play.IsPvpRevenge,
            IsHighScore = play.IsHighScore,
            IsFirstClear = isFirstClear,
            Score = play.Score,
            MaxCombo = (int)play.MaxCombo,
            PerfectPlus = (int)play.AwesomePerfectCount,
            Perfect = (int)play.AwesomeCount,
            Good = (int)play.GoodCount,
            Break = (int)play.BreakCount,
            Notes = play.CurrentStage.CurrentPattern?.NoteCountBase,
        }.ToQuestConditions();
}
