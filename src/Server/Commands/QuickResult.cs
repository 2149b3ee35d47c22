using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>The reply to the result of a single song or a live duel.</summary>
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

/// <summary>The experience that a star has gained.</summary>
[SnakeCase]
public sealed class StarExp
{
    public int CharacterInvenId { get; set; }
    public int Exp { get; set; }
}

/// <summary>The new count of a mission of the song.</summary>
[SnakeCase]
public sealed class MissionCount
{
    public int QuickMissionId { get; set; }
    public int Count { get; set; }
}
