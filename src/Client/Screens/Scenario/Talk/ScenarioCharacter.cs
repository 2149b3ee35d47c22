using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>What makes a figure of the talks: equal ones share it.</summary>
readonly record struct TalkTemplateKey(string TemplatePath, int CharacterId, bool IsAwaken, string Tension);

/// <summary>A figure in the talks. Her mood gives her a face, and moves her.</summary>
[TemplatePath("Prefabs/Scenario/FullCharacter", (int)ScenarioCharacterType.FullImage)]
[TemplatePath("Prefabs/Scenario/TalkCharacter", (int)ScenarioCharacterType.ExpressionImage)]
[TemplatePath("Prefabs/Scenario/PhoneCharacter", (int)ScenarioCharacterType.Special_PhoneCall)]
sealed class ScenarioCharacter : Component
{
    const float FigureWidth = 720;
    const float FigureHeight = 1620;
    const float Waist = 706;
    const float PhoneWidth = 380;
    const float PhoneHeight = 620;
    const float PhoneUp = 330;
    const float PhoneEdge = 18;
    const float PhoneRadius = 52;
    const int OwnLook = 1;
    const int AwakenedLook = 2;
    const double Seconds = 0.4;

    readonly Image picture = new() { Touchable = false };

    /// <summary>What she shows: her costume, her mood, or her mood on the screen of a phone.</summary>
    enum ScenarioCharacterType
    {
        DontCare,
        FullImage,
        ExpressionImage,
        Special_PhoneCall,
    }

    ScenarioCharacterType Type => (ScenarioCharacterType)Object.Template!.Variant;

    /// <summary>Asks for her picture.</summary>
    public void Fill(in TalkTemplateKey key)
    {
        if (Type != ScenarioCharacterType.FullImage)
        {
            Debug.Log(
                $"TALK: Set expression{(Type == ScenarioCharacterType.Special_PhoneCall ? "/phone call" : "")} image: {key.CharacterId} {key.Tension}"
            );
            VL2Util.SetScenarioCharacterExpressionImage(picture, key.CharacterId, key.Tension);
        }
        else if (VL2Util.Tables.CharacterManager.GetCharacterBase(key.CharacterId) is { } star)
        {
            Debug.Log($"TALK: Set full image: {star.SpriteName}");
            VL2Util.SetCharacterFullImage(picture, star.SpriteName, key.IsAwaken ? AwakenedLook : OwnLook);
        }
    }

    protected override void Build()
    {
        if (Type == ScenarioCharacterType.Special_PhoneCall)
            BuildPhone();
        else
            Object.With(picture.Sized(FigureWidth, FigureHeight).At(0, Waist - FigureHeight / 2));

        var clips = Object.Add<ClipPlayer>();
        foreach (var mood in (string[])["smile", "gentle"])
            clips.Add(new Clip(mood, Seconds).Turn(this, 0, 1.2f, static share => MathF.Sin(share * MathF.Tau)));
        clips.Add(new Clip("cool", Seconds, Repeat.Hold).Turn(this, 0, 2.5f).Scale(this, 1, 0.98f));
        clips.Add(new Clip("wink", Seconds, Repeat.Hold).Turn(this, 0, -2.5f, Ease.OutBack));
        clips.Add(new Clip("worry", Seconds, Repeat.Hold).Move(this, Vector3.Zero, new(0, -14, 0)));
        clips.Add(new Clip("pout", Seconds, Repeat.Hold).Turn(Object, Vector3.Zero, new Vector3(0, 24, 0)));
    }

    /// <summary>Her face and shoulders behind glass.</summary>
    void BuildPhone()
    {
        picture.Part = new(0.24f, 0.02f, 0.76f, 0.4f);
        picture.Radius = PhoneRadius - PhoneEdge;
        Object.With(
            new Shape(PhoneWidth, PhoneHeight, Theme.Night, PhoneRadius)
            {
                Shadows = [Theme.Cards.Shadow],
                Touchable = false,
            }.At(0, PhoneUp),
            new Shape(PhoneWidth - 2 * PhoneEdge, PhoneHeight - 2 * PhoneEdge, Theme.Cool, PhoneRadius - PhoneEdge)
            {
                Touchable = false,
            }.At(0, PhoneUp),
            picture.Sized(PhoneWidth - 2 * PhoneEdge, PhoneHeight - 2 * PhoneEdge).At(0, PhoneUp)
        );
    }
}
