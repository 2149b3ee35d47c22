using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The page of an event with a puzzle that hides an image. Players open its pieces with items, which they get for songs
/// and missions or buy with gems. There are rewards for the number of open pieces.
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
        var texts = StringAccessor.Popup.GetPopupString("HX_EVENT_PUZZLE_OPEN");
        popupTrack.Show(
            NewCommonPopup.CreateTwoEx(
                texts.Title,
                texts.Text.Fill(item.Name, price.Amount),
                texts.PositiveButtonText,
                texts.NegativeButtonText,
                enableCloseButton: false,
                answer =>
                {
                    if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK && !IsPieceOpen(index))
                        OpenPiece(index);
                }
            )
        );
    }

    /// <summary>Claims a reward, or shows what it contains if the player has not earned it yet.</summary>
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
                ((MarigoEventQuestData)mission).Rewards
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
                new HalvexEventExchagePopupParam { CurEvent = Event, OnUpdateParent = Refresh }
            );
    }

    protected override string GetPeriodText(DateTime end) => GetEndDateText(end);

    protected override void Opening()
    {
        puzzle.BG.Show(Event.PuzzleImage);
        int rewardCount = Event.CreateMissions(MarigoMissionType.BONUS).Count;
        if (rewardCount > rewards.Length)
            Debug.LogWarning(
                $"Event {Event.EventId} has {rewardCount} puzzle rewards. Only the first {rewards.Length} are shown."
            );
    }

    protected override void Refresh()
    {
        base.Refresh();
        puzzle.UpdatePos(Event.PuzzleData, directUpdateUI: true);
        RefreshRewards();
    }

    /// <summary>
    /// Opens a piece. Its cover disappears with an animation; everything else is updated immediately.
    /// </summary>
    void OpenPiece(int index) =>
        new WebRequest2()
            .openPuzzlePiece(Event.EventId, index + 1)
            .LoadingRequest(
                _ =>
                {
                    if (!IsAlive)
                        return;
                    if (!IsPieceOpen(index))
                    {
                        Refresh();
                        return;
                    }
                    puzzle.OpenPuzzle(index);
                    puzzle.UpdatePos(Event.PuzzleData, directUpdateUI: false);
                    RefreshRewards();
                },
                () =>
                {
                    if (IsAlive)
                        Refresh();
                }
            );

    bool IsPieceOpen(int index) => index < Event.PuzzleData.Length && Event.PuzzleData[index] == '1';

    void RefreshRewards()
    {
        listInfo = Event.CreateMissions(MarigoMissionType.BONUS);
        int shownCount = Math.Min(listInfo.Count, rewards.Length);
        foreach (var (index, reward) in rewards.Index())
        {
            reward.Object.Active = index < shownCount;
            if (index >= shownCount)
                continue;
            var mission = listInfo[index];
            reward.Object.Y = GaugeHeight * (index + 1) / shownCount - GaugeHeight / 2;
            reward.SetItem(mission.GoalCount, mission.Rate >= 1, mission.Status);
        }
        if (shownCount > 0)
        {
            var last = listInfo[shownCount - 1];
            uiGauge.Value = last.Rate;
            puzzleCount.Text = $"{last.CurrentCount} / {last.GoalCount}";
        }
        piecePrice.Text = "EVENT_PIECE_PRICE".UiLocalize(Event.GetPuzzleItemCount);
        int itemCount = Player.ItemManager.GetItem(Event.GetPuzzleItemId).Count;
        ownedItems.Show([new Reward(RewardType.RT_ITEM, Event.GetPuzzleItemId, itemCount)]);
        buyButton.SetEnabled(Event.NeedsMoreItems(itemCount));
    }
}
