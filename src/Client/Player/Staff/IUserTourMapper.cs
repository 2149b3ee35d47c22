using Velmora.Data;

namespace Velmora;

/// <summary>What screens ask about tours.</summary>
public interface IUserTourMapper
{
    /// <summary>Until other tours open.</summary>
    double RemainingSeconds { get; }

    /// <summary>Empty until the server has told which are open.</summary>
    IReadOnlyList<AwakeTourData> MakeTourDatas();

    /// <summary>The stars on tour, by their inventory ids.</summary>
    IReadOnlySet<int> GetFilteredCharacterInvenIds();

    /// <summary>The friends who help on one.</summary>
    IReadOnlySet<int> GetFilteredFriendIds();

    bool IsFilteredCharacterInvenId(int invenId);

    /// <summary>The tour on which a friend helps.</summary>
    UserTour? FindTourByFriendId(int guid);

    /// <summary>Whether a tour is over, which the player can be told at once.</summary>
    bool CheckTourComplete(bool showToast);
}

/// <summary>A tour with how it stands.</summary>
public sealed record AwakeTourData(IAwakeTourSet Tour, UserTour UserTour);

/// <summary>How a tour stands. Times are seconds; what belongs to a running tour is 0 or empty otherwise.</summary>
public sealed class UserTour
{
    public int TourId { get; init; }

    /// <summary>It isn't open today.</summary>
    public bool Locked { get; init; }

    /// <summary>Stays until the server says otherwise, also when the time is up.</summary>
    public bool Running { get; set; }

    public int Duration { get; init; }

    /// <summary>When the server last told it.</summary>
    public int RemainingTime { get; init; }

    /// <summary>The four places, 0 for an empty one.</summary>
    public IReadOnlyList<int> CharacterInvenIds { get; init; } = [];

    /// <summary>The friend who helps.</summary>
    public int Fuid { get; init; }

    public DefaultTimer? RemainingTimer { get; init; }

    /// <summary>What is left now.</summary>
    public double GetRemainTime()
    {
        RemainingTimer?.Update();
        return RemainingTimer?.RemainTime ?? 0;
    }
}
