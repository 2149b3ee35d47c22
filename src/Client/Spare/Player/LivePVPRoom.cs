using Velmora.Data;

namespace Velmora;

public enum LivePVPUserConnectionStatus
{
    Waiting,
    Connected,
    DisconnectPending,
    Disconnected,
}

/// <summary>A player in a <see cref="LivePVPRoom"/>.</summary>
public sealed class LivePVPUser
{
    public ulong Identifier { get; init; }
    public int ExposedPing { get; set; }
    public LivePVPUserConnectionStatus Status { get; set; }
    public string UserName { get; set; } = "";
    public int Level { get; set; }
    public UserDeckInfo? UserDeck { get; set; }
}

/// <summary>A star in the deck of a <see cref="LivePVPUser"/>.</summary>
public sealed class LivePVPUserCharacter : IUserCharacterBase
{
    public int CharacterId { get; set; }
    public int Grade { get; set; }
    public int Level { get; set; }
    public int SkillLevel { get; set; }
    public int StatUpLevel { get; set; }
    public int SuperStatUpLevel { get; set; }
    public int TypeLevel { get; set; }
    public bool IsAwaken { get; set; }
    public int CostumeId { get; set; }
}

/// <summary>A room in which players meet to play the same song at the same time.</summary>
public sealed class LivePVPRoom
{
    readonly Dictionary<ulong, LivePVPUser> users = [];

    public string Subject { get; set; } = "";
    public bool Locked { get; set; }
    public SongBase? Song { get; set; }
    public int SelectedDifficulty { get; set; }

    /// <summary>Maximum number of players. <see cref="EnterUser"/> does not check it.</summary>
    public int MaxUserCount { get; set; } = 2;

    public LivePVPUser? FindUserById(ulong identifier) => users.GetValueOrDefault(identifier);

    public void EnterUser(LivePVPUser user) => users.Add(user.Identifier, user);

    public void LeaveUser(ulong identifier) => users.Remove(identifier);

    public void UpdateUserConnectionStatus(ulong identifier, LivePVPUserConnectionStatus status)
    {
        if (FindUserById(identifier) is { } user)
            user.Status = status;
    }
}

/// <summary>An entry in the list of rooms.</summary>
public sealed record LivePVPRoomOverview(
    string Subject,
    bool Locked,
    SongBase? Song,
    int Difficulty,
    int MaxUserCount,
    int CurrentUserCount
);
