using Orrik.Host;
using static Velmora.NewCommonPopup.POPUP_RESULT;

namespace Velmora.Tests;

/// <summary>What message boxes say, and what they answer.</summary>
public sealed class MessageTests : IDisposable
{
    readonly PopupWorld world = new();
    readonly List<NewCommonPopup.POPUP_RESULT> answers = [];

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(1, "", "", "OK")]
    [InlineData(1, "Fine", "", "Fine")]
    [InlineData(2, "", "", "Cancel, OK")]
    [InlineData(2, "Go", "Stay", "Stay, Go")]
    public void ButtonsWithoutWordsTakeThoseThatAllShare(int buttons, string positive, string negative, string expected)
    {
        var box =
            buttons == 1
                ? NewCommonPopup.CreateOneEx("Title", "Text", positive, enableCloseButton: false)
                : NewCommonPopup.CreateTwoEx("Title", "Text", positive, negative, enableCloseButton: false);
        box.Open();
        world.Pass();
        Assert.Equal(
            expected,
            string.Join(", ", box.Object.AllBelow<VL2ButtonDirection>().Select(static button => button.Text))
        );
    }

    [Theory]
    [InlineData(1, "OK", RESULT_ONE_OK)]
    [InlineData(1, "back", RESULT_ONE_OK)]
    [InlineData(2, "OK", RESULT_TWO_OK)]
    [InlineData(2, "Cancel", RESULT_TWO_CANCEL)]
    [InlineData(2, "back", RESULT_TWO_CANCEL)]
    [InlineData(2, "", RESULT_ONE_OK)] // the button in the corner
    [InlineData(2, "OK, then Cancel while it leaves", RESULT_TWO_OK)]
    [InlineData(2, "OK, then back while it leaves", RESULT_TWO_OK)]
    public void EachWayOutHasItsAnswer(int buttons, string way, NewCommonPopup.POPUP_RESULT expected)
    {
        var box =
            buttons == 1
                ? NewCommonPopup.CreateOneEx("", "", "", enableCloseButton: true, answers.Add)
                : NewCommonPopup.CreateTwoEx("", "", "", "", enableCloseButton: true, answers.Add);
        box.Open();
        world.Pass();
        string[] steps = way.Split(", then ");
        foreach (string step in steps)
        {
            if (step.StartsWith("back"))
                Keys.Press(Key.Escape);
            else
                box.Object.AllBelow<VL2ButtonDirection>()
                    .First(button => button.Text == step.Split(' ')[0])
                    .OnClickTrigger();
            world.Pass(1 / 30.0);
        }
        world.Pass();
        Assert.Equal([expected], answers);
        Assert.False(NewCommonPopup.IsActivePopups);
    }

    [Fact]
    public void OnlyTheNewestShows()
    {
        NewCommonPopup first = NewCommonPopup.CreateOneEx("ASK", answers.Add);
        NewCommonPopup second = NewCommonPopup.CreateOneEx("ASK");
        first.SetOpenListener(() => second.Open());
        first.Open();
        world.Pass();
        Assert.Equal((false, true), (first.Object.Active, second.Object.Active));
        second.Close();
        world.Pass();
        Assert.True(first.IsOpen);
        Assert.Empty(answers);
        world.PressBack();
        Assert.Equal([RESULT_ONE_OK], answers);
    }

    [Fact]
    public void TextsOfAnyLengthStayOnTheScreen()
    {
        var box = NewCommonPopup.CreateOneEx(
            new('W', 200),
            string.Join(' ', Enumerable.Repeat("[ff0000]word", 500)),
            "",
            enableCloseButton: true
        );
        box.Open();
        world.Pass();
        var card = box.Object.Below<Column>()!;
        Assert.True(card.Height < Screen.Height - Theme.Popups.Disc, $"The box is {card.Height} high.");
        Assert.All(box.Object.AllBelow<Label>(), static label => Assert.False(label.Markup));
    }

    [Fact]
    public void AKeyOfTheTableGivesAllTexts()
    {
        var dialog = CharacterDialog.CreateTwoEx("ASK");
        dialog.Open();
        world.Pass();
        Assert.Equal(["One\nTwo", "No", "Yes"], dialog.Object.AllBelow<Label>().Select(static label => label.Text));
    }
}
