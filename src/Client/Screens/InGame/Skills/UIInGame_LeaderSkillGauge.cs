using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Shows the charge of the leader's skill as a bar with numbers. The bar is red while the charge is low.
/// </summary>
public sealed class UIInGame_LeaderSkillGauge : Component
{
    const float LowCharge = 0.2f;

    readonly Bar gauge = ProgressBar(400, 0, SKColors.White);
    readonly Label text = SmallText("", SKColors.White);
    float valueMax;

    public void SetLeaderSkillGauge(float value, float max)
    {
        valueMax = max;
        gauge.Value = max > 0 ? value / max : 0;
        gauge.Fill!.Color = gauge.Value < LowCharge ? new SKColor(255, 0, 0) : SKColors.White;
        text.Text = $"{value:N1} / {max:N1}";
    }

    public void OnReset() => SetLeaderSkillGauge(0, valueMax);

    protected override void Build() => Object.With(Column(8, text, gauge));
}
