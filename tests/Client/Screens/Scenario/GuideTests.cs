/*
 * Plays rows that mark a button, explain a control or open a lesson, and checks what the player
 * can touch meanwhile. Most scripts end with a row that records "called", followed by "end" from
 * the fixture, so the events tell whether a guide still blocks the script. Clicks go straight to
 * the triggers instead of through touches. The buttons created here join the fixture's own button,
 * which the scripts address as "Press".
 */
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Tests the explanations that scripts show for the controls of a screen.</summary>
public sealed class GuideTests : IDisposable
{
    readonly ScenarioFixture fixture = new();
    readonly VL2ButtonDirection other = Layout.Button("Other");
    readonly VL2ButtonDirection disabled = Layout.Button("Off");
    readonly VL2ButtonDirection inner = Layout.Button("Inner");

    public GuideTests()
    {
        // The fixture has only put its own button on the screen. These two need a place there as
        // well, or a marker would not find them.
        foreach (var button in (VL2ButtonDirection[])[other, disabled])
            button.Object.Parent = GameHost.Current!.UiRoot;
        // Makes this button a part of the marked one, so it has to stay usable while the marker is
        // shown.
        fixture.Button.With(inner);
        GetTrigger(disabled).IsEnabled = false;
    }

    public void Dispose() => fixture.Dispose();

    /// <summary>Tests every way in which a marker can end. Controls that were disabled before stay disabled.</summary>
    [Theory]
    [InlineData("the control is pressed")]
    [InlineData("a button on it is pressed")]
    [InlineData("the control is destroyed")]
    [InlineData("the control is hidden")]
    public void Only_the_marked_control_can_be_touched(string end)
    {
        fixture.Play("BUTTON_MARK,mark,5,Press", "CALL,TELL");
        fixture.Advance(0.2);
        // The order is marked, other, disabled, inner. The marked button and the one on it stay
        // enabled, and the rest is off.
        Assert.Equal("+--+", GetStates());
        // Called directly, because a disabled trigger receives no touches.
        GetTrigger(other).Click();
        // Still the first row, so a click elsewhere doesn't end the marker.
        Assert.Equal(0, fixture.CurrentRow);
        // A control that appears while the marker is shown isn't disabled by it.
        var newButton = Layout.Button("Late");
        newButton.Object.Parent = GameHost.Current!.UiRoot;
        Assert.True(GetTrigger(newButton).IsEnabled);

        if (end == "the control is destroyed")
            fixture.Button.Object.Destroy();
        else if (end == "the control is hidden")
            fixture.Button.Object.Active = false;
        else
            GetTrigger(end == "the control is pressed" ? fixture.Button : inner).Click();
        fixture.Advance();
        // Only the two outer buttons are compared, because the marked one may be gone by now. The
        // first is enabled again, the second is still off as before the script.
        Assert.Equal("+-", GetStates()[1..3]);
        // "pressed" comes from the fixture's button and only occurs for some of the endings, so it
        // is left out.
        Assert.Equal(["called", "end"], fixture.Events.Where(static line => line != "pressed"));
        // Inactive objects are included, so a guide that was merely hidden would be found too.
        Assert.Null(GameHost.Current!.UiRoot.FindInChildren<PushButtonGuide>(includeInactive: true));

        // Gives one character per button. The check for destroyed buttons comes first, so that no
        // trigger is looked up on them.
        string GetStates() =>
            string.Concat(
                ((VL2ButtonDirection[])[fixture.Button, other, disabled, inner]).Select(static button =>
                    button switch
                    {
                        { IsAlive: false } => ' ',
                        _ when GetTrigger(button).IsEnabled => '+',
                        _ => '-',
                    }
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
    public void Rows_with_missing_objects_are_skipped(string row, string expectedWarning)
    {
        // Warnings count the header of the file as row 1, so this first row is reported as row 2.
        // The call after it proves that the script went on.
        fixture.Play(row, "CALL,TELL");
        fixture.Advance();
        Assert.Equal(["called", "end"], fixture.Events);
        Assert.Equal(expectedWarning, string.Join('|', fixture.Warnings));
    }

    /// <summary>The text is inside the screen, regardless of the position of the control.</summary>
    [Theory]
    [InlineData("LEFT", -900, -400)]
    [InlineData("RIGHT", 900, 400)]
    [InlineData("TOP", 0, -500)]
    [InlineData("BOTTOM", 940, 500)]
    public void An_explanation_stays_until_the_player_taps(string side, float x, float y)
    {
        // The button is moved before the script starts, because the guide is placed by the
        // button's position.
        fixture.Button.At(x, y);
        fixture.Play($"SHOW_DUDE_GUIDE_{side},Press,TUTORIAL_TAP_EXPLAIN", "CALL,TELL");
        fixture.Advance(0.2);
        var guide = GameHost.Current!.UiRoot.FindInChildren<DudeTutorialGuide>()!;
        var text = guide.Object.FindInChildren<Label>()!;
        // Converts the area from the label's coordinates to those of the screen, whose origin is
        // in the center.
        var area = text.Area.Transform(text.Object, GameHost.Current.UiRoot);
        // Keeps both edges inside. On a screen 1920 wide, a text of width 400 may start between
        // -960 and 560.
        Assert.InRange(area.Left, -Screen.Width / 2f, Screen.Width / 2f - area.Width);
        Assert.Empty(fixture.Events);

        guide.Object.FindInChildren<Trigger>()!.Click();
        fixture.Advance();
        Assert.Equal(["called", "end"], fixture.Events);
    }

    [Fact]
    public void Only_the_last_page_of_a_lesson_leads_to_the_song()
    {
        fixture.Play("PLAY_INGAME_TUTORIAL,Prefabs/IngameTutorial/LessonFlick", "CALL,TELL");
        fixture.Advance(0.5);
        var pages = InGameTutorialPopup.Inst!.Object.FindInChildren<PageScroll>()!;
        var hasButton = new List<bool>();
        // Goes back to page 1 and forward again, to show that the button disappears and returns
        // with the last page.
        foreach (int page in (int[])[0, 1, 2, 1, 2])
        {
            pages.SetPage(page);
            fixture.Advance();
            hasButton.Add(FindStartButton() != null);
        }
        Assert.Equal([false, false, true, false, true], hasButton);
        GetTrigger(FindStartButton()!).Click();
        fixture.Advance();
        Assert.Equal(["called", "end"], fixture.Events);
        Assert.True(InGameTutorialPopup.IsClose);

        // Returns null while no active button has this text, as on the earlier pages.
        static VL2ButtonDirection? FindStartButton() =>
            InGameTutorialPopup
                .Inst!.Object.FindAllInChildren<VL2ButtonDirection>()
                .Find(static button => button.Text == "Start");
    }

    /// <summary>
    /// Adds a trigger if the button has none yet, so tests can use it on any button.
    /// </summary>
    static Trigger GetTrigger(VL2ButtonDirection button) => button.Object.GetOrAdd<Trigger>();
}
