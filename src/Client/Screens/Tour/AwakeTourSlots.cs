using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>A day's stop of the bus: whether it is open, and how long a tour still takes.</summary>
public sealed class AwakeTourAreaSlot : SceneHostSlot<AwakeTourData?, AwakeTourAreaSlot>
{
    public const float StopWidth = 246;
    public const float StopHeight = 132;
    const float Radius = 32;
    const float StoneSize = 78;
    const float SmallStone = 48;
    const float BarWidth = 118;
    const float Side = 24;

    static readonly Face closed = new(Theme.Rgb(0x2a1466, 0xb0), Theme.Rgb(0xcfc6ee))
    {
        Ring = new(2, Theme.White(0x30)),
    };

    readonly Shape plate = new(StopWidth, StopHeight, SKColors.White, Radius);
    readonly Shape check = Dot("check", Theme.Pink, 48).Ringed(new(4, SKColors.White));
    readonly Label day = Text("", Theme.Text.Input);
    readonly Label remainingTime = Text("", Theme.Text.Small, Theme.SoftInk);
    readonly Label words = Text("TOUR_WHO_GOES".UiLocalize(), Theme.Text.Small, Theme.Stars.Becomes);
    readonly Bar remaining = Progress(BarWidth, 0, Theme.Finished);
    readonly Icon lockMark = new("lock", 30, closed.Ink);
    readonly Image stone = Sprite("", StoneSize, StoneSize);
    readonly Row stones = new Row { Gap = -14 }.With([
        .. TourStones
            .NamesOf(ElementType.MAX_ELEMENT_TYPE)
            .Select(static name => Sprite($"{name[..^1]}3", SmallStone, SmallStone)),
    ]);
    int shownSeconds = -1;

    public override void OnSetData(AwakeTourData? area)
    {
        Object.Active = area != null;
        if (area == null)
            return;
        var (tour, state) = (area.Tour, area.UserTour);
        bool isClosed = state is { Locked: true, Running: false };
        day.Text = $"TOUR_DAY_{tour.Weekday}".UiLocalize();
        bool isPlain = tour.Element is ElementType.EL_VOCAL or ElementType.EL_DANCE or ElementType.EL_SESSION;
        (stone.Object.Active, stones.Object.Active) = (isPlain, !isPlain);
        if (isPlain)
            stone.SpriteName = TourStones.NamesOf(tour.Element)[^1];
        stone.Alpha = stones.Alpha = isClosed ? 0.4f : 1;
        lockMark.Object.Active = isClosed;
        remainingTime.Object.Active = remaining.Object.Active = state.Running;
        day.Color = isClosed ? closed.Ink : Theme.Ink;
        shownSeconds = -1;
        SetCheckMark(false);
    }

    public void SetCheckMark(bool on)
    {
        if (GetData() is not { } area)
            return;
        check.Object.Active = on;
        words.Object.Active = on && !area.UserTour.Running;
        plate.Wear(
            on ? Theme.Lists.ChosenRow
            : lockMark.Object.Active ? closed
            : Theme.Lists.Row
        );
    }

    protected override void Build()
    {
        Object.Add<Widget>().Sized(StopWidth, StopHeight);
        Object.With(
            plate,
            Column(2, day, remainingTime, remaining, words, lockMark).AlignStart().Inside(left: Side),
            stone.Inside(right: 16),
            stones.Inside(right: 12),
            check.At(StopWidth / 2 - 12, StopHeight / 2 - 10)
        );
        plate.Then(OnClick);
    }

    protected override void Frame()
    {
        if (GetData()?.UserTour is not { Running: true } tour)
            return;
        int seconds = (int)tour.GetRemainTime();
        if (seconds == shownSeconds)
            return; // a text is only written when it changes
        shownSeconds = seconds;
        remainingTime.Text = TimeExtension.SecondsToTotalHMSString(seconds);
        remaining.Value = Math.Min(1, (float)seconds / Math.Max(1, tour.Duration));
    }
}

/// <summary>The place of one of the player's stars.</summary>
public sealed class AwakeTourCharacterSlot : SceneHostSlot<AwakeTourCharacterSlotData, AwakeTourCharacterSlot>
{
    readonly TourSeat seat;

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
            seat.ShowNobody(data.ReadOnly);
            return;
        }
        seat.Show(
            star.CharacterBase,
            star.CostumeBase,
            star.UserCharacter.Grade,
            star.UserCharacter.IsAwaken,
            star.CharacterBase?.Name ?? "",
            star.LevelOrMax(),
            data.ReadOnly
        );
        seat.ShowMatch(data.CorrectGroupMatch, data.GroupMismatch);
    }

    protected override void Build() => Object.With(seat);
}

/// <summary>The place of a friend's star.</summary>
public sealed class AwakeTourFriendSlot : Component
{
    readonly TourSeat seat;

    public AwakeTourFriendSlot(Action touched, Action removed) =>
        seat = new("TOUR_FRIEND".UiLocalize(), touched, removed);

    /// <param name="look">What her star wears.</param>
    public void Show(FriendInfo? friend, NewCharacterBase? star, CostumeBase? look, bool isFixed)
    {
        if (friend == null)
            seat.ShowNobody(isFixed);
        else
            seat.Show(
                star,
                look,
                friend.RepresentCharGrade,
                friend.RepresentCharIsAwakening,
                friend.Nickname,
                LevelText.Of(friend.Level),
                isFixed
            );
    }

    protected override void Build() => Object.With(seat);
}
