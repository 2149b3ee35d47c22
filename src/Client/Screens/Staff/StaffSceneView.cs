using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows the star who takes lessons, and a card with her levels and what the lessons would add.</summary>
public sealed class StaffSceneView : Widget
{
    const float FigureWidth = 520;
    const float FigureHeight = 690;
    const float FigureTop = 112;
    const float CardWidth = 560;
    const float CardHeight = 272;
    const float CardTop = 760;
    const float SideMargin = 36;
    const float InnerWidth = CardWidth - 2 * SideMargin;
    const float GaugeWidth = InnerWidth - IconTileSize - 16;
    const float IconTileSize = 56;

    readonly BreathingStar figure = new(FigureWidth)
    {
        SourceRect = SKRect.Create(1, FigureHeight / (FigureWidth * StarPortrait.HeightToWidth)),
        Height = FigureHeight,
        Halo = new(12, 24, Theme.Rgb(0x1a0a45, 0x80)),
    };
    readonly Label name = Text("", Theme.FontSizes.Title);
    readonly BoostBadge boost = new();
    readonly GradeStars grade = new(34);
    readonly IconLabel rarity = new(
        Theme.BadgeStyles.TextChipSize,
        Theme.SecondaryGradient,
        null,
        Text("", Theme.FontSizes.Chip, SKColors.White)
    );
    readonly Icon element = new("", 34);
    readonly Shape elementTile;
    readonly LessonGauge skill = LessonGauge.CreateLine(GaugeWidth);
    readonly LessonGauge type = LessonGauge.CreateLine(GaugeWidth);
    readonly Label skillBefore = Text("", Theme.FontSizes.Tab, Theme.Stars.OldValueColor);
    readonly Label typeBefore = Text("", Theme.FontSizes.Tab, Theme.Stars.OldValueColor);

    public StaffSceneView()
    {
        name.MaxWidth = 220;
        elementTile = new Shape(IconTileSize, IconTileSize, SKColors.White, 19).With(element);
        var card = new Shape(CardWidth, CardHeight, SKColors.White, Theme.Popups.Radius)
        {
            Shadows = [Theme.Cards.Shadow],
        }.With(
            Column(
                16,
                Row(0, Row(18, name, boost), grade).Spread(InnerWidth),
                CreateRow(
                    new Shape(IconTileSize, IconTileSize, StaffExpType.SKILL_EXP.GetColor(), 19).With(
                        new Icon(StaffExpType.SKILL_EXP.GetIcon(), 34)
                    ),
                    "STAFF_BUTTON_SKILL_LEVEL",
                    skillBefore,
                    skill
                ),
                CreateRow(elementTile, "STAFF_BUTTON_TYPE_BONUS", typeBefore, type)
            ),
            rarity.AnchoredInParent(left: SideMargin, top: -Theme.BadgeStyles.ChipSize.Height / 2)
        );
        this.With(
            new Widget()
                .Sized(FigureWidth, FigureHeight)
                .AtTopLeft(56, FigureTop)
                .With(figure.At(0, -FigureHeight / 2)),
            card.AtTopLeft(Theme.Margin, CardTop)
        );
    }

    /// <summary>
    /// Shows the current state of a star. Call <see cref="Add"/> afterwards to include planned lessons.
    /// </summary>
    public void Show(CharacterData star, ICharacterReinforceMapper growth)
    {
        CharacterDataExtension.ApplyFullImage(figure, star);
        name.ApplyName(star);
        boost.Show(star);
        grade.Set(star.UserCharacter.Grade, star.UserCharacter.IsAwaken);
        rarity.Text = CharacterBaseExtension.GetDisplayName(star.CharacterBase?.Rarity ?? default);
        element.Name = star.GetElement().GetIcon();
        elementTile.Fill = star.GetElement().GetColor();
        skill.Show(star, growth, StaffExpType.SKILL_EXP);
        type.Show(star, growth, StaffExpType.VOCAL_EXP); // All three element types share this experience.
        skillBefore.Text = LevelText.Format(star.GetSkillLevel(), star.IsMaxSkillLevel());
        typeBefore.Text = LevelText.Format(star.GetTypeLevel(), star.IsMaxTypeLevel());
    }

    /// <summary>Adds the effect of lessons to the gauges, or removes it.</summary>
    /// <param name="sign">1 to add, -1 to remove.</param>
    public void Add(LessonGain gain, int sign = 1)
    {
        skill.Add(sign * gain.SkillExp);
        type.Add(sign * gain.TypeExp);
    }

    static Row CreateRow(Widget icon, string title, Label before, LessonGauge gauge) =>
        Row(
            16,
            icon,
            Column(
                8,
                Row(
                        0,
                        Text(title.UiLocalize(), Theme.FontSizes.Tab),
                        Row(8, before, new Icon("next", 20, Theme.Pink), gauge.Level)
                    )
                    .Spread(GaugeWidth),
                gauge
            )
        );
}
