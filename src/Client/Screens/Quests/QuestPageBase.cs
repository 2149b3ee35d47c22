using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Base class of the pages in the mission popup. Each lists the missions of one type. Rewards can be claimed one at a
/// time.
/// </summary>
public abstract class QuestPageBase : Component
{
    const float ListHeight = 800;
    const float ListOffsetY = 7;
    const float ListMargin = 12;
    const float CellWidth = DailyMissionSlotView.RowWidth + 2 * ListMargin;

    readonly ComparisonList<QuestDataListItem> questCompareList = new SortQuest<QuestDataListItem>
    {
        GetQuestComplete = static item => item.Data.Status,
        GetQuestCanReceive = static item => item.Data is { Status: false, Rate: >= 1 },
        GetQuestSequence = static item => item.Data.Sequence,
    }.CreateComparisonDefaultOrder();

    /// <summary>
    /// The mission whose reward is being claimed, from the request until the end of the animation. The list is not
    /// rebuilt during that time.
    /// </summary>
    QuestDataListItem? claimedItem;
    InputLock? inputLock;
    bool isOpen;

    /// <summary>Whether the list has to be rebuilt after the current reward was claimed.</summary>
    bool needsRefresh;

    protected QuestPageBase(QuestType pageType, string title)
    {
        PageType = pageType;
        Header = Title(title);
    }

    public QuestType PageType { get; }

    /// <summary>Title of the page. If the popup has several pages, the text is used for the tab instead.</summary>
    public Label Header { get; }

    /// <summary>Key of the badge on the tab, or null if the tab has none.</summary>
    public virtual string? BadgeKey => null;

    /// <summary>The missions in the order of the list. Empty until the popup opens.</summary>
    public IReadOnlyList<QuestDataListItem> QuestDataList => cachedQuestDataList;
    protected List<QuestDataListItem> cachedQuestDataList { get; private set; } = [];

    public VirtualList QuestGrid { get; private set; } = null!;

    protected QuestPopup Parent { get; private set; } = null!;
    protected QuestPopupInitData Data { get; private set; } = null!;

    public void Show() => Object.Active = true;

    public void Hide() => Object.Active = false;

    public virtual void OnOpen(QuestPopup parent, QuestPopupInitData initData)
    {
        Parent = parent;
        Data = initData;
        isOpen = true;
        Refresh();
    }

    /// <summary>
    /// Called when the popup closes. If a reward has been received and its animation is still running, completes the
    /// claim at once.
    /// </summary>
    public virtual void OnClose()
    {
        isOpen = false;
        if (inputLock != null)
            OnAnimationEnd();
    }

    public virtual void OnUpdate() { }

    /// <summary>Rebuilds the list. If a reward is being claimed, does so afterwards.</summary>
    public void Refresh()
    {
        needsRefresh = claimedItem != null;
        if (needsRefresh || !isOpen)
            return;
        cachedQuestDataList =
        [
            .. CreateDataList()
                .Where(static mission => mission.Available)
                .Select(static mission => new QuestDataListItem(mission)),
        ];
        questCompareList.Sort(cachedQuestDataList);
        QuestGrid.Show(cachedQuestDataList);
    }

    protected abstract IEnumerable<QuestDataBase> CreateDataList();

    /// <summary>Returns the ID of the adventure season that a mission belongs to, or 0 for none.</summary>
    protected virtual int GetSeasonId(QuestDataBase mission) => 0;

    /// <summary>The text that tells the player where the rewards are.</summary>
    protected virtual NewCommonRewardPopup.PopupTextType RewardText => NewCommonRewardPopup.PopupTextType.ToInventory;

    /// <summary>Requests the reward of a mission from the server.</summary>
    /// <param name="answered">Called with whether the server has granted the reward.</param>
    protected virtual void RequestReward(QuestDataBase mission, Action<bool> answered) =>
        QuestPopup.RequestGetMissionReward(PageType, mission.Id, GetSeasonId(mission), answered);

    /// <summary>Called during the animation of a claimed mission, when its row has to show the new state.</summary>
    protected virtual void OnShouldChangeSlotState(QuestDataListItem item) { }

    /// <summary>Called after a reward was claimed, even if the popup was closed meanwhile.</summary>
    protected virtual void OnClaimed(QuestDataBase mission) { }

    /// <summary>Called when the player presses the shortcut of an unfinished mission.</summary>
    protected virtual void OnClickIncomplete(QuestDataBase mission) { }

    protected override void Build()
    {
        QuestGrid = new(CellWidth + VirtualList.BarSpace, ListHeight, DailyMissionSlotView.RowHeight, CreateCell)
        {
            CellMargin = ListMargin,
        };
        Object.With(QuestGrid.At(ListMargin, ListOffsetY));
    }

    QuestReuseSlot CreateCell()
    {
        var handlers = new QuestSlot.QuestSlotInitData
        {
            ClaimEvent = OnClickRewardClaimButton,
            ChangeStateEvent = (_, _) => ChangeSlotState(),
            AnimationEndEvent = (_, _) => OnAnimationEnd(),
            IncompleteEvent = (_, mission) => OnClickIncomplete(mission),
        };
        return new(new(handlers));
    }

    void OnClickRewardClaimButton(QuestSlot slot, QuestDataBase mission)
    {
        if (claimedItem != null)
            return;
        claimedItem = slot.GetData();
        Debug.LogFormat("{0} CLAIM!! : {1}", mission.QuestType, mission.Contents);
        RequestReward(
            mission,
            isGranted =>
            {
                if (!isGranted)
                    EndClaim();
                else if (!isOpen)
                    OnAnimationEnd();
                else
                {
                    inputLock = InputLock.Acquire(this);
                    slot.PlaySlotStateChangeAnimation();
                }
            }
        );
    }

    /// <summary>Updates the row of the claimed mission, which may be in another cell of the list by now.</summary>
    void ChangeSlotState()
    {
        if (claimedItem == null)
            return;
        OnShouldChangeSlotState(claimedItem);
        QuestGrid.Update(claimedItem.Index);
    }

    void OnAnimationEnd()
    {
        if (claimedItem?.Data is not { } mission)
            return;
        inputLock?.Dispose();
        inputLock = null;
        if (isOpen)
            Parent.NestedTrack.ShowRewards(mission.RewardDatas, RewardText);
        OnClaimed(mission);
        if (isOpen)
            Parent.ShowSongUnlockPopup();
        EndClaim();
    }

    void EndClaim()
    {
        claimedItem = null;
        if (needsRefresh)
            Refresh();
        else if (isOpen)
            QuestGrid.Update();
    }
}
