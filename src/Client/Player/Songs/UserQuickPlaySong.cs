using Velmora.Data;

namespace Velmora;

/// <summary>The player's progress on a song.</summary>
public sealed class UserQuickPlaySong(int songId)
{
    public int SongId => songId;
    public Dictionary<StageDifficulty, UserQuickPlayStage> UserStages { get; private init; } = [];
    public StageState State { get; set; }

    /// <summary>Number of clears at all difficulties. -1 if the server hasn't sent any records of the song.</summary>
    public int ClearCount { get; private set; } = -1;

    public void CalculateClearCount() =>
        ClearCount = UserStages.Values.Sum(static stage => stage.Record?.ClearCount ?? 0);

    /// <summary>Returns a copy in another state, which shares the stages and their records with this one.</summary>
    public UserQuickPlaySong WithState(StageState state) =>
        new(songId)
        {
            UserStages = UserStages,
            ClearCount = ClearCount,
            State = state,
        };

    public override string ToString() => $"SongId:{SongId}, State:{State}";
}

/// <summary>
/// The player's progress on one difficulty of a song. Auto-play is available after a full combo.
/// </summary>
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
