/*
 * Loads the opponents, shows them in a horizontally scrolling grid and reacts to taps on them.
 * Load and RefreshPvpMatchList request data from Duels, and their callbacks call UpdateMatchList,
 * which sorts the rows and appends the cell for new opponents. If all opponents are beaten after
 * loading, OfferNewRivals follows. Taps arrive in OnClickListSlot, which either starts the deck
 * selection through ParentScreen or tells the player why that is impossible.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Lists the opponents whom the player can challenge, with a button for new ones at the end.</summary>
public sealed class GhostPVPBattleListPage : GhostPVPPage
{
    /// <summary>
    /// The groups stay apart as long as tier and rating together give 0 to 9,999,999. Within a
    /// group, ratings must stay below 1,000,000, or they would outweigh a tier.
    /// </summary>
    const int LostSortKey = -10_000_000;
    const int BeatenSortKey = 10_000_000;
    const int TierSortKey = 1_000_000;
    const float CellGap = 20;
    /// <summary>
    /// Leaves one gap above and one below the card. Build places the list one gap higher to make up
    /// for the upper one.
    /// </summary>
    const float ListHeight = GhostPVPBattleListItemSlot.Height + 2 * Theme.Gap;

    readonly UIReuseScrollView scrollView = new() { Axes = Axes.X };
    readonly UIReuseGrid grid = new()
    {
        m_cellWidth = (int)(GhostPVPBattleListItemSlot.Width + CellGap),
        m_cellHeight = (int)ListHeight,
    };
    readonly Widget listArea = new();
    bool isLoaded;

    protected override string EmptyText => "GHOSTPVP_NO_RIVALS";

    public override void Load()
    {
        // Set when the request starts, not when the answer arrives. Disabled relies on it.
        isLoaded = true;
        Duels.RequestGetPvpMatchList(() =>
        {
            // The answer can arrive after the page or the screen has closed, when the widgets must
            // no longer be touched.
            if (!IsAlive || ParentScreen.IsOver)
                return;
            UpdateMatchList();
            // All is also true for an empty list, so having no opponents leads to the offer too.
            if (Duels.GetPvpMatchList().All(static row => row.PvpMatchListItem is { WinStatus: true }))
                OfferNewRivals();
        });
    }

    /// <summary>Requests new opponents without asking the player.</summary>
    public void RefreshPvpMatchList() =>
        Duels.RequestRefreshPvpMatchList(isNew =>
        {
            // Without new opponents, the current list and its scroll position stay as they are.
            if (isNew && IsAlive)
                UpdateMatchList();
        });

    /// <summary>
    /// Returns the sort key of an opponent. Lost duels come first, then open ones, then won ones. Within each group,
    /// weaker opponents come first.
    /// </summary>
    public static int GetSortKey(IPvpMatchListItem rival)
    {
        // For tier 3 and rating 1500, a lost duel gives -6,998,500, an open one 3,001,500 and a
        // won one 13,001,500.
        int group = 0;
        if (rival.PlayStatus)
            group = rival.WinStatus ? BeatenSortKey : LostSortKey;
        return group + rival.OpponentRankingGrade * TierSortKey + rival.OpponentElo;
    }

    public void OnClickListSlot(GhostPvpMatchListData? row)
    {
        if (row is { RefreshCell: true })
        {
            ParentScreen.OnRefreshBattleListButtonClick();
            return;
        }
        // Rows without an opponent or a chart are ignored without a message.
        if (row is not { PvpMatchListItem: { } rival, Chart: not null })
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        // The win is checked before the attempts, so a beaten opponent gives the message about the
        // win even if no attempts are left.
        if (rival.WinStatus)
            ShowMessage("GHOSTPVP_POPUP_LIST_CHALLENGE");
        else if (row.CanTry)
            ParentScreen.MoveToStarDeckSetting(isRevenge: false, row.StageId, rival);
        else
            ShowMessage("GHOSTPVP_POPUP_TRY_COUNT_EXCEED");
    }

    protected override void Build()
    {
        base.Build();
        listArea.Resized += () =>
        {
            scrollView.Size = new(listArea.Width, ListHeight);
            // In a wide window, the list begins where the bar above it does.
            float sideMargin = Math.Max((listArea.Width - Screen.Width) / 2, WidgetScreen.Inst.SideMargin);
            // Each cell already contains half of CellGap beside its card, so that half is taken
            // off the margin.
            grid.EndMargin = Theme.Margin - CellGap / 2 + sideMargin;
        };
        Object.With(
            listArea
                .With(scrollView.With(grid))
                .Sized(Screen.Width, ListHeight)
                .Anchored(left: 0, right: 0, screenTop: GhostPVPSceneConfig.PageTop - Theme.Gap)
        );
        // The handler uses the row it is given and captures none, because a slot shows different
        // rows while scrolling.
        grid.InitData(() =>
        {
            var slot = new GhostPVPBattleListItemSlot();
            slot.SetClickAction((_, row) => OnClickListSlot(row));
            return slot.Object;
        });
    }

    /// <summary>Marks the opponents as seen, which removes the badge of the page.</summary>
    protected override void Disabled()
    {
        // If the list was never requested, the opponents do not count as seen.
        if (!isLoaded)
            return;
        Duels.ApplyGhostPvpMatchTickerHolder();
        Duels.EvaluateGhostPvpMatchTicker();
    }

    void UpdateMatchList()
    {
        var rivals = Duels.GetPvpMatchList().OrderBy(static row => GetSortKey(row.PvpMatchListItem!)).ToList();
        foreach (var rival in rivals)
            Debug.Log($"{rival.PvpMatchListItem!.Nickname} POWER: {rival.DeckPower}");
        // Counts only opponents. The cell for new ones is appended in any case and must not hide
        // the empty text.
        UpdateEmptyText(rivals.Count > 0);
        bool hasPrice = Duels.GetRefreshCost(out var currency, out int price);
        grid.ChangeItem([
            .. rivals,
            new GhostPvpMatchListData
            {
                RefreshCell = true,
                RefreshAssetType = currency,
                RefreshCost = price,
                EnoughAsset = hasPrice && ParentScreen.Player.User.GetAssetCount(currency) >= price,
            },
        ]);
        grid.UpdateAllCellData();
        scrollView.ResetPosition();
    }

    /// <summary>Gets new opponents after all have been beaten. If they are not free, asks the player first.</summary>
    void OfferNewRivals()
    {
        // An unknown price is treated like a cost and takes the same path as a tap on the button
        // for new opponents.
        if (!Duels.GetRefreshCost(out _, out int price) || price > 0)
        {
            ParentScreen.OnRefreshBattleListButtonClick();
            return;
        }
        var text = StringAccessor.Popup.GetPopupString("GRANPRIX_GHOSTPVP_ALLWIN_AUTOREFRESH");
        ParentScreen.ShowPopup(() =>
            NewCommonPopup.CreateOneEx(
                text.Title,
                text.Text.Fill(ParentScreen.PreferredDifficulty),
                text.PositiveButtonText,
                enableCloseButton: false,
                _ =>
                {
                    // The screen may have ended while the popup was open, so its state is checked
                    // again before the request.
                    if (ParentScreen is { IsAlive: true, IsOver: false })
                        RefreshPvpMatchList();
                }
            )
        );
    }
}
