using Orrik.Host;

namespace Velmora;

/// <summary>Shows the HP. A second bar shows for a moment how many were lost or gained.</summary>
public sealed partial class UIInGame_HP : Component
{
    public double GaugeHoldingSecond { get; set; } = 0.2;
    public double GaugeMorphingSecond { get; set; } = 0.5;

    // Fractions of the maximum.
    float startGauge = 1;
    float targetGauge = 1;
    float currentGauge = 1;
    double beginMorphingTime;
    double endMorphingTime;
    bool isActiveDirection;
    bool isRaisingGauge = true;

    public int m_HP { get; private set; }
    public int m_HPMax { get; private set; }

    public void SetHP(int HP, int HPMax)
    {
        if ((HP, HPMax) == (m_HP, m_HPMax))
            return;
        (m_HP, m_HPMax) = (HP, HPMax);
        hpMaxSprite.Object.Active = HP >= HPMax;
        (hpText.Text, hpTextMax.Text) = ($"{HP:N0}", $"{HPMax:N0}");
        SetHPGauge((float)HP / HPMax);
    }

    protected override void Frame()
    {
        if (!isActiveDirection || Clock.Time < beginMorphingTime)
            return;
        isActiveDirection = Clock.Time < endMorphingTime;
        float progress = isActiveDirection ? 1 - (float)((endMorphingTime - Clock.Time) / GaugeMorphingSecond) : 1;
        currentGauge = float.Lerp(startGauge, targetGauge, progress);
        (isRaisingGauge ? hpGauge : hpShadow).Value = currentGauge;
    }

    void SetHPGauge(float target)
    {
        targetGauge = target;
        if (target == currentGauge)
        {
            isActiveDirection = false;
            hpGauge.Value = hpShadow.Value = target;
            return;
        }
        isRaisingGauge = target > currentGauge;
        hpShadow.Fill!.Color = isRaisingGauge ? ShadowColorUp : ShadowColorDown;
        // The one jumps, the other follows; a change that is under way turns at once.
        (isRaisingGauge ? hpShadow : hpGauge).Value = target;
        (isRaisingGauge ? hpGauge : hpShadow).Value = currentGauge;
        beginMorphingTime = Clock.Time + (isActiveDirection ? 0 : GaugeHoldingSecond);
        endMorphingTime = beginMorphingTime + GaugeMorphingSecond;
        startGauge = currentGauge;
        isActiveDirection = true;
    }
}
