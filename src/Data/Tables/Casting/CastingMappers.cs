namespace Velmora.Data;

/// <summary>Finds castings.</summary>
public interface IGachaMapper
{
    GachaBase? GetGacha(int id);

    /// <summary>Returns the first casting that accepts this currency or item, or null if there is none.</summary>
    GachaBase? GetGachaByCost(RewardType type, int costId);

    IReadOnlyList<GachaBase> GetGachaList();
}

/// <summary>Finds the entries of the casting screen.</summary>
public interface IGachaUIMapper
{
    /// <summary>
    /// Returns the entries of a page in their order. <see cref="GachaGradeType.Max"/> stands for all classes.
    /// </summary>
    IReadOnlyList<GachaUI> GetGachaList(GachaUIType type, GachaGradeType gradeType);
}
