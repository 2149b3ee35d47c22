using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>The items that a top bar can show on the right.</summary>
public enum TopBarItem
{
    // The player's balances. A click leads to where the player can get more.
    Stamina,
    PvpStamina,
    ActionPoint,
    Gold,
    Prism,
    PeakPoint,
    SuperCastingTicket,
    NormalCastingTicket,

    // Active boosts, the player's main star, and the latest chat message.
    Boosts,
    RepresentativeCharacter,
    Chat,

    // Buttons that open other screens.
    ActionPointShop,
    WaitingRoom,
    Casting,
    MusicShop,
    Help,
    InBox,
    Setting,
    Home,
}

/// <summary>
/// The bar at the top of a screen. It has the back button and the title on the left, and the given items in their order
/// on the right.
/// </summary>
/// <example><code>new TopFrameComponent("SCENE_QUICKPLAY", TopBarItem.Stamina, TopBarItem.Gold)</code></example>
public sealed partial class TopFrameComponent : Component
{
    readonly string titleKey = "";
    readonly Label titleLabel = new()
    {
        Size = Theme.FontSizes.Title,
        // Keeps the title readable on bright backgrounds.
        Shadow = (Theme.Night, 0, 2, 14),
    };
    readonly Widget? header;
    readonly TopBarItem[] items;

    /// <param name="titleKey">Key of the title.</param>
    public TopFrameComponent(string titleKey, params TopBarItem[] items)
    {
        this.titleKey = titleKey;
        this.items = items;
    }

    /// <param name="header">
    /// Widget that replaces the back button and the title. All items that are not buttons follow directly after it.
    /// </param>
    public TopFrameComponent(Widget header, params TopBarItem[] items)
    {
        this.header = header;
        this.items = items;
    }

    /// <summary>Additional buttons at the right end of the bar.</summary>
    public VL2ButtonDirection[] ExtraButtons { get; init; } = [];

    /// <summary>Additional widgets before all other items.</summary>
    public Widget[] LeadingItems { get; init; } = [];

    /// <summary>The text of the title. Screens with several pages change it.</summary>
    public string Title
    {
        set => titleLabel.Text = value;
    }

    protected override void Build()
    {
        if (titleKey != "")
            Title = titleKey.UiLocalize();
        Component[] widgets =
        [
            .. LeadingItems,
            .. items.Select(static item => CreateItem(item)?.Named($"{item}")).OfType<Component>(),
            .. ExtraButtons,
        ];
        if (header == null)
        {
            var backButton = RoundButton("back").WithSound(eSoundList.None).OnClick(OnClickBack);
            Object.With(TopBar(backButton, titleLabel, widgets));
            return;
        }
        var buttons = widgets.Where(static item => item is VL2ButtonDirection);
        var others = widgets.Where(static item => item is not VL2ButtonDirection);
        Object.With(TopBar(Row(Theme.TopBarGap, [header, .. others]), [.. buttons]));
    }

    /// <summary>Creates an item. Returns null if it is not available to the player.</summary>
    static Component? CreateItem(TopBarItem item) =>
        item switch
        {
            TopBarItem.Boosts => new TopBarBoosts(),
            TopBarItem.RepresentativeCharacter => new TopStar(),
            TopBarItem.Chat => new ChatPreviewComponent().OnClick(OnClickChat),
            TopBarItem.ActionPointShop => CreateButton("bag", OnClickActionPointShop),
            TopBarItem.WaitingRoom => CreateButton("star", OnClickWaitingRoom),
            TopBarItem.Casting => CreateButton("wand", OnClickCasting),
            TopBarItem.MusicShop => CreateButton("session", OnClickMusicShop),
            TopBarItem.Help => HasHelp ? CreateButton("help", OnClickHelp) : null,
            TopBarItem.InBox => CreateButton("mail", OnClickInbox).WithTickerBadge("MAIL_POPUP"),
            TopBarItem.Setting => CreateButton("gear", OnClickSetting),
            TopBarItem.Home => CreateButton("home", OnClickHome),
            _ => TopBarCounter.Create(item, GetBalanceHandler(item)),
        };

    /// <summary>Returns the click handler of a balance.</summary>
    static Action GetBalanceHandler(TopBarItem balance) =>
        balance switch
        {
            TopBarItem.Gold => OnClickGold,
            TopBarItem.Prism => OnClickPrismPoint,
            TopBarItem.PeakPoint => OnClickPeakPoint,
            TopBarItem.ActionPoint => OnClickActionPoint,
            TopBarItem.Stamina => OnClickStamina,
            TopBarItem.PvpStamina => OnClickPvpStamina,
            _ => OnClickCasting,
        };

    /// <summary>Creates a button without a sound, because the handlers play their own.</summary>
    static VL2ButtonDirection CreateButton(string icon, Action clicked) =>
        RoundButton(icon, ButtonStyles.Dark).WithSound(eSoundList.None).OnClick(clicked);
}
