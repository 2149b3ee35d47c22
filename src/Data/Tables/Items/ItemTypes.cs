/*
 * Sorts items by three enums, which ItemBase fills from its table columns. The Text attribute
 * gives the spelling that a table uses for a member, and TableTexts names the member for unknown
 * spellings. Each enum is tied by TypeConverter to a small class that takes its conversion from
 * TableTextConverter. Mind the columns, whose names are shifted: item_type holds an ItemType, type
 * an ItemSubType, and sub_type a SelectType.
 */
using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The kinds of items.</summary>
[TypeConverter(typeof(ItemTypeConverter)), TableTexts(unknownValue: ItemType.IMT_NONE, IsReadOnly = true)]
public enum ItemType
{
    /// <summary>
    /// Being first gives this member the value 0, so a new ItemBase has it until the column is
    /// read.
    /// </summary>
    [Text("NONE")] IMT_NONE,
    [Text("TICKET")] IMT_TICKET,
    [Text("EXP")] IMT_EXP,
    [Text("NICKNAME")] IMT_NICKNAME,
    [Text("PIECE")] IMT_PIECE,
    [Text("GACHA")] IMT_GACHA,
    [Text("AWAKE")] IMT_AWAKE,
    [Text("TICKET_PIECE")] IMT_TICKET_PIECE,
    [Text("EVENT")] IMT_EVENT,
}

public sealed class ItemTypeConverter : TableTextConverter<ItemType>;

/// <summary>The purpose of an item within its <see cref="ItemType"/>.</summary>
[TypeConverter(typeof(ItemSubTypeConverter)), TableTexts(unknownValue: ItemSubType.IST_NONE, IsReadOnly = true)]
public enum ItemSubType
{
    [Text("NONE")] IST_NONE,
    [Text("NORMAL")] IST_NORMAL,
    [Text("SUPER")] IST_SUPER,
    [Text("LEGEND")] IST_LEGEND,
    [Text("VOCAL")] IST_VOCAL,
    [Text("DANCE")] IST_DANCE,
    [Text("SESSION")] IST_SESSION,
    [Text("BOOSTER")] IST_BOOSTER,
    [Text("CHANGE")] IST_CHANGE,
    [Text("CHARACTER")] IST_CHARACTER,
    [Text("STAFF")] IST_STAFF,
    [Text("CHARACTER_ASSURE_1")] IST_CHARACTER_ASSURE_1,
    [Text("LEVEL_UP_CHARACTER_MEDIUM")] IST_LEVEL_UP_CHARACTER_MEDIUM,
    [Text("LEVEL_UP_CHARACTER_HIGH")] IST_LEVEL_UP_CHARACTER_HIGH,
    [Text("AWAKE_CHARACTER_HIGH")] IST_AWAKE_CHARACTER_HIGH,
    [Text("AWAKE_CHARACTER_MEDIUM")] IST_AWAKE_CHARACTER_MEDIUM,
    [Text("STAFF_ASSURE_5")] IST_STAFF_ASSURE_5,
    [Text("SUPPORT")] IST_SUPPORT,
    [Text("AWAKE")] IST_AWAKE,
    [Text("STAFF_GACHA")] IST_STAFF_GACHA,
    [Text("ITEM")] IST_ITEM,
}

public sealed class ItemSubTypeConverter : TableTextConverter<ItemSubType>;

/// <summary>What the player can select when using an item.</summary>
[TypeConverter(typeof(SelectTypeConverter)), TableTexts(unknownValue: SelectType.MaxSelectType)]
public enum SelectType
{
    [Text("AWAKE_TYPE_3")] AwakeType3,
    [Text("AWAKE_TYPE_2")] AwakeType2,
    [Text("AWAKE_TYPE_1")] AwakeType1,
    /// <summary>
    /// From here on the table texts lack the Staff prefix: SS_JOB is read as StaffSSJob.
    /// </summary>
    [Text("SS_JOB")] StaffSSJob,
    [Text("S_JOB")] StaffSJob,
    [Text("A_JOB")] StaffAJob,
    [Text("B_JOB")] StaffBJob,
    [Text("C_JOB")] StaffCJob,
    [Text("SS_STAT")] StaffSSStat,
    [Text("S_STAT")] StaffSStat,
    [Text("A_STAT")] StaffAStat,
    [Text("B_STAT")] StaffBStat,
    [Text("C_STAT")] StaffCStat,
    [Text("SS_SET")] StaffSSSet,
    [Text("S_SET")] StaffSSet,
    [Text("A_SET")] StaffASet,
    [Text("B_SET")] StaffBSet,
    [Text("C_SET")] StaffCSet,
    /// <summary>
    /// Stands for unknown texts and has no text of its own. It is 18, the number of members above
    /// it, as long as it stays last. A new ItemBase doesn't start with it but with 0, which is
    /// AwakeType3.
    /// </summary>
    MaxSelectType,
}
// csharpier-ignore-end

public sealed class SelectTypeConverter : TableTextConverter<SelectType>;
