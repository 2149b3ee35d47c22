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
        var plays = popupParam.WebResponse.PlaySongHistoryList ?? [];
        var best = plays.Count > 0 ? popupParam.WebResponse.PlaySongMaxScoreInfo : null;
        int bestScore = best?.Score ?? DefaultBestScore;
        return new GrowthRecordPopupInitData
        {
            Param = popupParam,
            BestScoreEntry = best == null ? null : GetRatio(best, score: true),
            ScoreHistoryEntries = [.. plays.Select(play => GetRatio(play, score: false))],
        };

        SongScoreHistoryModel GetRatio(PlaySongHistory play, bool score) =>
            new(
                score,
                score ? 1
                    : bestScore > 0 ? Math.Clamp((float)play.Score / bestScore, 0, 1)
                    : 0,
                userDataManager.DeckManager.CreateDummyDeck(
                    play.CharacterInvenList ?? [],
                    (StatType)play.LeaderCharacter
                ),
                play.Score,
                play.RegisterDate,
                ConvertGrade(
                    play.Grade,
                    tableDataManager.SongManager.GetSongPatternBase(popupParam.Song.SongId, popupParam.Difficulty),
                    play.Score
                )
            );
    }

    /// <summary>
    /// Converts a grade of the server, which starts at 1. If it is missing, the grade is derived from the score.
    /// </summary>
    public static ClassType ConvertGrade(int grade, SongPatternBase? chart, int score) =>
        grade != 0 ? (ClassType)(grade - 1)
        : chart == null ? ClassType.MaxClassType
        : score >= chart.scoreBaseForSS ? ClassType.ClassSS
        : score >= chart.scoreBaseForS ? ClassType.ClassS
        : score >= chart.scoreBaseForA ? ClassType.ClassA
        : score >= chart.scoreBaseForB ? ClassType.ClassB
        : ClassType.ClassC;
}
