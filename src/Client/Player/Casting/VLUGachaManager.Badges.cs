using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// The badges of the casting screen. Each page has one for draws that the player can afford and has not seen yet.
partial class VLUGachaManager
{
    static readonly GachaGradeType[] grades =
    [
        GachaGradeType.Legend,
        GachaGradeType.Super,
        GachaGradeType.Normal,
        GachaGradeType.PickUp,
        GachaGradeType.Type,
    ];

    // Filled when the server has sent the free draws and the pieces of stars.
    readonly List<Offer> castingOffers = [];
    readonly List<Offer> staffOffers = [];
    readonly List<Offer> scoutOffers = [];
    readonly Dictionary<GachaGradeType, List<GachaBase>> castingsByGrade = [];

    public void EvaluateTicker()
    {
        EvaluateCastingTicker();
        EvaluateScoutTicker();
        EvaluateStaffGachaTicker();
        TickerManager.Instance.FindNode("GACHA_SCENE").UpdateNodeTicker();
    }

    public void EvaluateCastingTicker()
    {
        var tree = TickerManager.Instance;
        var freeBadge = tree.FindNode("GACHA_SCENE_FREE");
        freeBadge.Evaluate(castingOffers);
        freeBadge.UpdateNodeTicker();
        tree.FindNode("GACHA_PAGE").Evaluate(castingOffers);
        foreach (var (grade, castings) in castingsByGrade)
        {
            var countBadge = tree.FindNode($"CASTING_{TableTexts<GachaGradeType>.Format(grade)}_COUNT");
            countBadge.SetTerminalCount(castings.Sum(CountAffordableDraws));
            countBadge.UpdateNodeTicker();
        }
    }

    public void EvaluateScoutTicker() => TickerManager.Instance.FindNode("SCOUT_PAGE").Evaluate(scoutOffers);

    /// <summary>Updates the badge of the staff page. It is never visible, because its node has no evaluator.</summary>
    public void EvaluateStaffGachaTicker() => TickerManager.Instance.FindNode("STAFFGACHA_PAGE").Evaluate(staffOffers);

    public void ApplyGachaCountHolder()
    {
        ApplyCastingCountHolder();
        ApplyScoutCountHolder();
        ApplyStaffGachaCountHolder();
        EvaluateTicker();
    }

    public void ApplyCastingCountHolder() => MarkSeen(castingOffers);

    public void ApplyScoutCountHolder() => MarkSeen(scoutOffers);

    public void ApplyStaffGachaCountHolder() => MarkSeen(staffOffers);

    void InitTicker()
    {
        var tree = TickerManager.Instance;
        tree.FindNode("GACHA_SCENE_FREE")
            .SetTerminalEvaluator(static (ITickerTerminal offer) => offer is Offer { FreeStatus.Count: > 0 });
        tree.FindNode("GACHA_PAGE").SetTerminalEvaluator((string key) => HasUnseenDraws(castingOffers, key));
        tree.FindNode("SCOUT_PAGE").SetTerminalEvaluator((string key) => HasUnseenDraws(scoutOffers, key));
    }

    void CreateCastingOffers()
    {
        var seenFreeDraws = GetState<FreeCountHolder>();
        var seenBonusDraws = GetState<BonusCountHolder>();
        var seenTicketDraws = GetState<TicketCountHolder>();
        castingOffers.Clear();
        foreach (var casting in freeCastings.Values)
            castingOffers.Add(
                new(
                    GachaUIType.CASTING,
                    casting.GachaId,
                    seenFreeDraws,
                    seenFreeDraws.GachaIdCount,
                    () => casting.Status.Count,
                    casting.Status
                )
            );
        AddBonus(GachaBonusType.SUPER, AssetType.GachaAssetSuper);
        AddBonus(GachaBonusType.NORMAL, AssetType.GachaAssetNormal);

        staffOffers.Clear();
        foreach (var (_, casting) in GetCastings(GachaUIType.STAFF_SCOUT))
            if (casting.Cost is [{ Type: RewardType.RT_ITEM } ticket, ..])
                staffOffers.Add(
                    new(
                        GachaUIType.STAFF_SCOUT,
                        casting.Id,
                        seenTicketDraws,
                        seenTicketDraws.GachaIdCount,
                        () => GetAssetCount(ticket).CountAffordable(ticket.Cost)
                    )
                );
        foreach (var grade in grades)
            castingsByGrade[grade] = [.. GetCastings(GachaUIType.CASTING, grade).Select(static entry => entry.Casting)];

        void AddBonus(GachaBonusType type, AssetType points)
        {
            int price = configMapper.GetConfigValue($"GACHA_BONUS_{type}", 0);
            castingOffers.Add(
                new(
                    GachaUIType.BONUS,
                    (int)type,
                    seenBonusDraws,
                    seenBonusDraws.GachaIdCount,
                    () => userStatusMapper.GetAssetCount(points).CountAffordable(price)
                )
            );
        }
    }

