using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>The star who takes lessons, and on her card what she would learn.</summary>
public sealed class StaffSceneView : Widget
{
    const float FigureWidth = 520;
    const float FigureHeight = 690;
    const float FigureTop = 112;
    const float CardWidth = 560;
    const float CardHeight = 272;
    const float CardTop = 760;
    const float Side = 36;
    const float Inner = CardWidth - 2 * Side;
    const float GaugeWidth = Inner - IconTile - 16;
    const float IconTile = 56;

    readonly BreathingStar figure = new(FigureWidth)
    {
        Part = SKRect.Create(1, FigureHeight / (FigureWidth * 1278 / 568)),
        Height = FigureHeight,
        Halo = new(12, 24, Theme.Rgb(0x1a0a45, 0x80)),
    };
    readonly Label name = Text("", Theme.Text.Title);
    readonly BoostMark boost = new();
    readonly GradeMark grade = new(34);
    readonly Mark rarity = new(Theme.Marks.ChipSize, Theme.Cool, null, Text("", Theme.Text.Chip, SKColors.White));
    readonly Icon element = new("", 34);
    readonly Shape elementTile;
    readonly LessonGauge skill = LessonGauge.Line(GaugeWidth);
    readonly LessonGauge type = LessonGauge.Line(GaugeWidth);
    readonly Label skillBefore = Text("", Theme.Text.Tab, Theme.Stars.Was);
    readonly Label typeBefore = Text("", Theme.Text.Tab, Theme.Stars.Was);

    public StaffSceneView()
    {
        name.MaxWidth = 220;
        elementTile = new Shape(IconTile, IconTile, SKColors.White, 19).With(element);
        var card = new Shape(CardWidth, CardHeight, SKColors.White, Theme.Popups.Radius)
        {
            Shadows = [Theme.Popups.SheetShadow],
        }.With(
            Column(
                16,
                Row(0, Row(18, name, boost), grade).Spread(Inner),
                Line(
                    new Shape(IconTile, IconTile, StaffExpType.SKILL_EXP.Color(), 19).With(
                        new Icon(StaffExpType.SKILL_EXP.Icon(), 34)
                    ),
                    "STAFF_BUTTON_SKILL_LEVEL",
                    skillBefore,
                    skill
                ),
                Line(elementTile, "STAFF_BUTTON_TYPE_BONUS", typeBefore, type)
            ),
            rarity.Inside(left: Side, top: -Theme.Marks.ChipSize.Height / 2)
        );
        this.With(
            new Widget().Sized(FigureWidth, FigureHeight).From(56, FigureTop).With(figure.At(0, -FigureHeight / 2)),
            card.From(Theme.Margin, CardTop)
        );
    }

    /// <summary>As she is; what is planned comes after it.</summary>
    public void Show(CharacterData star, ICharacterReinforceMapper growth)
    {
        CharacterDataExtension.ApplyFullImage(figure, star);
        name.ApplyName(star);
        boost.Show(star);
        grade.Set(star.UserCharacter.Grade, star.UserCharacter.IsAwaken);
        rarity.Text = CharacterBaseExtension.NameOf(star.CharacterBase?.Rarity ?? default);
        (element.Name, elementTile.Fill) = (star.GetElement().Icon(), star.GetElement().Color());
        skill.Show(star, growth, StaffExpType.SKILL_EXP);
        type.Show(star, growth, StaffExpType.VOCAL_EXP); // stands for all elements
        (skillBefore.Text, typeBefore.Text) = (
            LevelText.Of(star.GetSkillLevel(), star.IsMaxSkillLevel()),
            LevelText.Of(star.GetTypeLevel(), star.IsMaxTypeLevel())
        );
    }

    /// <summary>A teacher was planned, or no longer is.</summary>
    /// <param name="sign">1 or -1.</param>
    public void Add(LessonGain gain, int sign = 1)
    {
        skill.Add(sign * gain.SkillExp);
        type.Add(sign * gain.TypeExp);
    }

    static Row Line(Widget icon, string title, Label before, LessonGauge gauge) =>
        Row(
            16,
            icon,
            Column(
                8,
                Row(
                        0,
                        Text(title.UiLocalize(), Theme.Text.Tab),
                        Row(8, before, new Icon("next", 20, Theme.Pink), gauge.Level)
                    )
                    .Spread(GaugeWidth),
                gauge
            )
        );
}
