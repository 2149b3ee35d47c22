/*
 * Plays lines of dialogue and checks how long they stay, which characters and names are visible,
 * and what a line may contain. Each test writes its own lines, plays them with PLAY_TALK rows that
 * refer to their keys, and ends with a row that waits for NOBODY, so the dialogue can be examined.
 * ScenarioDialog.Inst is null until the dialogue opens, which is why the polling code uses it
 * conditionally. Skip replaces the player's input where the timing doesn't matter.
 */
using System.Globalization;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>How lines appear, where the characters stand, and how errors in the lines are handled.</summary>
public sealed class TalkTests : IDisposable
{
    const string Figure = "Prefabs/Scenario/TalkCharacter";

    readonly ScenarioFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// A line of 40 letters takes one second to appear and stays for at least half a second. Without input the dialogue
    /// doesn't continue, which an expected time of 0 stands for.
    /// </summary>
    [Theory]
    [InlineData("", 1, 0)]
    [InlineData("0.2 tap", 1, 0)]
    [InlineData("0.2 tap, 1 tap", 1, 1)]
    [InlineData("0.2 tap, 0.4 tap", 1, 0.7)]
    [InlineData("0.1 press", 2, 1.75)]
    [InlineData("0.1 press, 0.8 release", 2, 0)]
    [InlineData("0 fast", 1, 1)]
    [InlineData("0.2 skip", 2, 1.2)]
    public void A_line_stays_until_the_player_has_read_it(string input, int lineCount, double expectedSeconds)
    {
        // Runs each case at 60 and at 25 frames per second, because the timing must not depend on
        // the length of a frame.
        foreach (double frameSeconds in (double[])[1 / 60.0, 1 / 25.0])
        {
            // The text is quoted because it ends with a comma. Spaces and the comma count as
            // letters, the color tags don't: 14 letters are inside the tags and 26 follow.
            fixture.DialogLines =
            [
                .. Enumerable
                    .Range(1, lineCount)
                    .Select(static key => $"{key},,0,0,N,,,\"[ff0000]Forty letters [-]are in this line of words,\","),
            ];
            fixture.Play([
                .. Enumerable.Range(1, lineCount).Select(static key => $"PLAY_TALK,1,{key}"),
                "WAIT_FOR_MESSAGE,NOBODY",
            ]);
            // The clock starts with the first line, so that loading isn't measured.
            fixture.Await(() => fixture.CurrentRow == 0);
            var steps = new Queue<string>(input.Split(", ", StringSplitOptions.RemoveEmptyEntries));
            int finger = 0;
            double start = Clock.Time;
            // Stops after four seconds, which is the measured time when the dialogue doesn't
            // continue.
            while (fixture.CurrentRow < lineCount && Clock.Time < start + 4)
            {
                // At most one step runs per frame. The margin lets a step at 0 run before the
                // first frame.
                if (
                    steps.TryPeek(out var step)
                    && Clock.Time - start > double.Parse(step.Split(' ')[0], CultureInfo.InvariantCulture) - 1e-6
                )
                    switch (steps.Dequeue().Split(' ')[1])
                    {
                        case "tap":
                            // Pressed and released between two frames, so the tap has no duration.
                            Touches.Release(Touches.Press(new(960, 200)));
                            break;
                        case "press":
                            finger = Touches.Press(new(960, 200));
                            break;
                        case "release":
                            Touches.Release(finger);
                            break;
                        case "fast":
                            ScenarioDialog.IsDoubleSpeed = true;
                            break;
                        case "skip":
                            ScenarioDialog.Inst!.Skip();
                            break;
                    }
                fixture.Step(frameSeconds);
            }
            // A tap at 0.2 completes the line, which then stays until 0.7. A tap at 0.4 is
            // remembered until that time, a tap at 1 takes effect at once. Skipping from 0.2 on
            // gives both lines half a second each, which makes 1.2.
            Assert.Equal(expectedSeconds == 0 ? 4 : expectedSeconds, Clock.Time - start, 0.2);
            // A finger that was never released would still be down in the run with the other frame
            // length.
            Touches.Release(finger);
            ScenarioPlayer.Inst?.CancelSequence();
            fixture.Advance();
        }
    }

