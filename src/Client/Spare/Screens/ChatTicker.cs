/*
 * Fades a box in for a message and out again once no new message has arrived for MessageDuration
 * seconds. UpdateMessage shows the box if needed, replaces the text and restarts the timer, whose
 * end calls HideTicker. Two routine fields hold the state: a non-null trackAutohideTimer means
 * that the countdown runs, a non-null trackAnimation that the box is fading out.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Shows the latest chat message for a few seconds, on screens that have no space for the chat.</summary>
public sealed class ChatTicker : Component
{
    const string ShowClip = "anim_ticker_on";
    const string HideClip = "anim_ticker_off";
    const string MessageClip = "anim_ticker_message";
    const float Width = 640;
    const float Height = 64;

    readonly Row chatBoxObj = new() { Gap = 14 };
    /// <summary>
    /// The text may take 540 of the 640 units; the icon and the gap use 48 of the other 100.
    /// </summary>
    readonly Label chatMessageLabel = new()
    {
        Size = Theme.FontSizes.Tab,
        Color = SKColors.White,
        MaxWidth = Width - 100,
    };
    readonly AnimationPlayer setAni;
    readonly AnimationPlayer boxAni;
    Routine? trackAnimation;
    Routine? trackAutohideTimer;

    public ChatTicker()
    {
        chatBoxObj
            .Sized(Width, Height)
            .WithBackground(new(0, 0, Theme.BadgeStyles.PillColor, Shape.Round))
            .With(new Icon("talk", 34), chatMessageLabel);
        Object.With(chatBoxObj);
        setAni = Object.Add<AnimationPlayer>();
        setAni.Add(new Clip(ShowClip, 0.25).Fade(chatBoxObj, 0, 1));
        setAni.Add(new Clip(HideClip, 0.25).Fade(chatBoxObj, 1, 0));
        boxAni = chatBoxObj.Object.Add<AnimationPlayer>();
        boxAni.Add(new Clip(MessageClip, 0.25).Slide(chatMessageLabel, new(0, -30), default, Ease.OutBack));
        chatBoxObj.Object.Active = false;
    }

    /// <summary>Time in seconds for which a message stays visible.</summary>
    public double MessageDuration { get; init; } = 5;

    /// <summary>
    /// Also true during the fade-out, since the box is deactivated only after it.
    /// </summary>
    public bool IsShown => chatBoxObj.Object.Active;

    public void UpdateMessage(string markup)
    {
        // A box that is fading out is still active, so the second condition is needed to bring it
        // back. If it is fully visible, only the text slides in.
        if (!IsShown || trackAnimation != null)
            ShowTicker();
        chatMessageLabel.SetMarkup(markup);
        boxAni.Play(MessageClip);
        Stop(ref trackAutohideTimer);
        trackAutohideTimer = Run(HideAfterDelay());
    }

    public void ShowTicker()
    {
        // Otherwise the pending fade-out would deactivate the box while it shows the new message.
        Stop(ref trackAnimation);
        chatBoxObj.Object.Active = true;
        setAni.Play(ShowClip);
    }

    public void HideTicker()
    {
        Stop(ref trackAutohideTimer);
        // Keeps a fade-out that is already running instead of starting a second one.
        if (IsShown)
            trackAnimation ??= Run(PlayHideAnimation());
    }

    IEnumerator<object?> HideAfterDelay()
    {
        yield return Wait.Seconds(MessageDuration);
        // Cleared first, because HideTicker would otherwise stop the very routine that is calling
        // it.
        trackAutohideTimer = null;
        HideTicker();
    }

    IEnumerator<object?> PlayHideAnimation()
    {
        yield return setAni.Play(HideClip);
        trackAnimation = null;
        chatBoxObj.Object.Active = false;
    }

    static void Stop(ref Routine? routine)
    {
        routine?.Stop();
        routine = null;
    }
}
