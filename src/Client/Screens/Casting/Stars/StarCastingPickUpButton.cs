using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Button that leads to the featured stars. It shows one of these stars at random, and how long their casting is
/// available.
/// </summary>
public sealed class StarCastingPickUpButton : Widget
{
    const float LightRadius = 620;
    const float FigureHeightFraction = 0.98f;
    const float NameSize = 132;
    const float NameShadowOffset = 9;
    const float TextWidth = 460;
    const float FigureX = 200;

    readonly Spotlight spotlight = new(LightRadius);
    readonly Image figure;
    readonly Image banner = new();
    readonly StarElementComponent element = new(isWhite: true);
    readonly Label name = new()
    {
        Size = NameSize,
        Italic = true,
        Color = SKColors.White,
        Align = TextAlign.Left,
        Width = TextWidth,
        Height = NameSize * 1.1f,
    };
    readonly GradeStars grade = new(60);
    readonly IconLabel timeLeft = Pill("clock", Theme.Pink, "");
    readonly Widget content = new();
    GetPickupGachaListResponse? pickUp;
    Texture? downloaded;
    int shownStarId;
    int shownSeconds = -1;

    public StarCastingPickUpButton(float width, float height)
    {
        SetSize(width, height);
        content.SetSize(width, height);
        float figureHeight = height * FigureHeightFraction;
        figure = new()
        {
            Height = figureHeight,
            Width = figureHeight / StarPortrait.HeightToWidth,
            Halo = new(14, 26, Theme.Night.WithAlpha(0x66)),
        };
        banner.SetSize(width, height);
        banner.Object.Active = false;
        var description = new Label("STARCASTING_PICKUP_SCROLL_TEXT".UiLocalize())
        {
            Size = Theme.FontSizes.Body,
            Color = SKColors.White,
            Width = TextWidth,
            Align = TextAlign.Left,
            Overflow = Overflow.GrowVertically,
        };
        this.With(
            content.With(
                spotlight.At(FigureX, 0),
                figure.At(FigureX, 0),
                Column(Theme.ListGap, element, name, grade, description, timeLeft)
                    .AlignStart()
                    .AnchoredInParent(left: Theme.Cards.Padding, top: 120)
            ),
            banner
        );
    }

    /// <summary>
    /// Shows one of the featured stars. The button is hidden if their casting isn't open, or the tables contain none of
    /// them.
    /// </summary>
    public void UpdateUI(GetPickupGachaListResponse featured, bool isOpen, IUserCharacterMapper userCharacterMapper)
    {
        pickUp = featured;
        int[] known =
        [
            .. (featured.PickUpGachaList ?? [])
                .Select(static entry => entry.CharacterId)
                .Where(static id => VL2Util.Tables.CharacterManager.GetCharacterBase(id) != null),
        ];
        Object.Active = isOpen && known.Length > 0;
        if (!Object.Active || known.Contains(shownStarId))
            return; // Keep the same star while the screen is open.
        shownStarId = known[GameRandom.NextInt(known.Length)];
        var star = userCharacterMapper.GetDummyCharacterData(shownStarId);
        CharacterDataExtension.ApplyFullImage(figure, star);
        element.UpdateUI(star);
        name.ApplyName(star);
        name.Shadow = (Blend.Lerp(star.GetElement().GetColor(), SKColors.Black, 0.4f), 0, NameShadowOffset, 0);
        grade.Set(star.UserCharacter.Grade, awakened: false);
    }

    /// <summary>Shows a random banner from the server instead of a star. No page uses this at present.</summary>
    /// <param name="pickUpCount">Number of banners on the server for this event.</param>
    public void UpdateUI(bool isOpen, int eventId, int pickUpCount)
    {
        Object.Active = isOpen;
        content.Object.Active = false;
        banner.Object.Active = true;
        if (!isOpen || !Uri.TryCreate(ClientAuthInfo.Instance.URL, UriKind.Absolute, out var server))
            return;
        if (DownloadManager.Inst is not { } downloads)
            return;
        int bannerNumber = 1 + GameRandom.NextInt(pickUpCount);
        string path = $"/images/common/shop/icon_casting_pickup_{eventId}_{bannerNumber}.jpg";
        downloads.LoadTextureFromUrl(new Uri(server, path).AbsoluteUri, ShowBanner);
    }

    void ShowBanner(Texture texture)
    {
        if (!IsAlive)
        {
            texture.Dispose();
            return;
        }
        downloaded = texture;
        banner.Texture = texture;
    }

    protected override void Frame()
    {
        if (pickUp?.GetRemainTime() is not { } seconds || seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        timeLeft.Text = "STARCASTING_PICKUP_REMAIN_TIME_DESC".UiLocalize(
            TimeExtension.SecondsToTotalDayOrHMSString(seconds)
        );
    }

    protected override void Destroyed() => downloaded?.Dispose();
}
