using Velmora.Data;

namespace Velmora;

/// <summary>Parameters of the popup with the player's scores on a chart.</summary>
public sealed class GrowthRecordPopupParam : PopupParam
{
    public required SongBase Song { get; init; }
    public StageDifficulty Difficulty { get; init; }
    public required GetQuickPlaySongHistoryListResponse WebResponse { get; init; }
    public Action? CloseAction { get; init; }
}

/// <summary>A play that is shown in the diagram.</summary>
/// <param name="BestRatio">Ratio of the score to the best one, from 0 to 1.</param>
public sealed record SongScoreHistoryModel(
    bool IsBestEntry,
    float BestRatio,
    StarDeckData DeckData,
    int Highscore,
    DateTime RecordDateTime,
    ClassType Grade
);

public sealed class GrowthRecordPopupInitData : PopupInitData
{
    public required GrowthRecordPopupParam Param { get; init; }

    /// <summary>The play with the best score, or null if there is none.</summary>
    public SongScoreHistoryModel? BestScoreEntry { get; init; }

    /// <summary>The plays, starting with the newest one.</summary>
    public required IReadOnlyList<SongScoreHistoryModel> ScoreHistoryEntries { get; init; }
}

public sealed class GrowthRecordPopupLoadingBlock : VL2PopupLoadingBlock
{
    /// <summary>The score of a full bar if the best score is unknown.</summary>
    const int DefaultBestScore = 1_000_000;

    public override PopupInitData MakePopupInitData(PopupParam? param)
    {
        var popupParam = (GrowthRecordPopupParam)param!;
        var chart = tableDataManager.SongManager.GetSongPatternBase(popupParam.Song.SongId, popupParam.Difficulty);
        var plays = popupParam.WebResponse.PlaySongHistoryList;
        var best = plays.Count > 0 ? popupParam.WebResponse.PlaySongMaxScoreInfo : null;
        int bestScore = best?.Score ?? DefaultBestScore;
        return new GrowthRecordPopupInitData
        {
            Param = popupParam,
            BestScoreEntry = best == null ? null : CreateModel(best, isBest: true, bestRatio: 1),
            ScoreHistoryEntries = [.. plays.Select(play => CreateModel(play, isBest: false, GetRatio(play.Score)))],
        };

        float GetRatio(int score) => bestScore > 0 ? Math.Clamp((float)score / bestScore, 0, 1) : 0;

        SongScoreHistoryModel CreateModel(PlaySongHistory play, bool isBest, float bestRatio) =>
            new(
                isBest,
                bestRatio,
                userDataManager.DeckManager.CreateDummyDeck(play.CharacterInvenList, (StatType)play.LeaderCharacter),
                play.Score,
                play.RegisterDate,
                ConvertGrade(play.Grade, chart, play.Score)
            );
    }

    /// <summary>
    /// Converts a grade of the server, which starts at 1. If it is missing, the grade is derived from the score.
    /// </summary>
    public static ClassType ConvertGrade(int grade, SongPatternBase? chart, int score)
    {
        if (grade != 0)
            return (ClassType)(grade - 1);
        if (chart == null)
            return ClassType.MaxClassType;
        if (score >= chart.scoreBaseForSS)
            return ClassType.ClassSS;
        if (score >= chart.scoreBaseForS)
            return ClassType.ClassS;
        if (score >= chart.scoreBaseForA)
            return ClassType.ClassA;
        return score >= chart.scoreBaseForB ? ClassType.ClassB : ClassType.ClassC;
    }
}
