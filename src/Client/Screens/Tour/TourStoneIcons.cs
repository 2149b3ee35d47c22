using Velmora.Data;

namespace Velmora;

/// <summary>The pictures of the stones that tours bring, from the smallest to the largest.</summary>
public static class TourStoneIcons
{
    /// <summary>A tour for all elements shows one of each; one for others shows none.</summary>
    public static IReadOnlyList<string> GetSpriteNames(ElementType element) =>
        element switch
        {
            ElementType.EL_VOCAL => ["awake_material_v1", "awake_material_v2", "awake_material_v3"],
            ElementType.EL_DANCE => ["awake_material_d1", "awake_material_d2", "awake_material_d3"],
            ElementType.EL_SESSION => ["awake_material_s1", "awake_material_s2", "awake_material_s3"],
            ElementType.MAX_ELEMENT_TYPE => ["awake_material_v1", "awake_material_d2", "awake_material_s3"],
            _ => [],
        };
}
