using Velmora.Data;

namespace Velmora;

/// <summary>A song in the list of songs.</summary>
/// <param name="MissionClearRate">How much of its missions was done when the list was made, 0 to 1.</param>
public sealed record QuickPlaySongData(IQuickPlaySongBase SongBase, UserQuickPlaySong UserSong, float MissionClearRate)
{
    public bool IsUnlocked => UserSong.State == StageState.ST_UNLOCKED;
    public bool IsNew => IsUnlocked && NewMaker.song.IsNew(UserSong.SongId);
}
