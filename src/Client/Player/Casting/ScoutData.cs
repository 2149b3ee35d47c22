using Velmora.Data;

namespace Velmora;

/// <summary>An entry in the list of scouts.</summary>
public class ScoutData : ITickerBinder
{
    public IScoutData? Data { get; set; }
    public bool Selected { get; set; }
    public bool IsNew { get; set; }

    /// <summary>The largest number of pieces that is displayed. Higher numbers are shown as this one.</summary>
    public int MaximumPieceCountDisplayValue => 9999;

    public Action? UpdateUIAction { get; set; }
    public string TickerKey => Data?.TickerKey ?? "";

    public void SetTicker(bool isVisible)
    {
        IsNew = isVisible;
        UpdateUIAction?.Invoke();
    }
}

/// <summary>What the player pays for a scout.</summary>
public enum ScoutPieceType
{
    CHARACTER_PIECE,
    TICKET_PIECE,
    END,
}

/// <summary>A scout: an exchange of pieces or tickets for a star.</summary>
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

/// <summary>A scout for a certain star, which costs pieces of her.</summary>
public sealed class CharacterPieceScoutData : IScoutData
{
    public required NewCharacterBase CharacterBase { get; init; }
    public UserCharacterPiece? UserCharacterPiece { get; init; }

    /// <summary>Null for a star that is only displayed.</summary>
    public GachaBase? GachaBase { get; init; }

    public ScoutPieceType PieceType => ScoutPieceType.CHARACTER_PIECE;
    public int PieceId => GachaBase == null ? -1 : CharacterBase.Id;
    public int PieceCount => UserCharacterPiece?.Count ?? 0;
    public int ScoutPieceCost => GachaBase.GetPrice(RewardType.RT_CHARACTER_PIECE);
    public int ScoutGoldCost => GachaBase.GetPrice(RewardType.RT_GOLD);
    public string TickerKey => GachaBase == null ? "" : $"{GachaUIType.STAR_SCOUT}${PieceId}";
}

/// <summary>A scout that costs tickets and draws a random star.</summary>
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

/// <summary>Extension methods for the prices of castings.</summary>
static class CastingPrice
{
    public static GachaCost? FindCost(this GachaBase? casting, RewardType type) =>
        casting?.Cost.LastOrDefault(cost => cost.Type == type);

    public static int GetPrice(this GachaBase? casting, RewardType type) => casting.FindCost(type)?.Cost ?? 0;

    /// <summary>
    /// Returns how often an amount is enough to pay a price. Returns 0 if there is no price, because such things cannot
    /// be bought.
    /// </summary>
    public static int CountAffordable(this int amount, int price) => price < 1 ? 0 : amount / price;
}
