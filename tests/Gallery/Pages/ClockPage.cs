/*
 * Shows the server time beside a counter that a scheduled task raises, and keeps a start count and
 * a note across restarts. Build lays out the labels, the input and the buttons, and Created then
 * starts the task and connects the buttons to the scheduler. Frame copies the time and the counter
 * into the labels. The scheduler is shared, so Destroyed must undo what the page did to it.
 */
using Orrik.Foundation;
using Orrik.Host;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora.Gallery;

/// <summary>
/// The time of the server, a task that runs every second and can be paused, and values that are still there after a
/// restart.
/// </summary>
public sealed class ClockPage : Page
{
    const float Width = 900;
    /// <summary>
    /// Leaves a margin of 60 on both sides of the card: 900 - 120 = 780.
    /// </summary>
    const float RowWidth = Width - 2 * 60;

    readonly Label date = new() { Size = Theme.FontSizes.Body, Color = Theme.SecondaryTextColor };
    readonly Label time = new() { Size = 120, Color = Theme.TextColor };
    readonly Label seconds = Value();
    readonly Label starts = Value();
    readonly VL2ButtonDirection pause = new("Pause", Theme.Buttons.Secondary, 360);
    readonly VL2ButtonDirection resume = new("Go on", Theme.Buttons.Primary, 360);
    readonly UserPrefsWrapStringArray note = new("ClockNote", "\n", allowSameValue: true);

    /// <summary>
    /// Handle from the registration, needed to remove the task in Destroyed.
    /// </summary>
    int task;
    int count;

    /// <summary>How often the page was opened on this device.</summary>
    public sealed class Starts : PersistentState
    {
        public int Count { get; set; }
    }

    /// <summary>
    /// Halfway between the second and third run of the task, so a small delay doesn't change the
    /// count that Check expects.
    /// </summary>
    protected internal override double SecondsBeforeScreenshot => 2.5;

    protected override void Build()
    {
        var input = new TextInput
        {
            Width = 420,
            Height = Theme.Controls.InputHeight,
            Padding = Theme.Controls.InputPadding,
            MaxLength = 20,
            Label = { Size = Theme.FontSizes.Input, Color = Theme.TextColor },
            Placeholder = "Write something",
            PlaceholderColor = Theme.SecondaryTextColor,
            Text = note.Get().FirstOrDefault(""),
        };
        input.Changed += () => SaveNote(input.Text);
        var background = new Shape(input.Width, input.Height, null, Theme.Controls.InputRadius);
        input.FocusChanged += ShowFocus;
        // The event comes only with a change of focus, so the first style has to be applied by
        // hand.
        ShowFocus();

        Object.With(
            new Shape(Width, 760, Theme.CardColor, Theme.Cards.LargeRadius) { Shadows = [Theme.Cards.Shadow] },
            new Column { Gap = 26 }.With(
                new Column { Gap = 0 }.With(date, time),
                Line("Runs every second", seconds),
                Line("Started", starts),
                Line("Still there next time", new Stack().With(background, input)),
                new Stack().With(pause, resume)
            )
        );

        void ShowFocus() => background.ApplyStyle(input.IsFocused ? Theme.Controls.InputFocused : Theme.Controls.Input);
    }

    protected override void Created()
    {
        Template.Create<ServerTimeHelper>();
        task = TaskScheduler.Instance.RegisterScheduledTask(() => count++, 1);
        // Both buttons get two handlers: one for the scheduler, one that swaps the buttons.
        pause.Clicked.Add(TaskScheduler.Instance.Pause);
        resume.Clicked.Add(TaskScheduler.Instance.Unpause);
        pause.Clicked.Add(() => ShowPause(true));
        resume.Clicked.Add(() => ShowPause(false));
        ShowPause(false);

        var state = GameStateManager.Instance.GetState<Starts>();
        // Counts this visit before saving and showing it: a stored 0 becomes 1 and reads "once", a
        // stored 1 reads "2 times".
        state.Count++;
        GameStateManager.Instance.Save();
        starts.Text = state.Count == 1 ? "once" : $"{state.Count} times";
    }

    protected override void Frame()
    {
        var now = ServerTimeHelper.GetTime();
        date.Text = now.ToString("yyyy-MM-dd");
        time.Text = now.ToString("HH:mm:ss");
        seconds.Text = count.ToString();
    }

    /// <summary>
    /// The task runs at about 1 and 2 seconds, so the label reads 2 after 2.5 seconds.
    /// </summary>
    protected internal override void Check(Pixels pixels) => Assert.Equal("2", seconds.Text);

    protected override void Destroyed()
    {
        // The resume button is active only while the page has paused the scheduler. Without this,
        // other tasks would stay paused after the page is gone.
        if (resume.Object.Active)
            TaskScheduler.Instance.Unpause();
        TaskScheduler.Instance.RemoveScheduledTask(task);
    }

    /// <summary>
    /// Shows exactly one of the two buttons. Destroyed relies on this to tell whether the scheduler
    /// is paused.
    /// </summary>
    void ShowPause(bool paused)
    {
        pause.SetActive(!paused);
        resume.SetActive(paused);
    }

    void SaveNote(string text)
    {
        // Clears the old entries first, because Build reads back the first one, which has to be
        // the latest text.
        note.Reset();
        note.Add(text);
    }

    static Row Line(string name, Widget value) =>
        new Row
        {
            Width = RowWidth,
            Height = 84,
            MainAlign = Align.Stretch,
        }.With(
            new Label(name)
            {
                Size = Theme.FontSizes.Message,
                Color = Theme.SecondaryTextColor,
                Overflow = Overflow.GrowHorizontally,
            },
            value
        );

    static Label Value() =>
        new()
        {
            Size = Theme.FontSizes.Title,
            Color = Theme.TextColor,
            Overflow = Overflow.GrowHorizontally,
        };
}
