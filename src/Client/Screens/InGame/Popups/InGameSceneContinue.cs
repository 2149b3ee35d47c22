/*
 * Sells a continuation of the song for gems. Initialize reads the price into continueCash, which
 * the balance check, the confirmation and the payment then share. After the player confirms, Pay
 * sends the request, and OnPaid takes the gems locally, revives the play and starts the countdown
 * once the reply is positive.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Shown when no HP are left. The player can pay to continue the song.</summary>
public sealed class InGameSceneContinue : InGameSceneRetryPopup
{
    readonly VL2ButtonDirection continueButton = CreateContinueButton();
    int continueCash;

    IUserPrismPointMapper PrismPointMapper => (IUserPrismPointMapper)Data.UserStatusMapper;

    bool enoughContinueCashCost => PrismPointMapper.CheckPrismPoint(continueCash);

    public override void Initialize(InGameSceneInitData initData)
    {
        base.Initialize(initData);
        FA.LogScreen("Continue");
        // The price is 0 if there is no config mapper.
        int price = initData.ConfigMapper?.GetConfigValue("CONTINUE_INGAME_CASH", 0) ?? 0;
        var priceTag = ShowPrice(price);
        // ShowPrice has to run first, because the balance check reads the continueCash that it
        // sets.
        priceTag.TextColor = GetPriceColor(enoughContinueCashCost);
    }

    public IconLabel ShowPrice(int gems)
    {
        continueCash = gems;
        var price = PriceTag("gem", Theme.Gem, $"{gems:N0}");
        continueButton.Contents!.With(price);
        return price;
    }

    protected override void Build() =>
        SetCard(
            "INGAME_NO_HP",
            null,
            CreateGiveUpButton().OnClick(OnClickedGiveup),
            continueButton.OnClick(OnClickedContinue)
        );

    /// <summary>
    /// Unlike the pause menu, this ignores isAuto and excludes just the Adventure mode.
    /// </summary>
    protected override bool OffersRetry(eInGameMode mode, bool isAuto) => mode != eInGameMode.Adventure;

    void OnClickedContinue()
    {
        if (enoughContinueCashCost)
            WebRequest2.UI.ShowChoice(
                "INGAME_CONTINUE",
                StringAccessor.Popup.GetPopupString("INGAME_CONTINUE").Text.Fill($"{continueCash:N0}"),
                Pay
            );
        else
            WebRequest2.UI.ShowMessage("NOT_ENOUGH_PRISMPOINT");
    }

    void Pay()
    {
        SceneVL2.LogCurrentScreen();
        AppsflyerInstance.OnIngameContinue(continueCash);
        new WebRequest2().continueIngame().SendWithReply(this, OnPaid);
    }

    void OnPaid(bool isPaid)
    {
        // After a rejected payment the popup stays open and no gems are taken, so the player can
        // still choose.
        if (!isPaid)
            return;
        ingameScene.LD!.m_InGameData.IsContinuePlay = true;
        PrismPointMapper.UsePrismPoint(continueCash);
        ingameScene.Resurrect();
        StartCountdown();
    }

    void OnClickedGiveup()
    {
        Config.GameOver();
        Close();
    }
}
