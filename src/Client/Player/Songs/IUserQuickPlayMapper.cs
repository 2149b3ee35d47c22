namespace Velmora;

/// <summary>What screens ask about songs.</summary>
public partial interface IUserQuickPlayMapper
{
    /// <summary>Null for an unknown song.</summary>
    UserQuickPlaySong? GetUserSong(int songId);

    void UnlockSong(int songId);
    bool IsAllCompleteQuickPlayMission(int songId);
    bool IsFirstClearSong(int songId);
}

/// <summary>From which list songs are played now.</summary>
public interface IQuickPlayModeMapper
{
    /// <summary>0 for the usual one, else the number of one that is open for some hours.</summary>
    int CurrentPlayMode { get; set; }
}
