using Orrik.Host;

namespace Velmora;

/// <summary>
/// A page of the casting scene. Animations can play when it opens and closes; until they end, input is locked.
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
    /// All pages. Those whose names begin with "Casting" are nested in the page of the star castings, which itself is
    /// <see cref="Max"/>.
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

    /// <summary>Animation that plays when the page is shown. If null, the page appears at once.</summary>
    public Clip? OpenClip { get; set; }

    /// <summary>Animation that plays before the page is hidden. If null, the page disappears at once.</summary>
    public Clip? CloseClip { get; set; }

    protected CastingSceneConfig_N? parentSceneConfig => sceneConfig as CastingSceneConfig_N;

    /// <summary>Data of the casting scene, or null if the page is not part of that scene.</summary>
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

    /// <summary>Initializes the page. Called once when the scene starts, after its data has been loaded.</summary>
    public virtual void Initialize() { }

    /// <summary>Updates the page after a casting, or when its tab is selected.</summary>
    public virtual void Refresh() { }

    /// <summary>
    /// Handles the back key. Returns false if the page has no previous step, so that the key leaves the scene.
    /// </summary>
    public virtual bool OnBack() => false;

    /// <summary>Adds the contents of the page, which slide in each time the page is shown.</summary>
    protected void SetContent(Widget contents)
    {
        Object.With(contents);
        OpenClip = new Clip(Intro, 0.25)
            .Fade(contents, 0, 1, Ease.OutQuad)
            .Slide(contents, new(60, 0), default)
            .AtEnd(IntroEnd);
    }

    /// <summary>Called when the page has become visible, before its opening animation.</summary>
    protected virtual void OnShow() { }

    /// <summary>Called when the page has been hidden, after its closing animation.</summary>
    protected virtual void OnHide() { }

    /// <summary>Called after the opening animation, when the page accepts input.</summary>
    protected virtual void OnFinishIntroAni() { }

    /// <summary>Called after <see cref="OnHide"/>, when input is no longer locked.</summary>
    protected virtual void OnFinishOutroAni() { }
}
