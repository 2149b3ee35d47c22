using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// A game without window and speakers that can play: sounds among its built-in assets, frames by hand.
/// </summary>
sealed class SoundFixture : IDisposable
{
    readonly TestFolder folder = new();

    public SoundFixture()
    {
        Host = GameHost.CreateForTests(static () => Template.Create<RoutineTaskManager>());
        Platform.Resources = new FolderResources(folder.File("program"), folder.File("player"));
        Platform.Preferences = new MemoryPreferences();
        Platform.Sound = Device;
        AudioManager.Restart();
    }

    public GameHost Host { get; }
    public SilentSoundDevice Device { get; } = new();

    /// <summary>Writes a steady sound, so loud that <see cref="Level"/> tells its volume.</summary>
    public void WriteSound(string path, double seconds, short level = 10_000) =>
        WriteSound(path, TestSounds.CreateWav([.. Enumerable.Repeat(level, (int)(seconds * ISoundDevice.Rate))]));

    public void WriteSound(string path, byte[] bytes)
    {
        string file = $"{ContentFolders.BuiltIn}/{path}";
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, bytes);
    }

    /// <summary>The loudness that leaves the mixer now, as a share of a sound's own.</summary>
    public double Level => Device.LastBlock[^1] / 10_000.0;

    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            Host.Step();
            AudioManager.Instance.Update();
            WaitForStreams();
        }
    }

    /// <summary>Frames by hand run faster than the threads that decode.</summary>
    public static void WaitForStreams() =>
        Assert.True(SpinWait.SpinUntil(static () => AUDEL.Instance.AreStreamsBuffered, TimeSpan.FromSeconds(10)));

    /// <summary>Steps until it is so; loads take real time.</summary>
    public void StepUntil(Func<bool> condition)
    {
        var deadline = DateTime.UtcNow.AddSeconds(10);
        while (!condition())
        {
            Assert.True(DateTime.UtcNow < deadline, "It never came.");
            Step();
            Thread.Sleep(1);
        }
    }

    public void Dispose()
    {
        VL2AudioPlayer.Cleanup();
        AudioManager.Instance.Cleanup();
        Host.Dispose();
        folder.Dispose();
    }
}
