using Velmora.Data;

namespace Velmora;

/// <summary>An entry of the song list.</summary>
/// <param name="MissionClearRate">
/// Fraction of the song's missions that was completed when the list was created, from 0 to 1.
/// </param>
public sealed record QuickPlaySongData(IQuickPlaySongBase SongBase, UserQuickPlaySong UserSong, float MissionClearRate)
{
    public bool IsUnlocked => UserSong.State == StageState.ST_UNLOCKED;
    public bool IsNew => IsUnlocked && NewMaker.song.IsNew(UserSong.SongId);
}
