/*
 * Runs the real patcher against a local file server and shows its reports on a card. Created swaps
 * in resources with a separate folder, starts the server and calls StartPatcher; the patcher then
 * reports through IPatchReporter, whose methods set the texts, the bar and the buttons. A question
 * stays open until Download or Quit hands the answer to the stored callback. After an error or the
 * end, the other two buttons start a new run. Platform.Resources is shared by the whole program,
 * so Destroyed puts the earlier object back.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>
/// The update of the game files, as at each start of the game. Uses the real patcher, a file server with the generated
/// content, and a data folder of its own.
/// </summary>
public sealed class PatcherPage : Page, IPatchReporter
{
    const float Width = 1000;
    /// <summary>
    /// Leaves 80 free on each side of the card: 1000 - 160 = 840.
    /// </summary>
    const float BarWidth = Width - 2 * 80;

    readonly Label message = new()
    {
        Size = Theme.FontSizes.Title,
        Color = Theme.TextColor,
        Width = BarWidth,
        Height = 60,
    };
    readonly Label detail = new()
    {
        Size = Theme.FontSizes.Body,
        Color = Theme.SecondaryTextColor,
        Width = BarWidth,
        Height = 40,
    };
    readonly Bar bar = new() { Width = BarWidth, Height = Theme.BadgeStyles.BarHeight };
    readonly VL2ButtonDirection download = new("Download", Theme.Buttons.Primary);
    readonly VL2ButtonDirection quit = new("Quit", Theme.Buttons.Plain);
    readonly VL2ButtonDirection restart = new("Check again", Theme.Buttons.Secondary);
    readonly VL2ButtonDirection deleteFiles = new("Delete all files", Theme.Buttons.Plain);
    /// <summary>
    /// Read while the page is constructed, before Created replaces the global value. Both Folder
    /// and Destroyed depend on this earlier object.
    /// </summary>
    readonly Resources originalResources = Platform.Resources;

    /// <summary>
    /// Null until the patcher asks its question in ShowStartPatchPopup; Answer calls it.
    /// </summary>
    Action<bool>? downloadCallback;

    /// <summary>
    /// Starts from the original resources, not the current ones, so the path stays the same after
    /// the swap in Created.
    /// </summary>
    string Folder => Path.Combine(originalResources.PlayerFolder, "patcher-page");

    protected override void Build() =>
        Object.With(
            new TitledCard("Files of the game", Width, 520),
            new Column { Gap = Theme.Gap }.With(
                message,
                detail,
                new Stack().With(
                    new Shape(BarWidth, Theme.BadgeStyles.BarHeight, Theme.BadgeStyles.TrackColor, Shape.Round),
                    bar
                ),
                new Row { Gap = Theme.Popups.ButtonGap, Height = Theme.Buttons.MainHeight }.With(
                    quit,
                    download,
                    deleteFiles,
                    restart
                )
            )
        );

    protected override void Created()
    {
        bar.Fill = new Shape(0, Theme.BadgeStyles.BarHeight, Theme.ProgressGradient, Shape.Round);
        download.Clicked.Add(() => Answer(true));
        quit.Clicked.Add(() => Answer(false));
        restart.Clicked.Add(StartPatcher);
        // With the folder gone, the next run finds none of the files that earlier runs stored
        // there.
        deleteFiles.Clicked.Add(() =>
        {
            Directory.Delete(Folder, recursive: true);
            StartPatcher();
        });

        // Gives the page a finished look before any patcher exists. With ScriptedHttp it stays
        // like this; otherwise StartPatcher replaces it below.
        OnPatchComplete();
        if (Platform.Http is ScriptedHttp)
            return; // The tests only draw the page.

        Template.Create<RoutineTaskManager>(Object);
        // The folder and the server's address have to be set before StartPatcher, so that the
        // first run already uses them.
        Platform.Resources = new FolderResources(Repository.GeneratedContent, Folder);
        var server = Own(new RunningFileServer(Path.Combine(Repository.GeneratedContent, ContentFolders.ServedName)));
        PatchManager.Instance.FileServerUrl = server.Url;
        StartPatcher();
    }

    protected override void Destroyed() => Platform.Resources = originalResources;

    void StartPatcher()
    {
        // Hides all four buttons, so no second run can be started from the page until the patcher
        // asks, fails or completes.
        ShowButtons(question: false, end: false);
        detail.Text = "";
        bar.Value = 0;
        new Patcher { Reporter = this }.StartPatch();
    }

    void Answer(bool isAccepted)
    {
        // Comes before the callback, because the patcher may report from within it and show other
        // buttons. In the reverse order those would be hidden again.
        ShowButtons(question: false, end: false);
        downloadCallback?.Invoke(isAccepted);
    }

    /// <summary>Shows the buttons that answer the question of the patcher, or those that start it again.</summary>
    void ShowButtons(bool question, bool end)
    {
        download.SetActive(question);
        quit.SetActive(question);
        restart.SetActive(end);
        deleteFiles.SetActive(end);
    }

    public void OnPatchMessage(PatchProgressMessageType messageType, int step) =>
        message.Text = messageType switch
        {
            PatchProgressMessageType.CheckingVersion => "Checking for updates",
            PatchProgressMessageType.Installing => "Installing",
            PatchProgressMessageType.LatestVersion => "The files are up to date",
            PatchProgressMessageType.UpdatingResource => "Downloading",
            PatchProgressMessageType.UpdateComplete => "The update is complete",
            _ => "Starting",
        };

    public void OnPatchProgress(float progress)
    {
        bar.Value = progress;
        // Takes progress as a fraction: 0.5 is shown as 50%.
        detail.Text = $"{progress:0%}";
    }

    public void ShowStartPatchPopup(long downloadBytes, Action<bool> callback)
    {
        // Only stores the callback and returns; the answer follows with a later click. A megabyte
        // counts as a million bytes here, so 12,340,000 bytes are shown as 12.3 MB.
        downloadCallback = callback;
        message.Text = "There is an update";
        detail.Text = $"{downloadBytes / 1e6:0.0} MB to download";
        ShowButtons(question: true, end: false);
    }

    public void OnPatchError(PatchSystem.ErrorType errorType)
    {
        // A missing content folder is named as the cause, since then the server has nothing to
        // offer. The error type is shown below in either case.
        message.Text = Directory.Exists(Repository.GeneratedContent)
            ? "The update has failed"
            : "The content has not been generated yet";
        detail.Text = errorType.ToString();
        ShowButtons(question: false, end: true);
    }

    public void OnPatchSuccess() { }

    public void OnPatchComplete()
    {
        message.Text = "Ready to play";
        ShowButtons(question: false, end: true);
    }
}
