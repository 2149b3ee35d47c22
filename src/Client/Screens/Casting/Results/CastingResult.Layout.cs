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
    const float FigureWidth = FigureHeight * 568 / 1278;
    const float GlowY = 430;
    const float FloorY = 896;
    const float LightWidth = 1500;
    const float Reach = 560;
    const float FloorWidth = 1300;
    const float PlateLeft = 48;
    const float PlateTop = 836;
    const float PlateWidth = 520;
    const float PlateHeight = 176;
    const float PlateInner = PlateWidth - 2 * PlatePadding;
    const float PlatePadding = 36;
    const float CardsLeft = 641;
    const float CardsTop = 177;
    const float CardStepX = 252;
    const float CardStepY = 336;
    const float LowerTop = 872;
    const float LowerHeight = 140;
    const float ConfirmLeft = 1412;
    const float ConfirmWidth = 460;

    readonly Image figure = new() { Width = FigureWidth, Height = FigureHeight };
    readonly Label bestName = Title("");
    readonly Label resultForTenTitle = new() { Size = 60, Color = SKColors.White };
    readonly GradeMark bestGrade = new(38);
    readonly GradeLetter bestLetter = new(48);
    readonly StarElementComponent bestElement = new();
    readonly Mark bestNew = Count("CARD_NEW".UiLocalize());
    readonly SubjectChip bestSubject = new();
    readonly Widget[] places =
    [
        .. Enumerable
            .Range(0, Cells)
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
    readonly ManagerDialog dialog = new("MANAGER_CASTING_TENSTARSCASTING", LowerHeight);

    public CastingResult()
    {
        Image sky = Picture("Casting").Covering();
        Image glow = Picture("CastingGlow");
        Image floor = Picture("CastingFloor");
        (glow.Added, glow.Touchable, floor.Touchable) = (true, false, false);

        dialogAndConfirm.With(
            dialog.Then(OnClickManagerDialog).From(CardsLeft, LowerTop),
            new VL2ButtonDirection(
                StringAccessor.Popup.GetPositiveButtonText("DEFAULT_BUTTON_TEXT"),
                Look.Go,
                ConfirmWidth,
                LowerHeight
            )
            {
                Label = { Size = Theme.Text.Title },
                Radius = Theme.Cards.LargeRadius,
            }
                .Sounding(eSoundList.SFX_Com_Ok)
                .Then(OnClickComplete)
                .From(ConfirmLeft, LowerTop)
        );

        this.With(
            Screenful(),
            new NightSky(),
            sky,
            new Widget()
                .From(BestX, GlowY)
                .With(glow.Sized(LightWidth, LightWidth * 9 / 16), new Spotlight(Reach, SKColors.Transparent)),
            new Widget().From(BestX, FloorY).With(floor.Sized(FloorWidth, FloorWidth * 9 / 16)),
            figure.From(BestX - FigureWidth / 2, FigureTop),
            new Column { Gap = Theme.ListGap }
                .Padded(PlatePadding, 0)
                .Sized(PlateWidth, PlateHeight)
                .On(new(0, 0, SKColors.White, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] })
                .With(
                    Row(0, bestName, bestNew).Spread(PlateInner),
                    Row(0, Row(0, bestGrade, bestLetter), Row(0, bestElement, bestSubject)).Spread(PlateInner)
                )
                .From(PlateLeft, PlateTop),
            resultForTenTitle.From(CardsLeft, 62),
            TopCounter.Make(TopPart.Prism, static () => { })!.Hung(top: 68, right: Theme.Margin),
            new Widget().With(places),
            dialogAndConfirm
        );
        Object.Active = dialog.Object.Active = false;
    }

    void ShowBest(CharacterData star, bool isNew)
    {
        CharacterDataExtension.ApplyFullImage(figure, star);
        bestName.ApplyName(star);
        bestGrade.Set(star.UserCharacter.Grade, star.UserCharacter.IsAwaken);
        bestElement.UpdateUI(star);
        Show(isStar: true, isNew);
    }

    void ShowBest(StaffBase teacher)
    {
        figure.ApplyFullImage(teacher);
        bestName.Text = teacher.Name;
        bestLetter.Show((ClassType)(teacher.Grade - 1));
        bestSubject.Show(teacher);
        Show(isStar: false, isNew: false);
    }

    void Show(bool isStar, bool isNew)
    {
        bestGrade.Object.Active = bestElement.Object.Active = isStar;
        bestLetter.Object.Active = bestSubject.Object.Active = !isStar;
        bestNew.Object.Active = isNew;
    }

    /// <summary>A touch, long or short, tells more about her.</summary>
    static ReuseCharacterSlot CellOf(CharacterData star, bool isNew)
    {
        var cell = ReuseCharacterSlot.CreateInstance(ReuseCharacterSlot.SlotType.WaitingRoom);
        var data = new ReuseCharacterSlotData
        {
            CharacterData = star,
            SlotState = ReuseCharacterSlot.SlotState.Normal,
            VisibleValue = ReuseCharacterSlot.VisibleValueType.Name,
            TickerFunction = () => isNew,
        };
        cell.SetData(data, TellMore, TellMore);
        return cell;

        void TellMore(ReuseCharacterSlot slot, ReuseCharacterSlotData? data) =>
            StarDetailInfoPopup.CreatePopup(star, StarDetailInfoPopup.Mode.None).Open();
    }

    static StaffSlot CellOf(StaffData member)
    {
        var cell = StaffSlot.CreateInstance();
        cell.SetData(new StaffSlotData { StaffData = member });
        return cell;
    }

    static Image Picture(string name)
    {
        var picture = new Image();
        OnDemandTextureLoader.Instance.LoadTexture($"Textures/Stage/{name}", picture);
        return picture;
    }
}
