using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

public sealed class TextInputTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();
    readonly TextInput input = new()
    {
        Width = 200,
        Height = 72,
        Padding = 20,
        Placeholder = "Your name",
    };
    int changes;

    public TextInputTests()
    {
        input.Object.Parent = host.UiRoot;
        input.Changed += () => changes++;
        input.Focus();
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void Typed_text_replaces_the_selection_up_to_the_maximum_length()
    {
        input.MaxLength = 6;
        input.Type("Lumina");
        input.Type("x");
        Assert.Equal(("Lumina", 1), (input.Text, changes));

        input.Press(Key.Left, shift: true);
        input.Press(Key.Left, shift: true);
        input.Type("abc");
        Assert.Equal("Lumiab", input.Text);

        input.Press(Key.A, control: true);
        input.Type("中");
        Assert.Equal("中", input.Text);
    }

    [Fact]
    public void The_filter_receives_typed_pasted_and_assigned_characters()
    {
        input.Filter = static (_, _, added) => char.IsAsciiLetterOrDigit(added) ? char.ToUpperInvariant(added) : '\0';
        input.Type("a b");
        Platform.Device.Clipboard = "c-😀\nd";
        input.Press(Key.V, control: true);
        Assert.Equal("ABCD", input.Text);
        input.Text = "x y";
        Assert.Equal("XY", input.Text);
    }

    [Fact]
    public void Accents_are_joined_with_their_letters()
    {
        input.Filter = static (_, _, added) => char.IsLetter(added) ? added : '\0';
        input.MaxLength = 5;
        input.Type("Jose\u0301");
        Assert.Equal("José", input.Text);

        // The Vietnamese keyboard sends the second accent as a character of its own.
        input.Type("ê");
        input.Type("\u0303");
        Assert.Equal("Joséễ", input.Text);
    }

    [Fact]
    public void The_maximum_length_never_splits_a_character()
    {
        input.MaxLength = 2;
        input.Type("a😀");
        Assert.Equal("a", input.Text);
    }

    [Theory]
    [InlineData("one two", "Backspace", "one tw|")]
    [InlineData("one two", "Left Left Delete", "one t|o")]
    [InlineData("one two", "Home Delete", "|ne two")]
    [InlineData("one two", "^Backspace", "one |")]
    [InlineData("one two", "Home ^Right x", "one x|two")]
    [InlineData("one two", "^A Left x", "x|one two")]
    [InlineData("one two", "+Home Backspace", "|")]
    [InlineData("one two", "+Left +Left ^X Home ^V", "wo|one t")]
    [InlineData("a👩‍🎤b", "Left Backspace", "a|b")]
    public void Keys_move_the_caret_and_delete_text(string text, string keys, string expected)
    {
        input.Type(text);
        foreach (string key in keys.Split(' '))
        {
            string name = key.TrimStart('^', '+');
            if (name == "x")
                input.Type("x");
            else
                input.Press(Enum.Parse<Key>(name), shift: key.Contains('+'), control: key.Contains('^'));
        }
        input.Type("|");
        Assert.Equal(expected, input.Text);
    }

    [Fact]
    public void Text_of_an_input_method_is_displayed_before_it_is_entered()
    {
        input.Type("ab");
        input.Press(Key.Left);
        input.Compose("zhong", 5);
        Assert.Equal(("ab", "azhongb"), (input.Text, input.Label.Text));
        float after = input.CaretOnScreen.Bottom.X;
        input.Press(Key.Backspace); // This key is handled by the input method.
        input.Compose("zho", 3);
        Assert.True(input.CaretOnScreen.Bottom.X < after);

        input.Type("中");
        Assert.Equal(("a中b", "a中b"), (input.Text, input.Label.Text));
        input.Compose("x", 1);
        input.Compose("", 0);
        Assert.Equal("a中b", input.Label.Text);
    }

    [Fact]
    public void The_focused_field_receives_typed_text_and_reports_its_caret()
    {
        List<SKRect?> areas = [];
        SystemTextInput.AreaChanged += areas.Add;
        host.Step();
        SystemTextInput.Type("ab");
        Assert.True(SystemTextInput.Press(Key.Backspace, false, false));
        host.Step();
        host.Step();
        Assert.Equal("a", input.Text);
        Assert.Equal(2, areas.Count);
        Assert.Equal(960 - 100 + 20, areas[0]!.Value.Left);
        Assert.True(areas[1]!.Value.Left > areas[0]!.Value.Left);

        Assert.True(SystemTextInput.Press(Key.Escape, false, false));
        SystemTextInput.AreaChanged -= areas.Add;
        Assert.Null(areas[^1]);
        Assert.False(SystemTextInput.Press(Key.Backspace, false, false));
        SystemTextInput.Type("b");
        Assert.Equal("a", input.Text);
    }

    [Fact]
    public void The_placeholder_is_never_the_value()
    {
        Assert.Equal(("", "Your name"), (input.Text, input.Label.Text));
        input.Type("x");
        Assert.Equal("x", input.Label.Text);
        input.Press(Key.Backspace);
        Assert.Equal("Your name", input.Label.Text);
    }

    [Fact]
    public void Enter_submits_a_single_line_and_adds_a_line_to_multiline_text()
    {
        int submitted = 0;
        input.Submitted += () => submitted++;
        input.Press(Key.Enter);
        Assert.Equal((1, true), (submitted, input.IsFocused));

        input.IsMultiline = true;
        input.Type("a");
        input.Press(Key.Enter);
        input.Type("b");
        input.Press(Key.Up);
        input.Type("c");
        Assert.Equal((1, "ac\nb"), (submitted, input.Text));
    }

    [Fact]
    public void A_touch_sets_the_focus_and_the_caret_and_one_elsewhere_removes_the_focus()
    {
        input.Type("iiiiiiii");
        Touch(500, 300);
        Assert.Null(TextInput.Focused);

        Touch(-75, 0);
        Assert.Same(input, TextInput.Focused);
        input.Type("x");
        Assert.InRange(input.Text.IndexOf('x'), 0, 2);

        // A double click during a slow frame.
        Touch(500, 300);
        Touches.Release(Touches.Press(new(960, 540)));
        Touch(0, 0);
        Assert.Same(input, TextInput.Focused);

        input.Object.Active = false;
        Assert.Null(TextInput.Focused);

        void Touch(float x, float y)
        {
            Touches.Release(Touches.Press(new(960 + x, 540 + y)));
            host.Step();
        }
    }

    [Fact]
    public void Long_text_stays_inside_the_field_and_keeps_the_caret_visible()
    {
        input.CaretColor = SKColors.Red;
        input.Type(new string('m', 40));
        Assert.InRange(FindCaret(), 60, 80);
        input.Press(Key.Home);
        Assert.InRange(FindCaret(), -81, -76);

        // Returns the horizontal position of the painted caret, relative to the center of the screen. Nothing may be
        // painted outside the padding.
        float FindCaret()
        {
            host.Step();
            using var frame = SKBitmap.FromImage(host.Snapshot()!);
            float caret = float.NaN;
            for (int x = 700; x < 1220; x++)
            {
                var color = frame.GetPixel(x, 540);
                if (color.Red > 200 && color.Green < 50)
                    caret = x - 960;
                Assert.True(x is >= 880 and < 1040 || color.Red < 50, $"ink at {x - 960}");
            }
            return caret;
        }
    }
}
