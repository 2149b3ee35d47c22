namespace Velmora.Server;

/// <summary>Commands for teachers and the lessons that they give to stars.</summary>
static class StaffCommands
{
    [Command("staff.getStaffInvenList")]
    static object GetStaffInvenList(Player player) => new { staffInvenList = player.GetAll<Teacher>() };

    [Command("staff.sellStaff")]
    static object SellStaff(Player player, int[] teachers) => new { status = player.SellTeachers(teachers) };

    [Command("staff.staffTrainingPreview")]
    static object StaffTrainingPreview(Player player, int star, int[] teachers) =>
        new { status = player.BeginLessons(star, teachers) };

    [Command("staff.staffTrainingResult")]
    static object StaffTrainingResult(Player player, int star) =>
        CreateReply(player, player.EndLessons(star, atOnce: false));

    [Command("staff.staffTrainingComplete")]
    static object StaffTrainingComplete(Player player, int star) =>
        CreateReply(player, player.EndLessons(star, atOnce: true));

    [Command("staff.staffTrainingCancel")]
    static object StaffTrainingCancel(Player player, int star) => new { status = player.CancelLessons(star) };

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
