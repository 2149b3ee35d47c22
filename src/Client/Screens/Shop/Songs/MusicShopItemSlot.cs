using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A song in the list: its button plays the preview, inside a ring that tells how far it is.</summary>
public sealed class MusicShopItemSlot : SceneHostReuseSlot<MusicShopItemData, MusicShopItemSlot>
{
    public const float Width = 992;

    const float Cover = 98;
    const float CoverRadius = 18;
    const float Left = 12;
    const float Right = 28;
    const float PlaySize = 88;
    const float PlayIcon = 34;

    readonly MusicPreviewController preview;
    readonly Image jacket = new()
    {
        Width = Cover,
        Height = Cover,
        Radius = CoverRadius,
    };
    readonly QuickPlayStageSlotViewBase view;
    readonly PaymentComponent payment = new();
    readonly Mark purchased = new(
        Theme.Marks.FreeSize,
        Theme.Marks.Free,
        null,
        Text("MUSICSHOP_OWNED".UiLocalize(), Theme.Text.Tab, Theme.Marks.FreeInk)
    );
    readonly Mark newMark = Count("CARD_NEW".UiLocalize());
    readonly CircleGauge progress = new(PlaySize, Theme.Pink, isAlone: false);
    readonly Icon playIcon = new("play", PlayIcon, Theme.Pink);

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
            SongNameLabel = Text("", Theme.Text.Message),
            ArtistNameLabel = Small(""),
            ElementMark = Chip("vocal", "", Theme.Elements.None),
        };
        var play = new Shape(PlaySize, PlaySize, Theme.Box, Shape.Round).With(progress, playIcon);
        play.Object.Add<Trigger>().Clicked.Add(() => onClickPlayPreview(GetData()!));
        play.Object.Add<HeldLook>();
        var row = new Row()
            .Spread(Width)
            .Sized(Width, Theme.Lists.SongHeight)
            .Padded(Left, 0, Right, 0)
            .On(new(0, 0, SKColors.White, Theme.Cards.Radius))
            .With(
                Row(
                    26,
                    new Shape(Cover, Cover, Theme.Box, CoverRadius).With(jacket),
                    Column(
                            8,
                            Row(Theme.ListGap, view.SongNameLabel!, newMark),
                            Row(Theme.ListGap, view.ElementMark!, view.ArtistNameLabel!)
                        )
                        .AlignStart()
                ),
                Row(Theme.Gap, payment, purchased, play)
            );
        ((Shape)row.Back!).Wear(Theme.Lists.Row);
        Object.With(row.Then(OnClick).At(left + (Width - listWidth) / 2, 0));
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
        if (GetData() is not { ShopItemData: var offer } data)
            return;
        purchased.Object.Active = data.AlreadyPurchased;
        payment.Object.Active = !data.AlreadyPurchased;
        newMark.Object.Active = data.IsNew;
        payment.UpdatePaymentInfo(offer.PackageBase!, offer.PackageCycleBase);
    }

    protected override void Frame()
    {
        bool isMine = GetData()?.SongBase.SpriteName == preview.Song;
        progress.Value = isMine ? preview.NormalizedTime : 0;
        string icon = isMine && !preview.IsPaused ? "pause" : "play";
        if (playIcon.Name != icon)
            playIcon.Name = icon;
    }
}
