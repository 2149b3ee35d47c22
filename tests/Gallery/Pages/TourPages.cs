/*
 * Prepares a scene page and three popup pages about star tours with fixed sample data. TourPage
 * writes its data into the player's managers and then calls the base Started. The popup pages hand
 * PopupPage a static function that builds the popup. In TourExpPage the index lowers the previous
 * level, so that the three stars gain 0, 1 and 2 levels.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>The selection of stars for a tour, while two other tours are running.</summary>
sealed class TourPage() : ScenePage(GameDefine.ENUM_SCENE_AWAKE_TOUR)
{
    protected override void Started()
    {
        var player = VL2Util.userDataManager!;
        // The list must hold at least 12 characters, because the highest index used below is 11.
        int[] stars =
        [
            .. player.CharacterManager.GetCharacterList().Select(static star => star.UserCharacter.CharacterInvenId),
        ];
        player.TourManager.ReceiveTourInfo(
            new()
            {
                RemainingSeconds = 40_000,
                OpenTourList = [1, 2, 3, 4, 5],
                RunningTourList =
                [
                    new()
                    {
                        TourId = 1,
                        DurationTime = 180,
                        RemainingSeconds = 134,
                        CharacterInvenId1 = stars[10],
                        CharacterInvenId2 = stars[11],
                    },
                    new()
                    {
                        TourId = 2,
                        DurationTime = 120,
                        RemainingSeconds = 38,
                        CharacterInvenId1 = stars[9],
                    },
                ],
            }
        );
        var previousStars = AwakeTourRecentCharInvenIdHolder.Instance;
        // Index() yields the pairs (0, 0), (1, 2) and (2, 3), so slots 0 to 2 get stars[0],
        // stars[2] and stars[3]. None of them is on a running tour, as those use stars[9] to
        // stars[11].
        foreach (var (slot, star) in ((int[])[0, 2, 3]).Index())
            previousStars.SetInvenId(3, slot, stars[star]);
        // The day must be the same 3 under which the slots were filled, or other entries would be
        // selected.
        previousStars.SelectDay(3);
        // Comes last, so that whatever the base class starts finds the running tours and the
        // previous stars in place.
        base.Started();
    }
}

sealed class TourBeginsPage()
    : PopupPage(static () =>
        AwakeTourStartPopup.Create([GetStar(1), GetStar(2), GetStar(5), GetStar(135)], 1_284_500, 600)
    );

/// <summary>The rewards of a tour.</summary>
sealed class TourResultPage()
    : PopupPage(static () =>
        AwakeTourResultPopup.Create(
            new()
            {
                Weekday = 7,
                Rewards = [.. Enumerable.Range(1001, 9).Select(static id => new Reward(RewardType.RT_ITEM, id, 1))],
                UserExpResult = new(PrevLevel: 12, PrevExp: 508, NewLevel: 12, NewExp: 568, DeltaExp: 60, MaxExp: 1200),
            }
        )
    )
{
    /// <summary>The button appears after all rewards.</summary>
    protected internal override double SecondsBeforeScreenshot => 5.5;
}

/// <summary>The experience that the stars have gained on a tour.</summary>
sealed class TourExpPage()
    : PopupPage(static () =>
        AwakeTourExpPopup.Create([
            .. ((int[])[107, 146, 103]).Select(
                static (id, i) =>
                    new CharacterResultData(
                        GetStar(id),
                        ClearScore: 0,
                        new(GetStar(id).GetLevel() - i, PrevExp: 40, GetStar(id).GetLevel(), NewExp: 60, ExpDelta: 150)
                    )
            ),
        ])
    )
{
    protected internal override double SecondsBeforeScreenshot => 3;
}
