using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The completed quests of the main story.</summary>
[SnakeCase]
public sealed class GetMainQuestRecordResponse
{
    public List<MainQuestRecord> MainQuestRecordList { get; set; } = [];
}

/// <summary>A completed quest of the main story.</summary>
[SnakeCase]
public class MainQuestRecord
{
    public int MainQuestId { get; set; }
}

/// <summary>
/// The reply to a command that starts a quest. Unlike the replies for other plays, it contains no token.
/// </summary>
[SnakeCase]
public sealed class MainQuestPreviewResponse : GetPatternUrlResponse
{
    public bool Status { get; set; }
}

/// <summary>The rewards of a completed quest.</summary>
[SnakeCase]
public sealed class MainQuestResultResponse : StatusResponse, IMainQuestRewardProcess
{
    public List<Reward> RewardList { get; set; } = [];
    public int UserExp { get; set; }
    public bool LevelUp { get; set; }
    public int Level { get; set; }
    public int IncExp { get; set; }
}
