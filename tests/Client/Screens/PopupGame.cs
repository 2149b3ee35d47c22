using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>
/// The started game with the sample account and the real game server. The lobby is open, where tests can open popups.
/// </summary>
public sealed class PopupGame : IDisposable
{
    readonly TestServer server = new(Repository.GeneratedContent);
    readonly StartedGame game;

    public PopupGame()
    {
        game = new(server, GameDefine.ENUM_SCENE_MAIN);
        Platform.Http = Connection;
    }

    /// <summary>The connection to the server, whose replies tests can replace.</summary>
    public InterceptingHttpClient Connection { get; } = new();
    public MemoryDevice Device => game.Device;
    public IReadOnlyCollection<string> Logged => game.Logged;

    public void Advance(double seconds = 0.5) => game.Advance(seconds);

    public void Await(Func<bool> condition) => game.Await(condition);

    public void PressBack() => game.PressBack();

    public void Touch(Component component) => game.Touch(component);

    /// <summary>Lets an hour pass while the computer is asleep.</summary>
    public void Sleep() => game.Time.Sleep(3600);

    /// <summary>Closes all popups, opens another one, and waits until it is visible.</summary>
    /// <param name="prepare">Called before the popup opens, for example to set replies of the server.</param>
    public T Show<T>(T popup, Action? prepare = null)
        where T : Popup
    {
        var track = BootedGame.Track;
        track.CloseAll(atOnce: true);
        Connection.Reset();
        prepare?.Invoke();
        track.Show(popup);
        Await(() => popup.Object.Active);
        Advance();
        return popup;
    }

    /// <summary>Presses the button with this text on the newest popup.</summary>
    public void Press(string text) => game.Press(text);

    /// <summary>Clicks the row with this title on the newest popup.</summary>
    public void PressRow(string title)
    {
        BootedGame
            .Popups[^1]
            .Object.FindAllInChildren<ListRow>()
            .First(row => row.Title == title)
            .Object.GetOrAdd<Trigger>()
            .Click();
        Advance();
    }

    /// <summary>Replaces the text in the first text field of the newest popup.</summary>
    public void Type(string text) => BootedGame.Popups[^1].Object.FindInChildren<TextInput>()!.Text = text;

    /// <summary>The number of open popups, and the first text on the newest one.</summary>
    public static string PopupSummary
    {
        get
        {
            var popups = BootedGame.Popups;
            if (popups is not [.., var newest])
                return "0";
            var firstLabel = newest.Object.FindAllInChildren<Label>().First(static label => label.Text != "");
            return $"{popups.Length} {firstLabel.Text}".Trim();
        }
    }

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }
}
