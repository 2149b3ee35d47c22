using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Shows the experience within a level, and animates additional experience, across several levels if it is enough. The
/// code that starts the gauge provides a method that knows how much experience each level needs.
/// </summary>
public class Guage : Component
{
    public enum AniSpeed
    {
        Slow,
        Normal,
        Fast,
    }

    /// <summary>
    /// Turns experience that exceeds the current level into higher levels, and negative experience into lower ones.
    /// Returns the resulting level.
    /// </summary>
    /// <param name="curExp">
    /// In: experience within the current level. Out: experience within the resulting level.
    /// </param>
    /// <param name="maxExp">
    /// In: 0, or the experience that the current level needs. Out: that of the resulting level.
    /// </param>
    public delegate int SetMinMaxExp(int curLevel, ref float curExp, ref float maxExp);

    /// <summary>Receives the experience that is still needed for the next level.</summary>
    public delegate void SetRemainExp(int remainExp);

    public delegate void OnChangeValue(int curLevel, float curExp, float minExp, float maxExp);
    public delegate void EndAniGauge();

    const float minExp = 0;

    /// <summary>Fraction of the added experience that one frame shows, for each <see cref="AniSpeed"/>.</summary>
    static readonly float[] stepFractions = [0.025f, 0.05f, 0.075f];

    SetMinMaxExp? setExp;
    SetRemainExp? setRemainExp;
    Routine? animation;
    int maxLevel;
    float maxExp;
    float curExp;

    /// <summary>Experience that the animation still has to add. Negative if it removes experience.</summary>
    float metrialExp;

    /// <summary>The part of <see cref="metrialExp"/> that each frame adds.</summary>
    float addMetrialExp;
    AniSpeed aniSpeed = AniSpeed.Normal;

    // Both bars always show the same value. All widgets are optional.
    public Bar? GuageBar { get; set; }
    public Bar? UnderExpectGuage { get; set; }
    public Label? Percent { get; set; }

    public OnChangeValue? onChangeValue { get; private set; }
    public EndAniGauge? endAniGauge { get; private set; }

    /// <summary>The level that the gauge shows at the moment.</summary>
    public int curLevel { get; private set; }

    public void SetOnChangeValueEvent(OnChangeValue? handler) => onChangeValue = handler;

    public void SetEndAniGaugeEvent(EndAniGauge? handler) => endAniGauge = handler;

    public void SetRemainExpDelegate(SetRemainExp? handler) => setRemainExp = handler;

    /// <summary>Shows a state without an animation. Discards experience that is still being added.</summary>
    /// <param name="maxLvExp">Has no effect: <paramref name="setExp"/> provides the experience of all levels.</param>
    public virtual void OnStart(
        float curExp,
        float maxLvExp,
        int curLv,
        int maxLv,
        SetMinMaxExp setExp,
        AniSpeed aniSpeed
    )
    {
        animation?.Stop();
        this.setExp = setExp;
        this.curExp = curExp;
        this.aniSpeed = aniSpeed;
        maxLevel = maxLv;
        maxExp = 0;
        metrialExp = 0;
        addMetrialExp = 0;
        curLevel = setExp(curLv, ref this.curExp, ref maxExp);
        Show();
    }

    /// <summary>
    /// Adds experience, or removes it if the amount is negative. The animation takes the same time for all amounts.
    /// </summary>
    /// <param name="metrialExp">Is added to the experience that is still pending.</param>
    public void AddExp(float metrialExp)
    {
        animation?.Stop();
        this.metrialExp += metrialExp;
        bool isHidden = !Object.ActiveInHierarchy;
        addMetrialExp = isHidden
            ? this.metrialExp
            : (float)Clock.Scale * this.metrialExp * stepFractions[(int)aniSpeed];
        if (isHidden)
            AniGuage().MoveNext(); // The single step contains the whole amount.
        else
            animation = Run(AniGuage());
    }

    /// <summary>Continues an animation that ended because the gauge was hidden.</summary>
    protected override void Enabled()
    {
        if (metrialExp != 0 && animation is not { IsDone: false })
            animation = Run(AniGuage());
    }

    protected virtual void SetGuage(bool IsMaxLv)
    {
        float ratio = maxExp > minExp ? Math.Min((curExp - minExp) / (maxExp - minExp), 1) : 1;
        if (IsMaxLv)
            SetLvMax();
        else
            Show(ratio, $"{ratio * 100:F1}%");
        setRemainExp?.Invoke(IsMaxLv ? 0 : (int)MathF.Round(maxExp - curExp));
    }

    protected void SetLvMax() => Show(1, "MAX".UiLocalize());

    /// <summary>Adds the pending experience, one step in each frame.</summary>
    protected virtual IEnumerator<object?> AniGuage()
    {
        while (true)
        {
            if (Math.Abs(addMetrialExp) >= Math.Abs(metrialExp))
                addMetrialExp = metrialExp;
            metrialExp -= addMetrialExp;
            curExp += addMetrialExp;
            if (metrialExp == 0)
                curExp = MathF.Round(curExp, 2); // The sum of many steps may be slightly too low to complete the level.
            bool hasLeftLevel = addMetrialExp >= 0 ? curExp >= maxExp : curExp < minExp;
            if (hasLeftLevel)
                curLevel = setExp!(curLevel, ref curExp, ref maxExp);
            Show();
            if (metrialExp == 0)
                break;
            yield return null;
        }
        endAniGauge?.Invoke();
    }

    void Show()
    {
        SetGuage(curLevel >= maxLevel);
        onChangeValue?.Invoke(curLevel, curExp, minExp, maxExp);
    }

    void Show(float ratio, string text)
    {
        GuageBar?.Value = ratio;
        UnderExpectGuage?.Value = ratio;
        Percent?.Text = text;
    }
}
