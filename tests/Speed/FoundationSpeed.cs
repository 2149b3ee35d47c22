using System.Collections;
using System.Reflection;
using System.Reflection.Emit;
using BenchmarkDotNet.Attributes;
using Orrik.Foundation;
using Orrik.Host;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora.Speed;

/// <summary>
/// Measures code that runs in every frame or for every character. Target: nothing is allocated, and a frame with 100
/// waiting tasks takes at most 16.7 µs (0.1 % of a 60th of a second).
/// </summary>
[MemoryDiagnoser]
public class SteadySpeed
{
    const string SampleText = "Tide of Gold 中文 한국어 ★";

    readonly ChangeTracker<int> tracker = new();
    GameHost host = null!;

    [GlobalSetup]
    public void SetUp()
    {
        host = GameHost.CreateForTests();
        for (int i = 0; i < 100; i++)
            TaskScheduler.Instance.RegisterScheduledTask(static () => { }, 1_000_000);
        for (int i = 0; i < 100; i++)
        {
            var key = $"{i}";
            tracker.AddTarget(new(key, new(static () => SampleText.Length)));
            tracker.AddSubscriber((_, _, _) => GC.KeepAlive(key), key, 0);
        }
        host.Step();
        tracker.UpdateAll();
    }

    [GlobalCleanup]
    public void CleanUp() => host.Dispose();

    [Benchmark]
    public void SchedulerFrame() => host.Step();

    [Benchmark]
    public void UnchangedTracker() => tracker.UpdateAll();

    [Benchmark]
    public int FormatTime() => VL2Util.SecondsToTime(SampleText.Length * 1000).GetHashCode();

    [Benchmark]
    public int CheckCharacters()
    {
        int permitted = 0;
        foreach (char character in SampleText)
            if (
                VL2Util.IsCharPermittedForNick(character)
                || VL2Util.IsCharPermittedForChat(character)
                || VL2Util.IsCharKor(character)
                || VL2Util.IsCharCJKUnified(character)
            )
                permitted++;
        return permitted;
    }
}

/// <summary>
/// Measures taking an item from a pool and returning it. Target: nothing is allocated, and the time is the same with 10
/// and with 6,000 items in use.
/// </summary>
[MemoryDiagnoser]
public class PoolSpeed
{
    const int Items = 6000;

    readonly FixedPool<object> pool = new(Items, Items, static _ => new());
    readonly CachedList<int> list = new(Items + 1);

    [Params(10, Items)]
    public int ItemsInUse { get; set; }

    [GlobalSetup]
    public void SetUp()
    {
        for (int i = 0; i < ItemsInUse; i++)
            list.AddLast(i);
    }

    [Benchmark(OperationsPerInvoke = Items)]
    public void Fixed()
    {
        for (int i = 0; i < Items; i++)
        {
            pool.Alloc();
            if (pool.Count == ItemsInUse)
                pool.Clear();
        }
    }

    [Benchmark]
    public void Cached() => list.Remove(list.AddLast(7));
}

/// <summary>
/// Measures the decoding of Huffman codes. Target: twice the input takes at most 2.2 times as long, and only the result
/// is allocated.
/// </summary>
[MemoryDiagnoser]
public class HuffmanSpeed
{
    readonly HuffmanTree tree = new();
    BitArray bits = null!;

    [Params(100_000, 200_000)]
    public int Symbols { get; set; }

    [GlobalSetup]
    public void SetUp()
    {
        var random = new Random(1);
        int[] symbols = [.. Enumerable.Range(0, Symbols).Select(_ => random.Next(16) * random.Next(16))];
        tree.Freq(symbols);
        tree.BuildTree();
        bits = tree.Encode(symbols);
    }

    [Benchmark]
    public List<int> Decode() => tree.Decode(bits);
}

/// <summary>
/// Measures saving 30 states of 1 KB each. Target: at most 1.7 ms (10 % of a 60th of a second). Another thread writes
/// them to the disk later.
/// </summary>
[MemoryDiagnoser]
public class StateSpeed
{
    readonly string folder = Directory.CreateTempSubdirectory("velmora-").FullName;

    [GlobalSetup]
    public void SetUp()
    {
        Platform.Preferences = new FilePreferences(Path.Combine(folder, "preferences"));
        // States are stored by the name of their class, so each one needs its own class.
        var classes = AssemblyBuilder
            .DefineDynamicAssembly(new("States"), AssemblyBuilderAccess.Run)
            .DefineDynamicModule("States");
        for (int i = 0; i < 30; i++)
            GameStateManager.Instance.Bubble(
                (GameState)
                    Activator.CreateInstance(
                        classes.DefineType($"State{i}", TypeAttributes.Public, typeof(Kilobyte)).CreateType()
                    )!
            );
    }

    [GlobalCleanup]
    public void CleanUp()
    {
        Platform.Preferences.Flush();
        Directory.Delete(folder, recursive: true);
    }

    [Benchmark]
    public void Save() => GameStateManager.Instance.Save();

    public class Kilobyte : PersistentState
    {
        public string Text { get; set; } = new('x', 1000);
    }
}
