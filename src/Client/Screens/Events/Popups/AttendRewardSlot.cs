using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// A day of the calendar: its number, its gift, and the stamp of whoever came. Special days have a gold rim.
/// </summary>
public sealed class AttendRewardSlot : Shape
{
    const float TileWidth = 214;
    const float TileHeight = 182;
    const float GiftSize = 108;
    const float StampSize = 124;
    const float Rim = 6;
    const float Tilt = 14;
    const string Stamp = "ani_DailyeventCheck";

    readonly GiftLine RewardSlot = new(GiftSize) { Plate = SKColors.White };
    readonly Shape stamp = new(StampSize, StampSize, Theme.Pink.WithAlpha(0x2a), Round)
    {
        Stroke = new(8, Theme.Pink),
        Touchable = false,
    };
    readonly ClipPlayer clips;

    public AttendRewardSlot(int day)
        : base(TileWidth, TileHeight, Theme.Missions.Sheet, Theme.Cards.Radius)
    {
        Day = day;
        this.With(
            Text("HX_EVENT_SPATTEND_ITEM_TITLE".UiLocalize(day), Theme.Text.Chip, Theme.SoftInk).Inside(top: 12),
            RewardSlot.At(0, -14),
            stamp.With(new Icon("check", 76, Theme.Pink)).At(0, -14)
        );
        stamp.Object.Angles = new(0, 0, Tilt);
        stamp.Object.Active = false;
        clips = Object.Add<ClipPlayer>();
        clips.Add(
            new Clip(Stamp, 0.35)
                .Scale(stamp, 2, 1, Ease.InCubic, (0, 0.2))
                .Fade(stamp, 0, 1, during: (0, 0.12))
                .Scale(RewardSlot, 1, 0.92f, Ease.ThereAndBack, (0.2, 0.35))
        );
    }

    public int Day { get; }

    /// <summary>The player came on this day, and has seen its stamp before.</summary>
    public bool Past
    {
        set => stamp.Object.Active = value;
    }

    public void Show(AttendReward gift)
    {
        RewardSlot.Show([new Reward(gift.Type, gift.Id, gift.Value)]);
        if (gift.Special != 0)
            (Fill, Stroke) =
                gift.Special > 0 ? (Theme.Rgb(0xfff6d9), new Stroke(Rim, Theme.Stars.Gold)) : (Fill, Stroke);
    }

    /// <summary>Lets the stamp fall.</summary>
    public Playback Complete()
    {
        stamp.Object.Active = true;
        return clips.Play(Stamp);
    }
}
