/*
 * Tests PatchSystem, which compares the game's local files with the server's patch list and
 * downloads what differs. A test publishes files through the fixture, calls Check to read and
 * compare the list, and passes the returned system to Update to transfer the files. Both run
 * frames until their routine has ended, whether it succeeded or not. The results of successive
 * systems collect in errors, progress and successes, so assertions count over the whole test.
 * Several tests damage files or hold back replies between the two steps.
 */
using System.Text;
using Velmora.Data;
using static Velmora.PatchSystem;

namespace Velmora.Tests;

public sealed class PatchSystemTests : IDisposable
{
    /// <summary>
    /// The name in the game's folder. The server offers the same list with ".lz4" appended.
    /// </summary>
    const string ListName = "patch_new_android.csv";

    readonly PatchFixture fixture = new();
    readonly List<ErrorType> errors = [];
    readonly List<float> progress = [];
    int successes;

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// Compares without downloading anything. With readFiles, contents are compared as well;
    /// without it, a damaged file of the right length goes unnoticed.
    /// </summary>
    PatchSystem Check(bool readFiles = false)
    {
        var system = new PatchSystem
        {
            OnError = errors.Add,
            OnSuccess = () => successes++,
            OnProgress = progress.Add,
        };
        system.Initialize(fixture.Url, "VL2/Patch");
        var check = system.StartCheckPatchList(readFiles);
        fixture.RunUntil(() => check.IsDone);
        return system;
    }

    void Update(PatchSystem system)
    {
        // Removes the request for the list, so that afterwards the queue holds only the files
        // requested by the update.
        fixture.Requests.Clear();
        var update = system.StartPatch();
        fixture.RunUntil(() => update.IsDone);
    }

    /// <summary>
    /// Files with even numbers are published compressed: "Table/2.fpk*" becomes a compressed
    /// "Table/2.fpk", while "Table/1.fpk" stays plain.
    /// </summary>
    static (string, string)[] TwelveFiles =>
        [.. Enumerable.Range(1, 12).Select(i => ($"Table/{i}.fpk{(i % 2 == 0 ? "*" : "")}", $"content of {i}"))];

    [Fact]
    public void Changed_files_are_downloaded_five_at_a_time()
    {
        int runningRequests = 0;
        int maxRunningRequests = 0;
        var fiveAreRunning = new TaskCompletionSource();
        // The fixture marks paths below "Music/" as acquired on demand, so the song must count
        // neither for the size nor as a download.
        fixture.Publish([.. TwelveFiles, ("Music/CN/a.opus", "a song")]);

        var system = Check();
        // The size is the sum of the uncompressed lengths, even for compressed files: 9 times 12
        // and 3 times 13 bytes, which is 147.
        Assert.Equal((true, TwelveFiles.Sum(file => file.Item2.Length)), (system.IsPatchRequired, system.PatchSize));
        // Set only after the check, so that the request for the list is not counted.
        fixture.BeforeRequest = async _ =>
        {
            maxRunningRequests = Math.Max(maxRunningRequests, Interlocked.Increment(ref runningRequests));
            if (maxRunningRequests == 5)
                fiveAreRunning.TrySetResult();
            // Holds the first requests until five run at once. The time limit lets the test fail
            // by its assertion instead of hanging if there are fewer. Later requests pass at once,
            // because the task stays completed.
            await Task.WhenAny(fiveAreRunning.Task, Task.Delay(TimeSpan.FromSeconds(10)));
            await Task.Delay(20); // Leave time for a sixth request.
            Interlocked.Decrement(ref runningRequests);
            return true;
        };
        Update(system);

        Assert.Equal((1, 5, 12, 1f), (successes, maxRunningRequests, fixture.Requests.Count, progress[^1]));
        Assert.Equal(
            "content of 1|content of 12|-",
            fixture.ReadLocalTexts("Table/1.fpk", "Table/12.fpk", "Music/CN/a.opus")
        );
        Assert.All([false, true], readFiles => Assert.False(Check(readFiles).IsPatchRequired));
        Assert.Empty(errors);
    }

