/*
 * Runs the patcher against the file server of a fixture and checks what it installs, downloads and
 * reports. The constructor sets the version 1.0+7, writes a built-in pack with two files and
 * publishes these two plus a third, so by default one file is left to download. Run starts a patch
 * and steps the game until the nested Reporter sees an end or the game quits. The tests then
 * compare the reporter's records, the requests to the server and the local files. Separate tests
 * cover the values that PerformanceLogger reports.
 */
using System.Net.NetworkInformation;
using Orrik.Host;
using static Velmora.PatchProgressMessageType;

namespace Velmora.Tests;

public sealed class PatcherTests : IDisposable
{
    const string Pack = "InstallPack/android/";

    readonly PatchFixture fixture = new();
    /// <summary>
    /// Field initializers run before the body of the constructor, so this holds the version from
    /// before the constructor overwrites the static settings. Dispose puts it back for other tests.
    /// </summary>
    readonly (string, int) originalVersion = (VL2Settings.BundleVersion, VL2Settings.VersionCode);

    public PatcherTests()
    {
        VL2Settings.BundleVersion = "1.0";
        VL2Settings.VersionCode = 7;
        PatchManager.Instance.FileServerUrl = fixture.Url;
        Install(("Table/a.fpk", "a"), ("Table/b.fpk", "b"));
        // Table/c.fpk is missing from the built-in pack, so it has to come from the server. Its
        // content "new" has 3 bytes, which is the download size that the tests expect.
        fixture.Publish(("Table/a.fpk", "a"), ("Table/b.fpk", "b"), ("Table/c.fpk", "new"));
    }

    public void Dispose()
    {
        (VL2Settings.BundleVersion, VL2Settings.VersionCode) = originalVersion;
        fixture.Dispose();
    }

    void Install(params (string Path, string Content)[] files)
    {
        foreach (var (path, content) in files)
            fixture.WriteBuiltIn(Pack + path, content);
        // The list mixes both kinds of line endings and begins with a comment and a hidden name,
        // neither of which is a file of the pack. Two files therefore give four lines. A later
        // call writes the list anew, but doesn't delete files that only an earlier call named.
        fixture.WriteBuiltIn(
            Pack + "InstallPack.vl2a",
            "# made with the game\r\n.hidden\n" + string.Join('\n', files.Select(file => Pack + file.Path))
        );
    }

    Reporter Run(bool acceptsDownload = true)
    {
        // Without this, the requests of an earlier run in the same test would be counted again.
        fixture.Requests.Clear();
        var reporter = new Reporter(acceptsDownload);
        new Patcher { Reporter = reporter }.StartPatch();
        // A declined download neither completes nor reports an error, so IsOver stays false and
        // only the quit of the device ends the wait.
        fixture.RunUntil(() => reporter.IsOver || Platform.Device is MemoryDevice { HasQuit: true });
        return reporter;
    }

    [Fact]
    public void The_first_start_installs_and_updates_and_the_second_one_changes_nothing()
    {
        var first = Run();
        Assert.Equal([CheckingVersion, Installing, UpdatingResource, UpdateComplete, LoadingResource], first.Messages);
        Assert.Equal((3L, true), (first.RequestedBytes, first.IsComplete));
        // The files a and b are the same in the pack and on the server, so only the patch list and
        // c are requested.
        Assert.Equal(["patch_new_android.csv.lz4", "Table/c.fpk"], fixture.Requests);
        Assert.Equal(
            "a|b|new|1.0+7",
            fixture.ReadLocalTexts("Table/a.fpk", "Table/b.fpk", "Table/c.fpk", "Version.dat")
        );

        var second = Run();
        Assert.Equal([CheckingVersion, Installing, LatestVersion, LoadingResource, LoadingResource], second.Messages);
        // Null means that the popup never asked for a download. The single request shows that a
        // start without changes still contacts the server once.
        Assert.Equal((null, 1), (second.RequestedBytes, fixture.Requests.Count));
    }

    [Fact]
    public void The_installation_of_a_new_version_is_repeated_if_it_was_interrupted()
    {
        Run();
        VL2Settings.BundleVersion = "1.1";
        // The new contents differ from the installed ones only in case, so reading A and B at the
        // end proves that the pack was installed again over the old files.
        Install(("Table/a.fpk", "A"), ("Table/b.fpk", "B"));
        fixture.Publish(("Table/a.fpk", "A"), ("Table/b.fpk", "B"), ("Table/c.fpk", "new"));

        // The routine is advanced by hand for a single step, which leaves the patch suspended in
        // the middle as if the process had ended there.
        using var patch = new Patcher { Reporter = new Reporter(acceptsDownload: true) }.StartPatchProcessCo();
        Assert.True(patch.MoveNext());
        fixture.StartGame(); // The game is killed when the installation begins.
        // The old version must still be recorded at this point. If the new one were written before
        // the files are installed, the next start would take the installation for finished and
        // keep the old files.
        Assert.Equal("1.0+7", fixture.ReadLocalText("Version.dat"));

        var reporter = Run();
        Assert.Equal(
            [CheckingVersion, Installing, Installing, LatestVersion, LoadingResource, LoadingResource],
            reporter.Messages
        );
        Assert.Equal("A|B|1.1+7", fixture.ReadLocalTexts("Table/a.fpk", "Table/b.fpk", "Version.dat"));
    }

