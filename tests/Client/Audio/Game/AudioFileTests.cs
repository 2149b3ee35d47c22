using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Patched songs lie scrambled with the key of their country; all else is as it is.</summary>
public sealed class AudioFileTests : IDisposable
{
    static readonly byte[] song = [.. Enumerable.Range(0, 1_000).Select(static i => (byte)i)];

    readonly PatchWorld world = new();

    public AudioFileTests()
    {
        VL2AudioFileSystemProvider.CountryKeys = new Dictionary<string, string> { ["kr"] = "a key" };
        world.PublishList(
            PatchList.Write([
                Listed("Music/KR/a.opus", new("Country", "KR")),
                Listed("Music/US/a.opus", new("Country", "US")),
                Listed("Music/CN/a.opus", new("Locale", "SChinese")),
            ])
        );
        PatchManager.Instance.FileServerUrl = world.Url;
        PatchManager.Instance.Initialize();
        var check = PatchManager.Instance.StartCheckPatchList(false);
        world.RunUntil(() => check.Done);
    }

    public void Dispose()
    {
        VL2AudioFileSystemProvider.CountryKeys = new Dictionary<string, string>();
        PatchManager.Instance.Clear();
        world.Dispose();
    }

    [Theory]
    [InlineData("Music/KR/a.opus", true)]
    [InlineData("Music/US/a.opus", false)] // no key for it
    [InlineData("Music/CN/a.opus", false)] // for no country
    [InlineData("Music/KR/b.opus", false)] // not listed
    public void Only_songs_of_a_country_with_a_key_are_unscrambled(string path, bool unscrambled)
    {
        byte[] stored = [.. song];
        PatchManager.Instance.MakeEncryptionProvider("a key").ProcessBytes(stored);
        Directory.CreateDirectory(Path.GetDirectoryName(world.Local(path))!);
        File.WriteAllBytes(world.Local(path), stored);

        var files = new VL2AudioFileSystemProvider();
        for (int i = 0; i < 2; i++)
            Assert.Equal(unscrambled ? song : stored, files.LoadFileBytesFromUri(world.Local(path))!);
        Assert.Null(files.LoadFileBytesFromUri(world.Local("Music/KR/none.opus")));
    }

    static PatchFileEntry Listed(string path, PatchFileEntryTag tag) =>
        new(path, song.Length, Hash.Of(song)) { Tags = [tag], AcquireOnDemand = true };
}
