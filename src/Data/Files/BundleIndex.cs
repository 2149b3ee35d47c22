using System.Text.Json.Serialization;

namespace Velmora.Data;

/// <summary>The table of contents of a <see cref="Bundle"/>, stored in it as "bundle.json".</summary>
sealed class BundleIndex
{
    public const string FileName = "bundle.json";

    /// <summary>Image files by texture name.</summary>
    [JsonPropertyName("textures")]
    public SortedDictionary<string, string> Textures { get; set; } = new(StringComparer.Ordinal);

    /// <summary>Atlases by name.</summary>
    [JsonPropertyName("atlases")]
    public SortedDictionary<string, AtlasIndex> Atlases { get; set; } = new(StringComparer.Ordinal);

    /// <summary>
    /// Whether all required values are present. JSON can contain nulls that the property types do not allow.
    /// </summary>
    [JsonIgnore]
    public bool IsComplete =>
        Textures?.Values.Contains(null!) == false
        && Atlases?.Values.All(static atlas => atlas is { ImageFile: not "", Sprites: not null }) == true;

    public sealed class AtlasIndex
    {
        /// <summary>The image file of the atlas.</summary>
        [JsonPropertyName("picture")]
        public string ImageFile { get; set; } = "";

        /// <summary>
        /// The sprites by name, each as eight numbers: x, y, width and height, then the left, top, right and bottom
        /// borders.
        /// </summary>
        [JsonPropertyName("sprites")]
        public OrderedDictionary<string, int[]> Sprites { get; set; } = [];
    }
}
