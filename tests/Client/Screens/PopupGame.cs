using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Lumi in her lobby, with the real server: for the popups that open there.</summary>
public sealed class PopupGame : IDisposable
{
    readonly TestServer server = new(Repository.Made);
    readonly StartedGame game;

    public PopupGame()
    {
        game = new(server, GameDefine.ENUM_SCENE_MAIN);
        Machine.Http = Line;
    }

    public MeddledLine Line { get; } = new();
    public MemoryDevice Device => game.Device;
    public IReadOnlyCollection<string> Logged => game.Logged;

    public void Pass(double seconds = 0.5) => game.Pass(seconds);

    public void Await(Func<bool> isSo) => game.Await(isSo);

    public void PressBack() => game.PressBack();

    public void Touch(Component on) => game.Touch(on);

    /// <summary>The machine sleeps for an hour.</summary>
    public void Sleep() => game.Time.Sleep(3600);

    /// <summary>Closes what is open, and shows this alone.</summary>
    /// <param name="prepare">Says what the server will answer.</param>
    public T Show<T>(T popup, Action? prepare = null)
        where T : Popup
    {
        var track = BootedGame.Track;
        track.CloseAll(atOnce: true);
        Line.Reset();
        prepare?.Invoke();
        track.Show(popup);
        Await(() => popup.Object.Active);
        Pass();
        return popup;
    }

    /// <summary>Presses the button with these words on the newest popup.</summary>
    public void Press(string words) => game.Press(words);

    /// <summary>Presses a row by its title.</summary>
    public void PressRow(string title)
    {
        BootedGame
            .Popups[^1]
            .Object.AllBelow<ListLine>()
            .First(row => row.Title == title)
            .Object.Need<Trigger>()
            .Click();
        Pass();
    }

    public void Type(string text) => BootedGame.Popups[^1].Object.Below<TextInput>()!.Text = text;

    /// <summary>What the newest popup says first, and how many there are.</summary>
    public static string Told =>
        $"{BootedGame.Popups.Length} {(BootedGame.Popups is [.., var newest] ? newest.Object.AllBelow<Label>().First(static label => label.Text != "").Text : "")}".Trim();

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }
}
