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
    const float GiftsSide = 28;
    const float GroundHeight = 320;
    const float FigureWidth = 336;

    /// <summary>The head, and the room for a page below it.</summary>
    internal const float HeadHeight = 112;
    internal const float PageWidth = Width - SideWidth;
    internal const float PageHeight = Height - HeadHeight;

    static readonly Gradient sky = new(
        180,
        (0, Theme.Rgb(0x2b6bff)),
        (0.48f, Theme.Rgb(0x8fdcff)),
        (1, Theme.Rgb(0x2b8cff))
    );
    static readonly Gradient ground = new(180, (0, Theme.Rgb(0x12489a, 0)), (1, Theme.Rgb(0x12489a)));

    /// <summary>
    /// Two who like each other: who, where her middle is, and how far her head is below the upper edge.
    /// </summary>
    static readonly (int Star, float X, float Top)[] company = [(146, 78, 190), (2, -74, 262)];

    readonly TabBar tabs = Tabs(
        "FRIENDS_TAB_FRIENDS".UiLocalize(),
        "FRIENDS_TAB_REQUESTS".UiLocalize(),
        "FRIENDS_TAB_SEARCH".UiLocalize(),
        "FRIENDS_TAB_BLOCKED".UiLocalize()
    );
    readonly FriendsPopupPageMyFriend myFriends = new();
    readonly FriendsPopupPageMyRequest myRequests = new();
    readonly Label titleLabel = Text("", 34);
    readonly Label subTitleLabel = Small("");
    readonly Label giftsLabel = Text("", 36);
    readonly Column titles = Column(0);
    readonly Row gifts = Row(18);

    /// <summary>In the order of the tabs.</summary>
    FriendsPopupPageBase[] PageList { get; set; } = [];

    internal void ShowGifts(int received) =>
        giftsLabel.Text = "HX_FRIEND_GIFT_RECEIVE_LIMIT".UiLocalize(received, Data.MaximumGiftReceiveCount);

    protected override void Build()
    {
        PageList = [myFriends, myRequests, new FriendsPopupPageSearch(), new FriendsPopupPageBlocked()];
        tabs[(int)FriendsPageType.MyFriendList].Ticked("FRIEND_RECEIVE_GIFT_NEW");
        tabs[(int)FriendsPageType.MyRequestList].Ticked("FRIEND_REQUEST_NEW");
        tabs.Changed.Add(ShowPage);

        var sheet = new Shape(Width, Height, Theme.Missions.Sheet, Theme.Popups.SheetRadius)
        {
            Shadows = [Theme.Popups.SheetShadow],
        };
        sheet.With(
            new Shape(PageWidth, HeadHeight, SKColors.White, Theme.Popups.SheetRadius) { Rounded = Corners.TopRight }
                .Inside(top: 0, right: 0)
                .With(
                    tabs.Inside(left: Inset),
                    titles.AlignStart().With(titleLabel, subTitleLabel).Inside(left: Inset)
                ),
            new Widget().Sized(PageWidth, PageHeight).With(PageList).Inside(right: 0, bottom: 0),
            Side().Inside(left: 0)
        );
        CloseButton(sheet).Then(Close);
        Dress(sheet);
    }

    /// <summary>Whoever only chooses a friend sees no other page.</summary>
    void InitializeUI()
    {
        bool isFull = OpenType == FriendsPopupType.Full;
        tabs.Object.Active = gifts.Object.Active = isFull;
        titles.Object.Active = !isFull;
        (titleLabel.Text, subTitleLabel.Text) = OpenType switch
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
        ShowGifts(0);
    }

    FigurePlate Side()
    {
        gifts
            .Sized(SideWidth - 2 * GiftsSide, GiftsHeight)
            .On(new(0, 0, SKColors.White, 36))
            .With(
                new Icon("gift", 48, Theme.Rgb(0x2b8cff)),
                Column(0, Small("FRIENDS_GIFTS_TODAY".UiLocalize()), giftsLabel).AlignStart()
            );
        var side = new FigurePlate(SideWidth, Height, sky, FigureWidth, 0, Corners.TopLeft | Corners.BottomLeft);
        foreach (var (star, x, top) in company)
        {
            var figure = new Image
            {
                Width = FigureWidth,
                Height = FigureWidth * FigurePlate.Tallness,
                Pivot = Pivot.Top,
            }.At(x, Height / 2 - top);
            VL2Util.SetCharacterFullImage(figure, star, costume: null);
            side.Before(figure);
        }
        return side.Before(
            new Shape(SideWidth, GroundHeight, ground, Theme.Popups.SheetRadius) { Rounded = Corners.BottomLeft }.At(
                0,
                (GroundHeight - Height) / 2
            ),
            Title("LOBBY_FRIENDS".UiLocalize(), SKColors.White).Inside(left: Inset, top: Inset),
            gifts.At(0, (GiftsHeight - Height) / 2 + 32)
        );
    }
}
