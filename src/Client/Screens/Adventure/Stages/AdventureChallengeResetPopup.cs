using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Offers new attempts at a stage for gems, after the player has used up those of the day.</summary>
[LoadingBlockDefinition(typeof(AdventureChallengeResetPopupLoadingBlock))]
public sealed class AdventureChallengeResetPopup : DataPopup
{
    const string TextKey = "ADVENTURE_RESET_CLEARTIME";

    readonly Label message = Message("", ContentWidth);
    readonly IconLabel priceTag = PriceTag("gem", Theme.Gem, "");

    AdventureChallengeResetPopupInitData Init => (AdventureChallengeResetPopupInitData)InitData!;
    bool HasEnoughPrisms => Init.Player.User.Asset.PrismPoint >= Init.RequirePrism;

    protected override void Build()
    {
        var texts = StringAccessor.Popup.GetPopupString(TextKey);
        var window = PopupCard(
            "retry",
            Title(texts.Title),
            message,
            priceTag,
            Row(
                Theme.Popups.ButtonGap,
                Button(GetNegativeText(texts.NegativeButtonText), width: Theme.Popups.ButtonWidth).OnClick(Close),
                Button(GetPositiveText(texts.PositiveButtonText), ButtonStyles.Primary, Theme.Popups.ButtonWidth)
                    .OnClick(OnClickReset)
            )
        );
        window.Gap = TextGap;
        SetContent(window);
    }

    protected override void OnOpen()
    {
        message.Text = StringAccessor
            .Popup.GetPopupString(TextKey)
            .Text.Fill(Math.Max(0, Init.PlayLimit - Init.PlayCount), Init.PlayLimit, Init.RequirePrism);
        priceTag.Text = $"{Init.RequirePrism}";
        priceTag.TextColor = HasEnoughPrisms ? Theme.TextColor : SKColors.Red;
    }

    protected override void OnClose() => VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);

    void OnClickReset()
    {
        if (HasEnoughPrisms)
            new WebRequest2()
                .setAdventureRecordInitializeCount(Init.SeasonId, Init.StageId, Init.RequirePrism)
                .SendWithReply(this, OnReply, rejectedPopupKey: "PURCHASE_REFUSED");
        else
            OfferPrisms();
    }

    void OnReply(bool isReset)
    {
        if (!isReset)
            return;
        Toast.Instance.ShowBottomToast(
            "ADVENTURE_TRYCOUNT_RESET_TOAST_TITLE".UiLocalize(),
            "ADVENTURE_TRYCOUNT_RESET_TOAST_MSG".UiLocalize()
        );
        Close();
    }

    void OfferPrisms() =>
        NestedTrack.Show(
            NewCommonPopup.CreateTwoEx(
                "LACK_POINT_PRISMPOINT",
                static answer =>
                {
                    if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                        WebRequest2.UI.OpenScene(GameDefine.ENUM_SCENE_SHOP, param: ShopTabType.Prism);
                }
            )
        );
}

public sealed class AdventureChallengeResetPopupParam : PopupParam
{
    public int StageId { get; init; }
}

public sealed class AdventureChallengeResetPopupInitData : PopupInitData
{
    public int SeasonId { get; init; }
    public int StageId { get; init; }
    public int PlayCount { get; init; }
    public int PlayLimit { get; init; }
    public int RequirePrism { get; init; }
}

public sealed class AdventureChallengeResetPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param)
    {
        var stage = (AdventureUserStage)
            userDataManager.AdventureManager.GetStage(((AdventureChallengeResetPopupParam)param!).StageId)!;
        return new AdventureChallengeResetPopupInitData
        {
            SeasonId = stage.SeasonId,
            StageId = stage.StageId,
            PlayCount = stage.AdventureRecord?.PlayCount ?? 0,
            PlayLimit = stage.Row.PlayLimit,
            RequirePrism = tableDataManager.ConfigManager.GetConfigValue("ADVENTURE_RESET_PRISM_TRYCOUNT", 0),
        };
    }
}
