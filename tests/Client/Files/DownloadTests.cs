/*
 * Tests downloads by web address, of songs and previews, and of voice packs, from the request to
 * the callback that reports the outcome. PatchFixture supplies a running game and a local file
 * server; some tests swap its web client for ScriptedHttp. Callbacks append short texts to the
 * events list, and WaitForEvent runs frames until one arrives, so a test compares plain strings.
 * Song and preview tests must call Publish first, which puts a patch list on the server and lets
 * PatchManager read it.
 */
using System.Text;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class DownloadTests : IDisposable
{
    const string Address = "http://pictures.example/banner/a.png";

    readonly PatchFixture fixture = new();
    /// <summary>
    /// Field initializers run in textual order, so the fixture has already started the game host
    /// when this object is created in it.
    /// </summary>
    readonly DownloadManager downloads = Template.Create<DownloadManager>();
    readonly FakeMusicLoader musicLoader = new();
    readonly List<string> events = [];

    /// <summary>
    /// Music is static, so the fake set here is visible to the whole process until Dispose clears
    /// it.
    /// </summary>
    public DownloadTests() => DownloadManager.Music = musicLoader;

    public void Dispose()
    {
        DownloadManager.Music = null;
        fixture.Dispose();
    }

    /// <summary>Pretends to load every file that exists, and records the calls.</summary>
    sealed class FakeMusicLoader : IMusicLoader
    {
        public List<string> Played { get; } = [];
        public List<string> Loaded { get; } = [];

        /// <summary>
        /// The chosen callback runs before this method returns, so a test needs no extra frame for
        /// the loading itself.
        /// </summary>
        public void LoadIngameMusicAsync(string filePath, string name, Action complete, Action fail) =>
            (File.Exists(filePath) ? complete : fail)();

        /// <summary>
        /// The name is recorded before the outcome is known, so failed attempts count as loads too.
        /// </summary>
        public void LoadPreviewMusicAsync(string filePath, string name, Action complete, Action fail)
        {
            Loaded.Add(name);
            LoadIngameMusicAsync(filePath, name, complete, fail);
        }

        /// <summary>
        /// Answering false keeps a caller from skipping the load because of an earlier one.
        /// </summary>
        public bool IsPreviewMusicLoaded(string name) => false;

        public void PlayPreviewBGM(string name) => Played.Add(name);

        /// <summary>
        /// Stops go into the same list as plays, so one comparison covers their order and number. A
        /// stop that resumes the lobby music reads "stop True".
        /// </summary>
        public void StopPreviewBGM(bool resumeLobbyMusic) => Played.Add($"stop {resumeLobbyMusic}");
    }

    /// <summary>
    /// Returns the one event that the action causes. If the callback runs inside start, no frame is
    /// needed. Single throws when two events have arrived by then, which catches a callback that is
    /// called twice.
    /// </summary>
    string WaitForEvent(Action start)
    {
        events.Clear();
        start();
        fixture.RunUntil(() => events.Count > 0);
        return events.Single();
    }

    /// <summary>
    /// Success gives the file's text and failure gives "error " plus the message, so one string
    /// tells both cases apart.
    /// </summary>
    string Download(string url = Address) =>
        WaitForEvent(() =>
            downloads.LoadFileFromUrl(
                url,
                error => events.Add("error " + error),
                (_, bytes, _) => events.Add(Encoding.UTF8.GetString(bytes))
            )
        );

    /// <summary>
    /// The cached file contains "old", whose hash is 149603E6C03516362A8DA23F624DB945. The parameters are the hash and
    /// the length that the server reports for its current file.
    /// </summary>
    [Theory]
    [InlineData(200, "149603E6C03516362A8DA23F624DB945", "3", "old", false)]
    [InlineData(200, "149603e6c03516362a8da23f624db945", "4", "new", true)]
    [InlineData(200, "22af645d1859cb5ca6da0c484f1f37ea", "3", "new", true)]
    [InlineData(200, null, "3", "new", true)]
    [InlineData(200, "149603e6c03516362a8da23f624db945", null, "new", true)]
    [InlineData(304, "149603e6c03516362a8da23f624db945", "3", "error 304 NotModified", false)]
    public void A_cached_file_is_used_while_the_server_has_the_same_version(
        int status,
        string? etag,
        string? length,
        string result,
        bool isDownloaded
    )
    {
        // The first download fills the cache. HEAD gets an empty reply without headers, and the
        // other request gets the content.
        var http = new ScriptedHttp
        {
            Reply = static request =>
                new HttpResponse().Complete(200, request.Method == "HEAD" ? [] : "old"u8.ToArray()),
        };
        Platform.Http = http;
        Assert.Equal("old", Download());

        var headers = new Dictionary<string, string>();
        if (etag != null)
            headers["ETag"] = $"\"{etag}\"";
        if (length != null)
            headers["Content-Length"] = length;
        // GET now answers "new", so the resulting text shows whether it came from the server or
        // from the cache.
        http.Reply = request =>
            request.Method == "HEAD"
                ? new HttpResponse().Complete(status, [], headers)
                : new HttpResponse().Complete(200, "new"u8.ToArray());
        // Forgets the requests of the first download, whose GET would otherwise make the last
        // assertion meaningless.
        http.Sent.Clear();
        // The hash matches in either letter case, but the length must match as well: the right
        // hash with length 4 instead of 3 leads to a GET. A missing header also leads to a GET,
        // while status 304 is reported as an error without one.
        Assert.Equal(result, Download());
        Assert.Equal(isDownloaded, http.Sent.Any(request => request.Method == "GET"));
    }

    [Fact]
    public void A_file_is_downloaded_even_if_it_cannot_be_cached()
    {
        Platform.Http = new ScriptedHttp { Reply = static _ => new HttpResponse().Complete(200, "old"u8.ToArray()) };
        // WriteAllText does not create folders, so the root has to exist before a file can block
        // the place of the temporary folder inside it.
        Directory.CreateDirectory(PathHelper.DocumentRootPath);
        File.WriteAllText(PathHelper.DocumentRootPath + PathHelper.TempSubPath, "a file in the folder's place");
        Assert.Equal("old", Download());
    }

    [Theory]
    [InlineData("", "error url is null or empty!!")]
    [InlineData("file:///etc/hostname", "error The address is neither http nor https.")]
    public void Only_web_addresses_are_downloaded(string url, string result) => Assert.Equal(result, Download(url));

    [Fact]
    public void Images_of_the_real_server_are_downloaded_once()
    {
        // The images folder lies beside the patch folder. GetServerPath("x") is used only to find,
        // and create, the latter.
        var file = Path.Combine(
            Path.GetDirectoryName(fixture.GetServerPath("x"))!,
            $"../{ContentFolders.ImagesName}/banner/a.png"
        );
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, "old"u8.ToArray());
        for (int i = 0; i < 2; i++)
            Assert.Equal("old", Download(fixture.Url + "/images/banner/a.png"));

        // The first call requests the hash and then the file, the second one only the hash.
        Assert.Equal(3, fixture.Requests.Count);
        // The same address delivers the bytes "old", which are no image, so the texture request
        // must fail although the file itself can be downloaded.
        Assert.Equal(
            "no picture",
            WaitForEvent(() =>
                downloads.LoadTextureFromUrl(
                    fixture.Url + "/images/banner/a.png",
                    _ => events.Add("picture"),
                    _ => events.Add("no picture")
                )
            )
        );
    }

    /// <summary>
    /// Publishes files and lets the game read their list, without downloading the files. The
    /// requests of the check are cleared, so tests count only what they cause afterwards.
    /// </summary>
    void Publish(params (string Path, string Content)[] files)
    {
        fixture.Publish(files);
        PatchManager.Instance.FileServerUrl = fixture.Url;
        PatchManager.Instance.Initialize();
        var check = PatchManager.Instance.StartCheckPatchList(makeExistingEntry: false);
        fixture.RunUntil(() => check.IsDone);
        fixture.Requests.Clear();
    }

    /// <summary>
    /// Returns "loaded" or "failed". The progress callback also checks that the reported size is
    /// neither zero nor far beyond these tiny files.
    /// </summary>
    string LoadSong(string name) =>
        WaitForEvent(() =>
            Routine.Start(
                downloads.LoadMusicFile(
                    name,
                    (size, _) => Assert.InRange(size, 1, 100),
                    () => events.Add("loaded"),
                    () => events.Add("failed")
                )
            )
        );

    [Fact]
    public void Songs_are_loaded_from_the_folder_of_the_country_or_from_the_common_one()
    {
        var nation = DownloadManager.RegNation;
        Publish(
            ("Music/all.opus", "la"),
            ($"Music/{nation}/own.opus", "la"),
            ("Music/own.opus", "other"),
            ("Table/x.fpk", "x")
        );
        // The calls run from left to right, which fixes the order of the requests below. A song
        // that is not in the list fails without a request.
        Assert.Equal(("loaded", "loaded", "failed"), (LoadSong("all"), LoadSong("own"), LoadSong("nobody's")));
        Assert.Equal(["Music/all.opus", $"Music/{nation}/own.opus"], fixture.Requests);
        fixture.BeforeRequest = static _ => Task.FromResult(false);
        // Without its local copy the song needs the server, which now refuses to send it.
        File.Delete(fixture.GetLocalPath("Music/all.opus"));
        Assert.Equal("failed", LoadSong("all"));
    }

    [Fact]
    public void The_download_of_a_preview_does_not_change_the_figures_of_a_song()
    {
        Publish(("Music/song.opus", "la la la"), ("Preview/other.opus", "la"));
        // Holds back the song on the server until the preview has been loaded completely.
        var isAllowed = new TaskCompletionSource<bool>();
        fixture.BeforeRequest = name => name.StartsWith("Music/") ? isAllowed.Task : Task.FromResult(true);
        long? downloadedSize = null;
        Routine.Start(downloads.LoadMusicFile("song", (size, _) => downloadedSize = size, null, null));
        // The server notes a request before it waits, so a count of 1 means that the song's
        // download is under way.
        fixture.RunUntil(() => fixture.Requests.Count == 1);
        WaitForEvent(() => Routine.Start(downloads.LoadPreviewMusicFile("other", () => events.Add("loaded"), null)));
        isAllowed.SetResult(true);
        fixture.RunUntil(() => downloadedSize != null);
        // The song has 8 bytes and the preview 2, so a mix-up of the two would show here.
        Assert.Equal("la la la".Length, downloadedSize);
    }

    [Theory]
    [InlineData(false, "song")]
    [InlineData(true, "stop True")]
    public void A_preview_is_played_unless_it_was_stopped_during_its_download(bool stopped, string played)
    {
        Publish(("Music/Preview.opus", "la"), ("Preview/song.opus", "la"));
        OnDemandPreviewBGMPlayer.PlayPreviewBGM("song", null);
        // No frame runs between the two calls, so the stop precedes the game's handling of the
        // finished download.
        if (stopped)
            OnDemandPreviewBGMPlayer.StopPreviewBGM();
        fixture.RunUntil(() => File.Exists(fixture.GetLocalPath("Preview/song.opus")));
        fixture.RunUntil(() => musicLoader.Played.Count > 0);
        fixture.RunFrames(20); // The game has time for a wrong second call.
        Assert.Equal([played], musicLoader.Played);
        // This comes after the assertion, because the stop would add another entry to the list.
        OnDemandPreviewBGMPlayer.StopPreviewBGM();
    }

    /// <summary>
    /// Only one preview is kept in memory, so loading the late one would stop the one that is playing.
    /// </summary>
    [Fact]
    public void A_preview_is_not_loaded_if_another_one_was_requested_during_its_download()
    {
        Publish(("Preview/slow.opus", "la"), ("Preview/quick.opus", "la"));
        var isAllowed = new TaskCompletionSource<bool>();
        fixture.BeforeRequest = name => name.Contains("slow") ? isAllowed.Task : Task.FromResult(true);
        OnDemandPreviewBGMPlayer.PlayPreviewBGM("slow", null);
        OnDemandPreviewBGMPlayer.PlayPreviewBGM("quick", null);
        fixture.RunUntil(() => musicLoader.Played.Count > 0);
        isAllowed.SetResult(true);
        // The late file is still saved; only its loading and playing must not happen, and the
        // following frames give that a chance.
        fixture.RunUntil(() => File.Exists(fixture.GetLocalPath("Preview/slow.opus")));
        fixture.RunFrames(20);
        Assert.Equal(("quick", "quick"), (musicLoader.Loaded.Single(), musicLoader.Played.Single()));
        OnDemandPreviewBGMPlayer.StopPreviewBGM();
    }

    [Fact]
    public void The_voices_of_a_story_are_mounted()
    {
        // Turns the three outcomes into words: a negative id means that the file exists but cannot
        // be mounted, and the failure callback means that there is none.
        string Mount(string name) =>
            WaitForEvent(() =>
                Routine.Start(
                    downloads.LoadScenarioVoicePackageFile(
                        name,
                        id => events.Add(id < 0 ? "broken" : "mounted"),
                        () => events.Add("missing")
                    )
                )
            );

        var pack = new PackWriter();
        pack.Add("hello.opus", [1]);
        // The packs are written straight into the game's folder, so no patch list or server takes
        // part.
        var folder = Path.GetDirectoryName(fixture.GetLocalPath($"Voice/{DownloadManager.Lanugage}/Scenario/x"))!;
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(Path.Combine(folder, "good.fpk"), pack.ToArray());
        File.WriteAllBytes(Path.Combine(folder, "bad.fpk"), [1, 2]);
        Assert.Equal(("mounted", "broken", "missing"), (Mount("good"), Mount("bad"), Mount("none")));
    }
}
