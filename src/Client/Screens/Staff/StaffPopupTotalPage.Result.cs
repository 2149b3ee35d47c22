using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// What the star has learned.
partial class StaffPopupTotalPage
{
    /// <summary>The time is up. If the server doesn't answer it, the player can ask again.</summary>
    void OnResult()
    {
        CompletionPage.Hide(); // there is nothing left to pay for
        var (before, gain) = (BackUpExp.Of(Star), Lessons.TotalGain); // with the answer she has learned, and her teachers are gone
        if (ScenarioPlayer.IsOpen)
        {
            Data.UserStaffMapper.TrainingComplete(StarId, () => EndInStory(before, gain));
            return;
        }
        RequestResult(new WebRequest2().staffTrainingResult(StarId), before, gain);
    }

    void EndInStory(BackUpExp before, LessonGain gain)
    {
        if (!IsAlive)
            return;
        Data.UserCharacterMapper.SetTrainingStartDate(StarId, UserCharacter.NoDate);
        Data.UserCharacterMapper.SetTrainingEndDate(StarId, UserCharacter.NoDate);
        ShowResultPopup(before, gain, null);
        Run(ContinueStory());
    }

    /// <summary>The script may end with this, and lead away: the player has seen the result before.</summary>
    IEnumerator<object?> ContinueStory()
    {
        yield return Wait.Until(() => !Config.ScenePopupTrack.Running);
        ScenarioPlayer.Inst?.SendScenarioMessage("CONTENTS_COMPLETE");
    }

    void FinishAtOnce() =>
        RequestResult(new WebRequest2().staffTrainingComplete(StarId), BackUpExp.Of(Star), Lessons.TotalGain);

    /// <summary>What the account learns is its own, wherever the player is meanwhile.</summary>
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
