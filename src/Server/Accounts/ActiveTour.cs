using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Server;

// csharpier-ignore-start

/// <summary>A tour that is under way, or whose stars wait to be fetched. An empty place is 0.</summary>
public sealed class ActiveTour : IAccountRecord
{
    static string IAccountRecord.Kind => "tour";
    long IAccountRecord.Id => TourId;

    public int TourId { get; set; }
    public int[] Stars { get; set; } = [];

    /// <summary>The friend who came along; 0 for none.</summary>
    public int Friend { get; set; }
    public int Performance { get; set; }
    public int Bonus { get; set; }
    public int Gold { get; set; }
    public int Exp { get; set; }
    public DateTime Start { get; set; }
    public int Seconds { get; set; }

    [JsonIgnore] public DateTime End => Start.AddSeconds(Seconds);
}

/// <summary>What a tour brought home.</summary>
[SnakeCase]
public sealed class TourResult
{
    public bool Status { get; set; }
    public int TourId { get; set; }
    [JsonPropertyName("rewardList")] public List<Reward> RewardList { get; set; } = [];
    [JsonPropertyName("additionalRewardList")] public List<Reward> AdditionalRewardList { get; set; } = [];
    public List<StarExp> CharacterExpList { get; set; } = [];
    public int UserExp { get; set; }
    public bool LevelUp { get; set; }
    public int Level { get; set; }
    public int IncExp { get; set; }
}
// csharpier-ignore-end
