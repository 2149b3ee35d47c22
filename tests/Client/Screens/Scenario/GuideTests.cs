using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Lessons that point at real controls.</summary>
public sealed class GuideTests : IDisposable
{
    readonly ScenarioWorld world = new();
    readonly VL2ButtonDirection other = Layout.Button("Other");
    readonly VL2ButtonDirection off = Layout.Button("Off");
    readonly VL2ButtonDirection inner = Layout.Button("Inner");

    public GuideTests()
    {
        foreach (var button in (VL2ButtonDirection[])[other, off])
            button.Object.Parent = GameHost.Current!.Ui;
        world.Button.With(inner);
        TriggerOf(off).IsEnabled = false;
    }

    public void Dispose() => world.Dispose();

    /// <summary>How a marker ends, and what is alive afterwards: one that was off before stays so.</summary>
    [Theory]
    [InlineData("the control is pressed")]
    [InlineData("a button on it is pressed")]
    [InlineData("the control goes")]
    [InlineData("the control is hidden")]
    public void Only_the_marked_control_can_be_touched(string end)
    {
        world.Play("BUTTON_MARK,mark,5,Press", "CALL,TELL");
        world.Pass(0.2);
        Assert.Equal("+--+", Alive());
        TriggerOf(other).Click(); // by code alone
        Assert.Equal(0, world.Row);
        var late = Layout.Button("Late");
        late.Object.Parent = GameHost.Current!.Ui;
        Assert.True(TriggerOf(late).IsEnabled);

        if (end == "the control goes")
            world.Button.Object.Destroy();
        else if (end == "the control is hidden")
            world.Button.Object.Active = false;
        else
            TriggerOf(end == "the control is pressed" ? world.Button : inner).Click();
        world.Pass();
        Assert.Equal("+-", Alive()[1..3]);
        Assert.Equal(["called", "end"], world.Told.Where(static line => line != "pressed"));
        Assert.Null(GameHost.Current!.Ui.Below<PushButtonGuide>(inactive: true));

        string Alive() =>
            string.Concat(
                ((VL2ButtonDirection[])[world.Button, other, off, inner]).Select(static button =>
                    !button.Alive ? ' '
                    : TriggerOf(button).IsEnabled ? '+'
                    : '-'
                )
            );
    }

    [Theory]
    [InlineData(
        "BUTTON_MARK,mark,9,Press",
        "Cannot find prefab path Prefabs/Scenes/Common/Tutorial_PushButtonGuide9 (test, row 2)"
    )]
    [InlineData("BUTTON_MARK,mark,5,Nobody", "Cannot find parent Nobody (test, row 2)")]
    [InlineData("BUTTON_MARK,mark,left,Press", "")]
    [InlineData("SHOW_DUDE_GUIDE_TOP,Nobody,TUTORIAL_TAP_EXPLAIN", "Cannot find parent Nobody (test, row 2)")]
    [InlineData("PLAY_INGAME_TUTORIAL,Prefabs/Nothing", "Cannot find prefab path Prefabs/Nothing (test, row 2)")]
    public void What_is_not_there_is_passed_over(string row, string logged)
    {
        world.Play(row, "CALL,TELL");
        world.Pass();
        Assert.Equal(["called", "end"], world.Told);
        Assert.Equal(logged, string.Join('|', world.Complaints));
    }

    /// <summary>The words stay on the screen, wherever the control stands.</summary>
    [Theory]
    [InlineData("LEFT", -900, -400)]
    [InlineData("RIGHT", 900, 400)]
    [InlineData("TOP", 0, -500)]
    [InlineData("BOTTOM", 940, 500)]
    public void A_guide_explains_until_it_is_tapped(string side, float x, float y)
    {
        world.Button.At(x, y);
        world.Play($"SHOW_DUDE_GUIDE_{side},Press,TUTORIAL_TAP_EXPLAIN", "CALL,TELL");
        world.Pass(0.2);
        var guide = GameHost.Current!.Ui.Below<DudeTutorialGuide>()!;
        var words = guide.Object.Below<Label>()!;
        var area = words.Area.Seen(words.Object, GameHost.Current.Ui);
        Assert.InRange(area.Left, -Screen.Width / 2f, Screen.Width / 2f - area.Width);
        Assert.Empty(world.Told);

        guide.Object.Below<Trigger>()!.Click();
        world.Pass();
        Assert.Equal(["called", "end"], world.Told);
    }

    /// <summary>Only the last page leads on to the song.</summary>
    [Fact]
    public void A_lesson_is_read_to_its_last_page()
    {
        world.Play("PLAY_INGAME_TUTORIAL,Prefabs/IngameTutorial/LessonFlick", "CALL,TELL");
        world.Pass(0.5);
        var pages = InGameTutorialPopup.Inst!.Object.Below<PageScroll>()!;
        var shown = new List<bool>();
        foreach (int page in (int[])[0, 1, 2, 1, 2])
        {
            pages.SetPage(page);
            world.Pass();
            shown.Add(Start() != null);
        }
        Assert.Equal([false, false, true, false, true], shown);
        TriggerOf(Start()!).Click();
        world.Pass();
        Assert.Equal(["called", "end"], world.Told);
        Assert.True(InGameTutorialPopup.IsClose);

        static VL2ButtonDirection? Start() =>
            InGameTutorialPopup
                .Inst!.Object.AllBelow<VL2ButtonDirection>()
                .Find(static button => button.Text == "Start");
    }

    static Trigger TriggerOf(VL2ButtonDirection button) => button.Object.Need<Trigger>();
}
