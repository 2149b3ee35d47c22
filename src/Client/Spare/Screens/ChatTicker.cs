using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Shows one line of the chat for a few seconds, wherever a screen has no room for more.</summary>
public sealed class ChatTicker : Component
{
    const string Come = "anim_ticker_on";
    const string Go = "anim_ticker_off";
    const string Message = "anim_ticker_message";
    const float Width = 640;
    const float Height = 64;

    readonly Row chatBoxObj = new() { Gap = 14 };
    readonly Label chatMessageLabel = new()
    {
        Size = Theme.Text.Tab,
        Color = SKColors.White,
        MaxWidth = Width - 100,
    };
    readonly ClipPlayer setAni;
    readonly ClipPlayer boxAni;
    Routine? trackAnimation;
    Routine? trackAutohideTimer;

    public ChatTicker()
    {
        chatBoxObj
            .Sized(Width, Height)
            .On(new(0, 0, Theme.Marks.Pill, Shape.Round))
            .With(new Icon("talk", 34), chatMessageLabel);
        Object.With(chatBoxObj);
        setAni = Object.Add<ClipPlayer>();
        setAni.Add(new Clip(Come, 0.25).Fade(chatBoxObj, 0, 1));
        setAni.Add(new Clip(Go, 0.25).Fade(chatBoxObj, 1, 0));
        boxAni = chatBoxObj.Object.Add<ClipPlayer>();
        boxAni.Add(new Clip(Message, 0.25).Slide(chatMessageLabel, new(0, -30), default, Ease.OutBack));
        chatBoxObj.Object.Active = false;
    }

    /// <summary>Seconds that a line stays.</summary>
    public double MessageDuration { get; init; } = 5;

    public bool IsShown => chatBoxObj.Object.Active;

    public void UpdateMessage(string markup)
    {
        if (!IsShown || trackAnimation != null)
            ShowTicker();
        chatMessageLabel.WriteMarkup(markup);
        boxAni.Play(Message);
        Stop(ref trackAutohideTimer);
        trackAutohideTimer = Run(HideLater());
    }

    public void ShowTicker()
    {
        Stop(ref trackAnimation);
        chatBoxObj.Object.Active = true;
        setAni.Play(Come);
    }

    public void HideTicker()
    {
        Stop(ref trackAutohideTimer);
        if (IsShown)
            trackAnimation ??= Run(HideNow());
    }

    IEnumerator<object?> HideLater()
    {
        yield return Wait.Seconds(MessageDuration);
        trackAutohideTimer = null;
        HideTicker();
    }

    IEnumerator<object?> HideNow()
    {
        yield return setAni.Play(Go);
        trackAnimation = null;
        chatBoxObj.Object.Active = false;
    }

    static void Stop(ref Routine? routine)
    {
        routine?.Stop();
        routine = null;
    }
}
