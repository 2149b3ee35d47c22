using Orrik.Host;

namespace Velmora;

/// <summary>A day of the plan: free, with a teacher, or with her lesson under way.</summary>
public sealed partial class StaffScheduleComponent : Widget
{
    const double HopSeconds = 0.3;

    int shownSeconds = -1;

    /// <summary>A free day was touched, or a taken one was cleared.</summary>
    public HandlerList AddClicked { get; } = new();
    public HandlerList RemoveClicked { get; } = new();

    /// <param name="teacher">Null for a free day.</param>
    /// <param name="isTraining">Her lesson has begun, or waits for those before it.</param>
    public void ApplyDailyInfo(StaffData? teacher, bool isTraining)
    {
        freeCard.Object.Active = teacher == null;
        card.Object.Active = teacher != null;
        dayName.Object.Active = price.Object.Active = closeButton.Object.Active = !isTraining; // the server knows no days
        progress.Object.Active = isTraining;
        if (teacher?.StaffBase is not { } row)
            return;
        header.Fill = row.Type.GetColor();
        face.Show(row);
        name.Text = row.Name;
        subject.ApplyStaffExp(row.Type);
        (exp.Text, exp.Color) = ($"+{row.ResultValue:N0}", row.Type.GetColor());
        time.SetStaffTime(row.CompleteTime);
        cost.Text = $"{row.UseCost:N0}";
        shownSeconds = -1;
    }

    /// <summary>She comes with a jump.</summary>
    public void Hop() => card.Object.GetOrAdd<ScaleTween>().Play(new(0.8f), new(1), HopSeconds, curve: Ease.OutBack);

    /// <param name="secondsLeft">Of how many seconds of the lesson.</param>
    public void UpdateTrainingUI(double secondsLeft, int totalSeconds)
    {
        bar.Value = totalSeconds > 0 ? (float)(1 - secondsLeft / totalSeconds) : 1;
        int seconds = (int)Math.Ceiling(secondsLeft);
        if (seconds == shownSeconds)
            return; // a text is only written when it changes
        shownSeconds = seconds;
        remainTimer.SetRemainTimeHHMMSS(seconds, useCompleteText: true);
    }
}
