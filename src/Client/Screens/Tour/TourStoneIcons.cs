using Velmora.Data;

namespace Velmora;

/// <summary>Names the icons of the stones that are the rewards of tours, from the smallest to the largest.</summary>
public static class TourStoneIcons
{
    /// <summary>
    /// Returns the icons for a tour of an element. A tour for all elements has a stone of each; for anything else, the
    /// list is empty.
    /// </summary>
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
