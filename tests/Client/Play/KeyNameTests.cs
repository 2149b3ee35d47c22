using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Tests the texts that tell players which keys to press.</summary>
public sealed class KeyNameTests : IDisposable
{
    readonly IDevice originalDevice = Platform.Device;

    public KeyNameTests() => Platform.Device = new MemoryDevice { KeyNames = { [Key.W] = "Z" } };

    public void Dispose() => Platform.Device = originalDevice;

    [Theory]
    [InlineData("Up: {W E R}, down: {D}.", "Up: Z E R, down: D.")]
    [InlineData("{0} gems for {UserName} {}", "{0} gems for {UserName} {}")]
    public void Texts_name_the_keys_of_the_own_keyboard(string text, string expectedText) =>
        Assert.Equal(expectedText, KeyboardPlayInput.NameKeys(text).Replace('\u00A0', ' '));

    /// <summary>A placeholder with a mistake would be shown as it is.</summary>
    [Theory]
    [InlineData("loading_tip_strings_cn", "SOLO,")]
    [InlineData("loading_tip_strings_cn", "GHOSTPVP,")]
    [InlineData("ui_strings_cn", "GUIDE_")]
    [InlineData("ui_strings_cn", "TUTORIAL_")]
    public void All_keys_in_tips_and_lessons_are_known(string table, string prefix)
    {
        string[] texts =
        [
            .. File.ReadLines(Repository.File($"content/tables/String/{table}.csv"))
                .Where(line => line.StartsWith(prefix, StringComparison.Ordinal)),
        ];
        Assert.NotEmpty(texts);
        Assert.All(texts, static text => Assert.DoesNotContain('{', KeyboardPlayInput.NameKeys(text)));
    }
}
