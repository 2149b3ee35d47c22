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
    public StageClearPageType CurrentPage { get; init; } = StageClearPageType.MAX;
    public Action? endEvent { get; private set; }

    public virtual void OnSequenceStart(Action endEvent) => this.endEvent = endEvent;
    public virtual void OnSequencePrev() => endEvent?.Invoke();
    public virtual void OnSequenceNext() => endEvent?.Invoke();
}

/// <summary>What every page knows.</summary>
public abstract class PageInitData : SceneVL2Page.InitDataBase
{
    public required StageClearSceneConfig Parent { get; init; }

    /// <summary>The whole play, with tables and player.</summary>
    public StageClearSceneInitData Mappers => Parent.InitData;
    public StageKey StageKey => Mappers.StageKey;
}

/// <summary>What a star of the deck did in a play, and what she learned; nothing for an empty slot.</summary>
public sealed record CharacterResultData(CharacterData? CharacterData = null, int ClearScore = 0, AddExpToCharacterResult? ChangedCharacterExp = null);
