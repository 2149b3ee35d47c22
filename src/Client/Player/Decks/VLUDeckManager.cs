namespace Velmora;

/// <summary>The stars that the player takes into a play.</summary>
public sealed partial class VLUDeckManager
{
    public StarDeckData GetDeck() => new([null, null, null, null]);
}
