namespace Velmora.Tests;

public class SoundContentTests
{
    static readonly string soundFolder = Path.Combine(Repository.Content, "sounds");

    public static TheoryData<eSoundList> Music => [.. SoundFiles.Music];

    [Theory]
    [MemberData(nameof(Music))]
    public void Every_music_key_has_a_source_file(eSoundList key) =>
        Assert.True(File.Exists(Path.Combine(soundFolder, "music", SoundFiles.Find(key)!["BGM/".Length..] + ".txt")));

    [Fact]
    public void Every_effect_key_has_an_entry_in_the_source_file()
    {
        var effectFiles = File.ReadLines(Path.Combine(soundFolder, "effects.txt"))
            .Select(line => SoundFiles.GetEffectPath(line.Split(' ')[0]))
            .ToHashSet();
        Assert.All(SoundFiles.Effects, key => Assert.Contains(SoundFiles.Find(key)!, effectFiles));
    }
}
