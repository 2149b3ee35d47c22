using Orrik.Host;

namespace Velmora;

/// <summary>
/// Presents one new teacher: footprints cross a closed curtain, the curtain opens, and the teacher is shown. A
/// countdown of three seconds then closes the presentation.
/// </summary>
public sealed class GetStaff : Widget, IAnimationEventTarget
{
    const string ClipName = "ani_get_staff_b1";
    const string GetSound = "PlayGetSound";
    const string CanClose = "CanClose";
    const double RevealTime = 4.7;
    const double ClosableTime = 5.2;
    const float CountdownSeconds = 3;
    const double EndTime = ClosableTime + CountdownSeconds;
    const double OpenSeconds = 0.5;
    const float CurtainHalfWidth = 1400;
    const float FoldWidth = 100;
    const float RingSize = 112;
    const float FootSize = 84;
    const float FootDistance = 190;
    const float FootOffset = 34;
    const int StepCount = 8;

    static readonly Gradient foldGradient = new(
        90,
        (0, Theme.Rgb(0x4a1c96)),
        (0.5f, Theme.Rgb(0x8a4be0)),
        (1, Theme.Rgb(0x3a1478))
    );

    readonly CastingStage stage = new();
    readonly Widget leftCurtain = CreateCurtain(-1);
    readonly Widget rightCurtain = CreateCurtain(1);
    readonly Widget[] feet =
    [
        .. Enumerable
            .Range(0, StepCount)
            .Select(static i =>
                new Icon("foot", FootSize, Theme.Gold).At(
                    (i - (StepCount - 1) / 2f) * FootDistance,
                    i % 2 == 0 ? FootOffset : -FootOffset
                )
            ),
    ];
    readonly RingBar countdownRing = new(RingSize, Theme.Gold, isStandalone: false);
    readonly Label countdownLabel = Text("", Theme.FontSizes.Title);
    readonly AnimationPlayer clips;
    bool canJump;
    bool canSkip;

    public GetStaff()
    {
        clips = Object.Add<AnimationPlayer>();
        clips.RequireEvent(GetSound, ClipName);
        clips.RequireEvent(CanClose, ClipName);
        var close = Row(
            Theme.Gap,
            countdownLabel,
            new Widget()
                .Sized(RingSize, RingSize)
                .With(RoundButton("close").WithSound(eSoundList.None).OnClick(OnClickSkip), countdownRing)
        );
        this.With(
            TouchBlocker(OnClickSkip),
            stage,
            new Widget().With(leftCurtain, rightCurtain).With(feet),
            close.Anchored(top: Theme.TopBarTop - 16, right: Theme.Margin - 16)
        );
        countdownRing.IsTouchable = false;
        Object.Active = false;
    }

    /// <summary>Seconds until the presentation closes by itself. Stays at 3 until the countdown begins.</summary>
    public int Countdown { get; private set; }

    public void Show(StaffData teacher)
    {
        canJump = true;
        canSkip = false;
        Object.Active = true;
        stage.Show(teacher.StaffBase);
        countdownLabel.Color = Contrast.GetTextColor(teacher.StaffBase.Type.GetColor(), Contrast.MinLargeTextRatio);
        clips.Add(CreateClip());
        clips.Play(ClipName).Ended += play =>
        {
            if (play.Completed)
                Close();
        };
        VL2AudioPlayer.Play(eSoundList.SFX_Staff_Cast);
    }

    /// <summary>
    /// Handles a click. The first one skips the curtain; once the teacher has been fully shown, a click closes the
    /// presentation.
    /// </summary>
    public void OnClickSkip()
    {
        if (canSkip)
        {
            Close();
            VL2AudioPlayer.Play(eSoundList.SFX_Com_Skip);
        }
        else if (canJump)
        {
            canJump = false;
            VL2AudioPlayer.Stop(eSoundList.SFX_Staff_Cast);
            if (clips.Time < RevealTime)
                clips.Time = RevealTime;
        }
    }

    /// <summary>Closes the presentation at once.</summary>
    public void Close()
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

    Clip CreateClip()
    {
        var clip = new Clip(ClipName, EndTime, Repeat.Hold)
            .Slide(
                leftCurtain,
                default,
                new(-CurtainHalfWidth, 0),
                Ease.InOutCubic,
                (RevealTime - OpenSeconds, RevealTime)
            )
            .Slide(
                rightCurtain,
                default,
                new(CurtainHalfWidth, 0),
                Ease.InOutCubic,
                (RevealTime - OpenSeconds, RevealTime)
            )
            .Animate(ShowCountdown, CountdownSeconds, 0, during: (ClosableTime, EndTime))
            .At(RevealTime, GetSound)
            .At(ClosableTime, CanClose);
        foreach (var (i, foot) in feet.Index())
        {
            // The steps are distributed over the time until the curtain opens.
            double start = 0.3 + i * (RevealTime - OpenSeconds - 0.9) / StepCount;
            clip.Fade(foot, 0, 1, during: (start, start + 0.1)).Fade(foot, 1, 0, during: (start + 0.5, start + 0.9));
        }
        return stage.CreateArrivalClip(clip, RevealTime - OpenSeconds / 2, ClosableTime, isFigureVisible: true);
    }

    void ShowCountdown(float secondsLeft)
    {
        Countdown = (int)MathF.Ceiling(secondsLeft);
        countdownRing.Value = secondsLeft / CountdownSeconds;
        countdownLabel.Text = Countdown > 0 ? $"{Countdown}" : "";
    }

    /// <summary>Creates one half of the curtain, which is wider than half of any window.</summary>
    /// <param name="side">-1 for the left half, 1 for the right one.</param>
    static Widget CreateCurtain(int side)
    {
        var half = new Widget();
        for (float x = FoldWidth / 2; x < CurtainHalfWidth; x += FoldWidth)
            half.With(new Shape(FoldWidth + 1, Screen.Height * 2, foldGradient).At(side * x, 0));
        return half;
    }
}
