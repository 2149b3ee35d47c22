using Orrik.Host;
using SkiaSharp;
using static Velmora.GearAnimator;
using static Velmora.VLScoreEvent;

namespace Velmora.Gallery;

/// <summary>
/// What lanes and notes can do, and no play shows: each behind a button. At first the circles strike gold.
/// </summary>
sealed class LanePartsPage : PlayPage
{
    static readonly SKSizeI dots = new(64, 64);

    readonly VLJudgeSide side = new(eNoteSide.CenterLeft);
    readonly VLNote3DTwin twin = new();
    readonly BillbordMesher board = new();
    readonly Coolbombs3D sparks = new() { MakeBurst = static colors => new Coolbomb_3D(colors) };
    VLNote3DLong hold = null!;
    Picture? pattern;
    int style = (int)eJudgeCircleStyle.GoldStrike;

    static VLHostRenderer Field => VLHostRenderer.GetInstance()!;
    static VLGear Gear => Field.m_Gear;

    protected override void Build()
    {
        base.Build();
        InGamePage.ShowSky(false);
        Field.m_InGameCamera.Order = 50; // below the buttons
        hold = (VLNote3DLong)Template.Find("Prefabs/Note/3DNote_Long")!.Create(Field.Object);
        Column buttons = Column(
            12,
            Do(
                "Style",
                () => Gear.SetJudgementLineEffect((eJudgeCircleStyle)(style = (style + 1) % (int)eJudgeCircleStyle.Max))
            ),
            Do("Circles by style", () => side.SetJudgementCircles((eJudgeCircleStyle)style)),
            Do("Move them", () => side.SetCirclePos(new(Random.Shared.NextSingle() * 2 - 1, 0, 3))),
            Do(
                "Burst of sparks",
                () =>
                    sparks.PlayCoolbomb(
                        eNoteType.Single,
                        eNoteDirection.Normal,
                        true,
                        eNoteSide.LeftBackward,
                        7,
                        new(-2.2f, 0, 2),
                        isTwin: false
                    )
            ),
            Do("Thick and thin", () => hold.SetThickness(1.6f)),
            Do("Hide its head", hold.HideWhenHit),
            Do("Hide its end", hold.HideWhenHitEnd),
            Do(
                "Picture on lanes",
                () => LaneSurface.ChangeTexture(LaneSurface.Texture == null ? pattern ??= Dots() : null)
            ),
            Do("Centre", () => Swing(eGearAnimation.superflick_CL_to_Forward, eGearAnimation.superflick_CR_to_Forward)),
            Do(
                "And back",
                () => Swing(eGearAnimation.superflick_CL_to_Backward, eGearAnimation.superflick_CR_to_Backward)
            )
        );
        Object.With(buttons.At(-760, 0));

        Field.Object.With(sparks);
        sparks.BuildCoolbombs(6, 1, 2);
        Field.Object.With(side.At(0, 0, 4), twin.At(0, 0, 3), board.At(0, 1.2f, 6));
        side.Create(1, new(-0.6f, 0, 0), new(0.6f, 0, 0));
        side.SetJudgementCircles(eJudgeCircleStyle.Shield);
        board.UniversCam = Field.m_InGameCamera;
        board.Object.With(
            new Shape(120, 60, Theme.Go, 12) { Depth = PlayDepth.Displays }.With(
                new Label("Turned to you") { Size = 16, Depth = PlayDepth.Displays + 1 }
            )
        );
        board.Object.Scale = new(0.01f);
        hold.Object.Position = new(1.1f, 0, 2);
        hold.SetVerticalScale(isLongNote: true, bodyLength: 3, remainingLength: 3, isHitStart: false, isHitEnd: false);

        static VL2ButtonDirection Do(string what, Action action) => Button(what, width: 300, height: 60).Then(action);
    }

    protected override void Started()
    {
        base.Started();
        Gear.SetJudgementLineEffect(eJudgeCircleStyle.GoldStrike);
    }

    protected override void Destroyed()
    {
        LaneSurface.ChangeTexture(null);
        InGamePage.ShowSky(true);
        pattern?.Dispose();
        base.Destroyed();
    }

    protected internal override void Check(Pixels pixels) =>
        Assert.True(pixels[PlayField.TouchX[6], PlayField.HitY].Red > 60); // a golden circle

    static void Swing(eGearAnimation left, eGearAnimation right)
    {
        var animator = Gear.Object.Get<GearAnimator>()!;
        animator.ExecuteGearAnimation(left);
        animator.ExecuteGearAnimation(right);
    }

    static Picture Dots()
    {
        using var sheet = SKSurface.Create(new SKImageInfo(dots.Width, dots.Height));
        sheet.Canvas.Clear(Theme.Night);
        using var paint = new SKPaint { Color = Theme.Pink, IsAntialias = true };
        sheet.Canvas.DrawCircle(dots.Width / 2, dots.Height / 2, dots.Width / 5, paint);
        return Picture.FromImage(sheet.Snapshot(), "dots");
    }
}
