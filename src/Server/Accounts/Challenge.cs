using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// A mission to beat a rival in quick play. It stays open until the player succeeds. Then the next one follows.
/// </summary>
public sealed class Challenge : IAccountRecord
{
    static string IAccountRecord.Kind => "challenge";
    long IAccountRecord.Id => 0;

    public int MissionId { get; set; }

    /// <summary>Account ID of the invented player to beat; 0 if the challenge is completed.</summary>
    public int Rival { get; set; }

    /// <summary>Returns the result of a play that counts for a type of mission.</summary>
    public static int GetResult(GoalType goal, Tally tally) =>
        goal switch
        {
            GoalType.GT_COMBO => tally.MaxCombo,
            GoalType.GT_SCORE => tally.Score,
            GoalType.GT_PERFECT => tally.AwesomePlus + tally.Awesome,
            _ => 0,
        };
}
