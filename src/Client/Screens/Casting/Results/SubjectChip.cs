using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>What a teacher teaches, and how long that takes.</summary>
public sealed class SubjectChip : Row
{
    readonly Mark subject = Chip("star", "", Theme.Gold);
    readonly Mark time = Chip("clock", "", Theme.SoftInk);

    public SubjectChip()
    {
        Gap = Theme.Marks.ChipSize.Gap;
        this.With(subject, time);
    }

    public void Show(StaffBase teacher)
    {
        var kind = new Label();
        kind.ApplyStaffExp(teacher.Type);
        subject.Change(teacher.Type.Icon(), kind.Text, teacher.Type.Color());
        time.Text = StaffExtension.SetStaffTime(teacher.CompleteTime);
        time.Object.Active = time.Text != "";
    }
}
