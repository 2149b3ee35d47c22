using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// A list of songs that is open for some hours only.
partial class QuickPlaySceneConfig
{
    const double CountingSeconds = 0.1;

    bool isTimeOver;

    void ShowRemainingTime()
    {
        remainingTime.Object.Active = InitData.StageKey.StageSubMode == StageSubModeType.Quick_Dungeon;
        if (!remainingTime.Object.Active) return;
        Run(CountDown());
        InitData.UserQuickPlayMapper.SetRemainTimeOverListener(OnDungeonTimeOver);
    }

    IEnumerator<object?> CountDown()
    {
        while (!isTimeOver)
        {
            double left = InitData.UserQuickPlayMapper.GetQuickDungeon(InitData.StageKey.StageCategoryId)?.CloseRemainingTime ?? 0;
            remainingTime.Text = TimeExtension.SecondsToTotalHMSString((int)Math.Max(left, 0));
            if (left <= 0) OnDungeonTimeOver();
            yield return Wait.Seconds(CountingSeconds);
        }
    }

    /// <summary>Its clock and the countdown may both tell it.</summary>
    void OnDungeonTimeOver()
    {
        if (isTimeOver) return;
        isTimeOver = true;
        InitData.UserQuickPlayMapper.RemoveRemainTimeOverListener(OnDungeonTimeOver);
        ScenePopupTrack.CloseAll(atOnce: true);
        ScenePopupTrack.Show(NewCommonPopup.CreateOneEx("EVENT_DUNGEON_TIMEOVER", _ =>
        {
            SceneStack.Instance.Clear();
            m_Scene!.OpenScene(GameDefine.ENUM_SCENE_MAIN);
        }));
    }
}
