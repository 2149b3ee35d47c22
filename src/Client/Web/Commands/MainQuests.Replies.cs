using Orrik.Foundation;

namespace Velmora;

/// <summary>The quests of the story that are done.</summary>
[SnakeCase]
public sealed class GetMainQuestRecordResponse
{
    public List<MainQuestRecord>? MainQuestRecordList { get; set; }
}

/// <summary>One of them.</summary>
[SnakeCase]
public sealed class MainQuestRecord
{
    public int MainQuestId { get; set; }
}

/// <summary>Where the chart of a quest can be fetched once; such a play has no token.</summary>
[SnakeCase]
public sealed class MainQuestPreviewResponse : GetPatternUrlResponse
{
    public bool Status { get; set; }
}

/// <summary>What a quest earned.</summary>
[SnakeCase]
public sealed class MainQuestResultResponse : StatusResponse, IMainQuestRewardProcess
{
    public List<Reward>? RewardList { get; set; }
    public int UserExp { get; set; }
    public bool LevelUp { get; set; }
    public int Level { get; set; }
    public int IncExp { get; set; }
}
