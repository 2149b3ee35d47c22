using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Lumi in her lobby, with the real server: for the popups that open there.</summary>
public sealed class PopupGame : IDisposable
{
    readonly TestServer server = new(Repository.GeneratedContent);
    readonly StartedGame game;

    public PopupGame()
    {
        game = new(server, GameDefine.ENUM_SCENE_MAIN);
        Platform.Http = Connection;
    }

    public InterceptingHttpClient Connection { get; } = new();
    public MemoryDevice Device => game.Device;
    public IReadOnlyCollection<string> Logged => game.Logged;

    public void Advance(double seconds = 0.5) => game.Advance(seconds);

    public void Await(Func<bool> condition) => game.Await(condition);

    public void PressBack() => game.PressBack();

    public void Touch(Component component) => game.Touch(component);

    /// <summary>The machine sleeps for an hour.</summary>
    public void Sleep() => game.Time.Sleep(3600);

    /// <summary>Closes what is open, and shows this alone.</summary>
    /// <param name="prepare">Says what the server will answer.</param>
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

    /// <summary>Presses the button with these words on the newest popup.</summary>
    public void Press(string text) => game.Press(text);

    /// <summary>Presses a row by its title.</summary>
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

    public void Type(string text) => BootedGame.Popups[^1].Object.FindInChildren<TextInput>()!.Text = text;

    /// <summary>What the newest popup says first, and how many there are.</summary>
    public static string PopupSummary =>
        $"{BootedGame.Popups.Length} {(BootedGame.Popups is [.., var newest] ? newest.Object.FindAllInChildren<Label>().First(static label => label.Text != "").Text : "")}".Trim();

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }
}
