using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Begins lessons, and ends them early.
partial class StaffPopupTotalPage
{
    /// <summary>The teachers of lessons that are under way.</summary>
    SchedulePlan Lessons => SchedulePlan.Of(Data.UserStaffMapper.GetStaffListByCharacterInvenID(StarId));

    void OnClickStart()
    {
        if (Plan.IsEmpty)
            Config.ScenePopupTrack.Show(StaffNoSchedulePopup.Create());
        else if (CanPay(Plan.UseCost))
            SendStartPacket();
    }

    void SendStartPacket()
    {
        var (gold, price) = (Gold, Plan.UseCost);
        if (ScenarioPlayer.IsOpen)
        {
            StartInStory();
            ShowRunningLessons();
            return;
        }
        new WebRequest2()
            .staffTrainingPreview(StarId, Plan.TeacherIds)
            .SendWithReply(
                this,
                hasBegun =>
                {
                    if (hasBegun)
                        ShowRunningLessons();
                }
            );

        void ShowRunningLessons()
        {
            Config.ScenePopupTrack.Show(StaffStartingSchedulePopup.Create(Star, price, gold));
            Open(Page.Timer);
        }
    }

    /// <summary>In a lesson of the story nobody asks the server, and nothing is paid.</summary>
    void StartInStory()
    {
        var now = ServerTimeHelper.GetTime();
        Data.UserCharacterMapper.SetTrainingStartDate(StarId, now.FormatDateTime());
        foreach (int teacherId in Plan.TeacherIds)
            Data.UserStaffMapper.TrainingStart(teacherId, StarId);
        Data.UserCharacterMapper.SetTrainingEndDate(StarId, now.AddSeconds(Plan.TotalSeconds).FormatDateTime());
    }

    void OnClickComplete()
    {
        if (CanPay(Lessons.CompleteCost))
            Open(Page.Completion);
    }

    void OnClickScheduleCancel() => Config.ScenePopupTrack.Show(StaffAlertCancelPopup.Create(SendCancelPacket));

    /// <summary>The gold comes back by itself: the game only asks how much there is now.</summary>
    void SendCancelPacket()
    {
        var (price, names) = (Lessons.UseCost, Lessons.TeacherNames);
        new WebRequest2()
            .staffTrainingCancel(StarId)
            .getGameAsset()
            .SendWithReply(
                this,
                isCancelled =>
                {
                    if (!isCancelled)
                        return;
                    Open(Page.Schedule);
                    Config.ScenePopupTrack.Show(StaffCancelResultPopup.Create(price, names));
                }
            );
    }

    /// <summary>If not, the player is shown the way to the shop. The plan is still there when she comes back.</summary>
    bool CanPay(int price)
    {
        if (Gold >= price)
            return true;
        Config.ScenePopupTrack.Show(
            StaffGoldPopup.Create(
                static () => WebRequest2.UI.OpenScene(GameDefine.ENUM_SCENE_SHOP, param: ShopTabType.Gold),
                price,
                Gold
            )
        );
        return false;
    }
}
