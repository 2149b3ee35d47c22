namespace Velmora;

/// <summary>Selects the star whose lessons the <see cref="StaffScene"/> shows.</summary>
public sealed class StaffSceneParam : SceneParam
{
    /// <summary>Inventory ID of the star, or 0 for the player's main star.</summary>
    public int SelectedUserCharacterId { get; init; }
}
