using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Tile with a stone for awakening and the number that the player has or needs. A needed number is red if the player
/// has fewer stones.
/// </summary>
public sealed class StoneTile : Row
{
    const float IconMargin = 12;
    const float DefaultHeight = 76;
    const float DefaultWidth = 136;

    readonly Label count;
    readonly Shape plate = new(0, 0, Theme.BoxColor, Theme.Cards.BoxRadius);
    readonly UserItemComponent item;

    public StoneTile(int itemId, float width = DefaultWidth, float height = DefaultHeight)
    {
        float iconSize = height - 2 * IconMargin;
        var icon = new Image().Sized(iconSize, iconSize);
        count = Text("", iconSize / 2);
        ItemId = itemId;
        Gap = 8;
        this.Sized(width, height).WithBackground(plate).With(icon, count);
        count.MaxWidth = width - iconSize - 3 * Gap;
        item = Object.Add<UserItemComponent>();
        item.Icon = icon;
        item.CountLabel = count;
        count.Object.Add<VL2LabelColorSet>();
        ShowOwned();
    }

    public int ItemId { get; }

    /// <summary>Whether the tile is highlighted as the stone that the player has selected.</summary>
    public bool IsSelected
    {
        set => plate.Stroke = value ? new(Theme.Cards.ThinOutlineWidth, Theme.Pink) : default;
    }

    /// <summary>Shows how many stones the player has.</summary>
    public void ShowOwned() => item.CustomInitialize(IconType.Item, ItemId, count: -1);

    public void ShowNeeded(int needed) => item.CustomInitialize(IconType.Item, ItemId, needed);
}
