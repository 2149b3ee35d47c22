using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Celebrates a new level. The popup closes by itself.</summary>
[LoadingBlockDefinition(typeof(LevelUpPopupLoadingBlock))]
public sealed partial class LevelUpPopup : CelebrationPopup
{
    const double DropDelaySeconds = 0.1;
    const double DropSeconds = 0.4;
    const double FillDelaySeconds = 0.5;
    const double FillSeconds = 1;

    public static LevelUpPopup Create(int level) => CreatePopup<LevelUpPopup>(new LevelUpPopupParam { Level = level });

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Training_Success);
        var data = (LevelUpPopupInitData)InitData!;
        int remainingExp = data.UserStatusMapper.RemainExp;
        Level.Text = LevelText.FormatNumber(data.Level);
        Level.Object.GetOrAdd<ScaleTween>().Play(new(2.4f), new(1), DropSeconds, DropDelaySeconds, Ease.OutBounce);
        RemainExp.Object.Active = remainingExp > 0;
        RemainExp.Text = "STR_EXP_TO_NEXT_LEVEL".UiLocalize($"{remainingExp:N0}");
        Run(Celebrate(data.UserStatusMapper.ExpRatio));
    }

    IEnumerator<object?> Celebrate(float expRatio)
    {
        yield return Wait.Seconds(FillDelaySeconds);
        for (double elapsed = 0; elapsed < FillSeconds; elapsed += Clock.DeltaTime)
        {
            ExpBar.Value = expRatio * (float)(elapsed / FillSeconds);
            yield return null;
        }
        ExpBar.Value = expRatio;
        yield return CloseAfterDelay();
    }
}

public sealed class LevelUpPopupInitData : PopupInitData
{
    public int Level { get; init; }
    public required IUserStatusMapper UserStatusMapper { get; init; }
}

public sealed class LevelUpPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) =>
        new LevelUpPopupInitData { Level = ((LevelUpPopupParam)param!).Level, UserStatusMapper = userDataManager.User };
}
