/*
 * Checks that bundles made by BundleWriter can be read back from memory and from a file, and that
 * bad input yields null instead of an exception. CreateWriter builds the same small bundle for the
 * tests and leaves the area of its last sprite to the caller, so one helper gives both a valid and
 * an invalid atlas. Broken indexes cannot come from BundleWriter here, so they are written by hand
 * into a pack.
 */
using System.Text;
using SkiaSharp;
using Velmora.Data;

namespace Velmora.Tests;

public class BundleTests
{
    /// <summary>
    /// The picture is 8 by 4 pixels, so two sprites of 4 by 4 fill it exactly.
    /// </summary>
    static readonly byte[] png = CreatePng(8, 4);

    static byte[] CreatePng(int width, int height)
    {
        using var bitmap = new SKBitmap(width, height);
        return bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    static BundleWriter CreateWriter(SKRectI lastSprite)
    {
        var writer = new BundleWriter();
        writer.AddTexture("aurora", CreatePng(3, 2));
        writer.AddAtlas(
            "Icons",
            png,
            [new("item_gold", new(0, 0, 4, 4), new(1, 1, 2, 2)), new("item_star", lastSprite)]
        );
        return writer;
    }

    [Fact]
    public void Textures_and_atlases_can_be_loaded_from_memory_and_from_a_file()
    {
        using var folder = new TestFolder();
        var bytes = CreateWriter(new(4, 0, 8, 4)).ToArray();
        File.WriteAllBytes(folder.File("a.vl2A"), bytes);
        foreach (var openedBundle in (Bundle?[])[Bundle.Open(bytes, "a"), Bundle.Open(folder.File("a.vl2A"))])
        {
            using var bundle = openedBundle!;
            using var texture = bundle.LoadTexture("aurora")!;
            using var atlas = bundle.LoadAtlas("Icons")!;
            // The picture of an atlas is also a texture with the name of the atlas, but a plain
            // texture is not an atlas.
            using var atlasTexture = bundle.LoadTexture("Icons")!;

            Assert.Equal((3, 2, 8, 4), (texture.Width, texture.Height, atlasTexture.Width, atlasTexture.Height));
            Assert.Equal(["item_gold", "item_star"], atlas.Sprites.Select(sprite => sprite.Name));
            Assert.Equal((new(0, 0, 4, 4), new(1, 1, 2, 2)), (atlas.Sprites[0].Area, atlas.Sprites[0].Border));
            Assert.Null(bundle.LoadTexture("none"));
            Assert.Null(bundle.LoadAtlas("aurora"));
        }
    }

    [Fact]
    public void Missing_and_damaged_bundles_and_atlases_are_null()
    {
        Assert.Null(Bundle.Open("/none/a.vl2A"));
        Assert.Null(Bundle.Open([1, 2, 3], "a"));
        // The sprite reaches from x = 4 to 9, one pixel beyond the picture. The bundle still
        // opens, and only the atlas is null.
        Assert.Null(Bundle.Open(CreateWriter(new(4, 0, 9, 4)).ToArray(), "a")!.LoadAtlas("Icons"));
    }

    [Theory]
    [InlineData("{")]
    [InlineData("null")]
    [InlineData("{\"textures\":null}")]
    [InlineData("{\"textures\":{\"a\":null}}")]
    [InlineData("{\"atlases\":{\"a\":null}}")]
    [InlineData("{\"atlases\":{\"a\":{\"picture\":null}}}")]
    public void Bundles_with_an_invalid_index_are_not_opened(string index)
    {
        var pack = new PackWriter();
        pack.Add("bundle.json", Encoding.UTF8.GetBytes(index));
        Assert.Null(Bundle.Open(pack.ToArray(), "a"));
    }
}
