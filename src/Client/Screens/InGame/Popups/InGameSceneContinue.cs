using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>The HP are gone, and the player may pay to go on.</summary>
public sealed class InGameSceneContinue : InGameSceneRetryPopup
{
    readonly VL2ButtonDirection goOnButton = GoOnButton();
    int continueCash;

    IUserPrismPointMapper Purse => (IUserPrismPointMapper)Data.UserStatusMapper;

    bool enoughContinueCashCost => Purse.CheckPrismPoint(continueCash);

    public override void Initialize(InGameSceneInitData initData)
    {
        base.Initialize(initData);
        FA.LogScreen("Continue");
        ShowPrice(initData.ConfigMapper?.GetConfigValue("CONTINUE_INGAME_CASH", 0) ?? 0).Ink = InkFor(
            enoughContinueCashCost
        );
    }

    public Mark ShowPrice(int gems)
    {
        continueCash = gems;
        var price = PriceTag("gem", Theme.Gem, $"{gems:N0}");
        goOnButton.Contents!.With(price);
        return price;
    }

    protected override void Build() =>
        Stand("INGAME_NO_HP", null, GiveUpButton().Then(OnClickedGiveup), goOnButton.Then(OnClickedContinue));

    protected override bool OffersRetry(eInGameMode mode, bool isAuto) => mode != eInGameMode.Adventure;

    void OnClickedContinue()
    {
        if (enoughContinueCashCost)
            WebRequest2.Front.ShowChoice(
                "INGAME_CONTINUE",
                StringAccessor.Popup.GetPopupString("INGAME_CONTINUE").Text.Fill($"{continueCash:N0}"),
                Pay
            );
        else
            WebRequest2.Front.ShowMessage("NOT_ENOUGH_PRISMPOINT");
    }

    void Pay()
    {
        SceneVL2.LogCurrentScreen();
        AppsflyerInstance.OnIngameContinue(continueCash);
        new WebRequest2().continueIngame().Ask(this, GoOn);
    }

    void GoOn(bool isPaid)
    {
        if (!isPaid)
            return;
        ingameScene.LD!.m_InGameData.IsContinuePlay = true;
        Purse.UsePrismPoint(continueCash);
        ingameScene.Resurrect();
        CountDown();
    }

    void OnClickedGiveup()
    {
        Config.GameOver();
        Close();
    }
}
