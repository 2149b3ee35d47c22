using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Shows the player's bonus on experience points with its remaining time, and the player's passes with their remaining
/// days. A click on a pass shows its name.
/// </summary>
sealed class TopBarBoosts : Row
{
    /// <summary>Stands for the bonus on experience points, which does not belong to a package.</summary>
    const int ExpBoost = 0;

    /// <summary>The boosts in their order, with the IDs of the packages that contain the passes.</summary>
    static readonly (int PackageId, string Icon, SKColor Color)[] boosts =
    [
        (ExpBoost, "up", Theme.SuccessColor),
        (401, "gem", Theme.Gem),
        (402, "ticket", Theme.Elements.Dance),
        (403, "star", Theme.Elements.Session),
        (404, "wand", Theme.Pink),
    ];

    readonly List<BoostBadge> badges = [];
    readonly BoostNameComponent nameBubble = new();

    public TopBarBoosts()
    {
        Gap = Theme.TopBarGap;
        foreach (var (packageId, icon, color) in boosts)
        {
            var label = Text("", Theme.FontSizes.Small, SKColors.White);
            var chip = new IconLabel(
                Theme.BadgeStyles.PillSize,
                Theme.BadgeStyles.PillColor,
                RoundIcon(icon, color),
                label
            );
            var info = chip.Object.Add<BoostInfoComponent>();
            info.TimeLabel = label;
            chip.Object.Active = false;
            if (packageId != ExpBoost)
                chip.OnClick(() => nameBubble.ActiveUI(info.PackageName, chip));
            badges.Add(new(packageId, info));
            this.With(chip);
        }
        this.With(nameBubble);
    }

    protected override void Enabled()
    {
        foreach (var badge in badges)
            badge.Info.PackageName = ScreenMappers.ShopMapper?.GetShopUI(badge.PackageId)?.Name ?? "";
        Frame();
    }

    protected override void Frame()
    {
        if (ScreenMappers.UserStatusMapper is not { } player || ScreenMappers.UserShopMapper is not { } shop)
            return;
        var passes = shop.GetUserFlatRateRecordList();
        foreach (var badge in badges)
        {
            int remaining =
                badge.PackageId == ExpBoost ? player.ExpBoostRemainSeconds : GetRemainingDays(badge.PackageId);
            // Only format the text when it changes.
            if (badge.Remaining == remaining)
                continue;
            badge.Remaining = remaining;
            badge.Info.Object.Active = remaining > 0;
            if (badge.PackageId == ExpBoost)
                badge.Info.UpdateUI_HMS(remaining);
            else
                badge.Info.UpdateUI_DHM(remaining);
        }

        int GetRemainingDays(int packageId)
        {
            for (int i = 0; i < passes.Count; i++)
                if (passes[i].PackageId == packageId)
                    return passes[i].CurrentRemainDay;
            return 0;
        }
    }

    sealed class BoostBadge(int packageId, BoostInfoComponent info)
    {
        public int PackageId => packageId;
        public BoostInfoComponent Info => info;

        /// <summary>Remaining seconds of the bonus on experience points, or remaining days of a pass.</summary>
        public int Remaining { get; set; }
    }
}
