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
    public void A_path_only_finds_files_inside_the_folders_of_the_game(string path, string? text) =>
        Assert.Equal(text, resources.ReadText(path));

    [Fact]
    public void A_texture_is_shared_until_it_is_disposed()
    {
        using (var image = SKImage.Create(new SKImageInfo(3, 2)))
        using (var png = image.Encode())
            File.WriteAllBytes(folder.File("program/ui/dot.png"), png.ToArray());

        var texture = resources.LoadTexture("ui/dot.png")!;
        Assert.Equal((3, 2), (texture.Width, texture.Height));
        resources.ReleaseUnused();
        Assert.Same(texture, resources.LoadTexture("ui/dot.png"));
        texture.Dispose();
        Assert.True(resources.LoadTexture("ui/dot.png")!.IsAlive);
        Assert.Null(resources.LoadTexture("ui/both.txt"));
        Assert.Null(resources.LoadTexture("missing.png"));
    }
}
