using Orrik.Foundation;

namespace Velmora;

/// <summary>Where new stars and teachers come from.</summary>
[
    Scene(GameDefine.ENUM_SCENE_STAR_CASTING),
    LoadingBlockDefinition(typeof(CastingSceneLoadingBlock)),
    TransitionOverride("TYPE_B", "SCENE_CASTING")
]
public sealed class CastingScene : SceneVL2<CastingSceneConfig_N>;

/// <summary>Opens the castings, on their first page if no other is named.</summary>
public sealed class CastingSceneParam : SceneParam
{
    public CastingPageBase.PageType InitialCastingPageType { get; init; }
}

public sealed class CastingSceneInitData : SceneInitData
{
    public CastingPageBase.PageType InitialCastingPageType { get; init; }

    // A story has castings and rooms of its own.
    public required IUserGachaMapper UserGachaMapper { get; set; }
    public required IUserCharacterMapper UserCharacterMapper { get; set; }
}

public sealed class CastingSceneLoadingBlock : VL2SceneLoadingBlock
{
    public override SceneInitData MakeSceneInitData(object?[] param)
    {
        var data = new CastingSceneInitData
        {
            InitialCastingPageType = param is [CastingSceneParam casting, ..]
                ? casting.InitialCastingPageType
                : CastingPageBase.PageType.Casting_Lobby,
            UserGachaMapper = userDataManager.GachaManager,
            UserCharacterMapper = userDataManager.CharacterManager,
        };
        if (ScenarioPlayer.Inst?.MainQuestData is { } quest)
            MainQuestProcess(data, quest);
        return data;
    }

    static void MainQuestProcess(CastingSceneInitData data, MainQuestData quest)
    {
        data.UserGachaMapper = new MainQuestGachaWrapper(data.UserGachaMapper, quest, userDataManager);
        data.UserCharacterMapper = new MainQuestUnlimitInvenCharacterMapper(data.UserCharacterMapper);
    }
}
