using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The free draws of a casting, as the server sends them. Times are in seconds.</summary>
[SnakeCase]
public sealed class UserGachaFreeStatus
{
    public int GachaId { get; set; }
    public int Count { get; set; }

    /// <summary>Time until all free draws are available again. Has no meaning if none was used.</summary>
    public int RemainTime { get; set; }

    /// <summary>Time until the next free draw may be used.</summary>
    [JsonPropertyName("cooltime")]
    public int CoolTime { get; set; }
}
