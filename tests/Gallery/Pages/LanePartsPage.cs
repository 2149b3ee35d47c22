using Orrik.Host;
using SkiaSharp;
using static Velmora.GearAnimator;
using static Velmora.VLScoreEvent;

namespace Velmora.Gallery;

/// <summary>
/// Features of lanes and notes that no play uses, each with a button. At first, the judgement circles have their golden
/// style.
/// </summary>
sealed class LanePartsPage : PlayPage
{
    static readonly SKSizeI patternSize = new(64, 64);

    readonly VLJudgeSide side = new(eNoteSide.CenterLeft);
    readonly VLNote3DTwin twin = new();
    readonly BillbordMesher billboard = new();
    readonly Coolbombs3D sparks = new() { CreateTapEffect = static colors => new Coolbomb_3D(colors) };
    VLNote3DLong longNote = null!;
    Texture? pattern;
    int style = (int)eJudgeCircleStyle.GoldStrike;

    static VLHostRenderer Field => VLHostRenderer.GetInstance()!;
    static VLGear Gear => Field.m_Gear;

    protected override void Build()
    {
        base.Build();
        InGamePage.ShowSky(false);
        Field.m_InGameCamera.Order = 50; // Behind the buttons.
        longNote = (VLNote3DLong)Template.Find("Prefabs/Note/3DNote_Long")!.Create(Field.Object);
        Column buttons = Column(
            12,
            EffectButton("Style", ShowNextStyle),
            EffectButton("Circles by style", () => side.SetJudgementCircles((eJudgeCircleStyle)style)),
            EffectButton("Move them", () => side.SetCirclePos(new(Random.Shared.NextSingle() * 2 - 1, 0, 3))),
            EffectButton(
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
            EffectButton("Thick and thin", () => longNote.SetThickness(1.6f)),
            EffectButton("Hide its head", longNote.HideWhenHit),
            EffectButton("Hide its end", longNote.HideWhenHitEnd),
            EffectButton("Picture on lanes", TogglePattern),
            EffectButton(
                "Center to forward",
                () => PlayAnimations(eGearAnimation.superflick_CL_to_Forward, eGearAnimation.superflick_CR_to_Forward)
            ),
            EffectButton(
                "Center to backward",
                () => PlayAnimations(eGearAnimation.superflick_CL_to_Backward, eGearAnimation.superflick_CR_to_Backward)
            )
        );
        Object.With(buttons.At(-760, 0));

        Field.Object.With(sparks);
        sparks.BuildCoolbombs(6, 1, 2);
        Field.Object.With(side.At(0, 0, 4), twin.At(0, 0, 3), billboard.At(0, 1.2f, 6));
        side.Create(1, new(-0.6f, 0, 0), new(0.6f, 0, 0));
        side.SetJudgementCircles(eJudgeCircleStyle.Shield);
        billboard.UniversCam = Field.m_InGameCamera;
        billboard.Object.With(
            new Shape(120, 60, Theme.PrimaryGradient, 12) { Depth = PlayDepth.Displays }.With(
                new Label("Turned to you") { Size = 16, Depth = PlayDepth.Displays + 1 }
            )
        );
        billboard.Object.Scale = new(0.01f);
        longNote.Object.Position = new(1.1f, 0, 2);
        longNote.SetVerticalScale(
            isLongNote: true,
            bodyLength: 3,
            remainingLength: 3,
            isHitStart: false,
            isHitEnd: false
        );

        static VL2ButtonDirection EffectButton(string text, Action action) =>
            Button(text, width: 300, height: 60).OnClick(action);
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
        Assert.True(pixels[PlayField.TouchX[6], PlayField.HitY].Red > 60); // A golden circle.

    void ShowNextStyle()
    {
        style = (style + 1) % (int)eJudgeCircleStyle.Max;
        Gear.SetJudgementLineEffect((eJudgeCircleStyle)style);
    }

    void TogglePattern()
    {
        pattern ??= DrawPattern();
        LaneSurface.ChangeTexture(LaneSurface.Texture == null ? pattern : null);
    }

    static void PlayAnimations(eGearAnimation left, eGearAnimation right)
    {
        var animator = Gear.Object.Get<GearAnimator>()!;
        animator.ExecuteGearAnimation(left);
        animator.ExecuteGearAnimation(right);
    }

    static Texture DrawPattern()
    {
        using var sheet = SKSurface.Create(new SKImageInfo(patternSize.Width, patternSize.Height));
        sheet.Canvas.Clear(Theme.Night);
        using var paint = new SKPaint { Color = Theme.Pink, IsAntialias = true };
        sheet.Canvas.DrawCircle(patternSize.Width / 2, patternSize.Height / 2, patternSize.Width / 5, paint);
        return Texture.FromImage(sheet.Snapshot(), "dots");
    }
}
