using Orrik.Foundation;

namespace Velmora;

/// <summary>How the player likes to play.</summary>
public sealed class PersistentInGameSettings : PersistentState
{
    public float NoteSpeed { get; set; } = 1;
}
