using Orrik.Host;

namespace Velmora.Tests;

public sealed class InspectionNoticeTests : IDisposable
{
    readonly PlayerWorld world = new();

    static InspectionNotice Banner => InspectionNotice.Instance;
    static float Alpha => Banner.Object.Get<Panel>()!.Alpha;

    public InspectionNoticeTests() => ClientAuthInfo.Instance.RegNation = "KR";

    public void Dispose()
    {
        ClientAuthInfo.Instance.RegNation = "";
        world.Dispose();
    }

    [Theory]
    [InlineData(2, true, "", "in 3 minutes")]
    [InlineData(4, true, "GLB=plain", "in a moment")]
    [InlineData(255, true, "", "in a moment")]
    [InlineData(0, true, "GLB=_INSPECTION_NOTICE_DUE_SOON", "in a moment")]
    [InlineData(0, false, @"GLB=[b]two\nlines", "[b]two\nlines")]
    [InlineData(0, false, "GLB=others KR=ours", "ours")]
    [InlineData(0, false, "JP=others", null)]
    public void ItTellsWhatConcernsThePlayer(int scheduleId, bool isNotice, string texts, string? shown)
    {
        Banner.Show(
            scheduleId,
            texts
                .Split(' ', StringSplitOptions.RemoveEmptyEntries)
                .Select(static text => text.Split('='))
                .ToDictionary(static text => text[0], static text => text[1]),
            isNotice
        );
        Assert.Equal(shown != null, Banner.Object.Active);
        if (shown != null)
            Assert.Contains(shown, Banner.Object.Below<Label>()!.Text);
    }

    [Fact]
    public void ItFadesInAndGoesByItself()
    {
        Clock.Scale = 0;
        Show(0.25);
        Assert.Equal(0.5f, Alpha, 0.1f);
        Show(9);
        Assert.Equal(1, Alpha);
        Show(10.4); // its time begins again
        Assert.Equal(1, Alpha);
        Run(0.35);
        Assert.Equal(0.5f, Alpha, 0.2f);
        Show(0.5); // comes back from where it was
        Assert.Equal(1, Alpha);
        Run(10.7);
        Assert.False(Banner.Object.Active);

        void Show(double seconds)
        {
            Banner.Show(4, null, isNotice: true);
            Run(seconds);
        }

        void Run(double seconds)
        {
            world.Pass(Math.Max(0, seconds - 0.7)); // nothing moves before
            for (double rest = Math.Min(seconds, 0.7); rest > 0.01; rest -= 0.05)
                world.Pass(0.05);
        }
    }
}
