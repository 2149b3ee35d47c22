using Velmora.Data;

namespace Velmora;

/// <summary>The staff, and whom they train.</summary>
public sealed class VLUStaffManager : IUserStaffMapper
{
    IStaffMapper staffMapper = null!;
    IUserQuestMapper userQuestMapper = null!;

    public void Initialize(IStaffMapper staffMapper, IUserQuestMapper userQuestMapper) =>
        (this.staffMapper, this.userQuestMapper) = (staffMapper, userQuestMapper);

    /// <summary>As the server sent them; who comes later stands behind.</summary>
    public List<UserStaff> StaffList { get; set; } = [];

    public IReadOnlyList<StaffData> GetStaffList() => [.. StaffList.Select(ModelOf).OfType<StaffData>()];

    public IReadOnlyList<StaffData> GetStaffListByCharacterInvenID(int characterInvenId) =>
        [.. TeachersOf(characterInvenId).Select(ModelOf).OfType<StaffData>()];

    public StaffData? GetStaffDataByListIdx(int staffId) =>
        staffMapper.GetStaffBase(staffId) is { } row
            ? new() { StaffBase = row, UserStaff = StaffList.Find(member => member.StaffId == staffId) }
            : null;

    public StaffData? GetStaffDataByInvenIdx(int invenId) => Find(invenId) is { } member ? ModelOf(member) : null;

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

    // What the tables don't know costs, takes and gives nothing.
    public int GetSellStaffCost(int invenId) => RowOf(invenId)?.SellCost ?? 0;

    public int GetUseCost(int invenId) => RowOf(invenId)?.UseCost ?? 0;

    public int GetCompleteTimeByStaff(int invenId) => RowOf(invenId)?.CompleteTime ?? 0;

    public int GetExpByStaff(int invenId) => RowOf(invenId)?.ResultValue ?? 0;

    public int GetCompleteTimeByCharacter(int characterInvenId) =>
        RowsOf(characterInvenId).Sum(static row => row.CompleteTime);

    public int GetCompleteCost(int characterInvenId) => RowsOf(characterInvenId).Sum(static row => row.CompleteCost);

    public LessonGain GetExpByCharacter(int characterInvenId) => LessonGain.Of(RowsOf(characterInvenId));

    public void TrainingStart(int invenId, int characterInvenId) => Find(invenId)?.CharacterInvenId = characterInvenId;

    public void TrainingCancel(int characterInvenId)
    {
        foreach (var member in TeachersOf(characterInvenId))
            member.CharacterInvenId = 0;
    }

    public void TrainingComplete(int characterInvenId, Action? learned = null)
    {
        var teachers = TeachersOf(characterInvenId);
        StaffList.RemoveAll(teachers.Contains);
        userQuestMapper.CheckQuest(
            Deeds.EndLessons([
                .. teachers.Select(member => staffMapper.GetStaffBase(member.StaffId)?.Type ?? StaffExpType.MAX),
            ])
        );
        learned?.Invoke();
    }

    List<UserStaff> TeachersOf(int characterInvenId) =>
        StaffList.FindAll(member => member.CharacterInvenId == characterInvenId);

    IEnumerable<StaffBase> RowsOf(int characterInvenId) =>
        TeachersOf(characterInvenId).Select(member => staffMapper.GetStaffBase(member.StaffId)).OfType<StaffBase>();

    StaffBase? RowOf(int invenId) => Find(invenId) is { } member ? staffMapper.GetStaffBase(member.StaffId) : null;

    StaffData? ModelOf(UserStaff member) =>
        staffMapper.GetStaffBase(member.StaffId) is { } row ? new() { StaffBase = row, UserStaff = member } : null;

    UserStaff? Find(int invenId) => StaffList.Find(member => member.StaffInvenId == invenId);
}
