using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// A list of songs that is open for some hours only.
partial class QuickPlaySceneConfig
{
    const double CountingSeconds = 0.1;

    readonly ContestEnd end;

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
        while (remainingTime.Object.Active && !end.IsOver)
        {
            var channel = InitData.UserQuickPlayMapper.GetQuickDungeon(InitData.StageKey.StageCategoryId);
            double left = channel?.CloseRemainingTime ?? 0;
            remainingTime.Text =
                $"{channel?.Dungeon.Type?.UiLocalize()} {TimeExtension.SecondsToTotalHMSString((int)Math.Max(left, 0))}";
            if (left <= 0)
                OnDungeonTimeOver();
            yield return Wait.Seconds(CountingSeconds);
        }
    }

    /// <summary>Its clock and the countdown may both tell it.</summary>
    void OnDungeonTimeOver()
    {
        InitData.UserQuickPlayMapper.RemoveRemainTimeOverListener(OnDungeonTimeOver);
        end.Tell("EVENT_DUNGEON_TIMEOVER");
    }
}
