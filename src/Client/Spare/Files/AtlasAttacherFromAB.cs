using Orrik.Host;

namespace Velmora;

/// <summary>Shows a sprite from a downloaded atlas on the image of its object.</summary>
public sealed class AtlasAttacherFromAB : Component
{
    public string atlasName { get; set; } = "";
    public string spriteName { get; set; } = "";

    protected override void Created()
    {
        if (Object.Get<Image>() is not { } image || OnDemandAtlasLoader.Instance.LoadAtlas(atlasName) is not { } atlas)
            return;
        image.Atlas = atlas;
        image.SpriteName = spriteName;
    }
}
