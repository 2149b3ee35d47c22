using Velmora.Data;

namespace Velmora;

/// <summary>A song has opened, by whatever goal.</summary>
public sealed class SongUnlockPopupParam : PopupParam
{
    public int SongId { get; init; }
    public GoalType GoalType { get; init; }

    /// <summary>Its row, for those who have it; else it is found by its number.</summary>
    public SongBase? UnlockedSongBase { get; init; }
    public Action? PopupCloseEvent { get; init; }
}
