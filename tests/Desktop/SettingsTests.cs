using Velmora.Desktop;

namespace Velmora.Tests;

public class SettingsTests
{
    [Fact]
    public void Command_line_options_take_precedence_over_the_environment()
    {
        Environment.SetEnvironmentVariable("VELMORA_SERVER", "http://a.example/");
        try
        {
            Assert.Equal(new Uri("http://a.example/"), Settings.Read([]).Server);
            Assert.Equal(new Uri("http://b.example/"), Settings.Read(["--server", "http://b.example/"]).Server);
        }
        finally
        {
            Environment.SetEnvironmentVariable("VELMORA_SERVER", null);
        }
        Assert.Null(Settings.Read([]).Server);
        Assert.Throws<StartException>(() => Settings.Read(["--scene", "lobby"]));
        Assert.StartsWith(
            "There is no scene 999. There are: 2 PrologueScene, ",
            Assert.Throws<StartException>(() => Settings.Read(["--scene", "999"])).Message
        );
        Assert.Equal(36, Settings.Read(["--scene", "36"]).Scene);
    }

    [Fact]
    public void Audio_keys_are_read_by_country() =>
        Assert.Equal("a key", Settings.Read(["--AudioKeys:kr", "a key"]).AudioKeys["kr"]);
}
