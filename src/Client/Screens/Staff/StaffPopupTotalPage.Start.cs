using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Starts and cancels lessons.
partial class StaffPopupTotalPage
{
    /// <summary>The lessons that the star is taking.</summary>
    SchedulePlan Lessons => SchedulePlan.Of(Data.UserStaffMapper.GetStaffListByCharacterInvenID(StarInvenId));

    void OnClickStart()
    {
        if (Plan.IsEmpty)
            Config.ScenePopupTrack.Show(StaffNoSchedulePopup.Create());
        else if (CanPay(Plan.UseCost))
            SendStartPacket();
    }

    void SendStartPacket()
    {
        // The reply deducts the price, so read the gold before.
        int gold = Gold;
        int price = Plan.UseCost;
        if (ScenarioPlayer.IsOpen)
        {
            StartInStory();
            ShowRunningLessons();
            return;
        }
        new WebRequest2()
            .staffTrainingPreview(StarInvenId, Plan.TeacherIds)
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

    /// <summary>Starts a lesson of the story, which costs nothing and isn't sent to the server.</summary>
    void StartInStory()
    {
        var now = ServerTimeHelper.GetTime();
        Data.UserCharacterMapper.SetTrainingStartDate(StarInvenId, now.FormatDateTime());
        foreach (int teacherId in Plan.TeacherIds)
            Data.UserStaffMapper.TrainingStart(teacherId, StarInvenId);
        Data.UserCharacterMapper.SetTrainingEndDate(StarInvenId, now.AddSeconds(Plan.TotalSeconds).FormatDateTime());
    }

    void OnClickComplete()
    {
        if (CanPay(Lessons.CompleteCost))
            Open(Page.Completion);
    }

    void OnClickScheduleCancel() => Config.ScenePopupTrack.Show(StaffAlertCancelPopup.Create(SendCancelPacket));

    /// <summary>Cancels the lessons. The server refunds the gold, so the request also loads the new amount.</summary>
    void SendCancelPacket()
    {
        // The reply removes the teachers from the star, so read these values before.
        int price = Lessons.UseCost;
        string names = Lessons.TeacherNames;
        new WebRequest2()
            .staffTrainingCancel(StarInvenId)
            .getGameAsset()
            .SendWithReply(
                this,
                isCanceled =>
                {
                    if (!isCanceled)
                        return;
                    Open(Page.Schedule);
                    Config.ScenePopupTrack.Show(StaffCancelResultPopup.Create(price, names));
                }
            );
    }

    /// <summary>
    /// Returns whether the player has enough gold. If not, a message offers to open the shop; the plan is kept for when
    /// the player returns.
    /// </summary>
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
