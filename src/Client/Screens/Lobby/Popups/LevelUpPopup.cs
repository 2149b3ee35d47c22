using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Celebrates a new level, and closes by itself.</summary>
[LoadingBlockDefinition(typeof(LevelUpPopupLoadingBlock))]
public sealed partial class LevelUpPopup : CelebrationPopup
{
    const double FillAfter = 0.5;
    const double FillSeconds = 1;

    public static LevelUpPopup Create(int level) => CreatePopup<LevelUpPopup>(new LevelUpPopupParam { Level = level });

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Training_Success);
        var data = (LevelUpPopupInitData)InitData!;
        int left = data.UserStatusMapper.RemainExp;
        Level.Text = LevelText.Number(data.Level);
        RemainExp.Object.Active = left > 0;
        RemainExp.Text = "STR_EXP_TO_NEXT_LEVEL".UiLocalize($"{left:N0}");
        Run(Celebrate(data.UserStatusMapper.ExpRatio));
    }

    IEnumerator<object?> Celebrate(float share)
    {
        yield return Wait.Seconds(FillAfter);
        for (double passed = 0; passed < FillSeconds; passed += Clock.Delta)
        {
            ExpBar.Value = share * (float)(passed / FillSeconds);
            yield return null;
        }
        ExpBar.Value = share;
        yield return CloseLater();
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