    [Fact]
    public void An_interrupted_update_continues_where_it_was_stopped()
    {
        fixture.Publish(TwelveFiles);
        var allowed = new SemaphoreSlim(7);
        // The list passes without using up a permit, so exactly seven files can be sent. An
        // infinite wait returns true once it gets a permit.
        fixture.BeforeRequest = async name => name.StartsWith(ListName) || await allowed.WaitAsync(Timeout.Infinite);
        // The update is deliberately not awaited, since it cannot end while the remaining requests
        // are blocked.
        Check().StartPatch();
        fixture.RunUntil(() => progress.Count == 1 + 7); // The start is reported, too.
        fixture.StartGame();
        // Collected before the second update, which would add the missing files.
        var downloadedFiles = TwelveFiles
            .Select((_, i) => $"Table/{i + 1}.fpk")
            .Where(path => fixture.ReadLocalText(path) != null)
            .ToList();

        // Far more permits than needed, because blocked requests of the killed game may take some
        // of them.
        allowed.Release(100);
        Update(Check());
        Assert.Equal(7, downloadedFiles.Count);
        Assert.Equal(5, fixture.Requests.Count);
        // Requests for compressed files end in ".lz4", which the local paths do not.
        Assert.DoesNotContain(fixture.Requests, path => downloadedFiles.Contains(path.Replace(".lz4", "")));
        Assert.Equal(1, successes);
    }

    /// <summary>The local patch list does not contain the files that the incomplete update has downloaded.</summary>
    [Fact]
    public void Returning_to_an_older_release_reverts_an_incomplete_update()
    {
        (string, string)[] old = [("a", "old"), ("b", "old")];
        fixture.Publish(old);
        Update(Check());

        fixture.Publish(("a", "new"), ("b", "new"));
        // "a" can be updated but "b" cannot, so the update fails halfway and leaves a mixture
        // behind.
        File.Delete(fixture.GetServerPath("b"));
        Update(Check());
        Assert.Equal("new|old", fixture.ReadLocalTexts("a", "b"));

        fixture.StartGame();
        fixture.Publish(old);
        // The local list equals the server's again, and "new" is as long as "old". Neither the
        // lists nor the lengths reveal that "a" has to be reverted.
        Update(Check());
        Assert.Equal("old|old", fixture.ReadLocalTexts("a", "b"));
    }

    [Fact]
    public void Damaged_files_of_the_right_length_are_repaired_after_the_local_list_was_deleted()
    {
        fixture.Publish(("a", "content"));
        Update(Check());
        // Seven characters like "content", so the length does not give the damage away.
        fixture.WriteLocal("a", "con\0\0\0\0");
        var systemWithList = Check();
        Assert.False(systemWithList.IsPatchRequired);
        systemWithList.MakePatchListCSVFile();

        PatchManager.Instance.DeletePatchList();
        var system = new PatchSystem();
        Assert.True(system.IsFirstTimePatch);
        // Without a local list the system reports a first start, and that makes this check read
        // the contents.
        Update(Check(readFiles: system.IsFirstTimePatch));
        Assert.Equal("content", fixture.ReadLocalText("a"));
    }

    [Fact]
    public void Only_damaged_downloads_are_logged_as_warnings_and_not_changed_files()
    {
        static int CountWarnings() => PatchLogger.Logs.Count(static line => line.StartsWith("Warning: Patch-CDF"));
        // The log is static and may hold warnings of other tests, so only the difference counts.
        int previousWarnings = CountWarnings();
        fixture.Publish(("a", "old"));
        Update(Check());
        fixture.Publish(("a", "new"));
        Update(Check());
        Assert.Equal(("new", previousWarnings), (fixture.ReadLocalText("a"), CountWarnings()));

        fixture.Publish(("a", "two"));
        // "bad" has the same length as the listed "two", so only the hash can expose it.
        File.WriteAllText(fixture.GetServerPath("a"), "bad");
        Update(Check());
        Assert.True(CountWarnings() > previousWarnings);
    }

    [Fact]
    public void Incomplete_files_of_a_killed_game_are_deleted()
    {
        fixture.Publish(("a", "1"));
        Update(Check());
        fixture.WriteLocal("Music/CN/song.opus.tmp", "half");
        // The check alone must remove the file; no update is started, because none is required.
        Assert.False(Check().IsPatchRequired);
        Assert.Null(fixture.ReadLocalText("Music/CN/song.opus.tmp"));
    }

    [Fact]
    public void A_failed_download_is_repeated_in_the_next_batch()
    {
        fixture.Publish(TwelveFiles);
        bool hasFailed = false;
        fixture.BeforeRequest = name =>
        {
            if (hasFailed || name != "Table/3.fpk")
                return Task.FromResult(true);
            // Set before the reply, so only the first request for this file fails.
            hasFailed = true;
            return Task.FromResult(false);
        };
        Update(Check());

        // Twelve files and one repetition make 13 requests, and the failure that was made good is
        // not reported as an error.
        Assert.Equal((1, 13, 0), (successes, fixture.Requests.Count, errors.Count));
        // The first five requests form the first batch, so the repetition must be among the sixth
        // to the tenth.
        Assert.Contains("Table/3.fpk", fixture.Requests.Skip(5).Take(5));
    }

