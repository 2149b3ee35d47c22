using Orrik.Host;

namespace Velmora;

// Sprites of the atlas that is part of the game.
partial class Layout
{
    /// <summary>
    /// Creates an image from the atlas, such as "icon_gold" or "rank_s". Its sprite can be changed later.
    /// </summary>
    public static Image Sprite(string name, float width, float height) =>
        new()
        {
            Width = width,
            Height = height,
            Atlas = ResourcesLoader.IconAtlas,
            SpriteName = name,
        };
}
