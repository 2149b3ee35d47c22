using System.Text;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class DownloadTests : IDisposable
{
    const string Address = "http://pictures.example/banner/a.png";

    readonly PatchWorld world = new();
    readonly DownloadManager downloads = Template.Create<DownloadManager>();
    readonly Player player = new();
    readonly List<string> heard = [];

    public DownloadTests() => DownloadManager.Music = player;

    public void Dispose()
    {
        DownloadManager.Music = null;
        world.Dispose();
    }

    /// <summary>Loads whatever is there, and notes what it is told to do.</summary>
    sealed class Player : IMusicLoader
    {
        public List<string> Played { get; } = [];
        public List<string> Loaded { get; } = [];

        public void LoadIngameMusicAsync(string filePath, string name, Action complete, Action fail) =>
            (File.Exists(filePath) ? complete : fail)();

        public void LoadPreviewMusicAsync(string filePath, string name, Action complete, Action fail)
        {
            Loaded.Add(name);
            LoadIngameMusicAsync(filePath, name, complete, fail);
        }

        public bool IsPreviewMusicLoaded(string name) => false;

        public void PlayPreviewBGM(string name) => Played.Add(name);

        public void StopPreviewBGM(bool resumeLobbyMusic) => Played.Add($"stop {resumeLobbyMusic}");
    }

    string Hear(Action start)
    {
        heard.Clear();
        start();
        world.RunUntil(() => heard.Count > 0);
        return heard.Single();
    }

    string Fetch(string url = Address) =>
        Hear(() =>
            downloads.LoadFileFromUrl(
                url,
                error => heard.Add("error " + error),
                (_, bytes, _) => heard.Add(Encoding.UTF8.GetString(bytes))
            )
        );

    /// <summary>
    /// What the server says of its file: the identity of "old", whose bytes were fetched before, and its length.
    /// </summary>
    [Theory]
    [InlineData(200, "149603E6C03516362A8DA23F624DB945", "3", "old", false)]
    [InlineData(200, "149603e6c03516362a8da23f624db945", "4", "new", true)]
    [InlineData(200, "22af645d1859cb5ca6da0c484f1f37ea", "3", "new", true)]
    [InlineData(200, null, "3", "new", true)]
    [InlineData(200, "149603e6c03516362a8da23f624db945", null, "new", true)]
    [InlineData(304, "149603e6c03516362a8da23f624db945", "3", "error 304 NotModified", false)]
    public void A_kept_file_is_used_while_the_server_has_the_same(
        int status,
        string? tag,
        string? length,
        string result,
        bool fetches
    )
    {
        var http = new ScriptedHttp
        {
            Reply = static request => new HttpReply().Answer(200, request.Method == "HEAD" ? [] : "old"u8.ToArray()),
        };
        Machine.Http = http;
        Assert.Equal("old", Fetch());

        var headers = new Dictionary<string, string>();
        if (tag != null)
            headers["ETag"] = $"\"{tag}\"";
        if (length != null)
            headers["Content-Length"] = length;
        http.Reply = request =>
            request.Method == "HEAD"
                ? new HttpReply().Answer(status, [], headers)
                : new HttpReply().Answer(200, "new"u8.ToArray());
        http.Sent.Clear();
        Assert.Equal(result, Fetch());
        Assert.Equal(fetches, http.Sent.Any(request => request.Method == "GET"));
    }

    [Fact]
    public void A_file_comes_even_if_it_cant_be_kept()
    {
        Machine.Http = new ScriptedHttp { Reply = static _ => new HttpReply().Answer(200, "old"u8.ToArray()) };
        Directory.CreateDirectory(PathHelper.DocumentRootPath);
        File.WriteAllText(PathHelper.DocumentRootPath + PathHelper.TempSubPath, "a file in the folder's place");
        Assert.Equal("old", Fetch());
    }

    [Theory]
    [InlineData("", "error url is null or empty!!")]
    [InlineData("file:///etc/hostname", "error The address is neither http nor https.")]
    public void Only_web_addresses_are_fetched(string url, string result) => Assert.Equal(result, Fetch(url));

    [Fact]
    public void The_real_server_s_pictures_are_fetched_once()
    {
        var file = Path.Combine(
            Path.GetDirectoryName(world.Served("x"))!,
            $"../{ContentFolders.ImagesName}/banner/a.png"
        );
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, "old"u8.ToArray());
        for (int i = 0; i < 2; i++)
            Assert.Equal("old", Fetch(world.Url + "/images/banner/a.png"));
        Assert.Equal(3, world.Requests.Count); // asked, fetched, and asked again
        Assert.Equal(
            "no picture",
            Hear(() =>
                downloads.LoadTextureFromUrl(
                    world.Url + "/images/banner/a.png",
                    _ => heard.Add("picture"),
                    _ => heard.Add("no picture")
                )
            )
        );
    }

    void Publish(params (string Path, string Content)[] files)
    {
        world.Publish(files);
        PatchManager.Instance.FileServerUrl = world.Url;
        PatchManager.Instance.Initialize();
        var check = PatchManager.Instance.StartCheckPatchList(makeExistingEntry: false);
        world.RunUntil(() => check.Done);
        world.Requests.Clear();
    }

    string LoadSong(string name) =>
        Hear(() =>
            Routine.Start(
                downloads.LoadMusicFile(
                    name,
                    (size, _) => Assert.InRange(size, 1, 100),
                    () => heard.Add("loaded"),
                    () => heard.Add("failed")
                )
            )
        );

    [Fact]
    public void Songs_come_from_the_nation_s_folder_or_from_the_common_one()
    {
        var nation = DownloadManager.RegNation;
        Publish(
            ("Music/all.opus", "la"),
            ($"Music/{nation}/own.opus", "la"),
            ("Music/own.opus", "other"),
            ("Table/x.fpk", "x")
        );
        Assert.Equal(("loaded", "loaded", "failed"), (LoadSong("all"), LoadSong("own"), LoadSong("nobody's")));
        Assert.Equal(["Music/all.opus", $"Music/{nation}/own.opus"], world.Requests);
        world.Before = static _ => Task.FromResult(false);
        File.Delete(world.Local("Music/all.opus"));
        Assert.Equal("failed", LoadSong("all"));
    }

    [Fact]
    public void A_preview_beside_a_song_leaves_its_figures_alone()
    {
        Publish(("Music/song.opus", "la la la"), ("Preview/other.opus", "la"));
        var go = new TaskCompletionSource<bool>();
        world.Before = name => name.StartsWith("Music/") ? go.Task : Task.FromResult(true);
        long? fetched = null;
        Routine.Start(downloads.LoadMusicFile("song", (size, _) => fetched = size, null, null));
        world.RunUntil(() => world.Requests.Count == 1);
        Hear(() => Routine.Start(downloads.LoadPreviewMusicFile("other", () => heard.Add("loaded"), null)));
        go.SetResult(true);
        world.RunUntil(() => fetched != null);
        Assert.Equal("la la la".Length, fetched);
    }

    [Theory]
    [InlineData(false, "song")]
    [InlineData(true, "stop True")]
    public void A_preview_plays_unless_it_was_stopped_meanwhile(bool stopped, string played)
    {
        Publish(("Music/Preview.opus", "la"), ("Preview/song.opus", "la"));
        OnDemandPreviewBGMPlayer.PlayPreviewBGM("song", null);
        if (stopped)
            OnDemandPreviewBGMPlayer.StopPreviewBGM();
        world.RunUntil(() => File.Exists(world.Local("Preview/song.opus")));
        int frames = 0;
        world.RunUntil(() => player.Played.Count > 0 && frames++ > 20);
        Assert.Equal([played], player.Played);
        OnDemandPreviewBGMPlayer.StopPreviewBGM();
    }

    /// <summary>There is one place for previews: the song that she left must not end the one that she hears.</summary>
    [Fact]
    public void A_preview_that_comes_too_late_is_not_loaded()
    {
        Publish(("Preview/slow.opus", "la"), ("Preview/quick.opus", "la"));
        var go = new TaskCompletionSource<bool>();
        world.Before = name => name.Contains("slow") ? go.Task : Task.FromResult(true);
        OnDemandPreviewBGMPlayer.PlayPreviewBGM("slow", null);
        OnDemandPreviewBGMPlayer.PlayPreviewBGM("quick", null);
        world.RunUntil(() => player.Played.Count > 0);
        go.SetResult(true);
        int frames = 0;
        world.RunUntil(() => File.Exists(world.Local("Preview/slow.opus")) && frames++ > 20);
        Assert.Equal(("quick", "quick"), (player.Loaded.Single(), player.Played.Single()));
        OnDemandPreviewBGMPlayer.StopPreviewBGM();
    }

    [Fact]
    public void A_story_s_voices_are_mounted()
    {
        string Mount(string name) =>
            Hear(() =>
                Routine.Start(
                    downloads.LoadScenarioVoicePackageFile(
                        name,
                        id => heard.Add(id < 0 ? "broken" : "mounted"),
                        () => heard.Add("missing")
                    )
                )
            );

        var pack = new PackWriter();
        pack.Add("hello.opus", [1]);
        var folder = Path.GetDirectoryName(world.Local($"Voice/{DownloadManager.Lanugage}/Scenario/x"))!;
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(Path.Combine(folder, "good.fpk"), pack.ToArray());
        File.WriteAllBytes(Path.Combine(folder, "bad.fpk"), [1, 2]);
        Assert.Equal(("mounted", "broken", "missing"), (Mount("good"), Mount("bad"), Mount("none")));
    }
}
