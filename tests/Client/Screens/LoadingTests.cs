using System.Text;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class LoadingTests : IDisposable
{
    const string Song = "Music/song.opus";
    const string OldChart = "http://server/once/1/song.orrik";
    const string NewChart = "http://server/once/2/song.orrik";
    const string NewAddress = $$"""{"pattern_url":["{{NewChart}}"]}""";

    readonly TestFolder folder = new();
    readonly ServerFixture fixture = ServerFixture.WithTables();
    readonly MusicLoader songs = new();
    readonly List<float> progress = [];
    readonly LoadingCommon loading;

    public LoadingTests()
    {
        Platform.Resources = new FolderResources(folder.File("program"), folder.File("player"));
        Patcher.SetupDocumentPath();
        Template.Create<DownloadManager>();
        DownloadManager.Music = songs;
        IngameBridgeData.m_FolderName = "song";
        IngameBridgeData.m_OnetimeURL = OldChart;
        fixture.ReplyOverride = Serve;

        SceneStack.Restart();
        SceneObject.Root.Add<SceneFixture.Driver>();
        SceneManager.Open(
            [new TestScene(GameDefine.ENUM_SCENE_INGAME_LOADING), new TestScene(GameDefine.ENUM_SCENE_MAIN)],
            GameDefine.ENUM_SCENE_INGAME_LOADING
        );
        Await(static () => SceneManager.IsStarted && !InternalSceneTransition.IsFadeOut);

        var songFile = PathHelper.GetLocalPathForRemoteFile(Song, isTempFile: false);
        Directory.CreateDirectory(Path.GetDirectoryName(songFile)!);
        File.WriteAllText(songFile, "la");
        PatchManager.Instance.FileServerUrl = "http://server";
        PatchManager.Instance.Initialize();
        var check = PatchManager.Instance.StartCheckPatchList(makeExistingEntry: true);
        Await(() => check.IsDone);
        loading = ((SceneHost)SceneManager.GetCurrentScene()!).SceneObject!.GetOrAdd<LoadingCommon>();
        loading.progressDelegate = progress.Add;
    }

    /// <summary>The URLs at which a chart can be downloaded.</summary>
    HashSet<string> Charts { get; } = [OldChart];

    public void Dispose()
    {
        DownloadManager.Music = null;
        SceneHost.CleanUp();
        SceneManager.Close();
        SceneStack.Restart();
        fixture.Dispose();
        PatchManager.Instance.Clear();
        PathHelper.DocumentSubPath = "";
        Platform.Resources = new MemoryResources();
        folder.Dispose();
    }

    HttpResponse? Serve(HttpRequest request)
    {
        if (request.Url.StartsWith(ServerFixture.Address))
            return null;
        if (request.Url.Contains("patch_new"))
            return new HttpResponse().Complete(
                200,
                ChunkStream.Encode(
                    PatchList.Write([new(Song, 2, Hash.Compute("la"u8.ToArray())) { AcquireOnDemand = true }])
                )
            );
        return Charts.Contains(request.Url)
            ? new HttpResponse().Complete(200, Encoding.ASCII.GetBytes(request.Url))
            : new HttpResponse().Complete(404, []);
    }

    void Await(Func<bool> condition)
    {
        for (int frame = 0; !condition(); frame++)
        {
            Assert.True(frame < 3000, "The expected state was not reached in time.");
            fixture.Step();
            Thread.Sleep(1);
        }
    }

    /// <summary>
    /// Loads the resources of a play and answers the error messages: true tries again. Returns the chart, "none" for a
    /// built-in one, or "gave up".
    /// </summary>
    string Load(StageModeType mode, params bool[] answers)
    {
        string? result = null;
        var remainingAnswers = new Queue<bool>(answers);
        var routine = loading.LoadIngameResources(
            mode,
            null,
            chart => result = chart == null ? "none" : Encoding.ASCII.GetString(chart),
            () => result = "gave up"
        );
        Await(() =>
        {
            // The server has rejected the request. It accepts the next one.
            if (fixture.UI.Shown.Count > 0)
            {
                fixture.Replies[WebProtocol.getPatternUrl] = NewAddress;
                fixture.UI.Shown.Clear();
                fixture.UI.Accept();
            }
            if (
                ((SceneVL2)SceneManager.GetCurrentScene()!).ScenePopupTrack
                    is { Current: NewCommonPopup { IsClosing: false, IsOpen: true } message }
                && remainingAnswers.TryDequeue(out bool triesAgain)
            )
            {
                if (triesAgain)
                    message.OnClickedRight();
                else
                    message.OnClickedLeft();
            }
            return routine.IsDone;
        });
        Assert.Empty(remainingAnswers);
        return result!;
    }

    [Fact]
    public void The_song_and_its_chart_are_loaded()
    {
        Assert.Equal(OldChart, Load(StageModeType.Quick));
        Assert.Equal(1, progress[^1]);
        Assert.Equal(progress.Order(), progress);
    }

    [Fact]
    public void A_tutorial_uses_its_built_in_chart() => Assert.Equal("none", Load(StageModeType.Tutorial));

    [Fact]
    public void A_song_that_failed_can_be_loaded_again()
    {
        songs.Failures = 1;
        Assert.Equal(OldChart, Load(StageModeType.Quick, true));
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, true, true)]
    public void A_chart_that_failed_is_loaded_from_a_new_address(bool isRejectedFirst, params bool[] answers)
    {
        Charts.Clear();
        Charts.Add(NewChart);
        fixture.Replies[WebProtocol.getPatternUrl] = isRejectedFirst ? "NOT_NOW" : NewAddress;
        Assert.Equal(NewChart, Load(StageModeType.Quick, answers));
    }

    [Fact]
    public void Giving_up_returns_to_the_previous_scene()
    {
        Charts.Clear();
        Assert.Equal("gave up", Load(StageModeType.Quick, false));
        Assert.True(loading.HasGivenUp);
        Await(static () => SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_MAIN);
    }

    sealed class MusicLoader : IMusicLoader
    {
        /// <summary>Number of the next songs that can't be loaded.</summary>
        public int Failures { get; set; }

        public void LoadIngameMusicAsync(string filePath, string name, Action complete, Action fail)
        {
            if (Failures == 0)
            {
                complete();
                return;
            }
            Failures--;
            fail();
        }

        public void LoadPreviewMusicAsync(string filePath, string name, Action complete, Action fail) => complete();

        public bool IsPreviewMusicLoaded(string name) => false;

        public void PlayPreviewBGM(string name) { }

        public void StopPreviewBGM(bool resumeLobbyMusic) { }
    }
}
