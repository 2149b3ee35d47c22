using Orrik.Foundation;

namespace Velmora;

/// <summary>Gameplay settings that are saved on the device.</summary>
public sealed class PersistentInGameSettings : PersistentState
{
    public float NoteSpeed { get; set; } = 1;
}
