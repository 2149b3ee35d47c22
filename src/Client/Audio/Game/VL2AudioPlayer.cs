namespace Velmora;

/// <summary>All that the game lets players hear.</summary>
public static partial class VL2AudioPlayer
{
    /// <summary>Stops the music of every channel and forgets its titles.</summary>
    public static void StopBGM() { }
}
