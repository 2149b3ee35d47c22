using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows the subject of a teacher and the duration of a lesson.</summary>
public sealed class SubjectChip : Row
{
    readonly IconLabel subject = Chip("star", "", Theme.Elements.None);
    readonly IconLabel time = Chip("clock", "", Theme.SecondaryTextColor);

    public SubjectChip()
    {
        Gap = Theme.BadgeStyles.ChipSize.Gap;
        this.With(subject, time);
    }

    public void Show(StaffBase teacher)
    {
        var subjectName = new Label();
        subjectName.ApplyStaffExp(teacher.Type);
        subject.SetContent(teacher.Type.GetIcon(), subjectName.Text, teacher.Type.GetColor());
        time.Text = StaffExtension.SetStaffTime(teacher.CompleteTime);
        time.Object.Active = time.Text != "";
    }
}
