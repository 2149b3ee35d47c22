using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.StageClearSceneConfig;

namespace Velmora;

/// <summary>A view that is one step of a sequence.</summary>
public interface ISequenceView
{
    /// <summary>Called by the view when it has ended.</summary>
    Action? endEvent { get; }

    void OnSequenceStart(Action ended);
    void OnSequencePrev();
    void OnSequenceNext();
}

/// <summary>Base class of the result pages. Both arrows only report that the page has ended.</summary>
public abstract class StageClearScenePageBase : SceneVL2Page, ISequenceView
{
    const double FastForwardScale = 100;

    /// <summary>The type of this page.</summary>
    public virtual StageClearPageType CurrentPage => StageClearPageType.MAX;
    public Action? endEvent { get; private set; }

    /// <summary>Whether any key or touch fast-forwards the rest of the animation.</summary>
    public bool IsCanSkip { get; protected set; }

    /// <summary>
    /// Whether the animation has started or already ended. It is not repeated when the player returns to the page.
    /// </summary>
    protected bool HasAnimationStarted { get; private set; }

    public void OnSequenceStart(Action ended)
    {
        endEvent = ended;
        if (HasAnimationStarted)
            return;
        HasAnimationStarted = true;
        StartAnimation();
    }

    public virtual void OnSequencePrev() => endEvent?.Invoke();

    public virtual void OnSequenceNext() => endEvent?.Invoke();

    /// <summary>Measures all texts in advance, so that this doesn't disturb the animation.</summary>
    public override void OnBind()
    {
        double start = Clock.RealTime;
        foreach (var label in Object.FindAllInChildren<Label>(includeInactive: true))
            _ = label.TextSize;
        Debug.Log($"Elapsed Time of FontRequest : {Clock.RealTime - start}");
    }

    /// <summary>Starts the animation. Called when the page reaches the center for the first time.</summary>
    protected abstract void StartAnimation();

    /// <summary>Returns to the normal speed when the animation has ended.</summary>
    protected void StopFastForward()
    {
        IsCanSkip = false;
        Clock.Scale = 1;
    }

    protected override void Frame()
    {
        if (!IsCanSkip || !Keys.Any)
            return;
        IsCanSkip = false;
        Clock.Scale = FastForwardScale;
    }
}

/// <summary>Base class of the data that a result page receives.</summary>
public class PageInitData(StageClearSceneConfig parent) : SceneVL2Page.InitDataBase
{
    public StageClearSceneConfig Parent => parent;

    /// <summary>The results of the play, together with the tables and the player's data.</summary>
    public StageClearSceneInitData Mappers => parent.InitData;
    public StageClearSceneParam Play => Mappers.Play;
    public StageKey StageKey => Mappers.StageKey;
}
