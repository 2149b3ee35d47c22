using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The page for casting featured stars. It shows all of them; their casting costs gems that were bought.
/// </summary>
public sealed class StarCastingPickUpPage : CastingPageBase
{
    const int MaxStars = 5;
    const float FooterHeight = 118;
    const float PillGap = 6;
    const float ButtonWidth = 560;
    const float CardsHeight = Theme.ContentBottom - Theme.ContentTop - FooterHeight - Theme.Gap;

    readonly Row stars = Row(Theme.Gap);
    readonly IconLabel timeLeft = Pill("clock", Theme.Pink, "");
    readonly IconLabel chargedCashCount = Pill("gem", Theme.Gem, "");
    readonly IconLabel betterChancesChip = Chip("up", "CASTING_BETTER".UiLocalize(), Theme.SuccessColor);
    readonly CastingButton oneCastingButton = new(1, ButtonWidth);
    readonly CastingButton tenCastingButton = new(10, ButtonWidth);
    GachaData? currentPickUpGachaData;
    GachaProbUpEvent? gachaProbUpEventInfo;
    int shownSeconds = -1;

    public StarCastingPickUpPage() => CurrentPageType = PageType.Casting_PickUp;

    public override void Initialize()
    {
        initData!.Player.User.Observe(this, (_, _, _) => UpdateChargedCashUI(), "ChargedCash");
        UpdateUI();
    }

    protected override void Build()
    {
        oneCastingButton.OnClick(() => PerformGacha(1));
        tenCastingButton.OnClick(() => PerformGacha(10));
        var chances = RoundButton("chart")
            .OnClick(() =>
            {
                if (currentPickUpGachaData is { } casting)
                    sceneConfig?.ScenePopupTrack.Show(NewProbabilityPopup.Create(casting));
            });
        SetContent(
            new Widget().With(
                stars.Sized(Screen.Width - 2 * Theme.Margin, CardsHeight).AtTopLeft(Theme.Margin, Theme.ContentTop),
                betterChancesChip.AtTopLeft(Theme.Margin + Theme.Gap, Theme.ContentTop + Theme.Gap),
                Row(
                        Theme.Gap,
                        Column(PillGap, timeLeft, chargedCashCount).AlignStart(),
                        Row(Theme.Gap, chances, oneCastingButton, tenCastingButton)
                    )
                    .Spread(Screen.Width - 2 * Theme.Margin)
                    .Sized(Screen.Width - 2 * Theme.Margin, FooterHeight)
                    .AtTopLeft(Theme.Margin, Theme.ContentBottom - FooterHeight)
            )
        );
    }

    protected override void Frame()
    {
        betterChancesChip.Object.Active = gachaProbUpEventInfo is { IsOpen: true };
        int seconds = initData?.UserGachaMapper.GetPickupGachaData().GetRemainTime() ?? 0;
        if (seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        timeLeft.Text = "STARCASTING_PICKUP_REMAIN_TIME_DESC".UiLocalize(
            TimeExtension.SecondsToTotalDayOrHMSString(seconds)
        );
    }

    /// <summary>
    /// Shows the featured stars and their casting. Leaves out stars that the tables don't contain, and shows at most
    /// <see cref="MaxStars"/>.
    /// </summary>
    void UpdateUI()
    {
        if (initData!.UserGachaMapper.CreateStarCastingList(GachaGradeType.PickUp) is [var singleCasting])
            currentPickUpGachaData = singleCasting;
        if (currentPickUpGachaData is { } casting)
            gachaProbUpEventInfo = initData.UserGachaMapper.GetGachaProbUpEvent(casting.GachaBase.Id);
        int[] featured =
        [
            .. (initData.UserGachaMapper.GetPickupGachaData().PickUpGachaList ?? [])
                .Select(static star => star.CharacterId)
                .Where(id => initData.Tables.CharacterManager.GetCharacterBase(id) != null)
                .Take(MaxStars),
        ];
        float width =
            (Screen.Width - 2 * Theme.Margin - (featured.Length - 1) * Theme.Gap) / Math.Max(1, featured.Length);
        foreach (int id in featured)
            stars.With(new PickUpStarInfo(initData.UserCharacterMapper.GetDummyCharacterData(id), width, CardsHeight));
        UpdateChargedCashUI();
    }

    void UpdateChargedCashUI()
    {
        chargedCashCount.Text = "PAYMENT_CHARGED".UiLocalize($"{initData!.Player.User.ChargedPrismPoint:N0}");
        if (currentPickUpGachaData is not { } casting)
            return;
        oneCastingButton.UpdateUI(casting);
        tenCastingButton.UpdateUI(casting);
    }

    void PerformGacha(int count)
    {
        if (currentPickUpGachaData is { } casting)
            parentSceneConfig?.PerformGacha(casting, count, isFree: false);
    }
}

/// <summary>Card for a featured star. A click opens her details.</summary>
public sealed class PickUpStarInfo : Widget
{
    const float NameSize = 64;
    const float GradeSize = 44;
    const float FigureTop = 36;
    const float TextBottom = 40;
    const float ShadeHeight = 240;

    static readonly Gradient shadeGradient = new(180, (0, Theme.Night.WithAlpha(0)), (1, Theme.Night.WithAlpha(0xd0)));

    public PickUpStarInfo(CharacterData star, float width, float height)
    {
        SetSize(width, height);
        var color = star.GetElement().GetColor();
        // As large as the card allows, standing on its lower edge.
        float figureHeight = height - FigureTop;
        float figureWidth = figureHeight / StarPortrait.HeightToWidth;
        var figure = new Image { Width = figureWidth, Height = figureHeight };
        CharacterDataExtension.ApplyFullImage(figure, star);
        this.With(
            new Shape(
                width,
                height,
                new Gradient(180, (0, Blend.Lerp(color, SKColors.White, 0.35f)), (1, color)),
                Theme.Cards.LargeRadius
            )
            {
                Shadows = [Theme.Cards.Shadow],
            }.WithGlow(),
            figure.At(0, -FigureTop / 2),
            new Shape(width, ShadeHeight, shadeGradient, Theme.Cards.LargeRadius)
            {
                RoundedCorners = Corners.Bottom,
            }.At(0, (ShadeHeight - height) / 2),
            Column(
                    Theme.ListGap,
                    new Label(star.CharacterBase!.Name)
                    {
                        Size = NameSize,
                        Italic = true,
                        Color = SKColors.White,
                        MaxWidth = width - 2 * Theme.Cards.Padding,
                    },
                    new GradeStars(GradeSize, star.UserCharacter.Grade)
                )
                .AnchoredInParent(left: 0, right: 0, bottom: TextBottom)
        );
        this.OnClick(() => StarDetailInfoPopup.CreatePopup(star, StarDetailInfoPopup.Mode.NotMine).Open());
    }
}
