using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A day of the calendar with its reward, and a stamp if the player has visited the game on this day. Special days have
/// a gold border.
/// </summary>
public sealed class AttendRewardSlot : Shape
{
    const float TileWidth = 214;
    const float TileHeight = 182;
    const float RewardSize = 108;
    const float StampSize = 124;
    const float BorderWidth = 6;
    const float StampAngle = 14;
    const string StampClip = "ani_DailyeventCheck";

    readonly RewardRow RewardSlot = new(RewardSize) { TileFill = SKColors.White };
    readonly Shape stamp = new(StampSize, StampSize, Theme.Pink.WithAlpha(0x2a), Round)
    {
        Stroke = new(8, Theme.Pink),
        IsTouchable = false,
    };
    readonly AnimationPlayer stampAnimation;

    public AttendRewardSlot(int day)
        : base(TileWidth, TileHeight, Theme.Missions.SheetColor, Theme.Cards.Radius)
    {
        Day = day;
        this.With(
            Text("HX_EVENT_SPATTEND_ITEM_TITLE".UiLocalize(day), Theme.FontSizes.Chip, Theme.SecondaryTextColor)
                .AnchoredInParent(top: 12),
            RewardSlot.At(0, -14),
            stamp.With(new Icon("check", 76, Theme.Pink)).At(0, -14)
        );
        stamp.Object.EulerAngles = new(0, 0, StampAngle);
        stamp.Object.Active = false;
        stampAnimation = Object.Add<AnimationPlayer>();
        stampAnimation.Add(
            new Clip(StampClip, 0.35)
                .Scale(stamp, 2, 1, Ease.InCubic, (0, 0.2))
                .Fade(stamp, 0, 1, during: (0, 0.12))
                .Scale(RewardSlot, 1, 0.92f, Ease.ThereAndBack, (0.2, 0.35))
        );
    }

    public int Day { get; }

    /// <summary>Whether the player has visited the game on this day and has already seen the stamp.</summary>
    public bool Past
    {
        set => stamp.Object.Active = value;
    }

    public void Show(AttendReward reward)
    {
        RewardSlot.Show([new Reward(reward.Type, reward.Id, reward.Value)]);
        bool isSpecial = reward.Special > 0;
        if (!isSpecial)
            return;
        Fill = Theme.Rgb(0xfff6d9);
        Stroke = new(BorderWidth, Theme.Stars.GoldFrame);
    }

    /// <summary>Plays the animation in which the stamp falls onto the day.</summary>
    public Playback Complete()
    {
        stamp.Object.Active = true;
        return stampAnimation.Play(StampClip);
    }
}
