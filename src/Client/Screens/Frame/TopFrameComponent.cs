using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>What a top bar can show at its right.</summary>
public enum TopPart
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
    readonly Widget? head;
    readonly TopPart[] parts;

    /// <param name="title">The key of a UI string.</param>
    public TopFrameComponent(string title, params TopPart[] parts) => (this.title, this.parts) = (title, parts);

    /// <param name="head">
    /// Stands at the left in place of the way back and the title, and next to it all that the player owns.
    /// </param>
    public TopFrameComponent(Widget head, params TopPart[] parts) => (this.head, this.parts) = (head, parts);

    /// <summary>Buttons of the screen's own, at the very right.</summary>
    public VL2ButtonDirection[] More { get; init; } = [];

    /// <summary>What else the screen tells, before all other parts.</summary>
    public Widget[] First { get; init; } = [];

    /// <summary>Where the player is, on a screen with several places.</summary>
    public string Place
    {
        set => titleLabel.Text = value;
    }

    protected override void Build()
    {
        if (title != "")
            Place = title.UiLocalize();
        Component[] shown =
        [
            .. First,
            .. parts.Select(static part => Make(part)?.Named($"{part}")).OfType<Component>(),
            .. More,
        ];
        if (head == null)
            Object.With(TopBar(RoundButton("back").Sounding(eSoundList.None).Then(OnClickBack), titleLabel, shown));
        else
            Object.With(
                TopBar(
                    Row(Theme.TopBarGap, [head, .. shown.Where(static part => part is not VL2ButtonDirection)]),
                    [.. shown.Where(static part => part is VL2ButtonDirection)]
                )
            );
    }

    /// <summary>Null for what isn't for this player.</summary>
    static Component? Make(TopPart part) =>
        part switch
        {
            TopPart.Boosts => new TopBoosts(),
            TopPart.RepresentativeCharacter => new TopStar(),
            TopPart.Chat => new ChatPreviewComponent().Then(OnClickChat),
            TopPart.ActionPointShop => Way("bag", OnClickActionPointShop),
            TopPart.WaitingRoom => Way("star", OnClickWaitingRoom),
            TopPart.Casting => Way("wand", OnClickCasting),
            TopPart.MusicShop => Way("session", OnClickMusicShop),
            TopPart.Help => HasHelp ? Way("help", OnClickHelp) : null,
            TopPart.InBox => Way("mail", OnClickInbox).Ticked("MAIL_POPUP"),
            TopPart.Setting => Way("gear", OnClickSetting),
            TopPart.Home => Way("home", OnClickHome),
            _ => TopCounter.Make(
                part,
                part switch
                {
                    TopPart.Gold => OnClickGold,
                    TopPart.Prism => OnClickPrismPoint,
                    TopPart.PeakPoint => OnClickPeakPoint,
                    TopPart.ActionPoint => OnClickActionPoint,
                    TopPart.Stamina or TopPart.PvpStamina => OnClickStamina,
                    _ => OnClickCasting,
                }
            ),
        };

    /// <summary>Each way has a sound of its own.</summary>
    static VL2ButtonDirection Way(string icon, Action clicked) =>
        RoundButton(icon, Look.Dark).Sounding(eSoundList.None).Then(clicked);
}
