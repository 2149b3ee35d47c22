using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Buttons and checkboxes under a finger.</summary>
public sealed class ButtonTests : IDisposable
{
    static readonly Vector2 middle = new(960, 540);

    readonly GameHost host = GameHost.ForTests();
    readonly SceneObject[] looks = [new("enabled"), new("pressed"), new("disabled"), new("locked")];
    readonly VL2ButtonDirection button = new() { Width = 200, Height = 80 };
    readonly List<double> clicks = [];

    public ButtonTests()
    {
        (button.EnabledObject, button.PressedObject, button.DisabledObject, button.LockedObject) = (
            looks[0],
            looks[1],
            looks[2],
            looks[3]
        );
        foreach (var look in looks)
            look.Parent = button.Object;
        button.Clicked.Add(() => clicks.Add(Math.Round(Clock.FrameStart, 4)));
        host.Ui.With(button);
    }

    public void Dispose() => host.Dispose();

    string Shown => string.Join(" + ", looks.Where(static look => look.Active).Select(static look => look.Name));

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
    public void EachStateAnswersAFingerInItsWay(string state, string idle, string held, int expectedClicks)
    {
        button.overlapPressed = state.Contains("overlapping");
        button.BlockClickTriggerWhenDisabled = !state.Contains("clickable");
        if (state.StartsWith("disabled"))
            button.SetEnabled(false);
        if (state.StartsWith("locked"))
            button.SetLock();
        Assert.Equal(idle, Shown);
        int finger = Press();
        Assert.Equal(held, Shown);
        Release(finger);
        Assert.Equal((idle, expectedClicks), (Shown, clicks.Count));
        button.SetEnabled(true);
        Assert.Equal("enabled", Shown);
    }

    [Fact]
    public void AHeldButtonClicksEverFasterThoughTheGameStandsStill()
    {
        button.useRepeat = true;
        Clock.Scale = 0;
        host.Step(0.25);
        int finger = Press();
        double start = Clock.FrameStart;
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
    public void DisabledWhileItIsHeldItShowsThatAndCountsNoMore(bool repeats)
    {
        button.useRepeat = repeats;
        int finger = Press();
        button.SetEnabled(false);
        Assert.Equal("disabled", Shown);
        host.Step(1);
        Release(finger);
        Assert.Equal(("disabled", 0), (Shown, clicks.Count));
    }

    [Fact]
    public void AButtonOfTheThemeIsAsWideAsItsWords()
    {
        var plain = Button("Go");
        host.Ui.With(plain);
        host.Step();
        float narrow = plain.Width;
        plain.Text = "Go and meet the stars";
        host.Step();
        Assert.InRange(narrow, 100, 150);
        Assert.True(plain.Width > narrow + 150);
        plain.Look = Theme.Buttons.Go;
        Assert.Equal(Theme.Buttons.Go.Up.Ink, plain.Label.Color);
    }

    [Fact]
    public void ALongLineEndsBeforeItsCounter()
    {
        var field = Input(400, "", 40);
        host.Ui.With(field);
        field.Input.Focus();
        field.Input.Type(new('W', 40));
        host.Step();
        var counter = field.Object.AllBelow<Label>().Single(static label => label.Text == "40 / 40");
        Assert.InRange(field.Input.CaretOnField.Foot.X, middle.X, middle.X + counter.Object.X - counter.Width);
    }

    [Fact]
    public void ADropDownSaysItsValueWhoeverChoseIt()
    {
        var order = Choice(300, "By name", "By level");
        host.Ui.With(order);
        string Said() => order.Object.Below<Label>()!.Text;
        Assert.Equal("By name", Said());
        order.Set("By level", tell: false);
        Assert.Equal("By level", Said());
    }

    [Theory]
    [InlineData("", false, false)]
    [InlineData("auto play", false, false)]
    [InlineData("auto play", true, true)]
    public void ACheckboxKeepsItsValueUnderItsKey(string key, bool forGood, bool afterRestart)
    {
        VL2Checkbox Make()
        {
            var box = new Widget { Width = 200, Height = 80 }.Object.Add<VL2Checkbox>();
            (box.Key, box.UseUserPrefs) = (key, forGood);
            box.Checked.HostObjectList.Add(new("on"));
            box.Unchecked.HostObjectList.Add(new("off"));
            box.Changed.Add(() => clicks.Add(box.GetCheck() ? 1 : 0));
            box.Refused.Add(() => clicks.Add(-1));
            host.Ui.With(box);
            return box;
        }

        button.Object.Destroy();
        var box = Make();
        Release(Press());
        Assert.Equal(
            (true, true, false),
            (box.GetCheck(), box.Checked.HostObjectList[0].Active, box.Unchecked.HostObjectList[0].Active)
        );
        Release(Press());
        box.SetCheck(true); // nobody is told
        box.SetEnabled(false);
        Release(Press());
        Assert.Equal([1, 0, -1], clicks);
        Assert.Equal((true, false), (box.GetCheck(), box.Checked.HostObjectList[0].Active));

        Assert.Equal(key != "", Make().GetCheck());
        LocalSettingHolder.Reset();
        Assert.Equal(afterRestart, Make().GetCheck());
        new UserPrefsWrapBool(key).Reset();
    }
}
