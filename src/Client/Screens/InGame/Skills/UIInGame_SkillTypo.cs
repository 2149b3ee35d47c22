using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Shows the name of a star's active skill. It slides in from the edge of the screen and does not cover the lanes.
/// </summary>
public sealed class UIInGame_SkillTypo : Component
{
    const string ShowClip = "Fire";
    const string HideClip = "Dismiss";
    const float FirstRowY = 540;
    const float RowHeight = 54;
    const float MaxNameWidth = 224;
    const double tweenTime = 0.5;

    readonly bool isRight;
    readonly int row;
    readonly AnimationPlayer clips = new();
    readonly Image skillIcon = Sprite("", 38, 38);
    readonly Label skillName = new()
    {
        Size = Theme.FontSizes.Tab,
        Color = SKColors.White,
        MaxWidth = MaxNameWidth,
    };
    readonly Row skillObj;

    public UIInGame_SkillTypo(int slot)
    {
        // On each side, the name for the outer star is above that for the inner one.
        isRight = slot > 1;
        row = slot is 1 or 2 ? 1 : 0;
        skillObj = Row(10, skillIcon, skillName)
            .Padded(8, 4, 20, 4)
            .WithBackground(
                new(0, 0, new Gradient(90, (0, Theme.Rgb(0x8a4b00, 0xe0)), (1, Theme.Rgb(0x0e0828, 0xd0))), Shape.Round)
                {
                    Stroke = new(3, Theme.Gold),
                }
            );
    }

    /// <summary>Whether the name is visible, including the time while it fades out.</summary>
    public bool IsActivated => skillObj.Object.Active;

    public void Initialize(SkillData? skill)
    {
        skillIcon.SpriteName = skill?.SpriteName ?? "";
        skillName.Text = skill?.SkillName ?? "";
        Hide();
    }

    public void OnExecuteSkill()
    {
        skillObj.Object.Active = true;
        clips.Play(ShowClip);
    }

    public void OnDismissSkill()
    {
        if (IsActivated)
            clips.Play(HideClip);
    }

    /// <summary>Shows the name that was set by <see cref="Initialize"/>. The parameters are ignored.</summary>
    public void PlaySkillTypography2(string name, string description) => OnExecuteSkill();

    public void OnReset() => Hide();

    public void Hide()
    {
        clips.Stop();
        skillObj.Object.Active = false;
    }

    protected override void Build()
    {
        float edgeX = Screen.Width / 2f - Theme.Margin;
        float startOffset = isRight ? 120 : -120;
        Object.With(
            clips,
            skillObj
                .WithPivot(isRight ? Pivot.Right : Pivot.Left)
                .At(isRight ? edgeX : -edgeX, Screen.Height / 2f - FirstRowY - RowHeight * row)
        );
        clips.Add(
            new Clip(ShowClip, 0.3)
                .Fade(skillObj, 0, 1, during: (0, 0.12))
                .Slide(skillObj, new(startOffset, 0), default, Ease.OutBack)
        );
        clips.Add(new Clip(HideClip, tweenTime).Fade(skillObj, 1, 0).AtEnd(Hide));
        skillObj.Object.Active = false;
    }
}
