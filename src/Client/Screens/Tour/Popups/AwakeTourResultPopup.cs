/*
 * Presents the outcome of a tour step by step: first the rewards one after another, then the
 * player's experience, and finally further popups for a level-up, the stars' experience and extra
 * rewards. Build hides the reward slots and blocks closing, OnOpen fills in the data and starts
 * ShowRewards, and only the end of that sequence lets the player leave. Anything added to the
 * sequence must therefore still reach its last two steps.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

public sealed class AwakeTourResultPopupParam : PopupParam
{
    /// <summary>Weekday of the tour, from 1 (Monday) to 7.</summary>
    public int Weekday { get; init; }
    public IReadOnlyList<Reward> Rewards { get; init; } = [];

    /// <summary>Extra rewards if the stars belong to groups that increase the performance.</summary>
    public IReadOnlyList<Reward> AdditionalRewards { get; init; } = [];
    public AddExpToUserResult? UserExpResult { get; init; }
    public IReadOnlyList<CharacterResultData> CharacterResults { get; init; } = [];
}

public sealed class AwakeTourResultPopupInitData : PopupInitData<AwakeTourResultPopupParam>;

public sealed class AwakeTourResultPopupLoadingBlock
    : PopupLoadingBlock<AwakeTourResultPopupParam, AwakeTourResultPopupInitData>;

/// <summary>Shows the rewards of a tour, and afterwards the experience points of the stars.</summary>
[LoadingBlockDefinition(typeof(AwakeTourResultPopupLoadingBlock))]
public sealed class AwakeTourResultPopup : DataPopup
{
    const double RewardDelaySeconds = 0.15;
    const double ShowSeconds = 2;
    const double ButtonDelaySeconds = 0.2;
    const int MaxRewards = 9;
    const float RewardGap = 14;
    /// <summary>
    /// Width of a full row: nine rewards with eight gaps between them, so the gaps take 8 * 14 =
    /// 112. The experience view and the card are sized from it.
    /// </summary>
    const float InnerWidth = MaxRewards * Theme.BadgeStyles.RewardSize + (MaxRewards - 1) * RewardGap;

    readonly Label weekday = Title("");
    readonly MissionRewardSlot[] rewardSlots =
    [
        .. Enumerable.Range(0, MaxRewards).Select(static _ => new MissionRewardSlot()),
    ];
    readonly UserExpView exp = new(InnerWidth);
    readonly VL2ButtonDirection okButton = Button(
        "STAGECLEAR_OK".UiLocalize(),
        ButtonStyles.Primary,
        Theme.Popups.ButtonWidth
    );

    AwakeTourResultPopupParam Param => ((AwakeTourResultPopupInitData)InitData!).Param;

    public static AwakeTourResultPopup Create(AwakeTourResultPopupParam param) =>
        CreatePopup<AwakeTourResultPopup>(param);

    protected override void Build()
    {
        var card = PopupCard(
            "map",
            SmallText("TOUR_BACK".UiLocalize()),
            weekday,
            new Row { Gap = RewardGap, Height = Theme.BadgeStyles.RewardSize }.With(rewardSlots),
            exp,
            new Row { Height = Theme.Buttons.Height + 12 }.With(okButton.OnClick(Close))
        );
        card.Width = InnerWidth + 2 * Theme.Popups.PaddingSide;
        SetContent(card);
        // The slots appear one by one in ShowRewards, so they start hidden.
        foreach (var slot in rewardSlots)
            slot.Object.Active = false;
        // Both ways to close the popup, the button and the back button, are blocked together and
        // released together at the end of ShowRewards.
        okButton.SetActive(false);
        CloseableByBackButton = false;
    }

    protected override void OnOpen()
    {
        // Weekday is 0 if the caller leaves it out; the title then stays empty instead of looking
        // up a name for an invalid day.
        if (Param.Weekday is >= 1 and <= 7)
            weekday.Text = AwakeTourSceneView.GetWeekdayName(Param.Weekday);
        foreach (var star in Param.CharacterResults)
            Debug.Log($"{star.CharacterData?.CharacterBase?.Name} : {star.ChangedCharacterExp?.ExpDelta}");
        exp.Object.Active = Param.UserExpResult != null;
        // The callbacks do nothing because the popup doesn't react to the end of this animation:
        // ShowRewards waits a fixed time, and AllSequenceEnd shows the level-up.
        if (Param.UserExpResult is { } gain)
            exp.UpdateUI(gain, levelUpAction: static _ => { }, expAniEndAction: static () => { });
        Run(ShowRewards());
    }

    protected override void OnClose() { }

    IEnumerator<object?> ShowRewards()
    {
        // Input stays locked across all waits in this block and is released when the block is
        // left. With nine rewards that takes about 9 * 0.15 + 2 = 3.35 seconds.
        using (InputLock.Acquire(this))
        {
            VL2AudioPlayer.Play(eSoundList.SFX_Com_Get);
            // Zip ends with the shorter list, so rewards after the ninth get no slot and unused
            // slots stay hidden.
            foreach (var (reward, slot) in Param.Rewards.Zip(rewardSlots))
            {
                slot.Object.Active = true;
                slot.OnPropertyChanged(VL2Util.MakeRewardData(reward));
                yield return Wait.Seconds(RewardDelaySeconds);
            }
            if (Param.UserExpResult != null)
                exp.AddExpAniStart();
            yield return Wait.Seconds(ShowSeconds);
        }
        // Comes after the lock is released, so the popups it shows don't open under this lock.
        AllSequenceEnd();
        yield return Wait.Seconds(ButtonDelaySeconds);
        okButton.SetActive(true);
        CloseableByBackButton = true;
    }

    /// <summary>
    /// Hands the follow-up popups to NestedTrack in a fixed order: level-up, experience of the
    /// stars, extra rewards. The first two are left out if there is nothing to show: the level must
    /// have risen, and the stars' gains must add up to more than 0, where a missing change counts
    /// as 0.
    /// </summary>
    void AllSequenceEnd()
    {
        if (Param.UserExpResult is { } gain && gain.NewLevel > gain.PrevLevel)
            NestedTrack.Show(LevelUpPopup.Create(gain.NewLevel));
        if (Param.CharacterResults.Sum(static star => star.ChangedCharacterExp?.ExpDelta ?? 0) > 0)
            NestedTrack.Show(AwakeTourExpPopup.Create(Param.CharacterResults));
        NestedTrack.ShowRewards(Param.AdditionalRewards, NewCommonRewardPopup.PopupTextType.ToInventory);
    }
}
