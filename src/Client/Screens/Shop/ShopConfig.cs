using Orrik.Host;

namespace Velmora;

/// <summary>
/// Base class of the shops. Plays their music and updates the prices when a sale starts or ends, or when the player's
/// balance changes.
/// </summary>
public abstract class ShopConfig : SceneVL2Config
{
    /// <summary>
    /// Calls an action once per second, which updates everything on the screen that depends on the time.
    /// </summary>
    internal static IEnumerator<object?> RunEverySecond(Action action)
    {
        while (true)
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

    /// <summary>
    /// Updates all prices and buttons. Called once per second, and whenever the player's balance changes.
    /// </summary>
    protected abstract void ShowPrices();
}
