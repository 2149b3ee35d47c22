namespace Velmora.Tests;

/// <summary>A new teacher's way out of the curtain.</summary>
public sealed class GetStaffTests : IDisposable
{
    readonly PopupGame game = new();
    readonly GetStaff stage = new();

    public GetStaffTests() => WidgetScreen.Inst.CameraTrans.With(stage);

    public void Dispose() => game.Dispose();

    /// <summary>She can't be sent away before she has been seen; the next one takes her time again.</summary>
    [Fact]
    public void A_skip_leads_to_her_and_the_next_one_on()
    {
        Show();
        stage.OnClickSkip();
        stage.OnClickSkip();
        Assert.True(stage.Object.Active);
        game.Pass(0.3);
        Assert.Equal(3, stage.Countdown);
        stage.OnClickSkip();
        Assert.True(stage.Object.Active);
        game.Pass(1.6);
        Assert.Equal(2, stage.Countdown);
        stage.OnClickSkip();
        Assert.False(stage.Object.Active);

        Show();
        game.Pass(5.1);
        Assert.Equal((3, true), (stage.Countdown, stage.Object.Active));
        game.Pass(3.3);
        Assert.False(stage.Object.Active);
    }

    void Show() => stage.Show(new() { StaffBase = VL2Util.tableDataManager!.StaffManager.GetReadOnlyStaffList()[0] });
}
