using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Lists the rewards for all steps of event points. The list starts with the next step in the middle or, if all are
/// completed, with the last one.
/// </summary>
[LoadingBlockDefinition(typeof(PlayEventRewardListPopupLoadingBlock))]
public sealed class PlayEventRewardListPopup : DataPopup
{
    const GoalType Points = GoalType.GT_EVENT_POINT_TOTAL;
    const float Width = 1100;
    const float Height = 936;
    const float ListHeight = Height - Theme.Popups.SheetPaddingTop - Theme.Popups.SheetPaddingSide;
    const float RowWidth = Width - 2 * Theme.Popups.SheetPaddingSide - 20;
    const float RowHeight = 116;
    const float RowRadius = 32;
    const float RowPadding = 32;
    const float RewardSize = 84;
    const float ScrollBarMargin = 20;

    readonly Column Grid = new Column { Gap = Theme.ListGap }.Padded(10, 0);
    readonly ScrollView view = new() { Size = new(RowWidth + 20, ListHeight), Softness = new(0, Theme.ListGap) };
    readonly ListScrollBar scrollBar = new() { Height = ListHeight };
    readonly Label CurrentEventScoreLabel = Title("");
    readonly Row AllCompleteObject = Row(10);

    protected override void Build()
    {
        AllCompleteObject.With(
            new Icon("check", 36, Theme.SuccessColor),
            SmallText("EVENT_ALL_STEPS_DONE".UiLocalize())
        );
        view.VerticalBar = scrollBar;
        var sheet = PopupSheet(
                Width,
                Height,
                Row(Theme.Gap, SmallText("EVENT_POINTS".UiLocalize()), CurrentEventScoreLabel, AllCompleteObject),
                view.With(Grid)
            )
            .With(scrollBar.AnchoredInParent(right: ScrollBarMargin, bottom: Theme.Popups.SheetPaddingSide))
            .WithPopupIcon(PopupIcon("star", Theme.PrimaryGradient));
        CloseButton(sheet).OnClick(Close);
        SetContent(sheet);
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        var shownEvent = ((PlayEventRewardListPopupInitData)InitData!).Param.CurEvent;
        CurrentEventScoreLabel.Text = $"{shownEvent.GetCurrentPlayEventPoint(Points):N0}";
        bool isDone = shownEvent.IsAllClear(Points);
        AllCompleteObject.Object.Active = isDone;
        var next = shownEvent.GetNextStep(Points);
        Widget? nextRow = null;
        foreach (var step in shownEvent.GetCurrentPlayEventList(Points).OrderBy(static step => step.EventDetailId))
        {
            var row = CreateRow(step, step == next && !isDone);
            Grid.With(row);
            if (step == next)
                nextRow = row;
        }
        if (nextRow != null)
            Run(CR_CenterNextStep(nextRow));
    }

    protected override void OnClose() { }

    IEnumerator<object?> CR_CenterNextStep(Widget row)
    {
        yield return null;
        view.MoveBy(view.ClampOffset(view.GetOffsetToCenter(row.Object)));
    }

    static Row CreateRow(PlayEventStruct step, bool isNext)
    {
        var style = (step.Status, isNext) switch
        {
            (true, _) => Theme.Missions.Done,
            (_, true) => Theme.Missions.Ready,
            _ => Theme.Lists.ListRow,
        };
        var background = new Shape(0, 0, SKColors.White, RowRadius);
        background.ApplyStyle(style);
        var reward = new RewardRow(RewardSize) { TileFill = SKColors.White };
        reward.Show([new Reward(step.RewardType, step.RewardId, step.RewardValue)]);
        var checkMark = new Icon("check", 48, Theme.SuccessColor);
        checkMark.Object.Active = step.Status;
        return Row(
                0,
                Text("EVENT_POINTS_OF_STEP".UiLocalize($"{step.GoalCount:N0}"), color: style.TextColor),
                Row(Theme.Gap, checkMark, reward)
            )
            .Spread(RowWidth)
            .Sized(RowWidth, RowHeight)
            .Padded(RowPadding, 0)
            .WithBackground(background);
    }
}

public sealed class PlayEventRewardListPopupParam : PopupParam
{
    public required HXEvent CurEvent { get; init; }
}

public sealed class PlayEventRewardListPopupInitData : PopupInitData<PlayEventRewardListPopupParam>;

public sealed class PlayEventRewardListPopupLoadingBlock
    : PopupLoadingBlock<PlayEventRewardListPopupParam, PlayEventRewardListPopupInitData>;
