using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

public sealed record SellStaffRequest([SortOrder(1)] IReadOnlyList<int> SellStaffList) : PerUserRequest;

public sealed record RenewStaffRequest([SortOrder(1)] int StaffInvenId) : PerUserRequest;

public sealed record StaffTrainingPreviewRequest(
    [SortOrder(1)] int CharacterInvenId,
    [SortOrder(2)] IReadOnlyList<int> StaffInvenId
) : PerUserRequest;

// Commands for teachers, and for the lessons that they give to stars.
partial class WebRequest2
{
    public WebRequest2 getStaffInvenList() => Add(WebProtocol.getStaffInvenList);

    public WebRequest2 sellStaff(IReadOnlyList<int> sellStaffList) =>
        Add(WebProtocol.sellStaff, new SellStaffRequest(sellStaffList));

    public WebRequest2 renewStaff(int staffInvenId) => Add(WebProtocol.renewStaff, new RenewStaffRequest(staffInvenId));

    /// <summary>Starts the lessons of a star.</summary>
    public WebRequest2 staffTrainingPreview(int characterInvenId, IReadOnlyList<int> staffInvenId) =>
        Add(WebProtocol.staffTrainingPreview, new StaffTrainingPreviewRequest(characterInvenId, staffInvenId));

    /// <summary>Ends lessons whose time is over, and receives their result.</summary>
    public WebRequest2 staffTrainingResult(int characterInvenId) =>
        Add(WebProtocol.staffTrainingResult, new CharacterRequest(characterInvenId));

    /// <summary>Completes the lessons of a star immediately, for gold.</summary>
    public WebRequest2 staffTrainingComplete(int characterInvenId) =>
        Add(WebProtocol.staffTrainingComplete, new CharacterRequest(characterInvenId));

    /// <summary>Cancels the lessons of a star, who then gains no experience.</summary>
    public WebRequest2 staffTrainingCancel(int characterInvenId) =>
        Add(WebProtocol.staffTrainingCancel, new CharacterRequest(characterInvenId));
}

partial class WebResponseProcessor
{
    static void getStaffInvenList(GetStaffInvenListResponse reply) =>
        Player.StaffManager.StaffList = reply.StaffInvenList;

    static void sellStaff(SellStaffRequest request, StatusResponse reply)
    {
        if (!reply.Status)
            return;
        foreach (int staffInvenId in request.SellStaffList)
        {
            Player.User.AddGold(Player.StaffManager.GetSellStaffCost(staffInvenId));
            Player.StaffManager.RemoveStaff(staffInvenId);
        }
    }

    // No screen uses this command.
    static void renewStaff() { }

    static void staffTrainingPreview(StaffTrainingPreviewRequest request, StatusResponse reply)
    {
        if (!reply.Status)
            return;
        var staff = Player.StaffManager;
        foreach (int staffInvenId in request.StaffInvenId)
            staff.TrainingStart(staffInvenId, request.CharacterInvenId);
        var start = ServerTimeHelper.GetTime();
        var end = start.AddSeconds(request.StaffInvenId.Sum(staff.GetCompleteTimeByStaff));
        SetTrainingDates(request.CharacterInvenId, start.FormatDateTime(), end.FormatDateTime());
        Player.User.UseGold(request.StaffInvenId.Sum(staff.GetUseCost));
    }

    static void staffTrainingResult(CharacterRequest request, StatusResponse reply)
    {
        if (reply.Status)
            FinishTraining(request.CharacterInvenId);
    }

    static void staffTrainingComplete(CharacterRequest request, StatusResponse reply)
    {
        if (!reply.Status)
            return;
        Player.User.UseGold(Player.StaffManager.GetCompleteCost(request.CharacterInvenId));
        FinishTraining(request.CharacterInvenId);
    }

    static void staffTrainingCancel(CharacterRequest request, StatusResponse reply)
    {
        if (!reply.Status)
            return;
        Player.StaffManager.TrainingCancel(request.CharacterInvenId);
        ClearTrainingDates(request.CharacterInvenId);
    }

    /// <summary>
    /// Adds the experience to the star and removes the teachers of her lessons. The screen that shows the result adds
    /// the experience of the account.
    /// </summary>
    static void FinishTraining(int invenId)
    {
        var (exp, typeExp, skillExp) = Player.StaffManager.GetExpByCharacter(invenId);
        Player.StaffManager.TrainingComplete(invenId);
        Player.CharacterManager.RemoveTrainingComplete(invenId);
        Player.CharacterManager.AddExpToCharacter(invenId, exp);
        Player.CharacterManager.AddSkillExpToCharacter(invenId, skillExp);
        Player.CharacterManager.AddTypeExpToCharacter(invenId, typeExp);
        ClearTrainingDates(invenId);
    }

    static void ClearTrainingDates(int invenId) =>
        SetTrainingDates(invenId, UserCharacter.NoDate, UserCharacter.NoDate);

    static void SetTrainingDates(int invenId, string start, string end)
    {
        Player.CharacterManager.SetTrainingStartDate(invenId, start);
        Player.CharacterManager.SetTrainingEndDate(invenId, end);
    }
}
