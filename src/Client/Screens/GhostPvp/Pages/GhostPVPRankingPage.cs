using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Where the players of the duels stand: those around the player, or the best.</summary>
public sealed class GhostPVPRankingPage : GhostPVPPage
{
    const float ListTop = GhostPVPSceneConfig.PageTop + 76;

    readonly TabBar view = SkyTabs("CONTESTS_AROUND".UiLocalize(), "CONTESTS_TOP".UiLocalize());
    LongList list = null!;
    bool isAsked;

    /// <summary>The list that stands there; without an answer it stays.</summary>
    int shown;

    protected override string EmptyText => "GHOSTPVP_NO_RANKING";

    /// <summary>It stays through the visit, and begins with the player's own place.</summary>
    public bool ShowsMyRanking => view.Chosen == 0;

    protected override void Build()
    {
        base.Build();
        list = PlaceRow.List(
            Orrik.Host.Screen.Height - ListTop,
            static () => new GhostPVPRankingListItemSlot(),
            GhostPVPRankingListItemSlot.Width
        );
        Object.With(view.Hung(Theme.Margin, GhostPVPSceneConfig.PageTop - 8), list.Hung(top: ListTop, bottom: 0));
        view.Changed.Add(OnMyRankingButtonClick);
    }

    /// <summary>The first time that the page shows.</summary>
    protected override void Enabled()
    {
        if (isAsked || sceneConfig == null)
            return;
        isAsked = true;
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
            Duels.RequestGetMyPvpRankingList(() => Show(isMine), Stay);
        else
            Duels.RequestGetPvpRankingList(() => Show(isMine), Stay);

        void Stay()
        {
            if (Alive)
                view.Chosen = shown;
        }
    }

    /// <param name="isMine">Her own row shines and comes to the middle.</param>
    void Show(bool isMine)
    {
        if (!Alive || isMine != ShowsMyRanking)
            return;
        shown = view.Chosen;
        var rows = Duels.GetPvpRankingList();
        int own = isMine ? Duels.GetMyRankingInfo()?.Ranking ?? 0 : 0;
        foreach (var row in rows)
            row.Focused = own != 0 && row.PvpRankingItem.Ranking == own;
        ShowWhether(rows.Count > 0);
        list.Show(rows);
        if (rows.ToList().FindIndex(static row => row.Focused) is >= 0 and var index)
            list.Center(index);
    }
}
