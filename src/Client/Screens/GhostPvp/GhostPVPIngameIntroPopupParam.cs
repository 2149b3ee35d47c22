namespace Velmora;

/// <summary>Who faces whom in a duel.</summary>
public sealed class GhostPVPIngameIntroPopupParam : PopupParam
{
    /// <summary>Null for an empty slot.</summary>
    public CharacterData? MyLeaderCharacter { get; init; }
    public CharacterData? OpponentLeaderCharacter { get; init; }
}
