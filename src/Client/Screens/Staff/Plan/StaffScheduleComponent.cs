using Orrik.Host;

namespace Velmora;

/// <summary>A day of the plan: free, with a teacher, or with her lesson under way.</summary>
public sealed partial class StaffScheduleComponent : Widget
{
    const double HopSeconds = 0.3;

    int shownSeconds = -1;

    /// <summary>A free day was touched, or a taken one was cleared.</summary>
    public HandlerList AddTouched { get; } = new();
    public HandlerList RemoveTouched { get; } = new();

    /// <param name="teacher">Null for a free day.</param>
    /// <param name="isTraining">Her lesson has begun, or waits for those before it.</param>
    public void ApplyDailyInfo(StaffData? teacher, bool isTraining)
    {
        free.Object.Active = teacher == null;
        card.Object.Active = teacher != null;
        dayName.Object.Active = price.Object.Active = close.Object.Active = !isTraining; // the server knows no days
        progress.Object.Active = isTraining;
        if (teacher?.StaffBase is not { } row)
            return;
        head.Fill = row.Type.Color();
        face.Show(row);
        name.Text = row.Name;
        subject.ApplyStaffExp(row.Type);
        (exp.Text, exp.Color) = ($"+{row.ResultValue:N0}", row.Type.Color());
        time.SetStaffTime(row.CompleteTime);
        cost.Text = $"{row.UseCost:N0}";
        shownSeconds = -1;
    }

    /// <summary>She comes with a jump.</summary>
    public void Hop() => card.Object.Need<ScaleTween>().Play(new(0.8f), new(1), HopSeconds, curve: Ease.OutBack);

    /// <param name="left">Of how many seconds of the lesson.</param>
    public void UpdateTrainingUI(double left, int whole)
    {
        bar.Value = whole > 0 ? (float)(1 - left / whole) : 1;
        int seconds = (int)Math.Ceiling(left);
        if (seconds == shownSeconds)
            return; // a text is only written when it changes
        shownSeconds = seconds;
        remainTimer.SetRemainTimeHHMMSS(seconds, useCompleteText: true);
    }
}
