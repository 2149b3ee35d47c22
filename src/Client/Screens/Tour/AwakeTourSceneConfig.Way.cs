/*
 * Drives the tours while the screen is open. OnUpdate refreshes the countdown and, unless a
 * request is pending or the delay hasn't passed, either finishes an ended tour or reloads the
 * list. FinishTours calls itself after each successful reply until no ended tour is left, then
 * hands over to AskForTours, which rebuilds the screen through Initialize. Both share isAsking and
 * nextTry, which Rest resets together. Starting a tour is a separate path that begins at the
 * button.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// The bus leaves, and comes back.
partial class AwakeTourSceneConfig
{
    /// <summary>After something went wrong, or when there is nothing new.</summary>
    const double RestSeconds = 30;

    bool isAsking;
    double nextTry;

    public override void OnUpdate()
    {
        if (selected?.UserTour is { Running: true } tour)
            view.UpdateTimer((int)tour.GetRemainTime());
        // Without isAsking, a new request would go out in each frame until the reply arrives.
        if (isAsking || Clock.SteadyTime < nextTry || InternalSceneTransition.IsFadeOut)
            return; // who comes back wants to be seen
        // Ended tours come first, because FinishTours reloads the list at its end anyway.
        if (FindEnded() != null)
            FinishTours();
        else if (Player.TourManager.RemainingSeconds <= 0)
            AskForTours(); // another day, or nobody has asked yet
    }

    void OnClickStartTourButton()
    {
        if (selected is not { UserTour.Running: false } area)
            return;
        // Empty places have no CharacterData and drop out here, whereas the request below sends
        // the IDs of all places in order.
        var stars = lineUp.Places.Select(static place => place.CharacterData).OfType<CharacterData>().ToList();
        // Gold is read before the request, so the popup gets the balance from before the tour was
        // paid.
        var (promise, gold) = (lineUp.Promise, Player.User.Asset.Gold);
        // The first problem found wins. Stars are compared by base ID, so the IDs 5, 5 and 8 give
        // 2 distinct ones out of 3 and are refused. Without a tier, the gold comparison is false,
        // and the code below then sends nothing.
        string? problem =
            stars.DistinctBy(static star => star.CharacterBase!.Id).Count() != stars.Count
                ? "AWAKETOUR_ALERT_DUPLICATE_STAR_MSG"
            : stars.Count == 0 ? "AWAKETOUR_ALERT_SELECT_STAR_MSG"
            : !Player.User.CheckStamina(promise.Stamina) ? "NOT_ENOUGH_STAMINA"
            : gold < promise.Tier?.Gold ? "NOT_ENOUGH_GOLD"
            : null;
        if (problem != null)
            ScenePopupTrack.Show(NewCommonPopup.CreateOneEx(problem));
        else if (promise.Tier is { } tier)
            new WebRequest2()
                .startTour(
                    area.Tour.TourId,
                    [.. lineUp.Places.Select(static place => place.InvenId)],
                    lineUp.Friend?.Guid ?? 0,
                    tier.Gold,
                    promise.Stamina
                )
                .getTourInfo()
                .Ask(
                    this,
                    isGranted =>
                    {
                        if (isGranted)
                            ScenePopupTrack.Show(AwakeTourStartPopup.Create(stars, gold, tier.Gold));
                        // Also runs after a refusal, so that the screen matches the current tour
                        // data.
                        Initialize();
                    }
                );
    }

    AwakeTourData? FindEnded()
    {
        // OnUpdate calls this frame after frame, and a plain loop allocates nothing.
        for (int i = 0; i < areas.Count; i++)
            if (areas[i].UserTour is { Running: true } tour && tour.GetRemainTime() <= 0)
                return areas[i];
        return null;
    }

    /// <summary>
    /// One after another, and then all are asked for. What the server doesn't give yet stays on its way, and is tried
    /// again later.
    /// </summary>
    void FinishTours()
    {
        if (FindEnded() is not { } area)
        {
            AskForTours();
            return;
        }
        isAsking = true;
        new WebRequest2()
            .finishTour(area.Tour.TourId, area.UserTour.CharacterInvenIds.Count(static star => star != 0))
            .Ask<FinishTourResponse>(result =>
            {
                if (result == null)
                {
                    // The tour is still marked as running, so FindEnded returns it again after the
                    // delay.
                    Rest();
                    return;
                }
                // Has to happen before FinishTours is called again, or FindEnded would return the
                // same tour and its request would be repeated. isAsking stays true meanwhile,
                // which keeps OnUpdate from starting a second chain.
                area.UserTour.Running = false;
                var popup = ResultOf(area, result);
                if (!Alive)
                    return;
                ScenePopupTrack.Show(popup());
                FinishTours();
            });
    }

    /// <summary>Account and stars learn, wherever the player is meanwhile.</summary>
    Func<Popup> ResultOf(AwakeTourData area, FinishTourResponse result)
    {
        // The ResChanged values are read only after ProcessAwakeTourReward has run. Zip pairs
        // experience entries with changes by position and stops at the shorter list.
        var rewards = new RewardProcessor(Player.CharacterManager, [], Player.User);
        rewards.ProcessAwakeTourReward(result);
        var param = new AwakeTourResultPopupParam
        {
            Weekday = area.Tour.Weekday,
            Rewards = result.RewardList ?? [],
            AdditionalRewards = result.AdditionalRewardList ?? [],
            UserExpResult = rewards.ResChangedUserExp,
            CharacterResults =
            [
                .. (result.CharacterExpList ?? []).Zip(
                    rewards.ResChangedCharacterExp!,
                    (entry, change) =>
                        new CharacterResultData(
                            Player.CharacterManager.GetCharacterDataByInvenId(entry.InvenId),
                            0,
                            change
                        )
                ),
            ],
        };
        // Only the popup is deferred, so none is created if the player has left the screen.
        return () => AwakeTourResultPopup.Create(param);
    }

    void AskForTours()
    {
        isAsking = true;
        new WebRequest2().getTourInfo().Request(_ => Show(), Show);

        void Show()
        {
            // The delay is the default, and is lifted below only if the day has time left. A tour
            // that ends 5 seconds later is then finished at once instead of after 30. With no time
            // left, the delay keeps OnUpdate from asking again in each frame.
            Rest();
            if (!Alive)
                return;
            if (Player.TourManager.RemainingSeconds > 0)
                nextTry = 0;
            Initialize();
        }
    }

    void Rest() => (isAsking, nextTry) = (false, Clock.SteadyTime + RestSeconds);
}
