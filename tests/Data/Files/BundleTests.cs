using System.Text;
using SkiaSharp;
using Velmora.Data;

namespace Velmora.Tests;

public class BundleTests
{
    static readonly byte[] png = Png(8, 4);

    static byte[] Png(int width, int height)
    {
        using var bitmap = new SKBitmap(width, height);
        return bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    static BundleWriter Writer(SKRectI lastSprite)
    {
        var writer = new BundleWriter();
        writer.AddTexture("aurora", Png(3, 2));
        writer.AddAtlas(
            "Icons",
            png,
            [new("item_gold", new(0, 0, 4, 4), new(1, 1, 2, 2)), new("item_star", lastSprite)]
        );
        return writer;
    }

    [Fact]
    public void Gives_textures_and_atlases_from_memory_and_from_a_file()
    {
        using var folder = new TestFolder();
        var bytes = Writer(new(4, 0, 8, 4)).ToArray();
        File.WriteAllBytes(folder.File("a.vl2A"), bytes);
        foreach (var opened in (Bundle?[])[Bundle.Open(bytes, "a"), Bundle.Open(folder.File("a.vl2A"))])
        {
            using var bundle = opened!;
            using var texture = bundle.Texture("aurora")!;
            using var atlas = bundle.Atlas("Icons")!;
            using var whole = bundle.Texture("Icons")!;

            Assert.Equal((3, 2, 8, 4), (texture.Width, texture.Height, whole.Width, whole.Height));
            Assert.Equal(["item_gold", "item_star"], atlas.Sprites.Select(sprite => sprite.Name));
            Assert.Equal((new(0, 0, 4, 4), new(1, 1, 2, 2)), (atlas.Sprites[0].Area, atlas.Sprites[0].Border));
            Assert.Null(bundle.Texture("none"));
            Assert.Null(bundle.Atlas("aurora"));
        }
    }

    [Fact]
    public void What_is_broken_comes_as_nothing()
    {
        Assert.Null(Bundle.Open("/none/a.vl2A"));
        Assert.Null(Bundle.Open([1, 2, 3], "a"));
        Assert.Null(Bundle.Open(Writer(new(4, 0, 9, 4)).ToArray(), "a")!.Atlas("Icons"));
    }

    [Theory]
    [InlineData("{")]
    [InlineData("null")]
    [InlineData("{\"textures\":null}")]
    [InlineData("{\"textures\":{\"a\":null}}")]
    [InlineData("{\"atlases\":{\"a\":null}}")]
    [InlineData("{\"atlases\":{\"a\":{\"picture\":null}}}")]
    public void A_broken_index_makes_no_bundle(string index)
    {
        var pack = new PackWriter();
        pack.Add("bundle.json", Encoding.UTF8.GetBytes(index));
        Assert.Null(Bundle.Open(pack.ToArray(), "a"));
    }
}
