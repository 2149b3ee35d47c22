namespace Velmora;

/// <summary>Whose lessons are planned.</summary>
public sealed class StaffSceneParam : SceneParam
{
    /// <summary>The star's inventory number.</summary>
    public int SelectedUserCharacterId { get; init; }
}
