/*
 * Tests where downloaded files are stored, the basic file operations, the Hash type and the
 * encryption of files. The file helpers report failure by false or null, whereas Hash and the key
 * source throw on invalid text. The tests work in a temporary folder, and Dispose resets the
 * static path settings so that they do not leak into other tests.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class LocalFileTests : IDisposable
{
    readonly TestFolder folder = new();

    public void Dispose()
    {
        PathHelper.DocumentSubPath = "";
        Platform.Resources = new MemoryResources();
        folder.Dispose();
    }

    [Fact]
    public void Files_from_the_server_are_stored_in_the_players_folder()
    {
        Platform.Resources = new FolderResources("/program", "/data");
        PathHelper.DocumentSubPath = "/vl2_res";
        // Backslashes become slashes. The flag chooses the temporary folder, which replaces the
        // configured subfolder.
        Assert.Equal(
            "/data/ServerData/vl2_res/Music/CN/a.opus",
            PathHelper.GetLocalPathForRemoteFile("Music\\CN/a.opus", false)
        );
        Assert.Equal("/data/ServerData/vl2_temp/a", PathHelper.GetLocalPathForRemoteFile("a", true));
    }

    [Fact]
    public void File_operations_return_whether_they_succeeded()
    {
        string a = folder.File("a");
        string b = folder.File("deep/er/b");
        FileSystemHelper.CreateDirectoryByFilePath(b);
        Assert.True(FileSystemHelper.SaveLocalFile(a, [1]));
        Assert.True(FileSystemHelper.SaveLocalFile(b, [2, 2]));

        // Renaming refuses an existing target and leaves both files as they were, hence the
        // lengths 1 and 2. Replacing overwrites the target, so b then holds the single byte of a.
        Assert.False(FileSystemHelper.RenameFile(a, b));
        Assert.Equal([1, 2], [File.ReadAllBytes(a).Length, File.ReadAllBytes(b).Length]);
        Assert.True(FileSystemHelper.ReplaceFile(a, b));
        Assert.True(FileSystemHelper.LoadLocalFile(b, out var bytes));
        Assert.Equal([1], bytes!);
        Assert.Equal(Hash.Compute([1]).Hex, FileSystemHelper.MakeFileHash(b));

        Assert.True(FileSystemHelper.DeleteFile(a));
        Assert.False(FileSystemHelper.LoadLocalFile(a, out _));
        Assert.Null(FileSystemHelper.MakeFileHash(a));
        // The path is that of a folder, so no file can be written there.
        Assert.False(FileSystemHelper.SaveLocalFile(folder.Path, [1]));
    }

    [Fact]
    public void Hashes_are_compared_by_value()
    {
        var hash = new Hash("0123456789ABCDEF0123456789abcdef");
        // Letters are stored in lower case, so texts that differ only in case give equal hashes.
        Assert.Equal("0123456789abcdef0123456789abcdef", hash.ToString());
        Assert.True(hash == new Hash(hash.Hex));
        Assert.Equal(hash.GetHashCode(), new Hash(hash.Hex).GetHashCode());
        Assert.False(hash == null);
        // The texts are empty, too short, and of the right length of 32 but with a g, which is no
        // hexadecimal digit.
        Assert.All(
            ["", "0123", "0123456789ABCDEF0123456789abcdeg"],
            text => Assert.Throws<FormatException>(() => new Hash(text))
        );
    }

    [Fact]
    public void Files_can_be_decrypted_with_the_same_key_source()
    {
        var keys = new FileEncryptionExtension();
        byte[] song = [.. Enumerable.Range(0, 100).Select(i => (byte)i)];
        byte[] bytes = [.. song];
        keys.MakeEncryptionProvider("cn").ProcessBytes(bytes);
        Assert.NotEqual(song, bytes);
        // Bytes are changed in place, and the same operation restores them. A separate instance is
        // used to show that the key follows from the source text alone.
        new FileEncryptionExtension().MakeEncryptionProvider("cn").ProcessBytes(bytes);
        Assert.Equal(song, bytes);
        Assert.Throws<ArgumentException>(() => keys.MakeEncryptionKey("中"));
    }
}
