namespace Velmora.Tests;

public class SoundContentTests
{
    static readonly string sounds = Path.Combine(Repository.Content, "sounds");

    public static TheoryData<eSoundList> Music => [.. SoundFiles.Music];

    [Theory]
    [MemberData(nameof(Music))]
    public void A_screen_has_its_music(eSoundList key) =>
        Assert.True(File.Exists(Path.Combine(sounds, "music", SoundFiles.Find(key)!["BGM/".Length..] + ".txt")));

    [Fact]
    public void Every_effect_is_written()
    {
        var written = File.ReadLines(Path.Combine(sounds, "effects.txt"))
            .Select(line => SoundFiles.EffectFile(line.Split(' ')[0]))
            .ToHashSet();
        Assert.All(SoundFiles.Effects, key => Assert.Contains(SoundFiles.Find(key)!, written));
    }
}
