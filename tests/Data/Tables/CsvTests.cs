/*
 * Checks the CSV reader, which turns text into typed rows by column name, and the CSV writer. Read
 * passes a text through a new serializer, so a test needs only the text and a row type. The cases
 * settle what happens to quotes, blank rows, missing cells, numbered columns and faulty input.
 */
using System.Text;
using Velmora.Data;

namespace Velmora.Tests;

public class CsvTests
{
    /// <summary>
    /// Text after a closing quote is dropped, and a quote that is never closed stays part of the
    /// text. A backslash followed by n becomes a line break. A missing cell reads like an empty
    /// one.
    /// </summary>
    [Theory]
    [InlineData("1,\"x,y\"", "x,y")]
    [InlineData("1,\"she said \"\"hi\"\"\"", "she said \"hi\"")]
    [InlineData("1,\"a\"b", "a")]
    [InlineData("1,\"no end", "\"no end")]
    [InlineData("1,one\\ntwo", "one\ntwo")]
    [InlineData("1,", "")]
    [InlineData("1", "")]
    public void Cells_are_unquoted_and_unescaped(string row, string text) =>
        Assert.Equal(text, Assert.Single(Read<UIString>("\"id\",text_kr\r\n" + row)).Text);

    /// <summary>
    /// Column names ignore case and unknown columns are skipped. A row of commas is not blank: it
    /// gives the row with level 0. Nothing after EOF is read.
    /// </summary>
    [Fact]
    public void Reading_ends_at_EOF_and_skips_blank_rows() =>
        Assert.Equal(
            [1, 0, 3],
            Read<UserExp>("\uFEFFLevel,unknown,exp\n1,x,10\n\n  \r\n,,\n3\nEOF\n4,x,40").Select(row => row.Level)
        );

    [Fact]
    public void A_first_column_with_line_numbers_is_skipped()
    {
        var reader = new CsvSerializer<UserExp> { UseLineNumbers = true };
        // With line numbers, EOF is recognized in the second column, so the row with level 8 is
        // not reached.
        Assert.Equal(7, Assert.Single(reader.Deserialize("no,level\n1,7\n2,EOF\n3,8"u8)).Level);
    }

    [Fact]
    public void Numbered_columns_are_read_into_lists()
    {
        var row = Assert.Single(Read<AchievementDetail>("reward_type_1,reward_id_1,reward_value_2\nITEM,501,9"));
        // The number at the end of a column name selects the list element, and cells without a
        // column keep their default. Enum values are written without their prefix, so ITEM is
        // RT_ITEM.
        Assert.Equal(
            [(RewardType.RT_ITEM, 501, 0), (RewardType.RT_NONE, 0, 9)],
            row.Rewards.Select(reward => (reward.RewardType, reward.Id, reward.Value))
        );
        Assert.Equal([0, 5, 0], Assert.Single(Read<AdventureStageBase>("star_2\n5")).StarScore);
        Assert.Equal(GoalType.GT_GACHA, Assert.Single(Read<Achievement>("goal_type\nGACHA")).Goal.goalType);
    }

    /// <summary>
    /// Rows are counted as in an editor, including the header and blank rows, so "3,x" is in row 4.
    /// </summary>
    [Theory]
    [InlineData("level\n1,2", "row 2: the row has more cells than the table has columns")]
    [InlineData("level,exp\n1,2\n\n3,x", "row 4, exp: 'x' is not a valid number")]
    [InlineData("", "The CSV File is Invalid. See Inner Exception for more inoformation.")]
    public void Errors_name_the_row_and_the_column(string text, string message) =>
        Assert.Equal(message, Assert.Throws<InvalidCsvFormatException>(() => Read<UserExp>(text)).Message);

    /// <summary>
    /// AchievementDetail has two rewards. A third one would be lost if it were skipped like an
    /// unknown column.
    /// </summary>
    [Fact]
    public void Columns_beyond_the_length_of_a_list_are_errors() =>
        Assert.Throws<InvalidCsvFormatException>(() => Read<AchievementDetail>("reward_type_3\nITEM"));

    [Fact]
    public void Rows_are_written_by_column_name()
    {
        using var folder = new TestFolder();
        var writer = new CSVWriter();
        writer.SetHeaderList(["Id", "Name"]);
        var line = writer.AddNewLine();
        line.SetColumn("Name", "y");
        // Setting a column again replaces its value.
        line.SetColumn("Name", "x \"1\"");
        Assert.Throws<IndexOutOfRangeException>(() => line.SetColumn("Age", 3));

        writer.WriteFile(folder.File("a"));
        // Every cell is followed by a comma, even the last. Quotes inside a cell are doubled, and
        // a column that was not set stays empty.
        Assert.Equal("Id,Name,\r\n,\"x \"\"1\"\"\",\r\n", File.ReadAllText(folder.File("a")));
    }

    static List<T> Read<T>(string text)
        where T : class, new() => new CsvSerializer<T>().Deserialize(Encoding.UTF8.GetBytes(text));
}
