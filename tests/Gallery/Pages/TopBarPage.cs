/*
 * Stacks four top bars with different items over a night sky, so that one picture shows them
 * together. Build fills the shop data and creates the bars, Created then moves them apart, and
 * Destroyed disposes the sample game that supplied the player.
 */
using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>Several top bars, which together contain all parts.</summary>
sealed class TopBarPage : Page
{
    readonly SampleGame game = new();

    protected override void Build()
    {
        // The records are applied before the bars are constructed, so the bars find them however
        // early they look. The third record leaves RemainDay at its default value.
        game.Player.ShopManager.ApplyUserFlatRateRecordList([
            new() { PackageId = 401, RemainDay = 1 },
            new() { PackageId = 402, RemainDay = 3 },
            new() { PackageId = 403 },
        ]);
        Object.With(
            new NightSky(),
            new TopFrameComponent("SCENE_QUICKPLAY", TopBarItem.Stamina, TopBarItem.Gold, TopBarItem.Prism),
            new TopFrameComponent("SCENE_RANKPLAY", TopBarItem.PvpStamina, TopBarItem.PeakPoint, TopBarItem.Boosts),
            new TopFrameComponent(
                "SCENE_QUICKPLAY",
                TopBarItem.ActionPoint,
                TopBarItem.SuperCastingTicket,
                TopBarItem.NormalCastingTicket,
                TopBarItem.RepresentativeCharacter,
                TopBarItem.Chat
            ),
            new TopFrameComponent(
                "SCENE_QUICKPLAY",
                TopBarItem.ActionPointShop,
                TopBarItem.WaitingRoom,
                TopBarItem.Casting,
                TopBarItem.MusicShop,
                TopBarItem.Help,
                TopBarItem.InBox,
                TopBarItem.Setting,
                TopBarItem.Home
            )
        );
    }

    /// <summary>Moves the bars below one another.</summary>
    protected override void Created()
    {
        // The bars are numbered in the order in which they are found, so their offsets change by
        // 0, -140, -280 and -420. Without the inactive ones, a hidden bar would keep its place and
        // overlap the first.
        foreach (var (i, bar) in Object.FindAllInChildren<TopFrameComponent>(includeInactive: true).Index())
            bar.Object.FindInChildren<Anchors>(includeInactive: true)!.Top.Offset -= 140 * i;
    }

    protected override void Destroyed() => game.Dispose();
}
