using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Buttons, text fields, drop-down lists and checkboxes.</summary>
public sealed class ButtonTests : IDisposable
{
    static readonly Vector2 middle = new(960, 540);

    readonly GameHost host = GameHost.CreateForTests();
    readonly SceneObject[] stateObjects = [new("enabled"), new("pressed"), new("disabled"), new("locked")];
    readonly VL2ButtonDirection button = new() { Width = 200, Height = 80 };
    readonly List<double> clicks = [];

    public ButtonTests()
    {
        button.EnabledObject = stateObjects[0];
        button.PressedObject = stateObjects[1];
        button.DisabledObject = stateObjects[2];
        button.LockedObject = stateObjects[3];
        foreach (var stateObject in stateObjects)
            stateObject.Parent = button.Object;
        button.Clicked.Add(() => clicks.Add(Math.Round(Clock.FrameStartTime, 4)));
        host.UiRoot.With(button);
    }

    public void Dispose() => host.Dispose();

    string ActiveStates =>
        string.Join(
            " + ",
            stateObjects.Where(static stateObject => stateObject.Active).Select(static stateObject => stateObject.Name)
        );

    int Press()
    {
        int finger = Touches.Press(middle);
        host.Step();
        return finger;
    }

    void Release(int finger)
    {
        Touches.Release(finger);
        host.Step();
    }

    [Theory]
    [InlineData("enabled", "enabled", "pressed", 1)]
    [InlineData("enabled, overlapping", "enabled", "enabled + pressed", 1)]
    [InlineData("disabled", "disabled", "disabled", 0)]
    [InlineData("disabled but clickable", "disabled", "pressed", 1)]
    [InlineData("locked", "locked", "locked", 0)]
    [InlineData("locked but clickable", "locked", "locked", 0)]
    public void The_state_of_a_button_determines_how_it_reacts_to_a_press(
        string state,
        string normalStates,
        string pressedStates,
        int expectedClicks
    )
    {
        button.overlapPressed = state.Contains("overlapping");
        button.BlockClickTriggerWhenDisabled = !state.Contains("clickable");
        if (state.StartsWith("disabled"))
            button.SetEnabled(false);
        if (state.StartsWith("locked"))
            button.SetLock();
        Assert.Equal(normalStates, ActiveStates);
        int finger = Press();
        Assert.Equal(pressedStates, ActiveStates);
        Release(finger);
        Assert.Equal((normalStates, expectedClicks), (ActiveStates, clicks.Count));
        button.SetEnabled(true);
        Assert.Equal("enabled", ActiveStates);
    }

