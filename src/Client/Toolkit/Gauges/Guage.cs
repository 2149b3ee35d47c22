using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Shows how far something has come within its level, and lets more exp run in, through as many levels as it reaches.
/// What a level needs is told by whoever starts it.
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
    /// Carries exp over the borders of levels: answers the level it reaches, the rest within that level, and what that
    /// level needs.
    /// </summary>
    public delegate int SetMinMaxExp(int curLevel, ref float curExp, ref float maxExp);

    /// <summary>Hears what is still missing to the next level.</summary>
    public delegate void SetRemainExp(int remainExp);

    public delegate void OnChangeValue(int curLevel, float curExp, float minExp, float maxExp);
    public delegate void EndAniGauge();

    const float minExp = 0;

    static readonly float[] stepFractions = [0.025f, 0.05f, 0.075f];

    SetMinMaxExp? setExp;
    SetRemainExp? setRemainExp;
    Routine? animation;
    int maxLevel;
    float maxExp;
    float curExp;
    float metrialExp;
    float addMetrialExp;
    AniSpeed aniSpeed = AniSpeed.Normal;

    /// <summary>Both always show the same; each part may be missing.</summary>
    public Bar? GuageBar { get; set; }
    public Bar? UnderExpectGuage { get; set; }
    public Label? Percent { get; set; }

    public OnChangeValue? onChangeValue { get; private set; }
    public EndAniGauge? endAniGauge { get; private set; }

    /// <summary>The level that is shown.</summary>
    public int curLevel { get; private set; }

    public void SetOnChangeValueEvent(OnChangeValue? handler) => onChangeValue = handler;

    public void SetEndAniGaugeEvent(EndAniGauge? handler) => endAniGauge = handler;

    public void SetRemainExpDelegate(SetRemainExp? handler) => setRemainExp = handler;

    /// <summary>Shows a state at once; exp that was still running in is dropped.</summary>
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
        (this.setExp, this.curExp, this.aniSpeed, maxLevel) = (setExp, curExp, aniSpeed, maxLv);
        maxExp = metrialExp = addMetrialExp = 0;
        curLevel = setExp(curLv, ref this.curExp, ref maxExp);
        Show();
    }

    /// <summary>
    /// Lets exp run in, or out where it is negative. All that is pending takes the same time, however much it is.
    /// </summary>
    public void AddExp(float metrialExp)
    {
        animation?.Stop();
        this.metrialExp += metrialExp;
        bool isHidden = !Object.ActiveInHierarchy;
        addMetrialExp = isHidden
            ? this.metrialExp
            : (float)Clock.Scale * this.metrialExp * stepFractions[(int)aniSpeed];
        if (isHidden)
            AniGuage().MoveNext(); // all in one step
        else
            animation = Run(AniGuage());
    }

    /// <summary>Hidden while exp ran in, it goes on from there.</summary>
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

    /// <summary>Runs the pending exp in, a step a frame.</summary>
    protected virtual IEnumerator<object?> AniGuage()
    {
        while (true)
        {
            if (Math.Abs(addMetrialExp) >= Math.Abs(metrialExp))
                addMetrialExp = metrialExp;
            metrialExp -= addMetrialExp;
            curExp += addMetrialExp;
            if (metrialExp == 0)
                curExp = MathF.Round(curExp, 2); // many steps add up to a hair less than the border of a level
            if (addMetrialExp >= 0 ? curExp >= maxExp : curExp < minExp)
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
