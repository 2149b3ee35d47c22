/*
 * Builds one hidden mark for each entry of the table and keeps it in a Badge with the last number
 * seen. Enabled fetches the pass names and runs Frame at once; from then on Frame compares the
 * current numbers with the stored ones and updates the marks that differ.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// What makes the player faster just now: the boost of exp, and her passes with the days that are left. A touch tells a
/// pass's name.
/// </summary>
sealed class TopBoosts : Row
{
    const int ExpBoost = 0;
    /// <summary>
    /// Sets the order of the marks. The package numbers must match those of the shop table and of
    /// the player's pass records.
    /// </summary>
    static readonly (int Package, string Icon, SKColor Color)[] kinds =
    [
        (ExpBoost, "up", Theme.Good),
        (401, "gem", Theme.Gem),
        (402, "ticket", Theme.Elements.Dance),
        (403, "star", Theme.Elements.Session),
        (404, "wand", Theme.Pink),
    ];

    readonly List<Badge> badges = [];
    readonly BoostNameComponent name = new();

    public TopBoosts()
    {
        Gap = Theme.TopBarGap;
        foreach (var (package, icon, color) in kinds)
        {
            var label = Text("", Theme.Text.Small, SKColors.White);
            var mark = new Mark(Theme.Marks.PillSize, Theme.Marks.Pill, Dot(icon, color), label);
            var info = mark.Object.Add<BoostInfoComponent>();
            info.TimeLabel = label;
            mark.Object.Active = false;
            // The name is read at the time of the click, so it may be filled in later by Enabled.
            // The exp boost has no package and gets no click handler.
            if (package != ExpBoost)
                mark.Then(() => name.ActiveUI(info.PackageName, mark));
            badges.Add(new(package, info));
            this.With(mark);
        }
        this.With(name);
    }

    protected override void Enabled()
    {
        foreach (var badge in badges)
            badge.Info.PackageName = ScreenMappers.ShopMapper?.GetShopUI(badge.Package)?.Name ?? "";
        Frame();
    }

    protected override void Frame()
    {
        // Without an account or shop, the marks keep what they showed before.
        if (ScreenMappers.UserStatusMapper is not { } player || ScreenMappers.UserShopMapper is not { } shop)
            return;
        var passes = shop.GetUserFlatRateRecordList();
        foreach (var badge in badges)
        {
            int left = badge.Package == ExpBoost ? player.ExpBoostRemainSeconds : DaysOf(badge.Package);
            // Left starts at 0 and the marks start hidden, so a first reading of 0 needs no work.
            if (badge.Left == left)
                continue; // a text is only written when it changes
            badge.Left = left;
            badge.Info.Object.Active = left > 0;
            if (badge.Package == ExpBoost)
                badge.Info.UpdateUI_HMS(left);
            else
                badge.Info.UpdateUI_DHM(left);
        }

        int DaysOf(int package)
        {
            // The first record of the package counts; a package without a record gives 0, which
            // hides its mark.
            for (int i = 0; i < passes.Count; i++)
                if (passes[i].PackageId == package)
                    return passes[i].RemainDay;
            return 0;
        }
    }

    sealed class Badge(int package, BoostInfoComponent info)
    {
        public int Package => package;
        public BoostInfoComponent Info => info;
        /// <summary>
        /// Seconds for the exp boost, days for a pass.
        /// </summary>
        public int Left { get; set; }
    }
}
