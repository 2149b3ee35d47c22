using System.Net.NetworkInformation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.PatchProgressMessageType;

namespace Velmora.Tests;

public sealed class PatcherTests : IDisposable
{
    const string Pack = "InstallPack/android/";

    readonly PatchWorld world = new();
    readonly (string, int) version = (VL2Settings.BundleVersion, VL2Settings.VersionCode);

    public PatcherTests()
    {
        (VL2Settings.BundleVersion, VL2Settings.VersionCode) = ("1.0", 7);
        PatchManager.Instance.FileServerUrl = world.Url;
        Install(("Table/a.fpk", "a"), ("Table/b.fpk", "b"));
        world.Publish(("Table/a.fpk", "a"), ("Table/b.fpk", "b"), ("Table/c.fpk", "new"));
    }

    public void Dispose()
    {
        (VL2Settings.BundleVersion, VL2Settings.VersionCode) = version;
        world.Dispose();
    }

    void Install(params (string Path, string Content)[] files)
    {
        foreach (var (path, content) in files)
            world.WriteBuiltIn(Pack + path, content);
        world.WriteBuiltIn(
            Pack + "InstallPack.vl2a",
            "# made with the game\r\n.hidden\n" + string.Join('\n', files.Select(file => Pack + file.Path))
        );
    }

    Reporter Run(bool answer = true)
    {
        world.Requests.Clear();
        var reporter = new Reporter(answer);
        new Patcher { Reporter = reporter }.StartPatch();
        world.RunUntil(() => reporter.IsOver || Machine.Device is MemoryDevice { HasQuit: true });
        return reporter;
    }

    [Fact]
    public void Installs_then_fetches_the_rest_then_has_nothing_to_do()
    {
        var first = Run();
        Assert.Equal([CheckingVersion, Installing, UpdatingResource, UpdateComplete, LoadingResource], first.Messages);
        Assert.Equal((3L, true), (first.Asked, first.IsComplete));
        Assert.Equal(["patch_new_android.csv.lz4", "Table/c.fpk"], world.Requests);
        Assert.Equal("a|b|new|1.0+7", world.LocalTexts("Table/a.fpk", "Table/b.fpk", "Table/c.fpk", "Version.dat"));

        var second = Run();
        Assert.Equal([CheckingVersion, Installing, LatestVersion, LoadingResource, LoadingResource], second.Messages);
        Assert.Equal((null, 1), (second.Asked, world.Requests.Count));
    }

    [Fact]
    public void A_new_version_is_installed_again_also_when_that_broke_off()
    {
        Run();
        VL2Settings.BundleVersion = "1.1";
        Install(("Table/a.fpk", "A"), ("Table/b.fpk", "B"));
        world.Publish(("Table/a.fpk", "A"), ("Table/b.fpk", "B"), ("Table/c.fpk", "new"));

        new Patcher { Reporter = new Reporter(true) }.StartPatch(); // the game is ended in its first frame
        world.StartGame();
        Assert.Equal("1.0+7", world.LocalText("Version.dat"));

        var reporter = Run();
        Assert.Equal(
            [CheckingVersion, Installing, Installing, LatestVersion, LoadingResource, LoadingResource],
            reporter.Messages
        );
        Assert.Equal("A|B|1.1+7", world.LocalTexts("Table/a.fpk", "Table/b.fpk", "Version.dat"));
    }

    [Fact]
    public void Whoever_refuses_the_download_leaves_the_game()
    {
        var reporter = Run(answer: false);
        Assert.Equal((3L, false), (reporter.Asked, reporter.IsOver));
        Assert.Null(world.LocalText("Table/c.fpk"));
    }

    [Fact]
    public void An_error_is_told_and_nothing_is_complete()
    {
        File.Delete(world.Served("Table/c.fpk"));
        var reporter = Run();
        Assert.Equal((PatchSystem.ErrorType.NetworkError, false), (reporter.Errors.Single(), reporter.IsComplete));
    }

    [Fact]
    public void A_data_folder_that_cannot_be_made_is_told()
    {
        File.WriteAllText(Machine.Resources.PlayerFolder, "a file");
        Assert.Equal(PatchSystem.ErrorType.NotWritable, Run().Errors.Single());
    }

    [Fact]
    public void Every_line_of_the_install_list_counts_in_the_progress()
    {
        var files = Enumerable.Range(1, 70).Select(i => ($"Table/{i}", $"{i}")).ToArray();
        Install(files);
        world.Publish(files);
        var reporter = Run();
        Assert.True(reporter.IsComplete);
        Assert.Null(reporter.Asked);
        Assert.Equal(72, reporter.Progress.Where(part => part > 0).Distinct().Count());
        Assert.Equal("1|70", world.LocalTexts("Table/1", "Table/70"));
    }

    [Fact]
    public void The_size_of_a_large_download_stays_positive()
    {
        var report = new Report();
        PerformanceLogger.Report = report;
        PerformanceLogger.SendPerformanceLog("_PATCH", false, 5L << 30, 1L << 40);
        world.RunUntil(() => report.Sent != null);
        PerformanceLogger.Report = null;
        Assert.Equal(("_PATCH", "NORMAL", int.MaxValue, int.MaxValue), report.Sent);
    }

    [Theory]
    [InlineData("NONE", NetworkInterfaceType.Loopback)]
    [InlineData("CELLULAR", NetworkInterfaceType.Loopback, NetworkInterfaceType.Wwanpp)]
    [InlineData("WIFI", NetworkInterfaceType.Wwanpp, NetworkInterfaceType.Ethernet)]
    public void A_report_names_the_network(string name, params NetworkInterfaceType[] adapters) =>
        Assert.Equal(name, PerformanceLogger.NetworkOf(adapters));

    sealed class Report : IDownloadReport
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

    sealed class Reporter(bool answer) : IPatchReporter
    {
        public List<PatchProgressMessageType> Messages { get; } = [];
        public List<PatchSystem.ErrorType> Errors { get; } = [];
        public List<float> Progress { get; } = [];
        public long? Asked { get; private set; }
        public bool IsComplete { get; private set; }
        public bool IsOver => IsComplete || Errors.Count > 0;

        public void OnPatchSuccess() { }

        public void OnPatchError(PatchSystem.ErrorType errorType) => Errors.Add(errorType);

        public void OnPatchProgress(float progress) => Progress.Add(progress);

        public void OnPatchMessage(PatchProgressMessageType messageType, int step) => Messages.Add(messageType);

        public void OnPatchComplete() => IsComplete = true;

        public void ShowStartPatchPopup(long downloadBytes, Action<bool> callback)
        {
            Asked = downloadBytes;
            callback(answer);
        }
    }
}
