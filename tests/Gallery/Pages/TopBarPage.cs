using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>The top bar with each of its parts, over the pictures' account.</summary>
sealed class TopBarPage : Page
{
    readonly SampleWorld world = new();

    protected override void Build()
    {
        world.Player.ShopManager.ApplyUserFlatRateRecordList([
            new() { PackageId = 401, RemainDay = 1 },
            new() { PackageId = 402, RemainDay = 3 },
            new() { PackageId = 403 },
        ]);
        Object.With(
            new NightSky(),
            new TopFrameComponent("SCENE_QUICKPLAY", TopPart.Stamina, TopPart.Gold, TopPart.Prism),
            new TopFrameComponent("SCENE_RANKPLAY", TopPart.PvpStamina, TopPart.PeakPoint, TopPart.Boosts),
            new TopFrameComponent(
                "SCENE_QUICKPLAY",
                TopPart.ActionPoint,
                TopPart.SuperCastingTicket,
                TopPart.NormalCastingTicket,
                TopPart.RepresentativeCharacter,
                TopPart.Chat
            ),
            new TopFrameComponent(
                "SCENE_QUICKPLAY",
                TopPart.ActionPointShop,
                TopPart.WaitingRoom,
                TopPart.Casting,
                TopPart.MusicShop,
                TopPart.Help,
                TopPart.InBox,
                TopPart.Setting,
                TopPart.Home
            )
        );
    }

    /// <summary>One below the other.</summary>
    protected override void Created()
    {
        foreach (var (i, bar) in Object.AllBelow<TopFrameComponent>(inactive: true).Index())
            bar.Object.Below<Anchors>(inactive: true)!.Top.Units -= 140 * i;
    }

    protected override void Destroyed() => world.Dispose();
}
