using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Speech balloon with a comment of the manager on the new stars.</summary>
public sealed class ManagerDialog : Row
{
    const float SpeechWidth = 740;
    const float FaceSize = 104;

    public ManagerDialog(string textKey, float height)
    {
        Gap = Theme.Gap;
        MainAlign = Align.Start;
        var speaker = CharacterDialog.GuideCharacter;
        var face = CharacterDialog.CreateFace(FaceSize);
        face.Shadows = [];
        this.With(
                face,
                Column(
                        4,
                        Text(speaker?.Name ?? "", Theme.FontSizes.Input, speaker?.Element.GetTextColor()),
                        Text(textKey.UiLocalize(), Theme.FontSizes.Message)
                    )
                    .AlignStart()
            )
            .Padded(18, 0)
            .Sized(SpeechWidth, height)
            .WithBackground(new(0, 0, SKColors.White, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] });
    }
}
