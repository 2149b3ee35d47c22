/*
 * Builds the widgets of one shop row once, in the constructor, and refills them whenever the list
 * gives the row another song. OnSetData passes the song to the view, which holds the same cover
 * and labels that the row displays, and then calls ShowPrice for the parts that depend on the
 * purchase. MusicShopSceneConfig also calls ShowPrice directly to refresh rows that keep their
 * song. Frame reads the shared MusicPreviewController, so no one has to tell a row that a preview
 * has started or paused.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// List entry of a song. A button plays its preview, and a ring around the button shows the progress.
/// </summary>
public sealed class MusicShopItemSlot : SceneHostReuseSlot<MusicShopItemData, MusicShopItemSlot>
{
    public const float Width = 992;

    const float CoverSize = 98;
    const float CoverRadius = 18;
    const float LeftPadding = 12;
    const float RightPadding = 28;
    const float PlayButtonSize = 88;
    const float PlayIconSize = 34;

    readonly MusicPreviewController preview;
    readonly Image jacket = new()
    {
        Width = CoverSize,
        Height = CoverSize,
        Radius = CoverRadius,
    };
    readonly QuickPlayStageSlotViewBase view;
    readonly PaymentComponent payment = new();
    readonly IconLabel purchased = new(
        Theme.BadgeStyles.FreeSize,
        Theme.BadgeStyles.FreeColor,
        image: null,
        Text("MUSICSHOP_OWNED".UiLocalize(), Theme.FontSizes.Tab, Theme.BadgeStyles.FreeTextColor)
    );
    readonly IconLabel newMark = CountBadge("CARD_NEW".UiLocalize());
    readonly RingBar progress = new(PlayButtonSize, Theme.Pink, isStandalone: false);
    readonly Icon playIcon = new("play", PlayIconSize, Theme.Pink);

    /// <param name="listWidth">Width of the list that contains the row.</param>
    /// <param name="left">Distance from the left edge of the list to the row.</param>
    /// <param name="onClickPlayPreview">Called when the player clicks the button for the preview.</param>
    public MusicShopItemSlot(
        float listWidth,
        float left,
        MusicPreviewController preview,
        Action<MusicShopItemData> onClickPlayPreview
    )
    {
        this.preview = preview;
        view = new()
        {
            ThumbnailTexture = jacket,
            SongNameLabel = Text("", Theme.FontSizes.Message),
            ArtistNameLabel = SmallText(""),
            ElementLabel = Chip("vocal", "", Theme.Elements.None),
        };
        var playButton = new Shape(PlayButtonSize, PlayButtonSize, Theme.BoxColor, Shape.Round).With(
            progress,
            playIcon
        );
        // Reads the data at the time of the click, because a reused row may by then show another
        // song than at its creation.
        playButton.Object.Add<Trigger>().Clicked.Add(() => onClickPlayPreview(GetData()!));
        playButton.Object.Add<PressedEffect>();
        var row = new Row()
            .Spread(Width)
            .Sized(Width, Theme.Lists.SongHeight)
            .Padded(LeftPadding, 0, RightPadding, 0)
            .WithBackground(new(0, 0, SKColors.White, Theme.Cards.Radius))
            .With(
                Row(
                    26,
                    new Shape(CoverSize, CoverSize, Theme.BoxColor, CoverRadius).With(jacket),
                    Column(
                            8,
                            Row(Theme.ListGap, view.SongNameLabel!, newMark),
                            Row(Theme.ListGap, view.ElementLabel!, view.ArtistNameLabel!)
                        )
                        .AlignStart()
                ),
                Row(Theme.Gap, payment, purchased, playButton)
            );
        ((Shape)row.BackgroundWidget!).ApplyStyle(Theme.Lists.Row);
        // At counts from the center, so the distance from the left edge is converted. For a list
        // width of 1092 and a left of 20, x is 20 + (992 - 1092) / 2 = -30, which puts the row's
        // left edge at -526, 20 to the right of the list's edge at -546.
        Object.With(row.OnClick(OnClick).At(left + (Width - listWidth) / 2, 0));
    }

    public override void OnSetData(MusicShopItemData? data)
    {
        if (data == null)
            return;
        view.UpdateBaseUI(data.SongBase);
        view.UpdateBaseThumbnailTexture(data.SongBase);
        ShowPrice();
    }

    public void ShowPrice()
    {
        if (GetData() is not { } data)
            return;
        var offer = data.ShopItemData;
        // The owned label and the price exclude each other, so both must be set together when a
        // row is reused.
        purchased.Object.Active = data.AlreadyPurchased;
        payment.Object.Active = !data.AlreadyPurchased;
        newMark.Object.Active = data.IsNew;
        payment.UpdatePaymentInfo(offer.PackageBase!, offer.PackageCycleBase);
    }

    protected override void Frame()
    {
        // The row whose song is no longer current falls back to an empty ring by itself. A paused
        // preview keeps its progress but shows the play icon.
        bool isCurrent = GetData()?.SongBase.SpriteName == preview.Song;
        progress.Value = isCurrent ? preview.NormalizedTime : 0;
        string icon = isCurrent && !preview.IsPaused ? "pause" : "play";
        // Assigns the icon only when it changes, not on every frame.
        if (playIcon.Name != icon)
            playIcon.Name = icon;
    }
}
