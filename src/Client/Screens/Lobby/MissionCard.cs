using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Three of today's missions at a glance.</summary>
public sealed class MissionCard : Column
{
    const float CardWidth = 500;
    const float Inner = CardWidth - 2 * Theme.Cards.Padding;
    const float Sign = 52;
    const float LineWidth = Inner - Sign - 18;
    const float TitleSize = 32;

    readonly Label CountLabel = Small("");
    readonly Line[] lines = [new(), new(), new()];

    public MissionCard()
    {
        Gap = Theme.Cards.Gap;
        this.Padded(Theme.Cards.Padding, Theme.Cards.Padding)
            .On(new(0, 0, SKColors.White, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] })
            .With(Row(0, Text("DAILYMISSION_TITLE".UiLocalize(), TitleSize), CountLabel).Spread(Inner))
            .With(lines);
    }

    /// <param name="left">Those whose rewards the player hasn't taken.</param>
    /// <param name="first">From here on they are shown; the list goes round.</param>
    /// <param name="all">How many there are today.</param>
    public void Show(IReadOnlyList<QuestDataBase> left, int first, int all)
    {
        Object.Active = true;
        CountLabel.Text = $"{all - left.Count} / {all}";
        for (int i = 0; i < lines.Length; i++)
            lines[i].Show(i < left.Count ? left[(first + i) % left.Count] : null);
    }

    sealed class Line : Row
    {
        readonly Label ContentsLabel = new()
        {
            Size = Theme.Text.Small,
            Color = Theme.Ink,
            MaxWidth = LineWidth - 84,
        };
        readonly Label CountLabel = Small("");
        readonly Bar bar = Progress(LineWidth, 0);
        readonly Icon icon = new("gift", 30);
        readonly Shape sign = new(Sign, Sign, Theme.Box, 18);

        public Line()
        {
            Gap = 18;
            this.With(Column(8, Row(0, ContentsLabel, CountLabel).Spread(LineWidth), bar), sign.With(icon));
        }

        /// <summary>What is done wears a tick until its reward is taken.</summary>
        public void Show(QuestDataBase? mission)
        {
            Object.Active = mission != null;
            if (mission == null)
                return;
            ContentsLabel.Text = mission.Contents;
            CountLabel.Text = $"{Math.Min(mission.CurrentCount, mission.GoalCount)} / {mission.GoalCount}";
            bar.Value = mission.Rate;
            (icon.Name, icon.Color, sign.Fill) = mission.CanClaim
                ? ("check", SKColors.White, Theme.Go)
                : ("gift", Theme.Controls.InputHint, (Gradient)Theme.Box);
        }
    }
}
