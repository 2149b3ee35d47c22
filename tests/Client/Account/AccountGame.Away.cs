/*
 * Drives lessons and tours from the client side for tests. Each action builds a request, passes it
 * to Online.Ask and reads the reply to its own command. Do only reports the status, while Learn
 * and EndTour also apply an accepted reply to Player, so that later steps work with the updated
 * client data.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

// Lessons and tours, as their screens do them. Each answers whether the server let it happen.
partial class AccountGame
{
    /// <summary>The player comes back after so many seconds.</summary>
    public bool Pass(int seconds)
    {
        // The clock moves before Enter, so that the login happens at the later time.
        Online.Clock.Time += TimeSpan.FromSeconds(seconds);
        Enter();
        return true;
    }

    public bool Teach(int star, params int[] teachers) =>
        Do(WebProtocol.staffTrainingPreview, request => request.staffTrainingPreview(star, teachers));

    public bool Sell(params int[] teachers) => Do(WebProtocol.sellStaff, request => request.sellStaff(teachers));

    public bool CancelLessons(int star) =>
        Do(WebProtocol.staffTrainingCancel, request => request.staffTrainingCancel(star).getGameAsset());

    public bool EndLessons(int star) =>
        Learn(WebProtocol.staffTrainingResult, request => request.staffTrainingResult(star));

    public bool FinishLessons(int star) =>
        Learn(WebProtocol.staffTrainingComplete, request => request.staffTrainingComplete(star));

    public bool SendOnTour(int tour, params int[] stars)
    {
        // Zeros fill the empty places. With five places, stars 7 and 9 become 7, 9, 0, 0, 0; more
        // stars than places throw, as the array length would be negative.
        int[] places = [.. stars, .. new int[TourRules.Places - stars.Length]];
        // The promise is computed from character IDs, not inventory IDs, with 0 where no character
        // is found. Its gold and stamina go into the request.
        var promise = PlayerWorld.Tables.PromiseOf(
            tour,
            [.. places.Select(star => Player.CharacterManager.GetCharacterDataByInvenId(star)?.CharacterBase!.Id ?? 0)]
        );
        return Do(
            WebProtocol.startTour,
            request => request.startTour(tour, places, 0, promise.Tier!.Gold, promise.Stamina).getTourInfo()
        );
    }

    public bool EndTour(int tour)
    {
        int stars = Player
            .TourManager.MakeTourDatas()
            .Single(one => one.Tour.TourId == tour)
            .UserTour.CharacterInvenIds.Count(static star => star != 0);
        var reply = Json.Read<FinishTourResponse>(
            Online.Ask(request => request.finishTour(tour, stars).getTourInfo())[WebProtocol.finishTour]
        )!;
        if (!reply.Status)
            return false;
        new RewardProcessor(Player.CharacterManager, [], Player.User).ProcessAwakeTourReward(reply);
        return true;
    }

    bool Do(WebProtocol command, Action<WebRequest2> add) =>
        Online.Ask(add) is var reply && Json.Read<StatusResponse>(reply[command])!.Status;

    bool Learn(WebProtocol command, Action<WebRequest2> add)
    {
        var reply = Json.Read<staffTrainingResultResponse>(Online.Ask(add)[command])!;
        // A refused reply leaves the player's level and experience untouched.
        if (!reply.Status)
            return false;
        Player.User.AddExp(reply.Level, 0, reply.LevelUp, reply.IncExp);
        return true;
    }
}