    [Fact]
    public void Declining_the_download_quits_the_game()
    {
        var reporter = Run(acceptsDownload: false);
        // The size shows that the popup did appear, and IsOver is false because Run ended through
        // the quit of the game.
        Assert.Equal((3L, false), (reporter.RequestedBytes, reporter.IsOver));
        Assert.Null(fixture.ReadLocalText("Table/c.fpk"));
    }

    [Fact]
    public void A_failed_download_is_reported_and_the_update_does_not_complete()
    {
        // The published list still names the file, so the patcher requests it and fails only at
        // the download itself.
        File.Delete(fixture.GetServerPath("Table/c.fpk"));
        var reporter = Run();
        Assert.Equal((PatchSystem.ErrorType.NetworkError, false), (reporter.Errors.Single(), reporter.IsComplete));
    }

    [Fact]
    public void A_data_folder_that_cannot_be_created_is_reported()
    {
        // A file now occupies the path of the player's folder, so no folder can be created there.
        File.WriteAllText(Platform.Resources.PlayerFolder, "a file");
        Assert.Equal(PatchSystem.ErrorType.NotWritable, Run().Errors.Single());
    }

    [Fact]
    public void Every_line_of_the_install_list_advances_the_progress()
    {
        var files = Enumerable.Range(1, 70).Select(i => ($"Table/{i}", $"{i}")).ToArray();
        Install(files);
        // Publishing the same files as the pack leaves nothing to download, so the counted
        // progress isn't mixed with that of a download.
        fixture.Publish(files);
        var reporter = Run();
        Assert.True(reporter.IsComplete);
        Assert.Null(reporter.RequestedBytes);
        // The list also has a comment and the name of a hidden file.
        Assert.Equal(70 + 2, reporter.Progress.Where(progress => progress > 0).Distinct().Count());
        Assert.Equal("1|70", fixture.ReadLocalTexts("Table/1", "Table/70"));
    }

    [Fact]
    public void The_reported_size_of_a_huge_download_does_not_overflow()
    {
        var report = new Report();
        PerformanceLogger.Reporter = report;
        // The size is 5368709120 bytes and the time 1099511627776, both above int.MaxValue, which
        // is 2147483647. A plain cast to int would give 1073741824 and 0, whereas the report must
        // contain the maximum for both.
        PerformanceLogger.SendPerformanceLog(
            "_PATCH",
            isSecureConn: false,
            downloadSize: 5L << 30,
            downloadTime: 1L << 40
        );
        // The report doesn't have to arrive within the call, so the game runs until Sent is set.
        fixture.RunUntil(() => report.Sent != null);
        PerformanceLogger.Reporter = null;
        Assert.Equal(("_PATCH", "NORMAL", int.MaxValue, int.MaxValue), report.Sent);
    }

    /// <summary>
    /// A loopback adapter doesn't count as a connection, and Ethernet takes precedence over a
    /// cellular adapter, even if that comes first in the list.
    /// </summary>
    [Theory]
    [InlineData("NONE", NetworkInterfaceType.Loopback)]
    [InlineData("CELLULAR", NetworkInterfaceType.Loopback, NetworkInterfaceType.Wwanpp)]
    [InlineData("WIFI", NetworkInterfaceType.Wwanpp, NetworkInterfaceType.Ethernet)]
    public void Reports_contain_the_type_of_the_network(string name, params NetworkInterfaceType[] adapters) =>
        Assert.Equal(name, PerformanceLogger.GetNetworkType(adapters));

    sealed class Report : IDownloadReporter
    {
        public (string, string, int, int)? Sent { get; private set; }

        public void SetFileDownLoadTime(
            string network,
            string type,
            string ip,
            string fileName,
            int fileSize,
            int milliseconds
        ) => Sent = (fileName, type, fileSize, milliseconds);
    }

    sealed class Reporter(bool acceptsDownload) : IPatchReporter
    {
        public List<PatchProgressMessageType> Messages { get; } = [];
        public List<PatchSystem.ErrorType> Errors { get; } = [];
        public List<float> Progress { get; } = [];
        /// <summary>
        /// Stays null unless the popup is shown, which tells a patch without a download from one
        /// that asks for it.
        /// </summary>
        public long? RequestedBytes { get; private set; }
        public bool IsComplete { get; private set; }
        /// <summary>
        /// Covers success and failure but not a declined download, which Run detects by the device.
        /// </summary>
        public bool IsOver => IsComplete || Errors.Count > 0;

        public void OnPatchSuccess() { }

        public void OnPatchError(PatchSystem.ErrorType errorType) => Errors.Add(errorType);

        public void OnPatchProgress(float progress) => Progress.Add(progress);

        public void OnPatchMessage(PatchProgressMessageType messageType, int step) => Messages.Add(messageType);

        public void OnPatchComplete() => IsComplete = true;

        public void ShowStartPatchPopup(long downloadBytes, Action<bool> callback)
        {
            // The size is stored before the answer, because the callback may continue the patch or
            // quit the game at once.
            RequestedBytes = downloadBytes;
            callback(acceptsDownload);
        }
    }
}
