using Velmora.Data;

namespace Velmora;

/// <summary>How far the player has come with a song.</summary>
public sealed class UserQuickPlaySong(int songId)
{
    public int SongId => songId;
    public Dictionary<StageDifficulty, UserQuickPlayStage> UserStages { get; private init; } = [];
    public StageState State { get; set; }

    /// <summary>Over all difficulties; -1 before the first record.</summary>
    public int ClearCount { get; private set; } = -1;

    public void CalculateClearCount() =>
        ClearCount = UserStages.Values.Sum(static stage => stage.Record?.ClearCount ?? 0);

    /// <summary>The same song, with the same records, in another state.</summary>
    public UserQuickPlaySong WithState(StageState state) =>
        new(songId)
        {
            UserStages = UserStages,
            ClearCount = ClearCount,
            State = state,
        };

    public override string ToString() => $"SongId:{SongId}, State:{State}";
}

/// <summary>The same of one of its charts. The game plays only what the player has played without a break.</summary>
public sealed class UserQuickPlayStage(
    IQuickPlayModeMapper playModeMapper,
    int songId,
    int normalTicketCount,
    int dungeonTicketCount
) : CommonUserStage
{
    public int SongId => songId;
    public override bool IsAutoplayEnabled => Record is { ClearType: >= PlayRecordRules.FullCombo };
    public override int RequiredTicketCount =>
        playModeMapper.CurrentPlayMode < 1 ? normalTicketCount : dungeonTicketCount;

    public override string ToString() => $"StageId:{StageId}, SongId:{SongId}, State:{State}";
}
