using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows the icon and the name of an item or a currency, and how much of it the player has or needs. Each part is
/// optional.
/// </summary>
public sealed class UserItemComponent : Component
{
    const int ShowHeldCount = -1;
    const string UnknownIcon = "icon_warning";

    VL2LabelColorSet? customColorSet;
    int customCount = ShowHeldCount;
    bool isUnknown;

    public Image? Icon { get; set; }
    public Label? NameLabel { get; set; }
    public Label? CountLabel { get; set; }

    public IconType iconType { get; set; }

    /// <summary>ID of the item or of the currency.</summary>
    public int ItemId { get; set; }

    /// <summary>Largest amount to show. A larger one is shown as this limit with a plus sign. 0 for no limit.</summary>
    public int displayLimitCount { get; set; } = 9999;

    /// <summary>Whether the component updates itself whenever it becomes active.</summary>
    public bool autoInit { get; set; } = true;

    public void CustomInitialize(AssetType asset, int count, VL2LabelColorSet? colorSet = null) =>
        CustomInitialize(IconType.Asset, ScreenMappers.AssetMapper?.GetAssetId(asset) ?? 0, count, colorSet);

    /// <summary>Shows a required amount, in different colors depending on whether the player has enough.</summary>
    /// <param name="colorSet">The colors for both cases. By default, those of the label.</param>
    /// <param name="count">The required amount, or -1 to show how much the player has.</param>
    public void CustomInitialize(IconType type, int id, int count, VL2LabelColorSet? colorSet = null)
    {
        iconType = type;
        ItemId = id;
        customCount = count;
        customColorSet = colorSet ?? CountLabel?.Object.Get<VL2LabelColorSet>();
        autoInit = true;
        Initialize();
    }

    public void UpdateData()
    {
        if (autoInit)
            Initialize();
    }

    /// <summary>Updates all parts. If the tables don't contain the item, hides the object.</summary>
    public void Initialize()
    {
        if (FindItem() is not { } item)
        {
            isUnknown = true;
            Object.Active = false;
            return;
        }
        if (isUnknown)
            Object.Active = true;
        isUnknown = false;

        bool isRequirement = customCount != ShowHeldCount;
        int count = isRequirement ? customCount : item.Held;
        SetActiveAll(true);
        NameLabel?.Text = item.Name;
        CountLabel?.Text =
            displayLimitCount > 0 && displayLimitCount < count
                ? "COMMON_COUNT_LIMITOVER".UiLocalize(displayLimitCount)
                : $"{count}";
        if (Icon != null)
            ApplySprite(Icon);
        if (isRequirement)
            ApplyColors(isEnough: item.Held >= count);
    }

    public void SetActiveAll(bool isActive)
    {
        foreach (var part in (ReadOnlySpan<Component?>)[Icon, NameLabel, CountLabel])
            part?.Object.Active = isActive;
    }

    protected override void Enabled() => UpdateData();

    void ApplySprite(Image icon)
    {
        if (ScreenMappers.IconPathMapper?.GetIconPath(iconType, ItemId, IconSizeType.Normal) is { } path)
            icon.ApplySprite(path.AtlasName, path.SpriteName);
        else
            icon.ApplySprite(ResourcesLoader.IconAtlasPath, UnknownIcon);
    }

    /// <summary>Applies the colors that show whether the player has as much as required.</summary>
    void ApplyColors(bool isEnough)
    {
        string state = isEnough ? "Enable" : "Disable";
        if (CountLabel != null)
            customColorSet?.ApplyColorSet(CountLabel, state + "Text");
        if (Icon != null)
            customColorSet?.ApplyColorSet(Icon, state + "Icon");
    }

    /// <summary>
    /// Returns the name of the item and how much of it the player has, or null if the tables don't contain it.
    /// </summary>
    (string Name, int Held)? FindItem() =>
        iconType switch
        {
            IconType.Item => ScreenMappers.ItemMapper?.GetItem(ItemId) is { } item
                ? (item.Name, ScreenMappers.UserItemMapper?.GetItem(ItemId).Count ?? 0)
                : null,
            IconType.Asset => ScreenMappers.AssetMapper?.GetAssetBase(ItemId) != null
                ? ("", ScreenMappers.UserStatusMapper?.GetAssetCount(ItemId) ?? 0)
                : null,
            _ => ("", 0),
        };
}
