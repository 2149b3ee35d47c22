namespace Velmora;

/// <summary>What screens ask about the staff.</summary>
public interface IUserStaffMapper
{
    IReadOnlyList<StaffData> GetStaffList();

    /// <summary>Those who train a star.</summary>
    IReadOnlyList<StaffData> GetStaffListByCharacterInvenID(int characterInvenId);

    /// <summary>A kind of staff, with the first member of it that the player has.</summary>
    StaffData? GetStaffDataByListIdx(int staffId);

    StaffData? GetStaffDataByInvenIdx(int invenId);
    int GetStaffCount();
    void TrainingStart(int invenId, int characterInvenId);

    /// <summary>The star has learned, and her staff leaves.</summary>
    /// <param name="completed">Told when it is so. A lesson of the story asks the server first.</param>
    void TrainingComplete(int characterInvenId, Action? completed = null);
}
