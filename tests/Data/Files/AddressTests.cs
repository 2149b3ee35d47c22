/*
 * Checks how paths and file URIs are converted into each other and which of them the helpers
 * accept. LocalUri, MakeFileUrl and SafePath are tested on text alone, while the test of
 * UriFileSystem needs a real file in a temporary folder.
 */
using Velmora.Data;

namespace Velmora.Tests;

public class AddressTests
{
    [Theory]
    [InlineData("C:\\a\\b", "file:///C:/a/b", "C:/a/b")]
    [InlineData("/data/a", "file:///data/a", "/data/a")]
    [InlineData("file:///x y", "file:///x y", "/x y")]
    [InlineData("http://host/a", "http://host/a", "host/a")]
    [InlineData("file://", "file://", "")]
    [InlineData("file:///", "file:///", "/")]
    public void Local_paths_are_converted_to_URIs_and_back(string path, string expectedUri, string expectedPath)
    {
        // Backslashes become slashes, and a drive gets a third slash that LocalPath drops again.
        // Text that already has a scheme is kept, even http, and spaces are not escaped.
        var uri = new LocalUri(path);
        Assert.Equal((expectedUri, expectedPath), (uri.ToString(), uri.LocalPath));
    }

    [Theory]
    [InlineData("x\\y", "file:///data/x/y")]
    [InlineData("/x", "file:///data/x")]
    [InlineData("", "file:///data")]
    public void Relative_paths_are_appended_to_a_root(string relative, string expected)
    {
        var root = new LocalUri("/data");
        // Exactly one slash joins the two, whether or not the relative path starts with one. An
        // empty path adds nothing.
        var combined = new LocalUri(root, relative);
        Assert.Equal(expected, combined.ToString());
        // Cuts off the root and keeps the slash after it, so "x\y" gives "/x/y" and the root
        // itself gives an empty string.
        Assert.Equal(expected["file:///data".Length..], combined.ToRelativeLocalPath(root));
        Assert.Throws<UriFormatException>(() => root.ToRelativeLocalPath(new("/else")));
    }

    [Fact]
    public void Only_URIs_of_local_files_can_be_found_and_deleted()
    {
        using var folder = new TestFolder();
        var file = folder.File("a");
        File.WriteAllText(file, "");

        Assert.True(UriFileSystem.Exists("file://" + file));
        Assert.False(UriFileSystem.Exists("http://" + file));
        // Must neither throw nor delete anything, which the next line proves by finding the file
        // through its plain path.
        UriFileSystem.Delete("http://" + file);
        Assert.True(UriFileSystem.Exists(file));
        UriFileSystem.Delete("file://" + file);
        Assert.False(UriFileSystem.Exists(file));
    }

    [Theory]
    [InlineData("", "file:///", "file://")]
    [InlineData("/", "file:///", "file:///")]
    [InlineData("/data/app/", "file:///data/app/", "file:///data/app/")]
    [InlineData("C:/x", "file:///C:/x", "file://C:/x")]
    [InlineData("/C:/x", "file:///C:/x", "file:///C:/x")]
    [InlineData("abc/def", "file:///abc/def", "file://abc/def")]
    [InlineData("file://x", "file:///x", "file://x")]
    [InlineData("jar:file:///a.apk!/assets", "jar:file:///a.apk!/assets", "jar:file:///a.apk!/assets")]
    [InlineData("https://host/a", "https://host/a", "https://host/a")]
    public void File_URLs_are_built_with_three_or_two_slashes(string text, string threeSlashes, string twoSlashes) =>
        Assert.Equal((threeSlashes, twoSlashes), (MakeFileUrl.Rebuild(text), MakeFileUrl.RebuildForWin32_fopen(text)));

    /// <summary>
    /// Resolve returns the joined path with forward slashes, or null if it refuses. Two dots count
    /// only as a whole segment: "..a/b.." passes, but "a/.." is refused even though it would not
    /// leave the root. Empty segments, colons, line breaks and null characters are refused too.
    /// </summary>
    [Theory]
    [InlineData("Music/CN/a.opus", true)]
    [InlineData("Music\\CN\\a.opus", true)]
    [InlineData("li_cn/100%/a b#c", true)]
    [InlineData("..a/b..", true)]
    [InlineData("", false)]
    [InlineData("/etc/passwd", false)]
    [InlineData("\\a", false)]
    [InlineData("../a", false)]
    [InlineData("a/../../b", false)]
    [InlineData("a/..", false)]
    [InlineData("a//b", false)]
    [InlineData("C:/a", false)]
    [InlineData("a:b", false)]
    [InlineData("a\nb", false)]
    [InlineData("a\0b", false)]
    public void Untrusted_paths_are_accepted_only_if_they_stay_in_their_folder(string path, bool isAllowed) =>
        Assert.Equal(isAllowed ? "/data/root/" + path.Replace('\\', '/') : null, SafePath.Resolve("/data/root/", path));
}
