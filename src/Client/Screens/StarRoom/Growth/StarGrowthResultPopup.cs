using Orrik.Host;

namespace Velmora;

/// <summary>A star after she has grown, and how much more her notes are worth.</summary>
public sealed class StarGrowthResultParam : PopupParam
{
    public required CharacterData CharacterData { get; init; }
    public int NoteDelta { get; init; }
    public Action? OnCloseCallback { get; init; }
}

public sealed class StarGrowthResultInitData : PopupInitData<StarGrowthResultParam>;

public sealed class StarGrowthResultLoadingBlock : PopupLoadingBlock<StarGrowthResultParam, StarGrowthResultInitData>;

/// <summary>
/// Celebrates a star who has grown: she rises into the light, and her notes count up. Each way to grow has a word of
/// its own for it.
/// </summary>
[LoadingBlockDefinition(typeof(StarGrowthResultLoadingBlock))]
public abstract partial class StarGrowthResultPopup : CelebrationPopup
{
    /// <summary>She has risen, and what counts begins to count.</summary>
    const double EffectDelaySeconds = 0.6;
    const double EffectSeconds = 1;

    StarGrowthResultParam Param => ((StarGrowthResultInitData)InitData!).Param;

    protected static T Create<T>(CharacterData star, int noteDelta, Action? closed)
        where T : StarGrowthResultPopup =>
        CreatePopup<T>(
            new StarGrowthResultParam
            {
                CharacterData = star,
                NoteDelta = noteDelta,
                OnCloseCallback = closed,
            }
        );

    /// <summary>Writes the word over her.</summary>
    protected abstract void ShowResult(CharacterData star);

    /// <summary>What else counts up with her notes.</summary>
    protected virtual void PlayAni(CharacterData star) { }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Training_Success);
        var star = Param.CharacterData;
        CharacterDataExtension.ApplyFullImage(figure, star);
        ShowResult(star);
        var notes = star.CharacterBase!.Property;
        (noteIcon.Name, noteIcon.Color, noteName.Text) = (
            notes.GetIcon(),
            notes.GetColor(),
            StatMapperExtension.GetDisplayName(notes)
        );
        noteValue.SetValue(star.GetNote() - Param.NoteDelta);
        noteIncrease.Text = $"+{Param.NoteDelta:N0}";
        noteIncrease.Object.Active = Param.NoteDelta > 0;
        Run(Celebrate());
    }

    protected override void OnClose()
    {
        if (InitData != null)
            Param.OnCloseCallback?.Invoke();
    }

    IEnumerator<object?> Celebrate()
    {
        yield return Wait.Seconds(EffectDelaySeconds);
        noteValue.Play(Param.CharacterData.GetNote());
        PlayAni(Param.CharacterData);
        yield return Wait.Seconds(EffectSeconds);
        yield return CloseAfterDelay();
    }
}
