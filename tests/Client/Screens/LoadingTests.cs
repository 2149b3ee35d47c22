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
    readonly ServerWorld world = ServerWorld.WithTables();
    readonly Songs songs = new();
    readonly List<float> progress = [];
    readonly LoadingCommon loading;

    public LoadingTests()
    {
        Machine.Resources = new FolderResources(folder.File("program"), folder.File("player"));
        Patcher.SetupDocumentPath();
        Template.Create<DownloadManager>();
        DownloadManager.Music = songs;
        (IngameBridgeData.m_FolderName, IngameBridgeData.m_OnetimeURL) = ("song", OldChart);
        world.Whole = Serve;

        SceneStack.Restart();
        SceneObject.Root.Add<SceneWorld.Driver>();
        SceneManager.Open(
            [new TestScene(GameDefine.ENUM_SCENE_INGAME_LOADING), new TestScene(GameDefine.ENUM_SCENE_MAIN)],
            GameDefine.ENUM_SCENE_INGAME_LOADING
        );
        Until(static () => SceneManager.IsStarted && !InternalSceneTransition.IsFadeOut);

        var file = PathHelper.GetLocalPathForRemoteFile(Song, isTempFile: false);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, "la");
        PatchManager.Instance.FileServerUrl = "http://server";
        PatchManager.Instance.Initialize();
        var check = PatchManager.Instance.StartCheckPatchList(makeExistingEntry: true);
        Until(() => check.Done);
        loading = ((SceneHost)SceneManager.GetCurrentScene()!).SceneObject!.Need<LoadingCommon>();
        loading.progressDelegate = progress.Add;
    }

    /// <summary>The addresses at which there is a chart.</summary>
    HashSet<string> Charts { get; } = [OldChart];

    public void Dispose()
    {
        DownloadManager.Music = null;
        SceneHost.CleanUp();
        SceneManager.Close();
        SceneStack.Restart();
        world.Dispose();
        PatchManager.Instance.Clear();
        (PathHelper.DocumentSubPath, Machine.Resources) = ("", new MemoryResources());
        folder.Dispose();
    }

    HttpReply? Serve(HttpRequest request)
    {
        if (request.Url.StartsWith(ServerWorld.Address))
            return null;
        if (request.Url.Contains("patch_new"))
            return new HttpReply().Answer(
                200,
                ChunkStream.Encode(
                    PatchList.Write([new(Song, 2, Hash.Of("la"u8.ToArray())) { AcquireOnDemand = true }])
                )
            );
        return Charts.Contains(request.Url)
            ? new HttpReply().Answer(200, Encoding.ASCII.GetBytes(request.Url))
            : new HttpReply().Answer(404, []);
    }

    void Until(Func<bool> condition)
    {
        for (int frame = 0; !condition(); frame++)
        {
            Assert.True(frame < 3000, "Nothing comes.");
            world.Step();
            Thread.Sleep(1);
        }
    }

    /// <summary>
    /// Loads a play, and answers each question: true tries again. The answer is the chart, or "gave up".
    /// </summary>
    string Load(StageModeType mode, params bool[] answers)
    {
        string? result = null;
        var asked = new Queue<bool>(answers);
        var routine = loading.LoadIngameResources(
            mode,
            null,
            chart => result = chart == null ? "none" : Encoding.ASCII.GetString(chart),
            () => result = "gave up"
        );
        Until(() =>
        {
            if (world.Front.Shown.Count > 0) // a refusal: the next time the server agrees
            {
                world.Answers[WebProtocol.getPatternUrl] = NewAddress;
                world.Front.Shown.Clear();
                world.Front.Press();
            }
            if (
                ((SceneVL2)SceneManager.GetCurrentScene()!).ScenePopupTrack
                    is { Current: NewCommonPopup { IsClosing: false, IsOpen: true } question }
                && asked.TryDequeue(out bool again)
            )
            {
                if (again)
                    question.OnClickedRight();
                else
                    question.OnClickedLeft();
            }
            return routine.Done;
        });
        Assert.Empty(asked);
        return result!;
    }

    [Fact]
    public void Song_and_chart_arrive_at_once()
    {
        Assert.Equal(OldChart, Load(StageModeType.Quick));
        Assert.Equal(1, progress[^1]);
        Assert.Equal(progress.Order(), progress);
    }

    [Fact]
    public void A_lesson_brings_its_own_chart() => Assert.Equal("none", Load(StageModeType.Tutorial));

    [Fact]
    public void A_song_that_failed_is_tried_again()
    {
        songs.Failures = 1;
        Assert.Equal(OldChart, Load(StageModeType.Quick, true));
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, true, true)]
    public void A_chart_that_failed_gets_a_new_address(bool isRefusedFirst, params bool[] answers)
    {
        Charts.Clear();
        Charts.Add(NewChart);
        world.Answers[WebProtocol.getPatternUrl] = isRefusedFirst ? "NOT_NOW" : NewAddress;
        Assert.Equal(NewChart, Load(StageModeType.Quick, answers));
    }

    [Fact]
    public void Who_gives_up_goes_back()
    {
        Charts.Clear();
        Assert.Equal("gave up", Load(StageModeType.Quick, false));
        Assert.True(loading.HasGivenUp);
        Until(static () => SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_MAIN);
    }

    sealed class Songs : IMusicLoader
    {
        public int Failures { get; set; }

        public void LoadIngameMusicAsync(string filePath, string name, Action complete, Action fail) =>
            (Failures-- > 0 ? fail : complete)();

        public void LoadPreviewMusicAsync(string filePath, string name, Action complete, Action fail) => complete();

        public bool IsPreviewMusicLoaded(string name) => false;

        public void PlayPreviewBGM(string name) { }

        public void StopPreviewBGM(bool resumeLobbyMusic) { }
    }
}
