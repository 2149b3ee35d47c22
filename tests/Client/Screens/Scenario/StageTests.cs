using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>What a script shows around those who speak.</summary>
public sealed class StageTests : IDisposable
{
    readonly ScenarioWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>Subtitles keep to the wall clock: here the game's time stands still.</summary>
    [Theory]
    [InlineData(2, 5, 1.9, "")]
    [InlineData(2, 5, 2.5, "One")]
    [InlineData(2, 5, 4.5, "One")]
    [InlineData(2, 5, 5, "")]
    [InlineData(2, 5, 5.5, "Two")]
    [InlineData(2, 0.5, 3.3, "Two")]
    public void Subtitles_come_at_their_moment(double first, double second, double at, string shown)
    {
        world.Lines = ["1,,0,0,N,,,One,", "2,,0,0,N,,,[ff0000]Two[-],"];
        Clock.Scale = 0;
        world.Play(
            "START_SUB",
            FormattableString.Invariant($"PLAY_SUB_TEXT,1,1,{first}"),
            FormattableString.Invariant($"PLAY_SUB_TEXT,1,2,{second}"),
            "WAIT_FOR_MESSAGE,NOBODY"
        );
        world.Until(static () => ScenarioSubtitle.Inst != null);
        world.Pass(at);
        var words = ScenarioSubtitle.Inst!.Object.Below<Label>()!;
        Assert.Equal((shown, shown != ""), (words.Alpha > 0.15f ? words.Text : "", words.Alpha > 0.95f));
    }

    /// <summary>What is seen of the backdrop after each row: the picture, the film, or the cover.</summary>
    [Fact]
    public void A_backdrop_changes_under_its_cover()
    {
        (string Row, string Shown)[] rows =
        [
            ("SHOW_BACKGROUND,texture,Textures/Scene/dawn", "picture"),
            ("SHOW_BACKGROUND,video,Video/a.mp4,1", "Video/a.mp4 True"),
            ("SHOW_BACKGROUND,video,Video/b.mp4", "Video/b.mp4 False"),
            ("HIDE_BACKGROUND", "cover"),
            ("SHOW_BACKGROUND,poem,x", "cover"),
            ("SHOW_BACKGROUND,texture,Textures/Scene/city", "picture"),
            ("HIDE_AND_DESTROY_BACKGROUND", "nothing"),
        ];
        var seen = new List<string>();
        var story = world.Play([.. rows.Select(static row => row.Row), "WAIT_FOR_MESSAGE,NOBODY"]);
        story.PostActionEverySequence += _ => seen.Add(Shown());
        world.Until(() => world.Row == rows.Length);
        Assert.Equal(rows.Select(static row => row.Shown), seen);

        static string Shown()
        {
            if (GameHost.Current!.Ui.Below<ScenarioBackground>() is not { } backdrop)
                return "nothing";
            if (backdrop.Object.AllBelow<Shape>()[^1].Alpha > 0)
                return "cover";
            return backdrop.Object.Below<VL2VideoController>() is { } film
                ? $"{film.videoSourcePath} {film.isLooping}"
                : "picture";
        }
    }

    /// <summary>Things have names: what takes one sends the last one away. Lines in the log name the row.</summary>
    [Theory]
    [InlineData(
        "LOAD_PREFAB,a,Prefabs/Scenario/EpisodeTitle|LOAD_PREFAB,a,Prefabs/Scenario/FallingLanterns",
        "FallingLanterns",
        ""
    )]
    [InlineData("LOAD_PREFAB,a,Prefabs/Scenario/EpisodeTitle|UNLOAD_PREFAB,a|UNLOAD_PREFAB,b", "", "")]
    [InlineData(
        "LOAD_PREFAB,a,Prefabs/Scenario/EpisodeTitle|LOAD_PREFAB,a,Prefabs/None",
        "",
        "Cannot find prefab path Prefabs/None (test, row 3)"
    )]
    [InlineData("LOAD_PREFAB_ATTACH,a,Prefabs/Scenario/EpisodeTitle,Press", "Press/EpisodeTitle", "")]
    [InlineData("LOAD_PREFAB_SET_POSITION,a,Prefabs/Scenario/EpisodeTitle,Press", "EpisodeTitle", "")]
    [InlineData(
        "LOAD_PREFAB_ATTACH,a,Prefabs/Scenario/EpisodeTitle,Nobody",
        "EpisodeTitle",
        "Cannot find parent Nobody (test, row 2)"
    )]
    [InlineData(
        "LOAD_PREFAB,a,Prefabs/Scenario/EpisodeTitle|LOAD_PREFAB,b,Prefabs/Scenario/FallingLanterns|CLEAR_RESOURCE",
        "",
        ""
    )]
    [InlineData(
        "HIDE_GAMEOBJECT,Press|SHOW_GAMEOBJECT,Press|PLAY_BGM,,bgm_storymode|PLAY_BGM,,Silence",
        "",
        "There is no music Silence (test, row 5)"
    )]
    public void Things_come_and_go_by_their_names(string rows, string standing, string logged)
    {
        world.Play([.. rows.Split('|'), "WAIT_FOR_MESSAGE,NOBODY"]);
        world.Until(() => world.Row == rows.Split('|').Length);
        world.Pass(0.1);
        var things = GameHost
            .Current!.Ui.AllBelow<Component>()
            .Where(static thing => thing is EpisodeTitle or FallingLanterns)
            .Select(static thing => thing.Object.Path.Replace("UI Root/", ""));
        Assert.Equal(standing, string.Join(' ', things));
        Assert.Equal(logged, string.Join('|', world.Complaints));
        Assert.Equal(!rows.StartsWith("HIDE"), world.Button.Object.Active);
    }

    /// <summary>Cut short or not, the next title has its full level.</summary>
    [Theory]
    [InlineData(1, 0.5)]
    [InlineData(2.2, 1)]
    public void Music_fades_and_gets_its_level_back(double seconds, float level)
    {
        world.Play("FADE_OUT_BGM,2", "WAIT_FOR_MESSAGE,NOBODY");
        world.Until(() => world.Row == 0);
        world.Pass(seconds);
        Assert.Equal(level, AudioManager.Instance.GetMixingGroupVolume(0), 0.03f);
        ScenarioPlayer.Inst!.CancelSequence();
        Assert.Equal(1, AudioManager.Instance.GetMixingGroupVolume(0));
    }

    [Theory]
    [InlineData(2, "Story 1-2", true)]
    [InlineData(101, "", true)]
    [InlineData(0, "", false)]
    public void A_title_names_its_episode(int quest, string number, bool isNamed)
    {
        world.Play(
            quest == 0 ? null : world.Player.MainQuestManager.GetMainQuestData(quest),
            "LOAD_PREFAB,title,Prefabs/Scenario/EpisodeTitle",
            "WAIT_FOR_MESSAGE,NOBODY"
        );
        world.Until(static () => GameHost.Current!.Ui.Below<EpisodeTitle>() != null);
        var title = GameHost.Current!.Ui.Below<EpisodeTitle>()!;
        var words = title.Object.AllBelow<Label>();
        Assert.Equal((number, isNamed), (words[0].Text, words[1].Text != "STORY_PROLOGUE".UiLocalize()));
        world.Pass(3.8);
        Assert.Equal(1, title.Object.Get<Panel>()!.Alpha);
        world.Pass(1.4);
        Assert.Equal(0, title.Object.Get<Panel>()!.Alpha);
    }
}
