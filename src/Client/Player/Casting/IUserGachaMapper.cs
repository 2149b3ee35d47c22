using Velmora.Data;

namespace Velmora;

/// <summary>What screens ask about castings and scouts.</summary>
public interface IUserGachaMapper
{
    IReadOnlyList<GachaData> CreateFreeStarCastingList();
    IReadOnlyList<GachaData> CreateStarCastingList(GachaGradeType gradeType);
    IReadOnlyList<GachaData> CreateCastingBonusList();
    IReadOnlyList<GachaData> CreateStaffCastingList();
    IReadOnlyList<CharacterPieceScoutData> CreateCharacterPieceScoutList();
    IReadOnlyList<TicketPieceScoutData> CreateTicketPieceScoutList();

    /// <summary>A star that is only shown.</summary>
    CharacterPieceScoutData CreateScoutDataFromCharacterBase(NewCharacterBase character);

    /// <summary>Looks which free castings are due.</summary>
    void UpdateTimer();

    GetPickupGachaListResponse GetPickupGachaData();

    /// <summary>Whoever asks has checked the price.</summary>
    void RequestPerformGacha(
        int gachaId,
        int gachaCount,
        bool isFree,
        Action<string>? reply = null,
        Action? failed = null
    );

    void RequestGetGachaBonus(GachaBonusType target, Action<string>? reply = null, Action? failed = null);
    void RequestGetGachaFreeStatus(Action<string>? reply = null, Action? failed = null);

    // The badges of each page, and what the player has seen there.
    void EvaluateCastingTicker();
    void EvaluateStaffGachaTicker();
    void EvaluateScoutTicker();
    void ApplyGachaCountHolder();
    void ApplyCastingCountHolder();
    void ApplyScoutCountHolder();
    void ApplyStaffGachaCountHolder();

    /// <summary>Null until somebody has asked for them.</summary>
    IReadOnlyList<GachaProb>? GetGachaProb(int gachaId);

    GachaProbUpEvent? GetGachaProbUpEvent(int gachaId);
}

/// <summary>The castings that the player earns by casting.</summary>
public enum GachaBonusType
{
    NONE,
    SUPER,
    NORMAL,
    MAX,
}
