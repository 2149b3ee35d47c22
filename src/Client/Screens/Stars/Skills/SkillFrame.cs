using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Base class of the frames that describe a skill. They contain an icon, the name with a short text next to it, and the
/// description, which determines the height.
/// </summary>
public abstract class SkillFrame : Row
{
    const float HorizontalPadding = 18;
    const float VerticalPadding = 14;
    const float TextGap = 4;
    const float TagGap = 12;

    private protected readonly Label title = Text("", Theme.FontSizes.Input);
    private protected readonly Label tag = Text("", Theme.FontSizes.Chip, Theme.Stars.LockColor);
    private protected readonly Label descriptionLabel;
    private protected readonly Icon? arrow;

    /// <param name="hasArrow">Whether to show an arrow, because a click opens further information.</param>
    private protected SkillFrame(float width, Widget icon, bool hasArrow = false)
    {
        float arrowWidth = hasArrow ? Theme.Lists.ListRowIconSize : 0;
        float textWidth = width - 2 * HorizontalPadding - Theme.Lists.TileSize - Theme.Lists.ListRowGap - arrowWidth;
        descriptionLabel = new()
        {
            Size = Theme.FontSizes.Chip,
            Color = Theme.SecondaryTextColor,
            Width = textWidth,
            Overflow = Overflow.GrowVertically,
            Align = TextAlign.Left,
        };
        title.MaxWidth = textWidth;
        tag.Resized += () => title.MaxWidth = textWidth - TagGap - tag.Width;
        Width = width;
        Gap = Theme.Lists.ListRowGap;
        MainAlign = Align.Start;
        this.Padded(HorizontalPadding, VerticalPadding)
            .WithBackground(new(0, 0, Theme.BoxColor, Theme.Cards.BoxRadius))
            .With(icon, Column(TextGap, Row(TagGap, title, tag), descriptionLabel).AlignStart());
        if (hasArrow)
            this.With((arrow = Arrow()).AnchoredInParent(right: HorizontalPadding));
    }
}

/// <summary>Shows the name, the level and the effect of a star's skill.</summary>
public sealed class NormalSkillFrame : SkillFrame
{
    readonly Image icon;

    public NormalSkillFrame(float width, bool hasArrow = false)
        : this(width, Sprite("", Theme.Lists.TileSize, Theme.Lists.TileSize), hasArrow) { }

    NormalSkillFrame(float width, Image icon, bool hasArrow)
        : base(width, icon, hasArrow) => this.icon = icon;

    public void UpdateUI(CharacterData star) => UpdateUI(star.SkillData, star.GetSkillLevel());

    public void UpdateUI(SkillData? skill, int level)
    {
        icon.ApplySkillIcon(skill);
        title.ApplySkillName(skill, level, SkillNameType.Base);
        tag.ApplySkillLevel(skill, level);
        descriptionLabel.ApplySkillDesc(skill, level);
        bool hasSkill = skill != null;
        descriptionLabel.Object.Active = hasSkill;
        arrow?.Object.Active = hasSkill;
    }
}

/// <summary>
/// Shows the effect of a star's skill on the whole deck while she is its leader. Hidden if she can't lead.
/// </summary>
public sealed class LeaderSkillFrame(float width) : SkillFrame(width, IconTile("crown", Theme.Stars.GradeFill))
{
    public void UpdateUI(CharacterData star) => UpdateUI(star.SkillData, star.GetSkillLevel());

    public void UpdateUI(SkillData? skill, int level)
    {
        Object.ApplyLeaderSkillRootObject(skill);
        title.Text = "STAR_SKILL_LEADER".UiLocalize();
        descriptionLabel.ApplyLeaderSkillDesc(skill, level);
    }
}

/// <summary>Shows the special effect of a leader's skill in a certain game mode. Hidden if there is none.</summary>
public sealed class SpecialSkillFrame(float width) : SkillFrame(width, IconTile("play", Theme.PrimaryGradient))
{
    public void UpdateUI(CharacterData star) => UpdateUI(star.SkillData, star.GetSkillLevel());

    public void UpdateUI(SkillData? skill, int level)
    {
        title.Text = "STAR_SKILL_MODE".UiLocalize();
        descriptionLabel.ApplySpecialSkillDesc(skill, level);
        Object.Active = descriptionLabel.Text != "";
    }
}
