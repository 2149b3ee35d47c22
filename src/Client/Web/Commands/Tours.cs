using Velmora.Data;

namespace Velmora;

/// <summary>An empty place is 0, and so is no friend. What the tour takes stays here.</summary>
public sealed record StartTourRequest(
    [SortOrder(1)] int TourId,
    [SortOrder(2)] IReadOnlyList<int> CharacterInvenList,
    [SortOrder(3)] int Fuid,
    int UsedGold,
    int UsedStamina
) : PerUserRequest;

public sealed record FinishTourRequest([SortOrder(1)] int TourId, int StarCount) : PerUserRequest;

// Sends stars on tour.
partial class WebRequest2
{
    public WebRequest2 getTourInfo() => Add(WebProtocol.getTourInfo);

    public WebRequest2 startTour(
        int tourId,
        IReadOnlyList<int> characterInvenList,
        int fuid,
        int usedGold,
        int usedStamina
    ) => Add(WebProtocol.startTour, new StartTourRequest(tourId, characterInvenList, fuid, usedGold, usedStamina));

    public WebRequest2 finishTour(int tourId, int starCount) =>
        Add(WebProtocol.finishTour, new FinishTourRequest(tourId, starCount));
}

partial class WebResponseProcessor
{
    static void getTourInfo(GetTourInfoResponse reply) => Player.TourManager.ReceiveTourInfo(reply);

    static void startTour(StartTourRequest request, StartTourResponse reply)
    {
        if (!reply.Status)
            return;
        Player.User.ConsumeAsset(AssetType.Gold, request.UsedGold);
        Player.User.UseStamina(request.UsedStamina);
    }

    /// <summary>What account and stars learned is applied by the scene that shows it.</summary>
    static void finishTour(FinishTourRequest request, FinishTourResponse reply)
    {
        if (!reply.Status)
            return;
        ProcessRewardList(reply.RewardList);
        ProcessRewardList(reply.AdditionalRewardList);
        Player.QuestManager.CheckQuest(QuestEvents.TourCompleted(request.StarCount));
    }
}
