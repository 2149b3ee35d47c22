using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>What today's tour brings, and how long the next one that comes back still takes.</summary>
public sealed class StarTourSummaryComponent : Row
{
    const float StoneSize = 56;

    readonly Image[] stones = [.. Enumerable.Range(0, 3).Select(static _ => Sprite("", StoneSize, StoneSize))];
    readonly Label remainTimeLabel = Text("", Theme.Text.Tab, SKColors.White);
    readonly Mark remaining;
    readonly Mark complete = Chip("check", "TOUR_DONE".UiLocalize(), Theme.Good);
    IUserTourMapper userTourMapper = null!;
    UserTour? running;
    int shownSeconds;

    public StarTourSummaryComponent()
    {
        Gap = Theme.ListGap;
        remaining = new(
            Theme.Marks.ChipSize,
            Theme.Marks.Pill,
            new Icon("clock", Theme.Marks.ChipIcon),
            remainTimeLabel
        );
        this.With(Row(4, stones), remaining, complete);
    }

    public void Init(IUserTourMapper userTourMapper)
    {
        this.userTourMapper = userTourMapper;
        var tours = userTourMapper.MakeTourDatas();
        int today = AwakeTourRecentCharInvenIdHolder.Today;
        var names = TourStones.NamesOf(
            tours.FirstOrDefault(tour => !tour.UserTour.Locked && tour.Tour.Weekday == today)?.Tour.Element ?? default
        );
        foreach (var (i, stone) in stones.Index())
            stone.SpriteName = names.ElementAtOrDefault(i) ?? "";

        running = tours
            .Select(static tour => tour.UserTour)
            .Where(static tour => tour is { Running: true, RemainingTimer: not null })
            .MinBy(static tour => tour.RemainingTime);
        (remaining.Object.Active, complete.Object.Active, shownSeconds) = (running != null, false, -1);
    }

    protected override void Frame()
    {
        if (running?.GetRemainTime() is not { } left)
            return;
        if (left <= 0)
        {
            running = null;
            (remaining.Object.Active, complete.Object.Active) = (false, true);
            userTourMapper.CheckTourComplete(showToast: false); // lights the badges
        }
        else if ((int)left != shownSeconds)
            remainTimeLabel.Text = TimeExtension.SecondsToTotalHMSString(shownSeconds = (int)left);
    }
}
