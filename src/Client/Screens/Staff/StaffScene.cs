using Orrik.Foundation;

namespace Velmora;

/// <summary>The lessons of a star.</summary>
[Scene(GameDefine.ENUM_SCENE_STAFF_TRAINING), LoadingBlockDefinition(typeof(StaffSceneLoadingBlock))]
public sealed class StaffScene : SceneVL2<StaffSceneConfig>
{
    protected override string GetSceneName(object?[] param) => "StaffTrainingScene";
}

/// <summary>A lesson of the story brings an account, a star and a teacher of its own.</summary>
public sealed class StaffSceneInitData : SceneInitData
{
    public required IUserStatusMapper UserStatusMapper { get; set; }
    public required IUserCharacterMapper UserCharacterMapper { get; set; }
    public required IUserStaffMapper UserStaffMapper { get; set; }
    public int SelectedUserCharacterId { get; init; }

    /// <summary>It is still there after a visit to the shop, since the way back keeps these data.</summary>
    public SchedulePlan Plan { get; } = new();

    /// <summary>As she is now; null when the player doesn't have her.</summary>
    public CharacterData? Star => UserCharacterMapper.GetCharacterDataByInvenId(SelectedUserCharacterId);
}

public sealed class StaffSceneLoadingBlock : VL2SceneLoadingBlock
{
    const int KitId = 146;
    const int RemyId = 136;
    const int LessonPrice = 2750;

    /// <summary>Without a star it is about the main star.</summary>
    public override SceneInitData MakeSceneInitData(object?[] param)
    {
        var data = new StaffSceneInitData
        {
            UserStatusMapper = userDataManager.User,
            UserCharacterMapper = userDataManager.CharacterManager,
            UserStaffMapper = userDataManager.StaffManager,
            SelectedUserCharacterId = param is [StaffSceneParam { SelectedUserCharacterId: not 0 and var star }, ..]
                ? star
                : userDataManager.User.Asset.RepresentiveCharacterInvenId,
        };
        if (ScenarioPlayer.Inst?.MainQuestData is { } quest)
            MainQuestProcess(data, quest);
        return data;
    }

    /// <summary>Whoever the player has chosen, the story is about Kit.</summary>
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
