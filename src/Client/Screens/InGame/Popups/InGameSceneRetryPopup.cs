using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>A card from which the song can begin again, for its price, or go on after a countdown.</summary>
public abstract partial class InGameSceneRetryPopup : InGameScenePopup
{
    RetryRule rule = RetryRule.Of(StageModeType.Quick);
    int retryStamina;
    Mark retryPrice = null!;

    /// <summary>3, 2, 1: the song is about to go on.</summary>
    public bool IsCounting { get; private set; }

    protected InGameSceneInitData Data { get; private set; } = null!;
    protected InGameSceneConfig Config => ingameScene.LD!.m_SceneConfig;

    bool enoughRetryStaminaCost => rule.Balance(Data.UserStatusMapper) >= retryStamina;

    /// <summary>Whether this card offers it at all.</summary>
    protected abstract bool OffersRetry(eInGameMode mode, bool isAuto);

    public override void Initialize(InGameSceneInitData initData)
    {
        Data = initData;
        var play = ingameScene.LD!;
        Show(initData.CurrentStage, play.Score, RetryRule.Of(play.StageMode), initData.UserStage.RequiredTicketCount);
        retryButton.Object.Active = OffersRetry(play.m_InGameData.inGameMode, play.IsAutoPlay);
        UpdateStaminaStatus();
    }

    public void Show(ICommonStageBase stage, int score, RetryRule rule, int retryStamina)
    {
        (this.rule, this.retryStamina) = (rule, retryStamina);
        if (stage.Song is { } song)
            songFrame.Initialize(song, stage.Difficulty, stage.Level);
        scoreLabel.Text = $"{score:N0}";
        retryButton.Contents!.With(retryPrice = PriceTag(rule.Icon, rule.Color, $"{retryStamina:N0}"));
    }

    protected void OnClickRetry()
    {
        if (!Config.CanRetry())
            OnNoMoreRetry();
        else if (enoughRetryStaminaCost)
            WebRequest2.Front.ShowChoice(
                rule.Question,
                StringAccessor.Popup.GetPopupString(rule.Question).Text.Fill($"{retryStamina:N0}"),
                Restart
            );
        else if (rule.PackageId == 0)
            WebRequest2.Front.ShowMessage(rule.TooLittle);
        else if (Refill is { } refill && !refill.CanBuyPackage())
            WebRequest2.Front.ShowMessage("OVER_PURCHASE_LIMIT");
        else
            WebRequest2.Front.OpenPopup(
                "BuyStaminaPopup",
                new BuyStaminaPopupParam
                {
                    PopupStringKey = rule.TooLittle,
                    StaminaPackageId = rule.PackageId,
                    ResultCallback = UpdateStaminaStatus,
                }
            );
    }

    /// <summary>
    /// The play is left for a new one, which closes the card. If the server refuses, its buttons still work.
    /// </summary>
    protected virtual void Restart() => Config.Restart();

    protected virtual void OnNoMoreRetry() => WebRequest2.Front.ShowMessage("GRANPRIX_RANKING_NOMORE_RETRY");

    /// <summary>The card makes room for 3, 2, 1. Then the song goes on.</summary>
    protected void CountDown()
    {
        IsCounting = true;
        pauseUI.Object.Active = false;
        LiftVeil();
        resumeCount.Play(() =>
        {
            ingameScene.OnContinue();
            CloseAndDestroy();
        });
    }

    /// <summary>What the player can't pay is red.</summary>
    protected static SKColor InkFor(bool isEnough) => isEnough ? Theme.Ink : Theme.Bad;

    ShopItemData? Refill =>
        Data
            .UserShopMapper?.CreateShopItemDataList(ShopTabType.Stamina)
            .FirstOrDefault(item => item.PackageBase?.PackageId == rule.PackageId);

    void UpdateStaminaStatus()
    {
        if (Alive && retryButton.Object.Active)
            retryPrice.Ink = InkFor(enoughRetryStaminaCost);
    }
}
