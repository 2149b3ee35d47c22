using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// A rival whose record the player is asked to beat. She stays until that is done; then comes the next one.
/// </summary>
public sealed class Challenge : IAccountRecord
{
    static string IAccountRecord.Kind => "challenge";
    long IAccountRecord.Id => 0;

    public int MissionId { get; set; }
    public int Rival { get; set; }

    /// <summary>How much of what the mission asks for was reached in a play.</summary>
    public static int GetResult(GoalType goal, Tally tally) =>
        goal switch
        {
            GoalType.GT_COMBO => tally.MaxCombo,
            GoalType.GT_SCORE => tally.Score,
            GoalType.GT_PERFECT => tally.AwesomePlus + tally.Awesome,
            _ => 0,
        };
}
