using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Shows the rewards of today's tour, and the remaining time of the running tour that ends first.</summary>
public sealed class StarTourSummaryComponent : Row
{
    const float StoneSize = 56;

    readonly Image[] stoneImages = [.. Enumerable.Range(0, 3).Select(static _ => Sprite("", StoneSize, StoneSize))];
    readonly Label remainTimeLabel = Text("", Theme.FontSizes.Tab, SKColors.White);
    readonly IconLabel remainingTimeChip;
    readonly IconLabel completedChip = Chip("check", "TOUR_DONE".UiLocalize(), Theme.SuccessColor);
    IUserTourMapper userTourMapper = null!;
    UserTour? runningTour;
    int shownSeconds;

    public StarTourSummaryComponent()
    {
        Gap = Theme.ListGap;
        remainingTimeChip = new(
            Theme.BadgeStyles.ChipSize,
            Theme.BadgeStyles.PillColor,
            new Icon("clock", Theme.BadgeStyles.ChipIconSize),
            remainTimeLabel
        );
        this.With(Row(4, stoneImages), remainingTimeChip, completedChip);
    }

    public void Init(IUserTourMapper userTourMapper)
    {
        this.userTourMapper = userTourMapper;
        var tours = userTourMapper.MakeTourDatas();
        int today = AwakeTourRecentCharInvenIdHolder.Today;
        var todaysTour = tours.FirstOrDefault(tour => !tour.UserTour.Locked && tour.Tour.Weekday == today);
        var spriteNames = TourStoneIcons.GetSpriteNames(todaysTour?.Tour.Element ?? default);
        foreach (var (index, stone) in stoneImages.Index())
            stone.SpriteName = spriteNames.ElementAtOrDefault(index) ?? "";

        runningTour = tours
            .Select(static tour => tour.UserTour)
            .Where(static tour => tour is { Running: true, RemainingTimer: not null })
            .MinBy(static tour => tour.RemainingTime);
        remainingTimeChip.Object.Active = runningTour != null;
        completedChip.Object.Active = false;
        shownSeconds = -1;
    }

    protected override void Frame()
    {
        if (runningTour?.GetRemainTime() is not { } remainingSeconds)
            return;
        if (remainingSeconds <= 0)
        {
            runningTour = null;
            remainingTimeChip.Object.Active = false;
            completedChip.Object.Active = true;
            // Updates the badges.
            userTourMapper.CheckTourComplete(showToast: false);
        }
        else if ((int)remainingSeconds != shownSeconds)
        {
            shownSeconds = (int)remainingSeconds;
            remainTimeLabel.Text = TimeExtension.SecondsToTotalHMSString(shownSeconds);
        }
    }
}
