using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class ChatChannelSelectPopup
{
    const float DialSize = 220;
    const float HandSize = 116;
    const float NameReach = 84;
    const float NumberSize = 130;
    const float NumberWidth = 240;
    const float NumberHeight = 180;

    readonly InputField channelSelectionInput = Input(NumberWidth, "").Large();
    readonly Label channelCountLabel = Small("");
    readonly Label nationLabel = Text("", Theme.Text.Body, SKColors.White);
    readonly Shape nationButtonObject = new(HandSize, HandSize, Theme.Cool, Shape.Round);
    readonly Shape dial = new(DialSize, DialSize, Theme.Box, Shape.Round);
    readonly List<Label> names = [];

    protected override void Build()
    {
        foreach (var nation in ChatNationObjects)
        {
            var name = Text($"{nation.Nation}"[..2], Theme.Text.Chip);
            var (sin, cos) = MathF.SinCos(nation.ZAngle * MathF.PI / 180);
            names.Add(name);
            dial.With(name.At(-sin * NameReach, cos * NameReach));
        }
        dial.With(nationButtonObject.With(new Icon("up", 24).At(0, HandSize / 2 - 18)), nationLabel.At(0, -6))
            .Then(OnClickNationChangeButton);

        var input = channelSelectionInput;
        (input.Height, input.Input.Label.Size) = (NumberHeight, NumberSize);
        input.Input.Submitted += () => CheckInput();
        var card = PopupCard(
            "talk",
            Title("CHAT_CHANNEL_TITLE".UiLocalize()),
            channelCountLabel,
            Row(Theme.Gap * 2, dial, input),
            Button("CHAT_CHANNEL_GO".UiLocalize(), Look.Go, Theme.Popups.ButtonWidth).Then(OnConfirm)
        );
        card.Gap = TextDown;
        CloseButton(card).Then(Close);
        Dress(card);
    }

    void ApplyChatNationObject(int index)
    {
        currentNationObjectIndex = index;
        var chosen = ChatNationObjects[index];
        nationButtonObject.Object.Angles = new(0, 0, chosen.ZAngle);
        nationLabel.Text = $"{chosen.Nation}";
        foreach (var (i, nation) in ChatNationObjects.Index())
            names[i].Color = nation.IsOn ? Theme.Ink : Theme.Lists.Arrow;
    }
}
