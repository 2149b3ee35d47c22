using System.Globalization;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>How lines appear, who stands where, and what can be wrong with them.</summary>
public sealed class TalkTests : IDisposable
{
    const string Figure = "Prefabs/Scenario/TalkCharacter";

    readonly ScenarioWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// A line of 40 letters takes a second, and half a second more to be read. Nobody goes on by herself, so that 0
    /// stands for never.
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
    public void A_line_goes_when_it_was_read(string what, int lines, double over)
    {
        foreach (double frame in (double[])[1 / 60.0, 1 / 25.0])
        {
            world.Lines =
            [
                .. Enumerable
                    .Range(1, lines)
                    .Select(static key => $"{key},,0,0,N,,,\"[ff0000]Forty letters [-]are in this line of words,\","),
            ];
            world.Play([
                .. Enumerable.Range(1, lines).Select(static key => $"PLAY_TALK,1,{key}"),
                "WAIT_FOR_MESSAGE,NOBODY",
            ]);
            world.Until(() => world.Row == 0);
            var steps = new Queue<string>(what.Split(", ", StringSplitOptions.RemoveEmptyEntries));
            int finger = 0;
            double start = Clock.Time;
            while (world.Row < lines && Clock.Time < start + 4)
            {
                if (
                    steps.TryPeek(out var step)
                    && Clock.Time - start > double.Parse(step.Split(' ')[0], CultureInfo.InvariantCulture) - 1e-6
                )
                    switch (steps.Dequeue().Split(' ')[1])
                    {
                        case "tap":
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
                world.Step(frame);
            }
            Assert.Equal(over == 0 ? 4 : over, Clock.Time - start, 0.2);
            Touches.Release(finger);
            ScenarioPlayer.Inst?.CancelSequence();
            world.Pass();
        }
    }

    /// <summary>
    /// Lines as "position star mood". Shown are the figures at the left, at the right and in the middle, and the names.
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
    public void Everybody_has_her_place(string lines, string shown)
    {
        var stars = new Dictionary<string, int>
        {
            ["Mira"] = 1,
            ["Noa"] = 2,
            ["Poppy"] = 4,
            ["Ivy"] = 220,
            [""] = 0,
        };
        world.Lines =
        [
            .. lines
                .Split('|')
                .Select(
                    (line, i) =>
                        line.Split(' ') is var cells
                            ? $"{i + 1},{(cells[1] == "" ? "" : Figure)},{cells[0]},{stars[cells[1]]},N,{cells[2]},{cells[1]},Hello!,"
                            : ""
                ),
        ];
        world.Play([.. world.Lines.Select(static (_, i) => $"PLAY_TALK,1,{i + 1}"), "WAIT_FOR_MESSAGE,NOBODY"]);
        world.Until(() =>
        {
            ScenarioDialog.Inst?.Skip();
            return world.Row == world.Lines.Length;
        });
        var dialog = ScenarioDialog.Inst!;
        var stands = string.Concat(
            Enumerable.Range(0, 3).Select(i => dialog.StandOf(i).Anchor.Children.Count > 0 ? 'x' : '-')
        );
        Assert.Equal(
            shown,
            string.Join(
                ' ',
                [stands, .. dialog.Object.AllBelow<NameTab>().Select(static tab => tab.Object.Below<Label>()!.Text)]
            )
        );
    }

    /// <summary>A player's name is no markup, and of a long line the end stays in sight.</summary>
    [Fact]
    public void A_line_shows_names_as_they_are_and_scrolls()
    {
        world.Player.User.SetNickName("[-]Bo");
        world.Lines = [$"1,,0,0,N,,,{string.Join("\\n", "12345".Select(static line => $"{line} {{UserName}}"))},"];
        world.Play("PLAY_TALK,1,1", "WAIT_FOR_MESSAGE,NOBODY");
        world.Until(static () => ScenarioDialog.IsOpen);
        ScenarioDialog.Inst!.Skip();
        world.Pass(0.2);
        var words = ScenarioDialog.Inst.Object.AllBelow<Label>().First(static label => label.Text != "");
        Assert.Equal("1 [-]Bo\n2 [-]Bo\n3 [-]Bo\n4 [-]Bo\n5 [-]Bo", Markup.Strip(words.Text));
        Assert.Equal((words.PlaceOf(0).Y - words.PlaceOf(words.LetterCount).Y) / 2, words.Object.Parent!.Y, 0.01f); // two of five lines have gone
    }
}
