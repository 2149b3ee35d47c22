using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// A game without window and speakers that can play: sounds among its built-in assets, frames by hand.
/// </summary>
sealed class SoundWorld : IDisposable
{
    readonly TestFolder folder = new();

    public SoundWorld()
    {
        Host = GameHost.ForTests(static () => Template.Create<RoutineTaskManager>());
        Machine.Resources = new FolderResources(folder.File("program"), folder.File("player"));
        Machine.Preferences = new MemoryPreferences();
        Machine.Sound = Device;
        AudioManager.Restart();
    }

    public GameHost Host { get; }
    public SilentSoundDevice Device { get; } = new();

    /// <summary>Writes a steady sound, so loud that <see cref="Level"/> tells its volume.</summary>
    public void Write(string path, double seconds, short level = 10_000) =>
        Write(path, Sounds.Wav([.. Enumerable.Repeat(level, (int)(seconds * ISoundDevice.Rate))]));

    public void Write(string path, byte[] bytes)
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
        Assert.True(SpinWait.SpinUntil(static () => AUDEL.Instance.StreamsAreFed, TimeSpan.FromSeconds(10)));

    /// <summary>Steps until it is so; loads take real time.</summary>
    public void StepUntil(Func<bool> condition)
    {
        var limit = DateTime.UtcNow.AddSeconds(10);
        while (!condition())
        {
            Assert.True(DateTime.UtcNow < limit, "It never came.");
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
