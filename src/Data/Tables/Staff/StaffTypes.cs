using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The jobs of teachers.</summary>
[TypeConverter(typeof(StaffTypeConverter)), TableTexts(unknownValue: StaffType.MaxStaffType)]
public enum StaffType
{
    [Text("MANAGER")] Manager,
    [Text("DESIGNER")] Designer,
    [Text("TRAINER")] Trainer,
    [Text("BODYGUARD")] Bodyguard,
    MaxStaffType,
}

public sealed class StaffTypeConverter : TableTextConverter<StaffType>;

/// <summary>The kind of experience that a star gets from a teacher.</summary>
[TypeConverter(typeof(StaffExpTypeConverter)), TableTexts(unknownValue: StaffExpType.MAX, Case = LetterCase.Upper)]
public enum StaffExpType
{
    [Text("EXP")] EXP,
    [Text("VOCAL_EXP")] VOCAL_EXP,
    [Text("DANCE_EXP")] DANCER_EXP,
    [Text("SESSION_EXP")] SESSION_EXP,
    [Text("SKILL_EXP")] SKILL_EXP,
    [Text("LOVE_EXP")] LOVE_EXP,
    MAX,
}
// csharpier-ignore-end

public sealed class StaffExpTypeConverter : TableTextConverter<StaffExpType>;
