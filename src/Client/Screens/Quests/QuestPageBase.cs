using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>A page of the mission popup: missions of one kind, of which one reward at a time can be claimed.</summary>
public abstract class QuestPageBase : Component
{
    const float ListHeight = 800;
    const float ListUp = 7;
    const float Side = 12;
    const float CellWidth = DailyMissionSlotView.RowWidth + 2 * Side;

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
    QuestDataListItem? claimed;
    InputLock? locked;
    bool isOpen;
    bool isOld;

    protected QuestPageBase(QuestType pageType, string title) => (PageType, Head) = (pageType, Title(title));

    public QuestType PageType { get; }

    /// <summary>Its title; beside other pages the name of its tab.</summary>
    public Label Head { get; }

    /// <summary>The node of its badge.</summary>
    public virtual string? Badge => null;

    /// <summary>In the order of the list; empty until the popup opens.</summary>
    public IReadOnlyList<QuestDataListItem> QuestDataList => cachedQuestDataList;
    protected List<QuestDataListItem> cachedQuestDataList { get; private set; } = [];

    public LongList QuestGrid { get; private set; } = null!;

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
        if (locked != null)
            OnAnimationEnd();
    }

    public virtual void OnUpdate() { }

    /// <summary>Lists the missions anew; while a reward is claimed, after that.</summary>
    public void Refresh()
    {
        isOld = claimed != null;
        if (isOld || !isOpen)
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
    protected virtual int SeasonOf(QuestDataBase mission) => 0;

    /// <summary>Where rewards go.</summary>
    protected virtual NewCommonRewardPopup.PopupTextType RewardText => NewCommonRewardPopup.PopupTextType.ToInventory;

    /// <summary>Asks for a reward; the answer is whether the server gives it.</summary>
    protected virtual void Request(QuestDataBase mission, Action<bool> answered) =>
        QuestPopup.RequestGetMissionReward(PageType, mission.Id, SeasonOf(mission), answered);

    /// <summary>The server gave the reward: the row takes its new state.</summary>
    protected virtual void OnShouldChangeSlotState(QuestDataListItem item) { }

    /// <summary>Also when the popup is gone by now.</summary>
    protected virtual void OnClaimed(QuestDataBase mission) { }

    protected virtual void OnClickIncomplete(QuestDataBase mission) { }

    protected override void Build()
    {
        QuestGrid = new(
            CellWidth + Theme.Lists.BarWidth + Theme.Lists.BarGap,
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
        Object.With(QuestGrid.At(Side, ListUp));
    }

    void OnClickRewardClaimButton(QuestSlot slot, QuestDataBase mission)
    {
        if (claimed != null)
            return;
        claimed = slot.GetData();
        Debug.LogFormat("{0} CLAIM!! : {1}", mission.QuestType, mission.Contents);
        Request(
            mission,
            isGiven =>
            {
                if (!isGiven)
                    EndClaim();
                else if (!isOpen)
                    OnAnimationEnd();
                else
                {
                    locked = InputLock.Take(this);
                    slot.PlaySlotStateChangeAnimation();
                }
            }
        );
    }

    /// <summary>The mission may stand in another cell by now, or in none.</summary>
    void ChangeSlotState()
    {
        if (claimed == null)
            return;
        OnShouldChangeSlotState(claimed);
        QuestGrid.Update(claimed.Index);
    }

    void OnAnimationEnd()
    {
        if (claimed?.Data is not { } mission)
            return;
        locked?.Dispose();
        locked = null;
        if (isOpen)
            Parent.NestedTrack.ShowGifts(mission.RewardDatas, RewardText);
        OnClaimed(mission);
        if (isOpen)
            Parent.ShowSongUnlockPopup();
        EndClaim();
    }

    void EndClaim()
    {
        claimed = null;
        if (isOld)
            Refresh();
        else if (isOpen)
            QuestGrid.Update();
    }
}
