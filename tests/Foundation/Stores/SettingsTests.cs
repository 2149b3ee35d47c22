using System.Security;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class SettingsTests
{
    public SettingsTests()
    {
        Platform.Preferences = new MemoryPreferences();
        UserPrefsWrap.InitUserPrefsWrap(1);
    }

    [Fact]
    public void Each_player_has_separate_values()
    {
        new UserPrefsWrapInt("sort").Set(3);
        new UserPrefsWrapBool("seen").Set(true);
        UserPrefsWrap.InitUserPrefsWrap(2);
        Assert.Equal(-1, new UserPrefsWrapInt("sort").Get(-1));
        Assert.True(new UserPrefsWrapBool("seen").Get(true));
        new UserPrefsWrapBool("seen").Set(false);
        UserPrefsWrap.InitUserPrefsWrap(1);
        Assert.Equal(3, new UserPrefsWrapInt("sort").Get(-1));
        Assert.True(new UserPrefsWrapBool("seen").Get(false));
        new UserPrefsWrapInt("sort").Reset();
        Assert.Equal(-1, new UserPrefsWrapInt("sort").Get(-1));
    }

    [Fact]
    public void Only_the_number_1_is_true_and_values_of_other_types_are_ignored()
    {
        new UserPrefsWrapInt("flag").Set(2);
        Assert.False(new UserPrefsWrapBool("flag").Get(true));
        new UserPrefsWrapStringArray("flag", "|", false).Add("1");
        Assert.True(new UserPrefsWrapBool("flag").Get(true));
    }

    [Fact]
    public void A_list_keeps_its_order_and_empty_values()
    {
        var once = new UserPrefsWrapStringArray("once", "|", allowSameValue: false);
        Assert.Empty(once.Get());
        foreach (string value in new[] { "b", "a", "b" })
            once.Add(value);
        Assert.Equal(["b", "a"], new UserPrefsWrapStringArray("once", "|", false).Get());
        once.Reset();
        once.Add("c");
        Assert.Equal(["c"], once.Get());

        var twice = new UserPrefsWrapStringArray("twice", "|", allowSameValue: true);
        foreach (string value in new[] { "a", "", "a" })
            twice.Add(value);
        Assert.Equal(["a", "", "a"], twice.Get());
    }

    [Fact]
    public void Local_settings_are_kept_until_they_are_reset()
    {
        LocalSettingHolder.SetInt("number", -5);
        LocalSettingHolder.SetBool("flag", true);
        LocalSettingHolder.SetGenericEnum("type", GameDefine.ServerType.QA);
        Assert.Equal((-5, true, GameDefine.ServerType.QA), Read());
        LocalSettingHolder.Reset();
        Assert.Equal((1, false, GameDefine.ServerType.DEV), Read());

        static (int, bool, GameDefine.ServerType) Read() =>
            (
                LocalSettingHolder.GetInt("number", 1),
                LocalSettingHolder.GetBool("flag", false),
                LocalSettingHolder.GetGenericEnum("type", GameDefine.ServerType.DEV)
            );
    }

    [Fact]
    public void A_protected_string_accepts_only_ASCII()
    {
        using var secret = new SecureString();
        secret.Append("key~");
        Assert.ThrowsAny<Exception>(() => secret.Append("1é2"));
        Assert.Equal("key~1"u8.ToArray(), secret.ToAnsiBytes());
    }
}
