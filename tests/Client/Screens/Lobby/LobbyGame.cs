using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>The whole game in its lobby, with the real server.</summary>
sealed class LobbyGame : IDisposable
{
    readonly string originalVersion = VL2Settings.BundleVersion;

    /// <param name="fill">What the account has in place of the sample's things.</param>
    public LobbyGame(bool isNew = false, Action<Server.Player>? fill = null)
    {
        if (fill != null)
            Server.AddAccount(SampleAccount.Login, fill);
        VL2Settings.BundleVersion = "1.0"; // which has news to tell
        Game = new(Server, GameDefine.ENUM_SCENE_MAIN, isNew);
        Game.Advance(1);
    }

    public TestServer Server { get; } = new(Repository.GeneratedContent);
    public StartedGame Game { get; }
    public static MainSceneConfig Lobby => BootedGame.GetConfig<MainSceneConfig>();

    /// <summary>What the innermost open popup says.</summary>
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

    /// <summary>Closes what greets the player, and tells what it was.</summary>
    public List<string> CloseGreetings()
    {
        var greetings = new List<string>();
        Game.Await(static () => !WebRequest2.webNetwork.IsActive); // some wait for a reply
        Game.Advance(1);
        for (; PopupText is { } shown; Game.PressBack())
        {
            greetings.Add(shown);
            // The back key doesn't answer this one, and only the first answer counts.
            if (Lobby.ScenePopupTrack.Current is not RhythmGamePlayExpPopup survey)
                continue;
            survey.OnClickHard();
            survey.OnClickEasy();
        }
        return greetings;
    }

    /// <summary>All that can be read on the screen.</summary>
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
