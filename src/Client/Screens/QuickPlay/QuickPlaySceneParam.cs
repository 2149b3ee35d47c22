namespace Velmora;

/// <summary>Parameters of the scene with the song list.</summary>
public sealed class QuickPlaySceneParam : SceneParam
{
    /// <summary>ID of the event dungeon to show, or 0 for the normal song list.</summary>
    public int StageCategoryId { get; init; }

    /// <summary>The mission that the player wants to complete. A song that counts for it is selected.</summary>
    public QuestDataBase? QuestDataBase { get; init; }

    /// <summary>Whether to open the selected song, so that the player can choose a difficulty.</summary>
    public bool OpenPatternSelectPopup { get; init; }

    /// <summary>ID of the song to select, or 0 for the one that was played last.</summary>
    public int SelectedSongId { get; init; }
}
