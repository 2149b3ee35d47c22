/*
 * Checks which text an inspection notice shows and how it fades, using one shared notice instance
 * and a fixture that advances time. The constructor sets the player's country to KR because the
 * notice picks its text by country, and the cleanup resets it.
 */
using Orrik.Host;

namespace Velmora.Tests;

public sealed class InspectionNoticeTests : IDisposable
{
    readonly PlayerFixture fixture = new();

    static InspectionNotice Notice => InspectionNotice.Instance;
    static float Alpha => Notice.Object.Get<Panel>()!.Alpha;

    public InspectionNoticeTests() => ClientAuthInfo.Instance.RegNation = "KR";

    public void Dispose()
    {
        ClientAuthInfo.Instance.RegNation = "";
        fixture.Dispose();
    }

    [Theory]
    [InlineData(2, true, "", "in 3 minutes")]
    [InlineData(4, true, "GLB=plain", "in a moment")]
    [InlineData(255, true, "", "in a moment")]
    [InlineData(0, true, "GLB=_INSPECTION_NOTICE_DUE_SOON", "in a moment")]
    [InlineData(0, false, @"GLB=[b]two\nlines", "[b]two\nlines")]
    [InlineData(0, false, "GLB=others KR=ours", "ours")]
    [InlineData(0, false, "JP=others", null)]
    public void A_notice_shows_the_remaining_time_or_the_text_for_the_players_country(
        int scheduleId,
        bool isNotice,
        string texts,
        string? expected
    )
    {
        // Splits the row at spaces and then at the equals sign: "GLB=others KR=ours" becomes two
        // entries, of which KR wins over GLB. An empty string gives no entries, and a text in a
        // row cannot contain a space.
        Notice.Show(
            scheduleId,
            texts
                .Split(' ', StringSplitOptions.RemoveEmptyEntries)
                .Select(static text => text.Split('='))
                .ToDictionary(static parts => parts[0], static parts => parts[1]),
            isNotice
        );
        Assert.Equal(expected != null, Notice.Object.Active);
        if (expected != null)
            Assert.Contains(expected, Notice.Object.FindInChildren<Label>()!.Text);
    }

    [Fact]
    public void A_notice_fades_in_and_disappears_by_itself()
    {
        Clock.Scale = 0;
        Show(0.25);
        Assert.Equal(0.5f, Alpha, 0.1f);
        Show(9);
        Assert.Equal(1, Alpha);
        Show(10.4); // Restarts its time.
        Assert.Equal(1, Alpha);
        // Now 10.4 + 0.35 = 10.75 seconds have passed since the last Show, about halfway through
        // fading out.
        Run(0.35);
        Assert.Equal(0.5f, Alpha, 0.2f);
        Show(0.5); // Continues from the current alpha.
        Assert.Equal(1, Alpha);
        Run(10.7);
        Assert.False(Notice.Object.Active);

        void Show(double seconds)
        {
            Notice.Show(4, null, isNotice: true);
            Run(seconds);
        }

        void Run(double seconds)
        {
            fixture.Advance(Math.Max(0, seconds - 0.7)); // Only the last part has to run in small steps.
            // A run of 9 seconds advances 8.3 at once and 0.7 in steps of 0.05. The bound of 0.01
            // keeps a rounding remainder from adding another step.
            for (double remaining = Math.Min(seconds, 0.7); remaining > 0.01; remaining -= 0.05)
                fixture.Advance(0.05);
        }
    }
}
