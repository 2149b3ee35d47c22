using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

public sealed class TheaterTests : IDisposable
{
    const string Titles =
        "speaker,name,talk,layer1,layer2,layer3,layer4,position1,position2,position3,position4,rotation1,rotation2,rotation3,rotation4,efx_shake,efx_flash,efx_whiteout,efx_blackout,efx_init,sfx";

    readonly ScenarioWorld world = new();
    readonly Resources usual = Machine.Resources;

    public TheaterTests() => Machine.Resources = new FolderResources(Repository.Made, Repository.Made); // with its music

    public void Dispose()
    {
        Machine.Resources = usual;
        world.Dispose();
    }

    [Fact]
    public void Each_tap_shows_a_line_once_the_last_one_stands()
    {
        var theater = Open(
            "1,Mira,One,0,0,0,0,0,1,2,3,0,0,0,0,Y,N,N,Y,N,",
            "99,,Two,9,0,0,0,9,1,2,3,180,0,0,0,N,Y,N,N,Y,",
            "2,Noa,Three,0,0,0,0,0,1,2,3,0,0,0,0,N,N,Y,N,N,"
        );
        Assert.Equal("One", Line());
        Assert.Equal(
            [SKColors.White, new(128, 128, 128), new(128, 128, 128), new(128, 128, 128)],
            Stars().Select(static star => star.Color)
        );

        theater.OnClickNext(); // she is still on her way
        Assert.Equal("One", Line());
        world.Pass(0.4);
        Assert.Equal(SKColors.Black, Screen().Color);

        theater.OnClickNext();
        world.Pass(0.4);
        Assert.Equal("Two", Line());
        Assert.Equal(0, Screen().Color.Alpha);
        Assert.Equal(Stars()[3].Object.X * 0.66f, Stars()[0].Object.X, 1f); // the nearest place to one far beyond the stage: the last at the back
        Assert.Equal(180, Math.Abs(Stars()[0].Object.Angles.Y), 0.1f);

        theater.OnClickNext();
        world.Pass(0.4);
        theater.OnClickNext();
        world.Pass();
        Assert.False(theater.Alive);

        string Line() =>
            theater.Object.AllBelow<Label>().First(static label => label.Text is "One" or "Two" or "Three").Text;
        List<Image> Stars() => [.. theater.Object.AllBelow<Image>().Where(static image => image is { Width: 192 })];
        Shape Screen() => theater.Object.AllBelow<Panel>()[^1].Object.AllBelow<Shape>(inactive: true)[^1];
    }

    /// <summary>
    /// Closed in the midst of a line, without lines, or not there at all: the lobby has its music again.
    /// </summary>
    [Theory]
    [InlineData(1, 1, true)]
    [InlineData(1, 0, true)]
    [InlineData(77, 0, false)]
    public void It_always_closes(int id, int lines, bool isThere)
    {
        VL2AudioPlayer.PlayBGM(eSoundList.BGM_MainMenu, VL2MusicChannelType.OutgameBgm1);
        world.Until(static () => Plays(VL2MusicChannelType.OutgameBgm1));
        var theater = Open(id, [.. Enumerable.Repeat("1,Mira,One,0,0,0,0,0,1,2,3,0,0,0,0,Y,Y,N,N,N,", lines)]);
        Assert.Equal(isThere, theater is { Alive: true, IsClosing: false });
        if (isThere)
            world.Until(static () => Plays(VL2MusicChannelType.OutgameBgm2) && !Plays(VL2MusicChannelType.OutgameBgm1));
        if (lines > 0)
            theater.OnBack();
        else
            theater.OnClickNext();
        world.Pass();
        Assert.False(theater.Alive);
        Assert.Equal((true, false), (Plays(VL2MusicChannelType.OutgameBgm1), Plays(VL2MusicChannelType.OutgameBgm2)));
        Assert.Equal(!isThere, world.Logged.Contains("There is no theater 77"));
    }

    static bool Plays(VL2MusicChannelType channel) => VL2AudioPlayer.IsPlayingBGM(channel);

    TheaterPlayer Open(params string[] lines) => Open(1, lines);

    TheaterPlayer Open(int id, string[] lines)
    {
        world.Write("Theater/theater_cn/gondola_four.csv", [Titles, .. lines]);
        var theater = Popup.CreatePopup<TheaterPlayer>();
        theater.Initialize(new TheaterPlayerParam { TheaterId = id, GroupName = "Four" });
        theater.Open();
        world.Until(() => !theater.Alive || theater.IsClosing || theater.IsOpen && theater.Object.ActiveInTree);
        world.Pass(0.1);
        return theater;
    }
}
