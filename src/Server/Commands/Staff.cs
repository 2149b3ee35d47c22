/*
 * Passes requests about teachers to the player object and wraps the results in replies. Lessons
 * are begun first, then ended or cancelled, each time by the star's id; both ways of ending them
 * share one reply builder, which also credits the experience.
 */
using Velmora.Data;

namespace Velmora.Server;

/// <summary>Commands for teachers and the lessons that they give to stars.</summary>
static class StaffCommands
{
    [Command("staff.getStaffInvenList")]
    static GetStaffInvenListResponse GetStaffInvenList(Player player) =>
        new() { StaffInvenList = [.. player.GetAll<Teacher>()] };

    [Command("staff.sellStaff")]
    static StatusResponse SellStaff(Player player, int[] teacherIds) =>
        new() { Status = player.SellTeachers(teacherIds) };

    /// <summary>
    /// Despite its name, this command begins the lessons.
    /// </summary>
    [Command("staff.staffTrainingPreview")]
    static StatusResponse StaffTrainingPreview(Player player, int starId, int[] teacherIds) =>
        new() { Status = player.BeginLessons(starId, teacherIds) };

    [Command("staff.staffTrainingResult")]
    static staffTrainingResultResponse StaffTrainingResult(Player player, int starId) =>
        CreateReply(player, player.EndLessons(starId, atOnce: false));

    /// <summary>
    /// Differs from staffTrainingResult only in atOnce, which asks for the lessons to end
    /// immediately.
    /// </summary>
    [Command("staff.staffTrainingComplete")]
    static staffTrainingResultResponse StaffTrainingComplete(Player player, int starId) =>
        CreateReply(player, player.EndLessons(starId, atOnce: true));

    [Command("staff.staffTrainingCancel")]
    static StatusResponse StaffTrainingCancel(Player player, int starId) =>
        new() { Status = player.CancelLessons(starId) };

    /// <summary>
    /// Null means that no lessons were ended: nothing is credited and the status is false. An
    /// experience of 0 still counts as success.
    /// </summary>
    static staffTrainingResultResponse CreateReply(Player player, int? exp)
    {
        // Must come before the reply is built, since Level is read from the account afterwards.
        bool isNewLevel = exp is { } gainedExp && player.AddExp(gainedExp);
        return new()
        {
            Status = exp != null,
            LevelUp = isNewLevel,
            Level = player.Account.Level,
            IncExp = exp ?? 0,
        };
    }
}
