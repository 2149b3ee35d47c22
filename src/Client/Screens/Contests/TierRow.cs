using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A tier of a contest: its badge and name, what it takes, and what it brings. The player's own is ringed.
/// </summary>
public sealed class TierRow : Row
{
    const float RowHeight = 102;
    const float BadgeSize = 80;
    const float GiftSize = 78;
    const float GiftGap = 12;
    const float Side = 24;
    const float TextWidth = 460;
    const int Gifts = 5;

    /// <param name="badge">The tier's picture, or another sign.</param>
    public TierRow(
        Widget badge,
        string name,
        string condition,
        IEnumerable<IRankTierRewardBase> rewards,
        bool isOwn,
        string more = ""
    )
    {
        var plate = new Shape(0, 0, SKColors.White, Theme.Lists.StarRadius);
        plate.Wear(isOwn ? Theme.Missions.Ready : Theme.Missions.Open);
        var words = new Column { Width = TextWidth, Gap = 2 }
            .AlignStart()
            .With(
                new Label(name)
                {
                    Size = Theme.Text.Message,
                    Color = Theme.Ink,
                    MaxWidth = TextWidth,
                }
            );
        if (condition != "")
            words.With(Small(condition));
        var end = more == "" ? Row(GiftGap) : Row(GiftGap, Text(more, Theme.Text.Input, Theme.Violet));
        foreach (var row in rewards.Take(Gifts))
            end.With(GiftOf(row.Reward));
        this.Spread(PlaceRow.RowWidth)
            .Sized(PlaceRow.RowWidth, RowHeight)
            .Padded(Side, 0, Side, 0)
            .On(plate)
            .With(Row(Side, new Widget().Sized(BadgeSize, BadgeSize).With(badge), words), end);
    }

    /// <summary>The picture of a tier in duels.</summary>
    public static Image Badge(int tier, float size = BadgeSize)
    {
        var badge = Sprite("", size, size);
        badge.SetPvpTierSprite(tier);
        return badge;
    }

    /// <summary>Puts such rows into a sheet; more than fit can be scrolled.</summary>
    public static void List(FigureSheet sheet, IEnumerable<TierRow> rows)
    {
        const float around = 16;
        var view = new ScrollView { Size = new(PlaceRow.RowWidth + 2 * around, sheet.Room.Height - Side) };
        sheet.Room.With(
            view.With(
                new Column { Gap = Theme.ListGap }
                    .Padded(around, Side, around, around)
                    .With([.. rows])
            )
        );
    }

    static Widget GiftOf(RewardBase reward)
    {
        var slot = new MissionRewardSlot();
        slot.Object.Scale = new(GiftSize / Theme.Marks.Gift);
        slot.OnPropertyChanged(VL2Util.MakeRewardData(reward.RewardType, reward.RewardId, reward.RewardValue));
        return new Widget().Sized(GiftSize, GiftSize).With(slot);
    }
}
