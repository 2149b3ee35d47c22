/*
 * Holds the replies to the tour commands as they are read from JSON. The handler of the tour list
 * passes its whole reply to the tour manager, while those for start and finish first check the
 * inherited Status. Explicit JSON names stand where the server's spelling differs from the
 * property's.
 */
using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora;

// csharpier-ignore-start

/// <summary>The tours that are open, and those under way.</summary>
public sealed class GetTourInfoResponse
{
    [JsonPropertyName("openingTourList")] public List<int>? OpenTourList { get; set; }
    [JsonPropertyName("runningTourList")] public List<RunningTour>? RunningTourList { get; set; }
    /// <summary>
    /// The remaining time has another JSON name here than in the replies below, so the names can't
    /// be unified.
    /// </summary>
    [JsonPropertyName("remainingSecTime")] public int RemainingSeconds { get; set; }
}

/// <summary>Stars on tour; an empty place is 0.</summary>
[SnakeCase]
public sealed class RunningTour
{
    public int Guid { get; set; }
    public int TourId { get; set; }
    [JsonPropertyName("character_inven_id_1")] public int CharacterInvenId1 { get; set; }
    [JsonPropertyName("character_inven_id_2")] public int CharacterInvenId2 { get; set; }
    [JsonPropertyName("character_inven_id_3")] public int CharacterInvenId3 { get; set; }
    [JsonPropertyName("character_inven_id_4")] public int CharacterInvenId4 { get; set; }
    public int Fuid { get; set; }
    public int Performance { get; set; }
    public int TourBonus { get; set; }
    /// <summary>
    /// The JSON name lacks the "d" of the property, so it must be given explicitly.
    /// </summary>
    [JsonPropertyName("use_gold")] public int UsedGold { get; set; }
    public int DurationTime { get; set; }
    [ServerDate] public DateTime StartDate { get; set; }
    [JsonPropertyName("remain_second")] public int RemainingSeconds { get; set; }
}

/// <summary>A tour has begun.</summary>
[SnakeCase]
public sealed class StartTourResponse : StatusResponse
{
    public int TourId { get; set; }
    /// <summary>
    /// The start handler doesn't read this; it uses only Status, and takes gold and stamina from
    /// the request.
    /// </summary>
    [JsonPropertyName("remain_second")] public int RemainingSeconds { get; set; }
}

/// <summary>What a tour brought home.</summary>
[SnakeCase]
public sealed class FinishTourResponse : StatusResponse, IDataRewardProcess
{
    public int TourId { get; set; }
    /// <summary>
    /// Stays null if the JSON has no such list. The finish handler passes both lists on without a
    /// check.
    /// </summary>
    [JsonPropertyName("rewardList")] public List<Reward>? RewardList { get; set; }
    [JsonPropertyName("additionalRewardList")] public List<Reward>? AdditionalRewardList { get; set; }
    public List<UserCharacterExp>? CharacterExpList { get; set; }
    /// <summary>
    /// The finish handler applies rewards only, and leaves the experience and level values here
    /// unread.
    /// </summary>
    public int UserExp { get; set; }
    public bool LevelUp { get; set; }
    public int Level { get; set; }
    public int IncExp { get; set; }
}
// csharpier-ignore-end
