using Orrik.Host;
using Velmora.Data;
using static Velmora.Data.StageGoal.StageGoalType;

namespace Velmora.Tests;

/// <summary>What plays of the story tell the player, and what measures her timing.</summary>
public sealed class StoryPlayTests : IDisposable
{
    readonly PlayerWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>Of 200 notes: 101 perfect with a plus, 50 perfect, 19 good and 30 missed.</summary>
    [Theory]
    [InlineData(GL_ALL_COMBO, "Goal: Break no combo", "Mo's BREAKs: 30", "Slower notes")]
    [InlineData(GL_AWESOME_MORE, "Goal: 7 PERFECT hits", "Mo's PERFECT hits: 151", "Listen")]
    [InlineData(GL_AWESOME_PLUS_MORE, "Goal: 7 PERFECT hits", "Mo's PERFECT hits: 101", "Listen")]
    [InlineData(GL_BREAK_LESS, "Goal: 7 BREAKs", "Mo's BREAKs: 30", "Slower notes")]
    [InlineData(GL_COMBO_MORE, "Goal: A combo of 7", "Mo's best combo: 64", "Keep the chain")]
    [InlineData(GL_SCORE_MORE, "Goal: 7 points", "Mo's score: 120400", "Stronger stars")]
    [InlineData(GL_AWESOME_MORE_PERCENT, "Goal: 7% PERFECT hits", "Mo's PERFECT hits: 75%", "Tap right when")]
    [InlineData(GL_AWESOME_PLUS_MORE_PERCENT, "Goal: 7% PERFECT+ hits", "Mo's PERFECT hits: 50%", "Tap right when")]
    [InlineData(GL_AWESOME_LESS, "Goal: 7 PERFECT hits", "Mo's PERFECT hits: 151", "Tap right when")]
    [InlineData(GL_BREAK_MORE, "Goal: 7 BREAKs", "Mo's BREAKs: 30", "let some notes go")]
    [InlineData(GL_COMBO_LESS, "Goal: A combo of 7", "Mo's best combo: 64", "Break your combo")]
    [InlineData(GL_SCORE_LESS, "Goal: 7 points", "Mo's score: 120400", "Stay below")]
    public void A_failed_story_tells_the_last_goal_that_has_words(
        StageGoal.StageGoalType goal,
        string asked,
        string reached,
        string advice
    )
    {
        var popup = Popup.CreatePopup<MainQuestFailedPopup>(GameHost.Current!.Ui);
        popup.Show("Mo", 120_400, new(101, 50, 19, 30, 64), [new(GL_COMBO_MORE, 1), new(goal, 7), new(GL_CLEAR, 0)]);
        var texts = popup.Object.AllBelow<Label>(inactive: true).Select(static label => label.Text).ToList();
        Assert.Contains(texts, text => text.StartsWith(asked));
        Assert.Contains(reached, texts);
        Assert.Contains(texts, text => text.Contains(advice));
    }

    [Theory]
    [InlineData("10 20 30 40", "")]
    [InlineData("10 20 30 40 50", "-30")]
    [InlineData("-5 -4 -4 -4 100", "4")]
    [InlineData("0 2 3 2 3 9", "-2")] // the mean is 2.5
    [InlineData("0 -2 -3 -2 -3 -9", "2")]
    public void Taps_that_come_late_move_the_timing_back(string taps, string correction)
    {
        var samples = new SyncSamples();
        foreach (string tap in taps.Split(' '))
            samples.Add(int.Parse(tap));
        Assert.Equal(correction, $"{samples.TakeCorrection()}");
        samples.Add(50);
        Assert.Equal(correction == "", samples.TakeCorrection() != null); // those that were too few still count
    }

    [Theory]
    [InlineData(ScreenSides.LandscapeRight, ScreenSides.LandscapeRight)]
    [InlineData(ScreenSides.LandscapeLeft, ScreenSides.LandscapeLeft)]
    [InlineData(ScreenSides.Portrait, ScreenSides.LandscapeLeft)]
    public void The_screen_keeps_its_side_during_a_play(ScreenSides held, ScreenSides kept)
    {
        Machine.Device = new MemoryDevice();
        var screen = Machine.Device.Rotation;
        (screen.Side, screen.Allowed) = (held, ScreenSides.Landscape | ScreenSides.Portrait);
        AutoRotationLocker.LockAutoRotation(true);
        Assert.Equal(kept, screen.Allowed);
        AutoRotationLocker.LockAutoRotation(false);
        Assert.Equal(ScreenSides.Landscape, screen.Allowed);
    }
}
