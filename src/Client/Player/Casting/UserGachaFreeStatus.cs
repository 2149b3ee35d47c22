using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora;

/// <summary>The free draws of a casting, as the server sends them. Times are in seconds.</summary>
[SnakeCase]
public sealed class UserGachaFreeStatus
{
    public int GachaId { get; set; }
    public int Count { get; set; }
    public int RemainTime { get; set; }

    [JsonPropertyName("cooltime")]
    public int CoolTime { get; set; }
}
