using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Downloaded songs for a single country are encrypted with its key. All other files are not encrypted.
/// </summary>
public sealed class AudioFileTests : IDisposable
{
    static readonly byte[] song = [.. Enumerable.Range(0, 1_000).Select(static i => (byte)i)];

    readonly PatchFixture fixture = new();

    public AudioFileTests()
    {
        VL2AudioFileSystemProvider.CountryKeys = new Dictionary<string, string> { ["kr"] = "a key" };
        fixture.PublishList(
            PatchList.Write([
                CreateEntry("Music/KR/a.opus", new("Country", "KR")),
                CreateEntry("Music/US/a.opus", new("Country", "US")),
                CreateEntry("Music/CN/a.opus", new("Locale", "SChinese")),
            ])
        );
        PatchManager.Instance.FileServerUrl = fixture.Url;
        PatchManager.Instance.Initialize();
        var check = PatchManager.Instance.StartCheckPatchList(makeExistingEntry: false);
        fixture.RunUntil(() => check.IsDone);
    }

    public void Dispose()
    {
        VL2AudioFileSystemProvider.CountryKeys = new Dictionary<string, string>();
        PatchManager.Instance.Clear();
        fixture.Dispose();
    }

    [Theory]
    [InlineData("Music/KR/a.opus", true)]
    [InlineData("Music/US/a.opus", false)] // The country has no key.
    [InlineData("Music/CN/a.opus", false)] // The song is not for a single country.
    [InlineData("Music/KR/b.opus", false)] // The file is not in the patch list.
    public void Only_songs_of_a_country_with_a_key_are_decrypted(string path, bool isDecrypted)
    {
        byte[] stored = [.. song];
        PatchManager.Instance.MakeEncryptionProvider("a key").ProcessBytes(stored);
        Directory.CreateDirectory(Path.GetDirectoryName(fixture.GetLocalPath(path))!);
        File.WriteAllBytes(fixture.GetLocalPath(path), stored);

        var provider = new VL2AudioFileSystemProvider();
        for (int i = 0; i < 2; i++) // The second call must not decrypt the same bytes again.
            Assert.Equal(isDecrypted ? song : stored, provider.LoadFileBytesFromUri(fixture.GetLocalPath(path))!);
        Assert.Null(provider.LoadFileBytesFromUri(fixture.GetLocalPath("Music/KR/none.opus")));
    }

    static PatchFileEntry CreateEntry(string path, PatchFileEntryTag tag) =>
        new(path, song.Length, Hash.Compute(song)) { Tags = [tag], AcquireOnDemand = true };
}
