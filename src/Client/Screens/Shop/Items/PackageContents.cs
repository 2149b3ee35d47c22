using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Row of tiles with the contents of a package. It can be scrolled if they don't fit.</summary>
sealed class PackageContents : Widget
{
    readonly Row tiles = new() { Gap = Theme.ListGap };
    readonly ScrollView view = new() { Axes = Axes.X, Start = Pivot.Center };
    readonly SceneHostDynamicSlot<PackageUI, PackageItemSlot>.Grid grid;
    readonly float maxWidth;

    public PackageContents(float maxWidth)
    {
        this.maxWidth = maxWidth;
        grid = new(CreateSlot, static slot => slot.Object.Destroy());
        this.With(view.With(tiles));
    }

    /// <summary>Shows the contents of an offer, or hides this widget if the tables don't list any.</summary>
    public void Show(ShopItemData item)
    {
        grid.ApplyList(
            VL2Util.Tables.ShopManager.GetPackageUIList().Where(row => row.PackageId == item.PackageBase?.PackageId)
        );
        int count = grid.Count();
        Object.Active = count > 0;
        SetSize(Math.Min(maxWidth, count * (PackageItemSlot.Size + tiles.Gap) - tiles.Gap), PackageItemSlot.Size);
        view.Size = new(Width, Height);
    }

    PackageItemSlot CreateSlot(PackageUI item)
    {
        var slot = new PackageItemSlot();
        slot.SetData(item);
        tiles.With(slot);
        return slot;
    }
}
