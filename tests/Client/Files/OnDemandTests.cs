using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class OnDemandTests : IDisposable
{
    readonly PatchWorld world = new();
    readonly Image image = Template.Create<Image>(GameHost.Current!.Ui);
    readonly List<string> completed = [];

    static OnDemandTextureLoader Textures => OnDemandTextureLoader.Instance;
    static OnDemandAtlasLoader Atlases => OnDemandAtlasLoader.Instance;

    public OnDemandTests() => OnDemandAtlasLoader.Restart();

    public void Dispose() => world.Dispose();

    static byte[] Png(int side)
    {
        using var bitmap = new SKBitmap(side, side);
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    void WriteTexture(string name, int side = 4, string? inside = null)
    {
        var bundle = new BundleWriter();
        bundle.AddTexture(inside ?? Path.GetFileName(name), Png(side));
        Write(name, bundle.ToArray());
    }

    void WriteAtlas(string name)
    {
        var bundle = new BundleWriter();
        bundle.AddAtlas(Path.GetFileName(name), Png(8), [new("face", SKRectI.Create(8, 8))]);
        Write(name, bundle.ToArray());
    }

    void Write(string name, byte[] bytes)
    {
        var file = world.Local($"AssetBundles/Android/{name}.vl2A");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, bytes);
    }

    void Ask(string name, bool cancels = false) =>
        Textures.LoadTexture(name, image, () => completed.Add(name), cancelPreviousEntriesOnTarget: cancels);

    [Fact]
    public void Of_ten_pictures_in_a_row_none_comes_after_the_last()
    {
        var names = Enumerable.Range(0, 10).Select(i => $"Textures/{i}").ToList();
        // Those that were asked for first take the longest.
        foreach (var (i, name) in names.Index())
            WriteTexture(name, side: 4000 - 400 * i);
        var shown = new List<string?>();
        foreach (var name in names)
            Ask(name);
        world.RunUntil(() =>
        {
            shown.Add(image.Picture?.Name);
            return completed.Count == 10;
        });
        Assert.Equal("9", image.Picture?.Name);
        Assert.Equal([null], shown.Distinct().Except(["9"]));

        Ask(names[0]); // is there already
        Assert.Equal("0", image.Picture?.Name);
    }

    [Fact]
    public void Who_is_cancelled_hears_nothing()
    {
        WriteTexture("Textures/old");
        WriteTexture("Textures/new");
        Ask("Textures/old");
        Ask("Textures/new", cancels: true);
        world.RunUntil(() => completed.Count > 0);
        Assert.Equal(("new", "Textures/new"), (image.Picture?.Name, completed.Single()));

        Ask("Textures/old"); // perhaps still on its way
        world.RunUntil(() => completed.Count == 2);
        Assert.Equal("old", image.Picture?.Name);
    }

    [Fact]
    public void A_blank_stays_blank()
    {
        WriteTexture("Textures/old");
        Ask("Textures/old");
        VL2Util.SetBlankTexture(image);
        world.RunUntil(() => completed.Count > 0);
        Assert.Same(VL2Util.systemBlankTexture, image.Picture);
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("broken")]
    [InlineData("without the picture")]
    public void What_cant_be_had_leaves_the_target_and_completes_once(string fault)
    {
        world.WriteLocal("patch_new_android.csv", "list");
        if (fault == "broken")
            Write("Textures/x", [1, 2, 3]);
        if (fault == "without the picture")
            WriteTexture("Textures/x", inside: "y");
        VL2Util.SetBlankTexture(image);
        Ask("Textures/x");
        Ask("Textures/x");
        world.RunUntil(() => completed.Count == 2);
        Assert.Same(VL2Util.systemBlankTexture, image.Picture);

        int answers = 0;
        Atlases.LoadAtlasAsync("Textures/x", atlas => answers += atlas == null ? 1 : 100);
        world.RunUntil(() => answers > 0);
        Assert.Equal(1, answers);
        Assert.Null(Atlases.LoadAtlas("Textures/x"));
        Assert.Equal(fault == "broken", PatchManager.Instance.IsFirstTimePatch); // then the next start mends it
    }

    [Fact]
    public void A_purge_releases_what_nobody_shows()
    {
        string[] textures = ["Textures/Album/shown", "Textures/Album/unseen", "Atlases/Staff/x"];
        string[] atlases = ["Atlases/shown", "Atlases/unseen", "Atlases/Character/Thumbnail/unseen"];
        var other = Template.Create<Image>(GameHost.Current!.Ui);
        foreach (var name in textures)
            WriteTexture(name);
        foreach (var name in atlases)
            WriteAtlas(name);
        foreach (var name in textures.Reverse())
            Ask(name);
        var loaded = new Dictionary<string, Atlas?>();
        foreach (var name in atlases)
            Atlases.LoadAtlasAsync(name, atlas => loaded[name] = atlas);
        world.RunUntil(() => completed.Count == 3 && loaded.Count == 3);
        (other.Atlas, other.SpriteName) = (loaded["Atlases/shown"], "face");
        other.Object.Active = false; // it may come back

        var purge = Routine.Start(Textures.PurgeTextureCache());
        world.RunUntil(() => purge.Done);
        Assert.Equal([true, false, true], atlases.Select(name => loaded[name]!.Picture.Alive));
        Assert.True(image.Picture!.Alive);

        // It comes back with its picture.
        Atlases.LoadAtlasAsync("Atlases/unseen", atlas => loaded["again"] = atlas);
        world.RunUntil(() => loaded.ContainsKey("again"));
        Assert.True(loaded["again"]!.Picture.Alive);
    }

    [Fact]
    public void Atlases_loaded_at_once_are_kept_in_small_letters()
    {
        WriteAtlas("Atlases/X");
        var atlas = Atlases.LoadAtlas("Atlases/X");
        Assert.NotNull(atlas?.Find("face"));
        Assert.Same(atlas, Atlases.LoadAtlas("Atlases/X"));
        Assert.Equal((false, true), (Atlases.HasAtlas("Atlases/X"), Atlases.HasAtlas("atlases/x")));
    }

    [Theory]
    [InlineData("Atlases/Character/Thumbnail/a", "CHARACTER_THUMBNAIL")]
    [InlineData("Atlases/Character/Thumbnail_a/a", "CHARACTER")]
    [InlineData("Atlases/Character/Staff_Thumbnail/a", "CHARACTER_THUMBNAIL")]
    [InlineData("Atlases/Staff/a", "STAFF")]
    [InlineData("Textures/Album/a", "ALBUM")]
    [InlineData("atlases/a", "NONE")]
    public void Names_tell_what_may_be_purged(string name, string tag) =>
        Assert.Equal(tag, OnDemandTextureLoader.GetTag(name));
}
