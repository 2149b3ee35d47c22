using Orrik.Host;

namespace Velmora;

/// <summary>A mission in a list.</summary>
public sealed class QuestDataListItem(QuestDataBase data) : IReuseCellData
{
    public int Index { get; set; }
    public QuestDataBase Data => data;

    public override string ToString() => $"{data.Id} : {data.CurrentCount}";
}

/// <summary>The row of a mission in a list. The list handles the clicks on its buttons.</summary>
public sealed class QuestSlot : SceneHostDynamicSlot<QuestDataListItem, QuestSlot>, IAnimationEventTarget
{
    const string ChangeClip = "ani_AchievementSlot_reGen1";
    const string ChangeEvent = "ShouldChangeSlotState";
    const string EndEvent = "AnimationEnd";

    readonly QuestSlotInitData initData;
    readonly DailyMissionSlotView view;

    /// <summary>
    /// The mission whose change is being animated, and the next event of that animation. Stored because the slot may
    /// show another mission before the animation has ended.
    /// </summary>
    (QuestDataBase Mission, string Next)? runningChange;

    /// <param name="isNarrow">Whether to use the narrow layout of <see cref="DailyMissionSlotView"/>.</param>
    public QuestSlot(QuestSlotInitData initData, bool isNarrow = false)
    {
        this.initData = initData;
        view = new(isNarrow);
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

    /// <summary>The handlers for the events of a slot. They receive the slot and the mission of the event.</summary>
    public sealed record QuestSlotInitData
    {
        public Action<QuestSlot, QuestDataBase>? ClaimEvent { get; init; }
        public Action<QuestSlot, QuestDataBase>? ChangeStateEvent { get; init; }
        public Action<QuestSlot, QuestDataBase>? AnimationEndEvent { get; init; }

        /// <summary>
        /// Called when the player presses the shortcut to the place where they can work on the mission.
        /// </summary>
        public Action<QuestSlot, QuestDataBase>? IncompleteEvent { get; init; }
    }

    public override void OnSetData(QuestDataListItem item) => view.UpdateUI(item.Data);

    /// <summary>
    /// Animates that the reward was claimed. <see cref="QuestSlotInitData.ChangeStateEvent"/> and then
    /// <see cref="QuestSlotInitData.AnimationEndEvent"/> are raised exactly once, even if the animation is interrupted
    /// or can't be played. Does nothing if the slot was destroyed.
    /// </summary>
    public void PlaySlotStateChangeAnimation()
    {
        if (!IsAlive)
            return;
        runningChange = (GetData().Data, ChangeEvent);
        if (Object.ActiveInHierarchy && Object.Get<AnimationPlayer>() is { } clips)
            clips.Play(ChangeClip).Ended += _ => FinishAnimation();
        else
            FinishAnimation();
    }

    void IAnimationEventTarget.OnAnimationEventImpl(string text)
    {
        if (runningChange is not { } change || change.Next != text)
            return;
        if (text == ChangeEvent)
        {
            runningChange = (change.Mission, EndEvent);
            initData.ChangeStateEvent?.Invoke(this, change.Mission);
        }
        else
        {
            runningChange = null;
            initData.AnimationEndEvent?.Invoke(this, change.Mission);
        }
    }

    void FinishAnimation()
    {
        while (runningChange is { } change)
            ((IAnimationEventTarget)this).OnAnimationEventImpl(change.Next);
    }
}

/// <summary>Makes a <see cref="QuestSlot"/> usable as a cell of a virtual list.</summary>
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
