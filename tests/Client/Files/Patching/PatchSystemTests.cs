using System.Text;
using Velmora.Data;
using static Velmora.PatchSystem;

namespace Velmora.Tests;

public sealed class PatchSystemTests : IDisposable
{
    const string ListName = "patch_new_android.csv";

    readonly PatchWorld world = new();
    readonly List<ErrorType> errors = [];
    readonly List<float> progress = [];
    int successes;

    public void Dispose() => world.Dispose();

    PatchSystem Check(bool readFiles = false)
    {
        var system = new PatchSystem
        {
            OnError = errors.Add,
            OnSuccess = () => successes++,
            OnProgress = progress.Add,
        };
        system.Initialize(world.Url, "VL2/Patch");
        var check = system.StartCheckPatchList(readFiles);
        world.RunUntil(() => check.Done);
        return system;
    }

    void Update(PatchSystem system)
    {
        world.Requests.Clear();
        var update = system.StartPatch();
        world.RunUntil(() => update.Done);
    }

    static (string, string)[] Twelve =>
        [.. Enumerable.Range(1, 12).Select(i => ($"Table/{i}.fpk{(i % 2 == 0 ? "*" : "")}", $"content of {i}"))];

    [Fact]
    public void Fetches_what_changed_five_at_a_time()
    {
        int onTheirWay = 0;
        int most = 0;
        var five = new TaskCompletionSource();
        world.Publish([.. Twelve, ("Music/CN/a.opus", "a song")]);

        var system = Check();
        Assert.Equal((true, Twelve.Sum(file => file.Item2.Length)), (system.IsPatchRequired, system.PatchSize));
        world.Before = async _ =>
        {
            most = Math.Max(most, Interlocked.Increment(ref onTheirWay));
            if (most == 5)
                five.TrySetResult();
            await Task.WhenAny(five.Task, Task.Delay(TimeSpan.FromSeconds(10)));
            await Task.Delay(20); // time for a sixth
            Interlocked.Decrement(ref onTheirWay);
            return true;
        };
        Update(system);

        Assert.Equal((1, 5, 12, 1f), (successes, most, world.Requests.Count, progress[^1]));
        Assert.Equal(
            "content of 1|content of 12|-",
            world.LocalTexts("Table/1.fpk", "Table/12.fpk", "Music/CN/a.opus")
        );
        Assert.All([false, true], readFiles => Assert.False(Check(readFiles).IsPatchRequired));
        Assert.Empty(errors);
    }

    [Fact]
    public void Goes_on_where_it_was_stopped()
    {
        world.Publish(Twelve);
        var allowed = new SemaphoreSlim(7);
        world.Before = async name => name.StartsWith(ListName) || await allowed.WaitAsync(-1).ContinueWith(_ => true);
        Check().StartPatch();
        world.RunUntil(() => progress.Count == 1 + 7);
        world.StartGame();
        var done = Twelve.Select((_, i) => $"Table/{i + 1}.fpk").Where(path => world.LocalText(path) != null).ToList();

        allowed.Release(100);
        Update(Check());
        Assert.Equal(7, done.Count);
        Assert.Equal(5, world.Requests.Count);
        Assert.DoesNotContain(world.Requests, path => done.Contains(path.Replace(".lz4", "")));
        Assert.Equal(1, successes);
    }

    /// <summary>The list of this machine knows nothing of the files that have come since.</summary>
    [Fact]
    public void An_older_release_takes_back_what_a_broken_update_brought()
    {
        (string, string)[] old = [("a", "old"), ("b", "old")];
        world.Publish(old);
        Update(Check());

        world.Publish(("a", "new"), ("b", "new"));
        File.Delete(world.Served("b"));
        Update(Check());
        Assert.Equal("new|old", world.LocalTexts("a", "b"));

        world.StartGame();
        world.Publish(old);
        Update(Check());
        Assert.Equal("old|old", world.LocalTexts("a", "b"));
    }

