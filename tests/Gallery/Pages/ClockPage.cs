using Orrik.Foundation;
using Orrik.Host;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora.Gallery;

/// <summary>
/// The server's time, a task that runs every second and can be paused, and what is still there after the next start.
/// </summary>
public sealed class ClockPage : Page
{
    const float Width = 900;
    const float RowWidth = Width - 2 * 60;

    readonly Label date = new() { Size = Theme.Text.Body, Color = Theme.SoftInk };
    readonly Label time = new() { Size = 120, Color = Theme.Ink };
    readonly Label seconds = Value();
    readonly Label starts = Value();
    readonly VL2ButtonDirection pause = new("Pause", Theme.Buttons.Cool, 360);
    readonly VL2ButtonDirection goOn = new("Go on", Theme.Buttons.Go, 360);
    readonly UserPrefsWrapStringArray note = new("ClockNote", "\n", allowSameValue: true);

    int task;
    int count;

    public sealed class Starts : PersistentState
    {
        public int Count { get; set; }
    }

    protected internal override double Seconds => 2.5;

    protected override void Build()
    {
        var input = new TextInput
        {
            Width = 420,
            Height = Theme.Controls.InputHeight,
            Padding = Theme.Controls.InputPadding,
            Limit = 20,
            Label = { Size = Theme.Text.Input, Color = Theme.Ink },
            DefaultText = "Write something",
            DefaultTextColor = Theme.SoftInk,
            Text = note.Get().FirstOrDefault(""),
        };
        input.Changed += () => Keep(input.Text);
        var back = new Shape(input.Width, input.Height, null, Theme.Controls.InputRadius);
        input.FocusChanged += () => Show(input, back);
        Show(input, back);

        Object.With(
            new Shape(Width, 760, Theme.Card, Theme.Cards.LargeRadius) { Shadows = [Theme.Cards.Shadow] },
            new Column { Gap = 26 }.With(
                new Column { Gap = 0 }.With(date, time),
                Line("Runs every second", seconds),
                Line("Started", starts),
                Line("Still there next time", new Stack().With(back, input)),
                new Stack().With(pause, goOn)
            )
        );

        static void Show(TextInput input, Shape back) =>
            back.Wear(input.IsFocused ? Theme.Controls.InputFocused : Theme.Controls.Input);
    }

    protected override void Created()
    {
        Template.Create<ServerTimeHelper>();
        task = TaskScheduler.Instance.RegisterScheduledTask(() => count++, 1);
        pause.Clicked.Add(TaskScheduler.Instance.Pause);
        goOn.Clicked.Add(TaskScheduler.Instance.Unpause);
        pause.Clicked.Add(() => ShowPause(true));
        goOn.Clicked.Add(() => ShowPause(false));
        ShowPause(false);

        var state = GameStateManager.Instance.GetState<Starts>();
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

    protected internal override void Check(Pixels pixels) => Assert.Equal("2", seconds.Text);

    protected override void Destroyed()
    {
        if (goOn.Object.Active)
            TaskScheduler.Instance.Unpause();
        TaskScheduler.Instance.RemoveScheduledTask(task);
    }

    void ShowPause(bool paused)
    {
        pause.SetActive(!paused);
        goOn.SetActive(paused);
    }

    void Keep(string text)
    {
        note.Reset();
        note.Add(text);
    }

    static Row Line(string name, Widget value) =>
        new Row
        {
            Width = RowWidth,
            Height = 84,
            Along = Align.Stretch,
        }.With(
            new Label(name)
            {
                Size = Theme.Text.Message,
                Color = Theme.SoftInk,
                Overflow = Overflow.GrowSideways,
            },
            value
        );

    static Label Value() =>
        new()
        {
            Size = Theme.Text.Title,
            Color = Theme.Ink,
            Overflow = Overflow.GrowSideways,
        };
}
