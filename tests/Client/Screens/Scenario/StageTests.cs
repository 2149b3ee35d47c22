/*
 * Plays scripts that change the stage and inspects the resulting objects below the UI root, the
 * labels and the volume. Most scripts end with a row that waits for NOBODY, so that the stage
 * stays as the rows before it left it. The tests wait for that row, or for the object they look
 * for, and then advance the clock to the moment they check. Whether something is visible is mainly
 * judged by its alpha, because objects fade in and out.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Backgrounds, subtitles, music and objects of scripts.</summary>
public sealed class StageTests : IDisposable
{
    readonly ScenarioFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    /// <summary>Subtitles use unscaled time. In this test, the scaled time stands still.</summary>
    [Theory]
    [InlineData(2, 5, 1.9, "")]
    [InlineData(2, 5, 2.5, "One")]
    [InlineData(2, 5, 4.5, "One")]
    [InlineData(2, 5, 5, "")]
    [InlineData(2, 5, 5.5, "Two")]
    [InlineData(2, 0.5, 3.3, "Two")]
    public void Subtitles_appear_at_their_times(double first, double second, double time, string expected)
    {
        // The color tags must not reach the label, since the expected text is the plain "Two".
        fixture.DialogLines = ["1,,0,0,N,,,One,", "2,,0,0,N,,,[ff0000]Two[-],"];
        Clock.Scale = 0;
        // The times need a decimal point in every culture. With a decimal comma, 0.5 would fall
        // apart into two cells.
        fixture.Play(
            "START_SUB",
            FormattableString.Invariant($"PLAY_SUB_TEXT,1,1,{first}"),
            FormattableString.Invariant($"PLAY_SUB_TEXT,1,2,{second}"),
            "WAIT_FOR_MESSAGE,NOBODY"
        );
        // The times count from the moment the subtitles exist. Frames spent on loading would
        // otherwise shift them.
        fixture.Await(static () => ScenarioSubtitle.Inst != null);
        fixture.Advance(time);
        var label = ScenarioSubtitle.Inst!.Object.FindInChildren<Label>()!;
        // Two thresholds rule out a label that is half faded. At an alpha of 0.5 its text is read,
        // but the flag is false, which matches neither an expected text nor an empty one. In the
        // case of 2 and 0.5 seconds, the second line is due before the first and must still get
        // its turn after it.
        Assert.Equal((expected, expected != ""), (label.Alpha > 0.15f ? label.Text : "", label.Alpha > 0.95f));
    }

    /// <summary>Checks what is visible after each row: the picture, the video or the cover.</summary>
    [Fact]
    public void Scripts_can_show_replace_and_hide_the_background()
    {
        (string Row, string Visible)[] rows =
        [
            ("SHOW_BACKGROUND,texture,Textures/Scene/dawn", "picture"),
            ("SHOW_BACKGROUND,video,Video/a.mp4,1", "Video/a.mp4 True"),
            ("SHOW_BACKGROUND,video,Video/b.mp4", "Video/b.mp4 False"),
            ("HIDE_BACKGROUND", "cover"),
            ("SHOW_BACKGROUND,poem,x", "cover"),
            ("SHOW_BACKGROUND,texture,Textures/Scene/city", "picture"),
            ("HIDE_AND_DESTROY_BACKGROUND", "nothing"),
        ];
        var visible = new List<string>();
        var story = fixture.Play([.. rows.Select(static row => row.Row), "WAIT_FOR_MESSAGE,NOBODY"]);
        // Added after Play has returned, so it relies on no row finishing within Play. Otherwise
        // the first "picture" would be missing.
        story.PostActionEverySequence += _ => visible.Add(DescribeBackground());
        // The waiting row follows the seven rows of the table, so its index equals their number.
        fixture.Await(() => fixture.CurrentRow == rows.Length);
        Assert.Equal(rows.Select(static row => row.Visible), visible);

        static string DescribeBackground()
        {
            if (GameHost.Current!.UiRoot.FindInChildren<ScenarioBackground>() is not { } background)
                return "nothing";
            // The cover is the last shape and lies over the content, so it is checked first. The
            // unknown kind "poem" must leave it as the row before did.
            if (background.Object.FindAllInChildren<Shape>()[^1].Alpha > 0)
                return "cover";
            return background.Object.FindInChildren<VL2VideoController>() is { } video
                ? $"{video.videoSourcePath} {video.isLooping}"
                : "picture";
        }
    }

    /// <summary>
    /// A new object replaces the previous one with the same name. Warnings in the log contain the number of the row.
    /// </summary>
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
    public void Objects_are_created_and_removed_by_their_names(
        string rows,
        string expectedObjects,
        string expectedWarnings
    )
    {
        fixture.Play([.. rows.Split('|'), "WAIT_FOR_MESSAGE,NOBODY"]);
        // The index of the added row equals the number of rows under test, so those are done by
        // then.
        fixture.Await(() => fixture.CurrentRow == rows.Split('|').Length);
        fixture.Advance(0.3); // Until removed objects have faded out.
        // The path shows the parent: an attached title is found below Press, one that only takes
        // its position from Press directly below the root. When the new prefab of a name can't be
        // found, the previous object is gone all the same.
        var objects = GameHost
            .Current!.UiRoot.FindAllInChildren<Component>()
            .Where(static component => component is EpisodeTitle or FallingLanterns)
            .Select(static component => component.Object.Path.Replace("UI Root/", ""));
        Assert.Equal(expectedObjects, string.Join(' ', objects));
        Assert.Equal(expectedWarnings, string.Join('|', fixture.Warnings));
        // In the case that starts with HIDE, the button is expected to stay inactive even though
        // SHOW_GAMEOBJECT follows.
        Assert.Equal(!rows.StartsWith("HIDE"), fixture.Button.Object.Active);
    }

    /// <summary>The volume is restored even if the script ends before the music has faded out.</summary>
    [Theory]
    [InlineData(1, 0.5)]
    [InlineData(2.2, 1)]
    public void The_volume_is_restored_after_the_music_has_faded(double seconds, float level)
    {
        fixture.Play("FADE_OUT_BGM,2", "WAIT_FOR_MESSAGE,NOBODY");
        fixture.Await(() => fixture.CurrentRow == 0);
        fixture.Advance(seconds);
        // The fade is linear over two seconds: half the volume is left after one. After 2.2
        // seconds it is over, and the volume is back at 1.
        Assert.Equal(level, AudioManager.Instance.GetMixingGroupVolume(0), 0.03f);
        ScenarioPlayer.Inst!.CancelSequence();
        // No frame passes after the cancellation, so the volume has to be restored immediately.
        Assert.Equal(1, AudioManager.Instance.GetMixingGroupVolume(0));
    }

    /// <summary>
    /// Quest 2 has a number and a name, quest 101 only a name. Without a quest, the name is the
    /// text of STORY_PROLOGUE and the number stays empty.
    /// </summary>
    [Theory]
    [InlineData(2, "Story 1-2", true)]
    [InlineData(101, "", true)]
    [InlineData(0, "", false)]
    public void A_title_shows_the_number_and_the_name_of_its_episode(int quest, string number, bool isNamed)
    {
        fixture.Play(
            quest == 0 ? null : fixture.Player.MainQuestManager.GetMainQuestData(quest),
            "LOAD_PREFAB,title,Prefabs/Scenario/EpisodeTitle",
            "WAIT_FOR_MESSAGE,NOBODY"
        );
        fixture.Await(static () => GameHost.Current!.UiRoot.FindInChildren<EpisodeTitle>() != null);
        var title = GameHost.Current!.UiRoot.FindInChildren<EpisodeTitle>()!;
        var labels = title.Object.FindAllInChildren<Label>();
        Assert.Equal((number, isNamed), (labels[0].Text, labels[1].Text != "STORY_PROLOGUE".UiLocalize()));
        // The title is still opaque after 3.8 seconds and has vanished after 5.2, so its fade lies
        // in between.
        fixture.Advance(3.8);
        Assert.Equal(1, title.Object.Get<Panel>()!.Alpha);
        fixture.Advance(1.4);
        Assert.Equal(0, title.Object.Get<Panel>()!.Alpha);
    }
}
