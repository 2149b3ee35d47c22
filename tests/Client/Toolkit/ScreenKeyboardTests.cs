/*
 * Checks that closing the on-screen keyboard suspends and resumes the sound output, after a delay.
 * A recording device takes the place of the platform's sound and logs just these two calls, while
 * the host's clock is stepped by hand.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class ScreenKeyboardTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests(static () =>
    {
        Template.Create<RoutineTaskManager>();
        Template.Create<VL2UIInputHack>();
    });
    readonly RecordingSoundDevice soundDevice = new();

    public ScreenKeyboardTests()
    {
        // The device must be in place before AUDEL is initialized. Clearing the log afterwards
        // drops whatever the initialization itself has called.
        Platform.Sound = soundDevice;
        AUDEL.Instance.Initialize();
        soundDevice.Calls.Clear();
    }

    public void Dispose()
    {
        AUDEL.Instance.Cleanup();
        Platform.Sound = new SilentSoundDevice();
        host.Dispose();
    }

    [Fact]
    public void The_sound_output_restarts_after_the_keyboard_has_closed()
    {
        var keyboard = SceneObject.Root.FindAllInChildren<VL2UIInputHack>().Single();
        keyboard.OnChange(true);
        keyboard.OnChange(false);
        host.Step(0.2);
        // After 0.2 seconds nothing may have happened yet; both calls must have come, once each
        // and in this order, by 1.4 seconds.
        Assert.Empty(soundDevice.Calls);
        host.Step(0.2);
        host.Step(1);
        Assert.Equal(["suspend", "resume"], soundDevice.Calls);
    }

    sealed class RecordingSoundDevice : ISoundDevice
    {
        public List<string> Calls { get; } = [];
        public string OutputName => "";
        public int Latency => 0;
        public SoundProgress Progress => default;
        public event Action? OutputChanged
        {
            add { }
            remove { }
        }

        public void Start(SoundSource source) { }

        public void Stop() { }

        public void Suspend() => Calls.Add("suspend");

        public void Resume() => Calls.Add("resume");

        public void Advance(double seconds) { }

        public void Dispose() { }
    }
}
