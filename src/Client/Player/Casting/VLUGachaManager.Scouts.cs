using Velmora.Data;

namespace Velmora;

// Scouts exchange pieces for a certain star, or tickets for a random one.
partial class VLUGachaManager
{
    List<UserCharacterPiece> pieces = [];

    /// <summary>Lists the stars of whom the player has pieces.</summary>
    public IReadOnlyList<CharacterPieceScoutData> CreateCharacterPieceScoutList() =>
        [.. GetPieceScouts().Where(static scout => scout.PieceCount != 0)];

    /// <summary>Lists all scouts for tickets, even if the player has no tickets.</summary>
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
        var owned = pieces.Find(piece => piece.CharacterId == characterId);
        if (owned == null)
        {
            owned = new() { CharacterId = characterId };
            pieces.Add(owned);
        }
        owned.Count += count;
        EvaluateTicker();
    }

    public void ApplyCharacterPieceInvenList(GetCharacterPieceInvenListResponse reply)
    {
        pieces = [.. reply.CharacterPieceInvenList.DistinctBy(static piece => piece.CharacterId)];
        CreateScoutOffers();
        EvaluateTicker();
    }

    /// <summary>
    /// Returns the price of scouting a star. Empty if the player has never had pieces of her or she cannot be scouted.
    /// </summary>
    public IReadOnlyList<GachaCost> GetScoutCost(int characterId) =>
        GetPieceScouts().FirstOrDefault(scout => scout.PieceId == characterId)?.GachaBase?.Cost ?? [];

    /// <summary>
    /// Returns the scouts for all stars of whom the player has or had pieces. The price depends on the initial grade of
    /// the star.
    /// </summary>
    IEnumerable<CharacterPieceScoutData> GetPieceScouts()
    {
        foreach (var piece in pieces)
        {
            if (characterMapper.GetCharacterBase(piece.CharacterId) is not { } star)
                continue;
            if (gachaMapper.GetGachaByCost(RewardType.RT_CHARACTER_PIECE, star.DefaultGrade) is not { } casting)
                continue;
            yield return new()
            {
                CharacterBase = star,
                UserCharacterPiece = piece,
                GachaBase = casting,
            };
        }
    }
}
