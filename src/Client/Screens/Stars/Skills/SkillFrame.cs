using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// One thing that a star can do: a picture, its name with a word beside it, and what it does in as many lines as that
/// takes.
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

    /// <param name="hasArrow">A touch tells more: an arrow says so.</param>
    private protected SkillFrame(float width, Widget icon, bool hasArrow = false)
    {
        float room =
            width
            - 2 * HorizontalPadding
            - Theme.Lists.TileSize
            - Theme.Lists.ListRowGap
            - (hasArrow ? Theme.Lists.ListRowIconSize : 0);
        descriptionLabel = new()
        {
            Size = Theme.FontSizes.Chip,
            Color = Theme.SecondaryTextColor,
            Width = room,
            Overflow = Overflow.GrowVertically,
            Align = TextAlign.Left,
        };
        title.MaxWidth = room;
        tag.Resized += () => title.MaxWidth = room - TagGap - tag.Width;
        (Width, Gap, MainAlign) = (width, Theme.Lists.ListRowGap, Align.Start);
        this.Padded(HorizontalPadding, VerticalPadding)
            .WithBackground(new(0, 0, Theme.BoxColor, Theme.Cards.BoxRadius))
            .With(icon, Column(TextGap, Row(TagGap, title, tag), descriptionLabel).AlignStart());
        if (hasArrow)
            this.With(Arrow().AnchoredInParent(right: HorizontalPadding));
    }
}

/// <summary>What a star does in a play, and how well she can do it.</summary>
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
    }
}

/// <summary>What the same skill does for all while she leads the deck. Hidden for those who can't lead.</summary>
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

/// <summary>What it does then in the mode that it is made for. Hidden where there is none.</summary>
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
