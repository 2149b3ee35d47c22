namespace Velmora;

/// <summary>The stars that the player takes into a play.</summary>
public sealed partial class VLUDeckManager
{
    public void ApplyDeck(string mode, GetCharacterDeckInfoResponse reply) { }
    public void ApplyPreset(GetPresetListResponse reply) { }
    public void RemoveDeckCharacterIfExist(int invenId) { }

    public StarDeckData GetDeck() => new([null, null, null, null]);
}
