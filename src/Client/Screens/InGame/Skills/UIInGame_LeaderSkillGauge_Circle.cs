using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Shows the leader's face in a ring that fills while her skill charges. While the skill is active, a ring in another
/// color shows how much of it remains.
/// </summary>
public sealed class UIInGame_LeaderSkillGauge_Circle : Component
{
    const float Size = 132;
    const float FaceSize = 104;

    readonly Shape faceBackground = new(FaceSize, FaceSize, Theme.Elements.None, Shape.Round);
    readonly Shape disableImage = new(FaceSize, FaceSize, Theme.Night.WithAlpha(0xb0), Shape.Round);
    readonly StarFaceImage face = new(FaceSize, FaceSize) { Radius = FaceSize / 2 };
    readonly RingBar background = new(Size, Theme.White(0x26), isStandalone: false) { Value = 1 };
    readonly RingBar gaugeCircle = new(Size, Theme.Gold, isStandalone: false);
    readonly RingBar boostGaugeCircle = new(Size, Theme.Pink, isStandalone: false);
    readonly Shape activeIcon = RoundIcon("bolt", Theme.PrimaryGradient, 44).WithBorder(new(4, SKColors.White));
    readonly Label textDebug = SmallText("", SKColors.White);
    float skillValue;
    float skillValueMax;

    public void ShowStar(CharacterData star)
    {
        if (star.CharacterBase is not { } row)
            return;
        faceBackground.Fill = row.Element.GetColor();
        face.Show(row, star.CostumeBase);
    }

    /// <summary>
    /// Sets the charge and the remaining part of the active skill. A full charge is shown as empty, because it is used
    /// at once.
    /// </summary>
    public void SetLeaderSkillGauge(float chargeValue, float boostValue, float valueMax)
    {
        skillValue = chargeValue == valueMax ? 0 : chargeValue;
        skillValueMax = valueMax;
        gaugeCircle.Value = valueMax > 0 ? skillValue / valueMax : 0;
        boostGaugeCircle.Value = valueMax > 0 ? boostValue / valueMax : 0;
        activeIcon.Object.Active = boostGaugeCircle.Value > 0;
    }

    /// <summary>Shows the gauge, or a lock if the leader has no skill or the stage forbids it.</summary>
    public void EnableGauge(bool isEnable)
    {
        disableImage.Object.Active = !isEnable;
        gaugeCircle.Object.Active = isEnable;
        background.Object.Active = isEnable;
    }

    /// <summary>Shows the charge as numbers, which helps to balance skills.</summary>
    public void SetLSText_Debug() => textDebug.Text = $"{skillValue:N1} / {skillValueMax:N1}";

    public void OnReset() => SetLeaderSkillGauge(0, 0, 0);

    protected override void Build()
    {
        Object.With(
            new Shape(Size, Size, Theme.Rgb(0x150c3a), Shape.Round)
                .With(
                    faceBackground,
                    face,
                    background,
                    gaugeCircle,
                    boostGaugeCircle,
                    disableImage.With(new Icon("lock", 44)),
                    activeIcon.At(0, -52),
                    textDebug.At(0, 84)
                )
                .At(0, -448)
        );
        EnableGauge(true);
        OnReset();
    }
}
