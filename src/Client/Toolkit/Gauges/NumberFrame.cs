using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Counts a number as the clip on its object says, with a sound that goes on until the clip is through.
/// </summary>
public class NumberFrame : Component, IAnimationEventTarget
{
    const string Effect = "AdditionalEffect";
    const string End = "AllAnimationEnd";
    const double UsualLength = 1;

    int beginValue;
    int endValue = 100;
    int displayValue;
    float displayRatio;
    Action? onFinish;
    bool isCharging;

    /// <summary>The label on its own object where none is named.</summary>
    public Label? target { get; set; }
    public string format { get; set; } = "{0}";

    /// <summary>Counts begin at 0, not at the number that is shown.</summary>
    public bool begin0 { get; set; }

    /// <summary>How far the count has come; the clip moves it.</summary>
    public float animatedRatio { get; set; }

    public void UpdateUI(int end, Action? callback = null) => UpdateUI(begin0 ? 0 : displayValue, end, callback);

    public void UpdateUI(int begin, int end, Action? callback = null)
    {
        var clips = Object.Need<ClipPlayer>();
        clips.Stop();
        StopCharging();
        (beginValue, endValue, onFinish) = (begin, end, callback);
        if (begin == end || !Object.ActiveInTree)
        {
            Finish();
            return;
        }
        Show(animatedRatio = 0);
        clips.Play().Ended += CutShort;
    }

    public void SetDisplayValue(int value)
    {
        displayValue = value;
        target?.Text = format.Fill(value);
    }

    public virtual void OnAnimationEventImpl(string text)
    {
        if (text == Effect)
        {
            isCharging = true;
            VL2AudioPlayer.PlayBGMSync(eSoundList.SFX_Star_Exp_Charge, VL2MusicChannelType.OutgameBgm2);
        }
        if (text != End)
            return;
        StopCharging();
        Finish();
    }

    protected override void Created()
    {
        target ??= Object.Get<Label>();
        var clips = Object.Need<ClipPlayer>();
        if (!clips.Names.Any())
            clips.Add(
                new Clip("Count", UsualLength)
                    .Number(ratio => animatedRatio = ratio, 0, 1, Ease.OutQuad)
                    .At(0, Effect)
                    .AtEnd(End)
            );
        clips.Needs(End);
    }

    protected override void LateFrame()
    {
        if (animatedRatio != displayRatio)
            Show(animatedRatio = Math.Clamp(animatedRatio, 0, 1));
    }

    protected override void Destroyed() => StopCharging();

    void Show(float ratio)
    {
        displayRatio = ratio;
        SetDisplayValue((int)Math.Round(beginValue + ((double)endValue - beginValue) * ratio));
    }

    void Finish()
    {
        Show(animatedRatio = 1);
        onFinish?.Invoke();
    }

    /// <summary>Hidden while it counted, it is through; another count takes over by itself.</summary>
    void CutShort(Playback play)
    {
        if (play.Completed || !Object.Alive || Object.ActiveInTree)
            return;
        StopCharging();
        Finish();
    }

    void StopCharging()
    {
        if (isCharging)
            VL2AudioPlayer.StopBGM(VL2MusicChannelType.OutgameBgm2);
        isCharging = false;
    }
}
