using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class NewCommonRewardPopup
{
    const float RewardScale = 1.5f;
    const float SkipDown = 506; // below the toasts

    readonly Label Title = Title("");
    readonly Label Text = Message("", InnerWidth);
    readonly Label subText = Small("");
    readonly MissionRewardSlot RewardSlot = new(named: true);

    /// <summary>
    /// Lies behind the card once a touch may close the popup: what can be looked at still opens its page.
    /// </summary>
    readonly Widget SkipObject = new();
    Trigger skipTrigger = null!;

    protected override void Build()
    {
        var place = RewardSlot.Object.Get<Widget>()!;
        RewardSlot.Object.Scale = new(RewardScale);
        Dress(
            PopupCard(
                "gift",
                Title,
                new Widget().Sized(place.Width * RewardScale, place.Height * RewardScale).With(RewardSlot),
                Text,
                subText
            )
        );
        SkipObject.Object.Add<Anchors>().To(GameHost.Current!.Ui);
        skipTrigger = SkipObject.Object.Add<Trigger>();
        Object.With(
            SkipObject.With(
                Layout.Text("", Theme.Text.Tab, SKColors.White).Localized("TOUCH_TO_GO_ON").At(0, -SkipDown)
            )
        );
        SkipObject.Object.Index--;
    }
}
