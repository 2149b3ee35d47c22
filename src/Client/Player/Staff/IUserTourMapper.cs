using Velmora.Data;

namespace Velmora;

/// <summary>Provides the tours, and the stars and friends who are taking part in them.</summary>
public interface IUserTourMapper
{
    /// <summary>Seconds until the available tours change.</summary>
    double RemainingSeconds { get; }

    /// <summary>Returns all tours. The list is empty until the server has sent their states.</summary>
    IReadOnlyList<AwakeTourData> MakeTourDatas();

    /// <summary>Returns the inventory IDs of the stars who are on tour.</summary>
    IReadOnlySet<int> GetFilteredCharacterInvenIds();

    /// <summary>Returns the IDs of the friends who are helping on a tour.</summary>
    IReadOnlySet<int> GetFilteredFriendIds();

    bool IsFilteredCharacterInvenId(int invenId);

    /// <summary>Returns the tour on which a friend is helping, or null if there is none.</summary>
    UserTour? FindTourByFriendId(int guid);

    /// <summary>Returns whether a tour has finished. In that case, also updates the badges.</summary>
    /// <param name="showToast">Whether to notify the player of a finished tour.</param>
    bool CheckTourComplete(bool showToast);
}

/// <summary>A tour together with its state.</summary>
public sealed record AwakeTourData(IAwakeTourSet Tour, UserTour UserTour);

/// <summary>
/// The state of a tour. Times are in seconds. Values that only exist while a tour is running are otherwise 0 or empty.
/// </summary>
public sealed class UserTour
{
    public int TourId { get; init; }

    /// <summary>Whether the tour is not available today.</summary>
    public bool Locked { get; init; }

    /// <summary>
    /// Whether the tour has started. It stays true after the tour has finished, until the server sends a new state.
    /// </summary>
    public bool Running { get; set; }

    public int Duration { get; init; }

    /// <summary>Remaining time when the server sent the state.</summary>
    public int RemainingTime { get; init; }

    /// <summary>Inventory IDs of the stars in the four slots. Empty slots are 0.</summary>
    public IReadOnlyList<int> CharacterInvenIds { get; init; } = [];

    /// <summary>ID of the friend who is helping, or 0 if there is none.</summary>
    public int Fuid { get; init; }

    public DefaultTimer? RemainingTimer { get; init; }

    /// <summary>Returns the current remaining time.</summary>
    public double GetRemainTime()
    {
        RemainingTimer?.Update();
        return RemainingTimer?.RemainTime ?? 0;
    }
}
