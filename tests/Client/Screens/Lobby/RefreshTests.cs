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
    public void Players_are_asked_once_how_well_they_play()
    {
        const string question = "How well do you play?";
        const string thanks = "Your kind of songs";
        var greetings = lobby.CloseGreetings();
        Assert.StartsWith(question, greetings[0]);
        Assert.StartsWith(thanks, greetings.First(static text => !text.StartsWith(question, StringComparison.Ordinal))); // nothing comes between them
        Assert.Equal("HARD", ServiceInfo.Instance.GetABTestUserDataValue("SURVEY_COMPETENCE"));

        TopFrameComponent.OnClickHome();
        lobby.Game.Advance();
        Assert.DoesNotContain(
            lobby.CloseGreetings(),
            static text => text.StartsWith(question, StringComparison.Ordinal)
        );
    }

    /// <summary>Each three seconds the next one comes, after the last one the first.</summary>
    [Fact]
    public void Banners_rotate_and_open_their_targets()
    {
        lobby.CloseGreetings();
        lobby.Game.Await(static () => Banners.Count > 0 && Banners[0].Object.ActiveInHierarchy);
        lobby.Game.Settle(); // a late reply begins with the first banner again
        for (int firstIndex = GetCenteredIndex(); GetCenteredIndex() == firstIndex; )
            lobby.Game.Advance(0.1);
        lobby.Game.Advance(1.5); // half of the time that each one stands
        var shown = new List<int>();
        for (int i = 0; i <= Banners.Count; i++)
        {
            shown.Add(GetCenteredIndex());
            lobby.Game.Advance(3);
        }
        Assert.Equal(shown.Select((_, i) => (shown[0] + i) % Banners.Count), shown);

        while (GetCenteredIndex() != 1)
            lobby.Game.Advance(3);
        lobby.Game.Touch(Banners[1], seconds: 4); // it waits for who thinks about it
        lobby.Game.Advance();
        Assert.Equal(GameDefine.ENUM_SCENE_MUSIC_SHOP, SceneManager.CurrentSceneId);

        static int GetCenteredIndex() =>
            Banners
                .ToList()
                .IndexOf(
                    Banners.MinBy(static banner =>
                        Math.Abs(banner.Object.WorldPosition.X - Strip.Object.WorldPosition.X)
                    )!
                );
    }

    [Fact]
    public void A_banner_opens_all_its_packages()
    {
        lobby.CloseGreetings();
        lobby.Game.Await(static () => Banners.Count > 0);
        lobby.Game.Settle();
        Banners
            .Single(static banner => banner.GetTexts().Contains("Two full boxes"))
            .Object.FindAllInChildren<Trigger>()[0]
            .Click();
        lobby.Game.Advance();
        Assert.Equal(
            2,
            Assert.IsType<MultiPackagePopup>(BootedGame.Track.Current).Object.FindAllInChildren<PackageSlot>().Count
        );
    }

    /// <summary>Of several the others stay; with the last one the strip goes.</summary>
    [Fact]
    public void A_banner_without_an_image_is_removed()
    {
        lobby.CloseGreetings();
        var events = VL2Util.User.EventManager.ScrollEventList;
        Strip.UpdateItemData([
            events[0],
            new()
            {
                EventId = 9,
                Title = "Lost",
                Banner = events[0].Banner + "x",
            },
        ]);
        lobby.Game.Await(static () => Banners.Count == 1);
        Assert.True(Strip.Object.Active);
        Strip.UpdateItemData([new() { EventId = 9, Banner = "" }]);
        lobby.Game.Await(static () => !Strip.Object.Active);
    }

    static AutoRotateBanners Strip =>
        LobbyGame.Lobby.Object.FindAllInChildren<AutoRotateBanners>(includeInactive: true).Single();
    static IReadOnlyList<BannerSlot> Banners => Strip.Object.FindAllInChildren<BannerSlot>();
}
