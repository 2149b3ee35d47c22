namespace Velmora.Tests;

/// <summary>Tests the presentation of a new teacher.</summary>
public sealed class GetStaffTests : IDisposable
{
    readonly PopupGame game = new();
    readonly GetStaff presentation = new();

    public GetStaffTests() => WidgetScreen.Inst.CameraTrans.With(presentation);

    public void Dispose() => game.Dispose();

    /// <summary>
    /// A click must not close the presentation before the teacher has been shown. For the next teacher, everything
    /// starts again.
    /// </summary>
    [Fact]
    public void The_first_click_reveals_the_teacher_and_a_later_one_closes_the_presentation()
    {
        Show();
        presentation.OnClickSkip();
        presentation.OnClickSkip();
        Assert.True(presentation.Object.Active);
        game.Advance(0.3);
        Assert.Equal(3, presentation.Countdown);
        presentation.OnClickSkip();
        Assert.True(presentation.Object.Active);
        game.Advance(1.6);
        Assert.Equal(2, presentation.Countdown);
        presentation.OnClickSkip();
        Assert.False(presentation.Object.Active);

        Show();
        game.Advance(5.1);
        Assert.Equal((3, true), (presentation.Countdown, presentation.Object.Active));
        game.Advance(3.3);
        Assert.False(presentation.Object.Active);
    }

    void Show() =>
        presentation.Show(new() { StaffBase = VL2Util.tableDataManager!.StaffManager.GetReadOnlyStaffList()[0] });
}
