/*
 * Assembles a complete row in the constructor and keeps no fields, so a changed tier needs a new
 * row. The badge and the texts form the left group, the details and reward slots the right one.
 * AddToSheet then stacks finished rows in a scroll view as high as the content area of the sheet.
 */
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Row of a contest's tier: badge, name, condition and rewards. The player's own tier is highlighted.
/// </summary>
public sealed class TierRow : Row
{
    const float RowHeight = 102;
    const float BadgeSize = 80;
    const float RewardSize = 78;
    const float RewardGap = 12;
    const float SidePadding = 24;
    const float TextWidth = 460;
    const int MaxRewards = 5;

    /// <param name="badge">Badge of the tier, or another icon.</param>
    /// <param name="details">Text before the rewards.</param>
    public TierRow(
        Widget badge,
        string name,
        string condition,
        IEnumerable<IRankTierRewardBase> rewards,
        bool isOwn,
        string details = ""
    )
    {
        var background = new Shape(0, 0, SKColors.White, Theme.Lists.StarRadius);
        background.ApplyStyle(isOwn ? Theme.Missions.Ready : Theme.Missions.Open);
        var texts = new Column { Width = TextWidth, Gap = 2 }
            .AlignStart()
            .With(
                new Label(name)
                {
                    Size = Theme.FontSizes.Message,
                    Color = Theme.TextColor,
                    MaxWidth = TextWidth,
                }
            );
        // An empty condition adds no label, so that the column contains only the name.
        if (condition != "")
            texts.With(SmallText(condition));
        // The details are placed first, because the loop below appends the reward slots after
        // them.
        var end = details == "" ? Row(RewardGap) : Row(RewardGap, Text(details, Theme.FontSizes.Input, Theme.Violet));
        // Rewards after the fifth are not displayed. Five slots take 5 * 78 + 4 * 12 = 438 in
        // width.
        foreach (var row in rewards.Take(MaxRewards))
            end.With(CreateRewardSlot(row.Reward));
        this.Spread(RankingRow.RowWidth)
            .Sized(RankingRow.RowWidth, RowHeight)
            .Padded(SidePadding, 0, SidePadding, 0)
            .WithBackground(background)
            .With(Row(SidePadding, new Widget().Sized(BadgeSize, BadgeSize).With(badge), texts), end);
    }

    /// <summary>Creates the badge of a ghost PVP tier.</summary>
    public static Image CreateBadge(int tier, float size = BadgeSize)
    {
        var badge = Sprite("", size, size);
        badge.SetPvpTierSprite(tier);
        return badge;
    }

    /// <summary>Adds a scrollable list of tiers to a sheet.</summary>
    public static void AddToSheet(SplitSheet sheet, IEnumerable<TierRow> rows)
    {
        const float margin = 16;
        // The view is wider than the rows by the margin on both sides: 1232 + 2 * 16 = 1264. The
        // column's padding uses up the same margin, which leaves the full width for the rows.
        var view = new ScrollView { Size = new(RankingRow.RowWidth + 2 * margin, sheet.ContentArea.Height) };
        sheet.ContentArea.With(
            view.With(
                new Column { Gap = Theme.ListGap }
                    .Padded(margin, SidePadding)
                    .With([.. rows])
            )
        );
    }

    static Widget CreateRewardSlot(RewardBase reward)
    {
        // Scales the slot from the size of the badge style to 78; a style size of 156 would give
        // 0.5. The widget around it has the target size.
        var slot = new MissionRewardSlot { Scale = RewardSize / Theme.BadgeStyles.RewardSize };
        slot.OnPropertyChanged(VL2Util.MakeRewardData(reward.RewardType, reward.RewardId, reward.RewardValue));
        return new Widget().Sized(RewardSize, RewardSize).With(slot);
    }
}
