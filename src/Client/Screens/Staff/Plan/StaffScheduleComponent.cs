using Orrik.Host;

namespace Velmora;

/// <summary>A day on the calendar sheet. It is free, or shows a planned teacher or the progress of a lesson.</summary>
public sealed partial class StaffScheduleComponent : Widget
{
    const double HopSeconds = 0.3;

    int shownSeconds = -1;

    /// <summary>Called when the player clicks on the free day.</summary>
    public HandlerList AddClicked { get; } = new();

    /// <summary>Called when the player clicks on the button that removes the teacher.</summary>
    public HandlerList RemoveClicked { get; } = new();

    /// <summary>Updates the day.</summary>
    /// <param name="teacher">The teacher, or null if the day is free.</param>
    /// <param name="isTraining">
    /// Whether the lessons of the star have begun. The day then shows the progress of its lesson and can't be edited.
    /// </param>
    public void ApplyDailyInfo(StaffData? teacher, bool isTraining)
    {
        freeCard.Object.Active = teacher == null;
        card.Object.Active = teacher != null;
        // The server doesn't store the days of lessons, so the name of the day would be wrong once they have begun.
        dayName.Object.Active = price.Object.Active = closeButton.Object.Active = !isTraining;
        progress.Object.Active = subjectIcon.Object.Active = isTraining;
        if (teacher?.StaffBase is not { } row)
            return;
        var color = row.Type.GetColor();
        header.Fill = color;
        dayName.Color = subjectIcon.Color = closeIcon.Color = Contrast.GetTextColor(color);
        subjectIcon.Name = row.Type.GetIcon();
        face.Show(row);
        name.Text = row.Name;
        subject.ApplyStaffExp(row.Type);
        exp.Text = $"+{row.ResultValue:N0}";
        exp.Color = row.Type.GetTextColor();
        time.SetStaffTime(row.CompleteTime);
        cost.Text = $"{row.UseCost:N0}";
        shownSeconds = -1;
    }

    /// <summary>Plays a short animation that draws attention to a new teacher.</summary>
    public void Hop() => card.Object.GetOrAdd<ScaleTween>().Play(new(0.8f), new(1), HopSeconds, curve: Ease.OutBack);

    /// <summary>Updates the progress of the lesson.</summary>
    /// <param name="secondsLeft">Remaining seconds.</param>
    /// <param name="totalSeconds">Duration of the lesson in seconds.</param>
    public void UpdateTrainingUI(double secondsLeft, int totalSeconds)
    {
        bar.Value = totalSeconds > 0 ? (float)(1 - secondsLeft / totalSeconds) : 1;
        int seconds = (int)Math.Ceiling(secondsLeft);
        if (seconds == shownSeconds)
            return; // Creating the text each frame would allocate memory.
        shownSeconds = seconds;
        remainTimer.SetRemainTimeHHMMSS(seconds, useCompleteText: true);
    }
}
