using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// A list of songs that is open for some hours only.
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

    /// <summary>Until the list has closed, or gives way to all songs.</summary>
    IEnumerator<object?> CountDown()
    {
        while (remainingTime.Object.Active && !timeout.IsOver)
        {
            var dungeon = InitData.UserQuickPlayMapper.GetQuickDungeon(InitData.StageKey.StageCategoryId);
            double secondsLeft = dungeon?.CloseRemainingTime ?? 0;
            remainingTime.Text =
                $"{dungeon?.Dungeon.Type?.UiLocalize()} {TimeExtension.SecondsToTotalHMSString((int)Math.Max(secondsLeft, 0))}";
            if (secondsLeft <= 0)
                OnDungeonTimeOver();
            yield return Wait.Seconds(CountdownInterval);
        }
    }

    /// <summary>Its clock and the countdown may both tell it.</summary>
    void OnDungeonTimeOver()
    {
        InitData.UserQuickPlayMapper.RemoveRemainTimeOverListener(OnDungeonTimeOver);
        timeout.Notify("EVENT_DUNGEON_TIMEOVER");
    }
}
