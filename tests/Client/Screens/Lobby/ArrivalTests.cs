using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class ArrivalTests
{
    const string Story = "Next in the story: 1-1. Shall we go on?";
    const string Timing = "Notes feel late?";
    const string News = "Curtain up!";

    /// <summary>Who is new is asked three things, and later only whether the story shall go on.</summary>
    [Fact]
    public void A_new_player_is_greeted_in_order_and_only_once()
    {
        using var lobby = new LobbyGame(isNew: true);
        Assert.Collection(
            lobby.ReadGreetings(),
            static text => Assert.Equal(Story, text),
            static text => Assert.StartsWith(Timing, text),
            static text => Assert.StartsWith(News, text)
        );
        Assert.False(GameStateManager.Instance.GetState<MainSceneState>().IsFirstTimeOpen);

        TopFrameComponent.OnClickHome();
        lobby.Game.Pass();
        Assert.Equal([Story], lobby.ReadGreetings());
        lobby.Game.PressBack();
        Assert.Equal(GameDefine.ENUM_SCENE_MAIN, SceneManager.CurrentSceneId);
    }

    [Fact]
    public void The_story_waits_until_all_greetings_are_read()
    {
        using var lobby = new LobbyGame(isNew: true);
        lobby.Game.Await(static () => LobbyGame.Shown == Story);
        lobby.Game.Pass(1);
        lobby.Click("OK");
        Assert.StartsWith(Timing, LobbyGame.Shown);
        lobby.Click("Later");
        Assert.StartsWith(News, LobbyGame.Shown);
        lobby.Click("Hello!");
        lobby.Game.Await(GameDefine.ENUM_SCENE_STORY_PLAYER);
    }

    /// <summary>Her lobby doesn't ask for events.</summary>
    [Fact]
    public void Who_has_no_name_sees_no_button_for_events()
    {
        using var lobby = new LobbyGame(fill: static _ => { });
        lobby.ReadGreetings();
        Assert.True(VL2Util.User.User.IsNickNameEmpty);
        Assert.DoesNotContain("Festival", LobbyGame.Texts);
    }

    /// <summary>The server's answer comes when she is on her way already.</summary>
    [Fact]
    public void The_calendar_follows_nobody_out_of_the_lobby()
    {
        using var server = new TestServer(Repository.Made);
        server.AddAccount(SampleAccount.Login, static player => player.Rename("Lumi"));
        using var game = new StartedGame(server, GameDefine.ENUM_SCENE_LUCKYBOX);
        var (line, isFree) = (new MeddledLine(), false);
        line.Held["getAbTestList"] = () => isFree;
        Machine.Http = line;
        game.Go(GameDefine.ENUM_SCENE_MAIN);
        WebRequest2.Front.OpenScene(GameDefine.ENUM_SCENE_LUCKYBOX);
        isFree = true;
        game.Await(GameDefine.ENUM_SCENE_LUCKYBOX);
        game.Settle();
        Assert.Empty(BootedGame.Popups);
    }

    [Fact]
    public void Buttons_tell_what_is_missing_or_lead_on()
    {
        using var lobby = new LobbyGame(isNew: true);
        lobby.ReadGreetings();
        lobby.Click("Adventure");
        Assert.EndsWith("\n\nReach level 5.", LobbyGame.Shown);
        lobby.Game.PressBack();

        var entry = LobbyGame.Button("Adventure").Object.Get<VL2UnlockableMenuButton>()!;
        int clicks = 0;
        LobbyGame.Button("Adventure").Clicked.Clear();
        LobbyGame.Button("Adventure").Clicked.Add(() => clicks++);
        foreach (var state in (MenuState[])[MenuState.ST_UNLOCK, MenuState.ST_LOCK, MenuState.ST_UNLOCK])
            entry.TemporaryUnlock(state);
        lobby.Click("Adventure");
        Assert.Equal((1, null), (clicks, LobbyGame.Shown));
        entry.TemporaryUnlock(MenuState.ST_NOT_OPEN);
        lobby.Click("Adventure");
        Assert.StartsWith("Not open yet", LobbyGame.Shown);
        Assert.Equal(1, clicks);
        lobby.Game.PressBack();

        lobby.Click("LIVE");
        lobby.Game.Pass();
        Assert.Equal(GameDefine.ENUM_SCENE_QUICK_PLAY, SceneManager.CurrentSceneId);
    }

    [Fact]
    public void All_that_is_missing_is_named_in_its_order()
    {
        using var lobby = new LobbyGame(isNew: true);
        lobby.ReadGreetings();
        VL2UnlockableMenuContents.ShowLockedPopup(
            new MenuContentsBase
            {
                ConditionUserLevel = 9,
                ConditionClearCount = 3,
                ConditionStoryEpisodeComplete = 2,
            }
        );
        lobby.Game.Pass(1);
        Assert.EndsWith("\n\nReach level 9.\nClear 3 songs.\nFinish story 1-2.", LobbyGame.Shown);
        lobby.Game.PressBack();

        Assert.False(VL2UnlockableMenuContents.CheckOpenContents("NOBODY_KNOWS_IT"));
        Assert.True(VL2UnlockableMenuContents.CheckOpenContents("SHOP"));
        lobby.Game.Pass(1);
        Assert.Null(LobbyGame.Shown);
    }

    [Fact]
    public void A_hidden_entry_takes_its_state_when_it_is_first_seen()
    {
        using var lobby = new LobbyGame(isNew: true);
        lobby.ReadGreetings();
        var entry = LobbyGame
            .Lobby.Object.AllBelow<VL2UnlockableMenuButton>(inactive: true)
            .Single(static one => one.MenuContentsName == "LUCKYBOX");
        Assert.Equal(MenuState.ST_MAX, entry.State);
        LobbyGame.Lobby.OnClickCenter_Menu();
        Assert.Equal(MenuState.ST_LOCK, entry.State);
        lobby.Game.Pass(1);
        lobby.Game.PressBack();
        Assert.False(entry.IsOn);
    }

    /// <summary>Who has come far needs no one to lead her on.</summary>
    [Fact]
    public void An_idle_frame_allocates_nothing()
    {
        using var lobby = new LobbyGame();
        Assert.DoesNotContain(Story, lobby.ReadGreetings());
        lobby.Game.Pass(5);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 30; i++)
            lobby.Game.Host.Step(1.0 / 600);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 30 * 100);
    }
}
