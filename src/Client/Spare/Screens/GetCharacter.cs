using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Presents a new star. It has no buttons, so the caller has to continue when the animation has ended. Currently, no
/// screen uses it.
/// </summary>
public sealed class GetCharacter : Widget
{
    const double IntroSeconds = 0.6;
    const double ResultSeconds = 1.2;
    const float Left = 120;
    const float SuccessTop = 200;
    const float DialogTop = 800;
    const float DialogHeight = 140;

    readonly CastingStage stage = new();
    readonly Label successText = Text("", Theme.FontSizes.Title, SKColors.White);
    readonly ManagerDialog dialog = new("MANAGER_CASTING_GREATSUCCESS", DialogHeight);
    readonly AnimationPlayer clips;
    Action? allAnimationEndAction;

    public GetCharacter()
    {
        clips = Object.Add<AnimationPlayer>();
        this.With(stage, successText.AtTopLeft(Left, SuccessTop), dialog.AtTopLeft(Left, DialogTop));
        Object.Add<GetCharacterAnimationEvent>().Target = this;
    }

    /// <param name="isCasting">Whether the star was cast. Otherwise, she was scouted.</param>
    /// <param name="showManagerDialog">
    /// Whether the manager comments on the success until the star's name appears.
    /// </param>
    /// <param name="ended">Called once, when the animation has ended.</param>
    public void Show(CharacterData star, bool isCasting, bool showManagerDialog, Action? ended)
    {
        successText.Text = (isCasting ? "CASTING_SUCCESS" : "CASTING_SUCCESS_SCOUT").UiLocalize();
        dialog.Object.Active = showManagerDialog;
        allAnimationEndAction = ended;
        stage.Show(star, isNew: false);
        clips.Add(stage.CreateOpenClip("Intro", IntroSeconds).AtEnd("Intro"));
        clips.Add(stage.CreateArrivalClip("Result", ResultSeconds, isFigureVisible: true).AtEnd("Result"));
        clips.Play("Intro");
        VL2AudioPlayer.Play(eSoundList.SFX_Casting_Effect);
    }

    public void AnimationEndEvent(string clip)
    {
        Debug.Log($"AnimationEndEvent : {clip}");
        if (clip == "Intro")
        {
            dialog.Object.Active = false;
            clips.Play("Result");
            VL2AudioPlayer.Play(eSoundList.SFX_Casting_Get);
        }
        else if (clip == "Result")
        {
            var callback = allAnimationEndAction;
            allAnimationEndAction = null;
            callback?.Invoke();
        }
    }
}

/// <summary>Forwards the events of the animation to a <see cref="GetCharacter"/>.</summary>
public sealed class GetCharacterAnimationEvent : Component, IAnimationEventTarget
{
    public GetCharacter? Target { get; set; }

    public void OnAnimationEventImpl(string text) => Target?.AnimationEndEvent(text);
}
