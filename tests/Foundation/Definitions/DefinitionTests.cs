using System.ComponentModel;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class DefinitionTests
{
    [Theory]
    [InlineData(2960, 1440, 2220, 1080)]
    [InlineData(2340, 1080, 1560, 720)]
    [InlineData(2560, 1600, 1536, 960)]
    [InlineData(3200, 2000, 1600, 1000)]
    [InlineData(1280, 700, 1280, 700)]
    public void Large_screens_are_rendered_at_a_lower_resolution(
        int width,
        int height,
        int renderWidth,
        int renderHeight
    )
    {
        using var host = GameHost.CreateForTests(width: width, height: height);
        LowResolution.Apply(true);
        Assert.Equal((renderWidth, renderHeight), (Screen.RenderWidth, Screen.RenderHeight));
        LowResolution.Apply(false);
        Assert.Equal((width, height), (Screen.RenderWidth, Screen.RenderHeight));
    }

    [Theory]
    [InlineData("DEV", 0)]
    [InlineData("QA", 1)]
    [InlineData("qa", 2)]
    [InlineData("", 2)]
    public void An_unknown_server_type_counts_as_the_live_server(string text, int type) =>
        Assert.Equal(
            (GameDefine.ServerType)type,
            TypeDescriptor.GetConverter(typeof(GameDefine.ServerType)).ConvertFrom(text)
        );

    [Theory]
    [InlineData("cn", LanguageDefine.Languages.cn)]
    [InlineData("CN", LanguageDefine.Languages.NotSet)]
    [InlineData("0", LanguageDefine.Languages.NotSet)]
    [InlineData("MaxNum", LanguageDefine.Languages.NotSet)]
    public void Languages_are_found_by_their_exact_names(string text, LanguageDefine.Languages language) =>
        Assert.Equal(language, LanguageDefine.LanguageFromString(text));

    [Theory]
    [InlineData("tables/String/ui_strings_cn.csv")]
    [InlineData("tables_cn/song.csv")]
    [InlineData("ui_cn")]
    public void Without_another_language_the_fallback_is_the_file_itself(string path) =>
        Assert.Equal(path, LanguageDefine.GetFallbackLanguageFilePath(path));
}
