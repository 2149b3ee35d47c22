namespace Velmora;

/// <summary>Provides the player's staff, who give lessons to the stars.</summary>
public interface IUserStaffMapper
{
    IReadOnlyList<StaffData> GetStaffList();

    /// <summary>Returns the staff who are teaching a star.</summary>
    IReadOnlyList<StaffData> GetStaffListByCharacterInvenID(int characterInvenId);

    /// <summary>
    /// Returns a kind of staff together with the player's first member of it, if there is one. Returns null if no table
    /// contains the ID.
    /// </summary>
    StaffData? GetStaffDataByListIdx(int staffId);

    StaffData? GetStaffDataByInvenIdx(int invenId);
    int GetStaffCount();
    void TrainingStart(int invenId, int characterInvenId);

    /// <summary>Completes the lessons of a star. Her teachers leave the staff afterwards.</summary>
    /// <param name="completed">
    /// Called when the lessons are complete. In a quest of the story, that is only after a reply of the server.
    /// </param>
    void TrainingComplete(int characterInvenId, Action? completed = null);
}
