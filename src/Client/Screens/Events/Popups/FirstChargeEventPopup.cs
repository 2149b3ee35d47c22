using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows the rewards for the first purchase of gems. The player can go to the shop, and claim the rewards afterwards.
/// </summary>
[LoadingBlockDefinition(typeof(FirstChargeEventPopupLoadingBlock))]
public sealed class FirstChargeEventPopup : DataPopup
{
    const float Width = 1280;
    const float Height = 720;
    const float FooterHeight = 320;
    const float RewardSize = 120;
    const float ButtonWidth = 300;
    const float Padding = 44;

    static readonly SKColor footerColor = Theme.Rgb(0x4a1260);
    static readonly Gradient footerFill = new(
        180,
        (0, footerColor.WithAlpha(0)),
        (0.45f, footerColor.WithAlpha(0xb8)),
        (1, footerColor.WithAlpha(0xf0))
    );

    readonly EventImage bgTexture = new()
    {
        Width = Width,
        Height = Height,
        Radius = Theme.Popups.SheetRadius,
    };
    readonly RewardRow gridReward = new(RewardSize) { TileFill = SKColors.White };
    VL2ButtonDirection btnReward = null!;
    VL2ButtonDirection btnCharge = null!;

    FirstChargeEventPopupParam Data => ((FirstChargeEventPopupInitData)InitData!).Param;

    /// <summary>The offer, or null if the server has not sent one.</summary>
    FirstPaymentResponse? Offer => InitData!.Player.EventManager.GetFirstPaymentEvent();

    public void OnClickMoceScene() => Price.GoToShop(ShopTabType.Prism);

    /// <summary>
    /// Claims the rewards. The buttons only disappear if this was successful, so the player can try again.
    /// </summary>
    public void OnClickClaimEventReward() =>
        new WebRequest2()
            .sendMailFirstPaymentReward()
            .getMailCount()
            .SendWithReply(
                this,
                isGranted =>
                {
                    if (!isGranted || Offer is not { } offer)
                        return;
                    offer.Flag = RewardStatus.Claimed;
                    btnCharge.Object.Active = false;
                    btnReward.Object.Active = false;
                    foreach (var reward in offer.RewardList)
                    {
                        if (reward.Type == RewardType.RT_SONG)
                            NestedTrack.Show<SongUnlockPopup>(new SongUnlockPopupParam { SongId = reward.Id });
                        else
                            NestedTrack.ShowRewards([reward]);
                    }
                    Data.EventStatusChangeListener?.Invoke();
                }
            );

    protected override void Build()
    {
        btnCharge = Button("EVENT_SHOP".UiLocalize(), width: ButtonWidth, icon: "bag").OnClick(OnClickMoceScene);
        btnReward = Button("MISSION_CLAIM".UiLocalize(), ButtonStyles.Primary, ButtonWidth)
            .OnClick(OnClickClaimEventReward);
        var card = new Shape(Width, Height, Theme.Sky.Night, Theme.Popups.SheetRadius)
        {
            Shadows = [Theme.Popups.SheetShadow],
        }.With(
            bgTexture,
            new Shape(Width, FooterHeight, footerFill, Theme.Popups.SheetRadius)
            {
                RoundedCorners = Corners.Bottom,
            }.AnchoredInParent(bottom: 0),
            Column(
                    16,
                    new Label("EVENT_FIRST_PURCHASE".UiLocalize())
                    {
                        Size = Theme.FontSizes.Message,
                        Color = SKColors.White,
                        Shadow = (Theme.Night, 0, 3, 14),
                    },
                    gridReward
                )
                .AlignStart()
                .AnchoredInParent(left: Padding, bottom: Padding),
            Column(18, btnCharge, btnReward).AnchoredInParent(right: Padding, bottom: Padding)
        );
        CloseButton(card).OnClick(Close);
        SetContent(card);
    }

    protected override void OnOpen()
    {
        bgTexture.SetTexture(Data.BackgroundTexture);
        if (Offer is not { } offer)
        {
            Close();
            return;
        }
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        if (offer.Flag == RewardStatus.Earned)
            btnReward.SetEnabled(true);
        else
            btnReward.SetLock();
        gridReward.Show(offer.RewardList);
    }

    protected override void OnClose() { }
}

public sealed class FirstChargeEventPopupInitData : PopupInitData<FirstChargeEventPopupParam>;

public sealed class FirstChargeEventPopupLoadingBlock
    : PopupLoadingBlock<FirstChargeEventPopupParam, FirstChargeEventPopupInitData>;
