using Orrik.Host;
using Velmora.Data;
using static Velmora.Data.StageGoal.StageGoalType;

namespace Velmora.Tests;

/// <summary>
/// Tests the explanation of missed goals, the measurement of the timing offset, and the screen rotation.
/// </summary>
public sealed class StoryPlayTests : IDisposable
{
    readonly PlayerFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// The result of the play: 101 perfect plus, 50 perfect, 19 good and 30 missed of 200 notes, with a combo of 64.
    /// </summary>
    [Theory]
    [InlineData(GL_ALL_COMBO, "Goal: Never break the combo", "Mo's BREAKs: 30", "Slower notes")]
    [InlineData(GL_AWESOME_MORE, "Goal: 7 PERFECT hits", "Mo's PERFECT hits: 151", "Listen")]
    [InlineData(GL_AWESOME_PLUS_MORE, "Goal: 7 PERFECT hits", "Mo's PERFECT hits: 101", "Listen")]
    [InlineData(GL_BREAK_LESS, "Goal: 7 BREAKs", "Mo's BREAKs: 30", "Slower notes")]
    [InlineData(GL_COMBO_MORE, "Goal: A combo of 7", "Mo's best combo: 64", "Keep the combo")]
    [InlineData(GL_SCORE_MORE, "Goal: 7 points", "Mo's score: 120400", "Stronger stars")]
    [InlineData(GL_AWESOME_MORE_PERCENT, "Goal: 7% PERFECT hits", "Mo's PERFECT hits: 75%", "Tap right when")]
    [InlineData(GL_AWESOME_PLUS_MORE_PERCENT, "Goal: 7% PERFECT+ hits", "Mo's PERFECT hits: 50%", "Tap right when")]
    [InlineData(GL_AWESOME_LESS, "Goal: 7 PERFECT hits", "Mo's PERFECT hits: 151", "Tap right when")]
    [InlineData(GL_BREAK_MORE, "Goal: 7 BREAKs", "Mo's BREAKs: 30", "let some notes go")]
    [InlineData(GL_COMBO_LESS, "Goal: A combo of 7", "Mo's best combo: 64", "Break your combo")]
    [InlineData(GL_SCORE_LESS, "Goal: 7 points", "Mo's score: 120400", "Stay below")]
    public void The_last_goal_with_texts_is_explained_after_a_failed_story(
        StageGoal.StageGoalType goal,
        string expectedGoal,
        string expectedResult,
        string expectedAdvice
    )
    {
        var popup = Popup.CreatePopup<MainQuestFailedPopup>(GameHost.Current!.UiRoot);
        popup.Show("Mo", 120_400, new(101, 50, 19, 30, 64), [new(GL_COMBO_MORE, 1), new(goal, 7), new(GL_CLEAR, 0)]);
        var texts = popup
            .Object.FindAllInChildren<Label>(includeInactive: true)
            .Select(static label => label.Text)
            .ToList();
        Assert.Contains(texts, text => text.StartsWith(expectedGoal));
        Assert.Contains(expectedResult, texts);
        Assert.Contains(texts, text => text.Contains(expectedAdvice));
    }

    [Theory]
    [InlineData("10 20 30 40", "")]
    [InlineData("10 20 30 40 50", "-30")]
    [InlineData("-5 -4 -4 -4 100", "4")]
    [InlineData("0 2 3 2 3 9", "-2")] // The average is 2.5, which is rounded towards 0.
    [InlineData("0 -2 -3 -2 -3 -9", "2")]
    public void The_correction_compensates_for_the_average_delay(string taps, string correction)
    {
        var samples = new TapDelaySamples();
        foreach (string tap in taps.Split(' '))
            samples.Add(int.Parse(tap));
        Assert.Equal(correction, $"{samples.TakeCorrection()}");
        samples.Add(50);
        // Samples are only kept if there were too few of them.
        Assert.Equal(correction == "", samples.TakeCorrection() != null);
    }

    [Theory]
    [InlineData(ScreenOrientations.LandscapeRight, ScreenOrientations.LandscapeRight)]
    [InlineData(ScreenOrientations.LandscapeLeft, ScreenOrientations.LandscapeLeft)]
    [InlineData(ScreenOrientations.Portrait, ScreenOrientations.LandscapeLeft)]
    public void The_screen_does_not_rotate_during_a_play(ScreenOrientations current, ScreenOrientations locked)
    {
        Platform.Device = new MemoryDevice();
        var screen = Platform.Device.Rotation;
        screen.Current = current;
        screen.Allowed = ScreenOrientations.Landscape | ScreenOrientations.Portrait;
        AutoRotationLocker.LockAutoRotation(true);
        Assert.Equal(locked, screen.Allowed);
        AutoRotationLocker.LockAutoRotation(false);
        Assert.Equal(ScreenOrientations.Landscape, screen.Allowed);
    }
}
