using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Shows one star who has come, without any way to go on: whoever shows her hears when it is over. No flow of the castings does.</summary>
public sealed class GetCharacter : Widget
{
    const double IntroSeconds = 0.6, ResultSeconds = 1.2;

    readonly CastingStage stage = new();
    readonly ClipPlayer clips;
    Action? allAnimationEndAction;

    public GetCharacter()
    {
        clips = Object.Add<ClipPlayer>();
        this.With(stage);
        Object.Add<GetCharacterAnimationEvent>().Target = this;
    }

    public void Show(CharacterData star, Action? ended)
    {
        allAnimationEndAction = ended;
        stage.Show(star, isNew: false);
        clips.Add(stage.Open("Intro", IntroSeconds).AtEnd("Intro"));
        clips.Add(stage.Arrive("Result", ResultSeconds, isThere: true).AtEnd("Result"));
        clips.Play("Intro");
        VL2AudioPlayer.Play(eSoundList.SFX_Casting_Effect);
    }

    public void AnimationEndEvent(string clip)
    {
        if (clip == "Intro")
        {
            clips.Play("Result");
            VL2AudioPlayer.Play(eSoundList.SFX_Casting_Get);
        }
        else if (clip == "Result")
        {
            var told = allAnimationEndAction;
            allAnimationEndAction = null;
            told?.Invoke();
        }
    }
}

/// <summary>Stands beside the clips and hands their events on.</summary>
public sealed class GetCharacterAnimationEvent : Component, IAnimationEventTarget
{
    public GetCharacter? Target { get; set; }

    public void OnAnimationEventImpl(string text) => Target?.AnimationEndEvent(text);
}
