using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The stars that a <see cref="SendOffPopup"/> shows, and what sending them off costs.</summary>
public sealed class SendOffPopupParam : PopupParam
{
    public required IReadOnlyList<CharacterData> Stars { get; init; }

    /// <summary>Gold of the player before the payment.</summary>
    public int OriginalGold { get; init; }

    /// <summary>Gold that was paid.</summary>
    public int UsedGold { get; init; }
}

public sealed class SendOffPopupInitData : PopupInitData<SendOffPopupParam>;

public sealed class SendOffPopupLoadingBlock : PopupLoadingBlock<SendOffPopupParam, SendOffPopupInitData>;

/// <summary>
/// Shows stars who leave for lessons or a tour: they jump up and down while the player's gold counts down by the price.
/// Closes by itself.
/// </summary>
[LoadingBlockDefinition(typeof(SendOffPopupLoadingBlock))]
public abstract class SendOffPopup : CelebrationPopup
{
    const float LightRadius = 900;
    const float FigureWidth = 276;
    const float FigureHeight = FigureWidth * StarPortrait.HeightToWidth;
    const float FigureStep = 330;
    const float FigureTop = 340;
    const float JumpHeight = 46;
    const float ShadowWidth = 210;
    const float PriceHeight = 64;
    const float GoldSize = 110;
    const float TextsCenterY = 156;
    const double JumpSeconds = 0.55;
    const double JumpDelaySeconds = 0.12;

    readonly Row figures = Row(FigureStep - FigureWidth);
    readonly Label priceLabel = Text("", Theme.FontSizes.Message, SKColors.White);
    readonly Label goldLabel = new()
    {
        Size = GoldSize,
        Color = SKColors.White,
        Outline = (OutlineColor, 14),
    };
    readonly NumberFrame goldCounter;

    protected SendOffPopup()
    {
        goldCounter = goldLabel.Object.Add<NumberFrame>();
        goldCounter.format = "{0:N0}";
    }

    protected static T Create<T>(IReadOnlyList<CharacterData> stars, int gold, int usedGold)
        where T : SendOffPopup =>
        CreatePopup<T>(
            new SendOffPopupParam
            {
                Stars = stars,
                OriginalGold = gold,
                UsedGold = usedGold,
            }
        );

    protected override void Build() =>
        SetFullScreenContent(
            CreateBackdrop(),
            new Spotlight(LightRadius),
            new Sparkles { IsTouchable = false },
            figures.At(0, (Screen.Height - FigureHeight) / 2 - FigureTop),
            Column(
                    Theme.ListGap,
                    new Row { Height = PriceHeight }
                        .Padded(Theme.BadgeStyles.ToastPaddingRight, 0)
                        .WithBackground(new(0, 0, Theme.BadgeStyles.PillColor, Shape.Round))
                        .With(priceLabel),
                    Row(Theme.Gap, RoundIcon("G", Theme.Gold, GoldSize), goldLabel)
                )
                .At(0, Screen.Height / 2 - TextsCenterY)
        );

    /// <summary>Creates the place that the stars leave from. It covers the window.</summary>
    protected abstract Widget CreateBackdrop();

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Training_Success);
        var param = ((SendOffPopupInitData)InitData!).Param;
        foreach (var (i, star) in param.Stars.Index())
            AddJumpingFigure(star, i * JumpDelaySeconds);
        priceLabel.Text = "STAFF_ALERT_START_GOLD_PURCHASE_TXT".UiLocalize($"{param.UsedGold:N0}");
        goldCounter.UpdateUI(param.OriginalGold, param.OriginalGold - param.UsedGold, () => Run(CloseAfterDelay()));
    }

    protected override void OnClose() { }

    /// <summary>Adds the figure of a star, which starts to jump after a delay in seconds.</summary>
    void AddJumpingFigure(CharacterData star, double delay)
    {
        var figure = new Image
        {
            Width = FigureWidth,
            Height = FigureHeight,
            Halo = new(0, 30, Theme.White(0x90)),
        };
        CharacterDataExtension.ApplyFullImage(figure, star);
        // The jump moves the figure within this widget, because the row sets the position of the widget itself.
        figures.With(
            new Widget()
                .Sized(FigureWidth, FigureHeight)
                .With(
                    new Shape(ShadowWidth, 30, Theme.Night.WithAlpha(0x59)) { IsEllipse = true }.At(
                        0,
                        8 - FigureHeight / 2
                    ),
                    figure
                )
        );
        var jump = figure.Object.Add<PositionTween>();
        jump.Loops = true;
        jump.Play(default, new(0, JumpHeight, 0), JumpSeconds, delay, Ease.ThereAndBack);
    }
}

/// <summary>Shows a star whose lessons have begun.</summary>
public sealed class StaffStartingSchedulePopup : SendOffPopup
{
    public static StaffStartingSchedulePopup Create(CharacterData star, int useCost, int gold) =>
        Create<StaffStartingSchedulePopup>([star], gold, useCost);

    protected override Widget CreateBackdrop() => SceneBackground("Scene/room");
}
