using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>The scene in which the player selects a song.</summary>
[
    Scene(GameDefine.ENUM_SCENE_QUICK_PLAY),
    LoadingBlockDefinition(typeof(QuickPlaySceneLoadingBlock)),
    TransitionOverride("TYPE_B", "SCENE_QUICKPLAY")
]
public sealed class QuickPlayScene : SceneVL2<QuickPlaySceneConfig>;

public sealed class QuickPlaySceneInitData : SceneInitData
{
    /// <summary>
    /// Identifies the stage to play. The scene in which the player prepares their deck receives the same object.
    /// </summary>
    public required StageKey StageKey { get; init; }

    /// <summary>
    /// The songs and the player's progress. During a quest of the story, only the song of the quest is unlocked.
    /// </summary>
    public required IUserQuickPlayMapper UserQuickPlayMapper { get; init; }

    /// <summary>Whether to open the selected song. Reset once this has happened.</summary>
    public bool OpenPatternSelectPopup { get; set; }
    public QuestDataBase? QuestData { get; init; }

    /// <summary>
    /// The song to select at first, or 0 to select the one that was played last. Reset when the player starts a song.
    /// </summary>
    public int SelectedSongId { get; set; }
}

public sealed class QuickPlaySceneLoadingBlock : VL2SceneLoadingBlock
{
    public override SceneInitData MakeSceneInitData(object?[] param)
    {
        var sceneParam = param is [QuickPlaySceneParam first, ..] ? first : new();
        int dungeonId = Math.Max(sceneParam.StageCategoryId, 0);
        userDataManager.QuickPlayManager.SetQuickDungeonMode(dungeonId);
        return new QuickPlaySceneInitData
        {
            StageKey = new()
            {
                StageMode = StageModeType.Quick,
                StageSubMode = dungeonId == 0 ? StageSubModeType.Quick_Normal : StageSubModeType.Quick_Dungeon,
                StageCategoryId = dungeonId,
            },
            UserQuickPlayMapper = GetSongs(),
            OpenPatternSelectPopup = sceneParam.OpenPatternSelectPopup,
            QuestData = sceneParam.QuestDataBase,
            SelectedSongId = sceneParam.SelectedSongId,
        };
    }

    IUserQuickPlayMapper GetSongs()
    {
        var songs = userDataManager.QuickPlayManager;
        var quest = ScenarioPlayer.Inst?.MainQuestData;
        bool hasQuestSong = quest?.MainQuestBase is { MainQuestType: MainQuestType.INGAME, SongPatternId: not 0 };
        return hasQuestSong ? new IngameMainQuestQuickPlayWrapper(songs, quest!, tableDataManager.SongManager) : songs;
    }
}
