using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// The buttons for running lessons: the player can stop them or complete them at once, and see the result when the time
/// is up.
/// </summary>
public sealed class StaffPopupTimerPage : SceneVL2Page
{
    const float ButtonWidth = 320;
    const float ResultWidth = 480;
    const float ButtonHeight = 92;
    const float InfoFontSize = 46;

    readonly Action callbackOnOpenResult;
    readonly Label totalTime = Text("", InfoFontSize);
    readonly Label useCost = Text("", InfoFontSize);
    readonly Row running;
    readonly Row finished;
    readonly VL2ButtonDirection cancelButton;
    readonly VL2ButtonDirection completeButton;
    RunningLessons? lessons;
    bool isComplete;

    /// <param name="cancel">Called when the player wants to stop the lessons.</param>
    /// <param name="complete">Called when the player wants to complete the lessons at once.</param>
    /// <param name="result">
    /// Called to show the result: once when the time is up, and then each time the player clicks on the button for it.
    /// </param>
    public StaffPopupTimerPage(Action cancel, Action complete, Action result)
    {
        callbackOnOpenResult = result;
        cancelButton = Button("STAFF_STOP".UiLocalize(), null, ButtonWidth, ButtonHeight)
            .WithSound(eSoundList.SFX_Com_Cancel)
            .OnClick(cancel);
        completeButton = Button(
                "STAFF_FINISH_NOW".UiLocalize(),
                ButtonStyles.Secondary,
                ButtonWidth,
                ButtonHeight,
                "fast"
            )
            .WithSound(eSoundList.SFX_Com_Ok)
            .OnClick(complete);
        running = StaffPopupTotalPage.CreateFooter(
            Text("STAFF_IN_CLASS".UiLocalize(), Theme.FontSizes.Body, Theme.SecondaryTextColor),
            Row(Theme.Gap, cancelButton, completeButton)
        );
        finished = StaffPopupTotalPage.CreateFooter(
            Row(
                56,
                StaffPopupTotalPage.CreateInfoItem(
                    "STAFF_TIME",
                    new Icon("clock", InfoFontSize, Theme.Stars.OldValueColor),
                    totalTime
                ),
                StaffPopupTotalPage.CreateInfoItem("STAFF_PRICE", RoundIcon("G", Theme.Gold, InfoFontSize), useCost)
            ),
            Button("STAFF_SEE_RESULT".UiLocalize(), ButtonStyles.Primary, ResultWidth, ButtonHeight).OnClick(result)
        );
    }

    /// <summary>Shows the buttons for lessons that have begun.</summary>
    /// <param name="plan">The plan of these lessons, for their duration and price.</param>
    public void Open(RunningLessons runningLessons, SchedulePlan plan)
    {
        lessons = runningLessons;
        totalTime.SetRemainTimeHHMMSS(plan.TotalSeconds, useCompleteText: true);
        useCost.Text = $"{plan.UseCost:N0}";
        cancelButton.SetEnabled(!ScenarioPlayer.IsOpen);
        completeButton.SetEnabled(!ScenarioPlayer.IsOpen);
        SetComplete(false);
        Show();
    }

    protected override void Build() => Object.With(running, finished);

    /// <summary>
    /// Requests the result when the time is up. Waits until all popups are closed and the screen is visible.
    /// </summary>
    protected override void Frame()
    {
        if (isComplete || lessons == null)
            return;
        bool isVisible = sceneConfig?.ScenePopupTrack.Running == false && !InternalSceneTransition.IsFadeOut;
        if (!isVisible || lessons.GetSecondsLeft(ServerTimeHelper.GetTime()) > 0)
            return;
        SetComplete(true);
        callbackOnOpenResult();
    }

    void SetComplete(bool complete)
    {
        isComplete = complete;
        running.Object.Active = !complete;
        finished.Object.Active = complete;
    }
}
