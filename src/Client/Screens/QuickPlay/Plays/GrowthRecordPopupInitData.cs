using Velmora.Data;

namespace Velmora;

/// <summary>The plays of a chart as the server remembers them.</summary>
public sealed class GrowthRecordPopupParam : PopupParam
{
    public required SongBase Song { get; init; }
    public StageDifficulty Difficulty { get; init; }
    public required GetQuickPlaySongHistoryListResponse WebResponse { get; init; }
    public Action? CloseAction { get; init; }
}

/// <summary>One of them.</summary>
/// <param name="BestRatio">Its score as a share of the best.</param>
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

    /// <summary>Null when nobody knows it.</summary>
    public SongScoreHistoryModel? BestScoreEntry { get; init; }

    /// <summary>The newest first.</summary>
    public required IReadOnlyList<SongScoreHistoryModel> ScoreHistoryEntries { get; init; }
}

public sealed class GrowthRecordPopupLoadingBlock : VL2PopupLoadingBlock
{
    /// <summary>What fills a bar while no best play is known.</summary>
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

    /// <summary>The class counts from 1; where it is missing, the score tells it.</summary>
    public static ClassType ConvertGrade(int grade, SongPatternBase? chart, int score) =>
        grade != 0 ? (ClassType)(grade - 1)
        : chart == null ? ClassType.MaxClassType
        : score >= chart.scoreBaseForSS ? ClassType.ClassSS
        : score >= chart.scoreBaseForS ? ClassType.ClassS
        : score >= chart.scoreBaseForA ? ClassType.ClassA
        : score >= chart.scoreBaseForB ? ClassType.ClassB
        : ClassType.ClassC;
}
