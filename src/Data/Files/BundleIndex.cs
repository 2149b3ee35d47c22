using System.Text.Json.Serialization;

namespace Velmora.Data;

/// <summary>What a bundle holds, as it stands in its "bundle.json".</summary>
sealed class BundleIndex
{
    public const string FileName = "bundle.json";

    /// <summary>The picture files by the names of the textures.</summary>
    [JsonPropertyName("textures")]
    public SortedDictionary<string, string> Textures { get; set; } = new(StringComparer.Ordinal);

    [JsonPropertyName("atlases")]
    public SortedDictionary<string, AtlasIndex> Atlases { get; set; } = new(StringComparer.Ordinal);

    /// <summary>Whether nothing is null that the types say is there.</summary>
    [JsonIgnore]
    public bool IsComplete =>
        Textures?.Values.Contains(null!) == false
        && Atlases?.Values.All(static atlas => atlas is { ImageFile: not null, Sprites: not null }) == true;

    public sealed class AtlasIndex
    {
        [JsonPropertyName("picture")]
        public string ImageFile { get; set; } = "";

        /// <summary>Each with x, y, width and height, then the borders left, top, right and bottom.</summary>
        [JsonPropertyName("sprites")]
        public OrderedDictionary<string, int[]> Sprites { get; set; } = [];
    }
}
