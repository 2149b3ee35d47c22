using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

// Sends the same requests as the screens of lessons and tours. The methods return whether the server accepted them.
partial class AccountGame
{
    /// <summary>
    /// Advances the clock and logs in again. Always returns true, so that it can be part of a condition.
    /// </summary>
    public bool ReturnAfter(int seconds)
    {
        Online.Clock.Time += TimeSpan.FromSeconds(seconds);
        Enter();
        return true;
    }

    public bool StartLessons(int star, params int[] teachers) =>
        TrySend(WebProtocol.staffTrainingPreview, request => request.staffTrainingPreview(star, teachers));

    public bool SellTeachers(params int[] teachers) =>
        TrySend(WebProtocol.sellStaff, request => request.sellStaff(teachers));

    public bool CancelLessons(int star) =>
        TrySend(WebProtocol.staffTrainingCancel, request => request.staffTrainingCancel(star).getGameAsset());

    /// <summary>Receives the results of lessons whose time is over.</summary>
    public bool CompleteLessons(int star) =>
        TryGainExp(WebProtocol.staffTrainingResult, request => request.staffTrainingResult(star));

    /// <summary>Pays gold to end lessons before their time is over, and receives their results.</summary>
    public bool CompleteLessonsEarly(int star) =>
        TryGainExp(WebProtocol.staffTrainingComplete, request => request.staffTrainingComplete(star));

    public bool StartTour(int tour, params int[] stars)
    {
        int[] slots = [.. stars, .. new int[TourRules.SlotCount - stars.Length]];
        var forecast = PlayerFixture.Tables.GetForecast(
            tour,
            [.. slots.Select(star => Player.CharacterManager.GetCharacterDataByInvenId(star)?.CharacterBase!.Id ?? 0)]
        );
        return TrySend(
            WebProtocol.startTour,
            request => request.startTour(tour, slots, 0, forecast.Tier!.Gold, forecast.Stamina).getTourInfo()
        );
    }

    public bool CompleteTour(int tour)
    {
        int stars = Player
            .TourManager.MakeTourDatas()
            .Single(tourData => tourData.Tour.TourId == tour)
            .UserTour.CharacterInvenIds.Count(static star => star != 0);
        var reply = Json.Read<FinishTourResponse>(
            Online.Send(request => request.finishTour(tour, stars).getTourInfo())[WebProtocol.finishTour]
        )!;
        if (!reply.Status)
            return false;
        new RewardProcessor(Player.CharacterManager, [], Player.User).ProcessAwakeTourReward(reply);
        return true;
    }

    /// <summary>Sends a request and returns the status in the reply to one of its commands.</summary>
    public bool TrySend(WebProtocol command, Action<WebRequest2> add) =>
        Online.Send(add)[command].GetProperty("status").GetBoolean();

    bool TryGainExp(WebProtocol command, Action<WebRequest2> add)
    {
        var reply = Json.Read<staffTrainingResultResponse>(Online.Send(add)[command])!;
        if (!reply.Status)
            return false;
        Player.User.AddExp(reply.Level, 0, reply.LevelUp, reply.IncExp);
        return true;
    }
}
