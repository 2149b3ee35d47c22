using Velmora.Data;

namespace Velmora;

// Scouts get a star for pieces of her, or draw one for tickets.
partial class VLUGachaManager
{
    List<UserCharacterPiece> pieces = [];

    /// <summary>What the last scout left at 0 is not listed.</summary>
    public IReadOnlyList<CharacterPieceScoutData> CreateCharacterPieceScoutList() =>
        [.. GetPieceScouts().Where(static scout => scout.PieceCount != 0)];

    /// <summary>Also those that the player has no tickets for.</summary>
    public IReadOnlyList<TicketPieceScoutData> CreateTicketPieceScoutList() =>
        [
            .. GetCastings(GachaUIType.TICKET_SCOUT)
                .Select(scout => new TicketPieceScoutData
                {
                    GachaBase = scout.Casting,
                    GachaUI = scout.Entry,
                    UserItem = userItemMapper.GetItem(scout.Casting.FindCost(RewardType.RT_ITEM)?.Id ?? 0),
                }),
        ];

    public CharacterPieceScoutData CreateScoutDataFromCharacterBase(NewCharacterBase character) =>
        new() { CharacterBase = character };

    public void AddCharacterPiece(int characterId, int count)
    {
        if (pieces.Find(piece => piece.CharacterId == characterId) is not { } owned)
            pieces.Add(owned = new() { CharacterId = characterId });
        owned.Count += count;
        EvaluateTicker();
    }

    public void ApplyCharacterPieceInvenList(GetCharacterPieceInvenListResponse reply)
    {
        pieces = [.. (reply.CharacterPieceInvenList ?? []).DistinctBy(static piece => piece.CharacterId)];
        CreateScoutOffers();
        EvaluateTicker();
    }

    /// <summary>Nothing for a star that can't be scouted.</summary>
    public IReadOnlyList<GachaCost> GetScoutCost(int characterId) =>
        GetPieceScouts().FirstOrDefault(scout => scout.PieceId == characterId)?.GachaBase?.Cost ?? [];

    /// <summary>Stars that begin with the same grade cost the same.</summary>
    IEnumerable<CharacterPieceScoutData> GetPieceScouts()
    {
        foreach (var piece in pieces)
            if (
                characterMapper.GetCharacterBase(piece.CharacterId) is { } star
                && gachaMapper.GetGachaByCost(RewardType.RT_CHARACTER_PIECE, star.DefaultGrade) is { } casting
            )
                yield return new()
                {
                    CharacterBase = star,
                    UserCharacterPiece = piece,
                    GachaBase = casting,
                };
    }
}
