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
    public void A_path_as_an_address(string path, string address, string local)
    {
        var uri = new LocalUri(path);
        Assert.Equal((address, local), (uri.ToString(), uri.LocalPath));
    }

    [Theory]
    [InlineData("x\\y", "file:///data/x/y")]
    [InlineData("/x", "file:///data/x")]
    [InlineData("", "file:///data")]
    public void Goes_on_below_a_root(string relative, string expected)
    {
        var root = new LocalUri("/data");
        var whole = new LocalUri(root, relative);
        Assert.Equal(expected, whole.ToString());
        Assert.Equal(expected[12..], whole.ToRelativeLocalPath(root));
        Assert.Throws<UriFormatException>(() => root.ToRelativeLocalPath(new("/else")));
    }

    [Fact]
    public void Only_local_files_exist()
    {
        using var folder = new TestFolder();
        var file = folder.File("a");
        File.WriteAllText(file, "");

        Assert.True(UriFileSystem.Exists("file://" + file));
        Assert.False(UriFileSystem.Exists("http://" + file));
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
    public void Addresses_with_three_slashes_and_with_two(string text, string three, string two) =>
        Assert.Equal((three, two), (MakeFileUrl.Rebuild(text), MakeFileUrl.RebuildForWin32_fopen(text)));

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
    public void Paths_from_outside_stay_in_their_folder(string path, bool allowed) =>
        Assert.Equal(allowed ? "/data/root/" + path.Replace('\\', '/') : null, FolderPath.Below("/data/root/", path));
}