    /// <summary>
    /// Each line consists of a position, a character and a mood. The expected text contains the occupied positions
    /// (left, right, center) and the visible names.
    /// </summary>
    [Theory]
    [InlineData("0 Poppy smile|1 Noa cool", "xx- Poppy Noa")]
    [InlineData("0 Poppy smile|1 Noa cool|2 Ivy smile", "--x Noa Ivy")]
    [InlineData("0 Poppy smile|1 Noa cool|2 Ivy smile|0 Poppy smile", "x-- Poppy Noa")]
    [InlineData("0 Poppy smile|1 Poppy smile", "-x- Poppy Poppy")]
    [InlineData("0 Poppy smile|1 Poppy smile|0 Mira smile|1 Poppy smile", "xx- Mira Poppy")]
    [InlineData("0 Poppy smile|1 Noa cool|0  ", "-x-")]
    [InlineData("0 Poppy fury", "x-- Poppy")]
    [InlineData("7 Poppy smile", "--- Poppy")]
    public void Characters_appear_at_their_positions(string lines, string expected)
    {
        // The ids for the CHARACTER_ID column. The empty name stands for a line without a
        // character.
        var stars = new Dictionary<string, int>
        {
            ["Mira"] = 1,
            ["Noa"] = 2,
            ["Poppy"] = 4,
            ["Ivy"] = 220,
            [""] = 0,
        };
        fixture.DialogLines = [.. lines.Split('|').Select(CreateLine)];
        fixture.Play([
            .. fixture.DialogLines.Select(static (_, i) => $"PLAY_TALK,1,{i + 1}"),
            "WAIT_FOR_MESSAGE,NOBODY",
        ]);
        // Skips at each poll, so the lines pass without taps. The dialogue may not exist yet at
        // the first ones.
        fixture.Await(() =>
        {
            ScenarioDialog.Inst?.Skip();
            return fixture.CurrentRow == fixture.DialogLines.Length;
        });
        var dialog = ScenarioDialog.Inst!;
        // Stands 0, 1 and 2 are left, right and center. A character in the center displaces those
        // at the sides and the other way round. Position 7 has no stand, but the name is still
        // shown.
        var stands = string.Concat(
            Enumerable.Range(0, 3).Select(i => dialog.GetStand(i).Anchor.Children.Count > 0 ? 'x' : '-')
        );
        Assert.Equal(
            expected,
            string.Join(
                ' ',
                [
                    stands,
                    .. dialog
                        .Object.FindAllInChildren<NameTab>()
                        .Select(static tab => tab.Object.FindInChildren<Label>()!.Text),
                ]
            )
        );

        string CreateLine(string line, int index)
        {
            // Empty cells are kept, so "0" followed by two spaces gives an empty name and an empty
            // mood instead of an index error.
            var cells = line.Split(' ');
            string position = cells[0];
            string name = cells[1];
            string template = name == "" ? "" : Figure;
            // Keys start at 1, like those in the PLAY_TALK rows above.
            return $"{index + 1},{template},{position},{stars[name]},N,{cells[2]},{name},Hello!,";
        }
    }

