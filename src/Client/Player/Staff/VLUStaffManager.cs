/*
 * Keeps the player's staff in one list, where a member's CharacterInvenId is the link to the star
 * she teaches, with 0 for none. Lookups find members by their own inventory ID or by star, then
 * fetch the table row through staffMapper, and members without a row drop out of the results.
 * TrainingStart sets the link, TrainingCancel clears it, and TrainingComplete removes the teachers
 * from the list. Initialize has to run first, because both mappers are null until then.
 */
using Velmora.Data;

namespace Velmora;

/// <summary>Stores the player's staff, and which stars they are teaching.</summary>
public sealed class VLUStaffManager : IUserStaffMapper
{
    IStaffMapper staffMapper = null!;
    IUserQuestMapper userQuestMapper = null!;

    public void Initialize(IStaffMapper staffMapper, IUserQuestMapper userQuestMapper)
    {
        this.staffMapper = staffMapper;
        this.userQuestMapper = userQuestMapper;
    }

    /// <summary>The staff in the order of the server's list, followed by new members.</summary>
    public List<UserStaff> StaffList { get; set; } = [];

    public IReadOnlyList<StaffData> GetStaffList() => [.. StaffList.Select(FindStaffData).OfType<StaffData>()];

    public IReadOnlyList<StaffData> GetStaffListByCharacterInvenID(int characterInvenId) =>
        [.. GetTeachers(characterInvenId).Select(FindStaffData).OfType<StaffData>()];

    /// <summary>
    /// The row decides whether there is a result. With a row but no such member, UserStaff is null,
    /// and with several members the earliest in the list is used.
    /// </summary>
    public StaffData? GetStaffDataByListIdx(int staffId) =>
        staffMapper.GetStaffBase(staffId) is { } row
            ? new() { StaffBase = row, UserStaff = StaffList.Find(member => member.StaffId == staffId) }
            : null;

    public StaffData? GetStaffDataByInvenIdx(int invenId) => Find(invenId) is { } member ? FindStaffData(member) : null;

    /// <summary>
    /// Counts members without a table row too, so it can be higher than the length of GetStaffList.
    /// </summary>
    public int GetStaffCount() => StaffList.Count;

    public void AddStaff(int staffId, int invenId)
    {
        if (staffMapper.GetStaffBase(staffId) != null)
            StaffList.Add(new() { StaffId = staffId, StaffInvenId = invenId });
    }

    public void RemoveStaff(int invenId)
    {
        if (Find(invenId) is { } member)
            StaffList.Remove(member);
    }

    // These methods return 0 for staff that the player doesn't have, or that no table contains. Times are in seconds.
    public int GetSellStaffCost(int invenId) => FindRow(invenId)?.SellCost ?? 0;

    public int GetUseCost(int invenId) => FindRow(invenId)?.UseCost ?? 0;

    public int GetCompleteTimeByStaff(int invenId) => FindRow(invenId)?.CompleteTime ?? 0;

    public int GetExpByStaff(int invenId) => FindRow(invenId)?.ResultValue ?? 0;

    /// <summary>
    /// Adds up the times of the star's teachers, so 600 and 900 seconds give 1500. Without teachers
    /// the sum is 0.
    /// </summary>
    public int GetCompleteTimeByCharacter(int characterInvenId) =>
        GetTeacherRows(characterInvenId).Sum(static row => row.CompleteTime);

    public int GetCompleteCost(int characterInvenId) =>
        GetTeacherRows(characterInvenId).Sum(static row => row.CompleteCost);

    public LessonGain GetExpByCharacter(int characterInvenId) => LessonGain.GetExp(GetTeacherRows(characterInvenId));

    public void TrainingStart(int invenId, int characterInvenId) => Find(invenId)?.CharacterInvenId = characterInvenId;

    /// <summary>
    /// Only clears the link, so the teachers stay in the staff, unlike in TrainingComplete.
    /// </summary>
    public void TrainingCancel(int characterInvenId)
    {
        foreach (var member in GetTeachers(characterInvenId))
            member.CharacterInvenId = 0;
    }

    public void TrainingComplete(int characterInvenId, Action? completed = null)
    {
        // Taken before the removal, because the quest event below still needs the types of the
        // members who leave.
        var teachers = GetTeachers(characterInvenId);
        StaffList.RemoveAll(teachers.Contains);
        userQuestMapper.CheckQuest(
            QuestEvents.LessonsCompleted([
                .. teachers.Select(member => staffMapper.GetStaffBase(member.StaffId)?.Type ?? StaffExpType.MAX),
            ])
        );
        completed?.Invoke();
    }

    /// <summary>
    /// Idle members have 0 here, so passing 0 returns all of them rather than an empty list. The
    /// result is a new list, which stays intact when StaffList changes.
    /// </summary>
    List<UserStaff> GetTeachers(int characterInvenId) =>
        StaffList.FindAll(member => member.CharacterInvenId == characterInvenId);

    IEnumerable<StaffBase> GetTeacherRows(int characterInvenId) =>
        GetTeachers(characterInvenId).Select(member => staffMapper.GetStaffBase(member.StaffId)).OfType<StaffBase>();

    StaffBase? FindRow(int invenId) => Find(invenId) is { } member ? staffMapper.GetStaffBase(member.StaffId) : null;

    StaffData? FindStaffData(UserStaff member) =>
        staffMapper.GetStaffBase(member.StaffId) is { } row ? new() { StaffBase = row, UserStaff = member } : null;

    UserStaff? Find(int invenId) => StaffList.Find(member => member.StaffInvenId == invenId);
}
