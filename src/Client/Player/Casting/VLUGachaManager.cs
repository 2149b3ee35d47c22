/*
 * Joins what the server reports about castings with the game's tables and turns the result into
 * lists and notifications. Initialize must run first, because the table mappers are null until
 * then. The Apply methods store replies in the dictionaries and the pickup data, and the getters
 * and list methods read from there. The Request methods only pass the caller's callbacks on and
 * change none of this state themselves. Free draws live in freeCastings, which is rebuilt from
 * each status reply and feeds the lists, the timer and the notifications.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Manages castings and scouts: free draws, probabilities and pieces of stars.</summary>
public sealed partial class VLUGachaManager(
    IUserStatusMapper userStatusMapper,
    IUserItemMapper userItemMapper,
    IUserMenuContentsMapper userMenuMapper
) : IUserGachaMapper, ILocalPushReserveDataMapper
{
    /// <summary>
    /// Casting IDs from 0 to 199 give 300 to 499, clear of the 200 that the lucky box uses.
    /// </summary>
    const int FirstPushId = 300;
    const int PushIdCount = 200;
    const int FirstHighPushId = 100_000;

    readonly Dictionary<int, FreeCasting> freeCastings = [];
    readonly Dictionary<int, List<GachaProb>> gachaProbs = [];
    readonly Dictionary<int, GachaProbUpEvent> gachaProbUpEvents = [];

    IGachaMapper gachaMapper = null!;
    IGachaUIMapper gachaUIMapper = null!;
    ICharacterMapper characterMapper = null!;
    IConfigMapper configMapper = null!;
    GetPickupGachaListResponse pickupGachaData = new();

    public void Initialize(
        IGachaMapper gachaMapper,
        IGachaUIMapper gachaUIMapper,
        ICharacterMapper characterMapper,
        IConfigMapper configMapper
    )
    {
        this.gachaMapper = gachaMapper;
        this.gachaUIMapper = gachaUIMapper;
        this.characterMapper = characterMapper;
        this.configMapper = configMapper;
        InitTicker();
    }

    public GachaBase? GetGachaBase(int gachaId) => gachaMapper.GetGacha(gachaId);

    public IReadOnlyList<GachaData> CreateStarCastingList(GachaGradeType gradeType) =>
        CreateList(GachaUIType.CASTING, gradeType);

    /// <summary>
    /// Filters by the cycle in the table, not by freeCastings, so a casting is listed even if the
    /// server sent no free status for it.
    /// </summary>
    public IReadOnlyList<GachaData> CreateFreeStarCastingList() =>
        [.. CreateStarCastingList(GachaGradeType.Max).Where(static casting => casting.GachaBase.FreeCycle > 0)];

    public IReadOnlyList<GachaData> CreateCastingBonusList() => CreateList(GachaUIType.BONUS);

    public IReadOnlyList<GachaData> CreateStaffCastingList() => CreateList(GachaUIType.STAFF_SCOUT);

    public void ApplyGachaFreeStatusResponse(GetGachaFreeStatusResponse reply)
    {
        freeCastings.Clear();
        foreach (var status in reply.GachaFreeStatusList)
        {
            var casting = GetGachaBase(status.GachaId);
            // The null check comes first, so TryAdd only runs for a known casting. Of two entries
            // with the same ID the first one stays, unlike in ApplyGachaProbUpEvent.
            if (casting == null || !freeCastings.TryAdd(status.GachaId, new(status, casting, EvaluateTicker)))
                Debug.LogWarning(
                    $"The free draws of casting {status.GachaId} are ignored: the casting is unknown or was sent twice."
                );
        }
        CreateCastingOffers();
        EvaluateTicker();
    }

    public void UpdateGachaFreeStatusAfterPerformGacha(int gachaId)
    {
        // Counts the draw locally, without waiting for a new status reply. A casting that has no
        // entry is skipped.
        freeCastings.GetValueOrDefault(gachaId)?.Use(1);
        EvaluateTicker();
    }

    public void UpdateTimer()
    {
        // Nothing may be added to freeCastings during this loop, since a Dictionary throws if it
        // gains an entry while it is enumerated.
        foreach (var casting in freeCastings.Values)
            casting.Recalc();
    }

    public void RequestGetGachaFreeStatus(Action<string>? reply = null, Action? failed = null) =>
        new WebRequest2().getGachaFreeStatus().LoadingRequest(reply, failed);

    public void RequestPerformGacha(
        int gachaId,
        int gachaCount,
        bool isFree,
        Action<string>? reply = null,
        Action? failed = null
    ) => new WebRequest2().performGacha(gachaId, gachaCount, isFree).getGameAssetCash().LoadingRequest(reply, failed);

    /// <summary>
    /// Sends the name of the enum member as text, so renaming a member changes the command.
    /// </summary>
    public void RequestGetGachaBonus(GachaBonusType target, Action<string>? reply = null, Action? failed = null) =>
        new WebRequest2().getGachaBonus($"{target}").getMailCount().LoadingRequest(reply, failed);

    /// <summary>
    /// Null means that no probabilities have been stored for the casting, which differs from an
    /// empty list.
    /// </summary>
    public IReadOnlyList<GachaProb>? GetGachaProb(int gachaId) => gachaProbs.GetValueOrDefault(gachaId);

    public void ApplyGachaProbList(int gachaId, List<GachaProb> probs) => gachaProbs[gachaId] = probs;

    public GachaProbUpEvent? GetGachaProbUpEvent(int gachaId) => gachaProbUpEvents.GetValueOrDefault(gachaId);

    /// <summary>
    /// Replaces the events that raise probabilities. If a casting is listed twice, the last entry is used.
    /// </summary>
    public void ApplyGachaProbUpEvent(List<GachaProbUpEvent> events)
    {
        gachaProbUpEvents.Clear();
        foreach (var entry in events)
            gachaProbUpEvents[entry.GachaId] = entry;
    }

    public GetPickupGachaListResponse GetPickupGachaData() => pickupGachaData;

    public void ApplyPickUpGachaList(GetPickupGachaListResponse? reply)
    {
        // A missing or incomplete reply keeps the previous list.
        if (reply?.PickUpGachaList == null)
            return;
        // OrderBy is stable, so stars with the same sequence keep the order of the reply.
        reply.PickUpGachaList = [.. reply.PickUpGachaList.OrderBy(static star => star.Sequence)];
        pickupGachaData = reply;
    }

    public void ReserveLocalPush()
    {
        foreach (var (id, casting) in freeCastings)
        {
            string text = $"PUSH_CLIENT_FREECASTING_{id}".UiLocalize();
            WebRequest2.UI.ReservePush(GetPushId(id), casting.RemainTime, text);
        }
    }

    public void CancelLocalPush()
    {
        foreach (int id in freeCastings.Keys)
            WebRequest2.UI.CancelPush(GetPushId(id));
    }

    /// <summary>
    /// Returns the ID of the notification for a casting. IDs from 500 on belong to other managers, so castings with an
    /// ID of 200 or more use a range far above them.
    /// </summary>
    static int GetPushId(int gachaId)
    {
        // Casting 199 gets 300 + 199 = 499, and casting 200 gets 100,000 + 200 = 100,200. A
        // notification can only be cancelled because this gives the same ID as when it was
        // reserved.
        int firstId = gachaId < PushIdCount ? FirstPushId : FirstHighPushId;
        return firstId + gachaId;
    }

    IReadOnlyList<GachaData> CreateList(GachaUIType type, GachaGradeType gradeType = GachaGradeType.Max)
    {
        bool isLocked = !IsOpen("FREECASTING");
        List<GachaData> list = [];
        foreach (var (entry, casting) in GetCastings(type, gradeType))
        {
            // Null if there is no free status for the casting. The assignment below then does
            // nothing, and the row is built without free draws.
            var free = freeCastings.GetValueOrDefault(casting.Id);
            free?.IsLocked |= isLocked;
            list.Add(new(casting, entry, free, userStatusMapper, userItemMapper));
        }
        return list;
    }

    /// <summary>
    /// Returns the castings of a page with their display data. Entries without a casting are left out.
    /// </summary>
    IEnumerable<(GachaUI Entry, GachaBase Casting)> GetCastings(
        GachaUIType type,
        GachaGradeType gradeType = GachaGradeType.Max
    )
    {
        foreach (var entry in gachaUIMapper.GetGachaList(type, gradeType))
            if (GetGachaBase(entry.GachaId) is { } casting)
                yield return (entry, casting);
    }

    bool IsOpen(string contentsName) => userMenuMapper.GetMenuContentsState(contentsName) == MenuState.ST_UNLOCK;
}
