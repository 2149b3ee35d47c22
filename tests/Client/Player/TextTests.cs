using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class TextTests
{
    [Theory]
    [InlineData("{0}:{1}:{2}", 3725, "01:02:05")]
    [InlineData("{0}:{1}:{2}", 360_000, "100:00:00")]
    [InlineData("{2} s left}", 5, "{2} s left}")] // An invalid format is shown as it is.
    public void Seconds_are_formatted_as_hours_minutes_and_seconds(string format, int seconds, string expected) =>
        Assert.Equal(expected, VL2Util.SecondsToTimeStringFormat(format, seconds));

    [Theory]
    [InlineData(7, "00007_007planet_thumb")]
    [InlineData(123456, "123456_123456planet_thumb")]
    public void The_thumbnail_of_a_planet_is_named_after_its_ID(int planet, string expected) =>
        Assert.Equal(expected, VL2Util.StaffThumnailName(planet));

    [Fact]
    public void The_version_includes_the_server_type_unless_it_is_live()
    {
        var label = new Label();
        VL2Settings.BundleVersion = "1.2.0";
        VL2Settings.VersionCode = 34;
        VL2Settings.ServerType = GameDefine.ServerType.QA;
        VL2Util.SetCurrentBuildVersionToLabel(label);
        Assert.Equal("1.2.0 (34) [QA]", label.Text);
        VL2Settings.ServerType = GameDefine.ServerType.LIVE;
        VL2Util.SetCurrentBuildVersionToLabel(label);
        Assert.Equal("1.2.0 (34)", label.Text);

        VL2Settings.BundleVersion = "";
        VL2Settings.VersionCode = 0;
        VL2Settings.ServerType = default;
    }

    [Theory]
    [InlineData('Z', true, true)]
    [InlineData('7', true, true)]
    [InlineData(' ', false, true)]
    [InlineData('é', false, true)]
    [InlineData('ï', false, false)]
    [InlineData('\u007F', false, false)]
    public void Without_tables_only_basic_characters_are_permitted(char letter, bool nick, bool chat) =>
        Assert.Equal((nick, chat), (VL2Util.IsCharPermittedForNick(letter), VL2Util.IsCharPermittedForChat(letter)));
}
