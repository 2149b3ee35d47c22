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

    /// <summary>The bar that moves slowly to the new value.</summary>
    Bar FollowingBar => isRaisingGauge ? hpGauge : hpShadow;

    public void SetHP(int HP, int HPMax)
    {
        if (HP == m_HP && HPMax == m_HPMax)
            return;
        m_HP = HP;
        m_HPMax = HPMax;
        hpMaxSprite.Object.Active = HP >= HPMax;
        hpText.Text = $"{HP:N0}";
        hpTextMax.Text = $"{HPMax:N0}";
        SetHPGauge((float)HP / HPMax);
    }

    protected override void Frame()
    {
        if (!isActiveDirection || Clock.Time < beginMorphingTime)
            return;
        isActiveDirection = Clock.Time < endMorphingTime;
        float progress = isActiveDirection ? 1 - (float)((endMorphingTime - Clock.Time) / GaugeMorphingSecond) : 1;
        currentGauge = float.Lerp(startGauge, targetGauge, progress);
        FollowingBar.Value = currentGauge;
    }

    void SetHPGauge(float target)
    {
        targetGauge = target;
        if (target == currentGauge)
        {
            isActiveDirection = false;
            hpGauge.Value = target;
            hpShadow.Value = target;
            return;
        }
        isRaisingGauge = target > currentGauge;
        hpShadow.Fill!.Color = isRaisingGauge ? ShadowColorUp : ShadowColorDown;
        // One bar jumps to the new value. The other follows after a delay, or at once if it was already moving.
        var jumpingBar = isRaisingGauge ? hpShadow : hpGauge;
        jumpingBar.Value = target;
        FollowingBar.Value = currentGauge;
        beginMorphingTime = Clock.Time + (isActiveDirection ? 0 : GaugeHoldingSecond);
        endMorphingTime = beginMorphingTime + GaugeMorphingSecond;
        startGauge = currentGauge;
        isActiveDirection = true;
    }
}
