using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Starts tours and finishes those that have ended.
partial class AwakeTourSceneConfig
{
    /// <summary>Delay before the next request if one has failed or brought nothing new.</summary>
    const double RetrySeconds = 30;

    bool isRequesting;
    double nextRequestTime;

    public override void OnUpdate()
    {
        if (selected?.UserTour is { Running: true } tour)
            view.UpdateTimer((int)tour.GetRemainTime());
        // Tours are only finished while the screen is visible, so that the player sees the result.
        if (isRequesting || Clock.TimeWithSleep < nextRequestTime || InternalSceneTransition.IsFadeOut)
            return;
        if (FindEndedTour() != null)
            FinishTours();
        else if (Player.TourManager.RemainingSeconds <= 0)
            ReloadTours(); // A new day has begun, or the tours were never loaded.
    }

    void OnClickStartTourButton()
    {
        if (selected is not { UserTour.Running: false } area)
            return;
        var stars = lineUp.Slots.Select(static slot => slot.CharacterData).OfType<CharacterData>().ToList();
        var forecast = lineUp.Forecast;
        int gold = Player.User.Asset.Gold;
        if (FindProblem(stars, forecast) is { } problem)
            ScenePopupTrack.Show(NewCommonPopup.CreateOneEx(problem));
        else if (forecast.Tier is { } tier)
            new WebRequest2()
                .startTour(
                    area.Tour.TourId,
                    [.. lineUp.Slots.Select(static slot => slot.InvenId)],
                    lineUp.Friend?.Guid ?? 0,
                    tier.Gold,
                    forecast.Stamina
                )
                .getTourInfo()
                .SendWithReply(
                    this,
                    isStarted =>
                    {
                        if (isStarted)
                            ScenePopupTrack.Show(AwakeTourStartPopup.Create(stars, gold, tier.Gold));
                        Initialize();
                    }
                );
    }

    /// <summary>Returns the key of the message that explains why a tour can't start, or null if it can.</summary>
    string? FindProblem(List<CharacterData> stars, TourForecast forecast)
    {
        if (stars.DistinctBy(static star => star.CharacterBase!.Id).Count() != stars.Count)
            return "AWAKETOUR_ALERT_DUPLICATE_STAR_MSG";
        if (stars.Count == 0)
            return "AWAKETOUR_ALERT_SELECT_STAR_MSG";
        if (!Player.User.CheckStamina(forecast.Stamina))
            return "NOT_ENOUGH_STAMINA";
        if (Player.User.Asset.Gold < forecast.Tier?.Gold)
            return "NOT_ENOUGH_GOLD";
        return null;
    }

    /// <summary>Returns a running tour whose time is over, or null if there is none.</summary>
    AwakeTourData? FindEndedTour()
    {
        // Called in each frame, so it doesn't use LINQ, which would allocate memory.
        for (int i = 0; i < areas.Count; i++)
            if (areas[i].UserTour is { Running: true } tour && tour.GetRemainTime() <= 0)
                return areas[i];
        return null;
    }

    /// <summary>
    /// Finishes all tours whose time is over, one after another, and then reloads the tours. If the server rejects a
    /// request, the tour keeps running and the request is repeated later.
    /// </summary>
    void FinishTours()
    {
        if (FindEndedTour() is not { } area)
        {
            ReloadTours();
            return;
        }
        isRequesting = true;
        new WebRequest2()
            .finishTour(area.Tour.TourId, area.UserTour.CharacterInvenIds.Count(static star => star != 0))
            .SendWithReply<FinishTourResponse>(result =>
            {
                if (result == null)
                {
                    DelayNextRequest();
                    return;
                }
                area.UserTour.Running = false;
                // The result has to be applied even if the player has left the screen.
                var popupParam = ApplyResult(area, result);
                if (!IsAlive)
                    return;
                ScenePopupTrack.Show(AwakeTourResultPopup.Create(popupParam));
                FinishTours();
            });
    }

    /// <summary>
    /// Applies the result of a tour to the player's data, and returns what the popup for the result shows.
    /// </summary>
    AwakeTourResultPopupParam ApplyResult(AwakeTourData area, FinishTourResponse result)
    {
        var rewards = new RewardProcessor(Player.CharacterManager, [], Player.User);
        rewards.ProcessAwakeTourReward(result);
        return new()
        {
            Weekday = area.Tour.Weekday,
            Rewards = result.RewardList,
            AdditionalRewards = result.AdditionalRewardList,
            UserExpResult = rewards.ResChangedUserExp,
            CharacterResults =
            [
                .. result.CharacterExpList.Zip(
                    rewards.ResChangedCharacterExp!,
                    (entry, change) =>
                        new CharacterResultData(
                            Player.CharacterManager.GetCharacterDataByInvenId(entry.InvenId),
                            ClearScore: 0,
                            change
                        )
                ),
            ],
        };
    }

    /// <summary>Reloads the tours and updates the screen.</summary>
    void ReloadTours()
    {
        isRequesting = true;
        new WebRequest2().getTourInfo().Request(_ => Show(), Show);

        void Show()
        {
            DelayNextRequest();
            if (!IsAlive)
                return;
            if (Player.TourManager.RemainingSeconds > 0)
                nextRequestTime = 0;
            Initialize();
        }
    }

    /// <summary>Marks the request as completed and delays the next one.</summary>
    void DelayNextRequest()
    {
        isRequesting = false;
        nextRequestTime = Clock.TimeWithSleep + RetrySeconds;
    }
}
