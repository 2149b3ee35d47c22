/*
 * Checks how images get sprites from atlases that arrive later. The constructor replaces the
 * static VL2Util.AtlasSource with one that only stores the answer callback under its path, so a
 * test decides when and in which order atlases arrive. Ask starts a request, Answer ends it, and
 * the completed list shows whose callback ran. Dispose has to put the usual source back, since it
 * is shared.
 */
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class SpriteTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests();
    readonly Action<string, Action<Atlas?>> usual = VL2Util.AtlasSource;
    readonly Dictionary<string, Action<Atlas?>> asked = [];
    readonly Image image;
    readonly List<string> completed = [];

    public SpriteTests()
    {
        VL2Util.AtlasSource = (path, answer) => asked[path] = answer;
        image = Template.Create<Image>(host.Ui);
    }

    public void Dispose()
    {
        VL2Util.AtlasSource = usual;
        host.Dispose();
    }

    static Atlas AtlasOf(string name)
    {
        // One pixel of four bytes is enough, because the tests compare names only. Both sprites
        // share it.
        var picture = Picture.FromPixels(new byte[4], 1, 1, name);
        return new(
            name,
            picture,
            [new(name, picture, SKRectI.Create(1, 1)), new("other", picture, SKRectI.Create(1, 1))]
        );
    }

    void Ask(string name) =>
        VL2Util.SetCharacterThumnailSprite(
            image,
            new(new NewCharacterBase { AtlasName = name, SpriteName = name }, null),
            () => completed.Add(name)
        );

    /// <summary>
    /// The lookup throws if nobody asked for this path, so it also checks the path that was
    /// requested.
    /// </summary>
    void Answer(string name, bool found = true) =>
        asked["Atlases/Character/Thumbnail/" + name](found ? AtlasOf(name) : null);

    [Theory]
    [InlineData("first", "second")]
    [InlineData("second", "first")]
    public void OfTwoThumbnailsOnlyTheSecondIsShownWhicheverComesFirst(string early, string late)
    {
        Ask("first");
        Ask("second");
        Assert.Equal(VL2Util.systemBlankSpriteName, image.Sprite?.Name);
        // In the second case the newer wish is fulfilled first, and the late answer to the older
        // one must neither replace the sprite nor report completion.
        Answer(early);
        Answer(late);
        Assert.Equal("second", image.Sprite?.Name);
        Assert.Equal(["second"], completed);
    }

    /// <summary>A cell of a list showed a star, and shows an item now.</summary>
    [Fact]
    public void ASpriteThatIsThereAtOnceEndsAnOlderWish()
    {
        Ask("star");
        // Sets the name at once, without a callback. The star that arrives afterwards belongs to a
        // wish that no longer counts.
        image.ApplySprite("Atlases/nobody's", "item");
        Answer("star");
        Assert.Equal("item", image.SpriteName);
        Assert.Empty(completed);
    }

    /// <summary>Each icon of a list asks for it.</summary>
    [Fact]
    public void AnAtlasThatIsNotBuiltInIsLookedForOnce()
    {
        var told = new List<string>();
        Log.Sink = (_, text) => told.Add(text);
        for (var icon = 0; icon < 3; icon++)
            ResourcesLoader.LoadAtlas("Atlases/Downloaded");
        // Three loads gave a single message, so the failed search was remembered.
        Log.Sink = null;
        Assert.Equal("There is no atlas named : \"Atlases/Downloaded\" in Resources.", Assert.Single(told));
    }

    [Fact]
    public void AnAtlasThatIsShownAlreadyOnlyChangesItsSprite()
    {
        Ask("a");
        Answer("a");
        VL2Util.LoadAssetBundle(image, "any path", "a", "other", () => completed.Add("other"));
        Assert.Equal("other", image.Sprite?.Name);
        // The image already shows atlas "a", so the source is not asked again, and in this case
        // the callback is not called.
        Assert.Equal(["a"], completed);
        Assert.Single(asked);
    }

    [Fact]
    public void WhatCantBeHadLeavesTheBlankAndStillCompletes()
    {
        Ask("missing");
        Answer("missing", found: false);
        Assert.Equal((VL2Util.systemBlankSpriteName, "missing"), (image.SpriteName, completed.Single()));
    }

    [Fact]
    public void AnImageThatIsGoneIsLeftAlone()
    {
        Ask("late");
        image.Object.DestroyNow();
        Answer("late");
        Assert.Empty(completed);
    }
}