    [Fact]
    public void A_held_button_repeats_its_click_faster_and_faster_even_while_the_game_is_paused()
    {
        button.useRepeat = true;
        Clock.Scale = 0;
        host.Step(0.25);
        int finger = Press();
        double start = Clock.FrameStartTime;
        for (int i = 0; i < 1600; i++)
            host.Step(1 / 1024.0);
        double[] expected = [0.5, 1, 1.25, 1.375, 1.4375, 1.4875, 1.5375];
        Assert.Equal(expected.Length, clicks.Count);
        Assert.All(expected.Zip(clicks), pair => Assert.Equal(pair.First, pair.Second - start, 0.01));
        Release(finger);
        Assert.Equal(expected.Length + 1, clicks.Count);
        host.Step(3);
        Assert.Equal(expected.Length + 1, clicks.Count);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_button_that_is_disabled_while_held_is_not_clicked(bool repeats)
    {
        button.useRepeat = repeats;
        int finger = Press();
        button.SetEnabled(false);
        Assert.Equal("disabled", ActiveStates);
        host.Step(1);
        Release(finger);
        Assert.Equal(("disabled", 0), (ActiveStates, clicks.Count));
    }

    [Fact]
    public void A_button_is_as_wide_as_its_text()
    {
        var plain = Button("Go");
        host.UiRoot.With(plain);
        host.Step();
        float narrow = plain.Width;
        plain.Text = "Go and meet the stars";
        host.Step();
        Assert.InRange(narrow, 100, 150);
        Assert.True(plain.Width > narrow + 150);
        plain.Style = Theme.Buttons.Primary;
        Assert.Equal(Theme.Buttons.Primary.Normal.TextColor, plain.Label.Color);
    }

    [Fact]
    public void A_long_text_ends_before_the_counter_of_its_field()
    {
        var field = Input(400, "", 40);
        host.UiRoot.With(field);
        field.Input.Focus();
        field.Input.Type(new('W', 40));
        host.Step();
        var counter = field.Object.FindAllInChildren<Label>().Single(static label => label.Text == "40 / 40");
        Assert.InRange(field.Input.CaretOnScreen.Bottom.X, middle.X, middle.X + counter.Object.X - counter.Width);
    }

    [Fact]
    public void A_drop_down_list_also_shows_a_value_that_was_set_by_code()
    {
        var order = DropDownList(300, "By name", "By level");
        host.UiRoot.With(order);
        string GetText() => order.Object.FindInChildren<Label>()!.Text;
        Assert.Equal("By name", GetText());
        order.Set("By level", notify: false);
        Assert.Equal("By level", GetText());
    }

    [Theory]
    [InlineData("", false, false)]
    [InlineData("auto play", false, false)]
    [InlineData("auto play", true, true)]
    public void A_checkbox_saves_its_value_under_its_key(string key, bool isPersistent, bool afterRestart)
    {
        VL2Checkbox CreateCheckbox()
        {
            var box = new Widget { Width = 200, Height = 80 }.Object.Add<VL2Checkbox>();
            box.Key = key;
            box.UseUserPrefs = isPersistent;
            box.Checked.HostObjectList.Add(new("on"));
            box.Unchecked.HostObjectList.Add(new("off"));
            box.Changed.Add(() => clicks.Add(box.GetCheck() ? 1 : 0));
            box.DisabledClicked.Add(() => clicks.Add(-1));
            host.UiRoot.With(box);
            return box;
        }

        button.Object.Destroy();
        var box = CreateCheckbox();
        Release(Press());
        Assert.Equal(
            (true, true, false),
            (box.GetCheck(), box.Checked.HostObjectList[0].Active, box.Unchecked.HostObjectList[0].Active)
        );
        Release(Press());
        box.SetCheck(true); // Does not run the handlers.
        box.SetEnabled(false);
        Release(Press());
        Assert.Equal([1, 0, -1], clicks);
        Assert.Equal((true, false), (box.GetCheck(), box.Checked.HostObjectList[0].Active));

        Assert.Equal(key != "", CreateCheckbox().GetCheck());
        LocalSettingHolder.Reset();
        Assert.Equal(afterRestart, CreateCheckbox().GetCheck());
        new UserPrefsWrapBool(key).Reset();
    }

    [Fact]
    public void The_knob_of_a_switch_slides_after_a_touch()
    {
        button.Object.Destroy();
        var box = Switch();
        host.UiRoot.With(box);
        host.Step();
        float right = -GetKnobX();
        Release(Press());
        // Screens may set the same value again when they handle the change.
        box.SetCheck(true);
        Assert.InRange(GetKnobX(), -right, right / 2);
        host.Run(0.2);
        Assert.Equal(right, GetKnobX());
        box.SetCheck(false);
        Assert.Equal(-right, GetKnobX());

        // Each state has its own track, which contains the knob.
        float GetKnobX() => box.Object.Children.Single(static track => track.Active).Children[0].X;
    }

    [Fact]
    public void A_held_button_is_smaller_and_springs_back()
    {
        button.Object.Destroy();
        var styled = Button("OK");
        host.UiRoot.With(styled);
        host.Step();
        var plate = styled.Object.Children[0];
        Clock.Scale = 0; // Buttons work while the game is paused.
        int finger = Press();
        host.Run(0.1);
        Assert.Equal(0.95f, plate.Scale.X, 0.001f);
        Release(finger);
        Assert.InRange(plate.Scale.X, 0.95f, 0.99f);
        host.Run(0.3);
        Assert.Equal(1, plate.Scale.X);
    }
}
