using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Tests what the lobby shows after the reply to its own request.</summary>
public sealed class RefreshTests : IDisposable
{
    readonly LobbyGame lobby = new();

    public void Dispose() => lobby.Dispose();

    /// <summary>
    /// Only players with an odd ID are asked. The first song of the story plays itself, so they can't answer before the
    /// second one.
    /// </summary>
    [Fact]
    public void Players_are_asked_once_how_well_they_play()
    {
        const string question = "How well do you play?";
        const string thanks = "Your kind of songs";
        lobby.Server.UpdateAccounts(static player => player.Account.QuickClearCount = 0);
        // The player has tried a song, but not completed it.
        SongListPreferences.LastDifficulty = StageDifficulty.SD_NORMAL;
        ReturnAfterSong(1);
        Assert.DoesNotContain(Return(), IsQuestion);
        // There are enough other messages after the first songs.
        Assert.DoesNotContain(ReturnAfterSong(3), IsQuestion);
        var greetings = Return();
        Assert.StartsWith(question, greetings[0]);
        // No other popup appears in between.
        Assert.StartsWith(thanks, greetings.First(static text => !text.StartsWith(question, StringComparison.Ordinal)));
        Assert.Equal("HARD", ServiceInfo.Instance.GetABTestUserDataValue("SURVEY_COMPETENCE"));
        Assert.Equal(StageDifficulty.SD_HARD, SongListPreferences.LastDifficulty);

        Assert.DoesNotContain(Return(), IsQuestion);

        static bool IsQuestion(string text) => text.StartsWith(question, StringComparison.Ordinal);
    }

    /// <summary>
    /// The game offers the difficulty that the player has chosen last, so the answer would change nothing.
    /// </summary>
    [Fact]
    public void Players_who_have_chosen_a_song_are_not_asked_how_well_they_play()
    {
        ReturnAfterSong(1);
        ReturnAfterSong(3);
        Assert.DoesNotContain(Return(), static text => text.StartsWith("How well", StringComparison.Ordinal));
    }

    [Fact]
    public void Banners_rotate_and_open_their_targets()
    {
        lobby.CloseGreetings();
        lobby.Game.Await(static () => Banners.Count > 0 && Banners[0].Object.ActiveInHierarchy);
        // A late reply would start again with the first banner.
        lobby.Game.Settle();
        int firstIndex = GetCenteredIndex();
        while (GetCenteredIndex() == firstIndex)
            lobby.Game.Advance(0.1);
        // Half of the time for which each banner is visible.
        lobby.Game.Advance(1.5);
        var shown = new List<int>();
        for (int i = 0; i <= Banners.Count; i++)
        {
            shown.Add(GetCenteredIndex());
            lobby.Game.Advance(3);
        }
        Assert.Equal(shown.Select((_, i) => (shown[0] + i) % Banners.Count), shown);

        while (GetCenteredIndex() != 1)
            lobby.Game.Advance(3);
        // A banner stays while the player touches it.
        lobby.Game.Touch(Banners[1], seconds: 4);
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

    [Fact]
    public void A_banner_ignores_clicks_until_it_is_visible()
    {
        lobby.CloseGreetings();
        Strip.UpdateItemData([VL2Util.User.EventManager.ScrollEventList[1]]);
        Banners[0].Object.FindInChildren<Trigger>()!.Click();
        lobby.Game.Await(static () => Banners[0].Alpha == 1);
        Assert.Equal(GameDefine.ENUM_SCENE_MAIN, SceneManager.CurrentSceneId);
        Banners[0].Object.FindInChildren<Trigger>()!.Click();
        lobby.Game.Advance();
        Assert.Equal(GameDefine.ENUM_SCENE_MUSIC_SHOP, SceneManager.CurrentSceneId);
    }

    /// <summary>If there are other banners, they stay. Without any banner, the whole strip is hidden.</summary>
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

    /// <summary>Completes a song of the story, and returns what the lobby then shows.</summary>
    List<string> ReturnAfterSong(int quest)
    {
        lobby.CloseGreetings();
        lobby.Server.UpdateAccounts(player => player.Put(new Server.ClearedQuest { MainQuestId = quest }));
        return Return();
    }

    List<string> Return()
    {
        TopFrameComponent.OnClickHome();
        lobby.Game.Advance();
        return lobby.CloseGreetings();
    }
}