    /// <summary>Lists all scouts. If two of them cost the same ticket, only the first one is used.</summary>
    void CreateScoutOffers()
    {
        var seen = GetState<ScoutCountHolder>();
        scoutOffers.Clear();
        foreach (var scout in GetPieceScouts())
            Add(GachaUIType.STAR_SCOUT, seen.CharIdCount, scout, () => scout.PieceCount);

        // Read the tickets from the inventory each time: the next item list replaces the record that the scout holds.
        foreach (var scout in CreateTicketPieceScoutList().DistinctBy(static scout => scout.PieceId))
            Add(GachaUIType.TICKET_SCOUT, seen.GachaIdCount, scout, () => userItemMapper.GetItem(scout.PieceId).Count);

        void Add(GachaUIType type, SerializableDictionary<int, int> counts, IScoutData scout, Func<int> owned) =>
            scoutOffers.Add(
                new(type, scout.PieceId, seen, counts, () => owned().CountAffordable(scout.ScoutPieceCost))
            );
    }

    bool HasUnseenDraws(List<Offer> offers, string key)
    {
        if (!IsOpen("STAR_CASTING") || offers.Find(offer => offer.TickerKey == key) is not { } offer)
            return false;
        if (offer.SeenCount >= offer.CountAvailable())
            return false;
        if (offer.FreeStatus == null)
            return true;
        return offer.FreeStatus.CoolTime == 0 && IsOpen("FREECASTING");
    }

    static void MarkSeen(List<Offer> offers)
    {
        foreach (var offer in offers)
        {
            offer.SeenCounts[offer.Id] = offer.CountAvailable();
            offer.Holder.Save();
        }
    }

    /// <summary>
    /// Returns how many draws the player can pay for. Draws are counted in packs of ten first, because those may have a
    /// discount.
    /// </summary>
    public static int CountAffordableDraws(GachaData casting) =>
        CountAffordableDraws(casting.GachaBase, casting.GetCurrentAssetCount());

    int CountAffordableDraws(GachaBase casting) =>
        casting.Cost is [var cost, ..] ? CountAffordableDraws(casting, GetAssetCount(cost)) : 0;

    static int CountAffordableDraws(GachaBase casting, int owned)
    {
        if (casting.Cost is not [var cost, ..])
            return 0;
        if (!casting.IsGacha10 || casting.Gacha10DiscountRate < 1)
            return owned.CountAffordable(cost.Cost);
        int packPrice = casting.GetGachaMainCostValue(10);
        int packs = owned.CountAffordable(packPrice);
        int remainder = owned - packs * packPrice;
        return packs * 10 + remainder.CountAffordable(cost.Cost);
    }

    int GetAssetCount(GachaCost cost) => GachaData.GetAssetCount(cost, userStatusMapper, userItemMapper);

    static T GetState<T>()
        where T : GachaCountHolder => GameStateManager.Instance.GetState<T>();

    /// <summary>
    /// Something that can be drawn or scouted. Its badge appears when more draws are available than the player has
    /// seen.
    /// </summary>
    sealed record Offer(
        GachaUIType Type,
        int Id,
        GachaCountHolder Holder,
        SerializableDictionary<int, int> SeenCounts,
        Func<int> CountAvailable,
        UserGachaFreeStatus? FreeStatus = null
    ) : ITickerTerminal
    {
        public string TickerKey { get; } = $"{Type}${Id}";
        public int SeenCount => SeenCounts.TryGetValue(Id, out int count) ? count : 0;
    }
}
