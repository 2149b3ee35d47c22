using System.Diagnostics.CodeAnalysis;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The results of a play. Each mode sets the properties that it has; <see cref="SceneParam.MultiTemplateIndex"/>
/// selects the pages.
/// </summary>
public sealed class StageClearSceneParam : SceneParam
{
    // Values of MultiTemplateIndex. The default is a song.
    public const int Song = 0;
    public const int Rank = 1;
    public const int Story = 2;
    public const int Duel = 3;
    public const int Rehearsal = 4;
    public const int Adventure = 5;

    public StageClearSceneParam() { }

    /// <summary>Sets the properties that all modes have in common.</summary>
    [SetsRequiredMembers]
    public StageClearSceneParam(
        InGameSceneInitData stage,
        InGameScene.LoadedData play,
        JudgmentResultProcessor judgement
    )
    {
        // Live duels have the pages of quick play, so that the player can play the song again.
        StageKey =
            stage.StageKey.StageMode == StageModeType.LivePvp
                ? stage.StageKey with
                {
                    StageMode = StageModeType.Quick,
                    StageSubMode = StageSubModeType.Quick_Normal,
                }
                : stage.StageKey;
        StageData = stage.StageData;
        DeckData = stage.Deck;
        LeaderIndex = stage.LeaderIndex;
        JudgmentResult = judgement;
        TotalScore = play.Score;
        CharacterScore = [.. play.m_Program.characterSystemFeature.m_CharacterScore ?? []];
    }

    public required StageKey StageKey { get; init; }
    public required StageData StageData { get; init; }

    /// <summary>The four slots of the deck. An empty slot is null.</summary>
    public required IReadOnlyList<DeckListItem?> DeckData { get; init; }
    public int LeaderIndex { get; init; }

    public required JudgmentResultProcessor JudgmentResult { get; init; }
    public int TotalScore { get; init; }

    /// <summary>The part of <see cref="TotalScore"/> that each slot of the deck has scored.</summary>
    public IReadOnlyList<int> CharacterScore { get; init; } = [];

    /// <summary>
    /// The grade, or <see cref="ClassType.MaxClassType"/> if the mode has none. In adventures, this is the number of
    /// stars from 0 to 3.
    /// </summary>
    public ClassType Class { get; init; } = ClassType.MaxClassType;
    public bool Win { get; init; } = true;
    public bool IsNewRecord { get; init; }
    public bool FirstClear { get; init; }
    public bool ClearLegend { get; init; }

    // Rewards and progress.
    public AddExpToUserResult? ChangedUserExp { get; init; }

    /// <summary>
    /// The experience that each slot of the deck has gained, or null if the mode doesn't give any to stars.
    /// </summary>
    public IReadOnlyList<AddExpToCharacterResult?>? ChangedCharacterExp { get; init; }
    public bool IsCharacterExpBoost { get; init; }
    public int Gold { get; init; }

    /// <summary>The rewards, or null if the mode has none.</summary>
    public IReadOnlyList<Reward>? RewardList { get; init; }
    public QuickMissionResult? QuickMissionProcessResult { get; init; }
    public int BonusMissionCount { get; init; }
    public int SuddenMissionId { get; init; }
    public IReadOnlyList<Reward> SuddenMissionRewards { get; init; } = [];
    public PlayEventResultProcessor[]? PlayEventResultProc { get; init; }
    public RankUpResult? RankUpResult { get; init; }
    public PVPRankUpResult? PvpRankupResult { get; init; }

    // Auto-play.
    public bool IsNewOpenedAutoPlay { get; init; }
    public bool UsedAutoPlay { get; init; }
    public AutoPlayOption? autoPlayOptionData { get; init; }
}
