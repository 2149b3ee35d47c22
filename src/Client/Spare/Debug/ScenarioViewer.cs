/*
 * Puts a bar of input fields and buttons on the screen to control the story player. On start it
 * loads the script tables and then, if AutoPlay is set, plays the key in the field; after that,
 * the buttons drive Play and Stop. Each frame copies the entered letter delay into a static
 * setting of ScenarioPlayer, which is why the value found at construction is kept and put back on
 * destruction.
 */
using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Plays any script of the story by its key, with an adjustable delay between the letters.</summary>
public sealed class ScenarioViewer : Component
{
    const float KeyWidth = 260;
    const float DelayWidth = 130;
    const float FieldHeight = 64;

    readonly InputField keyInput = CreateField(KeyWidth, "1");

    // The delays for the intro and for waiting can be entered, but have no effect yet.
    readonly InputField introDelayInput = CreateField(DelayWidth, "0.5");
    readonly InputField addSpellDelayInput = CreateField(DelayWidth, "0.025");
    readonly InputField waitDelayInput = CreateField(DelayWidth, "1.5");
    readonly VL2ButtonDirection playButton = Button("Play", ButtonStyles.Primary, height: FieldHeight);
    readonly VL2ButtonDirection resetButton = Button("Reset", height: FieldHeight);
    readonly VL2ButtonDirection stopButton = Button("Stop", height: FieldHeight);
    readonly double originalDelay = ScenarioPlayer.AddSpellDelay;
    ScenarioPlayer? sp;

    /// <summary>
    /// LoadTable replaces this manager with a new one, so a reference kept from before a reset
    /// points to the old tables.
    /// </summary>
    public ScenarioTableManager ScenarioManager { get; private set; } = new("Scenario", "Scenario");

    public string Key
    {
        get => keyInput.Text;
        set => keyInput.Text = value;
    }

    /// <summary>Whether to start playing when the tables have been loaded.</summary>
    public bool AutoPlay { get; init; }

    public void Play()
    {
        // Ends the previous run first, so that there is one player at a time and sp refers to it.
        Stop();
        sp = ScenarioPlayer.Init();
        sp_PrePlaySequence(Key);
        sp.PlayTalkSequence(Key);
        // Key is read when the sequence ends, so the log shows the text that is in the field at
        // that moment.
        sp.AllSequenceEndEvent.Add(() => sp_PostPlaySequence(Key));
    }

    public void Stop()
    {
        StopRoutines();
        sp?.Close();
        // Another player may have become the current instance since Play, and only the one created
        // here may be destroyed.
        if (sp != null && ScenarioPlayer.Inst == sp)
            ScenarioPlayer.DestroyInstance();
        sp = null;
    }

    /// <summary>Reloads the list of scripts.</summary>
    public IEnumerator<object?> LoadTable() => (ScenarioManager = new("Scenario", "Scenario")).LoadFirstBatch();

    public void sp_PrePlaySequence(string sequenceId) => Debug.Log($"sp_PrePlaySequence : {sequenceId}");

    public void sp_PostPlaySequence(string sequenceId) => Debug.Log($"sp_PostPlaySequence : {sequenceId}");

    protected override void Build()
    {
        Object.Add<Panel>().Depth = ScenarioLayer.Controls;
        Object.With(
            Row(
                    14,
                    keyInput,
                    playButton.OnClick(Play),
                    stopButton.OnClick(Stop),
                    resetButton.OnClick(() => RoutineTaskManager.AddTask(LoadTable())),
                    SmallText("Intro"),
                    introDelayInput,
                    SmallText("Letter"),
                    addSpellDelayInput,
                    SmallText("Wait"),
                    waitDelayInput
                )
                .Padded(20, 12)
                .WithBackground(new(0, 0, Theme.BoxColor, Theme.Cards.Radius))
                .Anchored(left: Theme.Margin, top: Theme.Margin)
        );
    }

    protected override void Started() => Run(Begin());

    /// <summary>Updates the buttons and applies the delay between the letters. Invalid input counts as 0.</summary>
    protected override void Frame()
    {
        bool isPlaying = ScenarioPlayer.IsOpen;
        stopButton.Object.Active = isPlaying;
        playButton.Object.Active = !isPlaying;
        // The invariant culture makes the point the decimal separator in every system language.
        // "0.025" gives 0.025, while "-1" and "abc" both give 0. As this runs each frame, an edit
        // also applies during playback.
        bool isValid = double.TryParse(addSpellDelayInput.Text, CultureInfo.InvariantCulture, out double seconds);
        ScenarioPlayer.AddSpellDelay = isValid ? Math.Max(0, seconds) : 0;
    }

    protected override void Destroyed() => ScenarioPlayer.AddSpellDelay = originalDelay;

    IEnumerator<object?> Begin()
    {
        // Yielding the load holds AutoPlay back until the tables have been read.
        yield return LoadTable();
        if (AutoPlay)
            Play();
    }

    static InputField CreateField(float width, string text)
    {
        var field = Input(width, "");
        field.Height = FieldHeight;
        field.Text = text;
        return field;
    }
}
