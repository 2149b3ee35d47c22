using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class ScreenKeyboardTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests(static () =>
    {
        Template.Create<RoutineTaskManager>();
        Template.Create<VL2UIInputHack>();
    });
    readonly Speaker speaker = new();

    public ScreenKeyboardTests()
    {
        Machine.Sound = speaker;
        AUDEL.Instance.Initialize();
        speaker.Told.Clear();
    }

    public void Dispose()
    {
        AUDEL.Instance.Cleanup();
        Machine.Sound = new SilentSoundDevice();
        host.Dispose();
    }

    [Fact]
    public void The_sound_begins_anew_after_the_keyboard_has_gone()
    {
        var keyboard = SceneObject.Root.AllBelow<VL2UIInputHack>().Single();
        keyboard.OnChange(true);
        keyboard.OnChange(false);
        host.Step(0.2);
        Assert.Empty(speaker.Told);
        host.Step(0.2);
        host.Step(1);
        Assert.Equal(["pause", "return"], speaker.Told);
    }

    sealed class Speaker : ISoundDevice
    {
        public List<string> Told { get; } = [];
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

        public void Suspend() => Told.Add("pause");

        public void Resume() => Told.Add("return");

        public void Advance(double seconds) { }

        public void Dispose() { }
    }
}
