using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Requests and shows the result of lessons.
partial class StaffPopupTotalPage
{
    /// <summary>
    /// Requests the result when the time is up. If the server doesn't return it, the player can request it again.
    /// </summary>
    void OnResult()
    {
        CompletionPage.Hide(); // The lessons are over, so they can't be completed early anymore.

        // The reply adds the experience and removes the teachers, so read both before.
        var before = BackUpExp.Of(Star);
        var gain = Lessons.TotalGain;
        if (ScenarioPlayer.IsOpen)
        {
            Data.UserStaffMapper.TrainingComplete(StarInvenId, () => EndInStory(before, gain));
            return;
        }
        RequestResult(new WebRequest2().staffTrainingResult(StarInvenId), before, gain);
    }

    void EndInStory(BackUpExp before, LessonGain gain)
    {
        if (!IsAlive)
            return;
        Data.UserCharacterMapper.SetTrainingStartDate(StarInvenId, UserCharacter.NoDate);
        Data.UserCharacterMapper.SetTrainingEndDate(StarInvenId, UserCharacter.NoDate);
        ShowResultPopup(before, gain, null);
        Run(ContinueStory());
    }

    /// <summary>
    /// Continues the script of the story after the player has closed the result, because the script may leave the
    /// screen.
    /// </summary>
    IEnumerator<object?> ContinueStory()
    {
        yield return Wait.Until(() => !Config.ScenePopupTrack.Running);
        ScenarioPlayer.Inst?.SendScenarioMessage("CONTENTS_COMPLETE");
    }

    void FinishAtOnce() =>
        RequestResult(new WebRequest2().staffTrainingComplete(StarInvenId), BackUpExp.Of(Star), Lessons.TotalGain);

    /// <summary>
    /// Sends a request that ends the lessons. The player's account gets its experience even if this screen has been
    /// closed; the result is only shown if it is still open.
    /// </summary>
    void RequestResult(WebRequest2 request, BackUpExp before, LessonGain gain) =>
        request.SendWithReply<staffTrainingResultResponse>(result =>
        {
            if (result == null)
                return;
            var account = Data.Player.User.AddExp(result.Level, 0, result.LevelUp, result.IncExp);
            if (IsAlive)
                ShowResultPopup(before, gain, account);
        });

    void ShowResultPopup(BackUpExp before, LessonGain gain, AddExpToUserResult? account)
    {
        Open(Page.Schedule);
        Config.ScenePopupTrack.Show(StaffResultPopup.Create(Star, before, gain, account));
    }
}
