using System.Text.Json.Serialization;

namespace Velmora.Server;

/// <summary>
/// A tour that is running, or whose result the player hasn't collected yet. The stars are inventory IDs, 0 for an empty
/// slot.
/// </summary>
public sealed class ActiveTour : IAccountRecord
{
    static string IAccountRecord.Kind => "tour";
    long IAccountRecord.Id => TourId;

    public int TourId { get; set; }
    public int[] Stars { get; set; } = [];

    /// <summary>Account ID of the friend whose star takes part; 0 for none.</summary>
    public int Friend { get; set; }
    public int Performance { get; set; }
    public int Bonus { get; set; }
    public int Gold { get; set; }
    public int Exp { get; set; }
    public DateTime Start { get; set; }
    public int Seconds { get; set; }

    [JsonIgnore]
    public DateTime End => Start.AddSeconds(Seconds);
}
