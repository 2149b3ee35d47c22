namespace Velmora;

/// <summary>What screens ask about the regions.</summary>
public interface IUserSectorMapper
{
    /// <summary>How many live in each region, from region 1 on; empty until the server has told it.</summary>
    IReadOnlyList<int> GetSectorMemberCountList();

    int GetTotalCount();
    void SetSectorCountChangeListener(Action changed);
    void RemoveSectorCountChangeListener(Action changed);
}
