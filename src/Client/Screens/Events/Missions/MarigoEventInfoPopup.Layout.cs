using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class MarigoEventInfoPopup
{
    const float RemainTop = 186, RemainHeight = 52;

    readonly Label EventRemainlLabel = Text("", Theme.Text.Tab);
    QuestDataListItem[] missions = [];

    protected LongList GridMission { get; private set; } = null!;

    /// <summary>Its time stands in two lines.</summary>
    bool IsSecondLayout => Object.Template?.Variant == 1;

    /// <summary>Where the missions stand, and how wide they are.</summary>
    protected virtual (float X, float Y, float Width, float Height) Room => (0, -BodyDown, BodyWidth + Theme.Lists.BarWidth, BodyHeight);

    protected override void Build()
    {
        base.Build();
        var (x, y, width, height) = Room;
        bool isNarrow = width < DailyMissionSlotView.RowWidth;
        GridMission = new(width, height, isNarrow ? DailyMissionSlotView.NarrowHeight : DailyMissionSlotView.RowHeight, () => new QuestReuseSlot(new(new()
        {
            ClaimEvent = OnClaimEvent, AnimationEndEvent = (_, mission) => OnAnimationEnd(mission), IncompleteEvent = (_, mission) => OnIncompleteEvent(mission),
        }, isNarrow)));
        Object.With(
            GridMission.At(x, y),
            new Mark(new(RemainHeight, 16, 22, 12), SKColors.White, new Icon("clock", 28, Theme.Missions.Clock), EventRemainlLabel).At(0, 0).Inside(top: RemainTop, right: Side));
        if (BonusButton is not { } bonus) return;
        Head.With(bonus);
        bonus.Object.Index = 0;
    }

    /// <summary>What a page has that shows the gifts for many missions elsewhere.</summary>
    protected virtual VL2ButtonDirection? BonusButton => HeadButton("EVENT_BONUS".UiLocalize(), "gift").Then(OnClickBonus);
}
