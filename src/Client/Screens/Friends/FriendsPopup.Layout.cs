using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class FriendsPopup
{
    const float Width = 1680;
    const float Height = 960;
    const float SideWidth = 368;
    const float Inset = 40;
    const float GiftsHeight = 116;
    const float GiftsMargin = 28;
    const float GroundHeight = 320;
    const float FigureWidth = 336;

    /// <summary>Height of the header. The page is below it.</summary>
    internal const float HeaderHeight = 112;
    internal const float PageWidth = Width - SideWidth;
    internal const float PageHeight = Height - HeaderHeight;

    static readonly Gradient skyGradient = new(
        180,
        (0, Theme.Rgb(0x2b6bff)),
        (0.48f, Theme.Rgb(0x8fdcff)),
        (1, Theme.Rgb(0x2b8cff))
    );
    static readonly Gradient groundGradient = new(180, (0, Theme.Rgb(0x12489a, 0)), (1, Theme.Rgb(0x12489a)));

    /// <summary>
    /// Kit and Noa, the two stars at the side of the popup. X is the position of their center, and Top the distance
    /// from the upper edge to the head.
    /// </summary>
    static readonly (int CharacterId, float X, float Top)[] sideStars = [(146, 78, 190), (2, -74, 262)];

    readonly TabBar tabs = Tabs(
        "FRIENDS_TAB_FRIENDS".UiLocalize(),
        "FRIENDS_TAB_REQUESTS".UiLocalize(),
        "FRIENDS_TAB_SEARCH".UiLocalize(),
        "FRIENDS_TAB_BLOCKED".UiLocalize()
    );
    readonly FriendsPopupPageMyFriend myFriends = new();
    readonly FriendsPopupPageMyRequest myRequests = new();
    readonly Label titleLabel = Text("", 34);
    readonly Label subTitleLabel = SmallText("");
    readonly Label giftsLabel = Text("", 36);
    readonly Column titles = Column(0);
    readonly Row giftCounter = Row(18);

    /// <summary>The pages, in the order of the tabs.</summary>
    FriendsPopupPageBase[] PageList { get; set; } = [];

    internal void ShowGifts(int received) =>
        giftsLabel.Text = "HX_FRIEND_GIFT_RECEIVE_LIMIT".UiLocalize(received, Data.MaximumGiftReceiveCount);

    protected override void Build()
    {
        PageList = [myFriends, myRequests, new FriendsPopupPageSearch(), new FriendsPopupPageBlocked()];
        tabs[(int)FriendsPageType.MyFriendList].WithTickerBadge("FRIEND_RECEIVE_GIFT_NEW");
        tabs[(int)FriendsPageType.MyRequestList].WithTickerBadge("FRIEND_REQUEST_NEW");
        tabs.Changed.Add(ShowPage);

        var sheet = new Shape(Width, Height, Theme.Missions.SheetColor, Theme.Popups.SheetRadius)
        {
            Shadows = [Theme.Popups.SheetShadow],
        };
        sheet.With(
            new Shape(PageWidth, HeaderHeight, SKColors.White, Theme.Popups.SheetRadius)
            {
                RoundedCorners = Corners.TopRight,
            }
                .AnchoredInParent(top: 0, right: 0)
                .With(
                    tabs.AnchoredInParent(left: Inset),
                    titles.AlignStart().With(titleLabel, subTitleLabel).AnchoredInParent(left: Inset)
                ),
            new Widget().Sized(PageWidth, PageHeight).With(PageList).AnchoredInParent(right: 0, bottom: 0),
            CreateSidePanel().AnchoredInParent(left: 0)
        );
        CloseButton(sheet).OnClick(Close);
        SetContent(sheet);
    }

    /// <summary>Shows the tabs and the gifts, or a title if the player only chooses a friend.</summary>
    void InitializeUI()
    {
        bool isFull = OpenType == FriendsPopupType.Full;
        tabs.Object.Active = giftCounter.Object.Active = isFull;
        titles.Object.Active = !isFull;
        var (title, subtitle) = OpenType switch
        {
            FriendsPopupType.FriendOnly => (
                "WHISPER_SEARCH_FRIEND_TITLE".UiLocalize(),
                "WHISPER_SEARCH_FRIEND_SUBTITLE".UiLocalize()
            ),
            FriendsPopupType.SelectFriendOnly => (
                "AWAKETOUR_SELECT_FRIEND_TITLE".UiLocalize(),
                "AWAKETOUR_SUBTITLE".UiLocalize()
            ),
            _ => ("", ""),
        };
        titleLabel.Text = title;
        subTitleLabel.Text = subtitle;
        ShowGifts(0);
    }

    StarPortrait CreateSidePanel()
    {
        giftCounter
            .Sized(SideWidth - 2 * GiftsMargin, GiftsHeight)
            .WithBackground(new(0, 0, SKColors.White, 36))
            .With(
                new Icon("gift", 48, Theme.Rgb(0x2b8cff)),
                Column(0, SmallText("FRIENDS_GIFTS_TODAY".UiLocalize()), giftsLabel).AlignStart()
            );
        var side = new StarPortrait(
            SideWidth,
            Height,
            skyGradient,
            FigureWidth,
            0,
            Corners.TopLeft | Corners.BottomLeft
        );
        foreach (var (characterId, x, top) in sideStars)
        {
            var figure = new Image
            {
                Width = FigureWidth,
                Height = FigureWidth * StarPortrait.HeightToWidth,
                Pivot = Pivot.Top,
            }.At(x, Height / 2 - top);
            VL2Util.SetCharacterFullImage(figure, characterId, costume: null);
            side.WithForeground(figure);
        }
        return side.WithForeground(
            new Shape(SideWidth, GroundHeight, groundGradient, Theme.Popups.SheetRadius)
            {
                RoundedCorners = Corners.BottomLeft,
            }.At(0, (GroundHeight - Height) / 2),
            new Row { Height = HeaderHeight }
                .With(Title("LOBBY_FRIENDS".UiLocalize(), SKColors.White))
                .AnchoredInParent(left: Inset, top: 0),
            giftCounter.At(0, (GiftsHeight - Height) / 2 + 32)
        );
    }
}
