using Orrik.Foundation;

namespace Velmora.Data;

// What other tables tell about a skill.
partial class SkillBase
{
    ISkillLevelMapper? levels;

    /// <summary>Empty texts for a skill that has none.</summary>
    public SkillDescription SkillDescription { get; private set; } = new();

    public string SkillName => SkillDescription.Name;

    /// <summary>What a member of the deck does with it, with these values in place of "{0}", "{1}" ...</summary>
    public string GetSkillDescription(ReadOnlySpan<object?> values) => SkillDescription.Detail.Fill(values);

    /// <summary>The same for the leader.</summary>
    public string GetLeaderSkillDescription(ReadOnlySpan<object?> values) => SkillDescription.LeaderDetail.Fill(values);

    /// <summary>In the skill's own mode every star does what a leader does.</summary>
    public string GetModeSkillDescription(ReadOnlySpan<object?> values) => GetLeaderSkillDescription(values);

    public SkillLevelBase? GetSkillLevelBase(int level) => levels?.GetSkillLevel(Id, level);

    internal void Link(SkillDescription? description, ISkillLevelMapper levels) =>
        (SkillDescription, this.levels) = (description ?? new(), levels);
}
