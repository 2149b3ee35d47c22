using Orrik.Host;

namespace Velmora;

/// <summary>
/// What all shops have in common: their music, and prices that follow the sales and the player's purse.
/// </summary>
public abstract class ShopConfig : SceneVL2Config
{
    /// <summary>Looks once a second what has changed, for all that is shown at once.</summary>
    internal static IEnumerator<object?> RunEverySecond(Action action)
    {
        for (; ; )
        {
            yield return Wait.RealSeconds(1);
            action();
        }
    }

    public override void OnStart()
    {
        base.OnStart();
        OnDemandPreviewBGMPlayer.StopPreviewBGM();
        VL2AudioPlayer.PlayBGM(eSoundList.BGM_Shop, VL2MusicChannelType.OutgameBgm1);
        SceneVL2!.InitData!.Player.User.Observe(
            this,
            (_, _, _) => ShowPrices(),
            "PrismPoint",
            "ChargedCash",
            "Gold",
            "PeakPoint"
        );
        Run(RunEverySecond(ShowPrices));
    }

    public override void OnStop()
    {
        VL2AudioPlayer.StopOutgameBGM();
        base.OnStop();
    }

    /// <summary>A sale has ended or begun, something was bought, or the player has more or less than before.</summary>
    protected abstract void ShowPrices();
}
