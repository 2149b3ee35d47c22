using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Lumi on a screen where stars are sent away, with the real server. Hours go by for both at once.</summary>
sealed class SharedClockGame : IDisposable
{
    readonly SettableClock clock = new();
    readonly TestFolder tables = new();
    readonly TestServer server;

    /// <param name="isNew">A player of whom the server has never heard, in Lumi's place.</param>
    public SharedClockGame(int scene, TimeSpan later = default, bool isNew = false)
    {
        clock.Time += later;
        GoalAchievements.WriteTables(tables);
        server = new(Repository.GeneratedContent, clock: clock, tables: tables.Path);
        Game = new(server, scene, isNew);
        Platform.Http = Connection;
    }

    public StartedGame Game { get; }
    public TestServer Server => server;
    public InterceptingHttpClient Connection { get; } = new();

    public static VL2UserManager Player => VL2Util.userDataManager!;
    public static int Gold => Player.User.Asset.Gold;

    /// <summary>The words of the popup that is open; none for no popup.</summary>
    public static string PopupText =>
        BootedGame.Popups is [.., var newest]
            ? string.Join(
                '|',
                newest
                    .Object.FindAllInChildren<Label>()
                    .Select(static label => label.Text)
                    .Where(static text => text != "")
            )
            : "";

    public static int GetStarId(int characterId) =>
        Player
            .CharacterManager.GetCharacterList()
            .First(star => star.UserCharacter.CharacterId == characterId)
            .UserCharacter.CharacterInvenId;

    /// <param name="awake">The machine doesn't sleep meanwhile, after which the game would begin afresh.</param>
    public void Wait(double seconds, bool awake = false)
    {
        clock.Time += TimeSpan.FromSeconds(seconds);
        if (awake)
            Game.Time.Advance(seconds);
        else
            Game.Time.Sleep(seconds);
        Settle();
    }

    /// <summary>Presses what has these words, on the newest popup or else on the screen.</summary>
    public void Press(string text)
    {
        var target = BootedGame.Popups is [.., var newest] ? newest.Object : WidgetScreen.Inst.CameraTrans;
        target.FindAllInChildren<VL2ButtonDirection>().Last(button => button.Text == text).OnClickTrigger();
        Settle();
    }

    public void Settle() => Game.Settle();

    /// <summary>Whoever sets off is to be seen in the air.</summary>
    public bool IsJumping()
    {
        var figure = BootedGame
            .Popups[^1]
            .Object.FindAllInChildren<PositionTween>()
            .First(static tween => tween.Loops)
            .Object;
        for (int i = 0; i < 60; i++, Game.Advance(0.05))
            if (figure.Y > 10)
                return true;
        return false;
    }

    /// <summary>Lets a screen open with this popup. It may not come before the player can see it.</summary>
    public void AwaitInView<T>()
        where T : Popup
    {
        Game.Await(static () => BootedGame.Popups is [T { IsOpen: true }, ..]);
        Assert.False(InternalSceneTransition.IsFadeOut);
    }

    public void CloseAll()
    {
        for (int i = 0; i < 20 && BootedGame.Popups.Length > 0; i++)
        {
            Game.Advance(4);
            BootedGame.Track.CloseAll();
            Settle();
        }
    }

    public void OpenScene(int scene, params object?[] param)
    {
        WebRequest2.UI.OpenScene(scene, param: param);
        Game.Await(scene);
        Settle();
    }

    public void Dispose()
    {
        Game.Dispose();
        server.Dispose();
        tables.Dispose();
    }
}
