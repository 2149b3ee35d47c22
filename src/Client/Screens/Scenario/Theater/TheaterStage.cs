using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The stage of a theater scene, with the current line below it. Stars are shown as pixel art, on one of three layers
/// with four positions each.
/// </summary>
public sealed class TheaterStage : Column
{
    public const int Slots = 4;
    public const int PositionsPerLayer = 4;
    const int Layers = 3;
    const int SpeakerDepth = 25;
    const int ListenerDepth = 20;
    const int ScreenDepth = 100;

    /// <summary>Fraction of a star's remaining distance that is left after each step of her movement.</summary>
    const double RemainingFractionPerStep = 2 / 3.0;
    const double StepsPerSecond = 60;
    const double EffectSeconds = 0.2;
    const float ShakeDistance = 4.2f;

    public const float StageWidth = 1244;
    const float StageHeight = 480;
    const float StarSize = 192;
    const float PositionGap = 262;
    const float FrontLayerY = -134;
    const float LayerOffsetY = 56;
    const float LayerScaleStep = 0.17f;
    const float Radius = 28;
    const float CurtainWidth = 150;
    const float TextBoxHeight = 150;
    const float TextSize = 34;
    const float TextBoxGap = 44;
    const float TabY = 70;

    /// <summary>Distance of the text from the center of its box if the name of the speaker is above it.</summary>
    const float SpokenTextOffset = 14;

    static readonly SKColor gray = new(128, 128, 128);
    readonly Image[] stars =
    [
        .. Enumerable
            .Range(0, Slots)
            .Select(static _ => new Image
            {
                Width = StarSize,
                Height = StarSize,
                IsPixelArt = true,
                IsTouchable = false,
            }),
    ];
    readonly float[] rotations = new float[Slots];
    readonly NameTab speakerTab = new() { Pivot = Pivot.Left };
    readonly Label text = Message("", StageWidth - 2 * Theme.Popups.PaddingSide);
    readonly Shape flash = CreateOverlay();
    readonly Shape colorOverlay = CreateOverlay();

    public TheaterStage()
    {
        // The curtains cover the rest of the scenery.
        const float visibleWidth = StageWidth - CurtainWidth;
        var view = new Panel { Clipping = Clipping.Hard, RegionSize = new(StageWidth, StageHeight) };
        var curtains = TheaterScenery.CreateCurtains(StageWidth, StageHeight, CurtainWidth, Radius, Corners.All);
        foreach (var curtain in curtains)
            curtain.Depth = SpeakerDepth + 1;
        view.With(TheaterScenery.CreateBackdrop(visibleWidth, StageHeight))
            .With(stars)
            .With(curtains)
            .With(flash, colorOverlay);
        text.Align = TextAlign.Left;
        text.Size = TextSize;
        var textBox = new Shape(StageWidth, TextBoxHeight, Theme.BoxColor, Radius).With(
            speakerTab.At(Radius - StageWidth / 2, TabY),
            text
        );
        Gap = TextBoxGap;
        this.With(new Widget().Sized(StageWidth, StageHeight).With(view), textBox);
        Reset();
    }

    /// <summary>Whether there is a star in this slot.</summary>
    public bool IsOccupied(int slot) => stars[slot].Object.Active;

    /// <summary>Removes all stars and effects.</summary>
    public void Reset()
    {
        colorOverlay.Color = SKColors.Transparent;
        flash.SetActive(false);
        foreach (var star in stars)
            star.SetActive(false);
    }

    public void AddStar(int slot, NewCharacterBase star)
    {
        stars[slot].ApplyDotImage(star, costume: null);
        stars[slot].SetActive(true);
    }

    public void ShowLine(string name, NewCharacterBase? star, string line)
    {
        speakerTab.SetActive(name != "");
        if (name != "")
            speakerTab.Show(name, star?.Element);
        text.At(0, name == "" ? 0 : -SpokenTextOffset).Text = line;
    }

    /// <summary>Darkens all stars except the speaker. If no slot has this number, all stars are darkened.</summary>
    public void HighlightSpeaker(int speakerSlot)
    {
        for (int slot = 0; slot < Slots; slot++)
        {
            bool isSpeaker = slot == speakerSlot;
            stars[slot].Color = isSpeaker ? SKColors.White : gray;
            stars[slot].Depth = isSpeaker ? SpeakerDepth : ListenerDepth;
        }
    }

    /// <summary>Plays the effects of a line. A black or white screen stays until a later line resets it.</summary>
    /// <param name="shakenComponent">The component that shakes. Returns to the center of its parent.</param>
    public IEnumerator<object?> CoScreenFX(Component shakenComponent, StageEffects effects)
    {
        var previousColor = colorOverlay.Color;
        flash.SetActive(effects.Flash);
        double startTime = Clock.Time;
        while (Clock.Time - startTime < EffectSeconds)
        {
            if (effects.Shake)
                shakenComponent.At(
                    GameRandom.NextFloat(-ShakeDistance, ShakeDistance),
                    GameRandom.NextFloat(-ShakeDistance, ShakeDistance)
                );
            SetProgress((float)((Clock.Time - startTime) / EffectSeconds));
            yield return null;
        }
        SetProgress(1);
        flash.SetActive(false);
        if (effects.Shake)
            shakenComponent.At(0, 0);

        void SetProgress(float progress)
        {
            if (effects.BlackOut)
                colorOverlay.Color = SKColors.Black.WithAlpha((byte)(255 * progress));
            if (effects.WhiteOut)
                colorOverlay.Color = SKColors.White.WithAlpha((byte)(255 * progress));
            if (effects.Init)
                colorOverlay.Color = previousColor.WithAlpha((byte)(previousColor.Alpha * (1 - progress)));
        }
    }

    /// <summary>Moves a star towards a position on the stage.</summary>
    /// <param name="layer">
    /// 0 is the front layer. Layers and positions outside the stage are replaced by the nearest ones.
    /// </param>
    /// <param name="degrees">Rotation around the star's vertical axis.</param>
    /// <param name="seconds">Time since the previous call, or null to move the star immediately.</param>
    public void Move(int slot, int layer, int position, float degrees, double? seconds = null)
    {
        float fraction = seconds is { } elapsed
            ? (float)(1 - Math.Pow(RemainingFractionPerStep, elapsed * StepsPerSecond))
            : 1;
        layer = Math.Clamp(layer, 0, Layers - 1);
        position = Math.Clamp(position, 0, PositionsPerLayer - 1);
        var star = stars[slot].Object;
        float size = 1 - layer * LayerScaleStep;
        star.Position = Blend.Lerp(
            star.Position,
            new Vector3(
                (position - (PositionsPerLayer - 1) / 2f) * PositionGap * size,
                FrontLayerY + layer * LayerOffsetY + StarSize * size / 2,
                0
            ),
            fraction
        );
        star.Scale = Blend.Lerp(star.Scale, new Vector3(size, size, 1), fraction);
        rotations[slot] = Blend.Lerp(rotations[slot], degrees, fraction);
        star.EulerAngles = new(0, rotations[slot], 0);
    }

    static Shape CreateOverlay() =>
        new(StageWidth, StageHeight, SKColors.White) { Depth = ScreenDepth, IsTouchable = false };
}

/// <summary>The effects of a line on the whole stage.</summary>
public readonly record struct StageEffects(
    bool Shake = false,
    bool Flash = false,
    bool WhiteOut = false,
    bool BlackOut = false,
    bool Init = false
);