    [Fact]
    public void Damage_of_the_same_length_is_mended_when_somebody_reports_it()
    {
        world.Publish(("a", "content"));
        Update(Check());
        world.WriteLocal("a", "con\0\0\0\0");
        var trusting = Check();
        Assert.False(trusting.IsPatchRequired);
        trusting.MakePatchListCSVFile();

        PatchManager.Instance.DeletePatchList();
        var system = new PatchSystem();
        Assert.True(system.IsFirstTimePatch);
        Update(Check(readFiles: system.IsFirstTimePatch));
        Assert.Equal("content", world.LocalText("a"));
    }

    [Fact]
    public void What_a_killed_game_left_half_written_goes()
    {
        world.Publish(("a", "1"));
        Update(Check());
        world.WriteLocal("Music/CN/song.opus.tmp", "half");
        Assert.False(Check().IsPatchRequired);
        Assert.Null(world.LocalText("Music/CN/song.opus.tmp"));
    }

    [Fact]
    public void A_file_that_fails_once_comes_in_the_next_batch()
    {
        world.Publish(Twelve);
        bool failed = false;
        world.Before = name => Task.FromResult(name != "Table/3.fpk" || !(failed = !failed));
        Update(Check());

        Assert.Equal((1, 13, 0), (successes, world.Requests.Count, errors.Count));
        Assert.Contains("Table/3.fpk", world.Requests.Skip(5).Take(5));
    }

    [Fact]
    public void A_file_that_fails_for_ever_ends_the_update_and_nothing_is_lost()
    {
        world.Publish(("a", "old"), ("gone", "stays"));
        Update(Check());
        var list = world.LocalText(ListName);

        world.Publish(("a", "new"));
        File.WriteAllText(world.Served("a"), "bad"); // not what the list says
        Update(Check());

        Assert.Equal([ErrorType.NetworkError], errors);
        Assert.Equal(["a", "a", "a"], world.Requests);
        Assert.Equal($"old|stays|{list}", world.LocalTexts("a", "gone", ListName));
    }

