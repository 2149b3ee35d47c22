using SkiaSharp;

namespace Orrik.Host.Tests;

public sealed class ResourcesTests : IDisposable
{
    readonly TestFolder folder = new();
    readonly Resources resources;

    public ResourcesTests()
    {
        resources = new FolderResources(folder.File("program"), folder.File("player"));
        foreach (
            var path in new[]
            {
                "program/ui/both.txt",
                "player/ui/both.txt",
                "player/mine.txt",
                "outside.txt",
                "program-2/near.txt",
            }
        )
        {
            Directory.CreateDirectory(Path.GetDirectoryName(folder.File(path))!);
            File.WriteAllText(folder.File(path), "\uFEFF" + path);
        }
    }

    public void Dispose() => folder.Dispose();

    [Theory]
    [InlineData("ui/both.txt", "program/ui/both.txt")]
    [InlineData("mine.txt", "player/mine.txt")]
    [InlineData("ui/../mine.txt", "player/mine.txt")]
    [InlineData("missing.txt", null)]
    [InlineData("ui", null)]
    [InlineData("", null)]
    [InlineData("../outside.txt", null)]
    [InlineData("../program-2/near.txt", null)]
    [InlineData("/etc/hostname", null)]
    [InlineData("a\0b", null)]
    public void APathFindsAFileBelowItsFoldersOrNothing(string path, string? text) =>
        Assert.Equal(text, resources.Text(path));

    [Fact]
    public void AllWhoAskForAPictureShareItUntilItIsReleased()
    {
        using (var image = SKImage.Create(new SKImageInfo(3, 2)))
        using (var png = image.Encode())
            File.WriteAllBytes(folder.File("program/ui/dot.png"), png.ToArray());

        var picture = resources.Picture("ui/dot.png")!;
        Assert.Equal((3, 2), (picture.Width, picture.Height));
        resources.FreeUnused();
        Assert.Same(picture, resources.Picture("ui/dot.png"));
        picture.Dispose();
        Assert.True(resources.Picture("ui/dot.png")!.Alive);
        Assert.Null(resources.Picture("ui/both.txt"));
        Assert.Null(resources.Picture("missing.png"));
    }
}
