using Orrik.Foundation;

namespace Velmora;

/// <summary>The lessons of a star.</summary>
[Scene(GameDefine.ENUM_SCENE_STAFF_TRAINING), LoadingBlockDefinition(typeof(StaffSceneLoadingBlock)), TransitionOverride("TYPE_B", "SCENE_STAFF")]
public sealed class StaffScene : SceneVL2<StaffSceneConfig>;

/// <summary>A lesson of the story brings an account, a star and a teacher of its own.</summary>
public sealed class StaffSceneInitData : SceneInitData
{
    public required IUserStatusMapper UserStatusMapper { get; init; }
    public required IUserCharacterMapper UserCharacterMapper { get; init; }
    public required IUserStaffMapper UserStaffMapper { get; init; }
    public int SelectedUserCharacterId { get; init; }

    /// <summary>It is still there after a visit to the shop, since the way back keeps these data.</summary>
    public SchedulePlan Plan { get; } = new();

    /// <summary>As she is now; null when the player doesn't have her.</summary>
    public CharacterData? Star => UserCharacterMapper.GetCharacterDataByInvenId(SelectedUserCharacterId);
}

public sealed class StaffSceneLoadingBlock : VL2SceneLoadingBlock
{
    /// <summary>Without a star it is about the main star.</summary>
    public override SceneInitData MakeSceneInitData(object?[] param) => new StaffSceneInitData
    {
        UserStatusMapper = userDataManager.User, UserCharacterMapper = userDataManager.CharacterManager, UserStaffMapper = userDataManager.StaffManager,
        SelectedUserCharacterId = param is [StaffSceneParam { SelectedUserCharacterId: not 0 and var star }, ..] ? star : userDataManager.User.Asset.RepresentiveCharacterInvenId,
    };
}
