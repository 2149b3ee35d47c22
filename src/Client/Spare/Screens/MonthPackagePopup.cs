/*
 * Offers four packages as tile buttons labelled with their prices and reports the chosen ID to the
 * caller. Create builds the popup and connects the buttons but leaves opening it to the caller;
 * OnOpen then sets the month in the heading. A press goes through Select, which either shows a
 * limit message or reports the ID and closes.
 */
using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Lets the player select one of the monthly packages.</summary>
public sealed class MonthPackagePopup : Popup
{
    const float ImageHeight = 400;
    const float ButtonWidth = 190;
    const float ButtonHeight = 170;

    /// <summary>
    /// The order matters: it sets the position of the buttons, and Create pairs buttons with
    /// packages by index.
    /// </summary>
    static readonly (int Key, string Icon, Gradient Color)[] packages =
    [
        (701, "vocal", Theme.Elements.Vocal),
        (702, "dance", Theme.Elements.Dance),
        (703, "session", Theme.Elements.Session),
        (704, "crown", Theme.SecondaryGradient),
    ];

    readonly VL2ButtonDirection[] buttons =
    [
        .. packages.Select(static package => TileButton("", package.Icon, ButtonWidth, ButtonHeight, package.Color)),
    ];
    readonly Label timeInfo = Title("");

    /// <param name="prices">Prices by package ID, as formatted by the store.</param>
    /// <param name="purchased">IDs of the packages that the player has already bought.</param>
    /// <param name="selected">Called with the ID of the selected package.</param>
    public static MonthPackagePopup Create(
        IReadOnlyDictionary<int, string> prices,
        IReadOnlyCollection<int> purchased,
        Action<int> selected
    )
    {
        var popup = CreatePopup<MonthPackagePopup>();
        foreach (var (button, (key, _, _)) in popup.buttons.Zip(packages))
        {
            // A package without a price keeps its button, with an empty label.
            button.Text = prices.GetValueOrDefault(key, "");
            button.Clicked.Add(() => popup.Select(key, purchased, selected));
        }
        return popup;
    }

    protected override void Build()
    {
        var image = new Image
        {
            Width = ContentWidth,
            Height = ImageHeight,
            Radius = Theme.Cards.Radius,
        };
        OnDemandTextureLoader.Instance.LoadTexture("Textures/Package/Package_Month_Pack", image);
        var window = PopupCard("calendar", timeInfo, image, Row(0, buttons).Spread(ContentWidth));
        CloseButton(window).OnClick(Close);
        SetContent(window);
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        // Uses the server's time, not the device's clock. The invariant culture keeps the
        // Gregorian calendar and plain digits whatever the device's language, so March ends in
        // "03".
        timeInfo.Text = ServerTimeHelper.GetTime().ToString("yyyy.MM", CultureInfo.InvariantCulture);
    }

    protected override void OnClose() { }

    void Select(int key, IReadOnlyCollection<int> purchased, Action<int> selected)
    {
        // Checked at the time of the press. A package already bought is not reported, and this
        // popup stays open beneath the message.
        if (purchased.Contains(key))
        {
            NestedTrack.Show(NewCommonPopup.CreateOneEx("PURCHASE_PACKAGE_LIMIT_ONCE"));
            return;
        }
        selected(key);
        Close();
    }
}