    /// <summary>
    /// The same character with another mood or position remains a single figure. Another character,
    /// with id 2 instead of 4, arrives while the first is still fading out, so two figures exist
    /// for a moment.
    /// </summary>
    [Theory]
    [InlineData("0,4,N,smile,Poppy", 1)]
    [InlineData("0,4,N,joy,Poppy", 1)]
    [InlineData("1,4,N,smile,Poppy", 1)]
    [InlineData("0,2,N,cool,Noa", 2)]
    [InlineData("2,2,N,cool,Noa", 2)]
    public void A_character_fades_out_while_another_one_arrives(string nextSpeaker, int expectedCount)
    {
        fixture.DialogLines =
        [
            $"1,{Figure},0,4,N,smile,Poppy,Hello!,",
            $"2,{Figure},{nextSpeaker},Hello!,",
            "3,,0,0,N,,,Silence.,",
        ];
        fixture.Play("PLAY_TALK,1,1", "PLAY_TALK,1,2", "PLAY_TALK,1,3", "WAIT_FOR_MESSAGE,NOBODY");
        fixture.Await(static () =>
        {
            ScenarioDialog.Inst?.Skip();
            return CountCharacters() > 0;
        });
        // No input follows from here on. The dialogue goes on because of the Skip in the last poll
        // above.
        fixture.Await(() => fixture.CurrentRow == 1);
        Assert.Equal(expectedCount, CountCharacters());
        fixture.Advance(0.4);
        Assert.Equal(1, CountCharacters());
        fixture.Await(() => fixture.CurrentRow == 3);
        // The last line has no character and is spoken from position 0. Poppy stays if she has
        // moved to position 1, while figures at 0 and 2 have left.
        Assert.Equal(nextSpeaker.StartsWith('1') ? 1 : 0, CountCharacters());

        // Without a dialogue the count is 0, so it can be polled before one opens.
        static int CountCharacters() => ScenarioDialog.Inst?.Object.FindAllInChildren<ScenarioCharacter>().Count() ?? 0;
    }

    /// <summary>
    /// After a song of the story, a toast announces the next quest while the characters go on talking. It would cover
    /// their lines.
    /// </summary>
    [Fact]
    public void Toasts_wait_until_the_dialogue_has_ended()
    {
        fixture.Play("PLAY_TALK,1,1", "CLOSE", "WAIT_FOR_MESSAGE,NOBODY");
        fixture.Await(static () => ScenarioDialog.IsOpen);
        Toast.Instance.ShowBottomToast("A new story", "");
        // Without input the line stays open, so the toast has a whole second in which it must not
        // appear.
        fixture.Advance(1);
        Assert.DoesNotContain("A new story", Toast.Instance.GetTexts());
        ScenarioDialog.Inst!.Skip();
        fixture.Await(static () => ScenarioDialog.IsClose);
        fixture.Advance(0.5);
        Assert.Contains("A new story", Toast.Instance.GetTexts());
    }

    /// <summary>Markup in the player's name is shown as text. A long line scrolls to its end.</summary>
    [Fact]
    public void Names_are_not_parsed_as_markup_and_long_lines_scroll()
    {
        // "[-]" closes a color in the lines. If the name were parsed, these letters would
        // disappear.
        fixture.Player.User.SetNickName("[-]Bo");
        // The file contains a backslash and an "n" for each line break, and {UserName} in single
        // braces as the placeholder.
        fixture.DialogLines =
        [
            $"1,,0,0,N,,,{string.Join("\\n", "12345".Select(static line => $"{line} {{UserName}}"))},",
        ];
        fixture.Play("PLAY_TALK,1,1", "WAIT_FOR_MESSAGE,NOBODY");
        fixture.Await(static () => ScenarioDialog.IsOpen);
        ScenarioDialog.Inst!.Skip();
        fixture.Advance(0.2);
        var label = ScenarioDialog.Inst.Object.FindAllInChildren<Label>().First(static label => label.Text != "");
        // Strip removes real markup, so the name only survives if it was escaped. For the
        // scrolling checked below, the first and the last letter are four lines apart, and half of
        // that is the two lines that have moved out of the window.
        Assert.Equal("1 [-]Bo\n2 [-]Bo\n3 [-]Bo\n4 [-]Bo\n5 [-]Bo", Markup.Strip(label.Text));
        // The window shows the last three of the five lines.
        Assert.Equal(
            (label.GetLetterPosition(0).Y - label.GetLetterPosition(label.LetterCount).Y) / 2,
            label.Object.Parent!.Y,
            0.01f
        );
    }
}
