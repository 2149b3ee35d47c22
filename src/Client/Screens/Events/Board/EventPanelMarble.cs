using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The page of a board game. Each roll of the dice moves the player's star and brings the reward of her new cell. There
/// is another reward for each completed lap.
/// </summary>
public sealed partial class EventPanelMarble : HalvexEventBase
{
    DateTime currentDay;

    protected override string RuleKey => "PLAYEVENT_RULE_DESC_3";

    /// <summary>Updates the page. When a new day begins, also resets the number of rolls.</summary>
    public override void UpdateTime(DateTime now)
    {
        base.UpdateTime(now);
        if (now.Date == currentDay)
            return;
        if (currentDay != default)
        {
            Event.ResetTodayPoint();
            SetDiceCount();
        }
        currentDay = now.Date;
    }

    public void OnClickThrowDice()
    {
        if (Event.GetDiceCount < 1)
            ShowMessage("EVENT_MARBLE_NOT_ENOUGH_DICE");
        else if (Event.RemainDiceCount < 1)
            ShowMessage("EVENT_MARBLE_NO_MORE_ROLL_COUNT");
        else
            new WebRequest2()
                .setMarbleRoll(Event.EventId)
                .getMailCount()
                .SendWithReply<SetMarbleRollResponse>(
                    this,
                    result =>
                    {
                        SetDiceCount();
                        if (result == null)
                            Refresh();
                        else if (IsOn)
                            Run(ThrowDice(result.Number, result.RewardSeauence - 1));
                    }
                );
    }

    public void OnClickGetReward() =>
        new WebRequest2()
            .setMarbleComplete(Event.EventId)
            .getMailCount()
            .SendWithReply<SetMarbleCompleteResponse>(
                this,
                result =>
                {
                    ShowLaps();
                    if (result != null)
                        popupTrack.ShowRewards(Event.GetLapRewards(result.RewardSeauence));
                }
            );

    public void OnClickRewardList() =>
        popupTrack.Show<EventCompleteRewardListPopup>(new EventCompleteRewardListPopupParam { EventBase = Event });

    /// <summary>Moves the star without rolling the dice.</summary>
    public void MoveCharacter(int moveCount, int target, Action<bool> cbEnd)
    {
        Run(Move());

        IEnumerator<object?> Move()
        {
            bool isLap = target == 0 && board.Position > 0;
            yield return board.MovePiece(MarbleBoard.GetPath(board.Position, moveCount, target));
            cbEnd(isLap);
        }
    }

    public void SetRewardButton(bool enable) => rewardBtn.SetEnabled(enable);

    protected override void Opening()
    {
        if (Event.CellRewards.Any(static cell => cell.Sequence > MarbleBoard.CellCount))
            Debug.LogWarning(
                $"The board of event {Event.EventId} has more cells than the {MarbleBoard.CellCount} that are shown."
            );
    }

    protected override void Refresh()
    {
        foreach (var cell in Event.CellRewards)
            board.InitCell(cell.Sequence - 1, cell.RewardList);
        tooltip.ResetToolTip();
        SetDiceCount();
        ShowLaps();
        board.InitPosition((Event.Marble?.Position ?? 0) - 1, Player.MainStar);
    }

    void SetDiceCount()
    {
        curDiceCount.Text = "EVENT_DICE".UiLocalize(Event.GetDiceCount);
        allDiceCount.Text = "EVENT_THROWS".UiLocalize(Event.RemainDiceCount, Event.MaxDailyThrows);
    }

    void ShowLaps()
    {
        lapCount.Text = "EVENT_LAPS".UiLocalize(Event.GetCompleteCount);
        SetRewardButton(Event.GetCompleteCount > 0);
    }

    /// <summary>
    /// Rolls the dice, moves the star and shows the reward. Input is locked meanwhile. If the player closes the page
    /// before the end, the star is already on its new cell when they return.
    /// </summary>
    IEnumerator<object?> ThrowDice(int number, int target)
    {
        bool isLap = target == 0 && board.Position > 0;
        using (InputLock.Acquire(this))
        {
            animationMarker.Active = true;
            try
            {
                yield return dice.Roll(number);
                yield return board.MovePiece(MarbleBoard.GetPath(board.Position, number, target));
            }
            finally
            {
                animationMarker.Active = false;
            }
        }
        ShowLaps();
        if (isLap)
            ShowMessage("EVENT_MARBLE_TURN_CIRCLE");
        else
            popupTrack.ShowRewards(Event.GetCellRewards(target + 1));
    }

    void ShowMessage(string key) => popupTrack.Show(NewCommonPopup.CreateOneEx(key));
}
