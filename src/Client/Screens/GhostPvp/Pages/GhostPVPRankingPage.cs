using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Shows the ranking of ghost PVP, either around the player or from the top.</summary>
public sealed class GhostPVPRankingPage : GhostPVPPage
{
    const float ListTop = GhostPVPSceneConfig.PageTop + 60;

    const float FadeHeight = 24;

    readonly TabBar tabs = DarkTabs("CONTESTS_AROUND".UiLocalize(), "CONTESTS_TOP".UiLocalize());
    VirtualList list = null!;
    bool isRequested;

    /// <summary>Index of the tab whose list is displayed. The page returns to it if a request fails.</summary>
    int shownTab;

    protected override string EmptyText => "GHOSTPVP_NO_RANKING";

    /// <summary>Whether the ranking around the player is selected. This is the initial selection.</summary>
    public bool ShowsMyRanking => tabs.SelectedIndex == 0;

    protected override void Build()
    {
        base.Build();
        list = RankingRow.CreateList(
            Screen.Height - ListTop,
            static () => new GhostPVPRankingListItemSlot(),
            GhostPVPRankingListItemSlot.Width
        );
        list.FadeHeight = FadeHeight;
        Object.With(
            new Row { Width = GhostPVPSceneConfig.Width, MainAlign = Align.Start }
                .With(tabs)
                .Anchored(top: GhostPVPSceneConfig.PageTop - 8),
            list.Anchored(top: ListTop, bottom: 0)
        );
        tabs.Changed.Add(OnMyRankingButtonClick);
    }

    /// <summary>Requests the ranking when the page is shown for the first time.</summary>
    protected override void Enabled()
    {
        if (isRequested || sceneConfig == null)
            return;
        isRequested = true;
        UpdateRankingList();
    }

    /// <summary>
    /// Requests the ranking that the player has selected. Does nothing if the page itself has changed the selection.
    /// </summary>
    void OnMyRankingButtonClick()
    {
        if (Touches.Current != null && Toggle.Current != null)
            UpdateRankingList();
    }

    void UpdateRankingList()
    {
        bool isMine = ShowsMyRanking;
        if (isMine)
            Duels.RequestGetMyPvpRankingList(() => Show(isMine), RestoreSelection);
        else
            Duels.RequestGetPvpRankingList(() => Show(isMine), RestoreSelection);

        void RestoreSelection()
        {
            if (IsAlive)
                tabs.SelectedIndex = shownTab;
        }
    }

    /// <param name="isMine">
    /// Whether this is the ranking around the player. Their own row is then highlighted and centered.
    /// </param>
    void Show(bool isMine)
    {
        if (!IsAlive || isMine != ShowsMyRanking)
            return;
        shownTab = tabs.SelectedIndex;
        var rows = Duels.GetPvpRankingList();
        int ownRank = isMine ? Duels.GetMyRankingInfo()?.Ranking ?? 0 : 0;
        foreach (var row in rows)
            row.Focused = ownRank != 0 && row.PvpRankingItem.Ranking == ownRank;
        UpdateEmptyText(rows.Count > 0);
        list.Show(rows);
        int ownIndex = rows.ToList().FindIndex(static row => row.Focused);
        if (ownIndex >= 0)
            list.Center(ownIndex);
    }
}
