using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>A stone that an awakening requires, and whether the player has enough of them.</summary>
public sealed record AwakeRecipesData(ItemData ItemData, bool Enable);

/// <summary>Shows a stone that an awakening requires. Initially, only a dark outline is visible.</summary>
public sealed class AwakeMaterialItemTemplate : Row
{
    const int DefaultStoneId = 1001;
    const float IconSize = 52;

    readonly Image icon = new Image().Sized(IconSize, IconSize);
    readonly Label count = Text("", Theme.FontSizes.Input);

    public AwakeMaterialItemTemplate()
    {
        Gap = Theme.ListGap;
        this.With(icon, count);
        SetupEmptyItem();
    }

    public void SetupEmptyItem()
    {
        ShowIcon(DefaultStoneId, SKColors.Black.WithAlpha(0x80));
        count.Object.Active = false;
    }

    public void SetupItem(CharacterAwakening requirement, int owned)
    {
        ShowIcon(requirement.ItemId, SKColors.White);
        count.Object.Active = true;
        count.Text = $"{owned} / {requirement.Count}";
        count.Color = owned < requirement.Count ? Theme.ErrorColor : Theme.TextColor;
    }

    void ShowIcon(int itemId, SKColor color)
    {
        if (VL2Util.MakeRewardData(RewardType.RT_ITEM, itemId, 1).IconPathBase is { } path)
            new BaseViewModel().ApplySprite(icon, path);
        icon.Color = color;
    }
}
