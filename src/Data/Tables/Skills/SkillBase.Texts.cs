using Orrik.Foundation;

namespace Velmora.Data;

// Values that come from other tables of the skills.
partial class SkillBase
{
    ISkillLevelMapper? levels;

    /// <summary>The texts of the skill. They are empty if the table has none.</summary>
    public SkillDescription SkillDescription { get; private set; } = new();

    public string SkillName => SkillDescription.Name;

    /// <summary>
    /// Returns what the skill does for a member of the deck. The values replace "{0}", "{1}" and so on.
    /// </summary>
    public string GetSkillDescription(ReadOnlySpan<object?> values) => SkillDescription.Detail.Fill(values);

    /// <summary>
    /// Returns what the skill does for the leader of the deck. The values replace "{0}", "{1}" and so on.
    /// </summary>
    public string GetLeaderSkillDescription(ReadOnlySpan<object?> values) => SkillDescription.LeaderDetail.Fill(values);

    /// <summary>
    /// Returns what the skill does in its own game mode, in the same words as for a leader. The values replace "{0}",
    /// "{1}" and so on.
    /// </summary>
    public string GetModeSkillDescription(ReadOnlySpan<object?> values) => GetLeaderSkillDescription(values);

    public SkillLevelBase? GetSkillLevelBase(int level) => levels?.GetSkillLevel(Id, level);

    internal void Link(SkillDescription? description, ISkillLevelMapper levels)
    {
        SkillDescription = description ?? new();
        this.levels = levels;
    }
}
