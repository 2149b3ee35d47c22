using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>A page of the mission popup: missions of one kind, of which one reward at a time can be claimed.</summary>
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
    /// The mission whose reward is on its way, from the request to the end of its clip. The list stays as it is until
    /// then.
    /// </summary>
    QuestDataListItem? claimedItem;
    InputLock? inputLock;
    bool isOpen;
    bool needsRefresh;

    protected QuestPageBase(QuestType pageType, string title) => (PageType, Header) = (pageType, Title(title));

    public QuestType PageType { get; }

    /// <summary>Its title; beside other pages the name of its tab.</summary>
    public Label Header { get; }

    /// <summary>The node of its badge.</summary>
    public virtual string? BadgeKey => null;

    /// <summary>In the order of the list; empty until the popup opens.</summary>
    public IReadOnlyList<QuestDataListItem> QuestDataList => cachedQuestDataList;
    protected List<QuestDataListItem> cachedQuestDataList { get; private set; } = [];

    public VirtualList QuestGrid { get; private set; } = null!;

    protected QuestPopup Parent { get; private set; } = null!;
    protected QuestPopupInitData Data { get; private set; } = null!;

    public void Show() => Object.Active = true;

    public void Hide() => Object.Active = false;

    public virtual void OnOpen(QuestPopup parent, QuestPopupInitData initData)
    {
        (Parent, Data, isOpen) = (parent, initData, true);
        Refresh();
    }

    /// <summary>A reward that is there already counts, though nobody sees its clip any more.</summary>
    public virtual void OnClose()
    {
        isOpen = false;
        if (inputLock != null)
            OnAnimationEnd();
    }

    public virtual void OnUpdate() { }

    /// <summary>Lists the missions anew; while a reward is claimed, after that.</summary>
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

    /// <summary>Which season a claim belongs to; 0 for none.</summary>
    protected virtual int GetSeasonId(QuestDataBase mission) => 0;

    /// <summary>Where rewards go.</summary>
    protected virtual NewCommonRewardPopup.PopupTextType RewardText => NewCommonRewardPopup.PopupTextType.ToInventory;

    /// <summary>Asks for a reward; the answer is whether the server gives it.</summary>
    protected virtual void RequestReward(QuestDataBase mission, Action<bool> answered) =>
        QuestPopup.RequestGetMissionReward(PageType, mission.Id, GetSeasonId(mission), answered);

    /// <summary>The server gave the reward: the row takes its new state.</summary>
    protected virtual void OnShouldChangeSlotState(QuestDataListItem item) { }

    /// <summary>Also when the popup is gone by now.</summary>
    protected virtual void OnClaimed(QuestDataBase mission) { }

    protected virtual void OnClickIncomplete(QuestDataBase mission) { }

    protected override void Build()
    {
        QuestGrid = new(
            CellWidth + Theme.Lists.ScrollBarWidth + Theme.Lists.ScrollBarGap,
            ListHeight,
            DailyMissionSlotView.RowHeight,
            () =>
                new QuestReuseSlot(
                    new(
                        new()
                        {
                            ClaimEvent = OnClickRewardClaimButton,
                            ChangeStateEvent = (_, _) => ChangeSlotState(),
                            AnimationEndEvent = (_, _) => OnAnimationEnd(),
                            IncompleteEvent = (_, mission) => OnClickIncomplete(mission),
                        }
                    )
                )
        );
        Object.With(QuestGrid.At(ListMargin, ListOffsetY));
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

    /// <summary>The mission may stand in another cell by now, or in none.</summary>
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
