using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The page for scouting. It lists the scouts that cost pieces of a ticket and bring a random star, and the stars that
/// the player can scout with their own pieces.
/// </summary>
public sealed class StarScoutMainPage : CastingPageBase
{
    const int Columns = 5;
    const float ListWidth = Screen.Width - 2 * Theme.Margin;
    const float ListHeight = Screen.Height - Theme.ContentTop;

    readonly VirtualList list;
    readonly SortCharacterBase<ScoutData> sortCharacterBase = new()
    {
        GetGrade = static entry => GetStar(entry)?.DefaultGrade ?? int.MaxValue,
        GetElement = static entry => (int?)GetStar(entry)?.Element ?? int.MaxValue,
        GetCharacterId = static entry => GetStar(entry)?.Id ?? int.MaxValue,
    };

    public StarScoutMainPage()
    {
        CurrentPageType = PageType.Scout;
        list = new(
            ListWidth,
            ListHeight,
            StarScoutSlot.CardHeight,
            () => new StarScoutSlot(OnClickScout, OnClickMoreInfo),
            Columns,
            Theme.Gap
        );
    }

    public override void Refresh()
    {
        if (IsActivated)
            list.Update(CreateList());
    }

    protected override void Build() => SetContent(new Widget().With(list.Anchored(top: Theme.ContentTop, bottom: 0)));

    protected override void OnShow() => list.Show(CreateList());

    static NewCharacterBase? GetStar(ScoutData entry) => (entry.Data as CharacterPieceScoutData)?.CharacterBase;

    /// <summary>
    /// Returns the rows in their order: tickets first, then the stars that the player can scout now, then the others.
    /// </summary>
    List<ScoutRow> CreateList()
    {
        var castings = initData!.UserGachaMapper;
        List<ScoutData> stars =
        [
            .. castings.CreateCharacterPieceScoutList().Select(static scout => new ScoutData { Data = scout }),
        ];
        var order = sortCharacterBase.CreateComparisonOrderByCharacterBaseGrade();
        order.AddFront((first, second) => CanScout(second).CompareTo(CanScout(first)));
        order.Sort(stars);
        var tickets = castings.CreateTicketPieceScoutList().Select(static scout => new ScoutData { Data = scout });
        return [.. tickets.Concat(stars).Select(static (entry, index) => new ScoutRow(entry) { Index = index })];
    }

    static bool CanScout(ScoutData entry) =>
        entry.Data is { } scout && scout.PieceCount >= scout.ScoutPieceCost && GetGoldPrice(scout).IsEnough;

    static Price GetGoldPrice(IScoutData scout) => new(RewardType.RT_GOLD, 0, scout.ScoutGoldCost);

    void OnClickScout(IScoutData scout)
    {
        if (scout.PieceCount < scout.ScoutPieceCost)
            WebRequest2.UI.ShowMessage("NOT_ENOUGH_CHARACTER_PIECE");
        else if (GetGoldPrice(scout) is { IsEnough: false } gold)
            gold.ShowShortage("STARCASTING_NOT_ENOUGH_GOLD");
        else if (parentSceneConfig?.HasSpaceForStars(1) == true)
            Scout(scout);
    }

    void Scout(IScoutData scout)
    {
        var knownStars = new KnownStars(initData!.Player.CharacterCollectionManager);
        var request = new WebRequest2();
        if (scout is TicketPieceScoutData ticket)
            request.performGacha(ticket.GachaBase.Id, gachaCount: 1, isFree: false);
        else
            request.performScout(scout.PieceId);
        request.LoadingRequest(reply =>
        {
            if (!IsAlive)
                return;
            // While pieces are left, no card moves, so that the next click doesn't scout another star by mistake.
            if (scout is CharacterPieceScoutData { PieceCount: 0 })
                list.Update(CreateList());
            else
                list.Update();
            int[] invenIds = GetInvenIds(reply);
            if (invenIds.Length == 0)
                WebRequest2.UI.ShowMessage("PURCHASE_REFUSED");
            parentSceneConfig?.ShowScoutResult(invenIds, knownStars);
        });
    }

    /// <summary>Returns the inventory IDs of the stars that a reply to either kind of scout contains.</summary>
    static int[] GetInvenIds(string reply)
    {
        var ticketResponse = WebResponseProcessor.FindResult<PerformGachaResponse>(WebProtocol.performGacha, reply);
        var ticketRewards = ticketResponse?.PerformGachaRewardList ?? [];
        var pieceResponse = WebResponseProcessor.FindResult<PerformScoutResponse>(WebProtocol.performScout, reply);
        var pieceRewards = pieceResponse?.PerformGachaRewardList ?? [];
        return
        [
            .. ticketRewards
                .Where(static reward => reward.Type == RewardType.RT_CHARACTER)
                .SelectMany(static reward => reward.RewardCharacter?.InvenIds ?? []),
            .. pieceRewards
                .Where(static reward => reward.Type == RewardType.RT_CHARACTER)
                .Select(static reward => reward.characterValue.InvenId),
        ];
    }

    /// <summary>Shows the details of a star, or the chances of a scout with tickets.</summary>
    void OnClickMoreInfo(IScoutData scout)
    {
        Popup? popup = scout switch
        {
            CharacterPieceScoutData piece => StarDetailInfoPopup.CreatePopup(
                initData!.UserCharacterMapper.GetDummyCharacterData(piece.PieceId),
                StarDetailInfoPopup.Mode.NotMine
            ),
            TicketPieceScoutData ticket => NewProbabilityPopup.Create(
                new(
                    ticket.GachaBase,
                    ticket.GachaUI,
                    UserGachaFreeStatus: null,
                    initData!.Player.User,
                    initData.Player.ItemManager
                )
            ),
            _ => null,
        };
        if (popup != null)
            sceneConfig?.ScenePopupTrack.Show(popup);
    }
}

/// <summary>A scout as a row of the virtualized list.</summary>
public sealed class ScoutRow(ScoutData entry) : IReuseCellData
{
    public int Index { get; set; }
    public ScoutData Entry => entry;
}
