using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>
/// What each start of the game does with its files: the real patcher and server, the made content, and a data folder of
/// the page's own.
/// </summary>
public sealed class PatcherPage : Page, IPatchReporter
{
    const float Width = 1000;
    const float BarWidth = Width - 2 * 80;

    readonly Label message = new()
    {
        Size = Theme.Text.Title,
        Color = Theme.Ink,
        Width = BarWidth,
        Height = 60,
    };
    readonly Label detail = new()
    {
        Size = Theme.Text.Body,
        Color = Theme.SoftInk,
        Width = BarWidth,
        Height = 40,
    };
    readonly Bar bar = new() { Width = BarWidth, Height = Theme.Marks.BarHeight };
    readonly VL2ButtonDirection fetch = new("Fetch them", Theme.Buttons.Go);
    readonly VL2ButtonDirection leave = new("Leave the game", Theme.Buttons.Plain);
    readonly VL2ButtonDirection again = new("Start again", Theme.Buttons.Cool);
    readonly VL2ButtonDirection fresh = new("Forget all files", Theme.Buttons.Plain);
    readonly Resources usual = Machine.Resources;

    Action<bool>? answer;

    string Folder => Path.Combine(usual.PlayerFolder, "patcher-page");

    protected override void Build() =>
        Object.With(
            new Sheet("Files of the game", Width, 520),
            new Column { Gap = Theme.Gap }.With(
                message,
                detail,
                new Stack().With(new Shape(BarWidth, Theme.Marks.BarHeight, Theme.Marks.Track, Shape.Round), bar),
                new Row { Gap = Theme.Popups.ButtonGap, Height = Theme.Buttons.MainHeight }.With(
                    leave,
                    fetch,
                    fresh,
                    again
                )
            )
        );

    protected override void Created()
    {
        bar.Fill = new Shape(0, Theme.Marks.BarHeight, Theme.Progress, Shape.Round);
        fetch.Clicked.Add(() => Answer(true));
        leave.Clicked.Add(() => Answer(false));
        again.Clicked.Add(Begin);
        fresh.Clicked.Add(() =>
        {
            Directory.Delete(Folder, recursive: true);
            Begin();
        });

        OnPatchComplete();
        if (Machine.Http is ScriptedHttp)
            return; // only a picture of the page is taken

        Template.Create<RoutineTaskManager>(Object);
        Machine.Resources = new FolderResources(Repository.Made, Folder);
        var server = Own(new RunningFileServer(Path.Combine(Repository.Made, ContentFolders.ServedName)));
        PatchManager.Instance.FileServerUrl = server.Url;
        Begin();
    }

    protected override void Destroyed() => Machine.Resources = usual;

    void Begin()
    {
        Offer(question: false, end: false);
        detail.Text = "";
        bar.Value = 0;
        new Patcher { Reporter = this }.StartPatch();
    }

    void Answer(bool starts)
    {
        Offer(question: false, end: false);
        answer?.Invoke(starts);
    }

    void Offer(bool question, bool end)
    {
        foreach (var button in (ReadOnlySpan<VL2ButtonDirection>)[fetch, leave])
            button.SetActive(question);
        foreach (var button in (ReadOnlySpan<VL2ButtonDirection>)[again, fresh])
            button.SetActive(end);
    }

    public void OnPatchMessage(PatchProgressMessageType messageType, int step) =>
        message.Text = messageType switch
        {
            PatchProgressMessageType.CheckingVersion => "Looking for news",
            PatchProgressMessageType.Installing => "Unpacking",
            PatchProgressMessageType.LatestVersion => "All is up to date",
            PatchProgressMessageType.UpdatingResource => "Fetching",
            PatchProgressMessageType.UpdateComplete => "All has arrived",
            _ => "Opening the doors",
        };

    public void OnPatchProgress(float progress)
    {
        bar.Value = progress;
        detail.Text = $"{progress:0%}";
    }

    public void ShowStartPatchPopup(long downloadBytes, Action<bool> callback)
    {
        answer = callback;
        message.Text = "There is something new";
        detail.Text = $"{downloadBytes / 1e6:0.0} MB are to come.";
        Offer(question: true, end: false);
    }

    public void OnPatchError(PatchSystem.ErrorType errorType)
    {
        message.Text = Directory.Exists(Repository.Made) ? "That went wrong" : "No content has been made yet";
        detail.Text = errorType.ToString();
        Offer(question: false, end: true);
    }

    public void OnPatchSuccess() { }

    public void OnPatchComplete()
    {
        message.Text = "Ready to play";
        Offer(question: false, end: true);
    }
}
