namespace Velmora.Server;

/// <summary>Commands for teachers and the lessons that they give to stars.</summary>
static class StaffCommands
{
    [Command("staff.getStaffInvenList")]
    static object GetStaffInvenList(Player player) => new { staffInvenList = player.GetAll<Teacher>() };

    [Command("staff.sellStaff")]
    static object SellStaff(Player player, int[] teacherIds) => new { status = player.SellTeachers(teacherIds) };

    [Command("staff.staffTrainingPreview")]
    static object StaffTrainingPreview(Player player, int starId, int[] teacherIds) =>
        new { status = player.BeginLessons(starId, teacherIds) };

    [Command("staff.staffTrainingResult")]
    static object StaffTrainingResult(Player player, int starId) =>
        CreateReply(player, player.EndLessons(starId, atOnce: false));

    [Command("staff.staffTrainingComplete")]
    static object StaffTrainingComplete(Player player, int starId) =>
        CreateReply(player, player.EndLessons(starId, atOnce: true));

    [Command("staff.staffTrainingCancel")]
    static object StaffTrainingCancel(Player player, int starId) => new { status = player.CancelLessons(starId) };

    static object CreateReply(Player player, int? exp)
    {
        bool isNewLevel = exp is { } gainedExp && player.AddExp(gainedExp);
        return new
        {
            status = exp != null,
            level_up = isNewLevel,
            level = player.Account.Level,
            inc_exp = exp ?? 0,
        };
    }
}
