/*
 * Browses the CSV tables and shows how the value of a note follows from a star's grade, level and
 * awakening. Four lists form a chain in which a selection fills the next list: group, table, row,
 * cells. As TextList.Show selects its first line and raises Selected, filling the first list in
 * Started fills the others too. On the other card, the buttons, sliders and switch all lead to
 * ShowStar, which creates a new star from their current values.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>A browser for all tables, and a star whose note value depends on her grade, level and awakening.</summary>
sealed class TablesPage : Page
{
    const float Height = 984;
    const float ListHeight = Height - 110;

    readonly SampleGame game = new();
    readonly TextList groups = new(176);
    readonly TextList tables = new(340);
    readonly TextList rows = new(320);
    readonly TextList cells = new(324);
    /// <summary>
    /// The rows of the selected file with the titles at index 0, so line i of the list of rows is
    /// table[i + 1]. ShowTable replaces it before it fills that list, because ShowRow reads it at
    /// once.
    /// </summary>
    string[][] table = [];

    readonly StarCard card = new();
    readonly Image figure = new() { Width = 250, Height = 562 };
    readonly Label name = Text("");
    readonly Label gradeText = SmallText("");
    readonly Label levelText = SmallText("");
    readonly Label note = Title("");
    readonly Slider grade = Slider(260);
    readonly Slider level = Slider(260, 0.5f);
    readonly VL2Checkbox awakened = Switch();
    /// <summary>
    /// A position in the list of characters, not a character ID. ShowOtherStar keeps it in range.
    /// </summary>
    int starIndex;

    VLMCharacterManager Stars => game.Tables.CharacterManager;

    protected internal override double SecondsBeforeScreenshot => 2;

    protected override void Build() =>
        Object.With(
            Card(1262, Height, SmallText("Group, table, row and cell"), Row(18, groups, tables, rows, cells))
                .AtTopLeft(48, 48),
            Card(
                    538,
                    Height,
                    Row(
                        20,
                        RoundButton("back").OnClick(() => ShowOtherStar(-1)),
                        Stack(name).Sized(270, 60),
                        RoundButton("next").OnClick(() => ShowOtherStar(1))
                    ),
                    Row(20, figure, card),
                    Line(gradeText, grade),
                    Line(levelText, level),
                    Line(SmallText("Awakened"), awakened.Object.Get<Widget>()!),
                    Line(SmallText("A note is worth"), note)
                )
                .AtTopLeft(1334, 48)
        );

    protected override void Started()
    {
        // The handlers must be attached before the first Show, which raises Selected right away.
        // Otherwise the other three lists would start empty.
        groups.Selected += ShowGroup;
        tables.Selected += ShowTable;
        rows.Selected += ShowRow;
        groups.Show(game.Tables.Groups.Select(static group => group.Name));

        grade.Changed.Add(ShowStar);
        level.Changed.Add(ShowStar);
        awakened.Changed.Add(ShowStar);
        // Attaching handlers doesn't run them, so the first star is shown explicitly.
        ShowStar();
    }

    protected override void Destroyed() => game.Dispose();

    /// <summary>
    /// Compares the texts of the labels, not pixels. The expected value belongs to the first
    /// character in the table with the sliders and the switch as they start, so a change to any of
    /// these changes it.
    /// </summary>
    protected internal override void Check(Pixels pixels) => Assert.Equal("Mira 1,524", $"{name.Text} {note.Text}");

    string GetFolder(int group) => Repository.File($"content/tables/{groups[group]}");

    /// <summary>
    /// Lists paths relative to the group's folder without their extension, so a table in a
    /// subfolder keeps the folder in its name. ShowTable rebuilds the path from this text.
    /// </summary>
    void ShowGroup(int index) =>
        tables.Show(
            Directory
                .EnumerateFiles(GetFolder(index), "*" + GroupFiles.CsvExtension, SearchOption.AllDirectories)
                .Select(file => Path.ChangeExtension(Path.GetRelativePath(GetFolder(index), file), null))
                .Order(StringComparer.Ordinal)
        );

    void ShowTable(int index)
    {
        table =
        [
            .. CsvText
                .ReadRows(
                    File.ReadAllText(
                        Path.Combine(GetFolder(groups.SelectedIndex), tables[index] + GroupFiles.CsvExtension)
                    )
                )
                .Select(static row => row.Cells),
        ];
        // Skips the titles and sums up a row by its first three cells, or fewer if it is shorter.
        rows.Show(table.Skip(1).Select(static row => string.Join("  ", row.Take(3))));
    }

    /// <summary>
    /// Adds 1 to skip the titles. Zip ends with the shorter side, so a row with missing cells gives
    /// fewer lines.
    /// </summary>
    void ShowRow(int index) => cells.Show(table[0].Zip(table[index + 1], static (title, cell) => $"{title}:  {cell}"));

    static Row Line(Label text, Widget value) => Row(20, Stack(text).Sized(160, 50), value);

    void ShowOtherStar(int offset)
    {
        int count = Stars.GetReadOnlyCharacterBaseList().Count;
        // Adding count keeps the step back from the first star positive: with 10 stars, (0 - 1 +
        // 10) % 10 = 9. This holds for offsets down to -count, and the buttons pass -1 and 1.
        starIndex = (starIndex + offset + count) % count;
        ShowStar();
    }

    void ShowStar()
    {
        var row = Stars.GetReadOnlyCharacterBaseList()[starIndex];
        // The grade comes first because it decides the highest level. Moving the grade slider can
        // therefore change the level as well.
        int starGrade = Interpolate(row.DefaultGrade, row.MaxGrade, grade);
        int starLevel = Interpolate(1, Stars.GetMaxLevel(starGrade), level);
        var star = game.CreateStar(row.Id, starGrade, starLevel, awakened.GetCheck());
        card.Show(star);
        VL2Util.SetCharacterFullImage(figure, row.SpriteName, star.CostumeBase);
        name.Text = row.Name;
        gradeText.Text = $"Grade {starGrade}";
        levelText.Text = $"Level {starLevel}";
        note.Text = $"{star.GetNote():N0}";
    }

    /// <summary>
    /// Maps the slider linearly to a whole number, both ends included. Halves go to the even
    /// neighbor: from 3 to 6, a value of 0.5 gives 4.5 and so 4.
    /// </summary>
    static int Interpolate(int lowest, int highest, Slider slider) =>
        (int)MathF.Round(lowest + slider.Value * (highest - lowest));

    /// <summary>A list of texts, one of which is selected. At first, it is the first one.</summary>
    sealed class TextList : Widget
    {
        const float LineHeight = 40;
        const float Gap = 4;

        readonly VirtualList list;
        string[] lines = [];

        public TextList(float width)
        {
            list = new(width, ListHeight, LineHeight, () => new Line(this, width - 30), gap: Gap);
            this.Sized(width, ListHeight).With(list);
        }

        public event Action<int>? Selected;

        public int SelectedIndex => list.SelectedIndex;
        public string this[int index] => lines[index];

        public void Show(IEnumerable<string> texts)
        {
            // The lines are replaced before the list is shown, because its cells fetch their text
            // from here by index.
            lines = [.. texts];
            list.Show(lines.Select(static _ => new Entry()));
            Select(0);
        }

        void Select(int index)
        {
            list.SelectedIndex = index;
            // An empty list raises no event, as the handlers would look up a line that doesn't
            // exist.
            if (lines.Length > 0)
                Selected?.Invoke(index);
        }

        /// <summary>
        /// Carries no text, just a position. Show leaves Index unset and relies on the VirtualList
        /// to number the entries.
        /// </summary>
        sealed class Entry : IReuseCellData
        {
            public int Index { get; set; }
        }

        sealed class Line(TextList list, float width) : UIReuseScrollViewCell
        {
            readonly Shape plate = new(width, LineHeight, Theme.BoxColor, 12);
            readonly Label text = new()
            {
                Size = Theme.FontSizes.Small,
                Color = Theme.TextColor,
                Width = width - 20,
                Align = TextAlign.Left,
                Overflow = Overflow.Truncate,
                MaxLines = 1,
            };
            int index;

            public override int Index => index;

            protected override void Build()
            {
                Object.With(plate.With(text));
                // Reads the field at the time of the click, so a cell that has been given other
                // data selects the line it shows now.
                Object.GetOrAdd<Trigger>().Clicked.Add(() => list.Select(index));
            }

            public override void UpdateData(IReuseCellData? data)
            {
                index = data!.Index;
                text.Text = list[index];
                plate.Fill = IsSelected ? Theme.Lists.SelectedListRow.Fill : Theme.BoxColor;
            }
        }
    }
}
