using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>What a quick play brought.</summary>
[SnakeCase]
public sealed class QuickResult
{
    public ClassType Judgment { get; set; }
    public List<Reward> RewardList { get; set; } = [];
    public int Gold { get; set; }
    public int UserExp { get; set; }
    public bool CharacterExpBooster { get; set; }
    public List<StarExp> CharacterExpList { get; set; } = [];
    public bool LevelUp { get; set; }
    public int Level { get; set; }
    public int IncExp { get; set; }
    public List<MissionCount> ProcessQuickMissionId { get; set; } = [];
    public List<MissionCount> CompleteQuickMissionId { get; set; } = [];
    public bool AllCompleteQuickMission { get; set; }
    public int BonusMission { get; set; }
    public int SuddenMissionId { get; set; }
    public List<Reward> SuddenMissionReward { get; set; } = [];
}

/// <summary>What a star learned.</summary>
[SnakeCase]
public sealed class StarExp
{
    public int CharacterInvenId { get; set; }
    public int Exp { get; set; }
}

/// <summary>A mission of the song just played, with its new count.</summary>
[SnakeCase]
public sealed class MissionCount
{
    public int QuickMissionId { get; set; }
    public int Count { get; set; }
}