    [Fact]
    public void What_left_the_list_is_deleted_and_damage_is_mended()
    {
        world.Publish(("a", "1"), ("b/c", "2"), ("d", "3"), ("e", "4"));
        Update(Check());
        world.WriteLocal("d", "longer");
        world.WriteLocal("e", "?");
        world.Publish(("a", "1"), ("d", "3"), ("e", "4"));

        Update(Check());
        Assert.Equal("1|-|3|?", world.LocalTexts("a", "b/c", "d", "e"));
        Assert.Equal(1, progress[^1]);

        world.WriteLocal("stray", "x");
        Update(Check(readFiles: true));
        Assert.Equal("4|-", world.LocalTexts("e", "stray"));
    }

    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("header\n../a,1,0123456789abcdef0123456789abcdef,0,,0,0,")]
    public void Without_a_list_nothing_is_touched(string? text)
    {
        world.Publish(("a", "1"));
        Update(Check());
        var before = world.LocalText(ListName);

        if (text == null)
            File.Delete(world.Served(ListName + ".lz4"));
        else
            world.PublishList(Encoding.UTF8.GetBytes(text));
        world.Requests.Clear();
        var system = Check();

        Assert.Equal((ErrorType.UnknownReason, 3, true), (errors.Single(), world.Requests.Count, system.Error));
        Assert.Equal($"1|{before}", world.LocalTexts("a", ListName));
    }

    [Fact]
    public void Links_lead_nowhere()
    {
        File.WriteAllText(world.Outside + "/b", "outside");
        Directory.CreateDirectory(world.Local(""));
        Directory.CreateSymbolicLink(world.Local("a"), world.Outside);
        Directory.CreateSymbolicLink(world.Local("stray"), world.Outside);
        File.CreateSymbolicLink(world.Local("c"), world.Outside + "/b");
        File.CreateSymbolicLink(world.Local("c.tmp"), world.Outside + "/b");
        File.CreateSymbolicLink(world.Local(ListName + ".tmp"), world.Outside + "/b");
        world.Publish(("a/b", "listed"), ("c", "listed"));

        Update(Check(readFiles: true));

        Assert.Equal((1, "listed", "listed"), (successes, world.LocalText("a/b"), world.LocalText("c")));
        Assert.Equal("outside", File.ReadAllText(world.Outside + "/b"));
        Assert.False(Directory.Exists(world.Local("stray")));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_file_may_become_a_folder_and_a_folder_a_file(bool readFiles)
    {
        world.Publish(("a", "1"), ("b/c/d", "2"), ("b/e", "3"), ("f", "4"));
        Update(Check());
        Directory.Delete(Path.GetDirectoryName(world.Served("a"))!, recursive: true);
        world.Publish(("a/x/y", "5"), ("a/z", "6"), ("b", "7"), ("f", "4"));
        Update(Check(readFiles));
        Assert.Equal((2, "5|6|7|4"), (successes, world.LocalTexts("a/x/y", "a/z", "b", "f")));
        Assert.False(Check(readFiles: true).IsPatchRequired);
        Assert.Empty(errors);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_file_that_cannot_be_written_stops_the_update_at_once(bool compressed)
    {
        world.Publish(("b", "old"));
        Update(Check());
        world.WriteLocal("taken", "");
        var folderAndFile = (PatchFileEntry[])
            [
                new("taken", 0, Hash.Of([])),
                world.Publish("taken/a", "new"u8.ToArray(), compressed),
                world.Publish("b", "old"u8.ToArray(), compressed: false),
            ];
        world.PublishList(PatchList.Write(folderAndFile));

        Update(Check());
        Assert.Equal([ErrorType.NotWritable], errors);
        Assert.Single(world.Requests);
        Assert.Equal("old", world.LocalText("b"));
    }

    [Fact]
    public void Compressed_content_of_another_length_is_corrupt()
    {
        var entry = world.Publish("a", "content"u8.ToArray(), compressed: true);
        world.PublishList(PatchList.Write([entry with { FileSize = 8 }]));
        Update(Check());
        Assert.Equal((ErrorType.NetworkError, null), (errors.Single(), world.LocalText("a")));
    }

    [Fact]
    public void One_file_is_fetched_when_it_is_asked_for()
    {
        world.Publish(("Music/CN/a.opus", "a song"));
        var system = Check();
        world.Requests.Clear();
        for (int i = 0; i < 2; i++)
        {
            string? song = null;
            system.StartPatchSingleFile(
                system.GetPatchEntry("Music/CN/a.opus"),
                file => song = Encoding.UTF8.GetString(file.Bytes!),
                (_, type) => errors.Add(type)
            );
            world.RunUntil(() => song == "a song");
        }
        Assert.Single(world.Requests);

        system.StartPatchSingleFile(system.GetPatchEntry("none"), _ => successes++, (_, type) => errors.Add(type));
        Assert.Equal((ErrorType.InvalidEntry, 0), (errors.Single(), successes));
    }

    /// <summary>Two screens may want the same song's preview.</summary>
    [Fact]
    public void A_file_that_two_ask_for_at_once_reaches_both()
    {
        world.Publish(("Music/CN/a.opus", "a song"));
        var system = Check();
        world.Requests.Clear();
        var songs = new List<string>();
        for (int i = 0; i < 2; i++)
            system.StartPatchSingleFile(
                system.GetPatchEntry("Music/CN/a.opus"),
                file => songs.Add(Encoding.UTF8.GetString(file.Bytes!)),
                (_, type) => errors.Add(type)
            );
        world.RunUntil(() => songs.Count + errors.Count == 2);
        Assert.Equal(["a song", "a song"], songs);
        Assert.Single(world.Requests);
    }
}
