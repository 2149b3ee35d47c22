using Velmora.Data;

namespace Velmora;

/// <summary>
/// The teachers during the story's lesson about them. The quest is completed when the star has finished learning from
/// her teacher. Missions don't count this.
/// </summary>
public sealed class MainQuestStaffUserStaffWrapper(VLUStaffManager staff, MainQuestData quest, VL2UserManager player)
    : MainQuestWrapperBase(quest, player),
        IUserStaffMapper
{
    public IReadOnlyList<StaffData> GetStaffList() => staff.GetStaffList();

    public IReadOnlyList<StaffData> GetStaffListByCharacterInvenID(int characterInvenId) =>
        staff.GetStaffListByCharacterInvenID(characterInvenId);

    public StaffData? GetStaffDataByListIdx(int staffId) => staff.GetStaffDataByListIdx(staffId);

    public StaffData? GetStaffDataByInvenIdx(int invenId) => staff.GetStaffDataByInvenIdx(invenId);

    public int GetStaffCount() => staff.GetStaffCount();

    public void TrainingStart(int invenId, int characterInvenId) => staff.TrainingStart(invenId, characterInvenId);

    public void TrainingComplete(int characterInvenId, Action? learned = null) =>
        RequestMainQuestResult(
            (_, _) =>
            {
                staff.StaffList.RemoveAll(member => member.CharacterInvenId == characterInvenId);
                learned?.Invoke();
            },
            failed: null
        );

    protected override IReadOnlyList<RewardType> GetIncludeRewardTypeList() => [RewardType.RT_CHARACTER];
}
