using Orrik.Foundation;

namespace Velmora;

/// <summary>The screen on which the player casts and scouts new stars and teachers.</summary>
[
    Scene(GameDefine.ENUM_SCENE_STAR_CASTING),
    LoadingBlockDefinition(typeof(CastingSceneLoadingBlock)),
    TransitionOverride("TYPE_B", "SCENE_CASTING")
]
public sealed class CastingScene : SceneVL2<CastingSceneConfig_N>;

/// <summary>
/// Selects the page on which the casting scene opens. The default is the overview of the star castings.
/// </summary>
public sealed class CastingSceneParam : SceneParam
{
    public CastingPageBase.PageType InitialCastingPageType { get; init; }
}

public sealed class CastingSceneInitData : SceneInitData
{
    public CastingPageBase.PageType InitialCastingPageType { get; init; }

    // In a lesson of the story, these provide a free casting and space for its star.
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
