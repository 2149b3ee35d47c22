/*
 * Builds the popup's content: a list of game icons beside the name, the picture or web page, and
 * the download button of the selected game. A click on an icon passes its data to
 * OnClickMoreGamesCSlot, which leads to Show, and Show fills in the details. Build creates
 * closeButton, so it has to run before Created attaches the click handlers.
 */
using Orrik.Host;

namespace Velmora;

partial class MoreGamesCPopup
{
    const float Width = 1240;
    const float Height = 800;
    const float IconSize = 168;
    const float ListWidth = 220;
    const float ImageWidth = 860;
    const float ImageHeight = 484;

    readonly Label gameTitle = Title("").ScrollingText(ImageWidth - Theme.Popups.CloseButtonSize);
    readonly Image gameImage = new() { Radius = Theme.Cards.BoxRadius };
    readonly WebViewAdaptor page = new(ImageWidth, ImageHeight);
    readonly VL2ButtonDirection downloadButton = Button("", ButtonStyles.Primary, Theme.Popups.ButtonWidth)
        .Localized("MOREGAME_DOWNLOAD");
    readonly VirtualList games;
    VL2ButtonDirection closeButton = null!;

    /// <summary>
    /// The list is created here because a field initializer can't refer to an instance method such
    /// as OnClickMoreGamesCSlot.
    /// </summary>
    public MoreGamesCPopup() =>
        games = new(
            ListWidth,
            Height - 2 * Theme.Cards.Padding,
            IconSize,
            () => new MoreGamesCSlot(OnClickMoreGamesCSlot)
        );

    protected override void Build()
    {
        // Nothing is selected until the first game has been loaded; Show then enables the button.
        downloadButton.SetEnabled(false);
        var card = Card(
            Width,
            Height,
            Row(
                Theme.Popups.PaddingSide,
                games,
                Column(
                    Theme.Popups.ButtonGap,
                    Row(0, gameTitle).Spread(ImageWidth),
                    Stack(
                        new Shape(ImageWidth, ImageHeight, Theme.BoxColor, Theme.Cards.BoxRadius),
                        gameImage.Sized(ImageWidth, ImageHeight),
                        page
                    ),
                    downloadButton
                )
            )
        );
        closeButton = CloseButton(card);
        SetContent(card);
    }

    void Show(MoreGamesCSlotData game)
    {
        bool hasPage = game.Url != "";
        gameTitle.Text = game.Name;
        gameImage.Texture = game.Img;
        // The page shares its place with the picture, so it is hidden for a game without a URL.
        page.Object.Active = hasPage;
        if (hasPage)
            page.LoadURL(game.Url);
        downloadButton.SetEnabled(true);
    }

    /// <summary>Round icon of a game in the list.</summary>
    sealed class MoreGamesCSlot(Action<MoreGamesCSlotData> select) : UIReuseScrollViewCell
    {
        readonly Image icon = new() { Radius = IconSize / 2 };
        MoreGamesCSlotData? data;

        public override int Index => data?.Index ?? 0;

        protected override void Build()
        {
            var background = new Shape(IconSize, IconSize, Theme.BoxColor, Shape.Round);
            background.With(icon.Sized(IconSize, IconSize));
            // The handler reads data at the time of the click, so a reused cell selects the game
            // that it shows now. It expects UpdateData to have supplied one.
            background.Object.Add<Trigger>().Clicked.Add(() => select(data!));
            Object.With(background);
        }

        public override void UpdateData(IReuseCellData? cellData)
        {
            data = (MoreGamesCSlotData?)cellData;
            // Without data the texture becomes null, so a reused cell doesn't keep the icon of its
            // previous game.
            icon.Texture = data?.Icon;
        }
    }
}
