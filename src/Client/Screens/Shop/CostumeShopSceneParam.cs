namespace Velmora;

/// <summary>On which theme the shop of costumes opens.</summary>
public sealed class CostumeShopSceneParam : SceneParam
{
    public int InitThemeId { get; init; }
}
