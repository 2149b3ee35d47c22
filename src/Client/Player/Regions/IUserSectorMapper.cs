namespace Velmora;

/// <summary>Provides the number of players in each region.</summary>
public interface IUserSectorMapper
{
    /// <summary>
    /// Returns the number of players in each region, starting with region 1. The list is empty until the server has
    /// sent it.
    /// </summary>
    IReadOnlyList<int> GetSectorMemberCountList();

    int GetTotalCount();
    void SetSectorCountChangeListener(Action changed);
    void RemoveSectorCountChangeListener(Action changed);
}
