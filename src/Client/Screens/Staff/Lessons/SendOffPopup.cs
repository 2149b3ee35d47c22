using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Who sets off, and what that costs.</summary>
public sealed class SendOffPopupParam : PopupParam
{
    public required IReadOnlyList<CharacterData> Stars { get; init; }

    /// <summary>Before it was paid.</summary>
    public int OriginalGold { get; init; }
    public int UsedGold { get; init; }
}

public sealed class SendOffPopupInitData : PopupInitData<SendOffPopupParam>;

public sealed class SendOffPopupLoadingBlock : PopupLoadingBlock<SendOffPopupParam, SendOffPopupInitData>;

/// <summary>Stars set off: they jump in the light, and the gold runs down by what it costs.</summary>
[LoadingBlockDefinition(typeof(SendOffPopupLoadingBlock))]
public abstract class SendOffPopup : CelebrationPopup
{
    const float LightRadius = 900;
    const float LightAboveCenter = 120;
    const float FigureWidth = 330;
    const float FigureHeight = 620;
    const float FigureStep = 330;
    const float FigureAboveCenter = 90;
    const float JumpHeight = 46;
    const float PriceBelowCenter = 290;
    const float GoldBelowCenter = 400;
    const float GoldSize = 110;
    const double JumpSeconds = 0.55;
    const double JumpDelaySeconds = 0.12;

    readonly Row figures = Row(FigureStep - FigureWidth);
    readonly Label priceLabel = Text("", Theme.FontSizes.Title, SKColors.White);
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
            new Spotlight(LightRadius).At(0, LightAboveCenter),
            figures.At(0, FigureAboveCenter),
            new Sparkles { IsTouchable = false },
            priceLabel.At(0, -PriceBelowCenter),
            Row(Theme.Gap, RoundIcon("G", Theme.Gold, GoldSize), goldLabel).At(0, -GoldBelowCenter)
        );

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

    void AddJumpingFigure(CharacterData star, double delay)
    {
        var figure = new Image
        {
            Width = FigureWidth,
            Height = FigureHeight,
            SourceRect = SKRect.Create(1, FigureHeight / (FigureWidth * 1278 / 568)),
            Halo = new(0, 30, Theme.White(0x90)),
        };
        CharacterDataExtension.ApplyFullImage(figure, star);
        figures.With(new Widget().Sized(FigureWidth, FigureHeight).With(figure)); // only what can be seen moves
        var jump = figure.Object.Add<PositionTween>();
        jump.Loops = true;
        jump.Play(default, new(0, JumpHeight, 0), JumpSeconds, delay, Ease.ThereAndBack);
    }
}

/// <summary>Lessons begin.</summary>
public sealed class StaffStartingSchedulePopup : SendOffPopup
{
    public static StaffStartingSchedulePopup Create(CharacterData star, int useCost, int gold) =>
        Create<StaffStartingSchedulePopup>([star], gold, useCost);
}
