using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class MarigoEventInfoPopup
{
    const float RemainTop = 186;
    const float RemainHeight = 52;
    const float TwoLines = 84;
    const float UnderTitle = 56;

    readonly Label EventRemainlLabel = Text("", Theme.Text.Tab);
    QuestDataListItem[] missions = [];
    VL2ButtonDirection? bonusButton;

    protected LongList GridMission { get; private set; } = null!;

    /// <summary>Its time stands in two lines.</summary>
    bool IsSecondLayout => Object.Template?.Variant == 1;

    /// <summary>Where the missions stand, and how wide they are.</summary>
    protected virtual (float X, float Y, float Width, float Height) Room =>
        (0, -BodyDown, BodyWidth + Theme.Lists.BarWidth, BodyHeight);

    protected override void Build()
    {
        base.Build();
        if (HasBonusPage)
            bonusButton = HeadButton("EVENT_BONUS".UiLocalize(), "gift").Ticked("").Then(OnClickBonus);
        var (x, y, width, height) = Room;
        bool isNarrow = width < DailyMissionSlotView.RowWidth;
        GridMission = new(
            width,
            height,
            isNarrow ? DailyMissionSlotView.NarrowHeight : DailyMissionSlotView.RowHeight,
            () =>
                new QuestReuseSlot(
                    new(
                        new()
                        {
                            ClaimEvent = OnClaimEvent,
                            AnimationEndEvent = (_, mission) => OnAnimationEnd(mission),
                            IncompleteEvent = (_, mission) => OnIncompleteEvent(mission),
                        },
                        isNarrow
                    )
                )
        );
        var remain = new Mark(
            new(RemainHeight, 16, 22, 12),
            SKColors.White,
            new Icon("clock", 28, Theme.Missions.Clock),
            EventRemainlLabel
        );
        Object.With(
            new Widget()
                .Sized(Width, Height)
                .With(
                    IsSecondLayout
                        ? remain.Inside(left: UnderTitle, top: RemainTop)
                        : remain.Inside(top: RemainTop, right: Side)
                ),
            GridMission.At(x, y)
        );
        if (IsSecondLayout)
            Period.Height = TwoLines;
        if (bonusButton == null)
            return;
        Head.With(bonusButton);
        bonusButton.Object.Index = 0;
    }

    /// <summary>The gifts for many missions have a page of their own.</summary>
    protected virtual bool HasBonusPage => true;
}
