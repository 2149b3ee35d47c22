/*
 * Exercises how sprites reach one Image when atlases arrive late, out of order or not at all. The
 * constructor swaps the static VL2Util.AtlasLoader for a stub that stores each answer callback in
 * requests under its path, so loading ends only when a test calls CompleteRequest.
 * RequestThumbnail adds its name to completed when its callback runs, which separates finished
 * requests from dropped ones. Dispose puts the previous loader back.
 */
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class SpriteTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();
    /// <summary>
    /// Field initializers run before the constructor body, so this holds the loader that was set
    /// before the stub.
    /// </summary>
    readonly Action<string, Action<Atlas?>> originalLoader = VL2Util.AtlasLoader;
    readonly Dictionary<string, Action<Atlas?>> requests = [];
    readonly Image image;
    readonly List<string> completed = [];

    public SpriteTests()
    {
        // A second request for the same path overwrites the stored callback.
        VL2Util.AtlasLoader = (path, answer) => requests[path] = answer;
        image = Template.Create<Image>(host.UiRoot);
    }

    public void Dispose()
    {
        VL2Util.AtlasLoader = originalLoader;
        host.Dispose();
    }

    static Atlas CreateAtlas(string name)
    {
        var texture = Texture.FromPixels(new byte[4], 1, 1, name);
        // The second sprite lets a test switch sprites without leaving the atlas.
        return new(
            name,
            texture,
            [new(name, texture, SKRectI.Create(1, 1)), new("other", texture, SKRectI.Create(1, 1))]
        );
    }

    void RequestThumbnail(string name) =>
        VL2Util.SetCharacterThumnailSprite(
            image,
            new(new NewCharacterBase { AtlasName = name, SpriteName = name }, null),
            () => completed.Add(name)
        );

    /// <summary>
    /// Throws if the path was not requested, because the dictionary has no such key.
    /// </summary>
    void CompleteRequest(string name, bool found = true) =>
        requests["Atlases/Character/Thumbnail/" + name](found ? CreateAtlas(name) : null);

    [Theory]
    [InlineData("first", "second")]
    [InlineData("second", "first")]
    public void Only_the_thumbnail_that_was_requested_last_is_shown(string early, string late)
    {
        RequestThumbnail("first");
        RequestThumbnail("second");
        // While both requests are pending, the image is blank.
        Assert.Equal(VL2Util.systemBlankSpriteName, image.Sprite?.Name);
        CompleteRequest(early);
        CompleteRequest(late);
        Assert.Equal("second", image.Sprite?.Name);
        // The callback of the replaced request does not run, whichever answer arrives first.
        Assert.Equal(["second"], completed);
    }

    /// <summary>A list cell that showed a star may be reused for an item.</summary>
    [Fact]
    public void A_sprite_that_is_shown_immediately_cancels_an_older_request()
    {
        RequestThumbnail("star");
        image.ApplySprite("Atlases/Items", "item");
        CompleteRequest("star");
        Assert.Equal("item", image.SpriteName);
        Assert.Empty(completed);
    }

    /// <summary>All icons of a list request the same atlas.</summary>
    [Fact]
    public void A_missing_built_in_atlas_is_reported_once()
    {
        var messages = new List<string>();
        // The sink is static, so it is reset below before the assertion.
        Log.Sink = (_, text) => messages.Add(text);
        for (int icon = 0; icon < 3; icon++)
            ResourcesLoader.LoadAtlas("Atlases/Icons");
        Log.Sink = null;
        Assert.Equal("There is no atlas named : \"Atlases/Icons\" in Resources.", Assert.Single(messages));
    }

    [Fact]
    public void An_image_that_already_uses_the_atlas_only_changes_its_sprite()
    {
        RequestThumbnail("a");
        CompleteRequest("a");
        VL2Util.LoadAssetBundle(image, "any path", "a", "other", () => completed.Add("other"));
        Assert.Equal("other", image.Sprite?.Name);
        // The image already has atlas "a", so neither the loader nor the new callback is called.
        Assert.Equal(["a"], completed);
        Assert.Single(requests);
    }

    [Fact]
    public void A_missing_atlas_leaves_the_image_blank_and_completes_the_request()
    {
        RequestThumbnail("missing");
        CompleteRequest("missing", found: false);
        // The callback runs even though no atlas was found.
        Assert.Equal((VL2Util.systemBlankSpriteName, "missing"), (image.SpriteName, completed.Single()));
    }

    [Fact]
    public void A_destroyed_image_ignores_its_atlas()
    {
        RequestThumbnail("late");
        image.Object.DestroyNow();
        CompleteRequest("late");
        Assert.Empty(completed);
    }
}
