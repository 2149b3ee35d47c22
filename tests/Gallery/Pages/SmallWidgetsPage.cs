/*
 * Lays out small widgets over a night sky, filled from the player of a sample game and from the
 * nodes of the TickerManager. Build prepares this data first and then creates the widgets. The
 * tiles in the card come from Item, which wires a UserItemComponent to its labels and icon by
 * hand.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>
/// The player's name plate, the latest chat message, items and currencies with the owned or required amount, and
/// buttons with badges.
/// </summary>
sealed class SmallWidgetsPage : Page
{
    readonly SampleGame game = new();

    protected override void Build()
    {
        // The buttons below name their nodes by the same keys. This count of 3 belongs to the
        // first button, whose badge is the one created with counted: true.
        var tickets = TickerManager.Instance.FindNode("LUCKYBOX");
        tickets.SetTerminalCount(3);
        var plate = new PlayerPlate();
        plate.ShowFace(game.Player);
        Object.With(
            new NightSky(),
            Column(
                Theme.Gap,
                plate,
                new ChatPreviewComponent(),
                Card(
                    900,
                    240,
                    Row(
                        60,
                        Item(static item => item.CustomInitialize(IconType.Item, 2, -1)),
                        Item(static item => item.CustomInitialize(IconType.Item, 2, 3)),
                        Item(static item => item.CustomInitialize(IconType.Item, 2, 30)),
                        Item(static item => item.CustomInitialize(AssetType.Gold, -1)),
                        Item(static item => item.CustomInitialize(IconType.Contents, 987, 1))
                    )
                ),
                Row(
                    60,
                    TileButton("Counted", "box", 200, 140).WithTickerBadge("LUCKYBOX", counted: true),
                    TileButton("Star room", "star", 200, 140).WithTickerBadge("MANAGEMENT_NEW"),
                    RoundButton("mail", ButtonStyles.Dark).WithTickerBadge("MAIL_POPUP")
                )
            )
        );
    }

    protected override void Destroyed() => game.Dispose();

    /// <summary>
    /// Builds a column of icon, name and count, and returns it with the component attached. The
    /// callback runs last, when the icon and labels are assigned and autoInit is off, so its
    /// CustomInitialize call decides what the tile shows.
    /// </summary>
    static Column Item(Action<UserItemComponent> fill)
    {
        Label name = SmallText("");
        Label count = Text("");
        count.Object.Add<VL2LabelColorSet>();
        var icon = new Image().Sized(80, 80);
        var shown = Column(8, icon, name, count);
        var item = shown.Object.Add<UserItemComponent>();
        item.Icon = icon;
        item.NameLabel = name;
        item.CountLabel = count;
        item.autoInit = false;
        fill(item);
        return shown;
    }
}
