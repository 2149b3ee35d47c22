namespace Velmora;

/// <summary>The skill of a star, with what her costume adds.</summary>
public sealed partial class SkillData;
