using Velmora.Data;

namespace Velmora;

/// <summary>
/// Gives screens access to castings, which draw random stars or staff, and to scouts, which exchange pieces or tickets
/// for stars.
/// </summary>
public interface IUserGachaMapper
{
    IReadOnlyList<GachaData> CreateFreeStarCastingList();
    IReadOnlyList<GachaData> CreateStarCastingList(GachaGradeType gradeType);
    IReadOnlyList<GachaData> CreateCastingBonusList();
    IReadOnlyList<GachaData> CreateStaffCastingList();
    IReadOnlyList<CharacterPieceScoutData> CreateCharacterPieceScoutList();
    IReadOnlyList<TicketPieceScoutData> CreateTicketPieceScoutList();

    /// <summary>Creates an entry for a star that is only displayed and cannot be scouted.</summary>
    CharacterPieceScoutData CreateScoutDataFromCharacterBase(NewCharacterBase character);

    /// <summary>Recharges the free draws that are due.</summary>
    void UpdateTimer();

    GetPickupGachaListResponse GetPickupGachaData();

    /// <summary>Draws from a casting. The caller has checked that the player can pay for it.</summary>
    void RequestPerformGacha(
        int gachaId,
        int gachaCount,
        bool isFree,
        Action<string>? reply = null,
        Action? failed = null
    );

    void RequestGetGachaBonus(GachaBonusType target, Action<string>? reply = null, Action? failed = null);
    void RequestGetGachaFreeStatus(Action<string>? reply = null, Action? failed = null);

    // The Evaluate methods update the badges of the pages. The Apply methods mark the draws on a page as seen.
    void EvaluateCastingTicker();
    void EvaluateStaffGachaTicker();
    void EvaluateScoutTicker();
    void ApplyGachaCountHolder();
    void ApplyCastingCountHolder();
    void ApplyScoutCountHolder();
    void ApplyStaffGachaCountHolder();

    /// <summary>Returns the probabilities of a casting, or null if they have not been requested yet.</summary>
    IReadOnlyList<GachaProb>? GetGachaProb(int gachaId);

    GachaProbUpEvent? GetGachaProbUpEvent(int gachaId);
}

/// <summary>The bonus castings. They cost points that the player earns by using other castings.</summary>
public enum GachaBonusType
{
    NONE,
    SUPER,
    NORMAL,
    MAX,
}
