namespace Velmora;

/// <summary>Opens parts of the game as the player gets on.</summary>
public sealed partial class VLUUnlockManager
{
    public void UpdateAllContentsState() { }
}
