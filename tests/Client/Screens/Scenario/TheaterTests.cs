/*
 * Opens the theater popup with generated CSV lines and checks its stars, its screen effects, its
 * music and how it closes. Open writes the file before the popup is initialized and returns once
 * the popup is visible or has given up. The tests then call the click and back handlers directly
 * and advance time between them, because clicks during a movement are ignored. Platform.Resources
 * is static and is replaced for the duration of each test.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

public sealed class TheaterTests : IDisposable
{
    /// <summary>
    /// The numbers at the ends of the columns refer to the four stars. Each line has to fill these
    /// 21 columns, of which the last may be empty.
    /// </summary>
    const string Header =
        "speaker,name,talk,layer1,layer2,layer3,layer4,position1,position2,position3,position4,rotation1,rotation2,rotation3,rotation4,efx_shake,efx_flash,efx_whiteout,efx_blackout,efx_init,sfx";

    readonly ScenarioFixture fixture = new();
    /// <summary>
    /// Read before the constructor's body replaces it. Dispose goes in reverse order and restores
    /// the resources before it disposes the fixture.
    /// </summary>
    readonly Resources previousResources = Platform.Resources;

    // The generated resources contain the music.
    public TheaterTests() =>
        Platform.Resources = new FolderResources(Repository.GeneratedContent, Repository.GeneratedContent);

    public void Dispose()
    {
        Platform.Resources = previousResources;
        fixture.Dispose();
    }

    [Fact]
    public void A_tap_shows_the_next_line_after_the_stars_have_moved()
    {
        var theater = Open(
            "1,Mira,One,0,0,0,0,0,1,2,3,0,0,0,0,Y,N,N,Y,N,",
            "99,,Two,9,0,0,0,9,1,2,3,180,0,0,0,N,Y,N,N,Y,",
            "2,Noa,Three,0,0,0,0,0,1,2,3,0,0,0,0,N,N,Y,N,N,"
        );
        Assert.Equal("One", GetLine());
        // Speaker 1 is the first star. It keeps its full color while the three others are
        // darkened.
        Assert.Equal(
            [SKColors.White, new(128, 128, 128), new(128, 128, 128), new(128, 128, 128)],
            FindStars().Select(static star => star.Color)
        );

        // Ignored, because the stars are still moving.
        theater.OnClickNext();
        Assert.Equal("One", GetLine());
        fixture.Advance(0.4);
        // The first line sets efx_blackout, so the screen is black once the movement is over. The
        // second sets efx_init, which clears it again.
        Assert.Equal(SKColors.Black, FindScreen().Color);

        // The speaker 99 of the next line doesn't exist, and its text must appear nevertheless.
        theater.OnClickNext();
        fixture.Advance(0.4);
        Assert.Equal("Two", GetLine());
        Assert.Equal(0, FindScreen().Color.Alpha);
        // Layers and positions beyond the stage are replaced by the last ones. Stars in the last layer have 66 % of the
        // normal size and distances.
        Assert.Equal(FindStars()[3].Object.X * 0.66f, FindStars()[0].Object.X, 1f);
        Assert.Equal(180, Math.Abs(FindStars()[0].Object.EulerAngles.Y), 0.1f);

        // This tap shows the third line. The next one finds no further line and closes the
        // theater.
        theater.OnClickNext();
        fixture.Advance(0.4);
        theater.OnClickNext();
        fixture.Advance();
        Assert.False(theater.IsAlive);

        string GetLine() =>
            theater
                .Object.FindAllInChildren<Label>()
                .First(static label => label.Text is "One" or "Two" or "Three")
                .Text;
        // The stars are recognized by their width of 192.
        List<Image> FindStars() =>
            [.. theater.Object.FindAllInChildren<Image>().Where(static image => image is { Width: 192 })];
        Shape FindScreen() =>
            theater.Object.FindAllInChildren<Panel>()[^1].Object.FindAllInChildren<Shape>(includeInactive: true)[^1];
    }

    /// <summary>
    /// The popup can be closed during a line, without any lines, and for an unknown scene. The music of the lobby
    /// continues afterwards.
    /// </summary>
    [Theory]
    [InlineData(1, 1, true)]
    [InlineData(1, 0, true)]
    [InlineData(77, 0, false)]
    public void The_theater_can_always_be_closed(int id, int lineCount, bool exists)
    {
        // The music of the lobby has to play first, or its return couldn't be checked.
        VL2AudioPlayer.PlayBGM(eSoundList.BGM_MainMenu, VL2MusicChannelType.OutgameBgm1);
        fixture.Await(static () => IsPlaying(VL2MusicChannelType.OutgameBgm1));
        var theater = Open(id, [.. Enumerable.Repeat("1,Mira,One,0,0,0,0,0,1,2,3,0,0,0,0,Y,Y,N,N,N,", lineCount)]);
        // A theater without lines opens like any other. Only the unknown id makes it close by
        // itself.
        Assert.Equal(exists, theater is { IsAlive: true, IsClosing: false });
        if (exists)
            fixture.Await(static () =>
                IsPlaying(VL2MusicChannelType.OutgameBgm2) && !IsPlaying(VL2MusicChannelType.OutgameBgm1)
            );
        // With a line on the stage, the back button closes the popup. Without lines, a tap is
        // enough.
        if (lineCount > 0)
            theater.OnBack();
        else
            theater.OnClickNext();
        fixture.Advance();
        Assert.False(theater.IsAlive);
        Assert.Equal(
            (true, false),
            (IsPlaying(VL2MusicChannelType.OutgameBgm1), IsPlaying(VL2MusicChannelType.OutgameBgm2))
        );
        Assert.Equal(!exists, fixture.Logged.Contains("There is no theater 77"));
    }

    static bool IsPlaying(VL2MusicChannelType channel) => VL2AudioPlayer.IsPlayingBGM(channel);

    TheaterPlayer Open(params string[] lines) => Open(1, lines);

    TheaterPlayer Open(int id, string[] lines)
    {
        // Also written for id 77, so that case fails because of the id and not for lack of lines.
        fixture.Write("Theater/theater_cn/gondola_four.csv", [Header, .. lines]);
        var theater = Popup.CreatePopup<TheaterPlayer>();
        theater.Initialize(new TheaterPlayerParam { TheaterId = id, GroupName = "Four" });
        theater.Open();
        // Closing ends the wait too, because a theater with an unknown id never becomes visible
        // and open.
        fixture.Await(() =>
            !theater.IsAlive || theater.IsClosing || theater.IsOpen && theater.Object.ActiveInHierarchy
        );
        fixture.Advance(0.1);
        return theater;
    }
}
