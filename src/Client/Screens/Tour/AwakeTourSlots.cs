/*
 * Fills the slots of the tour screen: one for a weekday's tour, one for a star of the player and
 * one for the star of a friend. The weekday slot sets up its look in OnSetData, which ends by
 * calling SetCheckMark for the background; after that, Frame only refreshes the countdown while
 * the tour is running. The two star slots keep no display state of their own but pass their data
 * to a TourSeat, which they tell to show either a star or an empty place. Clicks and removals go
 * back to the owner through callbacks.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows the tour of a weekday: whether it is available, and the remaining time if it is running.</summary>
public sealed class AwakeTourAreaSlot : SceneHostSlot<AwakeTourData?, AwakeTourAreaSlot>
{
    public const float SlotWidth = 246;
    public const float SlotHeight = 132;
    const float Radius = 32;
    const float StoneSize = 78;
    const float SmallStoneSize = 42;
    const float BarWidth = 118;
    const float Padding = 24;

    static readonly SurfaceStyle lockedStyle = new(Theme.Rgb(0x2a1466, 0xb0), Theme.Rgb(0xcfc6ee))
    {
        Border = new(2, Theme.White(0x30)),
    };

    readonly Shape background = new(SlotWidth, SlotHeight, SKColors.White, Radius);
    readonly Shape check = RoundIcon("check", Theme.Pink, 48).WithBorder(new(4, SKColors.White));
    readonly Label day = Text("", Theme.FontSizes.Input);
    readonly Label remainingTime = Text("", Theme.FontSizes.Small, Theme.SecondaryTextColor);
    readonly Label promptLabel = Text("TOUR_WHO_GOES".UiLocalize(), Theme.FontSizes.Small, Theme.Stars.NewValueColor);
    readonly Bar remainingBar = ProgressBar(BarWidth, 0, Theme.CompletedGradient);
    readonly Icon lockIcon = new("lock", 30, lockedStyle.TextColor);
    readonly Image stone = Sprite("", StoneSize, StoneSize);

    /// <summary>The stones of all elements, for a tour without an element of its own.</summary>
    readonly Row stones = Row(
        -20,
        CreateSmallStone(ElementType.EL_VOCAL),
        CreateSmallStone(ElementType.EL_DANCE),
        CreateSmallStone(ElementType.EL_SESSION)
    );

    /// <summary>The displayed time. The label is only updated if it changes.</summary>
    int displayedSeconds = -1;

    /// <summary>Whether the tour is not available today. A tour that is still running is not locked.</summary>
    bool IsLocked => GetData()?.UserTour is { Locked: true, Running: false };

    /// <summary>
    /// Without an area the whole slot is hidden and its old contents stay untouched. Otherwise
    /// everything that depends on the tour or its state is set again, so a slot can be reused for
    /// another weekday.
    /// </summary>
    public override void OnSetData(AwakeTourData? area)
    {
        Object.Active = area != null;
        if (area == null)
            return;
        var tour = area.Tour;
        var state = area.UserTour;
        day.Text = $"TOUR_DAY_{tour.Weekday}".UiLocalize();
        // A tour with any other element value shows the row of small stones instead of the single
        // large one, so exactly one of the two is visible.
        bool hasElement = tour.Element is ElementType.EL_VOCAL or ElementType.EL_DANCE or ElementType.EL_SESSION;
        stone.Object.Active = hasElement;
        stones.Object.Active = !hasElement;
        if (hasElement)
            stone.SpriteName = TourStoneIcons.GetSpriteNames(tour.Element)[^1];
        // IsLocked reads GetData() and not the parameter, so the slot must already hold the new
        // area when this method runs.
        stone.Alpha = stones.Alpha = IsLocked ? 0.4f : 1;
        lockIcon.Object.Active = IsLocked;
        remainingTime.Object.Active = remainingBar.Object.Active = state.Running;
        day.Color = IsLocked ? lockedStyle.TextColor : Theme.TextColor;
        // No remaining time of zero or more equals -1, so the next Frame writes label and bar even
        // if the new tour has as many seconds left as the previous one.
        displayedSeconds = -1;
        // New data clears the selection. A caller that wants the slot selected has to call
        // SetCheckMark(true) after setting the data. The call also applies the background for the
        // locked or normal state.
        SetCheckMark(false);
    }

    /// <summary>
    /// Does nothing while the slot has no data, because the background and the prompt depend on the
    /// state of the tour. The style for a selected row takes precedence over the locked one.
    /// </summary>
    public void SetCheckMark(bool isSelected)
    {
        if (GetData() is not { } area)
            return;
        check.Object.Active = isSelected;
        // The prompt asks who goes, which is only open before the start: a selected slot with a
        // running tour gets the check mark but no prompt.
        promptLabel.Object.Active = isSelected && !area.UserTour.Running;
        if (isSelected)
            background.ApplyStyle(Theme.Lists.SelectedRow);
        else
            background.ApplyStyle(IsLocked ? lockedStyle : Theme.Lists.Row);
    }

    protected override void Build()
    {
        Object.Add<Widget>().Sized(SlotWidth, SlotHeight);
        Object.With(
            background,
            Column(2, day, remainingTime, remainingBar, promptLabel, lockIcon)
                .AlignStart()
                .AnchoredInParent(left: Padding),
            stone.AnchoredInParent(right: 16),
            stones.AnchoredInParent(right: 12),
            check.At(SlotWidth / 2 - 12, SlotHeight / 2 - 10)
        );
        background.OnClick(OnClick);
    }

    static Image CreateSmallStone(ElementType element) =>
        Sprite(TourStoneIcons.GetSpriteNames(element)[^1], SmallStoneSize, SmallStoneSize);

    /// <summary>
    /// Runs the countdown. As soon as the tour no longer counts as running, the last time and bar
    /// value stay as they are until OnSetData hides them.
    /// </summary>
    protected override void Frame()
    {
        if (GetData()?.UserTour is not { Running: true } tour)
            return;
        // The cast drops the fraction, so 59.9 seconds show as 59, and the label and the bar
        // change once per whole second instead of in each frame.
        int seconds = (int)tour.GetRemainTime();
        if (seconds == displayedSeconds)
            return;
        displayedSeconds = seconds;
        remainingTime.Text = TimeExtension.SecondsToTotalHMSString(seconds);
        // The bar shows the share of time that is left: 900 of 3600 seconds give 0.25. The lower
        // bound of 1 avoids a division by zero for a tour without duration, and the upper bound
        // keeps the bar from exceeding its full width.
        remainingBar.Value = Math.Min(1, (float)seconds / Math.Max(1, tour.Duration));
    }
}

/// <summary>The slot for one of the player's stars.</summary>
public sealed class AwakeTourCharacterSlot : SceneHostSlot<AwakeTourCharacterSlotData, AwakeTourCharacterSlot>
{
    readonly TourSeat seat;

    /// <summary>
    /// The callbacks are created before the slot has data, so ReadOnly is read at the time of the
    /// click and follows later changes. The removal callback passes this slot, which tells the
    /// owner which place to clear.
    /// </summary>
    public AwakeTourCharacterSlot(Action<AwakeTourCharacterSlot> removed) =>
        seat = new(
            "TOUR_STAR".UiLocalize(),
            () =>
            {
                if (!GetData().ReadOnly)
                    OnClick();
            },
            () => removed(this)
        );

    public override void OnSetData(AwakeTourCharacterSlotData data)
    {
        if (data.CharacterData is not { } star)
        {
            seat.ShowEmpty(data.ReadOnly);
            return;
        }
        seat.Show(
            star.CharacterBase,
            star.CostumeBase,
            star.UserCharacter.Grade,
            star.UserCharacter.IsAwaken,
            star.CharacterBase?.Name ?? "",
            star.GetLevelText(),
            data.ReadOnly
        );
        // Only reached with a star; an empty seat returns earlier and gets no group marks.
        seat.ShowMatch(data.CorrectGroupMatch, data.GroupMismatch);
    }

    protected override void Build() => Object.With(seat);
}

/// <summary>The slot for the star of a friend.</summary>
public sealed class AwakeTourFriendSlot : Component
{
    readonly TourSeat seat;

    public AwakeTourFriendSlot(Action touched, Action removed) =>
        seat = new("TOUR_FRIEND".UiLocalize(), touched, removed);

    /// <param name="costume">Costume of the star.</param>
    /// <param name="isFixed">Whether the line-up can't be changed, because the tour is running.</param>
    public void Show(FriendInfo? friend, NewCharacterBase? star, CostumeBase? costume, bool isFixed)
    {
        // The friend alone decides whether the seat is empty. A friend whose star is unknown is
        // still shown, with a null star, since the name, level and grade come from the friend's
        // own data.
        if (friend == null)
            seat.ShowEmpty(isFixed);
        else
            seat.Show(
                star,
                costume,
                friend.RepresentCharGrade,
                friend.RepresentCharIsAwakening,
                friend.Nickname,
                LevelText.Format(friend.Level),
                isFixed
            );
    }

    protected override void Build() => Object.With(seat);
}
