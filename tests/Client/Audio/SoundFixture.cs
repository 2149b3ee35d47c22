using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// A game without a window or speakers. The test creates the sound files and steps through the frames.
/// </summary>
sealed class SoundFixture : IDisposable
{
    /// <summary>The factor that the audio drivers apply to all volumes.</summary>
    public const double MasterVolume = 0.7;

    static readonly TimeSpan timeout = TimeSpan.FromSeconds(10);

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

    /// <summary>
    /// Writes a sound file with a constant sample value, so that <see cref="Level"/> shows its volume.
    /// </summary>
    public void WriteSound(string path, double seconds, short sample = 10_000) =>
        WriteSound(path, TestSounds.CreateWav([.. Enumerable.Repeat(sample, (int)(seconds * ISoundDevice.Rate))]));

    public void WriteSound(string path, byte[] bytes)
    {
        string file = $"{ContentFolders.BuiltIn}/{path}";
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, bytes);
    }

    /// <summary>The current output of the mixer as a factor of the default sample value.</summary>
    public double Level => Device.LastBlock[^1] / 10_000.0;

    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            Host.Step();
            AudioManager.Instance.Update();
            // The next frames of films are decoded.
            Assert.True(SpinWait.SpinUntil(static () => Background.IsIdle, timeout));
            WaitForStreams();
        }
    }

    /// <summary>
    /// Waits until all streams are decoded in advance, because tests step frames faster than real time.
    /// </summary>
    public static void WaitForStreams() =>
        Assert.True(SpinWait.SpinUntil(static () => AUDEL.Instance.AreStreamsBuffered, timeout));

    /// <summary>Steps until the condition is true. Waits between the frames, because loading takes real time.</summary>
    public void StepUntil(Func<bool> condition)
    {
        var deadline = DateTime.UtcNow + timeout;
        while (!condition())
        {
            Assert.True(DateTime.UtcNow < deadline, "The condition did not become true in time.");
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
