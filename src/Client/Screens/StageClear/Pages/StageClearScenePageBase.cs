using Orrik.Host;
using Velmora.Data;
using static Velmora.StageClearSceneConfig;

namespace Velmora;

/// <summary>A page that takes its turn in a sequence.</summary>
public interface ISequenceView
{
    /// <summary>To call when its part is over.</summary>
    Action? endEvent { get; }

    void OnSequenceStart(Action endEvent);
    void OnSequencePrev();
    void OnSequenceNext();
}

/// <summary>One page of a result. Both arrows only tell that it is done.</summary>
public abstract class StageClearScenePageBase : SceneVL2Page, ISequenceView
{
    const double FastForwardScale = 100;

    public virtual StageClearPageType CurrentPage => StageClearPageType.MAX;
    public Action? endEvent { get; private set; }

    /// <summary>A touch hurries what is left of its show.</summary>
    public bool IsCanSkip { get; protected set; }

    /// <summary>Its show has begun, or is over: brought back to the middle, it stands as it was left.</summary>
    protected bool HasAnimationStarted { get; private set; }

    public void OnSequenceStart(Action endEvent)
    {
        this.endEvent = endEvent;
        if (HasAnimationStarted)
            return;
        HasAnimationStarted = true;
        StartAnimation();
    }

    public virtual void OnSequencePrev() => endEvent?.Invoke();

    public virtual void OnSequenceNext() => endEvent?.Invoke();

    /// <summary>Lays its words out before they are seen.</summary>
    public override void OnBind()
    {
        double start = Clock.RealTime;
        foreach (var label in Object.FindAllInChildren<Label>(includeInactive: true))
            _ = label.TextSize;
        Orrik.Foundation.Debug.Log($"Elapsed Time of FontRequest : {Clock.RealTime - start}");
    }

    /// <summary>It stands in the middle for the first time.</summary>
    protected abstract void StartAnimation();

    /// <summary>The rest comes at its own pace.</summary>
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

/// <summary>What a page is told.</summary>
public class PageInitData(StageClearSceneConfig parent) : SceneVL2Page.InitDataBase
{
    public StageClearSceneConfig Parent => parent;

    /// <summary>The whole play, with tables and player.</summary>
    public StageClearSceneInitData Mappers => parent.InitData;
    public StageClearSceneParam Play => Mappers.Play;
    public StageKey StageKey => Mappers.StageKey;
}

/// <summary>What a star of the deck did in a play, and what she learned; nothing for an empty slot.</summary>
public sealed record CharacterResultData(
    CharacterData? CharacterData = null,
    int ClearScore = 0,
    AddExpToCharacterResult? ChangedCharacterExp = null
);
