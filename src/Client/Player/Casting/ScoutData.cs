using Velmora.Data;

namespace Velmora;

/// <summary>An entry of the scout list.</summary>
public class ScoutData : ITickerBinder
{
    public IScoutData? Data { get; set; }
    public bool Selected { get; set; }
    public bool IsNew { get; set; }

    /// <summary>More pieces are shown as this many.</summary>
    public int MaximumPieceCountDisplayValue => 9999;

    public Action? UpdateUIAction { get; set; }
    public string TickerKey => Data?.TickerKey ?? "";

    public void SetTicker(bool isVisible)
    {
        IsNew = isVisible;
        UpdateUIAction?.Invoke();
    }
}

/// <summary>What a scout is paid with.</summary>
public enum ScoutPieceType
{
    CHARACTER_PIECE,
    TICKET_PIECE,
    END,
}

/// <summary>What can be scouted.</summary>
public interface IScoutData
{
    ScoutPieceType PieceType { get; }
    int PieceId { get; }
    int PieceCount { get; }
    int ScoutPieceCost { get; }
    int ScoutGoldCost { get; }
    string TickerKey { get; }
    GachaBase? GachaBase { get; }
}

/// <summary>A star, with how many of her pieces the player has.</summary>
public sealed class CharacterPieceScoutData : IScoutData
{
    public required NewCharacterBase CharacterBase { get; init; }
    public UserCharacterPiece? UserCharacterPiece { get; init; }

    /// <summary>None for a star that is only shown.</summary>
    public GachaBase? GachaBase { get; init; }

    public ScoutPieceType PieceType => ScoutPieceType.CHARACTER_PIECE;
    public int PieceId => GachaBase == null ? -1 : CharacterBase.Id;
    public int PieceCount => UserCharacterPiece?.Count ?? 0;
    public int ScoutPieceCost => GachaBase.GetPrice(RewardType.RT_CHARACTER_PIECE);
    public int ScoutGoldCost => GachaBase.GetPrice(RewardType.RT_GOLD);
    public string TickerKey => GachaBase == null ? "" : $"{GachaUIType.STAR_SCOUT}${PieceId}";
}

/// <summary>A casting that takes scout tickets.</summary>
public sealed class TicketPieceScoutData : IScoutData
{
    public required GachaBase GachaBase { get; init; }
    public required GachaUI GachaUI { get; init; }
    public required UserItem UserItem { get; init; }

    public ScoutPieceType PieceType => ScoutPieceType.TICKET_PIECE;
    public int PieceId => UserItem.Id;
    public int PieceCount => UserItem.Count;
    public int ScoutPieceCost => GachaBase.GetPrice(RewardType.RT_ITEM);
    public int ScoutGoldCost => GachaBase.GetPrice(RewardType.RT_GOLD);
    public string TickerKey => $"{GachaUI.UIType}${PieceId}";
}

/// <summary>Reads prices.</summary>
static class CastingPrice
{
    public static GachaCost? FindCost(this GachaBase? casting, RewardType type) =>
        casting?.Cost.LastOrDefault(cost => cost.Type == type);

    public static int GetPrice(this GachaBase? casting, RewardType type) => casting.FindCost(type)?.Cost ?? 0;

    /// <summary>How often the amount pays the price. What has no price can't be bought.</summary>
    public static int CountAffordable(this int amount, int price) => price < 1 ? 0 : amount / price;
}
