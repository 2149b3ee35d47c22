using Orrik.Host;

namespace Velmora;

/// <summary>A mission as a list shows it.</summary>
public sealed class QuestDataListItem(QuestDataBase data) : IReuseCellData
{
    public int Index { get; set; }
    public QuestDataBase Data => data;

    public override string ToString() => $"{data.Id} : {data.CurrentCount}";
}

/// <summary>One mission in any list of missions. What its buttons do, its list says.</summary>
public sealed class QuestSlot : SceneHostDynamicSlot<QuestDataListItem, QuestSlot>, IAnimationEventTarget
{
    const string ChangeClip = "ani_AchievementSlot_reGen1";
    const string ChangeEvent = "ShouldChangeSlotState";
    const string EndEvent = "AnimationEnd";

    readonly QuestSlotInitData initData;
    readonly DailyMissionSlotView view;

    /// <summary>
    /// The mission whose state changes now, and the event that comes next. The cell may show another one by then.
    /// </summary>
    (QuestDataBase Mission, string Next)? runningChange;

    /// <param name="isNarrow">It stands beside something larger.</param>
    public QuestSlot(QuestSlotInitData initData, bool isNarrow = false)
    {
        (this.initData, view) = (initData, new(isNarrow));
        Object.With(view);
        view.ClaimButton.OnClick(() => initData.ClaimEvent?.Invoke(this, GetData().Data));
        view.Shortcut.OnClick(() => initData.IncompleteEvent?.Invoke(this, GetData().Data));
        Object
            .Add<AnimationPlayer>()
            .Add(
                new Clip(ChangeClip, 0.5)
                    .Scale(view, 1, 0.96f, Ease.OutQuad, (0, 0.15))
                    .Scale(view, 0.96f, 1, Ease.OutBack, (0.15, 0.5))
                    .At(0.15, ChangeEvent)
                    .At(0.5, EndEvent)
            );
    }

    /// <summary>Who hears of a mission: all get the slot and the mission that it showed.</summary>
    public sealed record QuestSlotInitData
    {
        public Action<QuestSlot, QuestDataBase>? ClaimEvent { get; init; }
        public Action<QuestSlot, QuestDataBase>? ChangeStateEvent { get; init; }
        public Action<QuestSlot, QuestDataBase>? AnimationEndEvent { get; init; }

        /// <summary>The short way to where the mission is worked on.</summary>
        public Action<QuestSlot, QuestDataBase>? IncompleteEvent { get; init; }
    }

    public override void OnSetData(QuestDataListItem item) => view.UpdateUI(item.Data);

    /// <summary>
    /// The reward was claimed. Both events come, once and in their order, also when the clip is cut short or can't
    /// play.
    /// </summary>
    public void PlaySlotStateChangeAnimation()
    {
        if (!IsAlive)
            return;
        runningChange = (GetData().Data, ChangeEvent);
        if (Object is { ActiveInHierarchy: true } && Object.Get<AnimationPlayer>() is { } clips)
            clips.Play(ChangeClip).Ended += _ => FinishAnimation();
        else
            FinishAnimation();
    }

    void IAnimationEventTarget.OnAnimationEventImpl(string text)
    {
        if (runningChange is not { } change || change.Next != text)
            return;
        runningChange = text == ChangeEvent ? (change.Mission, EndEvent) : null;
        (text == ChangeEvent ? initData.ChangeStateEvent : initData.AnimationEndEvent)?.Invoke(this, change.Mission);
    }

    void FinishAnimation()
    {
        while (runningChange is { } change)
            ((IAnimationEventTarget)this).OnAnimationEventImpl(change.Next);
    }
}

/// <summary>The same as a cell of a long list.</summary>
public sealed class QuestReuseSlot(QuestSlot slot) : UIReuseScrollViewCell
{
    public QuestDataListItem? Data { get; private set; }
    public override int Index => Data?.Index ?? -1;

    public override void UpdateData(IReuseCellData? data)
    {
        Data = data as QuestDataListItem;
        if (Data != null)
            slot.UpdateData(Data, immediate: true);
    }

    protected override void Build() => Object.With(slot);
}
