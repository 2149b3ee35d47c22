using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

public sealed class TextInputTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests();
    readonly TextInput input = new()
    {
        Width = 200,
        Height = 72,
        Padding = 20,
        DefaultText = "Your name",
    };
    int changes;

    public TextInputTests()
    {
        input.Object.Parent = host.Ui;
        input.Changed += () => changes++;
        input.Focus();
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void TypedTextReplacesTheSelectionUpToTheLimit()
    {
        input.Limit = 6;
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
    public void TheFilterSeesEveryCharacterHoweverItComes()
    {
        input.Filter = static (_, _, added) => char.IsAsciiLetterOrDigit(added) ? char.ToUpperInvariant(added) : '\0';
        input.Type("a b");
        Machine.Device.Clipboard = "c-😀\nd";
        input.Press(Key.V, control: true);
        Assert.Equal("ABCD", input.Text);
        input.Text = "x y";
        Assert.Equal("XY", input.Text);
    }

    [Fact]
    public void ALimitNeverLeavesHalfACharacter()
    {
        input.Limit = 2;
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
    public void KeysMoveAndDelete(string text, string keys, string expected)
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
    public void AnInputMethodShowsItsTextBeforeItIsTyped()
    {
        input.Type("ab");
        input.Press(Key.Left);
        input.Compose("zhong", 5);
        Assert.Equal(("ab", "azhongb"), (input.Text, input.Label.Text));
        float after = input.CaretOnField.Foot.X;
        input.Press(Key.Backspace); // belongs to the input method
        input.Compose("zho", 3);
        Assert.True(input.CaretOnField.Foot.X < after);

        input.Type("中");
        Assert.Equal(("a中b", "a中b"), (input.Text, input.Label.Text));
        input.Compose("x", 1);
        input.Compose("", 0);
        Assert.Equal("a中b", input.Label.Text);
    }

    [Fact]
    public void WritingGoesToTheFieldThatHasTheFocusAndItsCandidatesStandAtTheCaret()
    {
        List<SKRect?> places = [];
        Typing.PlaceChanged += places.Add;
        host.Step();
        Typing.Write("ab");
        Assert.True(Typing.Press(Key.Backspace, false, false));
        host.Step();
        host.Step();
        Assert.Equal("a", input.Text);
        Assert.Equal(2, places.Count);
        Assert.Equal(960 - 100 + 20, places[0]!.Value.Left);
        Assert.True(places[1]!.Value.Left > places[0]!.Value.Left);

        Assert.True(Typing.Press(Key.Escape, false, false));
        Typing.PlaceChanged -= places.Add;
        Assert.Null(places[^1]);
        Assert.False(Typing.Press(Key.Backspace, false, false));
        Typing.Write("b");
        Assert.Equal("a", input.Text);
    }

    [Fact]
    public void TheDefaultTextIsNeverTheValue()
    {
        Assert.Equal(("", "Your name"), (input.Text, input.Label.Text));
        input.Type("x");
        Assert.Equal("x", input.Label.Text);
        input.Press(Key.Backspace);
        Assert.Equal("Your name", input.Label.Text);
    }

    [Fact]
    public void EnterSubmitsAndKeepsTheFocusButBreaksLinesWhereThereAreMany()
    {
        int submitted = 0;
        input.Submitted += () => submitted++;
        input.Press(Key.Enter);
        Assert.Equal((1, true), (submitted, input.IsFocused));

        input.ManyLines = true;
        input.Type("a");
        input.Press(Key.Enter);
        input.Type("b");
        input.Press(Key.Up);
        input.Type("c");
        Assert.Equal((1, "ac\nb"), (submitted, input.Text));
    }

    [Fact]
    public void ATouchSetsFocusAndCaretAndOneElsewhereTakesTheFocus()
    {
        input.Type("iiiiiiii");
        Touch(500, 300);
        Assert.Null(TextInput.Focused);

        Touch(-75, 0);
        Assert.Same(input, TextInput.Focused);
        input.Type("x");
        Assert.InRange(input.Text.IndexOf('x'), 0, 2);

        input.Object.Active = false;
        Assert.Null(TextInput.Focused);

        void Touch(float x, float y)
        {
            Touches.Release(Touches.Press(new(960 + x, 540 + y)));
            host.Step();
        }
    }

    [Fact]
    public void ALongTextStaysInTheFieldAndShowsItsCaret()
    {
        input.CaretColor = SKColors.Red;
        input.Type(new string('m', 40));
        Assert.InRange(Caret(), 60, 80);
        input.Press(Key.Home);
        Assert.InRange(Caret(), -81, -76);

        // Where the caret was drawn, from the middle of the field; nothing may leave the padding.
        float Caret()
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
