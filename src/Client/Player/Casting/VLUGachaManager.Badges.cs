using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// The badges of the casting screen: each page has one for what the player can cast and hasn't seen yet.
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

    // Empty until the server has told what there is.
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
        var free = tree.FindNode("GACHA_SCENE_FREE");
        free.Evaluate(castingOffers);
        free.UpdateNodeTicker();
        tree.FindNode("GACHA_PAGE").Evaluate(castingOffers);
        foreach (var (grade, castings) in castingsByGrade)
            tree.FindNode($"CASTING_{TableTexts<GachaGradeType>.TextOf(grade)}_COUNT")
                .SetTerminalCount(castings.Sum(CountPayable));
    }

    public void EvaluateScoutTicker() => TickerManager.Instance.FindNode("SCOUT_PAGE").Evaluate(scoutOffers);

    /// <summary>Castings of staff are never news: nothing lights this page.</summary>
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
            .SetTerminalEvaluator(static (ITickerTerminal offer) => offer is Offer { Free.Count: > 0 });
        tree.FindNode("GACHA_PAGE").SetTerminalEvaluator((string key) => IsNews(castingOffers, key));
        tree.FindNode("SCOUT_PAGE").SetTerminalEvaluator((string key) => IsNews(scoutOffers, key));
    }

    void CreateCastingOffers()
    {
        var (free, bonus, tickets) = (State<FreeCountHolder>(), State<BonusCountHolder>(), State<TicketCountHolder>());
        castingOffers.Clear();
        foreach (var casting in freeCastings.Values)
            castingOffers.Add(
                new(
                    GachaUIType.CASTING,
                    casting.GachaId,
                    free,
                    free.GachaIdCount,
                    () => casting.Status.Count,
                    casting.Status
                )
            );
        AddBonus(GachaBonusType.SUPER, AssetType.GachaAssetSuper);
        AddBonus(GachaBonusType.NORMAL, AssetType.GachaAssetNormal);

        staffOffers.Clear();
        foreach (var (_, casting) in CastingsOf(GachaUIType.STAFF_SCOUT))
            if (casting.Cost is [{ Type: RewardType.RT_ITEM } ticket, ..])
                staffOffers.Add(
                    new(
                        GachaUIType.STAFF_SCOUT,
                        casting.Id,
                        tickets,
                        tickets.GachaIdCount,
                        () => CountOf(ticket).Pays(ticket.Cost)
                    )
                );
        foreach (var grade in grades)
            castingsByGrade[grade] = [.. CastingsOf(GachaUIType.CASTING, grade).Select(static entry => entry.Casting)];

        void AddBonus(GachaBonusType type, AssetType points)
        {
            int price = configMapper.GetConfigValue($"GACHA_BONUS_{type}", 0);
            castingOffers.Add(
                new(
                    GachaUIType.BONUS,
                    (int)type,
                    bonus,
                    bonus.GachaIdCount,
                    () => userStatusMapper.GetAssetCount(points).Pays(price)
                )
            );
        }
    }

    /// <summary>Of two scouts with the same ticket the first counts.</summary>
    void CreateScoutOffers()
    {
        var seen = State<ScoutCountHolder>();
        scoutOffers.Clear();
        foreach (var scout in PieceScouts())
            Add(GachaUIType.STAR_SCOUT, seen.CharIdCount, scout, () => scout.PieceCount);
        // The next list of items replaces the ticket that the scout holds.
        foreach (var scout in CreateTicketPieceScoutList().DistinctBy(static scout => scout.PieceId))
            Add(GachaUIType.TICKET_SCOUT, seen.GachaIdCount, scout, () => userItemMapper.GetItem(scout.PieceId).Count);

        void Add(GachaUIType type, SerializableDictionary<int, int> counts, IScoutData scout, Func<int> owned) =>
            scoutOffers.Add(new(type, scout.PieceId, seen, counts, () => owned().Pays(scout.ScoutPieceCost)));
    }

    bool IsNews(List<Offer> offers, string key) =>
        IsOpen("STAR_CASTING")
        && offers.Find(offer => offer.TickerKey == key) is { } offer
        && offer.SeenCount < offer.Available()
        && (offer.Free == null || offer.Free.CoolTime == 0 && IsOpen("FREECASTING"));

    static void MarkSeen(List<Offer> offers)
    {
        foreach (var offer in offers)
        {
            offer.Seen[offer.Id] = offer.Available();
            offer.Holder.Save();
        }
    }

    /// <summary>
    /// How often the player can pay for a casting. Ten at once come first, since they may be cheaper.
    /// </summary>
    public static int CountPayable(GachaData casting) =>
        CountPayable(casting.GachaBase, casting.GetCurrentAssetCount());

    int CountPayable(GachaBase casting) => casting.Cost is [var cost, ..] ? CountPayable(casting, CountOf(cost)) : 0;

    static int CountPayable(GachaBase casting, int owned)
    {
        if (casting.Cost is not [var cost, ..])
            return 0;
        if (!casting.IsGacha10 || casting.Gacha10DiscountRate < 1)
            return owned.Pays(cost.Cost);
        int price = casting.GetGachaMainCostValue(10);
        int tens = owned.Pays(price);
        return tens * 10 + (owned - tens * price).Pays(cost.Cost);
    }

    int CountOf(GachaCost cost) => GachaData.GetAssetCount(cost, userStatusMapper, userItemMapper);

    static T State<T>()
        where T : GachaCountHolder => GameStateManager.Instance.GetState<T>();

    /// <summary>
    /// Something that can be cast or scouted: how often now, and how often when the player last looked.
    /// </summary>
    sealed record Offer(
        GachaUIType Type,
        int Id,
        GachaCountHolder Holder,
        SerializableDictionary<int, int> Seen,
        Func<int> Available,
        UserGachaFreeStatus? Free = null
    ) : ITickerTerminal
    {
        public string TickerKey { get; } = $"{Type}${Id}";
        public int SeenCount => Seen.TryGetValue(Id, out int count) ? count : 0;
    }
}
