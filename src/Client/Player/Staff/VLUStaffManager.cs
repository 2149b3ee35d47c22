using Velmora.Data;

namespace Velmora;

/// <summary>The staff, and whom they train.</summary>
public sealed partial class VLUStaffManager : IUserStaffMapper
{
    public void Initialize(IStaffMapper staffMapper, IUserQuestMapper userQuestMapper) { }

    public List<UserStaff> StaffList { get; set; } = [];

    public void AddStaff(int staffId, int invenId) { }
    public void RemoveStaff(int invenId) { }
    public int GetSellStaffCost(int invenId) => 0;
    public int GetUseCost(int invenId) => 0;
    public int GetCompleteTimeByStaff(int invenId) => 0;
    public int GetCompleteCost(int characterInvenId) => 0;
    public (int Exp, int TypeExp, int SkillExp) GetExpByCharacter(int characterInvenId) => default;
    public void TrainingStart(int invenId, int characterInvenId) { }
    public void TrainingComplete(int characterInvenId) { }
    public void TrainingCancel(int characterInvenId) { }
}
