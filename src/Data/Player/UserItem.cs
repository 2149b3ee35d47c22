using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>An item and how many of it the player has.</summary>
[SnakeCase]
public class UserItem
{
    [JsonPropertyName("item_id")]
    public int Id { get; set; }
    public int Count { get; set; }
}
