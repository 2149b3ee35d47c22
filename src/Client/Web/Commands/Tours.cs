using Velmora.Data;

namespace Velmora;

/// <summary>Starts a tour.</summary>
/// <param name="CharacterInvenList">The ID of the star in each slot, or 0 for an empty slot.</param>
/// <param name="Fuid">The account ID of the friend whose star takes part, or 0 if there is none.</param>
/// <param name="UsedGold">The price in gold. It isn't sent, but subtracted after the reply.</param>
/// <param name="UsedStamina">The required stamina. It isn't sent, but subtracted after the reply.</param>
public sealed record StartTourRequest(
    [SortOrder(1)] int TourId,
    [SortOrder(2)] IReadOnlyList<int> CharacterInvenList,
    [SortOrder(3)] int Fuid,
    int UsedGold,
    int UsedStamina
) : PerUserRequest;

/// <summary>Ends a tour and receives its rewards.</summary>
/// <param name="StarCount">The number of stars on the tour. It isn't sent, but counted by missions.</param>
public sealed record FinishTourRequest([SortOrder(1)] int TourId, int StarCount) : PerUserRequest;

// Commands for tours, on which the player sends stars for some hours.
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

    /// <summary>
    /// Adds the rewards. The scene that shows the result adds the experience of the account and the stars.
    /// </summary>
    static void finishTour(FinishTourRequest request, FinishTourResponse reply)
    {
        if (!reply.Status)
            return;
        ProcessRewardList(reply.RewardList);
        ProcessRewardList(reply.AdditionalRewardList);
        Player.QuestManager.CheckQuest(QuestEvents.TourCompleted(request.StarCount));
    }
}
