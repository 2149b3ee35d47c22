using Orrik.Host;

namespace Velmora;

// Pictures of the atlas that comes with the game.
partial class Layout
{
    /// <summary>A drawn mark such as "icon_gold" or "rank_s". Code may give it another name later.</summary>
    public static Image Sprite(string name, float width, float height) =>
        new()
        {
            Width = width,
            Height = height,
            Atlas = ResourcesLoader.IconAtlas,
            SpriteName = name,
        };
}
