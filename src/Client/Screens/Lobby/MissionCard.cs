using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Shows a summary of up to three daily missions.</summary>
public sealed class MissionCard : Column
{
    const float CardWidth = 500;
    const float InnerWidth = CardWidth - 2 * Theme.Cards.Padding;
    const float IconBackgroundSize = 52;
    const float TextWidth = InnerWidth - IconBackgroundSize - 18;
    const float TitleSize = 32;

    readonly Label CountLabel = SmallText("");
    readonly MissionRow[] rows = [new(), new(), new()];

    public MissionCard()
    {
        Gap = Theme.Cards.Gap;
        this.Padded(Theme.Cards.Padding, Theme.Cards.Padding)
            .WithBackground(new(0, 0, SKColors.White, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] })
            .With(Row(0, Text("DAILYMISSION_TITLE".UiLocalize(), TitleSize), CountLabel).Spread(InnerWidth))
            .With(rows);
    }

    /// <param name="openMissions">
    /// Missions whose reward the player has not received yet. The card shows the first three.
    /// </param>
    /// <param name="totalCount">Number of all missions of the day.</param>
    public void Show(IReadOnlyList<QuestDataBase> openMissions, int totalCount)
    {
        Object.Active = true;
        CountLabel.Text = $"{totalCount - openMissions.Count} / {totalCount}";
        for (int i = 0; i < rows.Length; i++)
            rows[i].Show(i < openMissions.Count ? openMissions[i] : null);
    }

    sealed class MissionRow : Row
    {
        readonly Label ContentsLabel = new()
        {
            Size = Theme.FontSizes.Small,
            Color = Theme.TextColor,
            MaxWidth = TextWidth - 84,
        };
        readonly Label CountLabel = SmallText("");
        readonly Bar bar = ProgressBar(TextWidth, 0);
        readonly Icon icon = new("gift", 30);
        readonly Shape iconBackground = new(IconBackgroundSize, IconBackgroundSize, Theme.BoxColor, 18);

        public MissionRow()
        {
            Gap = 18;
            this.With(Column(8, Row(0, ContentsLabel, CountLabel).Spread(TextWidth), bar), iconBackground.With(icon));
        }

        /// <summary>
        /// Shows a mission, or hides the row if it is null. A completed mission has a check mark until its reward is
        /// received.
        /// </summary>
        public void Show(QuestDataBase? mission)
        {
            Object.Active = mission != null;
            if (mission == null)
                return;
            ContentsLabel.Text = mission.Contents;
            CountLabel.Text = $"{Math.Min(mission.CurrentCount, mission.GoalCount)} / {mission.GoalCount}";
            bar.Value = mission.Rate;
            if (mission.CanClaim)
            {
                icon.Name = "check";
                icon.Color = SKColors.White;
                iconBackground.Fill = Theme.PrimaryGradient;
            }
            else
            {
                icon.Name = "gift";
                icon.Color = Theme.Controls.InputHintColor;
                iconBackground.Fill = Theme.BoxColor;
            }
        }
    }
}
