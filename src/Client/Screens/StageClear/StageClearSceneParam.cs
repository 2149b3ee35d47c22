using System.Diagnostics.CodeAnalysis;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// What became of a play. Each mode fills in what it has; <see cref="SceneParam.MultiTemplateIndex"/> chooses its
/// pages.
/// </summary>
public sealed class StageClearSceneParam : SceneParam
{
    /// <summary>The layouts; without one it is a song.</summary>
    public const int Song = 0;
    public const int Rank = 1;
    public const int Story = 2;
    public const int Duel = 3;
    public const int Rehearsal = 4;
    public const int Adventure = 5;

    public StageClearSceneParam() { }

    /// <summary>What every play tells.</summary>
    [SetsRequiredMembers]
    public StageClearSceneParam(
        InGameSceneInitData stage,
        InGameScene.LoadedData play,
        JudgmentResultProcessor judgement
    )
    {
        // A live duel is shown like a song, and the same song can be played again.
        StageKey =
            stage.StageKey.StageMode == StageModeType.LivePvp
                ? stage.StageKey with
                {
                    StageMode = StageModeType.Quick,
                    StageSubMode = StageSubModeType.Quick_Normal,
                }
                : stage.StageKey;
        (StageData, DeckData, LeaderIndex, JudgmentResult) = (
            stage.StageData,
            stage.Deck,
            stage.LeaderIndex,
            judgement
        );
        (TotalScore, CharacterScore) = (play.Score, [.. play.m_Program.characterSystemFeature.m_CharacterScore ?? []]);
    }

    public required StageKey StageKey { get; init; }
    public required StageData StageData { get; init; }

    /// <summary>The four slots; an empty one is null.</summary>
    public required IReadOnlyList<DeckListItem?> DeckData { get; init; }
    public int LeaderIndex { get; init; }

    public required JudgmentResultProcessor JudgmentResult { get; init; }
    public int TotalScore { get; init; }

    /// <summary>What each slot earned of it.</summary>
    public IReadOnlyList<int> CharacterScore { get; init; } = [];

    /// <summary>
    /// In adventures the number of stars, from 0 to 3; <see cref="ClassType.MaxClassType"/> where there is no grade.
    /// </summary>
    public ClassType Class { get; init; } = ClassType.MaxClassType;
    public bool Win { get; init; } = true;
    public bool IsNewRecord { get; init; }
    public bool FirstClear { get; init; }
    public bool ClearLegend { get; init; }

    // What it brought.
    public AddExpToUserResult? ChangedUserExp { get; init; }

    /// <summary>By slot; null where nobody learned anything.</summary>
    public IReadOnlyList<AddExpToCharacterResult?>? ChangedCharacterExp { get; init; }
    public bool IsCharacterExpBoost { get; init; }
    public int Gold { get; init; }

    /// <summary>Null where the mode gives none.</summary>
    public IReadOnlyList<Reward>? RewardList { get; init; }
    public QuickMissionResult? QuickMissionProcessResult { get; init; }
    public int BonusMissionCount { get; init; }
    public int SuddenMissionId { get; init; }
    public IReadOnlyList<Reward> SuddenMissionRewards { get; init; } = [];
    public PlayEventResultProcessor[]? PlayEventResultProc { get; init; }
    public RankUpResult? RankUpResult { get; init; }
    public PVPRankUpResult? PvpRankupResult { get; init; }

    // The game played by itself, or may from now on.
    public bool IsNewOpenedAutoPlay { get; init; }
    public bool UsedAutoPlay { get; init; }
    public AutoPlayOption? autoPlayOptionData { get; init; }
}
