using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>What the manager says about those who have come.</summary>
public sealed class ManagerDialog : Row
{
    const float SpeechWidth = 740;
    const float Face = 104;

    public ManagerDialog(string textKey, float height)
    {
        (Gap, Along) = (Theme.Gap, Align.Start);
        var speaker = CharacterDialog.Speaking;
        var face = CharacterDialog.Face(Face);
        face.Shadows = [];
        this.With(
                face,
                Column(
                        4,
                        Text(speaker?.Name ?? "", Theme.Text.Input, speaker?.Element.Color()),
                        Text(textKey.UiLocalize(), Theme.Text.Message)
                    )
                    .AlignStart()
            )
            .Padded(18, 0)
            .Sized(SpeechWidth, height)
            .On(new(0, 0, SKColors.White, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] });
    }
}
