using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Scene before a play, in which the player prepares the deck and starts the song.</summary>
[
    Scene(GameDefine.ENUM_SCENE_STAR_DECK_SETTING),
    LoadingBlockDefinition(typeof(StarDeckSettingSceneLoadingBlock)),
    TransitionOverride("TYPE_A", "SCENE_STARDECKSETTING")
]
public sealed class StarDeckSettingScene : SceneVL2<StarDeckSettingSceneConfig>
{
    /// <summary>Stores the song, so that the song list selects it again the next time.</summary>
    protected override void OnStart(object?[] param)
    {
        base.OnStart(param);
        if (InitData is StarDeckSettingSceneInitData { StageKey.StageMode: StageModeType.Quick } data)
            SongListPreferences.LastPlayedSongId.Set(data.SelectedStageData.StageBase.SongId);
    }
}

/// <summary>Stage to play. The deck of its mode has to be loaded before the scene opens.</summary>
public sealed class StarDeckSettingSceneParam : SceneParam
{
    public required StageKey StageKey
    {
        get;
        init
        {
            field = value;
            // Each mode has its own layout. A rehearsal has no opponent, so it uses the layout of rank play.
            bool isRehearsal = value.StageSubMode == StageSubModeType.GhostPvp_Rehearsal;
            MultiTemplateIndex = (int)(isRehearsal ? StageModeType.Rank : value.StageMode);
        }
    }
}

public sealed class StarDeckSettingSceneInitData : SceneInitData
{
    public required StageKey StageKey { get; init; }
    public SkillPlayType PlayType => StageKey.GetSkillPlayType();
    public required StageData SelectedStageData { get; init; }

    /// <summary>All stars of the player, including those who are not available at the moment.</summary>
    public required IReadOnlyList<DeckListItem> CharacterList { get; set; }

    /// <summary>Whether a story has set the deck, so that the player cannot change it.</summary>
    public bool IsDeckSettingLocked { get; set; }
}

public sealed class StarDeckSettingSceneLoadingBlock : VL2SceneLoadingBlock
{
    /// <summary>
    /// Creates the data for the stage in the parameters. While a story is running, its own stage is used instead.
    /// </summary>
    public override SceneInitData MakeSceneInitData(object?[] param)
    {
        if (ScenarioPlayer.Inst?.MainQuestData is MainQuestData quest)
        {
            var storyKey = new StageKey
            {
                StageMode = StageModeType.MainQuest,
                StageSubMode = StageSubModeType.MainQuest_Normal,
                StageId = 1,
            };
            return Make(storyKey, quest.MainQuestBase.MainQuestID);
        }
        if (param is [StarDeckSettingSceneParam { StageKey: { StageMode: not StageModeType.MainQuest } key }, ..])
            return Make(key, key.StageId);
        throw new NotSupportedException(
            $"The deck scene needs a {nameof(StarDeckSettingSceneParam)} with a stage that does not belong to a story."
        );
    }

    static StarDeckSettingSceneInitData Make(StageKey key, int stageId)
    {
        var player = userDataManager;
        IUserStageMapper stages = key.StageMode switch
        {
            StageModeType.Quick => player.QuickPlayManager,
            StageModeType.Rank => player.RankPlayManager,
            StageModeType.GhostPvp => player.GhostPVPManager,
            StageModeType.Adventure => player.AdventureManager,
            StageModeType.MainQuest => player.MainQuestManager,
            var mode => throw new NotSupportedException($"The stage mode {mode} has no deck scene."),
        };
        var stage =
            stages.GetStageData(stageId)
            ?? throw new InvalidOperationException($"The stage mode {key.StageMode} has no stage {stageId}.");
        player.DeckManager.SetStateElement(stage.StageBase.Song?.Element ?? ElementType.EL_NONE);
        return new()
        {
            StageKey = key,
            SelectedStageData = stage,
            CharacterList = player.DeckManager.CreateDeckCharacterList(),
        };
    }
}
