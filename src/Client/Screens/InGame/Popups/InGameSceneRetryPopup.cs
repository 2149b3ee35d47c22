using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>A card from which the song can begin again, for its price, or go on after a countdown.</summary>
public abstract partial class InGameSceneRetryPopup : InGameScenePopup
{
    RetryPayment payment = RetryPayment.Get(StageModeType.Quick);
    int retryStamina;
    IconLabel retryPrice = null!;

    /// <summary>3, 2, 1: the song is about to go on.</summary>
    public bool IsCounting { get; private set; }

    protected InGameSceneInitData Data { get; private set; } = null!;
    protected InGameSceneConfig Config => ingameScene.LD!.m_SceneConfig;

    bool enoughRetryStaminaCost => payment.GetBalance(Data.UserStatusMapper) >= retryStamina;

    /// <summary>Whether this card offers it at all.</summary>
    protected abstract bool OffersRetry(eInGameMode mode, bool isAuto);

    public override void Initialize(InGameSceneInitData initData)
    {
        Data = initData;
        var play = ingameScene.LD!;
        Show(
            initData.CurrentStage,
            play.Score,
            RetryPayment.Get(play.StageMode),
            initData.UserStage.RequiredTicketCount
        );
        retryButton.Object.Active = OffersRetry(play.m_InGameData.inGameMode, play.IsAutoPlay);
        UpdateStaminaStatus();
    }

    public void Show(ICommonStageBase stage, int score, RetryPayment payment, int retryStamina)
    {
        (this.payment, this.retryStamina) = (payment, retryStamina);
        if (stage.Song is { } song)
            songFrame.Initialize(song, stage.Difficulty, stage.Level);
        scoreLabel.Text = $"{score:N0}";
        retryButton.Contents!.With(retryPrice = PriceTag(payment.Icon, payment.Color, $"{retryStamina:N0}"));
    }

    protected void OnClickRetry()
    {
        if (!Config.CanRetry())
            OnNoMoreRetry();
        else if (enoughRetryStaminaCost)
            WebRequest2.UI.ShowChoice(
                payment.ConfirmationKey,
                StringAccessor.Popup.GetPopupString(payment.ConfirmationKey).Text.Fill($"{retryStamina:N0}"),
                Restart
            );
        else if (payment.PackageId == 0)
            WebRequest2.UI.ShowMessage(payment.ShortageKey);
        else if (RefillPackage is { } refill && !refill.CanBuyPackage())
            WebRequest2.UI.ShowMessage("OVER_PURCHASE_LIMIT");
        else
            WebRequest2.UI.OpenPopup(
                "BuyStaminaPopup",
                new BuyStaminaPopupParam
                {
                    PopupStringKey = payment.ShortageKey,
                    StaminaPackageId = payment.PackageId,
                    ResultCallback = UpdateStaminaStatus,
                }
            );
    }

    /// <summary>
    /// The play is left for a new one, which closes the card. If the server refuses, its buttons still work.
    /// </summary>
    protected virtual void Restart() => Config.Restart();

    protected virtual void OnNoMoreRetry() => WebRequest2.UI.ShowMessage("GRANPRIX_RANKING_NOMORE_RETRY");

    /// <summary>The card makes room for 3, 2, 1. Then the song goes on.</summary>
    protected void StartCountdown()
    {
        IsCounting = true;
        card.Object.Active = false;
        HideOverlay();
        resumeCount.Play(() =>
        {
            ingameScene.OnContinue();
            CloseAndDestroy();
        });
    }

    /// <summary>What the player can't pay is red.</summary>
    protected static SKColor GetPriceColor(bool isEnough) => isEnough ? Theme.TextColor : Theme.ErrorColor;

    ShopItemData? RefillPackage =>
        Data
            .UserShopMapper?.CreateShopItemDataList(ShopTabType.Stamina)
            .FirstOrDefault(item => item.PackageBase?.PackageId == payment.PackageId);

    void UpdateStaminaStatus()
    {
        if (IsAlive && retryButton.Object.Active)
            retryPrice.TextColor = GetPriceColor(enoughRetryStaminaCost);
    }
}
