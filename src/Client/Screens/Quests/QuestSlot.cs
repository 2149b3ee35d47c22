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
    const string ShouldChange = "ShouldChangeSlotState";
    const string End = "AnimationEnd";

    readonly QuestSlotInitData initData;
    readonly DailyMissionSlotView view;

    /// <summary>
    /// The mission whose state changes now, and the event that comes next. The cell may show another one by then.
    /// </summary>
    (QuestDataBase Mission, string Next)? changing;

    /// <param name="isNarrow">It stands beside something larger.</param>
    public QuestSlot(QuestSlotInitData initData, bool isNarrow = false)
    {
        (this.initData, view) = (initData, new(isNarrow));
        Object.With(view);
        view.ClaimButton.Then(() => initData.ClaimEvent?.Invoke(this, GetData().Data));
        view.Shortcut.Then(() => initData.IncompleteEvent?.Invoke(this, GetData().Data));
        Object
            .Add<ClipPlayer>()
            .Add(
                new Clip(ChangeClip, 0.5)
                    .Scale(view, 1, 0.96f, Ease.OutQuad, (0, 0.15))
                    .Scale(view, 0.96f, 1, Ease.OutBack, (0.15, 0.5))
                    .At(0.15, ShouldChange)
                    .At(0.5, End)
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
        if (!Alive)
            return;
        changing = (GetData().Data, ShouldChange);
        if (Object is { ActiveInTree: true } && Object.Get<ClipPlayer>() is { } clips)
            clips.Play(ChangeClip).Ended += _ => Finish();
        else
            Finish();
    }

    void IAnimationEventTarget.OnAnimationEventImpl(string text)
    {
        if (changing is not { } now || now.Next != text)
            return;
        changing = text == ShouldChange ? (now.Mission, End) : null;
        (text == ShouldChange ? initData.ChangeStateEvent : initData.AnimationEndEvent)?.Invoke(this, now.Mission);
    }

    void Finish()
    {
        while (changing is { } now)
            ((IAnimationEventTarget)this).OnAnimationEventImpl(now.Next);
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
