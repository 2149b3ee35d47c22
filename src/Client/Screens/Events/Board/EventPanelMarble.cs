using Orrik.Foundation;

namespace Velmora;

/// <summary>A board game: each throw of the die brings the gift of a cell, and each lap one more.</summary>
public sealed partial class EventPanelMarble : HalvexEventBase
{
    DateTime day;

    protected override string RuleKey => "PLAYEVENT_RULE_DESC_3";

    /// <summary>A new day has throws of its own.</summary>
    public override void UpdateTime(DateTime now)
    {
        base.UpdateTime(now);
        if (now.Date == day)
            return;
        if (day != default)
        {
            Event.ResetTodayPoint();
            SetDiceCount();
        }
        day = now.Date;
    }

    public void OnClickThrowDice()
    {
        if (Event.GetDiceCount < 1)
            Tell("EVENT_MARBLE_NOT_ENOUGH_DICE");
        else if (Event.RemainDiceCount < 1)
            Tell("EVENT_MARBLE_NO_MORE_ROLL_COUNT");
        else
            new WebRequest2()
                .setMarbleRoll(Event.EventId)
                .getMailCount()
                .Ask<SetMarbleRollResponse>(
                    this,
                    thrown =>
                    {
                        SetDiceCount();
                        if (thrown == null)
                            Draw();
                        else if (IsOn)
                            Run(ThrowDice(thrown.Number, thrown.RewardSeauence - 1));
                    }
                );
    }

    public void OnClickGetReward() =>
        new WebRequest2()
            .setMarbleComplete(Event.EventId)
            .getMailCount()
            .Ask<SetMarbleCompleteResponse>(
                this,
                lap =>
                {
                    ShowLaps();
                    if (lap != null)
                        popupTrack.ShowGifts(Event.GiftsOfLap(lap.RewardSeauence));
                }
            );

    public void OnClickRewardList() =>
        popupTrack.Show<EventCompleteRewardListPopup>(new EventCompleteRewardListPopupParam { EventBase = Event });

    /// <summary>Lets the star go without a throw.</summary>
    public void MoveCharacter(int moveCount, int target, Action<bool> cbEnd)
    {
        Run(Move());

        IEnumerator<object?> Move()
        {
            bool isLap = target == 0 && board.Position > 0;
            yield return board.MovePiece(MarbleBoard.WayOf(board.Position, moveCount, target));
            cbEnd(isLap);
        }
    }

    public void SetRewardButton(bool enable) => rewardBtn.SetEnabled(enable);

    protected override void Opening()
    {
        if (Event.Cells.Any(static cell => cell.Sequence > MarbleBoard.Cells))
            Debug.LogWarning($"The board of event {Event.EventId} has more cells than {MarbleBoard.Cells}.");
    }

    protected override void Draw()
    {
        foreach (var cell in Event.Cells)
            board.InitCell(cell.Sequence - 1, cell.RewardList);
        tooltip.ResetToolTip();
        SetDiceCount();
        ShowLaps();
        board.InitPosition((Event.Marble?.Position ?? 0) - 1, Player.MainStar);
    }

    void SetDiceCount()
    {
        curDiceCount.Text = "EVENT_DICE".UiLocalize(Event.GetDiceCount);
        allDiceCount.Text = "EVENT_THROWS".UiLocalize(Event.RemainDiceCount, Event.MostThrowsOfDay);
    }

    void ShowLaps()
    {
        lapCount.Text = "EVENT_LAPS".UiLocalize(Event.GetCompleteCount);
        SetRewardButton(Event.GetCompleteCount > 0);
    }

    /// <summary>Nothing else happens meanwhile. Whoever leaves finds her star where the throw has led.</summary>
    IEnumerator<object?> ThrowDice(int number, int target)
    {
        bool isLap = target == 0 && board.Position > 0;
        using (InputLock.Take(this))
        {
            show.Active = true;
            try
            {
                yield return dice.Roll(number);
                yield return board.MovePiece(MarbleBoard.WayOf(board.Position, number, target));
            }
            finally
            {
                show.Active = false;
            }
        }
        ShowLaps();
        if (isLap)
            Tell("EVENT_MARBLE_TURN_CIRCLE");
        else
            popupTrack.ShowGifts(Event.GiftsOfCell(target + 1));
    }

    void Tell(string key) => popupTrack.Show(NewCommonPopup.CreateOneEx(key));
}
