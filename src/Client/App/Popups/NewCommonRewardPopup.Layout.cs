using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class NewCommonRewardPopup
{
    const float RewardScale = 1.5f;
    const float SkipHintOffsetY = 506; // Below the toasts.

    readonly Label Title = Title("");
    readonly Label Text = Message("", ContentWidth);
    readonly Label subText = SmallText("");
    readonly MissionRewardSlot RewardSlot = new(showName: true);

    /// <summary>
    /// Covers the screen and closes the popup when clicked. Hidden until the player may close the popup. It is behind
    /// the card, so a click on the reward still opens its details.
    /// </summary>
    readonly Widget SkipObject = new();
    Trigger skipTrigger = null!;

    protected override void Build()
    {
        var slotWidget = RewardSlot.Object.Get<Widget>()!;
        RewardSlot.Object.Scale = new(RewardScale);
        SetContent(
            PopupCard(
                "gift",
                Title,
                new Widget().Sized(slotWidget.Width * RewardScale, slotWidget.Height * RewardScale).With(RewardSlot),
                Text,
                subText
            )
        );
        SkipObject.Object.Add<Anchors>().SetTarget(GameHost.Current!.UiRoot);
        skipTrigger = SkipObject.Object.Add<Trigger>();
        Object.With(
            SkipObject.With(
                Layout.Text("", Theme.FontSizes.Tab, SKColors.White).Localized("TOUCH_TO_GO_ON").At(0, -SkipHintOffsetY)
            )
        );
        SkipObject.Object.Index--; // Behind the card.
    }
}
