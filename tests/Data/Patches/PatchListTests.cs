/*
 * Tests reading and writing the comma-separated list of patch files. The Read helper puts a byte
 * order mark and a header line before the given lines and reads them for Android and the language
 * "cn". Entries land in a dictionary by path, so a later line replaces an earlier one, and lines
 * that are invalid or meant for others are left out without an exception.
 */
using System.Text;
using Velmora.Data;

namespace Velmora.Tests;

public class PatchListTests
{
    const string Md5 = "0123456789abcdef0123456789ABCDEF";

    static Dictionary<string, PatchFileEntry> Read(params string[] lines)
    {
        var entries = new Dictionary<string, PatchFileEntry>();
        PatchList.Read(
            Encoding.UTF8.GetBytes("\uFEFFheader\r\n" + string.Join("\r\n", lines)),
            PatchPlatform.Android,
            "cn",
            entries
        );
        return entries;
    }

    [Fact]
    public void All_columns_are_read()
    {
        var entry = Read($"Music\\kr/a.opus,1000,{Md5},0,,True,0,,").Single().Value;
        Assert.Equal(
            ("Music/kr/a.opus", 1000L, true, false, null),
            (entry.FilePath, entry.FileSize, entry.AcquireOnDemand, entry.Compressed, entry.CompressedChecksum)
        );
        // An empty tag column still gives one tag, with an empty name and value.
        Assert.Equal(new PatchFileEntryTag("", ""), entry.Tags.Single());

        // The size is 2^31, one more than an int can hold, and is read as 0. A tag value ends at
        // the second equals sign, so "Country=KR=x" gives KR, and tag names are case-sensitive.
        entry = Read($"a,2147483648,{Md5},77,{Md5},,1,Android,Country=KR=x;new").Single().Value;
        Assert.Equal(
            (0L, 77L, true, new Hash(Md5), PatchPlatform.Android),
            (entry.FileSize, entry.CompressedFileSize, entry.Compressed, entry.CompressedChecksum, entry.Platform)
        );
        Assert.True(entry.ContainsTag("Country", out var country));
        Assert.Equal("KR", country!.Value);
        Assert.True(entry.ContainsTag("new"));
        Assert.False(entry.ContainsTag("country"));
    }

    /// <summary>
    /// Eight columns are required, and the ninth, for tags, is optional. Windows entries also apply
    /// on Android, but iOS ones do not. Locale values ignore case, and one match among several is
    /// enough. Paths that are empty, absolute or lead upwards are refused. The valid line added
    /// after each case shows that a bad line does not stop the reading.
    /// </summary>
    [Theory]
    [InlineData("a,1,{0},0,,0,0,", true)]
    [InlineData("a,1,{0},0,,0,0", false)]
    [InlineData("a,1,0123,0,,0,0,", false)]
    [InlineData("a,1,{0},0,,0,true,", false)]
    [InlineData("a,1,{0},0,,0,0,iOS", false)]
    [InlineData("a,1,{0},0,,0,0,Windows", true)]
    [InlineData("a,1,{0},0,,0,0,,Locale=CN", true)]
    [InlineData("a,1,{0},0,,0,0,,Locale=kr", false)]
    [InlineData("a,1,{0},0,,0,0,,Locale=kr;Locale=cn", true)]
    [InlineData("../a,1,{0},0,,0,0,", false)]
    [InlineData("/a,1,{0},0,,0,0,", false)]
    [InlineData("C:\\a,1,{0},0,,0,0,", false)]
    [InlineData(",1,{0},0,,0,0,", false)]
    [InlineData("", false)]
    public void Only_valid_lines_for_this_platform_and_language_are_read(string line, bool isRead) =>
        Assert.Equal(isRead ? 2 : 1, Read(string.Format(line, Md5), $"last,1,{Md5},0,,0,0,").Count);

    [Fact]
    public void The_last_line_of_a_path_applies_and_the_header_is_skipped() =>
        Assert.Equal(2, Read($"a,1,{Md5},0,,0,0,", $"a,2,{Md5},0,,0,0,").Single().Value.FileSize);

    [Fact]
    public void Lists_are_unchanged_after_writing_and_reading()
    {
        PatchFileEntry[] entries =
        [
            new("Table/Etc.fpk", 10, new Hash(Md5))
            {
                Compressed = true,
                CompressedFileSize = 5,
                CompressedChecksum = new(Md5),
                Platform = PatchPlatform.Android,
            },
            new("Music/CN/a b.opus", 20, new Hash(Md5))
            {
                AcquireOnDemand = true,
                Tags = [new("Country", "CN"), new("x", "")],
            },
        ];
        var read = new Dictionary<string, PatchFileEntry>();
        PatchList.Read(PatchList.Write(entries), PatchPlatform.Android, "cn", read);
        // The comparison goes by member values and does not depend on the order of the entries.
        Assert.Equivalent(entries, read.Values, strict: false);
        // A comma in the path would shift the columns after it, so writing refuses it.
        Assert.Throws<ArgumentException>(() => PatchList.Write([new("a,b", 1, new Hash(Md5))]));
    }
}
