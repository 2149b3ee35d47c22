using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora;

/// <summary>How many of an item the player has.</summary>
[SnakeCase]
public sealed class UserItem
{
    [JsonPropertyName("item_id")]
    public int Id { get; set; }
    public int Count { get; set; }
}
