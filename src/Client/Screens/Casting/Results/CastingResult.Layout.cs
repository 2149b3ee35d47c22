using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class CastingResult
{
    const int Columns = 5;
    const float BestX = 304;
    const float FigureTop = 70;
    const float FigureHeight = 816;
    const float FigureWidth = FigureHeight / StarPortrait.HeightToWidth;
    const float GlowY = 430;
    const float FloorY = 896;
    const float LightWidth = 1500;
    const float LightRadius = 560;
    const float FloorWidth = 1300;
    const float PlateLeft = 48;
    const float PlateTop = 836;
    const float PlateWidth = 520;
    const float PlateHeight = 176;
    const float PlateInnerWidth = PlateWidth - 2 * PlatePadding;
    const float PlatePadding = 36;
    const float CardsLeft = 641;
    const float CardsTop = 177;
    const float CardStepX = 252;
    const float CardStepY = 336;
    const float FooterTop = 872;
    const float FooterHeight = 140;
    const float ConfirmLeft = 1412;
    const float ConfirmWidth = 460;

    readonly Image figure = new() { Width = FigureWidth, Height = FigureHeight };
    readonly Label bestName = Title("");
    readonly Label resultForTenTitle = new() { Size = 60, Color = SKColors.White };
    readonly GradeStars bestGrade = new(38);
    readonly ClassLetter bestLetter = new(48);
    readonly StarElementComponent bestElement = new();
    readonly IconLabel bestNew = CountBadge("CARD_NEW".UiLocalize());
    readonly SubjectChip bestSubject = new();
    readonly Widget[] cardSlots =
    [
        .. Enumerable
            .Range(0, MaxCards)
            .Select(static i =>
                new Widget().At(
                    CardsLeft
                        + Theme.Lists.StarWidth * Theme.Lists.CastingScale / 2
                        + i % Columns * CardStepX
                        - Screen.Width / 2f,
                    Screen.Height / 2f
                        - CardsTop
                        - Theme.Lists.StarHeight * Theme.Lists.CastingScale / 2
                        - i / Columns * CardStepY
                )
            ),
    ];
    readonly Widget dialogAndConfirm = new();
    readonly ManagerDialog managerDialog = new("MANAGER_CASTING_TENSTARSCASTING", FooterHeight);

    public CastingResult()
    {
        Image sky = CreateImage("Casting").CoveringWindow();
        Image glow = CreateImage("CastingGlow");
        Image floor = CreateImage("CastingFloor");
        glow.IsAdditive = true;
        glow.IsTouchable = false;
        floor.IsTouchable = false;

        dialogAndConfirm.With(
            managerDialog.OnClick(OnClickManagerDialog).AtTopLeft(CardsLeft, FooterTop),
            new VL2ButtonDirection(
                StringAccessor.Popup.GetPositiveButtonText("DEFAULT_BUTTON_TEXT"),
                ButtonStyles.Primary,
                ConfirmWidth,
                FooterHeight
            )
            {
                Label = { Size = Theme.FontSizes.Title },
                Radius = Theme.Cards.LargeRadius,
            }
                .WithSound(eSoundList.SFX_Com_Ok)
                .OnClick(OnClickComplete)
                .AtTopLeft(ConfirmLeft, FooterTop)
        );

        this.With(
            TouchBlocker(),
            new NightSky(),
            sky,
            new Widget()
                .AtTopLeft(BestX, GlowY)
                .With(glow.Sized(LightWidth, LightWidth * 9 / 16), new Spotlight(LightRadius, SKColors.Transparent)),
            new Widget().AtTopLeft(BestX, FloorY).With(floor.Sized(FloorWidth, FloorWidth * 9 / 16)),
            figure.AtTopLeft(BestX - FigureWidth / 2, FigureTop),
            new Column { Gap = Theme.ListGap }
                .Padded(PlatePadding, 0)
                .Sized(PlateWidth, PlateHeight)
                .WithBackground(new(0, 0, SKColors.White, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] })
                .With(
                    Row(0, bestName, bestNew).Spread(PlateInnerWidth),
                    Row(0, Row(0, bestGrade, bestLetter), Row(0, bestElement, bestSubject)).Spread(PlateInnerWidth)
                )
                .AtTopLeft(PlateLeft, PlateTop),
            resultForTenTitle.AtTopLeft(CardsLeft, 62),
            // A click on the gems has no effect here.
            TopBarCounter.Create(TopBarItem.Prism, static () => { })!.Anchored(top: 68, right: Theme.Margin),
            new Widget().With(cardSlots),
            dialogAndConfirm
        );
        Object.Active = managerDialog.Object.Active = false;
    }

    void ShowBest(CharacterData star, bool isNew)
    {
        CharacterDataExtension.ApplyFullImage(figure, star);
        bestName.ApplyName(star);
        bestGrade.Set(star.UserCharacter.Grade, star.UserCharacter.IsAwaken);
        bestElement.UpdateUI(star);
        ShowBestDetails(isStar: true, isNew);
    }

    void ShowBest(StaffBase teacher)
    {
        figure.ApplyFullImage(teacher);
        bestName.Text = teacher.Name;
        bestLetter.Show(ClassLetter.GetClass(teacher.Grade));
        bestSubject.Show(teacher);
        ShowBestDetails(isStar: false, isNew: false);
    }

    void ShowBestDetails(bool isStar, bool isNew)
    {
        bestGrade.Object.Active = bestElement.Object.Active = isStar;
        bestLetter.Object.Active = bestSubject.Object.Active = !isStar;
        bestNew.Object.Active = isNew;
    }

    /// <summary>Creates the card of a star. A click or a long press opens her details.</summary>
    static ReuseCharacterSlot CreateCard(CharacterData star, bool isNew)
    {
        var card = ReuseCharacterSlot.CreateInstance(ReuseCharacterSlot.SlotType.WaitingRoom);
        var data = new ReuseCharacterSlotData
        {
            CharacterData = star,
            SlotState = ReuseCharacterSlot.SlotState.Normal,
            VisibleValue = ReuseCharacterSlot.VisibleValueType.Name,
            TickerFunction = () => isNew,
        };
        card.SetData(data, ShowDetails, ShowDetails);
        return card;

        void ShowDetails(ReuseCharacterSlot slot, ReuseCharacterSlotData? data) =>
            StarDetailInfoPopup.CreatePopup(star, StarDetailInfoPopup.Mode.None).Open();
    }

    static StaffSlot CreateCard(StaffData member)
    {
        var card = StaffSlot.CreateInstance();
        card.SetData(new StaffSlotData { StaffData = member });
        return card;
    }

    static Image CreateImage(string name)
    {
        var image = new Image();
        OnDemandTextureLoader.Instance.LoadTexture($"Textures/Stage/{name}", image);
        return image;
    }
}
