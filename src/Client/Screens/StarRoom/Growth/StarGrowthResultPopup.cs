using Orrik.Host;

namespace Velmora;

/// <summary>Parameters of a <see cref="StarGrowthResultPopup"/>.</summary>
public sealed class StarGrowthResultParam : PopupParam
{
    public required CharacterData CharacterData { get; init; }

    /// <summary>How much the note value of the star has increased.</summary>
    public int NoteDelta { get; init; }
    public Action? OnCloseCallback { get; init; }
}

public sealed class StarGrowthResultInitData : PopupInitData<StarGrowthResultParam>;

public sealed class StarGrowthResultLoadingBlock : PopupLoadingBlock<StarGrowthResultParam, StarGrowthResultInitData>;

/// <summary>
/// Celebrates the improvement of a star: her image rises into the light, and her note value counts up. Each subclass
/// shows the result of one kind of improvement.
/// </summary>
[LoadingBlockDefinition(typeof(StarGrowthResultLoadingBlock))]
public abstract partial class StarGrowthResultPopup : CelebrationPopup
{
    /// <summary>Seconds until the image has risen and the values start to count up.</summary>
    const double EffectDelaySeconds = 0.6;

    /// <summary>Seconds until the values have counted up.</summary>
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

    /// <summary>Updates <see cref="ResultWidget"/> and <see cref="DetailsWidget"/>.</summary>
    protected abstract void ShowResult(CharacterData star);

    /// <summary>Starts the animation of further values. Called when the note value starts to count up.</summary>
    protected virtual void PlayAni(CharacterData star) { }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Training_Success);
        var star = Param.CharacterData;
        CharacterDataExtension.ApplyFullImage(figure, star);
        ShowResult(star);
        var notes = star.CharacterBase!.Property;
        noteIcon.Name = notes.GetIcon();
        noteIcon.Color = notes.GetColor();
        noteName.Text = StatMapperExtension.GetDisplayName(notes);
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
