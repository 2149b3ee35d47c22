using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Runs the whole game in its lobby, together with the real server.</summary>
sealed class LobbyGame : IDisposable
{
    readonly string originalVersion = VL2Settings.BundleVersion;

    /// <param name="fill">Adds data to the account. By default, it has the data of the sample account.</param>
    public LobbyGame(bool isNew = false, Action<Server.Player>? fill = null)
    {
        if (fill != null)
            Server.AddAccount(SampleAccount.Login, fill);
        // This version has a message about new features.
        VL2Settings.BundleVersion = "1.1";
        Game = new(Server, GameDefine.ENUM_SCENE_MAIN, isNew);
        Game.Advance(1);
    }

    public TestServer Server { get; } = new(Repository.GeneratedContent);
    public StartedGame Game { get; }
    public static MainSceneConfig Lobby => BootedGame.GetConfig<MainSceneConfig>();

    /// <summary>The texts of the innermost open popup except for its buttons, or null if no popup is open.</summary>
    public static string? PopupText =>
        InnermostPopup is { } popup
            ? string.Join(
                " | ",
                popup
                    .Object.FindAllInChildren<Label>()
                    .Where(static label => label.Text != "" && label.Object.FindInParents<VL2ButtonDirection>() == null)
                    .Select(static label => label.Text)
            )
            : null;

    static Popup? InnermostPopup
    {
        get
        {
            Popup? found = null;
            for (var track = Lobby.ScenePopupTrack; track.Current is { } open; track = open.NestedTrack)
                found = open;
            return found;
        }
    }

    /// <summary>Closes all popups that appear when the player enters the lobby, and returns their texts.</summary>
    public List<string> CloseGreetings()
    {
        var greetings = new List<string>();
        // Some popups only open after a reply.
        Game.Await(static () => !WebRequest2.webNetwork.IsActive);
        Game.Advance(1);
        for (; PopupText is { } shown; Game.PressBack())
        {
            greetings.Add(shown);
            // The back key does not close this popup. Only the first of the two answers should count.
            if (Lobby.ScenePopupTrack.Current is not RhythmGamePlayExpPopup survey)
                continue;
            survey.OnClickHard();
            survey.OnClickEasy();
        }
        return greetings;
    }

    /// <summary>All visible texts.</summary>
    public static IEnumerable<string> Texts =>
        SceneObject.Root.FindAllInChildren<Label>().Select(static label => label.Text);

    public static VL2ButtonDirection FindButton(string name) => SceneObject.Root.FindButton(name);

    public void Click(string name)
    {
        Game.Touch(FindButton(name));
        Game.Advance(1);
    }

    public void Dispose()
    {
        Game.Dispose();
        VL2Settings.BundleVersion = originalVersion;
        Server.Dispose();
    }
}
