using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>What comes to the lobby with its own request, and what the player is asked after it.</summary>
public sealed class RefreshTests : IDisposable
{
    readonly LobbyGame lobby = new();

    public void Dispose() => lobby.Dispose();

    /// <summary>Every second player is asked, once.</summary>
    [Fact]
    public void A_player_tells_how_well_she_plays()
    {
        const string question = "How well do you play?";
        const string thanks = "Your kind of songs";
        var greetings = lobby.ReadGreetings();
        Assert.StartsWith(question, greetings[0]);
        Assert.StartsWith(thanks, greetings.First(static text => !text.StartsWith(question, StringComparison.Ordinal))); // nothing comes between them
        Assert.Equal("HARD", ServiceInfo.Instance.GetABTestUserDataValue("SURVEY_COMPETENCE"));

        TopFrameComponent.OnClickHome();
        lobby.Game.Pass();
        Assert.DoesNotContain(
            lobby.ReadGreetings(),
            static text => text.StartsWith(question, StringComparison.Ordinal)
        );
    }

    /// <summary>Each three seconds the next one comes, after the last one the first.</summary>
    [Fact]
    public void Banners_go_round_and_lead_on()
    {
        lobby.ReadGreetings();
        lobby.Game.Await(static () => Banners.Count > 0 && Banners[0].Object.ActiveInTree);
        lobby.Game.Settle(); // a late reply begins with the first banner again
        for (int before = Middle(); Middle() == before; )
            lobby.Game.Pass(0.1);
        lobby.Game.Pass(1.5); // half of the time that each one stands
        var shown = new List<int>();
        for (int i = 0; i <= Banners.Count; i++)
        {
            shown.Add(Middle());
            lobby.Game.Pass(3);
        }
        Assert.Equal(shown.Select((_, i) => (shown[0] + i) % Banners.Count), shown);

        while (Middle() != 1)
            lobby.Game.Pass(3);
        lobby.Game.Touch(Banners[1], seconds: 4); // it waits for who thinks about it
        lobby.Game.Pass();
        Assert.Equal(GameDefine.ENUM_SCENE_MUSIC_SHOP, SceneManager.CurrentSceneId);

        static int Middle() =>
            Banners
                .ToList()
                .IndexOf(
                    Banners.MinBy(static banner =>
                        Math.Abs(banner.Object.WorldPosition.X - Strip.Object.WorldPosition.X)
                    )!
                );
    }

    [Fact]
    public void A_banner_offers_packages_side_by_side()
    {
        lobby.ReadGreetings();
        lobby.Game.Await(static () => Banners.Count > 0);
        lobby.Game.Settle();
        Banners
            .Single(static banner => banner.Words().Contains("Two full boxes"))
            .Object.AllBelow<Trigger>()[0]
            .Click();
        lobby.Game.Pass();
        Assert.Equal(
            2,
            Assert.IsType<MultiPackagePopup>(BootedGame.Track.Current).Object.AllBelow<PackageSlot>().Count
        );
    }

    /// <summary>Of several the others stay; with the last one the strip goes.</summary>
    [Fact]
    public void A_banner_without_its_picture_leaves()
    {
        lobby.ReadGreetings();
        var known = VL2Util.User.EventManager.ScrollEventList;
        Strip.UpdateItemData([
            known[0],
            new()
            {
                EventId = 9,
                Title = "Lost",
                Banner = known[0].Banner + "x",
            },
        ]);
        lobby.Game.Await(static () => Banners.Count == 1);
        Assert.True(Strip.Object.Active);
        Strip.UpdateItemData([new() { EventId = 9, Banner = "" }]);
        lobby.Game.Await(static () => !Strip.Object.Active);
    }

    static AutoRotateBanners Strip => LobbyGame.Lobby.Object.AllBelow<AutoRotateBanners>(inactive: true).Single();
    static IReadOnlyList<BannerSlot> Banners => Strip.Object.AllBelow<BannerSlot>();
}
