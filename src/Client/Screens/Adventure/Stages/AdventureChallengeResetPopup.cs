using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Offers new tries for a stage that has none left today.</summary>
[LoadingBlockDefinition(typeof(AdventureChallengeResetPopupLoadingBlock))]
public sealed class AdventureChallengeResetPopup : DataPopup
{
    const string Words = "ADVENTURE_RESET_CLEARTIME";

    readonly Label comment = Message("", InnerWidth);
    readonly Mark price = PriceTag("gem", Theme.Gem, "");

    AdventureChallengeResetPopupInitData Init => (AdventureChallengeResetPopupInitData)InitData!;
    bool IsEnough => Init.Player.User.Asset.PrismPoint >= Init.RequirePrism;

    protected override void Build()
    {
        var words = StringAccessor.Popup.GetPopupString(Words);
        var window = PopupCard(
            "retry",
            Title(words.Title),
            comment,
            price,
            Row(
                Theme.Popups.ButtonGap,
                Button(Negative(words.NegativeButtonText), width: Theme.Popups.ButtonWidth).Then(Close),
                Button(Positive(words.PositiveButtonText), Look.Go, Theme.Popups.ButtonWidth).Then(OnClickReset)
            )
        );
        window.Gap = TextDown;
        Dress(window);
    }

    protected override void OnOpen()
    {
        comment.Text = StringAccessor
            .Popup.GetPopupString(Words)
            .Text.Fill(Math.Max(0, Init.PlayLimit - Init.PlayCount), Init.PlayLimit, Init.RequirePrism);
        price.Text = $"{Init.RequirePrism}";
        price.Ink = IsEnough ? Theme.Ink : SKColors.Red;
    }

    protected override void OnClose() => VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);

    void OnClickReset()
    {
        if (!IsEnough)
        {
            NestedTrack.Show(
                NewCommonPopup.CreateTwoEx(
                    "LACK_POINT_PRISMPOINT",
                    static answer =>
                    {
                        if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                            WebRequest2.Front.OpenScene(GameDefine.ENUM_SCENE_SHOP, param: ShopTabType.Prism);
                    }
                )
            );
            return;
        }
        new WebRequest2()
            .setAdventureRecordInitializeCount(Init.SeasonId, Init.StageId, Init.RequirePrism)
            .Ask(
                this,
                isReset =>
                {
                    if (!isReset)
                        return;
                    Toast.Instance.ShowBottomToast(
                        "ADVENTURE_TRYCOUNT_RESET_TOAST_TITLE".UiLocalize(),
                        "ADVENTURE_TRYCOUNT_RESET_TOAST_MSG".UiLocalize()
                    );
                    Close();
                },
                refusal: "PURCHASE_REFUSED"
            );
    }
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
