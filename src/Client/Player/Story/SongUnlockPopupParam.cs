using Velmora.Data;

namespace Velmora;

/// <summary>Parameters of the popup that announces an unlocked song.</summary>
public sealed class SongUnlockPopupParam : PopupParam
{
    public int SongId { get; init; }
    public GoalType GoalType { get; init; }

    /// <summary>The song, if the caller already has it. Otherwise, it is found by <see cref="SongId"/>.</summary>
    public SongBase? UnlockedSongBase { get; init; }
    public Action? PopupCloseEvent { get; init; }
}
