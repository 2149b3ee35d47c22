using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The period and the images of an event. All kinds of events have these.</summary>
[SnakeCase]
public class EventBase
{
    // csharpier-ignore-start
    public int EventId { get; set; }
    [ServerDate] public DateTime StartDate { get; set; }
    [ServerDate] public DateTime EndDate { get; set; }

    /// <summary>
    /// Until when the game shows the event. The player can only take part until <see cref="EndDate"/>.
    /// </summary>
    [ServerDate] public DateTime ExposeDate { get; set; }
    [JsonPropertyName("link")] public string BackgroundImageURL { get; set; } = "";
    [JsonPropertyName("sub_banner")] public string ListImageURL { get; set; } = "";
    // csharpier-ignore-end
}
