using Orrik.Host;

namespace Velmora;

/// <summary>
/// A page of the castings. It may come and go with a clip; until that has ended nothing can be touched.
/// </summary>
public abstract class CastingPageBase : SceneVL2Page, IAnimationEventTarget
{
    const string Intro = "INTRO";
    const string Outro = "OUTRO";
    const string IntroEnd = "INTRO_END";
    const string OutroEnd = "OUTRO_END";

    AnimationPlayer? ani;
    InputLock? inputLock;

    /// <summary>
    /// The pages for stars, then the other two; <see cref="Max"/> is the room of all pages for stars.
    /// </summary>
    public enum PageType
    {
        Casting_Lobby,
        Casting_Legend,
        Casting_PickUp,
        Casting_Super,
        Casting_Normal,
        Casting_Type,
        Scout,
        Staff,
        Max,
    }

    public PageType CurrentPageType { get; protected init; } = PageType.Max;

    /// <summary>How it comes and goes; at once without one.</summary>
    public Clip? OpenClip { get; set; }
    public Clip? CloseClip { get; set; }

    protected CastingSceneConfig_N? parentSceneConfig => sceneConfig as CastingSceneConfig_N;

    /// <summary>Null on any other screen.</summary>
    protected CastingSceneInitData? initData => parentSceneConfig?.initData;

    public override void Bind(SceneVL2BindConfig config)
    {
        if (OpenClip != null || CloseClip != null)
        {
            ani = Object.GetOrAdd<AnimationPlayer>();
            if (OpenClip != null)
                ani.Add(Intro, OpenClip);
            if (CloseClip != null)
                ani.Add(Outro, CloseClip);
            ani.RequireEvent(IntroEnd, Intro);
            ani.RequireEvent(OutroEnd, Outro);
        }
        base.Bind(config);
    }

    public override void Show()
    {
        if (Object.Active)
            return;
        base.Show();
        inputLock = InputLock.Acquire(this);
        OnShow();
        if (OpenClip != null && Object.ActiveInHierarchy)
            ani!.Play(Intro);
        else
            OnAnimationEventImpl(IntroEnd);
    }

    public override void Hide()
    {
        if (!Object.Active)
            return;
        inputLock = InputLock.Acquire(this);
        if (CloseClip != null && Object.ActiveInHierarchy)
            ani!.Play(Outro);
        else
            OnAnimationEventImpl(OutroEnd);
    }

    public virtual void OnAnimationEventImpl(string text)
    {
        if (text == IntroEnd)
        {
            inputLock?.Dispose();
            OnFinishIntroAni();
        }
        else if (text == OutroEnd)
        {
            base.Hide();
            OnHide();
            inputLock?.Dispose();
            OnFinishOutroAni();
        }
    }

    /// <summary>Once, when the scene starts; its data is there.</summary>
    public virtual void Initialize() { }

    /// <summary>Draws itself anew, after a casting.</summary>
    public virtual void Refresh() { }

    /// <summary>True when the back key led a step back inside the page.</summary>
    public virtual bool OnBack() => false;

    /// <summary>Puts all of this on the page, and lets it slide in whenever the page comes.</summary>
    protected void SetContent(Widget contents)
    {
        Object.With(contents);
        OpenClip = new Clip(Intro, 0.25)
            .Fade(contents, 0, 1, Ease.OutQuad)
            .Slide(contents, new(60, 0), default)
            .AtEnd(IntroEnd);
    }

    // It is there, before its clip; and gone, after it.
    protected virtual void OnShow() { }

    protected virtual void OnHide() { }

    protected virtual void OnFinishIntroAni() { }

    protected virtual void OnFinishOutroAni() { }
}
