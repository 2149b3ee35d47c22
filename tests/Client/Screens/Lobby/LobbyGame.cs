using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>The whole game in its lobby, with the real server.</summary>
sealed class LobbyGame : IDisposable
{
    readonly TestServer server = new(Repository.Made);
    readonly string usualVersion = VL2Settings.BundleVersion;

    /// <param name="fill">What the account has in place of the sample's things.</param>
    public LobbyGame(bool isNew = false, Action<Server.Player>? fill = null)
    {
        if (fill != null) server.AddAccount(SampleAccount.Login, fill);
        VL2Settings.BundleVersion = "1.0"; // which has news to tell
        Game = new(server, GameDefine.ENUM_SCENE_MAIN, isNew);
        Game.Pass(1);
    }

    public StartedGame Game { get; }
    public static MainSceneConfig Lobby => ((SceneHost)SceneManager.GetCurrentScene()!).GetSceneConfigComponent<MainSceneConfig>()!;

    /// <summary>What the open popup says.</summary>
    public static string? Shown => Lobby.ScenePopupTrack.FindLastPopupTrack() is { } inner && (inner.Current ?? Lobby.ScenePopupTrack.Current) is { } popup
        ? string.Join(" | ", popup.Object.AllBelow<Label>().Where(static label => label.Text != "" && label.Object.Above<VL2ButtonDirection>() == null).Select(static label => label.Text)) : null;

    /// <summary>Closes what greets the player, and tells what it was.</summary>
    public List<string> ReadGreetings()
    {
        var greetings = new List<string>();
        for (; Shown is { } shown; Game.PressBack()) greetings.Add(shown);
        return greetings;
    }

    /// <summary>All that can be read on the screen.</summary>
    public static IEnumerable<string> Texts => SceneObject.Root.AllBelow<Label>().Select(static label => label.Text);

    public static VL2ButtonDirection Button(string name) => SceneObject.Root.AllBelow<VL2ButtonDirection>().Single(button => button.Text == name);

    public void Click(string name)
    {
        Button(name).Object.Get<Trigger>()!.Click();
        Game.Pass(1);
    }

    public void Dispose()
    {
        Game.Dispose();
        VL2Settings.BundleVersion = usualVersion;
        server.Dispose();
    }
}
