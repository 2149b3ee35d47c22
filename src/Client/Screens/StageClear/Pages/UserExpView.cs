using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Shows the player's level and a bar to which the experience of a play is added.</summary>
public sealed class UserExpView : Row
{
    const float ViewHeight = 116;
    const float BarHeight = 20;

    readonly Label EarnedExpLabel = Text("", Theme.FontSizes.Small, Theme.Stars.GoodTextColor);
    readonly Label RemainExpLabel = SmallText("");
    float earnedStartExp;

    public UserExpView(float width)
    {
        const float side = 28;
        const float levelWidth = 170;
        float barWidth = width - 2 * side - levelWidth - Theme.Gap;
        Gap = Theme.Gap;
        this.Padded(side, 0).Sized(width, ViewHeight).WithBackground(new(0, 0, Theme.BoxColor, Theme.Cards.Radius));

        Label name = new()
        {
            Size = Theme.FontSizes.Body,
            MaxWidth = barWidth / 2,
            Color = Theme.TextColor,
        };
        Label level = Text("", 64);
        var bar = ProgressBar(barWidth, 0, new Gradient(90, (0, Theme.Rgb(0x8c7bff)), (1, Theme.Rgb(0x6246ea))));
        bar.Fill!.Height = BarHeight;
        bar.Track!.Height = BarHeight;
        bar.Height = BarHeight;
        this.With(
            new Row { Gap = 10, Width = levelWidth }.With(SmallText("LOBBY_LEVEL".UiLocalize()), level),
            Column(
                8,
                Row(0, name, EarnedExpLabel).Spread(barWidth),
                bar,
                Row(0, new Widget(), RemainExpLabel).Spread(barWidth)
            )
        );
        UserStatusComp = Object.Add<UserStatusComponent>();
        UserStatusComp.UserLevelLabel = level;
        UserStatusComp.UserNameLabel = name;
        UserStatusComp.UserExpGaugeProgressBar = bar;
    }

    public UserStatusComponent UserStatusComp { get; }

    /// <param name="levelUpAction">Called with each new level.</param>
    public void UpdateUI(AddExpToUserResult gain, Action<int> levelUpAction, Action expAniEndAction)
    {
        earnedStartExp = 0;
        ShowEarned(0);
        int remainingExp = gain.MaxExp - gain.NewExp;
        // At the highest level, no experience is left to gain.
        RemainExpLabel.Text = remainingExp > 0 ? "STAGECLEAR_EXP_LEFT".UiLocalize($"{remainingExp:N0}") : "";
        UserStatusComp.InitForAnimationData(gain);
        UserStatusComp.SetLevelUpAction(levelUpAction);
        UserStatusComp.SetOnChangeAction(step =>
        {
            earnedStartExp = Math.Min(earnedStartExp + step, gain.DeltaExp);
            ShowEarned((int)earnedStartExp);
        });
        UserStatusComp.SetExpAniEndAction(() =>
        {
            ShowEarned(gain.DeltaExp);
            expAniEndAction();
        });
    }

    public void AddExpAniStart() => UserStatusComp.StartExpAni();

    void ShowEarned(int exp) => EarnedExpLabel.Text = $"+{exp:N0}";
}
