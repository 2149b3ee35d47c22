using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows the skill of a costume. A click displays its description for a few seconds. Hidden for costumes without a
/// skill.
/// </summary>
public sealed class CostumeSkillFrame : SkillFrame
{
    const double VisibleSeconds = 3;
    const double FadeSeconds = 0.1;

    readonly AlphaTween fade;
    string description = "";

    public CostumeSkillFrame(float width)
        : base(width, IconTile("dress", Theme.Gem))
    {
        fade = descriptionLabel.Object.Add<AlphaTween>();
        fade.Seconds = FadeSeconds;
        fade.Delay = VisibleSeconds;
        fade.From = 1;
        fade.To = 0;
        fade.Finished = ShowHint;
        this.OnClick(OnClickButton);
    }

    public void UpdateUI(CostumeBase? costume)
    {
        Object.Active = costume?.Skill != null;
        if (costume?.Skill is not { } skill)
            return;
        title.Text = costume.UI.Name;
        tag.Text = "STAR_SKILL_COSTUME".UiLocalize();
        description = skill.SkillDesc;
        fade.Stop();
        ShowHint();
    }

    public void OnClickButton()
    {
        descriptionLabel.Text = description;
        fade.PlayFromStart();
    }

    /// <summary>Resets the text, because the animation ends early if the frame is hidden.</summary>
    protected override void Enabled() => ShowHint();

    void ShowHint()
    {
        descriptionLabel.Text = "STAR_SKILL_TOUCH".UiLocalize();
        descriptionLabel.Alpha = 1;
    }
}
