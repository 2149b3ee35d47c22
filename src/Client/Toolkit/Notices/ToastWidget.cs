using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Base class of toasts. They fade in and out in real time, because the clock of the game may be paused.
/// </summary>
public abstract class ToastWidget : Row, IAnimationEventTarget
{
    const string EndEvent = "AnimationEnd";
    const string Intro = "ani_fade_in";
    const string Outro = "ani_fade_out";
    const double IntroSeconds = 0.2;
    const double OutroSeconds = 0.3;

    protected ToastWidget(IconLabelSize size, Shape background)
    {
        Height = size.Height;
        Gap = size.Gap;
        Padding = new(size.Left, 0, size.Right, 0);
        BackgroundWidget = background;
        Animations = Object.Add<AnimationPlayer>();
        Animations.UsesUnscaledTime = true;
        Animations.Add(
            new Clip(Intro, IntroSeconds).Fade(this, 0, 1).Slide(this, IntroOffset, Vector2.Zero, Ease.OutBack)
        );
        Animations.Add(new Clip(Outro, OutroSeconds).Fade(this, 1, 0).AtEnd(EndEvent));
    }

    protected AnimationPlayer Animations { get; }

    /// <summary>Offset from which the toast slides to its position when it appears.</summary>
    private protected abstract Vector2 IntroOffset { get; }

    public void PlayOutro() => Animations.Play(Outro);

    public void OnAnimationEventImpl(string text)
    {
        if (text == EndEvent)
            OnFadedOut();
    }

    protected void FadeIn()
    {
        Object.Active = true;
        Animations.Play(Intro);
    }

    /// <summary>Called when the toast has faded out.</summary>
    protected abstract void OnFadedOut();
}

/// <summary>A line of text in the middle of the screen. It disappears after two seconds.</summary>
public sealed class MiddleToast : ToastWidget
{
    const double VisibleSeconds = 2;

    static int nextId;

    readonly Label message = new() { MaxWidth = Theme.BadgeStyles.ToastMaxWidth };
    Routine? outro;

    public MiddleToast()
        : base(Theme.BadgeStyles.ToastSize, new(0, 0, Theme.BadgeStyles.ToastColor, Shape.Round)) => this.With(message);

    public string Message => message.Text;

    private protected override Vector2 IntroOffset => new(0, 30);

    /// <summary>Shows the toast. If it is already visible, its time starts again.</summary>
    public void Show(ToastContext context)
    {
        outro?.Stop();
        Object.Name = $"{nextId++}"; // Tells toasts apart in log messages.
        message.Text = context.Message;
        FadeIn();
        outro = Run(PlayOutroDelayed(VisibleSeconds));
    }

    protected override void OnFadedOut() => Object.Destroy();

    /// <summary>Fades out a toast that was hidden for a while, because its time is over.</summary>
    protected override void Enabled()
    {
        if (HasStarted)
            PlayOutro();
    }

    IEnumerator<object?> PlayOutroDelayed(double delaySec)
    {
        yield return Wait.RealSeconds(delaySec);
        PlayOutro();
    }
}

/// <summary>A title and a message at the bottom of the screen. All messages use the same instance.</summary>
public sealed class BottomToast : ToastWidget
{
    const float MaxTextWidth = 880;

    readonly Label title = new() { Color = Theme.TextColor, MaxWidth = MaxTextWidth };
    readonly Label message = new()
    {
        Color = Theme.SecondaryTextColor,
        Size = Theme.FontSizes.Small,
        MaxWidth = MaxTextWidth,
    };

    public BottomToast()
        : base(
            Theme.BadgeStyles.BigToastSize,
            new(0, 0, SKColors.White, Theme.BadgeStyles.BigToastRadius) { Shadows = [Theme.Controls.MenuShadow] }
        ) =>
        this.With(
            new Shape(
                Theme.BadgeStyles.BigToastImageSize,
                Theme.BadgeStyles.BigToastImageSize,
                Theme.PrimaryGradient,
                Theme.BadgeStyles.RewardRadius
            ).With(new Icon("star", Theme.BadgeStyles.BigToastIconSize)),
            Column(2, title, message).AlignStart()
        );

    private protected override Vector2 IntroOffset => new(0, -60);

    public void Show(BottomToastContext context)
    {
        title.Text = context.Title;
        message.Text = context.Message;
        message.Object.Active = context.Message != "";
        FadeIn();
    }

    protected override void OnFadedOut() => Object.Active = false;
}
