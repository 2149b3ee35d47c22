using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Where the players of the duels stand: those around the player, or the best.</summary>
public sealed class GhostPVPRankingPage : GhostPVPPage
{
    const float ListTop = GhostPVPSceneConfig.PageTop + 76;

    readonly TabBar tabs = DarkTabs("CONTESTS_AROUND".UiLocalize(), "CONTESTS_TOP".UiLocalize());
    VirtualList list = null!;
    bool isRequested;

    /// <summary>The list that stands there; without an answer it stays.</summary>
    int shownTab;

    protected override string EmptyText => "GHOSTPVP_NO_RANKING";

    /// <summary>It stays through the visit, and begins with the player's own place.</summary>
    public bool ShowsMyRanking => tabs.SelectedIndex == 0;

    protected override void Build()
    {
        base.Build();
        list = RankingRow.CreateList(
            Orrik.Host.Screen.Height - ListTop,
            static () => new GhostPVPRankingListItemSlot(),
            GhostPVPRankingListItemSlot.Width
        );
        Object.With(
            tabs.Anchored(Theme.Margin, GhostPVPSceneConfig.PageTop - 8),
            list.Anchored(top: ListTop, bottom: 0)
        );
        tabs.Changed.Add(OnMyRankingButtonClick);
    }

    /// <summary>The first time that the page shows.</summary>
    protected override void Enabled()
    {
        if (isRequested || sceneConfig == null)
            return;
        isRequested = true;
        UpdateRankingList();
    }

    /// <summary>Only the player's finger changes the list.</summary>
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

    /// <param name="isMine">Her own row shines and comes to the middle.</param>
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
        if (rows.ToList().FindIndex(static row => row.Focused) is >= 0 and var index)
            list.Center(index);
    }
}
