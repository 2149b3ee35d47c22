/*
 * Tests the loaders that read textures and atlases from bundle files and assign textures to
 * widgets. The helpers write small bundles straight into the game's local folder, so nothing has
 * to be downloaded. Request asks for a texture for the shared image and notes its name in
 * completed when the callback runs. The tests then run frames through the fixture and compare the
 * image's texture with the completed names.
 */
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class OnDemandTests : IDisposable
{
    readonly PatchFixture fixture = new();
    /// <summary>
    /// Needs the game host that the fixture in the line above has just started, so the order of
    /// these fields matters.
    /// </summary>
    readonly Image image = Template.Create<Image>(GameHost.Current!.UiRoot);
    readonly List<string> completed = [];

    static OnDemandTextureLoader Textures => OnDemandTextureLoader.Instance;
    static OnDemandAtlasLoader Atlases => OnDemandAtlasLoader.Instance;

    /// <summary>
    /// The atlas loader is reached through a static instance, and xUnit runs this constructor
    /// before each test.
    /// </summary>
    public OnDemandTests() => OnDemandAtlasLoader.Restart();

    public void Dispose() => fixture.Dispose();

    static byte[] CreatePng(int side)
    {
        using var bitmap = new SKBitmap(side, side);
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>
    /// The texture is named after the last part of the path, so "Textures/0" contains "0". A
    /// different textureName makes a readable bundle that lacks the expected texture.
    /// </summary>
    void WriteTexture(string name, int side = 4, string? textureName = null)
    {
        var bundle = new BundleWriter();
        bundle.AddTexture(textureName ?? Path.GetFileName(name), CreatePng(side));
        Write(name, bundle.ToArray());
    }

    /// <summary>
    /// The only sprite, "face", covers the whole picture of 8 by 8 pixels.
    /// </summary>
    void WriteAtlas(string name)
    {
        var bundle = new BundleWriter();
        bundle.AddAtlas(Path.GetFileName(name), CreatePng(8), [new("face", SKRectI.Create(8, 8))]);
        Write(name, bundle.ToArray());
    }

    void Write(string name, byte[] bytes)
    {
        var file = fixture.GetLocalPath($"AssetBundles/Android/{name}.vl2A");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, bytes);
    }

    /// <summary>
    /// completed receives the full path, while the name of the loaded texture is only its last
    /// part.
    /// </summary>
    void Request(string name, bool cancelPrevious = false) =>
        Textures.LoadTexture(name, image, () => completed.Add(name), cancelPreviousEntriesOnTarget: cancelPrevious);

    [Fact]
    public void A_newer_texture_is_never_replaced_by_older_requests()
    {
        var names = Enumerable.Range(0, 10).Select(i => $"Textures/{i}").ToList();
        // The first textures are the largest, so that they take the longest to load.
        foreach (var (i, name) in names.Index())
            WriteTexture(name, side: 4000 - 400 * i);
        var shown = new List<string?>();
        foreach (var name in names)
            Request(name);
        // The condition is evaluated before each frame, which makes it a place to record what the
        // image shows over time.
        fixture.RunUntil(() =>
        {
            shown.Add(image.Texture?.Name);
            return completed.Count == 10;
        });
        Assert.Equal("9", image.Texture?.Name);
        // The image may only go from no texture to "9". The null comes from the sample taken
        // before the first frame.
        Assert.Equal([null], shown.Distinct().Except(["9"]));

        Request(names[0]); // This texture is already loaded.
        // No frame has run since the request, so a loaded texture is assigned at once. Being the
        // newest request, it may replace "9".
        Assert.Equal("0", image.Texture?.Name);
    }

    [Fact]
    public void Canceled_requests_do_not_call_their_callbacks()
    {
        WriteTexture("Textures/old");
        WriteTexture("Textures/new");
        Request("Textures/old");
        Request("Textures/new", cancelPrevious: true);
        fixture.RunUntil(() => completed.Count > 0);
        // Single proves that the canceled request has not called back by the time the new one
        // completes.
        Assert.Equal(("new", "Textures/new"), (image.Texture?.Name, completed.Single()));

        Request("Textures/old"); // This texture may still be loading.
        fixture.RunUntil(() => completed.Count == 2);
        Assert.Equal("old", image.Texture?.Name);
    }

    [Fact]
    public void A_pending_texture_does_not_replace_the_blank_texture()
    {
        WriteTexture("Textures/old");
        Request("Textures/old");
        // Setting the blank texture counts as a newer change of the image: the pending request
        // still completes, but must not assign its texture.
        VL2Util.SetBlankTexture(image);
        fixture.RunUntil(() => completed.Count > 0);
        Assert.Same(VL2Util.systemBlankTexture, image.Texture);
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("broken")]
    [InlineData("without the texture")]
    public void A_texture_that_cannot_be_loaded_leaves_the_target_unchanged_and_completes_once(string problem)
    {
        // Gives the game a local patch list, so that its deletion can be noticed at the end.
        fixture.WriteLocal("patch_new_android.csv", "list");
        if (problem == "broken")
            Write("Textures/x", [1, 2, 3]);
        if (problem == "without the texture")
            WriteTexture("Textures/x", textureName: "y");
        VL2Util.SetBlankTexture(image);
        Request("Textures/x");
        // Both requests need their own callback, although they ask for the same file.
        Request("Textures/x");
        fixture.RunUntil(() => completed.Count == 2);
        Assert.Same(VL2Util.systemBlankTexture, image.Texture);

        int answers = 0;
        // A null answer adds 1 and an atlas adds 100, so a sum of 1 means exactly one answer, and
        // that without an atlas.
        Atlases.LoadAtlasAsync("Textures/x", atlas => answers += atlas == null ? 1 : 100);
        fixture.RunUntil(() => answers > 0);
        Assert.Equal(1, answers);
        Assert.Null(Atlases.LoadAtlas("Textures/x"));

        // A damaged file deletes the local patch list, so that the next start repairs the file.
        Assert.Equal(problem == "broken", PatchManager.Instance.IsFirstTimePatch);
    }

    [Fact]
    public void A_purge_releases_unused_textures_and_atlases()
    {
        string[] textures = ["Textures/Album/shown", "Textures/Album/unseen", "Atlases/Staff/x"];
        string[] atlases = ["Atlases/shown", "Atlases/unseen", "Atlases/Character/Thumbnail/unseen"];
        var other = Template.Create<Image>(GameHost.Current!.UiRoot);
        foreach (var name in textures)
            WriteTexture(name);
        foreach (var name in atlases)
            WriteAtlas(name);
        // Reversed so that "shown" is requested last and is the one that stays on the image.
        foreach (var name in textures.Reverse())
            Request(name);
        var loaded = new Dictionary<string, Atlas?>();
        foreach (var name in atlases)
            Atlases.LoadAtlasAsync(name, atlas => loaded[name] = atlas);
        fixture.RunUntil(() => completed.Count == 3 && loaded.Count == 3);
        other.Atlas = loaded["Atlases/shown"];
        other.SpriteName = "face";
        other.Object.Active = false; // Hidden widgets count, because they may be shown again.

        var purge = Routine.Start(Textures.PurgeTextureCache());
        fixture.RunUntil(() => purge.IsDone);
        // The first atlas is kept because the hidden widget uses it, and the second is released.
        // The third is kept although no widget uses it, unlike the other unseen one.
        Assert.Equal([true, false, true], atlases.Select(name => loaded[name]!.Texture.IsAlive));
        Assert.True(image.Texture!.IsAlive);

        // A released atlas is loaded again with its texture.
        Atlases.LoadAtlasAsync("Atlases/unseen", atlas => loaded["again"] = atlas);
        fixture.RunUntil(() => loaded.ContainsKey("again"));
        Assert.True(loaded["again"]!.Texture.IsAlive);
    }

    [Fact]
    public void Synchronously_loaded_atlases_are_stored_in_lower_case()
    {
        WriteAtlas("Atlases/X");
        var atlas = Atlases.LoadAtlas("Atlases/X");
        Assert.NotNull(atlas?.Find("face"));
        Assert.Same(atlas, Atlases.LoadAtlas("Atlases/X"));
        // LoadAtlas accepts the original spelling both times and returns the same object, but
        // HasAtlas compares the case and finds only the lower-case name.
        Assert.Equal((false, true), (Atlases.HasAtlas("Atlases/X"), Atlases.HasAtlas("atlases/x")));
    }

    /// <summary>
    /// A folder name that ends in "Thumbnail" selects the thumbnail category, so "Staff_Thumbnail"
    /// does and "Thumbnail_a" does not. A file directly in the atlas folder has no category.
    /// </summary>
    [Theory]
    [InlineData("Atlases/Character/Thumbnail/a", "CHARACTER_THUMBNAIL")]
    [InlineData("Atlases/Character/Thumbnail_a/a", "CHARACTER")]
    [InlineData("Atlases/Character/Staff_Thumbnail/a", "CHARACTER_THUMBNAIL")]
    [InlineData("Atlases/Staff/a", "STAFF")]
    [InlineData("Textures/Album/a", "ALBUM")]
    [InlineData("atlases/a", "NONE")]
    public void The_path_of_a_texture_determines_its_category(string name, string tag) =>
        Assert.Equal(tag, OnDemandTextureLoader.GetTag(name));
}