    [Fact]
    public void An_update_that_fails_repeatedly_ends_and_keeps_the_old_files()
    {
        fixture.Publish(("a", "old"), ("gone", "stays"));
        Update(Check());
        var list = fixture.ReadLocalText(ListName);

        fixture.Publish(("a", "new"));
        File.WriteAllText(fixture.GetServerPath("a"), "bad"); // The content does not match the patch list.
        Update(Check());

        Assert.Equal([ErrorType.NetworkError], errors);
        // The file is tried three times before the update gives up.
        Assert.Equal(["a", "a", "a"], fixture.Requests);
        // "gone" is no longer listed, but it survives together with the old list, because the
        // update did not succeed.
        Assert.Equal($"old|stays|{list}", fixture.ReadLocalTexts("a", "gone", ListName));
    }

    [Fact]
    public void Unlisted_files_are_deleted_and_damaged_ones_are_repaired()
    {
        fixture.Publish(("a", "1"), ("b/c", "2"), ("d", "3"), ("e", "4"));
        Update(Check());
        // Six characters instead of one, so the quick check notices this damage. The "?" below has
        // the right length and escapes it.
        fixture.WriteLocal("d", "longer");
        fixture.WriteLocal("e", "?");
        fixture.Publish(("a", "1"), ("d", "3"), ("e", "4"));

        Update(Check());
        Assert.Equal("1|-|3|?", fixture.ReadLocalTexts("a", "b/c", "d", "e"));
        Assert.Equal(1, progress[^1]);

        fixture.WriteLocal("stray", "x");
        // Reading the contents finds the "?" as well, and the file that was in neither list is
        // deleted.
        Update(Check(readFiles: true));
        Assert.Equal("4|-", fixture.ReadLocalTexts("e", "stray"));
    }

    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("header\n../a,1,0123456789abcdef0123456789abcdef,0,,0,0,")]
    public void Without_a_valid_patch_list_no_file_is_changed(string? text)
    {
        fixture.Publish(("a", "1"));
        Update(Check());
        var before = fixture.ReadLocalText(ListName);

        // The rows stand for a list that is missing, one that is empty and one whose path leads
        // out of the game's folder.
        if (text == null)
            File.Delete(fixture.GetServerPath(ListName + ".lz4"));
        else
            fixture.PublishList(Encoding.UTF8.GetBytes(text));
        fixture.Requests.Clear();
        var system = Check();

        // The list is requested three times before the check reports one error.
        Assert.Equal((ErrorType.UnknownReason, 3, true), (errors.Single(), fixture.Requests.Count, system.Error));
        Assert.Equal($"1|{before}", fixture.ReadLocalTexts("a", ListName));
    }

    [Fact]
    public void Symbolic_links_are_never_followed()
    {
        File.WriteAllText(fixture.OutsideFolder + "/b", "outside");
        // The folder does not exist before the first update, and the links are placed in it.
        Directory.CreateDirectory(fixture.GetLocalPath(""));
        Directory.CreateSymbolicLink(fixture.GetLocalPath("a"), fixture.OutsideFolder);
        Directory.CreateSymbolicLink(fixture.GetLocalPath("stray"), fixture.OutsideFolder);
        // Links also take the names of the listed file and of temporary files. Writing through one
        // of them would change "b" outside, which is checked at the end.
        File.CreateSymbolicLink(fixture.GetLocalPath("c"), fixture.OutsideFolder + "/b");
        File.CreateSymbolicLink(fixture.GetLocalPath("c.tmp"), fixture.OutsideFolder + "/b");
        File.CreateSymbolicLink(fixture.GetLocalPath(ListName + ".tmp"), fixture.OutsideFolder + "/b");
        fixture.Publish(("a/b", "listed"), ("c", "listed"));

        Update(Check(readFiles: true));

        Assert.Equal((1, "listed", "listed"), (successes, fixture.ReadLocalText("a/b"), fixture.ReadLocalText("c")));
        // The links have been replaced by real files and folders, and their target is untouched.
        Assert.Equal("outside", File.ReadAllText(fixture.OutsideFolder + "/b"));
        Assert.False(Directory.Exists(fixture.GetLocalPath("stray")));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_file_can_become_a_folder_and_a_folder_can_become_a_file(bool readFiles)
    {
        fixture.Publish(("a", "1"), ("b/c/d", "2"), ("b/e", "3"), ("f", "4"));
        Update(Check());
        // The server's folder has the same conflict: "a" cannot be a file and a folder at once.
        // Publish creates the folder again.
        Directory.Delete(Path.GetDirectoryName(fixture.GetServerPath("a"))!, recursive: true);
        fixture.Publish(("a/x/y", "5"), ("a/z", "6"), ("b", "7"), ("f", "4"));
        Update(Check(readFiles));
        // One success for each of the two updates. "f" is the same in both releases and must
        // survive the change.
        Assert.Equal((2, "5|6|7|4"), (successes, fixture.ReadLocalTexts("a/x/y", "a/z", "b", "f")));
        Assert.False(Check(readFiles: true).IsPatchRequired);
        Assert.Empty(errors);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_file_that_cannot_be_written_stops_the_update_immediately(bool compressed)
    {
        fixture.Publish(("b", "old"));
        Update(Check());
        fixture.WriteLocal("taken", "");
        // The list contradicts itself: "taken" is an empty file, and also the folder of "taken/a".
        // The local "taken" already matches its entry, so the folder for "a" cannot be created.
        var folderAndFile = (PatchFileEntry[])
            [
                new("taken", 0, Hash.Compute([])),
                fixture.Publish("taken/a", "new"u8.ToArray(), compressed),
                fixture.Publish("b", "old"u8.ToArray(), compressed: false),
            ];
        fixture.PublishList(PatchList.Write(folderAndFile));

        Update(Check());
        Assert.Equal([ErrorType.NotWritable], errors);
        // A single request shows that, unlike a damaged download, this error is not tried again.
        Assert.Single(fixture.Requests);
        Assert.Equal("old", fixture.ReadLocalText("b"));
    }

    [Fact]
    public void Compressed_content_with_the_wrong_length_is_rejected()
    {
        var entry = fixture.Publish("a", "content"u8.ToArray(), compressed: true);
        // The content has 7 bytes and its hashes stay correct; only the listed length of 8 is
        // wrong.
        fixture.PublishList(PatchList.Write([entry with { FileSize = 8 }]));
        Update(Check());
        Assert.Equal((ErrorType.NetworkError, null), (errors.Single(), fixture.ReadLocalText("a")));
    }

    [Fact]
    public void A_single_file_is_downloaded_on_demand()
    {
        fixture.Publish(("Music/CN/a.opus", "a song"));
        var system = Check();
        fixture.Requests.Clear();
        // The first round downloads the song and the second one takes the local copy, so only one
        // request is made in total.
        for (int i = 0; i < 2; i++)
        {
            string? song = null;
            system.StartPatchSingleFile(
                system.GetPatchEntry("Music/CN/a.opus"),
                file => song = Encoding.UTF8.GetString(file.Bytes!),
                (_, type) => errors.Add(type)
            );
            fixture.RunUntil(() => song == "a song");
        }
        Assert.Single(fixture.Requests);

        system.StartPatchSingleFile(system.GetPatchEntry("none"), _ => successes++, (_, type) => errors.Add(type));
        // No frame has run since the call, so an unknown entry is reported immediately. The count
        // of 0 also shows that a check alone is no success.
        Assert.Equal((ErrorType.InvalidEntry, 0), (errors.Single(), successes));
    }

    /// <summary>For example, two screens may request the preview of the same song.</summary>
    [Fact]
    public void Simultaneous_requests_for_a_file_share_one_download()
    {
        fixture.Publish(("Music/CN/a.opus", "a song"));
        var system = Check();
        fixture.Requests.Clear();
        var songs = new List<string>();
        // Both requests start before a frame runs, so the second one meets a download that has not
        // been completed.
        for (int i = 0; i < 2; i++)
            system.StartPatchSingleFile(
                system.GetPatchEntry("Music/CN/a.opus"),
                file => songs.Add(Encoding.UTF8.GetString(file.Bytes!)),
                (_, type) => errors.Add(type)
            );
        // Errors count too, so that a failure ends the wait and shows up in the comparison below.
        fixture.RunUntil(() => songs.Count + errors.Count == 2);
        Assert.Equal(["a song", "a song"], songs);
        Assert.Single(fixture.Requests);
    }
}
