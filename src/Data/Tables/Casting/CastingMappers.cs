namespace Velmora.Data;

public interface IGachaMapper
{
    GachaBase? GetGacha(int id);

    /// <summary>The first casting that can be paid so.</summary>
    GachaBase? GetGachaByCost(RewardType type, int costId);

    IReadOnlyList<GachaBase> GetGachaList();
}

public interface IGachaUIMapper
{
    /// <summary>A page in its order; <see cref="GachaGradeType.Max"/> stands for all classes.</summary>
    IReadOnlyList<GachaUI> GetGachaList(GachaUIType type, GachaGradeType gradeType);
}
