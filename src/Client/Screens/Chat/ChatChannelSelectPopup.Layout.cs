using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class ChatChannelSelectPopup
{
    const float DialSize = 220;
    const float HandSize = 104;
    const float PointerWidth = 32;
    const float PointerLength = 18;
    const float NameRadius = 89;
    const float NumberSize = 130;
    const float NumberWidth = 240;
    const float NumberHeight = 180;

    static readonly SKPath handPath = CreateHand();

    readonly InputField channelSelectionInput = Input(NumberWidth, "").Large();
    readonly Label channelCountLabel = SmallText("");
    readonly Label nationLabel = Text("", Theme.FontSizes.Body, SKColors.White);
    readonly Shape nationButtonObject = new(HandSize, HandSize, Theme.SecondaryGradient) { Path = handPath };
    readonly Shape dial = new(DialSize, DialSize, Theme.BoxColor, Shape.Round);
    readonly List<Label> nationLabels = [];

    protected override void Build()
    {
        foreach (var nation in ChatNationObjects)
        {
            var label = Text($"{nation.Nation}"[..2], Theme.FontSizes.Chip);
            var (sin, cos) = MathF.SinCos(nation.ZAngle * MathF.PI / 180);
            nationLabels.Add(label);
            dial.With(label.At(-sin * NameRadius, cos * NameRadius));
        }
        dial.With(nationButtonObject, nationLabel).OnClick(OnClickNationChangeButton);

        var input = channelSelectionInput;
        input.Height = NumberHeight;
        input.Input.Label.Size = NumberSize;
        input.Input.Submitted += () => CheckInput();
        var card = PopupCard(
            "talk",
            Title("CHAT_CHANNEL_TITLE".UiLocalize()),
            channelCountLabel,
            Row(Theme.Gap * 2, dial, input),
            Button("CHAT_CHANNEL_GO".UiLocalize(), ButtonStyles.Primary, Theme.Popups.ButtonWidth).OnClick(OnConfirm)
        );
        card.Gap = TextGap;
        CloseButton(card).OnClick(Close);
        SetContent(card);
    }

    /// <summary>Creates the outline of the hand: a disc with a triangle that points up.</summary>
    static SKPath CreateHand()
    {
        const float radius = HandSize / 2;
        const float pointerBase = radius - 6; // Inside the disc, so that no gap remains between them.
        using var outline = new SKPathBuilder();
        outline.AddCircle(0, 0, radius);
        outline.AddPoly(
            [
                new(-PointerWidth / 2, -pointerBase),
                new(0, -radius - PointerLength),
                new(PointerWidth / 2, -pointerBase),
            ],
            close: true
        );
        return outline.Detach();
    }

    void ApplyChatNationObject(int index)
    {
        currentNationObjectIndex = index;
        var selected = ChatNationObjects[index];
        nationButtonObject.Object.EulerAngles = new(0, 0, selected.ZAngle);
        nationLabel.Text = $"{selected.Nation}";
        foreach (var (i, nation) in ChatNationObjects.Index())
            nationLabels[i].Color = nation.IsOn ? Theme.TextColor : Theme.Lists.ArrowColor;
    }
}
