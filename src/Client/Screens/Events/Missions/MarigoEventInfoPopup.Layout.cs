using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class MarigoEventInfoPopup
{
    const float RemainTop = 186;
    const float RemainHeight = 52;
    const float TwoLineHeight = 84;
    const float RemainLeft = 56;

    readonly Label EventRemainlLabel = Text("", Theme.FontSizes.Tab);
    QuestDataListItem[] missions = [];
    VL2ButtonDirection? bonusButton;

    protected VirtualList GridMission { get; private set; } = null!;

    /// <summary>Whether the page uses its second layout, in which the time is shown in two lines.</summary>
    bool IsSecondLayout => Object.Template?.Variant == 1;

    /// <summary>Position and size of the mission list.</summary>
    protected virtual (float X, float Y, float Width, float Height) ListArea =>
        (0, -BodyOffset, BodyWidth + Theme.Lists.ScrollBarWidth, BodyHeight);

    protected override void Build()
    {
        base.Build();
        if (HasBonusPage)
            bonusButton = HeaderButton("EVENT_BONUS".UiLocalize(), "gift").WithTickerBadge("").OnClick(OnClickBonus);
        var (x, y, width, height) = ListArea;
        bool isNarrow = width < DailyMissionSlotView.RowWidth;
        GridMission = new(
            width,
            height + 2 * Theme.ListGap,
            isNarrow ? DailyMissionSlotView.NarrowHeight : DailyMissionSlotView.RowHeight,
            () => CreateMissionSlot(isNarrow)
        )
        {
            FadeHeight = Theme.ListGap,
        };
        var remain = new IconLabel(
            new(RemainHeight, 16, 22, 12),
            SKColors.White,
            new Icon("clock", 28, Theme.Missions.ClockColor),
            EventRemainlLabel
        );
        if (IsSecondLayout)
        {
            remain.AnchoredInParent(left: RemainLeft, top: RemainTop);
            Period.Height = TwoLineHeight;
        }
        else
            remain.AnchoredInParent(top: RemainTop, right: SideMargin);
        Object.With(new Widget().Sized(Width, Height).With(remain), GridMission.At(x, y));
        if (bonusButton == null)
            return;
        HeaderButtons.With(bonusButton);
        bonusButton.Object.Index = 0;
    }

    QuestReuseSlot CreateMissionSlot(bool isNarrow)
    {
        var slot = new QuestSlot(
            new()
            {
                ClaimEvent = OnClaimEvent,
                AnimationEndEvent = (_, mission) => OnAnimationEnd(mission),
                IncompleteEvent = (_, mission) => OnIncompleteEvent(mission),
            },
            isNarrow
        );
        return new(slot);
    }

    /// <summary>Whether a button opens a page with the rewards for many completed missions.</summary>
    protected virtual bool HasBonusPage => true;
}
