using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// One thing that a star can do: a picture, its name with a word beside it, and what it does in as many lines as that
/// takes.
/// </summary>
public abstract class SkillFrame : Row
{
    const float Side = 18;
    const float Ends = 14;
    const float TextGap = 4;
    const float TagGap = 12;

    private protected readonly Label title = Text("", Theme.Text.Input);
    private protected readonly Label tag = Text("", Theme.Text.Chip, Theme.Stars.Lock);
    private protected readonly Label words;

    /// <param name="leadsOn">A touch tells more: an arrow says so.</param>
    private protected SkillFrame(float width, Widget picture, bool leadsOn = false)
    {
        float room = width - 2 * Side - Theme.Lists.Tile - Theme.Lists.LineGap - (leadsOn ? Theme.Lists.LineIcon : 0);
        words = new()
        {
            Size = Theme.Text.Chip,
            Color = Theme.SoftInk,
            Width = room,
            Overflow = Overflow.GrowDown,
            Align = TextAlign.Left,
        };
        title.MaxWidth = room;
        tag.Resized += () => title.MaxWidth = room - TagGap - tag.Width;
        (Width, Gap, Along) = (width, Theme.Lists.LineGap, Align.Start);
        this.Padded(Side, Ends)
            .On(new(0, 0, Theme.Box, Theme.Cards.BoxRadius))
            .With(picture, Column(TextGap, Row(TagGap, title, tag), words).AlignStart());
        if (leadsOn)
            this.With(Arrow().Inside(right: Side));
    }
}

/// <summary>What a star does in a play, and how well she can do it.</summary>
public sealed class NormalSkillFrame : SkillFrame
{
    readonly Image picture;

    public NormalSkillFrame(float width, bool leadsOn = false)
        : this(width, Sprite("", Theme.Lists.Tile, Theme.Lists.Tile), leadsOn) { }

    NormalSkillFrame(float width, Image picture, bool leadsOn)
        : base(width, picture, leadsOn) => this.picture = picture;

    public void UpdateUI(CharacterData star) => UpdateUI(star.SkillData, star.GetSkillLevel());

    public void UpdateUI(SkillData? skill, int level)
    {
        picture.ApplySkillIcon(skill);
        title.ApplySkillName(skill, level, SkillNameType.Base);
        tag.ApplySkillLevel(skill, level);
        words.ApplySkillDesc(skill, level);
    }
}

/// <summary>What the same skill does for all while she leads the deck. Hidden for those who can't lead.</summary>
public sealed class LeaderSkillFrame(float width) : SkillFrame(width, Tile("crown", Theme.Stars.Grade))
{
    public void UpdateUI(CharacterData star) => UpdateUI(star.SkillData, star.GetSkillLevel());

    public void UpdateUI(SkillData? skill, int level)
    {
        Object.ApplyLeaderSkillRootObject(skill);
        title.Text = "STAR_SKILL_LEADER".UiLocalize();
        words.ApplyLeaderSkillDesc(skill, level);
    }
}

/// <summary>What it does then in the mode that it is made for. Hidden where there is none.</summary>
public sealed class SpecialSkillFrame(float width) : SkillFrame(width, Tile("play", Theme.Go))
{
    public void UpdateUI(CharacterData star) => UpdateUI(star.SkillData, star.GetSkillLevel());

    public void UpdateUI(SkillData? skill, int level)
    {
        title.Text = "STAR_SKILL_MODE".UiLocalize();
        words.ApplySpecialSkillDesc(skill, level);
        Object.Active = words.Text != "";
    }
}
