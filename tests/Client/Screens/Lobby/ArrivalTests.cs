using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class ArrivalTests
{
    const string Story = "Next in the story: 1-1. Shall we go on?";
    const string Timing = "Headphones on?";
    const string News = "Curtain up!";

    /// <summary>Later visits only show the question whether to continue the story.</summary>
    [Fact]
    public void New_players_see_the_first_messages_in_order_and_only_once()
    {
        using var lobby = new LobbyGame(isNew: true);
        Assert.Collection(
            lobby.CloseGreetings(),
            static text => Assert.Equal(Story, text),
            static text => Assert.StartsWith(Timing, text),
            static text => Assert.StartsWith(News, text)
        );
        Assert.False(GameStateManager.Instance.GetState<MainSceneState>().IsFirstTimeOpen);

        TopFrameComponent.OnClickHome();
        lobby.Game.Advance();
        Assert.Equal([Story], lobby.CloseGreetings());
        lobby.Game.PressBack();
        Assert.Equal(GameDefine.ENUM_SCENE_MAIN, SceneManager.CurrentSceneId);
    }

    [Fact]
    public void The_gift_of_the_day_comes_before_the_question_about_the_story()
    {
        using var lobby = new LobbyGame(fill: static player => player.Rename("Lumi"));
        var greetings = lobby.CloseGreetings();
        int calendar = greetings.FindIndex(static text => text.StartsWith("Your days on the mountain"));
        Assert.InRange(calendar, 0, greetings.IndexOf(Story));
    }

    [Fact]
    public void The_story_opens_after_all_messages_are_closed()
    {
        using var lobby = new LobbyGame(isNew: true);
        lobby.Game.Await(static () => LobbyGame.PopupText == Story);
        lobby.Game.Advance(1);
        lobby.Click("OK");
        Assert.StartsWith(Timing, LobbyGame.PopupText);
        lobby.Click("Later");
        Assert.StartsWith(News, LobbyGame.PopupText);
        lobby.Click("Hello!");
        lobby.Game.Await(GameDefine.ENUM_SCENE_STORY_PLAYER);
    }

    /// <summary>The lobby of a player without a name requests no events.</summary>
    [Fact]
    public void Players_without_a_name_see_no_button_for_events()
    {
        using var lobby = new LobbyGame(fill: static _ => { });
        lobby.CloseGreetings();
        Assert.True(VL2Util.User.User.IsNickNameEmpty);
        Assert.DoesNotContain("Events", LobbyGame.Texts);
    }

    /// <summary>The reply arrives when the player is already leaving the lobby.</summary>
    [Fact]
    public void The_calendar_does_not_appear_outside_the_lobby()
    {
        using var server = new TestServer(Repository.GeneratedContent);
        server.AddAccount(SampleAccount.Login, static player => player.Rename("Lumi"));
        using var game = new StartedGame(server, GameDefine.ENUM_SCENE_LUCKYBOX);
        bool mayReply = false;
        var connection = new InterceptingHttpClient();
        connection.DelayedReplies["getAbTestList"] = () => mayReply;
        Platform.Http = connection;
        game.OpenScene(GameDefine.ENUM_SCENE_MAIN);
        WebRequest2.UI.OpenScene(GameDefine.ENUM_SCENE_LUCKYBOX);
        mayReply = true;
        game.Await(GameDefine.ENUM_SCENE_LUCKYBOX);
        game.Settle();
        Assert.Empty(BootedGame.Popups);
    }

    [Fact]
    public void Locked_buttons_show_what_is_missing_and_others_open_their_screen()
    {
        using var lobby = new LobbyGame(isNew: true);
        lobby.CloseGreetings();
        lobby.Click("Adventure");
        Assert.EndsWith("\n\nReach level 5.", LobbyGame.PopupText);
        lobby.Game.PressBack();

        var entry = LobbyGame.FindButton("Adventure").Object.Get<VL2UnlockableMenuButton>()!;
        int clicks = 0;
        LobbyGame.FindButton("Adventure").Clicked.Clear();
        LobbyGame.FindButton("Adventure").Clicked.Add(() => clicks++);
        foreach (var state in (MenuState[])[MenuState.ST_UNLOCK, MenuState.ST_LOCK, MenuState.ST_UNLOCK])
            entry.TemporaryUnlock(state);
        lobby.Click("Adventure");
        Assert.Equal((1, null), (clicks, LobbyGame.PopupText));
        entry.TemporaryUnlock(MenuState.ST_NOT_OPEN);
        lobby.Click("Adventure");
        Assert.StartsWith("Not open yet", LobbyGame.PopupText);
        Assert.Equal(1, clicks);
        lobby.Game.PressBack();

        lobby.Click("LIVE");
        lobby.Game.Advance();
        Assert.Equal(GameDefine.ENUM_SCENE_QUICK_PLAY, SceneManager.CurrentSceneId);
    }

    [Fact]
    public void A_locked_feature_lists_all_missing_conditions_in_order()
    {
        using var lobby = new LobbyGame(isNew: true);
        lobby.CloseGreetings();
        VL2UnlockableMenuContents.ShowLockedPopup(
            new MenuContentsBase
            {
                ConditionUserLevel = 9,
                ConditionClearCount = 3,
                ConditionStoryEpisodeComplete = 2,
            }
        );
        lobby.Game.Advance(1);
        Assert.EndsWith("\n\nReach level 9.\nClear 3 songs.\nFinish story 1-2.", LobbyGame.PopupText);
        lobby.Game.PressBack();

        Assert.False(VL2UnlockableMenuContents.CheckOpenContents("NOBODY_KNOWS_IT"));
        Assert.True(VL2UnlockableMenuContents.CheckOpenContents("SHOP"));
        lobby.Game.Advance(1);
        Assert.Null(LobbyGame.PopupText);
    }

    [Fact]
    public void A_hidden_menu_entry_gets_its_state_when_it_becomes_visible()
    {
        using var lobby = new LobbyGame(isNew: true);
        lobby.CloseGreetings();
        var entry = LobbyGame
            .Lobby.Object.FindAllInChildren<VL2UnlockableMenuButton>(includeInactive: true)
            .Single(static button => button.MenuContentsName == "LUCKYBOX");
        Assert.Equal(MenuState.ST_MAX, entry.State);
        LobbyGame.Lobby.OnClickCenter_Menu();
        Assert.Equal(MenuState.ST_LOCK, entry.State);
        lobby.Game.Advance(1);
        lobby.Game.PressBack();
        Assert.False(entry.IsOn);
    }

    /// <summary>The account is far enough in the game that the lobby does not offer to continue the story.</summary>
    [Fact]
    public void An_idle_frame_allocates_nothing()
    {
        using var lobby = new LobbyGame();
        Assert.DoesNotContain(Story, lobby.CloseGreetings());
        lobby.Game.Advance(5);
        Assert.Equal(0, FrameMemory.Measure());
    }
}
