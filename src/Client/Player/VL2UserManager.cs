namespace Velmora;

/// <summary>Holds all that the game knows of its player.</summary>
public sealed partial class VL2UserManager
{
    public VL2UserManager() => ResetAll();

    public VLUDeckManager DeckManager { get; private set; } = null!;

    /// <summary>Makes every manager anew, without its data.</summary>
    public void ResetAll() => DeckManager = new();
}
