using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Counts a number as the clip on its object says, with a sound that goes on until the clip is through.
/// </summary>
public class NumberFrame : Component, IAnimationEventTarget
{
    const string StartEvent = "AdditionalEffect";
    const string EndEvent = "AllAnimationEnd";
    const double DefaultSeconds = 1;

    int beginValue;
    int endValue = 100;
    int displayValue;
    float displayRatio;
    Action? onFinish;
    bool isSoundPlaying;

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
        var player = Object.GetOrAdd<AnimationPlayer>();
        player.Stop();
        StopSound();
        (beginValue, endValue, onFinish) = (begin, end, callback);
        if (begin == end || !Object.ActiveInHierarchy)
        {
            Finish();
            return;
        }
        Show(animatedRatio = 0);
        player.Play().Ended += OnClipEnded;
    }

    public void SetDisplayValue(int value)
    {
        displayValue = value;
        target?.Text = format.Fill(value);
    }

    public virtual void OnAnimationEventImpl(string text)
    {
        if (text == StartEvent)
        {
            isSoundPlaying = true;
            VL2AudioPlayer.PlayBGMSync(eSoundList.SFX_Star_Exp_Charge, VL2MusicChannelType.OutgameBgm2);
        }
        if (text != EndEvent)
            return;
        StopSound();
        Finish();
    }

    protected override void Created()
    {
        target ??= Object.Get<Label>();
        var player = Object.GetOrAdd<AnimationPlayer>();
        if (!player.Names.Any())
            player.Add(
                new Clip("Count", DefaultSeconds)
                    .Animate(ratio => animatedRatio = ratio, 0, 1, Ease.OutQuad)
                    .At(0, StartEvent)
                    .AtEnd(EndEvent)
            );
        player.RequireEvent(EndEvent);
    }

    protected override void LateFrame()
    {
        if (animatedRatio != displayRatio)
            Show(animatedRatio = Math.Clamp(animatedRatio, 0, 1));
    }

    protected override void Destroyed() => StopSound();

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
    void OnClipEnded(Playback play)
    {
        if (play.Completed || !Object.IsAlive || Object.ActiveInHierarchy)
            return;
        StopSound();
        Finish();
    }

    void StopSound()
    {
        if (isSoundPlaying)
            VL2AudioPlayer.StopBGM(VL2MusicChannelType.OutgameBgm2);
        isSoundPlaying = false;
    }
}
