namespace Velmora;

/// <summary>What the stars' skills do to a play.</summary>
public sealed partial class SkillSystemFeature(VLProgram program) : VLProgramFeatureBase(program)
{
    readonly int[] notePerformanceMultipliers = [100, 100, 100, 100, 100];

    /// <summary>In percent.</summary>
    public int GetPerformanceMultiplier(NotePerformanceType type) => type < NotePerformanceType.MAX ? notePerformanceMultipliers[(int)type] : 100;
}
