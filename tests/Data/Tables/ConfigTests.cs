/*
 * Checks the lookup of settings and the character ranges permitted in nicknames. Each test loads a
 * VLMConfigManager from a short table text. The range tests cover both the use of valid ranges and
 * the errors that invalid ones cause while loading.
 */
using Velmora.Data;

namespace Velmora.Tests;

public class ConfigTests
{
    const string Settings = "Config/vl2_bt_config";
    const string Characters = "Config/vl2_bt_nickname_unicode";

    [Fact]
    public void Settings_are_found_by_their_exact_name()
    {
        var config = new VLMConfigManager().With((Settings, "type,value\nMAX_STAMINA,0\n"));
        // A stored 0 is a real value and is not replaced by the default of 7. A name in another
        // case counts as missing.
        Assert.Equal((0, 7), (config.GetConfigValue("MAX_STAMINA", 7), config.GetConfigValue("max_stamina", 7)));
        // Loading also makes the settings available through this static accessor.
        Assert.Equal(0, ConfigAccessor.Config.GetConfigValue("MAX_STAMINA", 7));
    }

    [Theory]
    [InlineData('가', true)]
    [InlineData('힣', true)]
    [InlineData('ㄱ', true)]
    [InlineData('\u318F', false)]
    [InlineData('a', false)]
    public void Nicknames_may_contain_only_characters_from_the_permitted_ranges(char character, bool isPermitted)
    {
        // Limits are hexadecimal in either case, with or without "U+", and both ends belong to the
        // range. U+318F is just beyond the second one.
        var config = new VLMConfigManager().With((Characters, "start_unicode,end_unicode\nU+AC00,d7a3\n3131,318E\n"));
        Assert.Equal(isPermitted, config.IsCharPermittedForNick(character));
        Assert.False(config.IsCharPermittedForChat(character));
    }

    /// <summary>
    /// D7A3 is in both ranges of the first case, so sharing a single character is already an
    /// overlap.
    /// </summary>
    [Theory]
    [InlineData("AC00,D7A3\nD7A3,D7FF")]
    [InlineData("0,1F")]
    public void Overlapping_character_ranges_and_control_characters_are_errors(string ranges) =>
        Assert.EndsWith(
            "Unicode range error",
            Assert
                .Throws<TableException>(() =>
                    new VLMConfigManager().With((Characters, "start_unicode,end_unicode\n" + ranges))
                )
                .Message
        );
}
