namespace Velmora;

/// <summary>Opens the list of songs.</summary>
public sealed class QuickPlaySceneParam : SceneParam
{
    /// <summary>One of the lists that are open for some hours; 0 for the usual one.</summary>
    public int StageCategoryId { get; init; }

    /// <summary>The mission that the player wants to work on: a song that fits is offered.</summary>
    public QuestDataBase? QuestDataBase { get; init; }

    /// <summary>The charts of the song are offered at once.</summary>
    public bool OpenPatternSelectPopup { get; init; }

    /// <summary>The chosen song; 0 for the one of last time.</summary>
    public int SelectedSongId { get; init; }
}
