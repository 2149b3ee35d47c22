using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// What can be done while lessons are under way: stop them, end them at once, and see what they have brought when the
/// time is up.
/// </summary>
public sealed class StaffPopupTimerPage : SceneVL2Page
{
    const float ButtonWidth = 320;
    const float ResultWidth = 480;
    const float ButtonHeight = 92;
    const float FactSize = 46;

    readonly Action callbackOnOpenResult;
    readonly Label totalTime = Text("", FactSize);
    readonly Label useCost = Text("", FactSize);
    readonly Row running;
    readonly Row over;
    readonly VL2ButtonDirection cancelButton;
    readonly VL2ButtonDirection completeButton;
    RunningLessons? lessons;
    bool isComplete;

    public StaffPopupTimerPage(Action cancel, Action complete, Action result)
    {
        callbackOnOpenResult = result;
        cancelButton = Button("STAFF_STOP".UiLocalize(), null, ButtonWidth, ButtonHeight)
            .Sounding(eSoundList.SFX_Com_Cancel)
            .Then(cancel);
        completeButton = Button("STAFF_FINISH_NOW".UiLocalize(), Look.Cool, ButtonWidth, ButtonHeight, "fast")
            .Sounding(eSoundList.SFX_Com_Ok)
            .Then(complete);
        running = StaffPopupTotalPage.Bar(
            Text("STAFF_IN_CLASS".UiLocalize(), Theme.Text.Body, Theme.SoftInk),
            Row(Theme.Gap, cancelButton, completeButton)
        );
        over = StaffPopupTotalPage.Bar(
            Row(
                56,
                StaffPopupTotalPage.Fact("STAFF_TIME", new Icon("clock", FactSize, Theme.Stars.Was), totalTime),
                StaffPopupTotalPage.Fact("STAFF_PRICE", Dot("G", Theme.Gold, FactSize), useCost)
            ),
            Button("STAFF_SEE_RESULT".UiLocalize(), Look.Go, ResultWidth, ButtonHeight).Then(result)
        );
    }

    /// <param name="plan">What they took.</param>
    public void Open(RunningLessons lessons, SchedulePlan plan)
    {
        this.lessons = lessons;
        totalTime.SetRemainTimeHHMMSS(plan.Time, useCompleteText: true);
        useCost.Text = $"{plan.UseCost:N0}";
        cancelButton.SetEnabled(!ScenarioPlayer.IsOpen);
        completeButton.SetEnabled(!ScenarioPlayer.IsOpen);
        SetComplete(false);
        Show();
    }

    protected override void Build() => Object.With(running, over);

    /// <summary>A popup that is open is read first, and the result is to be seen.</summary>
    protected override void Frame()
    {
        if (
            isComplete
            || lessons == null
            || sceneConfig?.ScenePopupTrack.Running != false
            || InternalSceneTransition.IsFadeOut
            || lessons.LeftAt(ServerTimeHelper.GetTime()) > 0
        )
            return;
        SetComplete(true);
        callbackOnOpenResult();
    }

    void SetComplete(bool complete)
    {
        isComplete = complete;
        (running.Object.Active, over.Object.Active) = (!complete, complete);
    }
}
