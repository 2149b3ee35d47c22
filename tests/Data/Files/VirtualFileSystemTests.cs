/*
 * Tests mounting packs under numeric IDs and opening files by path or URI. Mounts are static state
 * shared by the whole process, so Dispose unmounts them all, and the tests compare IDs with each
 * other instead of expecting fixed numbers. The constructor prepares a pack with one file of five
 * bytes, which tests mount from memory or write to disk first.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class VirtualFileSystemTests : IDisposable
{
    readonly TestFolder folder = new();
    readonly byte[] pack;

    public VirtualFileSystemTests()
    {
        var writer = new PackWriter();
        writer.Add("Tables/a.bsv", "stars"u8.ToArray());
        pack = writer.ToArray();
    }

    public void Dispose()
    {
        VirtualFileSystem.UnmountAllFpk();
        Platform.Resources = new MemoryResources();
        folder.Dispose();
    }

    [Fact]
    public void Each_mounted_pack_gets_a_new_ID()
    {
        int first = VirtualFileSystem.MountFpkFromMemory(pack);
        Assert.Equal(-1, VirtualFileSystem.MountFpkFromMemory(pack[..50]));
        Assert.Equal(-1, VirtualFileSystem.MountFpkFromUri(folder.File("none.fpk")));
        int second = VirtualFileSystem.MountFpkFromMemory(pack);
        VirtualFileSystem.UnmountFpk(first);
        VirtualFileSystem.UnmountFpk(first);

        // Failed mounts return -1 and use up no ID, so the second pack gets first + 1. Unmounting,
        // even twice, does not free an ID for reuse, so the third gets first + 2.
        Assert.Equal((first + 1, first + 2), (second, VirtualFileSystem.MountFpkFromMemory(pack)));
        Assert.Null(VirtualFileSystem.LoadFileBytesFromUri($"fpk://{first}:/Tables/a.bsv"));
        // Lookup inside a pack ignores letter case and the kind of slash.
        Assert.Equal("stars"u8, VirtualFileSystem.LoadFileBytesFromUri($"fpk://{second}:/tables\\A.bsv")!);
    }

    /// <summary>
    /// The first URI lacks the colon after the ID, the second has no number, and the third names an
    /// ID that is not mounted.
    /// </summary>
    [Theory]
    [InlineData("fpk://0/Tables/a.bsv")]
    [InlineData("fpk://zz:/a")]
    [InlineData("fpk://99999:/a")]
    [InlineData("http://127.0.0.1/a")]
    [InlineData("jar:file:///a")]
    [InlineData("")]
    public void Files_with_unknown_or_invalid_URIs_do_not_exist(string uri)
    {
        // A pack is mounted so that the lookups do not fail merely for want of one.
        VirtualFileSystem.MountFpkFromMemory(pack);
        Assert.False(VirtualFileSystem.FileExists(uri));
        Assert.Null(VirtualFileSystem.LoadFileBytesFromUri(uri));
        Assert.Null(VirtualFileSystem.CreateFileStreamFromUri(uri));
    }

    /// <summary>
    /// Plain paths are taken literally: "a%20b" keeps its percent sign, and "#" and "?" do not end
    /// the path.
    /// </summary>
    [Theory]
    [InlineData("100%")]
    [InlineData("a%20b")]
    [InlineData("a#b?c")]
    [InlineData("li_cn")]
    [InlineData("my 游戏")]
    public void Files_are_found_whatever_characters_their_path_contains(string name)
    {
        var file = folder.File(name + "/Etc.fpk");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, pack);

        Assert.True(VirtualFileSystem.FileExists(file));
        Assert.Equal(pack, VirtualFileSystem.LoadFileBytesFromUri(file));
        int id = VirtualFileSystem.MountFpkFromUri(file);
        using var entry = VirtualFileSystem.CreateFileStreamFromUri($"fpk://{id}:/tables/a.bsv")!;
        Assert.Equal(5, entry.Length);
    }

    [Fact]
    public void File_URIs_are_decoded_and_built_in_assets_are_found()
    {
        File.WriteAllText(folder.File("a b"), "blank");
        // Unlike a plain path, a file URI is decoded, so %20 stands for the blank in the name.
        Assert.Equal("blank"u8, VirtualFileSystem.LoadFileBytesFromUri($"file://{folder.Path}/a%20b")!);

        Platform.Resources = new FolderResources(folder.Path, folder.Path);
        Directory.CreateDirectory(ContentFolders.BuiltIn);
        File.WriteAllText(ContentFolders.BuiltIn + "/x", "built in");
        Assert.Equal("built in"u8, VirtualFileSystem.LoadFileBytesFromUri($"jar:file://{ContentFolders.BuiltIn}/x")!);
        // A path that climbs out of the built-in folder is not found.
        Assert.False(VirtualFileSystem.FileExists($"jar:file://{ContentFolders.BuiltIn}/../a b"));
    }
}
