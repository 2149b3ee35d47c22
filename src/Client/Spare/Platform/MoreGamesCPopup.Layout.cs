using Orrik.Host;

namespace Velmora;

partial class MoreGamesCPopup
{
    const float Width = 1240;
    const float Height = 800;
    const float IconSize = 168;
    const float ListWidth = 220;
    const float PictureWidth = 860;
    const float PictureHeight = 484;

    readonly Label gameTitle = Title("").Gliding(PictureWidth - Theme.Popups.Close);
    readonly Image picture = new() { Radius = Theme.Cards.BoxRadius };
    readonly WebViewAdaptor page = new(PictureWidth, PictureHeight);
    readonly VL2ButtonDirection downloadButton = Button("", Look.Go, Theme.Popups.ButtonWidth)
        .Localized("MOREGAME_DOWNLOAD");
    readonly LongList games;
    VL2ButtonDirection closeButton = null!;

    public MoreGamesCPopup() =>
        games = new(
            ListWidth,
            Height - 2 * Theme.Cards.Padding,
            IconSize,
            () => new MoreGamesCSlot(OnClickMoreGamesCSlot)
        );

    protected override void Build()
    {
        downloadButton.SetEnabled(false);
        var card = Card(
            Width,
            Height,
            Row(
                Theme.Popups.PaddingSide,
                games,
                Column(
                    Theme.Popups.ButtonGap,
                    Row(0, gameTitle).Spread(PictureWidth),
                    Stack(
                        new Shape(PictureWidth, PictureHeight, Theme.Box, Theme.Cards.BoxRadius),
                        picture.Sized(PictureWidth, PictureHeight),
                        page
                    ),
                    downloadButton
                )
            )
        );
        closeButton = CloseButton(card);
        Dress(card);
    }

    void Show(MoreGamesCSlotData game)
    {
        (gameTitle.Text, picture.Picture, page.Object.Active) = (game.Name, game.Img, game.Url != "");
        if (game.Url != "")
            page.LoadURL(game.Url);
        downloadButton.SetEnabled(true);
    }

    /// <summary>A game's round picture in the list.</summary>
    sealed class MoreGamesCSlot(Action<MoreGamesCSlotData> choose) : UIReuseScrollViewCell
    {
        readonly Image icon = new() { Radius = IconSize / 2 };
        MoreGamesCSlotData? data;

        public override int Index => data?.Index ?? 0;

        protected override void Build()
        {
            var place = new Shape(IconSize, IconSize, Theme.Box, Shape.Round).With(icon.Sized(IconSize, IconSize));
            place.Object.Add<Trigger>().Clicked.Add(() => choose(data!));
            Object.With(place);
        }

        public override void UpdateData(IReuseCellData? data)
        {
            this.data = (MoreGamesCSlotData?)data;
            icon.Picture = this.data?.Icon;
        }
    }
}
