using Orrik.Host;

namespace Velmora.Tests;

/// <summary>
/// A game with the real server for tests of lessons and tours. Both share a clock, which the tests can advance by
/// hours.
/// </summary>
sealed class SharedClockGame : IDisposable
{
    readonly SettableClock clock = new();
    readonly TestFolder tables = new();
    readonly TestServer server;

    /// <param name="scene">The scene to open.</param>
    /// <param name="later">Time to add to the usual start of the clock.</param>
    /// <param name="isNew">Whether to play with the account of a new player instead of the sample account.</param>
    public SharedClockGame(int scene, TimeSpan later = default, bool isNew = false)
    {
        clock.Time += later;
        GoalAchievements.WriteTables(tables);
        server = new(Repository.GeneratedContent, clock: clock, tables: tables.Path, isWellEquipped: !isNew);
        Game = new(server, scene, isNew);
        Platform.Http = Connection;
    }

    public StartedGame Game { get; }
    public TestServer Server => server;
    public InterceptingHttpClient Connection { get; } = new();

    public static VL2UserManager Player => VL2Util.userDataManager!;
    public static int Gold => Player.User.Asset.Gold;

    /// <summary>All texts of the topmost popup, separated by "|". Empty if no popup is open.</summary>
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

    /// <summary>Returns the inventory ID of the first star with a character ID.</summary>
    public static int GetStarId(int characterId) =>
        Player
            .CharacterManager.GetCharacterList()
            .First(star => star.UserCharacter.CharacterId == characterId)
            .UserCharacter.CharacterInvenId;

    /// <summary>Lets time pass for the game and the server.</summary>
    /// <param name="awake">
    /// Whether the computer stays awake. Otherwise the game restarts if it wakes up after a long time.
    /// </param>
    public void Wait(double seconds, bool awake = false)
    {
        clock.Time += TimeSpan.FromSeconds(seconds);
        if (awake)
            Game.Time.Advance(seconds);
        else
            Game.Time.Sleep(seconds);
        Settle();
    }

    /// <summary>Clicks the last button with a text, on the topmost popup or, if there is none, on the screen.</summary>
    public void Press(string text)
    {
        var target = BootedGame.Popups is [.., var newest] ? newest.Object : WidgetScreen.Inst.CameraTrans;
        target.FindAllInChildren<VL2ButtonDirection>().Last(button => button.Text == text).OnClickTrigger();
        Settle();
    }

    public void Settle() => Game.Settle();

    /// <summary>Returns whether the star on the topmost popup jumps within the next three seconds.</summary>
    public bool IsJumping()
    {
        var figure = BootedGame
            .Popups[^1]
            .Object.FindAllInChildren<PositionTween>()
            .First(static tween => tween.Loops)
            .Object;
        for (int i = 0; i < 60; i++)
        {
            if (figure.Y > 10)
                return true;
            Game.Advance(0.05);
        }
        return false;
    }

    /// <summary>
    /// Waits until a screen opens with a popup of this type, and checks that the screen is visible by then.
    /// </summary>
    public void AwaitInView<T>()
        where T : Popup
    {
        Game.Await(static () => BootedGame.Popups is [T { IsOpen: true }, ..]);
        Assert.False(InternalSceneTransition.IsFadeOut);
    }

    /// <summary>Closes all popups, including those that open after others have closed.</summary>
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
