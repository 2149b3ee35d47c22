using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// All steps of an event's points. The next one is ringed, and stands in the middle; once all are done the last one
/// does.
/// </summary>
[LoadingBlockDefinition(typeof(PlayEventRewardListPopupLoadingBlock))]
public sealed class PlayEventRewardListPopup : DataPopup
{
    const GoalType Points = GoalType.GT_EVENT_POINT_TOTAL;
    const float Width = 1100;
    const float Height = 936;
    const float ListHeight = Height - Theme.Popups.SheetTop - Theme.Popups.SheetSide;
    const float RowWidth = Width - 2 * Theme.Popups.SheetSide - 20;
    const float RowHeight = 116;
    const float GiftSize = 84;

    readonly Column Grid = new Column { Gap = Theme.ListGap }.Padded(10, 10);
    readonly ScrollView view = new() { Size = new(RowWidth + 20, ListHeight) };
    readonly Label CurrentEventScoreLabel = Title("");
    readonly Row AllCompleteObject = Row(10);

    protected override void Build()
    {
        AllCompleteObject.With(new Icon("check", 36, Theme.Good), Small("EVENT_ALL_STEPS_DONE".UiLocalize()));
        var sheet = PopupSheet(
                Width,
                Height,
                Row(Theme.Gap, Small("EVENT_POINTS".UiLocalize()), CurrentEventScoreLabel, AllCompleteObject),
                view.With(Grid)
            )
            .Topped(Disc("star", Theme.Go));
        CloseButton(sheet).Then(Close);
        Dress(sheet);
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        var shown = ((PlayEventRewardListPopupInitData)InitData!).Param.CurEvent;
        CurrentEventScoreLabel.Text = $"{shown.GetCurrentPlayEventPoint(Points):N0}";
        bool isDone = AllCompleteObject.Object.Active = shown.IsAllClear(Points);
        var next = shown.GetNextStep(Points);
        Widget? middle = null;
        foreach (var step in shown.GetCurrentPlayEventList(Points).OrderBy(static step => step.EventDetailId))
        {
            var row = RowOf(step, step == next && !isDone);
            Grid.With(row);
            if (step == next)
                middle = row;
        }
        if (middle != null)
            Run(CR_CenterNextStep(middle));
    }

    protected override void OnClose() { }

    IEnumerator<object?> CR_CenterNextStep(Widget row)
    {
        yield return null;
        view.MoveBy(view.Inside(view.WayToMiddle(row.Object)));
    }

    static Row RowOf(PlayEventStruct step, bool isNext)
    {
        var face =
            step.Status ? Theme.Missions.Done
            : isNext ? Theme.Missions.Ready
            : Theme.Missions.Open;
        var (plate, gift) = (new Shape(0, 0, SKColors.White, Theme.Popups.CloseIcon), new GiftLine(GiftSize));
        plate.Wear(face);
        gift.Show([new Reward(step.RewardType, step.RewardId, step.RewardValue)]);
        var done = new Icon("check", 48, Theme.Good);
        done.Object.Active = step.Status;
        return Row(
                0,
                Text("EVENT_POINTS_OF_STEP".UiLocalize($"{step.GoalCount:N0}"), color: face.Ink),
                Row(Theme.Gap, done, gift)
            )
            .Spread(RowWidth)
            .Sized(RowWidth, RowHeight)
            .Padded(Theme.Popups.CloseIcon, 0)
            .On(plate);
    }
}

public sealed class PlayEventRewardListPopupParam : PopupParam
{
    public required HXEvent CurEvent { get; init; }
}

public sealed class PlayEventRewardListPopupInitData : PopupInitData<PlayEventRewardListPopupParam>;

public sealed class PlayEventRewardListPopupLoadingBlock
    : PopupLoadingBlock<PlayEventRewardListPopupParam, PlayEventRewardListPopupInitData>;
