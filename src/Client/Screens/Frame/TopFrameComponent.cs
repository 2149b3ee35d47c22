using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>What a top bar can show at its right.</summary>
public enum TopBarItem
{
    // What the player owns. Each leads to where she gets more of it.
    Stamina,
    PvpStamina,
    ActionPoint,
    Gold,
    Prism,
    PeakPoint,
    SuperCastingTicket,
    NormalCastingTicket,

    // Her passes that run, her star, and what was said last.
    Boosts,
    RepresentativeCharacter,
    Chat,

    // Short ways.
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
/// The bar over a screen: the way back, where the player is, and at the right what she owns and where she can go, in
/// the order of its parts.
/// </summary>
/// <example><code>new TopFrameComponent("SCENE_QUICKPLAY", TopPart.Stamina, TopPart.Gold, TopPart.Prism)</code></example>
public sealed partial class TopFrameComponent : Component
{
    readonly string title = "";
    readonly Label titleLabel = Title("", SKColors.White);
    readonly Widget? header;
    readonly TopBarItem[] items;

    /// <param name="title">The key of a UI string.</param>
    public TopFrameComponent(string title, params TopBarItem[] items) => (this.title, this.items) = (title, items);

    /// <param name="header">
    /// Stands at the left in place of the way back and the title, and next to it all that the player owns.
    /// </param>
    public TopFrameComponent(Widget header, params TopBarItem[] items) => (this.header, this.items) = (header, items);

    /// <summary>Buttons of the screen's own, at the very right.</summary>
    public VL2ButtonDirection[] ExtraButtons { get; init; } = [];

    /// <summary>What else the screen tells, before all other parts.</summary>
    public Widget[] LeadingItems { get; init; } = [];

    /// <summary>Where the player is, on a screen with several places.</summary>
    public string Title
    {
        set => titleLabel.Text = value;
    }

    protected override void Build()
    {
        if (title != "")
            Title = title.UiLocalize();
        Component[] widgets =
        [
            .. LeadingItems,
            .. items.Select(static item => CreateItem(item)?.Named($"{item}")).OfType<Component>(),
            .. ExtraButtons,
        ];
        if (header == null)
            Object.With(
                TopBar(RoundButton("back").WithSound(eSoundList.None).OnClick(OnClickBack), titleLabel, widgets)
            );
        else
            Object.With(
                TopBar(
                    Row(Theme.TopBarGap, [header, .. widgets.Where(static item => item is not VL2ButtonDirection)]),
                    [.. widgets.Where(static item => item is VL2ButtonDirection)]
                )
            );
    }

    /// <summary>Null for what isn't for this player.</summary>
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
            _ => TopBarCounter.Create(
                item,
                item switch
                {
                    TopBarItem.Gold => OnClickGold,
                    TopBarItem.Prism => OnClickPrismPoint,
                    TopBarItem.PeakPoint => OnClickPeakPoint,
                    TopBarItem.ActionPoint => OnClickActionPoint,
                    TopBarItem.Stamina or TopBarItem.PvpStamina => OnClickStamina,
                    _ => OnClickCasting,
                }
            ),
        };

    /// <summary>Each way has a sound of its own.</summary>
    static VL2ButtonDirection CreateButton(string icon, Action clicked) =>
        RoundButton(icon, ButtonStyles.Dark).WithSound(eSoundList.None).OnClick(clicked);
}
