using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Counts a number up or down. An animation clip on the same object controls the progress, and starts and ends a sound.
/// </summary>
public class NumberFrame : Component, IAnimationEventTarget
{
    // Events of the clip.
    const string StartEvent = "AdditionalEffect";
    const string EndEvent = "AllAnimationEnd";

    /// <summary>Duration if the object has no clip of its own.</summary>
    const double DefaultSeconds = 1;

    int beginValue;
    int endValue = 100;
    int displayValue;
    float displayRatio;
    Action? onFinish;
    bool isSoundPlaying;

    /// <summary>Label for the number. By default, it is the one on the same object.</summary>
    public Label? target { get; set; }
    public string format { get; set; } = "{0}";

    /// <summary>Whether to count from 0 instead of from the number that is shown.</summary>
    public bool begin0 { get; set; }

    /// <summary>Progress of the count from 0 to 1, which the clip animates.</summary>
    public float animatedRatio { get; set; }

    public void UpdateUI(int end, Action? callback = null) => UpdateUI(begin0 ? 0 : displayValue, end, callback);

    public void UpdateUI(int begin, int end, Action? callback = null)
    {
        var player = Object.GetOrAdd<AnimationPlayer>();
        player.Stop();
        StopSound();
        beginValue = begin;
        endValue = end;
        onFinish = callback;
        if (begin == end || !Object.ActiveInHierarchy)
        {
            Finish();
            return;
        }
        animatedRatio = 0;
        Show(animatedRatio);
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
        {
            player.Add(
                new Clip("Count", DefaultSeconds)
                    .Animate(ratio => animatedRatio = ratio, 0, 1, Ease.OutQuad)
                    .At(0, StartEvent)
                    .AtEnd(EndEvent)
            );
        }
        player.RequireEvent(EndEvent);
    }

    protected override void LateFrame()
    {
        if (animatedRatio == displayRatio)
            return;
        animatedRatio = Math.Clamp(animatedRatio, 0, 1);
        Show(animatedRatio);
    }

    protected override void Destroyed() => StopSound();

    void Show(float ratio)
    {
        displayRatio = ratio;
        SetDisplayValue((int)Math.Round(beginValue + ((double)endValue - beginValue) * ratio));
    }

    void Finish()
    {
        animatedRatio = 1;
        Show(animatedRatio);
        onFinish?.Invoke();
    }

    /// <summary>
    /// Completes the count if the clip was stopped because the object was hidden. If another count has stopped it,
    /// there is nothing to do.
    /// </summary>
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
