using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The period of an adventure season, in the server's time.</summary>
public interface IAdventureSeasonInfo
{
    int SeasonID { get; }
    DateTime StartDate { get; }

    /// <summary>The end of the season, or the earliest possible date if it has no end.</summary>
    DateTime EndDate { get; }
}

/// <summary>The period in which an adventure season is open.</summary>
[SnakeCase]
public sealed class SeasonInfo : IAdventureSeasonInfo
{
    public int SeasonID { get; set; }

    [ServerDate]
    public DateTime StartDate { get; set; } = DateTime.MaxValue;

    [ServerDate, JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
    public DateTime EndDate { get; set; }
}
