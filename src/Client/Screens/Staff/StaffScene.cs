using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>The screen on which the player plans lessons for a star.</summary>
[Scene(GameDefine.ENUM_SCENE_STAFF_TRAINING), LoadingBlockDefinition(typeof(StaffSceneLoadingBlock))]
public sealed class StaffScene : SceneVL2<StaffSceneConfig>
{
    protected override string GetSceneName(object?[] param) => "StaffTrainingScene";
}

/// <summary>
/// The data of the <see cref="StaffScene"/>. In a lesson of the story, the mappers provide gold, a star and a teacher
/// that only exist there.
/// </summary>
public sealed class StaffSceneInitData : SceneInitData
{
    public required IUserStatusMapper UserStatusMapper { get; set; }
    public required IUserCharacterMapper UserCharacterMapper { get; set; }
    public required IUserStaffMapper UserStaffMapper { get; set; }

    /// <summary>Inventory ID of the star.</summary>
    public int SelectedUserCharacterId { get; init; }

    /// <summary>
    /// The plan that the player is editing. It is kept here so that it still exists when the player returns from the
    /// shop.
    /// </summary>
    public SchedulePlan Plan { get; } = new();

    /// <summary>The star in her current state, or null if the player doesn't have her.</summary>
    public CharacterData? Star => UserCharacterMapper.GetCharacterDataByInvenId(SelectedUserCharacterId);
}

public sealed class StaffSceneLoadingBlock : VL2SceneLoadingBlock
{
    const int KitId = 146;
    const int RemyId = 136;

    /// <summary>Price of Remy's lesson. The story adds this amount to the player's gold.</summary>
    const int LessonPrice = 2750;

    /// <summary>
    /// Creates the data for the star that the parameter selects, or for the player's main star if there is none.
    /// </summary>
    public override SceneInitData MakeSceneInitData(object?[] param)
    {
        int invenId = param is [StaffSceneParam { SelectedUserCharacterId: not 0 and var selectedId }, ..]
            ? selectedId
            : userDataManager.User.Asset.RepresentiveCharacterInvenId;
        var data = new StaffSceneInitData
        {
            UserStatusMapper = userDataManager.User,
            UserCharacterMapper = userDataManager.CharacterManager,
            UserStaffMapper = userDataManager.StaffManager,
            SelectedUserCharacterId = invenId,
        };
        if (ScenarioPlayer.Inst?.MainQuestData is { } quest)
            MainQuestProcess(data, quest);
        return data;
    }

    /// <summary>Replaces the data for a lesson of the story, in which Remy always teaches Kit.</summary>
    void MainQuestProcess(StaffSceneInitData data, MainQuestData quest)
    {
        var staff = new VLUStaffManager();
        staff.Initialize(tableDataManager.StaffManager, userDataManager.QuestManager);
        staff.AddStaff(RemyId, invenId: -1);
        var kit = new UserCharacter
        {
            CharacterId = KitId,
            CharacterInvenId = data.SelectedUserCharacterId,
            CostumeId = CharacterDataFactory.DefaultCostumeId,
            Grade = tableDataManager.CharacterManager.GetCharacterBase(KitId)?.DefaultGrade ?? 1,
            Level = 1,
            SkillLevel = 1,
            TypeLevel = 1,
        };
        data.UserStatusMapper = new MainQuestUserStatusWrapper(userDataManager.User, tableDataManager.AssetLoader)
        {
            DummyGold = LessonPrice,
        };
        data.UserCharacterMapper = new MainQuestStaffUserCharacterWrapper(
            data.UserCharacterMapper,
            kit,
            tableDataManager
        );
        data.UserStaffMapper = new MainQuestStaffUserStaffWrapper(staff, quest, userDataManager);
    }
}
