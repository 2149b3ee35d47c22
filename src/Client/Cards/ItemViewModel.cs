using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows sprites in images, by the names of atlases and sprites in the tables.</summary>
public class BaseViewModel
{
    public void ApplySprite(Image sprite, string atlasName, string spriteName)
    {
        UIExtension.ApplySprite(sprite, atlasName, spriteName);
        sprite.Object.Active = true;
    }

    /// <summary>Shows another sprite of the atlas that the image already uses.</summary>
    public void ApplySprite(Image sprite, string spriteName) => sprite.SpriteName = spriteName;

    public void ApplySprite(Image sprite, IconPathBase icon) => ApplySprite(sprite, icon.AtlasName, icon.SpriteName);
}

/// <summary>Shows items in widgets.</summary>
public sealed class ItemViewModel : BaseViewModel
{
    public void ApplyItemSprite(Image sprite, IconPathBase iconPath) => ApplySprite(sprite, iconPath);

    public void ApplyItemSprite(Image sprite, string atlasName, string spriteName) =>
        ApplySprite(sprite, atlasName, spriteName);

    public void ApplyItemName(Label label, string? name) => label.Text = name ?? "";

    public void ApplyItemDescription(Label label, string text) => label.Text = text;

    public void ApplyItemValue(Label label, int value) => label.Text = $"{value:N0}";
}
