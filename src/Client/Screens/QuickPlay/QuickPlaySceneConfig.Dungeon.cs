using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// The countdown of an event dungeon, which is a song list that is only open for some hours.
partial class QuickPlaySceneConfig
{
    const double CountdownInterval = 0.1;

    readonly ContestTimeout timeout;

    void ShowRemainingTime()
    {
        remainingTime.Object.Active = InitData.StageKey.StageSubMode == StageSubModeType.Quick_Dungeon;
        if (!remainingTime.Object.Active)
            return;
        Run(CountDown());
        InitData.UserQuickPlayMapper.SetRemainTimeOverListener(OnDungeonTimeOver);
    }

    /// <summary>
    /// Updates the remaining time until the event dungeon closes. Also ends if the player switches to the normal song
    /// list.
    /// </summary>
    IEnumerator<object?> CountDown()
    {
        while (remainingTime.Object.Active && !timeout.IsOver)
        {
            var dungeon = InitData.UserQuickPlayMapper.GetQuickDungeon(InitData.StageKey.StageCategoryId);
            double secondsLeft = dungeon?.CloseRemainingTime ?? 0;
            string time = TimeExtension.SecondsToTotalHMSString((int)Math.Max(secondsLeft, 0));
            remainingTime.Text = $"{dungeon?.Dungeon.Type.UiLocalize()} {time}";
            if (secondsLeft <= 0)
                OnDungeonTimeOver();
            yield return Wait.Seconds(CountdownInterval);
        }
    }

    /// <summary>
    /// Tells the player that the event dungeon has closed. Both the timer of the song list and the countdown of this
    /// screen can call this method; only the first call has an effect.
    /// </summary>
    void OnDungeonTimeOver()
    {
        InitData.UserQuickPlayMapper.RemoveRemainTimeOverListener(OnDungeonTimeOver);
        timeout.Notify("EVENT_DUNGEON_TIMEOVER");
    }
}
