using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Base class of popups from which the player can pay to start the song again, or continue it after a countdown.
/// </summary>
public abstract partial class InGameSceneRetryPopup : InGameScenePopup
{
    RetryPayment payment = RetryPayment.Get(StageModeType.Quick);
    int retryStamina;
    IconLabel retryPrice = null!;

    /// <summary>Whether the countdown is running, after which the song continues.</summary>
    public bool IsCounting { get; private set; }

    protected InGameSceneInitData Data { get; private set; } = null!;
    protected InGameSceneConfig Config => ingameScene.LD!.m_SceneConfig;

    bool enoughRetryStaminaCost => payment.GetBalance(Data.UserStatusMapper) >= retryStamina;

    /// <summary>Returns whether the popup has a button to start the song again.</summary>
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
        this.payment = payment;
        this.retryStamina = retryStamina;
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
            ConfirmRestart();
        else
            OfferRefill();
    }

    void ConfirmRestart()
    {
        string text = StringAccessor.Popup.GetPopupString(payment.ConfirmationKey).Text.Fill($"{retryStamina:N0}");
        WebRequest2.UI.ShowChoice(payment.ConfirmationKey, text, Restart);
    }

    /// <summary>Explains that the balance is too low and, if possible, lets the player refill it.</summary>
    void OfferRefill()
    {
        if (payment.PackageId == 0)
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
    /// Pays for a new play and opens it, which closes this popup. If the server rejects that, the buttons still work.
    /// </summary>
    protected virtual void Restart() => Config.Restart();

    protected virtual void OnNoMoreRetry() => WebRequest2.UI.ShowMessage("GRANPRIX_RANKING_NOMORE_RETRY");

    /// <summary>Hides the card, and continues the song after a countdown.</summary>
    protected void StartCountdown()
    {
        IsCounting = true;
        Run(HideCard(card));
        resumeCount.Play(() =>
        {
            ingameScene.OnContinue();
            CloseAndDestroy();
        });
    }

    /// <summary>Returns the text color of a price, which is red if the player can't afford it.</summary>
    protected static SKColor GetPriceColor(bool isEnough) => isEnough ? Theme.TextColor : Theme.TextColors.Red;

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
