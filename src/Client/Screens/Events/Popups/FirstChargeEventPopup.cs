using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The gifts for a first purchase of gems: it leads to the shop, and gives them once something was bought.
/// </summary>
[LoadingBlockDefinition(typeof(FirstChargeEventPopupLoadingBlock))]
public sealed class FirstChargeEventPopup : DataPopup
{
    const float Width = 1280;
    const float Height = 720;
    const float FootHeight = 300;
    const float GiftSize = 120;
    const float ButtonWidth = 300;
    const float Inwards = 44;

    static readonly Gradient shade = new(180, (0, Theme.Night.WithAlpha(0)), (1, Theme.Night.WithAlpha(0xe0)));

    readonly EventPicture bgTexture = new()
    {
        Width = Width,
        Height = Height,
        Radius = Theme.Popups.SheetRadius,
    };
    readonly GiftLine gridReward = new(GiftSize) { Plate = SKColors.White };
    VL2ButtonDirection btnReward = null!;
    VL2ButtonDirection btnCharge = null!;

    FirstChargeEventPopupParam Data => ((FirstChargeEventPopupInitData)InitData!).Param;

    /// <summary>None when the server has told of no such gifts.</summary>
    FirstPaymentResponse? Offer => InitData!.Player.EventManager.GetFirstPaymentEvent();

    public void OnClickMoceScene() => Price.GoToShop(ShopTabType.Prism);

    /// <summary>The buttons go only when the gifts came: else the player can try again.</summary>
    public void OnClickClaimEventReward() =>
        new WebRequest2()
            .sendMailFirstPaymentReward()
            .getMailCount()
            .Ask(
                this,
                isGranted =>
                {
                    if (!isGranted || Offer is not { } offer)
                        return;
                    offer.Flag = PaymentDays.Taken;
                    btnReward.Object.Active = btnCharge.Object.Active = false;
                    foreach (var gift in offer.RewardList ?? [])
                    {
                        if (gift.Type == RewardType.RT_SONG)
                            NestedTrack.Show<SongUnlockPopup>(new SongUnlockPopupParam { SongId = gift.Id });
                        else
                            NestedTrack.ShowGifts([gift]);
                    }
                    Data.EventStatusChangeListener?.Invoke();
                }
            );

    protected override void Build()
    {
        btnCharge = Button("EVENT_SHOP".UiLocalize(), width: ButtonWidth, icon: "bag").Then(OnClickMoceScene);
        btnReward = Button("MISSION_CLAIM".UiLocalize(), Look.Go, ButtonWidth).Then(OnClickClaimEventReward);
        var card = new Shape(Width, Height, Theme.Sky.Night, Theme.Popups.SheetRadius)
        {
            Shadows = [Theme.Popups.SheetShadow],
        }.With(
            bgTexture,
            new Shape(Width, FootHeight, shade, Theme.Popups.SheetRadius) { Rounded = Corners.Bottom }.Inside(
                bottom: 0
            ),
            Column(
                    16,
                    new Label("EVENT_FIRST_PURCHASE".UiLocalize())
                    {
                        Size = Theme.Text.Message,
                        Color = SKColors.White,
                        Outline = (Theme.Stars.Lock, 8),
                    },
                    gridReward
                )
                .AlignStart()
                .Inside(left: Inwards, bottom: Inwards),
            Column(18, btnCharge, btnReward).Inside(right: Inwards, bottom: Inwards)
        );
        CloseButton(card).Then(Close);
        Dress(card);
    }

    protected override void OnOpen()
    {
        bgTexture.Take(Data.BackgroundTexture);
        if (Offer is not { } offer)
        {
            Close();
            return;
        }
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        if (offer.Flag == PaymentDays.Earned)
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
