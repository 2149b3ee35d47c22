using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Identifies the appearance of a character in dialogues. All lines with an equal key share one object.
/// </summary>
readonly record struct TalkTemplateKey(string TemplatePath, int CharacterId, bool IsAwaken, string Tension);

/// <summary>A character in a dialogue. Her mood determines her facial expression and her movement.</summary>
[TemplatePath("Prefabs/Scenario/FullCharacter", (int)ScenarioCharacterType.FullImage)]
[TemplatePath("Prefabs/Scenario/TalkCharacter", (int)ScenarioCharacterType.ExpressionImage)]
[TemplatePath("Prefabs/Scenario/PhoneCharacter", (int)ScenarioCharacterType.Special_PhoneCall)]
sealed class ScenarioCharacter : Component
{
    const float FigureWidth = 720;
    const float FigureHeight = 1620;
    const float WaistY = 706;
    const float PhoneWidth = 380;
    const float PhoneHeight = 620;
    const float PhoneY = 330;
    const float PhoneBorder = 18;
    const float PhoneRadius = 52;
    const double MoodSeconds = 0.4;

    readonly Image image = new() { IsTouchable = false };

    /// <summary>
    /// How a character is shown: in her costume, with a facial expression, or with an expression on a phone's screen.
    /// </summary>
    enum ScenarioCharacterType
    {
        DontCare,
        FullImage,
        ExpressionImage,
        Special_PhoneCall,
    }

    ScenarioCharacterType Type => (ScenarioCharacterType)Object.Template!.Variant;

    /// <summary>Loads the image of the character.</summary>
    public void LoadImage(in TalkTemplateKey key)
    {
        if (Type != ScenarioCharacterType.FullImage)
        {
            string phoneCall = Type == ScenarioCharacterType.Special_PhoneCall ? "/phone call" : "";
            Debug.Log($"TALK: Set expression{phoneCall} image: {key.CharacterId} {key.Tension}");
            VL2Util.SetScenarioCharacterExpressionImage(image, key.CharacterId, key.Tension);
        }
        else if (VL2Util.Tables.CharacterManager.GetCharacterBase(key.CharacterId) is { } star)
        {
            Debug.Log($"TALK: Set full image: {star.SpriteName}");
            VL2Util.SetCharacterFullImage(image, star.SpriteName, CharacterDataFactory.GetCostumeId(key.IsAwaken));
        }
    }

    protected override void Build()
    {
        if (Type == ScenarioCharacterType.Special_PhoneCall)
            BuildPhone();
        else
            Object.With(image.Sized(FigureWidth, FigureHeight).At(0, WaistY - FigureHeight / 2));

        var animations = Object.Add<AnimationPlayer>();
        foreach (var mood in (string[])["smile", "gentle"])
            animations.Add(
                new Clip(mood, MoodSeconds).Rotate(this, 0, 1.2f, static time => MathF.Sin(time * MathF.Tau))
            );
        animations.Add(new Clip("cool", MoodSeconds, Repeat.Hold).Rotate(this, 0, 2.5f).Scale(this, 1, 0.98f));
        animations.Add(new Clip("wink", MoodSeconds, Repeat.Hold).Rotate(this, 0, -2.5f, Ease.OutBack));
        animations.Add(new Clip("worry", MoodSeconds, Repeat.Hold).Move(this, Vector3.Zero, new(0, -14, 0)));
        animations.Add(new Clip("pout", MoodSeconds, Repeat.Hold).Rotate(Object, Vector3.Zero, new Vector3(0, 24, 0)));
    }

    /// <summary>Shows the character's face and shoulders on the screen of a phone.</summary>
    void BuildPhone()
    {
        image.SourceRect = new(0.24f, 0.02f, 0.76f, 0.4f);
        image.Radius = PhoneRadius - PhoneBorder;
        Object.With(
            new Shape(PhoneWidth, PhoneHeight, Theme.Night, PhoneRadius)
            {
                Shadows = [Theme.Cards.Shadow],
                IsTouchable = false,
            }.At(0, PhoneY),
            new Shape(
                PhoneWidth - 2 * PhoneBorder,
                PhoneHeight - 2 * PhoneBorder,
                Theme.SecondaryGradient,
                PhoneRadius - PhoneBorder
            )
            {
                IsTouchable = false,
            }.At(0, PhoneY),
            image.Sized(PhoneWidth - 2 * PhoneBorder, PhoneHeight - 2 * PhoneBorder).At(0, PhoneY)
        );
    }
}
