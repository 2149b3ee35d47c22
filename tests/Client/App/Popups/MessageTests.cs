/*
 * Message boxes are opened in a PopupFixture, whose text mapper supplies the default words OK and
 * Cancel and the texts for the key ASK. The tests read the labels and buttons that a box has
 * built, and collect the reported results in a list. That list shows both which answer came and
 * that it came once.
 */
using Orrik.Host;
using static Velmora.NewCommonPopup.POPUP_RESULT;

namespace Velmora.Tests;

/// <summary>The texts of message boxes, and the answers that they report.</summary>
public sealed class MessageTests : IDisposable
{
    readonly PopupFixture fixture = new();
    readonly List<NewCommonPopup.POPUP_RESULT> answers = [];

    public void Dispose() => fixture.Dispose();

    [Theory]
    [InlineData(1, "", "", "OK")]
    [InlineData(1, "Fine", "", "Fine")]
    [InlineData(2, "", "", "Cancel, OK")]
    [InlineData(2, "Go", "Stay", "Stay, Go")]
    public void Buttons_without_a_text_show_the_default_text(
        int buttons,
        string positive,
        string negative,
        string expected
    )
    {
        // The positive text is passed first, but its button is shown last: "Go" and "Stay" appear
        // as "Stay, Go". The close button is left out, because it has no text and would add an
        // empty entry to the list.
        var box =
            buttons == 1
                ? NewCommonPopup.CreateOneEx("Title", "Text", positive, enableCloseButton: false)
                : NewCommonPopup.CreateTwoEx("Title", "Text", positive, negative, enableCloseButton: false);
        box.Open();
        fixture.Advance();
        Assert.Equal(
            expected,
            string.Join(", ", box.Object.FindAllInChildren<VL2ButtonDirection>().Select(static button => button.Text))
        );
    }

    [Theory]
    [InlineData(1, "OK", RESULT_ONE_OK)]
    [InlineData(1, "back", RESULT_ONE_OK)]
    [InlineData(2, "OK", RESULT_TWO_OK)]
    [InlineData(2, "Cancel", RESULT_TWO_CANCEL)]
    [InlineData(2, "back", RESULT_TWO_CANCEL)]
    [InlineData(2, "", RESULT_ONE_OK)] // The close button in the corner. It has no text.
    [InlineData(2, "OK, then Cancel while it leaves", RESULT_TWO_OK)]
    [InlineData(2, "OK, then back while it leaves", RESULT_TWO_OK)]
    public void Every_way_to_close_a_message_box_reports_its_answer(
        int buttons,
        string actions,
        NewCommonPopup.POPUP_RESULT expected
    )
    {
        var box =
            buttons == 1
                ? NewCommonPopup.CreateOneEx("", "", "", enableCloseButton: true, answers.Add)
                : NewCommonPopup.CreateTwoEx("", "", "", "", enableCloseButton: true, answers.Add);
        box.Open();
        fixture.Advance();
        // "OK, then Cancel while it leaves" becomes two steps, and the first word of a step names
        // the button. An empty string still gives one step, whose empty name finds the close
        // button.
        string[] steps = actions.Split(", then ");
        foreach (string step in steps)
        {
            if (step.StartsWith("back"))
                Keys.Press(Key.Escape);
            else
                box.Object.FindAllInChildren<VL2ButtonDirection>()
                    .First(button => button.Text == step.Split(' ')[0])
                    .OnClickTrigger();
            // Two frames are too few for the box to close, so a second step reaches it while it is
            // leaving.
            fixture.Advance(1 / 30.0);
        }
        fixture.Advance();
        // Compares the whole list, so a second answer from the closing box would fail the test as
        // well.
        Assert.Equal([expected], answers);
        Assert.False(NewCommonPopup.IsActivePopups);
    }

    [Fact]
    public void Only_the_newest_message_box_is_visible()
    {
        NewCommonPopup first = NewCommonPopup.CreateOneEx("ASK", answers.Add);
        NewCommonPopup second = NewCommonPopup.CreateOneEx("ASK");
        // Opens the second box from within the opening of the first one, so that they overlap.
        first.SetOpenListener(() => second.Open());
        first.Open();
        fixture.Advance();
        Assert.Equal((false, true), (first.Object.Active, second.Object.Active));
        second.Close();
        fixture.Advance();
        // Being hidden is neither closing nor an answer: the first box stays open and reports
        // nothing until the back key reaches it.
        Assert.True(first.IsOpen);
        Assert.Empty(answers);
        fixture.PressBack();
        Assert.Equal([RESULT_ONE_OK], answers);
    }

    [Fact]
    public void Long_texts_fit_on_the_screen()
    {
        // The title is a single word of 200 wide letters, which offers no space to break at, and
        // the text has 500 words.
        var box = NewCommonPopup.CreateOneEx(
            new('W', 200),
            string.Join(' ', Enumerable.Repeat("[ff0000]word", 500)),
            "",
            enableCloseButton: true
        );
        box.Open();
        fixture.Advance();
        var card = box.Object.FindInChildren<Column>()!;
        Assert.True(card.Height < Screen.Height - Theme.Popups.PopupIconSize, $"The box is {card.Height} high.");
        // With markup off, the tag [ff0000] is shown as plain text and doesn't colour anything.
        Assert.All(box.Object.FindAllInChildren<Label>(), static label => Assert.False(label.Markup));
    }

    [Fact]
    public void A_dialog_finds_all_its_texts_by_one_key()
    {
        var dialog = CharacterDialog.CreateTwoEx("ASK");
        dialog.Open();
        fixture.Advance();
        // The mapper holds a backslash followed by an n, which has to arrive as a real line break.
        // The title "Sure?" is not among the labels of a dialog, and No comes before Yes.
        Assert.Equal(
            ["One\nTwo", "No", "Yes"],
            dialog.Object.FindAllInChildren<Label>().Select(static label => label.Text)
        );
    }
}
