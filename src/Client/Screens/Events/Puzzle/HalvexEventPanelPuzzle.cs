using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// An event with a hidden picture. Pieces come with songs and missions, or for gems; gifts come for how many are open.
/// </summary>
public sealed partial class HalvexEventPanelPuzzle : MarigoEventInfoPopup
{
    IReadOnlyList<QuestDataBase> listInfo = [];

    protected override string RuleKey => "HX_EVENT_RULE_PUZZLE";
    protected override string RemainKey => "PLAYEVENT_RESULT_PERIOD_DESC";

    public void OnClickPuzzle(int index)
    {
        if (HasEnded)
            return;
        var price = new Price(RewardType.RT_ITEM, Event.GetPuzzleItemId, Event.GetPuzzleItemCount);
        if (!price.IsEnough)
        {
            popupTrack.Show(NewCommonPopup.CreateOneEx("HX_EVENT_TRADE_NOTENOUGH"));
            return;
        }
        if (Tables.ItemManager.GetItem(price.Id) is not { } item)
            return;
        var words = StringAccessor.Popup.GetPopupString("HX_EVENT_PUZZLE_OPEN");
        popupTrack.Show(
            NewCommonPopup.CreateTwoEx(
                words.Title,
                words.Text.Fill(item.Name, price.Amount),
                words.PositiveButtonText,
                words.NegativeButtonText,
                enableCloseButton: false,
                answer =>
                {
                    if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK && !IsOpen(index))
                        Open(index);
                }
            )
        );
    }

    /// <summary>Takes what is earned; of the others it shows what they will bring.</summary>
    public void OnClickReward(int index)
    {
        if (index >= listInfo.Count || listInfo[index].Status)
            return;
        var mission = listInfo[index];
        if (mission.Rate >= 1)
        {
            puzzleRewardBox.Close();
            Claim(
                new WebRequest2().receivePlayEventReward(Event.EventId, Event.EventType, mission.Id),
                ((MarigoEventQuestData)mission).PlayEvent.Rewards
            );
            return;
        }
        puzzleRewardBox.Init(mission.RewardDatas);
        puzzleRewardBox.ToggleShow(index, rewards[index]);
    }

    public void OnClickExchageItem()
    {
        if (!HasEnded)
            popupTrack.Show<HalvexEventExchagePopup>(
                new HalvexEventExchagePopupParam { CurEvent = Event, OnUpdateParent = Draw }
            );
    }

    protected override string PeriodOf(DateTime end) => EndDate(end);

    protected override void Opening()
    {
        puzzle.BG.Show(Event.PuzzleImage);
        int gifts = Event.CreateMissions(MarigoMissionType.BONUS).Count;
        if (gifts > rewards.Length)
            Debug.LogWarning(
                $"The puzzle of event {Event.EventId} has {gifts} gifts, and places for {rewards.Length}."
            );
    }

    protected override void Draw()
    {
        base.Draw();
        puzzle.UpdatePos(Event.PuzzleData, directUpdateUI: true);
        DrawGifts();
    }

    /// <summary>The cover flies off; all else is drawn as it is now.</summary>
    void Open(int index) =>
        new WebRequest2()
            .openPuzzlePiece(Event.EventId, index + 1)
            .LoadingRequest(
                _ =>
                {
                    if (!Alive)
                        return;
                    if (!IsOpen(index))
                    {
                        Draw();
                        return;
                    }
                    puzzle.OpenPuzzle(index);
                    puzzle.UpdatePos(Event.PuzzleData, directUpdateUI: false);
                    DrawGifts();
                },
                () =>
                {
                    if (Alive)
                        Draw();
                }
            );

    bool IsOpen(int index) => index < Event.PuzzleData.Length && Event.PuzzleData[index] == '1';

    void DrawGifts()
    {
        listInfo = Event.CreateMissions(MarigoMissionType.BONUS);
        int shown = Math.Min(listInfo.Count, rewards.Length);
        foreach (var (i, gift) in rewards.Index())
        {
            gift.Object.Active = i < shown;
            if (i >= shown)
                continue;
            gift.Object.Y = GaugeHeight * (i + 1) / shown - GaugeHeight / 2;
            gift.SetItem(listInfo[i].GoalCount, listInfo[i].Rate >= 1, listInfo[i].Status);
        }
        if (shown > 0 && listInfo[shown - 1] is var last)
        {
            uiGauge.Value = last.Rate;
            puzzleCount.Text = $"{last.CurrentCount} / {last.GoalCount}";
        }
        piecePrice.Text = "EVENT_PIECE_PRICE".UiLocalize(Event.GetPuzzleItemCount);
        int pieces = Player.ItemManager.GetItem(Event.GetPuzzleItemId).Count;
        held.Show([new Reward(RewardType.RT_ITEM, Event.GetPuzzleItemId, pieces)]);
        more.SetEnabled(Event.NeedsPieces(pieces));
    }
}
