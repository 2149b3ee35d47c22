using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>What comes to the lobby with its own request.</summary>
public sealed class RefreshTests
{
    [Fact]
    public void Banners_come_by_turns_and_lead_on()
    {
        using var lobby = new LobbyGame();
        lobby.ReadGreetings();
        lobby.Game.Await(static () => Banners.Count == 4);
        Assert.Equal(["Casting night"], [.. Banners.Take(1).Select(static banner => banner.Object.AllBelow<Label>().First().Text)]);
    }

    static IReadOnlyList<BannerSlot> Banners => LobbyGame.Lobby.Object.AllBelow<BannerSlot>();
}
