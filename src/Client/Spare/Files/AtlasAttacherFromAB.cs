using Orrik.Host;

namespace Velmora;

/// <summary>Gives the image on the same object its sprite out of a downloaded atlas.</summary>
public sealed class AtlasAttacherFromAB : Component
{
    public string atlasName { get; set; } = "";
    public string spriteName { get; set; } = "";

    protected override void Created()
    {
        if (Object.Get<Image>() is { } image && OnDemandAtlasLoader.Instance.LoadAtlas(atlasName) is { } atlas)
            (image.Atlas, image.SpriteName) = (atlas, spriteName);
    }
}
