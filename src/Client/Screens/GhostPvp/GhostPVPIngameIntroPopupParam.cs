namespace Velmora;

/// <summary>Leaders of the two decks in a duel. They are null if their slot is empty.</summary>
public sealed class GhostPVPIngameIntroPopupParam : PopupParam
{
    public CharacterData? MyLeaderCharacter { get; init; }
    public CharacterData? OpponentLeaderCharacter { get; init; }

    /// <summary>Called when the popup begins to close, while it still covers the screen.</summary>
    public Action? AnimationEnded { get; init; }
}
