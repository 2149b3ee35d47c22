using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>What a costume adds to its star: a touch tells it for a while. Hidden for costumes that are only pretty.</summary>
public sealed class CostumeSkillFrame : SkillFrame
{
    const double Shown = 3, FadeSeconds = 0.1;

    readonly AlphaTween fade;

    public CostumeSkillFrame(float width) : base(width, Tile("dress", Theme.Gem))
    {
        fade = words.Object.Add<AlphaTween>();
        (fade.Seconds, fade.Delay, fade.From, fade.To) = (FadeSeconds, Shown, 1, 0);
        this.Then(OnClickButton);
    }

    public void UpdateUI(CostumeBase? costume)
    {
        Object.Active = costume?.Skill != null;
        if (costume?.Skill is not { } skill) return;
        (title.Text, tag.Text) = (costume.UI.Name, "STAR_SKILL_COSTUME".UiLocalize());
        words.Text = skill.SkillDesc;
        fade.Stop();
        words.Alpha = 0;
    }

    public void OnClickButton()
    {
        words.Alpha = 1;
        fade.FromBeginning();
    }
}
