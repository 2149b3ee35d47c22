using Velmora.Data;

namespace Velmora;

/// <summary>An entry of the scout list.</summary>
public partial class ScoutData
{
    public IScoutData? Data { get; set; }
}

/// <summary>What can be scouted.</summary>
public partial interface IScoutData
{
    int PieceId { get; }
    int PieceCount { get; }
}

/// <summary>A star, with how many of her pieces the player has.</summary>
public sealed partial class CharacterPieceScoutData : IScoutData
{
    public required NewCharacterBase CharacterBase { get; init; }
    public UserCharacterPiece? UserCharacterPiece { get; init; }

    /// <summary>-1 for a star that is only shown.</summary>
    public int PieceId { get; init; } = -1;
    public int PieceCount => UserCharacterPiece?.Count ?? 0;
}
