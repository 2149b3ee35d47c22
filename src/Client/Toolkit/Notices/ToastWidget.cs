using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The plate of a toast, which comes and fades by itself, whatever the game's time does.</summary>
public abstract class ToastWidget : Row, IAnimationEventTarget
{
    const string Ended = "AnimationEnd";
    const string Intro = "ani_fade_in";
    const string Outro = "ani_fade_out";
    const double IntroSeconds = 0.2;
    const double OutroSeconds = 0.3;

    protected ToastWidget(MarkSize size, Shape plate)
    {
        (Height, Gap, Padding, Back) = (size.Height, size.Gap, new(size.Left, 0, size.Right, 0), plate);
        Animations = Object.Add<ClipPlayer>();
        Animations.Unscaled = true;
        Animations.Add(
            new Clip(Intro, IntroSeconds).Fade(this, 0, 1).Slide(this, ComesFrom, Vector2.Zero, Ease.OutBack)
        );
        Animations.Add(new Clip(Outro, OutroSeconds).Fade(this, 1, 0).AtEnd(Ended));
    }

    protected ClipPlayer Animations { get; }

    /// <summary>Where it stands beside its place when it appears.</summary>
    private protected abstract Vector2 ComesFrom { get; }

    public void PlayOutro() => Animations.Play(Outro);

    public void OnAnimationEventImpl(string text)
    {
        if (text == Ended)
            End();
    }

    protected void Appear()
    {
        Object.Active = true;
        Animations.Play(Intro);
    }

    /// <summary>It has faded.</summary>
    protected abstract void End();
}

/// <summary>One line in the middle. It lives for two seconds and goes.</summary>
public sealed class MiddleToast : ToastWidget
{
    const double Shown = 2;

    static int id;

    readonly Label message = new() { MaxWidth = Theme.Marks.ToastMaxWidth };
    Routine? outro;

    public MiddleToast()
        : base(Theme.Marks.ToastSize, new(0, 0, Theme.Marks.Toast, Shape.Round)) => this.With(message);

    public string Message => message.Text;

    private protected override Vector2 ComesFrom => new(0, 30);

    /// <summary>Shown again, it begins anew.</summary>
    public void Show(ToastContext context)
    {
        outro?.Stop();
        Object.Name = $"{id++}";
        message.Text = context.Message;
        Appear();
        outro = Run(PlayOutroDelayed(Shown));
    }

    protected override void End() => Object.Destroy();

    /// <summary>Hidden meanwhile, it has had its time.</summary>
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

/// <summary>A title and a message at the bottom. It is shown again and again.</summary>
public sealed class BottomToast : ToastWidget
{
    readonly Label title = new() { Color = Theme.Ink, MaxWidth = Theme.Marks.ToastMaxWidth };
    readonly Label message = new()
    {
        Color = Theme.SoftInk,
        Size = Theme.Text.Small,
        MaxWidth = Theme.Marks.ToastMaxWidth,
    };

    public BottomToast()
        : base(
            Theme.Marks.BigToastSize,
            new(0, 0, SKColors.White, Theme.Marks.BigToastRadius) { Shadows = [Theme.Controls.MenuShadow] }
        ) =>
        this.With(
            new Shape(Theme.Marks.BigToastPicture, Theme.Marks.BigToastPicture, Theme.Go, Theme.Marks.GiftRadius).With(
                new Icon("star", Theme.Marks.BigToastIcon)
            ),
            Column(2, title, message).AlignStart()
        );

    private protected override Vector2 ComesFrom => new(0, -60);

    public void Show(BottomToastContext context)
    {
        title.Text = context.Title;
        message.Text = context.Message;
        message.Object.Active = context.Message != "";
        Appear();
    }

    protected override void End() => Object.Active = false;
}
