using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// A new teacher: steps behind the curtain, then she stands in the light, and leaves by herself after a short while.
/// </summary>
public sealed class GetStaff : Widget, IAnimationEventTarget
{
    const string ClipName = "ani_get_staff_b1";
    const string GetSound = "PlayGetSound";
    const string CanClose = "CanClose";
    const double Result = 4.7;
    const double Closable = 5.2;
    const double End = 8.2;
    const double OpenSeconds = 0.5;
    const float CurtainHalf = 1400;
    const float FoldWidth = 100;
    const float RingSize = 112;
    const float FootSize = 84;
    const float FootStep = 190;
    const float FootAside = 34;
    const int Steps = 8;

    static readonly Gradient fold = new(
        90,
        (0, Theme.Rgb(0x4a1c96)),
        (0.5f, Theme.Rgb(0x8a4be0)),
        (1, Theme.Rgb(0x3a1478))
    );

    readonly CastingStage stage = new();
    readonly Widget left = Curtain(-1);
    readonly Widget right = Curtain(1);
    readonly Widget[] feet =
    [
        .. Enumerable
            .Range(0, Steps)
            .Select(static i =>
                new Icon("foot", FootSize, Theme.Gold).At(
                    (i - (Steps - 1) / 2f) * FootStep,
                    i % 2 == 0 ? FootAside : -FootAside
                )
            ),
    ];
    readonly CircleGauge countdown = new(RingSize, Theme.Gold, isAlone: false);
    readonly Label count = Text("", Theme.Text.Title, SKColors.White);
    readonly ClipPlayer clips;
    bool canJump;
    bool canSkip;

    public GetStaff()
    {
        clips = Object.Add<ClipPlayer>();
        clips.Needs(GetSound, ClipName);
        clips.Needs(CanClose, ClipName);
        var close = Row(
            Theme.Gap,
            count,
            new Widget()
                .Sized(RingSize, RingSize)
                .With(RoundButton("close").Sounding(eSoundList.None).Then(OnClickSkip), countdown)
        );
        this.With(
            Screenful(OnClickSkip),
            stage,
            new Widget().With(left, right).With(feet),
            close.Hung(top: Theme.TopBarTop - 16, right: Theme.Margin - 16)
        );
        countdown.Touchable = false;
        Object.Active = false;
    }

    /// <summary>Seconds until she leaves, as they are counted down; 3 until it begins.</summary>
    public int Countdown { get; private set; }

    public void Show(StaffData teacher)
    {
        (canJump, canSkip) = (true, false);
        Object.Active = true;
        stage.Show(teacher.StaffBase);
        clips.Add(MakeClip());
        clips.Play(ClipName).Ended += play =>
        {
            if (play.Completed)
                Leave();
        };
        VL2AudioPlayer.Play(eSoundList.SFX_Staff_Cast);
    }

    /// <summary>First it leads to the teacher herself; once she has been seen, on from her.</summary>
    public void OnClickSkip()
    {
        if (canSkip)
        {
            Leave();
            VL2AudioPlayer.Play(eSoundList.SFX_Com_Skip);
        }
        else if (canJump)
        {
            canJump = false;
            VL2AudioPlayer.Stop(eSoundList.SFX_Staff_Cast);
            if (clips.Time < Result)
                clips.Time = Result;
        }
    }

    public void Leave()
    {
        VL2AudioPlayer.Stop(eSoundList.SFX_Staff_Cast);
        VL2AudioPlayer.Stop(eSoundList.SFX_Staff_Get);
        Object.Active = false;
    }

    public void OnAnimationEventImpl(string text)
    {
        if (text == GetSound)
            VL2AudioPlayer.Play(eSoundList.SFX_Staff_Get);
        else if (text == CanClose)
            canSkip = true;
    }

    Clip MakeClip()
    {
        var clip = new Clip(ClipName, End, Repeat.Hold)
            .Slide(left, default, new(-CurtainHalf, 0), Ease.InOutCubic, (Result - OpenSeconds, Result))
            .Slide(right, default, new(CurtainHalf, 0), Ease.InOutCubic, (Result - OpenSeconds, Result))
            .Number(CountDown, 3, 0, null, (Closable, End))
            .At(Result, GetSound)
            .At(Closable, CanClose);
        foreach (var (i, foot) in feet.Index())
        {
            double at = 0.3 + i * (Result - OpenSeconds - 0.9) / Steps;
            clip.Fade(foot, 0, 1, null, (at, at + 0.1)).Fade(foot, 1, 0, null, (at + 0.5, at + 0.9));
        }
        return stage.Arrive(clip, Result - OpenSeconds / 2, Closable, isThere: true);
    }

    void CountDown(float left)
    {
        Countdown = (int)MathF.Ceiling(left);
        (countdown.Value, count.Text) = (left / 3, Countdown > 0 ? $"{Countdown}" : "");
    }

    /// <summary>One half, with folds. It reaches beyond the widest window.</summary>
    static Widget Curtain(int side)
    {
        var half = new Widget();
        for (float x = FoldWidth / 2; x < CurtainHalf; x += FoldWidth)
            half.With(new Shape(FoldWidth + 1, Screen.Height * 2, fold).At(side * x, 0));
        return half;
    }
}
